#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Building;
    struct Daylik;
    struct TitanPart;
}

namespace Trelvane::Client
{
    // Tells of the cargo ship that carries goods to the titan: orders it, hurries it and sends it off.
    // Its template is "UI/Base/CargoShip".
    struct InfoTitanImageController : Component
    {
        static inline Link<InfoTitanImageController> I;

        Required<Platform::Text> Text, Timer;
        Required<Platform::Image> Image, ResourceImage;
        Required<Button> ToSocialButton;
        Required<Platform::Text> ToSocialText;
        Required<Button> UskorButton;
        Required<Platform::Text> UskorCount;

        FIELDS_AFTER(Component, Text, Timer, Image, ResourceImage, ToSocialButton, ToSocialText, UskorButton,
                     UskorCount)

        static Ref<Building> GetShip();
        static Ref<Daylik> GetDaylikTitan();

        void Show();
        void ToSocialButtonClick();

        void OnWake() override;
        void OnStart() override;

    private:
        void KeepShowing();
        void ShowUskor();
        void ShowSend(const Ref<Building>& b, const TitanPart& part);
    };
}
