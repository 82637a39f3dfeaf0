#include "shell/QNotification_ProcessDeepLinkManager.h"

#include <charconv>

#include "engine/object/World.h"
#include "engine/type/Letters.h"
#include "platform/Links.h"

FIELDS(QNotification_ProcessDeepLinkManager)

namespace {

constexpr int knownEvent = 69;

// A whole number with blanks around it and a sign, if there is nothing else.
std::optional<int> numberIn(std::string_view piece) {
  std::string text = trimmed(piece);
  if (text.starts_with('+') && !text.starts_with("+-")) text.erase(0, 1);
  int number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

}  // namespace

void QNotification_ProcessDeepLinkManager::AutoCreation() {
  theWorld().lasting().addChild("~DeepLinks").add<QNotification_ProcessDeepLinkManager>();
}

void QNotification_ProcessDeepLinkManager::onCreated() {
  if (Instance) return object().destroy();
  Instance = this;
  listener = appLinks().arrived.add([this](auto& url) { onDeepLinkActivated(url); });
  if (!appLinks().first.empty()) onDeepLinkActivated(appLinks().first);
}

void QNotification_ProcessDeepLinkManager::onDestroyed() { appLinks().arrived.remove(listener); }

void QNotification_ProcessDeepLinkManager::onDeepLinkActivated(const std::string& url) {
  deeplinkURL = url;
  auto mark = url.find('?');
  if (mark == url.npos) return;
  std::string_view piece = std::string_view(url).substr(mark + 1);
  if (numberIn(piece.substr(0, piece.find('?'))) == knownEvent) ChargeEvent.push_back(knownEvent);
}
