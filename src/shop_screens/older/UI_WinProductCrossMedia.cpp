#include "shop_screens/older/UI_WinProductCrossMedia.h"

#include "core/QTrad_Manager.h"
#include "platform/Links.h"
#include "shell/ImageDownloadManager.h"
#include "shell/QCore_UIManager.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/GatewayScreens.h"

FIELDS(UI_WinProductCrossMedia, Slider, PackName, OrderPrice, LoadPanel, closeBtn, OrderBtn, OrderImage)

namespace {
constexpr char galleryFolder[] = "gallery";
}

bool UI_WinProductCrossMedia::OpenWindow(const Args& parameters) {
  auto pack = arg<Ptr<PackPaiementV2>>(parameters, 0);
  if (!pack) return false;
  setText(PackName, pack->name);
  auto market = Zorarivoroz_PaiementManager::GetGroupeTarifaire(pack->GetPrice()->groupe_tarifaire);
  setText(OrderPrice, market ? market->GetPriceToShow(pack->GetPrice()->valeur) : "N/A");
  bool named = pack->target && !pack->target->button_text.empty();
  setText(OrderBtn, named ? pack->target->button_text : vocab("UI_WinProductCrossMedia_0"));
  show(OrderBtn, pack->target && !pack->target->external_url.empty());
  if (pack->target) GatewayScreens::fetchPicture(OrderImage, galleryFolder, pack->target->icon_url);
  onClick(OrderBtn, [pack] {
    GatewayScreens::tell(QData_Enum::AnalyticEvent::Shop_Click_CrossMedia_Pack_Buy);
    openLink(pack->target->external_url);
  });
  onClick(closeBtn, [] { QCore_UIManager::CloseWindow<UI_WinProductCrossMedia>(); });
  show(LoadPanel, true);
  loadGallery(pack);
  return true;
}

bool UI_WinProductCrossMedia::CloseWindow(const Args&) {
  if (auto& pictures = ImageDownloadManager::Instance) pictures->InSubFolder(galleryFolder).StopOngoingProcesses(false);
  return true;
}

// Its own picture, then the others. One that doesn't come is left out with its words.
Task<> UI_WinProductCrossMedia::loadGallery(Ptr<PackPaiementV2> pack) {
  List<std::string> addresses{pack->picture}, texts{pack->description};
  if (pack->gallery != nullptr)
    for (auto& one : pack->gallery) {
      addresses.add(one->image_url);
      texts.add(one->description);
    }
  List<UI_Slider::Data> pages;
  if (auto& pictures = ImageDownloadManager::Instance) {
    std::function<void(const ImageDownloadManager::Batch&)> take = [pages, texts](auto& batch) {
      for (int i = 0; i < texts.size(); ++i)
        if (batch.successes[i]) pages.add({batch.pictures[i], texts[i]});
    };
    auto fetching = pictures->InSubFolder(galleryFolder).FetchImage_Batch(addresses, take);
    co_await fetching;
  }
  Slider->Load(pages);
  show(LoadPanel, false);
}
