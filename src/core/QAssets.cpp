#include "core/QAssets.h"

#include "account/Data_Country.h"
#include "core/Data_Dialogue.h"
#include "core/Data_Glyphe.h"
#include "core/Data_IA.h"
#include "core/Data_MaladieGem.h"
#include "core/Data_RegionCombat.h"
#include "core/Data_ScenarioCombat.h"
#include "core/Data_Warrior.h"
#include "core/QData_Continent.h"
#include "core/QData_Diapo.h"
#include "core/QData_PubMissionTavrin.h"
#include "core/QData_VoiceDiapo.h"
#include "heroes/Data_Heros.h"
#include "shell/QNotificationPopUp_Data.h"
#include "shop/PackPaiement.h"
#include "shop/Zorarivoroz_ShopData.h"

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
