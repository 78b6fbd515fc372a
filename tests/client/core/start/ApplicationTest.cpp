/*
 * Writes a Connection.data with a faulty server line, five times over, and expects
 * Application::Open to fail with an error that begins with the file and the line number.
 */
#include "client/core/start/Application.h"

#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "TemporaryFolder.h"
#include "platform/files/Files.h"
#include "platform/scenes/Resources.h"

namespace Trelvane::Client
{
    // He would play alone on his own server, and never learn it.
    TEST(ApplicationTest, WhoMiswritesTheLineOfHisFriendsServerIsTold)
    {
        AllowError("Connection.data:3: ");
        const TemporaryFolder folder;
        Resources::AddFolder(folder.Path());
        // In turn: the indent is missing, the closing brace is missing, the quote after the
        // address is missing, then "Azur" and "Server" are misspelt names.
        for (const std::string line : {
                 R"(Servers = {Azure = (Address = "play.example:5055", PublicKey = "...")})",
                 R"(    Servers = {Azure = (Address = "play.example:5055", PublicKey = "...")",
                 R"(    Servers = {Azure = (Address = "play.example:5055, PublicKey = "...")})",
                 R"(    Servers = {Azur = (Address = "play.example:5055", PublicKey = "...")})",
                 R"(    Server = {Azure = (Address = "play.example:5055", PublicKey = "...")})",
             })
        {
            // The faulty line stands third, after "Connection" and the version, hence the 3 in the
            // expected message.
            Files::Write(folder.Path("Connection.data"), "Connection\n    Version = \"1.0\"\n" + line + "\n");
            const auto game = Application::Open({.IsOffscreen = true});
            ASSERT_FALSE(game) << line;
            EXPECT_THAT(game.Error(), testing::StartsWith("assets/Connection.data:3: "));
        }
        Resources::RemoveFolder(folder.Path());
    }
}
