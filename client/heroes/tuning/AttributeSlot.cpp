/*
 * Lets a developer read one attribute and overwrite it by text. Show keeps a reference to the
 * attribute and fills the fields, and ChangeData later parses them back into that same object. So
 * Show has to come first, and an edit is felt by whoever else holds the attribute.
 */
#include "client/heroes/tuning/AttributeSlot.h"

#include <algorithm>
#include <limits>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/equipment/combat/EParamType.h"
#include "common/texts/GameTexts.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Client
{
    RECORDS(AttributeSlot)

    namespace
    {
        bool IsStake(EParamType stat)
        {
            // Rests on the order of EParamType: the stakes have to stay together between these
            // two.
            return stat >= EParamType::StavkaWeakness && stat <= EParamType::StavkaRefill;
        }

        std::string AsText(const AttributeField& field)
        {
            if (const auto* fraction = std::get_if<float>(&field))
                return fmt::format("{}", *fraction);
            // A field that holds neither a float nor an int becomes an empty text.
            const auto* member = std::get_if<int>(&field);
            return member ? std::to_string(*member) : "";
        }
    }

    void AttributeSlot::Show(const Ref<IAttribute>& attribute)
    {
        Atr = attribute;
        const bool isStake = IsStake(attribute->GetParamType());
        Title->Content = TextLocalExt::Name(attribute->GetParamType());
        First->SetContent(AsText(attribute->GetV("V")));
        Second->SetActive(isStake);
        // ChangeData reads this field even when it is hidden. It is emptied so that the chance of
        // an attribute shown here before is not written into this one.
        Second->SetContent(isStake ? AsText(attribute->GetV("P")) : "");
    }

    const Ref<IAttribute>& AttributeSlot::ChangeData()
    {
        if (const auto value = Parse(First->Content()))
            Atr->SetProfileValue(*value);
        if (const auto chance = Parse(Second->Content()))
            Atr->SetProfileValueP(*chance);
        return Atr;
    }

    std::optional<float> AttributeSlot::Parse(std::string text)
    {
        // A comma only groups thousands, so 1,200.5 becomes 1200.5, but 1,5 becomes 15.
        std::erase_if(text, [](char sign) { return sign == ' ' || sign == ','; });
        // Brackets mean a minus, so (3) becomes -3. A sign at the end is turned round to the
        // front: 3- becomes -3.
        if (text.starts_with('(') && text.ends_with(')'))
            text = "-" + text.substr(1, text.size() - 2);
        else if (text.ends_with('-') || text.ends_with('+'))
            std::ranges::rotate(text, text.end() - 1);
        if (text.starts_with('+'))
            text.erase(0, 1);
        // NaN marks text that is no number. It fails the test below, as an infinite value does,
        // and zero remains a valid entry.
        const float value = MathExtensions::TryParseToFloat(text, std::numeric_limits<float>::quiet_NaN());
        return std::isfinite(value) ? std::optional(value) : std::nullopt;
    }
}
