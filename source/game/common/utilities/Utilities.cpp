#include "Utilities.h"

#include "engine/core/JsonTree.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Input.h"
#include "engine/interface/Rectangle.h"
#include "engine/world/Clock.h"

#include <deque>
#include <filesystem>
#include <fnmatch.h>
#include <numeric>
#include <openssl/evp.h>

namespace
{
constexpr Vector2 DesignSize{1080, 1920};

Vector2 GetView()
{
    const Camera* camera = Camera::GetMain();
    return camera ? camera->GetView().Size : Vector2{};
}

std::vector<std::string> Split(const std::string& text, char delimiter)
{
    std::vector<std::string> parts{""};
    for (const char letter : text)
        if (letter == delimiter)
            parts.emplace_back();
        else
            parts.back() += letter;
    return parts;
}
}

double Utilities::SystemTimeInMilliseconds()
{
    return Clock::GetUtcNow().ToUnixSeconds() * 1000;
}

float Utilities::WorldWidth()
{
    return GetView().X;
}

float Utilities::WorldHeight()
{
    return GetView().Y;
}

float Utilities::XScale()
{
    return Screen::GetSize().X / DesignSize.X;
}

float Utilities::YScale()
{
    return Screen::GetSize().Y / DesignSize.Y;
}

Vector2 Utilities::MousePosition()
{
    return Input::GetPhase() == TouchPhase::None ? Vector2{} : Input::GetPosition();
}

bool Utilities::MouseDown(int)
{
    return Input::GetPhase() == TouchPhase::Began;
}

bool Utilities::MouseUp(int)
{
    return Input::GetPhase() == TouchPhase::Ended;
}

bool Utilities::MouseNone()
{
    return !Input::IsDown() && Input::GetPhase() == TouchPhase::None;
}

Canvas* Utilities::GetCanvas(const Object& object)
{
    return object.GetInParents<Canvas>();
}

void Utilities::SetLayer(Object& object, int layer, bool applyToChildren)
{
    object.Layer = layer;
    if (applyToChildren)
        for (Object* child : object.GetChildren())
            SetLayer(*child, layer, true);
}

void Utilities::DestroyAllChildren(Object& parent)
{
    const std::vector<Object*> children = parent.GetChildren();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        (*child)->Destroy();
}

Vector2 Utilities::SwitchToRectTransform(const Rectangle& from, const Rectangle& to)
{
    return to.GetObject().ToLocal(from.GetObject().GetPosition());
}

Texture Utilities::CreateTexture(int width, int height, const Color& color)
{
    const auto part = [](float share)
    { return static_cast<std::uint32_t>(std::lround(std::clamp(share, 0.0f, 1.0f) * 255)); };
    Texture texture(width, height);
    std::fill_n(texture.Edit(), std::size_t(width) * height,
                part(color.A) << 24 | part(color.R * color.A) << 16 | part(color.G * color.A) << 8 |
                    part(color.B * color.A));
    return texture;
}

std::string Utilities::ToLower(std::string text)
{
    std::ranges::transform(text, text.begin(), &CharToLower);
    return text;
}

std::string Utilities::ToUpper(std::string text)
{
    std::ranges::transform(text, text.begin(), &CharToUpper);
    return text;
}

std::string Utilities::CalculateMD5Hash(const std::string& input)
{
    std::array<unsigned char, 16> digest{};
    EVP_Digest(input.data(), input.size(), digest.data(), nullptr, EVP_md5(), nullptr);
    std::string digits;
    for (const unsigned char byte : digest)
        digits += fmt::format("{:02x}", byte);
    return digits;
}

std::vector<std::vector<std::string>> Utilities::ParseCSVFile(const std::string& fileContents, char delimiter)
{
    return Map(Split(fileContents, '\n'), [delimiter](const std::string& line) { return Split(line, delimiter); });
}

std::string Utilities::ConvertToJsonString(const Json::Tree& data, bool addQuoteEscapes)
{
    const std::string text = data.dump();
    if (!addQuoteEscapes)
        return text;
    const std::string quoted = Json::Tree(text).dump();
    return quoted.substr(1, quoted.size() - 2);
}

std::optional<std::string> Utilities::FindFile(const std::string& fileName, const std::string& directory)
{
    std::error_code missing;
    const std::filesystem::directory_iterator entries(directory, missing);
    std::vector<std::string> folders;
    for (const auto& entry : entries)
        if (entry.is_directory())
            folders.push_back(entry.path());
        else if (entry.path().stem() == fileName)
            return std::filesystem::absolute(entry.path());
    for (const std::string& folder : folders)
        if (const auto found = FindFile(fileName, folder))
            return found;
    return std::nullopt;
}

std::vector<std::string> Utilities::GetFilesRecursively(const std::string& path, const std::string& searchPattern)
{
    std::vector<std::string> found;
    std::error_code missing;
    for (std::deque<std::string> folders{path}; !folders.empty(); folders.pop_front())
        for (const auto& entry : std::filesystem::directory_iterator(folders.front(), missing))
            if (entry.is_directory())
                folders.push_back(entry.path());
            else if (fnmatch(searchPattern.c_str(), entry.path().filename().c_str(), 0) == 0)
                found.push_back(entry.path());
    return found;
}

int Utilities::GCD(int a, int b)
{
    return a < 1 || b < 1 ? 1 : std::gcd(a, b);
}
