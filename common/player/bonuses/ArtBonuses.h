#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Common
{
    enum class ERarety : uint8_t;

    // An artefact with an effect.
    struct ArtBonus
    {
        EBonus Id = EBonus::None;
        ERarety Rarety{};
        int Time = 0; // global second at which it expires in storage

        FIELDS(Id, Rarety, Time)

        int GetEffectMultipliler() const;
        bool IsEqual(const ArtBonus& other) const { return Id == other.Id && Rarety == other.Rarety; }
        std::string ToString() const;
    };

    // The best rarity first, and within one the highest kind.
    struct ArtBonusComparer
    {
        static int Compare(const ArtBonus& x, const ArtBonus& y); // 1 when x comes after y
        bool operator()(const ArtBonus& x, const ArtBonus& y) const { return Compare(x, y) < 0; }
    };

    // The player's artefacts on a terra: the first ones are at work, those beyond the limit lie in storage, where
    // each expires after five minutes. Three equal neighbours combine into one of the next rarity.
    struct ArtBonuses
    {
        static constexpr int Start = 6; // slots at work in a new set
        static constexpr int Max = 18;  // in the whole list, and at work

        int Limit = Start;
        std::vector<ArtBonus> Bonuses; // each of the two parts is ordered by ArtBonusComparer

        FIELDS(Limit, Bonuses)

        // Nothing when the list is full.
        std::optional<ArtBonus> Add(EBonus bonus, ERarety rarety);
        void Order();
        int RemoveOld();        // answers how many have expired
        bool Remove(int index); // false for an index outside the list
        bool TryChange() { return RemoveOld() > 0; }

        // The first of the equal neighbours around an entry, or -1 when they are fewer than three.
        int IsCanCombine(int index) const;
        bool TryCombine(int ind);

        // Another slot at work. The caller takes the price.
        bool TryBuy();
        int GetBuyCost() const;

    private:
        int StorageStart() const;
    };
}
