#include "engine/ui/TextField.h"

#include "engine/Clock.h"
#include "engine/type/Letters.h"
#include "engine/ui/KeyboardRoom.h"

FIELDS(TextField, label, caret, hint, typingPicture, wrongPicture, keyboard, wrong, masked, multiline, longest, written)

namespace {

constexpr std::string_view dot = "•";  // For each letter of a password.

std::size_t lettersIn(std::string_view text) {
  std::size_t count = 0;
  for (; !text.empty(); ++count) nextLetter(text);
  return count;
}

// An accent that is written as a sign of its own belongs to the letter before it.
bool joinsLetterBefore(std::string_view rest) {
  char32_t sign = rest.empty() ? 0 : nextLetter(rest);
  return sign >= 0x300 && sign < 0x370;
}

}  // namespace

void TextField::text(std::string to, bool tell) {
  if (to == written) return;
  written = std::move(to);
  place = written.size();
  if (tell) changed(written);
}

// --- Typing ---

void TextField::onPointerDown(const Touch&) { movedAt = theClock().realNow(); }

void TextField::onTap() {
  if (!interactable) return theInput().select(nullptr);
  edit(true);
}

// It is typed in as long as it is the control that was touched last.
void TextField::onFrame() {
  if (edits && (theInput().selected() != this || !interactable)) edit(false);
}

void TextField::onDisabled() {
  Control::onDisabled();
  edit(false);
}

void TextField::edit(bool on) {
  if (std::exchange(edits, on) == on) return;
  theInput().keyboard(on);
  if (on) {
    theInput().select(this);
    place = written.size();
    return;
  }
  if (theInput().selected() == this) theInput().select(nullptr);
  ended(written);
}

void TextField::onType(const std::string& typed, std::vector<Key>& keys) {
  if (!edits) return;
  movedAt = theClock().realNow();
  insert(typed);
  std::erase_if(keys, [&](Key key) { return edits && answer(key); });
}

bool TextField::answer(Key key) {
  std::string to = written;
  switch (key) {
    case Key::Left: return place = before(place), true;
    case Key::Right: return place = after(place), true;
    case Key::Home: return place = 0, true;
    case Key::End: return place = written.size(), true;
    case Key::Back: return edit(false), true;
    case Key::Enter: return multiline ? insert("\n") : goOn(), true;
    case Key::Erase:
    case Key::Delete: {
      std::size_t from = key == Key::Erase ? before(place) : place, end = key == Key::Erase ? place : after(place);
      text(to.erase(from, end - from));
      place = std::min(from, written.size());
      return true;
    }
  }
  return false;
}

void TextField::goOn() {
  auto* room = KeyboardRoom::around(object());
  TextField* next = room ? room->after(*this) : nullptr;
  edit(false);
  if (next) next->edit(true);
}

void TextField::insert(std::string typed) {
  std::erase(typed, '\r');
  if (!multiline) std::erase(typed, '\n');
  constexpr int most = 10'000;  // Where the field sets no limit: what was copied last may be a whole book.
  int room = (longest > 0 ? longest : most) - unitsOf(written);
  std::string_view rest = typed;
  for (auto next = rest; !rest.empty(); rest = next)
    if ((room -= nextLetter(next) > 0xFFFF ? 2 : 1) < 0) break;
  typed.resize(typed.size() - rest.size());
  if (typed.empty()) return;
  std::string to = composed(written.substr(0, place) + typed);
  std::size_t end = to.size();
  text(to + written.substr(place));
  place = std::min(end, written.size());
}

std::size_t TextField::before(std::size_t place) const {
  while (place > 0) {
    do --place;
    while (place > 0 && (written[place] & 0xC0) == 0x80);
    if (!joinsLetterBefore(std::string_view(written).substr(place))) break;
  }
  return place;
}

std::size_t TextField::after(std::size_t place) const {
  std::string_view rest = std::string_view(written).substr(place);
  if (!rest.empty()) nextLetter(rest);
  while (joinsLetterBefore(rest)) nextLetter(rest);
  return written.size() - rest.size();
}

// --- Looks ---

const Picture* TextField::statePicture() const {
  return wrong ? &wrongPicture : edits ? &typingPicture : Control::statePicture();
}

void TextField::onBeforeDrawing() {
  Control::onBeforeDrawing();
  if (hint) hint->active(written.empty());
  if (!label) return;
  showText();
  showCaret();
}

void TextField::showText() {
  static std::string dots;
  dots.clear();
  for (std::size_t left = masked ? lettersIn(written) : 0; left > 0; --left) dots += dot;
  label->text = masked ? dots : written;
}

// Moves the text along, so that the caret can be seen.
void TextField::showCaret() {
  std::size_t shown = masked ? lettersIn(written.substr(0, place)) * dot.size() : place;
  Vec2 pen = label->layout().penAt(shown);
  if (caret) {
    bool lit = std::fmod(theClock().realNow() - movedAt, 1.0) < 0.6;
    caret->active(edits && lit);
    caret->at({pen.x, pen.y + Font::of(label->face).middle * label->size});
  }
  Object& line = label->object();
  if (!line.parent()) return;
  Vec2 room = line.parent()->size(), at = line.at();
  if (multiline) {
    float lowest = label->size / 3 - pen.y, highest = lowest + std::max(0.f, room.y - label->size * 4 / 3);
    return line.at({at.x, edits ? std::max(0.f, std::clamp(at.y, lowest, highest)) : 0});
  }
  float left = edits ? std::clamp(-at.x, pen.x - room.x, pen.x) : 0;
  line.at({-std::max(0.f, left), at.y});
}
