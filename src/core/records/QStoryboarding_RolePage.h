// Tutorials and scripted fights are data: lists of pages, each with the moment it waits for and its commands.
#pragma once

#include "core/QData_Enum_Combat.h"
#include "core/QData_Enum_Puzzle.h"
#include "core/QData_Enum_Story.h"
#include "core/records/QStoryboarding_RoleCommand.h"

struct QStoryboarding_RolePage {
  DESCRIBED(QStoryboarding_RolePage)

  int _id = 0;
  std::string _roleUID;  // under which the player's save counts it
  std::string _name = "Role_";
  QData_Enum::TipePageDeclencheur _declencheur = QData_Enum::TipePageDeclencheur::automatique;
  float _delaiReplay = 0;
  bool _playOnlyOnceInScene = false;
  bool _nePasSupprimerEffetsStatiques = false;  // the next page goes on with what this one suspends
  bool _forcerExecutionToutesCommandes = true;  // each command is repeated until it succeeds
  bool _forcerMaskOnWorldMapFirstTime = false;
  Ptr<QCore_Condition> _condition = make<QCore_Condition>(), _persistentCondition = make<QCore_Condition>();
  List<Ptr<QStoryboarding_RoleCommand>> _commands;
  List<QData_Enum::TypeEtatStaticCombat> _combatPasiveEffects;
  List<QData_Enum::TypeEtatStaticPuzzle> _puzzlePasiveEffects;
  int _parentID = -1;

  // Same id, name and number of commands.
  bool operator==(const QStoryboarding_RolePage& other) const;

  // Whether it may begin, asked for a scene or a stage.
  static Task<bool> TestCondition(Ptr<QStoryboarding_RolePage> page, int parentID);
  // Whether it would not begin any more. Its commands give up then.
  static Task<bool> ConditionNotValidAnyMore(Ptr<QStoryboarding_RolePage> page, Args extraParameters = {});
  // All of them, in turn. True when nothing stopped it: neither a command that can't be done nor the director.
  static Task<bool> ExecuteCommands(Ptr<QStoryboarding_RolePage> page, Cancel token);
};

struct QStoryboarding_RoleListePage {
  DESCRIBED(QStoryboarding_RoleListePage)
  std::string _labelName;
  List<Ptr<QStoryboarding_RolePage>> _rolePages;
  Ptr<QCore_Condition> _conditionChargement = make<QCore_Condition>();  // when it joins the scene's tutorials
  int _executerTousLesXcombats = 0;                                     // on the map: only every so many fights
};

// All tutorials of one scene.
struct QStoryboarding_AssetDB {
  DESCRIBED(QStoryboarding_AssetDB)
  List<Ptr<QStoryboarding_RoleListePage>> ListePagesBD;
  static Ptr<QStoryboarding_AssetDB> read(const std::string& key);
};
