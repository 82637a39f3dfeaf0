// The player's ways to the studio's support.
#pragma once

#include "engine/draw/Image.h"
#include "engine/task/Task.h"
#include "engine/type/Ptr.h"

namespace Zorarivoroz_PaiementManager {
struct PaymentData;
}

namespace GameManager {

// Both begin a mail that the player can finish.
void ReportPaiementIssue(const Ptr<Zorarivoroz_PaiementManager::PaymentData>& payment);
void ReportPackLoadingIssue();

// Sends the player's message, with what helps to understand it. Tells whether it arrived.
Task<bool> ReportGameIssue(std::string name, std::string email, std::string phone, std::string message);

// The player's newest records, copied into a folder of their own: for the account service's problem report. Nothing
// while the game doesn't know the player yet.
void CopieSaveToLocation();
// The same, and then the files of that folder: contents and names.
std::vector<std::pair<std::string, std::string>> CopieAndPackageSaveToZip();

// Writes what is on the screen to a file, for others to share.
Task<> OnTakeScreenshotAndShare();
// And shows it in this picture.
Task<> OnTakeScreenshotAndShare(Ref<Image> picture);

}  // namespace GameManager
