#include "account/GameManager_Report.h"

#include "account/QworldServer_Manager.h"
#include "account/WebAnswer.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Json.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/PaymentData.h"
#include "engine/draw/Screen.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/web/WebRequest.h"
#include "platform/Links.h"
#include "save/PlayerRun_Manager.h"
#include "save/QMgr_SaveManager.h"

using DiveZiz::Log;
using Zorarivoroz_PaiementManager::PaymentData;

namespace {

bool isFrench() {
  return GameManager::data && GameManager::data->langue() == static_cast<int>(QData_Enum::Langue::Francais);
}

void writeMail(const std::string& subject, const std::string& body) {
  openLink("mailto:" + Settings::text("links.support") + "?subject=" + urlEncoded(subject) +
           "&body=" + urlEncoded(body));
}

// Support has to know who the player is, not how to be him.
void copyWithoutKeys(const std::string& from, const std::string& to) {
  for (bool encrypted : {true, false}) try {
      auto record = nlohmann::json::parse(DiveZiz::json::read(from, encrypted).value());
      blankSecrets(record);
      return void(DiveZiz::json::write(to, record.dump(), encrypted));
    } catch (const std::exception&) {
    }
}

std::string exportFolder() { return Folders::data() + "/SaveExport"; }

}  // namespace

void GameManager::ReportPaiementIssue(const Ptr<PaymentData>& payment) {
  if (!payment) return;
  std::string pack =
      payment->packs.empty() ? "" : payment->packs[0]->shortGainDesc + "\" (" + payment->packs[0]->name + ")";
  std::string step = nameOf(payment->transaction_step), status = nameOf(payment->status);
  if (isFrench())
    writeMail("Selvane ZVX: Erreur sur Paiement",
              "Salut,\n\n" +
                  (pack.empty() ? "Il y a eu une erreur lorsque j'achetais un pack: aucun pack n'a été détecté !"
                                : "Il y a eu une erreur lorsque j'achetais le pack \"" + pack) +
                  "\nID Transaction: " + payment->transaction_id + "\nEtape de Transaction: " + step +
                  "\nStatut de Transaction: " + status + "\n\n[votre précision ici]");
  else
    writeMail("Selvane ZVX: Payment Error",
              "Hi,\n\n" +
                  (pack.empty() ? "Something went wrong while I was paying a pack: no pack was detected!"
                                : "Something went wrong while I was paying the pack \"" + pack) +
                  "\nTransaction ID: " + payment->transaction_id + "\nTransaction Step: " + step +
                  "\nTransaction Status: " + status + "\n\n[your precision here]");
}

void GameManager::ReportPackLoadingIssue() {
  if (isFrench())
    writeMail("Selvane ZVX: Erreur de chargement du pack",
              "Salut,\n\nIl y a eu une erreur lorsque je chargeais les données de packs.\n\n[votre précision ici]\n");
  else
    writeMail("Selvane ZVX: Pack Loading Error",
              "Hi,\n\nSomething went wrong while I was loading packs data.\n\n[your precision here]\n");
}

Task<bool> GameManager::ReportGameIssue(std::string name, std::string email, std::string phone, std::string message) {
  auto request =
      make<WebRequest>("POST", Zorarivoroz_AccountManager::serverGatewayRoot() + "/ticket-ingame-with-save-joueur");
  request->form = {{"name", name, ""},
                   {"email", email, ""},
                   {"phone", phone, ""},
                   {"message", message, ""},
                   {"service_tag", DiveZiz::zorariVorozServiceTag, ""},
                   {"user_id", std::to_string(Zorarivoroz_AccountManager::userAccount->id), ""}};
  auto attach = [&](const std::string& file, const std::string& content) {
    request->form.push_back({"file[]", content, file});
  };
  for (auto& [file, content] : QMgr_SaveManager::GetAllSavedFiles()) attach(file, content);
  for (auto& [file, content] : QMgr_SaveManager::filesForSupport()) attach(file, content);
  if (auto session = Zorarivoroz_Account::GetSessionForReportPb()) attach(Zorarivoroz_Account::nomSave, *session);
  std::string updates = "dlc_handler.json";
  if (auto content = Files::read(Folders::data() + "/" + updates)) attach(updates, *content);

  Log("[Report Game Issue] Route attaquée {0}", request->address);
  Log("[Report Game Issue] sending ticket...");
  co_await request->send();
  if (request->status == 200)
    Log("[Report Game Issue] ticket sent sucessfully");
  else
    Log("[Report Game Issue] error found... (response code = {0}; {1})", request->status, request->reply);
  co_return request->status == 200;
}

void GameManager::CopieSaveToLocation() {
  auto& profile = PlayerRun_Manager::instance;
  auto& client = QworldServer_Manager::instance;
  if (!data || !profile || !profile->dataPlayerRun || !client || !client->qwDeviceSession || !client->qwUserInfos)
    return;
  std::string folder = QMgr_SaveManager::DataSaveDirectory();
  if (Files::list(folder).empty()) return;
  Files::remove(exportFolder());
  Files::makeFolder(exportFolder());
  for (QWorldLiveOps_Base_Data* record : std::initializer_list<QWorldLiveOps_Base_Data*>{
           data->GameSavedEvo.get(), profile->dataPlayerRun.get(), client->qwDeviceSession.get(),
           client->qwProfileInfos.get(), client->qwUserInfos.get()})
    if (std::string name = record ? record->GetLastSaveFile() : ""; !name.empty()) {
      std::string from = folder + "/" + name, to = exportFolder() + "/" + name;
      record == client->qwUserInfos.get() ? copyWithoutKeys(from, to) : void(Files::copy(from, to));
    }
}

std::vector<std::pair<std::string, std::string>> GameManager::CopieAndPackageSaveToZip() {
  CopieSaveToLocation();
  std::vector<std::pair<std::string, std::string>> files;
  for (auto& name : Files::list(exportFolder()))
    if (auto content = Files::read(exportFolder() + "/" + name)) files.emplace_back(*content, name);
  Files::remove(exportFolder());  // Else they would go with the next player's report, too.
  return files;
}

Task<> GameManager::OnTakeScreenshotAndShare() {
  co_await endOfFrame();
  Files::write(Folders::cache() + "/shared img.png", Screen::png());
}

Task<> GameManager::OnTakeScreenshotAndShare(Ref<Image> picture) {
  Task<> taken = OnTakeScreenshotAndShare();
  co_await taken;
  auto bytes = Files::read(Folders::cache() + "/shared img.png");
  if (picture && bytes) picture->picture = Picture::fromFile(*bytes);
}
