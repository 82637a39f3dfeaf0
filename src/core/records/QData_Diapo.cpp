#include "core/records/QData_Diapo.h"

#include "engine/Clock.h"

FIELDS(QData_Diapo, id, textData, diapo, diapoBilingue, thumbNail, delaiUniforme, LireAvecDelaiUniforme, chrono,
       delaiDiapo, modeLecture, index, fini, tipeDiapo, LectureEnBoucle, nbreChamp, musicToPlay, videoToPlayUrl,
       videoToPlayNames, IdContinent, tutoType, noSaveWiki, prefabAnimeDiapo, isDiapoAnime, nombreStateAnimator,
       compteurAnime, allid_Voice, loadingTutoPrefab, IsLoadingDiapo, taughtBy)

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

void QData_Diapo::SwapIndex(int sens) {
  int next = index + sens;
  if (std::abs(sens) != 1 || next < 0) return;
  if (next < count())
    index = next;
  else if (LectureEnBoucle)
    index = 0;
  else
    fini = true;
  StartChrono();
}

void QData_Diapo::Update() {
  if (fini || !turnsByItself(*this)) return;
  chrono -= theClock().delta();
  if (chrono <= 0) SwapIndex(1);
}
