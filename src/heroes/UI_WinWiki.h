// The encyclopaedia's first page: a piece of news that turns by itself, and four doors: stories, lessons, heroes,
// sleepers.
#pragma once

#include "core/QData_Enum_Game.h"
#include "core/QData_Enum_Screens.h"
#include "core/QMonoSingleton.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

struct Data_Heros;
struct Data_Warrior;
struct QData_Diapo;

class UI_WinWiki final : public QMonoSingleton<UI_WinWiki>, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinWiki, Component)

  Ref<Label> titleBigTxt, titleSmallTxt, infosTxt, txt_StoryBtn, txt_HerosBtn, txt_TutoBtn, txt_EnemisBtn, txt_BtnMore;
  Ref<Button> storyBtn, tutoBtn, heroesBtn, enemiesBtn;
  Ref<Button> btn_decouvrir, btn_more, shareBtn, closeBtn, nextPubBtn, prevPubBtn;
  Ref<Image> pubPic;
  Ref<Label> pubText;
  Ref<Label> notificationCount_text;  // its parent is the badge
  List<Ref<Label>> counts;            // what lies behind each door, by WikiType
  List<Ref<Image>> dots;              // one for each piece of news
  int PubDiapoID = 0;                 // the slideshow with the news

  // Slideshows seen since the last look here; for badges.
  inline static int notifCount = 0;
  static void ShowNotif();
  static void OuvrirWikiType(int typeWiki);
  bool IsBusy() const { return busy; }

  bool OpenWindow(const Args&) override { return true; }
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }

  void onCreated() override;
  void onEnabled() override;
  void onFrame() override;

 private:
  struct Slide {
    Picture picture;
    std::string text;
  };
  Task<> refresh();
  Task<> loadPub(int diapo, std::optional<QData_Enum::Langue> language);
  void swap(int way);
  void showSlide();
  void openLink();

  std::vector<Slide> PubSlide;
  int pubIndex = 0;
  bool busy = false;
  float autoSwapDelay = std::numeric_limits<float>::max(), autoSwapChrono = autoSwapDelay;
  std::array<int, 4> newItemsBadges{};

  inline static List<Ptr<QData_Diapo>> _data_diapos_story, _data_diapos_tuto;
  inline static List<Ptr<Data_Heros>> _data_Heroes;
  inline static List<Ptr<Data_Warrior>> _data_Warriors;
};
