#include "storyboard/Lesson.h"

#include "core/data/DiveZiz_Assets.h"
#include "save/Player.h"
#include "shell/LoadingManager.h"

Lesson::Lesson() {
  player::start();
  Director::LoadTutoPlayed();
}

Ptr<QStoryboarding_RoleCommand> Lesson::command(QData_Enum::TipeCommande code, float x, float y) {
  auto made = make<QStoryboarding_RoleCommand>();
  made->_commandParameters = make<QVectorN>(+code, x, y);
  return made;
}

Ptr<QStoryboarding_RoleCommand> Lesson::message(float seconds) {
  auto made = command(QData_Enum::TipeCommande::AfficherMessage);
  made->_commandText->infos = "Listen!";
  made->_commandParameters->w = seconds;
  made->_commandParameters->special = "huds";
  return made;
}

Ptr<QVectorN> Lesson::neverPlayed() {
  return make<QVectorN>(+QData_Enum::TipeCondition::LenombreDeRepetitionDuTutoDynamique, 0, 0);
}

Lesson::Page Lesson::page(const std::string& name, std::vector<Ptr<QStoryboarding_RoleCommand>> commands,
                          std::vector<Ptr<QVectorN>> when) {
  auto made = make<QStoryboarding_RolePage>();
  made->_name = made->_roleUID = name;
  for (auto& one : commands) made->_commands.add(one);
  auto tests = make<QData_SubList>();
  for (auto& one : when) tests->listeVectN.add(one);
  if (!when.empty()) made->_condition->listeConditions.add(tests);
  return made;
}

void Lesson::arrive(Scene scene, std::vector<Page> pages) {
  auto list = make<QStoryboarding_RoleListePage>();
  for (auto& one : pages) list->_rolePages.add(one);
  auto all = make<QStoryboarding_AssetDB>();
  all->ListePagesBD.add(list);
  DiveZiz::_assetCache->AddScriptable("bd_QAsset_DynamicTutoDB_" + std::to_string(+scene), all);
  LoadingManager::CurrentScene = scene;
  LoadingManager::OnLoadingEnds(scene);
}
