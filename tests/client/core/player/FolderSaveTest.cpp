/*
 * Checks that saved files stay inside the data folder and apart for each player. Each test gets a
 * temporary folder with a save set up over it and works through the global Saver::I, while
 * FolderSave::SetPathId moves the place where names are looked up. Some files are also read
 * straight from the disk to prove where they lie.
 */
#include "client/core/player/FolderSave.h"

#include <gtest/gtest.h>

#include "ErrorWatch.h"
#include "TemporaryFolder.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/util/Saver.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"

namespace Trelvane::Client
{
    namespace
    {
        struct FolderSaveTest : testing::Test
        {
            TemporaryFolder Folder;

            FolderSaveTest()
            {
                // The data folder is set before Init so that the save starts out in the temporary
                // one.
                Folders::SetData(Folder.Path());
                FolderSave::Init();
            }
            ~FolderSaveTest() override
            {
                // This body runs before the member Folder is destroyed, so the globals let go of
                // the path first.
                Saver::I = nullptr;
                Folders::SetData("");
            }
        };

        TEST_F(FolderSaveTest, EveryPlayerHasFilesOfHisOwn)
        {
            auto& save = *Saver::I;
            save.SaveString("Opt", "first");
            FolderSave::SetPathId("7f");
            EXPECT_FALSE(save.Exists("Opt"));
            save.SaveString("Opt", "second");
            save.Save("Cost", CurrencyAmmout{ECurrency::Gold, 5});
            FolderSave::SetPathId("8a");
            EXPECT_FALSE(save.Load<CurrencyAmmout>("Cost"));
            FolderSave::SetPathId("7f");
            EXPECT_EQ(save.LoadString("Opt"), "second");
            EXPECT_EQ(save.Load<CurrencyAmmout>("Cost")->Ammount, 5);
            // Saved before an id was set, so it lies directly in the data folder, and the "Opt" of
            // player 7f has not overwritten it.
            EXPECT_EQ(*Files::ReadText(Folder.Path("Opt")), "first");
        }

        TEST_F(FolderSaveTest, NoNameAndNoIdLeadsOutOfTheFolder)
        {
            ExpectError("No file: ");
            ExpectError("No folder for the player");
            FolderSave::SetPathId("7f");
            auto& save = *Saver::I;
            Files::Write(Folder.Path("Config.ini"), "kept");
            for (const auto& name : {std::string("../Config.ini"), std::string("x/../../Config.ini"),
                                     Folder.Path("Config.ini"), std::string()})
            {
                save.SaveString(name, "lost");
                // Deleting has to be refused as well as writing, or Config.ini would be gone at
                // the last check.
                save.Delete(name);
                EXPECT_FALSE(save.LoadString(name)) << name;
            }
            for (const std::string id : {"..", "a/b", "/tmp"})
            {
                FolderSave::SetPathId(id);
                // A refused id leaves the former player's folder in place instead of falling back
                // to the shared one.
                EXPECT_EQ(FolderSave::BasePath(), Folder.Path() + "/7f/");
            }
            EXPECT_EQ(*Files::ReadText(Folder.Path("Config.ini")), "kept");
        }
    }
}
