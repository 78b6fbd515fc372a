#pragma once

#include "base/Enum.h"
#include "base/Ref.h"
#include "client/heroes/widgets/AnimatedButtonControler.h"
#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    struct Character;
}

namespace Trelvane::Client
{
    ENUM(ESlotState, int, None, Block, ForSell, Open, Hero)

    // One place in the list of heroes: with a hero, free, for sale or locked.
    struct CharacterCreationButtonControler : AnimatedButtonControler
    {
        Ref<Character> Hero;
        ESlotState State = ESlotState::None;
        Link<Platform::Button> Button, BuyButton;
        Link<Image> HeroImage;
        Link<Text> HeroName, HLevl, Cost;
        Link<Object> Plus, Lock; // on a free one, on a locked one

        FIELDS_AFTER(AnimatedButtonControler, Button, BuyButton, HeroImage, HeroName, HLevl, Cost, Plus, Lock)
        OPERATIONS(&CharacterCreationButtonControler::OnClickHeroButton)

        using AnimatedButtonControler::Show;
        void Show(const Ref<Character>& hero);
        void SetState(ESlotState state);
        void OnClickHeroButton();

    private:
        void Buy();
    };
}
