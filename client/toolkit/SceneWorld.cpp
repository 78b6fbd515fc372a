/*
 * Helpers that work on the transforms, the navigation agents and the ground of a scene. Turning
 * goes frame by frame: a signed angle is measured from the wanted direction to the present one,
 * and the part is turned against that sign by no more than the frame's share of the speed. The
 * ground is found by casting rays at the layers of TerraMask. Orders to move set a destination or
 * a ready path and then clear IsStopped, so that a halted agent sets off again.
 */
#include <cmath>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/Navigation.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{

    namespace
    {
        // The ray starts 20 above the point and is 50 long, so ground is found from 20 above the
        // point down to 30 below it.
        constexpr float SearchHeight = 20;
        constexpr float SearchDistance = 50;

        Vector3 OnGround(Vector3 way)
        {
            return {way.X, 0, way.Z};
        }

        // The angle runs from the wanted direction to the present one, so a positive angle is
        // undone by a negative step: 30 with a step of 2 gives -2. The step must not be negative.
        float TurnTowards(float angle, float step)
        {
            return angle > 0 ? -step : step;
        }

        // The direction of rest from which the turning limits are measured. An object without a
        // parent takes the world's forward.
        Vector3 ForwardAbove(const Transform& part)
        {
            const auto* parent = part.GetObject().Parent();
            return parent ? parent->GetTransform().Forward() : Vector3::Forward;
        }
    }

    void SceneComponentsExt::SetLocalX(Transform& place, float x)
    {
        const auto at = place.LocalPosition();
        place.SetLocalPosition({x, at.Y, at.Z});
    }

    void SceneComponentsExt::SetLocalY(Transform& place, float y)
    {
        const auto at = place.LocalPosition();
        place.SetLocalPosition({at.X, y, at.Z});
    }

    void SceneComponentsExt::SetPositionAndRotation(Transform& place, const Transform& target)
    {
        place.SetPositionAndRotation(target.Position(), target.Rotation());
    }

    std::string SceneComponentsExt::ToStringSaveName(Vector3 v)
    {
        return fmt::format("{0},{1},{2}", ToIntHalfAway(v.X), ToIntHalfAway(v.Y), ToIntHalfAway(v.Z));
    }

    void SceneComponentsExt::RotateExt(Transform& place, Vector3 point)
    {
        const auto forward = place.Forward();
        const auto way = (point - place.Position()).Unit();
        place.LookAt(place.Position() + Vector3::Slerp(forward, way, std::min(Vector3::Angle(forward, way), 1.0F)));
    }

    // Turns about the vertical only and returns the signed turn. At a speed of 90 and a frame of
    // 0.02 seconds the step is 1.8, so an angle of 30 gives a turn of -1.8.
    float SceneComponentsExt::RotateSmooth(Transform& part, const Transform& target, float speed)
    {
        const auto way = OnGround(target.Position() - part.Position());
        const float angle = Vector3::SignedAngle(way, part.Forward(), Vector3::Up);
        // Capped by the angle that is left, so the last step ends at the target instead of going
        // past it.
        const float step = std::min(std::abs(angle), Clock::FrameSeconds() * speed);
        const float turn = TurnTowards(angle, step);
        part.TurnAbout(Vector3::Up, turn);
        return turn;
    }

    // One part turns sideways and the other tilts, each by one step a frame, from angles taken
    // before either has moved. True means that a part was more than a step off its aim, also when
    // its limit held it back.
    bool SceneComponentsExt::RotateSmooth(Transform& horizontal, Transform& vertical, const Transform& target,
                                          float speed, float maxVerticalAngel, float maxGorizontalAngel)
    {
        const auto about = [](Vector3 from, Vector3 to) { return Vector3::SignedAngle(from, to, Vector3::Up); };
        const auto way = target.Position() - vertical.Position();
        const auto left = vertical.Right() * -1.0F;
        const float aside = about(OnGround(way), horizontal.Forward());
        const float wanted = about(way, horizontal.Up());
        const float raised = about(vertical.Forward(), horizontal.Up());
        const float turned = about(ForwardAbove(horizontal), horizontal.Forward());
        const float tilted = Vector3::SignedAngle(ForwardAbove(vertical), vertical.Forward(), left);
        const float step = Clock::FrameSeconds() * speed;

        bool isTurning = false;
        // Closer than one step the part is left as it is, so it does not swing to and fro around
        // the target.
        if (step < std::abs(aside))
        {
            const float turn = TurnTowards(aside, step);
            // The limit is the whole arc, half to either side of the rest: with 90 a turn must end
            // less than 45 from it. From 360 on there is no limit.
            if (maxGorizontalAngel >= 360 || std::abs(turn + turned) < maxGorizontalAngel / 2)
                horizontal.TurnAbout(Vector3::Up, turn);
            isTurning = true;
        }
        // Both are angles from the horizontal part's up axis, and only their sizes count. A target
        // at 100 and a part at 90 give 10: the part points too high, and the tilt is -step.
        const float above = std::abs(wanted) - std::abs(raised);
        if (step < std::abs(above))
        {
            const float tilt = TurnTowards(above, step);
            if (std::abs(tilt + tilted) < maxVerticalAngel / 2)
                vertical.TurnAbout(left, tilt);
            isTurning = true;
        }
        return isTurning;
    }

    // On a miss the result stays at the start of the ray, height above the point, and only the
    // returned false tells the caller.
    bool SceneComponentsExt::GetPositionOnTerra(Vector3 point, Vector3& result, float height, float distance)
    {
        result = point + Vector3::Up * height;
        const auto hit = Physics::Cast(Ray{result, Vector3::Up * -1.0F},
                                       {.Length = distance, .Layers = static_cast<uint32_t>(Layers::TerraMask)});
        if (hit)
            result.Y = hit->Point.Y;
        return hit.has_value();
    }

    bool SceneComponentsExt::GetPositionOnTerra(Vector3 point, Vector3& result)
    {
        return GetPositionOnTerra(point, result, SearchHeight, SearchDistance);
    }

    Vector3 SceneComponentsExt::GetPositionOnTerra(Vector3 point, float height)
    {
        Vector3 result;
        GetPositionOnTerra(point, result, height, SearchDistance);
        return result;
    }

    bool SceneComponentsExt::IsInVision(Vector3 from, Vector3 to, float distance, float height)
    {
        return Physics::Cast(Ray{from + Vector3::Up * height, (to - from).Unit()},
                             {.Length = distance, .Layers = static_cast<uint32_t>(Layers::TerraMask)})
            .has_value();
    }

    float SceneComponentsExt::GetMeshSize(const Object& o)
    {
        const auto* collider = o.GetComponentBelow<Collider>();
        return collider ? collider->Box().Size.Length() : 1;
    }

    float SceneComponentsExt::GetMeshSizeXZ(const Object& o)
    {
        const auto* collider = o.GetComponentBelow<Collider>();
        if (!collider)
            return 1;
        const auto size = collider->Box().Size;
        const float across = std::pow(size.X * size.X + size.Z * size.Z, 0.3F);
        return std::max(across * collider->GetTransform().WorldScale().X, 1.0F);
    }

    void SceneComponentsExt::MoveTo(NavAgent& agent, Vector3 target)
    {
        agent.SetDestination(target);
        agent.IsStopped = false;
    }

    void SceneComponentsExt::MoveTo(Person& person, Vector3 target)
    {
        if (auto* agent = person.GetComponent<NavAgent>())
            MoveTo(*agent, target);
    }

    // Made for repeated calls: a target 0.3 away from the present destination changes nothing,
    // while one 0.6 away becomes the new destination.
    void SceneComponentsExt::MoveToLazy(NavAgent& agent, Vector3 target)
    {
        if (!agent.IsOnMesh())
            return;
        if (ClientPositionExt::GetDistance(agent.Destination(), target) > 0.5F)
            agent.SetDestination(target);
        agent.IsStopped = false;
    }

    // The path is found within this call, over the agent's own areas, and handed over whole.
    void SceneComponentsExt::MoveToPriority(NavAgent& agent, Vector3 target)
    {
        agent.SetPath(Navigation::FindPath(agent.GetTransform().Position(), target, agent.Areas));
        agent.IsStopped = false;
    }

    void SceneComponentsExt::MoveToPriorityEn(NavAgent& agent, Vector3 target)
    {
        agent.SetEnabled(true);
        MoveToPriority(agent, target);
    }
}
