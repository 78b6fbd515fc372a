#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Client
{
    // A test scene that makes a location's map of any size.
    struct TerraWorkDev : Component
    {
        Required<TextInput> W, H;
        Required<Button> GenButton;
        FIELDS_AFTER(Component, W, H, GenButton)
        OPERATIONS(&TerraWorkDev::OnGenClick)

        void OnGenClick();

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;
        void OnFrame() override;
    };

    // Puts a storage of each kind at its place, once the player is in the world.
    struct TestMap : Component
    {
        std::vector<Link<Object>> transf;
        FIELDS_AFTER(Component, transf)

        void Init() const;

        void OnWake() override;
    };
}
