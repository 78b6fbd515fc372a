#pragma once

#include <string>
#include <vector>

#include "base/Enum.h"
#include "base/Lifetime.h"
#include "base/Ref.h"
#include "client/core/Statics.h"
#include "common/quests/reports/DayStats.h"
#include "platform/services/Analytics.h"

namespace Trelvane::Common
{
    enum class ECurrency : int;
    enum class EBonus : int;
    enum class ECollection : int;
    enum class EParamType : int;
    enum class ESubScreen : int;
    enum class ETrigger : int;
    enum class ETutorialExpress : int;
    enum class ETutorialStep : int;
    enum class EAchiverPersons : int;

    struct AnyItem;
    struct AuctionInfo;
    struct BaseElementType;
    struct BaseEquipment;
    struct Building;
    struct BuildingComand;
    struct CraftInfo;
    struct CraftWeaponInfo;
    struct DayReport;
    struct DaylikAction;
    struct DestroyEquipmentResult;
    struct DialogCommand;
    struct EnchatInfoResult;
    struct Goal;
    struct InventoryItemCommand;
    struct Lootbox;
    struct PlayerAlly;
    struct PlayerArchetype;
    struct PlayerOperation;
    struct ProgressTreeNode;
    struct SocialMapInfo;
    struct TerraChangeCommand;
    struct WinResult;
}

namespace Trelvane::Client
{
    class GameClient;
    struct Person;

    // What happened to a piece of equipment.
    ENUM(EEquipmentAction, int, None, Found, Generated, Crafted, Auctioned, Sharpen, Combined, Melted, Open,
         Disassembled)

    // Tells the analytics what players do: it hears the game's events and makes of each a line with its values. What a
    // day costs and brings is counted, and told when the day ends.
    class AnaliticsController : public Subscriber
    {
    public:
        using Values = std::vector<AnalyticsValue>;

        // What is known of a piece from one sale to the next, in a file of its own.
        struct EquipmentHistory
        {
            Ref<BaseEquipment> Item; // as it was first seen
            int SpentsPrev = 0;      // of its last sale
            int LastSell = 0;

            FIELDS(Item, SpentsPrev, LastSell)
        };

        explicit AnaliticsController(GameClient& game);

        static AnaliticsController& I(); // made when it is first asked for; the client is there by then
        void Init() {}
        void GoOnFollowing(); // when all who wait for the player on a map were dropped

        // An event with one value, the time played on this device, and that of this run.
        static void Send(const std::string& name, const std::string& parameter, const std::string& val);
        static void Tell(const std::string& name, const Values& values) { Analytics::Log(name, values); }
        static AnalyticsValue LifeTime();
        static AnalyticsValue SessionTime();

        DayStats OldStats; // at the beginning of the day
        DayStats NewStats; // counted since

        // ---- accounts, progress and play (analytics/AnalyticsPlay.cpp, AnalyticsSocial.cpp) ----

        static void SendSelectContent(const std::string& type, const std::string& id);
        static void ShowInfo(const std::string& text);
        static void OnUpgrade(const std::string& id, int price, int level);
        static void OnBrigades(const std::string& act, int costInGold);

        // ---- items, crafts and money (analytics/AnalyticsItems.cpp, AnalyticsEconomy.cpp) ----

        static void OnEquipment(const Ref<BaseEquipment>& item, EEquipmentAction action);
        static std::string GetContentType(const BaseEquipment& item);
        static void OnElement(const BaseElementType& element, int count, const std::string& act, int value);
        static void OnCollection(ECollection collection, int count, const std::string& act, int value);
        static void OnUpdateCurrency(const std::string& name, int add); // earned or spent

        // ---- the day (analytics/AnalyticsDays.cpp) ----

        void OnUpdateResourcesDay(int cost); // what it went into, by the page on which it was spent

    private:
        void FollowPlay(GameClient& game);
        void FollowSocial(GameClient& game);
        void FollowItems(GameClient& game);
        void FollowEconomy();
        void FollowDays(GameClient& game);

        void SetUserProperties(const PlayerArchetype& archetype);

        void OnPlayerEnter();
        void BeginDay();
        void OnDayReport(const DayReport& report);
        void OnUpdateAllyDay(const Ref<PlayerAlly>& ally, int add);
        void OnAchiverPersons(EAchiverPersons person, int add);

        void OnHeroLevelUp(int level);
        void OnHeroProgression();
        void OnTutorialStep(ETutorialStep step);
        void OnTutorialExpress(ETutorialExpress flag);
        void OnTutorialSkip(bool skip);
        void OnUpdateDaylik(const DaylikAction& action);
        void OnUpdateGoal(const Ref<Goal>& goal);
        void OnDialog(const DialogCommand& command);
        void OnPersonKilled(Person& killed, Person* killer);
        void OnLootSelect(const Lootbox& box);
        void OnWinResult(const WinResult& result);
        void OnTerraChange(const TerraChangeCommand& command);
        void OnPlayerBuild(const Ref<Building>& building);
        void OnSocialMap(const Ref<SocialMapInfo>& map);
        void OnOperationPartyChangeState(const Ref<PlayerOperation>& was, const Ref<PlayerOperation>& is);

        void OnEnchant(const EnchatInfoResult& result);
        void OnObjedinitj(const std::vector<Ref<BaseEquipment>>& items);
        void OnDestroyEquipment(const Ref<BaseEquipment>& item, const DestroyEquipmentResult& result,
                                bool fromElements);
        void OnCraftArmor(const CraftInfo& info);
        void OnCraftWeapon(const CraftWeaponInfo& info);
        void OnCraftQuest(const CraftInfo& info);
        void OnMelt(const CraftInfo& info);

        void OnBuySellElement(const BaseElementType& element, int n);
        void OnSocialBuy(const AnyItem& buy, const AnyItem& sel);
        void OnCurrency(ECurrency currency, int add);
        void OnUpdateBonus(EBonus bonus, int add);
        void OnUseBonus(EBonus bonus);
        void OnBuyBonus(EBonus bonus, bool byCollection);

        bool arhOk_ = false; // the properties of the user are set

        static inline Ref<AnaliticsController> i_;
        static inline const Statics resets_{Statics::EScope::Run, i_};
    };
}
