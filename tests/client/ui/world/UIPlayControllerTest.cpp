#include "client/ui/world/UIPlayController.h"

#include "client/ClientFixture.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/hud/PlayerBarController.h"
#include "common/player/PlayerOptions.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    class UIPlayControllerTest : public ClientFixture
    {
    protected:
        UIPlayControllerTest() { Clone(Templates::Find("UI/UIController")); }

        ~UIPlayControllerTest() override
        {
            PlayerLinks::IsBattle = false;
            PlayerOptions::I() = options_;
        }

        const Input Pointer;
        const Interface Screen{{1280, 720}};

    private:
        PlayerOptions options_ = PlayerOptions::I();
    };

    TEST_F(UIPlayControllerTest, WhoStopsTheAutopilotInABattleSeesTheBattlesPanel)
    {
        PlayerOptions::I().ShowTarget = true; // he was on autopilot when he left
        auto& screen = *Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        FrameLoop::Current().RunFor(1);
        PlayerLinks::IsBattle = true;
        screen.SetBattleMode();
        screen.LeaveAutoRun();
        EXPECT_TRUE(screen.PlayerBar->WarGroup->IsActive());
    }
}
