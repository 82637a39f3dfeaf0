// One of two games, with what tells them apart: where, when, stars, applause, hours.
#pragma once

#include "engine/ui/Parts.h"
#include "save/QData_SaveInfos.h"

class UI_comp_OnlineSaveSlot final : public Component {
 public:
  DESCRIBED(UI_comp_OnlineSaveSlot, Component)

  Ref<Label> playTime_txt, aps_txt, vostras_txt;

  // `other`: what is better than there turns green.
  void Display(const std::string& hudName, const Ptr<QData_SaveInfos>& infos, const Ptr<QData_SaveInfos>& other,
               Action clickAction, bool dontDisplayImages, bool isRecommanded);

 private:
  void compare(const Ref<Label>& label, const Ref<Object>& arrow, const std::string& text, bool better);

  Ref<Button> shape_btn, go_btn;
  Ref<Object> picture;
  Ref<Image> sky, far, mid, lane, second;  // second: who came along
  Ref<Label> txt_hudName, date_txt, stage_txt, txt_recommande;
  Ref<Object> objRecommandeSave, moreStars, moreAps, moreTime;
  Ref<Image> frame;
};
