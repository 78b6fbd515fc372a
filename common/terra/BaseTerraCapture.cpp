/*
 * Moves cells between players, bosses and nobody, and removes cells from the map. Captures by a
 * player or a boss pass through PreCaptureTerra, which settles the old owner's losses in LoseTerra
 * while the cell still bears his id; only then is the new owner set and are the cell's buildings
 * handed over. Captures by players also build up the TerrasToDestroy credit, which
 * GetTerraForDestroy checks and DestroyTerra spends. Boss force is recounted from the map, so it
 * depends on whether the cell's owner has already been changed.
 */
#include <algorithm>

#include <fmt/format.h>

#include "common/player/MainConstants.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/quests/goals/MainTargetExt.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int ProgressOfTerra = 5; // what a lost cell takes from a boss
        // Applies only to a cell with a main target: added to that target's group when a boss
        // takes the cell, subtracted when he loses it.
        constexpr int ProgressOfSilver = 10;
    }

    // ---- cells change hands ----

    bool BaseTerra::PreCaptureTerra(const Cell& terra, const std::string& newOwner)
    {
        // Logged ahead of the null test below, so each read of the cell has its own guard.
        CLOG(Info,
             fmt::format("Capture terra {0}: {1} => {2}", terra ? terra->Id : "", terra ? terra->Owner : "", newOwner));
        if (!terra)
        {
            CLog::Error("CaptureTerra == null");
            return false;
        }
        // Refusing here makes the callers stop before they touch any counter. Otherwise a player
        // could take his own cell again and gain destroy credit each time.
        if (terra->Owner == newOwner)
        {
            CLOG(Info, "oldOwner == newOwner == " + newOwner);
            return false;
        }
        // Must run before the owner changes: the id is passed by reference to the cell's own
        // field, and LoseTerra recounts a boss's land with this cell still in it. A free cell has
        // no one to settle with.
        if (!terra->Owner.empty())
            LoseTerra(terra->Owner, *terra);
        return true;
    }

    // False means that nothing was changed: the cell is null or is already his.
    bool BaseTerra::CaptureTerra(const Cell& terra, TerraPlayer& newOwner, Player& player)
    {
        if (!PreCaptureTerra(terra, newOwner._id))
            return false;
        newOwner.Changed = true;
        newOwner.CaptureTerra(*terra, player);
        // One credit for each captured cell. LoseTerra does not take it back, so it counts
        // captures and not land held; only DestroyTerra lowers it in this code.
        ++newOwner.Counters.TerrasToDestroy;
        Buildings.AddTerraBuildingsToPlayer(newOwner._id, terra->GetPosition());
        return true;
    }

    bool BaseTerra::CaptureTerra(const Cell& terra, TerraBoss& boss)
    {
        if (!PreCaptureTerra(terra, boss.GetIdOwner()))
            return false;
        // The owner is set before the recount, so the new cell is included: a boss with 4 cells
        // who takes a fifth gets force 5, if the location's cap allows it.
        terra->SetOwner(&boss);
        UpdateBossForce(boss);
        // An ordinary cell brings no progress on capture, although losing any cell costs the boss
        // ProgressOfTerra.
        if (const auto target = terra->GetMainTarget(true); target != EMainTarget::None)
            boss.AddProgress(MainTargetExt::GetGroup(target), ProgressOfSilver);
        boss.Changed = true;
        Buildings.AddTerraBuildingsToPlayer(boss.GetIdOwner(), terra->GetPosition());
        return true;
    }

    bool BaseTerra::CaptureTerra(const Cell& terra, const std::string& newOwner, Player& player)
    {
        // An empty id never reaches the lookups below, so it means "nobody" and not an unknown
        // owner.
        if (newOwner.empty())
            return FreeTerra(terra);

        // Players are searched before bosses, so an id that matched both would go to the player.
        const auto holding = GetPlayer(newOwner);
        CLOG(Info, fmt::format("CaptureTerra: {0}={1}", newOwner, holding ? holding->ToString() : ""));
        if (holding)
            return CaptureTerra(terra, *holding, player);
        if (const auto boss = GetBoss(newOwner))
            return CaptureTerra(terra, *boss);
        CLog::Error(fmt::format("No Terra player {0} in terra: {1}", newOwner, ToString()));
        return false;
    }

    // Returns true for any cell that exists, even one that was free already; only a null cell
    // gives false.
    bool BaseTerra::FreeTerra(const Cell& terra)
    {
        if (!terra)
            return false;
        // The old owner is settled first, as in PreCaptureTerra, because UnsetOwner changes the
        // very field that is passed here by reference.
        LoseTerra(terra->Owner, *terra);
        terra->UnsetOwner();
        Buildings.AddTerraBuildingsToPlayer({}, terra->GetPosition());
        return true;
    }

    // The boss must not be null. A null result means that he was at his limit, had no land left or
    // had no cell to take.
    BaseTerra::Cell BaseTerra::CaptureTerra(const Ref<TerraBoss>& boss)
    {
        auto terra = BossGetTerraForCapture(boss);
        // The boss is dereferenced only when a cell was found. If he was erased from Bosses, the
        // result is null, and a reference into that list may by then name another boss.
        if (terra)
            CaptureTerra(terra, *boss);
        return terra;
    }

    // Settles the loss for whoever held the cell, player or boss, and does nothing for an id that
    // matches neither. It does not change the cell's owner; the caller does that afterwards.
    void BaseTerra::LoseTerra(const std::string& oldOwner, const TerrainDataDescription& terra)
    {
        const auto holding = GetPlayer(oldOwner);
        const auto target = terra.GetMainTarget(false);
        CLOG(Info, fmt::format("LoseTerra: {0} {1}", oldOwner, holding ? holding->ToString() : ""));
        if (holding)
        {
            --holding->Counters.TerraCount;
            // Targets stays null until a player has been prepared, so the loss may have no goal to
            // count towards.
            if (Targets && target != EMainTarget::None)
                Targets->AddProgress(*holding, target, 1);
            holding->Changed = true;
            return;
        }
        const auto boss = GetBoss(oldOwner);
        if (!boss)
            return;
        // The recount still includes the lost cell, since its owner has not changed yet, and the
        // next line takes it off. With 5 cells and a cap of 10, force becomes 5 and then 4.
        UpdateBossForce(*boss);
        --boss->Force;
        boss->AddProgress(EMainTargetGroup::Main, -ProgressOfTerra);
        // Comes on top of the loss in the Main group: a cell with a main target costs 5 there and
        // 10 in the target's own group.
        if (target != EMainTarget::None)
            boss->AddProgress(MainTargetExt::GetGroup(target), -ProgressOfSilver);
        boss->Changed = true;
    }

    // Recounts from the map instead of adjusting the old value, so earlier drift does not add up.
    // Holding 12 cells under a cap of 10 gives force 10; holding 7 gives 7.
    void BaseTerra::UpdateBossForce(TerraBoss& boss)
    {
        const auto held = static_cast<int>(Map.GetTerras(boss.GetIdOwner()).size());
        boss.Force = std::min(held, GetLocation().MaxBossForce);
    }

    // Picks a cell without capturing it, but can still change the map: a boss without land is
    // removed from Bosses. Code that loops over that list must allow for it to shrink during this
    // call.
    BaseTerra::Cell BaseTerra::BossGetTerraForCapture(const Ref<TerraBoss>& boss)
    {
        const auto owner = boss->GetIdOwner();
        const auto held = Map.GetTerras(owner).size();
        if (held >= TerraBoss::MaxBossTerraCount)
            return nullptr;
        if (held == 0)
        {
            // std::erase compares with its argument while it shifts the elements, so a reference
            // into the list could change halfway through. The copy also keeps the boss alive until
            // the return.
            const auto gone = boss; // the caller's may lie in the list
            std::erase(Bosses, gone);
            return nullptr;
        }

        auto candidates = Map.GetEnemyTerrasNearPlayer(owner);
        std::erase_if(candidates, [](const auto& terra) { return terra->ITC || !terra->IsCanCapture(); });
        if (candidates.empty())
        {
            CLOG(Info, "Boss zamurovan: " + boss->ToString());
            return nullptr;
        }
        // Silver cells take precedence: of 5 candidates with 2 silver ones, the pick is between
        // those 2. The any_of test keeps the list from being emptied when there is no silver, so
        // RandomS gets at least one cell.
        const auto isSilver = [](const auto& terra) { return terra->T == ETerraType::Silver; };
        if (std::ranges::any_of(candidates, isSilver))
            std::erase_if(candidates, std::not_fn(isSilver));
        return MathExtensions::RandomS(candidates);
    }

    // The argument is purely an output: it is cleared at once, so it is null whenever no boss is
    // returned, and otherwise holds his first cell.
    Ref<TerraBoss> BaseTerra::AddBossToRandomSilver(Cell& terra)
    {
        terra = nullptr;
        // The choice rests on IsCanBossSpawn and on having no owner; the cell's type is not tested
        // here.
        const auto cells = Map.GetTerras([](const auto& cell) { return cell.Owner.empty() && cell.IsCanBossSpawn(); });
        std::vector<EMob> kinds;
        // A kind qualifies from its own league upwards and only while no boss of that kind is on
        // the map. In league 3, groups of leagues 1 to 3 are open, less those already present.
        for (const auto& [id, group] : MobTypeList::Get().BossGroups)
            if (group->League <= League && !GetBoss(id))
                kinds.push_back(id);
        if (cells.empty() || kinds.empty())
            return nullptr;

        terra = MathExtensions::RandomS(cells);
        auto boss = MakeRef<TerraBoss>(MathExtensions::RandomS(kinds), terra->GetPosition());
        Bosses.push_back(boss);
        // The first cell is given at once, because BossGetTerraForCapture removes a boss who holds
        // none.
        CaptureTerra(terra, *boss);
        return boss;
    }

    // ---- cells are destroyed ----

    bool BaseTerra::CanBeDestroyed(const TerrainDataDescription& terra) const
    {
        // All three must hold. GetTerraForDestroyNear asks only IsCanDestroy of them, so a cell it
        // offers may still be refused here.
        return !terra.ITC && terra.IsCanDestroy() && !Buildings.IsTerraProtectedFromDestroy(terra.GetPosition());
    }

    // Only chooses and changes nothing: the queue keeps its entries, and credit is spent later in
    // DestroyTerra.
    std::optional<BaseTerra::ForDestroy> BaseTerra::GetTerraForDestroy(int keep) const
    {
        // Queued cells come before any player's credit is looked at. A position whose cell is
        // already gone is passed over, so old entries in the queue do no harm.
        for (const auto& pos : TerrasForDestroy)
            if (const auto terra = Map.GetTerraOrNull(pos))
                return ForDestroy{terra, nullptr};

        for (const auto& player : Players)
        {
            CLOG(Info, fmt::format("LogsBonus + count terra for destroy{0}", player->Counters.TerrasToDestroy));
            // The price must be covered on top of the reserve. If the price were 3 and keep 2, a
            // player would need 5 credits and have 2 left afterwards.
            if (player->Counters.TerrasToDestroy < keep + MainConstants::NeedCaptureTerrasToDestroy)
                continue;
            // The first player in list order with enough credit decides the outcome; later players
            // are not tried, even if he has no suitable cell beside him.
            const auto terra = GetTerraForDestroyNear(player->_id);
            if (!terra)
                return std::nullopt;
            CLOG(Info, "Найдена земля для разрушения", EColor::Terra);
            return ForDestroy{terra, player};
        }
        return std::nullopt;
    }

    BaseTerra::Cell BaseTerra::GetTerraForDestroyNear(std::string_view playerId) const
    {
        auto candidates = Map.GetEnemyTerrasNearPlayer(playerId);
        // Only free cells stay, so a cell picked here is never taken from a player or a boss.
        std::erase_if(candidates, [](const auto& terra) { return !terra->Owner.empty() || !terra->IsCanDestroy(); });
        // At least two must be left, so the last free destructible cell beside a player is not
        // offered.
        if (candidates.size() < 2)
            return nullptr;
        // Dummy cells go first; the other types are considered only when there is no Dummy among
        // the candidates.
        const auto isDummy = [](const auto& terra) { return terra->T == ETerraType::Dummy; };
        if (std::ranges::any_of(candidates, isDummy))
            std::erase_if(candidates, std::not_fn(isDummy));
        // Runs after the choice of type, so the list can end up empty, for instance when each
        // Dummy cell has a building on it. The pick below therefore has to accept an empty list,
        // and the caller tests for null.
        std::erase_if(candidates,
                      [&](const auto& terra) { return !Buildings.GetBuildings(terra->GetPosition()).empty(); });
        return MathExtensions::RandomOrDeafultS(candidates);
    }

    // In force: the server also asks CanBeDestroyed, and spares small islands.
    BaseTerra::Cell BaseTerra::TryDestroyTerra(int keep)
    {
        const auto found = GetTerraForDestroy(keep);
        if (!found)
            return nullptr;
        DestroyTerra(found->Terra, found->Player.get());
        // The result holds its own reference to the cell, so it can still be returned after its
        // place on the map has been cleared.
        return found->Terra;
    }

    // The cell must not be null. Pass null as nearPlayer when nobody pays, as for a queued cell.
    bool BaseTerra::DestroyTerra(const Cell& terra, TerraPlayer* nearPlayer)
    {
        for (const auto& building : Buildings.GetBuildings(terra->GetPosition()))
            Buildings.Destroy(building);
        // Takes the full price without checking the balance; GetTerraForDestroy has made sure of
        // it for the player it returns.
        if (nearPlayer)
            nearPlayer->Counters.TerrasToDestroy -= MainConstants::NeedCaptureTerrasToDestroy;
        // The place is set to null and not erased, so the other cells keep their coordinates.
        // Coordinates outside the grid make at() throw, a negative one too since the cast makes it
        // huge, and by then the buildings and the credit have already been dealt with.
        Map.Maps.at(static_cast<size_t>(terra->X)).at(static_cast<size_t>(terra->Y)) = nullptr;
        return true;
    }
}
