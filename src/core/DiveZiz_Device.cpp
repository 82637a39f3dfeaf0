#include "core/DiveZiz_Device.h"

#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/QWebManager.h"
#include "engine/Clock.h"
#include "engine/Loop.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/web/WebRequest.h"
#include "platform/Device.h"
#include "platform/Links.h"
#include "platform/Toast.h"

namespace DiveZiz {

namespace {

bool isAndroid() {
  bool android = device().platform == Platform::Android;
  if (!android) Log("C'est pas android");
  return android;
}

// Words of letters, digits and `others`, with single dots between them.
bool isDotted(std::string_view text, std::string_view others) {
  for (std::size_t i = 0; i < text.size(); ++i) {
    bool edge = i == 0 || i + 1 == text.size() || text[i - 1] == '.';
    auto letter = static_cast<unsigned char>(text[i]);
    if (text[i] == '.' ? edge : !std::isalnum(letter) && letter < 128 && others.find(text[i]) == others.npos)
      return false;
  }
  return !text.empty();
}

std::string withScheme(const std::string& address) {
  return address.find("://") == std::string::npos ? "http://" + address : address;
}

std::string hostOf(const std::string& address) {
  std::string host = address.substr(address.find("://") + 3);
  return host.substr(0, host.find('/'));
}

std::string now() {
  auto at = theClock().local().fields();
  char text[32];
  std::snprintf(text, sizeof text, "%02d/%02d/%04d %02d:%02d:%02d", at.day, at.month, at.year, at.hour, at.minute,
                at.second);
  return text;
}

}  // namespace

void openWhatsApp(const std::string& numero, const std::string& message) {
  if (isAndroid())
    openLink(Settings::text("links.messaging") + "?phone=" + urlEncoded(numero) + "&text=" + urlEncoded(message));
}

void OpenMobileApp(const std::string& packageName) {
  // No other application can be started from here, so there is always the page.
  if (isAndroid()) openLink(Settings::text("links.applicationFallback") + "?id=" + urlEncoded(packageName));
}

bool IsEmail(std::string_view str) {
  auto at = str.rfind('@');
  return at != str.npos && isDotted(str.substr(0, at), "!#$%&'*+-/=?^_`{|}~") && isDotted(str.substr(at + 1), "-");
}

bool GetsLetters(std::string_view email) { return IsEmail(email) && email.find('.', email.rfind('@')) != email.npos; }

Task<bool> MultiPingAddress(std::string url, int frequence, int) {
  for (int i = 0; i <= frequence; ++i) {
    Log("[Session]-[MultiPingAddress] ping: url= {0} ; Cpt= {1}", url, i);
    bool online = co_await QWebManager::CheckInternet();
    Log(online ? "[Session]-[MultiPingAddress] ping Y'a internet" : "[Session]-[MultiPingAddress] ping Pas internet");
    if (online) co_return true;
  }
  co_return false;
}

Task<PingState> Ping(std::string nameOrAddress, int timeout_ms, int trials) {
  std::string address = withScheme(nameOrAddress), host = hostOf(address);
  for (; trials > 0; --trials) {
    Log("[PING] pinging {0}... ({1})", host, trials - 1);
    auto request = make<WebRequest>("GET", address);
    request->timeOut = static_cast<float>(timeout_ms) / 1000;
    co_await request->send();
    Log("[PING] ping to {0}: {1}", host, request->status ? "Succeeded" : "Failed");
    if (request->status) co_return PingState::Success;
  }
  Log("[PING] Internet check");
  bool online = co_await QWebManager::CheckInternet();
  if (online) LogWarning("[PING] {0} is Protected", host);
  if (!online) LogWarning("[PING] internet KO");
  co_return online ? PingState::ProtectedOrDown : PingState::Failure;
}

Task<bool> Is_ZorarivorozAvailable(std::string adress, int freq, int timeOut) {
  std::string address = withScheme(adress);
  for (; freq >= 0; --freq) {
    Log("[Session]  host = {0} fre= {1}", hostOf(address), freq);
    auto request = make<WebRequest>("GET", address);
    request->timeOut = static_cast<float>(timeOut) / 1000;
    co_await request->send();
    if (request->status) co_return true;
    Log("[Session]  e = {0}", request->error);
  }
  co_return false;
}

void NativeToast(const std::string& text) {
  if (isAndroid()) Toast::show(text);
}

void RebootGame() {
  beginAgain = true;
  endLoop();
}

bool ClearAppCache() {
  Log("trying to Erase app Cache");
  bool erased = Files::remove(Folders::cache());
  Log("Delete Directory {0}: {1}", Folders::cache(), erased ? "success" : "failed");
  return erased;
}

std::string GenerateRandomOTP(int iOTPLength, const std::vector<std::string>& saAllowedCharacters) {
  std::string code;
  for (int i = 0; i < iOTPLength; ++i) code += Extensions::RandomItem(saAllowedCharacters);
  return code;
}

float GetAppVersionInFloat() {
  const std::string& version = device().version;
  auto dot = version.find('.');
  return std::strtof((version.substr(0, dot) + version.substr(dot + 1, version.find('.', dot + 1) - dot - 1)).c_str(),
                     nullptr);
}

std::string GetDeviceLang() {
  // The servers know these under no code of their own.
  for (Language unknown : {Language::Chinese, Language::Faroese, Language::Hindi})
    if (device().language == unknown) return "en-US";
  return codeOf(device().language);
}

void WriteLogFile(const std::string& message) {
  std::string path = Folders::data() + "/appLog_v" + device().version + ".log", text = Files::read(path).value_or("");
  if (text.empty())
    text = filled("********************* Application log on {0},{1} for Selvane Zvx v{2} *********************\n",
                  device().name, device().model, device().version);
  Files::write(path, text + filled("\n{0} - {1}", now(), message));
}

}  // namespace DiveZiz
