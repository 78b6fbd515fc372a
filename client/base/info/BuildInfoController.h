#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Client
{
    struct InfoImagesControllerUniversal;

    // A panel that hangs on a building's own for as long as that shows its full form.
    struct BuildInfoBaseController : Component
    {
        FIELDS_AFTER(Component)

        void Show(InfoImagesControllerUniversal& root);

        void OnEnable() override;
        void OnLateFrame() override;

    private:
        static inline Link<BuildInfoBaseController> open_; // one at a time

        Link<InfoImagesControllerUniversal> _root;
    };

    // What a kind of building is good for.
    struct BuildInfoController : BuildInfoBaseController
    {
        Required<Platform::Text> Title, Text;
        Required<Platform::Button> Button; // closes it

        FIELDS_AFTER(BuildInfoBaseController, Title, Text, Button)

        void Show(const Building& building, InfoImagesControllerUniversal& root);
    };
}
