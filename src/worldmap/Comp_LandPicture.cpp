#include "worldmap/Comp_LandPicture.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/QData_Continent.h"
#include "engine/draw/Image.h"

FIELDS(Comp_LandPicture)

void Comp_LandPicture::onCreated() {
  auto land = GameManager::data ? DiveZiz::GetContinent(GameManager::data->continentActu, true).result() : nullptr;
  if (auto* image = object().get<Image>(); image && land) image->picture = land->illustration;
}
