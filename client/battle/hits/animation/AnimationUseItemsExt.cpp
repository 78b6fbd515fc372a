/*
 * Puts tools and effects at the armour points of a figure. The Use methods choose a pose, a prefab
 * and a point and leave the rest to StartUseItem, which starts the pose, creates the tool at the
 * point and lets it grow. A point that is not found is logged and replaced by the figure itself,
 * so the tool still appears. Callers have to expect null when the prefab gives nothing.
 */
#include "client/battle/hits/animation/AnimationUseItemsExt.h"

#include <fmt/format.h>

#include "client/battle/hits/animation/AnimationExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "platform/animation/Animator.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float GrowSeconds = 0.3f;

        Object& PlaceOf(const Animator& animator, ArmorParts4Add part)
        {
            const auto* point = AnimationUseItemsExt::GetArmorPart(animator, part);
            return point ? point->GetObject() : animator.GetObject();
        }

        void Sound(const Animator& animator, const std::string& name)
        {
            AudioCollection::PlayOuterSoundBindTarget(animator.GetObject(), name, AudioCollection::SimulyantDist());
        }
    }

    ArmorPart4Add* AnimationUseItemsExt::GetArmorPart(const Animator& animator, ArmorParts4Add part)
    {
        // The first point with the wanted part wins, so a second one with the same part is not
        // reached.
        for (auto* point : animator.GetComponentsBelow<ArmorPart4Add>(true))
            if (point->ArmorPart == part)
                return point;
        Log::Error(animator.ToText() + " No ArmorPart: " + NameOf(part));
        return nullptr;
    }

    Transform* AnimationUseItemsExt::ShowEffectInPart(const Animator& animator, EVisualEffect effect,
                                                      ArmorParts4Add part, float time)
    {
        auto* shown = PrefabExt::Instantiate(effect, &PlaceOf(animator, part), time);
        return shown ? &shown->GetTransform() : nullptr;
    }

    Transform* AnimationUseItemsExt::StartUseItem(Animator& animator, ESpecialAnimation anim, EEnviroment obj,
                                                  ArmorParts4Add part)
    {
        // The pose starts before the tool is made, so the figure moves even when there is no
        // prefab and null is returned.
        AnimationExt::SetAnimation(animator, anim);
        auto* tool = PrefabExt::InstantiateIn0<Transform>(obj, PlaceOf(animator, part));
        if (!tool)
        {
            Log::Error(fmt::format("Error StartUseItem {0} in {1}:\n{2}", NameOf(obj), NameOf(part), "no template"));
            return nullptr;
        }
        // The tool starts at scale zero and grows to full size in 0.3 seconds, so that it does not
        // pop into view.
        tool->SetScale(0);
        Tweens::Scale(*tool, 1, GrowSeconds);
        return tool;
    }

    Transform* AnimationUseItemsExt::UseHummer(Animator& animator, bool wall)
    {
        // The wall changes only the pose; the tool and its point are the same either way.
        return StartUseItem(animator, wall ? ESpecialAnimation::UseHummerWall : ESpecialAnimation::UseHummerGround,
                            EEnviroment::SimulyantsJackHammer, ArmorParts4Add::Hummer);
    }

    Transform* AnimationUseItemsExt::UseScanner(Animator& animator)
    {
        Sound(animator, AudioCollection::GameClear);
        return StartUseItem(animator, ESpecialAnimation::SkanerStart, EEnviroment::SimulyantsScanner,
                            ArmorParts4Add::LeftHand);
    }

    Transform* AnimationUseItemsExt::UseArms(Animator& animator, ESpecialAnimation animation)
    {
        // The arms may bring an animator of their own: the figure takes the Hands1 pose, and the
        // requested animation goes to the arms. If the arms or their animator are absent that step
        // is left out, and the sound plays all the same.
        auto* arms =
            StartUseItem(animator, ESpecialAnimation::Hands1, EEnviroment::SimulyantsRoboHands, ArmorParts4Add::Spine);
        if (auto* own = arms ? arms->GetComponentBelow<Animator>() : nullptr)
            AnimationExt::SetAnimation(*own, animation);
        Sound(animator, AudioCollection::GameUseArms);
        return arms;
    }

    Transform* AnimationUseItemsExt::UsePanel(Animator& animator)
    {
        Sound(animator, AudioCollection::GameScan);
        return StartUseItem(animator, ESpecialAnimation::PanelStart, EEnviroment::SimulyantsPanel,
                            ArmorParts4Add::RightHand);
    }
}
