/*
 * Leads the player to a building in two circles: the first on the button that opens the build
 * menu, the second on the building's own button inside it. The second is set up from the callback
 * of the first, once the menu has opened. If the menu has no button for the building, an error is
 * logged and the second circle does not come.
 */
#include "client/base/windows/BuildQuickController.h"
#include "client/core/Dock.h"
#include "client/toolkit/Log.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/HelpPointers.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/holding/Research.h"

// The way through the menu to one building.

namespace Trelvane::Client
{
    using namespace HelpPointers;

    namespace
    {
        // A button that shows the building itself wins. Failing that, an active line whose
        // research has the building's id gives its first button, and null means that neither was
        // found.
        BuildQuickButtonController* FindButton(const BuildQuickController& menu, EBuilding b)
        {
            for (auto* button : menu.GetComponentsBelow<BuildQuickButtonController>())
                if (button->Building == b)
                    return button;
            for (const auto& line : menu.BuildingLines.Instances)
                if (line && line->IsActive() && line->ResearchLine && line->ResearchLine->Id == b &&
                    !line->Buttons.empty())
                    return line->Buttons[0];
            return nullptr;
        }

        void PointAt(BuildQuickController& menu, EBuilding b, EHelp help)
        {
            const auto* button = FindButton(menu, b);
            if (!button)
                return Log::Error("No button for " + NameOf(b));
            // Scrolled to first, since a button further down the menu could not be seen inside its
            // circle.
            menu.ScrollTo(*button);
            CircleWhenOpened(0, ObjectOf(button->Button), help);
        }
    }

    void TutorialHelper::ShowBuildHelp(EBuilding b, EHelp help)
    {
        OpenRow();
        Circle(UIPlayController::I->BuildingsButton, help,
               [b, help]
               {
                   UIPlayController::I->ShowShopWithCategory(ESubScreen::OuterRestore); // where the menu is
                   LeaveWhenBuilt(b);
                   ShowBuildHelpInner(b, help);
               });
    }

    void TutorialHelper::ShowBuildHelpInner(EBuilding b, EHelp help)
    {
        constexpr float opening = 0.5F;

        const auto menu = UIPlayController::I->BuildQuick;
        Dock::DoOnOpened(menu, ObjectOf(menu), [menu, b, help] { PointAt(*menu, b, help); }, opening);
    }
}
