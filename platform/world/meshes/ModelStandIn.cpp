/*
 * Builds simple bodies with colliders out of single shapes, for things and for the ground. Dress
 * makes an object a tinted capsule with joints or a plain body with a box collider, then adds the
 * child nodes that are lacking. It sets the layer last, so that the joints and nodes made before
 * get it too. AddGround shares only AddBody with it and sets up its own collider.
 */
#include "platform/world/meshes/ModelStandIn.h"

#include "platform/animation/Joints.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Layers.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr float FigureHeight = 1.8f; // for which the joints know their places

        MeshRenderer& AddBody(Object& object, const MeshShape& shape, Color tint)
        {
            auto& renderer = object.GetOrAddComponent<MeshRenderer>();
            renderer.Mesh = MeshShape::Build({&shape, 1});
            renderer.Tint = tint;
            return renderer;
        }

        // A height of 0.9 halves the local place of each joint. The factor multiplies the place
        // found, so it is meant to be applied once for a figure.
        void AddJoints(Object& object, float height)
        {
            auto& joints = object.GetOrAddComponent<Joints>();
            for (const auto joint : ValuesOf<EJoint>())
            {
                auto& place = joints.Get(joint).GetTransform();
                place.SetLocalPosition(place.LocalPosition() * (height / FigureHeight));
            }
        }
    }

    void ModelStandIn::Dress(Object& object) const
    {
        // Half the height up, so that the body stands on the object's origin: a height of 1.8 puts
        // its middle at 0.9.
        const Vector3 middle{0, Size.Y / 2, 0};
        object.Tag = Tag;
        if (IsFigure)
        {
            AddBody(object, {.Kind = EMeshShape::Capsule, .Size = Size, .Position = middle}, Tint);
            auto& collider = object.AddComponent<CapsuleCollider>();
            collider.Center = middle;
            // A capsule is round, so the wider side decides: 0.6 by 0.4 gives a radius of 0.3.
            collider.Radius = std::max(Size.X, Size.Z) / 2;
            collider.Height = Size.Y;
            AddJoints(object, Size.Y);
        }
        else
        {
            AddBody(object, {.Size = Size, .Position = middle}, Tint);
            auto& collider = object.AddComponent<BoxCollider>();
            collider.Center = middle;
            collider.Size = Size;
        }
        // Nodes that exist already are kept, and a name listed twice is made once.
        for (const auto& name : Nodes)
            if (!object.FindBelow(name))
                Object::Create(name, &object);
        object.Walk(true, [this](Object& part) { part.Layer = Layer; });
    }

    void ModelStandIn::AddGround(Object& parent)
    {
        constexpr float Side = 2000, Thickness = 2;
        auto& ground = Object::Create("Ground", &parent);
        // A negative number from the lookup becomes layer 0.
        ground.Layer = std::max(0, Layers::Number("Ground"));
        ground.IsStatic = true;
        auto& renderer =
            AddBody(ground, {.Kind = EMeshShape::Plane, .Size = {Side, 1, Side}}, Color::FromBytes(170, 112, 76));
        renderer.Materials = {Resources::Load<Material>("shaders/Ground")};
        renderer.CastsShadow = false;
        auto& collider = ground.AddComponent<BoxCollider>();
        // The box reaches from -2 to 0, so its top lies level with the drawn plane.
        collider.Center = {0, -Thickness / 2, 0};
        collider.Size = {Side, Thickness, Side};
        collider.Change();
    }
}
