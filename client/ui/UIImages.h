#pragma once

#include <functional>
#include <optional>
#include <string>

#include "base/Ref.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Vector2.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct AnyItem;
    struct TerraMusor;
}

namespace Trelvane::Client
{
    // What floats over the 3D world.
    struct UIImages : Platform::Component
    {
        static inline Platform::Link<UIImages> I;

        bool noCurrencies = false;                             // while loading
        std::optional<Platform::Vector2> CurrencyFromPosition; // on the screen

        FIELDS_AFTER(Component)

        void Fly(const Common::TerraMusor& found);
        void Fly(const Common::AnyItem& item);
        void RemoveReplika(const Platform::Transform& target);
        void ShowFloatButton(Platform::Transform& target, const Ref<Platform::Sprite>& image, const std::string& text,
                             std::function<void()> onClick);
        void RemoveFloatImage(Platform::Transform& target);
    };
}
