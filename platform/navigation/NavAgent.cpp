/*
 * Moves an agent along its path, one frame at a time. Where it stands on the mesh is the truth,
 * and its object is put there afterwards; the place last shown tells whether the game has moved
 * the object meanwhile. Step first catches up with such a move and with changes of the mesh, then
 * picks a velocity towards the next corner, adds the push from other agents, slides along the mesh
 * and shows the result. Agents see each other through the navigation's list, which they join when
 * enabled and leave when disabled.
 */
#include "platform/navigation/NavAgent.h"

#include <limits>

#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr float Near = 0.05f; // so close to a corner it is reached

        // Steering is level: height comes from the mesh, so a slope must not count as distance to
        // a corner or tilt the object.
        Vector3 Flat(Vector3 way)
        {
            return {way.X, 0, way.Z};
        }
    }

    void NavAgent::OnEnable()
    {
        auto& navigation = Navigation::Current();
        navigation_ = &navigation;
        navigation.agents_.push_back(this);
        velocity_ = {};
        Stand(GetTransform().Position(), 2 * Radius);
    }

    void NavAgent::OnDisable()
    {
        ClearPath();
        isOnMesh_ = false;
        // The link can be empty, as before the first OnEnable; then there is no list to leave.
        if (navigation_)
            std::erase(navigation_->agents_, Link<NavAgent>(this));
    }

    bool NavAgent::IsOnMesh() const
    {
        return isOnMesh_;
    }

    // Takes the place of the object, not of its foot, and looks for the mesh near it. It moves
    // neither the object nor the path, which is up to the caller.
    bool NavAgent::Stand(Vector3 point, float reach)
    {
        // Noted here, so that FollowMesh does not do the same work again for this version of the
        // mesh.
        version_ = Navigation::Version();
        const auto foot = point - Vector3::Up * BaseOffset;
        const auto found = Navigation::Nearest(foot, std::max(reach, 0.5f), Areas);
        isOnMesh_ = found.has_value();
        // Without a mesh in reach it stays where it was put, and NextPosition gives the same point
        // back.
        ground_ = found.value_or(foot);
        shown_ = point;
        if (!HasPath())
            destination_ = ground_;
        return isOnMesh_;
    }

    bool NavAgent::Warp(Vector3 point)
    {
        // Comes first, so that Stand makes the new ground its destination. The path is gone even
        // when no mesh is found and the object stays put.
        ClearPath();
        if (!Stand(point, 2 * Radius))
            return false;
        shown_ = NextPosition();
        GetTransform().SetPosition(shown_);
        return true;
    }

    // The way is a length for this one call, not a velocity. The path is left alone, and the agent
    // walks on to its next corner from the new place.
    void NavAgent::Move(Vector3 way)
    {
        if (isOnMesh_)
            ground_ = Navigation::Slide(ground_, ground_ + way, Areas);
        // The place shown must be noted along with it, or the next Step would take this for a move
        // by the game and look for the mesh anew.
        if (isOnMesh_ && Moves)
            GetTransform().SetPosition(shown_ = NextPosition());
    }

    Vector3 NavAgent::NextPosition() const
    {
        return ground_ + Vector3::Up * BaseOffset;
    }

    // ---- the path ----

    bool NavAgent::SetDestination(Vector3 point)
    {
        auto path = isOnMesh_ ? Navigation::FindPath(ground_, point, Areas) : NavPath();
        const bool isFound = path.IsFound();
        // SetPath resets the destination and the lost mark, so both are set after it. The point
        // asked for is kept even without a path, because FollowMesh tries it again when the mesh
        // changes.
        SetPath(std::move(path));
        destination_ = point;
        isLost_ = !isFound;
        return isFound;
    }

    void NavAgent::SetPath(NavPath path)
    {
        path_ = std::move(path);
        // Corner 0 is where the path begins, so the first one to walk to is 1.
        corner_ = 1;
        isLost_ = false;
        destination_ = path_.IsFound() ? path_.Corners.back() : ground_;
    }

    void NavAgent::ClearPath()
    {
        SetPath({});
    }

    // Adds up the legs from where it stands: with corners ahead at (3, 0, 0) and (3, 0, 4), seen
    // from the origin, it is 3 + 4 = 7. Without a path, or once it has arrived, it is 0.
    float NavAgent::RemainingDistance() const
    {
        if (isLost_)
            return std::numeric_limits<float>::infinity();
        float rest = 0;
        auto from = ground_;
        for (size_t i = corner_; i < path_.Corners.size(); ++i)
        {
            rest += Vector3::Distance(from, path_.Corners[i]);
            from = path_.Corners[i];
        }
        return rest;
    }

    // ---- every frame ----

    void NavAgent::Step(float seconds)
    {
        // Distances are divided by the seconds further down, so a frame without time must end
        // here.
        if (seconds <= 0)
            return;
        if (!(GetTransform().Position() == shown_) && Moves) // the game has put it elsewhere
            Stand(GetTransform().Position(), 2 * Radius);
        FollowMesh();
        if (!isOnMesh_)
        {
            velocity_ = {}; // or it would look as if it ran
            return;
        }

        const auto wanted = WantedVelocity(seconds);
        // With an acceleration of 8 and a frame of 0.02 seconds the velocity changes by at most
        // 0.16.
        velocity_ = Vector3::MoveTowards(velocity_, wanted, Acceleration * seconds);
        // The push goes into this frame's way but not into the velocity, so it does not build up
        // from frame to frame.
        const auto way = (velocity_ + AwayFromOthers(wanted)) * seconds;
        if (way.SqrLength() > 0)
        {
            const auto before = ground_;
            ground_ = Navigation::Slide(ground_, ground_ + way, Areas);
            const auto made = (ground_ - before) / seconds;
            // What the mesh let through replaces the velocity only if it is slower, so a push from
            // others does not make the agent faster.
            if (Flat(made).SqrLength() < velocity_.SqrLength()) // a wall has slowed it down
                velocity_ = Flat(made);
            const float speed = wanted.Length(), progress = Vector3::Dot(Flat(made), wanted.Unit());
            const float taken = Vector3::Dot(Flat(way) / seconds, wanted.Unit()) - progress; // by a wall
            // An agent at a wall loses its velocity each frame and regains only this much, so what
            // the wall takes is measured against it. At speed 3.5, acceleration 8 and 0.02 seconds
            // the gain is 0.16: it is held if it makes less than 0.7 and the wall takes more than
            // 0.04.
            const float gain = std::min(speed, Acceleration * seconds); // within this frame, from a standstill
            LeaveWall(progress < 0.2F * speed && taken > 0.25F * gain, seconds);
        }
        Show(seconds);
    }

    // Others have pushed it off its line, or it has cut a corner, and a wall lies before the next one. From here there
    // is another path, which may begin with that same corner.
    void NavAgent::LeaveWall(bool isHeld, float seconds)
    {
        constexpr float patience = 0.25F, beside = 0.3F, there = 0.7F;
        constexpr int tries = 8;

        // Only time held without a break counts; one free frame starts it anew.
        heldSeconds_ = isHeld ? heldSeconds_ + seconds : 0;
        // MayRecheckPath is asked last, so only by an agent that needs it. After a no the time is
        // kept, and it asks again next frame.
        if (heldSeconds_ < patience || !HasPath() || !navigation_->MayRecheckPath())
            return;
        heldSeconds_ = 0;
        // Counted only close to the end of the path; held anywhere else, it may look for new ways
        // without limit.
        timesHeld_ = RemainingDistance() < there ? timesHeld_ + 1 : 0;
        if (timesHeld_ > tries) // as near as it gets
        {
            timesHeld_ = 0;
            // Past the last corner means arrived: the remaining distance is 0 and no velocity is
            // wanted, though the path is kept.
            corner_ = path_.Corners.size();
            return;
        }
        SetDestination(destination_);
        // The new path may begin with the corner it hangs at, so it is put onto that one and heads
        // for the next. More than two corners ensure that there is a next one.
        if (path_.Corners.size() > 2 && Vector3::Distance(ground_, path_.Corners[corner_]) < beside)
            ground_ = path_.Corners[corner_++];
    }

    // A path that is still open is kept: to find all of them anew at every change of the mesh would take too long.
    void NavAgent::FollowMesh()
    {
        if (version_ == Navigation::Version())
            return;
        const bool hadWay = HasPath() || isLost_;
        // The version is not noted yet, so an agent that has to wait comes back here next frame
        // and keeps its old path until then.
        if (hadWay && isOnMesh_ && !navigation_->MayRecheckPath())
            return;
        // Saved because Stand overwrites it while there is no path, which is the case for a lost
        // agent.
        const auto destination = destination_;
        Stand(NextPosition(), 2 * Radius);
        if (hadWay && !IsPathOpen())
            SetDestination(destination);
    }

    // Looks only at the legs still ahead. An incomplete path counts as closed, so that a changed
    // mesh gives it another chance to reach its goal.
    bool NavAgent::IsPathOpen() const
    {
        const auto mesh = Navigation::Mesh();
        if (!mesh || !isOnMesh_ || !path_.IsComplete)
            return false;
        auto from = ground_;
        for (size_t i = corner_; i < path_.Corners.size(); from = path_.Corners[i++])
            if (!mesh->IsOpen(from, path_.Corners[i], Areas))
                return false;
        return true;
    }

    // Who comes with a swing passes it at a distance, and would circle around it.
    bool NavAgent::HasMissedCorner() const
    {
        const auto mesh = Navigation::Mesh();
        return Vector3::Dot(velocity_, Flat(path_.Corners[corner_] - ground_)) < 0 &&
               (!mesh || mesh->IsOpen(ground_, path_.Corners[corner_ + 1], Areas));
    }

    Vector3 NavAgent::WantedVelocity(float seconds)
    {
        const auto& corners = path_.Corners;
        // The last corner is left to the test below. At speed 3.5 and 0.02 seconds a corner is
        // reached from 0.07 away, as the next frame would overshoot it. HasMissedCorner reads the
        // corner after this one, so the size must be tested before it.
        while (corner_ + 1 < corners.size() &&
               (Flat(corners[corner_] - ground_).Length() < std::max(Near, velocity_.Length() * seconds) ||
                HasMissedCorner()))
            ++corner_;
        if (IsStopped || corner_ >= corners.size())
            return {};

        const float rest = RemainingDistance() - StoppingDistance;
        if (rest < Near && corner_ + 1 == corners.size())
        {
            corner_ = corners.size(); // it is there
            return {};
        }
        // As fast as it can still brake, and not beyond the end within this frame.
        const float speed =
            Brakes ? std::min({Speed, std::sqrt(2 * Acceleration * std::max(rest, 0.0f)), rest / seconds}) : Speed;
        return Flat(corners[corner_] - ground_).Unit() * speed;
    }

    // Who comes too close is pushed out, and passes on the right if the other one is in its path.
    Vector3 NavAgent::AwayFromOthers(Vector3 wanted) const
    {
        Vector3 away;
        for (const auto& link : navigation_->agents_)
        {
            const auto* other = link.Get();
            if (!other || other == this || !other->isOnMesh_ || other->Priority > Priority)
                continue;
            const auto between = ground_ - other->ground_;
            const float room = Radius + other->Radius, distance = Flat(between).Length();
            // More than 2 apart in height is taken for another floor.
            if (distance >= room || std::abs(between.Y) > 2)
                continue;
            // Two agents on the same spot have no direction between them. The order of their links
            // sends one to each side, as each sees the comparison the other way round.
            const auto direction =
                distance > 0.001f ? Flat(between) / distance
                                  : Vector3{link < Link<NavAgent>(const_cast<NavAgent*>(this)) ? 1.0f : -1.0f, 0, 0};
            const float share = other->Priority == Priority ? 0.5f : 1.0f;
            // Grows from nothing at the edge to twice the speed at the centre, and is halved if
            // both make way. Two agents of radius 0.5 at a distance of 0.5, with speed 3.5 and
            // equal priority, get 0.5 * 3.5 * 2 * 0.5 = 1.75.
            const float strength = (1 - distance / room) * Speed * 2 * share;
            away += direction * strength;
            // The other one lies within about 45 degrees of where it wants to go. Up crossed with
            // that way points to its right; as both do this, they pass each other instead of
            // pushing head on.
            if (Vector3::Dot(wanted, direction) < -0.7f * wanted.Length())
                away += Vector3::Cross(Vector3::Up, wanted).Unit() * strength;
        }
        return away;
    }

    void NavAgent::Show(float seconds)
    {
        auto& place = GetTransform();
        if (Moves)
        {
            shown_ = NextPosition();
            // Leaves the object alone while it stands, so that nothing is told of a move that did
            // not happen.
            if (!(place.Position() == shown_))
                place.SetPosition(shown_);
        }
        // Below a speed of 0.1 the direction is too unsteady to turn to. At 120 degrees a second
        // and 0.02 seconds it turns by at most 2.4 degrees.
        if (Turns && velocity_.SqrLength() > 0.01f)
            place.SetRotation(
                Quaternion::TurnTowards(place.Rotation(), Quaternion::Look(Flat(velocity_)), AngularSpeed * seconds));
    }
}
