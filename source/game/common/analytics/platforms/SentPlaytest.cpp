// sent TEXT: how many reports contain it.

#include "engine/testing/Playtest.h"
#include "services/EventService.h"

#include <algorithm>

AT_START(Playtest::AddExpression("sent", "TEXT",
                                 [](const Playtest::Words& words)
                                 {
                                     // Counts reports, not finds: a text that stands twice in one
                                     // report counts once. Case matters, and part of a word is
                                     // enough, so "level" also finds "level_end".
                                     return std::to_string(
                                         std::ranges::count_if(EventService::GetSent(), [&](const std::string& report)
                                                               { return report.find(words[0]) != std::string::npos; }));
                                 }));
