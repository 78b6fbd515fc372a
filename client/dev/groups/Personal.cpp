/*
 * Builds two columns of developer rows: Personal() for checks on a device, such as turning the
 * screen, the gyroscope, the push token and the language, and ForVideo() for a clear picture, with
 * rows that hide the interface and citizens, stop damage and set speed and time of day. Both only
 * assemble rows, partly from helpers shared with other groups, and the actions run on a click.
 */
#include "client/battle/map/KillAll.h"
#include "client/dev/actions/Spawning.h"
#include "client/dev/actions/WorldActions.h"
#include "client/dev/console/Groups.h"
#include "client/dev/groups/Common.h"
#include "client/services/PushMessagingSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/MainConstants.h"
#include "common/protocol/EServerCommand.h"
#include "platform/device/Device.h"
#include "platform/services/ShareSheet.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        void TellGyroscope()
        {
            // One decimal for each axis: a reading of 0.12, 9.81, 0 is shown as (0.1, 9.8, 0.0).
            const auto text = [](Vector3 v) { return fmt::format("({:.1f}, {:.1f}, {:.1f})", v.X, v.Y, v.Z); };
            PlayerLinks::ShowReplicaSystem(fmt::format("Гироскоп: {0}/{1}/{2}/{3}", text(Sensors::Attitude()),
                                                       text(Sensors::Gravity()), Sensors::Interval(),
                                                       Sensors::HasGyroscope()));
        }

        void ShareToken()
        {
            // The token is read at the click, so the share sheet gets the one held at that moment.
            ShareSheet::Show(PushMessagingSystem::Token(), "Токен : ", "Токен доступа");
        }
    }

    Rows Personal()
    {
        // Kept on the heap and shared, since turn is copied into the row and outlives this call;
        // it also lets a lambda that is not mutable change the value. Starting from true, the
        // first click asks for SetScreenOrientation(false) and the second for true. The real
        // orientation is not consulted, and each call of Personal() starts a new flag.
        const auto isWide = MakeRef<bool>(true);
        const auto turn = [isWide]
        {
            *isWide = !*isWide;
            UIPlayController::I->SetScreenOrientation(*isWide);
        };
        // clang-format off
        return {
            Plain ("Поворот экрана", Grey,   turn),
            Plain ("Гироскоп",       Grey,   &TellGyroscope),
            Plain ("Capture terra",  Red,    &CaptureTerra),
            Plain ("Vozvratka stop", Red,    &StopReverses),
            Plain ("Kill all",       Red,    [] { KillAll(false); }),
            Plain ("Test Enemy",     Red,    &AddTestEnemy),
            Switch("No damage",      Yellow, MainConstants::NoDamage),
            FramesRow(),
            Plain ("Токен доступа",  Red,    &ShareToken),
            Plain ("En",             Cyan,   [] { PlayerOptionsExt::SetLanguage("En"); }),
            Plain ("Ru",             Cyan,   [] { PlayerOptionsExt::SetLanguage("Ru"); }),
            Plain ("Zh",             Cyan,   [] { PlayerOptionsExt::SetLanguage("Zh"); }),
        };
        // clang-format on
    }

    // DayRows() gives a whole list, which cannot stand among the single rows of the braces, so it
    // is joined on at the end and its rows come below the speeds.
    Rows ForVideo()
    {
        // clang-format off
        const Rows rows = {
            Plain  ("Vozvratka stop",           Red,    &StopReverses),
            Plain  ("Kill all",                 Red,    [] { KillAll(false); }),
            Switch ("No damage",                Yellow, MainConstants::NoDamage),
            CitizensRow("Скрыть Симули"),
            Plain  ("Скрыть UI",                Green,  &HideUIClick),
            Plain  ("Скрыть все UI",            Green,  &HideAllUIClick),
            Command("Пропустить экспресстутор", EServerCommand::SkipExpressTutor),
            SpeedRow(100),
            SpeedRow(20),
        };
        // clang-format on
        return rows + DayRows();
    }
}
