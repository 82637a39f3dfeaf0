// Rewards, gifts, the account and what servers publish.
#pragma once

#include "engine/type/Enum.h"

namespace QData_Enum {

ENUM(RewardType, Aucun, Currency, Consumable, Collectable, EnnemyCard, Selvaneite, Legacy, Stage)

ENUM(RewardSource, AucuneSource, AchatBoutique, AchatPromoPopUp, AnnoncesTavrin, PartageRSTavrin, CombatStory,
     CombatSideQuest, SuccesInGame, AchatRecovery)

ENUM(DailyRewardState, None, JourLambda, JOURRate, JourRewardDispo, JourPrisOK)

ENUM(SlotMois, none, A, B)

ENUM(DailyRewardMois, none, Janvier, Fevrier, Mars, Avril, Mai, Juin, Juillet, Aout, Septembre, Octobre, Novembre,
     Decembre)

ENUM(KDOStatu, rien, a_envoyer, envoye, recu, lu, recupere)

ENUM(KDOPhase, k00_Disabled, k01_SyncKdoServer_Start, k02_SyncKdoServer_Wait, k03_SyncKdo_Sucess, k04_SyncKdo_Error)

ENUM(TipeMissioinTavrin, Aucun, Vue_Youtube, Like_Page_Tavrin, PartagePubliRS, PageWeb)

ENUM(TypeRemote, none, economie, drellStore, drellBet, community, qwServerConfig, pubConfig, leaderboard,
     BoutiqueBackup, MetaDataBase, DailyRewards)

ENUM(TypePackGain, None, AP, Perso, Glyph, Energie, Skill, EnergieMax)

ENUM(Currency, XAF, USD)

ENUM(TipeConnction, Email, Facebook, Gmail, Twitter, Apple)

ENUM(TipeInscription, Email, Facebook, Gmail, Twitter)

ENUM(ServiceTag, aucun, vkmjwwqvglogwwqgwqtgp, responsabledrelljeumobile, tavrinharbeckleguide, shareholders,
     selvanezvxmobilepremium)

ENUM(typeClasse, Aucun, Normal, Super, Rare, Legendaire)

}  // namespace QData_Enum
