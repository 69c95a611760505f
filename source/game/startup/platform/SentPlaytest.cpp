// sent TEXT: how many reports contain it. reports FILE: writes them down, one a line.

#include "engine/testing/Playtest.h"
#include "services/EventService.h"

#include <algorithm>
#include <fstream>

AT_START(Playtest::AddExpression("sent", "TEXT",
                                 [](const Playtest::Words& words)
                                 {
                                     // Counts reports, not occurrences: a report with the text in
                                     // it twice adds one. Upper and lower case differ, and three
                                     // matching reports give "3".
                                     return std::to_string(
                                         std::ranges::count_if(EventService::GetSent(), [&](const std::string& report)
                                                               { return report.find(words[0]) != std::string::npos; }));
                                 }));

AT_START(Playtest::AddCommand("reports", "FILE",
                              [](const Playtest::Words& words)
                              {
                                  // Opening empties a file that is already there.
                                  std::ofstream file(words[0]);
                                  for (const std::string& report : EventService::GetSent())
                                      file << report << '\n';
                                  // Output is buffered, so a write may fail only at the flush. A
                                  // file that didn't open ends here too, since its stream stays in
                                  // the failed state.
                                  if (!file.flush())
                                      throw Playtest::Failure(words[0] + " can't be written");
                              }));
