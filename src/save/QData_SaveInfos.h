// What a list of saves shows of one, and what tells two of them apart: how far it is, when and on which device it was
// made. The members with an underscore are the ones to write; Patch copies them to the others, which travel with them.
#pragma once

#include "core/QWorldLiveOps_Base_Data.h"

struct QData_GameManager;
struct QData_SaveEvo;
struct QData_SaveGameEvo;
struct QWorldDeviceSession_Data;
struct SaveInfos;

struct QData_SaveInfos : QWorldLiveOps_Base_Data {
  DESCRIBED(QData_SaveInfos, QWorldLiveOps_Base_Data)

  int _ThumbID = 0;  // slideshow whose picture stands for the save; -1: none
  std::string _Stage;
  float _PlayTime = 0;     // seconds
  std::int64_t _Date = 0;  // a packed date
  int _Aps = 0, _Vostras = 0, _StoryVar = 0;
  int _NumEtape = 0, _TypeEtape = 0;
  std::string _RegionKeyTrad, _IdDeviceSession;

  int ThumbID = 0;
  std::string Stage;
  double PlayTime = 0;
  DateTime Date;
  int Aps = 0, Vostras = 0, StoryVar = 0;
  int NumEtape = 0, TypeEtape = 0;
  std::string RegionKeyTrad, IdDeviceSession;

  void ConfigSaveTambour() override { configure("MetaDataSelvaneZVXSaves_", 10, 5); }

  // --- Made from a save, or from the live state. None when there is nothing to make it from. ---

  static Ptr<QData_SaveInfos> GetSaveInfosSimple(const Ptr<QData_SaveEvo>& gameDatas,
                                                 const Ptr<QWorldDeviceSession_Data>& devidession);
  // Finds the present stage and a picture too, and writes the stage into the save.
  static Task<Ptr<QData_SaveInfos>> GetSaveInfosAdvanced(Ptr<QData_SaveEvo> gameDatas,
                                                         Ptr<QWorldDeviceSession_Data> devidession);
  // `forced` describes a new game when there is none. `useSavedDescription` takes the stage from the last save.
  static Task<Ptr<QData_SaveInfos>> GetSaveInfos(Ptr<QData_GameManager> gameDatas,
                                                 Ptr<QWorldDeviceSession_Data> devidession, bool forced = false,
                                                 bool useSavedDescription = false, Cancel ct_source = {});

  // The stage that the story has come to.
  struct Step {
    int numero = 0, type = 0;
    std::string regionKey;  // unknown when empty

    void noteIn(QData_SaveGameEvo& game) const;
  };
  static Task<std::optional<Step>> FindStage(int storyVar);
  // The last story among the slideshows that the player has seen; -1: none.
  static Task<int> FindPicture(List<int> slideshows);

  void SetStageString();
  void Patch();
  void TakeTwins();  // The other way.
  // As earlier versions wrote it.
  Ptr<SaveInfos> ToOldSaveInfos();

  // --- As one text, for servers ---

  std::string AsJson();
  // None when the text can't be read.
  static Ptr<QData_SaveInfos> FromJson(const std::string& json);

  // The same save; made on the same device. Two that are none are the same.
  static bool Equals(const Ptr<QData_SaveInfos>& one, const Ptr<QData_SaveInfos>& other);
  bool CompareDeviceSessionInfosTo(const Ptr<QData_SaveInfos>& other) const;
  // Further in the story, then more stars, then longer played; any comes before none.
  int CompareTo(const Ptr<QData_SaveInfos>& other) const;
  std::string ToString() const;
};
