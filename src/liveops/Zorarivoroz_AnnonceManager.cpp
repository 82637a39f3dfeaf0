#include "liveops/Zorarivoroz_AnnonceManager.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"

namespace Zorarivoroz_AnnonceManager {

namespace {

template <class T>
int count(const List<Ptr<T>>& fresh, const List<Ptr<T>>& others, QData_Annonce::Status status) {
  if (status == QData_Annonce::Status::Received) return fresh.size();
  if (status == QData_Annonce::Status::None) return fresh.size() + others.size();
  auto& items = others.items();
  return static_cast<int>(std::count_if(items.begin(), items.end(), [&](auto& one) { return one && one->status == status; }));
}

}  // namespace

template <>
int GetCount<QData_Annonce>(QData_Annonce::Status status) {
  auto& save = *GameManager::data->GameSavedEvo->zorariVoroz;
  return count(save.new_annonces, save.other_annonces, status);
}

template <>
int GetCount<QData_Mission>(QData_Annonce::Status status) {
  auto& save = *GameManager::data->GameSavedEvo->zorariVoroz;
  return count(save.new_missions, save.other_missions, status);
}

}  // namespace Zorarivoroz_AnnonceManager
