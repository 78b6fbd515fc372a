#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Event.h"
#include "base/Ref.h"
#include "client/toolkit/EBuildingAction.h"
#include "platform/objects/Link.h"

namespace Trelvane::Common
{
    enum class CreateHeroStageE : int;
    enum class EAchiverPersons : int;
    enum class EBattleSkill : int;
    enum class EBonus : int;
    enum class ECameraMode : int;
    enum class ECodex : int;
    enum class ECollection : int;
    enum class ECurrency : int;
    enum class EEventResult : uint8_t;
    enum class EGerb : int;
    enum class EMeltType : int;
    enum class EMob : int;
    enum class EParamType : int;
    enum class EScreen : int;
    enum class EServerCommand : int;
    enum class ESettingsTitle : int;
    enum class ESubScreen : int;
    enum class ETrigger : int;
    enum class ETutorialExpress : int;
    enum class ETutorialStep : int;

    struct AnyItem;
    struct AuctionInfo;
    struct BaseElementType;
    struct BaseEquipment;
    struct Building;
    struct CombatProfile;
    struct CraftInfo;
    struct CraftWeaponInfo;
    struct CurrencyAmmout;
    struct DestroyEquipmentResult;
    struct InfoMessage;
    struct InventoryItemCommand;
    struct ItemDescription;
    struct Lootbox;
    struct PlayerAchivement;
    struct PlayerAlly;
    struct PlayerCollection;
    struct PlayerDron;
    struct PlayerOperation;
    struct ProgressTreeNode;
    struct ReverseAttack;
    struct SocialAuth;
    struct SocialMapBuilding;
    struct SocialPacks;
    struct TakeTriggerCommand;
    struct TerraChangeCommand;
    struct TerrainDataDescription;
    struct TitanPart;
    struct WinResult;
}

namespace Trelvane::Platform
{
    struct Hit;
}

namespace Trelvane::Client
{
    enum class EDay : int;
    enum class EHeroPlace : int;
    enum class EShipState : int;

    struct CenterMapImage;
    struct DroidDestroyTimer;
    struct EnemyProfile;
    struct GridCell;
    struct InfoTitanImageController;
    struct Notif;
    struct Person;
    struct PetrolTimer;
    struct TransportShip;

    // An ally unit died.
    struct AllyKilled
    {
        EnemyProfile& Ally;
        bool Send = true; // the server is told; who keeps the ally alive clears it
    };

    // What happens in the game, for everybody who cares: publisher and listener need not know each other.
    // A raise that has no method of its own is done in place: GameEvents::OnSkill(skill).
    struct GameEvents
    {
        // Buildings and terras.
        static inline Event<const Ref<Common::Building>&> OnPlayerBuild;
        static inline Event<const Ref<Common::Building>&, const Ref<Common::CombatProfile>&>
            OnBuildingChangeProfile; // handlers may raise its values before the building's unit takes it
        static inline Event<const Ref<Common::Building>&, bool&> OnPlayerTryBuild; // false cancels the build
        static inline Event<const Ref<Common::Building>&, EBuildingAction> OnChangeBuilding;
        static inline Event<> OnChangeAbilities; // those given by factories, radars and harvesters
        static inline Event<const Ref<Common::Building>&> OnBuildingSynergyCalc; // handlers may change the synergy
        static inline Event<const Ref<Common::TerrainDataDescription>&> OnTerraCaptured; // captured, lost or destroyed
        static inline Event<const std::vector<Platform::Link<GridCell>>&> OnFlagCanLand; // where it may
        static inline Event<const Ref<Common::ReverseAttack>&> OnReverseAttack; // loaded, started, advanced, finished
        static inline Event<const Common::TerraChangeCommand&> OnTerraChange;   // by this player
        static inline Event<const Common::TakeTriggerCommand&> OnTriggerTake;
        static inline Event<DroidDestroyTimer&> OnDestroyStone; // a drone was sent to destroy a terra object
        static inline Event<PetrolTimer&> OnPetrol;             // fuel was given to a citizen
        static inline Event<TransportShip&, EShipState> OnTitanShip;

        // Battle.
        static inline Event<Common::EBattleSkill> OnSkill; // a battle coin was earned; AP when results are taken
        static inline Event<Common::EGerb> OnTakeBattleResults;
        static inline Event<> OnBattlePreFinish;
        static inline Event<> OnBattleFinish;
        static inline Event<> OnBattleStart;
        static inline Event<int> OnHeroKillEnemy; // the experience earned
        static inline Event<> OnPlayerDeath;
        static inline Event<Person&, Person&> OnPersonKilled; // killed, killer
        static inline Event<AllyKilled&> OnAllyKilled;
        static inline Event<const Common::WinResult&> OnWinResult;
        static inline Event<Person&> OnClickPerson;
        static inline Event<const Platform::Hit&> OnClickTerra;

        // The world.
        static inline bool IsMap = false;    // the location map has been generated
        static inline bool IsPlayer = false; // the player is in the 3D world
        static inline Event<> OnMapGenerated;
        static inline Event<> OnPlayerEnter;
        static inline Event<bool> PlayerDoTransport; // got into or out of a transport
        static inline Event<EDay> OnDayNightChange;
        static inline Event<EHeroPlace> OnPodval;
        static inline Event<Common::ECameraMode> OnChangeCameraMode;
        static inline Event<bool> OnNearModeChanged;
        static inline Event<bool> GrassSetActive;

        // Screens and help.
        static inline Event<Common::ESubScreen, Common::EScreen> OnScreenChange; // new page, current screen
        static inline Event<Common::CreateHeroStageE> OnLobbyScreenChange;
        static inline Event<const std::string&, Common::ESettingsTitle> SettingsHelp;
        static inline Event<const std::string&> OnShowInfo; // the key of what is explained
        static inline Event<Common::ECodex> OnShowCodex;
        static inline Event<> OnLootboxShow;
        static inline Event<InfoTitanImageController&> OnTitanInfoShown;
        static inline Event<CenterMapImage&> OnMapShowLocation;
        static inline Event<CenterMapImage&> OnMapShowLeague;
        static inline Event<const Notif&> OnShowNotificationReplika; // it was closed
        static inline Event<const Ref<Common::ProgressTreeNode>&> OnProgressTreeOpen;
        static inline Event<> OnUnreadMessages;
        static inline Event<const Common::InfoMessage&> OnNotification;

        // Tutorial.
        static inline Event<Common::ETutorialStep> OnTutorialStep;
        static inline Event<Common::ETutorialExpress> OnTutorialExpress; // the hint is completed
        static inline Event<bool> OnTutorialSkip;                        // the window closed: skipped or not
        static inline Event<int> OnOpros;

        // The account.
        static inline Event<> OnAccountLogin;
        static inline Event<> OnAccountChange; // to another login, once connected
        static inline Event<> OnAccountCreate; // a registration, once connected
        static inline Event<> OnAccountReconnect;
        static inline Event<> OnAccountInvitation;
        static inline Event<const Common::SocialAuth&> OnSocialAuth;

        // Shop and rewards.
        static inline Event<const Common::CurrencyAmmout&> OnTryBuy;
        static inline Event<const Common::ItemDescription&> OnBuy;
        static inline Event<Common::EMob> OnBuyHero;
        static inline Event<Common::EBonus, int> OnUseBonus; // and its extra id
        static inline Event<Common::EBonus> OnSelectBonus;
        static inline Event<Common::EBonus, bool> OnBuyBonus; // paid with collection items
        static inline Event<Common::EBonus> OnArtBonusAdd;
        static inline Event<const Common::AuctionInfo&> OnAuctionDeal;
        static inline Event<const Common::AnyItem&> OnWinResultSelectUnlock;
        static inline Event<const Common::Lootbox&> OnLootSelect;

        // Heroes and items.
        static inline Event<const Ref<Common::BaseEquipment>&> OnEquip;
        static inline Event<const std::vector<Ref<Common::BaseEquipment>>&> OnObjedinitj; // sent for merging
        static inline Event<const Ref<Common::BaseEquipment>&, const Common::DestroyEquipmentResult&, bool>
            OnDestroyEquipment; // its elements were sold (false) or taken (true)
        static inline Event<const std::vector<Common::EParamType>&> OnHeroLevelupTake;

        // Craft.
        static inline Event<const Common::CraftInfo&> OnCraftArmor; // kept or taken apart
        static inline Event<const Common::CraftInfo&> OnCraftQuest; // a stage, a quest or a puzzle ended
        static inline Event<const Common::CraftInfo&> OnMelt;
        static inline Event<const Common::CraftWeaponInfo&> OnCraftWeapon;
        static inline Event<const std::string&> OnSelectCraftArmor; // the recipe's name, then each element and perk

        // Orders.
        static inline Event<Common::ECurrency> OnSelectDron;
        static inline Event<const Ref<Common::PlayerAlly>&> OnSelectAlly;
        static inline Event<const Ref<Common::PlayerAlly>&, int> OnBuySellAlly;
        static inline Event<Common::ECurrency, int> OnBuySellDron;
        static inline Event<const Common::PlayerCollection&> OnBuySellCollection;
        static inline Event<const Common::BaseElementType&, int> OnBuySellElement; // above 0 for bought
        static inline Event<Common::EMeltType, int, int, int> OnMeltCollection;    // kind, id, count, form

        // Changes that the server sent; a count comes as its difference.
        static inline Event<Common::ETrigger, int> OnUpdateElement;
        static inline Event<Common::ECollection, int> OnUpdateCollection;
        static inline Event<Common::EBonus, int> OnUpdateBonus;
        static inline Event<const Ref<Common::PlayerAlly>&, int> OnUpdateAlly;
        static inline Event<Common::ECurrency, int> OnUpdateCurrency;
        static inline Event<const Ref<Common::PlayerAlly>&> OnLevelAlly;
        static inline Event<const Ref<Common::PlayerDron>&> OnLevelDron;
        static inline Event<const Common::InventoryItemCommand&> OnUpdateEquipment;
        static inline Event<const Common::PlayerAchivement&> OnAchivement;
        static inline Event<Common::EAchiverPersons, int> OnAchiverPersons;
        static inline Event<const Ref<Common::PlayerOperation>&, const Ref<Common::PlayerOperation>&>
            OnOperationPartyChangeState; // old, new

        // Social map.
        static inline Event<const Common::TitanPart&, const Common::AnyItem&> OnTitanBuild;
        static inline Event<> OnTitanBilet;
        static inline Event<const Common::AnyItem&, const Common::AnyItem&> OnSocialBuy; // received, given
        static inline Event<const Common::AnyItem&> OnSocialResearch;
        static inline Event<const Ref<Common::SocialMapBuilding>&, const Common::AnyItem&> OnSocialTower;
        static inline Event<const Ref<Common::SocialMapBuilding>&, const Common::AnyItem&> OnSocialPort;
        static inline Event<const Ref<Common::SocialMapBuilding>&, const Common::AnyItem&> OnSocialBiom;
        static inline Event<const Ref<Common::SocialMapBuilding>&> OnSocialChallange;
        static inline Event<> OnSocialDefend;
        static inline Event<const Common::SocialPacks&> OnSocialGift;

        // A server command is about to be sent; Cancel keeps it here. The last handler decides.
        static inline Event<Common::EServerCommand, Common::EEventResult&> OnPreSendAddBonus;

        static void RiseOnPlayerBuild(const Ref<Common::Building>& building);
        static bool RiseOnPlayerTryBuild(const Ref<Common::Building>& building); // whether it may be built
        static void RiseOnChangeBuilding(const Ref<Common::Building>& building, EBuildingAction action);
        static void RiseOnChangeAbilities();
        static void RiseOnBattlePreFinish();
        static void RiseOnBattleFinish();
        static void RiseOnBattleStart();
        static void RiseOnTerraCaptured(const Ref<Common::TerrainDataDescription>& terra);
        static void RiseOnReverseAttack(const Ref<Common::ReverseAttack>& attack);
        static void RiseOnMapGenerated();
        static void RiseOnPlayerDeath();
        static void RiseOnPlayerEnter();
        static void ClearOnPlayerEnter(); // every handler goes; the player may still be in the world
        static void RisePlayerInTransport(bool inTransport);
        static void RiseOnDayNightChange(EDay now);
        static void RiseSettingsHelp(const std::string& text, Common::ESettingsTitle title);
        static void RiseUnread();
        static void RiseDisableGrass(bool isShown);
        static void RiseNotification(const Common::InfoMessage& message);
        static void RiseNotification(const std::string& text);
        static void RiseOnSocialAuth(const std::string& email, const std::string& userId);

        // Runs the action at once when it has happened already, else each time it happens.
        static void DoOnMapGenerated(std::function<void()> action);
        static void DoOnPlayerEnter(std::function<void()> action); // what the action throws is logged
    };
}
