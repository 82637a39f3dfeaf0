// The rules of a fight alone, on the fighters' records: no board, no bodies, no frames to wait for.
#include "core/DiveZiz_Json.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Assets.h"
#include "core/data/DiveZiz_Data.h"
#include "core/data/QAssets.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "save/GameManager_Load.h"
#include "workshop/Bench.h"

using QData_Enum::EtatIASkill;
using QData_Enum::GemColor;
using QData_Enum::StatsValName;

class TestQuenby_SceneDataComp final : public Bench {
 public:
  DESCRIBED(TestQuenby_SceneDataComp, Bench)

  int IdEnnemiTest = 1;

  void Btn_AttaqueHeros(int option);
  void Btn_AttaqueEnnemis();
  void Btn_Soigner(int option);
  void Btn_SwapTypeGem(int sens) { indexTipeGem = std::clamp(indexTipeGem + sens, 0, 5); }
  void Btn_ChangeGemAjout(int sens) { valGemAjout = std::clamp(valGemAjout + sens, 0, 20); }
  void Btn_ChargerGem();

  void onFrame() override;

 protected:
  void build() override;

 private:
  static Ptr<Data_Heros> hero() { return GameManager::data ? GameManager::data->heroActuelData : nullptr; }
  void strikeHero(const Ptr<Data_Skill>& with);
  void think();
  Task<> TestSaveDataPArtie();
  Task<> TestLoadingPartie();
  static std::string stats(const Ptr<QData_Warrior>& fighter, const char* none);
  std::string charges() const;
  std::string chosenSkill() const;
  std::string aptitudes() const;

  Ptr<Data_Warrior> ennemi;
  int indexTipeGem = 0, valGemAjout = 3, indexSkillHeros = 0, indexBDAptitude = 1;
  bool atbActive = false;
  float pauseSimuIA = 3;
  std::string textAtbEnnemi;
};
FIELDS(TestQuenby_SceneDataComp, IdEnnemiTest)

void TestQuenby_SceneDataComp::build() {
  ennemi = DiveZiz::GetWarrior(IdEnnemiTest, false).result();
  if (ennemi) {
    ennemi->Initialize(true);
    textAtbEnnemi = filled("ATB :{0}", textOf(ennemi->atbValue));
  }
  heading("Hero and foe");
  reading(half, [] { return stats(hero(), "Pas de héros assigné"); });
  reading(half, [this] {
    return stats(ennemi, "Pas d'Ennemi assigné") +
           (ennemi ? filled("\n AtbSpeed :{0}% / sec", textOf(ennemi->atbSpeed)) : "");
  });
  for (int slot = 1; slot <= 3; ++slot)
    button("Slot " + std::to_string(slot), small, [this, slot] { Btn_AttaqueHeros(slot); });
  button("4 gems", small, [this] { Btn_AttaqueHeros(4); });
  button("5 gems", small, [this] { Btn_AttaqueHeros(5); });
  nextRow();
  button("<", small, [this] { --indexSkillHeros; });
  button(">", small, [this] { ++indexSkillHeros; });
  button("Use it", small, [this] { Btn_AttaqueHeros(0); });
  reading(half, [this] { return chosenSkill(); });
  button("Heal hero", half, [this] { Btn_Soigner(0); });
  button("Heal foe", half, [this] { Btn_Soigner(1); });

  heading("Gems");
  button("Colour -", 130, [this] { Btn_SwapTypeGem(-1); });
  button("Colour +", 130, [this] { Btn_SwapTypeGem(1); });
  button("Fewer", 130, [this] { Btn_ChangeGemAjout(-1); });
  button("More", 130, [this] { Btn_ChangeGemAjout(1); });
  button("Charge", 130, [this] { Btn_ChargerGem(); });
  reading(third, [this] {
    return filled("Type gemme: {0}\nNbre de Gem à ajouter : {1}", static_cast<GemColor>(indexTipeGem), valGemAjout);
  });
  reading(450, [this] { return charges(); });

  heading("Foe");
  button("Attack", [this] { Btn_AttaqueEnnemis(); });
  button("By itself", [this] { atbActive = !atbActive; });
  reading(third, [this] { return textAtbEnnemi; });

  heading("Aptitudes, save");
  button("<", small, [this] { indexBDAptitude = std::max(1, indexBDAptitude - 1); });
  button(">", small, [this] {
    if (DiveZiz::GetAptitude(indexBDAptitude + 1, true).result()) ++indexBDAptitude;
  });
  button("Give it", [this] {
    if (hero()) hero()->AddAptitude(indexBDAptitude);
  });
  reading([this] { return aptitudes(); });
  button("Change the game", [this] { TestSaveDataPArtie(); });
  button("Load it", [this] { TestLoadingPartie(); });
  reading([this] {  // as many as there is room for below his aptitudes
    return lastWords(12 - std::clamp(hero() ? hero()->aptitudes.size() : 0, 1, 11));
  });
}

void TestQuenby_SceneDataComp::onFrame() {
  think();
  if (hero()) hero()->Update();
  Bench::onFrame();
}

// --- Blows ---

void TestQuenby_SceneDataComp::Btn_AttaqueHeros(int option) {
  auto fighter = hero();
  if (!fighter || !ennemi) return tell("Aucun data de héros");
  Ptr<Data_Skill> skill;
  if (option == 0 && fighter->skillEvo.has(indexSkillHeros)) skill = fighter->skillEvo[indexSkillHeros];
  if (option >= 1 && option <= 3 && fighter->skillEquipe.has(option - 1)) skill = fighter->skillEquipe[option - 1];
  if (option == 4) skill = fighter->SkillGem4;
  if (option == 5) skill = fighter->SkillGem5;
  if (!skill || skill->id < 0) return;
  int refused = fighter->SkillUsable(skill);
  if (refused == 2) tell("Héros mort ne peut pas lancer skill");
  if (refused == 1) tell("Pas assez de Gemmes pour cette skill");
  if (refused) return;
  fighter->LaunchSkill(DiveZiz::Clone(skill));
  skill->chargedGem = 0;
  tell(fighter->textData->nameTitle + "Lance skill" + skill->textData->nameTitle);
  int damage = ennemi->SubitSkill(fighter->skillEnCours, 1, false, nullptr, nullptr, false);
  tell(filled("{0}Subit {1} Pts de Degat", ennemi->textData->nameTitle, damage));
}

void TestQuenby_SceneDataComp::Btn_AttaqueEnnemis() {
  if (!ennemi) return tell("Aucun data de l'ennemis");
  int refused = ennemi->SkillUsable(ennemi->skillAttak);
  if (refused == 2) return tell("Ennemi mort ne peut pas lancer de skill");
  if (refused) return;
  strikeHero(ennemi->skillAttak);
}

// Then he rests, also after a blow by hand.
void TestQuenby_SceneDataComp::strikeHero(const Ptr<Data_Skill>& with) {
  auto blow = DiveZiz::Clone(with);
  blow->etatIA = EtatIASkill::Launched;
  ennemi->skillEnCours = nullptr;
  ennemi->LaunchSkill(blow);
  pauseSimuIA = 3;
  tell(ennemi->textData->nameTitle + "Lance skill" + ennemi->skillEnCours->textData->nameTitle);
  if (!hero()) return;
  int damage = hero()->SubitSkill(ennemi->skillEnCours, 1, false, nullptr, nullptr, false);
  tell(filled("{0}Subit {1} Pts de Degat", hero()->textData->nameTitle, damage));
}

void TestQuenby_SceneDataComp::Btn_Soigner(int option) {
  if (option == 1 && ennemi) ennemi->SoigneTout(true);
  if (option == 0 && hero()) hero()->SoigneTout(true);
}

// A foe that strikes whenever its gauge is full, and rests a little.
void TestQuenby_SceneDataComp::think() {
  if (!atbActive || !ennemi || ennemi->mort) return;
  if (!ennemi->skillEnCours) {
    ennemi->PreLaunchSKill(ennemi->skillAttakID, nullptr);
    tell("IA Ennemi Choisi Skill Attaque");
  }
  ennemi->Update();
  auto next = ennemi->skillEnCours;
  if (!next) return;
  next->UpdateAtb(next->atbSpeed);
  textAtbEnnemi = next->atbPauseChrono > 0 ? filled("ATB paralysée : {0}sec)", textOf(next->atbPauseChrono))
                                           : filled("ATB : {0}%", toInt(ennemi->TailleJaugeSkillAtb()));
  if (next->atbValue >= 100 && next->etatIA == EtatIASkill::Prelaunched) {
    strikeHero(next);
  } else if (next->etatIA == EtatIASkill::Launched && (pauseSimuIA -= theClock().delta()) <= 0) {
    ennemi->skillEnCours = nullptr;
  }
}

// --- Gems ---

void TestQuenby_SceneDataComp::Btn_ChargerGem() {
  auto fighter = hero();
  if (!fighter || fighter->skillEquipe == nullptr) return;
  for (int slot = 0; slot < fighter->skillEquipe.size(); ++slot) {
    auto& skill = fighter->skillEquipe[slot];
    if (!skill || skill->ChargeSkillGem(valGemAjout, indexTipeGem) != 2) continue;
    tell(filled("Skill slot {0}: {1} :::: Blason Créé !! ", slot, skill->textData->nameTitle));
    skill->chargedGem = 0;
  }
  int charged = fighter->ChargeCombo(valGemAjout);
  if (charged == 2) tell("Jauge Combo Heros max");
  if (charged == 1) tell(filled(" Pallier Combo {0} franchi ", fighter->comboDispo));
}

// --- Texts ---

std::string TestQuenby_SceneDataComp::stats(const Ptr<QData_Warrior>& fighter, const char* none) {
  if (!fighter) return none;
  auto& values = fighter->statsval;
  return filled("{0}\nHP: {1}/{2}{3}\n Force :{4}\n Defense :{5}", fighter->textData->nameTitle,
                values[+StatsValName::HP], values[+StatsValName::HPMax], fighter->mort ? "  (Mort)" : "",
                values[+StatsValName::Force], values[+StatsValName::Defense]);
}

std::string TestQuenby_SceneDataComp::charges() const {
  auto fighter = hero();
  if (!fighter) return "Pas de data de héros";
  std::string text;
  for (int slot = 0; slot < 3 && fighter->skillEquipe.has(slot); ++slot)
    if (auto& skill = fighter->skillEquipe[slot])
      text += filled("({0})  Chargé : {1}/{2}\n", static_cast<GemColor>(skill->chargeGemColor), skill->chargedGem,
                     skill->chargedGemPallier[0]);
  return text + filled("Combo Dispo : {0}/{1} || ComBoPts : {2} || Jauge : {3}%", fighter->comboDispo, fighter->comboLv,
                       fighter->comboPts, toInt(fighter->TailleJaugeCombo()));
}

std::string TestQuenby_SceneDataComp::chosenSkill() const {
  auto fighter = hero();
  if (!fighter || fighter->skillEvo.empty()) return "-Pas de skill Evo du héros-";
  if (!fighter->skillEvo.has(indexSkillHeros)) return "index skillEv invalide";
  auto& skill = *fighter->skillEvo[indexSkillHeros];
  return filled("{0}/{1} {2}( id: {3})", indexSkillHeros, fighter->skillEvo.size(), skill.textData->nameTitle,
                skill.id);
}

std::string TestQuenby_SceneDataComp::aptitudes() const {
  auto table = DiveZiz::LoadAssetAsync<QAsset_ListAptitude>("bd_aptitudes", true).result();
  int last = table ? table->bdAptitudes.size() - 1 : -1;
  auto next = DiveZiz::GetAptitude(indexBDAptitude, true).result();
  std::string text =
      last < 0 ? "BD Aptitude vide"
               : filled("{0}/{1} {2}", indexBDAptitude, last, next ? next->textData->nameTitle : " - Aptitude Nulle");
  if (!hero()) return text + "\nHeros vide pas d'aptitudes";
  auto& own = hero()->aptitudes;
  if (own.empty()) return text + "\nAucune aptitudes sur le héros";
  for (int i = 0; i < own.size(); ++i)
    if (own[i])
      text +=
          filled("\n{0}- ({1}) id = {2} :: {3}", i, textOf(own[i]->chrono, 1), own[i]->id, own[i]->textData->nameTitle);
  return text;
}

// --- Saving and loading ---

Task<> TestQuenby_SceneDataComp::TestSaveDataPArtie() {
  if (!hero()) co_return;
  hero()->exp = 700;
  for (int id : {1, 2})
    if (auto skill = co_await DiveZiz::GetSkill(id, false)) hero()->skillEvo.add(skill);
  auto& learnt = hero()->skillEvo;
  if (learnt.size() < 2) co_return;
  learnt[0]->textData->nameTitle = "Workshop";
  learnt[1]->exp = 1000;
}

Task<> TestQuenby_SceneDataComp::TestLoadingPartie() {
  co_await GameManager::ChargerPartie(0);
  auto& game = *GameManager::data;
  if (game.heroesData.empty()) co_return;
  game.heroActuelData = game.heroesData[0];
  auto& learnt = hero()->skillEvo;
  tell(filled("Exp heros : {0}", hero()->exp));
  if (learnt.size() >= 2)
    tell(filled("Nom SkillEvo[0]{0}, Exp SkillEvo[1]{1}", learnt[0]->textData->nameTitle, learnt[1]->exp));
}
