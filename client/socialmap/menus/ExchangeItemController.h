/*
 * A row that shows one exchange offer, with the goods on both sides, a time and buttons to act on
 * it. It can be filled for a given player id, or for a biome together with a side, a tower flag
 * and a count. The offer is kept after filling, because OnFrame goes on working between calls of
 * Show.
 */
#pragma once

#include <optional>
#include <string>

#include "common/social/SocialExchange.h"
#include "common/social/map/EBiom.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class ESocialExchangeCommand : int;
    struct AnyItem;
}

namespace Trelvane::Client
{
    // An offer: what it gives and what it asks, of which the player has so many.
    struct ExchangeItemController : Component
    {
        using Offer = Ref<SocialExchange>;

        Required<Platform::Button> Button, ButtonClose, ButtonGold;
        Required<Image> ImageFrom, ImageTo;
        Required<Text> TextFrom, TextTo, TextTime, CountGold;
        Required<Text> Exchange; // who has taken it

        FIELDS_AFTER(Component, Button, ButtonClose, ButtonGold, ImageFrom, ImageTo, TextFrom, TextTo, TextTime,
                     CountGold, Exchange)

        Offer exchangeSpacePort; // whose time is counted down

        void Show(const Offer& exchange, const std::string& playerId);
        void Show(const Offer& exchange, EBiom biom, bool left_right, bool istower, int countL);

        void OnFrame() override;

    private:
        void ShowGoods(const SocialExchange& exchange);
        void ShowTaken(const SocialExchange& exchange);
        void ShowGold(const Offer& exchange, const std::string& playerId, bool isOwn);
        int Held(const AnyItem& item, bool isTower) const;
        static void Send(const std::string& id, const Offer& offer, ESocialExchangeCommand command, EBiom biom,
                         const Ref<AnyItem>& gold);

        // A copy by value, empty until one is stored, so it can differ from the shared offer
        // behind a Ref. Holding it by value needs the full SocialExchange type here.
        std::optional<SocialExchange> shown_;
    };
}
