/*
 * Shows a ring beneath one unit and keeps it in place. OnWake builds the circle once, SetSelector
 * fits it to a unit and shows it, and OnLateFrame then follows his position and health until he is
 * dead or inactive.
 */
#include "client/battle/props/LifeIndicator.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/Log.h"

namespace Trelvane::Client
{
    RECORDS(LifeIndicator)

    void LifeIndicator::SetSelector(Person* mob)
    {
        constexpr float diameter = 2.1f, lineWidth = 0.08f; // for a metre of his radius; in metres

        Target = mob;
        // No unit, a unit without a race and a turret all end in a hidden ring.
        const bool hasRing =
            mob && mob->CurPersonRace != EPersonRace::None && mob->CurPersonRace != EPersonRace::Turret;
        SetActive(hasRing);
        if (!hasRing)
        {
            LOG(Info, fmt::format("SetSelector {0} {1}", mob != nullptr, mob ? NameOf(mob->CurPersonRace) : ""));
            return;
        }
        // The circle is built one unit across, so the scale is its diameter: a Size of 1 gives
        // 2.1.
        GetTransform().SetScale(mob->Size * diameter);
        GetTransform().SetPosition(mob->Position());
        LifeRingImage->Width = lineWidth;
        ShowHealth();
    }

    void LifeIndicator::UnsetSelector()
    {
        SetActive(false);
        Target = nullptr;
    }

    void LifeIndicator::ShowHealth()
    {
        // Without a combat profile he is coloured as in full health.
        const float health = Target && Target->CombatProfile ? Target->GetHealthCoef() : 1;
        LifeIndicatorImage->Tint = LifeColors.At(health);
    }

    void LifeIndicator::OnWake()
    {
        constexpr int corners = 32;

        LifeRingImage->Points.clear();
        for (int i = 0; i < corners; ++i)
        {
            // The 32 corners lie 11.25 degrees apart.
            const float angle = 360.0f * static_cast<float>(i) / corners;
            LifeRingImage->Points.push_back(Vector3{Sin(angle), 0, Cos(angle)} / 2);
        }
    }

    void LifeIndicator::OnLateFrame()
    {
        // Target is kept here; only UnsetSelector or a new choice changes it.
        if (!Target || Target->IsDead() || !Target->IsActive())
            return SetActive(false);
        GetTransform().SetPosition(Target->Position());
        ShowHealth();
    }
}
