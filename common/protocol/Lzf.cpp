#include "common/protocol/Lzf.h"

#include <algorithm>
#include <cerrno>

extern "C"
{
#include <lzf.h>
}

#include "common/protocol/WorkBytes.h"

namespace Trelvane::Common
{
    std::vector<uint8_t> CompressLzf(std::span<const uint8_t> source)
    {
        if (source.empty())
            return {};
        // Bytes without any repetition grow by one in 32; the compressor wants some room beyond that.
        const size_t room = source.size() + source.size() / 16 + 64;
        WorkBytes target(room);
        return target.First(lzf_compress(source.data(), static_cast<unsigned>(source.size()), target.Data(),
                                         static_cast<unsigned>(room)));
    }

    Result<std::vector<uint8_t>> DecompressLzf(std::span<const uint8_t> source, size_t most)
    {
        if (source.empty())
            return std::vector<uint8_t>();
        // The stream does not tell its length, so the room doubles until the text fits.
        WorkBytes target(256);
        for (size_t room = std::max(source.size() * 4, target.Size());; room *= 2)
        {
            room = std::min(room, most);
            target.Grow(room);
            const auto length = lzf_decompress(source.data(), static_cast<unsigned>(source.size()), target.Data(),
                                               static_cast<unsigned>(room));
            if (length > 0)
                return target.First(length);
            if (errno != E2BIG)
                return Failure{"the compressed bytes are damaged"};
            if (room == most)
                return Failure{"the compressed bytes hold more than is allowed"};
        }
    }
}
