#include "save/PlayerRunSave_Data.h"

FIELDS(PlayerRun_SelvaneZVX_Data)
FIELDS(PlayerRunSave_Data, runCurrentID, runNbreStarted, runNbreFini, duviva, tagPackTampoUpay, transactionEncoursCache,
       avatar_id_List, devModIsActive, promoDemo_isPaye, dataProfilJeu, playerGameTimeTotal, KdoARecuperer,
       kdoDejaRecupere, userAcceptedShareDatas, (notificationData, onlyGeneral), (ofLaterVersions, unknownKeys))
FIELDS(PlayerRun3rdPartyInfos_Data, unityPlayerID)
