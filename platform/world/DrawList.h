#pragma once

#include <vector>

#include "platform/drawing/Material.h"
#include "platform/maths/Matrix.h"
#include "platform/maths/Rect.h"
#include "platform/world/meshes/Mesh.h"

namespace Trelvane::Platform
{
    class Camera;
    class Transform;

    // One part of a mesh at one place.
    struct DrawItem
    {
        const Mesh* Shape = nullptr;
        size_t Part = 0;
        const Material* Look = nullptr;
        const Texture* Picture = nullptr; // in place of the material's main texture
        Rect On{0, 0, 1, 1};              // the part of the picture that the mesh takes
        Matrix Place;
        Color Tint;
        Color Glow = Color::Clear;
        int Order = 0;
    };

    // Gathers what one camera sees and hands it to the GPU: all that share mesh, material and picture in one call.
    // What can be seen through comes last, the farthest first.
    class DrawList
    {
    public:
        DrawList();
        ~DrawList();
        DrawList(const DrawList&) = delete;

        void Begin(const Camera& camera);

        const Camera& From() const { return *camera_; }
        Vector3 Right() const { return right_; } // the camera's axes, for what faces it
        Vector3 Up() const { return up_; }
        Matrix Facing(const Transform& place) const; // the same place, turned so that it is seen from the front

        void Add(const DrawItem& item);
        bool IsEmpty() const { return solid_.empty() && clear_.empty(); }

        // While one with a look is set, everything is added in it instead of its own.
        struct Cover
        {
            const Material* Look = nullptr;
            Color Tint;
            Color Glow;
        };
        void SetCover(const Cover& cover) { cover_ = cover; }

        // With `only` everything is drawn with that material, and what can be seen through is left out.
        void DrawSolid(const Material* only = nullptr);
        void DrawClear();

        int Calls() const { return calls_; } // to the GPU since the last ResetCalls
        void ResetCalls() { calls_ = 0; }

    private:
        struct Entry
        {
            DrawItem Item;
            float Distance;
            bool IsMirrored;
        };

        // As the GPU takes one place.
        struct Instance
        {
            std::array<float, 12> Rows;
            uint32_t Tint;
            uint32_t Glow;
            std::array<float, 4> On;
        };

        static bool AreAlike(const Entry& a, const Entry& b);
        void AddHull(DrawItem item, Color color, float width); // a line around it, so many metres wide
        void Draw(const Material* only);
        void DrawBatch(const Entry& entry, const Material& look, size_t first, size_t count);

        const Camera* camera_ = nullptr;
        Vector3 from_, forward_, right_, up_;
        std::vector<Entry> solid_, clear_;
        std::vector<const Entry*> sorted_;
        std::vector<Instance> instances_;
        Cover cover_;
        const Material* lastLook_ = nullptr;
        bool isLastClear_ = false;
        float lastOutline_ = 0;
        uint32_t buffer_ = 0;
        int calls_ = 0;
    };
}
