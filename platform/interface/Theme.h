#pragma once

#include <istream>
#include <map>
#include <string>

#include "base/Result.h"
#include "platform/drawing/Font.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Color.h"

namespace Trelvane::Platform
{
    // The colours, fonts and frames of all widgets, from one file: assets/Theme.txt tells how it is written.
    // Lengths are meant for a canvas whose shorter side has 720 units.
    class Theme
    {
    public:
        struct TextStyle
        {
            Ref<Platform::Font> Font;
            float Size = 20;
            Platform::Color Color;
        };

        // How a widget looks in each state; without a picture of its own a state looks like the normal one.
        struct Plate
        {
            Ref<Sprite> Normal, Highlighted, Pressed, Disabled;
            Platform::Color Text, TextDisabled;
        };

        // The one of the program, loaded when it is first asked for.
        static const Theme& Current();
        static Result<Theme> Load(const std::string& assets);

        // A name that the theme doesn't know is logged once and answers something plain.
        Color ColorOf(std::string_view name) const;
        const TextStyle& TextOf(std::string_view name) const;
        Ref<Sprite> FrameOf(std::string_view name) const;
        const Plate& PlateOf(std::string_view name) const;

    private:
        template <class T>
        using Named = std::map<std::string, T, std::less<>>;

        Result<bool> Take(const std::string& kind, std::istream& words, const std::string& assets);

        Named<Color> colors_;
        Named<Ref<Font>> fonts_;
        Named<TextStyle> texts_;
        Named<Ref<Sprite>> frames_;
        Named<Plate> plates_;
    };
}
