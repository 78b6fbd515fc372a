/*
 * Declares the component that shows the progress tree and can be shown or hidden; the pool pairs
 * ProgressTreeNode data with node controllers.
 */
#pragma once

#include "client/quests/tree/ProgressTreeNodeController.h"
#include "client/ui/PoolInstancer.h"

namespace Trelvane::Client
{
    struct ProgressTreeBonusOpenController;

    // What the player's people can be spent on: a tree that grows with his land.
    struct ProgressTreeUIController : Component
    {
        Required<ProgressTreeNodeController> NodePrefab;
        Required<Object> Root;
        Required<ProgressTreeBonusOpenController> BonusAnimationPrefab;
        PoolInstancer<ProgressTreeNode, ProgressTreeNodeController> Pool;

        // Names the three required references after the fields of Component; Pool is not among
        // them.
        FIELDS_AFTER(Component, NodePrefab, Root, BonusAnimationPrefab)
        OPERATIONS(&ProgressTreeUIController::Hide)

        void Show();
        void Hide();

        void OnEnable() override;

    private:
        void OfferOwedChoice() const;
        void ShowFirstOpen() const;
    };
}
