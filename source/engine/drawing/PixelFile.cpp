/*
 * Reads packed rows from one file and unpacks them with zstd into their place on a texture.
 * Threads don't disturb one another, because pread takes its position with each call and the
 * buffers belong to the thread.
 */
#include "PixelFile.h"

#include "engine/core/Log.h"

#include <fcntl.h>
#include <unistd.h>
#include <zstd.h>

// A file that can't be opened leaves -1 here; it shows when Read fails and logs.
PixelFile::PixelFile(const std::filesystem::path& file) : _path(file), _file(open(file.c_str(), O_RDONLY | O_CLOEXEC))
{
}

PixelFile::~PixelFile()
{
    if (_file >= 0)
        close(_file);
}

namespace
{
// Kept, since fresh memory costs more time than unpacking into it.
struct Workshop
{
    std::vector<char> Packed;
    std::unique_ptr<ZSTD_DCtx, decltype(&ZSTD_freeDCtx)> Unpacker{ZSTD_createDCtx(), &ZSTD_freeDCtx};
};
thread_local Workshop workshop;
}

void PixelFile::Read(const PackedRows& rows, std::uint32_t* texture, int textureWidth) const
{
    const auto length = static_cast<std::size_t>(rows.Length);
    const std::size_t count = std::size_t(rows.Width) * rows.Height;
    std::vector<char>& packed = workshop.Packed;
    // The buffer grows but doesn't shrink, so later reads can reuse it.
    packed.resize(std::max(length, packed.size()));
    std::uint32_t* const target = texture + std::size_t(rows.Y) * textureWidth + rows.X;
    const bool isWhole = rows.Width == textureWidth; // then they follow one another there as they do here
    std::vector<std::uint32_t> apart(isWhole ? 0 : count);
    // Rows as wide as the texture are unpacked straight into it; narrower ones go through a buffer
    // and are copied row by row.
    std::uint32_t* const unpacked = isWhole ? target : apart.data();

    // Zstd returns the unpacked size or an error code, so comparing with the expected size catches
    // errors and short data alike.
    if (pread(_file, packed.data(), length, rows.Place) != rows.Length ||
        ZSTD_decompressDCtx(workshop.Unpacker.get(), unpacked, count * sizeof(std::uint32_t), packed.data(), length) !=
            count * sizeof(std::uint32_t))
        return Log::Error("The pictures in {} cannot be read", _path.string());
    for (int row = 0; row < rows.Height && !isWhole; ++row)
        std::copy_n(unpacked + std::size_t(row) * rows.Width, rows.Width, target + std::size_t(row) * textureWidth);
}
