/*
 * Passes texts about units on to HitInoEffectsSystem, after finding the transform or positions
 * that it wants. The versions that take a pointer do nothing on null, so a caller need not test
 * its target first. Texts for developers pass only if DebugFlags holds their kind.
 */
#include "client/battle/units/ShowInfoExt.h"

#include "client/battle/hits/HitInoEffectsSystem.h"
#include "client/battle/units/Person.h"

namespace Trelvane::Client
{
    RESETS(Run, ShowInfoExt::DebugFlags)

    void ShowInfoExt::ShowHitInfo(const Person* target, const std::string& text)
    {
        if (target)
            HitInoEffectsSystem::ShowInfo(text, target->GetTransform());
    }

    void ShowInfoExt::ShowHitInfo(const Transform* target, const std::string& text, HitInfoTypeE type,
                                  HitIconInfoE icon)
    {
        // The second point lies one Up above the target, and both are read now, as positions and
        // not as a link to the transform.
        if (target)
            HitInoEffectsSystem::ShowHitInfo(text, type, target->Position(), target->Position() + Vector3::Up, icon);
    }

    void ShowInfoExt::ShowHitInfo(const Person& shooter, const Person& target, const std::string& text,
                                  HitInfoTypeE type, HitIconInfoE icon)
    {
        HitInoEffectsSystem::ShowHitInfo(text, type, shooter.Position(), target.Position() + Vector3::Up, icon);
    }

    void ShowInfoExt::ShowHitInfoIcoText(const Person& person, const std::string& text)
    {
        HitInoEffectsSystem::ShowHitInfoIcoText(text, person.Position());
    }

    void ShowInfoExt::ShowHitInfoDebug(const Transform& target, const std::string& text, EHitInfoFlags type)
    {
        if (HasAll(DebugFlags, type))
            HitInoEffectsSystem::ShowInfo(text, target);
    }
}
