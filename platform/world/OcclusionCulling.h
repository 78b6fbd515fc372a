#pragma once

#include <cstdint>

#include "platform/maths/Bounds.h"
#include "platform/objects/Component.h"
#include "platform/world/Mesh.h"

namespace Trelvane::Platform
{
    class Camera;
    class Renderer;

    // Leaves out what other things hide from the camera on its object. The card is asked for a few of the renderers in
    // each frame, and answers some frames later: this is for what stands still.
    class OcclusionCulling final : public Component
    {
    public:
        FIELDS_AFTER(Component, Roots, JobsPerFrame)

        std::vector<Link<Object>> Roots; // all below them is tested
        int JobsPerFrame = 128;          // 16 to 1024

        void Add(Object& root); // again after its tree has changed
        void Clear();           // everything is shown again

        int HiddenCount() const;

        void OnStart() override;
        void OnDisable() override;
        void OnDestroy() override;

        // Asks for the next ones, while the solid things of the picture are on the card.
        void Test(const Camera& camera);

    private:
        struct Entry
        {
            Link<Renderer> Shown;
            uint32_t Query = 0;
            bool IsAsked = false;
        };

        void Take(Entry& entry) const;
        void Ask(Entry& entry, const Bounds& box) const;

        std::vector<Entry> entries_;
        size_t next_ = 0;
        Vector3 askedFrom_ = Vector3::Nowhere;
        Mesh box_;
    };
}
