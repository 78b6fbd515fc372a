/*
 * Builds the strip of capsule or flag cards and turns its pages. Show picks the kinds for a group,
 * replaces the old cards with fresh clones of the prefab, works out the last page and opens the
 * first. The next and previous buttons go through ShowPage, which holds the page in range and
 * decides which cards are visible. A turn creates nothing: the cards of every page exist from Show
 * on.
 */
#include "client/base/windows/CapsulesUIController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/player/Player.h"
#include "common/terra/buildings/BuildingType.h"

namespace Trelvane::Client
{
    RECORDS(CapsulesUIController)

    namespace
    {
        constexpr int CardsOfAPage = 5, TerrasForACapsule = 2;
        constexpr float Turning = 0.5F;

        // Flags come in a fixed order; capsules start with the player's landing kind, followed by
        // the group's types in table order. Another group gives an empty list and so an empty
        // strip.
        std::vector<EBuilding> KindsOf(EBuildingGroup group)
        {
            if (group == EBuildingGroup::Flags)
            {
                std::vector flags{EBuilding::FlagBuy, EBuilding::FlagKey, EBuilding::FlagSocial};
                if (PlayerModel::I->Player->Bonuses.Count(EBonus::FlagBox) > 0) // it costs nothing
                    flags.insert(flags.begin(), EBuilding::FlagBox);
                return flags;
            }
            if (group != EBuildingGroup::Capsules)
                return {};
            std::vector kinds{PlayerModel::I->Landing()->Id};
            for (const auto& [id, type] : BuildingTypeData::Buildings())
                if (type->Group == group)
                    kinds.push_back(id);
            return kinds;
        }

        // Land that he holds anew after a loss brings none: only more than he has ever held here does.
        std::string ProgressToCapsule()
        {
            const auto& counters = PlayerModel::I->Counters();
            const int held = counters.TerraCount;
            // With a record of 7 terras and 5 held now, paid is 7 / 2 * 2 = 6 and from is 5, so
            // the text gets 0 and 3: the next capsule comes at 8. With 7 held, from is 6 and it
            // gets 1 and 2.
            const int paid = std::max(counters.MaxTerraCount, held) / TerrasForACapsule * TerrasForACapsule;
            const int from = std::min(held, paid);
            return LocalText::Get("BaseTerrasToCapsule", held - from, paid + TerrasForACapsule - from);
        }
    }

    void CapsulesUIController::Show(EBuildingGroup group)
    {
        const bool isFlags = group == EBuildingGroup::Flags;
        Title->Content = LocalText::Get(isFlags ? "BaseFlags" : "BaseCapsules");
        TerraProgress->Content = isFlags ? "" : ProgressToCapsule();

        SceneComponentsExt::DestroyAndClearGO(BuildingsCapsulesItems);
        std::vector<Rectangle*> cards;
        for (const auto kind : KindsOf(group))
        {
            auto* card = Clone(ShopCapsulesItemPrefab, {.Parent = &BuildingsCapsulesContentRoot->GetObject()});
            card->GetObject().Name = NameOf(kind);
            card->Init(*BuildingTypeData::Type(kind), ImageExt::GetSprite(kind, 0));
            BuildingsCapsulesItems.emplace_back(card);
            cards.push_back(card->GetComponent<Rectangle>());
        }
        // The index of the last page: 5 cards give 0, 6 give 1. For no cards -1 / 5 truncates to
        // 0.
        _buildingsCapsulesMaxPage = (static_cast<int>(cards.size()) - 1) / CardsOfAPage;
        // No seconds, so the cards aren't punched on opening; AnimateShopItems brings them in
        // instead.
        ShowPage(0, 0);
        if (!cards.empty())
            SceneComponentsExt::AnimateShopItems(cards, ItemsShowTime);
    }

    void CapsulesUIController::OnBuildingsCapsulesNextPageClick()
    {
        // May ask for a page past the end; ShowPage clamps it.
        ShowPage(_buildingsCapsulesPageX + 1, Turning);
    }

    void CapsulesUIController::OnBuildingsCapsulesPreviosPageClick()
    {
        ShowPage(_buildingsCapsulesPageX - 1, Turning);
    }

    void CapsulesUIController::ShowPage(int page, float seconds)
    {
        _buildingsCapsulesPageX = std::clamp(page, 0, _buildingsCapsulesMaxPage);
        BuildingsCapsulesPreviosPage->SetActive(_buildingsCapsulesMaxPage > 0);
        BuildingsCapsulesNextPage->SetActive(_buildingsCapsulesMaxPage > 0);
        BuildingsCapsulesPreviosPage->IsInteractable = _buildingsCapsulesPageX > 0;
        BuildingsCapsulesNextPage->IsInteractable = _buildingsCapsulesPageX < _buildingsCapsulesMaxPage;

        for (size_t i = 0; i < BuildingsCapsulesItems.size(); ++i)
        {
            auto& card = *BuildingsCapsulesItems[i];
            card.SetActive(static_cast<int>(i) / CardsOfAPage == _buildingsCapsulesPageX);
            if (seconds > 0)
                Tweens::PunchScale(card.GetTransform(), {-0.1F, 0, 0}, seconds, 1);
        }
    }
}
