#include "shell/PayOnce.h"

#include "shell/LoadingManager.h"

PayOnce::PayOnce() : mine(!taken && !LoadingManager::LoadingScreenActive()) {
  if (mine) taken = true;
}

PayOnce::~PayOnce() {
  if (mine) taken = false;
}
