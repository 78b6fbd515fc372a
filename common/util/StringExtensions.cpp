/*
 * Cuts text into tables and lists, shapes numbers and letters for display, and prints reflected
 * values for logs. All splitting runs through one function that yields views into the caller's
 * text, and these are copied into strings before anything is returned. The letter functions share
 * one UTF-8 decoder that moves a byte position forward by a whole character. Values are printed by
 * the kind in their type description, and optionals and references lead back into the same
 * function for what they hold. Nothing is kept between calls.
 */
#include "common/util/StringExtensions.h"

#include <algorithm>

#include <fmt/ranges.h>

#include "base/Flags.h"
#include "base/Rounding.h"
#include "common/player/IEntity.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Common::StringExtensions
{
    namespace
    {
        // A set of single separators, not a sequence. A "\r\n" therefore has an empty piece
        // between its two characters, which is why callers that use this set drop empty pieces.
        constexpr std::string_view SeparatorRow = "\n\r";
        constexpr std::string_view SeparatorCell = "\t;";

        // The parts point into the text and must not outlive it. With keepsEmpty there is one part
        // more than there are separators: "a;;b" gives "a", "" and "b", and an empty text gives
        // one empty part.
        std::vector<std::string_view> Split(std::string_view text, std::string_view separators, bool keepsEmpty)
        {
            std::vector<std::string_view> parts;
            // The equality matters: it lets "a;" end with an empty part, and an empty text still
            // give one.
            for (size_t start = 0; start <= text.size();)
            {
                // Without a further separator the search gives npos. Limiting it to the size takes
                // the rest of the text and lets the next start pass the end instead of wrapping
                // round to 0.
                const auto end = std::min(text.find_first_of(separators, start), text.size());
                if (keepsEmpty || end > start)
                    parts.push_back(text.substr(start, end - start));
                start = end + 1;
            }
            return parts;
        }

        // Copies the views, so that the result no longer depends on the text that was cut.
        std::vector<std::string> Strings(const std::vector<std::string_view>& parts)
        {
            return {parts.begin(), parts.end()};
        }

        // Empty cells are kept however the rows were cut, so columns hold their positions and a
        // row has at least one cell.
        std::vector<Row> Table(const std::vector<std::string_view>& rows, std::string_view cellSeparators)
        {
            std::vector<Row> table;
            table.reserve(rows.size());
            for (const auto row : rows)
                table.push_back(Strings(Split(row, cellSeparators, true)));
            return table;
        }

        // The old text must not be empty, as an empty one is found at every position.
        void Replace(std::string& text, std::string_view old, std::string_view neu)
        {
            // Goes on behind the inserted text. Otherwise turning "}" into "}\n" would find the
            // same brace again without end.
            for (size_t at = 0; (at = text.find(old, at)) != std::string::npos; at += neu.size())
                text.replace(at, old.size(), neu);
        }

        // In UTF-8 the second and later bytes of a character have the form 10xxxxxx, and no first
        // byte has it.
        bool IsContinuation(char byte)
        {
            return (byte & 0xC0) == 0x80;
        }

        // Russian and Latin letters, as UTF-8 code points.
        char32_t Upper(char32_t letter)
        {
            // In both alphabets the capital lies 32 below its small letter: U+044F becomes U+042F.
            // The letter ё stands outside that row and needs its own case.
            if ((letter >= U'a' && letter <= U'z') || (letter >= U'а' && letter <= U'я'))
                return letter - 32;
            return letter == U'ё' ? U'Ё' : letter;
        }

        bool IsUpper(char32_t letter)
        {
            return (letter >= U'A' && letter <= U'Z') || (letter >= U'А' && letter <= U'Я') || letter == U'Ё';
        }

        // Decodes the character at that position and moves the position behind it. The position
        // must be inside the text; it advances by at least one byte, so loops over it end.
        char32_t TakeLetter(std::string_view text, size_t& at)
        {
            const auto first = static_cast<unsigned char>(text[at++]);
            // The first byte loses the bits that tell the length, and six bits follow from each
            // later byte. For Ж, 0xD0 0x96, this is 0x10, then 0x10 << 6 | 0x16, which is 0x416.
            char32_t letter = first < 0x80 ? first : first & (first >= 0xF0 ? 0x07 : first >= 0xE0 ? 0x0F : 0x1F);
            while (at < text.size() && IsContinuation(text[at]))
                letter = letter << 6 | (text[at++] & 0x3F);
            return letter;
        }

        bool IsSecret(std::string_view field)
        {
            return field == "Password" || field == "LastSessionIpAddress";
        }
    }

    // "a\tb\r\n\r\nc" gives two rows, one with "a" and "b" and one with "c".
    std::vector<Row> SplitTable(std::string_view data)
    {
        return Table(Split(data, SeparatorRow, false), SeparatorCell);
    }

    std::vector<Row> SplitTable(std::string_view data, char row, char col)
    {
        return Table(Split(data, {&row, 1}, true), {&col, 1});
    }

    std::vector<std::string> SplitList(std::string_view data)
    {
        return Strings(Split(data, SeparatorRow, false));
    }

    // An empty text gives a list with one empty string, so the first element can be read without a
    // test.
    std::vector<std::string> SplitList(std::string_view data, char separator)
    {
        return Strings(Split(data, {&separator, 1}, true));
    }

    std::string InColor(std::string_view text, std::string_view color)
    {
        return fmt::format("<color=#{0}>{1}</color>", color, text);
    }

    std::string InSize(std::string_view text, int size)
    {
        return fmt::format("<size={0}>{1}</size>", size, text);
    }

    bool IsValidEmail(std::string_view s)
    {
        const auto isLetter = [](char c) { return c >= 'a' && c <= 'z'; };
        const auto isWord = [&](std::string_view word)
        {
            const auto fits = [&](char c) { return isLetter(c) || (c >= '0' && c <= '9') || c == '_' || c == '-'; };
            return !word.empty() && std::ranges::all_of(word, fits);
        };
        const auto at = s.find('@');
        if (at == std::string_view::npos)
            return false;
        const auto name = Split(s.substr(0, at), ".", true), host = Split(s.substr(at + 1), ".", true);
        const auto top = host.back();
        return host.size() >= 2 && std::ranges::all_of(name, isWord) && std::ranges::all_of(host, isWord) &&
               top.size() >= 2 && top.size() <= 6 && std::ranges::all_of(top, isLetter);
    }

    bool IsValidPassword(std::string_view s)
    {
        // Five characters at least, counted as characters: four Cyrillic letters are eight bytes
        // and still too short.
        return Length(s) > 4;
    }

    size_t Length(std::string_view s)
    {
        // A character has exactly one byte that is no continuation, so "Ёж" with its four bytes
        // counts as 2.
        return s.size() - static_cast<size_t>(std::ranges::count_if(s, IsContinuation));
    }

    std::string SubstringFirst(std::string_view s, int count)
    {
        if (Length(s) <= static_cast<size_t>(count))
            return std::string(s);
        size_t end = 0;
        // Starts at 1 to leave room for the "…": with a count of 5, "Мембрана" becomes "Мемб…".
        // Moving by whole characters keeps the cut from falling inside one.
        for (int i = 1; i < count; ++i)
            TakeLetter(s, end);
        return std::string(s.substr(0, end)) + "…";
    }

    std::string SplitUpperCased(std::string_view inputString)
    {
        std::string text;
        for (size_t at = 0; at < inputString.size();)
        {
            const auto start = at;
            // Taking the letter moves the position, so the start is noted before it and the
            // original bytes are copied from there. The first capital gets a space as well.
            if (IsUpper(TakeLetter(inputString, at)))
                text += ' ';
            text += inputString.substr(start, at - start);
        }
        return text;
    }

    std::string ToUpper(std::string_view text)
    {
        std::string upper;
        for (size_t at = 0; at < text.size();)
        {
            const auto start = at;
            const auto letter = TakeLetter(text, at);
            // Unchanged characters keep their own bytes, whatever their length. Changed ones end
            // at U+042F, so two bytes suffice beyond Latin: U+042F becomes 0xD0 0xAF.
            if (const auto changed = Upper(letter); changed == letter)
                upper += text.substr(start, at - start);
            else if (changed < 0x80)
                upper += static_cast<char>(changed);
            else
                upper += {static_cast<char>(0xC0 | changed >> 6), static_cast<char>(0x80 | (changed & 0x3F))};
        }
        return upper;
    }

    std::string JsonFormatRemoveLines(std::string text)
    {
        Replace(text, "{\r\n ", "{");
        // Must come before the replacement of "\n}", which would leave the "\r" standing in front
        // of the brace.
        Replace(text, "\r\n}", "}");
        Replace(text, "{\n ", "{");
        Replace(text, "\n}", "}");
        return text;
    }

    // A comma after an object lands at the start of the next line: ":[{1},{2}]" becomes ":[",
    // "{1}", ",{2}" and "]" on four lines.
    std::string JsonFormatAddLines(std::string text)
    {
        Replace(text, ":[{", ":[\n{");
        Replace(text, "}", "}\n");
        return text;
    }

    std::string ToStringPlusMinus(int t)
    {
        return t >= 1 ? fmt::format("+{0}", t) : fmt::format("{0}", t);
    }

    // In force: callers round with ToIntHalfAway first.
    std::string ToStringPlusMinus(float t)
    {
        return ToStringPlusMinus(ToIntTruncated(t + 0.5f));
    }

    std::string ToStringPlusMinus(float t, int round)
    {
        const auto rounded = static_cast<float>(RoundHalfEven(t, round));
        // The sign is judged after rounding, so a small positive value that rounds to zero gets no
        // plus.
        return fmt::format("{0}{1}", rounded > 0 ? "+" : "", rounded);
    }

    std::string ToStringProc(float t)
    {
        return fmt::format("{0:.0f}%", t * 100);
    }

    std::string ToCostString(int cost)
    {
        // Division cuts off the rest: 19'999 gives 19 thousand and 9'999'999 gives 9999 thousand.
        // Negative costs are written out in full.
        if (cost < 10'000)
            return std::to_string(cost);
        return cost < 10'000'000 ? std::to_string(cost / 1'000) + TextResource::K
                                 : std::to_string(cost / 1'000'000) + TextResource::M;
    }

    std::string ToStringFileName(DateTime t)
    {
        const auto at = t.Split();
        // Hours 0 and 12 both become 12, and 13 becomes 1, so times twelve hours apart share a
        // name.
        return fmt::format("{0:04}-{1:02}-{2:02}_{3:02}-{4:02}-{5:02}", at.Year, at.Month, at.Day,
                           (at.Hour + 11) % 12 + 1, at.Minute, at.Second);
    }

    // The value must point to an object of exactly the described type, since the casts below
    // follow the kind without a check.
    std::string ObjToString(const Type& type, const void* value)
    {
        const auto counted = [](size_t count) { return fmt::format("[{0}]", count); };
        auto* changeable = const_cast<void*>(value); // the tables hand out values for reading and writing alike
        switch (type.Kind)
        {
        case EKind::Bool: return *static_cast<const bool*>(value) ? "True" : "False";
        case EKind::Int:
        {
            const auto number = ReadInteger(type, value);
            return type.IsSigned ? std::to_string(number) : std::to_string(static_cast<uint64_t>(number));
        }
        case EKind::Enum: return FlagsText(type.Names(), static_cast<uint64_t>(ReadInteger(type, value)));
        case EKind::Real:
            // Read at its own width: a float of 0.1 widened to double would print its long tail of
            // digits.
            return type.Size == sizeof(float) ? fmt::format("{0}", *static_cast<const float*>(value))
                                              : fmt::format("{0}", *static_cast<const double*>(value));
        case EKind::Text: return *static_cast<const std::string*>(value);
        case EKind::Date: return static_cast<const DateTime*>(value)->ToText();
        case EKind::Bytes: return counted(static_cast<const std::vector<uint8_t>*>(value)->size());
        case EKind::Record: return type.AsRecord().TextOf(value);
        case EKind::Optional:
        {
            const void* inner = static_cast<const OptionalOperations*>(type.Operations)->Get(changeable);
            return inner ? ObjToString(*type.Item, inner) : "[null]";
        }
        case EKind::Ref:
        {
            const auto& operations = *static_cast<const RefOperations*>(type.Operations);
            const void* object = operations.Get(value);
            if (!object)
                return "[null]";
            // The object may be of a derived type, so the record is sought by its dynamic type and
            // given the address of the whole object. Without such a record the declared type
            // decides.
            const auto* whole = Record::Find(operations.DynamicType(object));
            return whole ? whole->TextOf(operations.WholeObject(object)) : ObjToString(*type.Item, object);
        }
        case EKind::List: return counted(static_cast<const ListOperations*>(type.Operations)->Count(value));
        case EKind::Map: return counted(static_cast<const MapOperations*>(type.Operations)->Count(value));
        case EKind::Set:
        {
            size_t count = 0;
            // The lambda captures nothing, so the counter travels through the untyped pointer.
            static_cast<const SetOperations*>(type.Operations)
                ->Walk(value, &count, [](void* counter, const void*) { ++*static_cast<size_t*>(counter); });
            return counted(count);
        }
        default: return ShortTypeName(type);
        }
    }

    std::string ShortTypeName(const Type& type)
    {
        switch (type.Kind)
        {
        case EKind::Bool: return "Boolean";
        // The size is in bytes: four signed bytes give "Int32", two unsigned ones "UInt16".
        case EKind::Int: return fmt::format("{0}Int{1}", type.IsSigned ? "" : "U", type.Size * 8);
        case EKind::Real: return type.Size == sizeof(float) ? "Single" : "Double";
        case EKind::Text: return "String";
        case EKind::Bytes: return "Byte[]";
        case EKind::Date: return "DateTime";
        case EKind::Enum: return std::string(type.Names().Type());
        case EKind::Record:
        {
            if (type.Registered)
                return std::string(type.Registered->ShortName());
            const std::string_view known = type.Name; // by the compiler, which ends with "[T = Trelvane::Common::Task]"
            // Stops at the last colon or space, whichever comes later, so the example leaves
            // "Task". If neither is found, npos + 1 is 0 and the name is taken from its beginning.
            const auto from = known.find_last_of(": ") + 1;
            return std::string(known.substr(from, known.find(']', from) - from));
        }
        case EKind::List:
        case EKind::Set: return ShortTypeName(*type.Item) + "[]";
        case EKind::Map: return ShortTypeName(*type.Key) + "-" + ShortTypeName(*type.Item);
        // Wrappers such as optionals and references are named after what they hold.
        default: return type.Item ? ShortTypeName(*type.Item) : type.Name;
        }
    }

    std::string ToString(const Record& record, const void* object, EStringFormat format, std::string_view separator)
    {
        std::vector<std::string> texts;
        for (const auto& field : record.Fields())
        {
            // Skipped before a text is added, so that no empty entry leaves a doubled separator.
            if (IsSecret(field.Name))
                continue;
            auto& text = texts.emplace_back();
            if (format != EStringFormat::Values && format != EStringFormat::Props)
                text = field.Name;
            if (format == EStringFormat::All)
                text += ": ";
            if (format != EStringFormat::Names)
                text += ObjToString(*field.Type, field.In(object));
        }
        return fmt::format("{0}", fmt::join(texts, separator));
    }
}
