/*
 * Opens the game's window, shows the world in it and passes the system's events on to the game.
 * Open decides between a graphics card and our own painter, and from then on a null `card` means
 * the painter. Show runs in the drawing phase: it paints the render textures first, then the
 * world, by whichever of the two was chosen. HandleEvents translates mouse points into the logical
 * screen, and WaitForNextFrame keeps the pace. Without a window, or with a minimised one, render
 * textures are still painted.
 */
#include "Window.h"

#include "Album.h"
#include "Font.h"
#include "Painter.h"
#include "Picture.h"
#include "RenderTexture.h"
#include "Repainter.h"
#include "Screen.h"
#include "engine/core/Silence.h"
#include "engine/device/Audio.h"
#include "engine/interface/Input.h"
#include "engine/interface/Pointer.h"
#include "engine/world/Phases.h"

#include <SDL2/SDL.h>

#include <chrono>
#include <filesystem>
#include <thread>

namespace
{
constexpr std::chrono::nanoseconds FrameLength{1'000'000'000 / 60};
constexpr std::chrono::seconds RestsAfter{10}; // without a key or a move of the mouse
constexpr float ShareOfDesktop = 0.9f;
constexpr long ForgottenAfter = 600; // frames in which a texture was not drawn

// Version 0 belongs to no texture, so a new entry is filled at its first use.
struct CardTexture
{
    SDL_Texture* Copy = nullptr;
    int Version = 0;
    long LastDrawn = 0;
};

SDL_Window* window = nullptr;
SDL_Renderer* card = nullptr; // none where our own painter does the work
bool isPacedByDisplay = false;
// The keys are addresses and may outlive their textures, so they are compared but not followed.
// When a new texture gets an old address, its version tells that the copy is stale.
std::unordered_map<const Texture*, CardTexture> textures;
long frame = 0;
Repainter repainter; // of the window, where no graphics card draws
std::chrono::steady_clock::time_point lastAction;

// Colours come multiplied by their alpha.
SDL_BlendMode Blending()
{
    // The source factor is one, because multiplying by alpha a second time would darken soft
    // edges. Alpha is blended by the same rule, which keeps it right on canvases with a clear
    // ground.
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                      SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

SDL_Texture* CopyOf(const Texture* texture)
{
    if (!texture)
        return nullptr;
    CardTexture& entry = textures[texture];
    entry.LastDrawn = frame;
    if (entry.Version == texture->GetVersion())
        return entry.Copy;
    SDL_DestroyTexture(entry.Copy);
    const int width = texture->GetWidth();
    entry.Copy =
        SDL_CreateTexture(card, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, texture->GetHeight());
    // Uploads the whole picture, which for a texture from a file reads all parts still missing.
    SDL_UpdateTexture(entry.Copy, nullptr, texture->GetPixels(), width * 4);
    SDL_SetTextureBlendMode(entry.Copy, Blending());
    SDL_SetTextureScaleMode(entry.Copy, SDL_ScaleModeLinear);
    entry.Version = texture->GetVersion();
    // The card has its copy now, so what can be read again need not stay in memory. The version
    // stays the same, so this does not cause another upload.
    texture->ReleasePixels();
    return entry.Copy;
}

SDL_Color Multiplied(const Color& color)
{
    // The tint is multiplied by its alpha like the pixels: red 1 at alpha 0.5 gives 127.5, rounded
    // to 128. part(1) is the alpha itself.
    const auto part = [&](float value)
    { return static_cast<Uint8>(std::lround(std::clamp(value * color.A, 0.0f, 1.0f) * 255)); };
    return {part(color.R), part(color.G), part(color.B), part(1)};
}

void DrawByCard(const std::vector<Shape>& shapes, Uint8 groundAlpha)
{
    // Kept between calls, so their memory is used again.
    static std::vector<SDL_Vertex> vertices;
    static std::vector<int> indices;
    SDL_SetRenderDrawBlendMode(card, SDL_BLENDMODE_NONE);
    SDL_SetRenderDrawColor(card, 0, 0, 0, groundAlpha);
    SDL_RenderClear(card);
    SDL_SetRenderDrawBlendMode(card, Blending());
    for (std::size_t i = 0; i < shapes.size();)
    {
        // Neighbours with the same texture go to the card in one call. Shapes are not reordered
        // for this, since later ones lie on top: textures A, A, B, A make three calls.
        const Texture* texture = shapes[i].From;
        // Without a texture a size of 1 keeps the division below harmless.
        const float width = texture ? texture->GetWidth() : 1;
        const float height = texture ? texture->GetHeight() : 1;
        vertices.clear();
        indices.clear();
        for (; i < shapes.size() && shapes[i].From == texture; ++i)
        {
            const int first = static_cast<int>(vertices.size());
            const SDL_Color tint = Multiplied(shapes[i].Tint);
            for (int corner = 0; corner < shapes[i].Count; ++corner)
            {
                const auto& [position, source] = shapes[i].Corners[corner];
                // The card wants places in the texture as shares of its size, not in pixels.
                vertices.push_back({{position.X, position.Y}, tint, {source.X / width, source.Y / height}});
                // Each corner from the third on closes a triangle with the first one: four corners
                // give 0, 1, 2 and 0, 2, 3.
                if (corner >= 2)
                    indices.insert(indices.end(), {first, first + corner - 1, first + corner});
            }
        }
        SDL_RenderGeometry(card, CopyOf(texture), vertices.data(), static_cast<int>(vertices.size()), indices.data(),
                           static_cast<int>(indices.size()));
    }
}

// Draws on a canvas of the card and reads the result back, so the target has its pixels in memory
// like other textures. If the card gives no canvas, our own painter does the work.
void PaintByCard(const std::vector<Shape>& shapes, Texture& target)
{
    const int width = target.GetWidth();
    SDL_Texture* canvas =
        SDL_CreateTexture(card, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, width, target.GetHeight());
    if (!canvas || SDL_SetRenderTarget(card, canvas) != 0)
        Painter::Paint(shapes, target, 0);
    else
    {
        DrawByCard(shapes, 0);
        // Must happen while the canvas is still the render target, as this reads from the current
        // one. Edit gives a new version, so the next use on the card uploads the picture again.
        SDL_RenderReadPixels(card, nullptr, SDL_PIXELFORMAT_ARGB8888, target.Edit(), width * 4);
        SDL_SetRenderTarget(card, nullptr);
    }
    SDL_DestroyTexture(canvas);
}

void ShowByCard(const std::vector<Shape>& shapes)
{
    DrawByCard(shapes, 255);
    SDL_RenderPresent(card);
    // At sixty frames a second a copy goes after about ten seconds without use. If its texture is
    // drawn again later, CopyOf makes a new one.
    std::erase_if(textures,
                  [](const auto& entry)
                  {
                      const bool isForgotten = frame - entry.second.LastDrawn > ForgottenAfter;
                      if (isForgotten)
                          SDL_DestroyTexture(entry.second.Copy);
                      return isForgotten;
                  });
}

// For a window whose pixels aren't made like ours.
void PaintConverted(const std::vector<Shape>& shapes, SDL_Surface& surface)
{
    // Painted in full each time, without the repainter, and then converted into the window's
    // format.
    Texture picture(surface.w, surface.h);
    Painter::Paint(shapes, picture);
    SDL_ConvertPixels(surface.w, surface.h, SDL_PIXELFORMAT_XRGB8888, picture.GetPixels(), surface.w * 4,
                      surface.format->format, surface.pixels, surface.pitch);
    SDL_UpdateWindowSurface(window);
}

void ShowByPainter(const std::vector<Shape>& shapes)
{
    // Asked for in each frame, because SDL makes a new surface when the window changes its size.
    // The repainter notices another address or size by itself.
    SDL_Surface* surface = SDL_GetWindowSurface(window);
    if (!surface)
        return;
    // The repainter writes 0xAARRGGBB and knows a width but no pitch, so rows with padding cannot
    // be given to it.
    if (surface->format->BytesPerPixel != 4 || surface->format->Rmask != 0xFF0000 || surface->pitch != surface->w * 4)
        return PaintConverted(shapes, *surface);
    static std::vector<SDL_Rect> changed;
    changed.clear();
    for (const PixelBox& part :
         repainter.Paint(shapes, static_cast<std::uint32_t*>(surface->pixels), surface->w, surface->h))
        changed.push_back({part.X, part.Y, part.Width, part.Height});
    // When nothing changed, nothing is sent to the display.
    if (!changed.empty())
        SDL_UpdateWindowSurfaceRects(window, changed.data(), static_cast<int>(changed.size()));
}

// In pixels of what is drawn on: on dense displays the renderer's output can be larger than the
// window's own size.
Vector2 OutputSize()
{
    int width = 0;
    int height = 0;
    if (card)
        SDL_GetRendererOutputSize(card, &width, &height);
    else
        SDL_GetWindowSize(window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

void PaintByPainter(const std::vector<Shape>& shapes, Texture& target)
{
    Painter::Paint(shapes, target, 0);
}

// What still moves while no one plays is small, and half the pictures are enough for it.
bool IsSpared()
{
    // Our own painter then skips the frames with odd numbers.
    return !card && frame % 2 == 1 && std::chrono::steady_clock::now() - lastAction > RestsAfter;
}

void Show()
{
    // Requests to render textures are still met here, since the game may wait for a picture while
    // nothing is shown. The frame count stands still, so no copy on the card grows old.
    if (!window || Window::IsMinimised())
        return RenderTexture::PaintAll(PaintByPainter, 1);
    ++frame;
    const Vector2 size = OutputSize();
    const Vector2 design{1080, 1920};
    // A window of 1440 by 2560 is 1.33 times the design and gets 2; one of 1080 by 1920 gets 1.
    Picture::UseScale(std::min(size.X / design.X, size.Y / design.Y) > 1.2f ? 2 : 1);
    Font::Tidy();
    const Vector2 screen = Screen::GetSize();
    // Before the world, which may show these textures and should find this frame's content in
    // them.
    RenderTexture::PaintAll(card ? PaintByCard : PaintByPainter, std::min(size.X / screen.X, size.Y / screen.Y));
    // Comes after the render textures, so these are painted even in a frame that is not shown.
    if (IsSpared())
        return;
    Drawing drawing(size);
    drawing.AddWorld();
    if (card)
        ShowByCard(drawing.GetShapes());
    else
        ShowByPainter(drawing.GetShapes());
    Album::Tidy();
}
AT_START(Phases::Add(Phase::Drawing, Show));

// Undoes the scaling and centring of the logical screen and turns Y upwards. For a screen of 1080
// by 1920 in a window of 540 by 1200 the scale is 0.5 and 120 pixels stay free above: the point
// (0, 120) becomes (0, 1920). Points in the free margins lie outside the logical screen.
Vector2 ToScreen(int x, int y)
{
    int width = 1;
    int height = 1;
    SDL_GetWindowSize(window, &width, &height);
    const Vector2 screen = Screen::GetSize();
    const float scale = std::min(width / screen.X, height / screen.Y);
    return {(x - width / 2.0f) / scale + screen.X / 2, (height / 2.0f - y) / scale + screen.Y / 2};
}

// A button that is let go while the window is minimised stays down for SDL, which then keeps its next press to itself. The
// display knows better.
void FindKeptPress()
{
    static bool isLetGo = false;
    int x = 0;
    int y = 0;
    // What SDL believes, while the next line asks the display as well. If SDL says held and the
    // display says up, the release was missed.
    const bool isHeld = SDL_GetMouseState(&x, &y) & SDL_BUTTON_LMASK;
    const bool isDown = isHeld && SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK;
    // Gives the press that SDL keeps to itself. It comes once, as the flag is cleared right after,
    // and not at all when the mouse is over something else.
    if (isLetGo && isDown && SDL_GetMouseFocus() == window)
        Input::Press(ToScreen(x, y));
    isLetGo = isHeld && !isDown;
}

void Paste()
{
    // SDL hands over a copy of the text that the caller has to free.
    if (char* text = SDL_GetClipboardText())
    {
        Input::Type(text);
        SDL_free(text);
    }
}

// Nothing around the window: there may be no window manager, who alone would give it the whole screen.
bool IsFrameless()
{
    int top = 0;
    int left = 0;
    int bottom = 0;
    int right = 0;
    // If the size of the borders cannot be found out, the window counts as framed.
    return SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right) == 0 && top + left + bottom + right == 0;
}

void PlaceWindow(const SDL_Rect& place)
{
    SDL_SetWindowPosition(window, place.x, place.y);
    SDL_SetWindowSize(window, place.w, place.h);
}

void SwitchFullScreen()
{
    static std::optional<SDL_Rect> ownPlace; // to return to, where the window took the whole screen by itself
    if (SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN_DESKTOP)
    {
        // Full screen ends first, so that the old place applies to an ordinary window again.
        SDL_SetWindowFullscreen(window, 0);
        if (ownPlace)
            PlaceWindow(*ownPlace);
        ownPlace.reset();
        return;
    }
    SDL_Rect screen;
    if (IsFrameless() && SDL_GetDisplayBounds(SDL_GetWindowDisplayIndex(window), &screen) == 0)
    {
        // The place is noted before the window is moved, or there would be nothing to return to.
        SDL_Rect& place = ownPlace.emplace();
        SDL_GetWindowPosition(window, &place.x, &place.y);
        SDL_GetWindowSize(window, &place.w, &place.h);
        PlaceWindow(screen);
    }
    SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void HandleKey(const SDL_KeyboardEvent& key)
{
    // Combinations with a meaning of their own come first and do not reach the game as plain keys.
    // The keypad's Enter is passed on as Return, so the game needs to know one name.
    if (key.keysym.sym == SDLK_v && (key.keysym.mod & KMOD_CTRL))
        return Paste();
    if (key.keysym.sym == SDLK_TAB && (key.keysym.mod & KMOD_SHIFT))
        return Input::PressKey("Shift+Tab");
    if (key.keysym.sym == SDLK_KP_ENTER)
        return Input::PressKey("Return");
    const bool isAltEnter = key.keysym.sym == SDLK_RETURN && (key.keysym.mod & KMOD_ALT);
    if (key.keysym.sym != SDLK_F11 && !isAltEnter)
        return Input::PressKey(SDL_GetKeyName(key.keysym.sym));
    // A key held down repeats, which would switch back and forth.
    if (!key.repeat)
        SwitchFullScreen();
}

// Losing the focus tells the world and cancels the press, but pausing world and sound takes a
// minimised window. After a new size or an uncovered window the old pixels can't be relied on, so
// the repainter starts over.
void HandleWindow(Uint8 event)
{
    if (event == SDL_WINDOWEVENT_FOCUS_LOST || event == SDL_WINDOWEVENT_MINIMIZED)
        Input::Cancel(); // the button may be let go where nobody tells
    if (event == SDL_WINDOWEVENT_FOCUS_GAINED || event == SDL_WINDOWEVENT_FOCUS_LOST)
        World::SetFocus(event == SDL_WINDOWEVENT_FOCUS_GAINED);
    else if (event == SDL_WINDOWEVENT_MINIMIZED || event == SDL_WINDOWEVENT_RESTORED)
    {
        World::SetPaused(event == SDL_WINDOWEVENT_MINIMIZED);
        Audio::SetPaused(event == SDL_WINDOWEVENT_MINIMIZED);
    }
    else if (event == SDL_WINDOWEVENT_SIZE_CHANGED || event == SDL_WINDOWEVENT_EXPOSED)
        repainter.Forget();
}

// Most machines without one are known before the system's drawing libraries, slow to start, are loaded.
bool HasGraphicsCard()
{
    // With an error code a path that cannot be looked at gives false instead of an exception.
    std::error_code error;
    return std::filesystem::exists("/dev/dri", error) || std::filesystem::exists("/dev/nvidiactl", error);
}

void SetIcon()
{
    const Picture* picture = Picture::Find("app/icon");
    if (!picture)
        return;
    const Texture& sheet = picture->GetTexture();
    const auto& [corner, size] = picture->Place;
    // The icon is a piece of its sheet: in a sheet 1024 wide the corner (64, 2) is pixel 2 * 1024
    // + 64 = 2112. The surface gets the sheet's pitch, so each row starts one sheet row further
    // down.
    const std::uint32_t* first =
        sheet.GetPixels() + static_cast<int>(corner.Y) * sheet.GetWidth() + static_cast<int>(corner.X);
    SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint32_t*>(first), static_cast<int>(size.X),
                                                           static_cast<int>(size.Y), 32, sheet.GetWidth() * 4,
                                                           SDL_PIXELFORMAT_ARGB8888);
    SDL_SetWindowIcon(window, icon);
    // SDL has made its own copy of the icon by now.
    SDL_FreeSurface(icon);
}

// Some machines have a graphics card in name only, and our own painter is faster than that.
bool IsCardPretended()
{
    using GetText = const unsigned char* (*)(unsigned int);
    constexpr unsigned int cardName = 0x1F01;
    // Looked up at run time, so the program needs no OpenGL library of its own. It works once a
    // renderer has made a context; without one the name stays empty and the card is kept.
    const auto getText = reinterpret_cast<GetText>(SDL_GL_GetProcAddress("glGetString"));
    const unsigned char* text = getText && SDL_GL_GetCurrentContext() ? getText(cardName) : nullptr;
    const std::string name = text ? reinterpret_cast<const char*>(text) : "";
    return name.find("llvmpipe") != std::string::npos || name.find("softpipe") != std::string::npos;
}

// Where there is no display, the library falls back on one that nobody sees. Tests ask for such a one by its name.
bool OpenDisplay()
{
    const Silence silence;
    // The hints are set before the video system starts, as its drivers may read them while
    // starting.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");            // a forgotten game lets the screen lock
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");           // the click that comes back to the game counts
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"); // the desktop keeps its effects
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        return false;
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    // These drivers show nothing to anybody, so they count as no display unless the environment
    // asks for a driver by name.
    return SDL_getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy" && driver != "evdev");
}

bool ShowsSixtyFrames()
{
    SDL_RendererInfo info{};
    SDL_DisplayMode mode{};
    // The display may set the pace if showing really waits for it and it runs at 59 to 61 frames a
    // second. At 144 the game would run too fast, so the clock does it there.
    return SDL_GetRendererInfo(card, &info) == 0 && (info.flags & SDL_RENDERER_PRESENTVSYNC) &&
           SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode) == 0 &&
           std::abs(mode.refresh_rate - 60) <= 1;
}
}

bool Window::Open(const std::string& title, Vector2 pixels)
{
    if (!OpenDisplay())
        return false;
    // Stands in when the usable area cannot be found out.
    SDL_Rect desktop{0, 0, 1080, 1920};
    SDL_GetDisplayUsableBounds(0, &desktop);
    const Vector2 screen = Screen::GetSize();
    // The screen is made smaller to fit but not larger. On a desktop of 1920 by 1040 a screen of
    // 1080 by 1920 is limited by the height: 0.9 * 1040 / 1920 = 0.4875, about 526 by 936.
    const float scale = std::min({1.0f, ShareOfDesktop * desktop.w / screen.X, ShareOfDesktop * desktop.h / screen.Y});
    if (pixels == Vector2{})
        pixels = screen * scale;
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(pixels.X),
                              static_cast<int>(pixels.Y), SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window)
        return false;
    if (HasGraphicsCard())
        card = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    // Can be asked only now, since the card's name comes from the context that the renderer made.
    if (card && IsCardPretended())
    {
        SDL_DestroyRenderer(card);
        card = nullptr;
    }
    // The system's pretended card would show our pictures, which costs more; but Wayland knows no other way.
    if (!card && SDL_GetCurrentVideoDriver() != std::string_view("wayland"))
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    // Without a card the window must have a surface to paint on. It is asked for after the hint
    // above, which SDL reads when it makes the surface.
    if (card)
        Album::UseSheets(true);
    else if (!SDL_GetWindowSurface(window))
        return false;
    isPacedByDisplay = card && ShowsSixtyFrames();
    SetIcon();
    return true;
}

void Window::Close()
{
    // The copies go before the renderer, which would otherwise take them along and leave dangling
    // pointers here.
    for (auto& [texture, entry] : textures)
        SDL_DestroyTexture(entry.Copy);
    textures.clear();
    if (card)
        SDL_DestroyRenderer(card);
    if (window)
        SDL_DestroyWindow(window);
    // With these empty, Show takes the way without a window and a second Close does nothing.
    card = nullptr;
    window = nullptr;
}

void Window::HandleEvents()
{
    SDL_Event event;
    while (SDL_PollEvent(&event))
    {
        // Whatever event arrives ends the resting, also one from the window itself.
        lastAction = std::chrono::steady_clock::now();
        if (event.type == SDL_QUIT)
            World::RequestQuit();
        else if (event.type == SDL_WINDOWEVENT)
            HandleWindow(event.window.event);
        else if (event.type == SDL_KEYDOWN)
            HandleKey(event.key);
        else if (event.type == SDL_TEXTINPUT)
            Input::Type(event.text.text);
        else if (event.type == SDL_MOUSEMOTION)
            Input::Move(ToScreen(event.motion.x, event.motion.y));
        else if (event.type == SDL_MOUSEWHEEL)
            Pointer::Scroll(event.wheel.preciseY);
        else if (event.type == SDL_AUDIODEVICEREMOVED && event.adevice.which != 0) // one that is in use
            Audio::LoseDevice();
        else if (event.type == SDL_MOUSEBUTTONDOWN && event.button.button == SDL_BUTTON_LEFT)
            Input::Press(ToScreen(event.button.x, event.button.y));
        else if (event.type == SDL_MOUSEBUTTONUP && event.button.button == SDL_BUTTON_LEFT)
            Input::Release(ToScreen(event.button.x, event.button.y));
    }
    // After the loop, because SDL's idea of the button is up to date once its events have been
    // fetched.
    FindKeptPress();
}

bool Window::IsMinimised()
{
    // A hidden window counts as well, as nobody sees it either.
    return window && (SDL_GetWindowFlags(window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN));
}

void Window::BringToFront()
{
    if (IsMinimised())
        SDL_RestoreWindow(window);
    if (window)
        SDL_RaiseWindow(window);
}

void Window::WaitForNextFrame()
{
    using Clock = std::chrono::steady_clock;
    static Clock::time_point due = Clock::now();
    // Counting on from the last due time keeps the average rate exact. After a stall of a second
    // the due time is at most one frame behind, so the game does not race through sixty frames to
    // catch up.
    due = std::max(due + FrameLength, Clock::now() - FrameLength);
    if (!isPacedByDisplay)
        return std::this_thread::sleep_until(due);
    // Showing the frame has waited for the display. A hidden window may not wait: then this keeps the rate down.
    static Clock::time_point last = Clock::now();
    // Three quarters of a frame, 12.5 milliseconds, leave room before the display's next beat.
    // Waiting for the full length could miss it and halve the rate.
    std::this_thread::sleep_until(last + FrameLength * 3 / 4);
    last = Clock::now();
}
