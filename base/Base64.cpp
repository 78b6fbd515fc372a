/*
 * Turns bytes into Base64 text and back through one table of 64 signs, where a sign's position is
 * its value. Encoding works on groups of three bytes, decoding on a running stream of bits.
 */
#include "base/Base64.h"

namespace Trelvane
{
    namespace
    {
        constexpr std::string_view Signs = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    }

    std::string ToBase64(std::span<const uint8_t> bytes)
    {
        std::string text;
        text.reserve((bytes.size() + 2) / 3 * 4);
        for (size_t i = 0; i < bytes.size(); i += 3)
        {
            const size_t left = bytes.size() - i;
            // Bytes past the end count as zero: the single byte 77 gives the values 19 and 16, so
            // "TQ==".
            const uint32_t group = bytes[i] << 16 | (left > 1 ? bytes[i + 1] << 8 : 0) | (left > 2 ? bytes[i + 2] : 0);
            text += Signs[group >> 18];
            text += Signs[group >> 12 & 63];
            text += left > 1 ? Signs[group >> 6 & 63] : '=';
            text += left > 2 ? Signs[group & 63] : '=';
        }
        return text;
    }

    std::optional<std::vector<uint8_t>> FromBase64(std::string_view text)
    {
        if (text.size() % 4 != 0)
            return std::nullopt;
        // Stops with one sign left, so in "====" the last '=' stays and fails the lookup below.
        while (text.ends_with('=') && text.size() % 4 != 1)
            text.remove_suffix(1);

        std::vector<uint8_t> bytes;
        bytes.reserve(text.size() * 3 / 4);
        uint32_t group = 0;
        int bits = 0;
        for (const char sign : text)
        {
            const auto value = Signs.find(sign);
            if (value == std::string_view::npos)
                return std::nullopt;
            group = group << 6 | static_cast<uint32_t>(value);
            bits += 6;
            if (bits >= 8)
            {
                bits -= 8;
                // The cast drops the bits above these eight, which were written before.
                bytes.push_back(static_cast<uint8_t>(group >> bits));
            }
        }
        return bytes;
    }
}
