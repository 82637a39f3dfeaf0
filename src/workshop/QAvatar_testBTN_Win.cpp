#include "workshop/QAvatar_testBTN_Win.h"

FIELDS(QAvatar_testBTN_Win, btntest, avatar, worn)

void QAvatar_testBTN_Win::onStart() {
  if (avatar) comp = avatar->get<QAvatar_selectionMenu_Win>();
  if (!comp) return;
  onClick(btntest, [this] {
    comp->OpenHud(worn, weak(this, [this](int id) {
                    worn = id;
                    chosen(id);
                  }));
  });
}
