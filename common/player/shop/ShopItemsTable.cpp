/*
 * Holds the shop's offers as a table and turns it, at the first call, into shared ItemDescription
 * objects that stay for the rest of the program. ShopItems builds its maps by id and by page from
 * the result. The order of rows matters twice: it is the order on a page, and the first pack of a
 * page can set the rate by which GetCost prices any amount.
 */
#include "common/player/bonuses/EBonus.h"
#include "common/player/shop/EShopItem.h"
#include "common/player/shop/ShopItemsData.h"
#include "common/protocol/ESubScreen.h"

namespace Trelvane::Common
{
    using I = EShopItem;
    using P = ESubScreen;
    using M = ECurrency;
    using B = EBonus;

    const ShopPage& ShopItemsData::Items()
    {
        // Each row fills these members by position, so a new member has to be added to all the
        // rows at the same place.
        struct Row
        {
            // Must be unique among the enabled rows, or ShopItems::Items throws. Disabled rows may
            // repeat an id: KeysPack3 has one enabled row and two disabled ones.
            EShopItem Item;
            ESubScreen Page;
            // A disabled row still takes its place on the page, but cannot be found by its id.
            bool IsEnabled;
            // Written by hand beside Price and not derived from it: "5k" goes with 5000, so a new
            // price needs both changed. It can also be a word, as in the row with "SELECT" and
            // price 0.
            const char* PriceText;
            int Price;
            ECurrency Currency;
            // What the buyer gets in total, with the extra already in it. AllyPack2 costs twice as
            // much as AllyPack1, which would make 70, and 20% more makes 84. For the Ally and Dron
            // packs it must equal the sum that ShopResourceAdder pays out over the days.
            int Count;
            // Just a label: no amount here is computed from it, so it must be adapted by hand when
            // Count or Price changes.
            const char* Discount;
            std::vector<AnyItem> Bonuses;
        };

        static const ShopPage items = []
        {
            // clang-format off
            const Row rows[] = {
                {I::Lootbox1,          P::ShopPremium,    true,  "150",    150,   M::Crystal, 0,      "",      {{B::POpenCraft, 3}, {B::PAddNavik, 1}, {B::ProgressExp, 1}, {M::LifeSocial, 1}}},
                {I::Lootbox2,          P::ShopPremium,    true,  "150",    150,   M::Crystal, 0,      "",      {{B::UniShikatu, 3}, {B::UniProk2, 1}, {B::UniSharp2, 1}, {B::UniSpec2, 1}}},
                {I::ArchiPack,         P::ShopPremium,    true,  "50",     50,    M::Crystal, 0,      "",      {}},
                {I::GoldPack1,         P::ShopGold,       true,  "99",     99,    M::Crystal, 5000,   "",      {}},
                {I::GoldPack2,         P::ShopGold,       true,  "199",    199,   M::Crystal, 12000,  "+10%",  {}},
                {I::GoldPack3,         P::ShopGold,       true,  "399",    399,   M::Crystal, 25000,  "+25%",  {}},
                {I::GoldPack4,         P::ShopGold,       true,  "999",    999,   M::Crystal, 67500,  "+35%",  {}},
                {I::GoldPack5,         P::ShopGold,       true,  "1999",   1999,  M::Crystal, 150000, "+50%",  {}},
                {I::None,              P::ShopEssentials, false, "",       0,     M::Gold,    0,      "",      {}},
                {I::KeysPack1,         P::ShopEssentials, true,  "5k",     5000,  M::Gold,    10,     "",      {}},
                {I::KeysPack2,         P::ShopEssentials, true,  "15k",    15000, M::Gold,    40,     "+30%",  {}},
                {I::KeysPack3,         P::ShopEssentials, true,  "50k",    50000, M::Gold,    150,    "+50%",  {}},
                {I::RC1,               P::ShopEssentials, false, "",       0,     M::Gold,    0,      "",      {}},
                {I::KeysPack3,         P::ShopEssentials, false, "",       0,     M::Gold,    0,      "",      {}},
                {I::RC1,               P::ShopEssentials, true,  "5k",     5000,  M::Gold,    10,     "",      {}},
                {I::RC2,               P::ShopEssentials, true,  "15k",    15000, M::Gold,    40,     "+35%",  {}},
                {I::RC3,               P::ShopEssentials, true,  "50k",    50000, M::Gold,    150,    "+50%",  {}},
                {I::AllyPack1,         P::ShopEssentials, false, "25k",    25000, M::Gold,    0,      "",      {}},
                {I::KeysPack3,         P::ShopEssentials, false, "50k",    50000, M::Gold,    0,      "",      {}},
                {I::AllyPack1,         P::ShopEssentials, true,  "3500",   3500,  M::Gold,    35,     "",      {}},
                {I::AllyPack2,         P::ShopEssentials, true,  "7000",   7000,  M::Gold,    84,     "+20%",  {}},
                {I::AllyPack3,         P::ShopEssentials, true,  "14000",  14000, M::Gold,    196,    "+40%",  {}},
                {I::DronPack1,         P::ShopEssentials, false, "25k",    25000, M::Gold,    0,      "",      {}},
                {I::AllyPack3,         P::ShopEssentials, false, "",       0,     M::Gold,    0,      "",      {}},
                {I::DronPack1,         P::ShopEssentials, true,  "3500",   3500,  M::Gold,    35,     "",      {}},
                {I::DronPack2,         P::ShopEssentials, true,  "7000",   7000,  M::Gold,    84,     "+20%",  {}},
                {I::DronPack3,         P::ShopEssentials, true,  "14000",  14000, M::Gold,    196,    "+40%",  {}},
                {I::None,              P::ShopEssentials, false, "",       0,     M::Gold,    0,      "",      {}},
                {I::LandingLanding,    P::ShopFeatured,   true,  "SELECT", 0,     M::Crystal, 0,      "",      {}},
                {I::LandingStronghold, P::ShopFeatured,   true,  "3000",   3000,  M::Crystal, 0,      "",      {}},
                {I::LandingDroidFarm,  P::ShopFeatured,   true,  "3000",   3000,  M::Crystal, 0,      "",      {}},
                {I::LandingAegis,      P::ShopFeatured,   true,  "3000",   3000,  M::Crystal, 0,      "",      {}},
                {I::StarterPack,       P::ShopFeatured,   true,  "10",     10,    M::Crystal, 0,      "+500%", {}},
                {I::AwardPoints,       P::OuterLootboxes, true,  "1",      1,     M::Crystal, 50,     "",      {}},
            };
            // clang-format on

            ShopPage page;
            // The description is filled by position too, so this list must follow the order of
            // ItemDescription's members. The gold after the row's currency and the 0 after its
            // count are the same for all rows.
            for (const auto& row : rows)
                page.push_back(MakeRef<const ItemDescription>(
                    ItemDescription{row.Item, row.Page, row.IsEnabled, row.PriceText, row.Price, row.Currency, M::Gold,
                                    row.Count, 0, row.Discount, row.Bonuses}));
            return page;
        }();
        return items;
    }
}
