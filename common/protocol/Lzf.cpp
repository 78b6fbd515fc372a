#include "common/protocol/Lzf.h"

#include <algorithm>
#include <cerrno>

extern "C"
{
#include <lzf.h>
}

namespace Trelvane::Common
{
    std::vector<uint8_t> CompressLzf(std::span<const uint8_t> source)
    {
        if (source.empty())
            return {};
        // Bytes without any repetition grow by one in 32; the compressor wants some room beyond that.
        std::vector<uint8_t> target(source.size() + source.size() / 16 + 64);
        const auto length = lzf_compress(source.data(), static_cast<unsigned>(source.size()), target.data(),
                                         static_cast<unsigned>(target.size()));
        target.resize(length);
        return target;
    }

    Result<std::vector<uint8_t>> DecompressLzf(std::span<const uint8_t> source, size_t most)
    {
        if (source.empty())
            return std::vector<uint8_t>();
        // The stream does not tell its length, so the room doubles until the text fits.
        for (size_t room = std::max<size_t>(source.size() * 4, 256);; room *= 2)
        {
            room = std::min(room, most);
            std::vector<uint8_t> target(room);
            const auto length = lzf_decompress(source.data(), static_cast<unsigned>(source.size()), target.data(),
                                               static_cast<unsigned>(room));
            if (length > 0)
            {
                target.resize(length);
                return target;
            }
            if (errno != E2BIG)
                return Failure{"the compressed bytes are damaged"};
            if (room == most)
                return Failure{"the compressed bytes hold more than is allowed"};
        }
    }
}
