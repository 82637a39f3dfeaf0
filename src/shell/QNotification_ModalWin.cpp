#include "shell/QNotification_ModalWin.h"

#include "core/DiveZiz.h"
#include "core/Extensions.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "engine/file/Files.h"
#include "platform/ShareSheet.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"

FIELDS(QNotification_ModalWin, iconList, colorList, defaultImages, imageNotification, imageBackground, bgMessage,
       iconMessage, textNotification, titreNotification, btnNotification, everywhere, activeTime)

using Extensions::CastParameterAs;
using QData_Enum::TypeIconNotif;
using QData_Enum::TypeNotif;

namespace {

// A text without a translation is shown as it stands.
struct Banner {
  TypeNotif type;
  const char *message, *title;
  TypeIconNotif icon;
  float seconds;
};
constexpr float usual = -1;
constexpr auto Succes = TypeIconNotif::Succes, Infos = TypeIconNotif::Infos, Error = TypeIconNotif::Error;

// Those without a title get the extra text. Info_BoutiqueLevelUp has a message box instead.
constexpr Banner banners[] = {
    {TypeNotif::ZorariVoroz_ConnectionOK, "UI_hudNotification_1", nullptr, Succes, usual},
    {TypeNotif::Wiki_NouvelleFicheHistoire, "UI_hudNotification_3", nullptr, Infos, usual},
    {TypeNotif::Wiki_NouveauTutoriel, "UI_hudNotification_4", nullptr, Infos, usual},
    {TypeNotif::Wiki_NouvelleFicheHero, "UI_hudNotification_5", nullptr, Infos, usual},
    {TypeNotif::Wiki_NouvelleFicheEnnemi, "UI_hudNotification_6", nullptr, Infos, usual},
    {TypeNotif::Info_ConnectionKO, "UI_hudNotification_2", nullptr, Infos, usual},
    {TypeNotif::Info_FaireEvoluerHero, "UI_hudNotification_7", nullptr, Infos, usual},
    {TypeNotif::Info_AcheterAP, "UI_hudNotification_8", nullptr, Infos, usual},
    {TypeNotif::Info_ScreenshotEnregistre, "UI_hudNotification_9", "UI_hudNotification_titre_9", Infos, usual},
    {TypeNotif::Info_ScreenshotCombat, "UI_hudNotification_10", nullptr, Infos, usual},
    {TypeNotif::Info_AugmenterNbAttaque, "UI_hudNotification_11", nullptr, Infos, usual},
    {TypeNotif::Info_TraitementPaiement, "UI_hudNotification_12", "UI_hudNotification_titre_12", Infos, 10},
    {TypeNotif::Info_NewAnnonces, "UI_hudNotification_17", "UI_hudNotification_17_titre", Infos, 10},
    {TypeNotif::Info_NewMissions, "UI_hudNotification_18", "UI_hudNotification_18_titre", Infos, 10},
    {TypeNotif::Info_TipShare, "UI_WinNotifShare_3", "UI_WinNotifShare_3_titre", Infos, 3},
    {TypeNotif::Qw_UpdateSuccess, "qw_profil_Modif_NotifSuccess", "ZorariVoroz", Succes, 3},
    {TypeNotif::Qw_UpdateError, "qw_Report_Error", "ZorariVoroz", Error, 3},
    {TypeNotif::Qw_ReportSuccess, "qw_Report_Success", "ZorariVoroz", Succes, 3},
    {TypeNotif::Qw_ReportError, "qw_Report_Error", "ZorariVoroz", Error, 3},
    {TypeNotif::qw_ForgetPasswordSuccess, "forgetPwd_notifOk", "ZorariVoroz", Succes, 3},
    {TypeNotif::qw_ForgetPasswordError, "qw_Report_Error", "ZorariVoroz", Error, 3},
    {TypeNotif::onlineSave_Error, "qw_Report_Error", "UI_WinProfil_13", Error, 3},
    {TypeNotif::qwPay_listPackEmpty, "qw_Report_Error", "hudStat_shop", Error, 3},
    {TypeNotif::qwPay_BoutiqueIndisponible, "qw_Report_Error", "hudStat_shop", Error, 3},
    {TypeNotif::qwPay_TransactionNonTermine, "transactionNonTermine_Details", "Infos", Infos, 3.5f},
    {TypeNotif::qwWorld_Kdo, "qw_Report_Error", nullptr, Error, 3},
    {TypeNotif::qw_SynchroError, "qw_Synchro_Error", "ZorariVoroz", Error, 3},
    {TypeNotif::QwSyncRs, "qw_profil_RS_NotifSuccess", "ZorariVoroz", Succes, 3},
    {TypeNotif::Dr_InitFailed, "qw_Report_Error", "DR_subTitle1", Error, 3},
    {TypeNotif::Dr_FraudeDetected, "qw_Report_Error", "DR_subTitle1", Error, 3},
};

// "photo" of "album/photo.png".
std::string plainName(const std::string& path) {
  std::string name = Files::nameOf(path);
  return name.substr(0, name.rfind('.'));
}

// With an invitation, and the way to the game.
void sharePicture(const std::string& path) {
  ShareSheet::share(vocab("QNotification_ModalWin_shareTitle"),
                    vocab("QNotification_ModalWin_share") + " " + DiveZiz::LienStoreJeu(), path);
}

}  // namespace

bool QNotification_ModalWin::OpenModal(const Args& parameters) {
  if (parameters.empty()) return false;
  float seconds = CastParameterAs<float>(parameters, 5);
  activeTimeCounter = seconds > 0 ? seconds : 3;
  maskBG = CastParameterAs<bool>(parameters, 6);
  show(everywhere, !maskBG);
  if (parameters[0].is<TypeNotif>()) {
    auto kind = *parameters[0].as<TypeNotif>();
    if (kind == TypeNotif::Info_BoutiqueLevelUp) return tellOfBiggerShop(), false;
    LaunchNotifByType(kind, CastParameterAs<std::string>(parameters, 1));
  } else if (parameters[0].is<TypeIconNotif>()) {
    LaunchNotif(*parameters[0].as<TypeIconNotif>(), CastParameterAs<std::string>(parameters, 1),
                CastParameterAs<std::string>(parameters, 2), CastParameterAs<TapAction>(parameters, 3),
                CastParameterAs<Picture>(parameters, 4), activeTimeCounter);
  }
  return true;
}

bool QNotification_ModalWin::LaunchNotifByType(TypeNotif notifType, const std::string& extra) {
  auto found = std::find_if(std::begin(banners), std::end(banners), [&](auto& one) { return one.type == notifType; });
  if (found == std::end(banners)) return false;
  const Banner& banner = *found;
  std::string title = banner.title ? vocab(banner.title) : extra;
  TapAction share;
  if (notifType == TypeNotif::Info_ScreenshotEnregistre) {
    title = replaced(title, "#X", plainName(extra));
    share = [extra](float) { sharePicture(extra); };
  }
  LaunchNotif(banner.icon, vocab(banner.message), title, share, {}, banner.seconds);
  return true;
}

void QNotification_ModalWin::LaunchNotif(TypeIconNotif notifType, const std::string& message, const std::string& titre,
                                         TapAction tapAction, const Picture& image, float duration) {
  onTapAction = std::move(tapAction);
  activeTimeCounter = duration == usual ? activeTime : duration;
  setText(textNotification, message);
  setText(titreNotification, titre);
  show(titreNotification, !titre.empty());
  setPicture(imageNotification, image                                           ? image
                                : DiveZiz::IsInRange(defaultImages, +notifType) ? defaultImages[+notifType]
                                                                                : Picture());
  if (DiveZiz::IsInRange(iconList, +notifType)) setPicture(iconMessage, iconList[+notifType]);
  Color color = DiveZiz::IsInRange(colorList, +notifType) ? colorList[+notifType] : Color{0.5f, 0.5f, 0.5f};
  for (auto& part : {bgMessage, imageBackground})
    if (part) part->color = color;
  onClick(btnNotification, [this] { tap(); });
  if (everywhere) onClick(Ref<Button>(everywhere->get<Button>()), [this] { QCore_UIManager::CloseModal(this); });
}

void QNotification_ModalWin::tap() {
  if (onTapAction) guarded("a banner's action", [&] { onTapAction(activeTimeCounter); });
  QCore_UIManager::CloseModal(this);
}

void QNotification_ModalWin::onFrame() {
  activeTimeCounter -= theClock().realDelta();
  if (activeTimeCounter <= 0) QCore_UIManager::CloseModal(this);
}

void QNotification_ModalWin::tellOfBiggerShop() {
  Action openShop = [] {
    constexpr int all = 1;  // What the shop shows.
    QCore_UIManager::OpenWindow("QWPay_UIWin_BaseShops", {all}, {"QCurrencies_WalletMain_Hud"});
  };
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{.title = vocab("UI_hudNotification_13"),
                                   .message = vocab("UI_hudNotification_13_message"),
                                   .okAction = openShop,
                                   .okText = vocab("UI_WinSelvaneStore_0"),
                                   .cancelTxt = vocab("UI_NewItemButtonAction2")});
}
