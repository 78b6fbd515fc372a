/*
 * Checks when scenes replace or join one another, and in what order their components are called.
 * Two scene files are written to a temporary folder, and the Witness on their objects records the
 * calls. Loading only asks for a scene: the change comes while the FrameLoop runs, so the tests
 * run a frame before they look.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "base/Records.h"
#include "platform/files/Files.h"
#include "platform/objects/Witness.h"
#include "platform/scenes/Resources.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    RECORDS(Witness)

    namespace
    {
        using testing::ElementsAre;

        class SceneTest : public testing::Test
        {
        protected:
            SceneTest()
            {
                Files::Write(Folder.Path("Scenes/Lobby.scene"), "Server\n  + Witness\nHub\n  + Witness\n  Below");
                Files::Write(Folder.Path("Scenes/Level.scene"), "Ground\n  + Witness");
                Resources::AddFolder(Folder.Path());
                Witness::Take();
            }

            ~SceneTest() override
            {
                // Also may refer to locals of a test that are gone by now, so it is cleared before
                // the loop is destroyed.
                Witness::Also = nullptr;
                Resources::RemoveFolder(Folder.Path());
            }

            TemporaryFolder Folder;
            FrameLoop Loop{0.1f};
        };
    }

    TEST_F(SceneTest, EverythingIsThereBeforeTheFirstWakesAndAwakeBeforeTheFirstStarts)
    {
        CreateWitness("old");
        CreateWitness("kept").Keep();
        Loop.RunFrame();
        Witness::Take();
        bool isHubSeen = false;
        Witness::Also = [&](Witness& witness, const std::string& call)
        {
            // Below is the last object in the file, so finding it while the first one wakes shows
            // that the whole scene is already built.
            if (call == "wake" && witness.Name() == "Server")
                isHubSeen = Scenes::Find("Below");
        };
        int calls = 0;
        const auto loading = Scenes::Load("Lobby");
        loading.Then([&] { ++calls; });
        EXPECT_FALSE(loading.IsDone());
        Loop.RunFrame();
        // The old scene finishes its frame before it goes, and the new one wakes but does not
        // start until the next frame. Keep is what saves the second object.
        EXPECT_THAT(Witness::Take(),
                    ElementsAre("old frame", "kept frame", "old late", "kept late", "old disable", "old destroy",
                                "Server wake", "Server enable", "Hub wake", "Hub enable"));
        EXPECT_TRUE(isHubSeen);
        EXPECT_EQ(calls, 1);
        EXPECT_EQ(loading.Progress(), 1);
        Loop.RunFrame();
        EXPECT_THAT(Witness::Take(), ElementsAre("Server start", "Hub start", "kept frame", "Server frame", "Hub frame",
                                                 "kept late", "Server late", "Hub late"));
        EXPECT_EQ(Scenes::Active().Name, "Lobby");
    }

    TEST_F(SceneTest, OneComesBesideAnotherWhenItMay)
    {
        Scenes::Load("Lobby");
        const auto level = Scenes::Add("Level");
        // A held scene is not put in place, however many frames pass, and its progress stays short
        // of 1.
        level.Hold();
        Loop.RunFrame();
        Loop.RunFrame();
        EXPECT_FALSE(Scenes::IsLoaded("Level"));
        EXPECT_GT(level.Progress(), 0);
        EXPECT_LT(level.Progress(), 1);
        level.Allow();
        Loop.RunFrame();
        ASSERT_TRUE(Scenes::IsLoaded("Level"));
        EXPECT_TRUE(Scenes::IsLoaded("Lobby"));

        Scenes::SetActive("Level");
        // Lands in the active scene, so it goes when Level is unloaded, and Lobby becomes active
        // again.
        Object::Create("new");
        Scenes::Unload("Level");
        Loop.RunFrame();
        EXPECT_FALSE(Scenes::IsLoaded("Level"));
        EXPECT_EQ(Scenes::Find("new"), nullptr);
        EXPECT_EQ(&Scenes::Active(), Scenes::Get("Lobby"));

        Scenes::SetOrder({"Lobby", "Unwritten"});
        Scenes::Load(1);
        Loop.RunFrame();
        EXPECT_TRUE(Scenes::IsLoaded("Unwritten")) << "an empty one stands in";
        EXPECT_FALSE(Scenes::IsLoaded("Lobby"));
    }
}
