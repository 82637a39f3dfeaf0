#include "liveops/QData_Annonce.h"

FIELDS(QData_AnnonceDiscover, text, url)
FIELDS(QData_AnnonceReward, taken, ap, energy, is_surprise, pack)
FIELDS(QData_AnnonceCondition, type, delay, fixed_date)
FIELDS(QData_Annonce, id, title, description, image_url, next_rdv_date, next_rdv_message, next_rdv_offset, force_show,
       discover, reward, condition, status, received_timestamp, read_timestamp, discovered_timestamp,
       (pushID, notSaved))
FIELDS(QData_Mission, conditions_comment, metadata)
