/*
 * Opens the LogViewer template and checks which log lines it lists, how it scrolls and that
 * clearing the log empties it. Lines are written through EngineLog and show up once the loop has
 * run.
 */
#include "platform/interface/LogViewer.h"

#include <thread>

#include "ErrorWatch.h"
#include "platform/scenes/Scenes.h"
#include "platform/scenes/Templates.h"
#include "platform/world/TestWorld.h"

namespace Trelvane::Platform
{
    using LogViewerTest = TestWorld;

    TEST_F(LogViewerTest, ItShowsTheLatestLinesOfAllThreads)
    {
        ExpectError("No way");
        Clone(Templates::Find("Widgets/LogViewer"));
        auto* viewer = Scenes::FindComponent<LogViewer>(true);
        ASSERT_TRUE(viewer);
        EXPECT_FALSE(viewer->IsOpen());
        viewer->MostLines = 40;
        viewer->Open();
        EXPECT_TRUE(viewer->IsOpen());

        for (int i = 0; i < 50; ++i)
            EngineLog::Debug("Step " + std::to_string(i));
        // Joined at once, so the line from the other thread surely comes after "Step 49" and
        // before the errors.
        std::jthread([] { EngineLog::Warning("<b>[Склад]</b> нет картинки"); }).join();
        for (int i = 0; i < 3; ++i)
            EngineLog::Error("No way");
        Loop.RunFor(0.1f);
        Shot("log-viewer");
        const auto rows = [&] { return viewer->List->GetComponentsBelow<Text>(); };
        ASSERT_EQ(rows().size(), 40u);
        // 50 steps, one warning and three equal errors merged into one row make 52 rows. The
        // latest 40 begin at "Step 12".
        EXPECT_EQ(rows()[0]->Content, "Step 12");
        EXPECT_EQ(rows()[38]->Content, "<b>[Склад]</b> нет картинки");
        EXPECT_EQ(rows()[39]->Content, "No way ×3");
        // The lower edges meet, so the list has scrolled to its newest row.
        EXPECT_NEAR(rows()[39]->Area().Corners()[0].Y, viewer->List->Viewport->Corners()[0].Y, 2);

        EngineLog::Clear();
        Loop.RunFrame();
        EXPECT_TRUE(rows().empty());
        viewer->Close();
        EXPECT_FALSE(viewer->IsOpen());
    }
}
