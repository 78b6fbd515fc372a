/*
 * Declares the blinking component, whose public calls all come down to one switch between the
 * block's own materials and a single other one.
 */
#pragma once

#include <functional>
#include <vector>

#include "base/Ref.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class Material;
}

namespace Trelvane::Client
{
    // Lets a block blink: faster and faster before it goes off, or steadily to be noticed.
    struct MaterialMigatel final : Component
    {
        bool IsDefaultMaterial = true;
        // Raised by TryStartActivation, and only OnDisable lowers it.
        bool IsActivating = false;

        FIELDS_AFTER(Component)

        void TryStartActivation(float seconds, std::function<bool()> stopTest, std::function<void()> onActivate);
        void SetMaterial(const Ref<Material>& material);
        void ResetMaterial();
        void MaterialMiganie();
        void MaterialMiganie(const Ref<Material>& material);
        void ShowIfNear();
        void ShowIfNear(const Ref<Material>& material);

        void OnDisable() override;

    private:
        Routine CountDown(float seconds, std::function<bool()> stopTest, std::function<void()> onActivate);

        // Valid only while IsDefaultMaterial is false; before the first swap it is empty.
        std::vector<Ref<Material>> own_;
    };
}
