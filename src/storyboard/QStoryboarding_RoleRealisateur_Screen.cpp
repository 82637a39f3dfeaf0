// The things that lessons point at, and the light and the hand that do it.
#include "combat/QItemCollection_SacCombat.h"
#include "combat_screens/QCombatSystem_ChooseGlyphe_UIWin.h"
#include "combat_screens/UI_hudHpScorePause.h"
#include "core/GameManager.h"
#include "core/QData_Enum_Story.h"
#include "core/QData_GameManager.h"
#include "engine/draw/Screen.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "heroes/older/UI_WinMenuHeros.h"
#include "liveops/QComp_AnnonceButton.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_CutOutComp.h"
#include "shop_screens/QCurrencies_WalletMain_Hud.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

using Director = QStoryboarding_RoleRealisateur;

namespace {

using enum QData_Enum::TipeCommande;

// Most things are fields of a window or panel, so the names are enough to find them.
struct Place {
  QData_Enum::TipeCommande code;
  const char *kind, *field;
  int above = 0;  // Its parent or grandparent is meant.
};

constexpr char stageWindow[] = "QCombatSystem_ChooseEtape_UiWin", heroWindow[] = "QHeroesManagement_MenuHero_WIN",
               fightHud[] = "UI_hudHpScorePause", olderSheet[] = "UI_WinMenuHeros";

constexpr Place buttons[] = {
    {Btn_HUD_Heros_IDX, "QWorldMap_ButtonPanel_HUD", "tuto_btnHero"},
    {Btn_HUD_Heros_IDX, "UI_WinContinent", "btn_heros"},
    {Btn_HUD_Attack, "Comp_Systems", "btnZoneAttackMax"},
    {Btn_HUD_Attack, fightHud, "btn_attack"},
    {Btn_HUD_BurstBtn, fightHud, "btn_attack"},
    {Btn_Menu_Hero_stats_Force, heroWindow, "tuto_force_btn"},
    {Btn_Menu_Hero_stats_Defence, heroWindow, "tuto_defense_btn"},
    {Btn_Menu_Hero_stats_Sante, heroWindow, "tuto_life_btn"},
    {Btn_Menu_Hero_stats_Attaques, heroWindow, "tuto_attacks_btn"},
    {Btn_Menu_Hero_skillGem4, heroWindow, "tuto_gem4_btn"},
    {Btn_Menu_Hero_skillGem5, heroWindow, "tuto_gem5_btn"},
    {Btn_Menu_Hero_EquipSkill, heroWindow, "tuto_skillTab_btn"},
    {MenuHero_BtnTabSkills, heroWindow, "tuto_skillTab_btn"},
    {Btn_Menu_Hero_stats_Force, olderSheet, "btn_AddExpForce"},
    {Btn_Menu_Hero_stats_Defence, olderSheet, "btn_AddExpDefense"},
    {Btn_Menu_Hero_stats_Sante, olderSheet, "btn_AddExpHp"},
    {Btn_Menu_Hero_stats_Attaques, olderSheet, "btn_AddExpcombo"},
    {Btn_Menu_Hero_skillGem4, olderSheet, "btn_SkillG4AddExp"},
    {Btn_Menu_Hero_skillGem5, olderSheet, "btn_SkillG5AddExp"},
    {Btn_Menu_Hero_EquipSkill, olderSheet, "btnChangerSkill"},
    {Btn_Menu_Hero_AllerEnMission, olderSheet, "btn_MissionHeros"},
    {Btn_Menu_Hero_AllerEnMission, "UI_WinContinent", "btn_exploration"},
};

constexpr Place panels[] = {
    {Scope_HUD_SanteHero, fightHud, "sliderHP", 1},
    {Scope_HUD_ScoreCombat, fightHud, "textScore", 2},
    {Scope_HUD_EnemisRestants, fightHud, "textEnemiesNumber", 2},
    {MenuSelectEtape_ObjectifZone, stageWindow, "tuto_objectifZone"},
    {MenuSelectEtape_HeroSelectZone, stageWindow, "tuto_heroSelectZone"},
    {MenuSelectEtape_ScopeGlypheEquipedSlot, stageWindow, "tuto_glyphesEquipPanel"},
    {MenuSelectEtape_ScopeGlypheCost, stageWindow, "tuto_glyphesCost"},
    {MenuSelectEtape_ScopeGlypheFreePanel, stageWindow, "tuto_glyphesFreeZone"},
    {MenuHero_Scope_SelectHeroPanel, heroWindow, "tuto_selectHero_pan"},
    {MenuHero_Scope_StatsPanel, heroWindow, "tuto_stat_pan"},
    {MenuHero_Scope_BurstPanel, heroWindow, "tuto_burst_pan"},
    {MenuHero_Scope_SkillPanel, heroWindow, "tuto_skillZone_pan"},
    {MenuHero_Scope_UltraSkillPanel, heroWindow, "tuto_skillUltraZone_pan"},
    {MenuHero_Scope_GemSkillPanel, heroWindow, "tuto_skillGemZone_pan"},
    {MenuHero_Scope_SkillDetailsInfosPanel, heroWindow, "tuto_skillDetail_infosZone_pan"},
    {MenuHero_Scope_SkillDetailsPreviewPanel, heroWindow, "tuto_skillDetail_previewZone_pan"},
    {MenuHero_Scope_SkillDetailsUpgradePanel, heroWindow, "tuto_skillDetail_upgradeZone_pan"},
};

// The field of the first such part that is on the screen.
Object* find(const Place& place) {
  const RecordType* kind = RecordType::named(place.kind);
  const Field* field = kind ? kind->find(place.field) : nullptr;
  if (!field || field->type().kind != Type::Kind::Reference) return nullptr;
  auto& reference = static_cast<const ReferenceType&>(field->type());
  for (auto* part : theWorld().findAll<Component>(false)) {
    if (!part->type().isA(*kind)) continue;
    Referable* held = reference.get(field->of(part));
    auto* component = dynamic_cast<Component*>(held);
    Object* thing = component ? &component->object() : dynamic_cast<Object*>(held);
    for (int up = 0; thing && up < place.above; ++up) thing = thing->parent();
    if (thing && thing->activeInTree()) return thing;
  }
  return nullptr;
}

template <std::size_t N>
Object* find(const Place (&places)[N], QData_Enum::TipeCommande code) {
  for (auto& place : places)
    if (place.code == code)
      if (Object* thing = find(place)) return thing;
  return nullptr;
}

}  // namespace

Ref<Button> Director::GetButton(TipeCommande code, int option) {
  if (code == Btn_HUD_Annonces) return QComp_AnnonceButton::find(QComp_AnnonceButton::TargetType::Annonce);
  if (code == Btn_HUD_Missions) return QComp_AnnonceButton::find(QComp_AnnonceButton::TargetType::Mission);
  if (code == Btn_HUD_Heros_DernierUtilise) {
    auto* sheet = theWorld().find<UI_WinMenuHeros>();
    int hero = GameManager::data ? GameManager::data->heroActuelIndex : -1;
    return sheet && sheet->btn_ChoixHeros.has(hero) ? sheet->btn_ChoixHeros[hero] : nullptr;
  }
  if (code == Btn_HUD_Bouffe_SlotW) return QItemCollection_SacCombat::GetSlotButton(option);
  if (code == MenuSelectEtape_BtnGlypheIDX) {
    auto* breakfast = theWorld().find<QCombatSystem_ChooseGlyphe_UIWin>();
    return breakfast ? breakfast->GetGlypheButton(option) : nullptr;
  }
  Object* thing = find(buttons, code);
  return thing ? thing->inChildren<Button>(false) : nullptr;
}

Ref<Object> Director::GetHud(TipeCommande code, int option) {
  if (code == Scope_HUD_ScoreTotal) return QCurrencies_WalletMain_Hud::PurseOf(QData_Enum::CurrencyTypes::AP);
  Ref<Component> slot;
  if (code == Scope_Slot_glypheW)
    slot = QItemCollection_SacCombat::GetSlotButton(option);
  else if (code != Scope_Slot_SkillEquip)
    return find(panels, code);
  else if (auto* hud = theWorld().find<UI_hudHpScorePause>())
    slot = hud->GetSkillSlotImage(option);
  return slot ? Ref<Object>(slot->object()) : nullptr;
}

bool Director::IsPlace(TipeCommande code) {
  return code == Scope_Slot_glypheW || code == Scope_Slot_SkillEquip || code == Scope_HUD_ScoreTotal ||
         std::any_of(std::begin(panels), std::end(panels), [&](auto& place) { return place.code == code; });
}

Box Director::onScreen(const Object& thing) {
  Box box = thing.worldBox();
  auto* canvas = thing.inParents<Canvas>();
  Camera* camera = canvas ? canvas->camera.get() : Camera::main();
  return camera ? Box{camera->toScreen(box.min), camera->toScreen(box.max)} : box;
}

// --- The light ---

void Director::CutoutMask(const Light& light) {
  if (!_instance || !_instance->_mainCutoutMask) return;
  auto& mask = *_instance->_mainCutoutMask;
  mask.object().active(true);
  mask.darkness = light.camera ? 0.35f : UI_CutOutComp::usualDarkness;  // Blows go on in a fight, and are to be seen.
  auto* canvas = mask.object().inParents<Canvas>();
  if (light.camera && canvas) {
    Box area = light.camera->area();
    mask.object().anchors({});
    mask.object().size(area.size() * (1 / canvas->unit()));
    mask.object().worldPosition(canvas->toWorld(area.centre()));
  } else {
    mask.object().anchors({{0, 0}, {1, 1}});
    mask.object().extra({});
    mask.object().at({});
  }
  mask.CutoutMask(light.box.centre(), light.box.size(), true, light.shape, light.button, light.text);
}

void Director::HideMask() {
  if (_instance && _instance->_mainCutoutMask) _instance->_mainCutoutMask->CutoutMask({}, {}, false, {}, nullptr, "");
}

void Director::SetMaskState(bool visible) {
  if (!_instance) return;
  show(_instance->_mainCutoutMask, visible);
  show(_instance->_finger, visible && _instance->_points);
}

// --- The hand ---

namespace {

// Its finger lies on the lower half of the thing, so that what stands there can still be read; the hand itself comes
// from where there is room on the screen.
struct Hand {
  Vec2 tip, side;  // 1 or -1: to the right, and from below.

  Hand(const Box& there, float length) {
    bool fromBelow = there.min.y > length || there.centre().y > Screen::size().y / 2;
    side = {there.centre().x < Screen::size().x / 2 ? 1.f : -1.f, fromBelow ? 1.f : -1.f};
    tip = there.centre() - Vec2(0, there.height() * 0.3f * side.y);
  }
};

constexpr float handLength = 190;

}  // namespace

void Director::Finger(const Box& there) {
  if (!_instance || !_instance->_finger) return;
  auto& finger = *_instance->_finger;
  auto* canvas = finger.inParents<Canvas>();
  if (!canvas) return;
  Hand hand(there, handLength * canvas->unit());
  finger.worldPosition(canvas->toWorld(hand.tip));
  finger.scale(hand.side);
  finger.active(_instance->_points = true);
}

Box Director::withFinger(const Box& there) {
  auto* canvas = _instance && _instance->_finger ? _instance->_finger->inParents<Canvas>() : nullptr;
  if (!canvas) return there;
  float length = handLength * canvas->unit();
  Hand hand(there, length);
  Vec2 end = hand.tip + Vec2(hand.side.x, -hand.side.y) * length;
  return {{std::min(there.min.x, end.x), std::min(there.min.y, end.y)},
          {std::max(there.max.x, end.x), std::max(there.max.y, end.y)}};
}

void Director::HideFinger() {
  if (_instance) show(_instance->_finger, _instance->_points = false);
}
