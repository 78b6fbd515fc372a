/*
 * Decides whether a player may put up a building, and makes the building that will stand. Plan
 * turns the request into a fresh building, CheckOffer judges the kind, CheckPlace the ground, and
 * TryPay takes the price. The checks read the catalogue row without testing for it, so Plan has to
 * come first; TryPay spends goods, so it belongs last. An empty optional means that nothing stands
 * in the way, and a Failure carries the reason. CheckNextForm does the same for raising the form
 * of a building, and PlanWalls sifts a whole request for walls.
 */
#include "common/terra/buildings/Construction.h"

#include <cmath>
#include <set>

#include "common/equipment/abilities/EBuff.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Footprint.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Common::Construction
{
    namespace
    {
        using EnumsExtensions::IsBuildBonus, EnumsExtensions::IsFlag, EnumsExtensions::IsWall;
        using Group = EBuildingGroup;

        constexpr float HighestGround = 50;
        constexpr int WholeTurn = 360, RightAngle = 90;

        bool IsOnGround(const Building& building)
        {
            return std::abs(building.Y) < HighestGround; // no number is not
        }

        bool IsBuiltOverTime(const Building& building)
        {
            const auto group = building.GetGroupType();
            // Flags are left out first, so a flag stands at once whatever its group.
            return !IsFlag(building.Id) && (building.IsUpgrading() || group == Group::Capsules ||
                                            group == Group::Bonus || group == Group::Supers);
        }

        std::vector<EBuff> BuffsFrom(const TerrainDataDescription& cell, const Building& building)
        {
            std::vector<EBuff> buffs;
            const Footprint area(building);
            for (const auto& marker : cell.Rewards ? cell.Rewards->Positions : std::vector<Ref<TerraReward>>())
                if (const auto buff = BuffOf(marker->R, building.Id);
                    buff && area.Overlaps(Footprint(marker->P.x, marker->P.z, 1)))
                    buffs.push_back(*buff);
            return buffs;
        }

        std::optional<Failure> CheckResearch(const PlayerParams& owner, const Building& planned)
        {
            const auto& type = *planned.Type();
            const auto& holding = *owner.TerraPlayer;
            // A skin starts at a later form of its base kind: with a BaseForm of 2 its form 0
            // already needs drones of form 2. The research line is compared with the form as
            // planned, without this shift.
            const int form = planned.Form + type.BaseForm;
            if (planned.Form > holding.Researches.GetResearchLine(planned.Id)->GetOpenForm())
                return Failure{"this form is not researched"};
            if (!IsWall(planned.Id) && EnumsExtensions::IsDron(type.Currency) &&
                holding.Drons.GetDronType(type.Currency).Form < form)
                return Failure{"the drones are not of this form"};
            // Without the lock, leagues and unlocked looks are not asked about, but research and
            // drones still are.
            if (!MainConstants::IsLockEnabled)
                return std::nullopt;
            if (type.League > LeagueOf(*owner.Player, holding))
                return Failure{"this belongs to a higher league"};
            if (type.IsSkin() && std::ranges::count(owner.Player->Unlock.Skins, planned.Id) == 0)
                return Failure{"this look is not unlocked"};
            return std::nullopt;
        }

        std::optional<Failure> CheckCapture(const PlayerParams& owner, const TerrainDataDescription& cell)
        {
            if (!cell.IsCanCapture() || cell.Owner == owner.Player->_id)
                return Failure{"this terra cannot be taken"};
            // The count is taken before the new cell is added: with a maximum of 10, a holder of 9
            // may take one more and a holder of 10 may not.
            if (owner.TerraPlayer->Counters.TerraCount >= owner.Terra->GetLocation().MaxCapturedTerra)
                return Failure{"the player holds all the land that he may"};
            return std::nullopt;
        }

        // A prize that is worth a capsule.
        EBonus CapsuleBonus(EBuilding capsule)
        {
            switch (capsule)
            {
            case EBuilding::TacticOutpost: return EBonus::B12TacticOutpost;
            case EBuilding::TacticRadar: return EBonus::B13TacticRadar;
            case EBuilding::TacticHarvester: return EBonus::B14TacticHarvester;
            // Anything but the three above ends here, so ask only for tactic capsules, as TryPay
            // does.
            default: return EBonus::B15TacticPlant;
            }
        }

        // It lies under what is built there.
        bool IsPlate(EBuilding type)
        {
            return type == EBuilding::EcoPlate || type == EBuilding::ZPlate;
        }

        bool HasRoom(const BaseBuildings& all, const Building& planned)
        {
            // A flag, and what belongs to a terra, stand where the land has a place for them.
            const bool isOfTheLand = IsFlag(planned.Id) || planned.GetGroupType() == Group::Terras;
            const Footprint area(planned);
            const auto isInTheWay = [&](const Ref<Building>& other)
            {
                // Landing capsules don't block each other, even where their footprints overlap.
                if (planned.IsLanding() && other->IsLanding())
                    return false;
                // For what belongs to the land only a building at the same coordinates is in the
                // way; for the rest any overlap is.
                return isOfTheLand ? other->EqualsByCoordinates(planned) : area.Overlaps(Footprint(*other));
            };
            // A wall at the same place refuses both plates, so this must come before EcoPlate is
            // let through. An EcoPlate then ignores the buildings above it, while a ZPlate is
            // still measured against them.
            if (IsPlate(planned.Id) && all.GetWall(planned.GetTerraPos()))
                return false;
            if (planned.Id == EBuilding::EcoPlate)
                return true;
            return std::ranges::none_of(all.Buildings, isInTheWay);
        }
    }

    int FreeFormsCount(EBuilding type)
    {
        constexpr int boxes = 3, plates = 7;
        // Forms that can be chosen for a kind that has no upgrades. Plan allows 0 up to one less,
        // so a ZPlate comes in forms 0 to 6 and most other kinds only in form 0.
        return type == EBuilding::ZBox ? boxes : type == EBuilding::ZPlate ? plates : 1;
    }

    std::optional<EBuff> BuffOf(ETerraReward reward, EBuilding building)
    {
        switch (reward)
        {
        case ETerraReward::TacticOutpost:
        case ETerraReward::TacticPlant:
        case ETerraReward::TacticRadar:
        case ETerraReward::TacticHarvester:
            // Compares the numbers of two enums, so the tactic capsules must have the same numbers
            // in both. Such a marker helps only its own capsule.
            return ToNumber(reward) == ToNumber(building) ? std::optional(EBuff::BuildEffect) : std::nullopt;
        case ETerraReward::Gold:
        case ETerraReward::Element:
            return building == EBuilding::EcoEmitter ? std::nullopt : std::optional(EBuff::BuildGold);
        case ETerraReward::Defence: return EBuff::BuildArmor;
        case ETerraReward::Attack: return EBuff::BuildAttack;
        default: return std::nullopt;
        }
    }

    bool IsRelocated(const Building& building)
    {
        // The mark is a special value in the alternative synergy. The exact comparison of floats
        // works because Plan stores this same constant.
        return building.GetSynergyAlternative() == Building::IsRelocator;
    }

    bool IsWithinLimit(const Building& building, const PlayerBuildings& own, const Location& location)
    {
        const int share = building.Type()->UsedLimit;
        if (IsWall(building.Id) || share < 1)
            return true;
        const auto terra = building.GetMapPos();
        // The limit itself may be reached: 8 used and a share of 2 fit into 10.
        return own.GetUsedLimitForTerra(terra) + share <= own.GetLimitForTerra(location, terra);
    }

    int LeagueOf(Player& player, const TerraPlayer& holding)
    {
        const auto hero = player.GetCurrentCharacter();
        // Without a current character only the league of the holding counts.
        return std::max(holding.Counters.League, hero ? hero->League : 0);
    }

    bool IsResearching(const TerraPlayer& player)
    {
        return player.Allies.Block.IsInProcess() || player.Drons.Block.IsInProcess() ||
               player.Researches.Block.IsInProcess();
    }

    CurrencyAmmout GetRepairCost(const Building& building, const Player& player)
    {
        constexpr int discount = 15, whole = 100; // percent

        const auto cost = building.GetRepearCost();
        // Any other currency costs a single unit, however large the amount for the repair is.
        if (cost.Currency != ECurrency::Gold)
            return {cost.Currency, 1};
        const int share = whole - discount * player.Achivements.GetCount(EStartMapBonus::EffectiveInfrastructure);
        // 90 gold with two bonuses costs 90 * 70 / 100 = 63. From seven bonuses on the share would
        // fall below zero, and the floor makes the repair free instead of paying the player.
        return {ECurrency::Gold, cost.Ammount * std::max(share, 0) / whole};
    }

    // ---- a new building ----

    Result<Ref<Building>> Plan(const PlayerParams& owner, const Building& asked)
    {
        // Later steps dereference the row of the kind, so an id without one must be turned away
        // here.
        if (!BuildingTypeData::Buildings().TryGet(asked.Id))
            return Failure{"there is no such building"};
        // A kind with upgrades may be asked for in any form up to MaxForm here; whether the player
        // has researched it is left to CheckOffer.
        const int lastForm = asked.IsUpgrading() ? MaxForm : FreeFormsCount(asked.Id) - 1;
        if (asked.Form < 0 || asked.Form > lastForm)
            return Failure{"there is no such form"};
        const auto cell = owner.Terra->Map.GetTerraOrNull(asked.GetMapPos());
        if (!cell || !IsOnGround(asked))
            return Failure{"there is no ground"};

        // The building is filled field by field and not copied from the request, so health, owner,
        // buffs and upgrades that a client sends along don't get in.
        auto planned = MakeRef<Building>();
        planned->Id = asked.Id;
        planned->Form = asked.Form;
        planned->X = asked.X;
        planned->Y = asked.Y;
        planned->Z = asked.Z;
        // Brings any turn into 0 to 359. The second step is for negative ones, as % keeps the
        // sign: -90 gives -90, then 270.
        planned->RY = (asked.RY % WholeTurn + WholeTurn) % WholeTurn;
        // What belongs to a terra goes to the holder of the cell, who need not be the one who
        // asks.
        planned->Owner = asked.GetGroupType() == Group::Terras ? cell->Owner : owner.Player->_id;
        // Measures the footprint of the planned building, so its kind, position and turn must be
        // set by now.
        planned->Buffs = BuffsFrom(*cell, *planned);
        planned->T = Times::Now;
        planned->State = IsBuiltOverTime(asked) ? EBuildingState::Build : EBuildingState::Normal;
        // Must follow State, which decides between the first health of a building site and full
        // health.
        planned->HP = planned->IsBuild() ? FirstHealth : Building::MaxHP;
        if (IsRelocated(asked))
            planned->SetSynergyAlternative(Building::IsRelocator);

        const auto line = owner.TerraPlayer->Researches.GetResearchLine(asked.Id);
        // The line is touched only for kinds with upgrades. If it doesn't reach the form, Up and
        // Melt keep their defaults: a line of two forms covers 0 and 1.
        if (asked.IsUpgrading() && asked.Form < static_cast<int>(line->Forms.size()))
        {
            planned->Up = line->GetForm(asked.Form)->Up;
            planned->Melt = line->GetForm(asked.Form)->Melt;
        }
        return planned;
    }

    // The shop lists the landing capsules in their own order.
    static bool OwnsCapsule(const Player& player, EBuilding capsule)
    {
        // The offers must run in step with the numbers of the capsules: capsule number 2 is the
        // second offer after LandingLanding.
        const auto offer = static_cast<EShopItem>(ToNumber(EShopItem::LandingLanding) + ToNumber(capsule));
        // The plain Landing is free to everyone, and the capsule in use needs no purchase on
        // record.
        return capsule == EBuilding::Landing || capsule == player.CapsuleType ||
               player.Features.GetFeatureValue(offer) > 0;
    }

    std::optional<Failure> CheckOffer(const PlayerParams& owner, const Building& planned)
    {
        const auto group = planned.GetGroupType();
        if (IsRelocated(planned))
            return std::nullopt; // he pays with the one that he took down
        if (group == Group::Boss || group == Group::Shrines || group == Group::Walls)
            return Failure{"players don't build this"};
        if (planned.IsLanding() && !OwnsCapsule(*owner.Player, planned.Id))
            return Failure{"this is not the player's capsule"};
        if (planned.Id == EBuilding::TransportShip && owner.GetBuildings()->GetAllBuildingsOfTypeCount(planned.Id) > 0)
            return Failure{"the player has a ship"};
        return planned.IsUpgrading() ? CheckResearch(owner, planned) : std::nullopt;
    }

    bool IsBuiltOver(const BaseTerra& map, const Building& ofTheLand)
    {
        const auto isInTheWay = [area = Footprint(ofTheLand)](const auto& other)
        { return area.Overlaps(Footprint(*other)); };
        const auto cell = map.Map.GetTerraOrNull(ofTheLand.GetMapPos());
        // Land without an owner doesn't count as built over, whatever stands there, and neither
        // does a missing cell.
        return cell && !cell->Owner.empty() && std::ranges::any_of(map.Buildings.Buildings, isInTheWay);
    }

    std::optional<Failure> CheckPlace(const PlayerParams& owner, const Building& planned)
    {
        const auto& map = *owner.Terra;
        const auto cell = map.Map.GetTerraOrNull(planned.GetMapPos());
        if (!cell || !HasRoom(map.Buildings, planned))
            return Failure{"there is no room for a " + NameOf(planned.Id)};
        // A flag takes land that isn't the player's yet, so it must leave before the test of
        // ownership below.
        if (IsFlag(planned.Id))
            return CheckCapture(owner, *cell);
        if (planned.GetGroupType() == Group::Terras)
        {
            // A terra holds one building of each such kind, wherever in the cell the new one would
            // stand.
            if (!map.Buildings.GetBuildings(planned.Id, cell->GetPosition()).empty())
                return Failure{"this terra has one"};
            return IsBuiltOver(map, planned) ? std::optional(Failure{"somebody has built there since"}) : std::nullopt;
        }

        if (cell->Owner != owner.Player->_id)
            return Failure{"this is not the player's land"};
        if (planned.IsTactic() && cell->ITCL())
            return Failure{"this terra has its capsule"};
        // Landing capsules don't count against the limit of the cell, but they still need the
        // player's own land.
        if (!planned.IsLanding() && !IsWithinLimit(planned, *owner.GetBuildings(), map.GetLocation()))
            return Failure{"this terra holds no more buildings"};
        return std::nullopt;
    }

    std::optional<Failure> CheckNextForm(const PlayerParams& owner, const Building& building)
    {
        if (!building.IsUpgrading() || building.Form >= MaxForm || building.Id == EBuilding::EcoPlate)
            return Failure{"it has no further form"};
        if (owner.Terra->Location == ELocation::T0Start) // the later chapters need the drones for their own turrets
            return std::nullopt;
        // The unlock and the research must both lie beyond the present form: a building of form 1
        // needs 2 or more in each.
        if (building.Type()->IsSkin() || owner.Player->Unlock.Builds.GetForm(building.Id) <= building.Form ||
            owner.TerraPlayer->Researches.GetResearchLine(building.Id)->GetOpenForm() <= building.Form)
            return Failure{"its next form is not open"};
        return std::nullopt;
    }

    bool TryPay(const PlayerParams& owner, const Building& planned)
    {
        auto& player = *owner.Player;
        auto& counters = owner.TerraPlayer->Counters;
        // Comes before all the prices, so that a relocated capsule or bonus building costs nothing
        // but its relocator.
        if (IsRelocated(planned))
            return player.BuildingsData->UseRelocator(planned);
        if (planned.IsLanding() || planned.GetGroupType() == Group::Terras)
            return true;
        // A prize goes first, and a point is spent only if there is none. The test for more than 0
        // guards the decrement: one point pays and leaves 0, and at 0 the counter stays as it is.
        if (planned.IsTactic())
            return player.Bonuses.TryBuyByBonus(CapsuleBonus(planned.Id), 1) ||
                   (counters.AdditionCapsulesPoints > 0 && counters.AdditionCapsulesPoints-- > 0);
        // Stands ahead of IsFlag, so that a FlagBox is paid with its bonus and doesn't reach the
        // price of flags.
        if (planned.Id == EBuilding::FlagBox)
            return player.Bonuses.TryBuyByBonus(EBonus::FlagBox, 1);
        if (IsFlag(planned.Id))
            return player.TryBuy(planned.Type()->GetFlagCost(counters));
        if (IsBuildBonus(planned.Id))
            return player.Bonuses.TryBuyByBonus(EnumsExtensions::ToBonus(planned.Id), 1);
        return player.TryBuy(planned.GetBuildCost());
    }

    // ---- walls ----

    std::vector<Ref<Building>> PlanWalls(const BaseBuildings& standing, const std::vector<Ref<Building>>& asked)
    {
        std::set<std::pair<int, int>> posts, taken;
        for (const auto& building : standing.Buildings)
            if (IsWall(building->Id))
                posts.emplace(building->X, building->Z);

        std::vector<Ref<Building>> walls;
        // Only the plates are carried over. Other walls that stand now are missing from the answer
        // unless they are asked for again.
        std::ranges::copy_if(standing.Walls, std::back_inserter(walls), [&](const auto& w) { return IsPlate(w->Id); });
        for (const auto& piece : asked)
        {
            // An unfit entry is dropped without failing the rest of the request. Plates are
            // refused here, as the standing ones have been copied already.
            if (!piece || !IsWall(piece->Id) || IsPlate(piece->Id) || !IsOnGround(*piece))
                continue;
            // A horizontal piece looks for posts along Z, any other along X. One at (5, 3) that
            // isn't horizontal needs a post at (4, 3) or (6, 3); one of them is enough.
            const int dz = piece->IsHorisontal() ? 1 : 0, dx = 1 - dz;
            if (!posts.contains({piece->X - dx, piece->Z - dz}) && !posts.contains({piece->X + dx, piece->Z + dz}))
                continue;
            // The first piece at a place wins. As this follows the test for posts, a piece without
            // a post doesn't block a later one at its place.
            if (!taken.emplace(piece->X, piece->Z).second)
                continue;
            auto& wall = *walls.emplace_back(MakeRef<Building>());
            wall.Id = piece->Id;
            wall.X = piece->X;
            wall.Y = piece->Y;
            wall.Z = piece->Z;
            // The turn follows from the direction and not from the request: 90 along X, 0 along Z.
            wall.RY = dx * RightAngle;
            wall.HP = Building::MaxHP;
        }
        return walls;
    }
}
