#include "services/QUI_WinLeaderBoard.h"

#include "account/QworldServer_Manager.h"
#include "account_screens/QAvatar_Manager.h"
#include "core/GameManager_Spoken.h"
#include "core/QTrad_Manager.h"
#include "engine/Numbers.h"
#include "engine/draw/Font.h"
#include "engine/type/Letters.h"
#include "shell/QCore_UIManager.h"

FIELDS(QUI_WidgetLeaderBoardEntry, (txt_rank, optional), txt_name, txt_score, img_avatar, (img_BG, optional),
       (own, optional), userColor)
FIELDS(QUI_WinLeaderBoard, LeaderBoardEntrySample, ownEntrySample, txt_stage, txt_empty, btn_close, list,
       entryParentHolder, podium, pan_emptyPanel, pan_loadingPanel, drums)

namespace {

// The studio tells no faces but the player's own, so everybody else gets a free one: always the same for a name.
Picture faceOf(const QLeaderBoardManager::Entry& entry) {
  auto& client = QworldServer_Manager::instance;
  if (entry.isPlayer && client && client->qwProfileInfos)
    if (Picture own = QAvatar_Manager::LoadAvatarSprite(client->qwProfileInfos->avatar_id)) return own;
  std::vector<Picture> free;
  if (auto& manager = QAvatar_Manager::Instance)
    for (auto& avatar : manager->avatars)
      if (avatar->isUnlocked) free.push_back(avatar->avatarImage);
  if (free.empty()) return {};
  unsigned sum = 0;
  for (unsigned char letter : entry.name) sum = sum * 31 + letter;
  return free[sum % free.size()];
}

// Older names may be written in letters that the game can't draw.
bool isReadable(std::string_view name) {
  while (!name.empty())
    if (Font::of(Face::Text).isSeen(nextLetter(name))) return true;
  return false;
}

}  // namespace

void QUI_WidgetLeaderBoardEntry::FillInfos(int rank, const std::string& name, float score, const Picture& avatarPic,
                                           bool isUser) {
  setText(txt_rank, std::to_string(rank + 1) + "-");
  setText(txt_name, name);
  // The highest that the studio takes no longer fits a whole number once it is a float.
  setText(txt_score, GameManager::SpokenNumber(toInt(std::min<double>(score, std::numeric_limits<int>::max()))));
  if (avatarPic) setPicture(img_avatar, avatarPic);
  if (img_BG) img_BG->color = isUser ? userColor : Color();
  show(own, isUser);
}

void QUI_WinLeaderBoard::OpenLeaderBoard(const std::string& id_leaderboard, const std::string& nomEtape,
                                         const std::string&) {
  QCore_UIManager::OpenWindow<QUI_WinLeaderBoard>({id_leaderboard, nomEtape}, {"QCurrencies_WalletMain_Hud"});
}

bool QUI_WinLeaderBoard::OpenWindow(const Args& parameters) {
  auto id = arg<std::string>(parameters, 0);
  if (id.empty()) return false;
  setText(txt_stage, arg<std::string>(parameters, 1));
  onClick(btn_close, [] { QCore_UIManager::CloseWindow<QUI_WinLeaderBoard>(); });
  load(id);
  return true;
}

Task<> QUI_WinLeaderBoard::load(std::string id) {
  int loading = ++loads;
  fill({});
  show(pan_emptyPanel, false);  // Nobody knows yet.
  show(pan_loadingPanel, true);
  auto found = co_await QLeaderBoardManager::GetLeaderBoard(id, 20);
  if (loading != loads) co_return;
  setText(txt_empty, vocab(found ? "Ranking_empty" : "Ranking_silent"));
  fill(found.value_or(std::vector<QLeaderBoardManager::Entry>()));
  show(pan_loadingPanel, false);
}

void QUI_WinLeaderBoard::fill(const std::vector<QLeaderBoardManager::Entry>& entries) {
  while (!_entriesLoaded.empty()) {
    if (auto& last = _entriesLoaded.back()) last->destroy();
    _entriesLoaded.removeAt(_entriesLoaded.size() - 1);
  }
  // Only who is there has a drum.
  bool drummed = !entries.empty() && entries[0].rank == 0;
  show(podium, drummed);
  for (int place = 0; place < drums.size(); ++place)
    show(drums[place], drummed && place < static_cast<int>(entries.size()));
  Ref<Object> own;
  for (auto& one : entries) {
    std::string name = isReadable(one.name) ? one.name : vocab("Ranking_nameless");
    if (drummed && one.rank < drums.size()) {
      if (auto& drum = drums[one.rank]) drum->FillInfos(one.rank, name, one.score, faceOf(one), one.isPlayer);
      continue;
    }
    Object& row = (one.isPlayer ? ownEntrySample : LeaderBoardEntrySample).copy(*entryParentHolder);
    if (auto* shown = row.get<QUI_WidgetLeaderBoardEntry>())
      shown->FillInfos(one.rank, name, one.score, faceOf(one), one.isPlayer);
    _entriesLoaded.add(&row);
    if (one.isPlayer) own = &row;
  }
  show(pan_emptyPanel, entries.empty());
  if (own && list) list->show(*own, false);
}
