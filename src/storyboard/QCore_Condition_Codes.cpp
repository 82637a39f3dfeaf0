// What each code of a condition asks.
#include "combat_screens/QCombatSystem_ChooseEtape_UiWin.h"
#include "combat_screens/QCombatSystem_ChooseGlyphe_UIWin.h"
#include "core/DiveZiz_Number.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Tuning.h"
#include "core/QCore_Condition.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "engine/Numbers.h"
#include "heroes/QHeroesManagement_MenuHero_WIN.h"
#include "liveops/Zorarivoroz_AnnonceManager.h"
#include "platform/Device.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

namespace {

using namespace QData_Enum;
using Director = QStoryboarding_RoleRealisateur;
using UI = QCore_UIManager;
using HeroWindow = QHeroesManagement_MenuHero_WIN;
using StageWindow = QCombatSystem_ChooseEtape_UiWin;
using Heros = Ptr<Data_Heros>;

bool compare(double state, float operation, float value) {
  auto number = static_cast<float>(state);
  switch (static_cast<ComparaisonOperator>(toInt(operation))) {
    case ComparaisonOperator::Equal: return number == value;
    case ComparaisonOperator::GreaterThan: return number > value;
    case ComparaisonOperator::LessThan: return number < value;
    case ComparaisonOperator::GreaterOrEqual: return number >= value;
    case ComparaisonOperator::LessOrEqual: return number <= value;
  }
  return false;
}

// Asks for yes (1) or no (0).
bool isAsked(bool state, float wanted) { return state ? toInt(wanted) == 1 : toInt(wanted) == 0; }

// The first hero that passes; none without one, or without a game.
template <class Test>
Heros findHero(Test test) {
  if (GameManager::data)
    for (auto& hero : GameManager::data->heroesData)
      if (hero && test(*hero)) return hero;
  return nullptr;
}

// By id; below 0 it is the present hero.
Heros heroAsked(float id) {
  if (!GameManager::data) return nullptr;
  int wanted = toInt(id) < 0 ? GameManager::data->heroActuelID : toInt(id);
  return findHero([&](auto& hero) { return hero.id == wanted; });
}

Heros unlockedHero(int id) {
  return findHero([&](auto& hero) { return hero.isUnlock && hero.id == id; });
}

bool isShown(const Ref<Object>& panel) { return panel && panel->activeInTree(); }

// Found, and enough stars for it.
bool isUsable(const Data_Glyphe& glyphe) {
  auto& data = *GameManager::data;
  return data.glyphesDecouvert.contains(glyphe.id) && data.etoiles >= glyphe.requiredStarNber;
}

// One question to the present state of the game.
class Question {
 public:
  Question(const QVectorN& cond, const Args& parameters) : c(cond), x(toInt(c.x)), y(toInt(c.y)) {
    if (!parameters.empty() && !parameters[0].isNone()) {
      if (!parameters[0].is<std::string>())
        throw std::invalid_argument("the first argument of a condition is a page's key");
      page = arg<std::string>(parameters, 0);
    }
    anyScreen = arg<bool>(parameters, 1);
  }

  bool answer() const;

 private:
  // Most questions compare a number of the game: with the operator in t and the value in z...
  bool direct(double state) const {
    return toInt(c.w) == +OptionDeComparaison::ValeurDirect && compare(state, c.t, c.z);
  }
  // ...or with the operator in x and the value in y.
  bool byX(double state) const { return compare(state, c.x, c.y); }

  bool energy() const;
  bool heroIs() const;
  bool statOfHero() const;
  bool skillIs() const;
  bool canUpgrade() const;
  bool levelsOnAverage() const;
  bool statLevel() const;
  bool statCanUpgrade() const;
  bool gemSkillCanUpgrade() const;
  bool stageIs() const;
  bool offersAre(bool bought, bool expired) const;
  bool heroWindowShows(Ref<Object> HeroWindow::*panel) const;
  bool stageWindowIs(double state, bool withGlyphs) const;

  const QVectorN& c;
  int x, y;
  std::string page;
  bool anyScreen = false;
};

// Breakfast comes later than the window on which it stands.
float breakfastDuration() {
  float window = UI::GetWindowOpenDuration<StageWindow>();
  if (window <= 0) return window;  // Lessons ask all the time, and the log would tell each time that there is none.
  auto& breakfast = QCombatSystem_ChooseGlyphe_UIWin::Instance();
  return breakfast ? std::min(window, breakfast->openFor()) : window;
}

bool Question::answer() const {
  auto& data = GameManager::data;
  switch (static_cast<TipeCondition>(c.code)) {
    // --- The player ---
    case TipeCondition::ValeurVostra: return direct(data->etoiles);
    case TipeCondition::ValeurScenarioPrincipal: return direct(data->storyVar);
    case TipeCondition::NbrePartieDuJoueur: return direct(data->dataProgressionJoueur->nbre_session);
    case TipeCondition::NombreEtapePrincipaleReuissie: return direct(data->journalStat->etapeMainWin);
    case TipeCondition::NombreEtapeVisible: return direct(data->journalStat->etapeVisible);
    case TipeCondition::EtatContinent: return isAsked(data->unlocksContinents.contains(x), c.y);
    case TipeCondition::NombreApActuelDuJoueur: return direct(GameManager::GetFullAp());
    case TipeCondition::NombreApRecordDuJoueur: return direct(data->dataProgressionJoueur->summary->ap_maxAtteint);
    case TipeCondition::NombreApCumuleDuJoueur: return direct(data->dataProgressionJoueur->summary->ap_cumule);
    case TipeCondition::EtatDiapositive: return isAsked(data->diaposVues.contains(x), c.y);

    // --- Energy ---
    case TipeCondition::EnergieActuelleDuJoueur: return energy();
    case TipeCondition::EnergieDuJoueurSansBonus: return direct(data->data_Energie->vodavazNormaux);
    case TipeCondition::EnergieBonusDuJoueur: return direct(data->data_Energie->vodavazTotaleBonus());
    case TipeCondition::EnergieBonusConnexion: return direct(data->data_Energie->vodavazBonusJournalier);
    case TipeCondition::EnergieMaxDujoueur: return direct(data->data_Energie->vodavazMaxTotal());
    case TipeCondition::EnergieMaxSansBonusConnexion: return direct(GameManager::energy_VodavazMaxNormaux);
    case TipeCondition::EnergieMaxBonusConnexion: return direct(GameManager::energy_VodavazMaxBonusJournalier);

    // --- Heroes and skills ---
    case TipeCondition::EtatDuHeroX: return heroIs();
    case TipeCondition::NiveauDuHeroX: return x < data->heroesData.size() && direct(data->heroesData[x]->level);
    case TipeCondition::ValeurStatDuHeroX: return statOfHero();
    case TipeCondition::EtatSkill: return skillIs();
    case TipeCondition::DesHerosPeuventUpgrade: return canUpgrade();
    case TipeCondition::MoyenneDesLevelsDesHerosDebloques: return levelsOnAverage();
    case TipeCondition::LeDernierHeroUtilisePeutEquiperDesSkills: {
      Heros hero = heroAsked(-1);
      return hero && hero->EquipSkillPossible(c.y > 0);
    }
    case TipeCondition::LeHeroXPeutEquiperDesSkills: {
      Heros hero = x < 0 ? nullptr : heroAsked(c.x);
      return hero && hero->EquipSkillPossible(false);
    }
    case TipeCondition::LeHeroActuelUpgradable: {
      Heros hero = data ? unlockedHero(data->heroActuelID) : nullptr;
      return hero && hero->UpgradeLevelPossible();
    }
    case TipeCondition::LeLevelDuHeroActuel: {
      Heros hero = data ? unlockedHero(data->heroActuelID) : nullptr;
      return hero && byX(hero->level);
    }
    case TipeCondition::ComparerWaLaStatYduHeroZ: return statLevel();
    case TipeCondition::LaStatxduHeroYestUpgradable: return statCanUpgrade();
    case TipeCondition::UneSkillGemDuHeroXestUpgradable: return gemSkillCanUpgrade();
    case TipeCondition::LeNombreDattaquesDispoEnCombat:
      return data && data->heroActuelData && byX(data->heroActuelData->comboDispo);
    case TipeCondition::LIDduHeroActuel: return data && data->heroActuelData && byX(data->heroActuelData->id);
    case TipeCondition::LeHeroActuelEstLeHeroTuto:
      return data && data->heroActuelData && data->heroActuelData->id == +HeroIndex::Enkwo;

    // --- The shop and the studio's messages ---
    case TipeCondition::EtatPackBoutique: return isAsked(data->shopData->packsUnlocks.contains(x), c.y);
    case TipeCondition::LevelXBoutique: return direct(data->shopData->level);
    case TipeCondition::AnnoncesNonLues:
      return byX(Zorarivoroz_AnnonceManager::GetCount<QData_Annonce>(QData_Annonce::Status::Received));
    case TipeCondition::MissionNonLues:
      return byX(Zorarivoroz_AnnonceManager::GetCount<QData_Mission>(QData_Annonce::Status::Received));
    case TipeCondition::X_PacksPromo_OntEteAcheteOuOntExpire: return offersAre(true, true);
    case TipeCondition::X_PacksPromo_OntEteAchete: return offersAre(true, false);
    case TipeCondition::X_PackPromo_OntExpire: return offersAre(false, true);

    // --- Tutorials ---
    case TipeCondition::LenombreDeRepetitionDuTutoDynamique: return byX(Director::NombrePlayed(page));
    case TipeCondition::XminutesDepuisDerniereLectureDuTutoDynamique:
      return byX(Director::TimeSinceLastPlayed(page) / 60);
    case TipeCondition::XcombatsDepuisDernierTutoDynamique: return byX(Director::XCombatDepuis(page));
    case TipeCondition::LeTutoYdeLaSceneZaEteLuWfois: return compare(Director::NombrePlayed(c.Libelle), c.x, c.w);
    case TipeCondition::InterrupteurTutoLocalX: return Director::LireInterrupteurLocal(x) != (c.y > 0);

    // --- What is on the screen, and in the next fight ---
    case TipeCondition::AuncunMenuNestAffiche: return anyScreen || !UI::UIOpenned();
    case TipeCondition::LeMenuHeroOuvertDureeYsecondes: return byX(UI::GetWindowOpenDuration<HeroWindow>());
    case TipeCondition::LeMenuHeroOuvertYfois: return byX(UI::GetWindowOpenCount<HeroWindow>());
    case TipeCondition::LeMenuHeroOuvertSurStatsDureeYsecondes: return heroWindowShows(&HeroWindow::tuto_statPanel);
    case TipeCondition::LeMenuHeroOuvertSurSkillsDureeYsecondes: return heroWindowShows(&HeroWindow::tuto_skillPanel);
    case TipeCondition::LeMenuHeroOuvertSurSkillsDetailsDureeYsecondes:
      return heroWindowShows(&HeroWindow::tuto_skillDetailsPanel);
    case TipeCondition::LeMenuSelectionEtapeOuvertDureeYsec:
      return stageWindowIs(UI::GetWindowOpenDuration<StageWindow>(), false);
    case TipeCondition::LeMenuSelectionEtapeOuvertYfois:
      return stageWindowIs(UI::GetWindowOpenCount<StageWindow>(), false);
    case TipeCondition::LeMenuSelectionGlypheOuvertDureeYsec: return stageWindowIs(breakfastDuration(), true);
    case TipeCondition::LeMenuSelectionGlypheOuvertYfois:
      return stageWindowIs(UI::GetWindowOpenCount<StageWindow>(), true);
    case TipeCondition::IDScenarioCombatActuel: return stageIs();
    case TipeCondition::NombreDeGlyphesEquipees: return byX(GameManager::listIdGlypheEquiper().size());
    case TipeCondition::VersionApplication: {
      const std::string& version = device().version;
      char* end = nullptr;
      float number = std::strtof(version.c_str(), &end);
      if (version.empty() || *end) throw std::invalid_argument("the version \"" + version + "\" is no number");
      return compare(number, c.t, c.x);
    }
    default: return false;
  }
}

bool Question::energy() const {
  auto& energy = *GameManager::data->data_Energie;
  if (toInt(c.w) == +OptionDeComparaison::EnergiePleine) return energy.vodavazTotale() >= energy.vodavazMaxTotal();
  return direct(energy.vodavazTotale());
}

bool Question::heroIs() const {
  auto& data = *GameManager::data;
  if (x >= data.heroesData.size() || x >= data.listHeroEnMission.size()) return false;
  bool unlocked = data.heroesData[x]->isUnlock, away = data.listHeroEnMission[x];
  switch (static_cast<EtatDuHero>(y)) {
    case EtatDuHero::Possede: return unlocked;
    case EtatDuHero::Jouable: return unlocked && !away;
    case EtatDuHero::Exploration: return away;
    case EtatDuHero::NonPossede: return !unlocked;
    default: return false;
  }
}

bool Question::statOfHero() const {
  auto& heroes = GameManager::data->heroesData;
  return x < heroes.size() && y < heroes[x]->statsval.size() && compare(heroes[x]->statsval[y], c.t, c.z);
}

bool Question::skillIs() const {
  auto& data = *GameManager::data;
  if (static_cast<EtatSkill>(y) != EtatSkill::Equipee) return isAsked(data.journalStat->skillsUnlock.contains(x), c.y);
  return findHero([&](auto& hero) {
           auto& skills = hero.skillEquipe;
           return skills != nullptr && skills.find([&](auto& skill) { return skill && skill->id == x; });
         }) != nullptr;
}

bool Question::canUpgrade() const {
  return findHero([&](auto& hero) {
           return hero.isUnlock && (x == -1 || hero.id == x) && hero.UpgradeLevelPossible();
         }) != nullptr;
}

bool Question::levelsOnAverage() const {
  int sum = 0, count = 0;
  findHero([&](auto& hero) {
    if (hero.isUnlock) sum += hero.level, ++count;
    return false;
  });
  return count > 0 && byX(static_cast<float>(sum) / static_cast<float>(count));
}

// The stats whose levels are bought; all others stand for the number of attacks.
bool hasLevel(int stat) {
  auto name = static_cast<StatsValName>(stat);
  return name == StatsValName::HPMax || name == StatsValName::Force || name == StatsValName::Defense;
}

bool Question::statLevel() const {
  Heros hero = heroAsked(c.z);
  return hero && compare(hasLevel(y) ? hero->statsLevel[y] : hero->comboLv, c.x, c.w);
}

bool Question::statCanUpgrade() const {
  Heros hero = heroAsked(c.y);
  bool sendsHim = !page.empty();  // A lesson would wait at a key that is closed while the hero is away.
  return hero && !(sendsHim && !hero->IsAvailable()) &&
         hero->EvaluerUpgradeStat(hasLevel(x) ? x : +StatsValName::Vitesse);
}

bool Question::gemSkillCanUpgrade() const {
  Heros hero = heroAsked(c.x);
  if (!hero) return false;
  return (hero->SkillGem4 && hero->SkillGem4->UpgradePosible()) ||
         (hero->SkillGem5 && hero->SkillGem5->UpgradePosible());
}

bool Question::stageIs() const {
  auto window = UI::GetOpenedWindowOfType<StageWindow>();
  auto stage = window && window->scenariosCombatSelectionner ? window->scenariosCombatSelectionner
                                                             : GameManager::scenCombatActuel;
  return GameManager::data && stage && byX(stage->id);
}

bool Question::offersAre(bool bought, bool expired) const {
  if (!GameManager::data || !GameManager::data->GameSavedEvo || !GameManager::data->GameSavedEvo->zorariVoroz)
    return false;
  auto& save = *GameManager::data->GameSavedEvo->zorariVoroz;
  int count = 0;
  for (auto& [list, asked] : {std::pair(save.packs_promo_buy, bought), {save.packs_promo_expires, expired}}) {
    if (!asked) continue;
    if (list == nullptr) return false;
    count += list.size();
  }
  return count == x;
}

bool Question::heroWindowShows(Ref<Object> HeroWindow::*panel) const {
  auto window = UI::GetOpenedWindowOfType<HeroWindow>();
  return window && isShown((*window).*panel) && byX(UI::GetWindowOpenDuration<HeroWindow>());
}

bool Question::stageWindowIs(double state, bool withGlyphs) const {
  auto window = UI::GetOpenedWindowOfType<StageWindow>();
  return window && (!withGlyphs || isShown(window->glypheObject)) && byX(state);
}

// --- Questions that wait for the game's data ---

Task<bool> glypheIs(int id, EtatGlyphe state) {
  auto glyphe = co_await DiveZiz::GetGlyphe(id, true);
  auto& data = *GameManager::data;
  bool found = data.glyphesDecouvert.contains(id), paid = glyphe && data.etoiles >= glyphe->requiredStarNber;
  switch (state) {
    case EtatGlyphe::NonDecouvert: co_return !glyphe || !found;
    case EtatGlyphe::Bloquee: co_return !glyphe || (!found && !paid);
    case EtatGlyphe::Utilisable: co_return (found && isUsable(*glyphe));
    case EtatGlyphe::PasUtilisable: co_return !found;
  }
  co_return false;
}

Task<bool> anyGlypheIsUsable(TipeConditionSpecialStore kind, int wanted) {
  auto glyphes = co_await DiveZiz::GetGlyphes(true);
  static const std::map<TipeConditionSpecialStore, GlypheType> types = {
      {TipeConditionSpecialStore::AuMoinsUnGlypheSoinNonUtilisable, GlypheType::HealthGlyphe},
      {TipeConditionSpecialStore::AuMoinsUnGlypheAttaqueNonUtilisable, GlypheType::PowerGlyphe},
      {TipeConditionSpecialStore::AuMoinsUnGlypheDefenseNonUtilisable, GlypheType::DefenseGlyphe},
      {TipeConditionSpecialStore::AuMoinsUnGlypheAPNonUtilisable, GlypheType::PointGlyphe}};
  auto type = types.find(kind);
  bool found = glyphes.find(
      [&](auto& one) { return one && type != types.end() && one->tipe == type->second && isUsable(*one); });
  co_return isAsked(found, static_cast<float>(wanted));
}

Task<bool> attacksBought(Ptr<QVectorN> cond) {
  Heros hero = heroAsked(cond->y);
  if (!hero) co_return false;
  auto original = co_await DiveZiz::GetHeros(hero->id, true);
  co_return compare(hero->comboLv - original->comboLv, cond->x, cond->z);
}

}  // namespace

Task<bool> QCore_Condition::EvaluateCondition(Ptr<QVectorN> cond, Args parameters) {
  if (!cond) co_return false;
  Question question(*cond, parameters);
  switch (static_cast<TipeCondition>(cond->code)) {
    case TipeCondition::EtatGlyphe:
      co_return co_await glypheIs(toInt(cond->x), static_cast<EtatGlyphe>(toInt(cond->y)));
    case TipeCondition::ConditionSpecialStoreXResultatY:
      co_return co_await anyGlypheIsUsable(static_cast<TipeConditionSpecialStore>(toInt(cond->x)), toInt(cond->y));
    case TipeCondition::LeNbrATKduHeroYupgradedZfois: co_return co_await attacksBought(cond);
    default: co_return question.answer();
  }
}
