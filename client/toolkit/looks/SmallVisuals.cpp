/*
 * Three small scene components that share no state: one steps an image through a list when `Next`
 * is called, the other two do their work frame by frame. Without a main camera the one that looks
 * at it keeps its direction, and an aura that is not linked is left out of the turning.
 */
#include "client/toolkit/looks/SmallVisuals.h"

#include <algorithm>

#include "base/Records.h"
#include "client/toolkit/Extension.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "platform/time/Clock.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(ChangeImage, SpriteToCameraRotator, AuraRotatorController)

    void ChangeImage::Next()
    {
        auto* image = GetComponent<Image>();
        if (!image || spriteList.empty())
            return;
        const auto shown = std::ranges::find(spriteList, image->Sprite);
        // With three sprites the second gives 3 - 1 = 2 and goes on; the last gives 1 and an
        // unlisted one 0, so both lead to the front.
        const bool hasNext = spriteList.end() - shown > 1;
        Extension::SetSpriteWithNativeSize(*image, hasNext ? *(shown + 1) : spriteList.front());
    }

    void SpriteToCameraRotator::OnFrame()
    {
        if (const auto* camera = Camera::Main())
            GetTransform().LookAt(camera->GetTransform().Position());
    }

    void AuraRotatorController::OnFrame()
    {
        const float seconds = Clock::UnscaledFrameSeconds();
        if (Aura1)
            Aura1->GetTransform().Turn({0, 0, Aura1Rotate * seconds});
        if (Aura2)
            Aura2->GetTransform().Turn({0, 0, -Aura2Rotate * seconds});
    }

    void AuraRotatorController::ShowAura(bool show)
    {
        SceneComponentsExt::SetActive(Aura1, show);
        SceneComponentsExt::SetActive(Aura2, show);
    }
}
