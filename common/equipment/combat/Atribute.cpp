/*
 * Implements stats as a full amount V and a factor Coef, for a single stat and for a group seen as
 * one. Changes in battle move Coef, while changes to the profile move V. The group passes changes
 * on to each member, and its readers either join all members with slashes or answer for one of
 * them.
 */
#include "common/equipment/combat/Atribute.h"

#include <fmt/format.h>

#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        using MathExtensions::Round;

        template <class Pick>
        std::string Joined(const std::vector<Ref<Atribute>>& atributes, Pick pick)
        {
            std::string text;
            for (const auto& atribute : atributes)
                if (const std::optional<float> number = pick(*atribute))
                    text += fmt::format("{0}{1}", text.empty() ? "" : "/", *number);
            return text;
        }
    }

    std::string Atribute::GetInfo(int round) const
    {
        if (V == 0 && P == 0)
            return {};
        // With V 200, Coef 0.5 and P 25 this reads "100/25%"; without P just "100".
        return P > 0 ? GetInfoAll(round) : fmt::format("{0}", Round(V * Coef, round));
    }

    std::string Atribute::GetInfoAll(int round) const
    {
        return fmt::format("{0}/{1}%", Round(V * Coef, round), Round(P, round));
    }

    std::string Atribute::GetCoefInfo() const
    {
        return fmt::format("{0}", Round(Coef, 2));
    }

    float Atribute::SetValue(float value)
    {
        // Dividing by a V of 0 would leave Coef infinite or not a number, so Coef stays as it was.
        // The result is not limited: 300 on a V of 200 gives 1.5.
        if (V != 0)
            Coef = value / V;
        return Coef;
    }

    void Atribute::AddValue(float add)
    {
        if (V != 0)
            Coef += add / V;
    }

    float Atribute::AddValueClamp(float add)
    {
        // With V 200 and Coef 0.9, adding 50 makes 1.15, which is cut to 1, and the answer is 200.
        if (V != 0)
            AddCoefClamp(add / V);
        return V * Coef;
    }

    float Atribute::AddCoefClamp(float add)
    {
        const float sum = Coef + add;
        return Coef = sum >= 1 ? 1 : sum > 0 ? sum : 0; // no number gives 0
    }

    void Atribute::AddProfileValueClamp(float add)
    {
        V = std::max(V + add, 0.0f);
        // A raise also refills the stat: V 100 at Coef 0.5 plus 20 becomes a full 120. A cut
        // leaves Coef alone.
        if (add > 0)
            Coef = 1;
        CLOG(Info, "Attribute Change " + ToString());
    }

    bool Atribute::IsChance() const
    {
        // A roll equal to P loses.
        return P > static_cast<float>(Util::Rand(100));
    }

    std::string Atribute::ToString() const
    {
        return fmt::format("{0}: {1}/{2} {3}", NameOf(T), Round(V * Coef, 2), Round(V, 2), Round(P, 2));
    }

    AttributeField MultyAtribute::GetV(std::string_view field) const
    {
        // "V1" asks for the second member, and at() throws if there is none; any other field name
        // gives the first.
        return At(field == "V1" ? 1 : 0).V;
    }

    void MultyAtribute::SetCoef(float value)
    {
        for (const auto& atribute : Atributes)
            atribute->SetCoef(value);
    }

    std::string MultyAtribute::GetInfo(int round) const
    {
        // Members with a V of 0 are skipped here but kept in GetInfoAll: 12 and 0 read "12" here
        // and "12/0" there.
        return Joined(Atributes, [round](const Atribute& a)
                      { return a.V != 0 ? std::optional(Round(a.V, round)) : std::nullopt; });
    }

    std::string MultyAtribute::GetInfoAll(int round) const
    {
        return Joined(Atributes, [round](const Atribute& a) { return std::optional(Round(a.V, round)); });
    }

    std::string MultyAtribute::GetCoefInfo() const
    {
        return Joined(Atributes, [](const Atribute& a) { return std::optional(Round(a.Coef, 2)); });
    }

    void MultyAtribute::AddProfileValue(float add)
    {
        for (const auto& atribute : Atributes)
            atribute->AddProfileValue(add);
    }

    void MultyAtribute::MulProfileValue(float mul)
    {
        for (const auto& atribute : Atributes)
            atribute->MulProfileValue(mul);
    }

    float MultyAtribute::AddCoef(float add)
    {
        for (const auto& atribute : Atributes)
            atribute->AddCoef(add);
        // Each member was moved, but the answer is the Coef of the first.
        return GetCoef();
    }
}
