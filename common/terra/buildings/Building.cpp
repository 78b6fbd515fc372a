/*
 * Answers the questions the rules ask of one building by joining its own fields with its catalogue
 * row. Row feeds size, group, costs, energy limits and the base combat profile, mostly picked by
 * Form and Up. Two results are cached: the row, checked against Id at each use, and the combat
 * profile, which stays until a caller drops it. The effect record E is made only on first write,
 * and CopyFrom lets two copies share it.
 */
#include "common/terra/buildings/Building.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/MainConstants.h"
#include "common/player/Times.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/positions/IPosition.h"
#include "common/terra/positions/PositionExt.h"
#include "common/texts/FixedTexts.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    static_assert(IPosition<Building>);

    // ---- kind and state ----

    const BuildingType* Building::Type() const
    {
        // Id is a public field and may change, so the cached row is looked up again once its Id
        // differs. Without a row the pointer stays null and each call searches anew.
        if (!type_ || type_->Id != Id)
            type_ = BuildingTypeData::Type(Id);
        return type_;
    }

    // Falls back to the Unknown row, so the getters below need no null check for an Id missing
    // from the catalogue.
    const BuildingType& Building::Row() const
    {
        const auto* type = Type();
        return type ? *type : BuildingTypeData::Unknown();
    }

    int Building::GetSize() const
    {
        return Row().Size;
    }

    EBuildingGroup Building::GetGroupType() const
    {
        return Row().Group;
    }

    bool Building::IsLanding() const
    {
        return EnumsExtensions::IsLanding(Id);
    }

    bool Building::IsTactic() const
    {
        return EnumsExtensions::IsTactic(Id);
    }

    bool Building::IsCapsule() const
    {
        return EnumsExtensions::IsCapsule(Id);
    }

    // BuildingRules::CanBeRelocated builds on this, so a group added here also becomes movable at
    // size 1.
    bool Building::IsDestroing() const
    {
        return IsUpgrading() || GetGroupType() == EBuildingGroup::Walls;
    }

    bool Building::IsUpgrading() const
    {
        const auto group = GetGroupType();
        return group == EBuildingGroup::Defence || group == EBuildingGroup::Upgrades;
    }

    bool Building::IsForceAsEnemies() const
    {
        const auto group = GetGroupType();
        return group == EBuildingGroup::LandingCapsules || group == EBuildingGroup::Flags ||
               group == EBuildingGroup::Walls || group == EBuildingGroup::Boss || Id == EBuilding::ZTrap;
    }

    // This compares by numeric order and IsBuild by bits, so both depend on the numbers given to
    // EBuildingState.
    bool Building::IsActive() const
    {
        return State < EBuildingState::Build;
    }

    bool Building::IsBuild() const
    {
        return ToNumber(State) & ToNumber(EBuildingState::Build);
    }

    bool Building::IsMaxHP() const
    {
        // The margin absorbs float error: HP 0.995 counts as full, 0.98 does not.
        return HP + 0.01F > MaxHP;
    }

    bool Building::HasBuff(EBuff buff) const
    {
        return std::ranges::find(Buffs, buff) != Buffs.end();
    }

    // ---- energy and synergy ----

    float Building::GetSynergyMainToLimit() const
    {
        // Turns negative when boosts lift Synergy above the row's maximum.
        return Row().MaxSynergyMain - Synergy;
    }

    float Building::GetMaxEnergy() const
    {
        return Row().GetMaxEnergy(Form, Up);
    }

    float Building::SetEnergyFromGenerators(float energy)
    {
        constexpr float synergyOfBoost = 0.05F;
        const float max = GetMaxEnergy();
        // With a maximum of 100, an energy of 40 fills 0.4 and returns -60, while 150 fills 1 and
        // returns 50. A maximum of 0 avoids the division, leaves only the boosts in Synergy and
        // returns all the energy.
        const float filled = max > 0 ? std::min(energy, max) / max : 0;
        Synergy = filled * Row().MaxSynergyMain + synergyOfBoost * static_cast<float>(Boost);
        return energy - max;
    }

    void Building::AddBoost()
    {
        ++Boost;
        // Must equal synergyOfBoost above. The next SetEnergyFromGenerators recomputes Synergy
        // from Boost, so the step is not counted twice.
        Synergy += 0.05F;
    }

    BuildingEffect& Building::Effects()
    {
        if (!E)
        {
            E = MakeRef<BuildingEffect>();
            // Starts the clock now; from 0, the first CountAddSinceLastTake would count all global
            // time as income.
            E->Last = Times::Now;
        }
        return *E;
    }

    // ---- position ----

    MapPos Building::GetMapPos() const
    {
        return PositionExt::GetMapPos(*this);
    }

    bool Building::EqualsByCoordinates(const Building& other) const
    {
        // X and Z are whole numbers and compare exactly; Y is a float and gets a tolerance.
        return X == other.X && Z == other.Z && std::abs(Y - other.Y) < 0.1F;
    }

    bool Building::IntersectsByCoordinates(const Building& other, int size) const
    {
        // The caller passes the other building's size. Sizes 1 and 2 give 3, and a gap of exactly
        // 3 on both axes still intersects.
        const int distance = size + GetSize();
        return std::abs(X - other.X) <= distance && std::abs(Z - other.Z) <= distance;
    }

    bool Building::IsNearTerra(const MapPos& cell, int radius) const
    {
        return GetMapPos().IsNear(cell, radius);
    }

    bool Building::IsNear(const TerraPos& pos, float radius) const
    {
        // Height has its own fixed limit of 1, whatever the radius.
        return PositionExt::IsInRadius(pos, GetTerraPos(), radius) && MathExtensions::IsInRadius(pos.y, Y, 1.0F);
    }

    bool Building::IsNearXZ(const TerraPos& pos, int radius) const
    {
        return PositionExt::IsInRadius(pos, GetTerraPos(), static_cast<float>(radius));
    }

    bool Building::IsOnTerra(const MapPos& cell) const
    {
        return GetMapPos().IsEqual(cell);
    }

    std::string Building::GetIdFromPos() const
    {
        // Height is left out, so buildings of one kind stacked at the same X and Z share an id.
        return fmt::format("{0}{1}_{2}", NameOf(Id), X, Z);
    }

    void Building::SetPositionToTemplate(const TerrainDataDescription& terra)
    {
        const int rotation = ToNumber(terra.R);
        const auto back = static_cast<ETerraConnectorRotate>(360 - rotation);
        // Shifts to the cell's centre first and turns back second, the reverse of
        // SetPositionFromTemplate. Y is not changed.
        const auto pos = (GetTerraPos() - PositionExt::GetCentrTerraPos(terra.GetPosition())).RotatePoint(back);
        X = pos.x;
        Z = pos.z;
        // Adding 360 keeps the remainder from going negative: RY 0 with rotation 90 gives 270, and
        // the way back gives (270 + 90) % 360 = 0.
        RY = (RY - rotation + 360) % 360;
    }

    void Building::SetPositionFromTemplate(const TerrainDataDescription& terra)
    {
        const auto pos = GetTerraPos().RotatePoint(terra.R) + PositionExt::GetCentrTerraPos(terra.GetPosition());
        X = pos.x;
        Z = pos.z;
        RY = (RY + ToNumber(terra.R)) % 360;
    }

    // ---- costs and times ----

    int Building::GetCost() const
    {
        return Row().GetCost(Form);
    }

    CurrencyAmmout Building::GetBuildCost() const
    {
        return Row().GetBuildCost(Form);
    }

    CurrencyAmmout Building::GetAddFormCost() const
    {
        return Row().GetBuildCost(Form + 1);
    }

    int Building::GetGoldCost() const
    {
        return Row().GetGoldCost(Form);
    }

    CurrencyAmmout Building::GetRestoreCost() const
    {
        return Row().GetRestoreCost(Form);
    }

    CurrencyAmmout Building::GetRestoreCost(const Player& player) const
    {
        return Row().GetRestoreCost(Form, player);
    }

    int Building::GetDestroyGoldCost() const
    {
        const float cost = static_cast<float>(GetGoldCost()) * MainConstants::BuildingDestroyCostCoefficient;
        return ToIntTruncated(HP * cost);
    }

    CurrencyAmmout Building::GetRepearCost() const
    {
        // Only the missing share of health is charged, and HP above the maximum costs nothing
        // rather than a negative sum.
        const float cost = static_cast<float>(GetGoldCost()) * MainConstants::BuildingRepearCostCoefficient *
                           std::max(MaxHP - HP, 0.0F);
        if (!EnumsExtensions::IsBuildBonus(Id))
            return {ECurrency::Gold, ToIntUp(cost)};
        // Build bonuses are paid in blue drones, so the gold sum is divided by the gold price of
        // one.
        const auto dron = static_cast<float>(MainConstants::GetGoldCost(ECurrency::DronBlue));
        return {ECurrency::DronBlue, ToIntUp(cost / dron)};
    }

    int Building::GetUpgradeGoldCost() const
    {
        return MainConstants::GetUpgradeGoldCost(Form, Up, GetGoldCost());
    }

    int Building::GetBuildTime() const
    {
        // Form 1 at Up 2 takes 2.7 * 2.7 * 10 = 72 seconds, and restoring it takes 24.
        const int time = ToIntTruncated(std::pow(2.7, Up) * (5 * Form + 5));
        return State == EBuildingState::Restore ? time / 3 : time;
    }

    // ---- combat and text ----

    Ref<CombatProfile> Building::GetCombatProfile(int terraForce, bool dropCache, bool addForce)
    {
        // The cache ignores the other arguments: a profile built for one force is returned for any
        // other until dropCache is set. Ask for that after Up or Form has changed.
        if (profile_ && !dropCache)
            return profile_;
        profile_ = Row().CombatProfile();
        if (!addForce)
            return profile_;
        if (!IsForceAsEnemies())
        {
            profile_->AddForceToBuilding(*this);
            return profile_;
        }
        // Without a force of the land this only asks: the building keeps its level.
        if (terraForce > 0)
            Up = 2 * terraForce - 1;
        // The force is at least 1 here even when the land has none, as when GetCP passes 0. With
        // force 3 the line above has set Up to 5.
        profile_->AddForceToEnemy(std::max(terraForce, 1), 0);
        return profile_;
    }

    int Building::GetCP()
    {
        // Reuses a profile built earlier with whatever force it got; otherwise the one built here
        // is kept for later callers.
        return ToIntTruncated(GetCombatProfile(0, false, true)->Common.CombatPotential.V);
    }

    std::string Building::GetBuildingName() const
    {
        return TextLocalExt::Name(Id);
    }

    std::string Building::ToString() const
    {
        return fmt::format("{0} Owner={1} Pos=[{2}, {3}]", NameOf(Id), Owner, X, Z);
    }

    std::string Building::GetInfo() const
    {
        // The lines below read E directly only after a getter gave a value above 0, which it
        // cannot do without a record.
        auto info = "\n" + InLanguage("Синергия") + fmt::format(": {0:.2f}/{1:.2f}", Synergy, GetSynergyMainToLimit());
        if (HasSynergyAddition())
            info += "\n" + InLanguage("Дополнительный эффект") + fmt::format(": {0:.2f}", E->Add);
        if (IsAlternative())
            info += "\n" + InLanguage("Альтернативный эффект") + fmt::format(": {0:.2f}", E->Alt);
        if (GetEnergy() > 0)
            info += "\n" + InLanguage("Накопленная энергия") + fmt::format(": {0}", E->Energy);
        return info;
    }

    void Building::CopyFrom(const Building* source)
    {
        if (!source)
            return;
        // Id, HP and position stay this building's own. The cached combat profile stays too, so a
        // changed Up shows there only after dropCache.
        E = source->E;
        Up = source->Up;
        Boost = source->Boost;
        Form = source->Form;
        State = source->State;
        Owner = source->Owner;
        Buffs = source->Buffs;
        Synergy = source->Synergy;
        Melt = source->Melt;
        RY = source->RY;
        T = source->T;
    }
}
