#include "shell/QCoreBaseUI.h"

#include "shell/QCoreUI_Indexer.h"

FIELDS(QCoreBaseUI)

void QCoreBaseUI::RefreshUIDependancies() {
  _componentValuePair.clear();
  object().eachInChildren<QCoreUI_Indexer>([&](QCoreUI_Indexer& indexer) {
    if (indexer.UIID().empty()) return;
    for (auto& part : indexer.object().components())
      if (!part->forgotten()) _componentValuePair[indexer.UIID()].push_back(part.get());
  });
}
