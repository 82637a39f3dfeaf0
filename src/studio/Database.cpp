#include "studio/Database.h"

#include <sqlite3.h>
#include <sys/stat.h>

#include <nlohmann/json.hpp>

#include "engine/file/Files.h"

using nlohmann::json;

namespace {

std::vector<const char*>& knownTables() {
  static std::vector<const char*> all;
  return all;
}

void bind(sqlite3_stmt* statement, int place, const json& value) {
  if (value.is_null())
    sqlite3_bind_null(statement, place);
  else if (value.is_boolean())
    sqlite3_bind_int(statement, place, value.get<bool>());
  else if (value.is_number_integer())
    sqlite3_bind_int64(statement, place, value.get<std::int64_t>());
  else if (value.is_number())
    sqlite3_bind_double(statement, place, value.get<double>());
  else {
    std::string text = value.is_string() ? value.get<std::string>() : value.dump();
    sqlite3_bind_text(statement, place, text.data(), static_cast<int>(text.size()), SQLITE_TRANSIENT);
  }
}

json column(sqlite3_stmt* statement, int place) {
  switch (sqlite3_column_type(statement, place)) {
    case SQLITE_NULL: return nullptr;
    case SQLITE_INTEGER: return sqlite3_column_int64(statement, place);
    case SQLITE_FLOAT: return sqlite3_column_double(statement, place);
    default: {
      auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, place));
      return std::string(text, sqlite3_column_bytes(statement, place));
    }
  }
}

}  // namespace

bool Database::table(const char* sql) {
  knownTables().push_back(sql);
  return true;
}

Database::Database(const std::string& path) {
  Files::makeFolder(Files::folderOf(path));
  if (sqlite3_open(path.c_str(), &file) != SQLITE_OK) {
    std::string why = sqlite3_errmsg(file);
    sqlite3_close(file);
    throw std::runtime_error("the studio's data can't be opened: " + path + ": " + why);
  }
  chmod(path.c_str(), 0600);         // Nobody else's on this machine, whoever runs the servers.
  sqlite3_busy_timeout(file, 5000);  // Another program may be writing.
  try {
    rows("pragma journal_mode = wal");
    rows("pragma synchronous = normal");        // No commit waits for the disk: see reachDisk.
    rows("pragma wal_autocheckpoint = 16000");  // Each one waits for the disk, and everybody with it.
    rows("attach ':memory:' as wanted");
    for (auto* sql : knownTables()) bring(sql);
    rows("detach wanted");
  } catch (...) {  // On a full disk, say. Whoever asks next tries again.
    sqlite3_close(file);
    throw;
  }
}

Database::~Database() { sqlite3_close(file); }

std::int64_t Database::changes() const { return sqlite3_total_changes64(file); }

void Database::reachDisk() {
  sqlite3_file* log = nullptr;
  sqlite3_file_control(file, "main", SQLITE_FCNTL_JOURNAL_POINTER, &log);
  // Where the disk can't have a log, each commit has waited already.
  if (log && log->pMethods && log->pMethods->xSync(log, SQLITE_SYNC_NORMAL) != SQLITE_OK)
    throw std::runtime_error("the studio's data: the disk doesn't take it");
}

// Makes a table or an index. An older file has the table already, but not the columns that were added since.
void Database::bring(const std::string& table) {
  rows(table);
  constexpr std::string_view start = "create table if not exists ";
  if (!table.starts_with(start)) return;
  std::string rest = table.substr(start.size()), name = rest.substr(0, rest.find(' '));
  rows("create table wanted." + rest);
  json added = rows(
      "select name, type, coalesce(dflt_value, 'null') as value from pragma_table_info(?1, 'wanted')"
      " where name not in (select name from pragma_table_info(?1, 'main'))",
      {name});
  for (auto& column : added)
    rows("alter table main." + name + " add column " + column["name"].get<std::string>() + " " +
         column["type"].get<std::string>() + " default " + column["value"].get<std::string>());
}

json Database::rows(const std::string& sql) { return rows(sql, Values()); }

json Database::rows(const std::string& sql, const Values& values) {
  sqlite3_stmt* made = nullptr;
  auto fail = [&] { throw std::runtime_error(std::string("the studio's data: ") + sqlite3_errmsg(file)); };
  if (sqlite3_prepare_v2(file, sql.c_str(), -1, &made, nullptr) != SQLITE_OK) fail();
  std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> statement(made, sqlite3_finalize);
  for (std::size_t i = 0; i < values.size(); ++i) bind(made, static_cast<int>(i) + 1, values[i]);
  json found = json::array();
  int result;
  while ((result = sqlite3_step(made)) == SQLITE_ROW) {
    json one = json::object();
    for (int i = 0; i < sqlite3_column_count(made); ++i) one[sqlite3_column_name(made, i)] = column(made, i);
    found.push_back(std::move(one));
  }
  if (result != SQLITE_DONE) fail();
  return found;
}

json Database::row(const std::string& sql, const Values& values) {
  json found = rows(sql, values);
  return found.empty() ? json() : found[0];
}
