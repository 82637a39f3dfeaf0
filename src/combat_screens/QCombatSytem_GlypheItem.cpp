#include "combat_screens/QCombatSytem_GlypheItem.h"

#include "combat_screens/GlyphBag.h"
#include "combat_screens/QCombatSystem_ChooseGlyphe_UIWin.h"
#include "combat_screens/QCombatSystem_GlypheInfos_UIWidget.h"
#include "combat_screens/QCombatSystem_GlyphesList_UIWidget.h"
#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Glyphe.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/input/DoubleTap.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QCombatSytem_GlypheItem, glyphIcon, img_Selected, txt_VostraRequired, txt_PriceAp, txt_GlyphCount, glypheLock,
       glypheVostra, glyphePrice, glypheEquipValide, glypheButtonEquiper, glyphedesable, glypheEnable)

using Window = QCombatSystem_ChooseGlyphe_UIWin;
using Director = QStoryboarding_RoleRealisateur;

void QCombatSytem_GlypheItem::onCreated() {
  DesactiveSelectionImage();
  listGlyphe = object().inParents<QCombatSystem_GlyphesList_UIWidget>();
}

void QCombatSytem_GlypheItem::SetGlypheInformation(const Ptr<Data_Glyphe>& glyphe) {
  if (!glyphe) return;
  currentGlyphe = glyphe;
  setPicture(glyphIcon, glyphe->icon);
  setText(txt_PriceAp, GameManager::SpokenNumber(toInt(glyphe->equipeCost)));
  onClick(glypheButtonEquiper, [this] { tap(); });
  if (glypheButtonEquiper) glypheButtonEquiper->onLongPress([this] { OnGlyphHold(); });
  equipable = GameManager::data->etoiles >= glyphe->requiredStarNber;
  setText(txt_VostraRequired, std::to_string(glyphe->requiredStarNber));
  show(glypheVostra, !equipable);
  show(glyphePrice, equipable);
  show(glypheLock, false);
  if (glyphIcon) glyphIcon->color = equipable ? glypheEnable : glyphedesable;
  if (!equipable && GlyphBag::holds(glyphe->id) && Window::Instance()) Window::Instance()->UnEquipedGlyph(glyphe);
  setText(txt_GlyphCount, std::to_string(glyphe->quantiteEquipable));
  SetGlypheApparence(glyphe);
}

void QCombatSytem_GlypheItem::SetGlypheApparence(const Ptr<Data_Glyphe>& glyphe) {
  if (!glyphe) return;
  bool packed = GlyphBag::holds(glyphe->id), wanted = GameManager::listIdGlypheEquiper().contains(glyphe->id);
  if (packed != wanted && Window::Instance()) {
    if (wanted)
      Window::Instance()->EquipedGlyph(glyphe);
    else
      Window::Instance()->UnEquipedGlyph(glyphe);
  }
  UpdateGlypheEtat(GlyphBag::holds(glyphe->id));
}

void QCombatSytem_GlypheItem::tap() {
  if (Director::IsAScenarioPlaying() && Director::WaitingThisButton != glypheButtonEquiper) return;
  if (listGlyphe) listGlyphe->GlypheSelected = currentGlyphe;
  // Who taps on what is packed wants it out: its card has the key.
  if (currentGlyphe && GlyphBag::holds(currentGlyphe->id) && !Director::IsAScenarioPlaying()) return OnGlyphHold();
  if (equipable && Window::Instance()) Window::Instance()->EquipedGlyph(currentGlyphe);
  DoubleTap::windowRises(object());  // The second tap of a double one was meant to pack, too.
  SetGlypheApparence(currentGlyphe);
}

void QCombatSytem_GlypheItem::onFrame() {
  if (currentGlyphe && theClock().frame() % 10 == 0) SetGlypheApparence(currentGlyphe);
  CheckGlypheSelect();
}

void QCombatSytem_GlypheItem::CheckGlypheSelect() {
  if (currentGlyphe && !listGlyphe) return;
  auto selected = listGlyphe ? listGlyphe->GlypheSelected : nullptr;
  show(img_Selected, currentGlyphe && selected && selected->id == currentGlyphe->id);
}

void QCombatSytem_GlypheItem::OnGlyphHold() {
  if (!glypheButtonEquiper || !glypheButtonEquiper->interactable || !currentGlyphe) return;
  if (auto& card = QCombatSystem_GlypheInfos_UIWidget::Instance()) card->InitWidget(currentGlyphe, equipable);
}
