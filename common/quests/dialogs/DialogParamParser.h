#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    struct TerraPlayer;

    // The words of one item of a dialog line's condition, effect or options cell: "Currency Gold > 100". What a
    // table gets wrong is thrown as std::runtime_error: whoever walks the cell decides what stops.
    class DialogParams
    {
    public:
        std::vector<std::string> Effect; // the command word first

        explicit DialogParams(std::string_view item);
        explicit DialogParams(std::vector<std::string> words) : Effect(std::move(words)) {}

        int Count() const { return static_cast<int>(Effect.size()); }
        bool Has(int pos) const { return pos < Count(); }

        const std::string& GetWord(int pos) const;
        int GetInt(int pos) const;    // 0 for a word that is no number
        int TryGetInt(int pos) const; // also for a missing one
        float GetFloat(int pos) const;

        // "10 20": random, never 20. "10": 10.
        int GetIntRange(int pos1) const;

        // "100 0.5 TF": 100 and half the terra force. Otherwise a range.
        bool IsTF(int pos) const { return Has(pos) && Effect[static_cast<size_t>(pos)] == "TF"; }
        int GetIntTF(int terraForce, int posCount) const;
        int GetIntRangeOrTF(const TerraPlayer* tp, int pos1) const;

        // The member that a word names.
        template <class E>
        E GetSubCondition(int pos) const
        {
            if (const auto member = MathExtensions::ParseMember(NamesOf(E{}), GetWord(pos), false))
                return static_cast<E>(*member);
            throw std::runtime_error(NoMember(NamesOf(E{}).Type(), pos));
        }

        template <class E>
        E GetSubCondition(E defolt, int pos) const
        {
            const auto member =
                Has(pos) ? MathExtensions::ParseMember(NamesOf(E{}), GetWord(pos), false) : std::nullopt;
            return member ? static_cast<E>(*member) : defolt;
        }

        // "> 10", and with a terra player also "> 10 0.5 TF".
        bool TestEquality(int val, int equalityPosition, const TerraPlayer* tp) const;
        bool TestEquality(int val, int equalityPosition, int val2) const;
        bool TestEqualityOrMore1(int val, const TerraPlayer* tp) const; // above 0 without a comparison
        static bool Compare(int val, std::string_view op, int val2);

        std::string ToString() const;
        std::string ToCsv() const;

        // The items of a cell.
        static std::vector<std::string> SplitItems(std::string_view line);

    private:
        std::string NoMember(std::string_view type, int pos) const;

        virtual std::string CommandName() const = 0;
    };

    // The same with its command, a member of EDialogCondition, EDialogEffect or EDialogParams.
    template <class E>
    class DialogParamParser final : public DialogParams
    {
    public:
        E Type{}; // an item without words names it in its complaint

        explicit DialogParamParser(std::string_view item) : DialogParams(item) { Type = GetType(GetWord(0)); }
        explicit DialogParamParser(std::vector<std::string> words) : DialogParams(std::move(words))
        {
            Type = GetType(GetWord(0));
        }

        static E GetType(std::string_view part0) { return MathExtensions::TryParseToEnum<E>(part0); }

        static std::vector<DialogParamParser> ParseLine(std::string_view line)
        {
            std::vector<DialogParamParser> items;
            for (const auto& item : SplitItems(line))
                items.emplace_back(std::string_view(item));
            return items;
        }

    private:
        std::string CommandName() const override { return NameOf(Type); }
    };
}
