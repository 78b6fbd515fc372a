/*
 * Displays one characteristic with its value and, while selected, the value it would have after
 * the choice. Show must come first, as it sets the Param that Select and GetParam read.
 */
#include "client/chat/growth/ParamSelectController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/heroes/Character.h"
#include "common/texts/InfoTexts.h"

namespace Trelvane::Client
{
    RECORDS(ParamSelectController)

    void ParamSelectController::Show(EParamType p, std::function<void()> onSelect)
    {
        Param = p;
        Image->Sprite = ImageExt::Load("Base/Params/" + NameOf(p));
        Tweens::Rewind(Image->GetTransform()); // it was turning while the last choice was on its way
        Tweens::Fade(*Image, 1, 1);
        // The click only reports to the group, which then calls Select, so that the previous entry
        // can be cleared as well.
        SceneComponentsExt::SetOnClick(*Button, std::move(onSelect));
        Button->SetInteractable(true);
        Title->Content = TextLocalExt::Name(p);
        Select(false);
    }

    void ParamSelectController::Select(bool on)
    {
        Tweens::Fade(*Selector, on ? 1.0F : 0.0F, 1);
        // The added 1 is a preview and changes nothing in the character: a value of 12 reads 12,
        // and 13 while selected.
        Count->Content = std::to_string(ToIntHalfAway(GetParam() + (on ? 1.0F : 0.0F)));
        Tweens::Tint(*Count, on ? Colors::ActiveGeen : Color::White, 2);
    }

    float ParamSelectController::GetParam() const
    {
        const float value = PlayerModel::I->Character->CombatProfile->GetAttribute(Param)->GetProfileValue();
        // A zero is logged but still returned, so the entry stays usable.
        if (value == 0)
            Log::Error(fmt::format("Param {0}=0", NameOf(Param)));
        return value;
    }
}
