#pragma once

#include "common/equipment/abilities/ECharacteristic.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Characteristic;
}

namespace Trelvane::Client
{
    // One characteristic in the player's bar: green is how far it is trained, red the way to its next percent.
    struct CharacteristicsBar : Component
    {
        ECharacteristic Kind = ECharacteristic::Power;
        Required<Image> CharImage, BackImage, GreenLeftBar, RedRightBar;
        Ref<Sprite> OnSprite, OffSprite, BackOnSprite, BackOffSprite;
        Required<Object> RedRoot, GreenRoot; // the figures, while the fan is open
        Required<Text> RedText, GreenText;

        FIELDS_AFTER(Component, Kind, CharImage, BackImage, GreenLeftBar, RedRightBar, OnSprite, OffSprite,
                     BackOnSprite, BackOffSprite, RedRoot, GreenRoot, RedText, GreenText)

        bool DoOnOff = false; // asks for the other state

        void OnFrame() override;

        void Show(const Characteristic& characteristic);
        void FadeInfo(float alpha, float time);
        void FadeBars(float alpha, float time);
        void SetOnOff(bool on);

    private:
        bool isOn_ = true;
    };

    // One segment of the vitality gauge.
    struct EnergyProgressElement : Component
    {
        Required<Rectangle> BackBorder, Mask, ProgressTransform;

        FIELDS_AFTER(Component, BackBorder, Mask, ProgressTransform)

        void SetSize(float width, float x, float progressWidth);
    };
}
