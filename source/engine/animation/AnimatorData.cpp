/*
 * Turns an animator's JSON into an AnimatorData and works out what its tracks show at a given
 * time. The asset lookup reads a name on first demand and keeps the result; reading loads the file
 * named by "From" first, then lays this file's states over it. Ways between states are written by
 * name, so they become indices once the states of both files are known, and only then are the
 * start and the ends checked. Mistakes are collected on the way rather than ending the work, and
 * an animator with at least one state is handed out in spite of them.
 */
#include "AnimatorData.h"

#include "Animator.h"
#include "Easing.h"
#include "engine/core/JsonTree.h"
#include "engine/core/Log.h"

#include <charconv>

namespace
{
using Data = AnimatorData;
using Json::Inside;
using Json::Tree;

// In seconds. A state with a shorter length loses its Loops flag in ReadState, so a looping state
// has a length above zero.
constexpr float ShortestLoop = 0.01f;

// "Lid/Shine:Alpha" is the child's path and what it is about; without a colon it is about the object itself.
std::pair<std::string, std::string> SplitTarget(const std::string& text)
{
    // The last colon counts, so "A:B:Alpha" gives the path "A:B" and the name "Alpha".
    const std::size_t colon = text.rfind(':');
    if (colon == std::string::npos)
        return {"", text};
    return {text.substr(0, colon), text.substr(colon + 1)};
}

// Lays one parsed file over data that may already hold the states of its base. It keeps references
// to the tree, the problems and the data, so it must not outlive them.
class Reader
{
public:
    Reader(const Tree& tree, Json::Problems& problems, Data& data)
        : _tree(tree), _report{&problems, tree.Line, {}, {}}, _data(data)
    {
    }

    void Read()
    {
        if (!_tree.is_object())
            return _report.Add("an object with \"States\" belongs here");
        // "From" and "Start" pass without a word here because ReadFile and FindStart deal with
        // them. "Any" replaces the inherited list as a whole, so an empty object clears it.
        for (const auto& [name, value] : _tree.items())
        {
            const Inside inside(_report, value);
            if (name == "States" && value.is_object())
                for (const auto& [state, content] : value.items())
                    ReadState(state, content);
            else if (name == "Any")
                _data.Any = ReadWays(value);
            else if (name != "From" && name != "Start")
                _report.Add(fmt::format("\"{}\" has no place here", name));
        }
        // A way may name a state further down or one from the base, so this waits until they have
        // all been read. Inherited ways are resolved again by name.
        for (Data::State& state : _data.States)
            Resolve(state.Ways, LineOf(state));
        Resolve(_data.Any, _tree.Line);
        FindStart();
        // Follows the indices set by Resolve, so it must come after it. Inherited states are
        // included, since a state replaced here can close a ring that the base did not have.
        for (std::size_t state = 0; state < _data.States.size(); ++state)
            CheckEnd(static_cast<int>(state));
    }

private:
    const Tree& _tree;
    Json::Report _report;
    Data& _data;

    // Those of the animator that this one starts from have none here.
    int LineOf(const Data::State& state) const
    {
        const Tree* const states = _tree.find("States");
        const Tree* const found = states ? states->find(state.Name) : nullptr;
        return found ? found->Line : _tree.Line;
    }

    // A wrong time is reported and counts as 0, so that reading goes on and finds further
    // mistakes.
    float ReadTime(const Tree& tree)
    {
        if (tree.is_number() && tree.get<float>() >= 0)
            return tree.get<float>();
        _report.Add("a time in seconds belongs here");
        return 0;
    }

    void ReadState(const std::string& name, const Tree& tree)
    {
        const Inside inside(_report, tree);
        if (!tree.is_object())
            return _report.Add("a state belongs here");
        // Begins empty even if the base has a state of this name: the new one replaces it whole,
        // and nothing of the old tracks, calls or ways is merged in.
        Data::State state;
        state.Name = name;
        // Kept apart because tracks and calls raise state.Length as they are read, in whatever
        // order the fields come.
        std::optional<float> length;
        // Held back until the fields are done: "When" assigns the whole list of ways and would
        // drop a "Next" read before it. An empty To means that there is none.
        Data::Way next;
        for (const auto& [field, value] : tree.items())
        {
            const Inside ofField(_report, value);
            if (field == "Number" && value.is_number_integer())
                state.Number = value.get<int>();
            else if (field == "Length")
                length = ReadTime(value);
            else if (field == "Loops" && value.is_boolean())
                state.Loops = value.get<bool>();
            else if (field == "Tracks" && value.is_object())
                for (const auto& [target, keys] : value.items())
                    ReadTrack(target, keys, state);
            else if (field == "Calls" && value.is_array())
                ReadCalls(value, state);
            else if (field == "When")
                state.Ways = ReadWays(value);
            else if (field == "Next" && value.is_string())
                next = {{{Data::Condition::Kind::Ended, "", 0}}, value.get<std::string>(), -1};
            else
                _report.Add(fmt::format("\"{}\" is unknown here, or of the wrong kind", field));
        }
        if (!next.To.empty())
            state.Ways.push_back(next); // the last resort
        // A written length wins over the counted one, even if shorter: with a last key at 0.3,
        // "Length": 0.2 gives 0.2, and no "Length" gives 0.3.
        state.Length = length.value_or(state.Length);
        if (state.Loops && state.Length < ShortestLoop)
            state.Loops = false;

        // A known state is replaced in its old place, so the indices of the others and an
        // inherited Start stay valid.
        const int known = _data.Find(name);
        if (known >= 0)
            _data.States[known] = std::move(state);
        else
            _data.States.push_back(std::move(state));
    }

    void ReadTrack(const std::string& target, const Tree& tree, Data::State& state)
    {
        const Inside inside(_report, tree);
        const auto [path, name] = SplitTarget(target);
        const auto property = ValueOf<Data::Property>(name);
        if (!property)
            return _report.Add(fmt::format("nothing called \"{}\" can be animated", name));
        // Track::At and SpriteAt rely on at least one key, so an empty list must not become a
        // track.
        if (!tree.is_array() || tree.empty())
            return _report.Add("a list of keys belongs here");
        Data::Track track;
        for (std::size_t index = 0; index < tree.size(); ++index)
        {
            const Inside ofKey(_report, tree[index]);
            // ReadKey returns a key even for a malformed entry, which keeps the indices of the
            // keys and of the tree in step for the comparison below. Equal times are allowed and
            // make a jump.
            track.Keys.push_back(ReadKey(tree[index], *property));
            if (index > 0 && track.Keys[index].Time < track.Keys[index - 1].Time)
                _report.Add("the keys are not in the order of their times");
        }
        // Parts are shared by the states, inherited ones included. If the part is new, the
        // distance found equals the size, which is the very index that push_back then fills: with
        // two parts known, the third gets index 2.
        const Data::Part part{path, *property};
        track.Part = std::find(_data.Parts.begin(), _data.Parts.end(), part) - _data.Parts.begin();
        if (track.Part == _data.Parts.size())
            _data.Parts.push_back(part);
        state.Length = std::max(state.Length, track.Keys.back().Time);
        state.Tracks.push_back(std::move(track));
    }

    Data::Key ReadKey(const Tree& tree, Data::Property property)
    {
        Data::Key key;
        // Set before anything can fail, so a malformed key or an unknown easing still leaves a
        // function that At can call.
        key.Ease = &Easing::Smooth;
        if (!tree.is_array() || tree.size() < 2 || tree.size() > 3)
        {
            _report.Add("a key is [time, value] or [time, value, \"easing\"]");
            return key;
        }
        key.Time = ReadTime(tree[0]);
        ReadKeyValue(tree[1], property, key);
        if (tree.size() == 3)
        {
            const Easing::Curve curve = tree[2].is_string() ? Easing::Find(tree[2].get<std::string>()) : nullptr;
            if (curve)
                key.Ease = curve;
            else
                _report.Add(fmt::format("there is no easing {}", tree[2].dump()));
        }
        return key;
    }

    void ReadKeyValue(const Tree& tree, Data::Property property, Data::Key& key)
    {
        if (property == Data::Property::Sprite)
            return Json::ReadValue(tree, TypeOf<Asset<Picture>>(), &key.Sprite, _report);
        // Rotation and Alpha take one number, Tint three, Position and Scale two. A bare number
        // also does for Scale and goes to both axes: 1.2 becomes {1.2, 1.2, 0}, while for Alpha
        // 0.5 becomes {0.5, 0, 0}. A wrong value leaves zeros.
        const bool isSingle = property == Data::Property::Rotation || property == Data::Property::Alpha;
        const std::size_t count = isSingle ? 1 : property == Data::Property::Tint ? 3 : 2;
        const bool isList = tree.is_array() && tree.size() == count &&
                            std::all_of(tree.begin(), tree.end(), [](const Tree& item) { return item.is_number(); });
        if (isList)
            for (std::size_t index = 0; index < count; ++index)
                key.Value[index] = tree[index].get<float>();
        else if (tree.is_number() && (isSingle || property == Data::Property::Scale))
            key.Value = {tree.get<float>(), isSingle ? 0 : tree.get<float>(), 0};
        else
            _report.Add(fmt::format("a list of {} numbers belongs here", count));
    }

    void ReadCalls(const Tree& tree, Data::State& state)
    {
        for (std::size_t index = 0; index < tree.size(); ++index)
        {
            const Inside inside(_report, tree[index]);
            const Tree& call = tree[index];
            // The size is tested first, so that the second and third entries are looked at only
            // where they exist.
            if (!call.is_array() || call.size() < 2 || call.size() > 3 || !call[1].is_string() ||
                (call.size() == 3 && !call[2].is_string()))
            {
                _report.Add("a call is [time, \"operation\"] or [time, \"operation\", \"argument\"]");
                continue;
            }
            const auto [path, operation] = SplitTarget(call[1].get<std::string>());
            state.Calls.push_back(
                {ReadTime(call[0]), path, operation, call.size() == 3 ? call[2].get<std::string>() : ""});
            state.Length = std::max(state.Length, state.Calls.back().Time);
        }
        // Calls may be written in any order, unlike keys. Those with the same time keep their
        // order from the file, which a plain sort would not promise.
        std::stable_sort(state.Calls.begin(), state.Calls.end(),
                         [](const Data::Call& a, const Data::Call& b) { return a.Time < b.Time; });
    }

    std::vector<Data::Way> ReadWays(const Tree& tree)
    {
        std::vector<Data::Way> ways;
        if (!tree.is_object())
        {
            _report.Add("an object like { \"HIT\": \"State\" } belongs here");
            return ways;
        }
        // The key holds the conditions and the value the target. The index stays -1 until Resolve.
        for (const auto& [when, to] : tree.items())
        {
            const Inside inside(_report, to);
            if (to.is_string())
                ways.push_back({ReadConditions(when), to.get<std::string>(), -1});
            else
                _report.Add("the name of a state belongs here");
        }
        return ways;
    }

    std::vector<Data::Condition> ReadConditions(std::string text)
    {
        std::erase(text, ' ');
        std::vector<Data::Condition> conditions;
        // The <= lets an empty text or one ending in & yield an empty condition, which
        // ReadCondition reports. "OPEN&!HIT" has 9 characters: the first round takes 0 to 4, the
        // second 5 to 9, and then begin is 10 and the loop ends.
        for (std::size_t begin = 0; begin <= text.size();)
        {
            const std::size_t end = std::min(text.find('&', begin), text.size());
            conditions.push_back(ReadCondition(text.substr(begin, end - begin)));
            begin = end + 1;
        }
        return conditions;
    }

    Data::Condition ReadCondition(const std::string& text)
    {
        using Kind = Data::Condition::Kind;
        // Comes before the parameters, so a flag called End can't be asked for by its bare name.
        if (text == "End")
            return {Kind::Ended, "", 0};
        if (text.starts_with('!'))
            return {Kind::NotSet, text.substr(1), 0};
        const std::size_t equals = text.find('=');
        if (text.empty() || equals == 0)
            _report.Add("the name of a parameter is missing");
        if (equals == std::string::npos)
            return {Kind::Set, text, 0};
        Data::Condition condition{Kind::Equal, text.substr(0, equals), 0};
        const char* last = text.data() + text.size();
        // The number must reach the end of the text: "Hits=3" gives 3, "Hits=3x" stops at the x
        // and is reported. For "Hits=" nothing is parsed and the pointer equals last all the same,
        // hence the second test.
        if (std::from_chars(text.data() + equals + 1, last, condition.Value).ptr != last || equals + 1 == text.size())
            _report.Add("a whole number belongs behind the =");
        return condition;
    }

    void Resolve(std::vector<Data::Way>& ways, int line)
    {
        for (Data::Way& way : ways)
        {
            way.State = _data.Find(way.To);
            if (way.State < 0)
                _report.AddAt(line, fmt::format("there is no state \"{}\" to lead to", way.To));
        }
        // Ways without a target are dropped once reported, so those that remain can index States
        // directly.
        std::erase_if(ways, [](const Data::Way& way) { return way.State < 0; });
    }

    void FindStart()
    {
        if (_data.States.empty())
            return _report.Add("there are no states");
        // Without "Start" the index stays as it was: that of the base, or 0. It can't be out of
        // range, since states are replaced or added but not removed.
        if (const auto start = _tree.find("Start"); start)
        {
            const int state = start->is_string() ? _data.Find(start->get<std::string>()) : -1;
            if (state < 0)
                _report.AddAt(start->Line, "there is no such state");
            // An unknown name gave -1, which becomes the first state.
            _data.Start = std::max(state, 0);
        }
        const Data::State& start = _data.States[_data.Start];
        if (start.Number)
            _report.AddAt(LineOf(start),
                          fmt::format("\"{}\" is where it starts, so it can't carry a number", start.Name));
    }

    // Finds the way that is sure to be open at the end. "End & OPEN" has two conditions and
    // doesn't count, as it may stay closed.
    static const Data::Way* WayAtEnd(const Data::State& state)
    {
        for (const Data::Way& way : state.Ways)
            if (way.Conditions.size() == 1 && way.Conditions[0].How == Data::Condition::Kind::Ended)
                return &way;
        return nullptr;
    }

    // Play waits for what comes next, so it must come, and time must pass on the way round.
    void CheckEnd(int first)
    {
        const Data::State& state = _data.States[first];
        const Data::Way* way = WayAtEnd(state);
        if (way && state.Loops)
            _report.AddAt(LineOf(state),
                          fmt::format("\"{}\" loops for ever and never leads on to \"{}\"", state.Name, way->To));
        // Follows the ends for as long as the states take no time; one with a length stops the
        // walk. The hops are limited because a ring need not contain the first state: with A to B,
        // B to C and C to B, the walk from A goes round without meeting A, and the ring is
        // reported from B and from C.
        int at = first;
        for (std::size_t hop = 0; hop < _data.States.size() && way && _data.States[at].Length <= 0; ++hop)
        {
            at = way->State;
            if (at == first)
                return _report.AddAt(LineOf(state), fmt::format("\"{}\" leads back to itself in no time", state.Name));
            way = WayAtEnd(_data.States[at]);
        }
    }
};

// Calls itself for the base with depth + 1, so depths 0 to 8 are read. An empty result means no
// text, too deep a chain, broken JSON or no states; mistakes within the states show in the
// problems alone.
std::optional<Data> ReadFile(const std::string& name, Json::Problems& problems, int depth)
{
    constexpr int DeepestFrom = 8; // a ring of files ends here
    const auto text = Assets::ReadText("animators/" + name + ".json");
    if (!text || depth > DeepestFrom)
    {
        problems.push_back({1, text ? "the files start from each other in a ring" : "there is no such animator"});
        return std::nullopt;
    }
    try
    {
        const Tree tree = Json::Parse(*text);
        Data data;
        if (tree.is_object() && tree.contains("From") && tree["From"].is_string())
        {
            Json::Problems ofBase; // reported with that file
            // If the base can't be had, reading goes on with empty data, so that this file's own
            // mistakes are found too.
            if (auto base = ReadFile(tree["From"].get<std::string>(), ofBase, depth + 1))
                data = std::move(*base);
            else
                problems.push_back({tree["From"].Line, "there is no such animator to start from"});
        }
        // Must follow the move above, which brings the base's name along.
        data.Name = name;
        Reader(tree, problems, data).Read();
        if (data.States.empty())
            return std::nullopt;
        return data;
    }
    catch (const Tree::exception& error)
    {
        problems.push_back({1, error.what()});
        return std::nullopt;
    }
}
}

std::optional<AnimatorData> AnimatorData::Read(const std::string& name, Json::Problems& problems)
{
    return ReadFile(name, problems, 0);
}

// Reads the file afresh, past the store kept by the asset lookup, and wants just the problems.
void AnimatorData::Check(const std::string& name, Json::Problems& problems)
{
    Read(name, problems);
}

const AnimatorData* AssetSource<AnimatorData>::Find(const std::string& name)
{
    // The pointers handed out lead into this map. Its entries don't move when others are added and
    // none is removed, so they stay valid while the program runs.
    static std::map<std::string, std::optional<AnimatorData>> known; // missing ones too: one log line is enough
    const auto [place, isNew] = known.try_emplace(name);
    // An animator with mistakes is logged once and still used, as long as it has a state.
    if (isNew)
    {
        Json::Problems problems;
        place->second = AnimatorData::Read(name, problems);
        for (const Json::Problem& problem : problems)
            Log::Error("animators/{}.json:{}: {}", name, problem.Line, problem.Text);
    }
    return place->second ? &*place->second : nullptr;
}

int AnimatorData::Find(std::string_view state) const
{
    for (std::size_t index = 0; index < States.size(); ++index)
        if (States[index].Name == state)
            return static_cast<int>(index);
    return -1;
}

// Looks at the ways of all states, not just a current one, and at the name alone: "Hits=3" makes
// it true for Hits whatever its value.
bool AnimatorData::Minds(std::string_view parameter) const
{
    const auto leadsOn = [&](const Way& way)
    { return std::ranges::find(way.Conditions, parameter, &Condition::Parameter) != way.Conditions.end(); };
    return std::ranges::any_of(Any, leadsOn) ||
           std::ranges::any_of(States, [&](const State& state) { return std::ranges::any_of(state.Ways, leadsOn); });
}

// What changes nothing: 0 where the value is added, 1 where it multiplies.
AnimatorData::Values AnimatorData::RestOf(Property property)
{
    return property == Property::Position || property == Property::Rotation ? Values{0, 0, 0} : Values{1, 1, 1};
}

AnimatorData::Values AnimatorData::Track::At(float time) const
{
    // The first key later than the time. Of several keys with the same time the last one wins as
    // soon as that time is reached.
    const auto next = std::find_if(Keys.begin(), Keys.end(), [time](const Key& key) { return key.Time > time; });
    // Before the first key its value holds. This must be settled before stepping back to the key
    // in front, which doesn't exist here.
    if (next == Keys.begin())
        return next->Value;
    const Key& last = *(next - 1);
    if (next == Keys.end())
        return last.Value;
    // The divisor is above zero, since last is not later than the time and next is. For keys of 1
    // at 0 and 1.2 at 0.1, time 0.05 gives a half, which a linear easing turns into 1.1. The share
    // may leave 0 to 1 with an easing that overshoots.
    const float share = next->Ease((time - last.Time) / (next->Time - last.Time));
    Values values;
    for (std::size_t index = 0; index < values.size(); ++index)
        values[index] = last.Value[index] + (next->Value[index] - last.Value[index]) * share;
    return values;
}

const Asset<Picture>& AnimatorData::Track::SpriteAt(float time) const
{
    // Starts at the second key, so there is one to step back to, and a time before the first key
    // gives the first picture. Pictures don't blend: with keys at 0 and 0.2, the first holds until
    // 0.2 is reached.
    const auto next = std::find_if(Keys.begin() + 1, Keys.end(), [time](const Key& key) { return key.Time > time; });
    return (next - 1)->Sprite;
}
