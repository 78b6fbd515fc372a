/*
 * Builds the console rows that change the player's goods, allies and counters. Command rows carry
 * just a server command code, while Plain rows carry an action that runs on the client and may
 * itself go to the server through ServerController::Game. The actions written here look up the
 * player's position, allies and server link when they run, not when the rows are built. The one
 * state they keep between taps is the counter inside the loot window action.
 */
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/actions/HeroActions.h"
#include "client/dev/console/Groups.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/EEnviroment.h"
#include "client/ui/UIObjects.h"
#include "client/ui/windows/LootgetController.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/protocol/EServerCommand.h"
#include "common/terra/EMob.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/Util.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        using C = EServerCommand;

        // Needs a loaded player model with its TerraPlayer. One ally is picked at random per tap,
        // so repeated taps may hit the same one.
        void TeachAlly()
        {
            constexpr int Experience = 250;
            const auto& allies = PlayerModel::I->TerraPlayer->Allies.Allies;
            // Pick needs something to pick from: with no allies the tap sends nothing.
            if (!allies.empty())
                ServerController::Game->SendSetAllyExperience(Util::Rnd.Pick(allies), Experience);
        }

        // Windows with 2, 4, 6 and again 2 things.
        Action LootWindows()
        {
            // The count sits behind a shared Ref, so copies of the action go on with the same
            // sequence. From 0 it runs (0 + 1) % 6 + 1 = 2, then 3 % 6 + 1 = 4, then 5 % 6 + 1 =
            // 6, then 7 % 6 + 1 = 2.
            return [count = MakeRef<int>(0)]
            {
                *count = (*count + 1) % 6 + 1;
                Lootget loot;
                loot.Items.assign(static_cast<size_t>(*count), AnyItem(EBonus::B06Jetpack, 1));
                UIObjects::Lootget()->Show(loot);
            };
        }

        void AddSilverBox()
        {
            // The box lands 2 units away along z, not above the player: height is the second
            // component, as in the hero's warp rows.
            TerraDataBehaviour::CreateBoxSilver(PlayerLinks::PlayerPosition + Vector3{0, 0, 2}, EEnviroment::BoxSilver,
                                                2, EMob::No);
        }

        void AddEnergon()
        {
            TerraTriggerController::Create(ETerraTrigger::Grass, PlayerLinks::PlayerPosition, 1);
        }
    }

    // LootWindows() is called here, not passed by address, because it returns the action. Rows
    // built anew therefore start again with a window of 2 things.
    Rows Goods()
    {
        // clang-format off
        return {
            Command("Все формы прокачать",             C::AllForms),
            Command("Дать поднятие формы",             C::AddBigPrize),
            Command("Запустить входную награду",       C::StertResEvent),
            Plain  ("Лутгет",                          Cyan,   LootWindows()),
            Command("Add Ally",                        C::AddAlly),
            Command("Add Dron",                        C::AddDron),
            Plain  ("Add XP to Ally",                  Cyan,   &TeachAlly),
            Command("Add XP to Dron",                  C::DronXp),
            Plain  ("Add League local",                Cyan,   &AddLeague),
            Plain  ("Create trigger",                  Red,    [] { TerraTriggerController::CreateRandom(); }),
            Plain  ("Create Energon",                  Red,    &AddEnergon),
            Command("Add collections",                 C::Collections),
            Command("Add unlockers",                   C::Unlockers),
            Command("Add bonuses",                     C::Bonuses),
            Command("Спецвалюты",                      C::SpecCurrencies),
            Command("Add Likes",                       C::TestAddLikes),
            Command("Clear inv",                       C::ClearInventory),
            Command("+5 Выживших",                     C::AddCitizens),
            Command("-5 Выживших",                     C::RemoveCitizens),
            Command("+5 Лоялистов",                    C::Loyalists),
            Command("+1 Оффицер",                      C::AddOfficer),
            Command("+1 флаг",                         C::AddFlag),
            Command("+100 флаг",                       C::AddFlag100),
            Command("Сбросить счетчик открытия двери", C::DropOpenCounter),
            Plain  ("Серебряный сундук",               Yellow, &AddSilverBox),
            Command("100 лутбоксов",                   C::Loot100),
            Plain  ("1000 кристаллов",                 Cyan,   [] { ServerController::Game->SendChangeCurrency(1000, ECurrency::Crystal); }),
        };
        // clang-format on
    }
}
