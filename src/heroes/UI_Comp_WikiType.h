// An entry of the wiki's list. Its window fills it.
#pragma once

#include "engine/ui/Parts.h"

struct Data_Heros;
struct Data_Warrior;
struct QData_Diapo;

class UI_Comp_WikiType final : public Component {
 public:
  DESCRIBED(UI_Comp_WikiType, Component)

  Ref<Label> txt_nomWikiType, txt_description;
  Ref<Button> btn_compButton;
  Ref<Image> img_illustrationWikiType;
  List<Ref<Object>> UIPartSample;  // Copied for each entry.

  // The page of a hero or enemy; a slideshow plays.
  static void Open(const Ptr<Data_Heros>& item);
  static void Open(const Ptr<Data_Warrior>& item);
  static void Open(const Ptr<QData_Diapo>& item);
};
