#include "core/records/QData_Annonce.h"

#include "core/GameManager.h"
#include "core/QCore_Condition.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Text.h"
#include "engine/type/Json.h"

struct QData_MissionMetadata {
  DESCRIBED(QData_MissionMetadata)
  Ptr<QCore_Condition> condition = make<QCore_Condition>();

  static QData_MissionMetadata FromString(const std::string& text);
};
FIELDS(QData_MissionMetadata, condition)

FIELDS(QData_AnnonceDiscover, text, url)
FIELDS(QData_AnnonceReward, taken, ap, energy, is_surprise, pack)
FIELDS(QData_AnnonceCondition, type, delay, fixed_date)
FIELDS(QData_Annonce, id, title, description, image_url, next_rdv_date, next_rdv_message, next_rdv_offset, force_show,
       discover, reward, condition, status, received_timestamp, read_timestamp, discovered_timestamp,
       (pushID, notSaved))
FIELDS(QData_Mission, conditions_comment, metadata)

std::int64_t QData_Annonce::CurrentTimestamp() { return theClock().unixSeconds(); }

void QData_Annonce::UpdateStatus(Status newStatus) {
  std::int64_t now = CurrentTimestamp();
  if (newStatus == Status::Discovered) {
    if (!read_timestamp) UpdateStatus(Status::Read);
    discovered_timestamp = now;
  } else if (newStatus == Status::Read) {
    if (!received_timestamp) received_timestamp = now;
    read_timestamp = now;
  } else if (newStatus == Status::Received) {
    received_timestamp = now;
  }
  status = newStatus;
}

bool QData_Annonce::Destructible() const {
  if (status == Status::None || id == -1) return true;
  std::int64_t now = CurrentTimestamp(), longest = GameManager::data->GameSavedEvo->zorariVoroz->default_annonce_delay;
  if (condition->fixed_date >= 1) return now >= std::min(condition->fixed_date, received_timestamp + longest);
  if (condition->type.empty()) return true;
  struct Stage {
    const char* name;
    std::int64_t since;
    Status reached;
  };
  std::int64_t delay = condition->delay < 0 || condition->delay > longest ? longest : condition->delay;
  for (auto& [name, since, reached] :
       {Stage{"received", received_timestamp, Status::Received}, Stage{"read", read_timestamp, Status::Read},
        Stage{"discovered", discovered_timestamp, Status::Discovered}})
    if (condition->type == name) return since >= 1 ? now - since >= delay : status >= reached && delay == 0;
  return false;
}

void QData_Annonce::SetDestructible() {
  condition = make<QData_AnnonceCondition>();
  condition->type = "received";
  condition->delay = 1;
}

void QData_Annonce::Fill(const QData_Annonce& other) {
  title = other.title, description = other.description, image_url = other.image_url;
  force_show = other.force_show;
  next_rdv_date = other.next_rdv_date, next_rdv_message = other.next_rdv_message;
  next_rdv_offset = other.next_rdv_offset;
  if (other.discover) *discover = *other.discover;
  if (other.condition) *condition = *other.condition;
  if (!other.reward) return;
  bool taken = reward->taken;
  *reward = *other.reward;
  reward->taken = taken;
}

std::string QData_Annonce::ToJson() const {
  return filled(R"({"id":{0},"received_timestamp":{1},"read_timestamp":{2},"discovered_timestamp":{3},"status":"{4}"})",
                id, received_timestamp, read_timestamp, discovered_timestamp,
                status == Status::None ? "" : std::to_string(static_cast<int>(status)));
}

std::int64_t QData_Annonce::GetNextRDVDelay() const {
  return std::max<std::int64_t>(0, next_rdv_date - CurrentTimestamp());
}

// What the player has read or followed is his own copy.
Task<bool> QData_Annonce::CanAdd() {
  auto& known = GameManager::data->GameSavedEvo->zorariVoroz->other_annonces;
  co_return known == nullptr || !known.find([this](auto& one) { return one && one->id == id; });
}

// No condition where the studio's words can't be read: nobody can tell whom the mission is for.
QData_MissionMetadata QData_MissionMetadata::FromString(const std::string& text) {
  QData_MissionMetadata rule;
  try {
    if (!text.empty()) fromJson(rule, text, Form::General);
  } catch (const std::exception& error) {
    logWarning(std::string("[Mission] its condition can't be read: ") + error.what());
    rule.condition = nullptr;
  }
  return rule;
}

Task<bool> QData_Mission::CanAdd() {
  auto condition = QData_MissionMetadata::FromString(metadata).condition;
  if (!condition) co_return false;
  Task<bool> testing = condition->TestAllConditions(false);
  if (!co_await testing) co_return false;
  auto& known = GameManager::data->GameSavedEvo->zorariVoroz->other_missions;
  co_return known == nullptr || !known.find([this](auto& one) { return one && one->id == id; });
}
