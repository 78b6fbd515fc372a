#pragma once

#include <functional>

#include "platform/maths/Vector2.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct CustomAnimation;
    struct ElementCover;

    // A wavy chain of small explosions from one widget to another. It is made for one run and goes by itself.
    struct Snake : Component
    {
        using Action = std::function<void()>;

        Required<Object> DrawUI;
        Link<Object> Begin, End;
        float XDelta = 1;
        float YDelta = 40; // the height of the wave
        int StepValue = 30;
        float LineDelta = 50; // how far the particles of each level stray
        int WaveCount = 2;
        float ParticleExplosiveTime = 0.01f; // ticks of delay for a unit of the way

        FIELDS_AFTER(Component, DrawUI, XDelta, YDelta, StepValue, LineDelta, WaveCount, ParticleExplosiveTime)

        void StartShake(Object& from, Object& to);
        void ShowBubbles(Action onEnd);

        void OnFrame() override;

    protected:
        struct Chain
        {
            const char* ParticlePath;                     // their path, without the number
            float WaveAmplitude;                          // degrees of the sine for each wave; below 0 it is mirrored
            int Levels;                                   // 1 to 3 along the way
            std::function<void(CustomAnimation&)> OnStep; // with the last particle of each
        };

        // Answers the last particle; none when there is no way to go.
        CustomAnimation* DrawChain(const Chain& chain);

    private:
        CustomAnimation& CreateParticle(const char* path, Vector2 point, int level, int index, float degree);
    };

    // Carries the power of an element up to the balance of good and evil. An evil one shakes what it passes.
    struct EqulibriumSnake : Snake
    {
        FIELDS_AFTER(Snake)

        void StartShake(Object& from, Object& to, std::vector<Link<ElementCover>> elemlist, Action onEnd, bool isGood,
                        int maxParticleStage);

    private:
        void ShakeNear(CustomAnimation& particle);
        void Arrive(bool isGood, Action onEnd);

        std::vector<Link<ElementCover>> unshaken_;
    };
}
