// What the client of the studio's servers has to know: how the game calls itself there, where the servers are, their
// routes, and how long to wait. The studio can replace the whole record from afar; it never stands in a file here.
#pragma once

#include "core/QWorldLiveOps_Base_Data.h"
#include "core/records/QVectorN.h"

struct QWorldConfig_Data : QWorldLiveOps_Base_Data {
  DESCRIBED(QWorldConfig_Data, QWorldLiveOps_Base_Data)

  std::string serviceTag = "selvanezvxlejeumobile", app_type = "jeu-mobile", app_monetization = "freemium";

  int errorConnexionMax = 4;  // repairs by itself, before the player is asked
  float errorConnexionWaitTimeToRetry = 1;
  float delaiResyncGhost = 24;  // hours for which a guest counts as known to the servers
  int errorAuthMax = 4;
  float florDuree = 300;  // seconds to the next full synchronisation, with a timer
  bool florTimer = false;
  bool saveFilesCrypted = true;  // the files on this device
  int baseUrlMode = 0;

  // Where each of the four servers is, in the studio's own network, in its tests, and for players. The settings say so.
  std::string _baseURL_APIZorariVoroz_DevLocal, _baseURL_APIZorariVoroz_DevOnline, _baseURL_APIZorariVoroz_Production,
      _baseURL_APIZorariVoroz;
  std::string _baseURL_APITavrinPay_DevLocal, _baseURL_APITavrinPay_DevOnline, _baseURL_APITavrinPay_Production,
      _baseURL_APITavrinPay;
  std::string _baseURL_APIRespoDrell_DevLocal, _baseURL_APIZVX_DevOnline, _baseURL_APIZVX_Production, _baseURL_APIZVX;
  std::string _baseURL_ReportError_DevLocal, _baseURL_ReportError_DevOnline, _baseURL_ReportError_DevProduction,
      _baseURL_ReportError;

  std::string _routeCreateQwUserGhost = "/v3/users", _routeSyncUser = "/v3/users/sync", _routeProfileCrea = "/v3/users",
              _routeProfileSync = "/v3/users/sync", _routeRecuUPayToQW = "/v2/transactions",
              _routeDeviceSessionCrea = "/v3/devices-sessions", _routeDeviceSessionSync = "/v3/devices-sessions/sync",
              _routeUXCompteUserCreation = "/v3/users/", _routeUXCompteUserConnexion = "/v3/login",
              _routeUXUserUpdateInfos = "/v3/users/", _routeUXUserUpdateRS = "/v3/users/",
              _routeReportPb = "/api/v3/issues", _routeAnalyticEvent = "/record-event ", _routeCountries = "/countries",
              _forgetPassword = "/reset/password", _routeKdoSync = "/v3/kdosync";

  // How long the account's windows wait, and cloud saves, in seconds.
  float QWCreaComptecooldownWinConfig = 12, QWCreaCompteWaitingTime = 30, QWSynchroCompteWaitingTime = 30,
        QWForgetPassWordWaitingTime = 30, QWLogOutCompteWaitingTime = 30, QWConnexionCompteWaitingTime = 30,
        cloudSaveWaitingTime = 30;
  Ptr<QVectorN> bonusInscriptionQw;

  float delaiResynBoutiqueQW = 600;
  std::string _routeGetBoutiqueQW = "/v3/syncshop", _routeGetDeviseQW = "/v3/game/countries",
              _routePaiement_Initiate = "/v3/payments/initiate", _routePaiement_Launch = "/v3/payments/processing",
              _routePaiement_Verify = "/v3/payments/verify", _routePaiement_Cancel = "/v3/payments/cancel";
  int errorMaxSyncMagasin = 3;
  float delaiReCheckPaiementUSSD = 4, delaiAutoFixErrorPaiement = 2.5f;
  int maxErrorsINITPaiement = 3, maxErrorVERIFYPaiemet = 2;
  float paiementAttenteDuree = 25, paiementVerificationDuree = 15, paiementVerificationTime = 40;
  std::string wathsapTavrin;
  float SynchroMagasinWaitingTime = 30;

  // How long the start of the game waits for others, in seconds.
  float remoteConfig_Loading_WaitingTime = 30, PubInit_Loading_WaitingTime = 30, Shop_Loading_WaitingTime = 30,
        syncKdo_WaitingTime = 30, initOtherModule_WaitingTime = 25;

  QWorldConfig_Data();
  // 0 for players, 1 in the studio's network, 2 for its tests. Until then no route leads anywhere.
  void SetupBaseURL(int modeURL);

  std::string RouteCreateQwUserGhost() const { return _baseURL_APIZorariVoroz + _routeCreateQwUserGhost; }
  std::string RouteSyncUser() const { return _baseURL_APIZorariVoroz + _routeSyncUser; }
  std::string RouteProfileCrea() const { return _baseURL_APIZVX + _routeProfileCrea; }
  std::string RouteProfileSync() const { return _baseURL_APIZVX + _routeProfileSync; }
  std::string RouteDeviceCrea() const { return _baseURL_APIZVX + _routeDeviceSessionCrea; }
  std::string RouteDeviceSync() const { return _baseURL_APIZVX + _routeDeviceSessionSync; }
  std::string RouteUXCompteUserCreation() const { return _baseURL_APIZorariVoroz + _routeUXCompteUserCreation; }
  std::string RouteUXCompteUserConnexion() const { return _baseURL_APIZorariVoroz + _routeUXCompteUserConnexion; }
  std::string RouteUXUserUpdateInfos() const { return _baseURL_APIZorariVoroz + _routeUXUserUpdateInfos; }
  std::string RouteUXUserUpdateRS() const { return _baseURL_APIZorariVoroz + _routeUXUserUpdateRS; }
  std::string RouteReportPb() const { return _baseURL_ReportError + _routeReportPb; }
  std::string RouteAnalyticEvent() const { return _baseURL_APIZorariVoroz + _routeAnalyticEvent; }
  std::string RouteCountries() const { return _baseURL_APIZorariVoroz + _routeCountries; }
  std::string ForgetPassword() const { return _baseURL_APIZorariVoroz + _forgetPassword; }
  std::string routeKdoSync() const { return _baseURL_APITavrinPay + _routeKdoSync; }
  std::string RouteGetBoutiqueQW() const { return _baseURL_APIZorariVoroz + _routeGetBoutiqueQW; }
  std::string RouteGetDeviseQW() const { return _baseURL_APIZorariVoroz + _routeGetDeviseQW; }
  std::string RouteRecuUPayToQW() const { return _baseURL_APITavrinPay + _routeRecuUPayToQW; }
  std::string RoutePaiement_Initiate() const { return _baseURL_APITavrinPay + _routePaiement_Initiate; }
  std::string RoutePaiement_Launch() const { return _baseURL_APITavrinPay + _routePaiement_Launch; }
  std::string RoutePaiement_Verify() const { return _baseURL_APITavrinPay + _routePaiement_Verify; }
  std::string RoutePaiement_Cancel() const { return _baseURL_APITavrinPay + _routePaiement_Cancel; }
};
