#include "core/records/Data_Dialogue.h"

FIELDS(Data_Dialogue, id, talkerFace, talkerAlaDroite, messageWinStyle, Libele, textData)
