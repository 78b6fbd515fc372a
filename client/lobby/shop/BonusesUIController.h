#pragma once

#include <array>
#include <vector>

#include "client/lobby/shop/BonusItemController.h"
#include "client/ui/PoolInstancer.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EBonusGroup.h"
#include "common/player/bonuses/PlayerBonus.h"
#include "common/player/bonuses/PlayerBonuses.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/ScrollView.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{

    // What both windows of bonuses have: rows that follow what the player holds.
    struct BonusRows : Component
    {
        Required<BonusItemController> BonusPrefab;
        Required<Object> BonusRoot, Empty;

        FIELDS_AFTER(Component, BonusPrefab, BonusRoot, Empty)

        PoolInstancer<PlayerBonus, BonusItemController> Bonuses;

        // Of a group what can be bought and then what else is held; of no group all that is held.
        static std::vector<PlayerBonus> GetEntries(const PlayerBonuses& held, EBonusGroup group);

        virtual void Show() = 0;
        void UpdateView(); // the time left of those at work

        void OnEnable() override;
        void OnFrame() override;

    protected:
        void ShowRows(EBonusGroup group);

    private:
        FrameSkiper second_{1};
        EBonusGroup shown_{};
    };

    // The shop of bonuses, one group at a time.
    struct BonusesUIController : BonusRows
    {
        static inline EBonusGroup Group = EBonusGroup::None;

        Required<Button> ButtonExists, ButtonBuild, ButtonUskor, ButtonUsil, ButtonFan, ButtonFeatures;
        Required<ScrollView> Scroll;

        FIELDS_AFTER(BonusRows, ButtonExists, ButtonBuild, ButtonUskor, ButtonUsil, ButtonFan, ButtonFeatures, Scroll)

        void DoFiltr(EBonusGroup group);
        void Show() override;
        void Miganie(EBonus bonus); // its row blinks

        void OnWake() override;
        void OnDisable() override { StopBlinking(); }

    private:
        std::array<std::pair<Button*, EBonusGroup>, 6> Filters() const;
        void StopBlinking();

        Link<Image> blinking_;
    };

    // The bonuses that the player holds, beside the world.
    struct FastBonusesUIController : BonusRows
    {
        Required<Button> OpenShops, CloseButton;

        FIELDS_AFTER(BonusRows, OpenShops, CloseButton)

        void Show() override { ShowRows(EBonusGroup::None); }

        void OnWake() override;
    };
}
