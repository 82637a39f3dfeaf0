#include "platform/Gallery.h"

#include "engine/file/Files.h"
#include "engine/file/Folders.h"

Answer<std::string> Gallery::add(const std::string& album, const std::string& name, const std::string& picture) {
  std::string path = Folders::home() + "/phone/pictures/" + album + "/" + name;
  bool added = behaviour == Behaviour::Works && Files::write(path, picture);
  return answerLater(behaviour, added ? path : "");
}
