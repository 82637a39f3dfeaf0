// Windows, messages and notices.
#pragma once

#include "engine/type/Enum.h"

namespace QData_Enum {

ENUM(Direction4, NoDirection, Up, Right, Down, Left, Vertical, Horizontal)

ENUM(UIAutoShowSequenceType, Aucun, PlayerFidelity, SpecialAchievement, ServerRewardsAndMissions, UserCollectWin,
     Opportunities, GameReviewAndAccount)

// The catalogue of dialogs.
ENUM(notificationName, aucun, infos_Feature, infos_NewEvent, confirm_newGame, confirm_conflitDeSauvegarde,
     confirm_deconnexion_degre1, confirm_deconnexion_degre2, confirm_deconnexion_degre3, confirm_GoTo_TitleScreen,
     confirm_GoTo_Worldmap, confirm_autorisationAppareilPhoto, confirm_autorisationNotif, alert_connexionQw_degre1,
     alert_connexionQw_degre2, alert_connexionQw_degre3, alert_internet_degre1, alert_internet_degre2,
     alert_internet_degre3, alert_Paiement, alert_soldeInsuffissant, alert_achats_Indisponible,
     alert_achat_existant_En_attente, alert_produit_indisponible, alert_achat_annule, alert_paiement_refuse,
     alert_signature_Invalid, alert_transaction_en_double, alert_paiement_error_Inconnu, alert_connexionError_inconnue,
     confirm_SauvegardeLocale_choisi, confirm_Sauvegardeonline_choisi, confirm_RecommandeSave_choisi,
     erreurAuth_uuIDQwUserInconnu, erreurAuth_authTokenPB, erreurAuth_uidProfileServicePB, erreurAuth_Inconnue,
     interBlocageDevice, erreurConnexionGoogle, erreurRsDejaPris, erreurpseudoleaderboard, erreurConnexionApple,
     infos_QuitGame, desynchroRs, erreurConnexionFacebook, paiementErreur_INIT, paiementErreur_SoldePB,
     paiementErreur_refused, paiementErreur_failed, paiementErreur_Inconnue)

ENUM(TypeNotificationDialog, Information, Warning, Success, Error, confirmation)

ENUM(notifTipeButtons, aucun, Accepter, Refuser, Annuler, Oui, Non, Ok, Suivant, Reessayer, Autoriser, Pas_maintenant,
     Valider, Confirmer, Continuer, StayConnecter, SeDeConnecterEtRedemarrer, EnvoyerPlainte)

// The short banners.
ENUM(TypeNotif, ZorariVoroz_ConnectionOK, Wiki_NouvelleFicheHistoire, Wiki_NouveauTutoriel, Wiki_NouvelleFicheHero,
     Wiki_NouvelleFicheEnnemi, Info_ConnectionKO, Info_FaireEvoluerHero, Info_AcheterAP, Info_ScreenshotEnregistre,
     Info_ScreenshotCombat, Info_AugmenterNbAttaque, Info_TraitementPaiement, Info_BoutiqueLevelUp, Info_NewAnnonces,
     Info_NewMissions, Info_TipShare, Qw_UpdateSuccess, Qw_UpdateError, Qw_ReportSuccess, Qw_ReportError,
     qw_ForgetPasswordSuccess, qw_ForgetPasswordError, onlineSave_Error, qwPay_listPackEmpty,
     qwPay_BoutiqueIndisponible, qwPay_TransactionNonTermine, qwWorld_Kdo, qw_SynchroError, QwSyncRs, Dr_InitFailed,
     Dr_FraudeDetected)

ENUM(TypeIconNotif, Succes, Infos, Warning, Error)

ENUM(TipeMsgSystem, Infos, Oops, Hourra)

ENUM(TypeInformation, Aucun, Cooking, Leaderboard, messageSytem)

ENUM(TypePopUpPersonaliser, PopUp_PasAssezAp, PopUp_NouveauContinent, PopUp_AnnulerExploration, PopUp_MissionResussie,
     PopUp_ConfirmerAllerMission, PopUp_PasAssezEtoileVostras, PopUp_HeroBloquer, PopUp_HeroDebloquer, PopUp_MAJReussi)

ENUM(ressourceFilter, None, AP, Energy)

ENUM(SlotStats, Aucun, HP, Force, Defense, ComboLv)

ENUM(WikiType, histoire, tutoriel, heros, enemis)

ENUM(etatHeartHpSFX, idle, utilise, recharge)

}  // namespace QData_Enum
