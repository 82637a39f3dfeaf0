#include "account/NetworkChooser.h"

#include "core/DiveZiz_Device.h"
#include "core/Features.h"
#include "engine/file/Settings.h"
#include "engine/type/Letters.h"
#include "shell/QCore_UIManager.h"

FIELDS(NetworkChooser, title, address, choose, cancel, fail, close)

AT_START = Features::service([] {
  Networks::setChooser([](const std::string& provider, NetworkChooser::Result result) {
    if (!QCore_UIManager::OpenModal<NetworkChooser>({provider, result}, true)) result(NetworkAnswer::Failed, "");
  });
});

bool NetworkChooser::OpenModal(const Args& parameters) {
  std::string provider = arg<std::string>(parameters, 0);
  result = arg<Result>(parameters, 1);
  if (provider.empty() || !result) return false;
  provider[0] = static_cast<char>(std::toupper(provider[0]));
  setText(title, provider);
  show(fail, Settings::flag("developer.doors"));
  for (auto& [button, how] : {std::pair(&choose, NetworkAnswer::Chosen),
                              {&cancel, NetworkAnswer::Cancelled},
                              {&fail, NetworkAnswer::Failed},
                              {&close, NetworkAnswer::Cancelled}})
    onClick(*button, [this, how = how] {
      tell(how);
      QCore_UIManager::CloseModal(this, true);
    });
  return true;
}

void NetworkChooser::onFrame() { choose->interactable = DiveZiz::IsEmail(trimmed(address->text())); }

void NetworkChooser::tell(NetworkAnswer how) {
  if (auto tellNow = std::exchange(result, nullptr)) tellNow(how, address ? trimmed(address->text()) : "");
}
