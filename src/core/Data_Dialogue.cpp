#include "core/Data_Dialogue.h"

FIELDS(Data_Dialogue, id, talkerAlaDroite, messageWinStyle, Libele, textData)
