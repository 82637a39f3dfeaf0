// What the windows of the older gateway say in the same way.
#pragma once

#include "core/QData_Enum_Analytics.h"
#include "core/records/PaymentData.h"
#include "engine/draw/Image.h"
#include "engine/type/Value.h"
#include "shell/ImageDownloadManager.h"

namespace GatewayScreens {

using Zorarivoroz_PaiementManager::PaymentData;

// Tells the studio what the player does in these windows, by the number of his older account; and with which pack.
void tell(QData_Enum::AnalyticEvent event, const std::string& packTag = "");

// Something is in the way. With `report` the player can write to the studio about it.
void sayOops(const char* title, const char* message, Action report = nullptr);
void sayInfos(const char* title, const char* message);  // It is as it is.
void sayNotEnough(const Ptr<PaymentData>& payment);
// A short word about the form.
void warn(const char* message);
// The packs are safe.
void congratulate(const Ptr<PaymentData>& payment);

// Whether a market or a way to pay brings colours of its own. White with black words is none.
bool isColoured(const Ptr<QData_Style>& style);
// The template's picture stays until this one has come. None when there is nothing to fetch.
Ptr<ImageDownloadManager::Process> fetchPicture(const Ref<Image>& image, const char* folder, const std::string& url);

// Of the payment's first pack; none when it isn't sold any more.
Ptr<QData_GroupeTarifaire> marketOf(const PaymentData& payment);
// The windows of a payment leave the player's purse beside them.
template <class Window>
bool open(const Ptr<PaymentData>& payment);

}  // namespace GatewayScreens

#include "shell/QCore_UIManager.h"

template <class Window>
bool GatewayScreens::open(const Ptr<PaymentData>& payment) {
  return QCore_UIManager::OpenWindow<Window>({payment}, {"QCurrencies_WalletMain_Hud"});
}
