/*
 * Splits marked-up text into plain characters and an index of looks, one entry for each character.
 * Parse walks from one '<' to the next and hands what stands in the brackets to OpenTags, which
 * keeps the open tags and the look that each one leads to. What it refuses goes into the text as
 * written. After an accepted tag, Parse seeks the present look in Looks or adds it there, so equal
 * looks share one index.
 */
#include "platform/drawing/RichText.h"

#include <charconv>

#include "base/Utf8.h"

namespace Trelvane::Platform
{
    namespace
    {
        enum class ETag
        {
            Color,
            Size,
            Bold
        };

        std::optional<ETag> TagOf(std::string_view name)
        {
            return name == "color"  ? std::optional(ETag::Color)
                   : name == "size" ? std::optional(ETag::Size)
                   : name == "b"    ? std::optional(ETag::Bold)
                                    : std::nullopt;
        }

        constexpr float LargestSize = 200;

        // Writes into look even when it answers false, so Take works on a copy and drops it then.
        bool Change(RichText::Look& look, ETag tag, std::string_view value)
        {
            switch (tag)
            {
            case ETag::Color: look.Color = Color::Parse(value); return look.Color.has_value();
            case ETag::Size:
            {
                float size = 0;
                const auto read = std::from_chars(value.data(), value.data() + value.size(), size);
                look.Size = size;
                // The whole value has to be a number: "20" passes, "20px" stops early and is
                // refused, as are 0 and 201.
                return read.ec == std::errc() && read.ptr == value.data() + value.size() && size > 0 &&
                       size <= LargestSize;
            }
            case ETag::Bold: look.IsBold = true; return value.empty();
            }
            return false;
        }

        // The looks that the open tags give, the innermost last.
        class OpenTags
        {
        public:
            // Whether "name=value" or "/name" was a tag that counts.
            bool Take(std::string_view inside)
            {
                if (inside.starts_with('/'))
                    return Close(TagOf(inside.substr(1)));
                const auto equals = inside.find('=');
                auto value = equals == std::string_view::npos ? std::string_view() : inside.substr(equals + 1);
                if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
                    value = value.substr(1, value.size() - 2);
                const auto tag = TagOf(inside.substr(0, equals));
                auto look = Present();
                if (!tag || !Change(look, *tag, value))
                    return false;
                open_.push_back({*tag, std::string(value)});
                looks_.push_back(look);
                return true;
            }

            RichText::Look Present() const { return looks_.back(); }

        private:
            bool Close(std::optional<ETag> tag)
            {
                const auto last =
                    std::find_if(open_.rbegin(), open_.rend(), [&](const auto& o) { return o.first == tag; });
                if (!tag || last == open_.rend())
                    return false;
                // Ends may come out of order, so the tag can lie below others whose looks hold its
                // change. All looks are therefore built anew: when b is closed while a later
                // size=20 is open, only the size is applied to the plain look again. The values
                // passed Change once already, so its answer doesn't matter here.
                open_.erase(std::next(last).base());
                looks_.resize(1);
                for (const auto& [other, value] : open_)
                {
                    auto look = Present();
                    Change(look, other, value);
                    looks_.push_back(look);
                }
                return true;
            }

            std::vector<std::pair<ETag, std::string>> open_;
            std::vector<RichText::Look> looks_{1};
        };
    }

    RichText RichText::Parse(std::string_view text, bool hasTags)
    {
        constexpr size_t LongestTag = 32;

        RichText rich;
        OpenTags tags;
        uint16_t look = 0;
        const auto add = [&](std::string_view plain)
        {
            rich.Signs += FromUtf8(plain);
            // resize fills only the new places, so earlier characters keep their look and LookOf
            // stays as long as Signs.
            rich.LookOf.resize(rich.Signs.size(), look);
        };
        while (hasTags)
        {
            const auto start = text.find('<');
            if (start == std::string_view::npos)
                break;
            add(text.substr(0, start));
            text.remove_prefix(start);
            const auto end = text.substr(0, LongestTag).find('>');
            if (end == std::string_view::npos || !tags.Take(text.substr(1, end - 1)))
            {
                // Only the bracket itself is passed on, as a real tag may begin right behind it:
                // when two '<' stand before a b and '>', the first stays as text and the second
                // still opens the tag.
                add("<");
                text.remove_prefix(1);
                continue;
            }
            text.remove_prefix(end + 1);
            const auto known = std::ranges::find(rich.Looks, tags.Present());
            // When the look is new, this is the size of Looks and thus the index that push_back
            // gives it below.
            look = static_cast<uint16_t>(known - rich.Looks.begin());
            if (known == rich.Looks.end())
                rich.Looks.push_back(tags.Present());
        }
        add(text);
        return rich;
    }
}
