#include "heroes/HeroFrame.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Continent.h"
#include "engine/Text.h"
#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"
#include "heroes/QHeroesManagement_HeroPrefabsComp.h"
#include "platform/Links.h"
#include "shell/QCore_UIManager.h"

namespace {

// The number of the stage whose win wakes this hero; 0: none does.
int wakingStage(int hero) {
  for (auto& land : DiveZiz::GetAllContinent(true).result()) {
    auto stages = land && land->id ? DiveZiz::GetScenarioCombats(land->id, true).result() : nullptr;
    if (stages == nullptr) continue;
    if (auto* found = stages.find([&](auto& stage) { return stage && stage->persoDebloque == hero; }))
      return (*found)->numeroEtape;
  }
  return 0;
}

}  // namespace

namespace HeroFrame {

std::string name(const Data_Heros& hero) {
  return hero.textData ? QTrad_Manager::GetTexte(hero.textData->KeyTradAttribut(0), 1) : "";
}

std::string notice(const Data_Heros& hero) {
  switch (hero.State()) {
    // So many stars open those eyes, too, but the story is there before them.
    case QData_Enum::EtatDuHero::NonPossede:
      if (int stage = wakingStage(hero.id))
        return replaced(Data_GameVocab::GetTexte("Heroes_ahead"), "#X", std::to_string(stage));
      return replaced(Data_GameVocab::GetTexte("Heroes_locked"), "#X", std::to_string(hero.prixVostra));
    case QData_Enum::EtatDuHero::Exploration: return Data_GameVocab::GetTexte("Heroes_away");
    default: return hero.IsAsleep() ? Data_GameVocab::GetTexte("Heroes_asleep") : "";
  }
}

Picture walking(const Data_Heros& hero, const Picture& awake) {
  std::string asleep = hero.image.name() + "-shut";
  return hero.isUnlock || !Picture::exists(asleep) ? awake : Picture(asleep);
}

std::string who(const Data_Heros& hero) {
  float rest = hero.GetHealDuration();
  if (!hero.isUnlock || rest < 60) return Data_GameVocab::GetTexte("Heroes_who_" + std::to_string(hero.id));
  return replaced(Data_GameVocab::GetTexte("Heroes_tired"), "#X", std::to_string(toInt(std::ceil(rest / 60))));
}

Picture gemPicture(const std::string& kind, int gemColor) {
  constexpr const char* names[] = {"gold", "green", "red", "yellow", "blue", "purple", "white"};
  bool coloured = gemColor > 0 && gemColor < static_cast<int>(std::size(names));
  if (!coloured && kind != "slot") return {};
  return Picture("ui/" + kind + "-" + names[coloured ? gemColor : 0]);
}

Ref<Object> InstantiateHeros(const Data_Heros& hero, Object& holder, Vec3& scale) {
  auto& figure = hero.Poster_Anime_prefab;
  if (!figure) return nullptr;
  for (Object* before : std::vector(holder.children())) {
    if (auto* animator = before->get<Animator>()) animator->trigger("Exit");
    after(*before, 0.2f, [before = Ref<Object>(before)] { before->destroy(); }).realTime();
  }
  Object& made = figure.copy(holder);
  if (scale == Vec3()) scale = {1, 1, 1};
  made.scale({scale.x, scale.y});
  made.anchors({{0, 0}, {1, 1}});
  made.extra({});
  made.at({});
  made.active(true);
  if (auto* content = made.get<QHeroesManagement_HeroPrefabsComp>()) content->Asleep(!hero.isUnlock || hero.IsAsleep());
  return made;
}

void seePower(const Ptr<Data_Heros>& hero, const std::string& film) {
  if (!film.empty()) return void(openLink(film));
  QCore_UIManager::OpenWindow("UI_WinWiki", {}, {"QCurrencies_WalletMain_Hud"});
  if (hero) QCore_UIManager::OpenWindow("UI_WinWikiHeros", {hero}, {"QCurrencies_WalletMain_Hud"});
}

void levelUp(const Ref<Object>& figure) {
  if (!figure) return;
  if (auto* animator = figure->get<Animator>()) animator->play("LevelUp", 0);
}

}  // namespace HeroFrame
