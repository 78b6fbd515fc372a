/*
 * Turns the offers of one category into cards, which stand page beside page on a strip that slides
 * behind a window. Opening a category fills the pool, places the cards for the window's present
 * width and then sets the paging, while a turn of the page only slides the strip and sets the
 * paging again. The pool's Sources and Instances are read side by side, so an offer and its card
 * share one index. Derived pages change only where the offers come from.
 */
#include "client/lobby/shop/ShopUIController.h"

#include <cmath>
#include <vector>

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/LocalText.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/shop/EShopItem.h"
#include "platform/input/Input.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ShopUIController, ShopPacksUIController, ShopStarterPacksUIController)

    namespace
    {
        constexpr float Gap = 16;
        constexpr float TurnTime = 0.5f;

        Rectangle& PlaceOf(const Component& card)
        {
            return *card.GetComponent<Rectangle>();
        }
    }

    void ShopUIController::OnEnable()
    {
        Listen(PlayerModel::I->OnUpdatePlayerFeatures, &ShopUIController::OnUpdateProfile);
        ShowShopInit();
    }

    void ShopUIController::ShowShopInit()
    {
        // The cards already lying in the scene become the pool's first instances, and the first of
        // them is also the template for more. The strip must therefore hold at least one card.
        const auto cards = ShopContentRoot->GetComponentsBelow<BaseShopItemContoller>(true);
        Items.Instances.assign(cards.begin(), cards.end());
        shopItemPrefab_ = cards.at(0);
        Items.Hide();
        for (const auto& part : {Link<Component>(ShopPreviosPage), Link<Component>(ShopNextPage),
                                 Link<Component>(PageText), Link<Component>(EmptyText)})
            part->SetActive(false);
    }

    ShopPage ShopUIController::GetOffers(ESubScreen page) const
    {
        const auto* offers = ShopItems::ItemGroups().TryGet(page);
        // A category without a group gives an empty page, for which ShowShopSubCategory shows
        // EmptyText.
        return offers ? *offers : ShopPage{};
    }

    ShopPage ShopPacksUIController::GetOffers(ESubScreen) const
    {
        ShopPage packs;
        for (const auto currency : {ECurrency::Life, ECurrency::DronYellow, ECurrency::DronRed, ECurrency::DronBlue})
            std::ranges::copy(ShopItems::GetAllPacks(currency), std::back_inserter(packs));
        return packs;
    }

    ShopPage ShopStarterPacksUIController::GetOffers(ESubScreen) const
    {
        return {ShopItems::GetShopItem(EShopItem::StarterPack)};
    }

    int ShopUIController::ShowShopItems(ESubScreen subCat)
    {
        // Kept so that OnUpdateProfile can fill the same category again.
        Category = subCat;
        Items.ShowAll(GetOffers(subCat), *shopItemPrefab_, ShopContentRoot->GetObject(),
                      [](const auto& offer, auto& card) { card.Show(offer); });
        return static_cast<int>(Items.Sources.size());
    }

    // Fills the cards again but leaves shopPageX_ alone, so a change of the profile does not throw
    // the player back to the first page.
    void ShopUIController::OnUpdateProfile()
    {
        if (Category == ESubScreen::None)
            return;
        ShowShopItems(Category);
        PlaceCards();
        ShowPaging();
    }

    void ShopUIController::ShowShopSubCategory(ESubScreen subCat)
    {
        // The animation of the last opening must end before its cards are used again for the new
        // category.
        SceneComponentsExt::TryKill(animation_, true);
        Items.Hide();
        const int count = ShowShopItems(subCat);
        shopPageX_ = 0;
        // The index of the last page, counted from 0: with 5 on a page, 5 offers give 4 / 5 = 0
        // and 6 offers give 5 / 5 = 1. No offers also give 0.
        shopMaxPage_ = std::max(count - 1, 0) / ItemsOnPage;
        PlaceCards();
        ShowPaging();
        EmptyText->SetActive(count == 0);
        EmptyText->Content = LocalText::Get(subCat == ESubScreen::ShopGems ? "ShopNoCrystals" : "ShopNoOffers");

        std::vector<Rectangle*> first;
        for (int i = 0; i < std::min(count, ItemsOnPage); ++i)
            first.push_back(&PlaceOf(*Items.Instances[static_cast<size_t>(i)]));
        if (!first.empty())
            animation_ = SceneComponentsExt::AnimateShopItems(first, ItemsShowTime);
    }

    void ShopUIController::OnLateFrame()
    {
        // The width starts at 0, so the first real width also leads to a placing. Later only a
        // resized window does.
        if (ShopScrollRect->Width() != width_)
        {
            PlaceCards();
            ShowPaging();
        }
    }

    // Each page stands in the middle of a window's width; where that is narrow, in several rows.
    void ShopUIController::PlaceCards()
    {
        width_ = ShopScrollRect->Width();
        // A turn that is still running would carry the strip on to a place reckoned for the old
        // width.
        move_.Kill();
        ShopContentRoot->SetPosition({-width_ * static_cast<float>(shopPageX_), 0});

        glimpses_.clear();
        const auto step = PlaceOf(*shopItemPrefab_).Size() + Vector2{Gap, Gap};
        // The last card of a row needs no gap behind it, so one gap is added to the width: a
        // window of 900 and a step of 216 give 916 / 216, rounded down to 4 columns. Even a very
        // narrow window keeps one.
        const int columns = std::clamp(ToIntDown((width_ + Gap) / step.X), 1, ItemsOnPage);
        // Distance from the middle in steps: two cards stand at -0.5 and 0.5, three at -1, 0 and
        // 1.
        const auto fromMiddle = [](int index, int of) { return static_cast<float>(2 * index + 1 - of) / 2; };
        for (size_t start = 0, page = 0; start < Items.Sources.size(); start += ItemsOnPage, ++page)
        {
            // From the edges of a single row the neighbouring pages look in; several rows do without them.
            const size_t end = std::min(start + ItemsOnPage, Items.Sources.size());
            const bool hasGlimpses = end - start <= static_cast<size_t>(columns);
            const float middle = width_ * static_cast<float>(page);
            std::vector<BaseShopItemContoller*> cards;
            for (size_t i = start; i < end; ++i)
            {
                auto* card = Items.Instances[i].Get();
                const auto& offer = Items.Sources[i];
                const bool isGlimpse = offer && !offer->Enabled;
                // An empty offer hides its card. A disabled one is a glimpse, seen only if its
                // page fits in one row and it has an item.
                card->SetActive(offer && (!isGlimpse || (hasGlimpses && offer->ItemId != EShopItem::None)));
                if (isGlimpse && card->GetObject().IsActiveSelf())
                {
                    // A glimpse that comes before the page's ordinary cards goes to the left edge,
                    // a later one to the right. For page 1 at a width of 900 the middle is 900 and
                    // the edges are 450 and 1350.
                    PlaceOf(*card).SetPosition({middle + width_ * (cards.empty() ? -0.5f : 0.5f), 0});
                    glimpses_.emplace_back(page, card);
                }
                else if (offer && !isGlimpse)
                    cards.push_back(card);
            }
            // Rounded up: 5 cards in 4 columns make (5 + 3) / 4 = 2 rows, and the single card of
            // the second row is centred by itself.
            const int onPage = static_cast<int>(cards.size()), rows = (onPage + columns - 1) / columns;
            for (int i = 0; i < onPage; ++i)
            {
                const int row = i / columns, inRow = std::min(columns, onPage - row * columns);
                PlaceOf(*cards[static_cast<size_t>(i)])
                    .SetPosition({middle + step.X * fromMiddle(i % columns, inRow), -step.Y * fromMiddle(row, rows)});
            }
        }
    }

    // Has to follow PlaceCards, which collects the glimpses anew and may have switched on those of
    // other pages.
    void ShopUIController::ShowPaging()
    {
        for (const auto& [page, card] : glimpses_) // the next page has the same edge
            card->SetActive(static_cast<int>(page) == shopPageX_);
        ShopPreviosPage->SetActive(shopMaxPage_ > 0);
        ShopNextPage->SetActive(shopMaxPage_ > 0);
        PageText->SetActive(shopMaxPage_ > 0);
        ShopPreviosPage->SetInteractable(shopPageX_ > 0);
        ShopNextPage->SetInteractable(shopPageX_ < shopMaxPage_);
        PageText->Content = fmt::format("{} / {}", shopPageX_ + 1, shopMaxPage_ + 1);
    }

    void ShopUIController::Turn(int pages)
    {
        const int page = std::clamp(shopPageX_ + pages, 0, shopMaxPage_);
        // The old page equals the new one at either end of the strip, and then nothing needs to
        // move.
        if (std::exchange(shopPageX_, page) == page)
            return;
        move_.Kill();
        // The goal is reckoned from the page and not from where the strip is now, so a click
        // during a turn still ends exactly on a page.
        move_ = Tweens::Move(*ShopContentRoot, EAxis::X, -width_ * static_cast<float>(page), TurnTime);
        ShowPaging();
    }

    void ShopUIController::OnShopScroll(Vector2 way)
    {
        // A swipe to the right brings back the previous page. Swipes during a turn are dropped,
        // while the buttons call Turn directly and are not held back.
        if (!Tweens::IsMoving(*ShopContentRoot))
            Turn(way.X > 0 ? -1 : 1);
    }

    // A finger that slips, or strokes upwards, is no swipe.
    void ShopUIController::OnDragEnd(const PointerEvent& event)
    {
        const auto way = event.Position - event.Start;
        if (std::abs(way.X) > std::max(std::abs(way.Y), Input::TapRoom()))
            OnShopScroll(way);
    }
}
