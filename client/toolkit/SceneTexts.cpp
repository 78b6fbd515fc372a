/*
 * Puts texts into colour and size tags, estimates how much room they take, and passes layout and
 * tint requests on. The estimates ask no font: they multiply the number of signs by fixed factors,
 * counting UTF-8 signs rather than bytes. GetPreferredHeight asks the layout instead.
 */
#include <fmt/format.h>

#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/util/StringExtensions.h"
#include "platform/drawing/Material.h"
#include "platform/interface/LayoutGroup.h"

namespace Trelvane::Client
{
    namespace StringExtensions = Common::StringExtensions;

    uint8_t SceneComponentsExt::ToByte(float f)
    {
        // The clamp keeps the cast within a byte, and the cast cuts off fractions: 0.5 gives 127.
        return static_cast<uint8_t>(std::clamp(f, 0.0F, 1.0F) * 255);
    }

    std::string SceneComponentsExt::ToRGBHex(Color color)
    {
        // Alpha is left out: (1, 0.5, 0) becomes FF7F00.
        return fmt::format("{0:02X}{1:02X}{2:02X}", ToByte(color.R), ToByte(color.G), ToByte(color.B));
    }

    std::string SceneComponentsExt::InColor(const std::string& text, Color color)
    {
        return StringExtensions::InColor(text, ToRGBHex(color));
    }

    std::string SceneComponentsExt::InColorBack(const std::string& text)
    {
        // Empty text comes back empty, without tags, so that a caller can still test for it.
        // InColor makes no such exception.
        return text.empty() ? text : StringExtensions::InColor(text, "ff0");
    }

    std::string SceneComponentsExt::InColorW(const std::string& text)
    {
        return text.empty() ? text : StringExtensions::InColor(text, "fff");
    }

    std::string SceneComponentsExt::InSize(const std::string& text, int size)
    {
        return fmt::format("<size={0}>{1}</size>", size, text);
    }

    Vector2 SceneComponentsExt::GetTextSize(const std::string& info)
    {
        size_t lines = 0, longest = 0;
        // With <= an empty text still counts as one line, and "a" followed by a line break as two.
        // On the last line find returns npos, which the min turns into the size; start then lies
        // one past it and ends the loop.
        for (size_t start = 0; start <= info.size(); ++lines)
        {
            const size_t end = std::min(info.find('\n', start), info.size());
            // In UTF-8 the bytes after a sign's first have 10 as their top bits, so a letter of
            // two bytes counts once.
            const auto isSign = [](char byte) { return (byte & 0xC0) != 0x80; }; // not inside of one
            const auto signs = std::ranges::count_if(info.begin() + static_cast<ptrdiff_t>(start),
                                                     info.begin() + static_cast<ptrdiff_t>(end), isSign);
            longest = std::max(longest, static_cast<size_t>(signs));
            start = end + 1;
        }
        // A longest line of 10 signs gives a width of 165, and two lines a height of 81. Empty
        // text gets the least size, 125 by 75; the upper limits take hold from 36 signs and from
        // 19 lines.
        return {std::clamp(13 * static_cast<float>(longest) + 35, 125.0F, 500.0F),
                std::clamp(23 * static_cast<float>(lines) + 35, 75.0F, 450.0F)};
    }

    float SceneComponentsExt::GetTextHeight(const std::string& info, float width, float fontSize)
    {
        const auto signs = std::ranges::count_if(info, [](char byte) { return (byte & 0xC0) != 0x80; });
        // 100 signs of size 20 in a width of 400 give 250. Line breaks count as signs like the
        // others, and width must not be zero.
        return static_cast<float>(signs) * fontSize / width * 50;
    }

    void SceneComponentsExt::SetTextSize(Rectangle& area, const std::string& info, float width, float fontSize)
    {
        area.SetSize({width, GetTextHeight(info, width, fontSize)});
    }

    void SceneComponentsExt::SetTextHeight(Rectangle& area, const std::string& info, float fontSize)
    {
        // The present width is read and written back, so that the height alone follows the text.
        SetTextSize(area, info, area.Width(), fontSize);
    }

    float SceneComponentsExt::GetPreferredHeight(const Rectangle& area)
    {
        return LayoutGroup::PreferredSize(area.GetObject(), area.Width()).Y;
    }

    void SceneComponentsExt::ForceRebuildLayout(const Rectangle& area)
    {
        LayoutGroup::Rebuild(area.GetObject());
    }

    void SceneComponentsExt::DoubleForceRebuildLayout(const Rectangle& area)
    {
        ForceRebuildLayout(area);
        // The second pass starts from the sizes the first one left, which matters where one size
        // depends on another.
        ForceRebuildLayout(area);
    }

    void SceneComponentsExt::SetTintColor(Material& material, Color color)
    {
        material.Set("_TintColor", color);
    }

    void SceneComponentsExt::ShowReplica(Transform& over, const std::string& text)
    {
        if (UIImages::I)
            UIImages::I->ShowReplika(over, text, Color::Green, 0);
    }
}
