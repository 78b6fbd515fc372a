/*
 * Drives the destroying of blocks, rocks and turrets from outside, as a finger or the game would,
 * and checks what has been sent, paid for or told to the map. The pointer tests clone the drone
 * prefab, set a block before the camera, turn its place into pixels and feed presses to the static
 * handlers of InputManager. The rock tests call the static methods of DestroySystem instead and
 * read the last change that the terra event brought. Time passes only through Wait, so the seconds
 * between the steps decide which case is tested.
 */
#include "client/terrain/destroy/DestroySystem.h"

#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/Arena.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/core/InputManager.h"
#include "client/core/server/RequestCounts.h"
#include "client/lobby/shop/PremiumShopController.h"
#include "client/terrain/destroy/DroidDestroyTimer.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/navigation/NavMeshSourceTag.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraParasit.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Tags.h"
#include "client/ui/UIController.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/ChangedTerraNode.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/Building.h"
#include "platform/input/Input.h"
#include "platform/interface/Ring.h"
#include "platform/objects/Clone.h"
#include "platform/physics/Collider.h"
#include "platform/scenes/Resources.h"
#include "platform/scenes/Templates.h"
#include "platform/world/Camera.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    class DestroySystemTest : public Arena
    {
    protected:
        Object& PutBlock()
        {
            // The block needs both the tag and the collider to be found by a press. The one frame
            // that passes here comes before its place is turned into pixels.
            auto& block = Object::Create("crash");
            block.Tag = Tags::Destroy;
            block.GetTransform().SetPosition({-3, 0.5F, 2});
            block.AddComponent<BoxCollider>();
            Wait(FrameSeconds);
            return block;
        }

        static Vector2 PixelOf(const Object& block)
        {
            // The depth is dropped, as the handlers take plain pixels. The main camera must exist,
            // so the hero is put first in the tests that use this.
            return Camera::Main()->ToPixels(block.GetTransform().Position()).XY();
        }

        static void Press(Vector2 at)
        {
            // Position and press are set together because they can part later: a finger that slips
            // changes only PointerPosition and sends no new press.
            InputManager::PointerPosition = at;
            InputManager::OnPointerDownHandler(at);
        }

        // A loose rock on a terra of the world; what the map is told last comes into Told.
        Object& PutRock()
        {
            // The world and its terra are made by the first call and kept for the rest of the
            // test, so a test that asks for several rocks gets them on the same terra and listens
            // only once.
            if (!terra_)
            {
                UIController::Game3d = &Object::Create("world");
                GlobalMapGenerator2::Model = MakeRef<BaseTerra>();
                terra_ = &Object::Create("terra", UIController::Game3d.Get());
                terra_->AddComponent<TerraDataBehaviour>().Data = MakeRef<TerrainDataDescription>();
                Listen(GameEvents::OnTerraChange,
                       [this](const TerraChangeCommand& command) { Told = command.Change->C; });
            }
            auto& rock = Object::Create("x_cube_", terra_.Get());
            rock.Tag = Tags::Destroy;
            rock.GetTransform().SetPosition({0, 3, 0});
            rock.AddComponent<MeshRenderer>().Mesh = Resources::Load<Mesh>("Meshes/Box");
            rock.AddComponent<NavMeshSourceTag>();
            rock.AddComponent<BoxCollider>();
            return rock;
        }

        static inline const Vector2 Aside{200, 0};

        // None stands for a map that has heard nothing yet. Each report overwrites the one before,
        // so a test sees only the last.
        ETerraNodeChange Told = ETerraNodeChange::None;

    private:
        Link<Object> terra_;
    };

    TEST_F(DestroySystemTest, OnlyAPressThatStaysOnABlockSendsADrone)
    {
        // After is the time in seconds from the press to what the finger does next. A row sends no
        // drone unless it says so.
        const struct
        {
            const char* What;
            float After;
            std::function<void(Vector2)> Do;
            bool IsSent = false;
        } fingers[]{
            {"he holds it", 0.2F, [](Vector2) {}, true},
            {"he lets go while it is paid", 0.7F, [](Vector2 at) { InputManager::OnPointerUpHandler(at); }},
            {"it has slipped off the block", 0.2F, [](Vector2 at) { InputManager::PointerPosition = at + Aside; }},
            {"he zooms", 0.2F, [](Vector2 at) { Press(at + Aside); }},
            {"he goes on with a zoom", 0.7F, [](Vector2) { InputManager::OnPinch(); }},
        };
        PutHero({});
        // One purse serves the five rows. Only the first is to send a drone, so the others can't
        // fail merely for want of money.
        Model().Player->Currencies.DronYellow = 10;
        auto& drones = *Clone(Templates::Find<DestroySystem>("Prefabs/Scene/Drones"));
        for (const auto& finger : fingers)
        {
            SCOPED_TRACE(finger.What);
            auto& block = PutBlock();
            const auto place = PixelOf(block);

            Press(place);
            Wait(finger.After);
            finger.Do(place);
            // The long wait gives a drone that should not go the time to go after all: in the
            // second row the finger is up at 0.7 s and the check comes at 2.7 s.
            Wait(2);
            EXPECT_EQ(drones.Destroieds.contains(&block), finger.IsSent);
            EXPECT_FALSE(drones.TapProgress->IsActive());
            // The finger is lifted in the rows that still hold it too, and the block goes at once,
            // because the next one stands on the same spot and must meet a fresh press.
            InputManager::OnPointerUpHandler(place);
            block.DestroyNow();
        }
    }

    // Whole drones are taken, job by job: what is left of a blue one is lost.
    TEST_F(DestroySystemTest, WhatIsBoughtLeavesEnoughForTheWorkThatHasBegun)
    {
        // Most is the largest price in Bought that can still be paid while AtWork is kept back. In
        // the first row 10 yellow drones less 2 at work leave 8, so 8 passes and 9 is refused.
        const struct
        {
            int Yellow, Red, Blue, AtWork;
            ECurrency Bought;
            int Most;
        } purses[]{{10, 0, 0, 2, ECurrency::DronYellow, 8},
                   {5, 5, 5, 2, ECurrency::DronYellow, 14},
                   {0, 0, 3, 2, ECurrency::DronYellow, 1},
                   {0, 1, 2, 3, ECurrency::DronYellow, 0}, // the red one would have paid for another first
                   {0, 0, 2, 3, ECurrency::DronYellow, 0}, // and so does the first one that is bought
                   {0, 2, 0, 2, ECurrency::DronRed, 0}};
        const Input pointer; // above which the shop opens
        PutHero({});
        auto& drones = *Clone(Templates::Find<DestroySystem>("Prefabs/Scene/Drones"));
        DestroyInfo work(PutBlock());
        work.Request.Size = 2;
        // One job is begun here and stays the only entry of Destroieds. The rows below just
        // rewrite its cost, which is why they may take the first entry without looking for it.
        drones.DestroyTargetByDrone(work, nullptr, 0, false);
        auto& money = Model().Player->Currencies;
        for (const auto& [yellow, red, blue, atWork, bought, most] : purses)
        {
            SCOPED_TRACE(fmt::format("{0} {1} {2}", yellow, red, blue));
            drones.Destroieds.begin()->second->Cost = atWork;
            // The three colours are set anew together, which also wipes out what the row before
            // was given by the shop.
            std::tie(money.DronYellow, money.DronRed, money.DronBlue) = std::tuple(yellow, red, blue);
            EXPECT_TRUE(Model().TryBuy(most, bought, nullptr, true));
            // The refusal comes first because it fills the request whose amount is added next.
            // With exactly that much more, the same price must pass.
            EXPECT_FALSE(Model().TryBuy(most + 1, bought, nullptr));
            money.AddMoney(bought, PremiumShopController::I().Request->Need.Ammount);
            EXPECT_TRUE(Model().TryBuy(most + 1, bought, nullptr, true)) << "the shop offers enough";
        }
    }

    TEST_F(DestroySystemTest, ATapOnATurretTearsItDownInNoColours)
    {
        PutHero({});
        Model().Player->Currencies.Gold = 100'000;
        Clone(Templates::Find("Prefabs/Scene/Base"));
        auto& drones = *Clone(Templates::Find<DestroySystem>("Prefabs/Scene/Drones"));
        drones.ShowForDestroy(&Object::Create().AddComponent<TerraDataBehaviour>(), true);
        auto& turret = PutBlock();
        turret.Tag = Tags::Chest;
        const auto building = turret.AddComponent<BuildingFrontController>().Building = MakeRef<Building>();
        building->Id = EBuilding::DTurret;
        const auto place = PixelOf(turret);
        // A press of 0.15 s must send nothing and one of a second must send the request. The
        // counter runs on through both passes, so it has to be 0 after the first and exactly 1
        // after the second.
        for (const float seconds : {0.15F, 1.0F})
        {
            Press(place);
            Wait(seconds);
            InputManager::OnPointerUpHandler(place);
            Wait(0.5F);
            EXPECT_EQ(RequestCounts::Counts[OperationCode::BuildingAction].Sent, seconds >= 1) << seconds;
        }
    }

    TEST_F(DestroySystemTest, TheTapAfterAPressThatHasBecomeADragGoesToTheLand)
    {
        int taps = 0;
        // The hero's object owns the handler, and the counter outlives the presses below.
        GameEvents::OnClickTerra.Add(&PutHero({}), [&taps](const Hit&) { ++taps; });
        Clone(Templates::Find<DestroySystem>("Prefabs/Scene/Drones"));
        const auto place = PixelOf(PutBlock());

        Press(place);
        Wait(0.5F);
        InputManager::OnPointerUpHandler(place);
        // The test stops here if the flag is not up, since the tap below would then prove nothing.
        // The new press has to take the flag down again, or the click would be swallowed and taps
        // would stay 0.
        ASSERT_TRUE(RTSTarget::I->IgnoreCurrentClick);
        Press(place + Aside);
        InputManager::OnPointerUpHandler(place + Aside);
        InputManager::OnPointerClickHandler(place + Aside);
        EXPECT_EQ(taps, 1);
    }

    TEST_F(DestroySystemTest, ALooseRockThatIsDestroyedIsNotKeptWhereItSinks)
    {
        for (const float seconds : {0.2F, 5.0F, 6.0F}) // it falls; it lies there, and is looked at every two seconds
        {
            SCOPED_TRACE(seconds);
            auto& rock = PutRock();
            DestroySystem::YellowBlockFall(*rock.GetComponent<BoxCollider>());
            Wait(seconds);
            DestroySystem::DestroyTerraBlocks({&rock});
            // The fall may still have a report to make. A Move that came after the Del would
            // replace it in Told within these three seconds and fail the check.
            Wait(3);
            EXPECT_EQ(Told, ETerraNodeChange::Del);
        }
    }

    // It would be on a neighbour after the next start.
    TEST_F(DestroySystemTest, TheServerLearnsOfWhatGrewOnARockThatHasGone)
    {
        auto& rock = PutRock();
        auto& terra = *rock.GetComponentAbove<TerraDataBehaviour>();
        auto& land = Object::Create().AddComponent<GlobalMapGenerator2>();
        // The map is a grid of one terra, the parent of the rock, and the instance is set by hand.
        // The trigger is made at 0, 3, 0, where the rock stands.
        land.Maps = {{&terra}};
        GlobalMapGenerator2::I = &land;
        rock.AddComponent<TerraParasit>().Trigger = terra.Data->CreateTrigger(ETerraTrigger::Parasit, {0, 3, 0});
        Wait(1);
        DestroySystem::DestroyTerraBlocks({&rock});
        DestroySystem::DestroyTerraBlocks({&rock}); // by two plates at once
        // Both calls name the same rock in the same frame, so the trigger must be given up at the
        // first call and not be sent again by the second.
        EXPECT_EQ(RequestCounts::Counts[OperationCode::TriggerTake].Sent, 1);
    }

    TEST_F(DestroySystemTest, TheMapLearnsOfARockThatFellWhileAWindowOpened)
    {
        DestroySystem::YellowBlockFall(*PutRock().GetComponent<BoxCollider>());
        Wait(0.2F);
        // The rock has fallen for 0.2 s when its world is switched off. The three seconds that
        // follow must bring no report, and the fall must be taken up again afterwards and end in a
        // Move.
        UIController::Game3d->SetActive(false);
        Wait(3);
        EXPECT_EQ(Told, ETerraNodeChange::None);
        UIController::Game3d->SetActive(true);
        Wait(5);
        EXPECT_EQ(Told, ETerraNodeChange::Move);
    }
}
