#include <httplib.h>

#include <nlohmann/json.hpp>

#include "Testing.h"
#include "account/GameManager_Report.h"
#include "account/QworldServer_Manager.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Device.h"
#include "core/DiveZiz_Json.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QWebManager.h"
#include "core/records/Data_Heros.h"
#include "core/records/PaymentData.h"
#include "core/records/QData_GroupeTarifaire.h"
#include "engine/draw/Pixels.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/web/WebRequest.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "platform/Device.h"
#include "platform/Links.h"
#include "save/PlayerRun_Manager.h"
#include "save/QMgr_SaveManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QInternetRequiredManager.h"
#include "shop/GameManager_Country.h"
#include "shop/GameManager_Images.h"
#include "shop/GameManager_Packs.h"
#include "shop/Zarivuzaroz_IvorirAzadavove.h"
#include "studio/Database.h"
#include "studio/Studio.h"

using namespace GameManager;

namespace {

class WebTest : public testing::Test {
 protected:
  Studio studio;

  // What the support desk has.
  std::string tickets() {
    std::string all;
    for (auto& one : studio.data().rows("select content from tickets")) all += one["content"].get<std::string>() + "\n";
    return all;
  }

  template <class T>
  T answerOf(Task<T> task) {
    for (int i = 0; i < 100 && !task.over(); ++i) frames(1);
    return task.result();
  }
};

}  // namespace

TEST_F(WebTest, OnlyAnAddressProvesTheInternet) {
  EXPECT_TRUE(answerOf(QWebManager::CheckInternet()));
  EXPECT_EQ(QWebManager::CurrentIp, "127.0.0.1");
  studio.mood(Mood::Nonsense);
  EXPECT_TRUE(answerOf(QWebManager::CheckInternet())) << "a good answer counts for ten seconds";
  pass(10);
  EXPECT_FALSE(answerOf(QWebManager::CheckInternet()));
  EXPECT_EQ(QWebManager::CurrentIp, "");
  studio.mood(Mood::Normal);
  EXPECT_EQ(answerOf(QWebManager::WebPOST(studio.address(), "")).code, -1);
  EXPECT_EQ(answerOf(QWebManager::WebGET(studio.address() + "/nowhere")).code, 404);
}

TEST_F(WebTest, WhoIsOfflineLooksAgainInTheSameBox) {
  studio.mood(Mood::Nonsense);
  QInternetRequiredManager::ShowNoInternetPopUp(true);
  auto box = QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>();
  ASSERT_TRUE(box);
  auto looksAgain = [&] {
    box->btnOK->click();
    EXPECT_FALSE(box->btnOK->object().active());
    std::string searching = box->textMessage->text;
    for (int i = 0; i < 100 && box && box->textMessage->text == searching; ++i) frames(1);
  };
  looksAgain();
  ASSERT_TRUE(box);
  EXPECT_TRUE(box->btnOK->object().active());
  studio.mood(Mood::Normal);
  looksAgain();
  EXPECT_FALSE(box);
}

TEST(WebRequest, TellsTheHeadersOfAReplyButNoCookies) {
  httplib::Server server;
  server.set_keep_alive_max_count(1);
  server.Get("/", [](auto&, auto& reply) {
    reply.set_header("X-Bread", "warm");
    reply.set_header("Set-Cookie", "session=secret");
  });
  int port = server.bind_to_any_port("127.0.0.1");
  std::thread serves([&] { server.listen_after_bind(); });
  auto request = make<WebRequest>("GET", "http://127.0.0.1:" + std::to_string(port));
  request->send();
  for (int i = 0; i < 100 && !request->done(); ++i) frames(1);
  server.stop();
  serves.join();
  std::map<std::string, std::string> told(request->replyHeaders.begin(), request->replyHeaders.end());
  EXPECT_EQ(told["X-Bread"], "warm");
  EXPECT_FALSE(told.contains("Set-Cookie"));
}

TEST_F(WebTest, PicturesAreFetchedOnceAtATime) {
  studio.on("GET", "/flag",
            [](auto&, httplib::Response& reply) { reply.set_content(pngOf(blankPixels(2, 2).get()), "image/png"); });
  std::string url = studio.address() + "/flag", folder = Folders::data() + "/tmp_img";
  auto first = GetImageFromURL(url), second = GetImageFromURL(url);
  EXPECT_TRUE(answerOf(first));
  EXPECT_FALSE(answerOf(second));
  ASSERT_EQ(Files::list(folder).size(), 1u);

  studio.mood(Mood::Errors);
  EXPECT_TRUE(answerOf(GetImageFromURL(url))) << "from its file";
  EXPECT_FALSE(answerOf(GetImageFromURL(url, true)));
  Files::remove(folder);
  EXPECT_FALSE(answerOf(GetImageFromURL(url)));
  studio.mood(Mood::Normal);
  EXPECT_TRUE(answerOf(GetImageFromURL(url))) << "a failure leaves the address free";
}

TEST_F(WebTest, CountriesComeAndStay) {
  auto& save = *data->GameSavedEvo->zorariVoroz;
  EXPECT_TRUE(answerOf(FetchCountries()));
  int count = save.countries.size();
  ASSERT_GT(count, 1);
  EXPECT_LT(save.countries[0]->name, save.countries[1]->name);
  studio.mood(Mood::Errors);
  EXPECT_FALSE(answerOf(FetchCountries()));
  EXPECT_EQ(save.countries.size(), count);

  std::string told;
  OnCountryChanged.add([&](std::string iso) { told += iso; });
  save.packs.add(make<PackPaiementV2>());
  Zarivuzaroz_IvorirAzadavove::listeTagProduitsAVendres.add("pack");
  int answers = 0;
  auto answer = [&](bool done) { answers += done; };
  EXPECT_FALSE(CountrySelected());
  UpdateCountry(make<QData_Country>(), answer);
  EXPECT_EQ(answers, 0) << "no country without a code";
  for (int i = 0; i < 2; ++i) UpdateCountry(save.countries[0], answer);
  EXPECT_EQ(answers, 2) << "the same one again is an answer too";
  EXPECT_EQ(told, save.countries[0]->iso);
  EXPECT_TRUE(CountrySelected() && save.packs.empty());
  EXPECT_TRUE(Zarivuzaroz_IvorirAzadavove::listeTagProduitsAVendres.empty());

  studio.mood(Mood::Nonsense);
  EXPECT_FALSE(answerOf(FetchCountries()));
  EXPECT_EQ(save.countries.size(), count);

  auto country = save.country;
  data->GameSavedEvo->zorariVoroz = nullptr;
  bool heard = false;
  UpdateCountry(country, [&](bool done) { heard = !done; });
  EXPECT_TRUE(heard) << "whoever waits hears of it, also without a save";
}

TEST_F(WebTest, TicketsAndMailsReachTheStudio) {
  EXPECT_TRUE(answerOf(ReportGameIssue("Ada", "ada@selvane.example", "", "a \"bug\"")));
  Files::write(Folders::data() + "/dlc_handler.json", "{}");
  EXPECT_TRUE(answerOf(ReportGameIssue("Ada", "", "", "with a file")));
  std::string desk = tickets();
  EXPECT_NE(desk.find(R"("message":"a \"bug\"")"), desk.npos) << desk;
  EXPECT_NE(desk.find("dlc_handler.json"), desk.npos);
  studio.mood(Mood::Errors);
  EXPECT_FALSE(answerOf(ReportGameIssue("Ada", "", "", "")));

  std::string opened;
  setLinkOpener([&](auto& link) { return opened = link, true; });
  auto payment = make<Zorarivoroz_PaiementManager::PaymentData>();
  payment->transaction_step = Zorarivoroz_PaiementManager::TransactionStep::Check;
  ReportPaiementIssue(payment);
  setLinkOpener(nullptr);
  EXPECT_TRUE(
      opened.starts_with("mailto:support@selvane.example?subject=Selvane%20ZVX%3A%20Payment%20Error&body=Hi%2C%0A%0A"))
      << opened;
  EXPECT_NE(opened.find("no%20pack%20was%20detected%21%0ATransaction%20ID%3A%20%0ATransaction%20Step%3A%20Check"),
            opened.npos)
      << opened;
}

TEST_F(WebTest, SupportGetsFilesWithoutSecrets) {
  std::string folder = QMgr_SaveManager::DataSaveDirectory() + "/SelvaneZVXSaves_";
  for (std::string file : {"Meta_0", "A_0", "B_0", "Meta_1"}) Files::write(folder + file, file);
  std::string session =
      R"({"id":7,"email":"ada","access_token":"key","social_page":{"refreshToken":"key"},"password":null})";
  for (bool encrypted : {true, false}) {
    DiveZiz::json::write(Folders::data() + "/session_zorarivoroz", session, encrypted);
    EXPECT_EQ(Zorarivoroz_Account::GetSessionForReportPb(),
              R"({"access_token":"","email":"ada","id":7,"password":null,"social_page":{"refreshToken":""}})");
  }
  EXPECT_TRUE(answerOf(ReportGameIssue("Ada", "", "", "")));
  std::string desk = tickets();
  for (auto file : {"Meta_0", "A_0", "B_0", "session_zorarivoroz"}) EXPECT_NE(desk.find(file), desk.npos) << file;
  EXPECT_EQ(desk.find("Meta_1"), desk.npos) << "half a slot helps nobody";

  EXPECT_TRUE(CopieAndPackageSaveToZip().empty()) << "nobody is known yet";
  PlayerRun_Manager::Initialisation();
  QworldServer_Manager::Initialisation();
  auto device = QworldServer_Manager::instance->qwDeviceSession = make<QWorldDeviceSession_Data>();
  QworldServer_Manager::instance->qwUserInfos = make<QWorldUserInfos_Data>();
  auto profile = PlayerRun_Manager::instance->dataPlayerRun;
  for (int i = 0; i < 2; ++i) profile->SauvegardeLocaleTambour();
  device->SauvegardeLocaleTambour();
  frames(1);
  auto files = CopieAndPackageSaveToZip();
  ASSERT_EQ(files.size(), 2u);
  EXPECT_EQ(files[0].second, profile->saveFileFullName) << "the newest";
  EXPECT_EQ(files[1].second, device->saveFileFullName);
}

TEST_F(WebTest, GiftsAreGrantedOnce) {
  auto pack = make<PackPaiementV2>();
  pack->tag = "a \"big\" gift";
  pack->gains.clear();
  for (auto [type, value] : {std::pair(1, 500), {4, 3}, {6, 1}, {2, 0}, {2, 9}}) {
    pack->gains.add(make<Gain>());
    pack->gains.back()->type = type, pack->gains.back()->value = value;
  }
  data->GameSavedEvo->zorariVoroz->packs.add(pack);
  data->heroesData.add(make<Data_Heros>());
  data->heroesData[0]->skillEvo = {make<Data_Skill>()};
  auto guest =
      answerOf(QWebManager::WebPOST(studio.address() + "/api-zorarivoroz/public/v3/users", "{}", QWebManager::json));
  QworldServer_Manager::Initialisation();
  auto user = QworldServer_Manager::instance->qwUserInfos = make<QWorldUserInfos_Data>();
  user->uuidQWUser = nlohmann::json::parse(guest.body)["uuidQWUser"];
  user->authTokenQW = nlohmann::json::parse(guest.body)["authTokenQW"];
  studio.data().rows(R"(insert into packs values (1, 'a "big" gift'), (2, 'unknown'))");

  auto& rewards = data->GameSavedEvo->payments->recompense_pending;
  HandlePackAsGifts(), HandlePackAsGifts();
  frames(20);
  ASSERT_EQ(rewards.size(), 3);
  EXPECT_EQ(rewards[0]->t, 500);
  EXPECT_EQ(rewards[2]->t, -1) << "more room for bolts";
  EXPECT_TRUE(data->heroesData[0]->isUnlock && data->heroesData[0]->skillEquipe[0]) << "he can do something";
  EXPECT_EQ(data->PacksAsGift.size(), 1) << "to be confirmed the next time";
  device().version = "1.0.1";  // Servers want a number, which this isn't.
  HandlePackAsGifts();
  frames(20);
  device().version = "1.0";
  EXPECT_EQ(rewards.size(), 3);
  EXPECT_EQ(data->PacksAsGift.size(), 0);
  EXPECT_EQ(studio.data().rows("select * from packs").size(), 2u) << "the other players get it, too";
  studio.data().rows("insert into packs values (3, 'kdo_eclair')");
  HandlePackAsGifts();
  frames(20);
  ASSERT_EQ(rewards.size(), 4) << "today's shop knows what the older one doesn't";
  EXPECT_EQ(rewards[3]->t, 1);
  rewards.removeAt(3);
  studio.data().rows("delete from packs_taken");
  HandlePackAsGifts();
  user->uuidQWUser = "ada";
  frames(20);
  EXPECT_EQ(rewards.size(), 3) << "who signs in meanwhile gets his own";

  EXPECT_EQ(GetHerosInPacks({pack->tag, "unknown"}).items(), std::vector({0, 9}));
  pack->maxAchat = 1;
  auto take = [&](int count) {
    EXPECT_EQ(rewards.size(), count);
    QLootingSystem_RewardManager::CollectAllPendingRewards();
  };
  take(3);
  HandlePack(pack, QData_Enum::RewardSource::AchatBoutique);
  take(3);
  EXPECT_TRUE(data->paymentsDone[pack->tag] == 1 && data->shopData->packsUnlocks.contains(pack->id));
  EXPECT_EQ(data->apCompte, 500);
  EXPECT_TRUE(data->data_Energie->vodavazBonusKdo == 6 && data->data_Energie->vodavazMaxShop == 2);

  auto offer = make<QOnboardPayment_PackInfos>();
  offer->IdPack = pack->tag;
  data->GameSavedEvo->zorariVoroz->packs_promo_vus.add(offer);
  for (int i = 0; i < 2; ++i) HandlePack(pack, QData_Enum::RewardSource::PartageRSTavrin);
  take(6);
  EXPECT_EQ(data->apCompte, 1000) << "an offer is bought once";
  EXPECT_EQ(data->score, 1000);
}

TEST(Device, TellsItsVersionAndLanguage) {
  Device before = device();
  for (auto [version, number] : {std::pair("1.4.2", 14.0f), {"2.10", 210}, {"3.0.1", 30}}) {
    device().version = version;
    EXPECT_EQ(DiveZiz::GetAppVersionInFloat(), number);
  }
  for (auto [language, code] : {std::pair(Language::Hindi, "en-US"),
                                {Language::Chinese, "en-US"},
                                {Language::ChineseSimplified, "zh"},
                                {Language::Unknown, "en"}}) {
    device().language = language;
    EXPECT_EQ(DiveZiz::GetDeviceLang(), code);
  }
  device() = before;

  for (auto good : {"ada@selvane.example", "a.b+c@host", "é@selvane.example"})
    EXPECT_TRUE(DiveZiz::IsEmail(good)) << good;
  for (auto bad :
       {"", " ada@selvane.example", "ada", "ada@", "@host", "a..b@host", "a b@host", "a@b@c", "ada@.example"})
    EXPECT_FALSE(DiveZiz::IsEmail(bad)) << bad;
}
