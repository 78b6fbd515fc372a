#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "platform/drawing/Material.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Color.h"
#include "platform/maths/Rect.h"

namespace Trelvane::Platform
{
    // Draws flat pictures one over the other, in as few calls as their order allows. Everything is in pixels from
    // the lower left corner.
    class Painter
    {
    public:
        // A colour of four bytes, as the GPU takes it.
        static uint32_t Pack(Color color);

        struct Corner
        {
            Vector2 At;
            Vector2 On; // the place on the texture, 0 to 1
            uint32_t Color;
        };

        explicit Painter(Ref<Shader> plain) : plain_(std::move(plain)) {}
        ~Painter();
        Painter(const Painter&) = delete;

        // From here to End the GPU is set for flat drawing over all that is drawn on.
        void Begin(int width, int height);
        void End();

        void Clear(Color color); // all that is drawn on, depth and masks too

        int Width() const { return width_; }
        int Height() const { return height_; }

        // A convex shape of at least three corners. Without a texture it is white; without a material, plain.
        void Add(std::span<const Corner> shape, const Texture* texture, const Material* material = nullptr);

        // Four corners in turn. What is drawn until the matching PopClip is cut off outside of them.
        using Area = std::array<Vector2, 4>;
        void PushClip(const Area& area);
        void PopClip() { clips_.pop_back(); }
        bool IsHidden(const Rect& bounds) const; // wholly outside of the clip or the screen

        // What is drawn between the two calls is not seen, but what comes until PopMask shows only where it lies.
        void BeginMask();
        void EndMask();
        void PopMask();

        // Who draws something else in between lets what has gathered go to the GPU before, and sets the GPU for
        // flat drawing again afterwards.
        void Flush();
        void Resume() const;

        int Calls() const { return calls_; } // to the GPU since Begin

    private:
        static constexpr size_t Slots = 8; // textures in one call

        struct Vertex
        {
            Vector2 At;
            Vector2 On;
            uint32_t Color;
            uint32_t Slot;
        };
        struct Clip
        {
            std::vector<Vector2> Corners; // convex, counter-clockwise
            Rect Bounds;
            bool IsUpright = true; // its bounds are its shape
        };

        uint32_t SlotOf(const Texture* texture);
        void Append(std::span<const Corner> shape, const Texture::Place& place, uint32_t slot);
        void CutAndAppend(std::span<const Corner> shape, const Texture::Place& place, uint32_t slot);
        void SetStencil(bool isWriting, int change) const;

        Ref<Shader> plain_;
        int width_ = 0;
        int height_ = 0;
        int calls_ = 0;
        int masks_ = 0;
        bool isMasking_ = false;
        const Material* material_ = nullptr;
        std::vector<const Texture*> textures_;
        std::vector<Vertex> vertices_;
        std::vector<uint32_t> indices_;
        std::vector<Clip> clips_;
        std::vector<Corner> cut_, rest_; // kept for their memory
        uint32_t layout_ = 0;
        uint32_t buffers_[2] = {};
    };
}
