#include "heroes/UI_WinWiki.h"

#include <algorithm>
#include <set>

#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "core/records/QData_Diapo.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "engine/anim/Tween.h"
#include "engine/sound/Mixer.h"
#include "heroes/UI_WinWikiType.h"
#include "heroes/Wiki_Manager.h"
#include "platform/Links.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinWiki, titleBigTxt, titleSmallTxt, infosTxt, txt_StoryBtn, txt_HerosBtn, txt_TutoBtn, txt_EnemisBtn,
       (txt_BtnMore, optional), storyBtn, tutoBtn, heroesBtn, enemiesBtn, (btn_decouvrir, optional), btn_more,
       (shareBtn, optional), closeBtn, nextPubBtn, prevPubBtn, pubPic, pubText, (notificationCount_text, optional),
       counts, dots, PubDiapoID)

using QData_Enum::Langue;
using QData_Enum::WikiType;

namespace {

AT_START = Features::reset([] { UI_WinWiki::notifCount = 0; });
bool isLink(const std::string& text) { return text.starts_with("https://"); }

// Whom the player can meet in the lands that are open by now. Who lives beyond them is no news yet.
std::set<int> foesAround() {
  std::set<int> foes;
  for (int land : GameManager::data->unlocksContinents) {
    auto stages = DiveZiz::GetScenarioCombats(land, true).result();
    if (stages == nullptr) continue;  // Only a newer version knows it.
    for (auto& stage : stages)
      for (int foe : stage->ennemisData) foes.insert(foe);
  }
  return foes;
}

}  // namespace

void UI_WinWiki::onCreated() {
  QMonoSingleton::onCreated();
  if (notificationCount_text) {
    setText(notificationCount_text, std::to_string(notifCount));
    notificationCount_text->object().parent()->active(notifCount >= 1);
  }
  onClick(btn_decouvrir, [this] { openLink(); });
  onClick(btn_more, [this] { openLink(); });
  onClick(storyBtn, [] { OuvrirWikiType(+WikiType::histoire); });
  onClick(tutoBtn, [] { OuvrirWikiType(+WikiType::tutoriel); });
  onClick(heroesBtn, [] { OuvrirWikiType(+WikiType::heros); });
  onClick(enemiesBtn, [] { OuvrirWikiType(+WikiType::enemis); });
  onClick(closeBtn, [] { QCore_UIManager::NavigationBack(); });
  onClick(nextPubBtn, [this] { swap(1); });
  onClick(prevPubBtn, [this] { swap(-1); });
}

void UI_WinWiki::onEnabled() {
  refresh();
  std::optional<Langue> language;
  if (auto& data = GameManager::data) language = static_cast<Langue>(data->langue());
  loadPub(PubDiapoID, language);
}

Task<> UI_WinWiki::refresh() {
  if (notificationCount_text) notificationCount_text->object().parent()->active(false);
  notifCount = 0;
  std::tie(newItemsBadges[+WikiType::enemis], _data_Warriors) = co_await Wiki_Manager::GetEnemis();
  std::tie(newItemsBadges[+WikiType::heros], _data_Heroes) = co_await Wiki_Manager::GetHeroes();
  std::tie(newItemsBadges[+WikiType::histoire], _data_diapos_story) = co_await Wiki_Manager::GetStoryDiapos();
  // As the player heard them: some chapters were written later than what follows them.
  auto heard = [](auto& story) { return GameManager::data->diaposVues.indexOf(story->id); };
  std::ranges::stable_sort(_data_diapos_story.items(), {}, heard);
  std::tie(newItemsBadges[+WikiType::tutoriel], _data_diapos_tuto) = co_await Wiki_Manager::GetTutoDiapos();
  setText(titleBigTxt, vocab("UI_WinUnivers_0"));
  setText(titleSmallTxt, vocab("UI_WinUnivers_1"));
  setText(txt_StoryBtn, vocab("UI_WinUnivers_2"));
  setText(txt_HerosBtn, vocab("UI_WinUnivers_4"));
  setText(txt_TutoBtn, vocab("UI_WinUnivers_3"));
  setText(txt_EnemisBtn, vocab("UI_WinUnivers_5"));
  setText(txt_BtnMore, vocab("UI_WinUpdate_5"));
  setText(infosTxt, vocab("UI_WinUnivers_7"));
  setText(btn_more, vocab("UI_WinUpdate_5"));

  auto heroes = co_await DiveZiz::GetAllHeroes(true);
  std::set<int> foes = foesAround();
  for (auto& met : _data_Warriors) foes.insert(met->id);
  auto count = [&](WikiType door, const std::string& text) {
    if (counts.has(+door)) setText(counts[+door], text);
  };
  auto of = [](int seen, int all) {
    return replaced(replaced(vocab("Wiki_of"), "#X", std::to_string(seen)), "#Y", std::to_string(all));
  };
  bool french = GameManager::data->langue() == +QData_Enum::Langue::Francais;  // It says "0 leçon".
  auto some = [=](int seen, const char* one, const char* many) {
    return replaced(vocab(seen == 1 || (seen == 0 && french) ? one : many), "#X", std::to_string(seen));
  };
  count(WikiType::histoire, some(_data_diapos_story.size(), "Wiki_story", "Wiki_stories"));
  count(WikiType::tutoriel, some(_data_diapos_tuto.size(), "Wiki_lesson", "Wiki_lessons"));
  count(WikiType::heros, of(_data_Heroes.size(), heroes.size()));
  count(WikiType::enemis, of(_data_Warriors.size(), static_cast<int>(foes.size())));
}

void UI_WinWiki::ShowNotif() {
  ++notifCount;
  // Not through Instance(), which reports that there is no such window.
  auto window = QCore_UIManager::GetOpenedWindowOfType<UI_WinWiki>();
  if (!window || !window->notificationCount_text) return;
  if (window->notificationCount_text->object().parent()->active())
    setText(window->notificationCount_text, std::to_string(notifCount));
}

void UI_WinWiki::OuvrirWikiType(int typeWiki) {
  switch (static_cast<WikiType>(typeWiki)) {
    case WikiType::histoire: return UI_WinWikiType::Open(_data_diapos_story, typeWiki);
    case WikiType::tutoriel: return UI_WinWikiType::Open(_data_diapos_tuto, typeWiki);
    case WikiType::heros: return UI_WinWikiType::Open(_data_Heroes, typeWiki);
    case WikiType::enemis: return UI_WinWikiType::Open(_data_Warriors, typeWiki);
  }
}

// --- The news ---

Task<> UI_WinWiki::loadPub(int diapo, std::optional<Langue> language) {
  for (auto& arrow : {nextPubBtn, prevPubBtn})
    if (arrow) arrow->interactable = false;
  if (busy) co_return;
  busy = true;
  PubSlide.clear();
  if (auto show = co_await DiveZiz::GetDiapositive(diapo, true)) {
    autoSwapDelay = autoSwapChrono = show->delaiUniforme;
    List<Picture> pictures;
    if (language == Langue::Francais) pictures = show->diapo;
    if (language == Langue::Anglais) pictures = show->diapoBilingue.empty() ? show->diapo : show->diapoBilingue;
    int texts = std::max(1, show->nbreChamp);
    for (int i = 0; i < pictures.size(); ++i)
      PubSlide.push_back({pictures[i], QTrad_Manager::GetTexte(show->textData->KeyTradAttribut(2 + i * texts), 1)});
  }
  bool any = !PubSlide.empty();
  for (auto& arrow : {nextPubBtn, prevPubBtn})
    if (arrow) arrow->interactable = any;
  pubIndex = 0;
  if (any) showSlide();
  busy = false;
}

void UI_WinWiki::showSlide() {
  auto& slide = PubSlide[static_cast<std::size_t>(pubIndex)];
  setPicture(pubPic, slide.picture);
  // Only a real address leads out of the game; other news are there to be read.
  bool link = isLink(slide.text);
  setText(pubText, link ? "" : slide.text);
  show(btn_decouvrir, link);
  show(btn_more, link);
  for (int i = 0; i < dots.size(); ++i) {
    show(dots[i], i < static_cast<int>(PubSlide.size()));
    dots[i]->color = ::colorOf(i == pubIndex ? "#FFCF3D" : "#7A5FC9");
  }
}

void UI_WinWiki::swap(int way) {
  if (!pubPic || busy || PubSlide.empty()) return;
  busy = true;
  autoSwapChrono = autoSwapDelay;
  int count = static_cast<int>(PubSlide.size());
  pubIndex = (pubIndex + way + count) % count;
  theMixer().playOnce(Clip("ui/page"));
  Object& picture = pubPic->object();
  Vec3 home = picture.at();
  float side = -1000.f * static_cast<float>(way);
  moveTo(picture, {home.x + side, home.y, home.z}, 0.5f).ease(Ease::In).realTime().then([=, this, &picture] {
    setText(pubText, "");
    picture.at({home.x - side, home.y, home.z});
    pubPic->picture = PubSlide[static_cast<std::size_t>(pubIndex)].picture;
    moveTo(picture, home, 0.5f).ease(Ease::Out).realTime().then([this] {
      busy = false;
      showSlide();
    });
  });
}

void UI_WinWiki::onFrame() {
  if (autoSwapChrono <= 0) return;
  autoSwapChrono -= theClock().realDelta();
  if (autoSwapChrono < 0) swap(1);
}

void UI_WinWiki::openLink() {
  if (busy || PubSlide.empty()) return;
  auto& text = PubSlide[static_cast<std::size_t>(pubIndex)].text;
  if (isLink(text)) ::openLink(text);
}
