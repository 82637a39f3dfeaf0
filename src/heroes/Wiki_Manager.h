// What the encyclopaedia holds: the heroes in sight, the foes that were met, the slideshows that were seen. Made from
// the player's game each time, so it keeps nothing on the disk.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/List.h"
#include "engine/type/Ptr.h"

struct Data_Heros;
struct Data_Warrior;
struct QData_Diapo;

class Wiki_Manager {
 public:
  // How many are new since the last look, and all of them.
  template <class T>
  using News = std::pair<int, List<Ptr<T>>>;

  static void Initialise();
  static Task<News<Data_Heros>> GetHeroes();
  static Task<News<Data_Warrior>> GetEnemis();
  static Task<News<QData_Diapo>> GetStoryDiapos();
  static Task<News<QData_Diapo>> GetTutoDiapos();
  static void Reset();

 private:
  static Task<> SyncHeroes();
  static Task<> SyncEnemies();
  static Task<> SyncDiapos();
  static Task<News<QData_Diapo>> diapos(int kind);

  inline static List<Ptr<Data_Heros>> _data_Heroes;
  inline static List<Ptr<Data_Warrior>> _data_Warriors;
  inline static List<Ptr<QData_Diapo>> _data_diapos;
};
