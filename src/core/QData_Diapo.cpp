#include "core/QData_Diapo.h"

#include "engine/Clock.h"

FIELDS(QData_Diapo, id, textData, delaiUniforme, LireAvecDelaiUniforme, chrono, delaiDiapo, modeLecture, index, fini,
       tipeDiapo, LectureEnBoucle, nbreChamp, videoToPlayUrl, videoToPlayNames, IdContinent, tutoType, noSaveWiki,
       prefabAnimeDiapo, isDiapoAnime, nombreStateAnimator, compteurAnime, allid_Voice, loadingTutoPrefab,
       IsLoadingDiapo)

namespace {

// By hand, slides wait for the player.
bool turnsByItself(const QData_Diapo& diapo) {
  using enum QData_Enum::ModeLecture;
  return diapo.modeLecture == semi || diapo.modeLecture == auto_;
}

}  // namespace

void QData_Diapo::Initialiser(int at) {
  index = at;
  fini = false;
  StartChrono();
}

void QData_Diapo::StartChrono() {
  if (!turnsByItself(*this)) return;
  if (LireAvecDelaiUniforme)
    chrono = delaiUniforme;
  else if (delaiDiapo.has(index))
    chrono = delaiDiapo[index];
}
