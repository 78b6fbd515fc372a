#pragma once

#include <functional>

#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    enum class EHeroClass : uint8_t;
    enum class EStartHeroBonus : int;

    struct HeroType;
}

namespace Trelvane::Client
{
    // One card of the hero editor: a hero, a class or a weapon to choose.
    struct CreationBonusButtonControler : Component
    {
        Link<Button> SelectButton;
        Link<Platform::Image> Fon; // behind a class
        Link<Platform::Image> Image;
        Link<Button> Help; // on the chosen one: tells more
        Link<Text> Label;
        Link<Platform::Image> Recomended;
        Link<Text> Suits; // says what that mark means
        Ref<Sprite> RecomendedSprite, DoubleRecomendedSprite;

        FIELDS_AFTER(Component, SelectButton, Fon, Image, Help, Label, Recomended, Suits, RecomendedSprite,
                     DoubleRecomendedSprite)

        // recomended: for how many reasons it suits what was chosen before.
        void PreShow();
        void Show(const HeroType& h);
        void Show(EHeroClass cls, int recomended);
        void Show(EStartHeroBonus gensis, int recomended);
        void SetPremiumSprite(int recomended);

        void Select(bool selected);
        void Showhelp(std::function<void()> onClick);

    private:
        void StopPulse();
    };
}
