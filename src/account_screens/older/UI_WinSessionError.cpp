#include "account_screens/older/UI_WinSessionError.h"

#include "account_screens/AccountForm.h"
#include "core/DiveZiz_Log.h"
#include "core/QData_Enum_Services.h"
#include "core/QTrad_Manager.h"
#include "engine/Text.h"

FIELDS(UI_WinSessionError, description, btn_ressayer, btn_jouer, btn_signalerProblem, btn_Close)

namespace {

constexpr int nbrMaxOuverture = 2;
int openings[3];  // Of each kind, since its last reset.

std::string describe(int kind, const std::string& message, int network) {
  if (kind == UI_WinSessionError::ErreurInternet)
    return vocab("UI_WinSessionError_6") + "\n" + vocab("UI_WinSessionError_7");
  if (kind == UI_WinSessionError::ErreurRS) {
    std::string name = network > 0 ? nameOf(QData_Enum::TipeConnction(network)) : "";
    return replaced(vocab("UI_WinSessionError_10"), "#X", name) + "\n" + vocab("UI_WinSessionError_11");
  }
  std::string said = message == "422" ? vocab("UI_WinSessionError_00") : message;
  std::string code = message.empty() ? "" : replaced(vocab("UI_WinSessionError_9"), "#X", said) + "\n";
  if (message == "422") return code + vocab("UI_WinSessionError_01") + "\n" + vocab("UI_WinSessionError_02");
  if (message == "500") return code + vocab("UI_WinSessionError_001") + "\n" + vocab("UI_WinSessionError_02");
  return code + vocab("UI_WinSessionError_0") + "\n" + vocab("UI_WinSessionError_1") + "\n" +
         vocab("UI_WinSessionError_2");
}

}  // namespace

void UI_WinSessionError::ResetCompteur() { std::fill(std::begin(openings), std::end(openings), 0); }

bool UI_WinSessionError::OpenWindow(const Args& parameters) {
  int kind = arg<int>(parameters, 1, -1);
  if (kind < ErreurInternet || kind > ErreurRS) return false;
  std::string message = arg<std::string>(parameters, 2), detail = arg<std::string>(parameters, 3);
  setText(description, describe(kind, message, arg<int>(parameters, 5, -1)));
  bool enough = ++openings[kind] > nbrMaxOuverture;
  if (enough) openings[kind] = 0;
  show(btn_ressayer, !enough);
  show(btn_jouer, enough);
  show(btn_signalerProblem, kind == ErreurServeur);
  Action close = [] { QCore_UIManager::CloseWindow<UI_WinSessionError>(); };
  for (auto& button : {btn_jouer, btn_Close}) onClick(button, close);
  onClick(btn_ressayer, [close, again = arg<Action>(parameters, 4)] {
    close();
    if (again) again();
  });
  onClick(btn_signalerProblem, [detail] { QCore_UIManager::OpenModal("UI_WinSignalerProbleme", {detail}); });
  DiveZiz::LogError("le type d'erreur est {0} et le essage est {1}", kind, message);
  return true;
}
