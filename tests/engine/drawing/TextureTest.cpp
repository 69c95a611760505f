/*
 * Feeds Texture::Decode with whole files and with damaged or oversized ones. The good files are
 * encoded in memory from one small picture, and the bad ones are made from them by changing,
 * cutting or adding bytes. Decode has to answer with an empty result for each bad one.
 */
#include "engine/drawing/Texture.h"

#include <SDL2/SDL_image.h>

#include <gtest/gtest.h>

namespace
{
std::string Encode(int (*save)(SDL_Surface*, SDL_RWops*))
{
    std::string file(1 << 16, '\0');
    SDL_RWops* const target = SDL_RWFromMem(file.data(), static_cast<int>(file.size()));
    SDL_Surface* const picture = SDL_CreateRGBSurfaceWithFormat(0, 40, 30, 24, SDL_PIXELFORMAT_RGB24);
    // The savers are told not to close the target, so its position can still be asked for
    // afterwards; it is the length of the file within the larger buffer.
    EXPECT_EQ(save(picture, target), 0);
    file.resize(SDL_RWtell(target));
    SDL_FreeSurface(picture);
    SDL_RWclose(target);
    return file;
}
const std::string png = Encode([](SDL_Surface* picture, SDL_RWops* to) { return IMG_SavePNG_RW(picture, to, 0); });
const std::string jpeg = Encode([](SDL_Surface* picture, SDL_RWops* to) { return IMG_SaveJPG_RW(picture, to, 0, 90); });
const std::string bitmap = Encode([](SDL_Surface* picture, SDL_RWops* to) { return SDL_SaveBMP_RW(picture, to, 0); });

std::string Change(std::string file, std::size_t at, std::string_view bytes)
{
    return file.replace(at, bytes.size(), bytes);
}
}

TEST(Texture, DecodesPngAndJpeg)
{
    for (const std::string& file : {png, jpeg})
    {
        const auto texture = Texture::Decode(file);
        ASSERT_TRUE(texture);
        EXPECT_EQ(texture->GetWidth(), 40);
        EXPECT_EQ(texture->GetHeight(), 30);
    }
}

TEST(Texture, RefusesWhatWouldKeepTheGameBusy)
{
    std::string manyPasses = jpeg;
    for (int pass = 0; pass < 1000; ++pass)
        manyPasses += "\xff\xda";
    // The marker takes two bytes, the length of its segment two and the precision one, which makes
    // 5.
    const std::size_t jpegSize = jpeg.find("\xff\xc0") + 5; // its height, then its width
    // In a PNG the width stands at byte 16, after 8 bytes of signature and 8 of chunk head, and
    // the height follows. 0x0fff is 4095, and 4095 times 4095 gives 16.8 million pixels. The
    // length of 8 is passed along because the bytes contain zeros, at which a plain literal would
    // end.
    const std::pair<const char*, std::string> files[] = {
        {"nothing", ""},
        {"another format", bitmap},
        {"a drawing", "<svg width=\"40\" height=\"30\"></svg>"},
        {"a PNG of 16 million pixels", Change(png, 16, {"\0\0\x0f\xff\0\0\x0f\xff", 8})},
        {"a PNG of billions", Change(png, 16, {"\x7f\xff\xff\xff\x7f\xff\xff\xff", 8})},
        {"an endless JPEG", Change(jpeg, jpegSize, "\xff\xff\xff\xff")},
        {"a JPEG without a size", jpeg.substr(0, jpegSize)},
        {"a JPEG in a thousand passes", manyPasses}};
    for (const auto& [name, file] : files)
        EXPECT_FALSE(Texture::Decode(file)) << name;
}
