#include "core/GameManager_Spoken.h"

#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"

std::string GameManager::SpokenTime(int seconds) {
  if (seconds < 60) return std::to_string(seconds) + " s";
  bool hours = seconds >= 3600;
  int unit = hours ? 3600 : 60, rest = seconds % unit / (unit / 60);
  return std::to_string(seconds / unit) + (hours ? " h" : " min") +
         (rest ? (rest < 10 ? " 0" : " ") + std::to_string(rest) : "");
}

std::string GameManager::SpokenNumber(int value) {
  std::string text = std::to_string(value);
  bool french = !data || data->langue() == +QData_Enum::Langue::Francais;
  for (int i = static_cast<int>(text.size()) - 3; i > (value < 0); i -= 3)
    text.insert(static_cast<std::size_t>(i), french ? "\u00a0" : ",");
  return text;
}

std::string GameManager::SpokenPrice(int price) {
  std::string tag = "<size=130%><icon=icons/ap></size> ";
  return tag + (data && GetFullAp() < price ? "<color=#B3263A>" : "") + SpokenNumber(price);
}
