/*
 * Declares the paged strip of cards for capsules or flags. Show must run first, since it creates
 * the cards and counts the pages that the two page buttons move through.
 */
#pragma once

#include <vector>

#include "client/base/windows/CapsulesItemContoller.h"
#include "common/terra/buildings/EBuilding.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Client
{
    // A strip of cards: the capsules that can be landed, or the flags that can be bought for a terra.
    struct CapsulesUIController : Component
    {
        Required<CapsulesItemContoller> ShopCapsulesItemPrefab;
        // Handed to AnimateShopItems when Show brings the cards in.
        float ItemsShowTime = 0.055F;
        Required<Button> BuildingsCapsulesPreviosPage, BuildingsCapsulesNextPage;
        Required<Rectangle> BuildingsCapsulesContentRoot;
        // Left out of the fields below, as Show creates the cards, in page order, and destroys the
        // previous ones.
        std::vector<Link<CapsulesItemContoller>> BuildingsCapsulesItems;
        Required<Text> Title, TerraProgress;

        FIELDS_AFTER(Component, ShopCapsulesItemPrefab, ItemsShowTime, BuildingsCapsulesPreviosPage,
                     BuildingsCapsulesNextPage, BuildingsCapsulesContentRoot, Title, TerraProgress)
        OPERATIONS(&CapsulesUIController::OnBuildingsCapsulesNextPageClick,
                   &CapsulesUIController::OnBuildingsCapsulesPreviosPageClick)

        void Show(EBuildingGroup group);
        void OnBuildingsCapsulesNextPageClick();
        void OnBuildingsCapsulesPreviosPageClick();

    private:
        void ShowPage(int page, float seconds);

        int _buildingsCapsulesPageX = 0;
        // The index of the last page, not the number of pages; 0 also when there are no cards.
        int _buildingsCapsulesMaxPage = 0;
    };
}
