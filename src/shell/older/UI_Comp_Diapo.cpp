#include "shell/older/UI_Comp_Diapo.h"

FIELDS(UI_Comp_Diapo, txt_titreDiapo, txt_description, btn_compButton, img_illustrationDiapo, img_iconVideoLocal,
       img_iconVideoYoutube, img_iconVideoTeasing, go_nouveau)
