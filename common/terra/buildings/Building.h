#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/terra/buildings/BuildingEffect.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/positions/MapPos.h"
#include "common/terra/positions/TerraPos.h"

namespace Trelvane::Common
{
    enum class EBuff : int;
    struct BuildingType;
    struct CombatProfile;
    struct CurrencyAmmout;
    struct Player;
    struct TerrainDataDescription;

    // One building on a location map: stored, sent and asked by every rule about buildings.
    struct Building
    {
        static constexpr int MaxHP = 1;
        static constexpr int MaxBuildProcent = 100;
        static constexpr int IsRelocator = -11; // in E->Alt: placed by the quick-build button

        EBuilding Id = EBuilding::Landing;
        EBuildingState State = EBuildingState::Normal;
        std::vector<EBuff> Buffs;
        std::string Owner; // id of the owning player, empty: nobody's; see IsOwnedBy
        int X = 0;         // world units
        float Y = 0;
        int Z = 0;
        int RY = 0; // degrees, 0 to 359
        float Synergy = 0;
        float HP = 0; // share of full health
        int T = 0;    // global second at which the current build or restore began
        int Form = 0; // 0 to 2
        int Up = 0;   // upgrade level, 0 to 9
        int Melt = 0;
        int Boost = 0;
        Ref<BuildingEffect> E; // made on first write

        void* View = nullptr; // the client's scene object

        FIELDS(Id, State, Buffs, Owner, X, Y, Z, RY, Synergy, HP, T, Form, Up, Melt, Boost, E)

        // The catalogue row; none for an id without one.
        const BuildingType* Type() const;
        int GetSize() const;
        EBuildingGroup GetGroupType() const;

        bool IsLanding() const;
        bool IsTactic() const;
        bool IsCapsule() const;
        bool IsFlag() const { return Id == EBuilding::Flag; }
        bool IsCapsuleOrFlag() const { return IsCapsule() || IsFlag(); }
        bool IsDestroing() const;
        bool IsUpgrading() const;
        bool IsMaxUp() const { return Up > 8; }
        bool CanUpgrade() const { return !IsMaxUp() && IsUpgrading(); }
        bool IsForceAsEnemies() const; // as strong as the enemies of its land, not as its owner's research

        bool IsActive() const;
        bool IsBuild() const;
        bool IsSpecOn() const { return State == EBuildingState::On; }
        void OnOff() { State = IsSpecOn() ? EBuildingState::Normal : EBuildingState::On; }
        bool IsHorisontal() const { return RY < 10; }
        bool IsMaxHP() const;

        // Whose building this is: the one place that tells.
        bool IsOwnedBy(std::string_view playerId) const { return Owner == playerId; }
        bool IsBelongsToAnyPlayer() const { return !Owner.empty(); }
        const std::string& GetOwner() const { return Owner; }
        bool HasBuff(EBuff buff) const;
        int GetUp() const { return Up; }
        int GetBoostUp() const { return Up; }
        int GetMelt() const { return Melt; }

        // ---- energy and synergy ----

        float GetSynergyMain() const { return Synergy; }
        float GetSynergyMainEffectivity() const { return Synergy + 1; }
        float GetSynergyMainToLimit() const;
        float GetMaxEnergy() const;

        // Takes the energy of the generators around; answers what is left over, negative when it fell short.
        float SetEnergyFromGenerators(float energy);
        void AddBoost();

        // The effect record, made when there is none. The readers below never make one.
        BuildingEffect& Effects();
        bool HasSynergyAddition() const { return GetSynergyAddition() > 0; }
        float GetSynergyAddition() const { return E ? E->Add : 0; }
        void SetSynergyAddition(float value) { Effects().Add = value; }
        bool IsAlternative() const { return GetSynergyAlternative() > 0; }
        float GetSynergyAlternative() const { return E ? E->Alt : 0; }
        void SetSynergyAlternative(float value) { Effects().Alt = value; }
        float GetEnergy() const { return E ? E->Energy : 0; }
        void SetEnergy(float value) { Effects().Energy = value; }
        void AddEnergy(float value) { Effects().Energy += value; }

        // ---- position ----

        MapPos GetMapPos() const;
        TerraPos GetTerraPos() const { return TerraPos(X, Y, Z); }
        bool EqualsByCoordinates(const Building& other) const;
        bool IntersectsByCoordinates(const Building& other, int size) const;
        bool IsNearTerra(const MapPos& cell, int radius) const;
        bool IsNear(const TerraPos& pos, float radius) const;
        bool IsNearXZ(const TerraPos& pos, int radius) const;
        bool IsOnTerra(const MapPos& cell) const;
        std::string GetIdFromPos() const;
        int GetIntIdFromPos() const { return Z + 10000 * X + 50005000; }

        // From the place on the map to one relative to its cell and unturned, and back.
        void SetPositionToTemplate(const TerrainDataDescription& terra);
        void SetPositionFromTemplate(const TerrainDataDescription& terra);

        // ---- costs and times ----

        int GetCost() const;
        CurrencyAmmout GetBuildCost() const;
        CurrencyAmmout GetAddFormCost() const;
        int GetGoldCost() const;
        CurrencyAmmout GetRestoreCost() const;
        CurrencyAmmout GetRestoreCost(const Player& player) const;
        int GetDestroyGoldCost() const;
        CurrencyAmmout GetRepearCost() const;
        int GetUpgradeGoldCost() const; // from Up to Up + 1
        int GetBuildTime() const;       // seconds

        // ---- combat and text ----

        // The profile, built once and kept; with addForce it is scaled when it is built.
        Ref<CombatProfile> GetCombatProfile(int terraForce, bool dropCache, bool addForce);
        int GetCP();

        std::string GetBuildingName() const;
        std::string ToString() const;
        std::string GetInfo() const;

        // Takes over the state of the same building from another copy. Both then share effects.
        void CopyFrom(const Building* source);

    private:
        const BuildingType& Row() const; // never none

        mutable const BuildingType* type_ = nullptr;
        Ref<CombatProfile> profile_;
    };
}
