#include "account/RequestResponse.h"

#include <nlohmann/json.hpp>

#include "core/records/PackPaiement.h"
#include "core/records/QData_Annonce.h"
#include "engine/type/Json.h"
#include "platform/Device.h"

FIELDS(AppData, type, version)
FIELDS(ClassRequest_CreationCompte, app_type, device_id, email, data_rs, access_token, service_tag, local, app_data)
FIELDS(ClassRequest_Connection, app_type, device_id, email, password, data_rs, access_token, service_tag, app_data)
FIELDS(ClassRequest_profilChangeVerification, user_id, last_sync_at, app_type, service_tag, device_id, app_data)
FIELDS(ClassRequest_GetUser, app_type, device_id, email, data_rs, access_token, app_data)
FIELDS(ClassRequest_CreationGhost, app_type, service_tag, device_id, app_data)
FIELDS(ClassRequest_ResetMdp, email, locale, app_data)
FIELDS(RequestResponse, transaction_id, message, status, phone, user, access_token, avatar, services, networks, packs,
       entryid, last_modified, details, reason, link, updated_at, Store, default_delay, annonces, missions, email_save)

std::string versionJson() {
  auto& version = device().version;
  return nlohmann::json::parse(version, nullptr, false).is_number() ? version : nlohmann::json(version).dump();
}

AppData::AppData() : version(device().version) {}

Ptr<RequestResponse> RequestResponse::in(const std::string& json) {
  auto reply = make<RequestResponse>();
  try {
    fromJson(*reply, json, Form::General);
  } catch (const JsonError&) {
    return nullptr;
  }
  return reply;
}
