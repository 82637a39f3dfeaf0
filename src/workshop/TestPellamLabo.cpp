// Marks of older test scenes, whose files may still name them. They do nothing.
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

struct TestPellamLaboManequin final : Component {
  DESCRIBED(TestPellamLaboManequin, Component)
};
FIELDS(TestPellamLaboManequin)

struct TestPellamLaboShootMagic final : Component {
  DESCRIBED(TestPellamLaboShootMagic, Component)
};
FIELDS(TestPellamLaboShootMagic)

struct Test_ContinentPellam final : Component {
  DESCRIBED(Test_ContinentPellam, Component)
  Ref<Button> btnRestart, btnAddStory;
  Ref<Label> nivStory;
};
FIELDS(Test_ContinentPellam, btnRestart, btnAddStory, nivStory)
