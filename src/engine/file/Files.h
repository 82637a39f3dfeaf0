// Whole files, read and written at once. Each operation says whether it worked, and logs why it did not.
// All of them may run on any thread; give slow work to `inBackground`.
#pragma once

#include "engine/Standard.h"

namespace Files {

// The whole content, text or bytes; none when there is no such file or it can't be read.
std::optional<std::string> read(const std::string& path);

// Puts a whole new content in place of the old one, and makes missing folders. Even when the program or the device
// dies in the middle, the file holds either the old content or the new one.
bool write(const std::string& path, std::string_view content);

// A file or a folder; also one that can't be looked at just now.
bool exists(const std::string& path);

// The names of a folder's files, in order of the alphabet. Folders and half-written files are left out. Whoever decides
// something because nothing is there asks whether the list is `complete`: a folder may be unreadable for a moment.
std::vector<std::string> list(const std::string& folder, bool* complete = nullptr);

bool makeFolder(const std::string& path);

// Whether files can be made and removed in this folder. One on a full disk can still be emptied.
bool canChange(const std::string& folder);

// Removes a file, or a folder with all that is in it. True as well when there was nothing.
bool remove(const std::string& path);

// Both replace what stands at `to`, whole or not at all.
bool copy(const std::string& from, const std::string& to);
bool move(const std::string& from, const std::string& to);

// Takes a damaged file out of the way without losing it: it goes to the folder "damaged" beside it.
bool setAside(const std::string& path);

// Parts of a path: "saves/data/a.json" has the name "a.json" and the folder "saves/data".
std::string nameOf(const std::string& path);
std::string folderOf(const std::string& path);

}  // namespace Files
