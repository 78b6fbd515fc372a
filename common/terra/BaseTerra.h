#pragma once

#include <functional>
#include <optional>
#include <utility>

#include "base/Result.h"
#include "common/player/IEntity.h"
#include "common/terra/BaseMap.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/buildings/BaseBuildings.h"

namespace Trelvane::Common
{
    struct AchiverTargets;
    struct Location;
    struct Player;
    struct TerraBoss;
    struct TerraPlayer;

    ENUM(EMapState, int, None, Init, Battle = 3, PlayersWin, BossWin, Archive = 9)

    // One play field of a location: its cells, the buildings on them, the players and the bosses who hold them.
    struct BaseTerra : IEntity
    {
        using Cell = BaseMap::Cell;

        BaseMap Map;
        BaseBuildings Buildings;
        std::vector<Ref<TerraPlayer>> Players;
        std::vector<Ref<TerraBoss>> Bosses;
        Ref<AchiverTargets> Targets; // none until the first player is prepared
        std::vector<MapPos> TerrasForDestroy;
        EMapState State = EMapState::None;
        int League = 0;
        ELocation Location = ELocation::None;

        FIELDS_AFTER(IEntity, Map, Buildings, Players, Bosses, Targets, TerrasForDestroy, State, League, Location)

        // The catalogue row of the location.
        const Common::Location& GetLocation() const;
        bool IsChapter() const;
        MapPos GetCentrPos() const { return MapPos(Map.Width / 2, Map.Height / 2); }

        Ref<TerraPlayer> GetPlayer(const Player& player) const;
        Ref<TerraPlayer> GetPlayer(std::string_view playerId) const;
        Ref<TerraPlayer> GetPlayer(const MapPos& pos) const; // the owner of the cell

        Ref<TerraBoss> GetBoss(std::string_view ownerId) const;
        Ref<TerraBoss> GetBoss(EMob id) const;
        Ref<TerraBoss> SetBoss(EMob boss, const MapPos& terra);

        std::string ToString() const override;

        // ---- joining and saving ----

        Ref<TerraPlayer> GetAddPlayer(Player& player);

        // Brings a player onto the map: his landing capsule, his first cell. Fails when no free start is left.
        Result<Ref<TerraPlayer>> InitNewTerra(Player& player);

        // Refreshes the state of a player who is on the map, before the map is sent to him.
        void PresendInitTerra(Player& player);

        // The part that a client sends to save: itself without map, buildings and bosses, which he then puts in.
        Ref<BaseTerra> SavePart() const;

        void OnChange(const TerraChangeCommand& command);
        std::optional<int> RemoveTriggers(const Building& building);

        // ---- cells change hands (BaseTerraCapture.cpp) ----

        bool CaptureTerra(const Cell& terra, TerraPlayer& newOwner, Player& player);
        bool CaptureTerra(const Cell& terra, TerraBoss& boss);
        // By owner id, empty: the cell becomes free. An id that is nobody's on this map is refused.
        bool CaptureTerra(const Cell& terra, const std::string& newOwner, Player& player);
        // The boss takes the next cell by itself: that cell, or none.
        Cell CaptureTerra(const Ref<TerraBoss>& boss);
        // The cell and its buildings become nobody's.
        bool FreeTerra(const Cell& terra);
        void LoseTerra(const std::string& oldOwner, const TerrainDataDescription& terra);

        Cell BossGetTerraForCapture(const Ref<TerraBoss>& boss);

        // A new boss on a free special cell; none when no cell or no kind of boss is left.
        Ref<TerraBoss> AddBossToRandomSilver(Cell& terra);

        // ---- cells are destroyed (BaseTerraCapture.cpp) ----

        struct ForDestroy
        {
            Cell Terra;
            Ref<TerraPlayer> Player; // who pays for it; none for a queued cell
        };

        bool CanBeDestroyed(const TerrainDataDescription& terra) const;
        // The next cell to go: a queued one, or one beside a player who has the credit and keeps so much of it.
        std::optional<ForDestroy> GetTerraForDestroy(int keep = 0) const;
        Cell TryDestroyTerra(int keep = 0);
        bool DestroyTerra(const Cell& terra, TerraPlayer* nearPlayer);

    private:
        TerraPos ChooseStartPos() const;
        Ref<TerraPlayer> AddPlayer(Player& player, const TerraPos& start);

        bool PreCaptureTerra(const Cell& terra, const std::string& newOwner);
        void UpdateBossForce(TerraBoss& boss);
        Cell GetTerraForDestroyNear(std::string_view playerId) const;

        mutable Ref<const Common::Location> location_; // the row of locationOf_
        mutable ELocation locationOf_ = ELocation::None;
    };
}
