// How the studio's routes read what they are asked, and say no.
#pragma once

#include <httplib.h>

#include <nlohmann/json.hpp>

#include "studio/Database.h"
#include "studio/Studio.h"

// Thrown by a route: the answer is this code with this body, and nothing that the route wrote is kept.
struct Refused {
  int status;
  nlohmann::json body;
};

// The request's JSON object. The game takes some codes and words literally, so what makes no sense gets a 422 with
// neither of them. Read, it takes twenty times its length, which counts unpacked.
nlohmann::json questionIn(const httplib::Request& request, std::size_t longest = 1 << 16);
// A text of it, as long as a form takes; empty when it is missing, null or something else.
std::string textIn(const nlohmann::json& object, const std::string& key, std::size_t longest = 255);

// A part of a form that may bring files: a file has a name of its own.
struct FormPart {
  std::string_view name, fileName, content;
};
std::vector<FormPart> formIn(const httplib::Request& request);

// For what opens accounts without a word: only who sits at this machine may ask, and nobody whom a proxy lets in.
void mustSitHere(const httplib::Request& request);

void answer(httplib::Response& reply, const nlohmann::json& body, int status = 200);
// For browsers: HTML, in the studio's colours.
void answerPage(httplib::Response& reply, const std::string& content);

// Texts that nobody guesses: names of players and devices, and what proves them.
std::string newId();
std::string newToken();
