/*
 * Declares the view of one map point, which Show refills completely enough to serve another point
 * or a changed state of the same one.
 */
#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    // A point on the map of an operation.
    struct OperationEncounterController : Component
    {
        Required<Button> OpenButton;
        Required<Platform::Image> Image;
        // InfoText holds the parties in the point and, in brackets, those near it, as in "3 (+2)".
        Required<Text> TitleText, InfoText;
        Required<Platform::Image> TypeImage; // of the best of its loot
        // The fill of FlagProgressImage is Force as a share of MaxForce.
        Required<Platform::Image> FlagImage, FlagProgressImage;

        FIELDS_AFTER(Component, OpenButton, Image, TitleText, InfoText, TypeImage, FlagImage, FlagProgressImage)

        void Show(const Ref<PlayerOperation>& operation, int pos);

    private:
        void ShowPicture(const Ref<Sprite>& sprite, float scale);
    };
}
