// Tells the push service who plays and what he has reached, so that the studio can write to the right players. Only
// with the player's consent. Outlives scenes.
#pragma once

#include "core/QData_Enum_Analytics.h"
#include "engine/object/Component.h"

class QCloud_Messaging_Manager final : public Component {
 public:
  DESCRIBED(QCloud_Messaging_Manager, Component)

  inline static Ref<QCloud_Messaging_Manager> instance;

  static bool isMessagingInitialised();
  static Task<> IniMessagingExternal();

  // What is true of the player: "oui" or "non". Nothing without a key.
  static void SendTag(const std::string& key, const std::string& value);
  static void SendTag(const std::string& key, bool value) { SendTag(key, Oui_Non(value)); }
  static void RemoveTag(const std::string& key);
  static std::string Oui_Non(bool value) { return value ? "oui" : "non"; }
  // The key of a milestone; most events have none.
  static std::string AnalyticTagToString(QData_Enum::AnalyticEvent event);
  // All milestones anew, from the saved game.
  static void SetOneTagNow();

  void onCreated() override { instance = this; }
  void onStart() override;
  void onDestroyed() override;

 private:
  Task<> InitializeMessaging();
  void OnSceneChange();

  bool begun = false, trying = false, initialised = false, isLog = false;
  std::string logAccount, email;
  int listening = 0;
};
