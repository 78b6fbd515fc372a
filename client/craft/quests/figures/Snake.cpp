/*
 * Draws a chain of small explosions along a sine wave between two objects and reports its arrival.
 * StartShake sets the ends; DrawChain then creates all the particles at once, and their growing
 * delays make the chain seem to run. The last particle has the longest delay, so the callers hang
 * the arrival on its first frame. EqulibriumSnake opens with an explosion, shakes the elements
 * near an evil chain and closes with a wave that carries the caller's end action.
 */
#include "client/craft/quests/figures/Snake.h"

#include <numbers>

#include "base/Records.h"
#include "client/craft/Base.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/quests/QuestScene.h"
#include "common/util/MathExtensions.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    RECORDS(Snake, EqulibriumSnake)

    using namespace QuestScene;

    namespace
    {
        constexpr const char* Explosion = "Craft/Animations/Quest/DeathSystem/Explosive";
        constexpr const char* GoodParticles = "Craft/Equilibrium/good_particles/good_";
        constexpr const char* EvilParticles = "Craft/Equilibrium/evil_particles/evil_";
        constexpr float Radians = std::numbers::pi_v<float> / 180;
        constexpr float Lingers = 2; // seconds after its chain has arrived
        constexpr float StepGrowth = 0.015f;

        // Splits the way into stretches: with three levels a share of 0.29 gives 1, 0.3 gives 2
        // and 0.6 gives 3; with two the change comes at the half. Fewer give 1.
        int LevelAt(float share, int levels)
        {
            if (levels < 3)
                return levels == 2 && share >= 0.5f ? 2 : 1;
            return share < 0.3f ? 1 : share < 0.6f ? 2 : 3;
        }

        // The trigger goes to the animation that is active now, so one must have been started
        // before.
        void AtFrame(CustomAnimation& animation, int frame, Snake::Action action)
        {
            animation.ActiveAnimation->Triggers.push_back(CustomAnimation::AtFrameDelegate(frame, std::move(action)));
        }
    }

    void Snake::StartShake(Object& from, Object& to)
    {
        Begin = &from;
        End = &to;
    }

    CustomAnimation* Snake::DrawChain(const Chain& chain)
    {
        if (!Begin || !End)
            return nullptr;
        if (const auto* area = DrawUI->GetComponent<Rectangle>())
            area->Refresh(); // a new one would forget the move
        auto& layer = DrawUI->GetTransform();
        // The layer is moved to the start and turned until its X axis points at the end, so the
        // wave below can be worked out as if the way were level.
        const auto way = PlaceOf(*End) - PlaceOf(*Begin);
        layer.SetPosition(Begin->GetTransform().Position());
        layer.SetAngles({0, 0, std::atan2(way.Y, way.X) / Radians});
        // World distance turned into units of the layer, in which the particles are placed.
        const float length = way.Length() / layer.WorldScale().X;
        // Radians of the sine for one unit of way. With 2 waves of 360 degrees and a length of 720
        // it is one degree, so the whole way holds two full sines; 180 would give one.
        const float turn = static_cast<float>(WaveCount) * chain.WaveAmplitude / length * Radians;

        CustomAnimation* last = nullptr;
        // When both ends share a place the length is 0, the loop never runs and the answer is
        // null, which callers must handle.
        for (int index = 0, step = StepValue; static_cast<float>(index) < length; index += step)
        {
            const auto along = static_cast<float>(index);
            const Vector2 point{along * XDelta, std::sin(along * turn) * YDelta};
            // The angle of the wave's tangent, from its derivative, so that each particle lies
            // along the curve.
            const float slope = std::atan2(std::cos(along * turn) * YDelta * turn, XDelta) / Radians;
            const int level = LevelAt(along / length, chain.Levels);
            // One more particle than the level: two at level 1, four at level 3.
            for (int particle = 0; particle <= level; ++particle)
                last = &CreateParticle(chain.ParticlePath, point, level, index, slope);
            if (chain.OnStep)
                chain.OnStep(*last);
            // Truncation keeps a step of 30 unchanged at levels 1 and 2 (0.45 and 0.9 become 0);
            // at level 3 it gains 1.35, so 1, and the gaps widen towards the end.
            step += ToIntTruncated(static_cast<float>(step * level) * StepGrowth);
        }
        return last;
    }

    CustomAnimation& Snake::CreateParticle(const char* path, Vector2 point, int level, int index, float degree)
    {
        auto& dice = MathExtensions::Rnd;
        // Higher levels mix two neighbouring pictures, 3 with 2 or 2 with 1. Level 1 has no lower
        // neighbour, so it takes no dice.
        const int number = level == 1 ? 1 : level - dice.Next(2);
        auto& particle = GlobalTime::CreateAnimationForAtlass(
            {}, *DrawUI, path + std::to_string(number),
            {.Speed = 1.5f, .IsDestroyOnEnd = true, .TimeDelay = ParticleExplosiveTime * static_cast<float>(index)});
        // The scatter grows with the level: a LineDelta of 50 at level 2 lets a particle lie up to
        // 100 above or below the curve.
        const int stray = ToIntTruncated(LineDelta) * level;
        particle.GetComponent<Rectangle>()->SetPosition(
            {point.X, point.Y + static_cast<float>(dice.Next(2 * stray + 1) - stray)});
        particle.GetTransform().SetLocalAngles({0, 0, degree});
        return particle;
    }

    void Snake::ShowBubbles(Action onEnd)
    {
        auto* last = DrawChain({GoodParticles, 360, 3, nullptr});
        // Without a chain no frame would ever report the arrival, so the end is reached here and
        // now.
        if (!last)
        {
            DestroyObject();
            if (onEnd)
                onEnd();
            return;
        }
        // The target is read now, because End is a link and may be empty by the time the chain
        // arrives.
        AtFrame(*last, 1,
                [this, onEnd, target = PlaceOf(*End)]
                {
                    GlobalTime::CreateAnimationForAtlass(target, *GetObject().Parent(), Explosion,
                                                         {.IsDestroyOnEnd = true}, onEnd);
                    GetObject().Destroy(Lingers);
                });
    }

    void Snake::OnFrame()
    {
        // A developer's key to run the chain by hand; if no ends are set, the object just goes.
        if (Input::WentUp(EKey::Y) && Base::IsDeveloper())
            ShowBubbles({});
    }

    void EqulibriumSnake::StartShake(Object& from, Object& to, std::vector<Link<ElementCover>> elemlist, Action onEnd,
                                     bool isGood, int maxParticleStage)
    {
        constexpr int ChainFrame = 4;
        Snake::StartShake(from, to);
        // A good chain leaves the list empty, so ShakeNear finds nothing to shake.
        if (!isGood)
            unshaken_ = std::move(elemlist);
        const auto draw = [=, this]
        {
            auto* last = DrawChain({isGood ? GoodParticles : EvilParticles, isGood ? 180.0f : -180.0f, maxParticleStage,
                                    [this](CustomAnimation& particle) { ShakeNear(particle); }});
            if (last)
                AtFrame(*last, 1, [=, this] { Arrive(isGood, onEnd); });
            else
                Arrive(isGood, onEnd);
        };
        // The chain waits for the fourth frame of the explosion, and the guard drops it if the
        // snake is gone by then.
        AtFrame(GlobalTime::CreateAnimationForAtlass(PlaceOf(from), *UILinks::I->EffectUI, Explosion), ChainFrame,
                Lifetime(this).Guard(draw));
    }

    void EqulibriumSnake::ShakeNear(CustomAnimation& particle)
    {
        constexpr float Reach = 150, Punch = 0.2f;
        // The reach follows the particle's scale: at 0.5 it is 75.
        const float reach = Reach * particle.GetTransform().WorldScale().X;
        const auto isNear = [&](const Link<ElementCover>& element)
        { return element && (PlaceOf(element->GetObject()) - PlaceOf(particle.GetObject())).Length() <= reach; };
        // At most one element for each step of the chain; a second one in reach is left for the
        // next particles.
        const auto near = std::ranges::find_if(unshaken_, isNear);
        if (near == unshaken_.end())
            return;
        // This is called while the chain is being drawn, so the punch waits until the particle
        // itself appears. The element may vanish in between, hence the link and the test.
        AtFrame(particle, 1,
                [element = *near]
                {
                    if (!element)
                        return;
                    Tweens::Kill(element->GetTransform(), true);
                    Tweens::PunchScale(element->GetTransform(), {Punch, Punch, Punch}, 1, 3);
                });
        // Taken off the list so that later particles do not shake it again.
        unshaken_.erase(near);
    }

    void EqulibriumSnake::Arrive(bool isGood, Action onEnd)
    {
        constexpr int WaveFrame = 40;
        const CustomAnimation::How fast{.Speed = 2, .IsDestroyOnEnd = true};
        GetObject().Destroy(Lingers);
        // If the end has gone, the snake's own place serves, and onEnd still has its wave to
        // follow.
        const auto target = PlaceOf(End ? *End : GetObject());
        auto& gathering = GlobalTime::CreateAnimationForAtlass(
            target, *UILinks::I->StartsUI, isGood ? "Craft/Equilibrium/good_clouds" : "Craft/Equilibrium/evil_rocks",
            fast);
        // Copies all it needs and not the snake, which may be destroyed before this frame comes.
        AtFrame(gathering, WaveFrame,
                [=]
                {
                    GlobalTime::CreateAnimationForAtlass(
                        target, *UILinks::I->StartsUI,
                        isGood ? "Craft/Equilibrium/good_wave" : "Craft/Equilibrium/evil_wave", fast, onEnd);
                });
    }
}
