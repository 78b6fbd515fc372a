#pragma once

#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/TwoTextImageController.h"
#include "common/player/rewards/LootboxInfo.h"
#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    struct WindowShowHideHelper;

    // A closed box that the player taps open: its things line up above it, and a second tap shakes out gold.
    struct LootgetController : Component
    {
        enum class EState
        {
            Closed,
            Open,
            OpenDop
        };

        Required<Image> BoxImage, OpenImage, OpenImageDop, Fon;
        Required<Button> FonButton, BoxButton;
        Required<WindowShowHideHelper> Shower;
        Ref<Sprite> BoxClosedSprite, BoxOpenSprite, BoxOpenDopSprite;
        Required<Transform> ItemsToPos; // how high a row of several things lies
        Required<Object> ItemsRoot, GoldsRoot;
        Required<TwoTextImageController> ItemsPrefab;

        FIELDS_AFTER(Component, BoxImage, OpenImage, OpenImageDop, Fon, FonButton, BoxButton, Shower, BoxClosedSprite,
                     BoxOpenSprite, BoxOpenDopSprite, ItemsToPos, ItemsRoot, GoldsRoot, ItemsPrefab)

        PoolInstancer<AnyItem, TwoTextImageController> Items;
        EState State = EState::Closed;
        Lootget Loot;

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;

        void Show(const Lootget& loot);
        void OnClickBox();
        void OnClickClose();

    private:
        Routine LayOut();
        void Glow(int pulses);

        Vector2 startPos_; // of the box
    };
}
