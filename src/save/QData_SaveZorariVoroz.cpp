#include "core/records/QData_SaveZorariVoroz.h"

#include "core/DiveZiz_Json.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/PackPaiement.h"
#include "core/records/PaymentData.h"
#include "core/records/QData_Annonce.h"
#include "core/records/QData_GroupeTarifaire.h"
#include "engine/Background.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"

FIELDS(QData_SaveZorariVoroz, ghostSend, confirmedAccount, phoneFacture, emailFacture, accountNumber,
       consecutiveGiftDays, new_annonces, other_annonces, deleted_annonces, new_missions, other_missions,
       deleted_missions, default_annonce_delay, shopData, ongoingPayments, groupe_tarifaires, gp_lastsync_time, country,
       countries, country_lastsync_time, packs, pack_xm, packs_lastsync_time, convert_accepted, has_cross_media,
       analyticData, (notificationData, onlyGeneral), promo_configs, promo_startDate, promo_endDate, packs_promo_vus,
       packs_promo_expires, packs_promo_buy, packs_promo_paused)

namespace {

std::string path() { return Folders::data() + "/" + QData_SaveZorariVoroz::fileName; }

std::string sessionDate(const QData_SaveZorariVoroz& part) {
  return part.analyticData ? DateTime::ofPacked(part.analyticData->dateDebutSession).iso() : "";
}
template <class Part, class Live, class Move>
void eachShared(Part& part, Live& live, Move move) {
  move(part.ghostSend, live.ghostSend);
  move(part.phoneFacture, live.phoneFacture);
  move(part.emailFacture, live.emailFacture);
  move(part.consecutiveGiftDays, live.GameSavedEvo->zorariVoroz->consecutiveGiftDays);
  move(part.new_annonces, live.new_annonces);
  move(part.other_annonces, live.other_annonces);
  move(part.deleted_annonces, live.deleted_annonces);
  move(part.new_missions, live.new_missions);
  move(part.other_missions, live.other_missions);
  move(part.deleted_missions, live.deleted_missions);
  move(part.shopData, live.shopData);
}

template <class T>
int count(const List<T>& list) {
  return list == nullptr ? 0 : list.size();
}

}  // namespace

void QData_SaveZorariVoroz::FillStats(const QData_GameManager& data) {
  eachShared(*this, data, [](auto& kept, const auto& live) { kept = live; });
}
void QData_SaveZorariVoroz::RestoreStats(QData_GameManager& data) const {
  eachShared(*this, data, [](const auto& kept, auto& live) { live = kept; });
}

void QData_SaveZorariVoroz::SaveInCache() {
  if (!AlreadyLoaded || !GameManager::data || !GameManager::data->GameSavedEvo->zorariVoroz) return;
  auto& part = GameManager::data->GameSavedEvo->zorariVoroz;
  inBackground([path = path(), text = toJson(*part, Form::General)] { return DiveZiz::json::write(path, text, true); });
  DiveZiz::Log("[Tavrin World File] Save: path = {0}, content date = {1}, Json= {2}", path(), sessionDate(*part),
               "dataAsJson");
}

void QData_SaveZorariVoroz::LoadFromCache() {
  AlreadyLoaded = false;
  readCache();
  AlreadyLoaded = true;
}

void QData_SaveZorariVoroz::readCache() {
  DiveZiz::Log("[Load from Cache] path = {0}", path());
  if (!Files::exists(path())) return;
  try {
    Ptr<QData_SaveZorariVoroz> part;
    fromJson(part, DiveZiz::json::read(path(), true).value(), Form::General);
    if (!part) throw std::runtime_error("it holds no record");
    GameManager::data->GameSavedEvo->zorariVoroz = part;
    DiveZiz::Log("[Load from Cache] has country? {0}", part->country != nullptr);
    DiveZiz::Log("[Load from Cache] countries count = {0}", count(part->countries));
    DiveZiz::Log("[Load from Cache] packs count = {0}", count(part->packs));
    DiveZiz::Log("[Load from Cache] groupes tarifaires count = {0}", count(part->groupe_tarifaires));
    DiveZiz::Log("[Tavrin World File] Load: path = {0}, content date = {1}, Json= {2}", path(), sessionDate(*part),
                 "dataAsJson");
  } catch (const DiveZiz::Unreadable&) {
    throw;
  } catch (const std::exception& error) {
    // The copy in the save stays in use, and is written here next.
    logWarning(filled("[Load from Cache] Session load failed: {0}", error.what()));
    Files::setAside(path());
  }
}
