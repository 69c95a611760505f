/*
 * Turns JSON text into sleeping trees of objects, for templates, which are kept and copied, and
 * for scenes, which go to the world. A reader first builds the trees and notes down links and the
 * places of components; then the links are followed, and at last the components are inspected,
 * because both need finished trees. Reading one template may read another through its "From", so
 * Find and Read call each other, with the names in progress held in shared lists. Mistakes are
 * gathered with their lines, and reading goes on past those that leave the JSON usable.
 */
#include "Template.h"

#include "World.h"
#include "engine/core/JsonTree.h"
#include "engine/core/Log.h"
#include "engine/drawing/Layers.h"
#include "engine/testing/ContentCheck.h"

#include <fmt/format.h>
#include <map>
#include <set>

namespace
{
std::map<std::string, std::unique_ptr<Template>> known;
std::set<std::string> missing;
std::vector<std::string> beingRead; // a template that starts from itself would never end
}

// Builds the sleeping tree of one file. References wait until the whole tree stands.
class TemplateReader
{
public:
    explicit TemplateReader(Json::Problems& problems) { _report.Found = &problems; }

    // Links and places pile up over several calls, so a scene reads its roots one after another
    // before it follows any link.
    Object& ReadObject(const Json::Tree& tree)
    {
        const Json::Inside inside(_report, tree);
        // The base is copied first and the keys of the file are laid over it, so an object whose
        // template is unusable still has the rest of its keys checked.
        Object& object = Start(tree);
        Apply(tree, object);
        return object;
    }

    // Paths of a template begin at its root; those of a scene name one of several roots first.
    void FollowLinks(const std::vector<Object*>& roots, bool isScene)
    {
        for (const Link& link : _links)
        {
            Object* target = Follow(link.Path, *link.From, roots, isScene);
            if (!target)
                _report.AddAt(link.Line, fmt::format("there is no object \"{}\"", link.Path));
            else if (link.Calls.is_null())
                SetReference(link, *target);
            else
                BindCall(link, *target);
        }
    }

    // Components that this file names, and those beside them: one may change what the other leans on.
    void InspectComponents()
    {
        for (const auto& [object, places] : _places)
            for (const Component* component : object->GetComponents())
            {
                const auto own = places.find(component);
                // An entry in `_places` comes into being with its first component, so begin() is
                // there to take; a component that the file doesn't name borrows the line of one
                // that it does.
                const int line = (own == places.end() ? places.begin() : own)->second;
                for (const std::string& mistake : ContentCheck::Inspect(*component))
                    _report.AddAt(line, mistake);
            }
    }

private:
    // A path to be followed later. `Value` is the address to fill, so what it points into must not
    // move before FollowLinks. Null `Calls` mark a plain reference; otherwise it is the one call
    // to bind.
    struct Link
    {
        const Type* What;
        void* Value;
        std::string Path;
        int Line;
        Object* From;
        Json::Tree Calls;
    };

    Json::Report _report;
    std::vector<Link> _links;
    std::map<const Object*, std::map<const Component*, int>> _places; // by line

    Object& Start(const Json::Tree& tree)
    {
        if (tree.is_object() && tree.contains("From") && tree["From"].is_string())
        {
            const std::string from = tree["From"].get<std::string>();
            if (const Template* base = Template::Find(from))
                return Object::Copy(base->GetRoot(), true);
            const Json::Inside inside(_report, tree["From"]);
            _report.Add(fmt::format("there is no usable template \"{}\"", from));
        }
        // A bare pointer, because the owner comes later: the parent's list of children, a
        // Template, or the scene that takes the roots.
        Object& object = *new Object;
        object._asleep = true;
        return object;
    }

    void Apply(const Json::Tree& tree, Object& object)
    {
        if (!tree.is_object())
            return _report.Add("an object belongs here");
        for (const auto& [key, value] : tree.items())
        {
            const Json::Inside inside(_report, value);
            if (!ApplyPlace(key, value, object) && !ApplyTree(key, value, object))
                _report.Add(fmt::format("objects have no \"{}\"", key));
        }
    }

    // Tells whether the key was taken, so that Apply can report the others. Only a string is taken
    // for "Layer"; with another value that key ends up among the unknown ones.
    bool ApplyPlace(const std::string& key, const Json::Tree& value, Object& object)
    {
        if (key == "Name")
            Json::ReadValue(value, TypeOf<std::string>(), &object.Name, _report);
        else if (key == "Active")
            Json::ReadValue(value, TypeOf<bool>(), &object._activeSelf, _report);
        else if (key == "Position")
            Json::ReadValue(value, TypeOf<Vector2>(), &object._position, _report);
        else if (key == "Rotation")
            Json::ReadValue(value, TypeOf<float>(), &object._rotation, _report);
        else if (key == "Depth")
            Json::ReadValue(value, TypeOf<float>(), &object._depth, _report);
        else if (key == "Scale" && value.is_number())
            object._scale = {value.get<float>(), value.get<float>()};
        else if (key == "Scale")
            Json::ReadValue(value, TypeOf<Vector2>(), &object._scale, _report);
        else if (key == "Layer" && value.is_string())
        {
            if (const auto layer = Layers::Find(value.get<std::string>()))
                SetLayer(object, *layer);
            else
                _report.Add(fmt::format("there is no layer \"{}\"", value.get<std::string>()));
        }
        else
            return false;
        return true;
    }

    // Reaches the children that stand by now; those added afterwards get their layer in
    // ApplyChildren.
    static void SetLayer(Object& object, int layer)
    {
        object.Layer = layer;
        for (Object* child : object._children)
            SetLayer(*child, layer);
    }

    // "From" is accepted here without effect, since it is Start that reads it.
    bool ApplyTree(const std::string& key, const Json::Tree& value, Object& object)
    {
        if (key == "Components")
            ApplyComponents(value, object);
        else if (key == "Children")
            ApplyChildren(value, object);
        else if (key == "Changes")
            ApplyChanges(value, object);
        else
            return key == "From";
        return true;
    }

    void ApplyChildren(const Json::Tree& list, Object& object)
    {
        for (std::size_t index = 0; index < list.size(); ++index)
        {
            const Json::Inside inside(_report, list[index]);
            Object& child = Start(list[index]);
            child._parent = &object;
            // Layer 0 counts as not chosen: under a parent on layer 5, a child on 0 moves to 5
            // with its whole branch, while a copy that came with layer 3 keeps it. This happens
            // before Apply, so that a "Layer" among the child's own keys has the last word.
            if (child.Layer == 0)
                SetLayer(child, object.Layer);
            object._children.push_back(&child);
            Apply(list[index], child);
        }
    }

    // Paths start at the object that holds the "Changes", and the children they name must stand
    // already, as those copied from a template do. A change is read like any object, so it may
    // hold further components, children or changes.
    void ApplyChanges(const Json::Tree& changes, Object& object)
    {
        for (const auto& [path, change] : changes.items())
        {
            const Json::Inside inside(_report, change);
            if (Object* child = object.FindChild(path))
                Apply(change, *child);
            else
                _report.Add(fmt::format("there is no child \"{}\"", path));
        }
    }

    void ApplyComponents(const Json::Tree& components, Object& object)
    {
        for (const auto& [name, fields] : components.items())
        {
            const Json::Inside inside(_report, fields);
            const std::string typeName = name.substr(0, name.find('#')); // "Part#2" is a second one of a kind
            const ComponentType* type = ComponentType::Find(typeName);
            if (!type)
            {
                _report.Add(fmt::format("there is no component \"{}\"", typeName));
                continue;
            }
            Component& component = FindOrAdd(object, *type, name);
            ApplyFields(fields, component, object);
            // emplace keeps the first line when the same component is named again, for example in
            // later changes.
            _places[&object].emplace(&component, _report.Line);
        }
    }

    // Takes an inherited component where there is one, so that a file changes it instead of
    // doubling it. "Part#2" on an object with one Part counts down from 2 to 1 and adds a new one;
    // with two Parts it returns the second. A missing number, or one below 1, counts as 1.
    static Component& FindOrAdd(Object& object, const ComponentType& type, const std::string& name)
    {
        const std::size_t mark = name.find('#');
        int wanted = mark == std::string::npos ? 1 : std::max(1, std::atoi(name.c_str() + mark + 1));
        for (Component* component : object.GetComponents())
            if (&component->GetType() == &type && --wanted == 0)
                return *component;
        return object.Add(type);
    }

    // Fields are written through the address of the whole component, which dynamic_cast to void*
    // gives; the Component part inside it may lie elsewhere.
    void ApplyFields(const Json::Tree& fields, Component& component, Object& object)
    {
        // These two only note down what they are given, with its line and the object where
        // relative paths start. They are set anew for each component because that object changes.
        _report.Link = [this, &object](const Type& type, void* value, const std::string& path) {
            _links.push_back({&type, value, path, _report.Line, &object, {}});
        };
        _report.Bind = [this, &object](const Type& type, void* value, const Json::Tree& calls)
        { AddCalls(type, value, calls, object); };
        for (const auto& [name, value] : fields.items())
        {
            // Belongs to the component itself only as true or false; any other value is looked up
            // among the fields of its type.
            if (name == "Enabled" && value.is_boolean())
                component.SetEnabled(value.get<bool>());
            else
                Json::ReadField(value, component.GetType().Fields(), dynamic_cast<void*>(&component), name, _report);
        }
    }

    void AddCalls(const Type& type, void* value, const Json::Tree& calls, Object& object)
    {
        if (!calls.is_array())
            return _report.Add("a list of { \"Target\", \"Call\" } belongs here");
        for (const Json::Tree& call : calls)
        {
            if (!call.is_object() || !call.contains("Call") || !call["Call"].is_string())
            {
                _report.Add("a bound operation needs its \"Call\"");
                continue;
            }
            // An unknown key is reported, but the call is bound all the same.
            for (const Json::Tree::Member& member : call.items())
                if (const std::string& key = member.first; key != "Target" && key != "Call" && key != "Argument")
                    _report.Add(fmt::format("a bound operation has no \"{}\"", key));
            // Without a "Target" the operation is sought on the object that holds the list, which
            // is what "." means.
            _links.push_back({&type, value, call.value("Target", std::string(".")), _report.Line, &object, call});
        }
    }

    // Resolves a path against the object that names it or against the roots. From "Panel/Button",
    // the path "../Title" climbs to Panel and then looks for its child "Title". Without such a
    // beginning, a template starts at its one root, and a scene looks for a root by name.
    static Object* Follow(std::string path, Object& from, const std::vector<Object*>& roots, bool isScene)
    {
        Object* start = isScene ? nullptr : roots.front();
        if (path == "." || path.starts_with("./"))
        {
            start = &from;
            path.erase(0, path == "." ? 1 : 2);
        }
        else if (path.starts_with("../"))
            start = &from;
        // Climbing past a root leaves no start, and the rest of the path is looked up among the
        // roots: from the root "Menu", "../Score" finds the root "Score", as if roots were
        // siblings.
        while (start && path.starts_with("../"))
        {
            start = start->GetParent();
            path.erase(0, 3);
        }
        if (start)
            return path.empty() ? start : start->FindChild(path);
        const std::size_t end = path.find('/');
        // Roots may share a name, so a root without the rest of the path doesn't end the search.
        // "Menu/Play" is cut into the root "Menu" and its child "Play".
        for (Object* root : roots)
            if (root->Name == path.substr(0, end))
                if (Object* found = end == std::string::npos ? root : root->FindChild(path.substr(end + 1)))
                    return found;
        return nullptr;
    }

    // The object itself is offered first, then its components in their order; the first that the
    // type of the field accepts is kept.
    void SetReference(const Link& link, Object& target)
    {
        if (link.What->SetReference(link.Value, &target))
            return;
        for (Component* component : target.GetComponents())
            if (link.What->SetReference(link.Value, component))
                return;
        _report.AddAt(link.Line, fmt::format("\"{}\" has no component of the right type", link.Path));
    }

    void BindCall(const Link& link, Object& target)
    {
        const std::string name = link.Calls["Call"].get<std::string>();
        const Json::Tree* argument = link.Calls.find("Argument");
        // Operations get their argument as text: 3 and "3" both arrive as 3, since a string is
        // taken without its quotes, and no argument arrives as empty text.
        const std::string text = !argument               ? ""
                                 : argument->is_string() ? argument->get<std::string>()
                                                         : argument->dump();
        for (Component* component : target.GetComponents())
            if (link.What->Bind(link.Value, *component, name, text))
                return;
        _report.AddAt(link.Line, fmt::format("\"{}\" has no operation \"{}\"", link.Path, name));
    }
};

// Gives nothing when the file is missing, is being read already, or is no JSON. Other mistakes
// leave a usable template, so a caller has to look at both the result and `problems`.
std::unique_ptr<Template> Template::Read(const std::string& name, Json::Problems& problems)
{
    const auto text = Assets::ReadText("templates/" + name + ".json");
    if (!text)
    {
        problems.push_back({1, fmt::format("there is no template \"{}\"", name)});
        return nullptr;
    }
    if (std::find(beingRead.begin(), beingRead.end(), name) != beingRead.end())
    {
        problems.push_back({1, fmt::format("the template \"{}\" starts from itself", name)});
        return nullptr;
    }
    beingRead.push_back(name);
    std::unique_ptr<Template> result;
    try
    {
        const Json::Tree tree = Json::Parse(*text);
        TemplateReader reader(problems);
        Object& root = reader.ReadObject(tree);
        // "ui/button" becomes "button". Without a slash, npos + 1 wraps to 0 and the whole name is
        // taken.
        if (root.Name.empty())
            root.Name = name.substr(name.rfind('/') + 1);
        reader.FollowLinks({&root}, false);
        reader.InspectComponents();
        // The constructor is private, which rules out make_unique. From here on the template owns
        // the tree.
        result.reset(new Template);
        result->_name = name;
        result->_root = &root;
    }
    catch (const Json::Tree::exception& error)
    {
        problems.push_back(Json::ToProblem(error));
    }
    // Stands after the catch, so that a file with broken JSON leaves the list too.
    beingRead.pop_back();
    return result;
}

const Template* Template::Find(const std::string& name)
{
    // Asked before `missing`, because a template that starts from itself gets into both: the inner
    // call notes it as missing, and the outer one goes on from an empty object and keeps the
    // result.
    if (const auto found = known.find(name); found != known.end())
        return found->second.get();
    if (missing.contains(name))
        return nullptr;
    Json::Problems problems;
    auto read = Read(name, problems);
    for (const Json::Problem& problem : problems)
        Log::Error("templates/{}.json:{}: {}", name, problem.Line, problem.Text);
    if (!read)
    {
        // Spares reading the file and logging its mistakes again for each object that asks, until
        // ForgetAll.
        missing.insert(name);
        return nullptr;
    }
    return (known[name] = std::move(read)).get();
}

void Template::ForgetAll()
{
    // Settings that stay loaded may have found theirs already, and keep them.
    static std::vector<std::unique_ptr<Template>> forgotten;
    // The pointer moves but the template stays where it is, so what Find gave out remains valid,
    // while the next Find reads the file again.
    for (auto& [name, old] : known)
        forgotten.push_back(std::move(old));
    known.clear();
    missing.clear();
}

void Template::Check(const std::string& name, Json::Problems& problems)
{
    // The result is dropped at once and its tree with it; templates that it starts from are kept
    // by Find as usual.
    Read(name, problems);
}

void Template::CheckScene(const std::string& name, Json::Problems& problems)
{
    for (Object* root : ReadScene(name, problems).value_or(std::vector<Object*>()))
        World::Delete(*root);
}

// Exchanges in the text, so that mistakes are found in their line of the scene that it starts from.
static std::optional<std::string> ReadSceneText(const std::string& name, Json::Problems& problems)
{
    const auto text = Assets::ReadText("scenes/" + name + ".json");
    const Json::Tree tree = text ? Json::Parse(*text) : Json::Tree();
    if (!tree.contains("From"))
        return text;
    // The other scene is taken as it stands: a "From" of its own isn't followed, so it must hold
    // its "Objects" itself.
    auto scene = Assets::ReadText("scenes/" + tree["From"].get<std::string>() + ".json");
    if (!scene)
        problems.push_back({1, "there is no scene to start from"});
    else
        for (const auto& [from, to] : tree.at("Exchange").items())
        {
            // With the quotes, only whole strings match: exchanging "Match3" leaves
            // "Match3::GameModeMatch3" alone. Exchanges run one after another on the same text, so
            // a later one also meets what an earlier one put in.
            const std::string old = '"' + from + '"';
            const std::string replacement = '"' + to.get<std::string>() + '"';
            std::size_t place = scene->find(old);
            if (place == std::string::npos)
                problems.push_back({1, fmt::format("there is no {} to exchange", old)});
            // The search goes on behind the replacement; otherwise a name exchanged for itself
            // would be found forever.
            for (; place != std::string::npos; place = scene->find(old, place + replacement.size()))
                scene->replace(place, old.size(), replacement);
        }
    return scene;
}

std::optional<std::vector<Object*>> Template::ReadScene(const std::string& name, Json::Problems& problems)
{
    try
    {
        const auto text = ReadSceneText(name, problems);
        if (!text)
            return std::nullopt;
        const Json::Tree tree = Json::Parse(*text);
        TemplateReader reader(problems);
        std::vector<Object*> roots;
        for (const Json::Tree& root : tree.at("Objects"))
            roots.push_back(&reader.ReadObject(root));
        // Waits for the last root, since a path in the first may lead to any of them.
        reader.FollowLinks(roots, true);
        reader.InspectComponents();
        return roots;
    }
    catch (const Json::Tree::exception& error)
    {
        problems.push_back(Json::ToProblem(error));
        return std::nullopt;
    }
}

Template::~Template()
{
    // Read makes a template only once it has a root, so there is one to delete.
    World::Delete(*_root);
}
