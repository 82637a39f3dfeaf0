#include "combat_screens/QCombatSystem_ChooseGlyphe_UIWin.h"

#include "combat_screens/GlyphBag.h"
#include "combat_screens/QCombatSystem_ChooseEtape_UiWin.h"
#include "combat_screens/QCombatSystem_GlypheInfos_UIWidget.h"
#include "combat_screens/QCombatSystem_GlypheInstructions_UIWidget.h"
#include "combat_screens/QCombatSystem_GlyphePaiement_UiWidget.h"
#include "combat_screens/QCombatSystem_GlyphesList_UIWidget.h"
#include "combat_screens/QCombatSystem_SacCombat_UIWidget.h"
#include "combat_screens/QCombatSystem_scenarioWidget.h"
#include "combat_screens/QCombatSytem_GlypheItem.h"
#include "combat_screens/UI_hudChooseGlyphSlot.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Goals.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/anim/Tween.h"
#include "engine/input/DoubleTap.h"
#include "engine/object/SceneFile.h"
#include "engine/object/World.h"
#include "heroes/HeroFrame.h"
#include "services/QAdsSystem_Manager.h"
#include "shell/PayOnce.h"
#include "shell/QComp_PlaySFX.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QCombatSystem_ChooseGlyphe_UIWin, btnClose, btnReback, btnPlay, btnGlypheInformation, txtEquiperGlyphe,
       txtBtnPlay, glypheInstruction, listGlyphes, glyphePaiement, listglyphSlots, scenarioWidget,
       herosIllustrationParent, ColorPasAp, ColorassezAp, HeroScale)

using Director = QStoryboarding_RoleRealisateur;
using GameManager::data;
using QAdsSystem_Manager::glyphePriceAtZero_;

namespace {

// A galette's card, or the help, lie in front. True when one did.
bool closeCards() {
  auto* card = theWorld().find<QCombatSystem_GlypheInfos_UIWidget>();
  auto* help = theWorld().find<QCombatSystem_GlypheInstructions_UIWidget>();
  if (card && card->object().activeInTree()) return card->CloseWidget(), true;
  if (help && help->object().activeInTree()) return help->Hide(), true;
  return false;
}

// Words of the map that this window hides hold nothing up: nobody can tap them away.
bool isDialogOpen() {
  return Director::IsAScenarioPlaying() && QCore_UIManager::GetOpenedModalOfType("QStoryboarding_DialogMessage_Win");
}

}  // namespace

// --- Opening and closing ---

bool QCombatSystem_ChooseGlyphe_UIWin::OpenWindow(const Args& with) {
  if (with.size() < 4 || !with[0].is<int>() || !with[1].is<int>() || !with[3].is<int>()) return false;
  OpenWin(*with[0].as<int>(), *with[1].as<int>(), with[2].is<int>() ? *with[2].as<int>() : -1, *with[3].as<int>());
  return true;
}

bool QCombatSystem_ChooseGlyphe_UIWin::CloseWindow(const Args&) {
  closeCards();
  if (auto* stageWindow = object().inParents<QCombatSystem_ChooseEtape_UiWin>()) show(stageWindow->winbg, true);
  QAdsSystem_Manager::CancelAdsLoading();
  object().active(false);
  return true;
}

Task<> QCombatSystem_ChooseGlyphe_UIWin::OpenWin(int heroID, int ScenarioID, int oldScenarioID, int continentID) {
  DiveZiz::Log("glyphe les valeurs son heros {0}combat {1}contient {2}oldscen{3}", heroID, ScenarioID, continentID,
               oldScenarioID);
  if (ScenarioID < 1 || heroID < 0 || continentID < 1 || oldScenarioID < 0) co_return;
  auto* hero = data->heroesData.find([&](auto& one) { return one && one->id == heroID; });
  if (!hero) co_return;
  herosActuel = *hero;
  combatActuel = co_await DiveZiz::GetScenarioCombat(ScenarioID, data->continentActu, false);
  if (herosIllustrationParent)
    illustrationHero = HeroFrame::InstantiateHeros(*herosActuel, *herosIllustrationParent, HeroScale);
  if (scenarioWidget) scenarioWidget->InitWidget(combatActuel);
  // What is to be found out there helps to choose.
  std::string idea = combatActuel ? GameManager::IdeaOf(*combatActuel) : "";
  setText(txtEquiperGlyphe, idea.empty() ? Data_GameVocab::GetTexte("UI_WinChooseGlyph_7") : idea);
  setText(txtBtnPlay, Data_GameVocab::GetTexte("UI_WinChooseGlyph_8"));
  onClick(btnPlay, [=, this] { LaunchGame(heroID, ScenarioID, oldScenarioID, continentID); });
  GlyphBag::recallFree();
  DisplayGlyphSlot();
  if (listGlyphes) listGlyphes->InitWidget();
  if (glyphePaiement) glyphePaiement->InitWidget(heroID, ScenarioID, oldScenarioID, continentID);
  RefreshBtnState();
  ChangeSound(ScenarioID, continentID);
  object().active(true);
  DoubleTap::windowRises(object());  // "Play" lies where "Next" was.
}

void QCombatSystem_ChooseGlyphe_UIWin::onStart() {
  for (auto& button : {btnClose, btnReback})
    onClick(button, [this] {
      if (!Director::IsAScenarioPlaying()) CloseWindow({});
    });
  onClick(btnGlypheInformation, [this] {
    if (!Director::IsAScenarioPlaying() && glypheInstruction) glypheInstruction->OpenWidget();
  });
}

void QCombatSystem_ChooseGlyphe_UIWin::onFrame() {
  if (QCore_UIManager::BackKeyReachesWindows() && !Director::IsAScenarioPlaying()) {
    if (!closeCards()) CloseWindow({});
    return;
  }
  if (theClock().frame() % 10) return;
  if (glyphePaiement) glyphePaiement->RefreshBtnPubTxt();
  RefreshBtnState();
}

void QCombatSystem_ChooseGlyphe_UIWin::RefreshBtnState() {
  if (!glyphePaiement) return;
  bool enough = GameManager::GetFullAp() >= glyphePaiement->APToPay;
  if (auto* face = btnPlay ? btnPlay->object().get<Image>() : nullptr) face->color = enough ? ColorassezAp : ColorPasAp;
  glyphePaiement->RefreshButton(false);
}

// A boss is announced.
Task<> QCombatSystem_ChooseGlyphe_UIWin::ChangeSound(int id, int idContinent) {
  auto* sound = btnPlay ? btnPlay->object().get<QComp_PlaySFX>() : nullptr;
  auto stage = co_await DiveZiz::GetScenarioCombat(id, idContinent, true);
  if (sound && stage && stage->tipe == QData_Enum::TipeCombat::Boss) sound->ChangeId(true);
}

void QCombatSystem_ChooseGlyphe_UIWin::onDisabled() {
  if (auto* sound = btnPlay ? btnPlay->object().get<QComp_PlaySFX>() : nullptr) sound->ChangeId(false);
}

// --- The bag ---

const std::vector<Ref<UI_hudChooseGlyphSlot>>& QCombatSystem_ChooseGlyphe_UIWin::slots() const {
  static const std::vector<Ref<UI_hudChooseGlyphSlot>> none;
  return listglyphSlots ? listglyphSlots->slotItems : none;
}

Ref<UI_hudChooseGlyphSlot> QCombatSystem_ChooseGlyphe_UIWin::slotOf(int glyphId) const {
  for (auto& slot : slots())
    if (slot && slot->isOccupied && slot->dataGlyph && slot->dataGlyph->id == glyphId) return slot;
  return nullptr;
}

// Shows what is packed. What has no place in the bag doesn't come along.
void QCombatSystem_ChooseGlyphe_UIWin::DisplayGlyphSlot() {
  if (!listglyphSlots) listglyphSlots = theWorld().find<QCombatSystem_SacCombat_UIWidget>();
  int places = 0;
  for (auto& slot : slots()) {
    if (!slot) continue;
    slot->isOccupied = false;
    slot->dataGlyph = nullptr;
    slot->RefreshSlot();
    places += !slot->isBlock;
    onClick(slot->btnSlot, [this, slot] {
      PayOnce turn;
      if (turn && !Director::IsAScenarioPlaying()) UnEquipedGlyph(slot);
    });
  }
  GlyphBag::regulate(places);
  auto packed = GlyphBag::all();
  int next = 0;
  for (auto& slot : slots()) {
    if (!slot || slot->isBlock || next >= packed.size()) continue;
    slot->dataGlyph = packed[next++];
    slot->isOccupied = true;
    slot->RefreshSlot();
  }
  countPrice();
}

void QCombatSystem_ChooseGlyphe_UIWin::EquipedGlyph(const Ptr<Data_Glyphe>& glyph) {
  PayOnce turn;  // After "Play" the bag is paid for: another finger packs nothing more.
  if (!turn || !glyph || GlyphBag::holds(glyph->id)) return;
  Ref<UI_hudChooseGlyphSlot> slot;
  if (auto before = GlyphBag::ofKind(glyph->tipe)) {
    slot = slotOf(before->id);
    GlyphBag::replace(before->id, glyph);
  } else {
    int place = 0;  // In the fight it lies behind the same ones as here.
    for (auto& one : slots()) {
      if (slot || !one || one->isBlock) continue;
      if (one->isOccupied)
        ++place;
      else
        slot = one;
    }
    if (!slot) return tellThatItIsFull();
    GlyphBag::add(glyph, place);
  }
  if (slot) {
    slot->Take(glyph);
    fly(glyph, *slot, false);
  }
  countPrice();
}

void QCombatSystem_ChooseGlyphe_UIWin::UnEquipedGlyph(const Ref<UI_hudChooseGlyphSlot>& slot) {
  if (!slot || slot->isBlock || !slot->isOccupied) return;
  auto glyph = slot->dataGlyph;
  if (glyph) GlyphBag::remove(glyph->id);
  slot->Empty();
  if (glyph) fly(glyph, *slot, true);
  countPrice();
}

void QCombatSystem_ChooseGlyphe_UIWin::UnEquipedGlyph(const Ptr<Data_Glyphe>& glyph) {
  if (!glyph) return;
  if (auto slot = slotOf(glyph->id)) return UnEquipedGlyph(slot);
  GlyphBag::remove(glyph->id);
}

void QCombatSystem_ChooseGlyphe_UIWin::countPrice() {
  if (!glyphePaiement) return;
  float price = 0;
  for (auto& slot : slots())
    if (slot && slot->isOccupied && slot->dataGlyph) price += slot->dataGlyph->equipeCost;
  glyphePaiement->APToPay = glyphePriceAtZero_ ? 0 : price;
  glyphePaiement->RefreshAPandVodavazToPay();
}

void QCombatSystem_ChooseGlyphe_UIWin::tellThatItIsFull() {
  if (_freeSlotNotifPrefab) return;
  bool told = QCore_UIManager::OpenModal<QNotification_ModalWin>(
      {QData_Enum::TypeIconNotif::Infos, Data_GameVocab::GetTexte("UI_WinChooseGlyph_15"), {}, {}, {}, {}, true});
  if (auto banner = QCore_UIManager::GetOpenedModalOfType<QNotification_ModalWin>(); told && banner)
    _freeSlotNotifPrefab = banner->object();
}

// From the list into the bag in an arc, or back.
void QCombatSystem_ChooseGlyphe_UIWin::fly(const Ptr<Data_Glyphe>& glyph, const UI_hudChooseGlyphSlot& slot,
                                           bool back) {
  auto button = GetGlypheButton(glyph->id);
  auto* item = button ? button->object().inParents<QCombatSytem_GlypheItem>() : nullptr;
  if (!item || !item->glyphIcon || !slot.glyphIcon || !object().activeInTree()) return;
  Object& here = item->glyphIcon->object();
  Vec3 from = here.worldPosition(), to = slot.glyphIcon->object().worldPosition();
  if (back) std::swap(from, to);
  Object& galette = copyLooks(here, object());
  float arc = std::abs(to.y - from.y) * 0.3f;
  tween(galette, 0, 1, 0.25f,
        [&galette, from, to, arc](float share) {
          galette.worldPosition(lerp(from, to, share) + Vec3{0, arc * std::sin(share * 3.14159f)});
        })
      .realTime()
      .then([&galette] { galette.destroy(); });
}

Ref<Button> QCombatSystem_ChooseGlyphe_UIWin::GetGlypheButton(int glypheID) const {
  if (!listGlyphes) return nullptr;
  for (auto& item : listGlyphes->spawnedGlyphes)
    if (item && item->currentGlyphe && item->currentGlyphe->id == glypheID) return item->object().inChildren<Button>();
  return nullptr;
}

// --- Into the fight ---

void QCombatSystem_ChooseGlyphe_UIWin::LaunchGame(int heroID, int ScenarioID, int oldScenarioID, int continentID) {
  if (isDialogOpen()) return;
  if (glyphePaiement && glyphePaiement->APToPay <= GameManager::GetFullAp())
    GlyphBag::payAndFight(toInt(glyphePaiement->APToPay), heroID, ScenarioID, oldScenarioID, continentID);
  else if (glyphePaiement && !QCore_UIManager::GetOpenedModalOfType<QNotification_ModalWin>())
    QCore_UIManager::OpenModal("QCurrencies_NoEnergy_ModalWin",
                               {QData_Enum::ressourceFilter::AP, glyphePaiement->APToPay});
  QAdsSystem_Manager::CancelAdsLoading();
}
