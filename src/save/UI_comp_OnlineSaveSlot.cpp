#include "save/UI_comp_OnlineSaveSlot.h"

#include "core/GameManager_Spoken.h"
#include "core/QTrad_Manager.h"
#include "engine/Numbers.h"

FIELDS(UI_comp_OnlineSaveSlot, shape_btn, go_btn, picture, sky, far, mid, lane, second, txt_hudName, date_txt,
       stage_txt, playTime_txt, aps_txt, vostras_txt, txt_recommande, objRecommandeSave, moreStars, moreAps, moreTime,
       frame)

namespace {

// "12 mars 2027", "12 March 2027".
std::string dayOf(const DateTime& date) {
  auto day = date.toLocal().fields();
  std::string months = Data_GameVocab::GetTexte("UI_OnlineSavesManager_Months");
  for (int i = 1; i < day.month; ++i) months = months.substr(months.find(' ') + 1);
  return std::to_string(day.day) + " " + months.substr(0, months.find(' ')) + " " + std::to_string(day.year);
}

// The land's number stands in the key of its name. One that only a newer version knows looks like the first.
std::string regionOf(const QData_SaveInfos& infos) {
  auto from = infos._RegionKeyTrad.find_first_of("0123456789");
  if (from == std::string::npos) return "1";
  auto number = infos._RegionKeyTrad.substr(from, infos._RegionKeyTrad.find_first_not_of("0123456789", from) - from);
  return Picture::exists("grounds/" + number + "-sky") ? number : "1";
}

}  // namespace

void UI_comp_OnlineSaveSlot::compare(const Ref<Label>& label, const Ref<Object>& arrow, const std::string& text,
                                     bool better) {
  setText(label, text);
  if (label && better) label->color = Color{0.788f, 0.961f, 0.541f, 1};
  show(arrow, better);
}

void UI_comp_OnlineSaveSlot::Display(const std::string& hudName, const Ptr<QData_SaveInfos>& shown,
                                     const Ptr<QData_SaveInfos>& other, Action clickAction, bool dontDisplayImages,
                                     bool isRecommanded) {
  auto infos = shown ? shown : make<QData_SaveInfos>();
  auto against = other ? other : infos;
  setText(txt_hudName, hudName);
  std::string region = infos->_RegionKeyTrad.empty() ? "" : QTrad_Manager::GetTexte(infos->_RegionKeyTrad, 1);
  setText(stage_txt, region.empty() ? infos->_Stage : region);
  setText(date_txt, dayOf(infos->Date));
  show(date_txt, infos->Date.toUtc().unixSeconds() > 0);
  compare(vostras_txt, moreStars, std::to_string(infos->_Vostras), infos->_Vostras > against->_Vostras);
  compare(aps_txt, moreAps, GameManager::SpokenNumber(infos->_Aps), infos->_Aps > against->_Aps);
  compare(playTime_txt, moreTime, GameManager::SpokenTime(toInt(infos->_PlayTime)),
          infos->_PlayTime > against->_PlayTime);

  std::string place = "grounds/" + regionOf(*infos) + "-";
  for (auto& [image, layer] : {std::pair(&sky, "sky"), {&far, "far"}, {&mid, "mid"}, {&lane, "lane"}})
    setPicture(*image, Picture(place + layer));
  show(second, infos->_StoryVar > 1);
  show(picture, !dontDisplayImages);
  show(objRecommandeSave, isRecommanded);
  setText(txt_recommande, Data_GameVocab::GetTexte("cloudSave_recommdeTxt"));
  setPicture(frame, Picture(isRecommanded ? "ui/row-on" : "ui/row"));
  if (go_btn && isRecommanded) {
    go_btn->object().get<Image>()->picture = Picture("ui/btn-go");
    go_btn->pressedPicture = Picture("ui/btn-go-down");
    go_btn->object().inChildren<Label>()->outlineColor = Color{0.557f, 0.106f, 0.043f, 1};
  }
  setText(go_btn, Data_GameVocab::GetTexte("UI_OnlineSavesManager_Keep"));
  onClick(shape_btn, clickAction);
  onClick(go_btn, clickAction);
  object().active(true);
}
