#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "common/player/IEntity.h"
#include "common/player/PlayerAccount.h"
#include "common/player/bonuses/PlayerBonuses.h"
#include "common/player/bonuses/PlayerUnlock.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/goods/PlayerCollections.h"
#include "common/player/goods/PlayerCurrencies.h"
#include "common/player/goods/PlayerCurrenciesNds.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlaCha.h"
#include "common/player/progress/PlayerAchivements.h"
#include "common/player/progress/PlayerFeatures.h"
#include "common/player/progress/PlayerRating.h"
#include "common/player/progress/TotalResults.h"
#include "common/player/progress/TutorialOptoins.h"
#include "common/terra/ELocation.h"
#include "common/terra/buildings/EBuilding.h"

namespace Trelvane::Common
{
    enum class LvlRewardFeaturesTypes : int;
    struct BaseElementArmor;
    struct CraftResult;
    struct LandingCapsuleType;
    struct LastVictoryBonusResults;
    struct Location;
    struct OperationParty;
    struct OperationPartyMember;
    struct PlayerBonusBuildingsData;
    struct PlayerCraft;
    struct PlayerLocations;
    struct PlayerSkill;
    struct PremiumShop;
    struct Pyramida;
    struct SocialExchange;

    ENUM(EBuyResult, int, Ok, NotEnoughtCrystals, FeatureExistsOrLimitIsReached)

    // The root of a player's profile. The server owns it; the client keeps a copy and runs the same rules on it.
    // References to its parts may be none only where it says so, or in a profile that was not read through
    // PlayerParams::DataFix.
    struct Player : IEntity
    {
        PlayerAccount Account;
        std::vector<Ref<Character>> Characters;
        Ref<PlayerSkill> Skill;
        int HeroDeletes = 0; // heroes that the player has deleted
        int Level = 0;       // obsolete: in old profiles only
        TutorialOptoins Tutorial;
        Ref<PlayerLocations> Locations;
        std::string CurrentTerra; // ids
        std::string SocialMap;
        std::string Brigada;
        EBuilding CapsuleType{};
        ELocation Location{};
        TotalResults Results;
        PlayerRating Rating;
        PlayerCurrencies Currencies;
        PlayerCurrenciesNds CurrenciesNds;
        PlayerCollections Collections;
        PlayerBonuses Bonuses;
        PlayerAchivements Achivements;
        PlayerFeatures Features;
        PlayerUnlock Unlock;
        std::vector<Ref<IEntity>> NoneInventoryItems;      // records that the server sends outside the inventory
        std::vector<LvlRewardFeaturesTypes> LevelFeatures; // opened by craft levels
        std::vector<Ref<SocialExchange>> ListExchanges;    // the player's offers on the social map
        Ref<Common::Pyramida> Pyramida;
        Ref<PlayerBonusBuildingsData> BuildingsData;
        int Lootboxes = 0; // received so far
        int LootboxesOpen = 0;
        Ref<LastVictoryBonusResults> VictoryBonus;               // none until the first one
        Ref<Common::PremiumShop> PremiumShop;                    // none until the first offer
        OrderedMap<std::string, Ref<CraftResult>> QuestReciepts; // by recipe; none: not played yet
        Ref<PlayerCraft> Craft;

        // Obsolete: in old profiles only. PlayerParams::DataFix moves them into Craft.
        std::string NextCraftQuest;
        int CountCompleteMediumArmor = 0;
        int CountCompleteLightArmor = 0;
        std::string LastQuest;
        std::vector<Ref<BaseElementArmor>> ArmorParts;

        FIELDS_AFTER(IEntity, Account, Characters, Skill, HeroDeletes, Level, Tutorial, Locations, CurrentTerra,
                     SocialMap, Brigada, CapsuleType, Location, Results, Rating, Currencies, CurrenciesNds, Collections,
                     Bonuses, Achivements, Features, Unlock, NoneInventoryItems, LevelFeatures, ListExchanges, Pyramida,
                     BuildingsData, Lootboxes, LootboxesOpen, VictoryBonus, PremiumShop, QuestReciepts, Craft,
                     NextCraftQuest, CountCompleteMediumArmor, CountCompleteLightArmor, LastQuest, ArmorParts)

        Player();
        Player(const std::string& login, const std::string& password); // a new one, with an id and first gifts
        Player(const std::string& login, const std::string& password, const std::string& firstname,
               const std::string& lastname, const std::string& email);

        void FirstInit(const std::string& login, const std::string& password);
        void BaseInit() {} // a loaded profile needs nothing here: PlayerParams::DataFix mends it

        // Heroes. Who asks for the current one of a profile without a selected hero selects the first free one.
        Ref<Character> GetCurrentCharacter();
        Ref<Character> GetLeveledCharacter() const; // the one with the highest level
        Ref<Character> GetZvaniedCharacter() const; // the one with the most flags
        PlaCha WithCurrentCharacter();
        PlaCha WithLeveledCharacter();
        PlaCha WithZvaniedCharacter();
        Ref<Character> GetCharacterByName(const std::string& name) const;
        Ref<Character> GetOperationHero(const OperationPartyMember& m) const;
        Ref<Character> GetOperationHero(EMob type) const;
        Ref<Character> ChangeSelectedCharacterTo(const std::string& name); // throws for an unknown name
        void SetNickToLeveledHeroName();
        void RemoveCharacter(const Ref<Character>& c);
        void SetMaxCP(int cp);
        int GetAllFlags() const;

        EZvanie GetZvanie();
        EZvanie GetZvanie(const Character* character) const { return Rating.GetZvanie(character); }
        EZvanie GetZvanie(const OperationParty* party);

        const Common::Location& GetLocation() const;
        const LandingCapsuleType& GetCapsuleDescription() const;
        void SetCapsule(EBuilding id);
        PlayerActiveBonus& UseNeuyaz(); // the protection at the start on a terra
        void OnNewTerra();

        // Money. Every change of it goes through here, so that the server can keep books.
        void AddMoney(ECurrency currency, int add, ECurrencySource source);
        void AddGold(int add, ECurrencySource source) { AddMoney(ECurrency::Gold, add, source); }

        // False, and nothing taken, when the player has not enough or the cost is negative.
        bool TryBuy(int cost, bool toResults = false);
        bool TryBuy(ECurrency currency, int cost, bool toResults = false);
        bool TryBuy(const CurrencyAmmout& cost, bool toResults = false);

        PlayerFeature* GetFeature(EShopItem item) { return Features.GetFeature(item); }
        int GetFeatureValue(EShopItem item) const { return Features.GetFeatureValue(item); }
        EBuyResult IsCanBuyFeature(EShopItem type) const;
        EBuyResult TryBuyFeature(EShopItem type);

        void InitAchivement(); // random deeds, for testers

        std::string ToDebugChars() const; // "Bob-12, Ann-3"
        std::string ToString() const override;

    private:
        Ref<Character> current_; // as chosen by ChangeSelectedCharacterTo
        mutable Ref<const Common::Location> location_;
    };
}
