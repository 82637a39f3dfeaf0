// The shop, its payments and the daily rewards' window.
#pragma once

#include "engine/type/Enum.h"

namespace QWorld_Enum {

ENUM(CurrencyCode, USD, EUR, XAF, XOF, GHS, KES, ETB, CDF)

ENUM(UPayMoyenPaiement, aucun, googlepay, applepay)

ENUM(CategoryMoyenPaiement, aucun, mobile, web, ussd, bank, otp)

ENUM(QwPayTagUx, aucun, BoutiqueNormale, Promo)

ENUM(syncMagasinPhase, mg00_No_Operation, mg01_CreateBoutikBackup, mg02_UPaySyncPrice, mg03_vide,
     mg04_SyncBoutikBackup_Success, mg05_SyncBoutikQW_Start, mg06_SyncBoutikQW_Wait, mg07_AutoSwapBoutiqueActive,
     mg08_FIN_SyncMagasin, mg09_SyncMagasinErreur, mg10_UPayCreateController_Start, mg11_UPayCreateController_Wait)

ENUM(errorSyncMagsinPhase, er00_No_Error, er01_ManageError, er02_WaitAutoRetry, er03_PopUpErreur_Launch,
     er04_PopUpErreur_Wait, er05_ErreurNotFixed)

ENUM(winShopPhase, wshop00_Disable, wshop01_MagasinSync_Launch, wshop02_MagasinSync_Wait, wshop03_WinAnimOpening,
     wshop04_ShopRunning, wshop05_CloseShop, wshop08_ErrorMagasinNonDispo_Lauch, wshop09_ErrorMagasinNonDispo_Wait)

ENUM(transactionStatut, aucun, init, canceled, failed, pending, paid, EnVerification)

ENUM(statutPaiementTelcos, pending, paid, refused, error, failed, soldeInsuffisant)

ENUM(paiementPhase, kp00_NoPaimentRunning, kp01_StorePay_Start, kp02_StorePay_Wait, kp03_StorePay_Error,
     kp05_Ussd_waitCompleteCommande, kp06_Ussd_GetTransactionID_Start, kp07_Ussd_GetTransactionID_Wait,
     kp08_Ussd_LaunchPaymentOnServer_Start, kp09_Ussd_LaunchPaymentOnServer_Wait, kp10_Ussd_WaitRecheckPaiement,
     kp11_Ussd_CheckPaiement_Start, kp12_Ussd_CheckPaiement_Wait, kp13_UssdWinErreurPaiement_Start,
     kp14_UssdWinErreurPaiement_Wait, kp15_UssdCRMWin_Start, kp16_UssdCRMWin_Wait, kp17_ErrorpaiementFinal,
     kp20_PaimentSuccess)

ENUM(errorStatePaiementUSSD, erp00_No_Error, erp01_ManageError, erp02_WaitAutoRetry, erp03_PopUpErreurInternet_Open,
     erp04_PopUpErreurInternet_Wait, erp05_PopUpErreurINIT_Open, erp06_PopUpErreurINIT_Wait)

ENUM(winPayGeneralPhase, wPay00_Desable, wPay01_Waiting, wPay02_chooseMoyenPaiement_running, wPay03_CommandUSSD_running,
     wPay04_CommandUSSDConfirmation_running, wPay10_paiement_Start, wPay11_paiement_waiting,
     wPay13_paiementPending_running, wPay14_paiementVerify_running, wPay15_paiementNotfound_running,
     wPay16_paiement_ending)

ENUM(waitingCompType, aucun, composerUssd, verification, attente)

ENUM(dailyReward_Win_State, wdr00_Disable, wdr01_WinIntro_Start, wdr02_WinIntro_Waiting, wdr03_calendrierInit_Start,
     wdr04_calendrierInit_Wait, wdr05_WaitingPlayerAction, wdr06_Ending)

}  // namespace QWorld_Enum
