// The client of the studio's account servers: who the player is for them, and how to reach them. Outlives scenes.
#pragma once

#include "account/QWorldConfig_Data.h"
#include "account/QWorldDeviceSession_Data.h"
#include "engine/object/Component.h"

class QworldServer_Manager final : public Component {
 public:
  DESCRIBED(QworldServer_Manager, Component)

  inline static Ref<QworldServer_Manager> instance;

  Ptr<QWorldConfig_Data> config = make<QWorldConfig_Data>();
  Ptr<QWorldDeviceSession_Data> qwDeviceSession;

  // Whether files on this device are enciphered. They are when there is no client to ask.
  static bool saveFilesCrypted() { return !instance || instance->config->saveFilesCrypted; }

  void onCreated() override { instance = this; }
};
