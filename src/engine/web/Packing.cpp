#include "engine/web/Packing.h"

#include <zlib.h>

static Bytef* bytesOf(const std::string& text) { return reinterpret_cast<Bytef*>(const_cast<char*>(text.data())); }

std::string Packing::pack(const std::string& text) {
  uLongf length = compressBound(text.size());
  std::string packed(length, '\0');
  compress(bytesOf(packed), &length, bytesOf(text), text.size());
  packed.resize(length);
  return packed;
}

std::string Packing::unpack(const std::string& packed, std::size_t longest) {
  uLongf length = longest;
  std::string text(length, '\0');
  bool whole = uncompress(bytesOf(text), &length, bytesOf(packed), packed.size()) == Z_OK;
  text.resize(whole ? length : 0);
  return text;
}
