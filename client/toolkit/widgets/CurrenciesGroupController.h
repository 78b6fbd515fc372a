#pragma once

#include "platform/interface/Text.h"
#include "platform/objects/Component.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    // The bar with what the player owns, over the world. Its children slide in from the middle outwards.
    struct CurrenciesGroupController : Component
    {
        Link<Text> GoldCount, CrystalsCount, AlliesCount, DronesCount, HealBoxesCount, KeysCount, LifesCount;

        FIELDS_AFTER(Component, GoldCount, CrystalsCount, AlliesCount, DronesCount, HealBoxesCount, KeysCount,
                     LifesCount)

        void OnEnable() override;

        void UpdateCurrencies();
        void UpdateDron();
        void UpdateAlly();
        void UpdateAll();

        void Show();
        void Show(bool show) { show ? Show() : Hide(); }
        void Hide() { SetActive(false); }

        void Move(float y); // to this height
        Tween ShowItem(float y, int i);
    };
}
