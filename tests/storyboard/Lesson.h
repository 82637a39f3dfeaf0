// Pages of a test's own, as if they stood in the data of a scene.
#pragma once

#include "Testing.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/QStoryboarding_RolePage.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

struct Lesson : testing::Test {
  using Director = QStoryboarding_RoleRealisateur;
  using Scene = QData_Enum::SceneLoad;
  using Page = Ptr<QStoryboarding_RolePage>;

  Lesson();

  static Ptr<QStoryboarding_RoleCommand> command(QData_Enum::TipeCommande code, float x = 0, float y = 0);
  // One that says something in the language of keys.
  static Ptr<QStoryboarding_RoleCommand> message(float seconds);
  static Ptr<QVectorN> neverPlayed();
  static Page page(const std::string& name, std::vector<Ptr<QStoryboarding_RoleCommand>> commands,
                   std::vector<Ptr<QVectorN>> when = {neverPlayed()});

  // The scene has come, with these pages.
  void arrive(Scene scene, std::vector<Page> pages);
  static int played(const std::string& page) { return Director::NombrePlayed(page); }
};
