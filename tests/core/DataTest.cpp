#include "Testing.h"
#include <iostream>
#include "account/Data_Country.h"
#include "core/Data_Glyphe.h"
#include "core/Data_IA.h"
#include "core/Data_MaladieGem.h"
#include "core/Data_RegionCombat.h"
#include "core/Data_ScenarioCombat.h"
#include "core/Data_Warrior.h"
#include "core/DiveZiz_Assets.h"
#include "core/DiveZiz_Data.h"
#include "core/QData_Continent.h"
#include "core/QData_Diapo.h"
#include "core/QTrad_Manager.h"
#include "heroes/Data_Heros.h"

TEST(Data, A) {
  for (auto& h : DiveZiz::GetAllHeroes(false).result()) std::cout << toJson(*h, Form::Local).substr(0, 600) << "\n";
  std::cout << DiveZiz::GetAllSkills(false).result().size() << "\n";
  std::cout << toJson(*DiveZiz::GetSkill(4, false).result(), Form::Local) << "\n";
  std::cout << toJson(*DiveZiz::GetWarrior(21, false).result(), Form::Local) << "\n";
  std::cout << toJson(*DiveZiz::GetIA(21, false).result(), Form::Local) << "\n";
  std::cout << toJson(*DiveZiz::GetScenarioCombat(39, 1, false).result(), Form::Local) << "\n";
  std::cout << toJson(*DiveZiz::GetRegionCombat(5, false).result(), Form::Local) << "\n";
  std::cout << toJson(*DiveZiz::GetGlyphe(14, false).result(), Form::Local) << "\n";
  std::cout << toJson(*DiveZiz::GetDiapositive(11, false).result(), Form::General) << "\n";
  std::cout << DiveZiz::GetAllCountry().result().size() << "\n";
}
