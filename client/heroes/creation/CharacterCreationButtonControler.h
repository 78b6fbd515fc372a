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
        template <class T>
        using Link = Platform::Link<T>;

        Ref<Common::Character> Hero;
        ESlotState State = ESlotState::None;
        Link<Platform::Button> Button, BuyButton;
        Link<Platform::Image> HeroImage;
        Link<Platform::Text> HeroName, HLevl, Cost;
        Link<Platform::Object> Plus, Lock; // on a free one, on a locked one

        FIELDS_AFTER(AnimatedButtonControler, Button, BuyButton, HeroImage, HeroName, HLevl, Cost, Plus, Lock)
        OPERATIONS(&CharacterCreationButtonControler::OnClickHeroButton)

        using AnimatedButtonControler::Show;
        void Show(const Ref<Common::Character>& hero);
        void SetState(ESlotState state);
        void OnClickHeroButton();

    private:
        void Buy();
    };
}
