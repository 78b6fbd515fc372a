/*
 * Puts a ring under each unit of a list, from a pool that lasts between calls. The shorter
 * overload takes the prefab and the parent from the singleton root and does nothing without them.
 * The longer one clones rings until there are enough, gives the i-th to the i-th unit and switches
 * off the surplus for later use.
 */
#include "client/battle/hero/CircleAroundPerson.h"

#include "base/Records.h"
#include "client/battle/hero/GroundRing.h"
#include "client/battle/props/PodswetcaSingletonRoot.h"
#include "client/battle/units/Person.h"
#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Client
{
    RECORDS(CircleAroundPerson)
    RESETS(Map, CircleAroundPersonExt::Podsvetkas)

    void CircleAroundPerson::Show(const TargetDescription& m, float podsvetkasSize, bool red)
    {
        const auto& unit = *m.Person;
        GetTransform().SetPosition(unit.Position());
        SetActive(unit.CurPersonRace != EPersonRace::Turret);
        // The place is set on every call, but the shape only when the ring passes to another unit.
        if (std::exchange(Target, m.Person) == &unit)
            return;
        GroundRing::Shape(*Circle, unit.Size * podsvetkasSize);
        if (red)
            Circle->Tint = Color::Red;
    }

    void CircleAroundPersonExt::ShowTargets(std::span<const TargetDescription> toShow)
    {
        const PodswetcaSingletonRoot* root = PodswetcaSingletonRoot::I;
        if (const auto* ring =
                root && root->PodsvetkaPrefab ? root->PodsvetkaPrefab->GetComponent<CircleAroundPerson>() : nullptr)
            ShowTargets(toShow, *ring, &root->GetObject(), PodsvetkaSize, false);
    }

    void CircleAroundPersonExt::ShowTargets(std::span<const TargetDescription> toShow,
                                            const CircleAroundPerson& podsvetkaPrefab, Object* root,
                                            float podsvetkaSize, bool red)
    {
        // Links to destroyed rings go first, because the loop below calls through each one.
        RemoveDead(Podsvetkas);
        while (Podsvetkas.size() < toShow.size())
            Podsvetkas.emplace_back(Clone(&podsvetkaPrefab, {.Parent = root}));
        for (size_t i = 0; i < Podsvetkas.size(); ++i)
        {
            if (i < toShow.size())
                Podsvetkas[i]->Show(toShow[i], podsvetkaSize, red);
            else
                Podsvetkas[i]->SetActive(false);
        }
    }
}
