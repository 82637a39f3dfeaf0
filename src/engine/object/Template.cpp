#include "engine/object/Template.h"

#include "engine/object/SceneFile.h"
#include "engine/object/World.h"

Object& Template::copy(Object& parent) const { return ::copy(source(), parent); }

Object& Template::source() const {
  Object& shelf = theWorld().shelf();
  if (Object* kept = shelf.child(name)) return *kept;
  Object& made = buildTemplate(name, shelf);
  made.name = name;
  return made;
}
