#include "studio/Players.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>

#include <condition_variable>
#include <list>
#include <mutex>
#include <set>

#include "engine/file/Cipher.h"
#include "engine/type/Letters.h"

using nlohmann::json;

AT_START = Database::table(
               "create table if not exists users (uuid text primary key, email text unique collate nocase,"
               " password text, name text default '', firstname text default '', countryCode text default '',"
               " phoneCode text default '', phone text default '', city text default '', gender text default '',"
               " welcomed integer default 0)") &&
           Database::table("create table if not exists tokens (hash text primary key, user text, welcomes integer)") &&
           Database::table(
               "create table if not exists networks (provider text, id text, user text, username text, email text,"
               " primary key (provider, id), unique (provider, user))") &&
           Database::table(
               "create table if not exists profiles (uid text primary key, user text unique, pseudo text default"
               " '' collate nocase, avatar_id integer default 0, holder text default '')") &&
           // What each start of a game asks for.
           Database::table("create index if not exists tokensOf on tokens (user)") &&
           Database::table("create index if not exists networksOf on networks (user)") &&
           Database::table("create index if not exists profilesNamed on profiles (pseudo)") &&
           Database::table("create index if not exists usersWithPhone on users (phone)");

namespace {

// A few at a time, in the order in which they came: each takes a core and 16 MB for a while, and others want their
// answers meanwhile. The last place is for another caller, and who has had a turn waits behind all others for his next.
class HashTurn {
 public:
  explicit HashTurn(const std::string& caller) : caller(caller) {
    auto isHis = [&](HashTurn* one) { return one->caller == caller; };
    std::unique_lock lock(guard);
    // Each holds up a thread, and would wait for longer than his phone does.
    if (waiting.size() >= 1000 && std::any_of(waiting.begin(), waiting.end(), isHis))
      throw Refused{429, {{"message", "too many at once"}}};
    waiting.push_back(this);
    callNext();
    called.wait(lock, [&] { return isIn; });
  }
  ~HashTurn() {
    std::lock_guard lock(guard);
    now.erase(now.find(caller));
    callNext();
  }

 private:
  static void callNext() {  // with the guard
    while (now.size() < 4) {
      auto next = std::find_if(waiting.begin(), waiting.end(), [](auto* one) { return now.count(one->caller) < 3; });
      if (next == waiting.end()) return;
      HashTurn* one = *next;
      waiting.erase(next);
      std::stable_partition(waiting.begin(), waiting.end(), [&](auto* other) { return other->caller != one->caller; });
      now.insert(one->caller);
      one->isIn = true;
      one->called.notify_one();
    }
  }

  static inline std::mutex guard;
  static inline std::multiset<std::string> now;
  static inline std::list<HashTurn*> waiting;
  const std::string caller;
  std::condition_variable called;
  bool isIn = false;
};

std::string slowHash(const std::string& password, const std::string& salt, const std::string& caller) {
  HashTurn turn(caller);
  unsigned char key[32];
  auto* from = reinterpret_cast<const unsigned char*>(salt.data());
  if (EVP_PBE_scrypt(password.data(), password.size(), from, salt.size(), 1 << 14, 8, 1, 64 << 20, key, sizeof key) !=
      1)
    throw std::runtime_error("a password could not be hashed");
  return Cipher::toBase64({reinterpret_cast<char*>(key), sizeof key});
}

}  // namespace

void Players::refuse(const char* name) { throw Refused{401, {{"errors", {{name, "unknown"}}}}}; }

json Players::asking(Studio& studio, const json& question) {
  auto& data = studio.data();
  json user = data.row("select * from users where uuid = ?", {textIn(question, "uuidQWUser")});
  if (user.is_null()) refuse("uuidQWUser");
  json token = data.row("select * from tokens where hash = ? and user = ?",
                        {Cipher::sha256(textIn(question, "authTokenQW")), user["uuid"]});
  if (token.is_null()) refuse("authTokenQW");
  if (token["welcomes"] == 1 && user["welcomed"] == 0)
    data.rows("update users set welcomed = 1 where uuid = ?", {user["uuid"]});
  return user;
}

std::string Players::newTokenFor(Studio& studio, const std::string& uuid, bool welcomes) {
  std::string token = newToken();
  studio.data().rows("insert into tokens (hash, user, welcomes) values (?, ?, ?)",
                     {Cipher::sha256(token), uuid, welcomes});
  // Nobody has so many phones: without an end he would fill the disk.
  studio.data().rows(
      "delete from tokens where user = ?1 and rowid <= (select rowid from tokens where user = ?1 order by rowid desc"
      " limit 1 offset 100)",
      {uuid});
  return token;
}

json Players::described(Studio& studio, const json& user, const std::string& token) {
  json told = {
      {"uuidQWUser", user["uuid"]}, {"authToken", token}, {"email", user["email"].is_null() ? "" : user["email"]}};
  for (auto key : {"name", "firstname", "countryCode", "phoneCode", "phone"}) told[key] = user[key];
  json networks = json::object();
  for (auto& one : studio.data().rows("select * from networks where user = ?", {user["uuid"]}))
    networks[one["provider"].get<std::string>()] = {{"id_user", one["id"]},
                                                    {"username", one["username"]},
                                                    {"token", "linked"},  // the network's own isn't kept
                                                    {"name", one["provider"]},
                                                    {"email", one["email"]}};
  told["networks"] = json::array({networks});
  return told;
}

json Players::profileOf(Studio& studio, const std::string& uuid) {
  auto& data = studio.data();
  data.rows("insert or ignore into profiles (uid, user) values (?, ?)", {newId(), uuid});
  return data.row("select * from profiles where user = ?", {uuid});
}

bool Players::nameIsTaken(Studio& studio, const std::string& pseudo, const std::string& exceptFor) {
  if (pseudo.empty()) return false;
  // The database finds "AWA" by "awa", but not "Éléonore" by "éléonore".
  std::string small = lowerCase(pseudo), first;
  std::string_view rest = small;
  addLetter(first, nextLetter(rest));
  return !studio.data()
              .row("select uid from profiles where pseudo in (?, ?, ?, ?) and user != ?",
                   {pseudo, small, upperCase(pseudo), upperCase(first) + std::string(rest), exceptFor})
              .is_null();
}

void Players::rename(Studio& studio, const std::string& uuid, const std::string& pseudo) {
  profileOf(studio, uuid);
  studio.data().rows("update profiles set pseudo = ? where user = ?", {pseudo, uuid});
}

std::string Players::hashed(const std::string& password, const std::string& caller) {
  std::string salt = newToken();
  return salt + "$" + slowHash(composed(password), salt, caller);
}

bool Players::fits(const std::string& password, const std::string& hash, const std::string& caller) {
  auto end = hash.find('$');
  if (end == hash.npos) return false;
  auto isIt = [&, right = hash.substr(end + 1)](const std::string& typed) {
    std::string given = slowHash(typed, hash.substr(0, end), caller);
    return right.size() == given.size() && CRYPTO_memcmp(right.data(), given.data(), right.size()) == 0;
  };
  // Some phones write accents as signs of their own, and older passwords were kept as they came.
  std::string one = composed(password), apart = decomposed(password);
  return isIt(one) || (apart != one && isIt(apart));
}
