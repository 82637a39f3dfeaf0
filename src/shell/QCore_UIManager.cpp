#include "shell/QCore_UIManager.h"

#include "core/DiveZiz_Thread.h"
#include "core/GameManager.h"
#include "engine/Clock.h"
#include "engine/anim/Animator.h"
#include "engine/file/Assets.h"
#include "engine/input/DoubleTap.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Parts.h"
#include "platform/Device.h"
#include "shell/FadeAway.h"
#include "shell/ICoreBaseHUD.h"
#include "shell/LoadingManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/QNotification_ModalWin.h"
#include "storyboard/UI_WinDiapo.h"

FIELDS(QCore_UIManager, _windowsHolder, _modalsHolder, _windowsHolder_ParentBG, _modalsHolder_ParentBG)

using DiveZiz::Log;
using DiveZiz::LogError;

namespace {

// Null for a component that is none.
ICoreBaseUIWindow* asWindow(const Ref<Component>& part) { return dynamic_cast<ICoreBaseUIWindow*>(part.get()); }
ICoreBaseUIModal* asModal(const Ref<Component>& part) { return dynamic_cast<ICoreBaseUIModal*>(part.get()); }

// What differs between windows and modals while one is made.
struct Family {
  const char *name, *folder, *contract, *noHolder;
};
constexpr Family windowFamily{"Window", "windows", "ICoreBaseUIWindow", "Could not Open window: No window Holder"};
constexpr Family modalFamily{"Modal", "modals", "ICoreBaseUIModal", "Could not Open Modal: No Modal Holder"};

// What a screen answers. One that fails says no.
template <class Question>
bool asked(const char* what, Question question) {
  bool answer = false;
  guarded(what, [&] { answer = question(); });
  return answer;
}

// By what stood in front of the windows, and may be gone by now.
bool backKeyTaken = false;

bool backKeyPressed() { return device().platform == Platform::Android && theInput().pressed(Key::Back); }

// A modal's cross does more than close it: the back key taps it.
bool tapCross(Component& modal) {
  Button* cross = nullptr;
  modal.object().eachInChildren<Button>([&](Button& one) {
    if (!cross && one.object().name == "close" && one.object().activeInTree()) cross = &one;
  });
  if (cross) cross->click();
  return cross;
}

void bringForward(Component& screen) {
  screen.object().toFront();
  screen.object().active(true);
}

// One folder holds a template for each kind, which is named after it.
ScreenTypes templatesIn(const Family& family) {
  ScreenTypes all;
  for (auto& name : assetNames(std::string("templates/") + family.folder, ".json")) all.emplace_back(name.c_str());
  return all;
}

const ScreenType* templateOf(const ScreenTypes& templates, const ScreenType& type) {
  auto found = std::find_if(templates.begin(), templates.end(), [&](auto& one) { return type.includes(one); });
  return found == templates.end() ? nullptr : &*found;
}

// A new screen that is not yet open; none, with a line in the log, when that can't be.
template <class Contract>
Component* makeScreen(const Family& family, const ScreenTypes& templates, const Ref<Object>& holder,
                      const ScreenType& type) {
  auto fail = [&](const std::string& why) { return LogError("[Core-UIManager] - " + why), nullptr; };
  if (!holder) return fail(family.noHolder);
  if (templates.empty()) return fail(filled("No {0} registered at all", family.name));
  auto* found = templateOf(templates, type);
  if (!found) return fail(filled("No {0} of type {1} registered", family.name, type.name()));
  Object* made = nullptr;
  guarded("making a screen", [&] { made = &Template(family.folder + ("/" + found->name())).copy(*holder); });
  if (!made)
    return fail(filled("{0} instance is null. check the assigned prefab for type {1}", family.name, type.name()));
  Component* screen = type.on(*made);
  DoubleTap::windowRises(*made);
  // Three taps on a key don't close again what it opens.
  if (auto* outside = made->child("outside")) DoubleTap::waitsForCalm(*outside);
  if (dynamic_cast<Contract*>(screen)) return screen;
  made->destroy();
  return fail(filled("{0} instance is not of type {1}, or this type doesn't implement {2}", family.name, type.name(),
                     family.contract));
}

// The dark ground lies on the holder's parent, and stops fingers there.
void showMask(const Ref<Object>& holder, bool on) {
  if (auto* mask = holder && holder->parent() ? holder->parent()->get<Animator>() : nullptr) mask->set("Shown", on);
}

// The ground lies below all modals: one that asks over another leaves that one in the dark, too, and out of reach.
template <class Stack>
void shade(const Stack& modals) {
  bool covered = false;
  for (auto one = modals.rbegin(); one != modals.rend(); ++one) {
    if (auto* looks = one->screen->object().template get<DrawGroup>()) {
      looks->color = covered ? Color{0.4f, 0.4f, 0.4f} : Color();
      looks->interactable = !covered;
    }
    covered |= !asModal(one->screen)->DisableBGMask();
  }
}

}  // namespace

void QCore_UIManager::AutoCreation() { Template("shell/QCore_UIManager").copy(theWorld().lasting()); }

void QCore_UIManager::onCreated() {
  if (_instance) return object().destroy();  // The first scene comes again when the player logs out.
  if (!_windowsHolder || !_modalsHolder) return;
  _instance = this;
  _uiWindows = templatesIn(windowFamily);
  _uiModals = templatesIn(modalFamily);
  windowsMaskActive = modalMaskActive = false;
  loadingListener = LoadingManager::OnLoadingBegins.add([](QData_Enum::SceneLoad) { CloseAll(); });
}

void QCore_UIManager::onDestroyed() {
  LoadingManager::OnLoadingBegins.remove(loadingListener);
  if (_instance == this) windowsMaskActive = modalMaskActive = false;
}

void QCore_UIManager::onFrame() {
  dropLost(_modalStack);
  dropLost(_windowsStack);
  std::erase(_uiHuds, nullptr);
  modalMaskActive = !_modalStack.empty() && !asModal(_modalStack.back().screen)->DisableBGMask();
  windowsMaskActive = !_windowsStack.empty() && !asWindow(_windowsStack.back().screen)->DisableBGMask();
  showMask(_modalsHolder, modalMaskActive);
  shade(_modalStack);
  showMask(_windowsHolder, windowsMaskActive);
  UpdateUIDurationInfos(_modalOpenInfos, _modalStack, theClock().delta());
  UpdateUIDurationInfos(_winOpenInfos, _windowsStack, theClock().delta());
  playerLooks = playerLooks && (IsWindowOpened() || !theInput().held());
  playerLeads = UIOpenned() && (playerLeads || theInput().held());
  backKeyTaken = false;
  if (!backKeyPressed()) return;
  backKeyTaken = QNotificationPopUp_Manager::GoBack() || goBackInModals() || UI_WinDiapo::GoBack();
  if (!backKeyTaken) NavigationBack({}, false, true);
}

// What only lies beside the game, as a lit banner does, leaves the key to whatever is below it.
bool QCore_UIManager::goBackInModals() {
  for (auto one = _modalStack.rbegin(); one != _modalStack.rend(); ++one) {
    Ref<Component> modal = one->screen;
    if (asModal(modal)->ClosesOnBackKey()) return CloseModal(asModal(modal)), true;
    if (tapCross(*modal)) return true;
    if (asModal(modal)->HoldsWindows()) return false;
  }
  return false;
}

bool QCore_UIManager::ModalHoldsWindows() {
  auto holds = [](auto& modal) { return modal.screen && asModal(modal.screen)->HoldsWindows(); };
  return _instance && std::any_of(_instance->_modalStack.begin(), _instance->_modalStack.end(), holds);
}

bool QCore_UIManager::BackKeyReachesWindows() {
  auto* popUps = QNotificationPopUp_Manager::instance.get();
  return backKeyPressed() && !backKeyTaken && !ModalHoldsWindows() && !(popUps && popUps->CurrentNotif());
}

// --- Opening ---

bool QCore_UIManager::OpenWindow(const ScreenType& type, const Args& parameters, const ScreenTypes& hudTypesExceptions,
                                 bool forced) {
  if (!_instance || _instance->mustWait(forced)) return false;
  auto& self = *_instance;
  Ref<Component> open = GetOpenedWindowOfType(type, true);
  if (open && !asWindow(open)->AllowMultipleInstances())
    return self.RefreshWindow_Internal(open, parameters, hudTypesExceptions);
  auto* window = makeScreen<ICoreBaseUIWindow>(windowFamily, self._uiWindows, self._windowsHolder, type);
  return window && self.OpenWindow_Internal(window, parameters, hudTypesExceptions);
}

// The former top window takes its place in the stack, and stays as it is.
bool QCore_UIManager::RefreshWindow_Internal(Ref<Component> window, const Args& parameters,
                                             const ScreenTypes& hudExceptions) {
  std::string type = window->type().name();
  if (!asked("refreshing a window", [&] { return asWindow(window)->RefreshWindow(parameters); }) || !window) {
    LogError(
        "[Core-UIManager] - Could'nt Refresh Windows {0} with those new parameters. Check Function arguments and their "
        "order",
        type);
    return false;
  }
  bringForward(*window);
  for (auto& entry : _windowsStack)
    if (entry.screen == window) std::swap(entry, _windowsStack.back());
  SetHudVisibility(false, hudExceptions);
  Log("[Core-UIManager] - Windows of type {0} got refresh from OpenThisWindow", type);
  return true;
}

bool QCore_UIManager::OpenWindow_Internal(Ref<Component> window, const Args& parameters,
                                          const ScreenTypes& hudExceptions) {
  const RecordType& type = window->type();
  show(_windowsHolder_ParentBG, true);
  if (!asked("opening a window", [&] { return asWindow(window)->OpenWindow(parameters); }) || !window) {
    if (!window || !asWindow(window)->GivesWay())
      LogError(
          "[Core-UIManager] - Could'nt Open Windows {0} with those parameters. Check Function arguments and their "
          "order",
          type.name());
    if (window) window->object().destroy();
    show(_windowsHolder_ParentBG, !_windowsStack.empty());
    HandleHudsOnUIClose();
    return false;
  }
  if (!_windowsStack.empty()) show(_windowsStack.back().screen, false);
  bringForward(*window);
  _windowsStack.push_back({window, hudExceptions});
  // A lit banner told of what he leaves. Here it would lie on the cross.
  auto banner = GetOpenedModalOfType<QNotification_ModalWin>();
  if (playerLeads && banner && !banner->HoldsWindows()) CloseModal(banner);
  SetHudVisibility(false, hudExceptions);
  ++_winOpenInfos[&type].count;
  Log("[Core-UIManager] - Windows of type {0} Openned. Stack is now {1}", type.name(), _windowsStack.size());
  return true;
}

bool QCore_UIManager::OpenModal(const ScreenType& type, const Args& parameters, bool forced) {
  if (!_instance || _instance->mustWait(forced)) return false;
  auto& self = *_instance;
  auto* modal = makeScreen<ICoreBaseUIModal>(modalFamily, self._uiModals, self._modalsHolder, type);
  return modal && self.OpenModal_Internal(modal, parameters);
}

// It counts as open at once, and shows in the next frame.
bool QCore_UIManager::OpenModal_Internal(Ref<Component> modal, const Args& parameters) {
  const RecordType& type = modal->type();
  DiveZiz::RunOnTheMainThreadAsync(weak(this, [this] { show(_modalsHolder_ParentBG, true); }));
  if (!asked("opening a modal", [&] { return asModal(modal)->OpenModal(parameters); }) || !modal) {
    LogError(
        "[Core-UIManager] - Could'nt Open Modal {0} with those parameters. Check Function arguments and their order",
        type.name());
    DiveZiz::RunOnTheMainThreadAsync(weak(this, [this, modal] {
      if (modal) modal->object().destroy();
      show(_modalsHolder_ParentBG, !_modalStack.empty());
    }));
    return false;
  }
  DiveZiz::RunOnTheMainThreadAsync([modal] {
    if (modal) bringForward(*modal);
  });
  _modalStack.push_back({modal, {}});
  HandleHudsOnUIClose();
  ++_modalOpenInfos[&type].count;
  Log("[Core-UIManager] - Modal of type {0} Opened. Stack is now {1}", type.name(), _modalStack.size());
  return true;
}

// --- Closing ---

void QCore_UIManager::NavigationBack(const Args& parameters, bool forced, bool fromSystemCmd) {
  if (!_instance) return LogError("[Core-UIManager] - Could not navigate back: No Core UI manager instance");
  auto& self = *_instance;
  if (self._windowsStack.empty() && fromSystemCmd) return;  // A player may press the key at any time.
  if (self._windowsStack.empty())
    return LogError("[Core-UIManager] - Could not navigate back: No more window in the stack");
  if (ModalHoldsWindows()) return;
  Ref<Component> window = self._windowsStack.back().screen;
  if (window) {
    if (fromSystemCmd && !asWindow(window)->AllowSystemNavigationBack()) return;
    std::string type = window->type().name();
    bool agrees = asked("closing a window", [&] { return asWindow(window)->CloseWindow(parameters); });
    if (!agrees && !forced)
      return LogError(
          "[Core-UIManager] - Could not navigate back: Invalid parameters (count: {0}) to CloseThis window of type {1}",
          parameters.empty() ? "" : std::to_string(parameters.size()), type);
  }
  self.remove(self._windowsStack, window);
  self.HandleHudsOnUIClose();
  Log("[Core-UIManager] - Navigate back done. Windows Stack is now {0}", self._windowsStack.size());
}

bool QCore_UIManager::CloseWindow(const ScreenType& type, const Args& parameters) {
  if (!_instance) return false;
  auto& self = *_instance;
  Ref<Component> window = opened(self._windowsStack, true, [&](auto& one) { return type.includes(one); });
  if (!window) return false;
  asked("closing a window", [&] { return asWindow(window)->CloseWindow(parameters); });
  self.remove(self._windowsStack, window);
  if (self._windowsStack.empty()) {
    self.SetHudVisibility(true, {});
    show(self._windowsHolder_ParentBG, false);
  } else if (auto& top = self._windowsStack.back(); top.screen && !top.screen->object().active()) {
    bringForward(*top.screen);
    self.SetHudVisibility(false, top.hudExceptions);
  }
  return true;
}

void QCore_UIManager::CloseModal(const Ref<ICoreBaseUIModal>& closing, bool forcedClose, const Args& parameters) {
  Ref<Component> modal = dynamic_cast<Component*>(closing.get());
  if (!modal) return;
  if (_instance && opened(_instance->_modalStack, true, [&](auto& one) { return modal == &one; })) {
    bool agrees = asked("closing a modal", [&] { return asModal(modal)->CloseModal(parameters); });
    if (!agrees && !forcedClose) return;
    bool maskedHuds = modal && asModal(modal)->MaskHuds();
    _instance->remove(_instance->_modalStack, modal);
    if (maskedHuds) _instance->HandleHudsOnUIClose();
  } else {
    fadeAway(modal->object());
  }
  if (_instance) show(_instance->_modalsHolder_ParentBG, !_instance->_modalStack.empty());
}

// Modals first: while one is open no window closes. The limit is for screens that open others as they close.
void QCore_UIManager::CloseAll() {
  for (int left = 100; left > 0 && UIOpenned(); --left) {
    auto& modals = _instance->_modalStack;
    if (modals.empty())
      NavigationBack({}, true);
    else if (modals.back().screen)
      CloseModal(asModal(modals.back().screen), true);
    else
      modals.pop_back();
  }
}

// Takes a screen out of its stack and out of the world, and with it those that went by themselves.
void QCore_UIManager::remove(Stack& stack, const Ref<Component>& screen) {
  Component* closed = screen.get();
  std::erase_if(stack, [&](auto& one) { return !one.screen || one.screen == closed; });
  if (closed) fadeAway(closed->object());
}

// --- HUD panels ---

void QCore_UIManager::RegisterHUD(const Ref<Object>& hud) {
  if (hud && _instance && hud->get<ICoreBaseHUD>()) _instance->_uiHuds.push_back(hud);
}

void QCore_UIManager::ShowOrMaskHUds(bool state, const ScreenTypes& exceptions) {
  DiveZiz::RunOnTheMainThreadAsync([state, exceptions] {
    if (_instance) _instance->SetHudVisibility(state, exceptions);
  });
}

// What the top of the stacks wants to be seen.
void QCore_UIManager::HandleHudsOnUIClose() {
  if (!_modalStack.empty()) {
    auto* modal = asModal(_modalStack.back().screen);
    if (modal && modal->MaskHuds()) return SetHudVisibility(false, {});
  }
  if (_windowsStack.empty()) {
    SetHudVisibility(true, {});
    return show(_windowsHolder_ParentBG, false);
  }
  auto& top = _windowsStack.back();
  if (!top.screen) return;
  bringForward(*top.screen);
  SetHudVisibility(false, top.hudExceptions);
}

void QCore_UIManager::SetHudVisibility(bool state, const ScreenTypes& exceptions) {
  std::string except = exceptions.empty() ? "" : " Except for ";
  for (auto& type : exceptions) except += type.name() + ",";
  Log("[Core-UIManager] - Setting hud visibility to {0}{1}", state, except);
  for (auto& hud : std::vector(_uiHuds)) {
    auto* panel = hud ? hud->get<ICoreBaseHUD>() : nullptr;
    if (!panel) continue;
    bool excepted = std::any_of(exceptions.begin(), exceptions.end(), [&](auto& type) { return type.on(*hud); });
    guarded("a HUD panel", [&] {
      if (state == excepted)
        panel->HideHUD({});
      else
        panel->ShowHUD(excepted ? Args{} : Args{GameManager::CurrentScene()});
    });
  }
}

// --- What is open ---

Ref<Component> QCore_UIManager::opened(const Stack& stack, bool getFirst,
                                       const std::function<bool(const Component&)>& test) {
  Ref<Component> found;
  for (auto& one : stack)
    if (one.screen && test(*one.screen)) {
      found = one.screen;
      if (getFirst) break;
    }
  return found;
}

bool QCore_UIManager::IsTopWindow(const Ref<ICoreBaseUIWindow>& window) {
  return window && IsWindowOpened() && asWindow(_instance->_windowsStack.back().screen) == window.get();
}
bool QCore_UIManager::IsTopModal(const Ref<ICoreBaseUIModal>& modal) {
  return modal && IsModalOpened() && asModal(_instance->_modalStack.back().screen) == modal.get();
}

Ref<Component> QCore_UIManager::GetOpenedWindowOfType(const ScreenType& type, bool getFirst) {
  if (!_instance) return nullptr;
  return opened(_instance->_windowsStack, getFirst, [&](auto& one) { return type.isOf(one); });
}
Ref<Component> QCore_UIManager::GetOpenedModalOfType(const ScreenType& type, bool getFirst) {
  if (!_instance) return nullptr;
  return opened(_instance->_modalStack, getFirst, [&](auto& one) { return type.includes(one); });
}

bool QCore_UIManager::IsWindowRegistered(const ScreenType& type) {
  return _instance && templateOf(_instance->_uiWindows, type);
}
bool QCore_UIManager::IsModalRegistered(const ScreenType& type) {
  return _instance && templateOf(_instance->_uiModals, type);
}

const QCore_UIManager::OpenInfo* QCore_UIManager::infoOf(OpenInfos QCore_UIManager::*infos, const ScreenType& type) {
  if (!_instance) return nullptr;
  for (auto& [kind, info] : *_instance.*infos)
    if (type.is(*kind)) return &info;
  return nullptr;
}
int QCore_UIManager::GetWindowOpenCount(const ScreenType& type) {
  auto* info = infoOf(&QCore_UIManager::_winOpenInfos, type);
  return info ? info->count : 0;
}
int QCore_UIManager::GetModalOpenCount(const ScreenType& type) {
  auto* info = infoOf(&QCore_UIManager::_modalOpenInfos, type);
  return info ? info->count : 0;
}
float QCore_UIManager::GetWindowOpenDuration(const ScreenType& type) {
  auto* info = infoOf(&QCore_UIManager::_winOpenInfos, type);
  return info ? info->duration : -1;
}
float QCore_UIManager::GetModalOpenDuration(const ScreenType& type) {
  auto* info = infoOf(&QCore_UIManager::_modalOpenInfos, type);
  return info ? info->duration : -1;
}

void QCore_UIManager::UpdateUIDurationInfos(OpenInfos& infos, const Stack& stack, float deltaTime) {
  for (auto& [type, info] : infos) {
    auto lowest = std::find_if(stack.begin(), stack.end(), [&](auto& one) { return &one.screen->type() == type; });
    info.duration = lowest != stack.end() && lowest + 1 == stack.end() ? info.duration + deltaTime : 0;
  }
}

// Screens that destroyed themselves.
void QCore_UIManager::dropLost(Stack& stack) {
  if (std::erase_if(stack, [](auto& one) { return !one.screen; })) HandleHudsOnUIClose();
}
