// Every window and modal: its file is named after its class, which finds all the parts that it counts on.
#include "Testing.h"
#include "engine/draw/Picture.h"
#include "engine/file/Assets.h"
#include "engine/object/Template.h"
#include "shell/ICoreBaseUIModal.h"
#include "shell/ICoreBaseUIWindow.h"

namespace {

// What a field refers to: one thing, or several in a list.
std::vector<Referable*> targetsOf(const Type& type, const void* at) {
  if (type.kind == Type::Kind::Reference) return {static_cast<const ReferenceType&>(type).get(at)};
  std::vector<Referable*> all;
  if (type.kind != Type::Kind::List) return all;
  auto& list = static_cast<const ListType&>(type);
  if (list.element().kind != Type::Kind::Reference) return all;
  for (int i = 0; i < list.size(at); ++i)
    all.push_back(static_cast<const ReferenceType&>(list.element()).get(list.item(at, i)));
  if (all.empty()) all.push_back(nullptr);
  return all;
}

template <class Contract>
void checkAll(const std::string& folder) {
  for (auto& name : assetNames("templates/" + folder, ".json")) {
    SCOPED_TRACE(folder + "/" + name + ".json");
    auto* kind = RecordType::named(name);
    if (!kind) {
      ADD_FAILURE() << "there is no class of this name";
      continue;
    }
    Object& made = Template(folder + "/" + name).copy(theWorld().scene());
    auto own = std::find_if(made.components().begin(), made.components().end(),
                            [&](auto& part) { return &part->type() == kind; });
    if (own == made.components().end() || !dynamic_cast<Contract*>(own->get())) {
      ADD_FAILURE() << "its root needs the class, and the class to be one of " << folder;
    } else {
      for (auto& field : kind->fields())
        for (Referable* target : targetsOf(field.type(), field.of(own->get())))
          if (!target && !field.mayBeEmpty)
            ADD_FAILURE() << field.name << " leads nowhere. Wire it, or mark it in FIELDS: (" << field.name
                          << ", optional)";
    }
    made.destroy();
    frames(1);
  }
}

// All pictures that a component was given.
List<Picture> picturesOf(Component& part) {
  List<Picture> all;
  for (auto* kind = &part.type(); kind; kind = kind->base())
    for (auto& field : kind->fields()) {
      if (&field.type() == &typeOf<Picture>()) all.add(*static_cast<Picture*>(field.of(&part)));
      if (&field.type() == &typeOf<List<Picture>>()) all.addAll(*static_cast<List<Picture>*>(field.of(&part)));
    }
  return all;
}

}  // namespace

TEST(WindowFiles, FindAllTheirParts) {
  checkAll<ICoreBaseUIWindow>("windows");
  checkAll<ICoreBaseUIModal>("modals");
}

// One that is missing would only be seen in the very moment that it is for.
TEST(WindowFiles, HaveAllTheirPictures) {
  for (std::string folder :
       {"account", "board", "fight", "gifts", "heroes", "map", "maps", "modals", "shop", "title", "ui", "windows"})
    for (auto& name : assetNames("templates/" + folder, ".json")) {
      Object& made = Template(folder + "/" + name).copy(theWorld().scene());
      made.eachInChildren<Component>([&](Component& part) {
        for (auto& picture : picturesOf(part))
          EXPECT_TRUE(picture.name().empty() || Picture::exists(picture.name()))
              << folder << "/" << name << ".json: there is no picture " << picture.name();
      });
      made.destroy();
      frames(1);
    }
}
