#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EEcoEffect : int;
    struct OperationParty;
}

namespace Trelvane::Client
{
    // What a party gains where it stays, and when.
    struct EcoTimerController : Component
    {
        Required<Image> EcoProgressImage, EcoEffectImage;
        Required<Text> EcoEffectText, EcoTimerText;

        FIELDS_AFTER(Component, EcoProgressImage, EcoEffectImage, EcoEffectText, EcoTimerText)

        void Show(const OperationParty* p, EEcoEffect eco, int toNextRound);
        bool ShowTest(const OperationParty* p, EEcoEffect eco, int toNextRound); // false: it gains nothing
    };
}
