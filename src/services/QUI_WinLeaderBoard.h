// One ranking: the players around this one. The first three stand on drums when they are among them.
#pragma once

#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "engine/ui/ScrollView.h"
#include "services/QLeaderBoardManager.h"
#include "shell/ICoreBaseUIWindow.h"

// One player in it. The drum that he stands on tells his rank already.
class QUI_WidgetLeaderBoardEntry final : public Component {
 public:
  DESCRIBED(QUI_WidgetLeaderBoardEntry, Component)

  Ref<Label> txt_rank, txt_name, txt_score;
  Ref<Image> img_avatar, img_BG;
  Color userColor;  // behind the player's own
  Ref<Object> own;  // says that it is his, where nothing else does

  void FillInfos(int rank, const std::string& name, float score, const Picture& avatarPic, bool isUser);
};

class QUI_WinLeaderBoard final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QUI_WinLeaderBoard, Component)

  Template LeaderBoardEntrySample, ownEntrySample;
  Ref<Label> txt_stage, txt_empty;
  Ref<Button> btn_close;
  Ref<ScrollView> list;
  Ref<Object> entryParentHolder, podium, pan_emptyPanel, pan_loadingPanel;
  List<Ref<QUI_WidgetLeaderBoardEntry>> drums;  // of the first, the second and the third

  // The name of the player isn't needed: the studio knows who asks.
  static void OpenLeaderBoard(const std::string& id_leaderboard, const std::string& nomEtape,
                              const std::string& userName);

  // Its name at the studio, and the stage's for the player.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args& parameters) override { return OpenWindow(parameters); }

 private:
  Task<> load(std::string id);
  void fill(const std::vector<QLeaderBoardManager::Entry>& entries);

  List<Ref<Object>> _entriesLoaded;
  int loads = 0;  // so far; only the last one shows
};
