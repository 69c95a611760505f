/*
 * Walks the object tree in passes and turns what components add into one list of shapes, ordered
 * from back to front. A pass runs BeginPass, Visit and EndPass. Meanwhile shapes are clipped in
 * output pixels and gathered in `_shapes`, and `_items` marks runs of them that share a place in
 * the order. EndPass sorts the items and appends their shapes to `_finished`, so later passes lie
 * over earlier ones. `_state` carries view, clip, fading and order down the tree, and Visit puts
 * it back after an object, so settings reach only that object and what is below it.
 */
#include "Drawing.h"

#include "Camera.h"
#include "Layers.h"
#include "Picture.h"
#include "RenderTexture.h"
#include "Screen.h"
#include "Texture.h"
#include "engine/core/Guard.h"
#include "engine/interface/Canvas.h"
#include "engine/world/World.h"

namespace
{
// Tiles side by side reach their common edge by different sums; unless they agree, pixels on it belong to neither.
float Snap(float pixel)
{
    // Steps of 1/64 pixel: 9.995 and 10.007 both become 10.
    constexpr float Steps = 64;
    return std::round(pixel * Steps) / Steps;
}

constexpr int MostCorners = 8; // a piece with four corners after all four sides of the clip

// Cuts off what lies beyond one side of the clip; `distance` is below 0 there.
template <class Distance>
int CutSide(const std::array<Vertex, MostCorners + 1>& from, int count, std::array<Vertex, MostCorners + 1>& to,
            Distance distance)
{
    int kept = 0;
    // One step can keep two corners, so starting with 7 kept it may end with 9, which is why the
    // arrays have one slot more than MostCorners.
    for (int i = 0; i < count && kept < MostCorners; ++i)
    {
        const Vertex& here = from[i];
        const Vertex& next = from[(i + 1) % count];
        const float inside = distance(here.Position);
        const float nextInside = distance(next.Position);
        if (inside >= 0)
            to[kept++] = here;
        if ((inside >= 0) != (nextInside >= 0))
        {
            // Distances 3 and -1 put the new corner 3 / 4 of the way along. The signs differ here,
            // so the divisor is never 0. Source moves by the same share, which keeps the texture
            // in place.
            const float share = inside / (inside - nextInside);
            to[kept++] = {here.Position + (next.Position - here.Position) * share,
                          here.Source + (next.Source - here.Source) * share};
        }
    }
    return kept;
}

Box Common(const Box& a, const Box& b)
{
    const Vector2 low{std::max(a.Min.X, b.Min.X), std::max(a.Min.Y, b.Min.Y)};
    const Vector2 high{std::min(a.Max().X, b.Max().X), std::min(a.Max().Y, b.Max().Y)};
    // Boxes that don't meet give size 0, not a negative one.
    return {low, {std::max(0.0f, high.X - low.X), std::max(0.0f, high.Y - low.Y)}};
}

// The box around the corners of a turned one.
Box Around(const Placement& place, const Box& box)
{
    const Vector2 center = place.Apply(box.Center());
    const Vector2 half = box.Size / 2;
    // Absolute values add up to the farthest corner: a 2 by 2 box turned by 45 degrees reaches
    // 0.71 + 0.71 = 1.41 each way.
    const Vector2 reach{std::abs(place.A) * half.X + std::abs(place.C) * half.Y,
                        std::abs(place.B) * half.X + std::abs(place.D) * half.Y};
    return {center - reach, reach * 2};
}

// Positions along one side of a stretched picture: its ends, and where the borders end.
std::array<float, 4> Cuts(float start, float length, float before, float after)
{
    // Borders too long for the side shrink alike: 12 and 8 on a length of 10 become 6 and 4, with
    // nothing between. The tiny minimum avoids dividing by 0 when there are no borders.
    const float shrink = std::min(1.0f, length / std::max(before + after, 1e-6f));
    return {start, start + before * shrink, start + length - after * shrink, start + length};
}
}

PixelBox Shape::GetBox() const
{
    // Also the limit that keeps the conversion to int below in range.
    constexpr float farthest = 1 << 20;
    Vector2 low{farthest, farthest};
    Vector2 high = -low;
    for (int i = 0; i < Count; ++i)
    {
        const Vector2 corner = Corners[i].Position;
        low = {std::min(low.X, corner.X), std::min(low.Y, corner.Y)};
        high = {std::max(high.X, corner.X), std::max(high.Y, corner.Y)};
    }
    // Pixel centres lie at halves, so this finds the first pixel with its centre at or past the
    // edge. Edges 2.3 and 5.5 give 2 and 5: pixels 2, 3 and 4. A neighbour starting at 5.5 begins
    // with pixel 5, so none is taken twice.
    const auto firstBehind = [=](float edge)
    { return static_cast<int>(std::ceil(std::clamp(edge, -farthest, farthest) - 0.5f)); };
    const int x = firstBehind(low.X);
    const int y = firstBehind(low.Y);
    return {x, y, std::max(0, firstBehind(high.X) - x), std::max(0, firstBehind(high.Y) - y)};
}

Drawing::Drawing(Vector2 outputSize) : Drawing(outputSize, Screen::GetSize()) {}

Drawing::Drawing(Vector2 outputSize, Vector2 logicalSize) : _logicalSize(logicalSize)
{
    // The smaller ratio lets the whole logical screen fit. 1920 by 1080 in 2560 by 1600 is scaled
    // by 1.33 to 2560 by 1440, with the corner at (0, 80).
    _scale = std::min(outputSize.X / _logicalSize.X, outputSize.Y / _logicalSize.Y);
    const Vector2 shown = _logicalSize * _scale;
    _corner = {std::round((outputSize.X - shown.X) / 2), std::round((outputSize.Y - shown.Y) / 2)};
}

void Drawing::AddWorld()
{
    std::vector<Camera*> cameras = World::Working<Camera>();
    std::erase_if(cameras, [](const Camera* camera) { return RenderTexture::IsFollowed(*camera); });
    // Stable, so cameras of equal depth keep their order.
    std::stable_sort(cameras.begin(), cameras.end(), [](auto* a, auto* b) { return a->Depth < b->Depth; });
    for (const Camera* camera : cameras)
        AddPass(camera);
    // Without a camera only canvases draw, namely those that no camera owns.
    AddPass(nullptr);
}

void Drawing::AddView(const Camera& camera)
{
    AddPass(&camera);
}

void Drawing::AddObject(const Object& object)
{
    const Rectangle* rectangle = object.GetRectangle();
    if (!rectangle)
        return;
    const Box place = rectangle->GetWorldBox();
    BeginPass(nullptr);
    const Vector2 output = _logicalSize * _scale + _corner * 2;
    const Vector2 scale{output.X / place.Size.X, output.Y / place.Size.Y};
    _state.Shown = {{}, output};
    // Maps the rectangle's upper left to (0, 0) and turns Y downwards. With Y from 20 to 70 and
    // scale 2, the shift is 140: 70 lands on 0 and 20 on 100.
    _state.View = {scale.X, 0, 0, -scale.Y, -place.Min.X * scale.X, place.Max().Y * scale.Y, 0};
    // Set before the visit, so layer masks don't apply and SortAs leaves tree order alone.
    _state.IsOnCanvas = true;
    Visit(object);
    EndPass();
}

Placement Drawing::ViewOf(Vector2 center, float unit) const
{
    // `unit` is logical pixels per world unit; `_scale` takes it on to output pixels.
    const float scale = unit * _scale;
    const Vector2 middle = _corner + _logicalSize * (_scale / 2);
    return {scale, 0, 0, -scale, middle.X - center.X * scale, middle.Y + center.Y * scale, 0};
}

void Drawing::BeginPass(const Camera* camera)
{
    _camera = camera;
    _shapes.clear();
    _items.clear();
    _state = {};
    _state.Shown = {_corner, _logicalSize * _scale};
}

void Drawing::EndPass()
{
    // Groups were already folded into single items, so they move as a whole.
    SortItems(0);
    for (const Item& item : _items)
        _finished.insert(_finished.end(), _shapes.begin() + item.First, _shapes.begin() + item.First + item.Count);
}

void Drawing::AddPass(const Camera* camera)
{
    BeginPass(camera);
    // A logical height of 1080 and Size 5 give 108 logical pixels per unit.
    if (camera)
        _state.View = ViewOf(camera->GetObject().GetPosition(), _logicalSize.Y / (2 * camera->Size));
    if (camera && camera->Clears)
    {
        const Vector2 end = _state.Shown.Max() + _corner + Vector2{1, 1}; // also beside the game, up to the last pixel
        const Vertex corners[] = {{{}, {}}, {{end.X, 0}, {}}, {end, {}}, {{0, end.Y}, {}}};
        // Behind layer 0, where shapes stand until sorted otherwise. Keep is called directly
        // because AddOutput would clip the background to the logical screen.
        _state.Where.Layer = -1;
        Keep(nullptr, corners, camera->Background);
        _state.Where.Layer = 0;
    }

    for (const Object* root : World::GetRoots())
        Visit(*root);
    EndPass();
}

void Drawing::Visit(const Object& object)
{
    if (!object.IsActive())
        return;
    const State before = _state;
    const auto draw = [&](const Component& component, void (Component::*step)(Drawing&) const)
    {
        Guard([&] { (component.*step)(*this); },
              [&] { return fmt::format("{} ({}): drawing", object.GetPath(), component.GetType().Name); });
    };
    // All of these run before the first Draw, so a clip, fade or group holds for the whole object
    // whatever the order of its components. They run for components that aren't working, too.
    for (const Component* component : object.GetComponents())
        draw(*component, &Component::BeginDrawing);

    // The mask hides only the object's own drawing; children are tested by their own layers. Mask
    // 5 shows layers 0 and 2.
    const bool isSeen = _state.IsOnCanvas || (_camera && (_camera->Mask >> object.Layer & 1));
    if (!_state.IsHidden && isSeen)
        for (const Component* component : object.GetComponents())
            if (component->IsWorking())
                draw(*component, &Component::Draw);
    if (!_state.IsHidden)
        for (const Object* child : object.GetChildren())
            Visit(*child);

    // Must come before the state is put back, which would lose the group's start and place.
    if (_state.Groups != before.Groups)
        EndGroup(_state.GroupStart, _state.GroupPlace);
    _state = before;
}

// --- Order ----------------------------------------------------------------------------------------------------------

bool Drawing::Place::IsBehind(const Place& other) const
{
    if (Layer != other.Layer)
        return Layer < other.Layer;
    if (Order != other.Order)
        return Order < other.Order;
    // Greater depth is farther away: 5 is painted before 2.
    if (Depth != other.Depth)
        return Depth > other.Depth;
    return Sheet < other.Sheet;
}

void Drawing::SortAs(const std::string& layer, int order, const Placement& place, int sheet)
{
    // With one place for all its shapes, a canvas keeps them in the order they were added.
    if (_state.IsOnCanvas)
        return;
    const float depth = _camera ? _camera->SortsAlong.Along(place) : place.Depth;
    _state.Where = {Layers::FindSorting(layer).value_or(0), order, depth, sheet};
}

void Drawing::BeginGroup(const std::string& layer, int order, const Placement& place)
{
    if (_state.IsOnCanvas)
        return;
    SortAs(layer, order, place);
    _state.GroupPlace = _state.Where;
    // Items from here on belong to the group; Keep also uses this to avoid joining a shape to an
    // item before it.
    _state.GroupStart = _items.size();
    ++_state.Groups;
}

void Drawing::SortItems(std::size_t first)
{
    // Stable, so items with equal places stay in the order they were added.
    std::stable_sort(_items.begin() + first, _items.end(),
                     [](const Item& a, const Item& b) { return a.Where.IsBehind(b.Where); });
}

void Drawing::EndGroup(std::size_t first, const Place& where)
{
    if (first == _items.size())
        return;
    SortItems(first);
    // Shapes added since the group began form one unbroken run at the end of `_shapes`. They are
    // gathered in sorted order aside, since copying within the run would overwrite some still
    // needed. If an item with shapes 10 and 11 goes after one with shape 12, the run becomes 12,
    // 10, 11 and a single item of three replaces both.
    _sorted.clear();
    int start = _items[first].First;
    for (std::size_t i = first; i < _items.size(); ++i)
    {
        const Item& item = _items[i];
        start = std::min(start, item.First);
        _sorted.insert(_sorted.end(), _shapes.begin() + item.First, _shapes.begin() + item.First + item.Count);
    }
    std::copy(_sorted.begin(), _sorted.end(), _shapes.begin() + start);
    _items.resize(first);
    _items.push_back({where, start, static_cast<int>(_sorted.size())});
}

void Drawing::EnterCanvas(const Canvas& canvas)
{
    const bool isInner = _state.IsOnCanvas;
    const Camera* owner = canvas.DrawnBy;
    // An outer canvas appears only in its owner's pass, and with no owner in the pass without a
    // camera. One inside another follows the outer and ignores its own owner.
    if (!canvas.IsWorking() || (!isInner && owner != _camera))
        return Hide();
    // One canvas unit is one logical pixel, with the origin in the middle of the screen.
    _state.View = ViewOf({}, 1);
    _state.Where = {Layers::FindSorting(canvas.SortingLayer).value_or(0), canvas.Order, 0, 0};
    _state.IsOnCanvas = true;
}

// --- Shapes ---------------------------------------------------------------------------------------------------------

void Drawing::Clip(const Box& worldBox)
{
    // Uses the view in force now, and can only narrow the clip.
    _state.Shown = Common(_state.Shown, Around(_state.View, worldBox));
}

void Drawing::AddPicture(const Picture& picture, const Placement& place, const Box& box, const Color& tint,
                         float unitsPerPixel)
{
    // The view is already included, so the pieces go to AddOutput; AddPolygon would apply it
    // twice.
    const Placement toOutput = _state.View * place;
    const auto add = [&](Vector2 low, Vector2 high, Vector2 sourceLow, Vector2 sourceHigh)
    {
        // On the sheet Y grows downwards.
        const Vertex corners[] = {{toOutput.Apply({low.X, high.Y}), sourceLow},
                                  {toOutput.Apply(high), {sourceHigh.X, sourceLow.Y}},
                                  {toOutput.Apply({high.X, low.Y}), sourceHigh},
                                  {toOutput.Apply(low), {sourceLow.X, sourceHigh.Y}}};
        AddOutput(&picture.GetTexture(), corners, tint);
    };
    const Box& source = picture.Place;
    const auto& [left, top, right, bottom] = picture.Border;
    if (left + top + right + bottom == 0)
        return add(box.Min, box.Max(), source.Min, source.Max());

    // Borders count in the picture's own pixels. A picture 100 wide that takes 50 on the sheet has
    // scale 0.5, so a border of 10 covers 5 there.
    const float sheetScale = source.Size.X / picture.Size.X;
    const auto x = Cuts(box.Min.X, box.Size.X, left * unitsPerPixel, right * unitsPerPixel);
    // Negated so that rows run from the top like those of the sheet: Y from 0 to 10 with a top
    // border of 2 gives -10 and -8, turned back to 10 and 8 below.
    const auto y = Cuts(-box.Max().Y, box.Size.Y, top * unitsPerPixel, bottom * unitsPerPixel); // downwards
    const auto u = Cuts(source.Min.X, source.Size.X, left * sheetScale, right * sheetScale);
    const auto v = Cuts(source.Min.Y, source.Size.Y, top * sheetScale, bottom * sheetScale);
    // Nine pieces: the corners keep their borders' size, the sides stretch one way and the middle
    // both ways. Empty rows and columns are left out.
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            if (x[column] < x[column + 1] && y[row] < y[row + 1])
                add({x[column], -y[row + 1]}, {x[column + 1], -y[row]}, {u[column], v[row]},
                    {u[column + 1], v[row + 1]});
}

void Drawing::AddPlain(const Placement& place, const Box& box, const Color& tint)
{
    const Vector2 low = box.Min;
    const Vector2 high = box.Max();
    // In order around the box, since clipping follows the edges from corner to corner.
    const Vertex corners[] = {{place.Apply(low), {}},
                              {place.Apply({high.X, low.Y}), {}},
                              {place.Apply(high), {}},
                              {place.Apply({low.X, high.Y}), {}}};
    AddPolygon(nullptr, corners, tint);
}

void Drawing::AddPolygon(const Texture* texture, std::span<const Vertex> corners, const Color& tint)
{
    // Room for four corners, the most a caller may pass.
    std::array<Vertex, 4> moved;
    std::transform(corners.begin(), corners.end(), moved.begin(),
                   [&](const Vertex& corner) {
                       return Vertex{_state.View.Apply(corner.Position), corner.Source};
                   });
    AddOutput(texture, {moved.data(), corners.size()}, tint);
}

void Drawing::AddOutput(const Texture* texture, std::span<const Vertex> corners, const Color& tint)
{
    const Color faded = tint.WithAlpha(tint.A * _state.Alpha);
    // Wholly faded shapes never reach the list.
    if (faded.A <= 0)
        return;
    const Box& shown = _state.Shown;
    const Vector2 high = shown.Max();
    if (std::all_of(corners.begin(), corners.end(), [&](const Vertex& one) { return shown.Contains(one.Position); }))
        return Keep(texture, corners, faded);

    std::array<Vertex, MostCorners + 1> a;
    std::array<Vertex, MostCorners + 1> b;
    std::copy(corners.begin(), corners.end(), a.begin());
    int count = static_cast<int>(corners.size());
    // The arrays swap roles with each cut, and after four the result is in `a`. Once nothing is
    // left, the remaining cuts keep 0 corners.
    count = CutSide(a, count, b, [&](Vector2 point) { return point.X - shown.Min.X; });
    count = CutSide(b, count, a, [&](Vector2 point) { return high.X - point.X; });
    count = CutSide(a, count, b, [&](Vector2 point) { return point.Y - shown.Min.Y; });
    count = CutSide(b, count, a, [&](Vector2 point) { return high.Y - point.Y; });
    // Splits the convex rest into pieces around corner 0, each taking up to two more edges. Seven
    // corners give 0 1 2 3, then 0 3 4 5, then the triangle 0 5 6; fewer than three give nothing.
    for (int next = 1; next + 1 < count; next += 2)
    {
        const Vertex fan[] = {a[0], a[next], a[next + 1], a[std::min(next + 2, count - 1)]};
        Keep(texture, {fan, next + 2 < count ? 4u : 3u}, faded);
    }
}

void Drawing::Keep(const Texture* texture, std::span<const Vertex> corners, const Color& tint)
{
    Shape shape{texture, tint, static_cast<int>(corners.size()), {}};
    std::transform(corners.begin(), corners.end(), shape.Corners.begin(),
                   [](const Vertex& corner) {
                       return Vertex{{Snap(corner.Position.X), Snap(corner.Position.Y)}, corner.Source};
                   });
    const int first = static_cast<int>(_shapes.size());
    _shapes.push_back(shape);
    // Neighbours with the same place join one item, which leaves less to sort. The last item's
    // shapes end where `_shapes` ends, so raising its count takes in exactly the new one.
    if (_items.size() > _state.GroupStart && _items.back().Where == _state.Where)
        ++_items.back().Count;
    else
        _items.push_back({_state.Where, first, 1});
}
