#pragma once

#include <optional>
#include <string>

#include "base/Ref.h"
#include "base/Result.h"

namespace Trelvane::Common
{
    enum class EEquipmentType : int;
    struct Lot;
    struct LotRequest;
    struct PlayerParams;
}

// Players sell each other pieces of equipment for gold. A lot lies in its seller's MyLots. Who searches is handed
// copies of a few into his Lots, and for a while he alone can buy them; even their sellers have to wait so long. Who is
// only shown them may see others buy them first.
namespace Trelvane::Common::Auction
{
    constexpr int EndHandOutCost = 5; // crystals

    // In percent of what the piece is worth.
    constexpr int LowestPrice = 75;
    constexpr int LowerByBonus = 10; // for each start bonus that allows it
    constexpr int HighestPrice = 200;

    // What a search knows a lot by.
    EEquipmentType GetKind(const Lot& lot);
    std::string GetTrait(const Lot& lot);

    Ref<Lot> FindOwn(const PlayerParams& seller, const std::string& lot);
    Ref<Lot> FindHandedOut(const PlayerParams& buyer, const std::string& lot); // while its time runs

    std::optional<Failure> CheckPublish(const PlayerParams& seller, const std::string& item, int price);
    Ref<Lot> Publish(const PlayerParams& seller, const std::string& item, int price);

    // True when the piece is back in the inventory; otherwise it waits until the hand-out is over.
    bool TakeBack(const PlayerParams& seller, Lot& lot);

    int GetHandOutSize(const PlayerParams& buyer);
    int GetAdvertisedUntil(const PlayerParams& seller); // so long his lots are handed out first
    void HandOut(Lot& lot, const PlayerParams& buyer, const LotRequest& search, bool isKept);
    bool IsKept(const Lot& handedOut); // for him alone
    void DropExpired(const PlayerParams& buyer);
    void Release(Lot& lot); // before its time

    std::optional<Failure> CheckBuy(const PlayerParams& buyer, const Lot& lot);
    void Buy(const PlayerParams& buyer, const PlayerParams& seller, Lot& lot);
    void Sell(const PlayerParams& seller, Lot& lot); // the seller's half of it
}
