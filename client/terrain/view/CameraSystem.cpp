#include "client/terrain/view/CameraSystem.h"

#include "base/Records.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/units/Person.h"
#include "client/core/InputManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/socialmap/SocialCloudController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "platform/device/Screen.h"
#include "platform/physics/Physics.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    RECORDS(CameraSystem)
    RESETS(Map, CameraSystem::IsJoisticMove)

    namespace
    {
        constexpr float NearModeEnterDistance = -3.5F, NearModeExitDistance = -9;
        constexpr float FollowModeMin = -2, FollowModeMax = -12, BattleModeMin = -1.5F, BattleModeMax = -12;
        constexpr float TacticModeMin = -4, TacticModeMax = -15, DovorotDistance = -10;
        constexpr float AutoRunDistance = -6.5F, AutoRunDistanceSpeed = 0.1F, AutoRunDistanceTimeout = 10;
        constexpr float OrthographicSizePerMetre = 0.7F;
        constexpr float TopPitch = 80, PitchSeconds = 0.6F;

        // The part of what is left that a movement covers in this frame, so that it is nearly over after so many
        // seconds.
        float Approach(float seconds)
        {
            constexpr float pace = 4;
            return 1 - std::exp(-pace * Clock::FrameSeconds() / std::max(seconds, 0.001F));
        }

        bool IsUpright()
        {
            return Screen::Orientation() == EOrientation::Portrait;
        }
    }

    // ---- life ----

    void CameraSystem::OnWake()
    {
        I = this;
        SetControl();
        DarkBorders = &Camera->GetObject().AddComponent<Vignette>();
        DarkBorders->SetEnabled(PlayerOptions::I().DarkBorders);
        MainCamera = Camera->GetComponent<Platform::Camera>();
        currentCamHeight_ = Camera->LocalPosition().Z;
        pitch_ = WantedPitch();
        RotateImmidiate(DefaultAngle);
    }

    void CameraSystem::OnStart()
    {
        target_ = PlayerLinks::PlayerPosition;
        GameEvents::DoOnPlayerEnter(this,
                                    [this]
                                    {
                                        if (auto* depth = Camera->GetComponent<DepthOfField>())
                                            depth->Focus = PlayerLinks::PlayerTransform;
                                    });
        GameEvents::OnBattleStart.Add(this, &CameraSystem::BreakOffRise);
        GameEvents::OnPlayerDeath.Add(this, &CameraSystem::BreakOffRise);
    }

    void CameraSystem::OnDisable()
    {
        wasNear_ = nearInBattle_;
        BlockInput(false);
    }

    // Its stick and button come back with the land, also where he has zoomed out a little since it began.
    void CameraSystem::OnEnable()
    {
        if (std::exchange(wasNear_, false))
            SetNearMode(true);
        BlockInput(IsZoomBlocked);
        BreakOffRise();
    }

    // After the hero has moved: a frame earlier he would tremble on the screen.
    void CameraSystem::OnLateFrame()
    {
        if (PlayerLinks::PlayerTransform)
        {
            target_ = PlayerLinks::PlayerTransform->Position();
            ShowEnergyDeath();
        }
        switch (viewMode_)
        {
        case ECameraMode::FollowMode: UpdateCameraFollowMode(true); break;
        case ECameraMode::BattleMode:
            !nearInBattle_&& PlayerOptions::I().BattleCam ? FrameBattle() : UpdateCameraFollowMode(false);
            break;
        case ECameraMode::TacticMode:
            BattleIsFollowPlayer = false;
            if (!BlockTacticalFollowPlayer)
                Self->SetPosition(target_);
            break;
        case ECameraMode::ExtraMode: Self->SetPosition(target_); break;
        case ECameraMode::AutoRunMode:
            FrameBattle();
            DriftToAutoRun();
            break;
        case ECameraMode::None: break;
        }
        yaw_ += AngleBetween(yaw_, wantedYaw_) * Approach(turnSeconds_);
        ApplyAngle(Approach(PitchSeconds));
    }

    // ---- modes ----

    void CameraSystem::SetViewMode(ECameraMode mode)
    {
        if (const auto own = std::exchange(viewBeforeRise_, std::nullopt)) // he is back, or needed here
        {
            rise_.Stop();
            currentCamHeight_ = own->second;
        }
        viewMode_ = mode;
        wasNear_ = ViewFromUp = false;
        if (const auto own = std::exchange(yawBeforePrinter_, std::nullopt))
            RotateImmidiate(*own);
        Self->SetPosition(target_);
        ClampZoom();
        ApplyAngle(1);
        ApplyFarClip();
        SetNearMode(currentCamHeight_ > NearModeEnterDistance);
        BlockTacticalFollowPlayer = false;
        OnCameraModeChanged(mode);

        if (viewMode_ == ECameraMode::TacticMode && IsAttached())
            SetCameraOrthographic();
        else if (viewMode_ != ECameraMode::BattleMode)
            SetCameraPerspective();
        if (viewMode_ == ECameraMode::AutoRunMode)
            Zoom(currentCamHeight_ = AutoRunDistance, 1);
        GameEvents::OnChangeCameraMode(viewMode_);
    }

    void CameraSystem::SetNearMode(bool near)
    {
        nearInBattle_ = near;
        GameEvents::OnNearModeChanged(near);
    }

    void CameraSystem::SetPosition(Vector3 position)
    {
        Self->SetPosition(target_ = position);
    }

    void CameraSystem::UpdateCameraFollowMode(bool clampAngle)
    {
        constexpr float mostAside = 100; // degrees

        BattleIsFollowPlayer = false;
        Self->SetPosition(target_);
        if (!rotateToPlayer_)
            return;
        const float behind = PlayerLinks::PlayerTransform ? PlayerLinks::PlayerTransform->Angles().Y : yaw_;
        if (IsJoisticMove && std::abs(AngleBetween(yaw_, behind)) > mostAside) // "back" would soon mean another way
            return TurnTo(yaw_, FollowRotateTime);
        if (clampAngle)
            lastClampedAngle_ = RaicastTestClampAngle(behind, lastClampedAngle_);
        const float slower = IsJoisticMove ? 2 : 1; // or "left" would be a narrow circle
        TurnTo(clampAngle ? lastClampedAngle_ : behind, slower * FollowRotateTime);
        RotateCamByZ(AngleBetween(yaw_, behind));
    }

    // The view stays as long as the hero and the pointer keep to the middle of the screen. An upright one has its
    // displays above, and the buttons of the fight at its right edge.
    void CameraSystem::FrameBattle()
    {
        constexpr float arrived = 0.05F, head = 2.4F;       // metres
        constexpr float mostRight = 0.66F, highest = 0.64F; // of an upright screen
        constexpr float belowBanners = 0.72F;               // of a wide one

        const bool isUpright = IsUpright();
        const auto [width, height] = Screen::Size();
        const auto leaves = [&](Vector3 point)
        {
            const auto pixel = MainCamera->ToPixels(point).XY();
            return !IsCameraInBattleRadius(pixel) ||
                   pixel.Y > (isUpright ? highest : belowBanners) * static_cast<float>(height) ||
                   (isUpright && pixel.X > mostRight * static_cast<float>(width));
        };
        BattleIsFollowPlayer = leaves(target_) || leaves(target_ + Vector3::Up * head) ||
                               !IsCameraInBattleRadius(InputManager::PointerPosition);
        isCentring_ = (isCentring_ || BattleIsFollowPlayer) && Vector3::Distance(Self->Position(), target_) > arrived;
        if (isCentring_)
            Self->SetPosition(Vector3::Lerp(Self->Position(), target_, Approach(DynamicMoveTime)));
    }

    void CameraSystem::DriftToAutoRun()
    {
        constexpr float nearEnough = 0.3F;

        const float distance = Camera->LocalPosition().Z; // a scene or a fall leaves another than he has chosen
        if (std::abs(distance - AutoRunDistance) <= nearEnough || !HasArrived() ||
            Times::TimeFromStartup - lastZoom_ < AutoRunDistanceTimeout)
            return;
        currentCamHeight_ = MoveTowards(distance, AutoRunDistance, AutoRunDistanceSpeed);
        zoom_.Kill();
        Camera->SetLocalPosition({0, 0, currentCamHeight_});
        ApplyFarClip();
    }

    // ---- turning ----

    void CameraSystem::SetControl()
    {
        UnsetControl();
        InputManager::OnDragHandler.Add(this, &CameraSystem::OnDragHandler);
        InputManager::OnZoom.Add(this, &CameraSystem::OnZoom);
    }

    void CameraSystem::UnsetControl()
    {
        InputManager::OnDragHandler.Remove(this, &CameraSystem::OnDragHandler);
        InputManager::OnZoom.Remove(this, &CameraSystem::OnZoom);
    }

    void CameraSystem::OnDragHandler(Vector2 value)
    {
        constexpr float mostAhead = 170; // degrees: more would be taken for a turn the other way round

        if ((CapsuleManager::I && CapsuleManager::I->IsActiveSelectPosition) ||
            (viewMode_ == ECameraMode::FollowMode && rotateToPlayer_))
            return;
        const float turn = value.X * DragScaler;
        RotateCamByZ(turn);
        TurnTo(yaw_ + std::clamp(AngleBetween(yaw_, wantedYaw_) + turn, -mostAhead, mostAhead), DynamicRotateTime);
    }

    void CameraSystem::TurnTo(float yaw, float seconds)
    {
        wantedYaw_ = yaw;
        turnSeconds_ = seconds;
    }

    void CameraSystem::Rotate(float angle)
    {
        rotateToPlayer_ = false;
        TurnTo(angle, FollowRotateTime);
    }

    void CameraSystem::RotateImmidiate(float angle)
    {
        yaw_ = wantedYaw_ = angle;
        CamRoot->SetLocalAngles({pitch_, yaw_, 0});
    }

    bool CameraSystem::RotateToPlayer(bool rotate)
    {
        return rotateToPlayer_ = rotate;
    }

    // The yaw nearest to the wanted one from which nothing stands between the camera and the hero.
    float CameraSystem::RaicastTestClampAngle(float baseAngle, float lastClampedAngle) const
    {
        const auto start = Self->Position() + Vector3::Up;
        const auto isFree = [&](float yaw)
        {
            const auto eye = Self->Position() + Quaternion::Euler(pitch_, yaw, 0) * Camera->LocalPosition();
            const auto hit = Physics::Between(start, eye, static_cast<LayerMask>(Layers::CameraMask));
            const auto* seen = hit ? hit->GetObject().GetComponent<Renderer>() : nullptr;
            return !seen || !seen->IsEnabled();
        };
        if (isFree(baseAngle))
            return baseAngle;
        if (isFree(lastClampedAngle))
            return lastClampedAngle;

        std::optional<float> best;
        const auto turnTo = [this](float yaw) { return std::abs(AngleBetween(yaw_, yaw)); };
        for (int step = 0; step < 360; step += std::max(AngleStep, 1))
            if (const auto yaw = static_cast<float>(step); (!best || turnTo(yaw) < turnTo(*best)) && isFree(yaw))
                best = yaw;
        return best.value_or(lastClampedAngle);
    }

    // Close to the hero the picture leans into a turn.
    void CameraSystem::RotateCamByZ(float turn)
    {
        constexpr float leastTurn = 5, leanPerDegree = -0.25F, mostLean = 10;

        if (!nearInBattle_ || !PlayerOptions::I().RotateCameraByZ || std::abs(turn) < leastTurn || lean_.IsActive())
            return;
        const float roll = std::clamp(leanPerDegree * turn, -mostLean, mostLean);
        lean_ = Sequence()
                    .Append(Tweens::RotateLocal(*Camera, {0, 0, roll}, DynamicRotateTime / 2))
                    .Append(Tweens::RotateLocal(*Camera, {}, DynamicRotateTime));
    }

    // ---- zoom, and the pitch that follows from it ----

    void CameraSystem::OnZoom(float amount)
    {
        if (IsZoomBlocked || !IsActive())
            return;
        currentCamHeight_ -= ZoomScaler * amount;
        lastZoom_ = Times::TimeFromStartup;
        ClampZoom();
        isCentring_ = true;
    }

    void CameraSystem::ClampZoom()
    {
        const float unclamped = currentCamHeight_;
        switch (viewMode_)
        {
        case ECameraMode::FollowMode: currentCamHeight_ = std::clamp(unclamped, FollowModeMax, FollowModeMin); break;
        case ECameraMode::BattleMode: currentCamHeight_ = std::clamp(unclamped, BattleModeMax, BattleModeMin); break;
        case ECameraMode::AutoRunMode: currentCamHeight_ = std::clamp(unclamped, FollowModeMax, TacticModeMin); break;
        case ECameraMode::TacticMode:
            currentCamHeight_ = std::clamp(unclamped, TacticModeMax, TacticModeMin);
            LeadIntoSocialMap(unclamped);
            break;
        default: break;
        }
        if (!IsAttached()) // a scene leads it, and gives all back at its end
            return;
        MainCamera->Size = -OrthographicSizePerMetre * Camera->LocalPosition().Z;
        Zoom(currentCamHeight_, ZoomTime);
        ApplyFarClip();
    }

    void CameraSystem::Zoom(float distance, float duration)
    {
        if (!IsAttached())
            return;
        zoom_.Kill();
        zoom_ = Tweens::MoveLocal(*Camera, EAxis::Z, distance, duration)
                    .SetDelay(-Clock::FrameSeconds()) // fingers begin another one in each frame: it moves in this one
                    .OnStep(this, [this] { MainCamera->Size = -OrthographicSizePerMetre * Camera->LocalPosition().Z; });
    }

    float CameraSystem::WantedPitch()
    {
        constexpr float tacticPitch = 45, autoRunPitch = 55, printerPitch = 90, middleDistance = 13, kneeSlope = 8;

        const float height = currentCamHeight_;
        if (height > 0)
            return tacticPitch;
        if (ViewFromUp)
            return viewMode_ == ECameraMode::ExtraMode ? printerPitch : TopPitch;
        if (viewMode_ == ECameraMode::TacticMode || viewMode_ == ECameraMode::AutoRunMode)
            return viewMode_ == ECameraMode::TacticMode ? tacticPitch : autoRunPitch;

        if (nearInBattle_ ? height < NearModeExitDistance : height >= NearModeEnterDistance)
            SetNearMode(!nearInBattle_);
        const float distance = height >= NearModeEnterDistance ? 3 - height
                               : height > FollowModeMax        ? middleDistance
                                                               : 1 - height - kneeSlope * (height - DovorotDistance);
        return std::min(std::log10(distance) * CamAngleCoefficient, TopPitch);
    }

    // From nearby he would see no more than the hero's feet: there it looks at his chest. The displays are above, on an
    // upright screen down to its upper third: the hero stands below the middle.
    void CameraSystem::ApplyAngle(float part)
    {
        constexpr float upright = 0.28F, wide = 0.12F; // lower by so much of half the picture's height
        constexpr float tall = 0.1F;                   // and from nearby, where his name would reach the displays
        constexpr float aboveBar = 0.42F;              // so far at most when he runs ahead of an upright view
        constexpr float chest = 1.2F, nearest = -2, far = -8;

        pitch_ = Lerp(pitch_, WantedPitch(), part);
        CamRoot->SetLocalAngles({pitch_, yaw_, 0});
        const bool isOnHero = viewMode_ == ECameraMode::FollowMode || viewMode_ == ECameraMode::BattleMode ||
                              viewMode_ == ECameraMode::AutoRunMode;
        const float nearness = std::clamp((Camera->LocalPosition().Z - far) / (nearest - far), 0.0F, 1.0F);
        if (!IsAttached())
            return;
        Vector3 place{0, isOnHero ? chest * nearness : 0, 0};
        if (isOnHero && !MainCamera->IsOrthographic)
        {
            const auto turn = Quaternion::Euler(pitch_, yaw_, 0);
            const Vector3 up = turn * Vector3::Up, ahead = target_ - Self->Position();
            const float slope = Sin(MainCamera->Angle / 2) / Cos(MainCamera->Angle / 2);
            const float half = -Camera->LocalPosition().Z * slope;
            const float halfAtHim = half + Vector3::Dot(ahead, turn * Vector3::Forward) * slope;
            const float room = aboveBar * halfAtHim + Vector3::Dot(ahead, up);
            const float lower = (upright + tall * nearness) * half;
            place += up * (IsUpright() ? std::clamp(room, -lower, lower) : wide * half);
        }
        CamRoot->SetLocalPosition(place);
    }

    void CameraSystem::ApplyFarClip()
    {
        constexpr float perMetre = 1.5F, degreesPerMetre = 3, least = 10;

        if (!IsAttached()) // a scene that leads the camera has its own range
            return;
        MainCamera->Far = std::max(
            PlayerOptions::I().CameraClipDistance - perMetre * currentCamHeight_ - pitch_ / degreesPerMetre, least);
    }

    // ---- out to the social map ----

    // Who zooms out beyond the tactical view rises through the clouds; they open the social map when they are dense.
    void CameraSystem::LeadIntoSocialMap(float unclamped)
    {
        constexpr float dense = 4, nearly = 0.1F; // metres

        // One swipe asks for more than the limit before the view has got there: he only wants to see the land.
        const bool isAtLimit = Camera->LocalPosition().Z <= TacticModeMax + nearly;
        // A hint's ring may wait on the land for long: it stops who only zooms, not who has asked for the map.
        const bool mayLeave = rise_.IsRunning() || (isAtLimit && !TutorialHelper::InProcess());
        const bool isLeading = currentCamHeight_ <= TacticModeMax && UIController::I &&
                               SocialCloudController::IsLandOpen() && !PlayerModel::I->Player->SocialMap.empty() &&
                               mayLeave && !IsSocialMapBlock && !PlayerLinks::IsBattle;
        overMaxZoom_ = isLeading ? overMaxZoom_ + currentCamHeight_ - unclamped : 0;
        if (overMaxZoom_ > 0)
        {
            UIObjects::SocialMapClouds()->Show(true, overMaxZoom_);
            areCloudsShown_ = overMaxZoom_ < dense; // else they open the map, whatever the wheel still does
            if (!areCloudsShown_)
                overMaxZoom_ = -dense;
        }
        else if (overMaxZoom_ == 0 && std::exchange(areCloudsShown_, false))
            UIObjects::SocialMapClouds()->Close();
    }

    void CameraSystem::GotoSocial()
    {
        if (PlayerLinks::IsBattle || IsSocialMapBlock || PlayerModel::I->Player->SocialMap.empty())
            return; // no map would open
        BreakOffRise();
        const std::pair own{viewMode_, currentCamHeight_};
        UIPlayController::I->SetCameraMode(ECameraMode::TacticMode);
        viewBeforeRise_ = own;
        rise_ = Run(ZoomOutToSocial());
    }

    // The hero is needed below. Clouds that have closed already part by themselves.
    void CameraSystem::BreakOffRise()
    {
        std::exchange(rise_, {}).Stop();
        if (viewBeforeRise_ && UIPlayController::I)
            UIPlayController::I->SetCameraMode(viewBeforeRise_->first);
        overMaxZoom_ = 0;
        if (std::exchange(areCloudsShown_, false))
            UIObjects::SocialMapClouds()->Close();
    }

    Routine CameraSystem::ZoomOutToSocial()
    {
        constexpr int frames = 100;
        constexpr float step = 11;

        for (int i = 0; i < frames; ++i)
        {
            co_await NextFrame{};
            OnZoom(step);
        }
    }

    // The picture pulses while one of the hero's energies is below zero.
    void CameraSystem::ShowEnergyDeath()
    {
        constexpr float darkness = 0.3F, swing = 20, middle = 10, calm = 7;

        const Person* hero = PlayerLinks::PlayerPerson;
        const auto isSpent = [](const Ref<PersonEnergy>& energy) { return energy && energy->IsSubZero; };
        const bool isDying = hero && (isSpent(hero->Fury) || isSpent(hero->Morale) || isSpent(hero->Vitality));
        EnergoDeath->SetEnabled(isDying || PlayerOptions::I().Aberration);
        EnergoDeath->Strength = isDying ? darkness : 0;
        EnergoDeath->Aberration = isDying ? swing * std::sin(2 * Times::TimeFromStartup) + middle : calm;
    }
}
