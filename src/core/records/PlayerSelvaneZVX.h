// The player's progress as the studio's servers get it. The counters of `summary` are kept by the game as things
// happen; the rest is filled in before each upload.
#pragma once

#include "engine/type/Record.h"

struct Data_Heros;

struct ProgressionDataPlayer {
  DESCRIBED(ProgressionDataPlayer)
  int nbre_vostraStar = 0, id_continent_actuel = 0, id_etape_actuelle = 0;
  int nbre_etape_fullwin = 0;  // fights won after which the stage holds all its stars
  int nbre_de_parties = 0, nbre_parties_win = 0, nbre_parties_perdues = 0;
  int ap_maxAtteint = 0, ap_maxSurEtape = 0, ap_cumule = 0;
  int nbre_shop_open = 0, nbre_achat_initie = 0, nbre_achat_ok = 0;
  int max_hit_combo = 0, story_var = 0;
};

struct ProgressionDataHero {
  DESCRIBED(ProgressionDataHero)
  int nbre_play = 0, nbre_win = 0, nbre_perdu = 0, level = 0;
  int lv_sante = 0, lv_def = 0, lv_force = 0, lv_combo = 0;
  int skillMax_id = -1, idskill_most_used = -1;
};

struct ProgressionHero {
  DESCRIBED(ProgressionHero)
  int id = 0;
  std::string name;
  Ptr<ProgressionDataHero> data = make<ProgressionDataHero>();
};

struct ProgressionDataEtape {
  DESCRIBED(ProgressionDataEtape)
  int id = 0;
  std::string status;
  int nbre_replay = 0, nbre_vostga_star = 0, ap_cumule = 0, nbre_win = 0, nbre_perdue = 0, ap_max_atteint = 0;
};

// The won stages of one continent.
struct ProgressionEtape {
  DESCRIBED(ProgressionEtape)
  int id = 0;
  std::string name;
  List<Ptr<ProgressionDataEtape>> etapes;
};

struct PlayerSelvaneZVX {
  DESCRIBED(PlayerSelvaneZVX)
  int user_id = 0;
  int nbre_session = 0;  // how often the player came to the map from the title
  double last_sync = 0;
  std::string country_code, time_zone, langage_code, app_version;
  Ptr<ProgressionDataPlayer> summary = make<ProgressionDataPlayer>();
  List<Ptr<ProgressionHero>> heroes;
  List<Ptr<ProgressionEtape>> progressions;

  // The hero's entry, made when there is none. By his own number: heroes are unlocked in any order.
  Ptr<ProgressionHero> of(const Data_Heros& hero);
};
