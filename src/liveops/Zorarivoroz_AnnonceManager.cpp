#include "liveops/Zorarivoroz_AnnonceManager.h"

#include "account/RequestResponse.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QWebManager.h"
#include "engine/Text.h"
#include "platform/Device.h"
#include "platform/Notifications.h"
#include "services/NotificationManager.h"

namespace Zorarivoroz_AnnonceManager {

using Status = QData_Annonce::Status;

namespace {

template <class T>
struct Feed {
  static inline std::int64_t lastReminder;  // The time of the last one that has a place.
  static inline bool asking;
};
constexpr const char* keyOfFeed(QData_Annonce*) { return "annonces"; }
constexpr const char* keyOfFeed(QData_Mission*) { return "missions"; }
List<Ptr<QData_Annonce>> fetched(const RequestResponse& reply, QData_Annonce*) { return reply.annonces; }
List<Ptr<QData_Mission>> fetched(const RequestResponse& reply, QData_Mission*) { return reply.missions; }

bool toldNobody;  // Once a run: it is so at each arrival on the map.

AT_START = Features::reset([] {
  toldNobody = false;
  Feed<QData_Annonce>::lastReminder = Feed<QData_Mission>::lastReminder = 0;
  Feed<QData_Annonce>::asking = Feed<QData_Mission>::asking = false;
});

QData_SaveZorariVoroz& accountPart() { return *GameManager::data->GameSavedEvo->zorariVoroz; }

template <class List>
List& existing(List& list) {
  if (list == nullptr) list = List();
  return list;
}

template <class T>
std::string question() {
  auto lists = Lists<T>::now();
  std::string states;
  for (auto* list : {&lists.fresh, &lists.other, &lists.deleted})
    for (auto& item : *list)
      if (item) states += (states.empty() ? "" : ",") + item->ToJson();
  auto& game = *GameManager::data;
  return filled(R"({"{0}":[{1}],"locale":"{2}","story_var":{3},"app_version":{4},"app_data": {"type":1,"version":{4},)"
                R"("environment": "{5}"},"stars":{6},"user_id":{7},"service_tag":"{8}"})",
                keyOfFeed(static_cast<T*>(nullptr)), states, GameManager::Locale(), game.storyVar, versionJson(),
                device().platform == Platform::IPhone ? "ios" : "android", game.etoiles,
                Zorarivoroz_AccountManager::userAccount->id, DiveZiz::zorariVorozServiceTag);
}

}  // namespace

template <>
Lists<QData_Annonce> Lists<QData_Annonce>::now() {
  auto& save = accountPart();
  return {existing(save.new_annonces), existing(save.other_annonces), existing(save.deleted_annonces)};
}
template <>
Lists<QData_Mission> Lists<QData_Mission>::now() {
  auto& save = accountPart();
  return {existing(save.new_missions), existing(save.other_missions), existing(save.deleted_missions)};
}

template <class T>
List<Ptr<T>> GetAll(Status status) {
  auto lists = Lists<T>::now();
  List<Ptr<T>> all;
  if (status == Status::None || status == Status::Received) all.addAll(lists.fresh);
  for (auto reached : {Status::Read, Status::Discovered})
    for (auto& item : lists.other)
      if (item && item->status == reached && (status == Status::None || status == reached)) all.add(item);
  return all;
}

template <class T>
int GetCount(Status status) {
  return GetAll<T>(status).size();
}

template <class T>
Ptr<T> Get(int id) {
  return Extensions::Find(GetAll<T>(Status::None), [id](auto& one) { return one.id == id; });
}

template <class T>
int GetForced() {
  auto all = GetAll<T>(Status::Received);
  for (int i = 0; i < all.size(); ++i)
    if (all[i] && all[i]->force_show) return i;
  return -1;
}

template <class T>
void UpdateStatus(int id, Status status) {
  auto item = Get<T>(id);
  if (!item || item->status == status) return;
  auto lists = Lists<T>::now();
  if (item->status == Status::Received && lists.fresh.remove(item)) lists.other.add(item);
  item->UpdateStatus(status);
  QData_SaveZorariVoroz::SaveInCache();
}

template <class T>
bool Delete(int id, bool hard) {
  auto item = Get<T>(id);
  if (!item) return false;
  auto lists = Lists<T>::now();
  if (!lists.fresh.remove(item)) lists.other.remove(item);
  if (!hard) lists.deleted.add(item);
  QData_SaveZorariVoroz::SaveInCache();
  return true;
}

template <class T>
int CleanUp() {
  int moved = 0;
  for (auto& item : GetAll<T>(Status::None))
    if (item && item->Destructible()) moved += Delete<T>(item->id, false);
  return moved;
}

template <class T>
Task<> FetchUpdates() {
  int player = Zorarivoroz_AccountManager::userAccount->id;
  std::string server = Zorarivoroz_AccountManager::serverRoot();
  if (player == 0 && !std::exchange(toldNobody, true)) DiveZiz::Log("[Ghost Sign] ID utilisateur toujours à 0");
  if (player == 0 || server.empty() || std::exchange(Feed<T>::asking, true)) co_return;
  constexpr const char* key = keyOfFeed(static_cast<T*>(nullptr));
  std::string address = server + "/send-" + key, body = question<T>();
  QWebManager::Header header{{"content-type", "application/json"}};
  auto asking = QWebManager::WebPOST(address, body, header);
  auto answer = co_await asking;
  Feed<T>::asking = false;
  // Another player may be here by now: these are not for him.
  if (!GameManager::data || Zorarivoroz_AccountManager::userAccount->id != player) co_return;
  auto reply = answer.code == 200 && !answer.body.empty() ? RequestResponse::in(answer.body) : nullptr;
  if (!reply) co_return;
  accountPart().default_annonce_delay = reply->default_delay;
  bool merged = false;
  auto items = fetched(*reply, static_cast<T*>(nullptr));
  for (auto& item : items == nullptr ? List<Ptr<T>>() : items) {
    if (!item) continue;
    Task<bool> testing = item->CanAdd();
    if (!co_await testing) continue;
    auto own = Get<T>(item->id);
    if (!own) {
      own = make<T>();
      own->id = item->id;
      own->UpdateStatus(Status::Received);
      Lists<T>::now().fresh.add(own);
    }
    own->Fill(*item);
    merged = true;
  }
  if (merged) {
    QData_SaveZorariVoroz::SaveInCache();
    DataUpdatedEvent();
  }
  TryRegisterNotifications<T>();
}

void fetchAll() {
  // All reminders were cancelled just now: each needs a new one.
  auto forget = [](auto all) {
    for (auto& item : all)
      if (item) item->pushID = -1;
  };
  forget(GetAll<QData_Annonce>(Status::None));
  forget(GetAll<QData_Mission>(Status::None));
  Feed<QData_Annonce>::lastReminder = Feed<QData_Mission>::lastReminder = 0;
  using namespace Zorarivoroz_AccountManager;
  // The older servers make him a guest first; his next visit brings what they have.
  if (userAccount->id == 0 && !accountServer().empty()) SynchronizeSessionFileWithZorariVoroz(nullptr);
  FetchUpdates<QData_Annonce>();
  FetchUpdates<QData_Mission>();
}

template <class T>
void TryRegisterNotifications() {
  std::vector<std::pair<std::int64_t, Ptr<T>>> due;
  for (auto& item : GetAll<T>(Status::None))
    if (item && !item->Destructible() && item->pushID == -1)
      due.emplace_back(item->next_rdv_date - item->next_rdv_offset, item);
  std::stable_sort(due.begin(), due.end(), [](auto& a, auto& b) { return a.first < b.first; });
  for (auto& [date, item] : due) {
    if (date - Feed<T>::lastReminder < INTERPUSH_DELAY) continue;
    Feed<T>::lastReminder = date;
    std::int64_t delay = item->GetNextRDVDelay() - item->next_rdv_offset;
    if (!item->next_rdv_message.empty() && delay > 10)
      item->pushID = NotificationManager::SendNotification(item->next_rdv_message, static_cast<float>(delay));
  }
}

template <class T>
void TryUnregistarNotification(T& item) {
  if (item.pushID == -1) return;
  Notifications::cancel(item.pushID);
  item.pushID = -1;
}

#define ANNOUNCEMENTS_OF(T)                    \
  template int GetCount<T>(Status);            \
  template List<Ptr<T>> GetAll<T>(Status);     \
  template Ptr<T> Get<T>(int);                 \
  template int GetForced<T>();                 \
  template void UpdateStatus<T>(int, Status);  \
  template bool Delete<T>(int, bool);          \
  template int CleanUp<T>();                   \
  template Task<> FetchUpdates<T>();           \
  template void TryRegisterNotifications<T>(); \
  template void TryUnregistarNotification<T>(T&);
ANNOUNCEMENTS_OF(QData_Annonce)
ANNOUNCEMENTS_OF(QData_Mission)
#undef ANNOUNCEMENTS_OF

}  // namespace Zorarivoroz_AnnonceManager
