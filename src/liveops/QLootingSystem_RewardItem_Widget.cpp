#include "liveops/QLootingSystem_RewardItem_Widget.h"

#include "core/GameManager_Spoken.h"
#include "core/QData_Enum_Services.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "engine/Numbers.h"
#include "engine/anim/Tween.h"
#include "engine/ui/Parts.h"
#include "liveops/QLootingSystem_RewardManager.h"

FIELDS(QLootingSystem_RewardItem_Widget)

using QData_Enum::CurrencyTypes;
using QData_Enum::RewardType;

namespace {

std::string currencyName(CurrencyTypes currency, int amount) {
  if (currency == CurrencyTypes::AP) return "AP";
  if (currency != CurrencyTypes::Energie) return "";
  if (amount < 0) return Data_GameVocab::GetTexte("UI_Reward_Max");
  return Data_GameVocab::GetTexte(amount == 1 ? "UI_Reward_Bolt" : "UI_WinEnergie_0");
}

}  // namespace

bool QLootingSystem_RewardItem_Widget::Shows(const Ptr<QVectorN>& reward) {
  if (!reward || reward->code != +RewardType::Currency) return reward && reward->code == +RewardType::Consumable;
  return bool(QLootingSystem_RewardManager::GetCurrencyIcon(CurrencyTypes(toInt(reward->x)), false));
}

bool QLootingSystem_RewardItem_Widget::Init(const Ptr<QVectorN>& reward) {
  if (!Shows(reward)) return false;
  std::string name;
  int id = toInt(reward->x), amount = toInt(reward->t);
  if (reward->code == +RewardType::Currency) {
    _icon = QLootingSystem_RewardManager::GetCurrencyIcon(CurrencyTypes(id), amount < 0);
    name = currencyName(CurrencyTypes(id), amount);
  } else if (auto glyph = DiveZiz::GetGlyphe(id, true).result()) {
    _icon = glyph->icon;
    name = QTrad_Manager::GetTexte(glyph->textData->KeyTradAttribut(0), 1);
  }
  List<Ref<Image>> icons;
  if (TryGetUIComponents(iconID, icons))
    for (auto& icon : icons) icon->overridePicture = _icon, icon->enabled(bool(_icon));
  List<Ref<Label>> names;
  if (TryGetUIComponents(txtName, names))
    for (auto& label : names) setText(label, name);
  rewardID = reward->Libelle;
  Refresh(reward);
  return true;
}

bool QLootingSystem_RewardItem_Widget::Refresh(const Ptr<QVectorN>& reward) {
  if (!reward || reward->Libelle != rewardID) return false;
  value += reward->t;
  List<Ref<Label>> amounts;
  if (TryGetUIComponents(txtQte, amounts))
    for (auto& amount : amounts)
      setText(amount, reward->code == +RewardType::Consumable ? Data_GameVocab::GetTexte("UI_Reward_New")
                                                              : GameManager::SpokenNumber(std::abs(toInt(value))));
  return true;
}

Vec3 QLootingSystem_RewardItem_Widget::iconPlace() const {
  auto icons = GetUIComponent<Image>(iconID);
  return icons == nullptr ? object().worldPosition() : icons[0]->object().worldPosition();
}

void QLootingSystem_RewardItem_Widget::leave() {
  if (auto icons = GetUIComponent<Image>(iconID); icons != nullptr)
    for (auto& icon : icons) fadeTo(icon->object(), 0.25f, 0.15f).realTime();
}
