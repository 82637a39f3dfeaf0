#include "heroes/UI_WinHeroBloquer.h"

#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "heroes/HeroFrame.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinHeroBloquer, txt_nomHero, txt_levelHero, txt_messageHero1, txt_messageHero2, txt_vostrasRequis, img_hero,
       img_cardenas, btn_ouvrirBoutique, btn_voirpouvoir, btn_close)

namespace {
AT_START = Features::reset([] { UI_WinHeroBloquer::hero = nullptr; });
}

bool UI_WinHeroBloquer::OpenModal(const Args& parameters) {
  auto shown = arg<Ptr<Data_Heros>>(parameters, 0);
  if (!shown) return false;
  hero = shown;
  onClick(btn_close, [this] { QCore_UIManager::CloseModal(this); });
  onClick(btn_ouvrirBoutique, [this] { OuvrirLaBoutique(); });
  onClick(btn_voirpouvoir, [this] { VoirPouvoir(); });
  if (hero->iconFace) setPicture(img_hero, hero->iconFace);
  setText(txt_nomHero, HeroFrame::name(*hero));
  show(btn_ouvrirBoutique, hero->unlockByAchat);
  setText(btn_ouvrirBoutique, Data_GameVocab::GetTexte("UI_WinNotifNouveauHero_3"));
  show(img_cardenas, true);
  setText(txt_vostrasRequis, "x" + std::to_string(hero->prixVostra));
  setText(txt_levelHero, "Lv " + std::to_string(hero->levelUnlock + hero->level));
  setText(btn_voirpouvoir, Data_GameVocab::GetTexte("UI_WinNotifNouveauHero_1"));
  setText(txt_messageHero1, QTrad_Manager::GetTexte(hero->textData->KeyTradAttribut(5), 1));
  setText(txt_messageHero2, Data_GameVocab::GetTexte("UI_WinNotifNouveauHero_2"));
  return true;
}

void UI_WinHeroBloquer::VoirPouvoir() {
  DiveZiz::Log("Click sur le bouton voir pouvoir.");
  HeroFrame::seePower(hero, hero ? hero->linkYoutube : "");
  QCore_UIManager::CloseModal(this);
}

void UI_WinHeroBloquer::OuvrirLaBoutique() {
  DiveZiz::Log("Click sur Ouvrir la boutique.");
  hero = nullptr;
  constexpr int heroesAndSkills = 5;
  QCore_UIManager::OpenWindow("QWPay_UIWin_BaseShops", {heroesAndSkills}, {"QCurrencies_WalletMain_Hud"});
  QCore_UIManager::CloseModal(this);
}
