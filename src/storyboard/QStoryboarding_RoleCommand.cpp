#include "storyboard/QStoryboarding_RoleCommand.h"

FIELDS(QStoryboarding_RoleCommand, _dialogID, _commandText, _commandParameters, _passerSiNonDispo, _iconFaceSpeaker,
       _commandDialogueMasque, _commandDialogueToPass, _commandesChoixDialogue, AnalyticCondition,
       AnalyticEventTolaunch)
