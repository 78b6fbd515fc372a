/*
 * Turns bonuses into the goods they stand for, in two ways. OpenAtOnce works on an item before it
 * is handed out and replaces it with what it contains, without touching the player. OpenPack
 * serves a bonus the player already holds: it works out the contents, takes the bonus from him and
 * hands over the goods, or enlarges his inventory or auction when there are none. An empty result
 * from it means that the bonus is not opened here, and nothing has been spent.
 */
#include "server/requests/Packs.h"

#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/bonuses/BonusType.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "server/requests/Answers.h"

// Bonuses that are opened rather than put to work.

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        using B = EBonus;
        using Goods = std::vector<AnyItem>;

        constexpr int PackWorth = 120; // crystals, of the bonuses in a pack
        constexpr int PackElements = 20;
        constexpr int PackGold = 1000;
        constexpr int Trophies = 5;                    // of an accelerator of the exchange
        constexpr int FirstTier = 60, SecondTier = 30; // chances of a pack of the day in percent
        constexpr int MorePlaces = 20, MoreLots = 1;

        // Each kind gets the same part of the worth, turned into pieces by its price. Five kinds
        // have 120 / 5 = 24 crystals each; at a price of 6 that makes 4 pieces. Both divisions
        // round down, so a kind dearer than its part would come with a count of 0.
        Goods EqualShares(std::initializer_list<EBonus> kinds)
        {
            Goods goods;
            for (const auto kind : kinds)
                goods.emplace_back(kind, PackWorth / static_cast<int>(kinds.size()) / BonusData::Type(kind).Summ);
            return goods;
        }

        // A random pattern lends its type and structure, but the race is that of the hero in play,
        // so he must exist.
        Goods RareArmor(Request& request)
        {
            const auto& hero = request.ReadHero();
            const auto& like = *MathExtensions::RandomS(DomainConfiguration::Armors());
            return {AnyItem(MakeRef<BaseArmor>(like.ArmorType, ERarety::Rare, 0, like.StructureType, hero.RaceType))};
        }

        // Three answers: goods to hand out, an empty list for the two expansions that only make
        // room, and nothing for a bonus that is no pack. Random contents are drawn anew at each
        // call, so it is called once for each opening.
        std::optional<Goods> ContentsOf(Request& request, EBonus pack)
        {
            switch (pack)
            {
            case B::PackD1:
                return EqualShares({B::D1Amplifier, B::D1EtherealElement, B::D1ExtraHammers, B::D1ObstacleDestroyer,
                                    B::D1SatelliteArmor});
            case B::PackD2:
                return Goods{
                    {B::UskorDelivery, 6}, {B::UskorDron, 3}, {B::UskorAlly, 3}, {B::D2RecruitmentAccelerator, 15}};
            case B::PackD3: return Goods{{B::UskorBuild, 4}, {B::UskorUp, 2}, {B::UskorGold, 4}};
            case B::PackD4:
                return EqualShares(
                    {B::D4FleshRegeneration, B::D4MarchThrow, B::D4Nanostream, B::D4SquadRage, B::D4VeilOfStealth});
            case B::PackElement:
                // The hero's level decides among which elements the draw is made.
                return Goods{{BaseElementTypes::GetRandomElementType(request.ReadHero().Level).Trigger, PackElements}};
            case B::PackWeapon:
                return Goods{
                    AnyItem(MathExtensions::RandomS(BaseWeaponTypes::UsualWeapons())->ToWeapon(ERarety::Rare, 0))};
            case B::PackArmor: return RareArmor(request);
            case B::PInventoryExpansion:
            case B::PAuctionExpansion: return Goods{};
            default: return std::nullopt;
            }
        }
    }

    AnyItem OpenAtOnce(const AnyItem& item)
    {
        if (item.Type != EVictoryPrizeType::Bonus)
            return item;
        // Only the type changes; the bonus and the count stay on the piece.
        if (EnumsExtensions::IsUnlock(item.GetBonus()))
        {
            AnyItem piece = item;
            piece.Type = EVictoryPrizeType::Unlock;
            return piece;
        }
        switch (item.GetBonus())
        {
        // The count multiplies the contents: 3 packs become 3000 gold.
        case B::PackGold: return {ECurrency::Gold, item.Count * PackGold};
        // One draw serves the whole count, so 3 packs give one kind three times. The bonus drawn
        // may itself be one that is opened at once, hence the second pass.
        case B::PackDayRandom: return OpenAtOnce({BonusList::GetBonus(FirstTier, SecondTier), item.Count});
        case B::D2ReagentAccelerator: return {B::UskorDelivery, item.Count};
        case B::D2DroneAccelerator: return {B::UskorDron, item.Count};
        case B::D2MinerAccelerator: return {B::UskorTriggers, item.Count};
        case B::D2SharingAccelerator: return {ECurrency::Trofey, item.Count * Trophies};
        case B::D3ForgeAccelerator: return {B::POpenCraft, item.Count};
        case B::D3ArkAccelerator: return {B::UskorCitizen, item.Count};
        case B::D3HatchingAccelerator: return {B::UskorAlly, item.Count};
        case B::D3BlackMarketAccelerator: return {B::D2RecruitmentAccelerator, item.Count};
        case B::D3ObeliskAccelerator: return {B::UskorGold, item.Count};
        default: return item;
        }
    }

    std::optional<Outcome> OpenPack(Request& request, EBonus pack)
    {
        // ContentsOf reads the hero for some packs, so without one the bonus is left unopened and
        // unspent.
        if (!request.Me().CurrentHero())
            return std::nullopt;
        // Worked out before the bonus is spent, so that one which is no pack costs nothing.
        const auto goods = ContentsOf(request, pack);
        if (!goods)
            return std::nullopt;
        // The bonus goes before the goods come: who has none gets nothing.
        if (!SpendBonus(request, pack))
            return Failed("the player has none");
        if (!goods->empty())
            return Receive(request, *goods, ECurrencySource::Shop);

        auto& room = request.Me().Inventory->Params;
        // Only the two expansions come this far, as all other packs have goods. A new pack with an
        // empty list would be taken for the expansion of the auction.
        pack == B::PInventoryExpansion ? room.MaxInventoryItems += MorePlaces : room.MaxAuctionItems += MoreLots;
        request.Send(EventCode::InventoryParams, room);
        return Done;
    }
}
