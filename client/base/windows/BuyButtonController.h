#pragma once

#include <functional>
#include <string>

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // Asks whether to buy one thing for gold.
    struct BuyButtonController : Component
    {
        Required<Platform::Button> Button;
        Required<Platform::Button> Fon; // all around it: no
        Required<Platform::Text> Title, Text, Cost;

        FIELDS_AFTER(Component, Button, Fon, Title, Text, Cost)

        void Show(const std::string& title, const std::string& text, int cost, std::function<void()> onConfirm);

        void OnWake() override;
    };
}
