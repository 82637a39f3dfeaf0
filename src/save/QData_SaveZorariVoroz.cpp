#include "save/QData_SaveZorariVoroz.h"

FIELDS(QData_SaveZorariVoroz, ghostSend, confirmedAccount, phoneFacture, emailFacture, accountNumber,
       consecutiveGiftDays, new_annonces, other_annonces, deleted_annonces, new_missions, other_missions,
       deleted_missions, default_annonce_delay, shopData, ongoingPayments, groupe_tarifaires, gp_lastsync_time, country,
       countries, country_lastsync_time, packs, pack_xm, packs_lastsync_time, convert_accepted, has_cross_media,
       analyticData, (notificationData, onlyGeneral), promo_configs, promo_startDate, promo_endDate, packs_promo_vus,
       packs_promo_expires, packs_promo_buy, packs_promo_paused)
