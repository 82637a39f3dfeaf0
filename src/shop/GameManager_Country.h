// The player's country: it decides in which markets the shop sells.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/task/Task.h"
#include "engine/type/Ptr.h"

struct QData_Country;

namespace GameManager {

// Downloads the countries into the save; true when some came.
Task<bool> FetchCountries();

// Lets the player choose. `then` hears whether there is a country now.
void SetCountry(const std::string& message, const Picture& illustration, std::function<void(bool)> then);
void UpdateCountry(const Ptr<QData_Country>& country, const std::function<void(bool)>& then);

// The shop has to be read again; the countries too, if asked for.
void RequireStoreReload(bool resetCountry);

bool CountrySelected();
bool CurrencyConversionAccepted();

}  // namespace GameManager
