#include "core/records/QData_StatsGame.h"

#include "engine/Clock.h"

#include "engine/type/Plane.h"

FIELDS(QData_StatsGame, id, textData, dataSystem, argent, prix, duviva, prixDuviva, score, scoreMultiplier, level,
       levelUnlock, isUnlock, exp, expMultiplier, expNext, expNextEvo, statsval, statsPercent, chance, elemental,
       resurect, statsEvo, statsEvoParam, statsExp, statsExpNext, statsExpNextParam, statsLevel, iconFace, uiVisage,
       wikiStatsImage, image, imageDetailsNiv1, imageDetailsNiv2, imageDetailsNiv3, imageDetailsNiv4, imageDetailsNiv5,
       imageWiki, animation, noActiveGameplay, duree, chrono, frequence, chronoFreq, fini, hitCancel_skill,
       hitCancel_bouffe, hitCancelMax, maladieGiven, maladieCured, aptitudeGiven, atbActive, atbValue, atbSpeed,
       atbPauseChrono, visiblehudVostra, unlockByAchat, linkYoutube, linkYoutube_En, idDiapo, lastDatePatched,
       lastPatchVersion, StatsEvoSaved)
FIELDS(QData_Aptitude, idleActive, noCumulable)
FIELDS(QData_Item, offensiveItem, targetAll, swapHeroes, strikerInvoked)

using QData_Enum::StatsValName;

void QData_StatsGame::StatsLimit() {
  for (auto stat : {StatsValName::HP, StatsValName::MP, StatsValName::Stamina})
    if (statsval.has(+stat + 1)) statsval[+stat] = std::min(std::max(statsval[+stat], 0), statsval[+stat + 1]);
}

bool QData_StatsGame::UpdateAtb(float speed) {
  float frame = theClock().delta();
  if (atbPauseChrono > 0) atbPauseChrono -= frame;
  if (!atbActive || atbPauseChrono > 0) return false;
  if (atbValue < 100) atbValue += frame * atbSpeed * speed;
  atbValue = std::min(atbValue, 100.f);
  return atbValue == 100;
}

void QData_Aptitude::Initialize() {
  chrono = duree;
  chronoFreq = frequence;
}

bool QData_Aptitude::Update() {
  if (fini) return false;
  float frame = theClock().delta();
  if (duree > 0) fini = (chrono -= frame) <= 0;
  if (frequence <= 0 || (chronoFreq -= frame) > 0) return false;
  chronoFreq = frequence;
  return true;
}
