#include "account/QWorldConfig_Data.h"

#include "core/records/PublishedEntry.h"
#include "engine/file/Settings.h"

// _routeSyncUser can't be changed from afar.
FIELDS(QWorldConfig_Data, serviceTag, app_type, app_monetization, errorConnexionMax, errorConnexionWaitTimeToRetry,
       delaiResyncGhost, errorAuthMax, florDuree, florTimer, saveFilesCrypted, baseUrlMode,
       _baseURL_APIZorariVoroz_DevLocal, _baseURL_APIZorariVoroz_DevOnline, _baseURL_APIZorariVoroz_Production,
       _baseURL_APIZorariVoroz, _baseURL_APITavrinPay_DevLocal, _baseURL_APITavrinPay_DevOnline,
       _baseURL_APITavrinPay_Production, _baseURL_APITavrinPay, _baseURL_APIRespoDrell_DevLocal,
       _baseURL_APIZVX_DevOnline, _baseURL_APIZVX_Production, _baseURL_APIZVX, _baseURL_ReportError_DevLocal,
       _baseURL_ReportError_DevOnline, _baseURL_ReportError_DevProduction, _baseURL_ReportError,
       _routeCreateQwUserGhost, _routeProfileCrea, _routeProfileSync, _routeRecuUPayToQW, _routeDeviceSessionCrea,
       _routeDeviceSessionSync, _routeUXCompteUserCreation, _routeUXCompteUserConnexion, _routeUXUserUpdateInfos,
       _routeUXUserUpdateRS, _routeReportPb, _routeAnalyticEvent, _routeCountries, _forgetPassword, _routeKdoSync,
       QWCreaComptecooldownWinConfig, QWCreaCompteWaitingTime, QWSynchroCompteWaitingTime, QWForgetPassWordWaitingTime,
       QWLogOutCompteWaitingTime, QWConnexionCompteWaitingTime, cloudSaveWaitingTime, bonusInscriptionQw,
       delaiResynBoutiqueQW, _routeGetBoutiqueQW, _routeGetDeviseQW, _routePaiement_Initiate, _routePaiement_Launch,
       _routePaiement_Verify, _routePaiement_Cancel, errorMaxSyncMagasin, delaiReCheckPaiementUSSD,
       delaiAutoFixErrorPaiement, maxErrorsINITPaiement, maxErrorVERIFYPaiemet, paiementAttenteDuree,
       paiementVerificationDuree, paiementVerificationTime, wathsapTavrin, SynchroMagasinWaitingTime,
       remoteConfig_Loading_WaitingTime, PubInit_Loading_WaitingTime, Shop_Loading_WaitingTime, syncKdo_WaitingTime,
       initOtherModule_WaitingTime)

QWorldConfig_Data::QWorldConfig_Data() {
  auto server = [](const char* name) { return Settings::text(std::string("servers.") + name); };
  _baseURL_APIZorariVoroz_DevLocal = server("studioNetwork.account");
  _baseURL_APIZorariVoroz_DevOnline = server("onlineTest.account");
  _baseURL_APIZorariVoroz_Production = server("production.account");
  _baseURL_APITavrinPay_DevLocal = server("studioNetwork.payment");
  _baseURL_APITavrinPay_DevOnline = server("onlineTest.payment");
  _baseURL_APITavrinPay_Production = server("production.payment");
  _baseURL_APIRespoDrell_DevLocal = server("studioNetwork.gameData");
  _baseURL_APIZVX_DevOnline = server("onlineTest.gameData");
  _baseURL_APIZVX_Production = server("production.gameData");
  _baseURL_ReportError_DevLocal = server("studioNetwork.reports");
  _baseURL_ReportError_DevOnline = server("onlineTest.reports");
  _baseURL_ReportError_DevProduction = server("production.reports");
  wathsapTavrin = Settings::text("links.messaging");
  bonusInscriptionQw = make<QVectorN>();
  bonusInscriptionQw->code = 3;
  bonusInscriptionQw->x = 10000;
}

void QWorldConfig_Data::SetupBaseURL(int modeURL) {
  auto choose = [&](std::string& now, const std::string& players, const std::string& studio, const std::string& test) {
    if (modeURL >= 0 && modeURL <= 2) now = modeURL == 0 ? players : modeURL == 1 ? studio : test;
  };
  choose(_baseURL_APIZorariVoroz, _baseURL_APIZorariVoroz_Production, _baseURL_APIZorariVoroz_DevLocal,
         _baseURL_APIZorariVoroz_DevOnline);
  choose(_baseURL_APITavrinPay, _baseURL_APITavrinPay_Production, _baseURL_APITavrinPay_DevLocal,
         _baseURL_APITavrinPay_DevOnline);
  choose(_baseURL_APIZVX, _baseURL_APIZVX_Production, _baseURL_APIRespoDrell_DevLocal, _baseURL_APIZVX_DevOnline);
  choose(_baseURL_ReportError, _baseURL_ReportError_DevProduction, _baseURL_ReportError_DevLocal,
         _baseURL_ReportError_DevOnline);
}

AT_START = PublishedEntry::add<QWorldConfig_Data>(QData_Enum::TypeRemote::qwServerConfig, "servers");
