// One slot of the bag: a glyph, how many bites are left, and how long until the next one.
#pragma once

#include "engine/draw/Image.h"
#include "engine/draw/Label.h"
#include "engine/object/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"

struct Data_Glyphe;

class QItemCollection_BouffeConsomableCombatWidget final : public Component {
 public:
  DESCRIBED(QItemCollection_BouffeConsomableCombatWidget, Component)

  Ref<Button> btn_consommer;
  int CurrentGlypheID = -1;

  // False for none.
  bool InitWidget(const Ptr<Data_Glyphe>& glyphe);
  void ConsommerGlypheCosmetic(const Ptr<Data_Glyphe>& glyphe);
  // Its colours as they belong to what is left.
  void Refresh();
  void onFrame() override;

 private:
  void PlayGlyphSon(const Data_Glyphe& glyphe);
  void InstantiatePrefabOnObject(const Template& effect, Vec3 offset = {});
  void StartCoolDown(const Data_Glyphe& glyphe);
  void coolDown(float delta, const Data_Glyphe& glyphe);

  Ref<Label> txt_quantite, txt_cooldownValue;
  Ref<Image> img_iconBouffe;
  Ref<Slider> AnimeImageBonusAP, sld_cooldownSlider;
  Ref<Object> gameObjectBonusAnim, badge, plate;
  Picture spt_lockedIcon;
  float colorDownFactor = 0.4f;

  Ref<Object> _hpBasEffect;
  float _countDownChrono = 0, _countDownDelay = 1;
  int countShown = -1, secondsShown = -1;
};
