/*
 * Reads the look of the interface from a text file and hands out colours, text styles, frames and
 * plates by name. Current loads the file on its first call and keeps the result until the program
 * ends; Load goes through it line by line, and Take stores one entry for each. An entry can only
 * use what stands above it: a text needs its font and colour, a plate its frames and colours. The
 * getters go through FindIn, so an unknown name gives a plain value and a warning, not a failure.
 */
#include "platform/interface/Theme.h"

#include <fstream>
#include <sstream>

#include "platform/files/EngineLog.h"
#include "platform/files/Folders.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr float FrameDensity = 2; // frames are drawn with so many pixels for one unit

        template <class T>
        const T& FindIn(const std::map<std::string, T, std::less<>>& known, std::string_view name, const char* kind)
        {
            // Static, because the reference that is returned must outlive the call; there is one
            // for each type.
            static const T Plain{};
            const auto found = known.find(name);
            if (found != known.end())
                return found->second;
            EngineLog::Once(ELogLevel::Warning, fmt::format("the theme has no {} {}", kind, name));
            return Plain;
        }

        constexpr char32_t FirstIcon = 0xe900;
        constexpr int IconColumns = 20;
    }

    const Theme& Theme::Current()
    {
        // A static local is set only once, even if several threads come here together. After a
        // failed load the error is logged and a default theme stays in use for the rest of the
        // run.
        static const Theme theme = []
        {
            auto loaded = Load(Folders::Assets());
            if (!loaded)
                EngineLog::Error(loaded.Error());
            return loaded ? std::move(*loaded) : Theme();
        }();
        return theme;
    }

    Result<Theme> Theme::Load(const std::string& assets)
    {
        const std::string path = assets + "/Theme.txt";
        std::ifstream file(path);
        if (!file)
            return Failure{path + ": no such theme"};
        Theme theme;
        int number = 0;
        for (std::string line; std::getline(file, line);)
        {
            // Counted before blank lines and comments are skipped, so an error names the line as
            // it stands in the file.
            ++number;
            std::istringstream words(line.substr(0, line.find("//")));
            std::string kind;
            if (!(words >> kind))
                continue;
            // The first bad line ends the load, and no half-read theme is returned.
            if (const auto taken = theme.Take(kind, words, assets); !taken)
                return Failure{fmt::format("{}:{}: {}", path, number, taken.Error())};
        }
        return theme;
    }

    Result<bool> Theme::Take(const std::string& kind, std::istream& words, const std::string& assets)
    {
        std::string name, first, second;
        words >> name;
        if (kind == "color")
        {
            const auto color = words >> first ? Color::Parse(first) : std::nullopt;
            if (!color)
                return Failure{"this is no colour: " + first};
            colors_[name] = *color;
            Color::Define(name, *color); // for templates and texts
        }
        else if (kind == "font")
        {
            auto font = MakeRef<Font>(Font{name, nullptr, nullptr, {}});
            for (std::string file; words >> file;)
            {
                // Icons is no file name here but stands for a sheet of pictures. The order of the
                // words counts: the first face is the regular one, the second the bold one, and
                // the rest go to the others.
                const auto face = file == "Icons" ? Font::LoadSheet(assets + "/fonts/Icons.png", FirstIcon, IconColumns)
                                                  : Font::Load(assets + "/fonts/" + file);
                if (!face)
                    return Failure{face.Error()};
                if (!font->Regular)
                    font->Regular = *face;
                else if (!font->Bold)
                    font->Bold = *face;
                else
                    font->Others.push_back(*face);
            }
            fonts_[name] = font;
        }
        else if (kind == "text")
        {
            TextStyle style;
            // A size that is no number stops the reading, so second stays empty and the check
            // below refuses the line.
            words >> first >> style.Size >> second;
            if (!fonts_.contains(first) || !colors_.contains(second))
                return Failure{fmt::format("no font {} or no colour {}", first, second)};
            texts_[name] = {fonts_[first], style.Size, colors_[second]};
        }
        else if (kind == "frame")
        {
            Edges edges;
            words >> edges.Left >> edges.Bottom >> edges.Right >> edges.Top;
            // After one failed read the later ones fail too, so a single check covers all four.
            if (!words)
                return Failure{"a frame needs four widths: left, bottom, right, top"};
            auto sprite = Resources::Load<Sprite>("frames/" + name); // templates get the same one
            if (!sprite)
                return Failure{"no drawing frames/" + name};
            sprite->Density = FrameDensity;
            // The file gives widths in units and the sprite takes pixels: a left edge of 8 becomes
            // 16.
            sprite->Frame = {edges.Left * FrameDensity, edges.Bottom * FrameDensity, edges.Right * FrameDensity,
                             edges.Top * FrameDensity};
            frames_[name] = sprite;
        }
        else if (kind == "plate")
        {
            Plate plate;
            for (auto* state : {&plate.Normal, &plate.Highlighted, &plate.Pressed, &plate.Disabled})
            {
                // The four frames come in the order of the list above, and "-" leaves a state
                // without one.
                words >> first;
                if (first != "-" && !frames_.contains(first))
                    return Failure{"no frame " + first};
                *state = first == "-" ? nullptr : frames_[first];
            }
            words >> first >> second;
            // A line that ends too early leaves second empty and fails here.
            if (!colors_.contains(first) || !colors_.contains(second))
                return Failure{fmt::format("no colour {} or {}", first, second)};
            plate.Text = colors_[first];
            plate.TextDisabled = colors_[second];
            plates_[name] = plate;
        }
        else
            return Failure{"a line begins with color, font, text, frame or plate, not with " + kind};
        return true;
    }

    Color Theme::ColorOf(std::string_view name) const
    {
        return FindIn(colors_, name, "colour");
    }

    const Theme::TextStyle& Theme::TextOf(std::string_view name) const
    {
        return FindIn(texts_, name, "text");
    }

    Ref<Sprite> Theme::FrameOf(std::string_view name) const
    {
        return FindIn(frames_, name, "frame");
    }

    const Theme::Plate& Theme::PlateOf(std::string_view name) const
    {
        return FindIn(plates_, name, "plate");
    }
}
