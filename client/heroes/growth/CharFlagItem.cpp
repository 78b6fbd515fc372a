/*
 * Draws one value of a characteristic as reached, gained, lost or still ahead, together with what
 * the primaries gain. Show judges the value against the current one and its latest change, and
 * GetSign supplies the symbol for the rows of gains.
 */
#include "client/heroes/growth/CharFlagItem.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/heroes/widgets/Verdict.h"
#include "common/equipment/weapons/Font.h"
#include "common/texts/GameTexts.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(CharFlagItem)

    std::string CharFlagItem::GetSign(EParamType primary)
    {
        using P = EParamType;
        const auto sign = [](P stat) { return std::string(Common::Font::GetSymbol(stat)); };
        // A defence is swapped for the attack it meets, and the swap itself tells the return below
        // to put the shield in front.
        const auto attack = primary == P::MeleeDefence   ? P::MeleeAttack
                            : primary == P::MagicDefence ? P::MagicAttack
                            : primary == P::RangeDefence ? P::RangeAttack
                                                         : primary;
        return attack == primary ? sign(primary) : sign(P::MindImmunity) + sign(attack);
    }

    void CharFlagItem::Show(const std::array<Atribute, 6>& newPrims, const Characteristic& cha, int value, bool show,
                            int add)
    {
        SetActive(show);
        if (!show)
            return;
        const int now = cha.Value();
        // With now at 5 and add at 2, values 4 and 5 are gained; with now at 3 and add at -2,
        // values 4 and 5 are lost. With add at 0 neither range holds a value.
        const bool isGained = value > now - add && value <= now, isLost = value > now && value <= now - add;
        Value->Content = TextLocalExt::Name(cha.Type) + " +";
        const auto colorAdd = Verdict::Better(), colorSub = Verdict::Worse();
        const auto colorPrev = Verdict::Plain(), colorNext = Verdict::Quiet();
        Indicator->Color = isGained ? colorAdd : isLost ? colorSub : value > now ? colorNext : colorPrev;
        // The flag marks the next value to reach; one that was just lost can stand there too, and
        // then gets no flag.
        FlagImage->SetActive(!isLost && value == now + 1);

        Fisik->Name->Content = Common::Font::GetSymbol(cha.GetLine()->Fisik);
        Fisik->Count->Content = "+10";
        adds_.ShowAll({newPrims.begin(), newPrims.end()}, *Fisik, *AddsRoot,
                      [](const Atribute& gain, TwoTextImageController& row)
                      {
                          row.Name->Content = GetSign(gain.T);
                          // A gain below 0 is raised to 0 before it is rounded.
                          row.Count->Content =
                              StringExtensions::ToStringPlusMinus(ToIntHalfAway(std::max(gain.V, 0.f)));
                      });
    }
}
