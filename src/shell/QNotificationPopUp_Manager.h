// Shows the game's pop-ups, one at a time: information, questions, alerts. Most come from the catalogue of
// assets/data/dialogs.json. One that is asked for while another is on screen waits for its turn. An alert that is asked
// for again and again gives way to stronger ones. Outlives scenes.
#pragma once

#include "core/QData_Enum_Screens.h"
#include "core/records/QNotificationPopUp_Data.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/type/Value.h"

class QNotificationPopUp_Manager final : public Component {
 public:
  DESCRIBED(QNotificationPopUp_Manager, Component)

  inline static Ref<QNotificationPopUp_Manager> instance;

  struct NotifPileConf {
    Ptr<QNotificationPopUp_Data> notifData;
    Action okAction, cancelAction;
    bool canReport = false;  // With a button that opens the report window, which begins with the text below.
    std::string messageError;
  };

  static Task<> ShowNotif(QData_Enum::notificationName notifName, Action OkAction = nullptr,
                          Action cancelAction = nullptr, bool withReportBtn = false, std::string messageError = "");
  static Task<> ShowNotif(int idNotif, Action OkAction = nullptr, Action cancelAction = nullptr,
                          bool withReportBtn = false, std::string messageError = "");
  // A given record. One that stands in no catalogue is dropped while another is on screen.
  static void ShowNotif(const Ptr<QNotificationPopUp_Data>& maNotif, Action OkAction, Action cancelAction,
                        bool withReportBtn = false, const std::string& messageError = "");
  static void ShowCustomNotif(QData_Enum::TypeNotificationDialog typeNotif, const std::string& title,
                              const std::string& message, QData_Enum::notifTipeButtons okbtnText,
                              QData_Enum::notifTipeButtons cancelbtnText, Action OkAction,
                              Action cancelAction = nullptr, bool withReportBtn = false, const Picture& avatar = {});
  // One of the catalogue waits for its turn, and doesn't grow stronger by it.
  static Task<> AddNotifToPile(int maNotifId, Action okAction = nullptr, Action cancelAction = nullptr,
                               bool canReport = false);
  // Takes the one on screen away.
  static void CloseNotif();
  // The phone's back key: "no" to the one on screen, or "OK" where there is nothing to refuse. False when there is
  // none.
  static bool GoBack();

  const std::optional<NotifPileConf>& CurrentNotif() const { return currentNotif; }

  static void AutoCreation();

  void onCreated() override;
  void onFrame() override;

 private:
  static Task<> showFromCatalogue(int id, std::string unknown, NotifPileConf request);
  void show(const NotifPileConf& request);
  void AddNotifToPile(const NotifPileConf& request);

  Template _uiPopUP_Notif_Prefabs;
  Ref<Object> NotifParent;
  Ref<Object> _uiPopUP_Notif;  // On screen.
  std::deque<NotifPileConf> pileNotification;
  std::optional<NotifPileConf> currentNotif, previousNotif;
  int currentnotifGroupName = 0;  // The id that was asked for last.
  int degreActuel = 1;            // How far that one has gone, up to 3.
};
