#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "base/Result.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/ETerraType.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/positions/MapPos.h"
#include "common/terra/positions/TerraPos.h"

namespace Trelvane::Common
{
    enum class EMainTarget : int;
    struct Building;
    struct MapTerraInfoForGeneration;
    struct Player;
    struct TerraBoss;
    struct TerraChangeCommand;
    struct TerraChanges;
    struct TerraRewards;
    struct TerraTrigger;

    // One cell of a location map, a terra: where it lies, whose it is and what stands on it.
    struct TerrainDataDescription
    {
        std::string Owner;   // a player's id or the name of a boss; empty: nobody
        int CaptureTime = 0; // global second of the last capture
        ETerraState State = ETerraState::None;
        bool ITC = false; // the owner is a player
        std::string Id;   // of the terra template
        int X = 0;
        int Y = 0;
        ETerraConnectorRotate R = ETerraConnectorRotate::None;
        float TV = 0;                      // enemy force left, 1: full, 0: cleared
        int TL = 0;                        // enemy level of old maps
        EBuilding TB = EBuilding::Landing; // the landing or tactic building that stands here; Landing: none
        ETerraType T = ETerraType::Terra;  // follows from Id
        Ref<TerraRewards> Rewards;
        Ref<TerraChanges> Changes;
        int Gold = 0;
        int Elements = 0;
        int Collections = 0;
        int Special = 0; // size of the offer on a Covcheg cell
        int NextUse = 0; // global second from which the special use is allowed again
        int Crashed = 0; // scene nodes destroyed, of Cubes()
        std::vector<Ref<TerraTrigger>> Triggers;

        FIELDS(Owner, CaptureTime, State, ITC, Id, X, Y, R, TV, TL, TB, T, Rewards, Changes, Gold, Elements,
               Collections, Special, NextUse, Crashed, Triggers)

        TerrainDataDescription() = default;
        explicit TerrainDataDescription(const std::string& id) { SetId(id); }

        void SetId(const std::string& id);
        static ETerraType GetTerraType(std::string_view id);

        // The template of Id; a bare one for an id that is not in the catalogue.
        const MapTerraInfoForGeneration& Type() const;

        static Result<TerrainDataDescription> Load(std::string_view text); // from JSON

        // Takes over the state of another cell. The history of this one's captures stays.
        void Copy(const TerrainDataDescription& source);
        static Ref<TerrainDataDescription> CopyFrom(const TerrainDataDescription& source);

        MapPos GetPosition() const { return MapPos(X, Y); }
        bool EqualsCoordinates(const TerrainDataDescription& other) const { return X == other.X && Y == other.Y; }
        std::string StringCoordinates() const;
        TerraPos RotatePoint(const TerraPos& p) const;

        // Where a newcomer to this cell lands, in world units.
        TerraPos GetStartPos() const;
        std::string ToString() const;

        void SetOwner(const Player* player);
        void SetOwner(const TerraBoss* boss);
        void SetOwnerCapture(const std::string& owner);
        void UnsetOwner();
        bool IsUsed() const { return CaptureTime > 0; }
        bool ITCL() const { return TB > EBuilding::Landing; }

        int Cubes() const;
        ESpecialTerra GetSpecialTerraType() const;

        // The target that capturing (add) or losing this cell moves.
        EMainTarget GetMainTarget(bool add) const;
        int GetSpecialCovchegCount() const { return Special * 10; }
        int GetSpecialCovchegCost() const { return Special * 5000; }

        bool IsCanBuild() const { return T == ETerraType::Terra; }
        bool IsCanTrigger() const { return T == ETerraType::Terra; }
        bool IsCanStandartCapture() const { return T == ETerraType::Terra; }
        bool IsCanCapture() const { return T == ETerraType::Terra || T == ETerraType::Silver; }
        bool IsCanDestroy() const { return T == ETerraType::Terra || T == ETerraType::Dummy; }
        bool IsCanBossSpawn() const;

        bool IsSilverReady() const;
        void UseSilver();

        // Share of the enemy force that comes back in one step; lower near an outpost, even negative.
        float Restore() const { return restore_; }
        void SetRestore(float restore) { restore_ = restore; }
        void RestoreValue();

        Ref<TerraTrigger> GetTrigger(const TerraPos& pos) const;
        void AddTrigger(Ref<TerraTrigger> trigger);
        Ref<TerraTrigger> CreateTrigger(ETerraTrigger type, const TerraPos& pos);

        // Whether it was there, and how many were; nothing on a cell without triggers.
        std::optional<bool> RemoveTrigger(const Ref<TerraTrigger>& trigger);
        std::optional<int> RemoveTrigger(const TerraPos& pos, float radius);
        void RemovePlantsUnderBuild(const Building& building);

        // Takes down an edit of the cell's scene.
        void OnChange(const TerraChangeCommand& command);

    private:
        mutable Ref<const MapTerraInfoForGeneration> type_;
        float restore_ = 0.0025F;
    };
}
