// What a list of saves showed of one in earlier versions. Copies of that time are still told apart by it, and so is a
// game that the studio has mended.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/DateTime.h"
#include "engine/type/Ptr.h"
#include "engine/type/Record.h"

struct QData_GameManager;
struct QData_SaveInfos;

struct SaveInfos {
  DESCRIBED(SaveInfos)

  int ThumbID = 0;  // slideshow whose picture stands for the save; -1: none
  std::string Stage;
  double PlayTime = 0;  // seconds
  DateTime Date;        // when the game was begun
  int Aps = 0, Vostras = 0, StoryVar = 0;
  std::string IdDeviceSession, IdZorariVoroz;

  // What today's record says too, to be copied from one to the other.
  static auto common(auto& infos) {
    return std::tie(infos.ThumbID, infos.Stage, infos.PlayTime, infos.Date, infos.Aps, infos.Vostras, infos.StoryVar);
  }

  // None for a game that hasn't begun, unless `forced`.
  static Task<Ptr<SaveInfos>> GetSaveInfos(Ptr<QData_GameManager> gameDatas, bool forced);
  Ptr<QData_SaveInfos> ToNewSaveInfos() const;

  std::string AsJson() const;
  // None when the text can't be read.
  static Ptr<SaveInfos> FromJson(const std::string& json);

  // Two that are none are the same.
  static bool Equals(const Ptr<SaveInfos>& one, const Ptr<SaveInfos>& other);
  std::string ToString() const;
};
