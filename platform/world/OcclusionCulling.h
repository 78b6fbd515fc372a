#pragma once

#include <cstdint>
#include <set>

#include "platform/maths/Bounds.h"
#include "platform/objects/Component.h"
#include "platform/world/meshes/Mesh.h"

namespace Trelvane::Platform
{
    class Camera;
    class Renderer;

    // Leaves out what other things hide from the camera on its object. The GPU is asked for a few of the renderers in
    // each frame, and answers some frames later: this is for what stands still.
    class OcclusionCulling final : public Component
    {
    public:
        FIELDS_AFTER(Component, Roots, JobsPerFrame)

        // The name of a child that every added renderer gets. While that is inactive, the renderer is never left out.
        static constexpr std::string_view CullingCollider = "Culling Collider";

        std::vector<Link<Object>> Roots; // all below them is tested
        int JobsPerFrame = 128;          // 16 to 1024

        void Add(Renderer& renderer); // twice is harmless
        void Add(Object& root);       // its meshes; again after its tree has changed
        void Clear();                 // everything is shown again

        std::vector<Renderer*> Renderers() const;
        std::vector<Object*> Colliders() const;
        int HiddenCount() const;

        // What was hidden in the other projection says nothing of this one. It follows its camera by itself too.
        void SetOrthographic(bool isOrthographic);

        void OnStart() override;
        void OnDisable() override { Forget(); }
        void OnDestroy() override { Clear(); }

        // Before a picture: drops the answers that no longer hold.
        void Follow(const Camera& camera);

        // Asks for the next ones, while the solid things of the picture are on the GPU.
        void Test(const Camera& camera);

    private:
        struct Entry
        {
            Link<Renderer> Shown;
            Link<Object> Collider;
            int Number = 0; // of its object
            uint32_t Query = 0;
            bool IsAsked = false;

            bool IsWanted() const { return Collider && Collider->IsActive(); }
            void Show(); // whatever the GPU is about to answer
        };

        void Forget();
        void DropDead();
        void Take(Entry& entry) const;
        void Ask(Entry& entry, const Bounds& box) const;

        std::vector<Entry> entries_;
        std::set<int> added_; // numbers of their objects
        size_t next_ = 0;
        Vector3 askedFrom_ = Vector3::Nowhere;
        bool isOrthographic_ = false;
        Mesh box_;
    };
}
