/*
 * Slides the layers of the start screen sideways after the pointer. OnStart takes the middle from
 * Layer1 and fades the layers in; from then on OnFrame turns the pointer's place into
 * MovePosition, and Parallax draws each layer towards its own share of it. The planet, cloud and
 * moon have negative shares and so drift against the others.
 */
#include "client/ui/ParallaxController.h"

#include <algorithm>

#include "base/Records.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/time/Clock.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ParallaxController)

    namespace
    {
        // A screen that nobody can tilt follows the pointer: up to a quarter of a right angle to each side.
        Vector3 Tilt()
        {
            const float width = Interface::Current().Size().X;
            // The pointer may lie outside the screen, hence the limits. At a quarter of the width
            // x is 0.25 and the tilt -0.125.
            const float x = std::clamp(Input::PointerPosition().X / width, 0.0f, 1.0f);
            return {(x - 0.5f) / 2, 0, 0};
        }
    }

    void ParallaxController::OnStart()
    {
        if (Layer1)
            MovePosition = Layer1->GetTransform().Position().X;
        CenterPosition = {MovePosition, 0};
        if (FirstScreenLines)
            FirstScreenLines->OnEnd.Add(this, [this] { FirstScreenLines->SetActive(false); });
        const std::pair<Layer, float> comings[] = {
            {Layer2, 3}, {Layer1, 3.5f}, {Layer1b, 4}, {Layer3, 4.5f}, {Layer4, 5}};
        for (const auto& [layer, delay] : comings)
            if (layer)
                Tweens::FadeAll(*layer, 1, 1, 0).SetDelay(delay);
        Delay(1, &AudioCollection::Flash);
    }

    void ParallaxController::OnFrame()
    {
        if (IsStop && IsStoped)
            return;
        // With the target at 0 the planet, cloud and moon ease back to the middle, while the near
        // layers keep their last place.
        if (IsStop)
            MovePosition = 0;
        else
        {
            GyroPosition = Tilt();
            // Tilt gives at most 0.25 to either side, so the product stays between -75 and 75,
            // inside these limits.
            MovePosition = std::clamp(GyroPosition.X * 300, -100.0f, 200.0f);
            Parallax(Layer1, 1);
            Parallax(Layer1b, 0.9f);
            Parallax(Layer2, 0.8f);
            Parallax(Layer3, 0.6f);
            Parallax(Layer4, 0.4f);
        }
        MovePlanet();
    }

    void ParallaxController::MovePlanet() const
    {
        Parallax(LayerPlanet, -0.1f);
        Parallax(LayerCloud, -0.15f);
        Parallax(LayerMoon, -0.05f);
    }

    void ParallaxController::Parallax(const Layer& layer, float effect) const
    {
        if (!layer || !layer->IsActive())
            return;
        auto& place = layer->GetTransform();
        const float x = place.LocalPosition().X;
        // The layer covers a part of the remaining way: from 0 towards 60, a frame of 0.1 seconds
        // moves it by 6. The cap keeps a frame longer than a second from overshooting.
        const float share = std::min(1.0f, Clock::FrameSeconds());
        place.SetLocalPosition({x + (MovePosition * effect - x) * share, 0, 0});
    }
}
