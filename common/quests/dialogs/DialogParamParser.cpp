/*
 * Cuts a cell into items and an item into words, and reads the words as numbers, ranges and
 * comparisons. The getters address words by position, 0 being the command. A missing word or an
 * unknown operator throws, while a word that is no number counts as 0. Positions must not be
 * negative, since Has checks only the upper end.
 */
#include "common/quests/dialogs/DialogParamParser.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "base/Rounding.h"
#include "common/quests/dialogs/DialogLine.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"
#include "common/util/StringExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    DialogParams::DialogParams(std::string_view item)
    {
        // Empty words are dropped so that doubled spaces do not shift the positions: "Currency
        // Gold" still has Gold at 1.
        for (auto& word : StringExtensions::SplitList(item, DialogLine::InnerDiv))
            if (!word.empty())
                Effect.push_back(std::move(word));
    }

    std::vector<std::string> DialogParams::SplitItems(std::string_view line)
    {
        std::vector<std::string> items;
        // Blank items are dropped, so a comma at the end of a cell does not yield an item without
        // a command, which would throw.
        for (auto& item : StringExtensions::SplitList(line, DialogLine::SubDiv))
            if (item.find_first_not_of(DialogLine::InnerDiv) != std::string::npos)
                items.push_back(std::move(item));
        return items;
    }

    const std::string& DialogParams::GetWord(int pos) const
    {
        if (!Has(pos))
            throw std::runtime_error(fmt::format("Параметр '{0}' отсутствует в {1}", pos, ToString()));
        return Effect[static_cast<size_t>(pos)];
    }

    std::string DialogParams::NoMember(std::string_view type, int pos) const
    {
        return fmt::format("Параметр '{0}.{1}' условия '{2}' не реализован", type, GetWord(pos), ToString());
    }

    int DialogParams::GetInt(int pos) const
    {
        return MathExtensions::TryParseToInt(GetWord(pos), 0);
    }

    int DialogParams::TryGetInt(int pos) const
    {
        return Has(pos) ? GetInt(pos) : 0;
    }

    float DialogParams::GetFloat(int pos) const
    {
        return MathExtensions::TryParseToFloat(GetWord(pos), 0);
    }

    int DialogParams::GetIntRange(int pos1) const
    {
        // Whatever word follows is taken as the upper end, so only a range may have one there.
        return Has(pos1 + 1) ? Util::Rand(GetInt(pos1), GetInt(pos1 + 1)) : GetInt(pos1);
    }

    int DialogParams::GetIntTF(int terraForce, int posCount) const
    {
        // With a terra force of 31, "100 0.5 TF" gives 100 + 15 = 115: the product 15.5 loses its
        // fraction.
        return GetInt(posCount) + ToIntTruncated(GetFloat(posCount + 1) * static_cast<float>(terraForce));
    }

    int DialogParams::GetIntRangeOrTF(const TerraPlayer* tp, int pos1) const
    {
        return tp && IsTF(pos1 + 2) ? GetIntTF(tp->Counters.TerraForce, pos1) : GetIntRange(pos1);
    }

    bool DialogParams::TestEquality(int val, int equalityPosition, const TerraPlayer* tp) const
    {
        if (!Has(equalityPosition))
            throw std::runtime_error("Недостаточно параметров для сравнения: " + ToCsv());
        const int second = equalityPosition + 1;
        // In "Currency Gold > 10 0.5 TF" the operator is word 2, so second is 3 and TF is word 5.
        // A terra force of 30 gives 10 + 15 = 25; without a terra player the value is compared
        // with 10.
        const int val2 = tp && IsTF(second + 2) ? GetIntTF(tp->Counters.TerraForce, second) : GetInt(second);
        return TestEquality(val, equalityPosition, val2);
    }

    bool DialogParams::TestEquality(int val, int equalityPosition, int val2) const
    {
        const auto& op = GetWord(equalityPosition);
        const bool result = Compare(val, op, val2);
        CLOG(Info, fmt::format("{0}: {1}{2}{3} = {4}", ToString(), val, op, val2, result));
        return result;
    }

    bool DialogParams::TestEqualityOrMore1(int val, const TerraPlayer* tp) const
    {
        // The shortest full comparison has four words, as in "Currency Gold > 100".
        return Count() < 4 ? val > 0 : TestEquality(val, 2, tp);
    }

    bool DialogParams::Compare(int val, std::string_view op, int val2)
    {
        if (op == ">")
            return val > val2;
        if (op == "<")
            return val < val2;
        if (op == "=")
            return val == val2;
        if (op == "<>" || op == "!=")
            return val != val2;
        // This includes ">=": for whole numbers, "> 9" says the same as ">= 10".
        throw std::runtime_error(fmt::format("Не реализованный оператор сравнения: '{0}'", op));
    }

    std::string DialogParams::ToCsv() const
    {
        return fmt::format("{0}", fmt::join(Effect, " "));
    }

    // Must not be reached from a constructor of DialogParams, where CommandName is still pure
    // virtual.
    std::string DialogParams::ToString() const
    {
        return fmt::format("{0} ({1})", CommandName(), ToCsv());
    }
}
