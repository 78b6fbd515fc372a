/*
 * Checks that settings survive being written as text and parsed back, and that bad lines are
 * refused.
 */
#include "server/Settings.h"

#include <gtest/gtest.h>

namespace Trelvane::Server
{
    TEST(SettingsTest, ReadWhatTheyWroteAndTellOfLinesThatTheyDoNotKnow)
    {
        Settings settings;
        settings.Port = 6000;
        settings.Developers = {"ann", "bob"};
        // The value has an equals sign itself, so parsing must not cut it there.
        settings.ConnectionPassword = "a=b c";
        const auto read = Settings::Parse("# for the weekend\n\n" + settings.ToText());
        ASSERT_TRUE(read) << read.Error();
        EXPECT_EQ(read->ToText(), settings.ToText());
        for (const auto* wrong : {"prot = 5055", "port = many", "port = 0", "port"})
            EXPECT_FALSE(Settings::Parse(wrong)) << wrong;
    }
}
