/*
 * Follows the configuration through a first load, a save and a damaged file, all in a temporary
 * data folder.
 */
#include "client/core/start/DataLoader.h"

#include <gtest/gtest.h>

#include "ErrorWatch.h"
#include "TemporaryFolder.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"

namespace Trelvane::Client
{
    TEST(DataLoaderTest, TheConfigurationOutlivesTheRunAndADamagedOneIsPutAside)
    {
        ExpectError("Config.ini was damaged");
        const TemporaryFolder folder;
        Folders::SetData(folder.Path());
        auto config = DataLoader::LoadConfig();
        EXPECT_TRUE(config.MemoryList.empty());
        // Nothing has been saved yet, so the load itself must have left this file.
        EXPECT_TRUE(Files::Exists(DataLoader::ConfigPath()));

        config.FirstEnter = true;
        config.MemoryList = {{"Iva", {"level1"}}};
        DataLoader::SaveConfig(config);
        EXPECT_EQ(DataLoader::LoadConfig().MemoryList.at(0).SeenTasks.at(0), "level1");

        Files::Write(DataLoader::ConfigPath(), "damaged");
        EXPECT_FALSE(DataLoader::LoadConfig().FirstEnter);
        EXPECT_EQ(*Files::ReadText(folder.Path("Config.bad")), "damaged");
        // The damaged text now lies in Config.bad, and the load after it starts afresh too: the
        // true saved above doesn't come back.
        EXPECT_FALSE(DataLoader::LoadConfig().FirstEnter);
        Folders::SetData("");
    }
}
