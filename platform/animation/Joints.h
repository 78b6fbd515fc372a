#pragma once

#include "base/Enum.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    ENUM(EJoint, int, Hips, Spine, Chest, Neck, Head, LeftUpperArm, LeftLowerArm, LeftHand, RightUpperArm,
         RightLowerArm, RightHand, LeftUpperLeg, LeftLowerLeg, LeftFoot, RightUpperLeg, RightLowerLeg, RightFoot,
         LeftEye, RightEye)

    // The joints of a figure: where tools, loads and effects are attached, and what reaches and looks. A joint that is
    // not linked is found by its name below the object.
    class Joints final : public Component
    {
    public:
        FIELDS_AFTER(Component, Hips, Spine, Chest, Neck, Head, LeftUpperArm, LeftLowerArm, LeftHand, RightUpperArm,
                     RightLowerArm, RightHand, LeftUpperLeg, LeftLowerLeg, LeftFoot, RightUpperLeg, RightLowerLeg,
                     RightFoot, LeftEye, RightEye)

        Link<Object> Hips, Spine, Chest, Neck, Head, LeftEye, RightEye;
        Link<Object> LeftUpperArm, LeftLowerArm, LeftHand, RightUpperArm, RightLowerArm, RightHand;
        Link<Object> LeftUpperLeg, LeftLowerLeg, LeftFoot, RightUpperLeg, RightLowerLeg, RightFoot;

        Object* Find(EJoint joint) const; // nullptr for one that the figure does not have

        // The same for what is to be attached: a figure without that joint gets an object for it, roughly in its place.
        Object& Get(EJoint joint);
    };
}
