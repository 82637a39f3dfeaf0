// Gives an element of a screen a key, under which its code finds it.
#pragma once

#include "engine/object/Component.h"

class QCoreUI_Indexer final : public Component {
 public:
  DESCRIBED(QCoreUI_Indexer, Component)

  const std::string& UIID() const { return _uiId; }

 private:
  std::string _uiId;
};
