// Looks, each time the player comes to the map, for what his stars have opened: skills, glyphs, epic stages. Each
// becomes a reward, once, and is told in a window of its own at the next calm moment. So is an event that a link
// brought.
#pragma once

#include "core/QData_Enum_Game.h"
#include "core/QData_Enum_Services.h"
#include "core/records/Int4.h"
#include "core/records/QVectorN.h"
#include "engine/object/Component.h"
#include "engine/type/Value.h"

class QNotificationAndAlert_Manager final : public Component {
 public:
  DESCRIBED(QNotificationAndAlert_Manager, Component)
  using Source = QData_Enum::RewardSource;

  // What the window of new things (QNotificationAndAlert_UINewItem_UIWin) needs to show one reward; nothing where the
  // game's data doesn't have it.
  static Args GetNotificationSkillParameters(int heroID, int skillID, Source source);
  static Args GetNotificationConsumableParameters(int consumableID, Source source);
  static Args GetNotificationEpicBattleParameters(int continentID, int scenarioID, Source source);
  static Args GetNotificationCurrenciesParameters(QData_Enum::CurrencyTypes currency, int amount, Source source,
                                                  const std::string& customTitle);

  // Tells of everything that is new, and opens it.
  static void CheckAll(int idContinent);

  // Tell without giving, a window for each, as often as they are asked: for the workshop's scene "news". Every skill of
  // every hero; glyphs that the player has the stars for; epic stages of a land that are open to him, which gives no
  // stage's place.
  static void CheckSkill();
  static void CheckGlyphes();
  static Int4 UnlockScenarioCombat(int idContinent);

  // The player has seen the event that was told: the next one may come.
  static void ConsommerWaitingEvent();

  void onCreated() override;
  void onDestroyed() override;
  void onFrame() override;

 private:
  static void giveSkills();
  static void giveGlyphs();
  static void giveEpicStages(int idContinent);
  static bool give(const Ptr<QVectorN>& reward, bool announced);

  void CheckEvent();

  int newEventId = -1;   // The event whose window waits or is open; none below 0.
  bool checked = false;  // For this visit of the map.
  int travelled = 0;     // Hears of the ferry.
};
