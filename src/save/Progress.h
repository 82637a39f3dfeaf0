// How far a game is. Wherever two saves are compared, the one further in the story wins, then the one with more stars,
// then the one that was played longer.
#pragma once

struct Progress {
  int storyVar, etoiles;
  double dureePartie;

  // 1, 0 or -1. No number at all comes before every number.
  int CompareTo(const Progress& other) const {
    if (storyVar != other.storyVar) return storyVar < other.storyVar ? -1 : 1;
    if (etoiles != other.etoiles) return etoiles < other.etoiles ? -1 : 1;
    if (dureePartie < other.dureePartie) return -1;
    if (dureePartie > other.dureePartie) return 1;
    return (other.dureePartie != other.dureePartie) - (dureePartie != dureePartie);
  }
};
