/*
 * Turns the server's news of the map and the fight into changes on the scene: loading a land,
 * bosses and triggers, other players, defeat and respawn. Most handlers pass the record to the
 * controller concerned and then raise a GameClient delegate. Several of these controllers exist
 * only at times, so they are checked first, and the delegate is raised even if they are absent. A
 * defeat is the one event here that is shown later, after a delay and once the interface is ready.
 */
#include "client/battle/allies/NewHeroesController.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/core/BossEventController.h"
#include "client/core/Dock.h"
#include "client/core/server/Multiplayer.h"
#include "client/core/server/ServerEvents.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/operations/OperationPartyAttack.h"
#include "common/protocol/requests/BossComand.h"
#include "common/protocol/results/DefeatResult.h"
#include "common/protocol/results/OtherPlayerContainer.h"
#include "common/protocol/results/RespawnResult.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/util/CLog.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    using Key = EParameterCode;

    namespace
    {
        constexpr float DefeatDelay = 4; // seconds: the hero falls first

        // Does by hand what With does for other rows: find the record, parse it, act on it. The
        // difference is that parse errors and exceptions are logged here with their reason, under
        // one heading, and do not reach Handle.
        void LoadMap(const ServerEvent& e)
        {
            const auto fail = [](const std::string& reason) { CLog::Error("LoadMap error: " + reason); };
            const auto* bytes = ServerEvents::FindRecord(e, Key::BsonData, TypeOf<BaseTerra>());
            if (!bytes)
                return;
            const auto terra = Serialization::FromBsonA<Ref<BaseTerra>>(*bytes);
            if (!terra)
                return fail(terra.Error());
            try
            {
                // Set before loading starts, so that money arriving with the new land is not shown
                // as won or lost.
                if (UIImages::I)
                    UIImages::I->noCurrencies = true;
                // The generator goes first. If it throws, OnLoadMap is not raised, and nobody is
                // told of a map that failed to load.
                GlobalMapGenerator2::OnLoad(*terra);
                e.Game.OnLoadMap(*terra);
            }
            catch (const std::exception& error)
            {
                fail(error.what());
            }
        }

        void ChangeTerra(const ServerEvent& e, const Ref<TerrainDataDescription>& terra)
        {
            // Without a generator the land is only announced.
            if (GlobalMapGenerator2::I)
                GlobalMapGenerator2::I->OnLoad(terra);
            e.Game.OnTerraChange(terra);
        }

        void ChangeBoss(const ServerEvent& e, const BossComand& command)
        {
            // The map and the boss controller both get the command before the delegate, so its
            // listeners come last.
            if (GlobalMapGenerator2::I)
                GlobalMapGenerator2::I->ChangeBoss(command);
            BossEventController::I().OnEvent(command);
            e.Game.OnUpdateBoss(command);
        }

        void MoveOther(const ServerEvent& e)
        {
            // A move is no record but four separate values in the event's table. Each may be
            // missing, so all are checked before one is read, and a move without its height, say,
            // is dropped whole rather than placed at zero.
            const auto* id = Network::Find<int>(e.Values, ToNumber(Key::Id));
            const auto* x = Network::Find<float>(e.Values, ToNumber(Key::PosX));
            const auto* y = Network::Find<float>(e.Values, ToNumber(Key::PosY));
            const auto* z = Network::Find<float>(e.Values, ToNumber(Key::PosZ));
            if (id && x && y && z)
                Multiplayer::I().OnMove(*id, {*x, *y, *z});
            else
                ServerEvents::Drop(Key::Id, "a number or a place is missing");
        }

        void Respawn(const ServerEvent&, const RespawnResult& result)
        {
            // An open defeat screen carries out the respawn itself, by the type the server gave.
            // Without one the type is not used and the hero returns to the base.
            if (UIObjects::HasDefeat())
                return UIObjects::Defeat()->Respawn(result.Type);
            DefeatUIController::Fall = {}; // its window has gone with its screen
            PlayerLinks::PlayerOriginal->RespawnAtBase();
        }

        void ShowDefeat(const ServerEvent&, const DefeatResult& defeat)
        {
            // In the tutorial a new hero takes over and no defeat is shown. If his controller is
            // not there, this defeat goes the usual way below.
            if (defeat.Type == EDefeat::HeroKilledTutorial && NewHeroesController::I)
                return NewHeroesController::I->NewHero();
            // Two waits in a row: the fixed four seconds, then as long as the interface needs to
            // settle. Only the type is captured, since the record does not outlive the event.
            FrameLoop::Hub().Delay(DefeatDelay,
                                   [type = defeat.Type]
                                   {
                                       // It is told once, and he may be in the hero's menu by then.
                                       Dock::DoWhen(
                                           PlayerLinks::PlayerOriginal,
                                           [] { return UIPlayController::I && UIController::I->IsSettled(); },
                                           [type] { UIPlayController::I->ShowDefeat(type); });
                                   });
        }

        void TakeTargets(const ServerEvent& e, const Ref<AchiverTargets>& targets)
        {
            // The delegate carries no targets, so they are put into the map's model before it is
            // raised.
            if (GlobalMapGenerator2::Model)
                GlobalMapGenerator2::Model->Targets = targets;
            e.Game.OnAchiverTargets();
        }
    }

    // LoadMap and MoveOther stand without With because they read the event's values themselves.
    // AddPlayer and OperationPartyAttack both end in OnAddPlayer, where the type of the record
    // picks the overload.
    EventRows ServerEvents::Battle()
    {
        // clang-format off
        return {
            {EventCode::LoadMap,              LoadMap},
            {EventCode::Terra,                With<Ref<TerrainDataDescription>>(ChangeTerra)},
            {EventCode::TerraTrigger,         With<Ref<TerraTrigger>>([](auto&, auto& trigger) { TerraTriggerController::Load(trigger); })},
            {EventCode::TerraBoss,            With<BossComand>(ChangeBoss)},
            {EventCode::AchiverTargets,       With<Ref<AchiverTargets>>(TakeTargets)},
            {EventCode::Move,                 MoveOther},
            {EventCode::AddPlayer,            With<OtherPlayerContainer>([](auto&, auto& other) { Multiplayer::I().OnAddPlayer(other); })},
            {EventCode::OperationPartyAttack, With<OperationPartyAttack>([](auto&, auto& attack) { Multiplayer::I().OnAddPlayer(attack); })},
            {EventCode::Respawn,              With<RespawnResult>(Respawn)},
            {EventCode::Defeat,               With<DefeatResult>(ShowDefeat)},
        };
        // clang-format on
    }
}
