/*
 * Tests what a player may do on her land: build, move and raise buildings, order, melt, research,
 * open chests and send allies into battle. Each test begins with Ann on her map with extra gold.
 * It brings the stored profile into the wanted state with Arrange or Set, sends requests as a
 * client would, and reads the profile and the map back. Pass moves the clock on, and Until waits
 * for what the server does by itself. The helpers ask through the pointer Ann, so a test that
 * connects anew has to set it before using them again.
 */
#include "server/base/Base.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/MainConstants.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/protocol/EMeltType.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/protocol/requests/GetTerraCommand.h"
#include "common/protocol/requests/TakeTriggerCommand.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/PositionExt.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    namespace
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        constexpr auto Ok = EErrorCode::Ok;
        constexpr auto Yellow = ECurrency::DronYellow;

        class BaseTest : public ServerTest
        {
        protected:
            void SetUp() override
            {
                ServerTest::SetUp();
                Ann = &PlayOnMap("Ann");
                Give(*Ann, ECurrency::Gold, 100'000);
            }

            // Takes the first player of the map to be Ann.
            Ref<TerraPlayer> Holding() { return MapOf(*Ann)->Players.front(); }
            int Has(ECurrency currency = ECurrency::Gold) { return Money(*Ann, currency); }
            int Has(ECollection id) { return ProfileOf(*Ann).Collections.GetCollectionCount(id); }

            // Gives the difference, which is negative when she has too much: from 10 down to 2 it
            // gives -8.
            void Set(ECurrency currency, int count) { Give(*Ann, currency, count - Has(currency)); }
            void Set(ECollection id, int count)
            {
                const int lacking = count - Has(id);
                Arrange(*Ann, [=](Profile& profile) { profile.Player->Collections.AddCollection(id, lacking, true); });
            }

            EErrorCode AskFor(Code code, int id, int count = 0, int line = 0)
            {
                // Sends the same three fields whatever the request is; a test leaves count and
                // line at 0 where they don't matter.
                return Ask(
                    *Ann, code,
                    {{ToNumber(Key::Id), id}, {ToNumber(Key::Quantity), count}, {ToNumber(Key::Position), line}});
            }

            EErrorCode Melt(EMeltType type, int id, int count)
            {
                return Ask(*Ann, Code::OrderMelt,
                           {{ToNumber(Key::Type), ToNumber(type)},
                            {ToNumber(Key::Id), id},
                            {ToNumber(Key::Level), 0},
                            {ToNumber(Key::Quantity), count}});
            }

            void OpenYellowLine()
            {
                Arrange(*Ann, [](Profile& profile) { profile.Map->EditHolding().Drons.DronYellow().Open = true; });
            }

            void UnlockTurret(int form)
            {
                Arrange(*Ann,
                        [=](Profile& profile)
                        {
                            // An entry that exists is changed and a missing one added, so a test
                            // can call this twice to raise the form, as from 0 to 1.
                            auto& builds = profile.Player->Unlock.Builds;
                            (builds.Contains(EBuilding::DTurret) ? *builds.Get(EBuilding::DTurret)
                                                                 : builds.Add(EBuilding::DTurret))
                                .Form = form;
                        });
            }

            // So many metres from the landing capsule.
            Ref<Building> Turret(int x, int z)
            {
                const auto start = Holding()->StartPosition;
                // This is just a description to send or to search with. Nothing stands on the map
                // until Act lands it or a test adds it there itself. Tests also change the Id and
                // so use it for other kinds of building.
                auto turret = MakeRef<Building>();
                turret->Id = EBuilding::DTurret;
                std::tie(turret->X, turret->Y, turret->Z) = std::tuple(start.x + x, start.y, start.z + z);
                return turret;
            }

            EErrorCode Act(const Ref<Building>& building, EBuildingComand what)
            {
                return AskWith(*Ann, Code::BuildingAction, BuildingComand(building, what));
            }

            Ref<Building> Stored(const Ref<Building>& building)
            {
                // Searches by place, not by identity: once a test has moved its description, this
                // finds what stands at the new coordinates. The result is null where nothing
                // stands.
                return MapOf(*Ann)->Buildings.GetByCoordinates(*building);
            }

            // A pointer, not a reference, because some tests put a new connection in its place.
            TestClient* Ann = nullptr;
        };
    }

    TEST_F(BaseTest, ABuildingIsPaidForAndARefusedOneLeavesNothing)
    {
        const auto turret = Turret(6, 0);
        const auto drones = turret->Type()->Currency;
        // Drones of another kind can stand in for missing ones, so emptying just the turret's own
        // kind might still let it be paid for.
        for (const auto kind : PlayerDrons::DronTypes)
            Set(kind, 0);
        EXPECT_NE(Act(turret, EBuildingComand::Land), Ok);
        EXPECT_FALSE(Stored(turret));

        Set(drones, 100);
        turret->Up = turret->Melt = 9; // which no client decides
        ASSERT_EQ(Act(turret, EBuildingComand::Land), Ok);
        const int left = Has(drones);
        EXPECT_LT(left, 100);
        EXPECT_EQ(Stored(turret)->Up + Stored(turret)->Melt, 0);

        // Taken before the three refused landings, so that a refusal that still leaves a building
        // or takes drones shows up afterwards.
        const auto standing = MapOf(*Ann)->Buildings.Buildings.size();
        for (const auto& [why, asked] :
             {std::pair("taken", Turret(6, 0)), {"on the capsule", Turret(0, 0)}, {"off the map", Turret(9000, 0)}})
            EXPECT_NE(Act(asked, EBuildingComand::Land), Ok) << why;
        EXPECT_EQ(MapOf(*Ann)->Buildings.Buildings.size(), standing);
        EXPECT_EQ(Has(drones), left);
    }

    TEST_F(BaseTest, EachSuperBuildingMakesTheNextOneDearerAndStaysOnOffer)
    {
        Arrange(*Ann, [](Profile& profile) { profile.Player->Bonuses.Add(EBonus::STeplica, 2); });
        const auto price = [&]
        {
            // Player and map are read again at each call, so the price follows what the last
            // landing has changed.
            const auto player = MakeRef<Player>(ProfileOf(*Ann));
            const PlayerParams owner(player, Holding(), MapOf(*Ann));
            return BonusData::Type(EBonus::STeplica).GetGoldCost(owner, player->Bonuses.GetBonus(EBonus::STeplica));
        };
        EXPECT_EQ(price(), 4000);
        // Held and built greenhouses add up to two all the time: 2 and 0, then 1 and 1, then 0 and
        // 2. The price must therefore stay at 4000.
        for (const int x : {8, -8})
        {
            const auto greenhouse = Turret(x, 0);
            greenhouse->Id = EBuilding::STeplica;
            ASSERT_EQ(Act(greenhouse, EBuildingComand::Land), Ok);
            EXPECT_EQ(price(), 4000) << "what she has built counts as what she held";
        }
    }

    TEST_F(BaseTest, DronesLearnFromTheirWorkAndSomeComeBackFromABuilding)
    {
        Arrange(*Ann,
                [](Profile& profile)
                {
                    profile.Map->Edit().Location = ELocation::L5Kovcheg1;
                    profile.Map->EditHolding().Drons.Block.Lvl = 12;
                });
        const auto learnt = [&](ECurrency kind) { return Holding()->Drons.GetDronType(kind).Expa; };
        Set(Yellow, 10);
        const DestroyRequest rock(ETerraObject::RockBrown, 3, Holding()->StartPosition);
        ASSERT_EQ(AskWith(*Ann, Code::Destroy, rock), Ok);
        EXPECT_EQ(learnt(Yellow), 10 * rock.GetDestroyCost());

        const auto turret = Turret(6, 0);
        const auto [red, price] = turret->GetBuildCost();
        ASSERT_EQ(red, ECurrency::DronRed);
        // One red drone is lacking and a yellow one makes up for it. The red kind is still
        // expected to learn for the whole price, 20 points for each drone of it.
        Set(red, price - 1);
        Set(Yellow, 2); // in place of a red one
        ASSERT_EQ(Act(turret, EBuildingComand::Land), Ok);
        EXPECT_EQ(learnt(red), 20 * price);

        // A ruin is raised for gold: whoever takes it down again gets no drones for that.
        const auto takeDown = [&]
        {
            Arrange(*Ann,
                    [&](Profile& profile)
                    {
                        // The turret may still be rising or damaged from the step before, so it is
                        // made whole and ready; otherwise those would influence what comes back.
                        const auto standing = profile.Map->EditBuildings().GetByCoordinates(*turret);
                        standing->HP = Building::MaxHP;
                        standing->State = EBuildingState::Normal;
                        profile.Map->EditHolding().Drons.GetDronType(red).Lvl = 13; // more than whole
                    });
            // Starting from zero makes the count afterwards equal to what the demolition has
            // returned.
            Set(red, 0);
            EXPECT_EQ(Act(turret, EBuildingComand::DestroyToGold), Ok);
            return Has(red);
        };
        EXPECT_EQ(takeDown(), price);
        ASSERT_EQ(Act(turret, EBuildingComand::Restore), Ok);
        EXPECT_EQ(takeDown(), 0);

        // Nor when it has been moved meanwhile.
        ASSERT_EQ(Act(turret, EBuildingComand::Restore), Ok);
        Arrange(*Ann,
                [&](Profile& profile)
                {
                    profile.Player->Bonuses.Add(EBonus::ZRelocator, 1);
                    profile.Map->EditBuildings().GetByCoordinates(*turret)->State = EBuildingState::Normal;
                });
        ASSERT_EQ(Act(turret, EBuildingComand::DestroyAndSave), Ok);
        turret->X += 2;
        // This mark makes the landing the saved turret put down again, two metres further on, and
        // not a new one. It must bring along that it was once raised for gold, or moving it would
        // be a way to get drones back.
        turret->SetSynergyAlternative(Building::IsRelocator);
        ASSERT_EQ(Act(turret, EBuildingComand::Land), Ok);
        EXPECT_EQ(takeDown(), 0);
    }

    TEST_F(BaseTest, WhereATurretWasLiftedOffItsRuinCanBeRaised)
    {
        const auto turret = Turret(6, 0);
        Set(turret->Type()->Currency, 100);
        ASSERT_EQ(Act(turret, EBuildingComand::Land), Ok);
        Arrange(*Ann,
                [&](Profile& profile)
                {
                    profile.Player->Bonuses.Add(EBonus::ZRelocator, 1);
                    const auto standing = profile.Map->EditBuildings().GetByCoordinates(*turret);
                    standing->State = EBuildingState::Normal;
                    // The boost tells the two turrets apart later: the one raised from the ruin
                    // must have none, and the one put down elsewhere must bring it along. If both
                    // had it, lifting and raising would double what was spent.
                    standing->AddBoost();
                });
        ASSERT_EQ(Act(turret, EBuildingComand::DestroyAndSave), Ok);
        ASSERT_EQ(Act(turret, EBuildingComand::Restore), Ok);
        EXPECT_EQ(Stored(turret)->Boost, 0);
        // Twelve metres from the ruin, on the other side of the capsule, so the raised turret
        // isn't in the way.
        const auto moved = Turret(-6, 0);
        moved->SetSynergyAlternative(Building::IsRelocator);
        ASSERT_EQ(Act(moved, EBuildingComand::Land), Ok);
        EXPECT_EQ(Stored(moved)->Boost, 1);
    }

    TEST_F(BaseTest, ARaisedRuinKeepsWhatWasSpentOnIt)
    {
        const auto turret = Turret(6, 0);
        Set(turret->Type()->Currency, 100);
        ASSERT_EQ(Act(turret, EBuildingComand::Land), Ok);
        Arrange(*Ann,
                [&](Profile& profile)
                {
                    const auto standing = profile.Map->EditBuildings().GetByCoordinates(*turret);
                    standing->AddBoost();
                    standing->Buffs = {EBuff::BuildArmor};
                });
        // Unlike DestroyAndSave, this leaves no saved turret that carries the boost away, so the
        // ruin has to keep both boost and buff for whoever raises it.
        ASSERT_EQ(Act(turret, EBuildingComand::Destroy), Ok);
        ASSERT_EQ(Act(turret, EBuildingComand::Restore), Ok);
        EXPECT_EQ(Stored(turret)->Boost, 1);
        EXPECT_THAT(Stored(turret)->Buffs, testing::ElementsAre(EBuff::BuildArmor));
    }

    TEST_F(BaseTest, AMovedCapsuleKeepsWhatWasSpentOnIt)
    {
        Arrange(*Ann, [](Profile& profile) { profile.Map->EditBuildings().Buildings.front()->AddBoost(); });
        const auto capsule = Turret(6, 0);
        // The first building of the map is taken to be the capsule, and its kind is copied from
        // there; the check below guards that assumption. Landing this kind again moves the
        // capsule, so its boost has to move too.
        capsule->Id = MapOf(*Ann)->Buildings.Buildings.front()->Id;
        ASSERT_TRUE(capsule->IsLanding());
        ASSERT_EQ(Act(capsule, EBuildingComand::Land), Ok);
        EXPECT_EQ(Stored(capsule)->Boost, 1);
    }

    TEST_F(BaseTest, TacticCapsulesStrengthenTheirNeighboursAndAnEmitterTurnsThem)
    {
        const auto put = [](BaseTerra& map, EBuilding kind, int x, int z)
        {
            // A copy of the first building fills in the fields that this test doesn't care about;
            // kind and place are then changed. The place is counted in metres from that building.
            auto building = MakeRef<Building>(*map.Buildings.Buildings.front());
            building->Id = kind;
            building->E = nullptr;
            building->X += x;
            building->Z += z;
            map.Buildings.Add(building);
            return building;
        };
        constexpr int cell = 30;
        Arrange(*Ann,
                [&](Profile& profile)
                {
                    auto& map = profile.Map->Edit();
                    map.Location = ELocation::L5Kovcheg1;
                    // In cells from the capsule, the plant is at 0,0, the outpost at 1,0, the
                    // radar at 0,-1 and the harvester at 3,0. The first three lie next to one
                    // another, which gives each of them two neighbours, while the harvester has
                    // none.
                    put(map, EBuilding::TacticPlant, 6, 0);
                    put(map, EBuilding::TacticOutpost, cell, 0);
                    put(map, EBuilding::TacticRadar, 0, -cell);
                    put(map, EBuilding::TacticHarvester, 3 * cell, 0);
                });
        const auto enter = [&] // an older save is mended there
        { ASSERT_EQ(AskWith(*Ann, Code::GetTerra, GetTerraCommand{ProfileOf(*Ann).CurrentTerra}), Ok); };
        // The capsules were put straight into the map without a landing, so it is the entering
        // that has to work out their effects.
        enter();
        const auto effects = [&](EBuilding kind)
        {
            const auto building = MapOf(*Ann)->Buildings.GetBuildings(kind).at(0);
            return std::pair(building->GetSynergyAddition(), building->GetSynergyAlternative());
        };
        EXPECT_EQ(effects(EBuilding::TacticPlant), std::pair(2.0F, 0.0F));
        EXPECT_EQ(effects(EBuilding::TacticOutpost), std::pair(2.0F, 0.0F));
        EXPECT_EQ(effects(EBuilding::TacticHarvester), std::pair(0.0F, 0.0F));

        Set(ECurrency::DronYellow, 0);
        Pass(24 * 3600);
        const int before = Has(ECurrency::Drons);
        // Two neighbours at two drones a day make four. Drones from elsewhere may arrive as well,
        // so the check sets a lower bound and not an exact number.
        ASSERT_EQ(Command(*Ann, EServerCommand::TakeDron), Ok);
        EXPECT_GE(Has(ECurrency::Drons) - before, 4) << "two a day for each neighbour";

        // The emitter stands 4 metres beyond the harvester and the second one 4 metres before it.
        // The harvester has no neighbours, so its addition stays 0 while the alternative goes from
        // 0 to 1 and then to 2.
        Arrange(*Ann, [&](Profile& profile) { put(profile.Map->Edit(), EBuilding::EcoEmitter, 3 * cell + 4, 0); });
        enter();
        EXPECT_EQ(effects(EBuilding::TacticHarvester), std::pair(0.0F, 1.0F));
        Arrange(*Ann, [&](Profile& profile) { put(profile.Map->Edit(), EBuilding::EcoEmitterB, 3 * cell - 4, 0); });
        enter();
        EXPECT_EQ(effects(EBuilding::TacticHarvester), std::pair(0.0F, 2.0F));
    }

    TEST_F(BaseTest, APlayerHearsThatACapsuleHasTakenHisPoint)
    {
        Arrange(*Ann, [](Profile& profile) { profile.Map->EditHolding().Counters.AdditionCapsulesPoints = 1; });
        const auto harvester = Turret(12, 0), second = Turret(-12, 0);
        harvester->Id = second->Id = EBuilding::TacticHarvester;
        ASSERT_EQ(Act(harvester, EBuildingComand::Land), Ok);
        // The event is checked and not the stored holding, because the client shows the number
        // that it has been told. The single point is used up by this landing, so the second one
        // must fail.
        EXPECT_EQ(Ann->Event<PlayerCounters>(EventCode::Counters).AdditionCapsulesPoints, 0);
        EXPECT_NE(Act(second, EBuildingComand::Land), Ok);
    }

    TEST_F(BaseTest, ASlotThatComesWithACapsuleHasAllItsCharges)
    {
        constexpr int cell = 30;
        const auto radar = Turret(cell, 0), harvester = Turret(12, 0);
        radar->Id = EBuilding::TacticRadar;
        harvester->Id = EBuilding::TacticHarvester;
        Arrange(*Ann,
                [&](Profile& profile)
                {
                    profile.Map->EditHolding().Counters.AdditionCapsulesPoints = 1;
                    radar->Owner = profile.Player->_id;
                    // The radar goes into the map without a landing, so its slot has to be made
                    // when she enters. The harvester is landed afterwards, which covers the other
                    // way in which a slot can come.
                    profile.Map->EditBuildings().Add(MakeRef<Building>(*radar));
                });
        ASSERT_EQ(AskWith(*Ann, Code::GetTerra, GetTerraCommand{ProfileOf(*Ann).CurrentTerra}), Ok);
        ASSERT_EQ(Act(harvester, EBuildingComand::Land), Ok);
        const auto expectFull = [&](size_t count)
        {
            const auto slots = Holding()->Slots.Slots;
            ASSERT_EQ(slots.size(), count);
            // A slot that was made with empty counters would differ from its own maxima here.
            for (const auto& slot : slots)
                EXPECT_EQ(std::pair(slot->Delivery, slot->Melt), std::pair(slot->DeliveryMax, slot->MeltMax));
        };
        expectFull(3);
        Arrange(*Ann, // it is lost while she is away
                [&](Profile& profile)
                {
                    // Removed behind the server's back, so no request takes the slot away;
                    // entering must bring the number down from 3 to 2 and leave the others full.
                    auto& all = profile.Map->EditBuildings();
                    all.Remove(all.GetByCoordinates(*harvester));
                });
        ASSERT_EQ(AskWith(*Ann, Code::GetTerra, GetTerraCommand{ProfileOf(*Ann).CurrentTerra}), Ok);
        expectFull(2);
    }

    TEST_F(BaseTest, NobodyIsOnHisWayToAFullStock)
    {
        const int limit = Holding()->Drons.Limit;
        Set(Yellow, limit);
        Pass(Times::Day);
        // With a full stock the time of the next drone has to be moved on. If it stayed in the
        // past, the place that gets free below would be filled at once.
        EXPECT_TRUE(Until([&] { return Holding()->Drons.NextAdd > Times::Now; }));
        Set(Yellow, limit - 1);
        EXPECT_EQ(Command(*Ann, EServerCommand::TakeDron), Ok);
        EXPECT_EQ(Has(Yellow), limit - 1) << "the next one comes after 20 minutes";
    }

    TEST_F(BaseTest, ABuildingBuriesPlantsAndNothingElse)
    {
        const auto turret = Turret(6, 0);
        const auto beside = [&] { return turret->GetTerraPos() + TerraPos(1, 0, 0); };
        // Pushes the turret along until the spot one metre beside it belongs to the next cell of
        // the map. The plants to be buried then lie in two cells, and a search of the turret's own
        // cell would miss one.
        while (PositionExt::GetMapPos(beside()) == turret->GetMapPos()) // to the border
            ++turret->X;
        Set(turret->Type()->Currency, 100);
        TerraTrigger nugget, plant, neighbour;
        nugget.Type = ETerraTrigger::TerraGold;
        plant.Type = neighbour.Type = ETerraTrigger::Plant;
        // The nugget lies right under the turret, the first plant one metre from it in the same
        // direction as z, and the second across the border. Being closest doesn't get the nugget
        // buried, as its type decides.
        nugget.P = plant.P = turret->GetTerraPos();
        ++plant.P.z;
        neighbour.P = beside();
        for (const auto& trigger : {nugget, plant, neighbour})
            ASSERT_EQ(AskWith(*Ann, Code::TriggerAdd, trigger), Ok);
        ASSERT_EQ(Act(turret, EBuildingComand::Land), Ok);
        EXPECT_EQ(AskWith(*Ann, Code::TriggerTake, TakeTriggerCommand{ECollection::None, nugget.P}), Ok);
        for (const auto& buried : {plant, neighbour})
            EXPECT_NE(AskWith(*Ann, Code::TriggerTake, TakeTriggerCommand{ECollection::None, buried.P}), Ok);

        const auto carried = ValuesOf<ECollection>()[1]; // a citizen was on his way with it
        const int held = Has(carried);
        // The plant itself is gone, but a request that names what is being carried must still be
        // granted and add one.
        EXPECT_EQ(AskWith(*Ann, Code::TriggerTake, TakeTriggerCommand{carried, plant.P}), Ok);
        EXPECT_EQ(Has(carried), held + 1);
    }

    TEST_F(BaseTest, NanitesEndWithTheirTurret)
    {
        const auto left = [&]
        {
            std::vector<int> places; // east of the capsule
            const auto map = MapOf(*Ann);
            const auto home = map->Players.front()->StartPosition;
            // Looks at the capsule's own cell only and gives the distances in x, so a nanite
            // beside the turret at 6 is listed as 6.
            for (const auto& trigger : map->Map.GetTerra(PositionExt::GetMapPos(home))->Triggers)
                places.push_back(trigger->P.x - home.x);
            return places;
        };
        const auto settle = [&](std::initializer_list<int> places)
        {
            Arrange(*Ann,
                    [&](Profile& profile)
                    {
                        auto& map = profile.Map->Edit();
                        // A building that has just landed is still under construction, so all of
                        // them are set to finished before the next step.
                        for (const auto& building : map.Buildings.Buildings)
                            building->State = EBuildingState::Normal;
                        const auto home = map.Players.front()->StartPosition;
                        const auto cell = map.Map.GetTerra(PositionExt::GetMapPos(home));
                        // Clears what earlier rounds have left, so that the cell holds exactly the
                        // nanites named by the caller.
                        cell->Triggers.clear();
                        for (const int east : places)
                            cell->CreateTrigger(ETerraTrigger::Nanits, home + TerraPos(east, 0.0F, 0));
                    });
        };
        const auto turret = Turret(6, 0);
        Set(turret->Type()->Currency, 100);
        ASSERT_EQ(Act(Turret(-6, 0), EBuildingComand::Land), Ok);
        Arrange(*Ann,
                [](Profile& profile)
                {
                    profile.Player->Bonuses.Add(EBonus::ZRelocator, 1);
                    profile.Map->Edit().Location = ELocation::T0Start; // where all forms are open
                });
        // The turret is landed anew in each round, which works on a ruin as on an empty place.
        // AddForm stands last because a turret that gets a form goes on standing there.
        for (const auto end : {EBuildingComand::Destroy, EBuildingComand::DestroyToGold,
                               EBuildingComand::DestroyAndSave, EBuildingComand::AddForm})
        {
            ASSERT_EQ(Act(turret, EBuildingComand::Land), Ok);
            // One nanite lies at each of the two turrets. The one at 6 has to go with its turret,
            // and the one at -6 must stay because nothing has happened to the other.
            settle({-6, 6});
            ASSERT_EQ(Act(turret, end), Ok) << NameOf(end);
            EXPECT_THAT(left(), testing::ElementsAre(-6)) << NameOf(end);
        }

        settle({-6, 0, 3}); // the last two as they were once stored: on the capsule, and where nothing stands
        ASSERT_EQ(AskWith(*Ann, Code::GetTerra, GetTerraCommand{ProfileOf(*Ann).CurrentTerra}), Ok);
        EXPECT_THAT(left(), testing::ElementsAre(-6));
    }

    // Only the client sees the coins that killed flyers leave.
    TEST_F(BaseTest, ACoinOnTheGroundStrengthensForGoodWhatIsBuiltThere)
    {
        constexpr int more = 30, coinsOfAnHour = 20;

        const auto turret = Turret(6, 0);
        // The same buff is sent twice, and the server must store it once.
        turret->Buffs = {EBuff::BuildArmor, EBuff::BuildArmor};
        Set(turret->Type()->Currency, 1000);
        UnlockTurret(1);
        Arrange(*Ann,
                [](Profile& profile)
                {
                    auto& lines = profile.Map->EditHolding().Researches;
                    // Notes enough work on the first form for AddForm to be granted; the unlock
                    // above is the other half of what it needs.
                    lines.Researchs.emplace_back(lines.GetResearchLine(EBuilding::DTurret))->GetForm(0)->Count = 1000;
                });
        ASSERT_EQ(Act(turret, EBuildingComand::Land), Ok);
        EXPECT_EQ(Stored(turret)->Buffs, std::vector{EBuff::BuildArmor});
        ASSERT_EQ(Act(turret, EBuildingComand::AddForm), Ok);
        EXPECT_EQ(Stored(turret)->Form, 1);
        EXPECT_TRUE(Stored(turret)->HasBuff(EBuff::BuildArmor));

        // Begins at 1 for the landing above, which already had its coin. No time is passed in the
        // loop, so of the 30 further landings 19 are strengthened and 11 are not, which makes 20
        // in the hour.
        int strong = 1;
        for (int i = 0; i < more; ++i)
        {
            ASSERT_EQ(Act(Stored(turret), EBuildingComand::Destroy), Ok);
            ASSERT_EQ(Act(turret, EBuildingComand::Land), Ok);
            strong += Stored(turret)->HasBuff(EBuff::BuildArmor);
        }
        EXPECT_EQ(strong, coinsOfAnHour);
    }

    TEST_F(BaseTest, ConstructionAndUpgradeEndWhileThePlayerIsAwayAndRepairIsPaidFor)
    {
        const auto turret = Turret(6, 0);
        const auto comeBack = [this]
        {
            Pass(Times::Day);
            ASSERT_EQ(AskWith(*Ann, Code::GetTerra, GetTerraCommand{ProfileOf(*Ann).CurrentTerra}), Ok);
        };
        Set(turret->Type()->Currency, 100);
        ASSERT_EQ(Act(turret, EBuildingComand::Land), Ok);
        EXPECT_TRUE(Stored(turret)->IsBuild());
        // The server is restarted in the middle of the construction, so the unfinished turret has
        // to come back from the disk. The old connection went with it, which is why Ann is set
        // anew.
        Server.reset();
        Start();
        Ann = &Connect();
        ASSERT_EQ(Login(*Ann, "Ann", "password"), Ok);
        ASSERT_EQ(AskWith(*Ann, Code::GetTerra, GetTerraCommand{ProfileOf(*Ann).CurrentTerra}), Ok);
        ASSERT_TRUE(Stored(turret));
        // A day passes without requests, and entering the land must then show the construction as
        // ended.
        comeBack();
        EXPECT_FALSE(Stored(turret)->IsBuild());

        // Gold is noted before the upgrade. The second request is refused while the first is
        // running, so the price must be taken once.
        const int gold = Has(), price = Stored(turret)->GetUpgradeGoldCost();
        ASSERT_EQ(Act(Stored(turret), EBuildingComand::Upgrade), Ok);
        EXPECT_NE(Act(Stored(turret), EBuildingComand::Upgrade), Ok);
        EXPECT_EQ(Has(), gold - price);
        comeBack();
        EXPECT_EQ(Stored(turret)->Up, 1);

        const auto damaged = Stored(turret);
        damaged->HP = 0.2F;
        ASSERT_EQ(Act(damaged, EBuildingComand::HP), Ok);
        const auto fallen = MakeRef<Building>(*damaged); // the player may not know yet
        // Nothing stands six metres further on. Reports of damage or destruction there are
        // accepted, since a client may repeat them or be late, but a repair is refused because
        // there is nothing to pay for.
        fallen->X += 6;
        EXPECT_EQ(Act(fallen, EBuildingComand::HP), Ok);
        EXPECT_EQ(Act(fallen, EBuildingComand::Destroy), Ok) << "told again after a lost connection";
        EXPECT_NE(Act(fallen, EBuildingComand::Repair), Ok);
        // Gold and drones are added up because it doesn't matter here which of them the repair
        // takes, just that the sum gets smaller.
        const int worth = Has() + Has(turret->Type()->Currency);
        ASSERT_EQ(Act(damaged, EBuildingComand::Repair), Ok);
        EXPECT_TRUE(Stored(turret)->IsMaxHP());
        EXPECT_LT(Has() + Has(turret->Type()->Currency), worth);
    }

    TEST_F(BaseTest, ARepairCostsOnceWhatTheClientShows)
    {
        const auto turret = Turret(6, 0);
        Set(turret->Type()->Currency, 100);
        ASSERT_EQ(Act(turret, EBuildingComand::Land), Ok);
        // The client doesn't report small changes.
        for (const auto& [reported, shown] : {std::pair{0.5F, 0.46F}, {0.5F, 0.54F}, {0.96F, 1.0F}})
        {
            Arrange(*Ann,
                    [&](Profile& profile)
                    {
                        const auto stored = profile.Map->EditBuildings().GetByCoordinates(*turret);
                        stored->State = EBuildingState::Normal;
                        stored->HP = reported;
                    });
            const auto damaged = Stored(turret);
            damaged->HP = shown;
            const int gold = Has(), price = Construction::GetRepairCost(*damaged, ProfileOf(*Ann)).Ammount;
            // The second tap finds the turret whole. It is still answered with Ok, but the gold
            // spent must stay at one price and not become two.
            for (const char* tap : {"first", "second"})
            {
                EXPECT_EQ(Act(damaged, EBuildingComand::Repair), Ok) << tap;
                EXPECT_EQ(gold - Has(), price) << tap << " tap at " << shown;
                EXPECT_TRUE(Stored(turret)->IsMaxHP());
            }
        }
    }

    TEST_F(BaseTest, AnUpgradeDoesNotPutOffWhatIsNearlyBuilt)
    {
        constexpr int left = 600; // seconds

        const auto turret = Turret(6, 0);
        Set(turret->Type()->Currency, 100);
        ASSERT_EQ(Act(turret, EBuildingComand::Land), Ok);
        Arrange(*Ann,
                [&](Profile& profile)
                {
                    const auto rising = profile.Map->EditBuildings().GetByCoordinates(*turret);
                    rising->Up = 7;
                    // Chosen so that exactly 600 seconds of building remain, however long the
                    // whole construction takes.
                    rising->T = Times::Now + left - rising->GetBuildTime();
                    const auto research = profile.Map->EditHolding().Researches.GetResearch(turret->Id, 0);
                    research->Up = 7;
                    // The upgrade from 7 to 8 falls due after 300 seconds, while the turret is
                    // still rising.
                    research->LastUpgrade = Times::Now + left / 2;
                });
        const auto isBuilt = [&](int seconds)
        {
            // Each call moves the clock on, so the two calls below add up and their order matters.
            Pass(seconds);
            EXPECT_EQ(AskWith(*Ann, Code::GetTerra, GetTerraCommand{ProfileOf(*Ann).CurrentTerra}), Ok);
            EXPECT_EQ(Stored(turret)->Up, 8);
            return !Stored(turret)->IsBuild();
        };
        // After 400 seconds the upgrade is in and 200 seconds of building remain. The next call
        // passes 300 more, 700 in all, so the turret must be ready; it wouldn't be if the upgrade
        // had begun the construction anew or made it longer.
        EXPECT_FALSE(isBuilt(left * 2 / 3));
        EXPECT_TRUE(isBuilt(left / 2));
    }

    TEST_F(BaseTest, WhoMovesHisCapsuleToOtherLandKeepsTheFirst)
    {
        const auto first = PositionExt::GetMapPos(Holding()->StartPosition);
        MapPos second;
        Arrange(*Ann,
                [&](Profile& profile)
                {
                    // Makes a neighbouring piece of enemy land hers, so that the capsule has a
                    // second place to go to without taking any.
                    const auto next = profile.Map->Edit().Map.GetEnemyTerrasNearPlayer(profile.Id()).front();
                    next->Owner = profile.Id();
                    second = next->GetPosition();
                });
        const auto move = [&](const MapPos& to, int x)
        {
            // Places are counted from the middle of the cell, so 4 metres keeps the capsule within
            // it.
            const auto middle = PositionExt::GetCentrTerraPos(to);
            auto capsule = MakeRef<Building>();
            capsule->Id = ProfileOf(*Ann).CapsuleType;
            std::tie(capsule->X, capsule->Y, capsule->Z) = std::tuple(middle.x + x, middle.y, middle.z);
            EXPECT_EQ(Act(capsule, EBuildingComand::Land), Ok);
            const auto map = MapOf(*Ann);
            EXPECT_TRUE(Stored(capsule));
            return std::ranges::count_if(map->Buildings.Buildings, [](const auto& stands) { return stands->IsFlag(); });
        };
        // Read after the second land has become hers, so that a change in the counter can come
        // only from the moves.
        const int held = Holding()->Counters.Flags;
        EXPECT_EQ(move(first, 4), 0) << "the capsule holds it as before";
        // The capsule leaves the first land, and one flag has to stand there in its stead. That
        // flag keeps the land protected, but it isn't counted as a conquest.
        EXPECT_EQ(move(second, 0), 1);
        EXPECT_TRUE(MapOf(*Ann)->Buildings.IsTerraProtectedFromCapture(first));
        EXPECT_EQ(Holding()->Counters.Flags, held) << "no land was taken";
    }

    TEST_F(BaseTest, AnOrderTakesASlotAndIsFetchedOnceForCrystalsOrWhenDue)
    {
        OpenYellowLine();
        Set(ECurrency::Crystal, 0);
        const int gold = Has(), drones = Has(Yellow);
        const int price = Holding()->Drons.DronYellow().GetBuyPrice(Holding()->Counters.League);
        ASSERT_EQ(AskFor(Code::OrderDrons, ToNumber(Yellow), 5), Ok);
        EXPECT_NE(AskFor(Code::OrderDrons, ToNumber(Yellow), 5), Ok) << "the only slot is busy";
        EXPECT_EQ(Has(), gold - 5 * price);
        // Slot 0 has an order but she has no crystals to hurry it; -1 and 7 name no slot at all.
        // In none of these cases may drones arrive.
        for (const int slot : {0, -1, 7})
            EXPECT_NE(AskFor(Code::BuySpeedUp, slot), Ok) << slot;
        EXPECT_EQ(Has(Yellow), drones);

        // One of the six crystals is left afterwards, so hurrying this order costs five. The
        // second request finds the slot already emptied and must neither pay nor deliver again.
        Set(ECurrency::Crystal, 6);
        ASSERT_EQ(AskFor(Code::BuySpeedUp, 0), Ok);
        EXPECT_NE(AskFor(Code::BuySpeedUp, 0), Ok);
        EXPECT_EQ(Has(Yellow), drones + 5);
        EXPECT_EQ(Has(ECurrency::Crystal), 1);

        Pass(Times::Day);
        ASSERT_EQ(AskFor(Code::OrderDrons, ToNumber(Yellow), 3), Ok);
        Arrange(*Ann, [](Profile& profile) { profile.Player->Bonuses.AddNoMore(EBonus::UskorDelivery, 1); });
        Arrange(*Ann, [](Profile& profile) { profile.Player->Bonuses.Add(EBonus::UskorDeliveryRestore, 1); });
        const auto refill = [&]
        { return AskWith(*Ann, Code::UseBonus, UseBonusRequest{EBonus::UskorDeliveryRestore, 0}); };
        EXPECT_EQ(refill(), Ok);
        // She gets a new bonus first, so the refusal can't come from her having none: the slots
        // have all their charges already.
        Arrange(*Ann, [](Profile& profile) { profile.Player->Bonuses.Add(EBonus::UskorDeliveryRestore, 1); });
        EXPECT_NE(refill(), Ok) << "nothing is used up";

        const int bonuses = ProfileOf(*Ann).Bonuses.Count(EBonus::UskorDelivery);
        // The bonus ends the waiting, so fetching the order afterwards is free and the one crystal
        // is still there. Its second use is refused and must not take another bonus.
        ASSERT_EQ(AskWith(*Ann, Code::UseBonus, UseBonusRequest{EBonus::UskorDelivery, 0}), Ok);
        EXPECT_NE(AskWith(*Ann, Code::UseBonus, UseBonusRequest{EBonus::UskorDelivery, 0}), Ok);
        ASSERT_EQ(AskFor(Code::BuySpeedUp, 0), Ok);
        EXPECT_EQ(Has(ECurrency::Crystal), 1);
        EXPECT_EQ(ProfileOf(*Ann).Bonuses.Count(EBonus::UskorDelivery), bonuses - 1);
    }

    TEST_F(BaseTest, BlueprintsCompleteAFormAlsoOfWhatHasNeverStoodHere)
    {
        // Two are given and three uses are tried, of which one succeeds. The count of 1 at the end
        // shows that the refused ones took nothing.
        Arrange(*Ann, [](Profile& profile) { profile.Player->Bonuses.AddNoMore(EBonus::UskorXpBuilding, 2); });
        const auto use = [&](EBuilding kind)
        { return AskWith(*Ann, Code::UseBonus, UseBonusRequest{EBonus::UskorXpBuilding, ToNumber(kind)}); };
        // No turret has been built, so there is no research line yet and the bonus has to create
        // one.
        ASSERT_TRUE(Holding()->Researches.Researchs.empty());
        UnlockTurret(0);
        EXPECT_NE(use(EBuilding::DTurret), Ok) << "it would stay locked";
        UnlockTurret(1);
        EXPECT_EQ(use(EBuilding::DTurret), Ok);
        EXPECT_EQ(Holding()->Researches.GetResearchLine(EBuilding::DTurret)->GetOpenForm(), 1);
        EXPECT_NE(use(EBuilding::Landing), Ok) << "it has no forms";
        EXPECT_EQ(ProfileOf(*Ann).Bonuses.Count(EBonus::UskorXpBuilding), 1);
    }

    TEST_F(BaseTest, WhoFightsWithoutALineMakesWayForWhoStandsInOne)
    {
        const auto inBattle = [&](EMob kind) { return Holding()->Allies.GetAlly(kind)->InBattle; };
        const auto send = [&](EMob kind, int count) { return AskFor(Code::ChangeAllyCount, ToNumber(kind), count); };
        int places = 0;
        Arrange(*Ann,
                [&](Profile& profile)
                {
                    auto& holding = profile.Map->EditHolding();
                    // The number of places isn't fixed in the test, so the requests below are all
                    // worked out from it.
                    places = holding.GetFreeAllyBattlePlaces(*profile.Player, profile.Map->Read().GetLocation());
                    holding.Allies.Allies.clear();
                    holding.Allies.AddNewAlly(EMob::AllyPrisoner, 0, PlayerAllies::NotInSlot)->InStack = places + 1;
                    holding.Allies.AddNewAlly(EMob::AllyDroidX1, 0, 0)->InStack = places + 1;
                });
        ASSERT_GT(places, 0);
        // Prisoners take all the places. One more of them is refused, and so are more droids than
        // there are places, because even sending every prisoner away wouldn't make room.
        EXPECT_EQ(send(EMob::AllyPrisoner, places), Ok);
        EXPECT_NE(send(EMob::AllyPrisoner, 1), Ok);
        EXPECT_NE(send(EMob::AllyDroidX1, places + 1), Ok);
        EXPECT_EQ(inBattle(EMob::AllyPrisoner), places);
        // This droid finds no free place, so one prisoner has to leave: places - 1 remain in
        // battle.
        EXPECT_EQ(send(EMob::AllyDroidX1, 1), Ok);
        EXPECT_EQ(inBattle(EMob::AllyDroidX1), 1);
        EXPECT_EQ(inBattle(EMob::AllyPrisoner), places - 1);

        Arrange(*Ann,
                [&](Profile& profile)
                {
                    auto& allies = profile.Map->EditHolding().Allies;
                    allies.GetAlly(EMob::AllyPrisoner)->Slot = 0;
                    allies.GetAlly(EMob::AllyDroidX1)->Slot = allies.Lines;
                });
        EXPECT_EQ(send(EMob::AllyPrisoner, 1), Ok);
        EXPECT_EQ(inBattle(EMob::AllyDroidX1), 0) << "his line has closed";
    }

    TEST_F(BaseTest, ARadarAndABrokenStoreGiveWhatTheyHoldOnce)
    {
        const auto radar = Turret(8, 0), store = Turret(-8, 0);
        radar->Id = EBuilding::TacticRadar;
        store->Id = EBuilding::ZStorage;
        // The radar's energy is handed out as gold one for one: 300 here is 300 more gold below.
        radar->SetEnergy(300);
        Arrange(*Ann,
                [&](Profile& profile)
                {
                    for (const auto& building : {radar, store})
                    {
                        building->Owner = profile.Player->_id;
                        building->HP = Building::MaxHP;
                        profile.Map->EditBuildings().Buildings.push_back(MakeRef<Building>(*building));
                    }
                });
        const int gold = Has();
        ASSERT_EQ(Act(radar, EBuildingComand::TakeGold), Ok);
        EXPECT_EQ(Has(), gold + 300);
        // A whole store gives nothing. At 0.01 it is as good as broken and brings 1000, which with
        // the 300 of the radar makes 1300. It is removed in the same step, so it can't be emptied
        // twice.
        EXPECT_NE(Act(store, EBuildingComand::TakeGold), Ok) << "it is whole";
        Arrange(*Ann, [&](Profile& profile) { profile.Map->EditBuildings().GetByCoordinates(*store)->HP = 0.01F; });
        ASSERT_EQ(Act(store, EBuildingComand::TakeGold), Ok);
        EXPECT_EQ(Has(), gold + 1300);
        EXPECT_FALSE(Stored(store));
    }

    TEST_F(BaseTest, ElementsComeOutOfASlotOnceAndAreNotLostOnTheWay)
    {
        const std::string iron = "MetallRed";
        const auto held = [&] { return InventoryOf(*Ann).GetElementForce(iron)->Quantity; };
        const auto order = [&](int count)
        { return Ask(*Ann, Code::OrderElement, {{ToNumber(Key::ElementId), iron}, {ToNumber(Key::Quantity), count}}); };
        const int before = held(), gold = Has(), price = BaseElementTypes::Type(iron)->Price;
        ASSERT_EQ(order(7), Ok);
        EXPECT_NE(order(7), Ok) << "the only slot is busy";
        // The order is paid for when it is placed, while the elements are credited when they are
        // fetched from the slot.
        EXPECT_EQ(Has(), gold - 7 * price);
        EXPECT_EQ(held(), before);
        Pass(Times::Day);
        // The same request that hurries an order also fetches one that is due. The second one
        // finds the slot empty and must be refused, or seven elements would arrive twice.
        ASSERT_EQ(AskFor(Code::BuySpeedUp, 0), Ok);
        EXPECT_NE(AskFor(Code::BuySpeedUp, 0), Ok);
        EXPECT_EQ(held(), before + 7);
    }

    TEST_F(BaseTest, WhoHasNotEnteredHisLandYetGetsElementsAtOnce)
    {
        const std::string iron = "MetallRed";
        const auto held = [&] { return InventoryOf(*Ann).GetElementForce(iron)->Quantity; };
        const int before = held();
        // She logs in again but doesn't ask for her map, so the server knows the player without a
        // land that she has entered.
        Reconnect(*Ann);
        ASSERT_EQ(Login(*Ann, "Ann", "password"), Ok);
        AskWith(*Ann, Code::UseBonus, UseBonusRequest{EBonus::UskorDeliveryRestore, 0}); // something for the land
        // Without an entered land there is no slot for the order to wait in, so the elements must
        // be credited straight away.
        ASSERT_EQ(Ask(*Ann, Code::OrderElement, {{ToNumber(Key::ElementId), iron}, {ToNumber(Key::Quantity), 3}}), Ok);
        EXPECT_EQ(held(), before + 3);
    }

    TEST_F(BaseTest, NothingIsSoldOrClaimedThatThePlayerHasNot)
    {
        Set(Yellow, 2);
        Set(ECollection::T1Ether, 2);
        const int gold = Has();
        // The smallest int has no positive counterpart, so a check that simply turned the sign
        // round would overflow.
        constexpr int least = std::numeric_limits<int>::min();
        // A negative count sells, so -3 asks to sell one drone more than the 2 she has. The other
        // rows ask for droids, citizens and loyalists that she has no claim to.
        const struct
        {
            Code What;
            int Id, Count;
        } refused[]{{Code::OrderDrons, ToNumber(Yellow), -3},
                    {Code::OrderDrons, ToNumber(Yellow), least},
                    {Code::OrderDrons, ToNumber(ECurrency::Gold), -1},
                    {Code::OrderAlly, ToNumber(EMob::AllyDroidX1), -900},
                    {Code::ChangeAllyCount, ToNumber(EMob::AllyDroidX1), 900},
                    {Code::AddCitizens, 5, 0},
                    {Code::AddLoyalists, 5, 0}};
        for (const auto& [what, id, count] : refused)
            EXPECT_NE(AskFor(what, id, count), Ok) << NameOf(what) << " " << count;
        for (const int count : {1, -3, least})
            for (const auto what : {Code::OrderCollection, Code::ChangeCollection})
                EXPECT_NE(AskWith(*Ann, what, PlayerCollection{ECollection::T1Ether, count}), Ok) << count;
        EXPECT_EQ(Has(), gold);

        // Sells both pieces that she has, the most that can be granted.
        ASSERT_EQ(AskWith(*Ann, Code::OrderCollection, PlayerCollection{ECollection::T1Ether, -2}), Ok);
        EXPECT_EQ(Has(ECollection::T1Ether), 0);
        // Each piece brings a third of its price, rounded down before it is multiplied. At a price
        // of 101 that would be 33 each and 66 together, where dividing last would give 67.
        EXPECT_EQ(Has(), gold + PlayerCollectionTypes::Type(ECollection::T1Ether).GoldCost / 3 * 2);
    }

    TEST_F(BaseTest, MeltingTakesItsNeedsAndASlot)
    {
        constexpr auto made = ECollection::T2Altheorum;
        const auto needs = PlayerCollectionTypes::Type(made).Needs();
        // Enough for two pieces: three must be refused, and making two must bring the first need
        // down to exactly 0.
        for (const auto& need : needs)
            Set(need.Id, need.Count * 2);
        EXPECT_NE(Melt(EMeltType::Collection, ToNumber(ECollection::T1Ether), 1), Ok) << "made of nothing";
        EXPECT_NE(Melt(EMeltType::Collection, ToNumber(made), 3), Ok);
        ASSERT_EQ(Melt(EMeltType::Collection, ToNumber(made), 2), Ok);
        EXPECT_EQ(Has(needs.front().Id), 0);
        Pass(Times::Day);
        ASSERT_EQ(AskFor(Code::BuySpeedUp, 0), Ok);
        EXPECT_EQ(Has(made), 2);

        Set(ECollection::T2ArmoGel, 100);
        EXPECT_NE(Melt(EMeltType::Dron, ToNumber(Yellow), 1), Ok) << "the first form";
        Arrange(*Ann, [](Profile& profile) { profile.Map->EditHolding().Drons.DronYellow().Form = 1; });
        // Ten would take 50 of the 100 gel, so it isn't the gel that is lacking; nine is the most
        // that is accepted. Nine at 5 each take 45, which leaves 55.
        EXPECT_NE(Melt(EMeltType::Dron, ToNumber(Yellow), 10), Ok);
        ASSERT_EQ(Melt(EMeltType::Dron, ToNumber(Yellow), 9), Ok);
        EXPECT_EQ(Holding()->Drons.DronYellow().Melt, 9);
        EXPECT_EQ(Has(ECollection::T2ArmoGel), 55);
        const auto isBusy = [&] { return Holding()->Slots.Slots.at(0)->HasOrder(); };
        EXPECT_TRUE(isBusy());
        Pass(Times::Hour);
        // The melted drones are credited when the order is given, so the slot has to become free
        // by itself without a request that fetches anything.
        EXPECT_TRUE(Until([&] { return !isBusy(); })) << "there is nothing to fetch";
    }

    TEST_F(BaseTest, OneResearchRunsAtATimeAndTheEchoOfItsEndBuysNothing)
    {
        const auto research = [this](EResearchBlock kind) { return AskFor(Code::ResearchBlock, ToNumber(kind)); };
        const auto before = Holding()->Allies.Block;
        // What she must have left once the research has been paid for. It is checked right after
        // the start and again after the echo, so a second payment would show.
        const int gold = Has() - before.GetStartCost();
        Set(ECurrency::Crystal, 0);
        ASSERT_EQ(research(EResearchBlock::Ally), Ok);
        EXPECT_NE(research(EResearchBlock::Dron), Ok);
        // While a research runs, asking for the same one again means hurrying it, which takes
        // crystals.
        EXPECT_NE(research(EResearchBlock::Ally), Ok) << "no crystals";
        EXPECT_EQ(Has(), gold);

        Pass(before.GetResearchTime() + 1);
        // Both requests come after the end and are answered with Ok, but the level may go up by
        // one only and no new research may begin.
        ASSERT_EQ(research(EResearchBlock::Ally), Ok);
        ASSERT_EQ(research(EResearchBlock::Ally), Ok);
        EXPECT_EQ(Holding()->Allies.Block.Lvl, before.Lvl + 1);
        EXPECT_FALSE(Holding()->Allies.Block.IsInProcess());
        EXPECT_EQ(Has(), gold);

        ASSERT_EQ(research(EResearchBlock::Dron), Ok);
        Pass(Times::Day);
        EXPECT_TRUE(Until([&] { return Holding()->Drons.Block.Lvl == 1; })) << "it counts though nobody looks at it";
    }

    // What her client has asked for at the end of a research may have waited for the line.
    TEST_F(BaseTest, AnEchoThatWasHeldUpBuysNothingEither)
    {
        constexpr int away = 30;
        // The using declaration makes the method accessible, and a pointer taken through this
        // struct is still one to a member of GameServer. It can therefore be called on the real
        // server, which is no Opened.
        struct Opened : GameServer
        {
            using GameServer::OnReturned;
        };
        const auto research = [this] { return AskFor(Code::ResearchBlock, ToNumber(EResearchBlock::Ally)); };
        const auto peer = Server->In().Online.at(ProfileOf(*Ann)._id);
        for (const bool wasAway : {true, false})
        {
            ASSERT_EQ(research(), Ok);
            const int gold = Has();
            Pass(Holding()->Allies.Block.GetResearchTime() + 1);
            // The research has to be ended by the server itself here, so that the request below
            // comes late.
            ASSERT_TRUE(Until([&] { return !Holding()->Allies.Block.IsInProcess(); }));
            Pass(away);
            (Server.get()->*&Opened::OnReturned)(peer, wasAway ? away : 1);
            // If she was away for 30 seconds, the request is an echo and costs nothing. If it was
            // just 1, she had time to see the end, so the next level begins and is paid for.
            ASSERT_EQ(research(), Ok);
            EXPECT_EQ(Has() == gold, wasAway) << "who was there asks for the next one";
        }
    }

    // Her world went on without a connection, and she does not ask for the map again.
    TEST_F(BaseTest, WhoWasCutOffHearsWhatHasEndedMeanwhile)
    {
        const auto turret = Turret(6, 0);
        Set(turret->Type()->Currency, 100);
        ASSERT_EQ(Act(turret, EBuildingComand::Land), Ok);
        const auto rising = Stored(turret);
        // A report on the rising turret must not end its construction.
        ASSERT_EQ(Act(rising, EBuildingComand::HP), Ok);
        EXPECT_TRUE(Stored(turret)->IsBuild());
        Pass(Times::Day);
        ASSERT_TRUE(Until([&] { return !Stored(turret)->IsBuild(); }));

        Ann = &Connect();
        ASSERT_EQ(Login(*Ann, "Ann", "password"), Ok);
        // She sends this instead of GetTerra, so its reply has to bring the map, and events have
        // to bring the slots and the research line that changed meanwhile.
        ASSERT_EQ(Command(*Ann, EServerCommand::GameStart), Ok);
        EXPECT_FALSE(Replied<Ref<BaseTerra>>()->Buildings.GetByCoordinates(*turret)->IsBuild());
        EXPECT_FALSE(Ann->Event<PlayerSlots>(EventCode::Slots).Slots.empty());
        EXPECT_EQ(Ann->Event<ResearchLine>(EventCode::ResearchLine).Id, turret->Id);
        // Her own copy still shows the turret rising. The server answers a report about such a
        // turret by telling her that it is finished.
        ASSERT_EQ(Act(rising, EBuildingComand::HP), Ok);
        EXPECT_EQ(Ann->Event<BuildingComand>(EventCode::Building).Action, EBuildingComand::BuildFinish);
    }

    // Her open panel asks for the end of the research as soon as she is back, before she can have heard of it.
    TEST_F(BaseTest, AResearchThatEndedWhileSheWasCutOffDoesNotBeginTheNextOne)
    {
        const auto research = [this] { return AskFor(Code::ResearchBlock, ToNumber(EResearchBlock::Building)); };
        ASSERT_EQ(research(), Ok);
        Pass(Times::Day);
        ASSERT_TRUE(Until([&] { return !Holding()->Researches.Block.IsInProcess(); }));
        const int gold = Has();

        // The research ended well before she returns, so a rule that looks only at the time since
        // its end would take her request for a new one.
        Pass(Times::Minute);
        Ann = &Connect();
        ASSERT_EQ(Login(*Ann, "Ann", "password"), Ok);
        // Sent before GameStart, and again after it below: both times she can't have reacted to
        // the news yet, so no gold may go.
        ASSERT_EQ(research(), Ok);
        ASSERT_EQ(Command(*Ann, EServerCommand::GameStart), Ok);
        EXPECT_EQ(Ann->Event<ResearchBlock>(EventCode::ResearchBlock).Lvl, 1);
        ASSERT_EQ(research(), Ok);
        EXPECT_EQ(Has(), gold);
        // A minute after her return the same request is a real wish for the next level, and is
        // paid for.
        Pass(Times::Minute);
        ASSERT_EQ(research(), Ok);
        EXPECT_LT(Has(), gold);
    }

    TEST_F(BaseTest, ABonusPlateLiesUnderWhatIsBuiltThere)
    {
        // Two are given: the first is laid, and the refused attempt on the same place must leave
        // the other in stock.
        Arrange(*Ann, [](Profile& profile) { profile.Player->Bonuses.Add(EBonus::ZPlate, 2); });
        const auto plate = Turret(6, 0);
        plate->Id = EBuilding::ZPlate;
        ASSERT_EQ(Act(plate, EBuildingComand::Land), Ok);
        EXPECT_NE(Act(plate, EBuildingComand::Land), Ok) << "one lies there";
        EXPECT_EQ(ProfileOf(*Ann).Bonuses.Count(EBonus::ZPlate), 1);
        Set(Turret(6, 0)->Type()->Currency, 100);
        EXPECT_EQ(Act(Turret(6, 0), EBuildingComand::Land), Ok);

        // Twelve metres from the capsule now, since it already stood at 6.
        plate->X += 6; // an older save has them among the buildings
        plate->Owner = ProfileOf(*Ann)._id;
        Arrange(*Ann, [&](Profile& profile) { profile.Map->EditBuildings().Add(plate); });
        ASSERT_EQ(AskWith(*Ann, Code::GetTerra, GetTerraCommand{ProfileOf(*Ann).CurrentTerra}), Ok);
        // Works only if entering has moved the old plate from the buildings to the walls; left
        // where it was, it would block the place. Together with the first plate that makes two.
        EXPECT_EQ(Act(Turret(12, 0), EBuildingComand::Land), Ok);
        EXPECT_EQ(MapOf(*Ann)->Buildings.Walls.size(), 2U);
    }

    // The land asks for its old buildings each time that it is loaded.
    TEST_F(BaseTest, AnOldMineDoesNotComeBackOverWhatHasBeenBuiltThere)
    {
        const auto mine = Turret(6, 0);
        mine->Id = EBuilding::TerraMiner;
        Set(Turret(0, 0)->Type()->Currency, 100);
        // The turret is two metres from where the mine is to stand, which is too close for both.
        ASSERT_EQ(Act(Turret(8, 0), EBuildingComand::Land), Ok);
        EXPECT_NE(Act(mine, EBuildingComand::Land), Ok);
        // From 6 to -14, clear of the turret and the capsule, so it was the place and not the kind
        // of building that was refused above.
        mine->X -= 20;
        EXPECT_EQ(Act(mine, EBuildingComand::Land), Ok);
    }

    TEST_F(BaseTest, AChestTakesAKeyOnceAndLoyaltyFollowsAGift)
    {
        const auto open = [this](int metres)
        { return Ask(*Ann, Code::OpenBox, {{ToNumber(Key::Id), PlaceOfChest(*Ann, metres)}}); };
        // Two keys for four attempts: the same chest twice, a second chest, and a third when no
        // key is left. The refused second attempt must not take a key, or the chest at 4 would
        // stay shut.
        Set(ECurrency::Keys, 2);
        ASSERT_EQ(open(1), Ok);
        EXPECT_NE(open(1), Ok);
        ASSERT_EQ(open(4), Ok);
        EXPECT_NE(open(7), Ok);
        EXPECT_EQ(MapOf(*Ann)->Map.OpenBoxes.size(), 2U);
        Arrange(*Ann,
                [](Profile& profile)
                {
                    auto& map = profile.Map->EditCells().Map;
                    // An entry of the map can be null, and opening a chest has to cope with that.
                    map.Maps[0][0] = nullptr; // it still shakes before her
                });
        Set(ECurrency::Keys, 1);
        EXPECT_EQ(Ask(*Ann, Code::OpenBox, {{ToNumber(Key::Id), std::string("2,4,-2")}}), Ok);

        // There are citizens who could become loyal, so the refusal below comes from the missing
        // gift.
        Arrange(*Ann, [](Profile& profile) { profile.Map->EditHolding().Counters.Citizens = 3; });
        const int loyal = Holding()->Counters.Loyalists;
        EXPECT_NE(Command(*Ann, EServerCommand::Loyalist), Ok);
        Set(ECollection::T1Ether, 1);
        // The only piece of ether is given away here, so the same gift fails the second time. What
        // was given then lets one citizen become loyal.
        ASSERT_EQ(AskFor(Code::Petrol, ToNumber(ECollection::T1Ether)), Ok);
        EXPECT_NE(AskFor(Code::Petrol, ToNumber(ECollection::T1Ether)), Ok);
        ASSERT_EQ(Command(*Ann, EServerCommand::Loyalist), Ok);
        EXPECT_EQ(Holding()->Counters.Loyalists, loyal + 1);
    }

    TEST_F(BaseTest, WhatAChestBringsIsWorthAFewHundredGoldWhateverItsPriceIsIn)
    {
        constexpr int finds = 500, worth = 300;

        // What a chest holds varies, so many are drawn.
        for (int i = 0; i < finds; ++i)
        {
            const auto found = FindInChest();
            const auto& type = BonusData::Type(found.GetBonus());
            // A single piece may be worth more. From two on, the count times the price, turned
            // into gold, has to stay within 300.
            if (found.Count > 1)
                EXPECT_LE(found.Count * type.Summ * MainConstants::GetGoldCost(type.Currency), worth)
                    << NameOf(type.Bonus) << " " << found.Count;
        }
    }

    // Her client names one place after the other.
    TEST_F(BaseTest, NobodyFindsAChestAtEveryStep)
    {
        constexpr int keys = 200, onALand = 40, anHour = 3600;

        const auto start = Holding()->StartPosition;
        const auto open = [&](int height)
        {
            // Just the height changes, so each number names a different place above the same spot
            // of the same land.
            const auto place = std::to_string(start.x) + "," + std::to_string(height) + "," + std::to_string(start.z);
            return Ask(*Ann, Code::OpenBox, {{ToNumber(Key::Id), place}});
        };
        Set(ECurrency::Keys, keys);
        int opened = 0;
        // Stops at the first refusal. There are 200 keys, and fewer than 100 chests may open, so
        // the refusal can't come from a lack of keys.
        while (opened < keys && open(opened) == Ok)
            ++opened;
        EXPECT_GE(opened, onALand);
        EXPECT_LT(opened, keys / 2);
        const int left = Has(ECurrency::Keys);
        // The place that was refused is asked for again: it must cost no key now, and after an
        // hour the very same one must open.
        EXPECT_NE(open(opened), Ok);
        EXPECT_EQ(Has(ECurrency::Keys), left);
        Pass(anHour);
        EXPECT_EQ(open(opened), Ok);
    }
}
