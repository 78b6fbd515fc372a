/*
 * Joins the network client with the delegates, so that one object both sends requests and tells
 * what came back. The typed methods take the game's records and enums; the generic Send forms meet
 * in SendKeyed, which makes one table for the base client. DoConnect opens the connection with the
 * values of ConnectionSettings, and the protected overrides are where the network hands back
 * status, replies and events. A request returns nothing about its fate, so a caller joins the
 * matching events before it sends.
 */
#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

#include "client/core/server/ClientDelegates.h"
#include "common/protocol/EErrorCode.h"
#include "common/protocol/EParameterCode.h"
#include "common/protocol/OperationCode.h"
#include "common/protocol/requests/Ping.h"
#include "platform/network/Client.h"

namespace Trelvane::Common
{
    // With the underlying type given, an enum can be passed by value and put into a vector without
    // its enumerators. The type must agree with the one in the definition, or a source that sees
    // both does not compile.
    enum class EAbility : int;
    enum class EBattleSkill : int;
    enum class EBiom : int;
    enum class EBonus : int;
    enum class EBossComand : int;
    enum class EBuff : int;
    enum class EBuildingComand : int;
    enum class EBuildingsContainer : int;
    enum class ECharacteristic : int;
    enum class ECollection : int;
    enum class ECurrency : int;
    enum class EDaylikAction : int;
    enum class EEquipmentPlace : int;
    enum class EEquipmentType : int;
    // The exception among its neighbours, kept in one byte; change it only together with the
    // definition.
    enum class EHeroClass : uint8_t;
    enum class EHeroRace : int;
    enum class EJumpToTerra : int;
    enum class ELocation : int;
    enum class EMeltType : int;
    enum class EMob : int;
    enum class EModulePlace : int;
    enum class EndRecieptTypeE : int;
    enum class EOperationCommand : int;
    enum class EParamType : int;
    enum class ERatingOrder : int;
    enum class EResearchBlock : int;
    enum class ERespawn : int;
    enum class EReverseAttackState : int;
    enum class EScreen : int;
    enum class EServerCommand : int;
    enum class EServerHosts : int;
    enum class EShopItem : int;
    enum class ESocialCommand : int;
    enum class ESocialExchangeCommand : int;
    enum class ESocialMapGiftCommand : int;
    enum class ESocialMapsBuildingCommand : int;
    enum class ESocialPacks : int;
    enum class ESocialTaskCommand : int;
    enum class EStartHeroBonus : int;
    enum class EStartMapBonus : int;
    enum class ESubScreen : int;
    enum class ETask : int;
    enum class ETaskStatus : int;
    enum class ETerraCommand : int;
    enum class ETerraTrigger : int;
    enum class ETitanCommand : int;
    enum class ETutorialCommand : int;
    enum class ETutorialExpress : int;
    enum class ETutorialStep : int;
    enum class ReceptTypes : int;
    enum class RecieptStatus : int;
    enum class SideE : int;

    // Incomplete here, which is enough for references and Refs in signatures. A source that builds
    // one of these or reads its fields includes the defining header.
    struct AnyItem;
    struct BaseArmor;
    struct BaseCraftHero;
    struct BaseCustomReciept;
    struct BaseEquipment;
    struct BaseReciept;
    struct BaseTerra;
    struct BattleResult;
    struct Building;
    struct BuildingTemplate;
    struct Character;
    struct ChatMessage;
    struct CraftWeapon;
    struct CurrencyAmmout;
    struct Daylik;
    struct DestroyRequest;
    struct DeviceStatistic;
    struct ElementPack;
    struct FriendCommand;
    struct Goal;
    struct IEquipmentFeature;
    struct Lootbox;
    struct Lot;
    struct MapPos;
    struct MarketItem;
    struct OperationParty;
    struct PlayerAlly;
    struct PlayerBonus;
    struct PlayerCollection;
    struct PlayerOperation;
    struct PlayerSlot;
    struct ReverseAttack;
    struct SocialAuth;
    struct SocialExchange;
    struct SocialMapBiomData;
    struct SocialMapBrigada;
    struct SocialMapBuilding;
    struct SocialMapTask;
    struct SocialPacks;
    struct SocialPerson;
    struct TakeTriggerCommand;
    struct TerraBoss;
    struct TerraChangeCommand;
    struct TerrainDataDescription;
    struct TerraRewards;
    struct TerraTrigger;
    struct TutorialOptoins;
    struct UseAbiCommand;
    struct UserListQuery;
    struct VictoryPrize;
}

namespace Trelvane::Platform
{
    // Declared in its own namespace: the same line inside Client would make a second, unrelated
    // type.
    struct Vector3;
}

namespace Trelvane::Client
{
    struct Person;

    // The connection to the game server: every request of the game has its Send operation here, every answer and
    // event its delegate. No request waits: what comes of it arrives later, inside Service.
    class GameClient : public Network::Client, public ClientDelegates
    {
    public:
        // The type needs its namespace because the member bears the same name.
        Common::Ping Ping;  // the last answer to SendPing
        float PingTime = 0; // seconds that it took

        // Success and loss are told later by OnConnectToServer and OnDisconnect, so nothing is
        // returned. The limit for silence is taken from the settings before connecting; its
        // default of 60000 milliseconds is one minute.
        void DoConnect(EServerHosts serverHost);

        // The forms of a request. A record travels as Serialization::ToBsonA writes it; empty data as no value.
        struct Parameter
        {
            // The operation's own code is not to be passed as a parameter, since SendKeyed adds
            // it. If a key occurs twice, the later value goes out.
            EParameterCode Key;
            Network::Value Value;
        };
        // For requests that their code alone describes: the table has a single entry.
        void Send(OperationCode code);
        // The number and the text of the next form travel under the same key, Id. An enum class
        // does not turn into an int by itself, so the caller converts it first.
        void Send(OperationCode code, int id);
        void Send(OperationCode code, const std::string& id);
        void Send(OperationCode code, const Network::Bytes& data);
        // The other forms end here. Two parameters, say an Id of 7 and some BsonData, make a table
        // of three entries, because the control code is added.
        void SendKeyed(OperationCode code, std::initializer_list<Parameter> parameters);
        // Static, as it is given the table and needs no client object.
        static std::string ToText(const Network::Table& parameters);

        // The account.
        void SendRegistration(const std::string& userFirstName, const std::string& userLastName,
                              const std::string& login, const std::string& password, const std::string& email);
        void SendLogin(const std::string& login, const std::string& password);
        // Login first, the order in which OnChangeLogin hands them over. A refusal comes to
        // OnRegistretedFailed, which registration shares.
        void SendChangeLogin(const std::string& login, const std::string& password);
        void SendLogout();
        void SendSocialAuth(const std::string& email, const std::string& userId);
        void SendSocialAuth(const SocialAuth& user);
        void SendReferralCode(const std::string& code, const std::string& deviceId, bool isDeepLink);
        void ChengeReferralCode(const std::string& newCode);
        void SendTime();
        void SendPing();
        void SendDeviceStatisticGet();
        void SendDeviceStatisticAdd(const DeviceStatistic& stat);
        void SendGameStatus(EScreen screen, ESubScreen subScreen);
        void SendMove(int instanceId, const Vector3& target);
        void SendOpros(int ball); // the player's score for the poll

        // Heroes and the profile.
        void SendGetProfile();
        void SendGetInventory();
        // Five enums of different types follow the name, so an exchanged pair is caught by the
        // compiler.
        void SendCreateCharacter(const std::string& characterName, EHeroRace race, EMob hero, EHeroClass characterClass,
                                 EStartHeroBonus bonus, ETutorialStep tutorial);
        void SendRemoveCharacter(const std::string& characterName);
        void SendSelectCharacter(const std::string& characterName);
        void SendRespec(const Character& newCharacter, int gold);
        void SendAddClassToCharacter(EHeroClass classType);
        void SendRemoveClassFromCharacter(EHeroClass classType);
        void SendAddAbilityToCharacter(EAbility abi, int position);
        void SendRemoveAbilityFromCharacter(EAbility abi); // the local hero loses it at once
        void SendSetExperience(int experienceValue);
        void DecreaseRandomAvaliableCharacteristicProgress();
        void SendLevelupTake(const std::vector<EParamType>& add);
        void SendMaxCP(int cp);
        void SendUpdateFirstBonuses(const std::vector<EStartMapBonus>& bonuses);
        // The player's id comes before the hero's name, and both are texts. The hero arrives in
        // OnGetUserCharacter.
        void SendGetUserCharacter(const std::string& playerId, const std::string& charName);
        void SendGetPlayerInfo(const std::string& id);
        void SendHeroMessage(const std::string& text);
        void SendNickName(const std::string& text);
        void SendHideName(bool on); // the local hero hides at once

        // Purchases with the game's currencies.
        void SendChangeCurrency(int value, ECurrency type); // the change: negative to spend
        void SendShop(EShopItem itemId);
        void SendBuyCurrency(const CurrencyAmmout& buy);
        // The added value stands before the cost: two ints in a row, which the compiler does not
        // tell apart.
        void SendBuyPlayerFeature(EShopItem feature, int addValue, int cost, ECurrency currencyType);
        void SendBuyPlayerFeatureSpeedUp(const std::string& selectedElement, EShopItem feature);
        void SendBuyHero(EMob hero);
        void SendMarketBuy(const MarketItem& item);

        // Equipment, modules and art bonuses.
        void WearEquipment(const std::string& eqId, EEquipmentPlace place);
        void SendUnWearEquipment(const std::string& eqId, EEquipmentPlace place);
        void SendInsertModule(const std::string& moduleId, EModulePlace place);
        void SendRemoveModule(const std::string& moduleId);
        void SendEnchanceEquipment(const std::string& eqId, int value, const std::string& elementId, bool isKey);
        void SendUnlockEquipmentFeature(const BaseEquipment& e, const IEquipmentFeature& feature);
        void SendDestroyEquipment(const BaseEquipment& eq);
        void SendSetEquipmentState(const BaseEquipment& item);
        void SendEquipmentToSocial(const BaseEquipment& item);
        void SendObjedinitj(const std::vector<Ref<BaseEquipment>>& items);
        void SendAddNewEquipment(const std::string& eq); // the name of an equipment type
        void SendEquipAbilityWeapon(EBuff e, const std::string& type, EEquipmentPlace place);
        void SendGetAllArmorParts();
        // Here and in the next three requests an index gives the place instead of an id. Take it
        // from the present list right before the call.
        void SendArtToLoot(int index);
        void SendArtBonusRemove(int index);
        void SendArtBonusChange(int index);
        void SendArtBonusCombine(int index);
        void SendArtBonusActivate(EBonus bonus);

        // The auction.
        void SendGetAuction();
        // Price first, then value; exchanged, they would still compile.
        void SendPublishLot(const BaseEquipment& item, int price, int value);
        void SendUnpublishLot(const Lot& item);
        void SendBuyLot(const Lot& lot);
        void SendVidachaLots(const std::vector<std::string>& filters, EEquipmentType type, bool filtRazdel);
        void SendEndVidacha(const std::vector<Ref<Lot>>& lotList);

        // Craft elements.
        void SendGetElementsOrder();
        void SendGetElementsPriceList();
        void SendGetElementsPack(const std::vector<ElementPack>& elementPack);
        void SendSellElement(const std::string& selectedElement, int value, bool isFromUnmake);
        void SendBuyElement(const std::string& selectedElement, int value);
        void SendRemoveElement(const std::string& selectedElement, int value);
        // The general form, where the caller picks the operation code. Because methods of this
        // name are declared here, they hide the SendOperation of Network::Client, and the base's
        // one must be called with its class name, as SendKeyed does.
        void SendOperation(const std::string& selectedElement, int value, bool isFromUnmake, OperationCode operation);

        // Recipes, craft quests, melting and weapon craft. A recipe that is not there, or not whole, throws.
        void SendCreateArmor(const BaseCustomReciept& reciept);
        // Takes a Ref, which can be empty, where SendCreateArmor takes a reference; a recipe that
        // is not there can be met only in calls of this kind.
        void SendSaveReciept(const Ref<BaseReciept>& reciept);
        // Refusals of recipe requests share OnGetRecieptFailed. It carries only the error code, so
        // a screen that has sent several at once cannot tell from it which one failed.
        void SendGetReciept(const std::string& recieptId);
        void SendGetReceptStage(const std::string& recieptId, int stage);
        void SendGetReciepts(int page, ReceptTypes type, RecieptStatus status);
        void SendGetAllQuest();
        void SendStartReciept(const BaseReciept& reciept);
        // The damage stands before the stage, both as plain ints.
        void SendEndReciept(const BaseReciept& reciept, int receivedDamage, int stage, EndRecieptTypeE recType);
        void SendQuestReceptCompleted(const std::string& receptName);
        void SendNextQuestReciepts(const std::string& currentQuest);
        void SendDeleteRecept(const std::string& id);
        void SendGetCraftQuestTop();
        void SendGetCraftTimerHealth();
        void SendSetCraftExperience(int experienceValue);
        void SendEndMelting(const BaseArmor& armor);
        // Paid once, however often it is asked for.
        void SendBuyForCraftMelt(int value, ECurrency type, const std::string& purchase);
        void SendCraftWeapon(const CraftWeapon& crWeap);
        void SendCraftBuyHero(const BaseCraftHero& hero);
        void SendGetShieldProgress();
        // The prize arrives with its side in OnGetShieldProgressPrize; a refusal comes to
        // OnGetRecieptFailed, together with those of the recipes.
        void SendGetShieldPrize(SideE side);

        // Terras, templates and what lies on them.
        void SendGetTerra(ELocation type, const std::string& id, ETask task, const std::string& inviter);
        void SendSaveTerra(const BaseTerra& map);
        void SendTerraChange(const TerraChangeCommand& change);
        void SendTerraComand(ETerraCommand command, const MapPos& position, const std::string& player);
        void SendCaptureTerra(const std::string& newOwner, const MapPos& pos);
        void SendTerraExplore(const TerrainDataDescription& data);
        void SendUseSilver(const TerrainDataDescription& data);
        void SendTerraRewardsAdd(const TerraRewards& reward);
        void SendGetTemplate(const std::string& id, const MapPos& pos);
        void SendGetChapterTemplate(const std::string& id, const MapPos& pos);
        void SendGetTemplates(const std::string& terraId);
        void SendBuildings(const BuildingTemplate& template_);
        void SendGetReport();
        void SendTerraMusor(const Vector3& position);
        void SendAddTrigger(const TerraTrigger& trigger);
        void SendTakeTrigger(const TerraTrigger& trigger, ECollection collection);
        void SendTakeTrigger(const TakeTriggerCommand& command);
        void SendDestroy(const DestroyRequest& dest);
        void SendOpenBox(const std::string& pos);
        void SendBoxBoss(EMob boss);
        // Takes the attack by a reference that is not const, unlike SendReverseFinish, so the call
        // may change the caller's own object. A temporary does not fit.
        void SendReverseAttack(ReverseAttack& a, EReverseAttackState state);
        void SendReverseFinish(const ReverseAttack& attack);
        void SendJumpToTerra(EJumpToTerra type, const std::string& playerId);

        // Buildings and the base. A building that stands on this device only is never sent.
        void SendBuildingComand(const Ref<Building>& b, EBuildingComand comand);
        void SendSetMainCapsule(const Ref<Building>& b);
        void SendWalls(const std::vector<Ref<Building>>& walls, EBuildingsContainer type);
        void SendProgressSlot(EResearchBlock type);
        void SendSpeedUpSlot(const PlayerSlot& slot);
        void SendUnlock(const AnyItem& item);
        void SendPetrol(ECollection need);
        void SendAddCitizens(int count);
        void SendChangeCitizensTotal(int count);
        void SendAddLoyalists(int count);

        // Allies, drones, melting orders and collections.
        void SendSelectAlly(EMob ally, int slot);
        void SendBuyAlly(const Ref<PlayerAlly>& selectedAlly, int value);
        void SendChangeAllyCount(EMob selectedAlly, int value);
        void SendAddAlly(EMob selectedAlly, int value);
        void SendAllyKilled(EMob allyId, int count);
        // Chosen over the element form by its first argument: an EMob does not turn into a text.
        // The operation code is again the caller's choice.
        void SendOperation(EMob id, int value, OperationCode operation);
        void SendSetAllyExperience(const Ref<PlayerAlly>& ally, int experienceValue);
        void SendAddTerraForce();
        void SendOrderDrons(ECurrency id, int value);
        // Three ints in a row: 4, 10, 2 means id 4, a count of ten, form 2. The compiler does not
        // notice a wrong order.
        void SendOrderMelt(EMeltType type, int id, int count, int form);
        void SendSelectNextForm(EMeltType type, int id, int form);
        void SendOrderCollection(const PlayerCollection& collection);
        void SendChangeCollection(const PlayerCollection& collection);

        // Battle, bosses and results.
        void SendUseAbi(const UseAbiCommand& useAbi);
        void SendUseAbi(ECharacteristic targetLine, int count);
        void SendPersonKill(const Person& killed, const Person* killer);
        void SendAddWins(int count); // counted here alone
        void SendSkill(EBattleSkill skill);
        void SendAddItem(const AnyItem& item);
        void SendBossCommand(const Ref<TerraBoss>& boss, EBossComand comand);
        void SendGetQuest(EMob id); // who gives it
        void RequestVictoryPrizes(const BattleResult& result);
        // Needs no BattleResult: the box is given directly. The two texts behind it are alike to
        // the compiler; the message is the last.
        void RequestVictoryPrizes(const Ref<Lootbox>& result, const std::string& to, const std::string& message);
        void SendSelectVictoryPrizes(const std::vector<int>& ids, int prizeGold);
        void SendRespawn(ERespawn id);

        // Tasks, goals, achievements and the progress tree.
        void SendGetTaskList();
        void SendAddTask(ETask taskType, ETaskStatus status, EMob giver, const std::string& parameters);
        void SendTaskComplete(ETask taskType, ETaskStatus status);
        void SendDaylikComand(const Ref<Daylik>& d, EDaylikAction comand);
        void SendDaylikAddCount(ETask id, int add);
        void SendGetDaylikBonus(const Daylik& daylik, const PlayerBonus& m);
        void SendDaylikSpeedup(EMob id);
        void SendTakeGoal(const Goal& goal);
        void SendGetDayBonus(EBonus bonus);
        // Shares its failure event with the recipes: a refusal arrives in OnGetRecieptFailed.
        void SendGetAchivements(int page);
        void SendGetProgressTree(int index);
        void SendProgressTreeSelect(ETerraTrigger res);

        // Dialogs and the tutorial.
        void SendDialogAnswer(const std::string& dialog, bool immidiateShow, EMob npc, std::optional<int> answer);
        void SendDialogLink(const std::string& link); // "answer dialog"
        void SendDialogEffect(const std::string& effect);
        void SendTutorialCommand(ETutorialCommand type);
        // Three forms, chosen by the argument's type. The two enums are both kept as ints, but a
        // scoped enum does not turn into another, so a step of one cannot end up in the form for
        // the other.
        void SendTutorialStep(ETutorialStep step);
        void SendTutorialStep(ETutorialExpress step);
        void SendTutorialStep(const TutorialOptoins& step);

        // Bonuses, loot boxes and rewards.
        void SendBuyBonus(EBonus bonus, bool byCollection);
        void SendUseBonus(EBonus bonus, int dopId);
        // A pyramid reward, a pyramid and a bonus share the type EBonus, so the compiler lets one
        // pass for another.
        void SendRewards(EBonus pyramidReward);
        void SendUsePyramid(EBonus id);
        void SendUnlockProgress(const AnyItem& prize);
        void SendGetLootboxes();
        void SendOpenLootbox(const std::string& id);
        void SendRaspoznatj(const VictoryPrize& prize);
        void SendLootToGold(const std::vector<std::string>& loots);
        void SendLootget();

        // Users, chat and friends.
        void SendGetUserList(const UserListQuery& query);
        // Count is the size of a page and skip is what lies before it: for the third page of 20
        // pass 20 and 40.
        void SendGetRating(ERatingOrder order, ELocation location, int count, int skip);
        void SendChatMessage(const ChatMessage& chatMessage);
        void SendGetChatMessages(const std::string& targetUserId);
        void SendFriendCommand(const FriendCommand& command);
        void SendGift(const std::string& id);
        void SendGift(const std::string& id, ESocialPacks m);

        // The social map, the titan and brigades.
        void SendGetSocialMap();
        void SendSocialGift(const std::string& id, const SocialPacks& m, ESocialMapGiftCommand c);
        void SendSocialMapExchange(const Ref<SocialPerson>& m1, const Ref<SocialPerson>& m2, ESocialCommand command);
        void SendResourceExchange(const std::string& id, const Ref<SocialExchange>& m, ESocialExchangeCommand command,
                                  EBiom biom, const std::string& idB, const Ref<AnyItem>& gold);
        void SendReward(const std::string& id, const std::vector<AnyItem>& m, const std::string& idB,
                        bool cleanOrIgnore);
        void SendBiomResearchExchange(const Ref<AnyItem>& m, const Ref<SocialMapBiomData>& mb);
        void SendSocialMapBuiladingExchange(const Ref<SocialMapBuilding>& mb, ESocialMapsBuildingCommand command,
                                            int demage, int building, const Ref<AnyItem>& item);
        void SendSocialMapTask(const Ref<SocialMapTask>& mt, const std::string& id, ESocialTaskCommand command);
        void SendSocialTitan(ETitanCommand command, int index);
        void SendBrigadaEdit(const SocialMapBrigada& brigada);
        void SendGetInvites(ELocation id);

        // Location wars and operations.
        void SendGetLocationWars(ELocation locationId);
        void SendGetLocationPlayers(ELocation locationId);
        void SendGetOperations();
        void SendOperationCommand(const PlayerOperation& operation, EOperationCommand command, int pos, int next);
        // So 0 and above is taken as a point, and -1 is enough to ask for the first one.
        void SendOperationStart(const PlayerOperation& operation, const Ref<OperationParty>& party,
                                int pos); // a negative pos: the first point of the operation
        void SendOperationCommandToPlayer(const PlayerOperation& operation, EOperationCommand command,
                                          const std::string& playerId, int pos);

        // Commands that have no request of their own. A handler of GameEvents::OnPreSendAddBonus may refuse one.
        void SendAddBonus(EServerCommand type);
        void SendServerCommand(EServerCommand command); // never refused
        void SendChatInfo();
        void SendBoxSilver(bool boss);

    protected:
        void DebugReturn(Network::EDebugLevel level, const std::string& message) override;
        // Answers are worked through inside Service, and the handlers of their events run there
        // too, so a slow handler holds up the messages behind it.
        void OnOperationResponse(const Network::Message& reply) override;
        // Passes on Connect and Disconnect and leaves other states without an event.
        void OnStatusChanged(Network::EStatusCode status) override;
        void OnEvent(const Network::Message& event) override;

    private:
        void OnGameReply(const Network::Message& reply);
    };
}
