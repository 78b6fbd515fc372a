#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Event.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "client/core/Statics.h"
#include "common/equipment/modules/ElementItemResults.h"
#include "common/player/PlayerParams.h"
#include "common/player/progress/ETutorialStep.h"
#include "common/protocol/people/FriendList.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EAbility : int;
    enum class EBonus : int;
    enum class EBuilding : int;
    enum class ECurrency : int;
    enum class EErrorCode : int16_t;
    enum class EHeroClass : uint8_t;
    enum class EMob : int;
    enum class ESlot : int;
    enum class EStartHeroBonus : int;
    enum class ETask : int;
    enum class ETaskStatus : int;

    struct BaseCustomReciept;
    struct BaseElement;
    struct BaseElementType;
    struct BaseEquipment;
    struct BaseReciept;
    struct Building;
    struct Character;
    struct CharacterEquipment;
    struct CharactersListContainer;
    struct CurrencyAmmout;
    struct ElementsPricesContainer;
    struct IEntity;
    struct InventoryItemCommand;
    struct InventoryParams;
    struct League;
    struct Location;
    struct Lot;
    struct LotsListContainer;
    struct PlayerActiveBonus;
    struct PlayerArchetype;
    struct PlayerCounters;
    struct PlayerFeatures;
    struct PlayerOperations;
    struct PlayerOptions;
    struct QuestPerson;
    struct QuestProfile;
    struct SocialMapInfo;
    struct SocialMapPlayer;
    struct SocialMapPlayers;
}

namespace Trelvane::Client
{
    struct HeroHealth;
    struct PlayerOriginal;

    // What the server last said about the player: everybody reads it here and listens to its events. Nothing here
    // changes money or items by itself: a purchase is decided here and asked for, and the new amounts arrive later.
    struct PlayerModel : Component
    {
        static inline Link<PlayerModel> I;

        // What the rules ask for; follows the fields below.
        static inline PlayerParams Params{nullptr};

        static inline bool IsPlayer = false; // a profile has arrived: this device has an account

        Link<PlayerOriginal> PlayerPrefab;    // the avatar
        Ref<PlayerOperations> Operations;     // none until they arrive
        Ref<BaseTerra> Terra;                 // none until a map is loaded
        Ref<Common::TerraPlayer> TerraPlayer; // the player's holding there
        Ref<Common::Player> Player;
        Ref<Common::Character> Character; // the current hero
        FriendList Friends;
        Ref<PlayerInventory> Inventory; // none until it arrives
        PlayerOptions* Options = nullptr;
        OrderedMap<std::string, ElementPriceItemResult> ElementsPrices; // by the element's id
        Ref<PlayerArchetype> Archetype;
        Ref<SocialMapInfo> SocialMap;
        Ref<Common::SocialMapPlayer> SocialMapPlayer;
        Ref<Common::SocialMapPlayers> SocialMapPlayers; // as this player sees them

        Event<> OnRegistretedSuccess, OnRegistretedFailed;
        Event<> OnUpdatePlayerProfile, OnUpdatePlayerFeatures, OnUpdateCharacterList;
        Event<> OnUpdateCharacter, OnUpdateAbilities, OnUpdateEquipment, OnUpdateQuestProfile; // of the current hero
        Event<> OnUpdateInventory, OnUpdateAuction, OnUpdateRules, OnUpdateElementsPrices;

        FIELDS_AFTER(Component, PlayerPrefab)

        PlayerModel();
        ~PlayerModel() override;

        void OnWake() override;
        void Init(); // joins the client's events; once

        // ---- news from the server ----

        void SelfOnPlayerProfile(const Ref<Common::Player>& profile);
        void UpdateCharacter(const Ref<Common::Character>& newCharacter, bool showCharacteristicChange);
        void SelfOnUpdateCharacterList(const CharactersListContainer& charsList);
        void UpdateQuestProfile(const Ref<Common::QuestProfile>& profile);
        void SelfOnPlayerFeatures(const PlayerFeatures& features);
        void SelfOnUpdateEquipment(const Ref<CharacterEquipment>& equipment);
        void SelfOnUpdateInventory(const Ref<PlayerInventory>& inventory);
        void SelfOnUpdateInventory(const InventoryParams& params);
        void SelfOnUpdateItem(const InventoryItemCommand& command);
        void SelfOnUpdateItem(const Ref<BaseElement>& element);
        void SelfOnUpdateRules(const std::vector<Ref<IEntity>>& rules);
        void SelfUpdateElementPricesEvent(const ElementsPricesContainer& data);
        void SelfOnUpdateAuction(const LotsListContainer& lots);
        void SelfOnUpdateCraftExperience(int exp, int lvl);
        void UpdateMainPlayerBuffs(const PlayerActiveBonus& bonus);
        bool HasInventory(const char* news) const;         // else says that these came too early
        void InitTerraPlayer(const Ref<BaseTerra>& terra); // a map is loaded
        void OnStartCraft(const Ref<BaseReciept>& recipe);
        void OnGetNextQuest(const Ref<BaseReciept>& recipe);
        void SelfRegistretedSuccess();
        void SelfRegistretedFailed(EErrorCode code);

        // ---- the current hero; false when there is none ----

        bool SelectCharacter(Ref<Common::Character> character);
        bool SelectLastCharacter();
        bool OnSelectCharacter(const std::string& name);

        // ---- the tutorial ----

        static ETutorialStep TutorialStep() { return tutorialStep_; }
        static bool IsTutorial();
        static bool IsTutorialStart() { return tutorialStep_ == ETutorialStep::T01Start; }
        static void TrySetTutorialStep(ETutorialStep step); // forward only
        static void SetTutorialStep(ETutorialStep step);    // and tells the server
        static void SetTutorialStepLocal(ETutorialStep step);
        static void SetTutorialDialog(const std::string& dialog, EMob questPerson);
        static void SetTutorialDialog(const std::string& dialog, Ref<QuestPerson> questPerson);

        // ---- what follows from the state ----

        static const std::string& Id();            // the player's
        static int TerraForce();                   // 1 to 9
        static const Common::Location& Location(); // of the loaded terra
        int League() const;                        // of the loaded terra
        const Common::League& GetLeague() const;   // of the hero
        const Ref<Common::QuestProfile>& QuestProfile() const;
        PlayerCounters& Counters() const;
        const Ref<PlayerBuildings>& GetBuildings(); // the player's on the loaded terra
        std::vector<Ref<Building>> GetBuildings(EBuilding id);
        void SetBuildings(Ref<PlayerBuildings> buildings) { buildings_ = std::move(buildings); }
        Ref<Building> Landing();
        std::string HealthPath() const; // the preference that holds the hero's health
        int GetMoney(ECurrency currency) const;
        bool CanBuy(ECurrency currency, int summ) const { return GetMoney(currency) >= summ; }
        int GetFreeSlotsCount(ESlot type) const;
        int GetDronsToFullLimit() const;
        bool CheckPiramidReward(EBonus type) const;
        bool IsFirstTaskCompleted() const;
        bool IsNewNameOk(const std::string& characterName) const;
        bool TryUseDron(ECurrency dron, int needForm) const;                // says over the hero what lacks
        static int GetBattlePotentialDelta(const Ref<BaseEquipment>& item); // an armour, or in the right hand
        static int GetBattlePotentialDelta(const Ref<BaseEquipment>& item, EEquipmentPlace place);
        std::string DebugString();

        // ---- purchases with the game's currencies ----

        // True when there is enough: then onBuy has run, and what it sends makes the server take the money.
        // Otherwise a shop for what lacks opens, unless noPremium.
        using Action = std::function<void()>;
        bool TryBuy(int summ, ECurrency currency, const Action& onBuy, bool noPremium = false);
        bool TryBuy(const CurrencyAmmout& cost, const Action& onBuy);
        // Takes the money itself, when onBuy answers that there was still something to buy.
        bool TryBuySend(int summ, ECurrency currency, const std::function<bool()>& onBuy);
        bool TryBuyWithoutPremiumShop(int summ, ECurrency currency, const Action& onBuy);
        bool TryBuyWithoutPremiumShop(const CurrencyAmmout& cost, const Action& onBuy);

        // One currency for another.
        bool TryExchange(int summ, ECurrency currency, int summNew, ECurrency currencyNew, bool noPremium = false);
        static bool GotoByCurrency(ECurrency currency);

        // ---- requests ----

        void RequestProfile();
        void RequestAuctionLots();
        void SellItem(const BaseEquipment& item, int price, int value);
        void BuyItem(const Lot& lot);
        void GetItemBackFromAuction(const Lot& lot);
        void UnmakeItem(const BaseEquipment& item);
        void CreateCharacter(const std::string& name, EMob hero, EHeroClass characterClass, EStartHeroBonus bonus);
        void RemoveCharacter(const std::string& name);
        void GetElementsOrder();
        void BuyElement(const BaseElementType& element, int value); // below 1 sells
        void AddAbility(int position, EAbility ability);
        void RemoveAbility(EAbility ability);
        void AddClass(EHeroClass classType);
        void IncreaseAllyForce();
        void AddCapsulePoint();
        void SendCreateArmor(const BaseCustomReciept& recipe);
        void SendTaskCompleteIfExists(ETask type, ETaskStatus status);
        void SaveHealth(const HeroHealth& heroHealth);

    private:
        static inline ETutorialStep tutorialStep_ = ETutorialStep::Finish;
        static inline const Statics resets_{Statics::EScope::Run, tutorialStep_};

        void CreateDefaultPlayer();
        void JoinClient();
        void UpdateParams();
        void OpenShop(ECurrency currency, int lacking, const Action& retry);

        Ref<PlayerBuildings> buildings_;
        bool isInit_ = false;
    };
}
