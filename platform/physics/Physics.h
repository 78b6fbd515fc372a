#pragma once

#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "base/Event.h"
#include "platform/maths/Ray.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Layers.h"

namespace Trelvane::Platform
{
    // What a search in the world meets.
    struct Search
    {
        float Length = std::numeric_limits<float>::infinity();
        LayerMask Layers = Platform::Layers::Seen;
        bool Triggers = false;
    };

    struct Hit
    {
        Link<Platform::Collider> Collider;
        Vector3 Point;
        Vector3 Normal;
        float Distance = 0; // from the start

        Object& GetObject() const { return Collider->GetObject(); }
        const std::string& Tag() const { return GetObject().Tag; }
    };

    // What a tap on the world reaches: a component of the object that was hit, or of the nearest above it.
    class ITapHandler
    {
    public:
        virtual void OnTap() = 0;

    protected:
        ~ITapHandler() = default;
    };

    // Questions to the colliders of the world, as they stand at this moment; only one that moves for the first time in
    // its life is found at its old place until the next step of the physics. Lists of hits are in the order of their
    // distance, each collider once; a caller may keep its list and use it again.
    class Physics
    {
    public:
        static std::optional<Hit> Cast(const Ray& ray, const Search& search = {});
        static void CastAll(const Ray& ray, std::vector<Hit>& hits, const Search& search = {});

        // Whether something stands between two points.
        static std::optional<Hit> Between(Vector3 from, Vector3 to, LayerMask layers = Layers::Seen);

        // The ground below a point: straight down from so far above it, 50 metres long.
        static std::optional<Hit> Ground(Vector3 point, LayerMask layers, float above = 20);

        // Bodies on their way along a ray. What they touch at the start counts too, with the distance 0.
        static void CastSphere(const Ray& ray, float radius, std::vector<Hit>& hits, const Search& search = {});
        static void CastBox(const Ray& ray, Vector3 size, Quaternion rotation, std::vector<Hit>& hits,
                            const Search& search = {});

        // Who touches a ball or a box now, in the order in which they were switched on.
        static std::vector<Collider*> Touching(Vector3 center, float radius, const Search& search = {});
        static std::vector<Collider*> Touching(const Bounds& box, Quaternion rotation = {}, const Search& search = {});

        // The first hit is told to OnTap and to the object that answers to taps; false when nothing was hit.
        static bool Tap(const Ray& ray, const Search& search = {});
        static Event<const Hit&> OnTap;
    };
}
