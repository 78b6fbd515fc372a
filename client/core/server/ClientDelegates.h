/*
 * Gathers the events through which the network side tells the rest of the game what came from the
 * server; GameClient derives from it and raises them. An event without arguments only says that
 * something happened, the Failed kind adds an error code, and others hand over their news as
 * arguments. The struct holds nothing but events, so the news itself must be kept by the handler
 * or lie in the player's state.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Event.h"
#include "base/Ref.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/results/ListContainer.h"
#include "platform/network/Codes.h"

namespace Trelvane::Common
{
    // Both enums name their underlying type, which makes them complete without their enumerators,
    // so they can be event arguments by value. The types must match the definitions: int16_t here,
    // int for SideE.
    enum class EErrorCode : int16_t;
    enum class SideE : int;

    // A bare declaration is enough because the events below name these records by reference, in a
    // Ref or in a list. A handler that reads one includes the header that defines it.
    struct Achivement;
    struct BaseEquipment;
    struct BaseReciept;
    struct BaseTerra;
    struct BossComand;
    struct BuildingComand;
    struct BuildingTemplate;
    struct CharacteristicsBase;
    struct CharactersListContainer;
    struct ChatInfo;
    struct ChatMessage;
    struct ChatMessagesList;
    struct ChatUnreadMessages;
    struct ChengeReferalCodeRequest;
    struct CraftRecieptTopList;
    struct CraftResult;
    struct DaylikAction;
    struct DayReport;
    struct DestroyEquipmentResult;
    struct DialogCommand;
    struct DomainConfiguration;
    struct ElementsPricesContainer;
    struct EnchatInfoResult;
    struct FriendChangeResult;
    struct Goal;
    struct IEntity;
    struct LocationWar;
    struct LocationWars;
    struct Lootbox;
    struct LotsListContainer;
    struct Market;
    struct OperationInfo;
    struct OperationParty;
    struct PartyUserResult;
    struct PlayerArchetype;
    struct PlayerInfo;
    struct PremiumShop;
    struct ReceptPreview;
    struct ReferalCodeRequest;
    struct ResearchLine;
    struct ShieldProgress;
    struct SocialInviteInfo;
    struct SocialMapBrigada;
    struct SocialMapInfo;
    struct SocialMapPlayer;
    struct SocialReward;
    struct SocialTests;
    struct Task;
    struct Templates;
    struct TerrainDataDescription;
    struct Titan;
    struct UserCharacter;
    struct UserListResult;
}

namespace Trelvane::Client
{
    // What the server said, for everybody who waits for it. Join when a screen opens, leave when it closes.
    struct ClientDelegates
    {
        using Done = Event<>;
        using Failed = Event<EErrorCode>;

        // The connection.
        Done OnConnectToServer, OnDisconnect;
        // Raised for requests of different kinds, so a handler compares the code with the one it
        // waits for. It is a good place to end a wait, since the events with the content have run
        // before it.
        Event<OperationCode, bool> OnReply; // to any request, after all that came with it; true when it was done
        Event<Network::EDebugLevel, const std::string&> OnDebugReturn;

        // Answers to requests about the account.
        Done OnRegistretedSuccess, OnLogged, OnLogOut, OnProfileSent, OnInventoryDataSent;
        Failed OnRegistretedFailed; // also of a changed login
        // These four pair with OnLogged, OnLogOut, OnProfileSent and OnInventoryDataSent. A screen
        // that waits for the answer joins both of a pair, or a refusal leaves it waiting.
        Failed OnLoggedFailed, OnLogOutFailed, OnProfileSentFailed, OnInventoryDataSentFailed;
        Event<const std::string&, const std::string&> OnChangeLogin; // login, password
        Event<const PlayerInfo&> OnPlayerInfo;

        // Heroes.
        Done OnCharacterCreated, OnCharacterRemoved, OnCharacterSelected;
        // The code is the sole argument: which hero was refused, the handler must know from its
        // own request.
        Failed OnCharacterCreatedFailed, OnCharacterRemovedFailed, OnCharacterSelectedFailed;
        Done OnClassAddedResult, OnClassRemovedResult, OnAddAbilityResult, OnRemoveAbilityResult;
        // The partners of the four events above, though their names differ in more than an added
        // Failed.
        Failed OnClassAddFailResult, OnClassRemoveFailResult, OnAddAbilityFailResult, OnRemoveAbilityFailResult;

        // Items; a text is the item's id.
        Event<const std::string&> OnEquipmentWearSuccess, OnEquipmentUnWearSuccess;
        // Unlike the successes, these do not say which item was meant, so a screen remembers the
        // id it has sent.
        Failed OnEquipmentWearFailed, OnEquipmentUnWearFailed;
        Event<const DestroyEquipmentResult&> OnDestroyEquipmentResult;
        Event<const EnchatInfoResult&> OnEnchantSuccess;
        // Partners of the two events before, for a destroyed and for an enchanted item, whose
        // successes carry records of their own.
        Failed OnDestroyEquipmentResultFailed, OnEnchantFailed;
        // Both are texts, so a handler that takes them in the other order still compiles.
        Event<const std::string&, const std::string&> OnArmorCreated; // item, recipe
        Failed OnArmorCreatedFailed;

        // The auction and the elements.
        Done OnLotsListSent, OnBuyLot, OnLotPublished, OnLotUnpublished;
        // The lots do not come with these answers; OnUpdateAuctionEvent carries the list.
        Failed OnLotsListSentFailed, OnBuyLotFailed, OnLotPublishedFailed, OnLotUnpublishedFailed;
        Done OnSellElementResult, OnOrderElementResult, OnElementsOrderResult, OnReceiveElementResult;
        Failed OnSellElementResultFailed, OnOrderElementResultFailed, OnElementsOrderResultFailed,
            OnReceiveElementResultFailed;

        // The craft.
        Failed OnGetRecieptFailed; // of every request about recipes, and of the shield prize and the achievements
        // One handler can serve the three, as they share the argument. It is a Ref, so a copy of
        // it keeps the recipe past the call.
        Event<const Ref<BaseReciept>&> OnGetRecieptResult, OnGetNextQuest, OnStartCraft;
        Event<const std::vector<Ref<BaseReciept>>&> OnGetRecieptsResult;
        Done OnQuestReceptCompeled, OnSetCraftExperienceResult, OnBuyForCraftMeltOk;
        Failed OnSetCraftExperienceFailResult;
        Event<const CraftResult&> OnEndCraft;
        Event<double> OnRecieveCraftHealthTimer;
        Event<const std::string&> OnCraftWeapon; // the server's remark
        Event<SideE, const Ref<BaseEquipment>&> OnGetShieldProgressPrize;

        // Lists that were asked for.
        Event<const std::vector<Ref<Achivement>>&> OnGetAchivements;
        Event<const std::vector<Ref<Common::Task>>&> OnGetTaskList;
        Event<const std::string&> OnServerGetWiped;

        // From here on the server speaks by itself. The player's state is changed already; without an argument
        // the news lies there.
        Done OnUpdateCurrency, OnCurrencyNds, OnUpdateCollections, OnUpdateLifes, OnUpdateLootboxes, OnUpdateBonuses,
            OnUpdateBonusesDop, OnUpdateCounters, OnUpdateTargets, OnUpdateDrons, OnUpdateProgressTree, OnUpdateGoals,
            OnUpdateSlots, OnUpdateArtBonuses, OnUpdateAllies, OnUpdateDayliks, OnUpdateUnlocks, OnChangePlayerAccount,
            OnPlayerCraft, OnAchiverTargets, OnBuildingsData, OnOperations, OnSocial, OnFriendsEvent;

        // The player.
        Event<const UserCharacter&> OnGetUserCharacter; // a hero of another player
        // Brings the one goal, where OnUpdateGoals above only says that goals have changed.
        Event<const Ref<Goal>&> OnUpdateGoal;
        Event<const DaylikAction&> OnUpdateDaylik;
        Event<const Ref<ResearchLine>&> OnUpdateResearch;
        Event<const Ref<Lootbox>&> OnLootbox; // prizes to choose from
        Event<int> OnHeroLevelUp;
        Event<const CharactersListContainer&> OnUpdateCharacterListEvent;
        Event<const CharacteristicsBase&> OnCharacerCharacteristicsChangeEvent;
        Event<const PlayerArchetype&> OnArchetype;
        Event<const ReferalCodeRequest&> OnReferalCode;
        Event<const ChengeReferalCodeRequest&> OnChengeReferalCode;
        Event<const Ref<Common::Task>&> OnTaskChanged;
        Event<const DialogCommand&> OnDialog;
        // The same record that ReportsSaver::AddDayReport takes, so a handler can pass it on as it
        // is.
        Event<const DayReport&> OnDayReport;

        // Shop, auction and craft.
        Event<const Market&> OnMarket;
        Event<const PremiumShop&> OnPremiumShop;
        Event<const LotsListContainer&> OnUpdateAuctionEvent;
        Event<const ElementsPricesContainer&> OnUpdateElementPricesEvent;
        Event<const CraftRecieptTopList&> OnGetCraftTopListEvent;
        Event<const ShieldProgress&> OnUpdateShieldProgress;
        Event<int, int> OnGetCraftExperience; // experience, level
        Event<const ListContainer<ReceptPreview>&> OnReceptPreview;
        Event<bool> OnFinishPazzle;

        // The map.
        Event<const Ref<BaseTerra>&> OnLoadMap;
        Event<const Ref<TerrainDataDescription>&> OnTerraChange;
        Event<const BuildingComand&> OnBuildingEvent;
        Event<const BossComand&> OnUpdateBoss;
        Event<const Common::Templates&> OnTemplates;
        Event<const BuildingTemplate&> OnBuildingTemplate;

        // Operations and wars.
        Event<const Ref<OperationParty>&> OnOperationParty, OnOperationPartyOther;
        Event<const std::vector<Ref<PartyUserResult>>&> OnOperationParties;
        Event<const OperationInfo&> OnOperationInfo;
        Event<const LocationWars&> OnLocationWars;
        Event<const Ref<LocationWar>&> OnLocationWar;

        // The social map.
        Event<const Ref<SocialMapInfo>&> OnSocialMap;
        Event<const Ref<SocialMapPlayer>&> OnSocialMapPlayer;
        Event<const SocialReward&> OnSocialReward;
        Event<const Ref<SocialTests>&> OnSocialTests;
        Event<const Titan&> OnTitan;
        Event<const SocialMapBrigada&> OnSocialBrigada;
        // The elements lie in the list by value, so a handler that reads it needs the full
        // SocialMapBrigada; OnSocialBrigada brings a single one.
        Event<const std::vector<SocialMapBrigada>&> OnSocialBrigads;
        Event<const std::vector<SocialInviteInfo>&> OnSocialInvites;

        // Other players.
        Event<const UserListResult&> OnUserListEvent;
        Event<const FriendChangeResult&> OnFriendEvent;
        Event<const ChatMessage&> OnChatMessageEvent;
        Event<const ChatMessagesList&> OnChatMessageListEvent;
        Event<const ChatUnreadMessages&> OnChatUnread;
        Event<const ChatInfo&> OnChatInfo;

        // The server's settings.
        Event<const std::vector<uint8_t>&> OnNotificationEvent; // as it came
        // The rules come as their common base; a handler finds the real type with a dynamic_cast,
        // as ReportsSaver does with its reports.
        Event<const std::vector<Ref<IEntity>>&> OnUpdateRules;
        Event<const DomainConfiguration&> OnUpdateDomainConfigurationEvent;
        Event<const std::vector<TextPair>&> OnDialogsAdmin;
    };
}
