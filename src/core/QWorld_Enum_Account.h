// The player's account: sessions, sign-in, errors and the account windows.
#pragma once

#include "engine/type/Enum.h"

namespace QWorld_Enum {

ENUM(baseURLMode, serveurProduction, serveurTestLocalStudio, ServeurTestOnline)

ENUM(OStype, aucun, android, ios, macos, windows, linux, web, autre)

ENUM(syncSessionPhase, f0_EnAttenteSync, f1_CreerQwUserGhost_Start, f2_CreerQwUserGhost_Run, f3_SyncQwUser_Start,
     f4_SyncQwUser_Run, f5_CreateProfileService_Start, f6_CreateProfileService_Run, f7_SyncProfileService_Start,
     f8_SyncProfileService_Run, f9_CreateDeviceSession_Start, f10_CreateDeviceSession_Run, f11_SyncDeviceSession_Start,
     f12_SyncDeviceSession_Run, f13_SyncServerQW_End, f14_ServerDown)

ENUM(errorConnexionPhase, f0_NoErrorConnexion, f1_TryAutoRepair, f2_AutoRepairCooldown, f3_AutoRepair,
     f4_LaunchWinError, f5_WaitingWinErrorChoice)

ENUM(errorAuthPhase, f0_NoErrorAuthentification, f1_checkSiUserEstGhost, f2_EffacerGhostActuel, f3_CreerNewGhost,
     f4_AfficherWinErreur, f5_CreerNewDeviceSession, f6_CreerNewProfileSession, f7_MAxErreurAuthAtteint)

ENUM(tipeErreurAuthQW, uuiDInconnu, authTokenInconnu, uidProfileServiceInconnu, uidDeviceSessionInconnu, erreurInconnue,
     erreurServeur500)

ENUM(statutUxCreaCompte, s0_No_Operation, s1_LaunchRequest, s2_WaitingRequestResult, s3_Success_NewUser,
     s4_Success_AncienQWPremierLogin, s5_Success_OpenProfil, s6_Error_Connexion, s7_Error_Auth, s8_Error_BadPassWord,
     s9_Error_PseudoDejaPris, s10_CompteExistePas)

ENUM(statutUxReportAndForgetPwdError, s0_No_Operation, s1_LaunchRequest, s2_WaitingRequestResult, s3_Success,
     s4_Error_Connexion, s5_Error_Inconnue)

ENUM(statutUxUserInfosUpdate, s0_No_Operation, s1_WaitingRequestResult, s2_Success_InfosUpdted, s3_Error_Connexion,
     s4_Error_Auth, s5_Error_PseudoDejaPris, s6_Error_TelephoneDejaPris)

ENUM(statutUxUserRSUpdate, d0_No_Operation, d1_WaitingRequestResult, d2_Success_InfosUpdted, d3_Error_Connexion,
     d4_Error_Auth, d5_Error_RSDejaPris, d6_Error_OnlyWayIn)

ENUM(qw_HudState, s0_Desable, s1_Synchro_Start, s2_Synchro_WaitingResult, s3_Synchro_End, s4_NoOperation, s5_Waiting,
     s6_RunOperation, s7_WaitingOperationResult, s8_Ending)

ENUM(qw_ProfilHudState, s00_Desable, s0_Synchro_Start, s1_Synchro_WaitingResult, s2_Synchro_End, s3_NoOperation,
     s4_Waiting, s5_UpdateUserInfos_Run, s6_UpdateUserInfos_WaitingResult, s7_LogOut_Start, s8_LogOut_WaitingResult,
     s9_SyncOrDesyncRs_Start, s10_SyncOrDesyncRs_WaitingResult, s12_Ending)

ENUM(qw_InscriptionType, Aucun, Email, Facebook, Google, Twitter, Apple)

ENUM(qwRSTipeOperation, aucune, creationCompte, connexion, Synchro, DeSynchro)

ENUM(modeRequeteCreaUX, aucun, email, rsnetwork)

ENUM(RS_SyncOperation, sync, desync)

}  // namespace QWorld_Enum
