// The player's account for the older servers of the studio, and its file on this device. Payments and reports read it.
#pragma once

#include "engine/type/DateTime.h"
#include "engine/type/Record.h"

// Who the player is in another network.
struct Zorarivoroz_RsRequest {
  DESCRIBED(Zorarivoroz_RsRequest)
  std::string token, refreshToken;
  double expiresIn = 0;
  std::string id, nickname, name, provider, email, avatar, avatar_original, profileUrl;
};

struct Zorarivoroz_SocialAuth {
  DESCRIBED(Zorarivoroz_SocialAuth)
  std::string name;
  double id_user = 0;
};

// One of the studio's services in which an account is used.
struct ServiceProduct {
  DESCRIBED(ServiceProduct)
  int id = 0;
  std::string name, tag, logo, description, website, social_pages;
  int marque_id = 0;
  DateTime created_at, updated_at;
  std::string metadata;
  int categorie_id = 0, active = 0;
};

struct Zorarivoroz_Account {
  DESCRIBED(Zorarivoroz_Account)
  int id = 0;  // on the servers; 0 until they know the player
  std::string email, access_token, device_id;
  double game_install = 0;
  std::string name, firstname, password;  // a password is never written
  std::int64_t last_sync_at = 0;
  std::string ville, pays;
  Ptr<Zorarivoroz_RsRequest> social_page = make<Zorarivoroz_RsRequest>();
  std::string last_login_type, phone, phone2, avatar;
  std::string ghost;  // who the player is without an account: the device
  std::string pseudo;
  int active = 0;
  double suspend_at = 0;
  float token_expire_at = 0;
  std::string living_country, nationality;
  double birthday = 0;
  std::string address, secutiers;
  double created_at = 0, updated_at = 0;
  int status = 0;
  std::string sex;
  bool identity = false;
  float profil_complete = 0;  // percent
  List<Ptr<Zorarivoroz_SocialAuth>> networks;
  bool password_register = false, updateOptimising = false;
  std::int64_t lastSynchronisation = 0;
  List<Ptr<ServiceProduct>> service_products;
  Ptr<ServiceProduct> services;
  std::string onlineSaveEmail;
  bool isConnected = false;  // signed in on this device
  bool confirmedAccount = false, ghostSend = false, acceptedUserAgreement = false, acceptedAdsAgreement = false;

  // Whether the servers have confirmed the session in this run.
  enum EtatSession { Session_error, Session_update };
  inline static EtatSession etatSession;
  inline static std::string access_token_ram;
  static constexpr char app_type[] = "gamemobile", nomSave[] = "session_zorarivoroz";
  // What was read last, in the clear, for developers.
  static constexpr char backUp[] = "SessionUserBackUp/session_zorarivoroz_backup";

  bool IsLogin() const {
    return !email.empty() || (social_page && (!social_page->id.empty() || !social_page->email.empty()));
  }
  // Who is nobody yet is known by his device.
  void needGhost();
  // Made on this device; files of others count for nothing.
  bool IsValid() const;

  // A new record. The file stays as it is, but for developers: with DiveZiz::debugMode they read it there.
  static Ptr<Zorarivoroz_Account> SessionFile_Create();
  // None when there is no file, or none that can be read.
  static Ptr<Zorarivoroz_Account> inFile();
  // What the file holds, or a new record.
  static Ptr<Zorarivoroz_Account> SessionFile_Decrypt();
  void SessionFile_Encrypt();
  void SessionFile_Update();  // just brought in line with the servers

  // What the session file holds, without passwords and keys, for the studio's support; none when it can't be read.
  static std::optional<std::string> GetSessionForReportPb();
};
