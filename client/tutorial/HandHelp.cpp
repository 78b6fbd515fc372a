/*
 * Points a hand at one place in the world by cloning a picture onto the buttons' canvas and
 * playing a short sequence on it. The call with an object finds its middle and asks whether the
 * place can be seen; the other call makes the hand and starts a watcher that takes it away early.
 * Both share Hand, whose link is empty while no hand is there, and that lets a caller ask at every
 * tick.
 */
#include "client/tutorial/HandHelp.h"

#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/floats/UIImages.h"
#include "platform/objects/Clone.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Tweens.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    HandHelp& HandHelp::I()
    {
        static HandHelp one;
        return one;
    }

    void HandHelp::Show(const Transform& td)
    {
        if (!td.GetObject().IsActiveSelf())
            return td.GetObject().Destroy();
        const auto* renderer = td.GetComponentBelow<MeshRenderer>();
        const auto center = renderer ? renderer->Box().Center : td.Position();
        if (!Hand && UIImages::I && PlayerLinks::IsInVision(center) && CameraSystem::MainCamera->IsOnScreen(center, 0))
            Show(center, *UIImages::I->HandPrefab);
    }

    void HandHelp::Show(Vector3 center, const Image& original)
    {
        constexpr Vector2 from{200, -50};
        constexpr float life = 3, coming = 0.5F, flight = 1, tap = 0.2F, pressed = 0.7F;

        const auto s = CameraSystem::MainCamera->ToPixels(center);
        Hand = Clone(&original, {.Parent = &OuterCanvases::I->ButtonsCanvas->GetObject(),
                                 .Position = Vector3{s.X + from.X, s.Y + from.Y, s.Z}});
        auto& place = Hand->GetTransform();
        Hand->SetActive(true);
        Hand->Color = Color::White.WithAlpha(0);
        Sequence show;
        // One after another: 0.5 + 1 + 0.2 = 1.7 seconds, so of its 3 seconds the hand rests about
        // 1.3 on the spot.
        show.Append(Tweens::Fade(*Hand, 1, coming));
        show.Append(Tweens::Move(place, s, flight));
        show.Append(Tweens::Scale(place, pressed, tap));
        FrameLoop::Hub().Run(NotMove(Hand));
        Hand->GetObject().Destroy(life);
    }

    // It points to a place on the screen, so it goes when the view moves.
    Routine HandHelp::NotMove(Link<Image> hand)
    {
        constexpr float moved = 0.3F, turned = 1, leaving = 0.3F;

        // The camera's place is noted only after this second, so a move that is just ending when
        // the hand appears doesn't chase it away.
        co_await Seconds{1};
        if (!hand || !CameraSystem::MainCamera)
            co_return;
        const auto position = CameraSystem::MainCamera->GetTransform().Position();
        const auto rotation = CameraSystem::MainCamera->GetTransform().Rotation();
        const auto isStill = [position, rotation]
        {
            const auto& camera = CameraSystem::MainCamera;
            return camera && Vector3::Distance(camera->GetTransform().Position(), position) < moved &&
                   Quaternion::Angle(camera->GetTransform().Rotation(), rotation) < turned;
        };
        while (hand && isStill())
            co_await NextFrame{};
        if (!hand)
            co_return;
        hand->Color = Color::Red;
        // The sequence may still be running here, and would go on moving a hand that is leaving.
        Tweens::Kill(hand->GetTransform());
        Tweens::Kill(*hand);
        hand->GetObject().Destroy(leaving);
    }
}
