/*
 * Declares the gift panel with its two ways of being shown, for a player on the map and for a
 * party in an operation. They share the buttons, the trophy label and the stored redraw.
 */
#pragma once

#include <functional>

#include "client/socialmap/ImageInformerController.h"
#include "client/ui/PoolInstancer.h"

namespace Trelvane::Common
{
    struct OperationParty;
    struct PlayerOperation;
    struct SocialPacks;
}

namespace Trelvane::Client
{
    struct SocialMapPlayerController;

    // Gifts that the player can send for his trophies.
    struct MenuTrofeyController : Component
    {
        using Pack = Ref<SocialPacks>;

        Required<Object> ButtonsRoot;
        Required<ImageInformerController> ButtonsPrefab;
        Required<Text> CountTrofey;

        FIELDS_AFTER(Component, ButtonsRoot, ButtonsPrefab, CountTrofey)

        PoolInstancer<Pack, ImageInformerController> Buttons;

        void Show(const SocialMapPlayerController& player, int count);
        void Show(const Ref<PlayerOperation>& operation, const Ref<OperationParty>& party);

        void OnEnable() override;

    private:
        // Replaced by whichever Show ran last, so one currency listener serves both forms.
        std::function<void()> again_; // with what he has then
    };
}
