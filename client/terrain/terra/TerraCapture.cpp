/*
 * Takes a terra from the end of a battle to its capture, or back to its enemies if no flag comes.
 * CheckTerraForCapturedAfterBattle opens the flag places and starts a countdown, CaptureFlag sends
 * the player to the shop for a flag, and OnCaptureTerra hands over the buildings and has the gray
 * model replaced by the coloured one in routines that run over several seconds. OnFrame works the
 * other way: once the countdown is over it lets Data->TV grow again, and it clears old buildings
 * away. Except on silver lands, a TV above zero means that enemies hold the land.
 */
#include "client/terrain/terra/TerraDataBehaviour.h"

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/TerraBuildingInitiator.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/map/Shown.h"
#include "client/terrain/map/TerrainLoader2.h"
#include "client/terrain/navigation/LocalNavMeshBuilder.h"
#include "client/terrain/terra/GostFlagCaptureController.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/terrain/view/FogOfWar.h"
#include "client/toolkit/CacheAny.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Materials.h"
#include "client/ui/LocalText.h"
#include "client/ui/world/UIPlayController.h"
#include "common/quests/dialogs/EReplica.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/Location.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        // The gray model is switched off and not destroyed, so what belongs to it elsewhere has to
        // be undone by hand: its buildings in the list, its part of the navmesh and its tweens.
        void RemoveGray(Object& gray)
        {
            for (const auto* wild : gray.GetComponentsBelow<BuildingFrontController>(true))
                if (wild->Building)
                    BuildingList::I().OnRemove(wild->Building);
            if (LocalNavMeshBuilder::I)
                LocalNavMeshBuilder::I->RemoveFromNavmesh(gray);
            // A tween still running would move the model again after its position is reset, so it
            // is ended first.
            Tweens::Kill(gray.GetTransform());
            gray.GetTransform().SetLocalPosition({});
            gray.SetActive(false);
        }

        // The model starts an eight second lift, begins to dissolve after four seconds and is
        // removed two seconds later. The lift is thus still under way at the end, and RemoveGray
        // cuts it short. The link to the model is tested after each wait, as the model may have
        // gone meanwhile.
        Routine DestroyGrayTerraDissolve(Link<TerraDataBehaviour> terra)
        {
            constexpr float longestWait = 10, lift = 0.01F, liftSeconds = 8, untilDissolve = 4, dissolveSeconds = 1,
                            untilGone = 2;

            [[maybe_unused]] const auto nameOf = [](const Object* model) { return model ? model->Name : ""; };
            const auto gray = terra->GrayTerra;
            if (!gray || !gray->IsActiveSelf())
            {
                LOG(Info, fmt::format("DestroyGrayTerraDissolve: GrayTerra=[{0}] is off", nameOf(gray)));
                co_return;
            }
            // The gray model must not go before the coloured one is there. The waits double, 0.5,
            // 1, 2, 4 and 8 seconds; the next would be 16, above the longest allowed, so after
            // 15.5 seconds the routine gives up and the gray model stays.
            for (float wait = 0.5F; gray && !terra->ColorTerra; wait *= 2)
            {
                if (wait > longestWait)
                    co_return;
                LOG(Info, fmt::format("DestroyGrayTerraDissolve {0}: ColorTerra=[{1}], GrayTerra=[{2}]", terra->Name(),
                                      "", nameOf(gray)));
                co_await Seconds{wait};
            }
            if (gray)
                Tweens::Move(gray->GetTransform(), EAxis::Y, lift, liftSeconds);
            co_await Seconds{untilDissolve};
            if (!gray)
                co_return;

            AudioCollection::GameTerraCapture();
            Materials::I->Dissolve(*ShownBelow<MeshRenderer>(*gray).at(0), dissolveSeconds, false);
            terra->HidePlants();
            co_await Seconds{untilGone};
            if (gray)
                RemoveGray(*gray);
        }

        // The full model is read, built and shown in frames of their own: together they are felt as a jerk.
        Routine ChangeLook(Link<TerraDataBehaviour> terra)
        {
            // A land that already has its coloured model goes straight to the removal of the gray
            // one. Otherwise link and model are looked at again after each frame, since either may
            // have changed while the routine slept.
            if (!terra->ColorTerra)
            {
                co_await NextFrame{};
                if (terra)
                    CacheAny<Object>::Load(std::string(TerrainLoader2::TerraPath) + "Full/" + terra->Data->Id);
                co_await NextFrame{};
                if (terra && !terra->ColorTerra)
                    TerrainLoader2::I->LoadTerra(terra, true);
            }
            if (terra)
                FrameLoop::Hub().Run(DestroyGrayTerraDissolve(terra));
        }

        // A mission may ask for more lands than one may hold.
        void TellOfLimit()
        {
            const auto& location = GlobalMapGenerator2::Model->GetLocation();
            // The text about defending is for a main location outside a chapter whose targets are
            // still open; in other cases the plain text about the limit is shown.
            const bool goesOn = !GlobalMapGenerator2::Model->IsChapter() &&
                                location.GetTargetGroup() == EMainTargetGroup::Main &&
                                !PlayerModel::I->TerraPlayer->Targets->IsTargetCompleted(location);
            PlayerLinks::ShowReplicaAttention(
                LocalText::Get(goesOn ? "LandMostLandsDefend" : "LandMostLands", location.MaxCapturedTerra));
        }

        // The list is taken by value because the routine outlives its caller, and holds links
        // because blocks may vanish between two blows.
        Routine BreakBlocks(std::vector<Link<MeshRenderer>> blocks)
        {
            constexpr size_t most = 10;

            // One blow a second, at most ten: 4 blocks get 4 blows, 25 get 10. The same block can
            // be drawn twice, and if it is gone or inactive by then, that second passes without a
            // blow.
            for (size_t i = 0; i < std::min(most, blocks.size()); ++i)
            {
                co_await Seconds{1};
                if (const auto block = Chance::Source().Pick(blocks); block && block->IsActive())
                    DestroySystem::DestroyMany(block->Box().Center, false,
                                               [](const Hit& hit) { return hit.Tag() == Tags::Destroy; });
            }
        }
    }

    // True comes back only for a land that has no flag places. False means either that the land
    // cannot be taken yet or that its flag places have just been opened.
    bool TerraDataBehaviour::CheckTerraForCapturedAfterBattle()
    {
        if (Data->ITC || HasEnemies() || HasAny(State, ETerraParams::NotCaptured))
            return false;
        // On most lands HasEnemies has already ruled out a TV above zero. A silver land is judged
        // by its boss alone and can still have some left, which is cleared here.
        Data->TV = 0;
        SpawnMusor();
        const auto places = FlagPositions();
        if (places.empty())
        {
            Log::Error("CaptureTerraInBattle - no FlagPositions", EColor::Terra);
            return true;
        }
        GlobalGridController::ShowGridPoints(GlobalGridController::Cells(places.begin(), places.end()));
        // The countdown and the marks below start from the same clock, so both begin at the moment
        // the places are opened.
        uncapturingTime_ = Times::TimeFromStartup + FlagSeconds;
        for (const auto& place : places) // those that were shown before begin anew, too
            if (auto* mark =
                    place && place->Effect ? place->Effect->GetComponent<GostFlagCaptureController>() : nullptr)
                mark->StartTime = Times::TimeFromStartup;
        GameEvents::OnFlagCanLand(places);
        const bool isHere = PlayerLinks::PlayerMapPos() == Data->GetPosition();
        if (isHere && IsTerraLimit()) // else he would try the flag in vain
            TellOfLimit();
        return false;
    }

    bool TerraDataBehaviour::IsTerraLimit()
    {
        // Reaching the limit is enough: with a maximum of 5, the player who holds 5 lands is
        // refused the sixth.
        return PlayerModel::I->Counters().TerraCount >= GlobalMapGenerator2::Model->GetLocation().MaxCapturedTerra;
    }

    // Nothing is built here. The first obstacle that applies is told to the player and ends the
    // call; otherwise a flag at this point becomes the selected building and the shop opens on its
    // flags.
    void TerraDataBehaviour::CaptureFlag(const Transform& flagPoint)
    {
        if (HasEnemies())
            return PlayerLinks::ShowReplicaSystem(TextResource::Врагирядом);
        if (IsInDestroyList) // the server has struck it off already
            return PlayerLinks::ShowReplica(EReplica::NotPossibleBuild);
        if (IsTerraLimit())
            return PlayerLinks::ShowReplicaAttention(TextResource::Достигнутпределпоколичествуземель);

        const auto flag = MakeRef<Building>();
        flag->Id = EBuilding::Flag;
        ServerComponentsExt::SetPosition(*flag, flagPoint);
        CapsuleManager::I->_selectedBuilding = flag;
        UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopFlags);
    }

    void TerraDataBehaviour::OnCaptureTerra(bool needEnable)
    {
        constexpr int leastGold = 2, mostGold = 4;

        // A boss takes terras that the hero has never been near; they get their models when he comes.
        if (needEnable && IsLoaded && Data->ITC)
            EnableTerra();
        // RemoveGray strikes these off as well, but only seconds later, when
        // AddTerraBuildingsToPlayer has long given the land's buildings to the new owner.
        if (GrayTerra) // its wild turret must not pass to who has taken the land
            for (auto* turret : GrayTerra->GetComponentsBelow<TerraBuildingInitiator>())
                if (const auto* view = turret->GetComponent<BuildingFrontController>(); view && view->Building)
                    BuildingList::I().OnRemove(view->Building);
        BuildingList::I().AddTerraBuildingsToPlayer(Data->Owner, Data->GetPosition());
        if (FogOfWar::I)
            FogOfWar::I->OpenFog(GetTransform().Position());
        GlobalGridController::ShowGridPoints(*this, std::nullopt);
        TerraTriggerController::CreateGolds(Data->GetPosition(), Chance::Source().Next(leastGold, mostGold + 1));
        if (spawnPoint_)
            spawnPoint_->Clear(true);
    }

    // Returns at once; the look changes over the following frames, so callers must not count on
    // ColorTerra being there yet.
    void TerraDataBehaviour::EnableTerra()
    {
        FrameLoop::Hub().Run(ChangeLook(this));
    }

    // A slower way out than the dissolve: up to 0.2 in five seconds, down to -15 in three, and
    // switched off after about eight.
    void TerraDataBehaviour::DestroyGrayTerraDown()
    {
        constexpr float lift = 0.2F, liftSeconds = 5, depth = -15, sinkSeconds = 3;

        if (!GrayTerra)
            return;
        auto& place = GrayTerra->GetTransform();
        // It stays among its siblings: stored changes count them.
        Sequence()
            .Append(Tweens::Move(place, EAxis::Y, lift, liftSeconds))
            .Append(Tweens::Move(place, EAxis::Y, depth, sinkSeconds))
            .Call(&place, [&place] { RemoveGray(place.GetObject()); });
    }

    void TerraDataBehaviour::HidePlants()
    {
        // Shorter than the two seconds that the dissolving routine waits after calling this, so
        // the plants are flat before the model is switched off.
        constexpr float seconds = 1.8F;

        if (!Plants)
            return Log::Error("No plants in terra: " + Name());
        for (const auto& plant : Plants->Children())
            Tweens::Scale(plant->GetTransform(), {0.5F, 0, 0.5F}, seconds);
    }

    void TerraDataBehaviour::DestroyRandom(float)
    {
        const auto blocks = GetDestroyes();
        // The raw pointers become links here, because the routine looks at the blocks again
        // seconds later.
        FrameLoop::Hub().Run(BreakBlocks({blocks.begin(), blocks.end()}));
    }

    // ---- enemies come back ----

    void TerraDataBehaviour::OnFrame()
    {
        if (Times::TimeFromStartup - lastRestoreTime_ < TimeForRestore)
            return;
        // Set before the tests below, so a land that is skipped now, in a battle for instance,
        // waits a full TimeForRestore for its next turn.
        lastRestoreTime_ = Times::TimeFromStartup;
        if (Data->Id.empty() || Data->ITC || !GlobalMapGenerator2::I)
            return;
        // Stands before the battle test on purpose of order: corners and walls are checked during
        // a battle too, while enemies and decay wait until it is over.
        if (Data->TV <= 0)
            GlobalMapGenerator2::I->CheckCornersAndWalls(Data->X, Data->Y);
        if (PlayerLinks::IsBattle)
            return;
        RestoreNotCapturedTerra();
        RemoveBuildings();
    }

    void TerraDataBehaviour::RestoreNotCapturedTerra()
    {
        constexpr float firstEnemies = 0.05F;

        // A silver land always takes this branch, even with a TV of zero, and so never waits for
        // the countdown.
        if (Data->TV > 0 || Data->T == ETerraType::Silver)
        {
            Data->RestoreValue();
            if (spawnPoint_)
                spawnPoint_->BossRestore();
        }
        else if (Times::TimeFromStartup > uncapturingTime_)
        {
            // A small value is enough to turn the land back: HasEnemies is true again, and from
            // the next turn on the branch above lets RestoreValue carry on.
            Data->TV = firstEnemies;
            GlobalGridController::ShowGridPoints(*this, std::nullopt);
        }
    }

    void TerraDataBehaviour::RemoveBuildings()
    {
        constexpr int handled = 1, leastRealTime = 10, decaySeconds = 1800;

        // Times below 10 are marks and not moments. A land with CaptureTime 5000 is left alone at
        // 6799 and cleared at 6800; the mark 1 written then makes each later call stop here, so
        // the clearing happens once per capture.
        if (Data->CaptureTime < leastRealTime || Times::Now - Data->CaptureTime < decaySeconds)
            return;
        Data->CaptureTime = handled;
        BuildingList::I().DestroyTerraBuildings(Data->GetPosition(), true, true);
    }
}
