#include "shop_screens/QCurrencies_WalletMain_Hud.h"

#include "combat/QCombat_Manager.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"
#include "engine/draw/Screen.h"
#include "engine/sound/Mixer.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"

FIELDS(QCurrencies_WalletMain_Hud)

using GameManager::data;
using QData_Enum::CurrencyTypes;
using QData_Enum::ressourceFilter;

namespace {

AT_START = Features::reset([] { QCurrencies_WalletMain_Hud::Await(0); });

}  // namespace

// --- What flies here ---

Ref<Object> QCurrencies_WalletMain_Hud::PurseOf(CurrencyTypes currency) {
  auto hud = QCore_UIManager::GetOnScreenHud<QCurrencies_WalletMain_Hud>();
  const char* key = currency == CurrencyTypes::AP        ? TXT_AP
                    : currency == CurrencyTypes::Energie ? TXT_ECLAIR
                    : currency == CurrencyTypes::Vostra  ? TXT_STAR
                                                         : "";
  List<Ref<Label>> texts = nullptr;
  if (!hud || !hud->_visibilityStatus || !hud->TryGetUIComponents(key, texts)) return nullptr;
  Object* purse = texts[0]->object().parent();
  return purse->activeInTree() ? purse : nullptr;
}

std::optional<Vec2> QCurrencies_WalletMain_Hud::PlaceOf(CurrencyTypes currency) {
  auto purse = PurseOf(currency);
  if (!purse) return std::nullopt;
  Object* icon = purse->child("icon");
  return (icon ? *icon : *purse).worldBox().centre();
}

void QCurrencies_WalletMain_Hud::Await(float seconds) { awaited = theClock().realNow() + seconds; }

// --- Coming and going ---

void QCurrencies_WalletMain_Hud::onCreated() {
  QCoreBaseUI::onCreated();
  Refresh_Ap();
  sceneListener = LoadingManager::OnLoadScene.add([this](SceneLoad scene) { OnSceneChanged(scene); });
}

void QCurrencies_WalletMain_Hud::onStart() {
  _initialPosition = object().at();
  RefreshButtonsState();
  if (GameManager::CurrentScene() == SceneLoad::PuzzleCombat) slide(false), _moveAmont = 1;
  QCore_UIManager::RegisterHUD(&object());
}

void QCurrencies_WalletMain_Hud::onDestroyed() { LoadingManager::OnLoadScene.remove(sceneListener); }

bool QCurrencies_WalletMain_Hud::ConditionnalShow(SceneLoad scene) {
  DiveZiz::Log("wallet la scene d'entree est {0}", scene);
  return scene == SceneLoad::Continent;
}

void QCurrencies_WalletMain_Hud::OnSceneChanged(SceneLoad scene) {
  RefreshButtonsState();
  slide(ConditionnalShow(scene));
}

// Windows ask each time one opens or closes: what stands where it should doesn't slide again.
void QCurrencies_WalletMain_Hud::slide(bool visible) {
  if (std::exchange(_visibilityStatus, visible) != visible) _moveAmont = 0;
}

bool QCurrencies_WalletMain_Hud::ShowHUD(const Args& parameters) {
  bool asked = !parameters.empty() && parameters[0].is<SceneLoad>();
  slide(!asked || ConditionnalShow(*parameters[0].as<SceneLoad>()));
  RefreshButtonsState();
  return _visibilityStatus;
}

bool QCurrencies_WalletMain_Hud::HideHUD(const Args&) {
  slide(false);
  return true;
}

bool QCurrencies_WalletMain_Hud::RefreshHUD(const Args&) {
  onFrame();
  return true;
}

void QCurrencies_WalletMain_Hud::onFrame() {
  if (data && data->langue() != std::exchange(language, data->langue())) count_ap = count_star = -1;
  if (data && theClock().realNow() >= awaited) {
    Refresh_Ap();
    Refresh_Vodavaz();
    Refresh_Stars();
  }
  constexpr float speed = 50;  // slides a second
  float share = std::clamp(_moveAmont, 0.f, 1.f);
  float away = Screen::size().y / 4 / object().matrix().a * (_visibilityStatus ? 1 - share : share);
  object().at(_initialPosition + Vec3(0, away));
  if (_moveAmont < 1) _moveAmont += speed * theClock().realDelta();
}

// --- The purses ---

// Where there is time to buy: on the map and after a fight. The first fights lead on to the lesson alone.
void QCurrencies_WalletMain_Hud::RefreshButtonsState() {
  bool sells =
      ConditionnalShow(LoadingManager::CurrentScene) || (LoadingManager::CurrentScene == SceneLoad::PuzzleCombat &&
                                                         QCombat_Manager::combatEnd && data && data->storyVar > 1);
  auto bind = [&](const char* key, const Action& open) {
    List<Ref<Button>> buttons = nullptr;
    if (!TryGetUIComponents(key, buttons)) return;
    for (auto& button : buttons) {
      onClick(button, open);
      show(button, sells);
    }
  };
  auto ask = [](ressourceFilter what) {
    return [what] { QCore_UIManager::OpenModal("QCurrencies_NoEnergy_ModalWin", {what, 0.f}); };
  };
  bind(BTN_AP, ask(ressourceFilter::AP));
  bind(BTN_ECLAIR, ask(ressourceFilter::Energy));
  bind(BTN_ABBIA, nullptr);
  bind(BTN_KOLA, nullptr);
}

void QCurrencies_WalletMain_Hud::Refresh_Ap() {
  if (!data) return;
  int now = GameManager::GetFullAp();
  if (now != count_ap) count(TXT_AP, std::exchange(count_ap, now), now, GameManager::SpokenNumber);
}

void QCurrencies_WalletMain_Hud::Refresh_Vodavaz() {
  if (!data || !data->data_Energie) return;
  int now = data->data_Energie->vodavazTotale(), most = data->data_Energie->vodavazMaxTotal();
  if (now == count_eclair && most == count_eclair_max) return;
  count_eclair_max = most;
  count(TXT_ECLAIR, std::exchange(count_eclair, now), now, [most](int bolts) {
    return DiveZiz::GodMode ? std::string("GOD") : std::to_string(bolts) + "/" + std::to_string(most);
  });
}

void QCurrencies_WalletMain_Hud::Refresh_Stars() {
  if (data && data->etoiles != count_star)
    count(TXT_STAR, std::exchange(count_star, data->etoiles), data->etoiles, GameManager::SpokenNumber);
}

// Green on the way up, red on the way down. The first value of all just stands there.
void QCurrencies_WalletMain_Hud::count(const char* key, int from, int to,
                                       const std::function<std::string(int)>& write) {
  List<Ref<Label>> texts = nullptr;
  if (!TryGetUIComponents(key, texts)) return;
  if (from >= 0 && from != to && _visibilityStatus)
    theMixer().playOnce(Clip(std::string_view(key) == TXT_ECLAIR ? "ui/energy" : "ui/count"));
  for (auto& text : texts) {
    cancelTweens(text->object());
    const Color rest = TextBrush().color;
    text->color = rest;
    if (from < 0 || from == to) {
      setText(text, write(to));
      continue;
    }
    text->color = colorOf(to > from ? "#C9F58A" : "#FF9D8A");
    if (auto* hop = text->object().get<Animator>()) hop->play("Bump", 0);
    tween(*text, static_cast<float>(from), static_cast<float>(to), 0.8f,
          [text, write](float value) { setText(text, write(toInt(std::round(value)))); })
        .ease(Ease::OutExpo)
        .realTime()
        .then([text, rest, write, to] {
          setText(text, write(to));  // Beyond sixteen millions the steps are rounded.
          text->color = rest;
        });
  }
}
