/*
 * Moves, turns or tints simple scenery and signs, each component on its own and without shared
 * state. All that runs each frame is scaled by the frame's length, so the pace does not hang on
 * the frame rate.
 */
#include "client/battle/props/Decorations.h"

#include "base/Records.h"
#include "platform/maths/Chance.h"
#include "platform/maths/Maths.h"
#include "platform/time/Clock.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(LevitationEffect, GlobalRotationAtStart, LocalUpdateRotation, Rotate, RotateObject, Move, HealthAnimUp,
            LightChange)

    namespace
    {
        // How many frames of a sixtieth of a second this one stands for.
        float Steps()
        {
            // At 30 frames a second this is 2, at 120 it is 0.5.
            return Clock::FrameSeconds() * 60;
        }
    }

    void LevitationEffect::OnStart()
    {
        constexpr float clearance = 0.3f;

        auto& dice = Chance::Source();
        const auto spin = [&] { return dice.Between(RotationSpeedMin, RotationSpeedMax); };
        const auto angle = [&] { return static_cast<float>(dice.Next(360)); };
        // Each axis gets its own speed, so the tumbling differs from one thing to the next.
        tumble_ = {spin(), spin(), spin()};
        GetTransform().Turn({angle(), angle(), angle()});
        floatSpeed_ = dice.Between(FloatSpeedMin, FloatSpeedMax);
        floatPosition_ = dice.Between(-FloatRadius, FloatRadius);
        if (!Target)
            Target = &GetObject().Child(0)->GetTransform();
        // The middle of the path lies so high that its lowest point is still 0.3 above the start:
        // with a radius of 0.3 the target floats between 0.3 and 0.9 above it.
        floatBasePosition_ = Target->Position().Y + FloatRadius + clearance;
    }

    void LevitationEffect::OnFrame()
    {
        floatPosition_ += floatSpeed_ * Steps();
        // The sign is set towards the middle, not flipped; a flip in two frames running would hold
        // the target outside the radius.
        if (std::abs(floatPosition_) > FloatRadius)
            floatSpeed_ = std::copysign(floatSpeed_, -floatPosition_);
        auto position = Target->Position();
        position.Y = floatBasePosition_ + floatPosition_;
        Target->SetPosition(position);
        if (Rotate)
            Target->Turn(tumble_ * Steps());
    }

    void GlobalRotationAtStart::OnStart()
    {
        constexpr float offTheGround = 0.01f;

        GetTransform().SetAngles(TargetRotation);
        GetTransform().Move(Vector3::Up * offTheGround);
    }

    void LocalUpdateRotation::OnFrame()
    {
        // Timer is also the share of full speed: after half a second it turns at half of RotateV.
        Timer = MoveTowards(Timer, 1, Clock::FrameSeconds());
        GetTransform().Turn(RotateV * (Timer * Clock::FrameSeconds()));
    }

    void Rotate::OnFrame()
    {
        constexpr float degreesASecond = 100;
        GetTransform().TurnAbout(Vector3::Up, degreesASecond * Clock::FrameSeconds());
    }

    void RotateObject::OnFrame()
    {
        constexpr float degreesASecond = 15;
        GetTransform().TurnAbout(Vector3::Up, degreesASecond * Clock::FrameSeconds());
    }

    void Move::OnFrame()
    {
        constexpr float share = 0.02f;
        // This makes 1.2 times Motion in a second.
        GetTransform().Move(Motion * (share * Steps()));
    }

    void HealthAnimUp::OnStart()
    {
        // Only the camera's turn about the vertical is taken, and only once, so the number stays
        // upright.
        if (const auto* camera = Camera::Main())
            GetTransform().SetAngles({0, camera->GetTransform().Angles().Y, 0});
    }

    void HealthAnimUp::OnFrame()
    {
        constexpr float rise = 0.2f, fading = 0.018f;

        GetTransform().Move(GetTransform().Up() * (rise * Steps()));
        // From an alpha of 1 it takes about 56 steps, a little under a second, to reach 0.
        Helth->Tint.A = std::max(Helth->Tint.A - fading * Steps(), 0.0f);
    }

    void LightChange::OnFrame()
    {
        clock_ = Platform::Repeat(clock_ + Clock::FrameSeconds(), TargetT);
        // With a round of 2 seconds it is darkest at 0, brightest at 1 second and dark again at 2.
        Fadelight->Intensity = Lerp(MaxIntensity, MinIntensity, std::abs(2 * clock_ / TargetT - 1));
    }
}
