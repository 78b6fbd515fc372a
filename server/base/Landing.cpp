// A building comes onto the map; a flag takes its terra.

#include "common/equipment/abilities/EBuff.h"
#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/terra/buildings/BuildingRules.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/buildings/Footprint.h"
#include "common/util/EnumsExtensions.h"
#include "server/base/Base.h"
#include "server/maps/Claims.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Brings buildings onto the map: new, moved, restored or raised to a next form, along with
        // walls and plates. LandBuilding lets Construction plan and check what is asked, takes the
        // payment, and leaves the rest to Settle, which parts flags, capsules and plates from
        // ordinary buildings. Put is the shared step that adds a building to the map and tells of
        // it; RestoreBuilding uses it too, while AddForm adds the next form by itself. The
        // ledger's Raised list remembers by position which buildings were restored, so it has to
        // be kept up whenever something lands.
        void SendWalls(Request& request)
        {
            ListContainer<Ref<Building>> walls;
            walls.List = request.ReadTerra().Buildings.Walls;
            request.Send(EventCode::BuildingWall, walls);
        }

        // What it is paid with, other than money.
        void SendPayment(Request& request, const Building& building)
        {
            const auto& player = request.ReadPlayer();
            SendCurrencies(request);
            // The first match decides: a relocated building sends only BuildingsData here, even if
            // it is a tactic one as well.
            if (Construction::IsRelocated(building))
                request.Send(EventCode::BuildingsData, *player.BuildingsData);
            else if (building.Id == EBuilding::FlagBox || EnumsExtensions::IsBuildBonus(building.Id))
                request.Send(EventCode::Bonuses, player.Bonuses);
            else if (building.IsTactic())
            {
                request.Send(EventCode::Counters, request.ReadHolding().Counters);
                request.Send(EventCode::Bonuses, player.Bonuses); // a prize may have been worth it
            }
        }

        // It lies under what is built there, and is kept among the walls.
        bool IsPlate(const Building& building)
        {
            return building.Id == EBuilding::EcoPlate || building.Id == EBuilding::ZPlate;
        }

        // Returns false only if the payment fails outside a chapter. In a chapter the building
        // lands even when TryPay fails.
        bool Pay(Request& request, const Building& building)
        {
            const auto owner = request.Params();
            const auto currency = building.GetBuildCost().Currency;
            const int held = owner.Player->Currencies.GetFloatMoney(currency); // those of other colours pay, too
            if (!Construction::TryPay(owner, building) && !owner.Terra->IsChapter())
                return false;
            SendPayment(request, building);
            // What was really spent is the difference: 10 before and 7 after make 3 drones at
            // work. That is why the sum is read before TryPay. If nothing was spent,
            // CountDroneWork gets 0 and does nothing.
            CountDroneWork(request, currency, held - owner.Player->Currencies.GetFloatMoney(currency));
            return true;
        }

        // The land's own rich spots are stored. Of the coins that killed flyers leave only the client knows.
        void AddFoundBuffs(Request& request, const Building& asked, Building& building)
        {
            // At most one of each kind is added per landing, however many are asked for: 3 asked
            // against 1 planned adds 1. The claim comes last, so it is made only for a buff that
            // would otherwise be granted.
            for (const auto buff : {EBuff::BuildGold, EBuff::BuildArmor, EBuff::BuildAttack})
                if (std::ranges::count(asked.Buffs, buff) > std::ranges::count(building.Buffs, buff) &&
                    !(buff == EBuff::BuildGold && building.Id == EBuilding::EcoEmitter) &&
                    Claims::TryBuildOnCoin(request))
                    building.Buffs.push_back(buff);
        }

        // One that no other teleport of the player has, while there are any.
        int PickColour(Request& request, const Building& teleport)
        {
            static constexpr std::array colours{0xE04030, 0x30A0F0, 0x40C040, 0xF0C020,
                                                0xA050E0, 0xF08020, 0x20D0C0, 0xF060B0};

            std::vector<int> taken;
            // Colours are kept as floats. All of them lie below 2 to the 24th, up to where a float
            // holds every whole number exactly, so they come back unchanged and can be compared.
            for (const auto& other : request.ReadTerra().Buildings.Buildings)
                if (other->Id == EBuilding::ZTeleport && other->Owner == teleport.Owner)
                    taken.push_back(ToIntTruncated(other->GetSynergyAddition()));
            // The first of the least used wins. If the first two are taken once each, the third is
            // picked; once all eight are used equally often, it begins again with the first.
            return *std::ranges::min_element(colours, {},
                                             [&](int colour) { return std::ranges::count(taken, colour); });
        }

        void Put(Request& request, const Ref<Building>& building)
        {
            auto& map = request.Terra();
            // Before the building is added and sent, so that the client gets it with its effects
            // and its colour.
            PrepareEffects(request, *building);
            map.Buildings.Add(building);
            // What else lies there can still be taken. It may reach over the border of its land.
            map.Map.ForAllTerras([&](TerrainDataDescription& cell) { cell.RemovePlantsUnderBuild(*building); });
            if (building->IsTactic())
                map.Map.GetTerra(*building)->TB = building->Id;
            SendBuilding(request, building, EBuildingComand::Land);
            UpdateHolding(request, *building);
        }

        // Gives the cell to the player first, then puts the flag on it. The counters are sent
        // once, near the end, after the steps that may still change them.
        void Capture(Request& request, const Ref<Building>& flag)
        {
            auto& map = request.Terra();
            auto& player = request.Player();
            auto& holding = request.Holding();
            const auto cell = map.Map.GetTerra(*flag);
            map.CaptureTerra(cell, holding, player);
            ++holding.Counters.Flags;
            player.Results.OnCaptureTerra(1, holding.Counters.MaxTerraCount);
            request.Send(EventCode::TotalResults, player.Results);
            request.Send(EventCode::Terra, cell);

            // It can be changed only now: SendPayment needed the FlagBox id to know that bonuses
            // had changed.
            flag->Id = EBuilding::Flag; // however it was paid: only this kind holds a terra
            Put(request, flag);
            UpdateCapsules(request); // one may have stood there since he held it before
            // After Put, so that the attacks are worked out on a map where the flag already
            // stands.
            holding.Reverse.GenerateReverseAttacks(map, player, false);
            request.Send(EventCode::Counters, holding.Counters);
            request.Send(EventCode::ProgressTree, holding.ProgressTree);
            CountDeed(request, EDeed::Capture, cell->GetPosition().GetIntIdFromPos());
            CountDeed(request, request.Me(), EAchivement::CollectFlags);
            CountTarget(request, cell->GetMainTarget(true), 1);
            request.Send(EventCode::ReverseAttack, holding.Reverse);
        }

        // The land on which he came down is held by his capsule alone. Without it the next attack would take it.
        void HoldLeftLand(Request& request, const Building& capsule)
        {
            if (request.ReadTerra().Buildings.IsTerraProtectedFromCapture(capsule.GetMapPos()))
                return;
            Building flag;
            flag.Id = EBuilding::Flag;
            flag.X = capsule.X;
            flag.Y = capsule.Y;
            flag.Z = capsule.Z;
            // Nothing is paid or counted for this flag, and if no plan can be made, the land is
            // simply left without one.
            if (const auto planned = Construction::Plan(request.Params(), flag))
                Put(request, *planned);
        }

        void MoveCapsule(Request& request, const Ref<Building>& capsule)
        {
            // Empty if the player has no capsule on the map yet; then nothing is carried over and
            // no land is left behind.
            const auto old = request.Buildings().GetPlayerBuildings(capsule->Owner)->Landing;
            if (old)
            {
                // The new capsule is the old one in another place: it keeps its health and its
                // boosts, so a move repairs nothing.
                capsule->HP = old->HP;
                for (int i = 0; i < old->Boost; ++i)
                    capsule->AddBoost();
                request.Buildings().Destroy(old);
                SendBuilding(request, old, EBuildingComand::Destroy);
            }
            request.Holding().StartPosition = capsule->GetTerraPos();
            if (capsule->Id != request.ReadPlayer().CapsuleType)
            {
                request.Player().SetCapsule(capsule->Id);
                SendCurrencies(request);
            }
            Put(request, capsule);
            // Last, when the old capsule is gone and the new one stands: only then does the check
            // for protection show whether the land needs a flag. A short hop may leave it covered
            // by the new capsule.
            if (old)
                HoldLeftLand(request, *old);
        }

        // Serves new buildings and next forms alike, so each added form raises the number of
        // buildings by one as well.
        void CountLanding(Request& request, const Building& building)
        {
            auto& holding = request.Holding();
            ++holding.Counters.Buildings;
            request.Send(EventCode::Counters, holding.Counters);
            if (building.IsUpgrading() || building.GetGroupType() == EBuildingGroup::Supers) // the next one is dearer
            {
                holding.Researches.AddInstallCount(building);
                SendResearch(request, building.Id);
            }
            CountDeed(request, building.IsTactic() ? EDeed::CapsuleLanding : EDeed::Landing, ToNumber(building.Id));
        }

        // What comes of it depends on its kind.
        void Settle(Request& request, const Ref<Building>& building)
        {
            // Moved buildings and those of the Terras group still land, but count neither as a
            // landing nor towards the price of the next.
            const bool isNew =
                !Construction::IsRelocated(*building) && building->GetGroupType() != EBuildingGroup::Terras;
            // Effects that came with the plan are dropped; Put has PrepareEffects start those that
            // the building needs.
            building->E = nullptr;
            if (EnumsExtensions::IsFlag(building->Id))
                return Capture(request, building);
            if (building->IsLanding())
                return MoveCapsule(request, building);
            if (IsPlate(*building))
            {
                // A plate does not go through Put. AddPlate takes only a place, so the id is set
                // afterwards on the last wall, which has to be the one just added: nothing may
                // come between these two lines.
                request.Buildings().AddPlate(building->GetTerraPos());
                request.Buildings().Walls.back()->Id = building->Id; // they differ in their looks
                return SendWalls(request);
            }
            Put(request, building);
            if (isNew)
                CountLanding(request, *building);
        }
    }

    void PrepareEffects(Request& request, Building& building)
    {
        // The first two gather by their kind alone; an amplifier, whatever its form, only with
        // BuildGold. Effects() is called for what it sets up, and its result is not needed.
        if (building.Id == EBuilding::TacticHarvester || building.Id == EBuilding::TacticRadar ||
            (building.HasBuff(EBuff::BuildGold) && building.Type()->BaseId == EBuilding::EcoAmplifier))
            building.Effects(); // it gathers from now on
        // A teleport that has a colour already keeps it.
        if (building.Id == EBuilding::ZTeleport && !building.HasSynergyAddition())
            building.SetSynergyAddition(static_cast<float>(PickColour(request, building)));
    }

    Outcome LandBuilding(Request& request, const Building& asked)
    {
        const auto owner = request.Params();
        const auto planned = Construction::Plan(owner, asked);
        if (!planned)
            return Invalid(planned.Error());
        const auto& building = *planned;
        // Developers may build what is not on offer to them, but the check of the place below
        // holds for them, too.
        if (const auto why = Construction::CheckOffer(owner, *building); why && !request.IsDeveloper())
            return Denied(why->Text);
        if (const auto why = Construction::CheckPlace(owner, *building))
            return Failed(why->Text);
        // Looked up before Pay, since the saved one may be gone once the move is paid for. It is
        // null for anything not relocated, and the steps below rely on that.
        const auto moved =
            Construction::IsRelocated(*building) ? owner.Player->BuildingsData->GetSaved(*building) : nullptr;
        if (!Pay(request, *building))
            return TooDear;

        auto& ledger = *request.Me().Ledger;
        // An earlier building on this spot may have been restored and lost since. If its mark
        // stayed, TakeBackDrones would take the new one for a raised ruin and return no drones. A
        // plate shares its place with what stands on it, so it must not wipe that mark.
        if (!IsPlate(*building))
            std::erase(ledger.Raised, building->GetIntIdFromPos());
        // After the erasing above, which could otherwise remove what is noted here for the new
        // position.
        if (moved)
            ledger.PutDown(moved->GetIntIdFromPos(), building->GetIntIdFromPos());
        for (int i = 0; moved && i < moved->Boost; ++i)
            building->AddBoost();
        // Before Settle: an amplifier gets its effects in Put only if BuildGold is on it by then.
        AddFoundBuffs(request, asked, *building);
        Settle(request, building);
        return Done;
    }

    Outcome RestoreBuilding(Request& request, const Building& asked)
    {
        const auto owner = request.Params();
        const auto& known = owner.Terra->Buildings.OldBuildings;
        // Only the id and the place are taken from the request; all else comes from the building
        // remembered there.
        const auto old = std::ranges::find_if(known, [&](const auto& stood)
                                              { return stood->Id == asked.Id && stood->EqualsByCoordinates(asked); });
        if (old == known.end() || !BuildingRules::CanBeRestored(**old))
            return Failed("no such building stood here");
        const auto planned = Construction::Plan(owner, **old);
        if (!planned)
            return Invalid(planned.Error());
        const auto& building = *planned;
        // Something else may have been built here since the old one fell.
        if (const auto why = Construction::CheckPlace(owner, *building))
            return Failed(why->Text);
        if (!owner.Player->TryBuy(building->GetRestoreCost(*owner.Player)) && !owner.Terra->IsChapter())
            return TooDear;

        // All that is needed of the old building is read before Put, which changes the map's
        // buildings; the iterator might not outlast that.
        for (int i = 0; i < (*old)->Boost; ++i)
            building->AddBoost();
        // The longer list wins as a whole: if 2 buffs were stored and the plan finds 1, both old
        // ones return.
        if ((*old)->Buffs.size() > building->Buffs.size()) // the coin under it went long ago
            building->Buffs = (*old)->Buffs;
        if (building->IsBuild())
            building->State = EBuildingState::Restore;
        SendCurrencies(request);
        Put(request, building);
        // From now on this position counts as raised, and TakeBackDrones gives no drones back for
        // it.
        request.Me().Ledger->Raise(building->GetIntIdFromPos());
        CountDeed(request, EDeed::Restore, ToNumber(building->Id));
        return Done;
    }

    Outcome AddForm(Request& request, const Ref<Building>& building, const Building&)
    {
        const auto owner = request.Params();
        if (const auto why = Construction::CheckNextForm(owner, *building))
            return Failed(why->Text);
        const auto cost = building->GetAddFormCost();
        if (!owner.Player->TryBuy(cost))
            return TooDear;
        // The full cost is counted here, not a difference as in Pay, and a chapter does not waive
        // the price of a form.
        CountDroneWork(request, cost.Currency, cost.Ammount);

        // A copy, so the standing building keeps its own form while its boosts, buffs and effects
        // are carried over to the next.
        auto raised = *building;
        ++raised.Form;
        const auto next = *Construction::Plan(owner, raised);
        for (int i = 0; i < building->Boost; ++i)
            next->AddBoost();
        if (building->Buffs.size() > next->Buffs.size()) // the coin under it went long ago
            next->Buffs = building->Buffs;
        PrepareEffects(request, *next);
        // After PrepareEffects, so that effects already running replace the fresh ones and what
        // has been gathered goes on.
        if (building->E)
            next->Effects() = *building->E;
        request.Buildings().Add(next);
        DropNanites(request);
        SendCurrencies(request);
        SendBuilding(request, next, EBuildingComand::AddForm);
        UpdateCapsules(request);
        CountLanding(request, *next);
        return Done;
    }

    // It stands on blocks that can be destroyed, so it gets a floor of its own.
    Outcome AddPlates(Request& request, const Ref<Building>& building, const Building&)
    {
        auto& all = request.Buildings();
        // Any serves as a plain loop here: the answer is false for each cell, so it does not stop
        // before the whole footprint is done. Cells that have a wall at this height keep it.
        Footprint(*building).Any(
            [&](int x, int z)
            {
                if (const TerraPos place(x, building->Y, z); !all.GetWall(place))
                    all.AddPlate(place);
                return false;
            });
        SendWalls(request);
        return Done;
    }

    Outcome SetWalls(Request& request, const BuildingsContainer& walls)
    {
        auto& all = request.Buildings();
        // The planned list replaces the old one as a whole. It is sent back because the plan, not
        // the request, decides which walls stand.
        all.Walls = Construction::PlanWalls(all, walls.List);
        SendWalls(request);
        return Done;
    }
}
