#include "StandIn.h"

#include "Deadline.h"
#include "Device.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "engine/world/Phases.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace
{
struct Pending
{
    double Due;
    std::function<void(const Verdict&)> Reply;
    Verdict Says;
};
std::vector<Pending> pending;

// The whole word must be a finite number: "2s", "inf" and an empty word throw, which Tell passes
// on to its caller.
double ReadNumber(const std::string& word)
{
    double number = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (error != std::errc() || end != word.data() + word.size() || !std::isfinite(number))
        throw std::invalid_argument(fmt::format("\"{}\" is no number", word));
    return number;
}
}

struct StandInStep
{
    // What is asked in an answer waits for a later frame.
    static void Run()
    {
        const auto isLater = [](const Pending& one) { return one.Due > Clock::GetRealTime(); };
        // The due ones leave the queue before any reply runs, because a reply may call Answer and
        // so add to the queue.
        const auto firstDue = std::stable_partition(pending.begin(), pending.end(), isLater);
        std::vector<Pending> due(std::make_move_iterator(firstDue), std::make_move_iterator(pending.end()));
        pending.erase(firstDue, pending.end());
        // By due time, and in the order of asking where that is equal. Asked at 10.0 with a delay
        // of 0.5 and at 10.1 with 0.2, the second is due first, at 10.3.
        std::stable_sort(due.begin(), due.end(), [](const Pending& a, const Pending& b) { return a.Due < b.Due; });
        for (const Pending& one : due)
            Reply(one);
    }
    static void Reply(const Pending& one)
    {
        // Caught for each reply, so that one that throws doesn't keep the others of this frame
        // from being called.
        try
        {
            one.Reply(one.Says);
        }
        catch (const std::exception& error)
        {
            Log::Error("An answer from outside was not understood: {}", error.what());
        }
    }
    static void Reset()
    {
        // Waiting replies are dropped without being called.
        pending.clear();
        for (StandIn* standIn : StandIn::All())
            standIn->Reset();
    }
};

namespace
{
AT_START(Phases::Add(Phase::Services, &StandInStep::Run));
AT_START(Phases::AddReset(&StandInStep::Reset));
}

std::vector<StandIn*>& StandIn::All()
{
    static std::vector<StandIn*> all;
    return all;
}

StandIn::StandIn(std::string name, double usualDelay)
    : _name(std::move(name)), _usualDelay(usualDelay), _delay(usualDelay)
{
    All().push_back(this);
}

StandIn::~StandIn()
{
    std::erase(All(), this);
}

void StandIn::Reset()
{
    _delay = _usualDelay;
    _isSilent = false;
    _verdict = {};
    _answers.clear();
}

void StandIn::Answer(std::function<void(const Verdict&)> reply) const
{
    if (_isSilent)
        return;
    // The verdict is settled when the question is asked: going offline or a Tell during the delay
    // doesn't change it. Being offline overrides whatever verdict was set.
    const Verdict verdict = Device::IsOnline() ? _verdict : Verdict{Verdict::Kind::Failed};
    pending.push_back({Clock::GetRealTime() + _delay, std::move(reply), verdict});
}

// Silence queues nothing, so then only the deadline ends the wait. A service told "delay 15"
// likewise fails an Ask with the limit 10.
Task<Verdict> StandIn::Ask(double limit)
{
    TaskSource<Verdict> answer;
    Answer([answer](const Verdict& verdict) mutable { answer.Finish(verdict); });
    const Deadline deadline(limit);
    const Until isOver{[answer, deadline] { return answer.IsDone() || deadline.IsOver(); }};
    co_await isOver;
    // The answer is looked at, not the deadline, so one that arrives in the very frame in which
    // the time runs out still counts.
    if (!answer.IsDone())
        co_return Verdict{Verdict::Kind::Failed};
    co_return answer.GetTask().GetResult();
}

std::string StandIn::GetAnswer(const std::string& key, const std::string& fallback) const
{
    const auto found = _answers.find(key);
    return found == _answers.end() ? fallback : found->second;
}

std::string StandIn::GetFile() const
{
    const std::string& folder = Preferences::GetFolder();
    // Without a folder there is no file: Load then gives an empty text, and Save reports success
    // though nothing is written.
    return folder.empty() ? "" : folder + "/services/" + _name + ".data";
}

std::string StandIn::Load() const
{
    std::ifstream file(GetFile(), std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    return std::move(text).str();
}

bool StandIn::Save(const std::string& text) const
{
    const std::string path = GetFile();
    const bool isStored = path.empty() || Files::Replace(path, text);
    if (!isStored)
        Log::Error("The memory of the service \"{}\" can't be stored", _name);
    return isStored;
}

void StandIn::SetAside() const
{
    Files::SetAside(GetFile());
}

void StandIn::Tell(const std::string& name, const std::vector<std::string>& words)
{
    bool found = name == "all";
    for (StandIn* standIn : All())
        if (name == "all" || standIn->_name == name)
        {
            standIn->Behave(words);
            found = true;
        }
    if (!found)
        throw std::invalid_argument(fmt::format("there is no service \"{}\"", name));
}

std::vector<std::string> StandIn::GetNames()
{
    std::vector<std::string> names;
    for (const StandIn* standIn : All())
        names.push_back(standIn->_name);
    return names;
}

// Words that make no sense change nothing, since a number is read before anything is set. The
// verdicts, "ok" among them, leave delay and answers as they are; "delay" and "answer" in turn
// don't end a silence.
void StandIn::Behave(const std::vector<std::string>& words)
{
    const std::string how = words.empty() ? "" : words[0];
    const auto decide = [this](bool silent, Verdict verdict)
    {
        _isSilent = silent;
        _verdict = verdict;
    };
    if (how == "ok" && words.size() == 1)
        decide(false, {});
    else if (how == "fail" && words.size() == 1)
        decide(false, {Verdict::Kind::Failed});
    else if (how == "silent" && words.size() == 1)
        decide(true, {});
    else if (how == "refuse" && words.size() == 2)
        decide(false, {Verdict::Kind::Refused, static_cast<int>(ReadNumber(words[1]))});
    else if (how == "delay" && words.size() == 2)
        _delay = std::max(0.0, ReadNumber(words[1]));
    else if (how == "answer" && words.size() == 3)
        _answers[words[1]] = words[2];
    else
        throw std::invalid_argument(
            "a service is told: ok, fail, refuse CODE, silent, delay SECONDS, answer KEY VALUE");
}
