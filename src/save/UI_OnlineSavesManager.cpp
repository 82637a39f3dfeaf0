#include "save/UI_OnlineSavesManager.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Thread.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Text.h"
#include "engine/input/DoubleTap.h"
#include "save/OnlineSaveManager.h"
#include "save/older/SaveInfos.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "shell/UI_WinMessageSystem.h"
#include "start/Comp_SceneTitre.h"

FIELDS(UI_OnlineSavesManager, txt_hudName, txt_description, txt_warning, btn_close, saveSlots)

namespace {

// The account whose game it is: a phone has more than one player.
std::string nameOfAccount() {
  auto& client = QworldServer_Manager::instance;
  std::string name = client && client->qwProfileInfos ? client->qwProfileInfos->pseudo : "";
  if (name.empty() && client && client->qwUserInfos) name = client->qwUserInfos->email;
  // Who is called "<size=0>" still reads what will be lost: with an unseen joiner in it, that is no tag.
  return replaced(name, "<", "<\u2060");
}

}  // namespace

Task<> UI_OnlineSavesManager::AskForMended(Ptr<QData_GameManager> mended, Action take) {
  auto describing = SaveInfos::GetSaveInfos(mended, true);
  auto its = (co_await describing)->ToNewSaveInfos();
  describing = SaveInfos::GetSaveInfos(GameManager::data, true);
  auto here = (co_await describing)->ToNewSaveInfos();
  QCore_UIManager::OpenModal<UI_OnlineSavesManager>({Action(), its, here, its, false, take});
}

bool UI_OnlineSavesManager::OpenModal(const Args& parameters) {
  if (parameters.empty()) return false;
  ActionOnClose = arg<Action>(parameters, 0);
  auto online = arg<Ptr<QData_SaveInfos>>(parameters, 1), local = arg<Ptr<QData_SaveInfos>>(parameters, 2),
       advanced = arg<Ptr<QData_SaveInfos>>(parameters, 3);
  bool withoutPictures = arg<bool>(parameters, 4);
  if (saveSlots.size() < 2 || (!online && !local)) {
    // Once this one is no longer being opened.
    DiveZiz::RunOnTheMainThreadAsync(
        [] { QCore_UIManager::OpenModal<QNotification_ModalWin>({QData_Enum::TypeNotif::onlineSave_Error}); });
    return false;
  }
  takeMended = arg<Action>(parameters, 5);
  setText(txt_hudName, vocab("UI_OnlineSavesManager_3"));
  account = nameOfAccount();
  setText(txt_description, replaced(vocab(takeMended ? "save_Mended_infos" : "Notif4_infos"), "#X", account));
  setText(txt_warning, vocab(takeMended ? "save_Mended_Warning" : "UI_OnlineSavesManager_Warning"));
  nothingHere = local && !local->_StoryVar && !local->_Vostras && !local->_Aps;
  bool localIsBetter = !takeMended && local && local->CompareTo(advanced) == 0;
  if (online)
    saveSlots[0]->Display(vocab(takeMended ? "save_Mended" : "UI_OnlineSavesManager_0"), online, local,
                          weak(this, &UI_OnlineSavesManager::OnclickSaveOnline), withoutPictures, !localIsBetter);
  if (local)
    saveSlots[1]->Display(vocab("UI_OnlineSavesManager_1"), local, online,
                          weak(this, &UI_OnlineSavesManager::OnclickSaveLocale), withoutPictures, localIsBetter);
  onClick(btn_close, [this] { OnBtnCloseClick(); });
  if (auto title = Comp_SceneTitre::Instance) title->list_ui_session.push_back(&object());
  return true;
}

// What is chosen goes on without this window.
void UI_OnlineSavesManager::choose(Action then) {
  QCore_UIManager::CloseModal(this);
  then();
}

void UI_OnlineSavesManager::confirm(const char* message, Action then) {
  Action chosen = weak(this, [this, then] { choose(then); });
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{.title = vocab("UI_OnlineSavesManager_3"),
                                   .message = replaced(vocab(message), "#X", account),
                                   .okAction = chosen,
                                   .okText = vocab("UI_WinNotifExplorationconfir_oui"),
                                   .cancelAction = [] {},
                                   .cancelTxt = vocab("UI_WinNotifExplorationconfir_non")},
      true);
  // A yes can't be taken back, and lies where the card was: three slow taps there aren't one.
  if (auto question = QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>())
    DoubleTap::waitsForCalm(question->object());
}

void UI_OnlineSavesManager::OnclickSaveOnline() {
  Action keep = takeMended ? takeMended : [] { OnlineSaveManager::Instance->KeepCloudGame(); };
  nothingHere ? choose(keep) : confirm(takeMended ? "UI_WinProfil_patch_infos" : "save_ChooseOnline", keep);
}

void UI_OnlineSavesManager::OnclickSaveLocale() {
  if (takeMended) return QCore_UIManager::CloseModal(this);  // The other one still waits at the studio.
  confirm("save_ChooseLocale", [] { OnlineSaveManager::Instance->KeepLocalGame(); });
}

// He may decide later: both games stay as they are. So the back key, which asks this, also answers it.
void UI_OnlineSavesManager::OnBtnCloseClick() {
  if (takeMended) return QCore_UIManager::CloseModal(this);
  Action later = weak(this, [this] {
    choose([close = ActionOnClose] {
      if (close) close();
    });
  });
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{.title = vocab("UI_OnlineSavesManager_3"),
                                   .message = vocab("save_ChooseNothing"),
                                   .okText = vocab("save_ChooseNow"),
                                   .cancelAction = later,
                                   .cancelTxt = vocab("save_ChooseLater"),
                                   .executeCancelInClose = true},
      true);
}
