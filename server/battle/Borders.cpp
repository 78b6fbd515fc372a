/*
 * Decides what becomes of planned attacks and of cells that change hands or are destroyed, when it
 * is the client that has seen the fight. Requests enter through ChangeAttack, ChangeCell and
 * UseSilver, and ChangeCell passes a capture on by its new owner and a destruction to the
 * harvester's strike. What ties the parts together is the holding's list of attacks: SpeedUp makes
 * one due, a loss to a boss is believed only while a due attack of his aims at that cell, and
 * Finish or EndAttacks takes it off the list. A player's loss therefore has to be told before the
 * end of the attack that caused it.
 */
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/protocol/requests/TerraCommand.h"
#include "common/quests/dialogs/EDialogEffect.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/battle/Bosses.h"
#include "server/maps/Deeds.h"
#include "server/maps/FallenLand.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int ClockSlack = 5; // seconds that the client's clock may be ahead

        // A time of 0 or less means not due at all. With the clock at 1000, an attack set for 1005
        // is due and one for 1006 is not.
        bool IsDue(const ReverseAttack& attack)
        {
            return attack.Time > 0 && attack.Time <= Times::After(ClockSlack);
        }

        // ---- reverse attacks: planned here, fought on the client ----

        Outcome SpeedUp(Request& request, ReverseAttack& attack)
        {
            // His client puts attacks off while he fights: one that is due here may still be minutes away there.
            if (!IsDue(attack) && !attack.IsCanSpeedup())
                return Failed("this attack cannot be called sooner");
            // In a chapter the call is free, and a cost of 0 skips the purchase altogether.
            const int cost = request.ReadTerra().IsChapter() ? 0 : attack.GetSpeedUpCost(request.ReadHolding());
            if (cost > 0 && !request.Player().TryBuy(ECurrency::Gold, cost))
                return Failed("the player has not enough for this");
            // Setting the time to now makes IsDue true, which Finish and LoseToBoss both ask for.
            attack.Time = Times::Now;
            attack.Status = EReverseAttackState::Shown;
            SendCurrencies(request);
            request.Send(EventCode::ReverseAttack, request.ReadHolding().Reverse);
            return Done;
        }

        // The reference must not point into reverse.Attacks itself, because erasing moves the
        // elements while they are still being compared with it. Both callers pass a copy that they
        // hold.
        void Close(PlayerReverseAttacks& reverse, const Ref<ReverseAttack>& attack)
        {
            std::erase(reverse.Attacks, attack);
            ++reverse.Total;
            ++reverse.Waves;
            reverse.LastEnd = std::max(reverse.LastEnd, Times::Now);
        }

        Outcome Finish(Request& request, const Ref<ReverseAttack>& attack)
        {
            if (!IsDue(*attack))
                return Denied("this attack has not begun");
            auto& reverse = request.Holding().Reverse;
            // Closed before new attacks are generated, so the plan starts from a list without this
            // one and from the raised counters.
            Close(reverse, attack);
            const auto& map = request.ReadTerra();
            // It is a defence only if the target is still his. When the boss has taken the cell
            // first, the attack ends without a deed.
            if (const auto cell = map.Map.GetTerraOrNull(attack->Target); cell && cell->Owner == request.Me().Id())
                CountDeed(request, EDeed::Defence, attack->Target.GetIntIdFromPos());
            reverse.GenerateReverseAttacks(map, request.ReadPlayer(), false);
            request.Send(EventCode::ReverseAttack, reverse);
            return Done;
        }

        // Of the attack in the request only its border and the new state are believed.
        Outcome ChangeAttack(Request& request, const ReverseAttack& told)
        {
            const auto attack = request.Holding().Reverse.GetAttack(told);
            // For an attack that is gone, Shown and Finish have nothing left to change and are
            // answered as done. A speed-up fails, so the player learns that nothing was called.
            if (!attack) // its border is gone: a cell has changed hands meanwhile
                return told.Status == EReverseAttackState::Speedup ? Failed("there is no such attack") : Done;
            switch (told.Status)
            {
            case EReverseAttackState::Shown: attack->Status = told.Status; return Done;
            case EReverseAttackState::Speedup: return SpeedUp(request, *attack);
            case EReverseAttackState::Finish: return Finish(request, attack);
            default: return Invalid("this is not for a player to say");
            }
        }

        // ---- cells that change hands: for a developer as he says ----

        Outcome TakeForPlayer(Request& request, const BaseMap::Cell& cell)
        {
            auto& map = request.Terra();
            // Elsewhere it takes a flag, which is a building.
            if (!map.IsChapter() && !request.IsDeveloper())
                return Denied("land is not taken so here");
            // The deed counts only when the capture reports success.
            if (map.CaptureTerra(cell, request.Holding(), request.Player()))
                CountDeed(request, EDeed::Capture, cell->GetPosition().GetIntIdFromPos());
            return Done;
        }

        // His flag there has fallen. On his castle none stands.
        Outcome FreeFromBoss(Request& request, const BaseMap::Cell& cell)
        {
            auto& map = request.Terra();
            const auto boss = map.GetBoss(cell->Owner);
            // A cell whose owner is no boss, or the silver cell where the boss has his castle,
            // cannot be freed by a player's word. A developer may free it, but without a kill, a
            // war or a message from the champion.
            if (!boss || (cell->T == ETerraType::Silver && cell->GetPosition().IsEqual(boss->Terra)))
            {
                if (!request.IsDeveloper())
                    return Denied("no boss has his flag there");
                map.FreeTerra(cell);
                return Done;
            }
            map.FreeTerra(cell);
            // Take grants kills only up to the allowance. Beyond it the land is still freed and
            // the boss still goes to war, but the target does not advance.
            if (request.Me().Ledger->BossKills.Take(1, Ledger::MostBossKills) > 0) // only his client has seen the fight
                CountTarget(request, EMainTarget::MainNabeg);
            // Raises a force of 0 to 1 and leaves a greater one as it is.
            boss->Force = std::max(boss->Force, 1);
            boss->Knowing = EBossKnowing::War;
            Bosses::Tell(request, boss);
            Quests::SendChampion(request, *boss, EDialogType::Contr);
            return Done;
        }

        Outcome LoseToBoss(Request& request, const BaseMap::Cell& cell, const std::string& owner)
        {
            auto& map = request.Terra();
            const auto boss = map.GetBoss(owner);
            // The attack must aim at this cell, be due, and start from a cell that this boss holds
            // at this moment. One whose frontier has since passed to somebody else does not count.
            const auto isHisAttack = [&](const auto& attack)
            {
                const auto from = map.Map.GetTerraOrNull(attack->Frontier);
                return attack->Target.IsEqual(cell->GetPosition()) && IsDue(*attack) && from && from->Owner == owner;
            };
            if (!boss || cell->Owner != request.Me().Id() ||
                map.Buildings.IsTerraProtectedFromCapture(cell->GetPosition()) ||
                std::ranges::none_of(request.ReadHolding().Reverse.Attacks, isHisAttack))
            {
                // A developer can give away a cell without an attack, but even he needs a boss who
                // exists to give it to.
                if (!boss || !request.IsDeveloper())
                    return Denied("this boss does not attack there");
                map.CaptureTerra(cell, *boss);
                return Done;
            }
            map.CaptureTerra(cell, *boss);
            request.Send(EventCode::Targets, *request.ReadHolding().Targets); // special land counts
            AddHistory(request, EHistory::TerraLose, cell->GetPosition().GetIntIdFromPos());
            Bosses::Tell(request, boss);
            Quests::SendChampion(request, *boss, EDialogType::Win);
            return Done;
        }

        // The strike of a harvester that stands there or beside it.
        Outcome Harvest(Request& request, const BaseMap::Cell& cell)
        {
            auto& map = request.Terra();
            const auto place = cell->GetPosition();
            const auto own = map.Buildings.GetPlayerBuildings(request.Me().Id());
            const bool isReached = own->HarvesterInRadius(place, true) || request.IsDeveloper();
            // His client reckons it in the same way: more harvesters also shorten a rest that has begun.
            auto& last = request.Me().Ledger->LastStrike;
            // A last strike of 0 means none yet. With a strike at 1000 and a rest of 60, the next
            // is accepted from 1055, as the client's clock may be five seconds ahead.
            const int rest = ToIntTruncated(own->HarvesterSpellTime());
            if (last > 0 && last + rest > Times::After(ClockSlack) && !request.IsDeveloper())
                return Failed("his harvesters are not ready");
            const bool isOwn = cell->ITC && !request.IsDeveloper();
            if (!cell->IsCanDestroy() || !isReached || isOwn || map.Buildings.IsTerraProtectedFromDestroy(place))
                return Denied("no harvester of his reaches there");
            // Stamped after the checks, so a refused strike does not start a new rest.
            last = Times::Now;
            // Looked up while the cell still names its owner, so that the boss can be told of his
            // loss at the end.
            const auto loser = map.GetBoss(cell->Owner);
            if (!cell->Owner.empty())
                map.FreeTerra(cell);
            map.DestroyTerra(cell, nullptr);
            SendFallen(request, cell);
            if (loser)
                Bosses::Tell(request, loser);
            return Done;
        }

        Outcome ChangeOwner(Request& request, const BaseMap::Cell& cell, const std::string& owner)
        {
            if (!cell->IsCanCapture())
                return Denied("this cell is nobody's to hold");
            // An empty name frees the cell, the player's own id takes it, and any other name is
            // looked up as a boss.
            const auto outcome = owner.empty()                ? FreeFromBoss(request, cell)
                                 : owner == request.Me().Id() ? TakeForPlayer(request, cell)
                                                              : LoseToBoss(request, cell, owner);
            // Sent on a refusal as well: a client that has already changed the cell on its own map
            // gets back the state held here.
            request.Send(EventCode::Terra, *cell);
            UpdateCapsules(request);
            return outcome;
        }

        Outcome ChangeCell(Request& request, const TerraCommand& command)
        {
            const auto cell = request.Terra().Map.GetTerraOrNull(command.Position);
            if (!cell || (command.Command != ETerraCommand::Capture && command.Command != ETerraCommand::Destroy))
                return Invalid("there is no such cell or command");
            // Other commands were turned away above, so whatever is not Destroy is a capture.
            const auto outcome = command.Command == ETerraCommand::Destroy
                                     ? Harvest(request, cell)
                                     : ChangeOwner(request, cell, command.NewOwner);
            request.Send(EventCode::Counters, request.ReadHolding().Counters);
            return outcome;
        }

        Outcome UseSilver(Request& request, const MapPos& place)
        {
            const auto cell = request.Cells().Map.GetTerraOrNull(place);
            if (!cell || cell->T != ETerraType::Silver)
                return Invalid("there is no such special cell");
            if (!cell->IsSilverReady())
                return Failed("this has been used");
            cell->UseSilver();
            // Adds as many chests as the allowance for champions grants, which may be none; the
            // cell is used up either way.
            if (cell->GetSpecialTerraType() == ESpecialTerra::Pit) // its boss is dead
                request.Me().Ledger->BossChests += request.Me().Ledger->Champions.Take(1, Bosses::Champions);
            return Done;
        }
    }

    // From his own land: what he sends from nobody's takes none.
    bool Bosses::AreAttacking(Request& request, const MapPos& cell)
    {
        const auto& map = request.ReadTerra();
        const auto isHis = [&](const auto& attack)
        {
            // The owner of the frontier is looked up as it is now, so an attack stops counting
            // once its starting cell belongs to no boss.
            const auto from = map.Map.GetTerraOrNull(attack->Frontier);
            return (attack->Type == EReverseAttack::Boss || attack->Type == EReverseAttack::FinalBoss) &&
                   attack->Target.IsEqual(cell) && IsDue(*attack) && from && map.GetBoss(from->Owner);
        };
        return std::ranges::any_of(request.ReadHolding().Reverse.Attacks, isHis);
    }

    void Bosses::EndAttacks(Request& request)
    {
        if (request.ReadTerra().IsChapter()) // its story waits for its own attack, and no other would come
            return;
        auto& reverse = request.Holding().Reverse;
        // Walks over a copy, because Close erases from the list itself. Unlike Finish, this counts
        // no defence and plans no new attacks.
        for (const auto& attack : std::vector(reverse.Attacks))
            if (IsDue(*attack))
                Close(reverse, attack);
    }

    void AddBorderRequests(RequestTable& table)
    {
        table.Payload(OperationCode::ReverseAttak, EAsker::OnMap, &ChangeAttack);
        table.Payload(OperationCode::TerraCommand, EAsker::OnMap, &ChangeCell);
        table.Payload(OperationCode::SilverTerra, EAsker::OnMap, &UseSilver);
    }
}
