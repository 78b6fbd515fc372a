/*
 * Bends a limb of two parts towards a point, or turns a single joint towards one. Reach takes the
 * limb as a triangle with two fixed sides, works out where the middle joint must lie, and turns
 * first the upper and then the middle joint to fit.
 */
#include "platform/animation/Reach.h"

#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    namespace
    {
        Vector3 Across(Vector3 vector, Vector3 axis) // the part of it that is at right angles to an axis
        {
            return vector - axis * Vector3::Dot(vector, axis);
        }

        void Turn(Transform& joint, Vector3 from, Vector3 to)
        {
            joint.SetRotation(Quaternion::FromTo(from, to) * joint.Rotation());
        }
    }

    void Reach(Transform& upper, Transform& middle, Transform& end, Vector3 target, float weight, Vector3 pole)
    {
        const auto root = upper.Position(), joint = middle.Position(), tip = end.Position();
        const float first = Vector3::Distance(root, joint), second = Vector3::Distance(joint, tip);
        const auto goal = Vector3::Lerp(tip, target, weight);
        if (first == 0 || second == 0 || goal == root)
            return;

        const auto direction = (goal - root).Unit();
        // With lengths of 0.3 and 0.25 the distance stays between 0.0501 and 0.5499, so that the
        // sides still form a triangle.
        const float distance =
            std::clamp(Vector3::Distance(root, goal), std::abs(first - second) + 0.0001f, first + second - 0.0001f);
        auto side = Across(joint - root, (tip - root).Unit());
        // A bend of no more than a thousandth of the first length counts as straight and has no
        // side of its own to keep.
        if (side.SqrLength() > 1e-6f * first * first)
            side = Quaternion::FromTo(tip - root, direction) * side;
        else
            side = Across(pole, direction);
        side = Across(side, direction).Unit();
        if (side == Vector3::Zero)
            side = Across(std::abs(direction.Y) < 0.9f ? Vector3::Up : Vector3::Right, direction).Unit();

        // Of a triangle whose sides are known: the foot of its height, and the height.
        const float foot = (first * first - second * second + distance * distance) / (2 * distance);
        // Lengths of 3 and 4 at a distance of 5 give a foot of 1.8 and a height of 2.4. Rounding
        // could push the difference below 0, hence the limit.
        const float height = std::sqrt(std::max(first * first - foot * foot, 0.0f));
        const auto bend = root + direction * foot + side * height;
        Turn(upper, joint - root, bend - root);
        // Turning the upper joint has moved the other two, so their positions are read anew.
        Turn(middle, end.Position() - middle.Position(), root + direction * distance - middle.Position());
    }

    void TurnTowards(Transform& joint, Vector3 ahead, Vector3 point, float weight, float mostAngle)
    {
        const auto way = point - joint.Position();
        if (way == Vector3::Zero)
            return;
        // The limit comes before the weight: a turn of 90 with a limit of 60 and a weight of 0.5
        // becomes 30.
        const auto whole = Quaternion::TurnTowards({}, Quaternion::FromTo(ahead, way), mostAngle);
        joint.SetRotation(Quaternion::Slerp({}, whole, weight) * joint.Rotation());
    }
}
