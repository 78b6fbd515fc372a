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
#include "client/terrain/map/Shown.h"
#include "client/terrain/terra/TerraBuildingProfile.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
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
        InputManager::OnPointerDownHandler.Add(this, [this](Vector2 pos) { OnPointerDownHandler(pos); });
        InputManager::OnPointerUpHandler.Add(this, &DestroySystem::OnPointerUpOrDragHandler);
        InputManager::OnDragHandler.Add(this, &DestroySystem::OnPointerUpOrDragHandler);
        GameEvents::OnScreenChange.Add(this,
                                       [this](ESubScreen, EScreen)
                                       {
                                           if (showDestroy_)
                                               ShowForDestroy(highlighted_, false);
                                       });
        auto& game = *ServerController::Game;
        game.OnReply.Add(this,
                         [this](OperationCode code, bool isDone)
                         {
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
        downCount_ = 0; // a menu has come between the press and its end
        isAwaiting_ = false;
        pending_.Stop();
    }

    void DestroySystem::OnFrame()
    {
        constexpr float nearlyFull = 0.92F; // a full ring would say that he may let go

        if (isAwaiting_)
            OnPointerDownHandler(InputManager::PointerPosition);
        if (isTapWaitShown_)
            TapProgress->FillAmount = std::min(TapProgress->FillAmount + Clock::FrameSeconds(), nearlyFull);
    }

    // ---- a press ----

    void DestroySystem::OnPointerDownHandler(Vector2 pos)
    {
        OnPointerDownHandler(pos, [this](const Hit& hit) { OnClick(hit); });
    }

    void DestroySystem::OnPointerDownHandler(Vector2 pos, const HitHandler& onClick)
    {
        constexpr float reach = 50;

        Physics::CastAll(RaycastExt::RaycastGetRay(pos), raycasts_,
                         {.Length = reach, .Layers = static_cast<LayerMask>(Layers::ClickMask), .Triggers = true});
        if (raycasts_.empty())
            return;
        if (const auto first = std::ranges::find_if(raycasts_, &TakesTaps); first != raycasts_.end())
        {
            if (Dock::I && Dock::I->ShowCliks)
                HitInoEffectsSystem::ShowHitInfoIcoText(first->Tag(), first->Point);
            onClick(Hit(*first));
        }
        if (IsActive())
            ++downCount_;
    }

    void DestroySystem::OnPointerUpOrDragHandler(Vector2)
    {
        // Where the ring is still shown and nobody pays, he has been told why.
        if (isTapWaitShown_ && pending_.IsRunning() && prevHit_ &&
            IsAnyOf(prevHit_->Tag, {Tags::Destroy, Tags::NotHideDestroy}))
            PlayerLinks::ShowReplicaSystem(LocalText::Get("LandHoldLonger"));
        downCount_ = 0;
        ResetPress();
    }

    void DestroySystem::ResetPress()
    {
        pending_.Stop();
        isAwaiting_ = false;
        prevHit_ = nullptr;
        HideProgress();
    }

    void DestroySystem::HideProgress()
    {
        isTapWaitShown_ = false;
        TapProgress->SetActive(false);
        TapProgress->FillAmount = 0;
    }

    bool DestroySystem::DoClick(Object& target)
    {
        const auto* renderer = target.GetComponentBelow<Renderer>();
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
        const auto tag = target.Tag;
        if (IsAnyOf(tag, {Tags::Click, Tags::Stolb, Tags::Box}))
            return DoClick(target);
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
        return tag == Tags::Selector;
    }

    void DestroySystem::OnClick(const Hit& raycast)
    {
        const Link<Object> target = &raycast.GetObject();
        if ((downCount_ == 0 && Click(*target)) || !target)
            return;
        if (!isAwaiting_)
            return BeginHold(raycast);
        if (target != prevHit_)
            ResetPress();
        else if (showDestroy_ || Times::TimeFromStartup - awaitingStartTime_ > AwaitTime)
            StartDestroy(*target);
    }

    void DestroySystem::BeginHold(const Hit& raycast)
    {
        auto& target = raycast.GetObject();
        if (IsAnyOf(target.Tag, {Tags::Stolb, Tags::Chest}))
            HoldBuilding(target);
        else if (IsAnyOf(target.Tag, {Tags::Destroy, Tags::NotHideDestroy}))
            HoldBlock(raycast);
        else if (auto* handler = target.GetComponent<IClick>();
                 handler && IsAnyOf(target.Tag, {Tags::Simulyant, Tags::Door, Tags::NotHide}))
            handler->OnClick();
        else
            ResetPress();
    }

    void DestroySystem::Await(Object& target)
    {
        isAwaiting_ = true;
        awaitingStartTime_ = Times::TimeFromStartup;
        prevHit_ = &target;
    }

    void DestroySystem::HoldBuilding(Object& target)
    {
        auto* view = target.GetComponentAbove<BuildingFrontController>();
        if (!view || !view->Building)
            ResetPress();
        else if (CapsuleManager::I->NowAction != ButtonControllerE::None)
            view->Action_Click();
        else if (view->Building->IsDestroing() && !Destroieds.contains(&target))
            Await(target);
    }

    void DestroySystem::HoldBlock(const Hit& raycast)
    {
        auto& target = raycast.GetObject();
        try
        {
            if (!PlayerLinks::IsInVision(raycast.Point) || Destroieds.contains(&target))
                return;
            auto* renderer = target.GetComponent<Renderer>();
            if (DefenceUIController::BuildRobot(target) || (renderer && TerraBuildingProfile::TryShowButton(*renderer)))
                return;
        }
        catch (const std::exception& error)
        {
            PlayerLinks::ShowReplicaSystem(LocalText::Get("LandSomethingBroken"));
            Log::Error(fmt::format("{0} {1}: {2}", target.Name, target.Tag, error.what()));
        }
        Await(target);
        if (auto* body = target.GetComponent<RigidBody>(); body && !body->IsKinematic)
        {
            body->AddForceAt(RaycastExt::RaycastGetMouseRay().Direction, raycast.Point);
            FallFinish(*raycast.Collider, *body);
        }
    }

    void DestroySystem::StartDestroy(Object& target)
    {
        isAwaiting_ = false;
        if (RTSTarget::I)
            RTSTarget::I->IgnoreCurrentClick = true;
        isTapWaitShown_ = true;
        TapProgress->SetActive(true);
        TapProgress->FillAmount = 0;
        TapProgress->GetTransform().SetPosition({InputManager::PointerPosition.X, InputManager::PointerPosition.Y, 0});
        AudioCollection::GameDronClick();

        auto* view = target.GetComponentAbove<BuildingFrontController>();
        if (view && UIImages::I)
            UIImages::I->RemoveFloatImage(*view);
        if (!view)
            pending_ = DestroyStone(target, GetDelayTime());
        else if (view->Building->IsDestroing())
            pending_ = Run(DestroyBuilding(view, GetDelayTime()));
    }

    // ---- what destroys what, in colours ----

    float DestroySystem::GetDelayTime() const
    {
        return showDestroy_ ? 0 : 1;
    }

    void DestroySystem::ShowForDestroy()
    {
        if (!showDestroy_)
            PlayerLinks::ShowReplicaSystem(LocalText::Get("LandHoldRock"));
        ShowForDestroy(showDestroy_ ? highlighted_.Get() : PlayerLinks::GetTerraUnderPlayer(), !showDestroy_);
    }

    void DestroySystem::ShowForDestroy(TerraDataBehaviour* terra, bool show)
    {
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
        for (const auto* block : terra->GetDestroyes())
            block->GetObject().GetOrAddComponent<MeshHolder>().SetMaterial(
                Materials::I->GetDestroyColor(block->GetTransform()),
                [](const Renderer& part) { return part.Name().find("Grass") == std::string::npos; });
    }
}
