#include "storyboard/QStoryboarding_RoleCommand.h"

FIELDS(QStoryboarding_RoleCommand, _dialogID, _commandText, _commandParameters, _passerSiNonDispo,
       _commandDialogueMasque, _commandDialogueToPass, _commandesChoixDialogue, AnalyticCondition,
       AnalyticEventTolaunch)
