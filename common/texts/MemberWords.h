/*
 * Looks up the word for a member in a small table: At does the search, and Find and FindOr differ
 * only in what they return when it yields null.
 */
#pragma once

#include <algorithm>
#include <string>
#include <utility>

#include "base/Enum.h"

// For the tables that give members of enumerations their words.
namespace Trelvane::Common::TextLocalExt
{
    template <class E>
    using Text = std::pair<E, const std::string*>;

    template <class E, size_t N>
    const std::string* At(const Text<E> (&texts)[N], E member)
    {
        // The search is linear and stops at the first match, so a second row for the same member
        // would have no effect.
        const auto* found = std::ranges::find(texts, member, &Text<E>::first);
        return found == std::end(texts) ? nullptr : found->second;
    }

    template <class E, size_t N>
    std::string Find(const Text<E> (&texts)[N], E member)
    {
        const auto* text = At(texts, member);
        return text ? *text : NameOf(member);
    }

    template <class E, size_t N>
    std::string FindOr(const Text<E> (&texts)[N], E member, const std::string& none)
    {
        const auto* text = At(texts, member);
        return text ? *text : none;
    }
}
