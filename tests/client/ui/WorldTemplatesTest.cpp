#include "client/ClientFixture.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using WorldTemplatesTest = ClientFixture;

    TEST_F(WorldTemplatesTest, AllAreSound)
    {
        Templates::Forget();
        EXPECT_TRUE(Templates::Find("UI/OuterUI"));
        for (const char* folder : {"UI/World", "UI/Floats"})
            EXPECT_FALSE(Templates::FindAll(folder).empty());
        EXPECT_EQ(Errors, std::vector<std::string>{});
    }
}
