/*
 * Builds the developer rows that act on terras and maps: capturing, giving away or destroying the
 * terra at the player's map position, removing cubes, and choosing the look or the map to load.
 * Lands() only assembles rows; the work sits in callbacks that run on a click, so they see the
 * player's position and the shown map of that moment. Changes of ownership go out as requests
 * through ServerController::Game, while cubes, the navmesh and materials are changed through
 * client objects.
 */
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/actions/WorldActions.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/dev/console/Groups.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/navigation/LocalNavMeshBuilder.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/UIController.h"
#include "common/player/PlayerOptions.h"
#include "common/protocol/requests/TerraCommand.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/TerraBoss.h"
#include "common/util/Util.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        void GiveCell(const std::string& owner)
        {
            ServerController::Game->SendCaptureTerra(owner, PlayerLinks::PlayerMapPos());
        }

        void GiveCellToBoss()
        {
            // With no bosses on the shown map nothing is sent, so Pick always has something to
            // choose from. Otherwise one boss is taken at random and the name of its Id goes out
            // as the owner.
            const auto& bosses = ShownMap().Bosses;
            if (!bosses.empty())
                GiveCell(NameOf(Util::Rnd.Pick(bosses)->Id));
        }

        void DropCell()
        {
            ServerController::Game->SendTerraComand(ETerraCommand::Destroy, PlayerLinks::PlayerMapPos(), "");
        }

        void RemoveCubes()
        {
            // A null terra makes the click do nothing.
            if (auto* terra = PlayerLinks::GetTerraUnderPlayer())
                terra->RemoveCubes();
        }

        // Of the next map that loads.
        Rows TerraModels()
        {
            using Look = GlobalMapGenerator2::ETestLoad;
            // Labels are not the enumerators' names, so check the pair before renaming either:
            // "None" picks FromJson, "Both of 1k" picks FullTest and "As in the game" picks Gray.
            static constexpr std::pair<const char*, Look> looks[]{
                {"None", Look::FromJson},
                {"TerraCaptured", Look::Captured},
                {"TerraUncaptured", Look::Uncaptured},
                {"Terra1k", Look::Terra1k},
                {"Terra2k", Look::Terra2k},
                {"Both of 1k", Look::FullTest},
                {"Full, whoever owns it", Look::Color},
                {"As in the game", Look::Gray},
            };
            Rows rows;
            // A click only stores the choice in a static field. The init-capture copies look,
            // because the binding ends with its pass of the loop and the click comes later.
            for (const auto& [name, look] : looks)
                rows.push_back(Plain(name, Yellow, [look = look] { GlobalMapGenerator2::LoadType = look; }));
            return rows;
        }

        Rows Maps()
        {
            Rows rows;
            // Rows keep the order of the location table and take their colour from the location's
            // group.
            for (const auto& [id, location] : LocationTypeData::Locations())
                rows.push_back(Plain(TextLocalExt::Name(id), Colors::GetColor(location->Group),
                                     [id = id] { UIController::I->GoToNewLocation(id, ETask::None); }));
            return rows;
        }
    }

    Rows Lands()
    {
        // Formatted once, while the column is built, so the text shows the option as it stood
        // then; the click reads the option anew and asks for its opposite.
        const auto trees = fmt::format("Вкл/Выкл деревья {0}", PlayerOptions::I().Trees ? "True" : "False");
        // clang-format off
        return {
            Plain ("Load all terras",      Green,  [] { GlobalMapGenerator2::I->LoadAllTerrains(); }),
            Switch("Add trees",            Red,    DeveloperUIController::I->AddsTrees),
            Plain (trees,                  Blue,   [] { PlayerOptionsExt::ShowTrees(!PlayerOptions::I().Trees); }),
            Plain ("Add terra force",      Red,    [] { PlayerModel::I->IncreaseAllyForce(); }),
            Plain ("Capture terra",        Red,    &CaptureTerra),
            Plain ("Lose terra",           Red,    [] { GiveCell(""); }),
            Plain ("Give terra to boss",   Red,    &GiveCellToBoss),
            Plain ("Drop terra",           Red,    &DropCell),
            Plain ("Show cubes",           Yellow, nullptr),
            Plain ("Remove cubes",         Red,    &RemoveCubes),
            Plain ("Cubes to IDs",         Yellow, nullptr),
            Plain ("UpdateReverseAttacks", Yellow, nullptr),
            Plain ("UpdateNavmesh",        Yellow, [] { LocalNavMeshBuilder::I->UpdateNavMesh(false, true); }),
            Plain ("Random materials",     Yellow, [] { GlobalMapGenerator2::I->SetRandomMaterials(true); }),
            Column("Terra models =>",      Yellow, "Terra models", &TerraModels),
            Column("Load map =>",          Red,    "Load map", &Maps),
        };
        // clang-format on
    }
}
