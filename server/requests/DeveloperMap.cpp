// What only developers may ask about the map that they are on: people, buildings, bosses.

#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/protocol/requests/BossComand.h"
#include "common/protocol/requests/DebugData.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/Util.h"
#include "server/base/Base.h"
#include "server/battle/Bosses.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int Some = 5; // people
        constexpr int Experience = 100;

        // ---- people ----

        Command OnCounters(std::function<void(PlayerCounters&)> change)
        {
            // Wraps a change of the counters as a command and sends the counters after it. OnMap
            // is needed because the counters belong to the player's holding, which is tied to a
            // map.
            return {EAsker::OnMap, [change](Request& request)
                    {
                        auto& counters = request.Holding().Counters;
                        change(counters);
                        request.Send(EventCode::Counters, counters);
                        return Done;
                    }};
        }

        void RemoveCitizens(PlayerCounters& counters)
        {
            // Takes no more people than there are, so the count cannot fall below zero: of 12
            // citizens 5 go, of 3 all 3, and of 0 none.
            counters.AddCitizens(-std::min(Some, counters.Citizens));
            counters.AddLoyalCitizens(0, false); // no more loyal ones than there are
        }

        Outcome ShowMap(Request& request)
        {
            DebugData data;
            data.Terra = request.Me().Map->Peek();
            // The buildings are grouped by owner for the client. The index operator creates an
            // owner's list when the first building of that owner turns up, so owners without
            // buildings do not appear.
            for (const auto& building : data.Terra->Buildings.Buildings)
                data.Buildings[building->GetOwner()].push_back(building);
            request.Send(EventCode::DebugData, data);
            return Done;
        }

        Outcome AddAlly(Request& request)
        {
            request.Holding().Allies.AddRandomAllies(1);
            SendStock(request, EMeltType::Ally, 0);
            return Done;
        }

        Outcome AddDrones(Request& request)
        {
            // Drones are added here as currencies of the player, one of each type. That is why the
            // currencies are sent and not the stock, as TeachDrones does.
            for (const auto kind : PlayerDrons::DronTypes)
                request.Player().AddMoney(kind, 1, ECurrencySource::ChangeCurrency);
            SendCurrencies(request);
            return Done;
        }

        Outcome TeachDrones(Request& request)
        {
            for (auto& drone : request.Holding().Drons.Drons)
                drone.AddXp(Experience, request.ReadHolding().Drons.Block.Lvl);
            // Each drone gets 100, with the level of the drones' block passed along. That level is
            // only read, so it is taken through ReadHolding, and the stock goes out once after the
            // loop.
            SendStock(request, EMeltType::Dron, 0);
            return Done;
        }

        // ---- buildings ----

        // One step for every kind that he has.
        Outcome UpgradeBuildings(Request& request)
        {
            // The set holds each pair of building and form once. Three buildings of the same kind
            // and form lead to a single FinishUpgrade, and two forms of one kind to two.
            // Collecting first also keeps the list of buildings from being walked while upgrades
            // change it.
            std::set<std::pair<EBuilding, int>> kinds;
            for (const auto& building : request.Buildings().GetPlayerBuildings(request.Me().Id())->BuildingsList)
                if (building->CanUpgrade() &&
                    request.ReadHolding().Researches.GetResearch(building->Id, building->Form))
                    kinds.emplace(building->Id, building->Form);
            for (const auto& [kind, form] : kinds)
                FinishUpgrade(request, kind, form);
            return kinds.empty() ? Failed("there is nothing to upgrade") : Done;
        }

        // ---- bosses ----

        Ref<TerraBoss> AnyBoss(Request& request)
        {
            // The empty case is caught before the random pick, which needs something to pick from.
            // Callers get null when the map has no boss.
            auto& bosses = request.Terra().Bosses;
            return bosses.empty() ? nullptr : Util::Rnd.Pick(bosses);
        }

        Outcome AddBoss(Request& request)
        {
            BaseTerra::Cell cell;
            // The cell is an output of this call. It is used only after the boss has been tested,
            // as without a boss there is no cell to send.
            const auto boss = request.Terra().AddBossToRandomSilver(cell);
            if (!boss)
                return Failed("there is no place for another boss");
            request.Send(EventCode::Terra, *cell);
            request.Send(EventCode::TerraBoss, BossComand(boss, EBossComand::Add));
            return Done;
        }

        Outcome HurryBosses(Request& request)
        {
            constexpr int Minute = 60;
            for (const auto& boss : request.Terra().Bosses)
            {
                // Time is only ever shortened: a boss with 300 left goes to 60, one with 45 keeps
                // 45. Each boss is told to the client either way.
                boss->CurTimeToAction = std::min(boss->CurTimeToAction, Minute);
                Bosses::Tell(request, boss);
            }
            return Done;
        }

        Outcome LetBossCapture(Request& request)
        {
            const auto boss = AnyBoss(request);
            // Without a boss no capture is tried and the cell is null, just as when no cell could
            // be taken. One test and one message therefore cover both.
            const auto cell = boss ? request.Terra().CaptureTerra(boss) : nullptr;
            if (!cell)
                return Failed("no boss can take a cell");
            request.Send(EventCode::Terra, *cell);
            return Done;
        }

        // A free cell beside the player's land.
        Outcome LetBossCaptureNear(Request& request)
        {
            const auto boss = AnyBoss(request);
            if (!boss)
                return Failed("there is no boss");
            auto& map = request.Terra();
            // Beside means sharing an edge: the steps across and down must add up to exactly 1.
            // From an own cell at 4, 7 the cell at 5, 7 counts, while 5, 8 adds up to 2 and does
            // not. A cell that has an owner is never near.
            const auto isNear = [&](const auto& cell)
            {
                return cell->Owner.empty() &&
                       std::ranges::any_of(map.Map.GetTerras(request.Me().Id()), [&](const auto& own)
                                           { return std::abs(own->X - cell->X) + std::abs(own->Y - cell->Y) == 1; });
            };
            for (const auto& cell : map.Map.GetTerras(""))
                if (isNear(cell) && map.CaptureTerra(cell, *boss))
                {
                    request.Send(EventCode::Terra, *cell);
                    return Done;
                }
            return Failed("no free cell lies beside the player's");
        }
    }

    // Each entry asks for OnMap, because the functions reach into the map or the holding without
    // testing for them. A new command that does the same needs the same asker.
    const Commands& MapDeveloperCommands()
    {
        using C = EServerCommand;
        // clang-format off
        static const Commands commands = {
            {C::DebugData,            {EAsker::OnMap, &ShowMap}},
            {C::AddCitizens,          OnCounters([](PlayerCounters& counters) { counters.AddCitizens(Some); })},
            {C::RemoveCitizens,       OnCounters(&RemoveCitizens)},
            {C::Loyalists,            OnCounters([](PlayerCounters& counters) { counters.AddLoyalCitizens(Some); })},
            {C::CapsulePoint,         OnCounters([](PlayerCounters& counters) { ++counters.AdditionCapsulesPoints; })},
            {C::AddOfficer,           OnCounters([](PlayerCounters& counters) { ++counters.Officers; })},
            {C::AddAlly,              {EAsker::OnMap, &AddAlly}},
            {C::AddDron,              {EAsker::OnMap, &AddDrones}},
            {C::DronXp,               {EAsker::OnMap, &TeachDrones}},
            {C::BuildsUp,             {EAsker::OnMap, &UpgradeBuildings}},
            {C::AddBossToSilver,      {EAsker::OnMap, &AddBoss}},
            {C::BossTimer1m,          {EAsker::OnMap, &HurryBosses}},
            {C::BossCaptureTerra,     {EAsker::OnMap, &LetBossCapture}},
            {C::BossCaptureTerraNear, {EAsker::OnMap, &LetBossCaptureNear}},
        };
        // clang-format on
        return commands;
    }
}
