/*
 * Turns a scene object into an order for a drone: the place to work, the object itself and the
 * request for the server. The request is built from the trigger on the object if there is one, and
 * otherwise from the block's tag and mesh size. Separate tag tests tell which drone form can
 * destroy a thing.
 */
#include "client/terrain/destroy/DestroyInfo.h"

#include "client/terrain/triggers/TerraStorage.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "common/protocol/ETerraObject.h"
#include "common/terra/TerraTrigger.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    DestroyInfo::DestroyInfo(Object& target) : Target(&target), Request(GetDestroyRequest(target))
    {
        // An object's origin need not lie in the middle of its shape, so the collider's centre is
        // preferred.
        const auto* collider = target.GetComponent<Collider>();
        Pos = collider ? collider->Box().Center : target.GetTransform().Position();
    }

    DestroyRequest DestroyInfo::GetDestroyRequest(const Object& target)
    {
        constexpr float storageSize = 4;

        const auto* trigger = target.GetComponent<TerraTriggerController>();
        // A controller whose Trigger is null counts as no trigger, and the object is treated as a
        // plain block.
        if (!trigger || !trigger->Trigger)
            return GetDestroyTerraRequest(target);
        return {ETerraObject::Trigger, target.GetComponent<TerraStorage>() ? storageSize : 1, trigger->Trigger->P};
    }

    DestroyRequest DestroyInfo::GetDestroyTerraRequest(const Object& target)
    {
        return {GetDestroyType(target.GetTransform()), SceneComponentsExt::GetMeshSize(target), {}};
    }

    ETerraObject DestroyInfo::GetDestroyType(const Transform& target)
    {
        // The first match wins, so the order decides for a thing that several tests accept.
        static constexpr std::pair<bool (*)(const Component&), ETerraObject> kinds[]{
            {&Tags::IsCube, ETerraObject::Cube},          {&Tags::IsFort, ETerraObject::Fort},
            {&Tags::IsSkala, ETerraObject::RockBlue},     {&Tags::IsColonn, ETerraObject::Column},
            {&Tags::IsFalling, ETerraObject::RockYellow}, {&Tags::IsIce, ETerraObject::Ice}};

        for (const auto& [isOfKind, kind] : kinds)
            if (isOfKind(target))
                return kind;
        return ETerraObject::RockBrown;
    }

    bool DestroyInfo::IsDestroyByDron(const Component& thing, int dronForm)
    {
        // Form 0 has its own rule; form 1 differs from the higher ones just in refusing falling
        // blocks.
        if (dronForm == 0)
            return Tags::IsCube(thing) || (Tags::IsCrash(thing) && !Tags::IsSkala(thing));
        return Tags::IsDestroy(thing) && (dronForm != 1 || !Tags::IsFalling(thing));
    }
}
