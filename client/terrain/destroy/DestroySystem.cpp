/*
 * Casts a ray for each press on the world and runs the Press routine on the first thing that takes
 * taps. Click acts at once and may use the tap up; otherwise TryHold decides whether a longer hold
 * can destroy the thing, and the wait goes on until the finger has stayed long enough. Lifting,
 * dragging, pinching or a second finger ends the routine through StopPress. The same system
 * switches the destroy colours of a terra on and off, which also shortens the waits, and matches
 * the server's answers to the queue of unpaid orders.
 */
#include "client/terrain/destroy/DestroySystem.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/landing/GostWall.h"
#include "client/base/windows/DefenceUIController.h"
#include "client/battle/hits/HitInoEffectsSystem.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/core/Dock.h"
#include "client/core/InputManager.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/IClick.h"
#include "client/terrain/destroy/DroidDestroyTimer.h"
#include "client/terrain/terra/TerraBuildingProfile.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraNanits.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/RaycastExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "platform/interface/Ring.h"
#include "platform/physics/RigidBody.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(DestroySystem)

    namespace
    {
        bool IsAnyOf(const std::string& tag, std::initializer_list<const char*> tags)
        {
            return std::ranges::find(tags, tag) != tags.end();
        }

        // Volumes that only feel who comes near, and what is hidden, let a tap through.
        bool TakesTaps(const Hit& hit)
        {
            const auto* renderer = hit.GetObject().GetComponent<Renderer>();
            // An object without a renderer counts as visible. A trigger volume stops the tap if it
            // has a tag; an untagged one is passed through.
            return hit.Tag() != Tags::Hider && (!renderer || renderer->IsEnabled()) &&
                   (!hit.Collider->IsTrigger || hit.Tag() != Tags::Untagged);
        }

        void ClickNearest(const Object& target)
        {
            if (auto* handler = target.GetComponentAbove<IClick>())
                handler->OnClick();
        }

        void Select(const Object& selector)
        {
            const auto& place = selector.GetTransform();
            // A selector named as a flag captures the terra at its place, and does nothing if
            // there is none. Any other selector moves the dummy there.
            if (!selector.Name.starts_with("Flag"))
                CapsuleManager::I->MoveDummy(place.Position());
            else if (auto* terra = ServerComponentsExt::GetTerra(place.Position()))
                terra->CaptureFlag(place);
        }
    }

    // ---- life ----

    void DestroySystem::OnWake()
    {
        I = this;
        // The lambda picks the overload with one argument; the bare member name would be ambiguous
        // here.
        InputManager::OnPointerDownHandler.Add(this, [this](Vector2 pos) { OnPointerDownHandler(pos); });
        InputManager::OnPointerUpHandler.Add(this, &DestroySystem::OnPointerUpOrDragHandler);
        InputManager::OnDragHandler.Add(this, &DestroySystem::OnPointerUpOrDragHandler);
        InputManager::OnPinch.Add(this, &DestroySystem::StopPress);
        GameEvents::OnScreenChange.Add(this,
                                       [this](ESubScreen, EScreen)
                                       {
                                           // A change of screen takes the colours off again. If
                                           // the terra is gone by then, the link is null and just
                                           // the mode is cleared.
                                           if (showDestroy_)
                                               ShowForDestroy(highlighted_, false);
                                       });
        auto& game = *ServerController::Game;
        game.OnReply.Add(this,
                         [this](OperationCode code, bool isDone)
                         {
                             // An answer carries no order of its own, so it is taken to belong to
                             // the oldest one in the queue. Orders must therefore be queued in the
                             // sequence in which they are sent. PutBack has to run before the pop,
                             // as it reads the front element.
                             if (code != OperationCode::Destroy || unpaid_.empty())
                                 return;
                             if (!isDone)
                                 PutBack(unpaid_.front());
                             unpaid_.pop_front();
                         });
        game.OnConnectToServer.Add(this, [this] { unpaid_.clear(); }); // it answers nothing that was asked before
    }

    void DestroySystem::OnEnable()
    {
        HideProgress();
    }

    void DestroySystem::OnDisable()
    {
        isDown_ = false; // a menu has come between the press and its end
    }

    void DestroySystem::OnFrame()
    {
        constexpr float nearlyFull = 0.92F; // a full ring would say that he may let go

        // The ring fills by one per second, so it stops growing after 0.92 seconds, while the
        // uncoloured delay from GetDelayTime is 1 second.
        if (TapProgress->IsActive())
            TapProgress->FillAmount = std::min(TapProgress->FillAmount + Clock::FrameSeconds(), nearlyFull);
    }

    // ---- a press ----

    void DestroySystem::OnPointerDownHandler(Vector2 pos)
    {
        // The exchange returns the old flag and stores the new one. The first finger finds false
        // and starts a press; a second one finds true and stops it. While the system is inactive
        // the flag becomes false and no press starts.
        if (std::exchange(isDown_, IsActive())) // two fingers zoom
            return StopPress();
        if (IsActive())
            OnPointerDownHandler(pos, [this](const Hit& hit) { OnClick(hit); });
    }

    void DestroySystem::OnPointerDownHandler(Vector2 pos, const HitHandler& onClick)
    {
        if (const auto hit = Look(pos))
            onClick(*hit);
    }

    void DestroySystem::OnClick(const Hit& raycast)
    {
        // The routine is kept so that StopPress can end it from the pointer events.
        press_ = Run(Press(raycast));
    }

    void DestroySystem::OnPointerUpOrDragHandler(Vector2)
    {
        isDown_ = false;
        // This has to be asked before StopPress, after which the routine no longer runs.
        if (press_.IsRunning() && DronImage->IsActive()) // he has seen the price of a block, and doesn't pay it
            PlayerLinks::ShowReplicaSystem(LocalText::Get("LandHoldLonger"));
        StopPress();
    }

    // From the touch until the drone is sent. It is stopped when the finger goes.
    Routine DestroySystem::Press(Hit first)
    {
        // A link and not a reference, because the click may destroy the object; it is tested again
        // before TryHold uses the hit.
        const Link<Object> target = &first.GetObject();
        if (Click(*target) || !target || !TryHold(first))
            co_return;

        // The colours show blocks alone: a tap on a building only opens its figures.
        const float wait = showDestroy_ && IsAnyOf(target->Tag, {Tags::Destroy, Tags::NotHideDestroy}) ? 0 : AwaitTime;
        // The loop waits for a frame before its first look, so even a wait of 0 takes one frame.
        // With the default of 0.3 it ends in the first frame after more than 0.3 seconds.
        const float since = Times::TimeFromStartup;
        for (bool isHeld = false; !isHeld;)
        {
            co_await NextFrame();
            const auto hit = Look(InputManager::PointerPosition);
            // Another object under the finger ends the press. Hitting nothing just keeps it
            // waiting, and the clock runs on meanwhile.
            if (hit && target != &hit->GetObject())
                co_return;
            isHeld = hit && Times::TimeFromStartup - since > wait;
        }

        // This touch has now been used for a hold, so RTSTarget is told to ignore it.
        if (RTSTarget::I)
            RTSTarget::I->IgnoreCurrentClick = true;
        ShowProgress();
        const Link<BuildingFrontController> building = target->GetComponentAbove<BuildingFrontController>();
        if (building && UIImages::I)
            UIImages::I->RemoveFloatImage(*building);
        // Both jobs are awaited in here, so press_ still counts as running during their delay and
        // letting go can stop them. The building's state is asked again because time has passed
        // since TryHoldBuilding, and a block below a building has not been through that test at
        // all.
        if (!building)
            co_await PayForStone(DestroyInfo(*target), GetDelayTime());
        else if (building->Building->IsDestroing())
            co_await DestroyBuilding(building, GetDelayTime());
    }

    void DestroySystem::StopPress()
    {
        // A stopped routine can't clear the ring itself, so it is hidden here.
        press_.Stop();
        HideProgress();
    }

    std::optional<Hit> DestroySystem::Look(Vector2 pos)
    {
        constexpr float reach = 50;

        std::vector<Hit> hits;
        // Triggers are asked for because tagged ones take taps too; TakesTaps drops the rest.
        Physics::CastAll(RaycastExt::RaycastGetRay(pos), hits,
                         {.Length = reach, .Layers = static_cast<LayerMask>(Layers::ClickMask), .Triggers = true});
        // Hits are tried in the order in which CastAll gives them, and the first accepted one
        // wins.
        const auto first = std::ranges::find_if(hits, &TakesTaps);
        if (first == hits.end())
            return std::nullopt;
        // Press looks again in every frame of its wait, so this text is asked for each time and
        // not once per tap.
        if (Dock::I && Dock::I->ShowCliks)
            HitInoEffectsSystem::ShowHitInfoIcoText(first->Tag(), first->Point);
        return *first;
    }

    void DestroySystem::ShowProgress()
    {
        TapProgress->SetActive(true);
        TapProgress->FillAmount = 0;
        // The ring is placed once and doesn't follow the finger; a drag ends the press anyway.
        TapProgress->GetTransform().SetPosition({InputManager::PointerPosition.X, InputManager::PointerPosition.Y, 0});
        AudioCollection::GameDronClick();
    }

    void DestroySystem::HideProgress()
    {
        TapProgress->SetActive(false);
        TapProgress->FillAmount = 0;
    }

    bool DestroySystem::DoClick(Object& target)
    {
        const auto* renderer = target.GetComponentBelow<Renderer>();
        // A hidden thing refuses the click, and one without a renderer accepts it. True means that
        // the click was let through, even if no handler was found.
        if (renderer && !renderer->IsEnabled())
            return false;
        ClickNearest(target);
        return true;
    }

    bool DestroySystem::GostWallClick(Object& target)
    {
        auto* wall = target.GetComponentAbove<GostWall>();
        if (wall)
            wall->OnClickPreBuild();
        return wall;
    }

    bool DestroySystem::Click(Object& target)
    {
        // A copy, so that the return at the end doesn't read the target after its handler has run.
        const auto tag = target.Tag;
        if (IsAnyOf(tag, {Tags::Click, Tags::Stolb, Tags::Box}))
            return DoClick(target);
        // Without a GostWall above it the tag falls through: a FenceWall then goes to its nearest
        // click handler, and a FenceGhostBuild starts the choice of a position.
        if (IsAnyOf(tag, {Tags::FenceWall, Tags::FenceGhostBuild}) && GostWallClick(target))
            return true;
        if (IsAnyOf(tag, {Tags::Chest, Tags::Destroy}))
            DoClick(target);
        else if (tag == Tags::FenceWall)
            ClickNearest(target);
        else if (IsAnyOf(tag, {Tags::FenceGhostBuild, Tags::GhostBuild}))
            CapsuleManager::I->IsActiveSelectPosition = true;
        else if (tag == Tags::Selector)
            Select(target);
        // Chest and Destroy have been clicked by now but return false, so that Press can go on to
        // test them for a hold.
        return tag == Tags::Selector;
    }

    // ---- what a press that stays destroys ----

    bool DestroySystem::TryHold(const Hit& hit)
    {
        auto& target = hit.GetObject();
        if (IsAnyOf(target.Tag, {Tags::Stolb, Tags::Chest}))
            return TryHoldBuilding(target);
        if (IsAnyOf(target.Tag, {Tags::Destroy, Tags::NotHideDestroy}))
            return TryHoldBlock(hit);
        // Click has no branch for these tags, so their handler is called here. It must sit on the
        // object itself, and no drone follows.
        if (auto* handler = target.GetComponent<IClick>();
            handler && IsAnyOf(target.Tag, {Tags::Simulyant, Tags::Door, Tags::NotHide}))
            handler->OnClick();
        return false;
    }

    bool DestroySystem::TryHoldBuilding(Object& target)
    {
        auto* view = target.GetComponentAbove<BuildingFrontController>();
        if (!view || !view->Building)
            return false;
        // With no action chosen, a hold may destroy the building, provided that no drone is at
        // work on this target yet.
        if (CapsuleManager::I->NowAction == ButtonControllerE::None)
            return view->Building->IsDestroing() && !Destroieds.contains(&target) &&
                   (!view->IsLocal || view->GetComponent<TerraNanits>()); // else the server has nothing to destroy
        // With an action chosen, the hold serves that action and sends no drone.
        view->Action_Click();
        return false;
    }

    bool DestroySystem::TryHoldBlock(const Hit& raycast)
    {
        auto& target = raycast.GetObject();
        try
        {
            // A block that is out of sight or already has a drone can't be held.
            if (!PlayerLinks::IsInVision(raycast.Point) || Destroieds.contains(&target))
                return false;
            auto* renderer = target.GetComponent<Renderer>();
            // If either call returns true, it has taken the press for itself and no drone is sent.
            if (DefenceUIController::BuildRobot(target) || (renderer && TerraBuildingProfile::TryShowButton(*renderer)))
                return false;
        }
        catch (const std::exception& error)
        {
            // The code goes on below after the report, so a failed check doesn't keep the block
            // from being held.
            PlayerLinks::ShowReplicaSystem(LocalText::Get("LandSomethingBroken"));
            Log::Error(fmt::format("{0} {1}: {2}", target.Name, target.Tag, error.what()));
        }
        // A body that isn't kinematic is moved by physics. It gets a push along the tap's ray at
        // the touched point, and the hold goes on all the same.
        if (auto* body = target.GetComponent<RigidBody>(); body && !body->IsKinematic)
        {
            body->AddForceAt(RaycastExt::RaycastGetMouseRay().Direction, raycast.Point);
            FallFinish(*raycast.Collider, *body);
        }
        return true;
    }

    // ---- what destroys what, in colours ----

    float DestroySystem::GetDelayTime() const
    {
        // With the colours on, a block needs no hold time in Press and no delay here. Without them
        // it is the default 0.3 seconds of holding and then this 1 second.
        return showDestroy_ ? 0 : 1;
    }

    void DestroySystem::ShowForDestroy()
    {
        const auto* land = PlayerLinks::GetTerraUnderPlayer();
        // Only switching on can be refused; switching off must work wherever the hero stands.
        if (!showDestroy_ && (!land || land->GetDestroyes().empty())) // as most foreign land, which has its gray model
            return PlayerLinks::ShowReplicaSystem(LocalText::Get("LandNoRocks"));
        if (!showDestroy_)
            PlayerLinks::ShowReplicaSystem(LocalText::Get("LandHoldRock"));
        // Switching off goes to the terra that was coloured, since the hero may be over another
        // one by now.
        ShowForDestroy(showDestroy_ ? highlighted_.Get() : PlayerLinks::GetTerraUnderPlayer(), !showDestroy_);
    }

    void DestroySystem::ShowForDestroy(TerraDataBehaviour* terra, bool show)
    {
        // The state is set before the test for null, so that the mode also ends when the terra has
        // gone.
        showDestroy_ = show && terra;
        highlighted_ = showDestroy_ ? terra : nullptr;
        if (!terra)
            return;
        if (!show)
        {
            for (auto* holder : terra->GetComponentsBelow<MeshHolder>(true))
                holder->ResetMaterial();
            return;
        }
        // The holder is added on first use and stays on the block, where switching off finds it
        // and resets the material. Parts with "Grass" in their name are left out of the colouring.
        for (const auto* block : terra->GetDestroyes())
            block->GetObject().GetOrAddComponent<MeshHolder>().SetMaterial(
                Materials::I->GetDestroyColor(block->GetTransform()),
                [](const Renderer& part) { return part.Name().find("Grass") == std::string::npos; });
    }
}
