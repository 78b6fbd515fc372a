#include "base/Utf8.h"

#include <gtest/gtest.h>

namespace Trelvane
{
    TEST(Utf8Test, EverySignComesBack)
    {
        const std::string text = "a\xc2\xa0Ё№★\xee\xa4\x80𝄞";
        const std::u32string signs = FromUtf8(text);
        EXPECT_EQ(signs, U"a\u00a0Ё№★\ue900𝄞");
        EXPECT_EQ(ToUtf8(signs), text);
    }

    TEST(Utf8Test, BytesThatAreNoTextNeverSwallowTheirNeighbours)
    {
        const std::pair<std::string, std::u32string> cases[] = {
            {"a\xff"
             "b",
             U"a\ufffdb"},       // no first byte
            {"\xd0", U"\ufffd"}, // cut off at the end
            {"\xd0"
             "b",
             U"\ufffdb"},                                      // cut off in the middle
            {"\xc0\xaf", U"\ufffd\ufffd"},                     // a longer form than needed
            {"\xed\xa0\x80", U"\ufffd\ufffd\ufffd"},           // half a pair
            {"\xf4\x90\x80\x80", U"\ufffd\ufffd\ufffd\ufffd"}, // beyond the last sign
        };
        for (const auto& [bytes, signs] : cases)
            EXPECT_EQ(FromUtf8(bytes), signs);
    }
}
