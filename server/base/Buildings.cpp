// What is done to a building that stands, and what happens to it by the clock.

#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/protocol/results/DefeatResult.h"
#include "common/quests/dialogs/EReplica.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/BuildingRules.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "common/util/EnumsExtensions.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/battle/Bosses.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"
#include "server/social/SocialPlace.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        using Stored = const Ref<Building>&;

        constexpr int LargestLoad = 1000; // of a cargo ship

        // These do not rise by the timer: IsDue passes them over, and SetHealth finishes them once
        // the reported health is full.
        bool IsByCitizens(const Building& building)
        {
            return building.GetGroupType() == EBuildingGroup::Supers;
        }

        // While it is being built, T is the second at which that began: with T = 1000 and 60
        // seconds to build it is due from 1060 on.
        bool IsDue(const Building& building)
        {
            return building.IsBuild() && !IsByCitizens(building) && building.T + building.GetBuildTime() <= Times::Now;
        }

        // LastUpgrade holds the second at which the upgrade ends, not the one at which it began;
        // Upgrade sets it so.
        bool IsDue(const Research& research)
        {
            return research.IsUpgrading() && research.LastUpgrade <= Times::Now;
        }

        // ---- what the client has worked out ----

        Outcome SetHealth(Request& request, Stored building, const Building& asked)
        {
            constexpr float percent = 100;
            constexpr float danger = 0.2F; // below it the hero calls for help, too

            // Written as a negation so that NaN is refused, too: every comparison with it is
            // false, and HP < 0 would let it through.
            if (!(asked.HP >= 0))
                return Invalid("this is no health");
            // He has missed its end, on a connection that was dead already.
            if (asked.IsBuild() && !building->IsBuild())
            {
                SendBuilding(request, building, EBuildingComand::BuildFinish);
                return Done;
            }
            // By the timer it rises here as it does there; a report of that may arrive after the end.
            if (building->IsBuild() && !IsByCitizens(*building))
                return Done;
            // Kept from before the change, for two uses: the call for help goes out only when the
            // line is crossed, so 0.25 to 0.15 calls and 0.15 to 0.10 does not; and what was
            // mended is the difference.
            const float before = building->HP;
            if (building->IsLanding() && asked.HP < danger && before >= danger)
                TellDeed(request, EChatReplica::NeedHelp);
            building->HP = std::min<float>(asked.HP, Building::MaxHP);
            // A building that is still under construction here is one of the citizens', since the
            // others have returned above. For one that stands, a rise from 0.50 to 0.75 counts as
            // 25 percent mended, but only if it is the player's own: Act lets reports of health
            // through for buildings of anybody.
            if (building->IsBuild() && building->IsMaxHP())
                FinishBuilding(request, building);
            else if (const float mended = building->HP - before; // by a bonus, by citizens or by his buddy
                     mended > 0 && !building->IsBuild() && building->IsOwnedBy(request.Me().Id()))
                CountDeed(request, EDeed::Mend, ToNumber(building->Id), ToIntUp(mended * percent));
            return Done;
        }

        Outcome SetSynergy(Request& request, Stored building, const Building& asked)
        {
            constexpr float percent = 100;

            if (!(asked.Synergy >= 0))
                return Invalid("this is no synergy");
            // The client's figure is capped by what the player has researched, which is in
            // percent: with 40 researched, a report of 0.55 is stored as 0.40.
            const int researched = request.ReadHolding().Researches.Block.GetMaxEffectivity();
            const float before = building->Synergy;
            building->Synergy = std::min(asked.Synergy, static_cast<float>(researched) / percent);
            UpdateHolding(request, *building);
            // Each end is rounded before the subtraction, so that small steps add up without loss:
            // from 10.1 to 10.4 to 10.7 percent counts 0 and then 1, while rounding the steps
            // themselves would count nothing. A fall counts as a negative number.
            CountDeed(request, EDeed::Effectivity, building->GetIntIdFromPos(),
                      ToIntHalfAway(building->Synergy * percent) - ToIntHalfAway(before * percent));
            return Done;
        }

        // He pays what his client shows, and that doesn't report small changes.
        void TakeShownHealth(Stored building, const Building& asked)
        {
            constexpr float unreported = 0.05F;

            // Only a small difference is believed: with 0.80 stored, 0.77 is taken over, while
            // 0.60 leaves the stored value as it is.
            if (asked.HP >= 0 && std::abs(asked.HP - building->HP) <= unreported)
                building->HP = std::min<float>(asked.HP, Building::MaxHP);
        }

        // ---- its end ----

        void Remove(Request& request, Stored building)
        {
            // The news goes out first, then the building leaves the list, and only then follow the
            // steps that look at what still stands. The building itself is read until the end, so
            // the caller must hold a reference of its own, as Act does.
            SendBuilding(request, building, EBuildingComand::Destroy);
            request.Buildings().Remove(building);
            if (const auto cell = request.ReadTerra().Map.GetTerraOrNull(building->GetMapPos());
                cell && building->IsTactic())
                request.Cells().Map.GetTerra(*building)->TB = EBuilding::Landing;
            // Must come after the removal: it keeps nanites wherever a fitting building is still
            // found, and would find this one. UpdateHolding likewise has to count without it.
            DropNanites(request);
            UpdateHolding(request, *building);
        }

        // On his own land he could put up no other, and nothing would hold it any more.
        bool HoldsLand(Request& request, const Building& building)
        {
            // Anything but a flag leaves cell null and so holds nothing. A flag holds its cell
            // only while both have the same owner and no bosses are attacking there; otherwise
            // Destroy lets it fall.
            const auto cell =
                building.IsFlag() ? request.ReadTerra().Map.GetTerraOrNull(building.GetMapPos()) : nullptr;
            return cell && building.IsOwnedBy(cell->Owner) && !Bosses::AreAttacking(request, cell->GetPosition());
        }

        // There are three ends: a flag that holds its land stands up again with its first health,
        // a landing capsule does so as well but ends the attacks and brings a defeat, and
        // everything else is removed.
        Outcome Destroy(Request& request, Stored building, const Building&)
        {
            if (HoldsLand(request, *building))
            {
                building->HP = Construction::FirstHealth;
                SendBuilding(request, building, EBuildingComand::AddForm); // the client has seen it fall
                return Done;
            }
            if (!building->IsLanding())
            {
                Remove(request, building);
                return Done;
            }
            // Without his capsule a player could never come back to this map.
            building->HP = Construction::FirstHealth;
            Bosses::EndAttacks(request);
            SendDefeat(request, EDefeat::CapsuleDestroyed);
            return Done;
        }

        // The shown health is taken over before the price is asked, and nothing is given back or
        // removed until the price is paid.
        Outcome Demolish(Request& request, Stored building, const Building& asked)
        {
            if (building->IsCapsuleOrFlag())
                return Denied("this is not taken down");
            TakeShownHealth(building, asked);
            if (!request.Player().TryBuy(building->GetDestroyGoldCost()))
                return TooDear;
            TakeBackDrones(request, *building);
            SendCurrencies(request);
            Remove(request, building);
            return Done;
        }

        Outcome TakeDown(Request& request, Stored building, const Building&)
        {
            auto& player = request.Player();
            // Asked before the bonus is spent, so a refusal costs him nothing.
            if (!BuildingRules::CanBeRelocated(*building))
                return Denied("this cannot be moved");
            if (!player.Bonuses.TryBuyByBonus(EBonus::ZRelocator, 1))
                return TooDear;
            Remove(request, building);
            request.Me().Ledger->TakeDown(building->GetIntIdFromPos());
            // The copy must be made before Boost is cleared in the next line: what he takes along
            // keeps its boost, and only the object left behind loses it.
            player.BuildingsData->SavedBuildings.push_back(MakeRef<Building>(*building));
            building->Boost = 0; // its ruin stays here, without what he takes along
            request.Holding().Researches.AddUseZRelocator();
            request.Send(EventCode::Bonuses, player.Bonuses);
            request.Send(EventCode::BuildingsData, *player.BuildingsData);
            return Done;
        }

        // ---- repair and upgrade ----

        Outcome Repair(Request& request, Stored building, const Building& asked)
        {
            if (building->IsBuild())
                return Failed("it is not built yet");
            TakeShownHealth(building, asked);
            // Full health is answered as a success without payment, so the client hears of the
            // true state and a repeated request costs nothing.
            if (building->HP >= Building::MaxHP) // a second tap, or what was reported over a dead connection is lost
            {
                SendBuilding(request, building, EBuildingComand::Repair);
                return Done;
            }
            auto& player = request.Player();
            if (!player.TryBuy(Construction::GetRepairCost(*building, player)))
                return TooDear;
            // Has to be worked out before the health is overwritten: from 0.6 it gives 40. The
            // repair then counts twice, once as a repair and once by the percent mended.
            const float mended = (Building::MaxHP - building->HP) * 100; // percent
            building->HP = Building::MaxHP;
            SendCurrencies(request);
            SendBuilding(request, building, EBuildingComand::Repair);
            CountDeed(request, EDeed::Repair, ToNumber(building->Id));
            CountDeed(request, EDeed::Mend, ToNumber(building->Id), ToIntUp(mended));
            return Done;
        }

        Outcome Upgrade(Request& request, Stored building, const Building&)
        {
            if (!building->IsUpgrading())
                return Denied("this has no upgrades");
            auto& researches = request.Holding().Researches;
            researches.AddInstallCount(building->Id, building->Form, 0);
            const auto research = researches.GetResearch(building->Id, building->Form);
            // One research serves all his buildings of this kind and form, so a second upgrade
            // cannot begin from another of them while the first one runs.
            if (research->IsMaxUpgrade() || research->IsUpgrading())
                return Failed("it cannot be upgraded now");
            // The level is kept by the research; the building takes it over before it is asked for
            // the price.
            building->Up = research->Up;
            if (!request.Player().TryBuy(building->GetUpgradeGoldCost()))
                return TooDear;
            // Nothing rises yet. FinishDueWork finds the research once this second has come, or
            // HurryUpgrade ends it earlier; both go through FinishUpgrade.
            research->LastUpgrade = Times::After(research->GetUpgradeTime());
            SendCurrencies(request);
            SendResearch(request, building->Id);
            return Done;
        }

        Outcome HurryUpgrade(Request& request, Stored building, const Building&)
        {
            auto& player = request.Player();
            const auto research = request.Holding().Researches.GetResearch(building->Id, building->Form);
            if (!research->IsUpgrading())
                return Failed("no upgrade runs");
            // The bonus is used up first, and only without one does he pay a unit of time for each
            // second left: an upgrade that ends at 5600 costs 150 at 5450. The max keeps the price
            // at zero when the end has passed but the clock has not yet dealt with it.
            if (player.Bonuses.TryBuyByBonus(EBonus::UskorUp, 1))
                request.Send(EventCode::Bonuses, player.Bonuses);
            else if (player.TryBuy(ECurrency::Time, std::max(research->LastUpgrade - Times::Now, 0)))
                SendCurrencies(request);
            else
                return TooDear;
            FinishUpgrade(request, building->Id, building->Form);
            return Done;
        }

        // ---- switches ----

        Outcome Rotate(Request& request, Stored building, const Building&)
        {
            // The remainder keeps the angle below a whole turn: 270 becomes 0, not 360.
            constexpr int rightAngle = 90, wholeTurn = 360;

            building->RY = (building->RY + rightAngle) % wholeTurn;
            SendBuilding(request, building, EBuildingComand::Rotate);
            return Done;
        }

        Outcome Switch(Request& request, Stored building, const Building&)
        {
            // Seconds by which the client's clock may run ahead. A ship with T = 1000 lands at
            // 10000 by ShipFlight, and its switch is accepted from 9990 on.
            constexpr int clocksDiffer = 10;

            const bool isShip = building->Id == EBuilding::TransportShip;
            // Moves the start back far enough for the check below to pass. The min leaves a ship
            // alone that has been under way for longer.
            if (isShip && request.IsDeveloper()) // his console may have hurried it
                building->T = std::min(building->T, Times::Now - ShipFlight);
            if (building->IsBuild() ||
                (isShip && (building->IsSpecOn() || building->T + ShipFlight > Times::After(clocksDiffer))))
                return Failed("it cannot be switched now");
            building->OnOff();
            SendBuilding(request, building, EBuildingComand::Change);
            return Done;
        }

        Outcome ResetTrap(Request& request, Stored building, const Building&)
        {
            if (building->Id != EBuilding::ZTrap)
                return Invalid("this is no trap");
            building->SetSynergyAlternative(0);
            SendBuilding(request, building, EBuildingComand::Change);
            return Done;
        }

        // The goods are taken when the ship is sent off.
        Outcome LoadShip(Request&, Stored building, const Building&)
        {
            if (building->Id != EBuilding::TransportShip || !HasLanded(*building))
                return Invalid("this is no ship that has landed");
            // Each request loads one piece. At the largest load further ones are still answered as
            // done, but add nothing.
            building->Melt = std::min(building->Melt + 1, LargestLoad);
            return Done;
        }

        using Answer = Outcome (*)(Request&, Stored, const Building&);

        // Each function named here can count on a building that stands, since Act finds it first.
        // Land and Restore are missing because they bring a building that is not there yet; Act
        // deals with them before it asks here. A command without an entry gives null, which Act
        // refuses.
        Answer AnswerTo(EBuildingComand command)
        {
            switch (command)
            {
            case EBuildingComand::HP: return SetHealth;
            case EBuildingComand::Synergy: return SetSynergy;
            case EBuildingComand::Destroy: return Destroy;
            case EBuildingComand::DestroyToGold: return Demolish;
            case EBuildingComand::DestroyAndSave: return TakeDown;
            case EBuildingComand::Repair: return Repair;
            case EBuildingComand::Upgrade: return Upgrade;
            case EBuildingComand::UpgradeSpeedup: return HurryUpgrade;
            case EBuildingComand::AddForm: return AddForm;
            case EBuildingComand::AddPlates: return AddPlates;
            case EBuildingComand::Rotate: return Rotate;
            case EBuildingComand::OnOff: return Switch;
            case EBuildingComand::TrapReset: return ResetTrap;
            case EBuildingComand::AddMelt: return LoadShip;
            case EBuildingComand::TakeGold: return TakeGold;
            case EBuildingComand::AddGold: return AddGold;
            case EBuildingComand::Speedup: return SpeedUp;
            case EBuildingComand::SuperUse: return UseSuper;
            case EBuildingComand::SuperUseTimer: return UseSphere;
            case EBuildingComand::TerraSpecial: return UseTerra;
            default: return nullptr;
            }
        }

        // The way of each request about a single building: those that put one down go off first,
        // then the command must be known, the building must stand at the named place and be of the
        // named kind, and it must be his, unless the command is one for buildings of anybody. What
        // the client sent is only passed on as `asked`; the stored building is what gets changed.
        Outcome Act(Request& request, const BuildingComand& command)
        {
            if (!command.Building)
                return Invalid("no building is named");
            const auto& asked = *command.Building;
            if (command.Action == EBuildingComand::Land)
                return LandBuilding(request, asked);
            if (command.Action == EBuildingComand::Restore)
                return RestoreBuilding(request, asked);

            const auto answer = AnswerTo(command.Action);
            if (!answer)
                return Invalid("a building does not do this");
            const auto building = request.Buildings().GetByCoordinates(asked);
            // Only where nothing stands at all: a storage that is still on the map takes the usual
            // way to TakeGold.
            if (!building && command.Action == EBuildingComand::TakeGold && asked.Id == EBuilding::ZStorage)
                return LootStorage(request, asked);
            // The place alone is not enough, since something else may stand there by now, and the
            // command would hit the wrong building.
            if (!building || building->Id != asked.Id)
            {
                // His own losses are told while the news that it has fallen is on its way.
                const bool isReport = command.Action == EBuildingComand::HP ||
                                      command.Action == EBuildingComand::Synergy ||
                                      command.Action == EBuildingComand::Destroy;
                return isReport ? Done : Failed("no such building stands there");
            }
            // Those of lost or falling land are still fought over in his world.
            const bool isOfAnybody =
                command.Action == EBuildingComand::HP || command.Action == EBuildingComand::Destroy;
            if (!isOfAnybody && !building->IsOwnedBy(request.Me().Id()))
                return Denied("this is not the player's building");
            return answer(request, building, asked);
        }
    }

    void SendBuilding(Request& request, const Ref<Building>& building, EBuildingComand what)
    {
        request.Send(EventCode::Building, BuildingComand(building, what));
    }

    void SendResearch(Request& request, EBuilding kind)
    {
        request.Send(EventCode::ResearchLine, request.ReadHolding().Researches.GetResearchLine(kind));
    }

    namespace
    {
        // What all his buildings are worth in a fight.
        void UpdatePower(Request& request)
        {
            // Counted anew from all his buildings each time, not adjusted by the change, so it
            // cannot drift. When the sum is the same, nothing is stored or sent.
            const int power = request.Buildings().GetPlayerBuildings(request.Me().Id())->CountCP();
            if (power == request.ReadPlayer().Rating.TerraCP.Value)
                return;
            request.Player().Rating.TerraCP.Set(power);
            request.Send(EventCode::PlayerRating, request.ReadPlayer().Rating);
        }

        void UpdateLimits(Request& request)
        {
            SetLimits(request);
            const auto& holding = request.ReadHolding();
            request.Send(EventCode::Slots, holding.Slots);
            request.Send(EventCode::Allies, holding.Allies);
            request.Send(EventCode::Drons, holding.Drons);
        }

        // Room for materials follows from the storages.
        void UpdateStore(Request& request)
        {
            // The limit is worked out in an empty collection and compared with his own, so that
            // his are touched and sent only when the room has really changed.
            const auto own = request.Buildings().GetPlayerBuildings(request.Me().Id());
            PlayerCollections room;
            room.UpdateLimit(*own);
            if (room.Bonus == request.ReadPlayer().Collections.Bonus)
                return;
            request.Player().Collections.Bonus = room.Bonus;
            request.Send(EventCode::Collections, request.ReadPlayer().Collections);
        }
    }

    void SetLimits(Request& request)
    {
        auto& holding = request.Holding();
        // Init makes the slots anew from the buildings, so whether each one had deliveries must be
        // noted before the call.
        std::vector<bool> delivered;
        for (const auto& slot : holding.Slots.Slots)
            delivered.push_back(slot->DeliveryMax > 0);
        holding.Init(request.Buildings().GetPlayerBuildings(request.Me().Id())->BuildingsList, request.ReadPlayer());
        // They are numbered anew: one that belongs to a capsule of another kind now has none of its charges yet.
        for (size_t i = 0; i < std::min(delivered.size(), holding.Slots.Slots.size()); ++i)
            if (auto& slot = *holding.Slots.Slots[i]; delivered[i] != (slot.DeliveryMax > 0))
            {
                slot.Melt = slot.Delivery = slot.Restore = 0;
                slot.RestoreCharges();
            }
    }

    // Unlike UpdateHolding this refreshes the limits even when no synergy has changed, and leaves
    // the power alone; FinishUpgrade therefore calls UpdatePower itself.
    void UpdateCapsules(Request& request)
    {
        UpdateSynergies(request);
        UpdateLimits(request);
        UpdateStore(request); // it changes hands with the same land
    }

    void UpdateHolding(Request& request, const Building& building)
    {
        UpdatePower(request);
        // UpdateSynergies has to stay on the left: it does work of its own, and the other way
        // round a capsule would skip it.
        if (UpdateSynergies(request) || building.IsCapsule())
            UpdateLimits(request);
        UpdateStore(request);
    }

    void DropNanites(Request& request)
    {
        const auto& map = request.ReadTerra();
        // Nanites stay only while an active building that can be upgraded stands on their place;
        // one that is there but inactive does not keep them.
        const auto isLeft = [&map](const Ref<TerraTrigger>& trigger)
        {
            return trigger->Type == ETerraTrigger::Nanits &&
                   std::ranges::none_of(map.Buildings.GetBuildings(trigger->P, 0), [](const auto& building)
                                        { return building->IsUpgrading() && building->IsActive(); });
        };
        // Looks through all cells for reading and asks for a cell to change only where something
        // is to be erased.
        map.Map.ForAllTerras(
            [&](const TerrainDataDescription& cell)
            {
                if (std::ranges::any_of(cell.Triggers, isLeft))
                    std::erase_if(request.Cells().Map.GetTerra(cell.GetPosition())->Triggers, isLeft);
            });
    }

    // ---- by the clock ----

    void FinishBuilding(Request& request, const Ref<Building>& building)
    {
        // Serves the timer and the reports of health alike. State and health are set first,
        // because the news carries the building and UpdateHolding counts it as it is now.
        building->State = EBuildingState::Normal;
        building->HP = Building::MaxHP;
        SendBuilding(request, building, EBuildingComand::BuildFinish);
        UpdateHolding(request, *building);
    }

    void FinishUpgrade(Request& request, EBuilding kind, int form)
    {
        const auto research = request.Holding().Researches.GetResearch(kind, form);
        ++research->Up;
        research->LastUpgrade = 0;
        // The level belongs to the kind and form, so every such building of his rises at once, not
        // only the one from which the upgrade was begun. Power and limits are worked out
        // afterwards, from the raised buildings.
        for (const auto& building :
             request.Buildings().GetPlayerBuildings(request.Me().Id())->GetAllBuildingsOfTypeAndLevel(kind, form))
        {
            BuildingRules::RaiseTo(*building, research->Up);
            building->GetCombatProfile(0, true, true);
        }
        SendResearch(request, kind);
        UpdatePower(request);
        UpdateCapsules(request);
        CountDeed(request, EDeed::Upgrade, ToNumber(kind));
    }

    // What was melted works since its beginning: the order only keeps the furnace busy, and there is nothing to fetch.
    static void FinishMelting(Request& request)
    {
        const auto isOver = [](const auto& slot)
        { return slot->Order && slot->Order->Type == EOrderType::BlockMelt && slot->Order->Finish <= Times::Now; };
        // With no melt at its end he is sent nothing, which matters as this runs again and again
        // by the clock.
        if (std::ranges::none_of(request.ReadHolding().Slots.Slots, isOver))
            return;
        auto& slots = request.Holding().Slots;
        for (const auto& slot : slots.Slots)
            if (isOver(slot))
                slot->TryFinish();
        request.Send(EventCode::Slots, slots);
    }

    void FinishDueWork(Request& request, bool tell)
    {
        // Marks where the news of this call begins. Without `tell` everything added behind it is
        // cut off at the end, while the changes themselves stay; news that was waiting before is
        // kept.
        const auto told = request.Events.size();
        const auto isDue = [](const auto& thing) { return IsDue(*thing); };
        // Looks first whether anything is due, and only then asks for the buildings to change
        // them. The loop runs over the list itself, so FinishBuilding must not add or remove a
        // building.
        if (std::ranges::any_of(request.ReadTerra().Buildings.Buildings, isDue))
            for (const auto& building : request.Buildings().Buildings)
                if (IsDue(*building))
                    FinishBuilding(request, building);
        for (const auto& info : request.ReadHolding().Researches.GetResearchInfos())
            if (IsDue(*info.Research))
                FinishUpgrade(request, info.Id, info.Form);
        FinishMelting(request);
        FinishResearch(request);
        if (!tell)
            request.Events.resize(told);
    }

    // Single buildings go through Act and walls through SetWalls, which may come with a large
    // payload. The chore ends work whose time is up without any request from the player, and tells
    // him.
    void AddBuildingRequests(RequestTable& table)
    {
        table.Payload(OperationCode::BuildingAction, EAsker::OnMap, &Act);
        table.Payload(OperationCode::BuildingWalls, EAsker::OnMap, &SetWalls).TakesLargePayload = true;
        table.MapChore("construction",
                       [](Request& request)
                       {
                           FinishDueWork(request, true);
                           return Done;
                       });
    }
}
