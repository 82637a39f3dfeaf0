// The game's static data, by what it is. Each getter gives a copy, or the record that all share when `original` is set:
// that one is read only. What is not there is none. The data on the device is there when the call returns.
#pragma once

#include "core/QData_Enum_Game.h"
#include "engine/object/Template.h"
#include "engine/sound/Clip.h"
#include "engine/task/Task.h"

struct Data_Country;
struct Data_Dialogue;
struct Data_Glyphe;
struct Data_Heros;
struct Data_IA;
struct Data_MaladieGem;
struct Data_RegionCombat;
struct Data_ScenarioCombat;
struct Data_Skill;
struct Data_Warrior;
struct QAsset_CollisionMatrice;
struct QData_Aptitude;
struct QData_Continent;
struct QData_Diapo;
struct QData_ExplorationEvo;
struct QData_PubMissionTavrin;
struct QData_VoiceDiapo;
struct QNotificationPopUp_Data;
struct Zorarivoroz_ShopData;

namespace DiveZiz {

// `forced` also finds placeholders, whose ids are below 0.
Task<Ptr<Data_Heros>> GetHeros(int id, bool original, bool forced = false);
Task<List<Ptr<Data_Heros>>> GetAllHeroes(bool original);
Task<Ptr<Data_Skill>> GetSkill(int id, bool original);
Task<List<Ptr<Data_Skill>>> GetAllSkills(bool original);
Task<Ptr<QData_Aptitude>> GetAptitude(int id, bool original);

Task<Ptr<Data_Warrior>> GetWarrior(int id, bool original);
Task<List<Ptr<Data_Warrior>>> GetAllWarriors(bool original);
Task<Ptr<Data_IA>> GetIA(int id, bool original);
Task<List<Ptr<Data_IA>>> GetAllIA(bool original);

Task<Ptr<Data_ScenarioCombat>> GetScenarioCombat(int id, int idContinent, bool original);
Task<List<Ptr<Data_ScenarioCombat>>> GetScenarioCombats(int idContinent, bool original);
Task<Ptr<Data_RegionCombat>> GetRegionCombat(int id, bool original);
Task<Ptr<QData_Continent>> GetContinent(int continentID, bool original);
Task<List<Ptr<QData_Continent>>> GetAllContinent(bool original);
Task<Ptr<QData_ExplorationEvo>> GetAPTimeExplorationsEvo(bool original);

Task<Ptr<Data_Glyphe>> GetGlyphe(int id, bool original);
Task<List<Ptr<Data_Glyphe>>> GetGlyphes(bool original);
// Those with these ids, in the order of the data.
Task<List<Ptr<Data_Glyphe>>> GetGlyphes(List<int> listId, bool original);
Task<Ptr<Data_MaladieGem>> GetMaladieGem(int idMaladieGemme, bool original);

Task<Ptr<QData_Diapo>> GetDiapositive(int id, bool original);
Task<List<Ptr<QData_Diapo>>> GetDiapositives(bool original);
// An empty record when nobody speaks there.
Task<Ptr<QData_VoiceDiapo>> GetVoiceDiapositives(int id, int vk, bool original);
Task<Ptr<Data_Dialogue>> GetDialog(int id, bool original);

Task<List<Ptr<QData_PubMissionTavrin>>> GetAllMissionTavrin(bool original);
// With its texts in the player's language.
Task<Ptr<QNotificationPopUp_Data>> GetNotif(int id, int scope, bool original);
Task<List<Ptr<QNotificationPopUp_Data>>> GetAllNotif();
Task<List<Ptr<Data_Country>>> GetAllCountry();

// No data file holds quests or items: always none.
inline Ptr<struct Data_Quete> GetQuete(int, bool) { return nullptr; }
inline Ptr<struct Data_Item> GetItem(int, bool) { return nullptr; }

// Never none.
Task<Ptr<Zorarivoroz_ShopData>> GetShopData(bool original);

// A list of its own each time.
Task<List<Clip>> GetSFXList(int tipe, bool original = false);
// The sounds of each kind (QData_Enum::SoundTipe), once CreaBD has read them.
inline std::map<int, List<Clip>> bdSFX;
Task<> CreaBD();

Task<Template> GetCombatFX(int id, bool original = true);
Task<Ptr<QAsset_CollisionMatrice>> GetCombatCollisionMatrice();

// Gives every stage of the open continents a record of the player's progress, where there is none yet.
Task<> CreateDataEvoMission();

}  // namespace DiveZiz
