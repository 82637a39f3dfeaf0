#include "heroes/UI_WinHeroDebloquer.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/anim/Tween.h"
#include "engine/sound/Mixer.h"
#include "heroes/HeroFrame.h"
#include "heroes/QHeroesManagement_HeroPrefabsComp.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinHeroDebloquer, txt_heroName, txt_message, btn_voirpouvoir, btn_ok, btn_close, animHero)

bool UI_WinHeroDebloquer::OpenModal(const Args& parameters) {
  dataHero = arg<Ptr<Data_Heros>>(parameters, 0);
  if (!dataHero) return false;
  for (auto& button : {btn_close, btn_ok}) onClick(button, [this] { QCore_UIManager::CloseModal(this); });
  onClick(btn_voirpouvoir, [this] { VoirPouvoir(); });
  setText(txt_heroName, HeroFrame::name(*dataHero));
  setText(txt_message, QTrad_Manager::GetTexte(dataHero->textData->KeyTradAttribut(6), 1));
  setText(btn_voirpouvoir, Data_GameVocab::GetTexte("UI_WinNotifHeroDebloque_1"));
  Vec3 scale{1.1f, 1.1f, 1};
  if (animHero) figure = HeroFrame::InstantiateHeros(*dataHero, *animHero, scale);
  return true;
}

// He is still asleep when the window opens, and then he isn't.
void UI_WinHeroDebloquer::onStart() {
  theMixer().playOnce(Clip("jingles/hero"));
  auto* body = figure ? figure->get<QHeroesManagement_HeroPrefabsComp>() : nullptr;
  if (!body) return;
  body->Asleep(true);
  after(*this, 0.9f, [this, body = Ref(body)] {
    if (body) body->Asleep(false);
    HeroFrame::levelUp(figure);
  }).realTime();
}

void UI_WinHeroDebloquer::VoirPouvoir() {
  DiveZiz::Log("Voir le pouvoir");
  if (!GameManager::data) return;
  int language = GameManager::data->langue();
  if (language <= +QData_Enum::Langue::Anglais)
    HeroFrame::seePower(dataHero,
                        language == +QData_Enum::Langue::Anglais ? dataHero->linkYoutube_En : dataHero->linkYoutube);
  QCore_UIManager::CloseModal(this);
}
