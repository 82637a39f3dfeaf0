#include "heroes/UI_WinWikiType.h"

#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "core/records/QData_Diapo.h"
#include "engine/object/SceneFile.h"
#include "heroes/UI_Comp_WikiType.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinWikiType, titleBigTxt, titleSmallTxt, txt_BtnBack, backBtn, closeBtn, UIPartSample, empty)

namespace {

struct Entry {
  Picture picture;
  std::string name, description;
};

std::string typeText(const Ptr<QData_TextGame>& texts, int option) {
  return texts ? QTrad_Manager::GetTexte(texts->KeyTradAttribut(option), 1) : "";
}

Entry entryOf(const Data_Warrior& foe) { return {foe.iconFace, typeText(foe.textData, 0), typeText(foe.textData, 1)}; }
Entry entryOf(const Data_Heros& hero) { return {hero.iconFace, typeText(hero.textData, 0), ""}; }
Entry entryOf(const QData_Diapo& show) {
  std::string title = typeText(show.textData, 0);
  if (show.IdContinent <= 0) return {show.thumbNail, title, ""};  // What holds in all lands.
  std::string land(nameOf(static_cast<QData_Enum::ContinentSelvane>(show.IdContinent)));
  std::replace(land.begin(), land.end(), '_', ' ');
  return {show.thumbNail, land, title};
}

// A picture of the story is much taller than its frame, which shows the part where something happens.
void frameSlide(Image& image) {
  Vec2 whole = image.picture.size();
  if (whole.y < 1.5f * whole.x) return;
  constexpr float bottom = 250, shown = 640;  // Of the slide: what lies under the words, and the square above it.
  float scale = image.object().size().x / shown;
  image.object().size(whole * scale);
  image.object().at({0, (whole.y / 2 - bottom - shown / 2) * scale});
}

}  // namespace

template <class T>
void UI_WinWikiType::Open(const List<Ptr<T>>& items, int typeWiki) {
  QCore_UIManager::OpenWindow<UI_WinWikiType>({typeWiki, items}, {"QCurrencies_WalletMain_Hud"});
}
template void UI_WinWikiType::Open(const List<Ptr<QData_Diapo>>&, int);
template void UI_WinWikiType::Open(const List<Ptr<Data_Heros>>&, int);
template void UI_WinWikiType::Open(const List<Ptr<Data_Warrior>>&, int);

bool UI_WinWikiType::OpenWindow(const Args& parameters) {
  constexpr const char* titles[] = {"UI_WinUnivers_2", "UI_WinUnivers_3", "UI_WinUnivers_4", "UI_WinUnivers_5"};
  int type = arg<int>(parameters, 0);
  if (type < 0 || type >= static_cast<int>(std::size(titles))) return false;
  setText(titleBigTxt, Data_GameVocab::GetTexte("UI_WinUnivers_0"));
  setText(titleSmallTxt, Data_GameVocab::GetTexte(titles[type]));
  setText(txt_BtnBack, Data_GameVocab::GetTexte("UI_WinTavrinConnection_8"));
  onClick(backBtn, [] { QCore_UIManager::NavigationBack(); });
  onClick(closeBtn, [] { QCore_UIManager::NavigationBack(); });

  cts.cancel();
  cts = {};
  for (auto& entry : listWikitype)
    if (entry) entry->object().destroy();
  listWikitype.clear();
  show(UIPartSample, false);
  if (type == +QData_Enum::WikiType::heros)
    fill(arg<List<Ptr<Data_Heros>>>(parameters, 1), cts);
  else if (type == +QData_Enum::WikiType::enemis)
    fill(arg<List<Ptr<Data_Warrior>>>(parameters, 1), cts);
  else
    fill(arg<List<Ptr<QData_Diapo>>>(parameters, 1), cts);
  return true;
}

bool UI_WinWikiType::CloseWindow(const Args&) {
  cts.cancel();
  return true;
}

template <class T>
Task<> UI_WinWikiType::fill(List<Ptr<T>> items, Cancel stop) {
  show(empty, items.empty());
  if (!UIPartSample) co_return;
  for (auto& item : items) {
    if (!item) continue;
    Object& made = copy(*UIPartSample, *UIPartSample->parent());
    auto* part = made.get<UI_Comp_WikiType>();
    onClick(part->btn_compButton, [item] { UI_Comp_WikiType::Open(item); });
    Entry entry = entryOf(*item);
    setPicture(part->img_illustrationWikiType, entry.picture);
    if constexpr (std::is_same_v<T, QData_Diapo>)
      if (part->img_illustrationWikiType) frameSlide(*part->img_illustrationWikiType);
    if constexpr (std::is_same_v<T, Data_Heros>)
      if (auto& face = part->img_illustrationWikiType) {
        face->object().scale({1.3f, 1.3f});  // It has room around it for a hat.
        // Dark hair needs a light ground.
        face->object().parent()->add<Image>().color = colorOf("#FFB45E");
      }
    setText(part->txt_nomWikiType, entry.name);
    setText(part->txt_description, entry.description);
    show(part->txt_nomWikiType, !entry.name.empty());
    show(part->txt_description, !entry.description.empty());
    made.active(true);
    listWikitype.add(part);
    bool goesOn = co_await realSeconds(0.25f, stop);
    if (!goesOn) co_return;
  }
}
