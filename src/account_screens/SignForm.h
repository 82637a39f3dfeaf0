// What signing in and creating an account share: the ways to do it, and most answers.
#pragma once

#include "account/QworldRequest.h"
#include "account_screens/AccountForm.h"
#include "account_screens/QWorld_AlertObject_Comp.h"
#include "account_screens/QWorld_UIWidget_ListRs.h"

class SignForm : public AccountForm {
 public:
  DESCRIBED(SignForm, AccountForm)

  Ref<QWorld_UIWidget_ListRs> listRs;

 protected:
  using Method = QWorld_Enum::qw_InscriptionType;
  using Status = QWorld_Enum::statutUxCreaCompte;
  using Event = QData_Enum::AnalyticEvent;

  // Which of the two it is.
  struct Kind {
    Status* status;
    QWorld_Enum::qwRSTipeOperation operation;
    Event error, success;
  };
  virtual const Kind& kind() const = 0;
  // What only one of the two can be answered.
  virtual void readRefusal(Status status) = 0;

  void begin(Method by);
  void send() override;
  void readAnswer() override;
  void forgetAnswer() override;
  // What an account that stands leads to: its gift, or the game that the player has in the cloud.
  void welcome(Status status);
  // What is wrong is said beside its field, and the form is the player's again.
  void refuse(const Ref<QWorld_AlertObject_Comp>& beside, const char* key);

  Ptr<QworldRequest_UXCompteUserCreationConnexion> playerInformations;

 private:
  Method method = Method::Aucun;
  bool errorTold = false;
};

// What is wrong with a name, as the key of a text; none when it is fine. It has 3 to 19 letters that the fonts have,
// and others can see one of them: small pictures aren't shown. The rankings show it to everybody, so it is nobody's
// address.
const char* faultOfName(std::string_view name);
