// A way to pay: the phone's own store, or an operator's mobile money.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/task/Task.h"
#include "engine/type/Record.h"

struct QWPayMoyenPaiement_Data {
  DESCRIBED(QWPayMoyenPaiement_Data)
  std::string name, infos;
  std::string tagMP;  // "googlepay" and "applepay" are the phone's store
  std::string logoURL;
  Picture logoSprite;
  std::string category;        // name of a QWorld_Enum::CategoryMoyenPaiement
  std::string codeDialUssd;    // dialled to confirm a payment
  bool isAggregateur = false;  // carries the means of others
  List<std::string> tagsMoyenPaimentsContenus;

  bool UPayCheckMoyenPaiement() const { return tagMP == "googlepay" || tagMP == "applepay"; }
  bool isStore() const { return category == "mobile"; }
  bool isUssd() const { return category == "ussd"; }
  bool VerifyMoyenPaiement() const;
  // Whether this game can take money that way.
  bool isForGames() const;
  // Gives whether there is a logo.
  static Task<bool> GetSprite(Ptr<QWPayMoyenPaiement_Data> means);
};
