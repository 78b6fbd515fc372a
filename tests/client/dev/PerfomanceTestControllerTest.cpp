/*
 * Runs the measuring scene with two objects and very short times, then looks for the row of its
 * "Prefabs" test in the file it leaves in the data folder.
 */
#include "client/dev/scenes/PerfomanceTestController.h"

#include <gmock/gmock.h>

#include "TemporaryFolder.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/interface/Theme.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    TEST(PerfomanceTestControllerTest, WithoutAServerItsTableIsAFile)
    {
        const TemporaryFolder folder;
        Folders::SetData(folder.Path("data"));
        Theme::Current(); // brings the names of the colours
        FrameLoop loop{0.1F};
        auto& test = Object::Create("Test").AddComponent<PerfomanceTestController>();
        test.TestObjectsCount = 2;
        test.TestTime = test.PauseTime = 0.2F;
        // The limit of 100 frames ends the loop even if N never gets to 3.
        for (int frame = 0; frame < 100 && test.N < 3; ++frame)
            loop.RunFrame();
        const auto rows = Files::ReadText(Folders::Data() + "/" + PerfomanceTestController::File);
        // Set back before the assertion, which leaves the test at once when it fails and would
        // leave this folder to later tests.
        Folders::SetData("");
        ASSERT_TRUE(rows);
        EXPECT_THAT(*rows, testing::ContainsRegex("\n2;Prefabs;[^;]+;[0-9.]+;[0-9.]+;[0-9.]+;TestObjectsCount=2"));
    }
}
