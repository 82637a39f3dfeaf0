#include "liveops/UI_WinKdoServer.h"

#include "engine/Random.h"
#include "engine/file/Settings.h"
#include "engine/object/Call.h"

FIELDS(UI_WinKdoServer, UIcarrier, VedovObject, nextBtn, prevBtn, closeBtn, simulateBtn, currentKdoName, currentKdoCode,
       currentKdoDetails, testDatas)
ACTIONS(UI_WinKdoServer, Simulate, Close, NextCadeau, PreviousCadeau)

void UI_WinKdoServer::onCreated() {
  QMonoSingleton::onCreated();
  show(UIcarrier, false);
  show(VedovObject, false);
  onClick(VedovObject, [this] { Open(std::exchange(cachedKdos, Gifts())); });
  onClick(nextBtn, [this] { NextCadeau(); });
  onClick(prevBtn, [this] { PreviousCadeau(); });
  onClick(closeBtn, [this] { Close(); });
  onClick(simulateBtn, [this] { Simulate(); });
  show(simulateBtn, Settings::flag("developer.doors"));
}

bool UI_WinKdoServer::IsOpen() { return Instance() && Instance()->UIcarrier && Instance()->UIcarrier->active(); }

void UI_WinKdoServer::Open(const Gifts& gifts) {
  auto window = Instance();
  if (gifts.empty() || !window || !window->UIcarrier) return;
  show(window->VedovObject, false);
  show(window->UIcarrier, true);
  window->currentDisplayedKdo = 0;
  window->cachedKdos.addAll(gifts);
  window->refresh();
}

void UI_WinKdoServer::VedovAlert(const Gifts& gifts) {
  auto window = Instance();
  if (!window) return;
  window->cachedKdos.addAll(gifts);
  IsOpen() ? window->refresh() : show(window->VedovObject, true);
}

void UI_WinKdoServer::Simulate() {
  if (!testDatas.empty()) VedovAlert({testDatas[theRandom().whole(0, testDatas.size())]});
}

void UI_WinKdoServer::Close() {
  show(UIcarrier, false);
  currentDisplayedKdo = -1;
  cachedKdos = {};
}

void UI_WinKdoServer::turn(int by) {
  if (!cachedKdos.has(currentDisplayedKdo + by)) return;
  currentDisplayedKdo += by;
  refresh();
}

void UI_WinKdoServer::refresh() {
  if (!cachedKdos.has(currentDisplayedKdo)) return;
  show(prevBtn, currentDisplayedKdo > 0);
  show(nextBtn, currentDisplayedKdo < cachedKdos.size() - 1);
  auto& gift = *cachedKdos[currentDisplayedKdo];
  if (!gift.code.empty()) setText(currentKdoCode, gift.code);
  if (!gift.textData) return;
  setText(currentKdoName, gift.textData->nameTitle);
  setText(currentKdoDetails, gift.textData->infos);
}
