// A message from the studio: a text, a picture, perhaps a link, a gift and a date to remember. A mission is one that
// only some players get.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/Enum.h"
#include "engine/type/Record.h"

struct QData_AnnonceDiscover {
  DESCRIBED(QData_AnnonceDiscover)
  std::string text, url;
};

struct QData_AnnonceReward {
  DESCRIBED(QData_AnnonceReward)
  bool taken = false;
  int ap = 0, energy = 0;
  bool is_surprise = false;
  std::string pack;  // tag of one from the shop

  bool IsEmpty() const { return ap <= 0 && energy <= 0 && pack.empty(); }
};

// When the device may forget it: so long after it was received, read or discovered.
struct QData_AnnonceCondition {
  DESCRIBED(QData_AnnonceCondition)
  std::string type;
  int delay = 0;
  std::int64_t fixed_date = 0;
};

struct QData_Annonce {
  DESCRIBED(QData_Annonce)
  enum class Status { None, Received, Read, Discovered };
  virtual ~QData_Annonce() = default;

  int id = -1;
  std::string title, description, image_url;
  std::int64_t next_rdv_date = 0;
  std::string next_rdv_message;
  int next_rdv_offset = 0;
  bool force_show = false;
  Ptr<QData_AnnonceDiscover> discover = make<QData_AnnonceDiscover>();
  Ptr<QData_AnnonceReward> reward = make<QData_AnnonceReward>();
  Ptr<QData_AnnonceCondition> condition = make<QData_AnnonceCondition>();
  Status status = Status::None;
  std::int64_t received_timestamp = 0, read_timestamp = 0, discovered_timestamp = 0;
  int pushID = -1;  // of the reminder on this phone

  static std::int64_t CurrentTimestamp();
  // Whoever has discovered it has read it, and whoever has read it has received it.
  void UpdateStatus(Status newStatus);
  // Whether the device may forget it by now.
  bool Destructible() const;
  void SetDestructible();
  // Takes the studio's words; what the player has done with it stays.
  void Fill(const QData_Annonce& other);
  // How it stands with it, for the studio.
  std::string ToJson() const;
  std::int64_t GetNextRDVDelay() const;
  // Whether this player gets it, as it came from the studio.
  virtual Task<bool> CanAdd();
};

struct QData_Mission : QData_Annonce {
  DESCRIBED(QData_Mission, QData_Annonce)
  std::string conditions_comment;
  std::string metadata;  // JSON with the condition

  Task<bool> CanAdd() override;
};
