// A pack of the shop: what it gives, and its price in each market. Servers and saves use the fields' names.
#pragma once

#include "core/DiveZiz.h"
#include "core/QCore_Condition.h"
#include "core/QData_Enum_Services.h"
#include "engine/draw/Picture.h"

struct Price {
  DESCRIBED(Price)
  int devise = 1;  // QData_Enum::Currency, in the days when each pack had one
  float valeur = 0, old_price = 0;
  std::int64_t delay_promo = 0;  // seconds that a promotional offer lasts
  std::string tag_article;       // of this price; the store's product id where the store sells it
  std::string groupe_tarifaire;  // tag of the market
};

struct Gain {
  DESCRIBED(Gain)
  int type = 0;   // QData_Enum::TypePackGain
  int value = 0;  // an amount, or the id of a hero, glyph or skill
};

struct PackPaiementV2;

struct PackPaiement {
  DESCRIBED(PackPaiement)
  virtual ~PackPaiement() = default;

  int id = -1;
  std::string type = "pack_store", name, name_en;
  std::string service_tag = DiveZiz::zorariVorozServiceTag;
  std::string tag;
  List<Ptr<Price>> prices;
  std::string format = "digital", picture, description, description_en, website, social_pages;
  std::string shortGainDesc, shortGainDesc_en;
  bool notDisplay = false, isSpecial = false;
  List<Ptr<Gain>> gains{make<Gain>()};
  Ptr<QCore_Condition> condition = make<QCore_Condition>();
  int maxAchat = 0;  // 0: as often as one likes
  int priority = 0;
  Picture sprite;  // its picture, once a tile has shown it

  // The first one, which is made where there is none.
  const Ptr<Price>& GetPrice();
  // The pack as the studio sells it today. Its market joins the player's markets when it is not there yet.
  Ptr<PackPaiementV2> Enhance();
};

// Of the studio's present gateway. It may also be a product elsewhere, with a gallery and a link.
struct PackPaiementV2 : PackPaiement {
  DESCRIBED(PackPaiementV2, PackPaiement)

  struct CrossMediaTarget {
    DESCRIBED(CrossMediaTarget)
    std::string external_url, button_text, icon_url;
  };
  struct CrossMediaImage {
    DESCRIBED(CrossMediaImage)
    std::string image_url, description;
  };

  int metadata_status = 0;
  std::string metadata_desc, metadata;  // more fields of the pack, as JSON
  bool is_cross_media = false;
  Ptr<CrossMediaTarget> target;
  List<Ptr<CrossMediaImage>> gallery = nullptr;
  bool promo = false;
  std::string background_promo;

  // Names it everywhere at the gateway, and at the phone's store.
  std::string GetArticleTag() const;
  // What isn't in fields of its own. A text that can't be read changes nothing more.
  static std::string getPackMetadata(const PackPaiement& pack);
  void FillFromMetadata();
  // One copy for each price; the pack itself when it has none.
  List<Ptr<PackPaiementV2>> ToMonoPricePacks() const;
};
