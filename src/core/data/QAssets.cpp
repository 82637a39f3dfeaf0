#include "core/data/QAssets.h"

#include "core/records/Data_Country.h"
#include "core/records/Data_Dialogue.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_MaladieGem.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "core/records/PackPaiement.h"
#include "core/records/QData_Continent.h"
#include "core/records/QData_Diapo.h"
#include "core/records/QData_PubMissionTavrin.h"
#include "core/records/QData_VoiceDiapo.h"
#include "core/records/QNotificationPopUp_Data.h"
#include "core/records/Zorarivoroz_ShopData.h"

FIELDS(QAsset_ListHero, bdHeros)
FIELDS(QAsset_ListSkill, bdSkills)
FIELDS(QAsset_ListWarriors, bdWarriors)
FIELDS(QAsset_ListIA, bdIAs)
FIELDS(QAsset_ListGlyphe, bdGlyphes)
FIELDS(QAsset_ListScenarioCombat, idContinent, bdScenarioCombat)
FIELDS(QAsset_ListRegionCombat, bdRegionCombat)
FIELDS(QAsset_ListContinent, bdContinent)
FIELDS(QAsset_ListDiapo, bdDiapos)
FIELDS(QAsset_ListVoiceDiapo, bdVoiceDiapos)
FIELDS(QAsset_BbDialog, bd_dialogs)
FIELDS(QAsset_ListAptitude, bdAptitudes)
FIELDS(QAsset_ListMaladiesGemme, BdMaladies)
FIELDS(QAsset_ListPubMissionTavrincs, bdMissionTavrin)
FIELDS(QAsset_DataBoutique, shopData)
FIELDS(QAsset_ExplorationEvo, dataExplorationEvo)
FIELDS(QAsset_SFXList, soundTipe, sfxList)
FIELDS(QAsset_FXList, magicList, fxList)
FIELDS(QAsset_Country, listCountries)
FIELDS(QNotificationPopUp_Asset, listNotif)
