// Questions to the studio's older servers, and the one reply that they all share. Keys are the fields, in their order.
#pragma once

#include "account/Zorarivoroz_Account.h"

struct PackPaiement;
struct QData_Annonce;
struct QData_Mission;

// The game's version as JSON: they want a number, which "1.0.1" isn't.
std::string versionJson();

struct AppData {
  DESCRIBED(AppData)
  int type = 1;
  std::string version;
  AppData();
};

struct ClassRequest_CreationCompte {
  DESCRIBED(ClassRequest_CreationCompte)
  std::string app_type, device_id, email;
  Ptr<Zorarivoroz_RsRequest> data_rs;
  std::string access_token, service_tag, local;
  AppData app_data;
};
struct ClassRequest_Connection {
  DESCRIBED(ClassRequest_Connection)
  std::string app_type, device_id, email, password;
  Ptr<Zorarivoroz_RsRequest> data_rs;
  std::string access_token, service_tag;
  AppData app_data;
};
struct ClassRequest_profilChangeVerification {
  DESCRIBED(ClassRequest_profilChangeVerification)
  int user_id = 0;
  std::int64_t last_sync_at = 0;
  std::string app_type, service_tag, device_id;
  AppData app_data;
};
struct ClassRequest_GetUser {
  DESCRIBED(ClassRequest_GetUser)
  std::string app_type, device_id, email;
  Ptr<Zorarivoroz_RsRequest> data_rs;
  std::string access_token;
  AppData app_data;
};
struct ClassRequest_CreationGhost {
  DESCRIBED(ClassRequest_CreationGhost)
  std::string app_type, service_tag, device_id;
  AppData app_data;
};
struct ClassRequest_ResetMdp {
  DESCRIBED(ClassRequest_ResetMdp)
  std::string email, locale;
  AppData app_data;
};

// What isn't in a reply stays at its default.
struct RequestResponse {
  DESCRIBED(RequestResponse)
  int transaction_id = 0;
  std::string message, status, phone;
  Ptr<Zorarivoroz_Account> user;
  std::string access_token, avatar;
  List<Ptr<ServiceProduct>> services;
  List<Ptr<Zorarivoroz_SocialAuth>> networks;
  List<Ptr<PackPaiement>> packs;
  std::string entryid, last_modified;
  List<std::string> details;
  std::string reason, link;
  std::int64_t updated_at = 0;
  std::string Store;
  std::int64_t default_delay = 0;
  List<Ptr<QData_Annonce>> annonces;
  List<Ptr<QData_Mission>> missions;
  std::string email_save;

  // None when the text can't be read.
  static Ptr<RequestResponse> in(const std::string& json);
};
