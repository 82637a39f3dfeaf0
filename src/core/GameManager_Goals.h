// What players are told of a stage: its idea, and its three wishes, as the pause and victory windows show them.
#pragma once

#include "engine/draw/Label.h"

struct Data_ScenarioCombat;
struct QVectorN;

namespace GameManager {

// The line that says what is to be found out there. Only players' stages have one.
std::string IdeaOf(const Data_ScenarioCombat& stage);

// A wish in words: "Réveille tout le monde en 1 min 20".
std::string GoalText(const QVectorN& wish);

// For each wish: its text, a tick when it was met, and how far it is. Parts that are missing are skipped.
void DisplayGoal(const List<Ref<Label>>& textes, const List<Ref<Object>>& coches, const List<Ref<Label>>& statuts,
                 bool barrer);

}  // namespace GameManager
