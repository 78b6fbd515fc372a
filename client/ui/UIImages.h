#pragma once

#include <functional>
#include <optional>
#include <string>

#include "base/Ref.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Color.h"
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

        // Where the game's pictures are found from now on.
        Ref<Platform::SpriteAtlas> BuildingAtlas, MainAtlas, SocialAtlas;

        FIELDS_AFTER(Component, BuildingAtlas, MainAtlas, SocialAtlas)

        void OnWake() override;

        static void CloseAll(bool staticToo);
        void Fly(const Common::TerraMusor& found);
        void Fly(const Common::AnyItem& item);
        // A speech bubble; 0 seconds: as long as it takes to read.
        void ShowReplika(const Platform::Transform& target, const std::string& text, Platform::Color color,
                         float seconds);
        void RemoveReplika(const Platform::Transform& target);
        void ShowFloatButton(Platform::Transform& target, const Ref<Platform::Sprite>& image, const std::string& text,
                             std::function<void()> onClick);
        void ShowUIFloatUpTakeAnimation(const Platform::Transform& over);
        void RemoveFloatImage(Platform::Transform& target);
    };
}
