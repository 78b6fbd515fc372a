#pragma once

#include <memory>
#include <vector>

#include "platform/drawing/Picture.h"
#include "platform/drawing/RectPacker.h"

namespace Trelvane::Platform
{
    class Texture;

    // Large textures on which many small pictures lie, so that they can be drawn in one call.
    class TextureAtlas
    {
        struct Page;

    public:
        // What one picture takes of a page, with its margin; given back with the last copy.
        class Room
        {
        public:
            Room(std::shared_ptr<Page> page, const RectInt& whole) : page_(std::move(page)), whole_(whole) {}
            ~Room();
            Room(const Room&) = delete;

        private:
            std::shared_ptr<Page> page_;
            RectInt whole_;
        };
        struct Place
        {
            std::shared_ptr<const Room> Held;
            const Texture* On = nullptr;
            RectInt Area;
        };

        static constexpr int PageSize = 2048;

        // The pictures can be drawn down to 1 / 2 ^ smallerSizes of their size without a trace of their neighbours.
        explicit TextureAtlas(int smallerSizes) : smallerSizes_(smallerSizes) {}

        Place Put(const Picture& picture);
        bool Fits(const Picture& picture) const; // a page

    private:
        int WithMargin(int length) const;

        int smallerSizes_;
        std::vector<std::weak_ptr<Page>> pages_;
    };
}
