#include "client/battle/hero/AngleDetector.h"

#include "base/Records.h"
#include "client/battle/hero/GroundRing.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "platform/world/LineRenderer.h"

namespace Trelvane::Client
{
    RECORDS(AngleDetector)

    void AngleDetector::Init(float radius, float angle, AllowTargetTypeE targets)
    {
        Radius = radius;
        RealAngle = angle;
        AllowedTargets = targets;
        if (!Cone)
            return;
        GroundRing::Shape(*Cone, radius, angle / 360);
        Cone->GetTransform().SetLocalAngles({0, -angle / 2, 0});
    }

    bool AngleDetector::Counts(const Person& unit) const
    {
        if (!SelfRoot || &unit.GetTransform() == SelfRoot.Get())
            return false;
        if (AllowedTargets == AllowTargetTypeE::Players)
            return unit.IsPlayer || unit.GetEFraction() == EFraction::Player;
        return unit.GetEFraction() == EFraction::Enemy;
    }

    bool AngleDetector::Covers(const Person& unit) const
    {
        const auto way = GetTransform().DirectionToLocal(unit.Position() - GetTransform().Position());
        const Vector3 flat{way.X, 0, way.Z};
        return std::abs(way.Y) <= Height / 2 && flat.Length() <= Radius &&
               Vector3::Angle(Vector3::Forward, flat) <= RealAngle / 2;
    }

    void AngleDetector::OnFrame()
    {
        std::erase_if(Targets, [](const auto& unit) { return !unit; });
        for (const auto& unit : std::vector(PersonList::I().All))
        {
            if (!unit)
                continue;
            const auto listed = std::ranges::find(Targets, unit.Get(), &Link<Person>::Get);
            if (listed == Targets.end() && Counts(*unit) && Covers(*unit))
            {
                Targets.push_back(unit);
                OnDetectorEnter(FarAngle, *unit);
            }
            else if (listed != Targets.end() && !Covers(*unit))
            {
                Targets.erase(listed);
                OnDetectorLeave(FarAngle, *unit);
            }
        }
    }
}
