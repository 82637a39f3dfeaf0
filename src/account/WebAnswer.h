// How the account's client reads what servers answer. Only whole answers change what the player has.
#pragma once

#include <nlohmann/json.hpp>

#include "engine/type/ForeignJson.h"
#include "engine/web/WebRequest.h"

// Hotels and operators answer for every server with a page of their own that asks for a login, as if all were well. The
// question has reached nobody.
bool isPage(const WebRequest& request);

// The reply's object; null when the request failed or the reply is something else.
nlohmann::json objectIn(const WebRequest& request);

// Each of these keys holds a text, and those in `filled` one that isn't empty.
bool hasTexts(const nlohmann::json& object, const std::vector<const char*>& filled,
              const std::vector<const char*>& others = {});

// A value as its text; empty when it is missing or null.
std::string webText(const nlohmann::json& object, const std::string& key);
// What parts the digits of a number. Beyond ASCII servers know blanks of many kinds, which are one here.
char webMark(const nlohmann::json& object, const std::string& key, char otherwise);

// How an operation went is for the window that still waits for it: a status that nobody reads would hold up the next
// synchronisation.
template <class Status>
void endStatus(Status& status, Status waiting, Status result) {
  if (status == waiting) status = result;
}

// Empties everything that would let others in, in linked accounts too: for what leaves this phone.
void blankSecrets(nlohmann::json& record);
