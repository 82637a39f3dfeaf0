#include "heroes/Wiki_Manager.h"

#include "core/DiveZiz_Json.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "core/records/QData_Diapo.h"

using GameManager::data;

namespace {

AT_START = Features::reset(Wiki_Manager::Reset);

int growth(int before, int now) { return std::max(0, now - before); }

template <class T>
List<Ptr<T>> ofKind(const List<Ptr<T>>& all, int kind) {
  List<Ptr<T>> some;
  for (auto& one : all)
    if (+one->tipeDiapo == kind) some.add(one);
  return some;
}

}  // namespace

void Wiki_Manager::Reset() {
  _data_Heroes = {};
  _data_Warriors = {};
  _data_diapos = {};
}

void Wiki_Manager::Initialise() {
  SyncDiapos();
  SyncHeroes();
  SyncEnemies();
}

Task<> Wiki_Manager::SyncHeroes() {
  _data_Heroes = {};
  if (!data || data->heroesData == nullptr) co_return;
  List<Ptr<Data_Heros>> seen;
  for (auto& hero : data->heroesData)
    if (hero && (hero->isUnlock || data->etoiles >= hero->visiblehudVostra)) seen.add(DiveZiz::Clone(hero));
  _data_Heroes = seen;
}

Task<> Wiki_Manager::SyncEnemies() {
  _data_Warriors = {};
  if (!data || data->enemisRencontres == nullptr) co_return;
  // A list of its own until it is whole: another rebuild may begin meanwhile.
  List<Ptr<Data_Warrior>> met;
  for (int id : data->enemisRencontres.copy())
    if (auto enemy = co_await DiveZiz::GetWarrior(id, false)) met.add(enemy);
  _data_Warriors = met;
}

Task<> Wiki_Manager::SyncDiapos() {
  _data_diapos = {};
  if (!data || data->diaposVues == nullptr || data->diaposVues.empty()) co_return;
  auto all = co_await DiveZiz::GetDiapositives(false);
  if (!data || all == nullptr) co_return;
  List<Ptr<QData_Diapo>> seen;
  for (auto& show : all)
    if (show && data->diaposVues.contains(show->id)) seen.add(show);
  _data_diapos = seen;
}

Task<Wiki_Manager::News<Data_Heros>> Wiki_Manager::GetHeroes() {
  int before = _data_Heroes.size();
  Task<> sync = SyncHeroes();
  co_await sync;
  co_return std::pair(growth(before, _data_Heroes.size()), _data_Heroes);
}

Task<Wiki_Manager::News<Data_Warrior>> Wiki_Manager::GetEnemis() {
  int before = _data_Warriors.size();
  Task<> sync = SyncEnemies();
  co_await sync;
  co_return std::pair(growth(before, _data_Warriors.size()), _data_Warriors);
}

Task<Wiki_Manager::News<QData_Diapo>> Wiki_Manager::diapos(int kind) {
  int before = ofKind(_data_diapos, kind).size();
  Task<> sync = SyncDiapos();
  co_await sync;
  auto now = ofKind(_data_diapos, kind);
  co_return std::pair(growth(before, now.size()), now);
}

Task<Wiki_Manager::News<QData_Diapo>> Wiki_Manager::GetStoryDiapos() {
  return diapos(+QData_Enum::TipeDiapo::Histoire);
}
Task<Wiki_Manager::News<QData_Diapo>> Wiki_Manager::GetTutoDiapos() { return diapos(+QData_Enum::TipeDiapo::Tutoriel); }
