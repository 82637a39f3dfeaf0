// How packs look, wherever they are shown.
#pragma once

#include "engine/draw/Image.h"
#include "shop/QWPayPack_Data.h"

namespace PackView {

// "<icon> 250 000", one line for each currency.
std::string goods(const QWPayPack_Data& pack);
// The ground behind it: applause, bolts or both.
Picture shelf(const QWPayPack_Data& pack);
// Shows the picture of the pack that a tile holds; one from the web comes when it is there, unless the tile holds
// another pack by then. The wheel turns in its place meanwhile. `held` has to live as long as the image.
Task<> showPicture(Ref<Image> image, Ref<Object> wheel, const Ptr<QWPayPack_Data>& held);

// "Encore 2 jours": the largest unit alone; nothing when the time is over.
std::string timeLeft(float seconds);

}  // namespace PackView
