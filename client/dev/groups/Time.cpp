/*
 * Builds two developer columns: Operations() gathers server commands for days, rounds, encounters
 * and the social map along with a few client actions, and Time() offers game speeds, the shared
 * day rows, a dark night and the days in game. Both only assemble rows, and the changes happen on
 * a click.
 */
#include "client/core/player/PlayerModel.h"
#include "client/dev/actions/Routines.h"
#include "client/dev/actions/WorldActions.h"
#include "client/dev/console/Groups.h"
#include "client/dev/groups/Common.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/terrain/view/DayControl.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/protocol/EServerCommand.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client::Console
{
    using C = EServerCommand;

    // SpeedTitan() gives a routine that has to be run by the frame loop, while SpeedShip is called
    // directly by its row.
    Rows Operations()
    {
        // clang-format off
        return {
            Command("+День",                    C::Day),
            Command("+Раунд",                   C::Raund),
            Command("Пересоздать операции",     C::ReOperations),
            Command("Открыть енкаунтеры",       C::OpenEncounters),
            Command("Закрыть енкаунтеры",       C::CloseEncounters),
            Command("Add players",              C::AddPlayers),
            Command("Ремув players",            C::RemovePlayers),
            Switch ("Открыть операции",         Blue, MainConstants::IsUnlockOpers),
            Command("Фейковое соцсоревнование", C::FakeSocTestStart),
            Command("+1 игрок в социалку",      C::AddPlayersToSocial),
            Command("+10 игроков в социалку",   C::AddPlayersToSocial),
            Command("+10 дней в социалку",      C::SocialDays10),
            Command("Открыть всех монстров",    C::SocialMapVisibleMonster),
            Command("Добавить монстра",         C::SocialMapAddMonster),
            Command("Удалить всех монстров",    C::SocialMapDeleteMonster),
            Command("+ логово или шахта",       C::SocialMineOrLair),
            Plain  ("Прогнать титана",          Cyan, [] { FrameLoop::Hub().Run(SpeedTitan()); }),
            Plain  ("GotoSocial",               Cyan, [] { CameraSystem::I->GotoSocial(); }),
            Plain  ("Ускорить транспортник",    Cyan, &SpeedShip),
            Command("Подкачать титана",         C::TitanProrgess),
        };
        // clang-format on
    }

    Rows Time()
    {
        Rows rows;
        // In percent, from fast to slow. The rows keep this order, so 3000 stands on top and 5
        // last.
        for (const float percent : {3000.0F, 500.0F, 200.0F, 175.0F, 150.0F, 125.0F, 100.0F, 50.0F, 20.0F, 5.0F})
            rows.push_back(SpeedRow(percent));

        auto day = DayRows();
        // Goes in just before the last of the shared day rows: with rows 0, 1, 2 it lands between
        // 1 and 2. DayRows() must give at least one row, as end() - 1 is not valid on an empty
        // list.
        day.insert(day.end() - 1, Switch(
                                      "DarkNight ", Green, [] { return PlayerOptions::I().DarkNight; },
                                      []
                                      {
                                          // Changed before DayControl is called, which takes the
                                          // night from the options. Without a DayControl only the
                                          // option changes.
                                          PlayerOptions::I().DarkNight = !PlayerOptions::I().DarkNight;
                                          if (DayControl::I)
                                              DayControl::I->SetNightFromOptins();
                                      }));
        // Added after the insertion above, whose place is counted from the end of the day rows.
        // The label is a function, so it can read the current number of days instead of keeping
        // the one from when the row was made.
        day.push_back(Command(
            "+1 день в игре: ", [] { return std::to_string(PlayerModel::I->Player->Account.DaysInGame); },
            C::AddDayInGame));
        return rows + day;
    }
}
