#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    // A party of the player in an operation, on the world's screen.
    struct InfoOperationHeroImageController : Component
    {
        Required<Platform::Text> Text; // when it moves next
        Required<Platform::Image> Image, ImageHp;
        Required<Platform::Text> AllyText, DronText;
        Required<Platform::Image> StateImage;
        Required<Button> StartButton;

        FIELDS_AFTER(Component, Text, Image, ImageHp, AllyText, DronText, StateImage, StartButton)

        void Show(const Ref<PlayerOperation>& operation);

        void OnFrame() override;

    private:
        void ShowTime();

        Ref<PlayerOperation> operation_;
        FrameSkiper tick_{10};
    };

    // Where the heroes are who are away in operations.
    struct InfoOperationHeroesController : Component
    {
        PoolInstancer<Ref<PlayerOperation>, InfoOperationHeroImageController> Pool;
        Required<InfoOperationHeroImageController> Prefab;
        Required<Object> Root;

        FIELDS_AFTER(Component, Prefab, Root)

        void OnOperations();

        void OnWake() override;
    };
}
