#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EOperation : int;
    struct OperationParty;
}

namespace Trelvane::Client
{
    // Spends one of the two bonuses that help a party.
    struct OperationBonusController : Component
    {
        static constexpr int MostUses = 10; // in one round

        Required<Text> Count;
        Required<Platform::Button> Button; // its picture is the bonus

        FIELDS_AFTER(Component, Count, Button)

        void Show(const Ref<Sprite>& ico, const std::string& count);
        void SetButton(int number, const Ref<OperationParty>& party, EOperation id);
        void CheckBonus(const OperationParty& party, int numb);
    };
}
