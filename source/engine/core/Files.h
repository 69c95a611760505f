#pragma once

#include <string>
#include <string_view>

// Writes files so that a crash or a full disk spoils none.
class Files
{
public:
    // The old file stays whole until the new one is. False when it can't be written.
    static bool Replace(const std::string& path, std::string_view text);
    // Damaged files are kept for whoever can still read them: "a.db" becomes "a.db.damaged", then "a.db.damaged-2" and
    // so on. Ten are kept; the last one makes way. Returns the new path.
    static std::string SetAside(const std::string& path);
};
