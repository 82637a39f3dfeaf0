// Heroes who go exploring: each is away for a while, and brings home a glyph or an epic stage. Both wait in a travel
// bag until the player is in that land and has a moment to look.
#pragma once

#include "core/records/Int4.h"
#include "engine/Event.h"
#include "engine/object/Component.h"
#include "engine/type/List.h"
#include "engine/ui/Button.h"

struct Data_Heros;
struct QExploration_HeroExplorationData;
struct QExploration_SacVoyageData;

class QExploration_Manager final : public Component {
 public:
  DESCRIBED(QExploration_Manager, Component)
  using Bag = Ptr<QExploration_SacVoyageData>;

  // Somebody came home because the time was up; because the player called.
  inline static Event<Bag> OnMissionEndedByTime, OnMissionEndedQuickly;

  static bool CanHeroExplore(int idHero);
  // The hero is away, and neither fights nor learns.
  static bool IsHeroExploring(int idHero);
  // False when the hero is out already.
  static bool SendHeroExploration(const Ptr<Data_Heros>& hero, int idContinent);
  // Seconds; below 0 when the hero is about to arrive.
  static float GetRemainingExploTime(int idHero);
  // Brings the hero home at once. The bag is the caller's to show where the player is in its land; elsewhere it waits.
  // None for a hero who is at home.
  static Bag FinirViteExploration(int idHero, int idContinent);

  // Brings him home without a find. False when he is there already.
  static bool RetrieveHeroFromExploration(int idHero);

  // A bag of his waits to be looked into; takes his first one out of the list, or none.
  static bool IsExplorationFinnished(int idHero);
  static Bag GetHeroSacDeVoyage(int idHero);

  // How much of this land was found, and what explorers can find today: more stars lead them farther. Each who is out
  // will bring something, too.
  struct Finds {
    int glyphs = 0, allGlyphs = 0, stages = 0, allStages = 0, near = 0, away = 0;
    bool left() const { return near > away; }
  };
  static Finds CheckExplorationPossible(int idContinent);

  // The phone tells when the next hero comes home.
  static void RemindOfReturn();

  void onFrame() override;

 private:
  static Bag ComputeRecompense(const QExploration_HeroExplorationData& exploration);
  static int UnlockGlyphe();
  static Int4 UnlockScenarioCombat(int idContinent);
  static void keep(const Bag& bag);
  void bringHome();
  void showBag();

  float sinceArrival = 0, calm = 0;  // Seconds on the map; and without anything in the way.
};
