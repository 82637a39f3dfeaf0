// What somebody says in a scripted scene.
#pragma once

#include "core/records/QData_TextGame.h"
#include "engine/draw/Picture.h"

struct Data_Dialogue {
  DESCRIBED(Data_Dialogue)
  int id = 0;
  Picture talkerFace;
  bool talkerAlaDroite = false;  // the speaker stands on the right
  int messageWinStyle = 0;
  std::string Libele;
  Ptr<QData_TextGame> textData;
};
