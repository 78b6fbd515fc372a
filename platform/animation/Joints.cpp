/*
 * Finds the object of a joint by its link, else by its name below the figure, and on demand makes
 * one where neither gives any.
 */
#include "platform/animation/Joints.h"

#include "platform/objects/Object.h"

namespace Trelvane::Platform
{
    Object* Joints::Find(EJoint joint) const
    {
        // Indexed by the value of EJoint, so the order must follow the enumeration and not that of
        // the link fields; the same holds for Places in Get.
        const Link<Object>* const linked[] = {
            &Hips,          &Spine,         &Chest,         &Neck,      &Head,         &LeftUpperArm, &LeftLowerArm,
            &LeftHand,      &RightUpperArm, &RightLowerArm, &RightHand, &LeftUpperLeg, &LeftLowerLeg, &LeftFoot,
            &RightUpperLeg, &RightLowerLeg, &RightFoot,     &LeftEye,   &RightEye};
        const auto& link = *linked[static_cast<size_t>(joint)];
        return link ? link.Get() : GetObject().FindBelow(NameOf(joint));
    }

    Object& Joints::Get(EJoint joint)
    {
        if (auto* found = Find(joint))
            return *found;
        // On a figure of 1.8 metres that stands upright.
        static constexpr Vector3 Places[] = {
            {0, 0.95f, 0},    {0, 1.1f, 0},       {0, 1.3f, 0},         {0, 1.5f, 0},       {0, 1.65f, 0},
            {-0.2f, 1.4f, 0}, {-0.35f, 1.15f, 0}, {-0.4f, 0.9f, 0},     {0.2f, 1.4f, 0},    {0.35f, 1.15f, 0},
            {0.4f, 0.9f, 0},  {-0.1f, 0.9f, 0},   {-0.1f, 0.5f, 0},     {-0.1f, 0.08f, 0},  {0.1f, 0.9f, 0},
            {0.1f, 0.5f, 0},  {0.1f, 0.08f, 0},   {-0.04f, 1.7f, 0.1f}, {0.04f, 1.7f, 0.1f}};
        // It bears the name of the joint, so the next Find comes upon it and no second one is
        // made.
        auto& made = Object::Create(NameOf(joint), &GetObject());
        made.GetTransform().SetLocalPosition(Places[static_cast<size_t>(joint)]);
        return made;
    }
}
