#include "client/ClientFixture.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using WorldTemplatesTest = ClientFixture;

    TEST_F(WorldTemplatesTest, AllAreSound)
    {
        Input keys;
        Interface screen({1280, 720});
        Errors.clear();
        Templates::Forget();
        EXPECT_TRUE(Templates::Find("UI/OuterUI"));
        for (const char* folder : {"UI/World", "UI/Floats"})
            EXPECT_FALSE(Templates::FindAll(folder).empty());
        EXPECT_EQ(Errors, std::vector<std::string>{});
    }
}
