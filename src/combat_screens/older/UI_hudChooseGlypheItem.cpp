#include "combat_screens/older/UI_hudChooseGlypheItem.h"

#include "combat_screens/older/UI_WinChooseGlyph.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Tuning.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Glyphe.h"
#include "engine/Numbers.h"
#include "services/QAdsSystem_Manager.h"

FIELDS(UI_hudChooseGlypheItem, thisBtn, btn_equiper, txt_title, txt_description, txt_equiper, txt_explorer_ap,
       txt_VostraRequired, img_glyphe, goNouveau, gocadena, animator, rectTransform)

void UI_hudChooseGlypheItem::SetUpComp(const Ptr<Data_Glyphe>& glyph) {
  if (!glyph) return;
  data = glyph;
  if (!thisBtn) thisBtn = object().get<Button>();
  if (!animator) animator = object().get<Animator>();
  if (!rectTransform && animator) rectTransform = animator->object();
  if (auto& window = UI_WinChooseGlyph::Instance()) Extensions::AddUnique(window->itemAnimator, animator);
  if (rectTransform) rectTransform->scale({1, 1});
  onClick(btn_equiper, [this] {
    if (auto& window = UI_WinChooseGlyph::Instance()) window->EquipedGlyph(data);
  });
  onClick(thisBtn, [this] {
    if (auto& window = UI_WinChooseGlyph::Instance()) window->RollDescription(animator, data->id);
  });
  RefreshHud();
  object().active(true);
}

void UI_hudChooseGlypheItem::RefreshHud() {
  if (!data) return;
  auto& game = *GameManager::data;
  auto badge = [this](bool on) {
    if (txt_VostraRequired && txt_VostraRequired->object().parent()) txt_VostraRequired->object().parent()->active(on);
  };
  setText(txt_title, QTrad_Manager::GetTexte(data->textData->KeyTradAttribut(0), 1));
  setText(txt_description, QTrad_Manager::GetTexte(data->textData->KeyTradAttribut(1), 1));
  setText(txt_equiper, Data_GameVocab::GetTexte("UI_WinChooseGlyph_4"));
  bool equipable = GameManager::IsGlypheEquipable(data->id),
       lacksStars = !equipable && game.etoiles < data->requiredStarNber;
  if (equipable)
    setText(txt_explorer_ap, (QAdsSystem_Manager::glyphePriceAtZero_ ? "0" : textOf(data->equipeCost)) + " AP");
  else
    setText(txt_explorer_ap, GameManager::IsGlypheDecouvert(data->id) || game.storyVar < GameManager::lvlUnlockMission
                                 ? ""
                                 : Data_GameVocab::GetTexte("UI_WinChooseGlyph_3"));
  show(btn_equiper, equipable);
  show(gocadena, !equipable);
  if (lacksStars) setText(txt_VostraRequired, std::to_string(data->requiredStarNber));
  badge(lacksStars);
  show(goNouveau, game.glyphesUnlockNew.contains(data->id));
  if (img_glyphe) img_glyphe->overridePicture = data->icon;
}
