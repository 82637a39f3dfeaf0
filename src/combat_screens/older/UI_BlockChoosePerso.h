// A hero's page in a carousel: who he is, how strong for the stage, what he has equipped, and what keeps him from
// going.
#pragma once

#include "engine/ui/Parts.h"
#include "engine/ui/Slider.h"

struct Data_Heros;

class UI_BlockChoosePerso final : public Component {
 public:
  DESCRIBED(UI_BlockChoosePerso, Component)
  static constexpr int SKILLS_COUNT = 3;

  struct Data {
    Picture hero;
    std::string name;
    int health = 0, maxHealth = 0;
    bool enExploration = false;
    int minStatRequired = 0;
    int StatHealthLvl = 0, statStrengthLvl = 0, statDefenseLvl = 0;
    std::vector<Picture> gems, skills;
    Picture ultra_skill;
    bool activeHeal = false;
    Ptr<Data_Heros> heroData;

    // All that the hero tells; gem colours as pictures, by QData_Enum::GemColor.
    static Data of(const Ptr<Data_Heros>& hero, int minStatRequired, const List<Picture>& gemColors);
  };

  Ref<Image> Avatar, HealthGaugeColor, UltraSkill;
  Ref<Object> frame;  // The hero stands in it, in front of his poster.
  Vec3 HeroScale;
  Ref<Label> EnExploText, Name, Health, StateText, txt_soin;
  Ref<Object> KOText, StateBlock;
  Ref<Slider> HealthGauge;
  Ref<Button> UpgradeBtn, btn_soin;
  Ref<Label> StrengthValue, DefenseValue, StrengthRequired, DefenseRequired;
  std::vector<Ref<Image>> Gems = std::vector<Ref<Image>>(SKILLS_COUNT), Skills = std::vector<Ref<Image>>(SKILLS_COUNT);
  Color OKColor, NotOKColor;
  Ref<Label> HealthText, LvlIntroText, StrengthText, DefenseText;

  void SetData(const Data& payload, Action onUpgradeBtnClicked);
  bool SetParent(const Ref<Object>& parent);
  static void batchSetImage(const std::vector<Picture>& source, const std::vector<Ref<Image>>& destination, int limit);

  void onStart() override;
  void onFrame() override;

 private:
  void showHealth();
  Data shown;
  bool strongEnough = false;
};
