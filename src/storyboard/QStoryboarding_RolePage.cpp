#include "storyboard/QStoryboarding_RolePage.h"

FIELDS(QStoryboarding_RolePage, _id, _roleUID, _name, _declencheur, _delaiReplay, _playOnlyOnceInScene,
       _nePasSupprimerEffetsStatiques, _forcerExecutionToutesCommandes, _forcerMaskOnWorldMapFirstTime, _condition,
       _persistentCondition, _commands, _combatPasiveEffects, _puzzlePasiveEffects, _parentID)
FIELDS(QStoryboarding_RoleListePage, _labelName, _rolePages, _conditionChargement, _executerTousLesXcombats)
FIELDS(QStoryboarding_AssetDB, ListePagesBD)

bool QStoryboarding_RolePage::operator==(const QStoryboarding_RolePage& other) const {
  return _id == other._id && _name == other._name && _commands.size() == other._commands.size();
}
