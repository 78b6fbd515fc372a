/*
 * Turns UTF-8 bytes into code points and back. Decoding takes a length from the first byte,
 * gathers the bytes that continue it and keeps the result only when the sequence is complete and
 * allowed. Encoding picks the number of bytes from the size of the sign.
 */
#include "base/Utf8.h"

namespace Trelvane
{
    namespace
    {
        constexpr char32_t Unknown = 0xfffd;

        // How many bytes begin with this one; 0 when none may.
        size_t LengthOf(unsigned char first)
        {
            // 0x80 to 0xbf only continue a sign, 0xc0 and 0xc1 could begin only overlong forms,
            // and from 0xf5 on the sign would exceed 0x10ffff.
            return first < 0x80 ? 1 : first < 0xc2 ? 0 : first < 0xe0 ? 2 : first < 0xf0 ? 3 : first < 0xf5 ? 4 : 0;
        }

        bool IsAllowed(char32_t sign, size_t length)
        {
            // Indexed by length, this refuses overlong forms: e0 80 80 gives 0, which is below
            // 0x800.
            constexpr char32_t Least[] = {0, 0, 0x80, 0x800, 0x10000};
            return sign >= Least[length] && sign <= 0x10ffff && (sign < 0xd800 || sign > 0xdfff);
        }
    }

    std::u32string FromUtf8(std::string_view text)
    {
        std::u32string signs;
        signs.reserve(text.size());
        for (size_t at = 0; at < text.size();)
        {
            const auto first = static_cast<unsigned char>(text[at]);
            const size_t length = LengthOf(first);
            char32_t sign = length == 1 ? first : first & (0x7f >> length);
            size_t read = 1;
            while (read < length && at + read < text.size() && (text[at + read] & 0xc0) == 0x80)
                sign = sign << 6 | (text[at + read++] & 0x3f);
            const bool isWhole = length > 0 && read == length && IsAllowed(sign, length);
            signs += isWhole ? sign : Unknown;
            // A broken sequence advances by one byte only, so the rest is read afresh: e2 82 41
            // gives U+FFFD twice, then A.
            at += isWhole ? length : 1;
        }
        return signs;
    }

    std::string ToUtf8(std::u32string_view signs)
    {
        std::string text;
        text.reserve(signs.size());
        for (const char32_t sign : signs)
        {
            const auto last = [&](int shift) { return static_cast<char>(0x80 | (sign >> shift & 0x3f)); };
            if (sign < 0x80)
                text += static_cast<char>(sign);
            else if (sign < 0x800)
                text += {static_cast<char>(0xc0 | sign >> 6), last(0)};
            else if (sign < 0x10000)
                text += {static_cast<char>(0xe0 | sign >> 12), last(6), last(0)};
            else
                text += {static_cast<char>(0xf0 | sign >> 18), last(12), last(6), last(0)};
        }
        return text;
    }
}
