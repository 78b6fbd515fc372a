#pragma once

#include "roads/WorldRoad.h"

namespace Trelvane::Client
{
    struct ConsoleButton;
}

namespace Trelvane::Roads
{
    // A road of a developer, who has the console:
    //
    //     MakeHero();
    //     MakeDeveloper();
    //     ASSERT_TRUE(PlayInWorld([](ScriptedPlayer& player) { OpenConsole(player); }));
    class ConsoleRoad : public WorldRoad
    {
    protected:
        static void WriteTheCode(ScriptedPlayer& player); // as docs/architecture.md tells it
        static void OpenConsole(ScriptedPlayer& player);  // with the code, where that is not written yet

        // The last button that begins so, and then one of the column that it opens.
        static void Press(ScriptedPlayer& player, const std::vector<std::string>& path);

        // The same with the console open only for it.
        static void PressAndClose(ScriptedPlayer& player, const std::vector<std::string>& path);

    private:
        static Client::ConsoleButton* Find(const std::string& label);
    };
}
