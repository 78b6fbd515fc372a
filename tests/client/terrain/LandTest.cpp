// A small map in a bare scene: its edges, its borders, and the changes that are stored for it.

#include <gtest/gtest.h>

#include "client/ClientFixture.h"
#include "client/base/chests/BoxController.h"
#include "client/battle/buildings/DisableTriggersInRadiusController.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/map/EdgePieces.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "client/terrain/navigation/LocalNavMeshBuilder.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/terra/TerraTag.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/looks/Materials.h"
#include "common/player/PlayerOptions.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/ChangedTerraNode.h"
#include "common/terra/TerraChanges.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/generation/MapTerraInfoForGeneration.h"
#include "platform/objects/Clone.h"
#include "platform/physics/Collider.h"
#include "platform/scenes/Templates.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        // The model of every cell that MapOf makes, so that cells differ only in place and owner.
        constexpr auto Plain = "0-0-0-0_C4";

        class LandTest : public ClientFixture
        {
        protected:
            // A row of the plan is a row of cells: '#' is the player's, '.' nobody's, ' ' open air.
            static BaseMap MapOf(const std::vector<std::string>& plan)
            {
                // The first row gives the width, so the plan needs at least one row and no row may
                // be longer than the first. Shorter lines are filled up with spaces.
                BaseMap map(static_cast<int>(plan[0].size()), static_cast<int>(plan.size()));
                for (size_t y = 0; y < plan.size(); ++y)
                    for (size_t x = 0; x < plan[y].size(); ++x)
                        if (plan[y][x] != ' ')
                        {
                            // The map is indexed by column first, the plan by row first. Any sign
                            // but '#' and a space makes a cell of nobody's, also the 'x' that one
                            // test uses for cells that fall later.
                            auto& cell = *(map.Maps[x][y] = MakeRef<TerrainDataDescription>(Plain));
                            cell.X = static_cast<int>(x);
                            cell.Y = static_cast<int>(y);
                            cell.ITC = plan[y][x] == '#';
                            cell.Owner = cell.ITC ? "me" : "";
                        }
                return map;
            }

            // The terra shares the cell with the map, so a test can change the cell afterwards and
            // load the terra again. It is not moved to the cell's place; a test that measures
            // distances has to do that itself.
            static TerraDataBehaviour& Place(const Ref<TerrainDataDescription>& cell)
            {
                auto& terra = *Clone(Templates::Find("Prefabs/Scene/Terra")->GetComponent<TerraDataBehaviour>());
                terra.Data = cell;
                return terra;
            }

            // Makes the same columns as the map, with nullptr for open air, so that a cell and its
            // terra have the same indices. The static model and instance are left to the tests
            // that need them.
            GlobalMapGenerator2& Lay(const BaseMap& map)
            {
                auto& land = Object::Create().AddComponent<GlobalMapGenerator2>();
                for (const auto& column : map.Maps)
                    for (auto& terras = land.Maps.emplace_back(); const auto& cell : column)
                        terras.emplace_back(cell ? &Place(cell) : nullptr);
                return land;
            }

            // How many sides of terras face the open, and how many of those no piece covers.
            static std::pair<int, int> CountSides(const BaseMap& map, const Object& pieces)
            {
                int open = 0, bare = 0;
                const auto shown = pieces.GetComponentsBelow<MeshRenderer>();
                map.ForAllTerras(
                    [&](const TerrainDataDescription& cell)
                    {
                        for (const auto& [x, y] : {std::pair{0, -1}, {1, 0}, {0, 1}, {-1, 0}})
                        {
                            // A neighbour covers this side. Beyond the edge of the map there is
                            // none either, so the outer sides count as open.
                            if (map.GetTerraOrNull(cell.X + x, cell.Y + y))
                                continue;
                            // The sample lies outside the cell, 15.5 from its centre on the way to
                            // the neighbour's.
                            const auto outside = Vector3::MoveTowards(
                                ClientPositionExt::GetCentrPos(cell.GetPosition()),
                                ClientPositionExt::GetCentrPos(MapPos(cell.X + x, cell.Y + y)), 15.5F);
                            ++open;
                            // The piece's own middle height is used for the sample, so only its
                            // extent along X and Z decides whether it covers the side.
                            bare += std::ranges::none_of(
                                shown, [&](const auto* piece)
                                { return piece->Box().Contains({outside.X, piece->Box().Center.Y, outside.Z}); });
                        }
                    });
                return {open, bare};
            }
        };
    }

    TEST_F(LandTest, EveryOpenSideIsCoveredAlsoAfterATerraHasFallen)
    {
        auto map = MapOf({"... ", "....", "... "});
        auto& pieces = Object::Create();
        EdgePieces edges(map, pieces);
        // Ten cells have 40 sides, and 13 pairs of neighbours hide 26 of them, which leaves 14.
        EXPECT_EQ(CountSides(map, pieces), std::pair(14, 0));

        map.Maps[1][1] = nullptr;
        // The fallen terra had neighbours on all four sides, so four more sides are open and still
        // bare. That they are counted as bare also proves that CountSides notices a missing piece.
        ASSERT_EQ(CountSides(map, pieces), std::pair(18, 4));
        // The cell has to be out of the map before this call, which is told only the place where
        // the gap is.
        edges.Open(map, {1, 1});
        FrameLoop::Current().RunFrame();
        EXPECT_EQ(CountSides(map, pieces), std::pair(18, 0));
    }

    TEST_F(LandTest, EachCornerHasItsPieceAlsoAfterATerraHasFallen)
    {
        struct Case
        {
            std::vector<std::string> Plan; // 'x' falls later
            int Plugs, Ends, Joints;       // of sides, at a terra's own corner, between two that lie side by side
        };
        // In the fourth plan three terras remain in an L. They have 12 sides, of which 4 are
        // hidden, so 8 plugs. Five corners stand out and get an end each, two points lie on a
        // straight edge between neighbours and get a joint, and the inner corner of the L gets
        // nothing.
        for (const auto& [plan, plugs, ends, joints] : {Case{{"."}, 4, 4, 0},
                                                        {{".."}, 6, 4, 2},
                                                        {{". ", " ."}, 8, 6, 0}, // they touch at a point
                                                        {{"..", ".x"}, 8, 5, 2},
                                                        {{"...", ".x.", "..."}, 16, 4, 8},
                                                        {{".x."}, 8, 8, 0}})
        {
            SCOPED_TRACE(plan[0]);
            auto map = MapOf(plan);
            auto& pieces = Object::Create();
            EdgePieces edges(map, pieces);
            for (auto& column : map.Maps)
                for (auto& cell : column)
                    if (cell && plan[static_cast<size_t>(cell->Y)][static_cast<size_t>(cell->X)] == 'x')
                        edges.Open(map, std::exchange(cell, nullptr)->GetPosition());
            FrameLoop::Current().RunFrame();
            const auto count = [&](std::string_view kind)
            {
                // Names are compared by their beginning, so variants of a piece with different
                // endings count as one kind.
                return std::ranges::count_if(pieces.Children(),
                                             [&](const auto& piece) { return piece->Name.starts_with(kind); });
            };
            EXPECT_EQ(count("hollow_plug"), plugs);
            EXPECT_EQ(count("angle_plug_180"), ends);
            EXPECT_EQ(count("angle_plug_90"), joints);
            // Each corner piece, whether end or joint, comes with one of these.
            EXPECT_EQ(count("ang_level_"), ends + joints);
        }
    }

    TEST_F(LandTest, ABorderRunsAroundTheLandOfOneOwnerAndFollowsALoss)
    {
        PlayerOptions::I().TerraBorders = true;
        Object::Create().AddComponent<Materials>();
        const auto map = MapOf({"##.", "#..", "..."});
        auto& land = Lay(map);
        const auto piecesOf = [&](int x, int y)
        {
            std::vector<std::string> names;
            // The root itself and pieces that are switched off are left out, so a piece may be
            // hidden instead of destroyed when a border goes.
            for (const auto* piece : land.GetTerraByCooOrNull(x, y)->BordersRoot->GetComponentsBelow<Transform>())
                if (piece->IsActive() && piece->Name() != "Borders")
                    names.push_back(piece->Name());
            return names;
        };
        using testing::UnorderedElementsAre;

        land.RefreshBordres();
        // The neighbours to the right and below have the same owner, so there is no border on
        // those sides. The cell diagonally between them is nobody's, and that corner needs the
        // outer piece. An inner piece stands where two borders of the same cell meet.
        EXPECT_THAT(piecesOf(0, 0), UnorderedElementsAre("Left", "Top", "InnerLeftTop", "OuterRightBottom"));
        EXPECT_THAT(piecesOf(1, 0),
                    UnorderedElementsAre("Top", "Right", "Bottom", "InnerRightTop", "InnerRightBottom"));
        EXPECT_THAT(piecesOf(1, 1), testing::IsEmpty());

        // The map is const, but its cells are shared with the terras, so the land sees the loss at
        // the next refresh.
        map.Maps[1][0]->Owner.clear();
        map.Maps[1][0]->ITC = false;
        land.RefreshBordres();
        // The right side is now a border and meets the top one in a second inner corner. The outer
        // corner goes, since the cell to the right is no longer the owner's.
        EXPECT_THAT(piecesOf(0, 0), UnorderedElementsAre("Left", "Top", "Right", "InnerLeftTop", "InnerRightTop"));
        EXPECT_THAT(piecesOf(1, 0), testing::IsEmpty());
    }

    TEST_F(LandTest, WhatLivesOnACellFollowsItsNewestRecords)
    {
        const auto map = MapOf({"#"});
        auto& land = Lay(map);
        GlobalMapGenerator2::_isTest = false; // it is more than models
        GlobalMapGenerator2::Model = MakeRef<BaseTerra>();
        GlobalMapGenerator2::Model->Map = map;
        const TerraPos bed(3, 0, 3), ruin(-3, 0, -3);
        auto& plant = Object::Create().AddComponent<TerraTriggerController>();
        plant.Trigger = map.Maps[0][0]->CreateTrigger(ETerraTrigger::Plant, bed);
        FrameLoop::Current().RunFor(0.1F);

        // A copy of the record, as the server would send it. Its triggers are cleared and made
        // anew, so the plant at the same place is a different object from the one that the
        // controller holds.
        const auto sent = MakeRef<TerrainDataDescription>(*map.Maps[0][0]);
        sent->Triggers.clear();
        const auto record = sent->CreateTrigger(ETerraTrigger::Plant, bed);
        const auto tank = sent->CreateTrigger(ETerraTrigger::Tank, ruin);
        land.OnLoad(sent);
        // The controller must have changed over to the new record of its kind and place, or it
        // would go on with one that the land no longer uses.
        EXPECT_EQ(plant.Trigger, record);

        // What the land could not pay comes back as it was first stored, and can be opened again.
        const auto refused = MakeRef<TerraTrigger>(*tank);
        // The copy was made before the stage is switched off below, so it still carries the state
        // in which the tank was first stored.
        refused->SetTimeActive();
        tank->Stage = ETriggerStage::Off;
        TerraTriggerController::Load(refused);
        // The change has to arrive in the land's own record, not only in the copy that was loaded.
        EXPECT_EQ(tank->Stage, ETriggerStage::Danger);
    }

    // The server has none: they are read from the model once, and a champion who falls changes his land's record.
    TEST_F(LandTest, SpecialLandKeepsItsFlagPlacesInANewRecord)
    {
        const auto map = MapOf({"#"});
        auto& land = Lay(map);
        GlobalMapGenerator2::Model = MakeRef<BaseTerra>();
        GlobalMapGenerator2::Model->Map = map;
        const auto places = map.Maps[0][0]->Rewards = MakeRef<TerraRewards>();
        const auto sent = MakeRef<TerrainDataDescription>(*map.Maps[0][0]);
        // The copy brought the places along, so they are taken out to make a record that has none.
        sent->Rewards = nullptr;
        land.OnLoad(sent);
        // The very same object as before: a record without places must not erase those that the
        // land already knows.
        EXPECT_EQ(land.GetTerraByCooOrNull(0, 0)->GetRewards(), places);
    }

    TEST_F(LandTest, TheMarketsPlaceIsFreeOnlyUntilItHasCome)
    {
        const auto map = MapOf({"."});
        Lay(map);
        GlobalMapGenerator2::Model = MakeRef<BaseTerra>();
        GlobalMapGenerator2::Model->Map = map;
        for (const bool hasCome : {false, true})
        {
            if (hasCome)
                GlobalMapGenerator2::Model->Buildings.Buildings.push_back(MakeRef<Building>());
            // In the first pass there is no building to go through; in the second, the new one
            // becomes the market.
            for (const auto& building : GlobalMapGenerator2::Model->Buildings.Buildings)
                building->Id = EBuilding::TerraMarket;
            auto& model = Object::Create();
            Object::Create("Plants", &model);
            Object::Create("Market", &model).AddComponent<TerraTag>().Tag = ETerraTag::TerraMarket;
            // Each pass has its own model and terra, so the tag that was found in the first cannot
            // turn up in the second.
            auto& terra = Place(map.Maps[0][0]);
            terra.AddTagsAndBuilds(model);
            // While the market has not come, its tag is found; afterwards the lookup must give
            // null.
            EXPECT_EQ(terra.GetTerraTag(ETerraTag::TerraMarket) == nullptr, hasCome);
        }
    }

    TEST_F(LandTest, AMeshThatCouldNotBeBuiltBesideTheGameIsTriedAgain)
    {
        AllowError("");
        GlobalMapGenerator2::Model = MakeRef<BaseTerra>();
        auto& size = GlobalMapGenerator2::Model->Map;
        size.Width = size.Height = 800'000'000; // no memory holds its ground
        auto& builder = Object::Create().AddComponent<LocalNavMeshBuilder>();
        builder.Init();
        // Only failures of the following twelve seconds are to be counted, not one from the start.
        Errors.clear();
        FrameLoop::Current().RunFor(12);
        EXPECT_GT(Errors.size(), 1U);
        // Two to four failures in twelve seconds: it tries again, but with pauses and not in every
        // frame.
        EXPECT_LT(Errors.size(), 5U);
        EXPECT_FALSE(builder.IsSettled());
        builder.Clear();
    }

    TEST_F(LandTest, BlocksAroundASpecialBuildingStayFreeOnceTheTerraHasThem)
    {
        Layers::Init();
        const auto map = MapOf({"#"});
        const auto cell = map.Maps[0][0];
        // The first load shows the terra as not yet taken. Its blocks come only with the second
        // load, when the building has already been there for two seconds.
        cell->ITC = false;
        GlobalMapGenerator2::I = &Lay(map);
        auto& terra = *GlobalMapGenerator2::I->GetTerraByCooOrNull(0, 0);
        const auto center = ClientPositionExt::GetCentrPos(cell->GetPosition());
        // Place leaves the terra where its prefab stands, but the building's radius is measured in
        // the world, so both have to be at the same centre.
        terra.GetTransform().SetPosition(center);
        auto& loader = Object::Create().AddComponent<TerrainLoader2>();
        loader.LoadTerra(&terra, false);
        auto& building = Object::Create().AddComponent<DisableTriggersInRadiusController>();
        building.GetTransform().SetPosition(center);
        building.DisableTriggersRadius = 12;
        FrameLoop::Current().RunFor(2);

        cell->ITC = true; // the building stands there when the terra is taken
        loader.LoadTerra(&terra, false);
        FrameLoop::Current().RunFor(2);
        int blocked = 0, others = 0;
        // Near blocks with the new name and far blocks with their own name are counted. A block
        // that fits neither, such as a far one with the new name, goes into no count.
        for (const auto* block : terra.GetDestroyes())
            if (const bool isNear = Vector3::Distance(block->Box().Center, center) < 12;
                block->Name() == "BlockedBySpecBuild")
                blocked += isNear;
            else
                others += !isNear;
        EXPECT_GT(blocked, 0);
        EXPECT_GT(others, 0);
    }

    // Whoever has no key just then comes back for it another day.
    TEST_F(LandTest, AChestFromUnderARockLiesThereAgainUntilItIsOpened)
    {
        const auto model = MakeRef<BaseTerra>();
        model->Map = MapOf({"#"});
        GlobalMapGenerator2::Model = model;
        GlobalMapGenerator2::I = &Lay(model->Map);
        GlobalMapGenerator2::I->TriggerRoot = &Object::Create("Triggers");
        GlobalMapGenerator2::_isTest = false;
        auto& rock = Object::Create("Rock");
        rock.GetTransform().SetScale(8);
        rock.AddComponent<BoxCollider>();
        rock.AddComponent<MeshRenderer>().Mesh = Resources::Load<Mesh>("Meshes/Box"); // half of it in the ground
        // Plays what happens when a stored map is loaded: the rock stands there, the change
        // removes it, and the half second gives the chest time to appear. The result is the number
        // of all known chests, so the test needs to start with none.
        const auto chestsAfterLoading = [&]
        {
            rock.SetActive(true);
            TerrainLoader2::ApplyTerraChange(rock, ChangedTerraNode(ETerraNodeChange::Del));
            EXPECT_FALSE(rock.IsActive());
            FrameLoop::Current().RunFor(0.5F);
            return BoxController::Boxes.size();
        };
        ASSERT_EQ(chestsAfterLoading(), 1U);
        // Loading a second time must find the chest that already lies there and not add another.
        ASSERT_EQ(chestsAfterLoading(), 1U) << "it is there";

        // Copies of the key and the pointer, so the place stays usable after the chest is
        // destroyed.
        const auto [place, chest] = *BoxController::Boxes.begin();
        // The chest lies on the ground, not at the foot of the rock, which is below it.
        EXPECT_EQ(chest->GetTransform().Position().Y, 0);
        // The map has to know that the chest was opened. Destroying it alone would let the next
        // loading put it back.
        model->Map.BoxOpen(place);
        chest->GetObject().DestroyNow();
        EXPECT_EQ(chestsAfterLoading(), 0U);
    }

    TEST_F(LandTest, AStoredChangeFindsItsBlockWhateverHadJoinedTheTerra)
    {
        const auto map = MapOf({"#"});
        // A land of a single cell of open air, so the only terras are those that the test places
        // itself.
        Lay(MapOf({" "}));
        auto& loader = Object::Create().AddComponent<TerrainLoader2>();
        const auto cell = map.Maps[0][0];

        // It is taken during the game, when other things already hang on it.
        cell->ITC = false;
        auto& first = Place(cell);
        loader.LoadTerra(&first, false);
        // The blocks come after this child, so their place among the terra's children differs from
        // that on a terra loaded at once. The path of a stored change must not depend on it.
        Object::Create("SpawnPoint", &first.GetObject());
        cell->ITC = true;
        loader.LoadTerra(&first, false);
        const auto& block = *first.ColorTerra->Child("Blocks")->Child(2);
        const auto command = TerrainLoader2::GetTerraChange(block, ETerraNodeChange::Del);
        cell->Changes = MakeRef<TerraChanges>();
        // The cell gets its changes only now, so the first terra was loaded without them and the
        // second one applies them while loading.
        cell->Changes->Changes.Add(command->Path, command->Change);

        auto& second = Place(cell);
        loader.LoadTerra(&second, false);
        const auto& blocks = *second.ColorTerra->Child("Blocks");
        // Exactly the third block is gone. A path that was off by one would hide another and show
        // this one.
        for (int i = 0; i < blocks.ChildCount(); ++i)
            EXPECT_EQ(blocks.Child(i)->IsActive(), i != 2) << i;
        EXPECT_THAT(Errors, testing::IsEmpty());

        ExpectError("No node step");
        // A path that leads nowhere is reported as an error and must not bring down the loading.
        TerrainLoader2::ApplyTerraChange(second, "999,3,2", *command->Change);
    }

    TEST_F(LandTest, ABlockOfWhoseEndTheServerHasNotHeardIsThereAgain)
    {
        const auto map = MapOf({"#"});
        Lay(MapOf({" "}));
        const auto cell = map.Maps[0][0];
        auto& terra = Place(cell);
        Object::Create().AddComponent<TerrainLoader2>().LoadTerra(&terra, false);
        const auto& blocks = *terra.ColorTerra->Child("Blocks");
        const auto stored = MakeRef<TerraChanges>();
        cell->Changes = MakeRef<TerraChanges>();
        // The cell believes that both blocks are gone, but the stored changes contain only block
        // 1. Block 2 is the one of which the server has not heard.
        for (const int i : {1, 2})
        {
            const auto command = TerrainLoader2::GetTerraChange(*blocks.Child(i), ETerraNodeChange::Del);
            cell->Changes->OnChange(*command);
            if (i == 1)
                stored->OnChange(*command);
            DestroySystem::MoveDownAndDisable(*blocks.Child(i)); // it sinks still when the answer comes
        }
        TerrainLoader2::ShowAgain(terra, stored);
        // Long enough for the sinking to end: if it were not called off for block 2, it would
        // switch the block off again after it was shown.
        FrameLoop::Current().RunFor(2);
        EXPECT_FALSE(blocks.Child(1)->IsActive());
        EXPECT_TRUE(blocks.Child(2)->IsActive());
        // The cell's own changes must shrink to what is stored, or block 2 would be gone again at
        // the next loading.
        EXPECT_EQ(cell->Changes->Changes.size(), 1U);
    }
}
