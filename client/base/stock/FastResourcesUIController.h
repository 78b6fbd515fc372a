/*
 * Declares the page that gathers drones, allies and buildings, and the row that all three share.
 * The page keeps a pool of rows for each list and passes every row its model through the matching
 * Show overload. That overload picks the private parts that suit the model, so a new kind of row
 * needs a new overload and a pool, not a new prefab.
 */
#pragma once

#include <functional>

#include "client/ui/PoolInstancer.h"
#include "common/protocol/EMeltType.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A kind of drone, ally or building, with all that one tap can do for it.
    struct FastResourceController : Component
    {
        // Negative, so it can never equal a real line, as lines are counted from 0.
        static constexpr int NotInSlot = -100; // an ally that is only offered

        Required<Text> OrderText, UpText, CountText, Lvl, CapsuleText;
        Required<Platform::Image> Image, FormImage, BonusImage, ExpProgressImage;
        Required<Button> UpButton, NextFormButton, OrderButton, Plus;
        // Shown for what he has; hidden when the row only offers a kind or names what it lacks.
        Required<Object> Full;

        FIELDS_AFTER(Component, OrderText, UpText, CountText, Lvl, CapsuleText, Image, FormImage, BonusImage,
                     ExpProgressImage, UpButton, NextFormButton, OrderButton, Plus, Full)

        void Show(const PlayerAlly& ally);
        void Show(const PlayerDron& dron);
        void Show(const ResearchInfo& research);

    private:
        using Action = std::function<void()>;

        // The picture must be set before this call, which replaces it only when a line is lacking.
        void ShowFree(bool hasLine, EBuilding capsule, Action open);
        // Progress is a share; from 1 on, ShowOrder paints the level red.
        void ShowFull(int level, int count, int form, float progress);
        // Call after ShowFull, whose progress bar it reads.
        void ShowOrder(EOrderType type, int id, bool canAfford, Action order);
        // Pass 0 as the id when there is nothing to use the bonus on.
        void ShowBonus(EBonus bonus, int id);
        void ShowNextForm(bool isShown, EMeltType kind, int id, int form);
    };

    // All his drones, allies and buildings on one page.
    struct FastResourcesUIController : Component
    {
        Required<FastResourceController> ResourcePrefab;
        Required<Object> DronsRoot, AlliesRoot, BuildsRoot, NoBuilds;
        Required<Text> WhyNoOrder;

        FIELDS_AFTER(Component, ResourcePrefab, DronsRoot, AlliesRoot, BuildsRoot, NoBuilds, WhyNoOrder)
        OPERATIONS(&FastResourcesUIController::OnOpenShopsClick, &FastResourcesUIController::OnCloseClick)

        void Show();
        void OnOpenShopsClick();
        void OnCloseClick();

        void OnEnable() override;

    private:
        static std::string WhyNot(); // nothing can be ordered; empty when something can

        // Separate pools, since each fills its own root and, for drones and allies, remembers its
        // own order of rows.
        PoolInstancer<PlayerDron, FastResourceController> drons_;
        PoolInstancer<PlayerAlly, FastResourceController> allies_;
        PoolInstancer<ResearchInfo, FastResourceController> builds_;
    };
}
