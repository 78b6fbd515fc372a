#pragma once

#include <vector>

#include "client/heroes/world/ArtBonusController.h"
#include "client/ui/PoolInstancer.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/bonuses/EBonus.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"
#include "platform/interface/UprightPlace.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The player's artefacts on this map: those at work, then those in storage.
    struct ArtBonusesController : Component
    {
        Required<ArtBonusController> BonusesPrefab;
        Required<Object> BonusesRoot;
        Required<Button> RemoveButtonPrefab, ToLootButtonPrefab;
        Required<Button> BuyButton; // another slot
        Required<Text> BuyCost;
        Required<Button> CloseButton; // folds and unfolds the bar
        Ref<Sprite> BorderOk, BorderOver;
        std::vector<Link<UprightPlace>> Lifted; // by a second row on an upright screen, where the bar grows upwards

        FIELDS_AFTER(Component, BonusesPrefab, BonusesRoot, RemoveButtonPrefab, ToLootButtonPrefab, BuyButton, BuyCost,
                     CloseButton, BorderOk, BorderOver, Lifted)

        PoolInstancer<ArtBonus, ArtBonusController> Bonuses;
        int Selected = -1;

        void Show();
        void Hide();
        void ShowToLoot(int count); // so many, by chance, can be sent to the loot
        void RemoveRemoveButton();
        void OnArtBonusAdd(EBonus bonus);

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

    private:
        void Select(int index);
        void Combine(int index, int first);
        void Buy();
        void Yield();
        void ComeBack();
        void Pulse();
        void MakeRoom();
        void ShowLootButtons();
        void RemoveLootButtons();

        Link<Button> removeButton_;
        std::vector<Link<Button>> lootButtons_;
        float lift_ = 0;
        FrameSkiper second_{1};
        bool isSwollen_ = false;
        bool hasYielded_ = false; // while the world is off: he has not folded it himself
    };
}
