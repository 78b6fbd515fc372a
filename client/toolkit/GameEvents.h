#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Event.h"
#include "base/Ref.h"
#include "client/toolkit/EBuildingAction.h"
#include "platform/objects/Link.h"

// An event that is never destroyed needs no code in the files that include it without using it.
#define EVENT [[clang::no_destroy]] static inline Event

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
        EVENT<const Ref<Building>&> OnPlayerBuild;
        EVENT<const Ref<Building>&, const Ref<CombatProfile>&>
            OnBuildingChangeProfile; // handlers may raise its values before the building's unit takes it
        EVENT<const Ref<Building>&, bool&> OnPlayerTryBuild; // false cancels the build
        EVENT<const Ref<Building>&, EBuildingAction> OnChangeBuilding;
        EVENT<> OnChangeAbilities;                                 // those given by factories, radars and harvesters
        EVENT<const Ref<Building>&> OnBuildingSynergyCalc;         // handlers may change the synergy
        EVENT<const Ref<TerrainDataDescription>&> OnTerraCaptured; // captured, lost or destroyed
        EVENT<const std::vector<Link<GridCell>>&> OnFlagCanLand;   // where it may
        EVENT<const Ref<ReverseAttack>&> OnReverseAttack;          // loaded, started, advanced, finished
        EVENT<const TerraChangeCommand&> OnTerraChange;            // by this player
        EVENT<const TakeTriggerCommand&> OnTriggerTake;
        EVENT<DroidDestroyTimer&> OnDestroyStone; // a drone was sent to destroy a terra object
        EVENT<PetrolTimer&> OnPetrol;             // fuel was given to a citizen
        EVENT<TransportShip&, EShipState> OnTitanShip;

        // Battle.
        EVENT<EBattleSkill> OnSkill; // a battle coin was earned; AP when results are taken
        EVENT<EGerb> OnTakeBattleResults;
        EVENT<> OnBattlePreFinish;
        EVENT<> OnBattleFinish;
        EVENT<> OnBattleStart;
        EVENT<int> OnHeroKillEnemy; // the experience earned
        EVENT<> OnPlayerDeath;
        EVENT<Person&, Person*> OnPersonKilled; // killed, killer
        EVENT<AllyKilled&> OnAllyKilled;
        EVENT<const WinResult&> OnWinResult;
        EVENT<Person&> OnClickPerson;
        EVENT<const Hit&> OnClickTerra;

        // The world.
        static inline bool IsMap = false;    // the location map has been generated
        static inline bool IsPlayer = false; // the player is in the 3D world
        EVENT<> OnMapGenerated;
        EVENT<> OnPlayerEnter;
        EVENT<bool> PlayerDoTransport; // got into or out of a transport
        EVENT<EDay> OnDayNightChange;
        EVENT<EHeroPlace> OnPodval;
        EVENT<ECameraMode> OnChangeCameraMode;
        EVENT<bool> OnNearModeChanged;
        EVENT<bool> GrassSetActive;

        // Screens and help.
        EVENT<ESubScreen, EScreen> OnScreenChange; // new page, current screen
        EVENT<CreateHeroStageE> OnLobbyScreenChange;
        EVENT<const std::string&, ESettingsTitle> SettingsHelp;
        EVENT<const std::string&> OnShowInfo; // the key of what is explained
        EVENT<ECodex> OnShowCodex;
        EVENT<> OnLootboxShow;
        EVENT<InfoTitanImageController&> OnTitanInfoShown;
        EVENT<CenterMapImage&> OnMapShowLocation;
        EVENT<CenterMapImage&> OnMapShowLeague;
        EVENT<const Notif&> OnShowNotificationReplika; // it was closed
        EVENT<const Ref<ProgressTreeNode>&> OnProgressTreeOpen;
        EVENT<> OnUnreadMessages;
        EVENT<const InfoMessage&> OnNotification;

        // Tutorial.
        EVENT<ETutorialStep> OnTutorialStep;
        EVENT<ETutorialExpress> OnTutorialExpress; // the hint is completed
        EVENT<bool> OnTutorialSkip;                // the window closed: skipped or not
        EVENT<int> OnOpros;

        // The account.
        EVENT<> OnAccountLogin;
        EVENT<> OnAccountChange; // to another login, once connected
        EVENT<> OnAccountCreate; // a registration, once connected
        EVENT<> OnAccountReconnect;
        EVENT<> OnAccountInvitation;
        EVENT<const SocialAuth&> OnSocialAuth;

        // Shop and rewards.
        EVENT<const CurrencyAmmout&> OnTryBuy;
        EVENT<const ItemDescription&> OnBuy;
        EVENT<EMob> OnBuyHero;
        EVENT<EBonus, int> OnUseBonus; // and its extra id
        EVENT<EBonus> OnSelectBonus;
        EVENT<EBonus, bool> OnBuyBonus; // paid with collection items
        EVENT<EBonus> OnArtBonusAdd;
        EVENT<const AuctionInfo&> OnAuctionDeal;
        EVENT<const AnyItem&> OnWinResultSelectUnlock;
        EVENT<const Lootbox&> OnLootSelect;

        // Heroes and items.
        EVENT<const Ref<BaseEquipment>&> OnEquip;
        EVENT<const std::vector<Ref<BaseEquipment>>&> OnObjedinitj; // sent for merging
        EVENT<const Ref<BaseEquipment>&, const DestroyEquipmentResult&, bool>
            OnDestroyEquipment; // its elements were sold (false) or taken (true)
        EVENT<const std::vector<EParamType>&> OnHeroLevelupTake;

        // Craft.
        EVENT<const CraftInfo&> OnCraftArmor; // kept or taken apart
        EVENT<const CraftInfo&> OnCraftQuest; // a stage, a quest or a puzzle ended
        EVENT<const CraftInfo&> OnMelt;
        EVENT<const CraftWeaponInfo&> OnCraftWeapon;
        EVENT<const std::string&> OnSelectCraftArmor; // the recipe's name, then each element and perk

        // Orders.
        EVENT<ECurrency> OnSelectDron;
        EVENT<const Ref<PlayerAlly>&> OnSelectAlly;
        EVENT<const Ref<PlayerAlly>&, int> OnBuySellAlly;
        EVENT<ECurrency, int> OnBuySellDron;
        EVENT<const PlayerCollection&> OnBuySellCollection;
        EVENT<const BaseElementType&, int> OnBuySellElement; // above 0 for bought
        EVENT<EMeltType, int, int, int> OnMeltCollection;    // kind, id, count, form

        // Changes that the server sent; a count comes as its difference.
        EVENT<ETrigger, int> OnUpdateElement;
        EVENT<ECollection, int> OnUpdateCollection;
        EVENT<EBonus, int> OnUpdateBonus;
        EVENT<const Ref<PlayerAlly>&, int> OnUpdateAlly;
        EVENT<ECurrency, int> OnUpdateCurrency;
        EVENT<const Ref<PlayerAlly>&> OnLevelAlly;
        EVENT<const Ref<PlayerDron>&> OnLevelDron;
        EVENT<const InventoryItemCommand&> OnUpdateEquipment;
        EVENT<const PlayerAchivement&> OnAchivement;
        EVENT<EAchiverPersons, int> OnAchiverPersons;
        EVENT<const Ref<PlayerOperation>&, const Ref<PlayerOperation>&> OnOperationPartyChangeState; // old, new

        // Social map.
        EVENT<const TitanPart&, const AnyItem&> OnTitanBuild;
        EVENT<> OnTitanBilet;
        EVENT<const AnyItem&, const AnyItem&> OnSocialBuy; // received, given
        EVENT<const AnyItem&> OnSocialResearch;
        EVENT<const Ref<SocialMapBuilding>&, const AnyItem&> OnSocialTower;
        EVENT<const Ref<SocialMapBuilding>&, const AnyItem&> OnSocialPort;
        EVENT<const Ref<SocialMapBuilding>&, const AnyItem&> OnSocialBiom;
        EVENT<const Ref<SocialMapBuilding>&> OnSocialChallange;
        EVENT<> OnSocialDefend;
        EVENT<const SocialPacks&> OnSocialGift;

        // A server command is about to be sent; Cancel keeps it here. The last handler decides.
        EVENT<EServerCommand, EEventResult&> OnPreSendAddBonus;

        static void RiseOnPlayerBuild(const Ref<Building>& building);
        static bool RiseOnPlayerTryBuild(const Ref<Building>& building); // whether it may be built
        static void RiseOnChangeBuilding(const Ref<Building>& building, EBuildingAction action);
        static void RiseOnChangeAbilities();
        static void RiseOnBattlePreFinish();
        static void RiseOnBattleFinish();
        static void RiseOnBattleStart();
        static void RiseOnTerraCaptured(const Ref<TerrainDataDescription>& terra);
        static void RiseOnReverseAttack(const Ref<ReverseAttack>& attack);
        static void RiseOnMapGenerated();
        static void RiseOnPlayerDeath();
        static void RiseOnPlayerEnter();
        static void ClearOnPlayerEnter(); // every handler goes; the player may still be in the world
        static void RisePlayerInTransport(bool inTransport);
        static void RiseOnDayNightChange(EDay now);
        static void RiseSettingsHelp(const std::string& text, ESettingsTitle title);
        static void RiseUnread();
        static void RiseDisableGrass(bool isShown);
        static void RiseNotification(const InfoMessage& message);
        static void RiseNotification(const std::string& text);
        static void RiseOnSocialAuth(const std::string& email, const std::string& userId);

        // Runs the action at once when it has happened already, else each time it happens.
        static void DoOnMapGenerated(const Lifetime& owner, std::function<void()> action);
        static void DoOnPlayerEnter(const Lifetime& owner,
                                    std::function<void()> action); // what the action throws is logged
    };
}

#undef EVENT
