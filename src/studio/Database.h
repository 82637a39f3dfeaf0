// What the studio remembers: one SQLite file, also when two programs serve from it. Each theme names its tables in its
// own source file; they are made when the file is first opened:
//
//   AT_START = Database::table("create table if not exists gifts (uid text primary key, ...)");
//
// A column that is added at its end, with a default, comes into files that are older, too.
// Rows come as JSON objects by column. Values never stand in the SQL: they take the places of its question marks.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/AtStart.h"
#include "engine/Standard.h"

struct sqlite3;

class Database {
 public:
  explicit Database(const std::string& path);
  ~Database();
  Database(const Database&) = delete;

  using Values = std::vector<nlohmann::json>;
  // All rows, or the first one: null when there is none.
  nlohmann::json rows(const std::string& sql, const Values& values);
  nlohmann::json rows(const std::string& sql);
  nlohmann::json row(const std::string& sql, const Values& values);

  // How many rows were changed since it was opened.
  std::int64_t changes() const;
  // Waits until the disk has all that was committed. Others may use the file meanwhile.
  void reachDisk();

  static bool table(const char* sql);

 private:
  void bring(const std::string& table);

  sqlite3* file = nullptr;
};
