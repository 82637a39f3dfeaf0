#include "core/records/PlayerSelvaneZVX.h"

#include "core/records/Data_Heros.h"

FIELDS(ProgressionDataPlayer, nbre_vostraStar, id_continent_actuel, id_etape_actuelle, nbre_etape_fullwin,
       nbre_de_parties, nbre_parties_win, nbre_parties_perdues, ap_maxAtteint, ap_maxSurEtape, ap_cumule,
       nbre_shop_open, nbre_achat_initie, nbre_achat_ok, max_hit_combo, story_var)
FIELDS(ProgressionDataHero, nbre_play, nbre_win, nbre_perdu, level, lv_sante, lv_def, lv_force, lv_combo, skillMax_id,
       idskill_most_used)
FIELDS(ProgressionHero, id, name, data)
FIELDS(ProgressionDataEtape, id, status, nbre_replay, nbre_vostga_star, ap_cumule, nbre_win, nbre_perdue,
       ap_max_atteint)
FIELDS(ProgressionEtape, id, name, etapes)
FIELDS(PlayerSelvaneZVX, user_id, nbre_session, last_sync, country_code, time_zone, langage_code, app_version, summary,
       heroes, progressions)

Ptr<ProgressionHero> PlayerSelvaneZVX::of(const Data_Heros& hero) {
  if (auto* known = heroes.find([&](auto& one) { return one && one->id == hero.id; })) return *known;
  auto entry = make<ProgressionHero>();
  entry->id = hero.id;
  if (hero.textData) entry->name = hero.textData->nameTitle;
  heroes.add(entry);
  return entry;
}
