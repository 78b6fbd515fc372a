#pragma once

#include <vector>

#include "client/ui/widgets/TextButtonController.h"
#include "platform/interface/Button.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Asks for a score. It lives only while it is shown.
    struct OprosController : Component
    {
        Required<TextButtonController> BallPrefab;
        Required<Object> BallRoot;
        Required<Platform::Button> Button; // sends it

        FIELDS_AFTER(Component, BallPrefab, BallRoot, Button)
        OPERATIONS(&OprosController::Send)

        std::vector<Link<TextButtonController>> Balls;
        int BallSelected = 0; // an index

        void Show(int max);
        void Send();

        void OnDisable() override { DestroyObject(); }

    private:
        void Select(int index);
    };
}
