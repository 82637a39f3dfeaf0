// Opens and closes the game's windows and modals, and shows the HUD panels when no window covers them. There is one,
// and it outlives scenes. To make a window, see assets/templates/windows/README.md.
//
//   QCore_UIManager::OpenWindow<UI_WinOption>();                          // its class is at hand
//   QCore_UIManager::OpenWindow("UI_WinStore", {ressourceFilter::AP});    // only its name is known
//   QCore_UIManager::CloseModal(this);                                    // a modal's own button
#pragma once

#include "core/QData_Enum_Game.h"
#include "core/QData_Enum_Screens.h"
#include "engine/draw/Drawable.h"
#include "engine/object/Template.h"
#include "shell/ICoreBaseUIModal.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shell/QCoreUIPromise.h"

class QCore_UIManager final : public Component {
 public:
  DESCRIBED(QCore_UIManager, Component)

  // --- Opening: false, with a line in the log, when it can't be. While an auto-show sequence runs only forced ones
  // open, and what the player asks for in its windows ---

  // The HUD panels of the kinds given last stay beside the window.
  static bool OpenWindow(const ScreenType& type, const Args& parameters = {},
                         const ScreenTypes& hudTypesExceptions = {}, bool forced = false);
  template <class T>
  static bool OpenWindow(const Args& parameters = {}, const ScreenTypes& hudTypesExceptions = {}) {
    return OpenWindow(ScreenType::of<T>(), parameters, hudTypesExceptions);
  }
  template <class T>
  static bool OpenWindowAuthoring(const Args& parameters, bool forced, const ScreenTypes& hudTypesExceptions = {}) {
    return OpenWindow(ScreenType::of<T>(), parameters, hudTypesExceptions, forced);
  }
  // It shows in the next frame.
  static bool OpenModal(const ScreenType& type, const Args& parameters = {}, bool forced = false);
  template <class T>
  static bool OpenModal(const Args& parameters = {}, bool forced = false) {
    return OpenModal(ScreenType::of<T>(), parameters, forced);
  }

  // --- Closing ---

  // The top window, unless it or an open modal is against it.
  static void NavigationBack(const Args& parameters = {}, bool forced = false, bool fromSystemCmd = false);
  // The first of this kind, whatever it says; false when there is none.
  static bool CloseWindow(const ScreenType& type, const Args& parameters = {});
  template <class T>
  static bool CloseWindow(const Args& parameters = {}) {
    return CloseWindow(ScreenType::of<T>(), parameters);
  }
  static void CloseModal(const Ref<ICoreBaseUIModal>& modal, bool forcedClose = false, const Args& parameters = {});
  static void CloseAll();

  // --- HUD panels: objects with an ICoreBaseHUD ---

  static void RegisterHUD(const Ref<Object>& hud);
  // In the next frame.
  static void ShowOrMaskHUds(bool state, const ScreenTypes& exceptions = {});
  template <class T>
  static Ref<T> GetOnScreenHud() {
    List<Ref<T>> all = nullptr;
    return GetAllOnscreenHudsOfType(all) ? all[0] : nullptr;
  }
  template <class T>
  static bool GetAllOnscreenHudsOfType(List<Ref<T>>& output) {
    output = {};
    if (_instance)
      for (auto& hud : _instance->_uiHuds)
        if (T* found = hud ? hud->get<T>() : nullptr) output.add(found);
    if (output.empty()) output = nullptr;
    return output != nullptr;
  }

  // --- What is open ---

  static bool UIOpenned() { return IsWindowOpened() || IsModalOpened(); }
  static bool IsWindowOpened() { return _instance && !_instance->_windowsStack.empty(); }
  static bool IsModalOpened() { return _instance && !_instance->_modalStack.empty(); }
  static bool IsTopWindow(const Ref<ICoreBaseUIWindow>& window);
  static bool IsTopModal(const Ref<ICoreBaseUIModal>& modal);
  // A question stands in front of the windows.
  static bool ModalHoldsWindows();
  // The player presses the phone's back key in this frame, and no question stands there.
  static bool BackKeyReachesWindows();
  // The lowest of exactly this kind with `getFirst`, else the one nearest to the top.
  static Ref<Component> GetOpenedWindowOfType(const ScreenType& type, bool getFirst = false);
  template <class T>
  static Ref<T> GetOpenedWindowOfType(bool getFirst = false) {
    return dynamic_cast<T*>(GetOpenedWindowOfType(ScreenType::of<T>(), getFirst).get());
  }
  // The same for modals, of this kind or derived from it.
  static Ref<Component> GetOpenedModalOfType(const ScreenType& type, bool getFirst = false);
  template <class T>
  static Ref<T> GetOpenedModalOfType(bool getFirst = false) {
    return dynamic_cast<T*>(GetOpenedModalOfType(ScreenType::of<T>(), getFirst).get());
  }
  static bool IsWindowRegistered(const ScreenType& type);
  static bool IsModalRegistered(const ScreenType& type);

  // How often a kind was opened; for how many seconds it has been on top without a break, -1 before it ever was.
  static int GetWindowOpenCount(const ScreenType& type);
  static int GetModalOpenCount(const ScreenType& type);
  static float GetWindowOpenDuration(const ScreenType& type);
  static float GetModalOpenDuration(const ScreenType& type);
  template <class T>
  static int GetWindowOpenCount() {
    return GetWindowOpenCount(ScreenType::of<T>());
  }
  template <class T>
  static float GetWindowOpenDuration() {
    return GetWindowOpenDuration(ScreenType::of<T>());
  }

  // A screen that darkens what is behind it is up: the board and the map then feel no fingers.
  static bool WindowsMaskActive() { return windowsMaskActive; }
  static bool ModalMaskActive() { return modalMaskActive; }

  // --- Windows that wait for a calm moment. Each section shows its own together, and waits until they are closed ---

  static bool RegisterWinForAutoShowSequence(QData_Enum::UIAutoShowSequenceType sequencepart,
                                             const Ptr<QCoreUIPromise>& promise);
  template <class T>
  static bool RegisterWinForAutoShowSequence(QData_Enum::UIAutoShowSequenceType sequencepart, Args parameters = {},
                                             ScreenTypes hudExceptions = {}) {
    auto promise = make<QCoreUIPromise>(ScreenType::of<T>(), std::move(parameters), std::move(hudExceptions));
    return RegisterWinForAutoShowSequence(sequencepart, promise);
  }
  // Some wait, or are being shown one after the other.
  static bool AutoShowWaits();
  static void ForgetAutoShowSequence();
  // Shows what the player has asked to see on the map, once the sequence is over. Nothing opens there by itself before
  // he touches it.
  static void LetPlayerLook(Action show);
  static bool PlayerLooks() { return playerLooks; }
  static Task<> RunAutoShowSequence(Cancel ct = {}, std::vector<QData_Enum::UIAutoShowSequenceType> skipSections = {});
  static Task<> ShowAndWaitWindows(Cancel ct, std::vector<Ptr<QCoreUIPromise>> winPromise);

  static void AutoCreation();

  void onCreated() override;
  void onFrame() override;
  void onDestroyed() override;

 private:
  struct Opened {
    Ref<Component> screen;
    ScreenTypes hudExceptions;  // Of a window.
  };
  using Stack = std::vector<Opened>;  // The last one is on top.
  struct OpenInfo {
    int count = 0;
    float duration = 0;
  };
  using OpenInfos = std::map<const RecordType*, OpenInfo>;
  using Section = QData_Enum::UIAutoShowSequenceType;

  bool RefreshWindow_Internal(Ref<Component> window, const Args& parameters, const ScreenTypes& hudExceptions);
  bool OpenWindow_Internal(Ref<Component> window, const Args& parameters, const ScreenTypes& hudExceptions);
  bool OpenModal_Internal(Ref<Component> modal, const Args& parameters);
  bool mustWait(bool forced) const { return _autoShowSequenceRunning && !forced && !playerLeads; }
  bool goBackInModals();
  void HandleHudsOnUIClose();
  void SetHudVisibility(bool state, const ScreenTypes& exceptions);
  std::vector<Ptr<QCoreUIPromise>> AllowAndTransformUISequencePart(Section sequencePart,
                                                                   const std::vector<Section>& sequencePartSkips);

  static Ref<Component> opened(const Stack& stack, bool getFirst, const std::function<bool(const Component&)>& test);
  static const OpenInfo* infoOf(OpenInfos QCore_UIManager::*infos, const ScreenType& type);
  static void UpdateUIDurationInfos(OpenInfos& infos, const Stack& stack, float deltaTime);
  void remove(Stack& stack, const Ref<Component>& screen);
  void dropLost(Stack& stack);

  inline static Ref<QCore_UIManager> _instance;
  inline static bool windowsMaskActive, modalMaskActive, playerLooks;

  std::vector<Ref<Object>> _uiHuds;
  ScreenTypes _uiWindows, _uiModals;                            // Those that have a template.
  Ref<Object> _windowsHolder, _modalsHolder;                    // Parents of what is open.
  Ref<Object> _windowsHolder_ParentBG, _modalsHolder_ParentBG;  // Shown while something is.
  Stack _windowsStack, _modalStack;
  OpenInfos _winOpenInfos, _modalOpenInfos;
  std::map<Section, std::deque<Ptr<QCoreUIPromise>>> _autoShowSequence;
  bool _autoShowSequenceRunning = false;
  Action _lookAfterwards;
  bool playerLeads = false;  // He has touched the screen since something is open: a key there may open more.
  int loadingListener = 0;
};
