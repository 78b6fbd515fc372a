/*
 * Holds the bodies of the GameClient methods by which the client addresses the server, and of the
 * callbacks that take its replies, status changes and events. Each body consists of NOT_BUILT
 * alone, so none of them names a parameter or a field, and no order of calls between them follows
 * from here. What a caller has to get right is therefore in the signatures: which overload its
 * argument types choose, and the order of neighbouring parameters of one type.
 */
#include "client/core/GameClient.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void GameClient::DoConnect(Common::EServerHosts serverHost)
    {
        NOT_BUILT;
    }

    void GameClient::Send(Common::OperationCode code)
    {
        NOT_BUILT;
    }

    // The type of the second argument picks the overload: the integer 7 comes here, while a
    // std::string holding "7" goes to the string version. An id must therefore keep the type its
    // operation code expects.
    void GameClient::Send(Common::OperationCode code, int id)
    {
        NOT_BUILT;
    }

    void GameClient::Send(Common::OperationCode code, const std::string& id)
    {
        NOT_BUILT;
    }

    void GameClient::Send(Common::OperationCode code, const Network::Bytes& data)
    {
        NOT_BUILT;
    }

    // The array behind an initializer_list lives only as long as the call expression that wrote
    // the braces. Parameters needed after the call returns have to be copied out of it, since
    // copying the list itself does not copy its elements.
    void GameClient::SendKeyed(Common::OperationCode code, std::initializer_list<Parameter> parameters)
    {
        NOT_BUILT;
    }

    // Five strings stand in a row, so the compiler cannot notice two that are swapped. The order
    // is first name, last name, login, password, email, with the email last, whereas
    // SendSocialAuth takes it first.
    void GameClient::SendRegistration(const std::string& userFirstName, const std::string& userLastName,
                                      const std::string& login, const std::string& password, const std::string& email)
    {
        NOT_BUILT;
    }

    void GameClient::SendLogin(const std::string& login, const std::string& password)
    {
        NOT_BUILT;
    }

    void GameClient::SendChangeLogin(const std::string& login, const std::string& password)
    {
        NOT_BUILT;
    }

    void GameClient::SendLogout()
    {
        NOT_BUILT;
    }

    void GameClient::SendSocialAuth(const std::string& email, const std::string& userId)
    {
        NOT_BUILT;
    }

    // Chosen when the caller already holds a SocialAuth; the overload above takes the email and
    // user id as two separate strings.
    void GameClient::SendSocialAuth(const Common::SocialAuth& user)
    {
        NOT_BUILT;
    }

    void GameClient::SendReferralCode(const std::string& code, const std::string& deviceId, bool isDeepLink)
    {
        NOT_BUILT;
    }

    void GameClient::ChengeReferralCode(const std::string& newCode)
    {
        NOT_BUILT;
    }

    void GameClient::SendTime()
    {
        NOT_BUILT;
    }

    void GameClient::SendPing()
    {
        NOT_BUILT;
    }

    void GameClient::SendDeviceStatisticGet()
    {
        NOT_BUILT;
    }

    void GameClient::SendDeviceStatisticAdd(const Common::DeviceStatistic& stat)
    {
        NOT_BUILT;
    }

    void GameClient::SendGameStatus(Common::EScreen screen, Common::ESubScreen subScreen)
    {
        NOT_BUILT;
    }

    void GameClient::SendMove(int instanceId, const Platform::Vector3& target)
    {
        NOT_BUILT;
    }

    void GameClient::SendOpros(int ball)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetProfile()
    {
        NOT_BUILT;
    }

    void GameClient::SendGetInventory()
    {
        NOT_BUILT;
    }

    void GameClient::SendCreateCharacter(const std::string& characterName, Common::EHeroRace race, Common::EMob hero,
                                         Common::EHeroClass characterClass, Common::EStartHeroBonus bonus,
                                         Common::ETutorialStep tutorial)
    {
        NOT_BUILT;
    }

    void GameClient::SendRemoveCharacter(const std::string& characterName)
    {
        NOT_BUILT;
    }

    void GameClient::SendSelectCharacter(const std::string& characterName)
    {
        NOT_BUILT;
    }

    void GameClient::SendRespec(const Common::Character& newCharacter, int gold)
    {
        NOT_BUILT;
    }

    void GameClient::SendAddClassToCharacter(Common::EHeroClass classType)
    {
        NOT_BUILT;
    }

    void GameClient::SendRemoveClassFromCharacter(Common::EHeroClass classType)
    {
        NOT_BUILT;
    }

    void GameClient::SendAddAbilityToCharacter(Common::EAbility abi, int position)
    {
        NOT_BUILT;
    }

    void GameClient::SendRemoveAbilityFromCharacter(Common::EAbility abi)
    {
        NOT_BUILT;
    }

    void GameClient::SendSetExperience(int experienceValue)
    {
        NOT_BUILT;
    }

    void GameClient::DecreaseRandomAvaliableCharacteristicProgress()
    {
        NOT_BUILT;
    }

    void GameClient::SendLevelupTake(const std::vector<Common::EParamType>& add)
    {
        NOT_BUILT;
    }

    void GameClient::SendMaxCP(int cp)
    {
        NOT_BUILT;
    }

    void GameClient::SendUpdateFirstBonuses(const std::vector<Common::EStartMapBonus>& bonuses)
    {
        NOT_BUILT;
    }

    // The player comes before the character. Both are strings, so a call with the two exchanged
    // still compiles.
    void GameClient::SendGetUserCharacter(const std::string& playerId, const std::string& charName)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetPlayerInfo(const std::string& id)
    {
        NOT_BUILT;
    }

    void GameClient::SendHeroMessage(const std::string& text)
    {
        NOT_BUILT;
    }

    void GameClient::SendNickName(const std::string& text)
    {
        NOT_BUILT;
    }

    void GameClient::SendHideName(bool on)
    {
        NOT_BUILT;
    }

    void GameClient::SendChangeCurrency(int value, Common::ECurrency type)
    {
        NOT_BUILT;
    }

    void GameClient::SendShop(Common::EShopItem itemId)
    {
        NOT_BUILT;
    }

    void GameClient::SendBuyCurrency(const Common::CurrencyAmmout& buy)
    {
        NOT_BUILT;
    }

    // The amount added comes before the cost, and both are plain ints, so the compiler does not
    // tell them apart. The currency of the cost follows as its own argument.
    void GameClient::SendBuyPlayerFeature(Common::EShopItem feature, int addValue, int cost,
                                          Common::ECurrency currencyType)
    {
        NOT_BUILT;
    }

    // The element comes first and the feature second, the other way round from
    // SendBuyPlayerFeature, whose first argument is the feature.
    void GameClient::SendBuyPlayerFeatureSpeedUp(const std::string& selectedElement, Common::EShopItem feature)
    {
        NOT_BUILT;
    }

    void GameClient::SendBuyHero(Common::EMob hero)
    {
        NOT_BUILT;
    }

    void GameClient::SendMarketBuy(const Common::MarketItem& item)
    {
        NOT_BUILT;
    }

    void GameClient::WearEquipment(const std::string& eqId, Common::EEquipmentPlace place)
    {
        NOT_BUILT;
    }

    void GameClient::SendUnWearEquipment(const std::string& eqId, Common::EEquipmentPlace place)
    {
        NOT_BUILT;
    }

    void GameClient::SendInsertModule(const std::string& moduleId, Common::EModulePlace place)
    {
        NOT_BUILT;
    }

    void GameClient::SendRemoveModule(const std::string& moduleId)
    {
        NOT_BUILT;
    }

    void GameClient::SendEnchanceEquipment(const std::string& eqId, int value, const std::string& elementId, bool isKey)
    {
        NOT_BUILT;
    }

    void GameClient::SendUnlockEquipmentFeature(const Common::BaseEquipment& e,
                                                const Common::IEquipmentFeature& feature)
    {
        NOT_BUILT;
    }

    void GameClient::SendDestroyEquipment(const Common::BaseEquipment& eq)
    {
        NOT_BUILT;
    }

    void GameClient::SendSetEquipmentState(const Common::BaseEquipment& item)
    {
        NOT_BUILT;
    }

    void GameClient::SendEquipmentToSocial(const Common::BaseEquipment& item)
    {
        NOT_BUILT;
    }

    void GameClient::SendObjedinitj(const std::vector<Ref<Common::BaseEquipment>>& items)
    {
        NOT_BUILT;
    }

    void GameClient::SendAddNewEquipment(const std::string& eq)
    {
        NOT_BUILT;
    }

    void GameClient::SendEquipAbilityWeapon(Common::EBuff e, const std::string& type, Common::EEquipmentPlace place)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetAllArmorParts()
    {
        NOT_BUILT;
    }

    void GameClient::SendArtToLoot(int index)
    {
        NOT_BUILT;
    }

    void GameClient::SendArtBonusRemove(int index)
    {
        NOT_BUILT;
    }

    void GameClient::SendArtBonusChange(int index)
    {
        NOT_BUILT;
    }

    void GameClient::SendArtBonusCombine(int index)
    {
        NOT_BUILT;
    }

    void GameClient::SendArtBonusActivate(Common::EBonus bonus)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetAuction()
    {
        NOT_BUILT;
    }

    // The price stands before the value, and both are ints, so exchanging them goes unnoticed by
    // the compiler.
    void GameClient::SendPublishLot(const Common::BaseEquipment& item, int price, int value)
    {
        NOT_BUILT;
    }

    void GameClient::SendUnpublishLot(const Common::Lot& item)
    {
        NOT_BUILT;
    }

    void GameClient::SendBuyLot(const Common::Lot& lot)
    {
        NOT_BUILT;
    }

    void GameClient::SendVidachaLots(const std::vector<std::string>& filters, Common::EEquipmentType type,
                                     bool filtRazdel)
    {
        NOT_BUILT;
    }

    void GameClient::SendEndVidacha(const std::vector<Ref<Common::Lot>>& lotList)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetElementsOrder()
    {
        NOT_BUILT;
    }

    void GameClient::SendGetElementsPriceList()
    {
        NOT_BUILT;
    }

    void GameClient::SendGetElementsPack(const std::vector<Common::ElementPack>& elementPack)
    {
        NOT_BUILT;
    }

    void GameClient::SendSellElement(const std::string& selectedElement, int value, bool isFromUnmake)
    {
        NOT_BUILT;
    }

    void GameClient::SendBuyElement(const std::string& selectedElement, int value)
    {
        NOT_BUILT;
    }

    void GameClient::SendRemoveElement(const std::string& selectedElement, int value)
    {
        NOT_BUILT;
    }

    // The caller supplies the operation code, unlike in the named element requests above. The EMob
    // overload further down has the same name but no isFromUnmake, so the first argument and the
    // number of arguments decide between them.
    void GameClient::SendOperation(const std::string& selectedElement, int value, bool isFromUnmake,
                                   Common::OperationCode operation)
    {
        NOT_BUILT;
    }

    void GameClient::SendCreateArmor(const Common::BaseCustomReciept& reciept)
    {
        NOT_BUILT;
    }

    void GameClient::SendSaveReciept(const Ref<Common::BaseReciept>& reciept)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetReciept(const std::string& recieptId)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetReceptStage(const std::string& recieptId, int stage)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetReciepts(int page, Common::ReceptTypes type, Common::RecieptStatus status)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetAllQuest()
    {
        NOT_BUILT;
    }

    void GameClient::SendStartReciept(const Common::BaseReciept& reciept)
    {
        NOT_BUILT;
    }

    // The damage stands before the stage and both are ints; a call such as (reciept, 40, 2, type)
    // means damage 40 at stage 2.
    void GameClient::SendEndReciept(const Common::BaseReciept& reciept, int receivedDamage, int stage,
                                    Common::EndRecieptTypeE recType)
    {
        NOT_BUILT;
    }

    void GameClient::SendQuestReceptCompleted(const std::string& receptName)
    {
        NOT_BUILT;
    }

    void GameClient::SendNextQuestReciepts(const std::string& currentQuest)
    {
        NOT_BUILT;
    }

    void GameClient::SendDeleteRecept(const std::string& id)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetCraftQuestTop()
    {
        NOT_BUILT;
    }

    void GameClient::SendGetCraftTimerHealth()
    {
        NOT_BUILT;
    }

    void GameClient::SendSetCraftExperience(int experienceValue)
    {
        NOT_BUILT;
    }

    void GameClient::SendEndMelting(const Common::BaseArmor& armor)
    {
        NOT_BUILT;
    }

    void GameClient::SendBuyForCraftMelt(int value, Common::ECurrency type)
    {
        NOT_BUILT;
    }

    void GameClient::SendCraftWeapon(const Common::CraftWeapon& crWeap)
    {
        NOT_BUILT;
    }

    void GameClient::SendCraftBuyHero(const Common::BaseCraftHero& hero)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetShieldProgress()
    {
        NOT_BUILT;
    }

    void GameClient::SendGetShieldPrize(Common::SideE side)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetTerra(Common::ELocation type, const std::string& id, Common::ETask task,
                                  const std::string& inviter)
    {
        NOT_BUILT;
    }

    void GameClient::SendSaveTerra(const Common::BaseTerra& map)
    {
        NOT_BUILT;
    }

    void GameClient::SendTerraChange(const Common::TerraChangeCommand& change)
    {
        NOT_BUILT;
    }

    void GameClient::SendTerraComand(Common::ETerraCommand command, const Common::MapPos& position,
                                     const std::string& player)
    {
        NOT_BUILT;
    }

    void GameClient::SendCaptureTerra(const std::string& newOwner, const Common::MapPos& pos)
    {
        NOT_BUILT;
    }

    void GameClient::SendTerraExplore(const Common::TerrainDataDescription& data)
    {
        NOT_BUILT;
    }

    void GameClient::SendUseSilver(const Common::TerrainDataDescription& data)
    {
        NOT_BUILT;
    }

    void GameClient::SendTerraRewardsAdd(const Common::TerraRewards& reward)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetTemplate(const std::string& id, const Common::MapPos& pos)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetChapterTemplate(const std::string& id, const Common::MapPos& pos)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetTemplates(const std::string& terraId)
    {
        NOT_BUILT;
    }

    // The trailing underscore is needed because template is a C++ keyword and cannot name a
    // parameter.
    void GameClient::SendBuildings(const Common::BuildingTemplate& template_)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetReport()
    {
        NOT_BUILT;
    }

    void GameClient::SendTerraMusor(const Platform::Vector3& position)
    {
        NOT_BUILT;
    }

    void GameClient::SendAddTrigger(const Common::TerraTrigger& trigger)
    {
        NOT_BUILT;
    }

    void GameClient::SendTakeTrigger(const Common::TerraTrigger& trigger, Common::ECollection collection)
    {
        NOT_BUILT;
    }

    // Takes one ready command, where the overload above takes the trigger and the collection
    // separately. The number of arguments alone decides which of the two is called.
    void GameClient::SendTakeTrigger(const Common::TakeTriggerCommand& command)
    {
        NOT_BUILT;
    }

    void GameClient::SendDestroy(const Common::DestroyRequest& dest)
    {
        NOT_BUILT;
    }

    void GameClient::SendOpenBox(const std::string& pos)
    {
        NOT_BUILT;
    }

    void GameClient::SendBoxBoss(Common::EMob boss)
    {
        NOT_BUILT;
    }

    // The attack is taken by a non-const reference, so the signature allows the call to change the
    // caller's object, and a temporary cannot be passed. SendReverseFinish takes it const and
    // gives the opposite promise.
    void GameClient::SendReverseAttack(Common::ReverseAttack& a, Common::EReverseAttackState state)
    {
        NOT_BUILT;
    }

    void GameClient::SendReverseFinish(const Common::ReverseAttack& attack)
    {
        NOT_BUILT;
    }

    void GameClient::SendJumpToTerra(Common::EJumpToTerra type, const std::string& playerId)
    {
        NOT_BUILT;
    }

    void GameClient::SendBuildingComand(const Ref<Common::Building>& b, Common::EBuildingComand comand)
    {
        NOT_BUILT;
    }

    void GameClient::SendSetMainCapsule(const Ref<Common::Building>& b)
    {
        NOT_BUILT;
    }

    void GameClient::SendWalls(const std::vector<Ref<Common::Building>>& walls, Common::EBuildingsContainer type)
    {
        NOT_BUILT;
    }

    void GameClient::SendProgressSlot(Common::EResearchBlock type)
    {
        NOT_BUILT;
    }

    void GameClient::SendSpeedUpSlot(const Common::PlayerSlot& slot)
    {
        NOT_BUILT;
    }

    void GameClient::SendUnlock(const Common::AnyItem& item)
    {
        NOT_BUILT;
    }

    void GameClient::SendPetrol(Common::ECollection need)
    {
        NOT_BUILT;
    }

    void GameClient::SendAddCitizens(int count)
    {
        NOT_BUILT;
    }

    void GameClient::SendChangeCitizensTotal(int count)
    {
        NOT_BUILT;
    }

    void GameClient::SendAddLoyalists(int count)
    {
        NOT_BUILT;
    }

    void GameClient::SendSelectAlly(Common::EMob ally, int slot)
    {
        NOT_BUILT;
    }

    void GameClient::SendBuyAlly(const Ref<Common::PlayerAlly>& selectedAlly, int value)
    {
        NOT_BUILT;
    }

    void GameClient::SendChangeAllyCount(Common::EMob selectedAlly, int value)
    {
        NOT_BUILT;
    }

    void GameClient::SendAddAlly(Common::EMob selectedAlly, int value)
    {
        NOT_BUILT;
    }

    void GameClient::SendAllyKilled(Common::EMob allyId, int count)
    {
        NOT_BUILT;
    }

    // This overload is chosen by an EMob as the first argument; the one for elements starts with a
    // string and has an extra flag before the operation code.
    void GameClient::SendOperation(Common::EMob id, int value, Common::OperationCode operation)
    {
        NOT_BUILT;
    }

    void GameClient::SendSetAllyExperience(const Ref<Common::PlayerAlly>& ally, int experienceValue)
    {
        NOT_BUILT;
    }

    void GameClient::SendAddTerraForce()
    {
        NOT_BUILT;
    }

    void GameClient::SendOrderDrons(Common::ECurrency id, int value)
    {
        NOT_BUILT;
    }

    // The id, count and form are three ints in a row, so their order is the caller's to keep. In
    // SendSelectNextForm the form directly follows the id, because there is no count.
    void GameClient::SendOrderMelt(Common::EMeltType type, int id, int count, int form)
    {
        NOT_BUILT;
    }

    void GameClient::SendSelectNextForm(Common::EMeltType type, int id, int form)
    {
        NOT_BUILT;
    }

    void GameClient::SendOrderCollection(const Common::PlayerCollection& collection)
    {
        NOT_BUILT;
    }

    void GameClient::SendChangeCollection(const Common::PlayerCollection& collection)
    {
        NOT_BUILT;
    }

    void GameClient::SendUseAbi(const Common::UseAbiCommand& useAbi)
    {
        NOT_BUILT;
    }

    // Takes a characteristic and a count in place of a UseAbiCommand; the two arguments keep it
    // apart from the overload above.
    void GameClient::SendUseAbi(Common::ECharacteristic targetLine, int count)
    {
        NOT_BUILT;
    }

    // The killed person is a reference and so must exist. The killer is a pointer, which lets a
    // caller pass null for a death that has no killer, so it has to be checked before use.
    void GameClient::SendPersonKill(const Person& killed, const Person* killer)
    {
        NOT_BUILT;
    }

    void GameClient::SendAddWins(int count)
    {
        NOT_BUILT;
    }

    void GameClient::SendSkill(Common::EBattleSkill skill)
    {
        NOT_BUILT;
    }

    void GameClient::SendAddItem(const Common::AnyItem& item)
    {
        NOT_BUILT;
    }

    void GameClient::SendBossCommand(const Ref<Common::TerraBoss>& boss, Common::EBossComand comand)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetQuest(Common::EMob id)
    {
        NOT_BUILT;
    }

    void GameClient::RequestVictoryPrizes(const Common::BattleResult& result)
    {
        NOT_BUILT;
    }

    // Takes a lootbox with a receiver and a message instead of a BattleResult. The receiver and
    // the message are both strings, the receiver first.
    void GameClient::RequestVictoryPrizes(const Ref<Common::Lootbox>& result, const std::string& to,
                                          const std::string& message)
    {
        NOT_BUILT;
    }

    void GameClient::SendSelectVictoryPrizes(const std::vector<int>& ids, int prizeGold)
    {
        NOT_BUILT;
    }

    void GameClient::SendRespawn(Common::ERespawn id)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetTaskList()
    {
        NOT_BUILT;
    }

    void GameClient::SendAddTask(Common::ETask taskType, Common::ETaskStatus status, Common::EMob giver,
                                 const std::string& parameters)
    {
        NOT_BUILT;
    }

    void GameClient::SendTaskComplete(Common::ETask taskType, Common::ETaskStatus status)
    {
        NOT_BUILT;
    }

    void GameClient::SendDaylikComand(const Ref<Common::Daylik>& d, Common::EDaylikAction comand)
    {
        NOT_BUILT;
    }

    void GameClient::SendDaylikAddCount(Common::ETask id, int add)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetDaylikBonus(const Common::Daylik& daylik, const Common::PlayerBonus& m)
    {
        NOT_BUILT;
    }

    void GameClient::SendDaylikSpeedup(Common::EMob id)
    {
        NOT_BUILT;
    }

    void GameClient::SendTakeGoal(const Common::Goal& goal)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetDayBonus(Common::EBonus bonus)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetAchivements(int page)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetProgressTree(int index)
    {
        NOT_BUILT;
    }

    void GameClient::SendProgressTreeSelect(Common::ETerraTrigger res)
    {
        NOT_BUILT;
    }

    // The optional keeps "no answer" apart from answer 0. Test it with has_value rather than by
    // comparing the number with 0, or a real answer 0 would be taken for none.
    void GameClient::SendDialogAnswer(const std::string& dialog, bool immidiateShow, Common::EMob npc,
                                      std::optional<int> answer)
    {
        NOT_BUILT;
    }

    void GameClient::SendDialogLink(const std::string& link)
    {
        NOT_BUILT;
    }

    void GameClient::SendDialogEffect(const std::string& effect)
    {
        NOT_BUILT;
    }

    void GameClient::SendTutorialCommand(Common::ETutorialCommand type)
    {
        NOT_BUILT;
    }

    void GameClient::SendTutorialStep(Common::ETutorialStep step)
    {
        NOT_BUILT;
    }

    // The step's type picks the overload: an ETutorialStep and an ETutorialExpress of equal
    // numeric value are different calls. Casting one enum to the other would silently change which
    // method runs.
    void GameClient::SendTutorialStep(Common::ETutorialExpress step)
    {
        NOT_BUILT;
    }

    void GameClient::SendTutorialStep(const Common::TutorialOptoins& step)
    {
        NOT_BUILT;
    }

    void GameClient::SendBuyBonus(Common::EBonus bonus, bool byCollection)
    {
        NOT_BUILT;
    }

    void GameClient::SendUseBonus(Common::EBonus bonus, int dopId)
    {
        NOT_BUILT;
    }

    void GameClient::SendRewards(Common::EBonus pyramidReward)
    {
        NOT_BUILT;
    }

    void GameClient::SendUsePyramid(Common::EBonus id)
    {
        NOT_BUILT;
    }

    void GameClient::SendUnlockProgress(const Common::AnyItem& prize)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetLootboxes()
    {
        NOT_BUILT;
    }

    void GameClient::SendOpenLootbox(const std::string& id)
    {
        NOT_BUILT;
    }

    void GameClient::SendRaspoznatj(const Common::VictoryPrize& prize)
    {
        NOT_BUILT;
    }

    void GameClient::SendLootToGold(const std::vector<std::string>& loots)
    {
        NOT_BUILT;
    }

    void GameClient::SendLootget()
    {
        NOT_BUILT;
    }

    void GameClient::SendGetUserList(const Common::UserListQuery& query)
    {
        NOT_BUILT;
    }

    // The count comes before the skip, and both are ints: (order, location, 20, 40) asks for 20
    // entries after passing over 40.
    void GameClient::SendGetRating(Common::ERatingOrder order, Common::ELocation location, int count, int skip)
    {
        NOT_BUILT;
    }

    void GameClient::SendChatMessage(const Common::ChatMessage& chatMessage)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetChatMessages(const std::string& targetUserId)
    {
        NOT_BUILT;
    }

    void GameClient::SendFriendCommand(const Common::FriendCommand& command)
    {
        NOT_BUILT;
    }

    void GameClient::SendGift(const std::string& id)
    {
        NOT_BUILT;
    }

    // The pack is what separates this overload from the one above; with the id alone the other is
    // called.
    void GameClient::SendGift(const std::string& id, Common::ESocialPacks m)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetSocialMap()
    {
        NOT_BUILT;
    }

    void GameClient::SendSocialGift(const std::string& id, const Common::SocialPacks& m,
                                    Common::ESocialMapGiftCommand c)
    {
        NOT_BUILT;
    }

    // Both persons have the same type, so the compiler accepts them in either order; where the
    // command treats them differently, the caller has to keep m1 and m2 apart.
    void GameClient::SendSocialMapExchange(const Ref<Common::SocialPerson>& m1, const Ref<Common::SocialPerson>& m2,
                                           Common::ESocialCommand command)
    {
        NOT_BUILT;
    }

    // The two ids are strings with other arguments between them: id opens the list and idB comes
    // after the biom. Exchanging them compiles, so check both places when changing a call.
    void GameClient::SendResourceExchange(const std::string& id, const Ref<Common::SocialExchange>& m,
                                          Common::ESocialExchangeCommand command, Common::EBiom biom,
                                          const std::string& idB, const Ref<Common::AnyItem>& gold)
    {
        NOT_BUILT;
    }

    // Here idB follows the items, not a biom as in SendResourceExchange, so the arguments of one
    // call cannot be carried over to the other by position.
    void GameClient::SendReward(const std::string& id, const std::vector<Common::AnyItem>& m, const std::string& idB,
                                bool cleanOrIgnore)
    {
        NOT_BUILT;
    }

    void GameClient::SendBiomResearchExchange(const Ref<Common::AnyItem>& m, const Ref<Common::SocialMapBiomData>& mb)
    {
        NOT_BUILT;
    }

    // The damage and the building are neighbouring ints, the damage first, so the compiler does
    // not catch an exchange of the two.
    void GameClient::SendSocialMapBuiladingExchange(const Ref<Common::SocialMapBuilding>& mb,
                                                    Common::ESocialMapsBuildingCommand command, int demage,
                                                    int building, const Ref<Common::AnyItem>& item)
    {
        NOT_BUILT;
    }

    void GameClient::SendSocialMapTask(const Ref<Common::SocialMapTask>& mt, const std::string& id,
                                       Common::ESocialTaskCommand command)
    {
        NOT_BUILT;
    }

    void GameClient::SendSocialTitan(Common::ETitanCommand command, int index)
    {
        NOT_BUILT;
    }

    void GameClient::SendBrigadaEdit(const Common::SocialMapBrigada& brigada)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetInvites(Common::ELocation id)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetLocationWars(Common::ELocation locationId)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetLocationPlayers(Common::ELocation locationId)
    {
        NOT_BUILT;
    }

    void GameClient::SendGetOperations()
    {
        NOT_BUILT;
    }

    // The ints pos and next follow the command, in that order. SendOperationCommandToPlayer puts
    // the player id between the command and pos, and has no next.
    void GameClient::SendOperationCommand(const Common::PlayerOperation& operation, Common::EOperationCommand command,
                                          int pos, int next)
    {
        NOT_BUILT;
    }

    void GameClient::SendOperationStart(const Common::PlayerOperation& operation,
                                        const Ref<Common::OperationParty>& party, int pos)
    {
        NOT_BUILT;
    }

    void GameClient::SendOperationCommandToPlayer(const Common::PlayerOperation& operation,
                                                  Common::EOperationCommand command, const std::string& playerId,
                                                  int pos)
    {
        NOT_BUILT;
    }

    void GameClient::SendAddBonus(Common::EServerCommand type)
    {
        NOT_BUILT;
    }

    void GameClient::SendServerCommand(Common::EServerCommand command)
    {
        NOT_BUILT;
    }

    void GameClient::SendChatInfo()
    {
        NOT_BUILT;
    }

    void GameClient::SendBoxSilver(bool boss)
    {
        NOT_BUILT;
    }

    void GameClient::DebugReturn(Network::EDebugLevel level, const std::string& message)
    {
        NOT_BUILT;
    }

    // Replies and events arrive as the same type, Network::Message, so the type alone does not
    // tell them apart. Which callback is called, this one or OnEvent, carries that difference and
    // should be kept when both pass a message on to common code.
    void GameClient::OnOperationResponse(const Network::Message& reply)
    {
        NOT_BUILT;
    }

    void GameClient::OnStatusChanged(Network::EStatusCode status)
    {
        NOT_BUILT;
    }

    void GameClient::OnEvent(const Network::Message& event)
    {
        NOT_BUILT;
    }
}
