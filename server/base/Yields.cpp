// What buildings make for their owner. Every amount is reckoned here.

#include "common/terra/Location.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/IBuildingUse.h"
#include "server/base/Base.h"
#include "server/maps/Claims.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        using Rules = CapsulesConstants;

        constexpr int HurriedUnits = 2;      // allies or drones for one speed-up
        constexpr float HurriedBudget = 400; // of a radar

        bool IsAmplifier(const Building& building)
        {
            return building.Type()->BaseId == EBuilding::EcoAmplifier;
        }

        // Construction is looked at first, so an unfinished outpost takes the building bonus and
        // not the one for allies. None means that there is nothing to hurry, and SpeedUp then
        // refuses before it takes a bonus.
        EBonus SpeedUpOf(const Building& building)
        {
            if (building.IsBuild())
                return building.GetGroupType() == EBuildingGroup::Supers ? EBonus::None : EBonus::UskorBuild;
            switch (building.Id)
            {
            case EBuilding::TacticOutpost: return EBonus::UskorAlly;
            case EBuilding::TacticPlant: return EBonus::UskorDron;
            case EBuilding::TacticRadar:
            case EBuilding::TacticHarvester: return EBonus::UskorGold;
            default: return EBonus::None;
            }
        }

        // The last branch is meant for the harvester alone: SpeedUp comes here only for a finished
        // building to which SpeedUpOf gave a bonus, and that leaves these four kinds. A radar's
        // raised budget is capped by its gold limit, so 300 with a limit of 600 becomes 600 and
        // not 700. A harvester is filled to its limit at once.
        void Hurry(Request& request, Building& building)
        {
            auto& player = request.Player();
            if (building.Id == EBuilding::TacticOutpost)
            {
                GiveAllies(request, EMob::Any, HurriedUnits);
            }
            else if (building.Id == EBuilding::TacticPlant)
            {
                player.AddMoney(ECurrency::Drons, HurriedUnits, ECurrencySource::Build);
                SendCurrencies(request);
            }
            else if (building.Id == EBuilding::TacticRadar)
                building.Effects().Limit = std::min(Rules::RadarGetAddLimit(building) + HurriedBudget,
                                                    static_cast<float>(Rules::RadarGoldLimit(building)));
            else
                building.SetEnergy(static_cast<float>(Rules::HarvesterGoldLimit(building, player)));
        }

        // A barrel holds what is paid for. A greenhouse that is still at work gives back what it was loaded with.
        std::optional<AnyItem> LoadOf(Request& request, const Building& building)
        {
            const bool isGreenhouse = building.Id == EBuilding::STeplica;
            if ((!isGreenhouse && building.Id != EBuilding::SBochka) || !building.IsAlternative())
                return std::nullopt;
            // While it works, a greenhouse keeps the number of the loaded collection in its
            // synergy alternative, so the refund is that collection in the amount one load needs.
            if (isGreenhouse && building.E->Last >= Times::Now)
                return AnyItem(static_cast<ECollection>(ToIntTruncated(building.GetSynergyAlternative())),
                               BuildingTypeSTeplica::CollectionNeed);
            return building.Type()->GetUse()->GetResult(building, request.Params());
        }

        // Takes the whole price or nothing. UseSuper hands this to the building as its way to
        // collect payment.
        bool TryTake(Player& player, const AnyItem& price)
        {
            if (price.Type == EVictoryPrizeType::Currency)
                return player.TryBuy(price.GetCurrency(), price.Count);
            const auto collection = price.GetCollection();
            // The choice behind a price can come from the client, so a collection outside the
            // range is refused before its count is looked up. Checking the count first also keeps
            // the stock from going below zero.
            if (collection <= ECollection::None || collection > ECollection::T1ProtoBlood ||
                player.Collections.GetCollectionCount(collection) < price.Count)
                return false;
            player.Collections.AddCollection(collection, -price.Count);
            return true;
        }

        // What has come in by the clock. It goes by the marks of gold on its land, and where they are only the client
        // knows.
        void GatherMarks(Request& request, Building& amplifier)
        {
            const int before = ToIntDown(amplifier.GetEnergy());
            if (amplifier.HasBuff(EBuff::BuildGold))
                Rules::AmplifierGetAddCurrentGold(amplifier);
            // Only whole gold is claimed, and a refusal takes back just that. From 4.6 to 7.2 the
            // claim is 7 - 4 = 3; if it is refused, 4.2 remains.
            if (const int more = ToIntDown(amplifier.GetEnergy()) - before;
                more > 0 && !Claims::TryPickUp(request, more))
                amplifier.AddEnergy(static_cast<float>(-more));
        }
    }

    void GatherHarvest(Request& request, Building& harvester)
    {
        auto& effects = harvester.Effects();
        // A harvester keeps its gathered elements in Limit, fractions included: 90 seconds at 60
        // for one element add 1.5. Without a neighbour none come in, and a mark that lies ahead of
        // the clock counts as no time instead of a negative one.
        if (harvester.HasSynergyAddition())
            effects.Limit += static_cast<float>(std::max(Times::Now - effects.Last, 0)) /
                             Rules::HarvesterElementTimerSeconds(harvester);
        Rules::HarvesterGetAddCurrentGold(harvester, request.ReadTerra().Map, request.ReadPlayer());
    }

    // Brings the building up to date first and then pays out its whole gold. A storage goes its
    // own way, as it is emptied once and not gathered from.
    Outcome TakeGold(Request& request, const Ref<Building>& building, const Building&)
    {
        auto& player = request.Player();
        if (building->Id == EBuilding::ZStorage)
            return LootStorage(request, *building);
        if (building->Id == EBuilding::TacticHarvester)
        {
            GatherHarvest(request, *building);
            // Only whole elements are handed over and the rest waits for the next time: 2.7 gives
            // 2 and leaves 0.7.
            const auto whole = std::floor(building->Effects().Limit);
            building->Effects().Limit -= whole;
            if (whole > 0)
                if (const auto given =
                        Receive(request, {{request.ReadTerra().GetLocation().Element, ToIntTruncated(whole)}},
                                ECurrencySource::Build);
                    !given.IsDone())
                    return given;
        }
        else if (building->Id != EBuilding::TacticRadar && !IsAmplifier(*building)) // a radar has it from broken blocks
            return Invalid("this gathers no gold");
        else if (IsAmplifier(*building))
            GatherMarks(request, *building);

        // Rounded down for the same reason as the elements: 37.8 pays 37 and keeps 0.8, so
        // frequent gathering loses no fractions.
        const int gold = ToIntDown(building->GetEnergy());
        building->AddEnergy(static_cast<float>(-gold));
        player.AddGold(gold, ECurrencySource::Build);
        SendCurrencies(request);
        SendBuilding(request, building, EBuildingComand::Change);
        return Done;
    }

    // Pays out everything the player's finished buildings hold. Outcomes are not looked at, so one
    // refusal does not keep the others from paying. A load is given without being cleared from its
    // building, so a second call on the same buildings would give it again.
    void TakeYields(Request& request)
    {
        for (const auto& building : request.Buildings().GetPlayerBuildings(request.Me().Id())->BuildingsList)
        {
            if (building->IsBuild())
                continue;
            if (building->Id == EBuilding::TacticHarvester || building->Id == EBuilding::TacticRadar ||
                IsAmplifier(*building))
                TakeGold(request, building, *building);
            else if (const auto load = LoadOf(request, *building))
                Receive(request, {*load}, ECurrencySource::Build);
        }
    }

    // A broken one is emptied once. Those that stand on the land by themselves are not stored, so all of them are
    // bounded by the allowance for finds.
    Outcome LootStorage(Request& request, const Building& storage)
    {
        constexpr float broken = 0.05F;
        constexpr int drones = 1, allies = 2; // what it may hold
        constexpr int units = 10;
        // Melt tells the contents: 2 stands for ten allies, 1 for ten drones, and any other value
        // for 1000 gold.
        const auto loot = storage.Melt == allies   ? AnyItem(EMob::Any, units)
                          : storage.Melt == drones ? AnyItem(ECurrency::Drons, units)
                                                   : AnyItem(ECurrency::Gold, 1000);

        // Nothing is found for a storage that stands on the land by itself. Then there is no
        // health to check and nothing to remove, and the claim below is the only bound.
        const auto stored = request.Buildings().GetByCoordinates(storage);
        if (stored && stored->HP >= broken)
            return Failed("it is not broken");
        // Claimed after the check of health, so a storage that is not broken uses up none of the
        // allowance, and before anything is paid.
        if (!Claims::TryPickUp(request, loot))
            return Denied("nobody finds so many");
        if (loot.Type == EVictoryPrizeType::Mob)
            GiveAllies(request, loot.GetMob(), loot.Count);
        else
            request.Player().AddMoney(loot.GetCurrency(), loot.Count, ECurrencySource::Build);
        SendCurrencies(request);
        if (stored)
        {
            // Removal is what keeps a stored one from being emptied twice. The local reference
            // keeps the building alive for UpdateHolding after it has left the list.
            SendBuilding(request, stored, EBuildingComand::Destroy);
            request.Buildings().Remove(stored);
            UpdateHolding(request, *stored);
        }
        return Done;
    }

    // A turret's kill, which only the client has seen.
    Outcome AddGold(Request& request, const Ref<Building>& building, const Building& asked)
    {
        if (!IsAmplifier(*building))
            return Invalid("this gathers no gold");
        // The clock's share is added first, so that it is not claimed a second time as part of the
        // kill.
        GatherMarks(request, *building);
        const int claimed = std::min(ToIntDown(asked.GetEnergy()), Rules::AmplifierGoldLimit(*building));
        // The client names the new total, not the gain. With 20.6 here and 50 claimed, 50 - 20 =
        // 30 is asked for. A total below the present one adds nothing, and a negative one counts
        // as 0.
        const int more = std::max(claimed, 0) - ToIntDown(building->GetEnergy());
        if (more > 0 && Claims::TryPickUp(request, more))
            building->AddEnergy(static_cast<float>(more));
        // Sent after a refused claim too, so that the client falls back to the amount held here.
        SendBuilding(request, building, EBuildingComand::Change);
        return Done;
    }

    // The bonus is taken here and not by the request that announces it, so none is lost to a refusal.
    Outcome SpeedUp(Request& request, const Ref<Building>& building, const Building& asked)
    {
        const auto bonus = SpeedUpOf(*building);
        // Client and server must agree on whether it is still being built. Otherwise a bonus
        // pressed for the construction would be spent on the work of a building that has just been
        // finished.
        if (bonus == EBonus::None || asked.IsBuild() != building->IsBuild())
            return Failed("there is nothing to speed up");
        auto& bonuses = request.Player().Bonuses;
        if (!bonuses.TryBuyByBonus(bonus, 1))
            return TooDear;
        request.Send(EventCode::Bonuses, bonuses);
        if (building->IsBuild())
        {
            FinishBuilding(request, building);
            return Done;
        }
        Hurry(request, *building);
        SendBuilding(request, building, EBuildingComand::Change);
        return Done;
    }

    Outcome UseSuper(Request& request, const Ref<Building>& building, const Building& asked)
    {
        const auto* use = building->Type()->GetUse();
        if (!use || building->IsBuild())
            return Invalid("this cannot be used");
        const bool isLoaded = building->IsAlternative();
        // A loaded trap is refused whatever the time. The others are ready only once Last has
        // passed, so in the very second of Last they still count as working.
        if (isLoaded && (building->Id == EBuilding::ZTrap || building->E->Last >= Times::Now))
            return Failed("it is still at work");

        // One use either hands out what is ready or loads it anew: nobody pays for a load that he has not chosen.
        const auto owner = request.Params();
        std::vector<AnyItem> made;
        // The building calls back for payment and for what it makes. Items are collected first and
        // handed out by Receive at the end, after the collections and the building have been sent.
        // With a load that is ready, the choice in the request is ignored and 0 is passed.
        use->Use(
            *building, isLoaded ? 0 : ToIntTruncated(asked.GetSynergyAlternative()), owner, [&](const AnyItem& price)
            { return TryTake(*owner.Player, price); }, [&](const AnyItem& item) { made.push_back(item); });
        request.Send(EventCode::Collections, owner.Player->Collections);
        SendBuilding(request, building, EBuildingComand::Change); // also takes back a choice that he could not pay
        return Receive(request, made, ECurrencySource::Build);
    }

    Outcome UseSphere(Request& request, const Ref<Building>& building, const Building&)
    {
        if (building->Id != EBuilding::SSpherite || building->IsBuild() || !Rules::IsSuperReady(*building))
            return Failed("it cannot be used now");
        Rules::SuperUseTime(*building);
        SendBuilding(request, building, EBuildingComand::Change);
        return Done;
    }

    // An ark wakes its sleepers for gold, and asks for more each time.
    Outcome UseTerra(Request& request, const Ref<Building>& building, const Building&)
    {
        constexpr int firstSleepers = 10;

        const auto cell = request.Cells().Map.GetTerraOrNull(building->GetMapPos());
        if (!cell || cell->Owner != request.Me().Id() || cell->GetSpecialTerraType() != ESpecialTerra::Covcheg)
            return Invalid("this terra offers nothing");
        // The price is read before Special goes up, so this waking is paid at the present step and
        // the next one at the following step.
        if (!request.Player().TryBuy(cell->GetSpecialCovchegCost()))
            return TooDear;
        ++cell->Special;
        CountTarget(request, EMainTarget::SaveCovcheg);
        auto& counters = request.Holding().Counters;
        // The limit grows by the same ten as the citizens, so the sleepers take no room from the
        // others.
        counters.CitizensBonusLimit += firstSleepers;
        counters.AddCitizens(firstSleepers);
        CountDeed(request, EDeed::Citizen, 0, firstSleepers);
        SendCurrencies(request);
        request.Send(EventCode::Counters, counters);
        request.Send(EventCode::Terra, cell);
        return Done;
    }
}
