// What a player gains has to survive a restart: every plain value of the game, unless it is named here, and everything
// that a save's records describe.
#include <set>

#include "Testing.h"
#include "core/GameManager.h"
#include "engine/type/Json.h"
#include "save/Player.h"
#include "save/SavePayloads.h"

using GameManager::data;

namespace {

std::string textOf(const Field& field, void* record = data.get()) {
  auto& type = field.type();
  void* at = field.of(record);
  if (type.kind == Type::Kind::Bool) return std::to_string(*static_cast<bool*>(at));
  if (type.kind == Type::Kind::Whole) return std::to_string(static_cast<const WholeType&>(type).read(at));
  if (type.kind == Type::Kind::Real) return std::to_string(static_cast<const RealType&>(type).read(at));
  if (type.kind == Type::Kind::Text) return *static_cast<std::string*>(at);
  return "";
}

void change(const Field& field, int number, void* record = data.get()) {
  auto& type = field.type();
  void* at = field.of(record);
  if (type.kind == Type::Kind::Bool) *static_cast<bool*>(at) ^= true;
  if (type.kind == Type::Kind::Whole) static_cast<const WholeType&>(type).write(at, number);
  if (type.kind == Type::Kind::Real) static_cast<const RealType&>(type).write(at, number);
  if (type.kind == Type::Kind::Text) *static_cast<std::string*>(at) = "t" + std::to_string(number);
}

}  // namespace

TEST(SaveFields, EachComesBack) {
  const std::set<std::string> ofThisRun = {"titre", "installDate", "missionTavrin_DateActivationVedov",
                                           "mission_VedovOccuper", "dureeSession", "scoreCombat", "lastEtoile",
                                           "modeGameplay", "exmodeGameplay", "is_connected", "is_saveOnlineActivated",
                                           "sceneLoaded",
                                           // They go on by themselves.
                                           "dureePartie", "sessionDateLastStart", "sessionDateLastEnd",
                                           // The save's own parts hold these, and are read there.
                                           "ghostSend", "confirmedAccount", "phoneFacture", "emailFacture",
                                           "default_annonce_delay", "nextLowLvlNotifTime", "nextTimeDelay"};
  player::start();
  auto& fields = QData_GameManager::described().fields();
  std::map<std::string, std::string> before;
  int number = 2;
  for (auto& field : fields) {
    if (field.name.starts_with("heroActuel")) continue;
    std::string was = textOf(field);
    change(field, ++number);
    if (textOf(field) != was) before[field.name] = textOf(field);
  }
  player::save();
  player::restart();
  for (auto& field : fields)
    if (before.contains(field.name) && !ofThisRun.contains(field.name)) {
      EXPECT_EQ(textOf(field), before[field.name]) << field.name;
    }
}

// A log-out leaves a player only his copy in the cloud, and another phone has nothing else either.
TEST(SaveFields, EachTravels) {
  std::set<std::string> staysHere = {"cloudCopies", "PromoDemo_isRun", "promoDemo_timerDuree", "promoDemo_ecouler",
                                     // What belongs to the player of these two has fields of its own there.
                                     "zorariVoroz", "_calendarPartie"};
  for (auto& field : QWorldLiveOps_Base_Data::described().fields()) staysHere.insert(field.name);
  auto game = make<QData_SaveEvo>();
  auto& fields = QData_SaveEvo::described().fields();
  int number = 2;
  for (auto& field : fields) {
    change(field, ++number, game.get());
    if (auto* list = dynamic_cast<const ListType*>(&field.type())) list->renew(field.of(game.get()), 1);
    if (auto* part = dynamic_cast<const PointerType*>(&field.type())) part->renew(field.of(game.get()), part->target());
  }
  game->ofLaterVersions = R"("later":1)";
  for (bool asText : {false, true}) {
    auto arrived = make<QData_SaveEvo>();
    auto travels = [&](auto sent) {
      std::string text = toJson(*sent, Form::General);
      if (asText) *sent = {}, fromJson(*sent, text, Form::General);
      sent->ToSaveEvo(arrived);
    };
    travels(CoreGameSavedata::FromSaveEvo(game));
    travels(MiscSavedata::FromSaveEvo(game));
    for (auto& field : fields) {
      if (staysHere.contains(field.name)) continue;
      void *from = field.of(game.get()), *to = field.of(arrived.get());
      bool same = textOf(field, game.get()) == textOf(field, arrived.get());
      if (auto* list = dynamic_cast<const ListType*>(&field.type())) same = list->size(to) == 1;
      if (auto* part = dynamic_cast<const PointerType*>(&field.type()))
        same = asText ? part->get(to) != nullptr : part->get(from) == part->get(to);
      EXPECT_TRUE(same) << field.name << " is lost: it belongs into save/SavePayloads.h and its FIELDS";
    }
  }
}

// Files of this device hold neither maps, optional values, dates nor lists of lists. Who describes one has to say that
// it isn't meant for them.
TEST(SaveFields, NoneIsDroppedInSilence) {
  std::set<const Type*> known;
  auto fits = [](const Type& type) {
    auto* inner = type.kind == Type::Kind::List ? &static_cast<const ListType&>(type).element() : &type;
    return inner->kind != Type::Kind::Map && inner->kind != Type::Kind::Optional && inner->kind != Type::Kind::List;
  };
  auto look = [&](auto& self, const Type& type) -> void {
    if (!known.insert(&type).second) return;
    if (type.kind == Type::Kind::List) self(self, static_cast<const ListType&>(type).element());
    if (type.kind == Type::Kind::Pointer) self(self, static_cast<const PointerType&>(type).target());
    if (type.kind != Type::Kind::Record) return;
    for (auto& field : static_cast<const RecordType&>(type).fields()) {
      if (!field.inLocal) continue;
      EXPECT_TRUE(fits(field.type())) << type.name() << "." << field.name << " needs onlyGeneral or notSaved";
      self(self, field.type());
    }
  };
  look(look, QData_SaveEvo::described());
}
