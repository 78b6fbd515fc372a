/*
 * Checks when CLog calls its subscribers and when it spares itself the work. The subscribers are
 * static, so each test drops them before and after.
 */
#include "common/util/CLog.h"

#include <gtest/gtest.h>

namespace Trelvane::Common
{
    TEST(CLogTest, AnAssertionAsksForItsTextOnlyWhenSomebodyListens)
    {
        int asked = 0;
        const auto getText = [&]
        {
            ++asked;
            return std::string("broken");
        };
        CLog::DropSubscribers();
        CLog::Assert(false, getText);
        EXPECT_EQ(asked, 0);

        std::string heard;
        CLog::OnError.Add([&](const std::string& text, EColor color) { heard += text + NameOf(color); });
        CLog::Assert(true, getText, EColor::Terra);
        // The only call that needs the text: it has a listener and its condition fails.
        CLog::Assert(false, getText, EColor::Terra);
        EXPECT_EQ(asked, 1);
        EXPECT_EQ(heard, "brokenTerra");
        CLog::DropSubscribers();
    }

    TEST(CLogTest, WritesATextOnceEvenWhenNobodyListenedThen)
    {
        CLog::DropSubscribers();
        // The text counts as written although nobody hears it, so its repeat below stays silent.
        // Case matters: "twice" and "Twice" are two texts.
        CLog::WriteOnce("unheard");
        std::string heard;
        CLog::OnWarning.Add([&](const std::string& text, EColor) { heard += text + " "; });
        for (const char* text : {"unheard", "twice", "Twice", "twice"})
            CLog::WriteOnce(text);
        EXPECT_EQ(heard, "twice Twice ");
        CLog::DropSubscribers();
    }
}
