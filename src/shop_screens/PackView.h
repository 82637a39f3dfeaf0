// How packs look, wherever they are shown.
#pragma once

#include "engine/draw/Image.h"
#include "shop/QWPayPack_Data.h"

namespace PackView {

// "<icon> 250 000", one line for each currency.
std::string goods(const QWPayPack_Data& pack);
// The ground behind it: applause, bolts or both.
Picture shelf(const QWPayPack_Data& pack);
// Shows its picture; one from the web comes when it is there, unless the image shows something else by then. The wheel
// turns in its place meanwhile.
Task<> showPicture(Ref<Image> image, Ref<Object> wheel, Ptr<QWPayPack_Data> pack);

// "Encore 2 jours": the largest unit alone; nothing when the time is over.
std::string timeLeft(float seconds);

}  // namespace PackView
