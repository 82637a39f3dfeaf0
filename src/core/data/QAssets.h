// The assets that hold the game's static data, each found by its key. Those with a `read` are made from the files of
// assets/data that people write; the others are such a file themselves.
#pragma once

#include "core/records/QData_ExplorationEvo.h"
#include "engine/object/Template.h"
#include "engine/sound/Clip.h"
#include "engine/type/Record.h"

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
struct QData_Aptitude;
struct QData_Continent;
struct QData_Diapo;
struct QData_PubMissionTavrin;
struct QData_VoiceDiapo;
struct QNotificationPopUp_Data;
struct Zorarivoroz_ShopData;

struct QAsset_ListHero {
  DESCRIBED(QAsset_ListHero)
  List<Ptr<Data_Heros>> bdHeros;
  static Ptr<QAsset_ListHero> read(const std::string& key);
};
struct QAsset_ListSkill {
  DESCRIBED(QAsset_ListSkill)
  List<Ptr<Data_Skill>> bdSkills;
  static Ptr<QAsset_ListSkill> read(const std::string& key);
};
// All enemies, or one: each has a key of its own too.
struct QAsset_ListWarriors {
  DESCRIBED(QAsset_ListWarriors)
  List<Ptr<Data_Warrior>> bdWarriors;
  static Ptr<QAsset_ListWarriors> read(const std::string& key);
};
struct QAsset_ListIA {
  DESCRIBED(QAsset_ListIA)
  List<Ptr<Data_IA>> bdIAs;
  static Ptr<QAsset_ListIA> read(const std::string& key);
};
struct QAsset_ListGlyphe {
  DESCRIBED(QAsset_ListGlyphe)
  List<Ptr<Data_Glyphe>> bdGlyphes;
  static Ptr<QAsset_ListGlyphe> read(const std::string& key);
};
struct QAsset_ListScenarioCombat {
  DESCRIBED(QAsset_ListScenarioCombat)
  int idContinent = 0;
  List<Ptr<Data_ScenarioCombat>> bdScenarioCombat;
  static Ptr<QAsset_ListScenarioCombat> read(const std::string& key);
};
struct QAsset_ListRegionCombat {
  DESCRIBED(QAsset_ListRegionCombat)
  List<Ptr<Data_RegionCombat>> bdRegionCombat;
  static Ptr<QAsset_ListRegionCombat> read(const std::string& key);
};
struct QAsset_ListContinent {
  DESCRIBED(QAsset_ListContinent)
  List<Ptr<QData_Continent>> bdContinent;
  static Ptr<QAsset_ListContinent> read(const std::string& key);
};
struct QAsset_ListDiapo {
  DESCRIBED(QAsset_ListDiapo)
  List<Ptr<QData_Diapo>> bdDiapos;
  static Ptr<QAsset_ListDiapo> read(const std::string& key);
};
struct QAsset_ListVoiceDiapo {
  DESCRIBED(QAsset_ListVoiceDiapo)
  List<Ptr<QData_VoiceDiapo>> bdVoiceDiapos;
  static Ptr<QAsset_ListVoiceDiapo> read(const std::string& key);
};
struct QAsset_BbDialog {
  DESCRIBED(QAsset_BbDialog)
  List<Ptr<Data_Dialogue>> bd_dialogs;
  static Ptr<QAsset_BbDialog> read(const std::string& key);
};
struct QAsset_ListAptitude {
  DESCRIBED(QAsset_ListAptitude)
  List<Ptr<QData_Aptitude>> bdAptitudes;
  static Ptr<QAsset_ListAptitude> read(const std::string& key);
};
struct QAsset_ListMaladiesGemme {
  DESCRIBED(QAsset_ListMaladiesGemme)
  List<Ptr<Data_MaladieGem>> BdMaladies;
  static Ptr<QAsset_ListMaladiesGemme> read(const std::string& key);
};
struct QAsset_ListPubMissionTavrincs {
  DESCRIBED(QAsset_ListPubMissionTavrincs)
  List<Ptr<QData_PubMissionTavrin>> bdMissionTavrin;
};
struct QAsset_DataBoutique {
  DESCRIBED(QAsset_DataBoutique)
  Ptr<Zorarivoroz_ShopData> shopData;
  static Ptr<QAsset_DataBoutique> read(const std::string& key);
};
struct QAsset_ExplorationEvo {
  DESCRIBED(QAsset_ExplorationEvo)
  Ptr<QData_ExplorationEvo> dataExplorationEvo = make<QData_ExplorationEvo>();
  static Ptr<QAsset_ExplorationEvo> read(const std::string& key);
};
struct QAsset_SFXList {
  DESCRIBED(QAsset_SFXList)
  int soundTipe = 0;
  List<Clip> sfxList;
  static Ptr<QAsset_SFXList> read(const std::string& key);
};
// The looks of one effect; the first is used.
struct QAsset_FXList {
  DESCRIBED(QAsset_FXList)
  bool magicList = false;
  List<Template> fxList;
  static Ptr<QAsset_FXList> read(const std::string& key);
};
struct QAsset_Country {
  DESCRIBED(QAsset_Country)
  List<Ptr<Data_Country>> listCountries;
  static Ptr<QAsset_Country> read(const std::string& key);
};
struct QNotificationPopUp_Asset {
  DESCRIBED(QNotificationPopUp_Asset)
  List<Ptr<QNotificationPopUp_Data>> listNotif;
  static Ptr<QNotificationPopUp_Asset> read(const std::string& key);
};
