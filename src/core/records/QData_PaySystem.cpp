#include "core/records/QData_PaySystem.h"

FIELDS(QData_Style, background_color, foreground_color, position, label)
FIELDS(QData_SubPaySystem, name, tag, type, iconUrl)
FIELDS(QData_PaySystem, name, tag, iconUrl, type, aggregator, subpaysystems, style)

List<Ptr<QData_PaySystem>> QData_PaySystem::ToCompatiblePaySystems(const Ptr<QData_PaySystem>& system) {
  if (!system->aggregator) return {system};
  List<Ptr<QData_PaySystem>> all;
  if (system->subpaysystems == nullptr) return all;
  for (auto& one : system->subpaysystems) {
    if (!one) continue;
    auto* known = all.find([&](auto& made) { return made->type == one->type; });
    if (!known) {
      auto made = make<QData_PaySystem>(*system);
      made->type = one->type;
      made->subpaysystems = {};
      all.add(made);
      known = &all.back();
    }
    (*known)->subpaysystems.add(one);
  }
  return all;
}
