// The client of the studio's account servers: who the player is for them, and how to reach them. Outlives scenes.
#pragma once

#include "account/QWorldConfig_Data.h"
#include "account/QWorldDeviceSession_Data.h"
#include "account/QWorldUserInfos_Data.h"
#include "engine/object/Component.h"
#include "engine/type/Value.h"

class QworldServer_Manager final : public Component {
 public:
  DESCRIBED(QworldServer_Manager, Component)

  inline static Ref<QworldServer_Manager> instance;

  Ptr<QWorldConfig_Data> config = make<QWorldConfig_Data>();
  Ptr<QWorldUserInfos_Data> qwUserInfos;
  Ptr<QWorldDeviceSession_Data> qwDeviceSession;

  bool Verify_qwUserInfos() const { return qwUserInfos && qwUserInfos->isCorrect(); }

  // Whether files on this device are enciphered. They are when there is no client to ask.
  static bool saveFilesCrypted() { return !instance || instance->config->saveFilesCrypted; }

  // --- The windows of the account service: the last one of each that opened, or that the scene holds ---

  inline static Ref<Component> _winBravo, _winConnexion, _winCreationCompte, _winPassport, _winPresentationQW,
      _winReport, _winForgetPassword;

  static void OpenWinPassport();
  static void OpenWinZorariVoroz(bool launchSynchro);
  // With a text to begin with; the action runs when the player is done. One report at a time.
  static void OpenWinReport(const std::string& messagePreRempli, Action oncloseAction);

  static void Initialisation();

  void onCreated() override { instance = this; }
};
