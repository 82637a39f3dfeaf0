// A component of which the game expects one at a time, and which is reached from anywhere:
//
//   class UI_Map : public QMonoSingleton<UI_Map> { public: DESCRIBED(UI_Map, Component) ... };
//   if (UI_Map::Instance()) UI_Map::Instance()->Show();
//
// The last one created counts. A kind with an onCreated of its own calls this one first.
#pragma once

#include "core/DiveZiz_Log.h"
#include "engine/object/Component.h"

template <class T>
class QMonoSingleton : public Component {
 public:
  static const Ref<T>& Instance() {
    if (!_instance) DiveZiz::Log("{0} EST NULL", typeName(typeid(T)));
    return _instance;
  }

  void onCreated() override { _instance = static_cast<T*>(this); }

 private:
  inline static Ref<T> _instance;
};
