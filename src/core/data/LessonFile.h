// Reads assets/data/lessons.json, in which all lessons are written: what begins them, what they do, and what is said,
// in both languages. The records that the director plays are made from it. assets/data/README.md tells authors how.
#pragma once

#include "core/QTrad_Manager.h"

struct Data_Dialogue;
struct Data_ScenarioCombat;

namespace LessonFile {

// Gives a stage of a land the pages that belong to it.
void addTo(Data_ScenarioCombat& stage, int land);
// What is said, as texts of the game's data.
List<Ptr<QText_Lignetrad>> linesIn(const std::string& language);

}  // namespace LessonFile
