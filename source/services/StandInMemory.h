#pragma once

#include "StandIn.h"

#include "engine/core/DateTime.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/world/Phases.h"

#include <optional>

// What a stand-in remembers in its file, read when it is first asked for. A damaged one is set aside, and the
// memory begins anew.
template <class Memory>
class StandInMemory
{
public:
    StandInMemory(const StandIn& owner, std::string name) : _owner(owner), _name(std::move(name))
    {
        Phases::AddReset([this] { Forget(); });
    }

    Memory& Recall()
    {
        if (_memory)
            return *_memory;
        _memory.emplace();
        const std::string text = _owner.Load();
        if (!text.empty() && !Json::Read(text, *_memory))
        {
            Log::Warning("The memory of {} is damaged and set aside; it begins anew", _name);
            _owner.SetAside();
            _memory.emplace();
        }
        return *_memory;
    }
    // After a change in place. False when it can't be stored.
    bool Save() { return Write(Recall()); }
    // False when it can't be stored; then nothing has changed.
    bool Replace(Memory next)
    {
        if (!Write(next))
            return false;
        _memory = std::move(next);
        return true;
    }
    void Forget() { _memory.reset(); } // until it is asked for again

private:
    const StandIn& _owner;
    std::string _name;
    std::optional<Memory> _memory;

    bool Write(const Memory& memory) const { return _owner.Save(Json::Write(memory, Json::Form::Indented, true)); }
};

// What memories keep as text.
inline DateTime ReadTime(const std::string& text) // long ago when it can't be read
{
    return DateTime::FromText(text).value_or(DateTime{});
}
