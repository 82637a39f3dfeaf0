#include "combat_screens/older/UI_WinChooseGlyph.h"

#include "combat_screens/GlyphBag.h"
#include "combat_screens/UI_hudChooseGlyphSlot.h"
#include "combat_screens/older/UI_WinChoosePerso.h"
#include "combat_screens/older/UI_hudChooseGlypheItem.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/QWebManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/object/World.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QComp_PlaySFX.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinChooseGlyph, textGlyph, textTitleGlyph, textDescription, textAPToPay, txtRegarderPub, txtPubPossible,
       imgPasAp, imgAssezAp, btnPlay, btnClose, btnRegarderPub, rectContent, listeHudGlypheItem, winChoosePerso)

using GameManager::data;
using QAdsSystem_Manager::glyphePriceAtZero_;

namespace {

// Adverts for breakfast that are left, and of how many.
std::optional<std::pair<int, int>> glyphAdverts() {
  std::int64_t start = 0;
  auto content = QAdsSystem_Manager::GetDataContent();
  int seen = QAdsSystem_Manager::GetFromDataGlyphesEventCount(start);
  if (!content || seen < 0) return std::nullopt;
  return std::pair(content->maxGlyphesEventCount_() - seen, content->maxGlyphesEventCount_());
}

}  // namespace

// --- Opening and closing ---

void UI_WinChooseGlyph::onStart() {
  if (!winChoosePerso) winChoosePerso = theWorld().find<UI_WinChoosePerso>();
  onClick(btnClose, [this] { CloseMenu(); });
  object().active(false);
}

void UI_WinChooseGlyph::OpenWin(int heroID, int ScenarioID, int oldScenarioID, int continentID) {
  object().active(false);
  GlyphBag::recallFree();
  DisplayGlyphSlot();
  RefreshBtnPubTxt();
  std::array launch{heroID, ScenarioID, oldScenarioID, continentID};
  onClick(btnPlay, [=, this] { LaunchGame(heroID, ScenarioID, oldScenarioID, continentID); });
  onClick(btnRegarderPub, [=, this] { ReGarderPub(heroID, ScenarioID, oldScenarioID, continentID); });
  DisplayGlyph([this, launch](bool found) { showOrLaunch(found, launch); });
  RefreshBtnState();
  setText(txtRegarderPub, vocab("UI_WinChooseGlyph_5"));
  ChangeSound(ScenarioID, data->continentActu);
}

// Without anything to eat there is nothing to choose.
void UI_WinChooseGlyph::showOrLaunch(bool found, std::array<int, 4> launch) {
  object().active(found);
  if (!found) return LaunchGame(launch[0], launch[1], launch[2], launch[3]);
  data->glyphesUnlockNew.clear();
}

void UI_WinChooseGlyph::CloseMenu() {
  if (winChoosePerso)
    QCore_UIManager::OpenWindow("QCombatSystem_ChooseEtape_UiWin",
                                {GameManager::scenCombatActuel, data->heroActuelID, data->continentActu},
                                {"QCurrencies_WalletMain_Hud"});
  object().active(false);
}

void UI_WinChooseGlyph::onEnabled() {
  setText(textGlyph, vocab("UI_WinChooseGlyph_0"));
  setText(textTitleGlyph, vocab("UI_WinChooseGlyph_00"));
  setText(textDescription, vocab("UI_WinChooseGlyph_1"));
  setText(btnPlay, vocab("UI_WinChooseGlyph_2"));
}

void UI_WinChooseGlyph::onDisabled() {
  if (auto* sound = btnPlay ? btnPlay->object().get<QComp_PlaySFX>() : nullptr) sound->ChangeId(false);
}

void UI_WinChooseGlyph::onFrame() {
  if (glyphePriceAtZero_ && APToPay > 0) RefreshAPToPay();
  if (QCore_UIManager::BackKeyReachesWindows() && !QCore_UIManager::WindowsMaskActive()) return CloseMenu();
  if (theClock().frame() % 10) return;
  RefreshBtnPubTxt();
  RefreshBtnState();
}

Task<> UI_WinChooseGlyph::ChangeSound(int id, int idContinent) {
  auto stage = co_await DiveZiz::GetScenarioCombat(id, idContinent, true);
  auto* sound = btnPlay ? btnPlay->object().get<QComp_PlaySFX>() : nullptr;
  if (sound && stage && stage->tipe == QData_Enum::TipeCombat::Boss) sound->ChangeId(true);
}

// --- The bag ---

void UI_WinChooseGlyph::DisplayGlyphSlot() {
  glyphSlot.clear();
  int places = 0;
  object().eachInChildren<UI_hudChooseGlyphSlot>([&](UI_hudChooseGlyphSlot& slot) {
    glyphSlot.push_back(slot);
    slot.isOccupied = false;
    slot.RefreshSlot();
    places += !slot.isBlock;
    onClick(slot.btnSlot, [this, &slot] { UnEquipedGlyph(slot); });
  });
  GlyphBag::regulate(places);
  for (auto& glyph : GlyphBag::all())
    for (auto& slot : glyphSlot)
      if (!slot->isOccupied && !slot->isBlock) {
        slot->Take(glyph);
        break;
      }
  RefreshAPToPay();
}

void UI_WinChooseGlyph::EquipedGlyph(const Ptr<Data_Glyphe>& glyph) {
  if (!glyph || GlyphBag::holds(glyph->id)) return;
  auto before = GlyphBag::ofKind(glyph->tipe);
  for (auto& slot : glyphSlot) {
    bool suits = before ? slot->isOccupied && slot->dataGlyph->id == before->id : !slot->isOccupied && !slot->isBlock;
    if (!suits) continue;
    if (before)
      GlyphBag::replace(before->id, glyph);
    else
      GlyphBag::add(glyph);
    slot->Take(glyph);
    break;
  }
  RefreshAPToPay();
}

void UI_WinChooseGlyph::UnEquipedGlyph(const Ref<UI_hudChooseGlyphSlot>& slot) {
  if (!slot || slot->isBlock || !slot->isOccupied) return;
  GlyphBag::remove(slot->dataGlyph->id);
  slot->Empty();
  RefreshAPToPay();
}

void UI_WinChooseGlyph::RefreshAPToPay() {
  APToPay = 0;
  for (auto& slot : glyphSlot)
    if (slot->isOccupied && !glyphePriceAtZero_) APToPay += slot->dataGlyph->equipeCost;
  setText(textAPToPay, glyphePriceAtZero_ ? vocab("UI_WinChooseGlyph_5") : textOf(APToPay) + " AP");
}

// --- The glyphs ---

Task<> UI_WinChooseGlyph::DisplayGlyph(std::function<void(bool)> executeOnENd) {
  auto glyphs = co_await DiveZiz::GetGlyphes(false);
  for (auto& item : listeHudGlypheItem) show(item, false);
  if (listeHudGlypheItem.size() < glyphs.size()) co_return;
  bool found = false;
  for (int i = 0; i < glyphs.size(); ++i) {
    auto& glyph = glyphs[i];
    if (!glyph) continue;
    if (!data->glyphesUnlock.contains(glyph->id) && data->etoiles >= glyph->requiredStarNber) {
      data->glyphesUnlock.add(glyph->id);
      data->glyphesUnlockNew.add(glyph->id);
    }
    bool within = glyph->visiblehudVostra > 0 && data->etoiles >= glyph->visiblehudVostra;
    if (glyph->equipeCost <= 0 || !glyph->textData || glyph->textData->nameTitle.empty() || glyph->dataSystem ||
        !(within || GameManager::IsGlypheEquipable(glyph->id)))
      continue;
    found = true;
    if (listeHudGlypheItem[i]) listeHudGlypheItem[i]->SetUpComp(glyph);
  }
  executeOnENd(found);
}

// One card at a time tells more.
void UI_WinChooseGlyph::RollDescription(const Ref<Animator>& animator, int) {
  if (!animator) return;
  animator->set("Expand", !animator->value("Expand"));
  DisableExpand(animator);
}

void UI_WinChooseGlyph::DisableExpand(const Ref<Animator>& animator) {
  for (auto& other : itemAnimator)
    if (other && other != animator) other->set("Expand", false);
}

// --- Paying ---

void UI_WinChooseGlyph::RefreshBtnPubTxt() {
  QAdsSystem_Manager::EvaluateThisEvent(eventType::glyphesEvent, -1);
  auto offer = glyphAdverts();
  setText(txtPubPossible, offer ? std::to_string(offer->first) + "/" + std::to_string(offer->second) : "__");
}

Task<> UI_WinChooseGlyph::RefreshBtnState() {
  if (auto* face = btnPlay ? btnPlay->object().get<Image>() : nullptr)
    face->overridePicture = APToPay <= GameManager::GetFullAp() ? imgAssezAp : imgPasAp;
  auto offer = glyphAdverts();
  bool offered = offer && offer->first > 0 && !glyphePriceAtZero_;
  show(btnRegarderPub, offered);
  if (!offered || !btnRegarderPub) co_return;
  Task<bool> internet = QWebManager::CheckInternet();
  bool there = co_await internet;
  if (btnRegarderPub) btnRegarderPub->interactable = there && !data->glyphesUnlock.empty();
}

void UI_WinChooseGlyph::ReGarderPub(int heroID, int ScenarioID, int oldScenarioID, int continentID) {
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::RewardedByPub_Glyph_Click, true);
  std::array launch{heroID, ScenarioID, oldScenarioID, continentID};
  QAdsSystem_Manager::LookAds(
      eventType::glyphesEvent, -1,
      [self = Ref<UI_WinChooseGlyph>(this), launch] {
        GlyphBag::makeFree(true);
        if (!self) return;
        self->RefreshBtnPubTxt();
        self->RefreshBtnState();
        self->DisplayGlyph([self, launch](bool found) { self->showOrLaunch(found, launch); });
        self->RefreshAPToPay();
      },
      50);
}

void UI_WinChooseGlyph::LaunchGame(int heroID, int ScenarioID, int oldScenarioID, int continentID) {
  if (APToPay <= GameManager::GetFullAp())
    GlyphBag::payAndFight(toInt(APToPay), heroID, ScenarioID, oldScenarioID, continentID);
  else if (LoadingManager::CurrentScene == QData_Enum::SceneLoad::PuzzleCombat)
    QCore_UIManager::OpenModal("QCurrencies_NoAp_ModalWin");
  else
    QCore_UIManager::OpenModal("QCurrencies_NoEnergy_ModalWin", {QData_Enum::ressourceFilter::AP, APToPay});
}
