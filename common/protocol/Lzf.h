#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "base/Result.h"

namespace Trelvane::Common
{
    // Raw LZF streams: no header, no length.
    std::vector<uint8_t> CompressLzf(std::span<const uint8_t> source);

    // Fails for a damaged stream and for one that would grow beyond the most.
    inline constexpr size_t MostDecompressed = 32u << 20;
    Result<std::vector<uint8_t>> DecompressLzf(std::span<const uint8_t> source, size_t most = MostDecompressed);
}
