#pragma once

#include <string_view>

#include "platform/interface/Button.h"
#include "platform/interface/ScrollView.h"
#include "platform/time/Routine.h"

namespace Trelvane::Client
{
    struct InfoImageController;
    struct PicturedEnum;

    // The members of the rules' enumerations, with their pictures and texts as the player sees them.
    struct DeveloperScroll : Component
    {
        Required<ScrollView> Root;
        Required<InfoImageController> ImagePrefab;
        Required<Button> CloseButton;

        FIELDS_AFTER(Component, Root, ImagePrefab, CloseButton)

        void ShowAll(); // one enumeration a frame
        void Show(std::string_view enumeration);

        void OnStart() override;

    private:
        Routine ShowOneByOne();
        void Show(const PicturedEnum& enumeration);
    };
}
