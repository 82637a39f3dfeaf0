// What is heard with one slide, by language.
#pragma once

#include "core/records/QData_TextGame.h"
#include "engine/sound/Clip.h"

struct QData_VoiceDiapo {
  DESCRIBED(QData_VoiceDiapo)
  int id = 0, index = 0;
  Ptr<QData_TextGame> textData = make<QData_TextGame>();
  List<Clip> Voix_Audio;
};
