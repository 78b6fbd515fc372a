#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Enum.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Color.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;
}

namespace Trelvane::Client
{
    // A picture, an object or a colour; or the name of one that the game can ask for in vain.
    struct Exhibit
    {
        std::string Name; // a dot parts it into two lines
        Ref<Sprite> Picture = nullptr;
        std::string Template = ""; // its path
        std::optional<Platform::Color> Color = std::nullopt;

        bool IsMissing() const { return !Picture && Template.empty() && !Color; }
    };

    struct Shelf
    {
        std::string Name;
        std::vector<Exhibit> Exhibits = {};
    };

    // What the gallery shows, found the way the screens and the world find it. While something is missing, the first
    // shelf has all of that.
    struct Exhibits
    {
        static constexpr const char* MissingShelf = "Missing";

        static std::vector<Shelf> Pictures(); // by subject
        static std::vector<Shelf> Objects();  // by folder
        static std::vector<Shelf> Palette();

        // The members that stand for something: without "none" and the marks of ranges.
        template <class E>
        static std::vector<E> Things()
        {
            std::vector<E> things;
            for (const auto value : ValuesOf<E>())
                if (!IsMark(NameOf(value)))
                    things.push_back(value);
            return things;
        }

        template <class E>
        static std::string Label(E value)
        {
            return std::string(NamesOf(E{}).Type()) + "." + NameOf(value);
        }

        static int LastFormOf(EBuilding building); // that has looks of its own

    private:
        static bool IsMark(std::string_view member);
        static std::vector<Shelf> WithMissingOnTop(std::vector<Shelf> shelves);
    };
}
