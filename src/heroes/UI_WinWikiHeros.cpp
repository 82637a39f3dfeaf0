#include "heroes/UI_WinWikiHeros.h"

#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"
#include "engine/draw/Figure.h"
#include "engine/sound/Mixer.h"
#include "platform/Links.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinWikiHeros, Title, Description, txt_back, StatsNames, values, bars, PersoImage, heroGround, foeGround,
       asleep, awake, snores, closeBtn, BackBtn, btnVoirPouvoir, wakeUp, snore)

using QData_Enum::StatsValName;

namespace {

std::string statsText(const QData_StatsGame& who, int option) {
  return who.textData ? QTrad_Manager::GetTexte(who.textData->KeyTradAttribut(option), 1) : "";
}

Object* partOf(Object& figure, const std::string& name) {
  if (figure.name == name) return &figure;
  for (Object* child : figure.children())
    if (Object* found = partOf(*child, name)) return found;
  return nullptr;
}

constexpr float figureScale = 88;  // of what is drawn for the fights

// Bosses are larger than their half of the ground, and some carry things far to one side.
void fitIntoHalf(Object& foe) {
  auto* figure = foe.get<Figure>();
  if (!figure) return;
  constexpr Vec2 room{296, 316};
  Picture whole(figure->drawing);
  float scale = std::min({figureScale, 100 * room.x / whole.size().x, 100 * room.y / whole.size().y});
  foe.scale({scale, scale});
  if (scale < figureScale) foe.at({(whole.pivot().x - whole.size().x / 2) * scale / 100, 0});
}

}  // namespace

bool UI_WinWikiHeros::OpenWindow(const Args& parameters) {
  onClick(closeBtn, [] { QCore_UIManager::NavigationBack(); });
  onClick(BackBtn, [] { QCore_UIManager::NavigationBack(); });
  setText(txt_back, vocab("UI_WinTavrinConnection_8"));
  constexpr const char* names[] = {"MenuPerso_3", "MenuPerso_2", "MenuPerso_1", "MenuPerso_8", "MenuPerso_7"};
  for (int i = 0; i < StatsNames.size(); ++i) setText(StatsNames[i], vocab(names[i]));
  if (parameters.empty()) return false;
  if (auto hero = parameters[0].as<Ptr<Data_Heros>>())
    fill(**hero);
  else if (auto foe = parameters[0].as<Ptr<Data_Warrior>>())
    fill(**foe);
  else
    return false;
  return true;
}

void UI_WinWikiHeros::describe(const QData_StatsGame& who) {
  setText(Title, statsText(who, 0));
  std::string text = statsText(who, 1);
  for (int i = 0; i < 3; ++i)
    if (std::string more = statsText(who, 2 + i); !more.empty()) text += "\n> " + more;
  setText(Description, text);
}

void UI_WinWikiHeros::fill(const Data_Heros& hero) {
  describe(hero);
  setPicture(PersoImage, heroGround);
  for (auto& half : {asleep, snores}) show(half, false);
  show(snore, false);
  auto& figure = stand(hero.playerCombat, awake, true);
  awake->at({0, awake->at().y, 0});
  onClick(wakeUp, [&figure] { figure.get<Animator>()->play("Tour", 0); });

  auto& data = GameManager::data;
  int language = data ? data->langue() : +QData_Enum::Langue::Francais;
  std::string film = language == +QData_Enum::Langue::Francais  ? hero.linkYoutube
                     : language == +QData_Enum::Langue::Anglais ? hero.linkYoutube_En
                                                                : "";
  show(btnVoirPouvoir, !film.empty());
  setText(btnVoirPouvoir, vocab("UI_WinNotifNouveauHero_1"));
  onClick(btnVoirPouvoir, [film] {
    if (!film.empty()) openLink(film);
    QCore_UIManager::NavigationBack();
  });
  auto stat = [&](StatsValName name) { return hero.statsval[+name]; };
  showStats({stat(StatsValName::Force), stat(StatsValName::Defense), stat(StatsValName::HPMax),
             toInt(hero.superArmorMax), hero.comboLv},
            {690, 410, 4400, 5000, 7});
}

void UI_WinWikiHeros::fill(const Data_Warrior& foe) {
  describe(foe);
  setPicture(PersoImage, foeGround);
  show(btnVoirPouvoir, false);
  auto& up = stand(foe.playerCombat, awake, true);
  for (Object* one : {&stand(foe.playerCombat, asleep, false), &up}) fitIntoHalf(*one);
  onClick(wakeUp, [&up] {
    up.get<Animator>()->play("Tour", 0);
    theMixer().playOnce(Clip("ui/star-1"));
  });
  onClick(snore, [this] {
    theMixer().playOnce(Clip("foes/snore"));
    if (asleep)
      scaleTo(*asleep, {1.06f, 0.94f}, 0.3f).realTime().then([this] { scaleTo(*asleep, {1, 1}, 0.5f).realTime(); });
  });
  auto blow = DiveZiz::GetSkill(foe.skillAttakID, true).result();
  auto stat = [&](StatsValName name) { return foe.statsval[+name]; };
  showStats({stat(StatsValName::Force), stat(StatsValName::Defense), stat(StatsValName::HPMax),
             toInt(foe.superArmorMax), blow ? blow->toursSkill : 0},
            {70, 24, 12000, 44, 8});
}

void UI_WinWikiHeros::showStats(const std::array<int, 5>& now, const std::array<int, 5>& most) {
  for (int i = 0; i < 5; ++i) {
    auto place = static_cast<std::size_t>(i);
    if (values.has(i)) setText(values[i], GameManager::SpokenNumber(now[place]));
    if (!bars.has(i)) continue;
    bars[i]->max = static_cast<float>(most[place]);
    bars[i]->value(static_cast<float>(now[place]));
  }
}

// Awake means open eyes, and no nightcap.
Object& UI_WinWikiHeros::stand(const Template& figure, const Ref<Object>& place, bool awake) {
  place->destroyChildren();
  place->active(true);
  Object& made = figure.copy(*place);
  made.scale({figureScale, figureScale});
  made.active(true);
  if (awake) {
    if (auto* eyes = made.get<Figure>()) eyes->awake = true;
    if (Object* cap = partOf(made, "cap")) cap->active(false);
  }
  return made;
}
