// One offer of the older gateway, with its old price and the time that is left. Who sees it has it from then on.
#pragma once

#include "core/records/QOnboardPayment_PackInfos.h"
#include "engine/ui/Parts.h"
#include "shell/ImageDownloadManager.h"

class QOnBoardingPayment_PromoWidget final : public Component {
 public:
  DESCRIBED(QOnBoardingPayment_PromoWidget, Component)

  Ref<Label> txt_nomPack, txt_recompenses, txt_oldPrice, txt_newPrice, txt_countDown;
  Ref<Image> img_packPicture, img_BGPicture;
  Ref<Button> btn_buy;

  // False when nobody sells it any more.
  bool FillInfos(const Ptr<QOnboardPayment_PackInfos>& offer);
  void BuyPack();

  void onFrame() override;
  void onDestroyed() override;

 private:
  Ptr<QOnboardPayment_PackInfos> _packInfos;
  Ptr<ImageDownloadManager::Process> imgLoadingProcess, bgLoadingProcess;
};
