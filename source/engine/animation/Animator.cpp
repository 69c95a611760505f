/*
 * Runs the state machines of all enabled animators, once a frame. StepAll calls Step on each: it
 * binds the data, enters a wanted state or follows open ways, spends the frame's time, makes the
 * calls that fall due and poses the parts. Parameters and Play only leave wishes that the next
 * step acts on. Listeners and called operations may restart, disable or destroy the animator in
 * the middle of this, so the steps note _restarts beforehand and ask WasInterrupted before they go
 * on.
 */
#include "Animator.h"

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/testing/ContentCheck.h"
#include "engine/world/Clock.h"
#include "engine/world/Phases.h"

#include <set>

REGISTER_COMPONENT(Animator)

namespace
{
// A length of 0.5 is thirty frames, whatever sixtieths add up to.
constexpr float Tolerance = 0.0001f;

std::vector<Animator*> working; // with gaps where one left, closed between frames
std::size_t stepped = 0;        // this frame; newcomers stand behind them, and begin with the next one

void LogOnce(const std::string& problem)
{
    // The set is kept for the whole run, so a problem met in each frame is logged a single time.
    static std::set<std::string> known;
    if (known.insert(problem).second)
        Log::Error("{}", problem);
}

// A component below the animator's object that has the operation, if any.
Component* FindCalled(const Animator& animator, const AnimatorData::Call& call)
{
    const Object& own = animator.GetObject();
    if (const Object* target = call.Path.empty() ? &own : own.FindChild(call.Path))
        for (Component* component : target->GetComponents())
            if (FindOperation(*component, call.Operation))
                return component;
    return nullptr;
}

// Answers the first problem, or an empty text if there is none. Parts are looked at before calls.
AT_START(ContentCheck::AddComponent<Animator>(
    [](const Animator& animator) -> std::string
    {
        if (!animator.States)
            return "";
        for (const AnimatorData::Part& part : animator.States->Parts)
            if (!AnimatedPart(animator.GetObject(), part).IsFound())
                return fmt::format("the animator \"{}\" finds no {} of \"{}\"", animator.States->Name,
                                   NameOf(part.What), part.Path);
        for (const AnimatorData::State& state : animator.States->States)
            for (const AnimatorData::Call& call : state.Calls)
                if (!FindCalled(animator, call))
                    return fmt::format("the animator \"{}\" finds nothing to call \"{}\" on", animator.States->Name,
                                       call.Operation);
        return "";
    }));
}

// Setting this constant is what enters both functions into the frame's phases, before the game
// runs.
const bool Animator::_isStepped =
    Phases::Add(Phase::Animators, &Animator::StepAll) && Phases::Add(Phase::Layout, &Animator::PoseNewcomers);

void Animator::StepAll()
{
    std::erase(working, nullptr);
    // Closing the gaps has moved the animators, and OnDisabled finds its own slot by _place.
    for (std::size_t index = 0; index < working.size(); ++index)
        working[index]->_place = index;
    stepped = working.size();
    // Goes by index up to a fixed count, as a step may enable others, which lengthens the list, or
    // disable some, which leaves gaps. WasInterrupted gets the animator's own count here, so it
    // only asks whether it still works.
    for (std::size_t index = 0; index < stepped; ++index)
        if (Animator* one = working[index]; one && !one->WasInterrupted(one->_restarts))
            Guard([one] { one->Step(one->UsesRealTime ? Clock::GetUnscaledFrameTime() : Clock::GetFrameTime()); },
                  [one] { return one->GetObject().GetPath() + ": its animator"; });
}

// They are drawn as their first step will begin. Not posed sooner: code may still turn what it has just told to appear.
void Animator::PoseNewcomers()
{
    for (std::size_t index = stepped; index < working.size(); ++index)
        if (Animator* one = working[index]; one && one->_state < 0 && one->Bind())
        {
            // FindWay looks at _state, so the coming state is set for a moment. Back at -1, it is
            // left to the first Step to enter it properly, with its reports and calls.
            one->_state = one->_wanted >= 0 ? one->_wanted : one->_data->Start;
            const AnimatorData::Way* way = one->FindWay();
            one->Pose(way ? way->State : one->_state);
            one->_state = -1;
        }
}

void Animator::OnEnabled()
{
    // The index that push_back is about to fill.
    _place = working.size();
    working.push_back(this);
    // An animator that still has a state was only paused, and goes on from there.
    if (_state < 0 && Bind())
        Pose(_wanted >= 0 ? _wanted : _data->Start);
}

void Animator::OnDisabled()
{
    // Not erased: StepAll may be going through the list, and the places of the others would shift.
    working[_place] = nullptr;
    // Disabled by itself, it keeps state, time and parameters. Only with its object inactive does
    // it begin anew.
    if (GetObject().IsActive())
        return;
    Restart();
    _parameters.clear();
}

void Animator::Restart()
{
    // Tells a Step that is still under way, further up the call stack, to stop.
    ++_restarts;
    _state = _wanted = -1;
    _time = 0;
    _rests = false;
    for (AnimatedPart& part : _parts)
        part.Rest();
}

bool Animator::Bind()
{
    const AnimatorData* data = States.Get();
    if (data == _data)
        return data;
    // Has to come before the parts are cleared, as they alone know what to put back.
    Restart();
    _parts.clear();
    _data = data;
    if (!data)
        return false;
    for (const AnimatorData::Part& part : data->Parts)
    {
        // Kept even if nothing was found: tracks name their part by its index, which must be the
        // same in both lists.
        _parts.emplace_back(GetObject(), part);
        if (!_parts.back().IsFound())
            LogOnce(fmt::format("{}: the animator \"{}\" finds no {} of \"{}\"", GetObject().GetPath(), data->Name,
                                NameOf(part.What), part.Path));
    }
    return true;
}

// --- Parameters -----------------------------------------------------------------------------------------------------

const Animator::Parameter* Animator::Find(std::string_view name) const
{
    for (const Parameter& parameter : _parameters)
        if (parameter.Name == name)
            return &parameter;
    return nullptr;
}

void Animator::Set(std::string_view name, int value, bool isTrigger)
{
    // A resting animator looks at its ways again only after this.
    _rests = false;
    if (const Parameter* known = Find(name))
    {
        auto& parameter = const_cast<Parameter&>(*known);
        parameter.Value = value;
        // The latest setter decides: SetBool on a name used as a trigger makes it a flag that
        // transitions no longer use up.
        parameter.IsTrigger = isTrigger;
    }
    else
    {
        // Looked at only while the name is new; a reset has the value 0 and is no reason to
        // complain.
        if (const AnimatorData* data = States.Get(); isTrigger && value && data && !data->Minds(name))
            LogOnce(fmt::format("the animator \"{}\" minds no trigger \"{}\"", data->Name, name));
        _parameters.push_back({std::string(name), value, isTrigger});
    }
}

void Animator::SetTrigger(std::string_view name)
{
    Set(name, 1, true);
}

void Animator::ResetTrigger(std::string_view name)
{
    Set(name, 0, true);
}

void Animator::SetBool(std::string_view name, bool value)
{
    Set(name, value, false);
}

bool Animator::GetBool(std::string_view name) const
{
    return GetInteger(name) != 0;
}

void Animator::SetInteger(std::string_view name, int value)
{
    Set(name, value, false);
}

int Animator::GetInteger(std::string_view name) const
{
    const Parameter* parameter = Find(name);
    // A parameter never set counts as 0, and so as a flag that is not set.
    return parameter ? parameter->Value : 0;
}

// --- States ---------------------------------------------------------------------------------------------------------

void Animator::Play(std::string_view state)
{
    // Bind comes first, since with new data it restarts and would wipe out the wish.
    const int wanted = Bind() ? _data->Find(state) : -1;
    if (wanted < 0)
        return LogOnce(
            fmt::format("{}: the animator \"{}\" has no state \"{}\"", GetObject().GetPath(), States.GetName(), state));
    // LeadOn enters it at its next turn, before any open way. Wanting the current state starts it
    // over, and a second Play before then replaces the first.
    _wanted = wanted;
    _rests = false;
}

const std::string& Animator::GetState() const
{
    static const std::string none;
    // A wanted state is already given as the current one, though its entry is not yet reported.
    const int state = _wanted >= 0 ? _wanted : _state;
    return state >= 0 ? _data->States[state].Name : none;
}

bool Animator::HasNumber(int number) const
{
    const AnimatorData* data = States.Get();
    return data && std::any_of(data->States.begin(), data->States.end(),
                               [number](const AnimatorData::State& state) { return state.Number == number; });
}

bool Animator::Holds(const AnimatorData::Condition& condition) const
{
    using Kind = AnimatorData::Condition::Kind;
    switch (condition.How)
    {
    case Kind::Set: return GetBool(condition.Parameter);
    case Kind::NotSet: return !GetBool(condition.Parameter);
    case Kind::Equal: return GetInteger(condition.Parameter) == condition.Value;
    // A looping state never ends in this sense. Advance sets the time to exactly the length at the
    // end, so the comparison needs no tolerance.
    case Kind::Ended: return !_data->States[_state].Loops && _time >= _data->States[_state].Length;
    }
    return false;
}

bool Animator::UsesTrigger(const AnimatorData::Way& way) const
{
    return std::any_of(way.Conditions.begin(), way.Conditions.end(),
                       [this](const AnimatorData::Condition& condition)
                       {
                           const Parameter* parameter = Find(condition.Parameter);
                           return parameter && parameter->IsTrigger;
                       });
}

const AnimatorData::Way* Animator::FindWay() const
{
    const auto isOpen = [this](const AnimatorData::Way& way)
    {
        // A way without conditions is always open.
        return std::all_of(way.Conditions.begin(), way.Conditions.end(),
                           [this](const AnimatorData::Condition& condition) { return Holds(condition); });
    };
    // Ways from any state go before the state's own, and within each list the first open one wins.
    for (const AnimatorData::Way& way : _data->Any)
        if (isOpen(way) && (way.State != _state || UsesTrigger(way))) // a flag that stays set enters once
            return &way;
    for (const AnimatorData::Way& way : _data->States[_state].Ways)
        if (isOpen(way))
            return &way;
    return nullptr;
}

void Animator::UseUpTriggers(const AnimatorData::Way& way)
{
    for (const AnimatorData::Condition& condition : way.Conditions)
        for (Parameter& parameter : _parameters)
            if (parameter.IsTrigger && parameter.Name == condition.Parameter)
                parameter.Value = 0;
}

// --- One step -------------------------------------------------------------------------------------------------------

void Animator::Step(float seconds)
{
    // Bind is asked even at rest, so that other data is noticed. While it rests nothing is posed,
    // and what code moves stays moved.
    if (!Bind() || _rests)
        return;
    const int restarts = _restarts;
    // A negative speed stands still instead of running backwards.
    float left = std::max(0.0f, seconds * Speed);
    if (_state < 0 && _wanted < 0)
        _wanted = _data->Start;
    if (LeadOn())
        left = 0; // what begins with this frame is seen from its beginning
    // Within one moment each state gets its turn once at most, so that a ring without length can't hold the game.
    std::size_t hops = 0;
    while (!WasInterrupted(restarts))
    {
        if (LeadOn())
        {
            // With three states, the fourth change in a row ends this step; the next frame goes on
            // from there.
            if (++hops > _data->States.size())
                break;
            continue;
        }
        if (left <= 0 || _rests)
            break;
        // What is left after a state's end is spent in the next round, so a long frame can pass
        // through several states.
        left = Advance(left);
        hops = 0;
    }
    // After a restart _state is -1, and there is nothing to pose.
    if (!WasInterrupted(restarts))
        Pose(_state);
}

// A listener may have destroyed, deactivated or paused what it was told about.
bool Animator::WasInterrupted(int restarts) const
{
    // The caller noted the count before it let others run; a different one means that Restart has
    // come in between.
    return restarts != _restarts || !IsWorking() || IsDestroyed() || GetObject().IsDestroyed();
}

bool Animator::LeadOn()
{
    if (_wanted >= 0)
    {
        // The wish is cleared before Enter, so that a Play from one of its listeners is kept for
        // the next turn.
        Enter(std::exchange(_wanted, -1));
        return true;
    }
    const AnimatorData::Way* way = FindWay();
    if (!way)
        return false;
    // Used up before Enter, so that a trigger which a listener sets again is not lost.
    UseUpTriggers(*way);
    Enter(way->State);
    return true;
}

void Animator::Enter(int state)
{
    const int restarts = _restarts;
    // The exit is reported while _state is still the old one, as Report takes the number from it.
    if (_state >= 0)
        Report(StateExited);
    // The listener restarted the animator, and the next step begins with the wanted or the start
    // state.
    if (restarts != _restarts)
        return;
    _state = state;
    _time = 0;
    _nextCall = 0;
    _rests = false;
    Report(StateEntered);
    // Calls marked at time 0 are made on entry, without waiting for time to pass.
    if (!WasInterrupted(restarts))
        MakeCalls();
}

void Animator::Report(const Action<int>& listeners)
{
    const auto number = _data->States[_state].Number;
    if (!number)
        return;
    // Taken before the listeners run, as one of them may set _state to -1.
    const std::string& name = _data->States[_state].Name;
    Guard([&] { listeners(*number); },
          [&] { return fmt::format("{}: a listener of the state \"{}\"", GetObject().GetPath(), name); });
}

// Goes on to the end of the state at most, and answers the time that is left then.
float Animator::Advance(float seconds)
{
    const AnimatorData::State& state = _data->States[_state];
    const int restarts = _restarts;
    _time += seconds;
    float left = 0;
    // With a length of 0.5, 0.05 seconds from 0.48 lead to 0.53: the time stops at 0.5 and 0.03
    // are left over. 0.49995 counts as the end too, with nothing left.
    if (_time >= state.Length - Tolerance)
    {
        left = std::max(0.0f, _time - state.Length);
        _time = state.Length;
    }
    MakeCalls();
    if (_time < state.Length || WasInterrupted(restarts))
        return left;
    if (state.Loops)
    {
        _time = 0;
        _nextCall = 0;
        // A loop that neither moves nor calls anything can rest: its ways open only by a
        // parameter, and setting one wakes it. A state that has ended rests if no way is open and
        // none is wanted.
        _rests = state.Tracks.empty() && state.Calls.empty();
    }
    else
        _rests = !FindWay() && _wanted < 0;
    return left;
}

void Animator::MakeCalls()
{
    const int restarts = _restarts;
    const std::vector<AnimatorData::Call>& calls = _data->States[_state].Calls;
    // Relies on calls sorted by time, as it stops at the first that is not due. The index moves on
    // before the call is made, so none is repeated.
    while (!WasInterrupted(restarts) && _nextCall < calls.size() && calls[_nextCall].Time <= _time + Tolerance)
        Call(calls[_nextCall++]);
}

void Animator::Call(const AnimatorData::Call& call)
{
    // Looked up anew each time, as objects and components may have changed since the last call.
    if (Component* called = FindCalled(*this, call))
    {
        Guard([&] { FindOperation(*called, call.Operation)->Call(*called, call.Argument); },
              [&] { return fmt::format("{}: {}", called->GetObject().GetPath(), call.Operation); });
        return;
    }
    LogOnce(fmt::format("{}: the animator \"{}\" finds nothing to call \"{}\" on", GetObject().GetPath(), _data->Name,
                        call.Operation));
}

void Animator::Pose(int shown)
{
    const AnimatorData::State& state = _data->States[shown];
    for (std::size_t index = 0; index < _parts.size(); ++index)
    {
        // A part that this state does not move goes back to where code placed it, so nothing
        // remains of the state before.
        const auto track = std::find_if(state.Tracks.begin(), state.Tracks.end(),
                                        [index](const AnimatorData::Track& one) { return one.Part == index; });
        if (track == state.Tracks.end())
            _parts[index].Rest();
        else if (_data->Parts[index].What == AnimatorData::Property::Sprite)
            _parts[index].SetSprite(track->SpriteAt(_time));
        else
            _parts[index].Set(track->At(_time));
    }
}
