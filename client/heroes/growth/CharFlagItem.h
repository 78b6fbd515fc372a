#pragma once

#include <array>

#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/TwoTextImageController.h"
#include "common/equipment/abilities/Characteristic.h"
#include "common/equipment/combat/Atribute.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // One value of a characteristic: whether it is reached, and what it brings.
    struct CharFlagItem : Component
    {
        Required<Text> Value;
        Required<Image> Indicator;
        Required<Object> FlagImage, AddsRoot;
        Required<TwoTextImageController> Fisik; // also what the rows of the primaries are copied from

        FIELDS_AFTER(Component, Value, Indicator, FlagImage, AddsRoot, Fisik)

        void Show(const std::array<Atribute, 6>& newPrims, const Characteristic& cha, int value, bool show, int add);

        // A defence has no sign of its own: it is a shield with the attack that it meets.
        static std::string GetSign(EParamType primary);

    private:
        PoolInstancer<Atribute, TwoTextImageController> adds_;
    };
}
