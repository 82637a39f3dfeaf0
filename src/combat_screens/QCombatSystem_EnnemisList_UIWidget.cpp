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

// Foes who share one picture.
struct Shown {
  int id;
  bool awake;
  int count = 1;
};

constexpr float usual = 16, closest = -24;  // Between two of them.
constexpr float smallest = 0.7f;            // Of its size, at which a face still tells who it is.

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
  bool together = shrinks && shareOfSize(end - first, usual) < smallest;
  std::vector<Shown> pictures;
  for (int i = first; i < end; ++i) {
    auto twin = std::find_if(pictures.begin(), pictures.end(),
                             [&](auto& one) { return together && one.id == all[i] && one.awake == awake[i]; });
    if (twin != pictures.end())
      ++twin->count;
    else
      pictures.push_back({all[i], awake[i]});
  }
  makeRoom(static_cast<int>(pictures.size()));
  for (auto& one : pictures) {
    auto foe = co_await DiveZiz::GetWarrior(one.id, true);
    if (!foe) continue;
    Object& item = ennemisPrefabs.copy(*enemiItemParent);
    item.scale({1, 1});
    if (auto* shown = item.get<QCombatSystem_EnnemisItem>()) shown->Show(foe->iconFace, one.awake, one.count);
    co_await realSeconds(0.1f);
    if (filling != fillings) co_return;
  }
}

// How large so many can be in their row.
float QCombatSystem_EnnemisList_UIWidget::shareOfSize(int foes, float spacing) const {
  float width = ennemisPrefabs.source().size().x;
  return std::min(1.f, enemiItemParent->size().x / (foes * width + (foes - 1) * spacing));
}

void QCombatSystem_EnnemisList_UIWidget::makeRoom(int foes) {
  auto* row = enemiItemParent->get<Row>();
  if (!row || foes < 2) return;
  float width = ennemisPrefabs.source().size().x, room = enemiItemParent->size().x;
  float spacing = shrinks ? usual : std::clamp((room - foes * width) / (foes - 1), closest, usual);
  enemiItemParent->scale(Vec2{1, 1} * shareOfSize(foes, spacing));
  row->spacing = spacing;
  row->refresh();
}
