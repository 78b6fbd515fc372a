#pragma once

#include "client/base/windows/BuildQuickController.h"

namespace Trelvane::Client
{
    // For developers: any building at any form, with its price thrown in. The server grants that to them alone.
    struct BuildAllController : Component
    {
        Required<Object> Root;
        Required<BuildQuickButtonController> BuildButtonPrefab;
        Required<Button> Build, Rotate, Close;

        FIELDS_AFTER(Component, Root, BuildButtonPrefab, Build, Rotate, Close)

        void Show();

        void OnWake() override;

    private:
        void AddButton(EBuilding kind, int form);
    };
}
