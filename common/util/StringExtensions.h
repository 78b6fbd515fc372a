#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/DateTime.h"
#include "base/Records.h"

namespace Trelvane::Common
{
    // What a record shows of itself in a log line.
    ENUM(EStringFormat, int, Names, Values, All, Props)
}

// Tables of text, the short forms in which the player reads numbers, and records as text for logs.
namespace Trelvane::Common::StringExtensions
{
    using Row = std::vector<std::string>;

    // Rows end with a line break, empty ones are dropped; cells end with a tab or ';' and may be empty. Nothing is
    // trimmed or quoted.
    std::vector<Row> SplitTable(std::string_view data);
    std::vector<Row> SplitTable(std::string_view data, char row, char col); // empty rows stay

    std::vector<std::string> SplitList(std::string_view data); // lines that are not empty
    std::vector<std::string> SplitList(std::string_view data, char separator);

    // Tags of the text renderer. A colour is three or six hexadecimal digits.
    std::string InColor(std::string_view text, std::string_view color);
    inline std::string InColorY(std::string_view text)
    {
        return InColor(text, "FFFF00");
    }
    std::string InSize(std::string_view text, int size);

    bool IsValidEmail(std::string_view s); // in lower case
    bool IsValidPassword(std::string_view s);

    size_t Length(std::string_view s); // characters, not bytes

    // At most `count` characters, the last one a "…" when something was cut off.
    std::string SubstringFirst(std::string_view s, int count);

    std::string SplitUpperCased(std::string_view inputString); // " Hero Name"
    std::string ToUpper(std::string_view text);                // Latin and Cyrillic letters

    std::string JsonFormatRemoveLines(std::string text);
    std::string JsonFormatAddLines(std::string text);

    std::string ToStringPlusMinus(int t);   // +3, 0, -3
    std::string ToStringPlusMinus(float t); // the nearest whole number
    std::string ToStringPlusMinus(float t, int round);
    std::string ToStringProc(float t);        // 0.25 is 25%
    std::string ToCostString(int cost);       // 9999, 10K, 10M
    std::string ToStringFileName(DateTime t); // the hour runs from 01 to 12: never overwrite such a file

    // ---- values as text, for logs and developer views ----

    std::string ObjToString(const Type& type, const void* value);
    std::string ShortTypeName(const Type& type);

    // "Names" lists the fields, "Values" and "Props" what they hold, "All" both. Secrets are left out.
    std::string ToString(const Record& record, const void* object, EStringFormat format, std::string_view separator);

    // A list or map shows how many elements it has, "[3]"; nothing is "[null]".
    template <class T>
    std::string ObjToString(const T& value)
    {
        if constexpr (std::is_convertible_v<const T&, std::string_view>)
            return std::string(std::string_view(value));
        else
            return ObjToString(TypeOf<T>(), &value);
    }

    template <class T>
    std::string ShortTypeName()
    {
        return ShortTypeName(TypeOf<T>());
    }

    template <class T>
    std::string ToString(const T& x, EStringFormat format, std::string_view separator = ", ")
    {
        const auto* record = Record::Find(typeid(x)); // the whole of an object held by its base
        const void* object = &x;
        if constexpr (std::is_polymorphic_v<T>)
            object = dynamic_cast<const void*>(&x);
        return ToString(record ? *record : TypeOf<T>().AsRecord(), object, format, separator);
    }

    template <class T>
    std::string ToStringAll(const T& x, std::string_view separator = ", ")
    {
        return ToString(x, EStringFormat::All, separator);
    }

    template <class T>
    std::string ToStringAll(const Ref<T>& x, std::string_view separator = ", ")
    {
        return x ? ToStringAll(*x, separator) : "ToStringAll: NULL";
    }

    template <class List>
    std::string ToStringJoin(const List& list, std::string_view separator)
    {
        std::string text;
        bool isFirst = true;
        for (const auto& item : list)
        {
            if (!isFirst)
                text += separator;
            isFirst = false;
            text += ObjToString(item);
        }
        return text;
    }
}
