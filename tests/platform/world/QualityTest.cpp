#include "TestWorld.h"

#include "platform/world/OcclusionCulling.h"
#include "platform/world/Quality.h"

namespace Trelvane::Platform
{
    class QualityTest : public TestWorld
    {
    protected:
        ~QualityTest() override { Quality::Current() = {}; }
    };

    TEST_F(QualityTest, ThingsBehindAWallAreLeftOutUntilTheCameraSeesThem)
    {
        Look({0, 1, -10}, {0, 1, 0});
        Put(EMeshShape::Box, {0, 2, -4}, {8, 8, 0.5f});
        auto& town = Object::Create("Town");
        for (int i = 0; i < 30; ++i)
            Put(EMeshShape::Box, {static_cast<float>(i % 6) - 2.5f, 0.5f, static_cast<float>(i / 6)}, {0.5f, 1, 0.5f})
                .GetObject()
                .SetParent(&town);
        auto& culling = Eye.GetObject().AddComponent<OcclusionCulling>();
        culling.Add(town);
        Loop.RunFor(0.2f);
        EXPECT_EQ(culling.HiddenCount(), 30);

        Look({0, 12, -6}, {0, 0, 2});
        Loop.RunFor(0.2f);
        EXPECT_EQ(culling.HiddenCount(), 0);
    }

    TEST_F(QualityTest, EveryLevelShowsTheSameScene)
    {
        PutGround();
        Put(EMeshShape::Box, {0, 1, 0}, {2, 2, 2});
        const auto best = Shot();
        for (const int level : {0, 1, 2})
        {
            Quality::Current().SetLevel(level);
            Quality::Current().Resolution = level == 0 ? 0.5f : 1;
            const auto shot = Shot();
            const Vector3 top{0, 2, 0};
            EXPECT_NEAR(Brightness(At(shot, top)), Brightness(At(best, top)), 0.1f) << level;
            const Vector3 inShadow{2, 0, 1};
            EXPECT_EQ(Brightness(At(shot, inShadow)) > Brightness(At(best, inShadow)) + 0.05f, level == 0) << level;
        }
    }
}
