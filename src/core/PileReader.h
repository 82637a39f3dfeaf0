// Finds the newest file of a pile that can be used, and tidies the pile around it. Every owner of a pile reads it so:
//
//   PileReader<PlayerRunSave_Data> files;
//   if (auto profile = files.next()) files.keep(*profile);
//
// Whoever can't use a record asks for the next one. What is damaged or can't be used is set aside, never deleted. A
// disk that can't be read throws DiveZiz::Unreadable: that says nothing about what is on it.
#pragma once

#include "core/QWorldLiveOps_Base_Data.h"

class PileFiles {
 public:
  // There was no file at all, readable or not.
  bool empty() const { return paths.empty(); }
  // The file that the last record came from.
  std::string name() const;

  // Writes the record again, one tag further. Once that is on the disk the others go, but for the file that it came
  // from: that one waits beside the pile for the day when the only one left is damaged.
  Task<bool> keep(QWorldLiveOps_Base_Data& record);

 protected:
  explicit PileFiles(Ptr<QWorldLiveOps_Base_Data> probe);
  Ptr<QWorldLiveOps_Base_Data> read();

 private:
  const Ptr<QWorldLiveOps_Base_Data> probe;
  std::vector<std::string> paths, refused;  // newest first
  std::size_t looked = 0;                   // at so many of them
  bool given = false;                       // the last one held a record
};

template <class Record>
class PileReader : public PileFiles {
 public:
  PileReader() : PileFiles(make<Record>()) {}
  // None when there is no further one.
  Ptr<Record> next() { return read().template as<Record>(); }
};
