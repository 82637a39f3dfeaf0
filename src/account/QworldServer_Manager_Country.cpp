// Where the player is, and what is paid with there.
#include "account/QworldRequest.h"
#include "account/QworldServer_Manager.h"
#include "account/WebAnswer.h"
#include "core/DiveZiz_Log.h"
#include "engine/file/Settings.h"
#include "shop/QWPayDevise_Data.h"

using Client = QworldServer_Manager;

Task<std::string> Client::ServerOp_GetCountryCode() {
  if (!countryCodeTmp.empty()) co_return countryCodeTmp;
  auto request = make<WebRequest>("GET", Settings::text("servers.country"));
  request->timeOut = 5;
  co_await request->send();
  if (request->result != WebResult::Success) DiveZiz::Log("{0}", request->error);
  std::string code = webText(objectIn(*request), "country_code");
  if (code.size() == 2) countryCodeTmp = code;
  co_return code.size() == 2 ? code : "";
}

Task<Ptr<QWPayDevise_Data>> Client::ServerOp_GetDeviseQW(std::string codePays, bool forceDownload) {
  static Ptr<QWPayDevise_Data> deviseLocaleCache;
  if (codePays.empty() || !instance || !instance->qwUserInfos) co_return nullptr;
  if (!forceDownload && deviseLocaleCache && deviseLocaleCache->codeCountryRequeteQW == codePays &&
      deviseLocaleCache->VerifyDevise())
    co_return deviseLocaleCache;
  auto user = instance->qwUserInfos;
  QworldRequest_GetDeviseQW question{user->uuidQWUser, user->authTokenQW, codePays};
  auto request =
      co_await SendRequestToWebServer(instance->config->RouteGetDeviseQW(), toJson(question, Form::Local), "POST");
  auto reply = objectIn(*request);
  auto currency = make<QWPayDevise_Data>();
  currency->codeCountryRequeteQW = codePays;
  currency->name = webText(reply, "name");
  currency->currrency = webText(reply, "code");
  currency->symbol = webText(reply, "symbol");
  currency->thousand_separator = webMark(reply, "thousands_separator", currency->thousand_separator);
  if (!currency->VerifyDevise()) co_return nullptr;
  if (user->countryCode == codePays) deviseLocaleCache = currency;
  co_return currency;
}
