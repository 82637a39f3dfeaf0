// What players owe and pay by mobile money. An invoice is open, then asked (the operator asks the player), and has one
// of these ends for good: paid, refused, poor (too little money), failed, cancelled.
#pragma once

#include "studio/Answer.h"

namespace Invoices {

// The digits of a number as players type it.
std::string phoneIn(const nlohmann::json& question);

// The operator's question is withdrawn after ten minutes. To be called before anybody looks at an invoice.
void closeOld(Studio& studio);

// Who signs in was a guest until now: his invoices go along to the player that he turns out to be. `question` names the
// guest and proves him; else nothing moves.
void follow(Studio& studio, const nlohmann::json& question, const std::string& player);

}  // namespace Invoices
