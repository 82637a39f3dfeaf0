#include "combat_screens/QCombatSystem_EnnemisList_UIWidget.h"

#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_Waves.h"
#include "combat_screens/QCombatSystem_EnnemisItem.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "engine/ui/Stack.h"

FIELDS(QCombatSystem_EnnemisList_UIWidget, ennemisPrefabs, enemiItemParent, shrinks, afterFight, first, most)

namespace {

// Who still sleeps after a fight, by id: those that stood, and those that never had to come.
std::vector<int> stillAsleep(const Data_ScenarioCombat& stage) {
  std::vector<int> all;
  for (auto& foe : QCombat_Manager::currentWarriors) all.push_back(foe->id);
  for (int i = QCombat_Manager::currentVague; i < stage.ennemisData.size(); ++i) all.push_back(stage.ennemisData[i]);
  return all;
}

// Who woke up, by place. Of twins the first ones did: they stand in front.
std::vector<bool> awakeOnes(const List<int>& all, std::vector<int> asleep) {
  std::vector<bool> awake(all.size());
  for (int i = all.size(); i-- > 0;) {
    auto sleeper = std::find(asleep.begin(), asleep.end(), all[i]);
    awake[i] = sleeper == asleep.end();
    if (!awake[i]) asleep.erase(sleeper);
  }
  return awake;
}

}  // namespace

Task<> QCombatSystem_EnnemisList_UIWidget::InitWidget(Ptr<Data_ScenarioCombat> stage) {
  int filling = ++fillings;
  if (!enemiItemParent || !ennemisPrefabs || !stage) co_return;
  enemiItemParent->destroyChildren();
  // With those who were called.
  List<int> all = (afterFight ? QCombat_Manager::listeDataWarrior : stage->ennemisData).copy();
  std::vector<int> asleep = afterFight ? stillAsleep(*stage) : all.items();
  // A boss who stood there alone also wakes up alone: whoever she called would hide her.
  if (afterFight && asleep.empty() && stage->ennemisData.size() == 1) all = stage->ennemisData.copy();
  std::vector<bool> awake = awakeOnes(all, std::move(asleep));
  int end = most > 0 ? std::min(first + most, all.size()) : all.size();
  makeRoom(end - first);
  for (int i = first; i < end; ++i) {
    auto foe = co_await DiveZiz::GetWarrior(all[i], true);
    if (!foe) continue;
    Object& item = ennemisPrefabs.copy(*enemiItemParent);
    item.scale({1, 1});
    if (auto* shown = item.get<QCombatSystem_EnnemisItem>()) shown->Show(foe->iconFace, awake[i]);
    co_await realSeconds(0.1f);
    if (filling != fillings) co_return;
  }
}

void QCombatSystem_EnnemisList_UIWidget::makeRoom(int foes) {
  auto* row = enemiItemParent->get<Row>();
  if (!row || foes < 2) return;
  float width = ennemisPrefabs.source().size().x, room = enemiItemParent->size().x;
  constexpr float usual = 16, closest = -24;
  auto needed = [&](float spacing) { return foes * width + (foes - 1) * spacing; };
  float spacing = shrinks ? usual : std::clamp((room - foes * width) / (foes - 1), closest, usual);
  enemiItemParent->scale(Vec2{1, 1} * std::min(1.f, room / needed(spacing)));
  row->spacing = spacing;
  row->refresh();
}
