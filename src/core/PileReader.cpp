#include "core/PileReader.h"

#include "core/DiveZiz_Json.h"
#include "engine/Text.h"
#include "engine/file/Files.h"

namespace {

void setPileAside(const std::string& path, const std::string& why) {
  logWarning(filled("[Save System] - {0} is set aside: {1}", path, why));
  Files::setAside(path);
}

// One file as a record of this kind. The cipher may have been switched on or off since it was written. Throws when it
// reads neither way.
Ptr<QWorldLiveOps_Base_Data> pileIn(const std::string& path, const RecordType& type) {
  std::exception_ptr first;
  for (bool encrypted : {DiveZiz::json::enciphers(), !DiveZiz::json::enciphers()}) {
    try {
      Ptr<QWorldLiveOps_Base_Data> record(
          std::shared_ptr<QWorldLiveOps_Base_Data>(static_cast<QWorldLiveOps_Base_Data*>(type.make())));
      fromJson(type, record.get(), DiveZiz::json::read(path, encrypted).value(), Form::Local);
      if (!record->canBeLoaded) throw std::runtime_error("it holds no whole record");
      return record;
    } catch (const DiveZiz::Unreadable&) {
      throw;
    } catch (const std::exception&) {
      if (!first) first = std::current_exception();
    }
  }
  std::rethrow_exception(first);
}

}  // namespace

PileFiles::PileFiles(Ptr<QWorldLiveOps_Base_Data> pile) : probe(std::move(pile)) {
  bool complete;
  for (auto& name : probe->GetAllNamesFichiersSaves(&complete)) paths.push_back(probe->folder() + "/" + name);
  if (!complete) throw DiveZiz::Unreadable("can't look for saves");
  if (Files::exists(probe->previousFile())) paths.push_back(probe->previousFile());
}

std::string PileFiles::name() const { return Files::nameOf(paths.at(looked - 1)); }

Ptr<QWorldLiveOps_Base_Data> PileFiles::read() {
  if (given) refused.push_back(paths[looked - 1]);
  given = false;
  while (looked < paths.size()) {
    const std::string& path = paths[looked++];
    try {
      auto record = pileIn(path, *RecordType::of(typeid(*probe)));
      given = true;
      return record;
    } catch (const DiveZiz::Unreadable&) {
      throw;
    } catch (const std::exception& error) {
      setPileAside(path, error.what());
    }
  }
  return nullptr;
}

Task<bool> PileFiles::keep(QWorldLiveOps_Base_Data& record) {
  for (auto& path : refused) setPileAside(path, "the game can't use it");
  std::string source = paths[looked - 1], previous = probe->previousFile();
  std::vector<std::string> older(paths.begin() + looked, paths.end());
  return record.SauvegardeLocaleTambour([=] {
    if (source != previous) Files::move(source, previous);
    for (auto& path : older)
      if (path != previous) Files::remove(path);
  });
}
