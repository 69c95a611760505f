#pragma once

#include "engine/world/Task.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

// What a service said to one request.
struct Verdict
{
    enum class Kind
    {
        Accepted,
        Refused, // it answered, with a code of its own
        Failed   // it broke down, or the device is offline
    };
    Kind How = Kind::Accepted;
    int Code = 0;

    explicit operator bool() const { return How == Kind::Accepted; }
};

// The local stand-in for one outside service. Each service's own stand-in holds one, as a static object:
//
//     StandIn standIn("store");
//     standIn.Answer([=](const Verdict& verdict) { done(verdict ? Buy(product) : Purchase::Failed); });
//
// Answers come on the main thread at the start of a frame, after a delay in game time, in the order of asking. They
// always come, unless the service was told to be silent.
class StandIn
{
public:
    explicit StandIn(std::string name, double usualDelay = 0.2);
    ~StandIn();
    StandIn(const StandIn&) = delete;
    StandIn& operator=(const StandIn&) = delete;

    void Answer(std::function<void(const Verdict&)> reply) const;
    // The same for those who can't wait forever: silence counts as a failure after some seconds.
    Task<Verdict> Ask(double limit = 10);

    // What a tester wants it to say under this key, or else the fallback.
    std::string GetAnswer(const std::string& key, const std::string& fallback = "") const;
    const std::map<std::string, std::string>& GetAnswers() const { return _answers; }

    // Its memory, a file in the player's folder; kept apart from the preferences, as if it stood elsewhere.
    std::string Load() const;
    bool Save(const std::string& text) const; // false when it can't be stored
    void SetAside() const;                    // a damaged one, for whoever can still read it

    // Behaviour in words: ok, fail, refuse CODE, silent, delay SECONDS, answer KEY VALUE. The name "all" means every
    // service. Throws std::invalid_argument when it makes no sense.
    static void Tell(const std::string& name, const std::vector<std::string>& words);
    static std::vector<std::string> GetNames();

private:
    std::string _name;
    double _usualDelay;
    double _delay;
    bool _isSilent = false;
    Verdict _verdict;
    std::map<std::string, std::string> _answers;

    void Behave(const std::vector<std::string>& words);
    void Reset();
    std::string GetFile() const;
    static std::vector<StandIn*>& All();
    friend struct StandInStep;
};
