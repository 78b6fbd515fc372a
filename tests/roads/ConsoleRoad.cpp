/*
 * Leads a scripted player through the developer's console. It is opened with the button "DEV",
 * after the developer's code has been saved if that button is not seen yet; then a path of labels
 * is clicked one by one, each looked up afresh among the buttons that exist at that moment.
 * Opening expects a closed console, because the same "DEV" also closes it.
 */
#include "roads/ConsoleRoad.h"

#include "client/core/Dock.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/toolkit/options/OptionsController.h"
#include "client/ui/UIObjects.h"

namespace Trelvane::Roads
{
    using namespace Client;

    void ConsoleRoad::WriteTheCode(ScriptedPlayer& player)
    {
        auto& options = *UIObjects::Options(Dock::I->MainCanvas->GetObject());
        options.SetActive(true);
        player.Write("#MessageField", ConnectionSettings::I().DeveloperCode);
        player.Tap("#SaveMessage");
        options.SetActive(false);
    }

    void ConsoleRoad::OpenConsole(ScriptedPlayer& player)
    {
        if (!player.Sees("DEV"))
            WriteTheCode(player);
        player.Tap("DEV");
        player.Await("#Groups");
    }

    void ConsoleRoad::Press(ScriptedPlayer& player, const std::vector<std::string>& path)
    {
        for (size_t i = 0; i < path.size(); ++i)
        {
            // With {"Герой", "Stats"} and "Stats" already there, "Герой" is skipped and only
            // "Stats" is clicked. The last label has no next one, so it is never skipped.
            if (i + 1 < path.size() && Find(path[i + 1]))
                continue; // its column is open
            auto* button = Find(path[i]);
            ASSERT_TRUE(button) << path[i];
            button->Button->Click();
            player.Wait(0.2F);
        }
    }

    void ConsoleRoad::PressAndClose(ScriptedPlayer& player, const std::vector<std::string>& path)
    {
        OpenConsole(player);
        Press(player, path);
        player.Tap("DEV");
    }

    ConsoleButton* ConsoleRoad::Find(const std::string& label)
    {
        ConsoleButton* found = nullptr;
        for (auto* button : DeveloperUIController::I->GetComponentsBelow<ConsoleButton>())
            if (button->GetComponentBelow<Text>(true)->Content.starts_with(label))
                found = button;
        return found;
    }
}
