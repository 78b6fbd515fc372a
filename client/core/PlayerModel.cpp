/*
 * Gives the client one place from which to read the state of the player: id, location, league,
 * quest profile, counters and buildings. These readers follow links to objects of the common code
 * and hand back references, not copies. Id and Location go through I, whereas the others use the
 * object they are called on. The constructor makes the TerraPlayer and the first request makes the
 * buildings, but Player, Terra and Character must be set before the readers that follow them are
 * called.
 */
#include "client/core/PlayerModel.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/battle/HeroHealth.h"
#include "client/battle/PlayerOriginal.h"
#include "common/player/Character.h"
#include "common/player/LeagueData.h"
#include "common/player/Player.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/PlayerBuildings.h"
#include "common/terra/TerraPlayer.h"

namespace Trelvane::Client
{
    RECORDS(PlayerModel)

    PlayerModel::PlayerModel() : TerraPlayer(MakeRef<Common::TerraPlayer>()) {}

    // Defaulted here and not inside the class, so the members are destroyed at a place where the
    // types included above are complete.
    PlayerModel::~PlayerModel() = default;

    void PlayerModel::OnWake()
    {
        NOT_BUILT;
    }

    void PlayerModel::Init()
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfOnPlayerProfile(const Ref<Common::Player>& profile)
    {
        NOT_BUILT;
    }

    void PlayerModel::UpdateCharacter(const Ref<Common::Character>& newCharacter, bool showCharacteristicChange)
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfOnUpdateCharacterList(const Common::CharactersListContainer& charsList)
    {
        NOT_BUILT;
    }

    void PlayerModel::UpdateQuestProfile(const Ref<Common::QuestProfile>& profile)
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfOnPlayerFeatures(const Common::PlayerFeatures& features)
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfOnUpdateEquipment(const Ref<Common::CharacterEquipment>& equipment)
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfOnUpdateInventory(const Ref<Common::PlayerInventory>& inventory)
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfOnUpdateInventory(const Common::InventoryParams& params)
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfOnUpdateItem(const Common::InventoryItemCommand& command)
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfOnUpdateItem(const Ref<Common::BaseElement>& element)
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfOnUpdateRules(const std::vector<Ref<Common::IEntity>>& rules)
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfUpdateElementPricesEvent(const Common::ElementsPricesContainer& data)
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfOnUpdateAuction(const Common::LotsListContainer& lots)
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfOnUpdateCraftExperience(int exp, int lvl)
    {
        NOT_BUILT;
    }

    void PlayerModel::UpdateMainPlayerBuffs(const Common::PlayerActiveBonus& bonus)
    {
        NOT_BUILT;
    }

    void PlayerModel::InitTerraPlayer(const Ref<Common::BaseTerra>& terra)
    {
        NOT_BUILT;
    }

    void PlayerModel::OnStartCraft(const Ref<Common::BaseReciept>& recipe)
    {
        NOT_BUILT;
    }

    void PlayerModel::OnGetNextQuest(const Ref<Common::BaseReciept>& recipe)
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfRegistretedSuccess()
    {
        NOT_BUILT;
    }

    void PlayerModel::SelfRegistretedFailed(Common::EErrorCode)
    {
        NOT_BUILT;
    }

    bool PlayerModel::SelectCharacter(Ref<Common::Character> character)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::SelectLastCharacter()
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::OnSelectCharacter(const std::string& name)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::IsTutorial()
    {
        NOT_BUILT_VALUE;
    }

    void PlayerModel::TrySetTutorialStep(Common::ETutorialStep step)
    {
        NOT_BUILT;
    }

    void PlayerModel::SetTutorialStep(Common::ETutorialStep step)
    {
        NOT_BUILT;
    }

    void PlayerModel::SetTutorialStepLocal(Common::ETutorialStep step)
    {
        NOT_BUILT;
    }

    void PlayerModel::SetTutorialDialog(const std::string& dialog, Common::EMob questPerson)
    {
        NOT_BUILT;
    }

    void PlayerModel::SetTutorialDialog(const std::string& dialog, Ref<Common::QuestPerson> questPerson)
    {
        NOT_BUILT;
    }

    const std::string& PlayerModel::Id()
    {
        return I->Player->_id;
    }

    int PlayerModel::TerraForce()
    {
        NOT_BUILT_VALUE;
    }

    const Common::Location& PlayerModel::Location()
    {
        return I->Terra->GetLocation();
    }

    int PlayerModel::League() const
    {
        NOT_BUILT_VALUE;
    }

    // Character is dereferenced for the lookup, so one must be set before the call. Nothing is
    // stored in the model: each call asks LeagueData anew and so follows a change of Character.
    const Common::League& PlayerModel::GetLeague() const
    {
        return Common::LeagueData::GetLeague(*Character);
    }

    // Needs a Character. What comes back is a reference to the link that the character itself
    // holds: if another profile is put there, the caller sees the new one through it. Copy the Ref
    // to hold on to the present profile, or to keep it when the character may go away.
    const Ref<Common::QuestProfile>& PlayerModel::QuestProfile() const
    {
        return Character->QuestProfile;
    }

    // The method is const, yet the counters can be changed through the result: const covers the
    // link to the TerraPlayer, not the object behind it. Changes therefore land in the player's
    // own counters. The constructor has already made a TerraPlayer, so this reader does not depend
    // on Player, Terra or Character.
    Common::PlayerCounters& PlayerModel::Counters() const
    {
        return TerraPlayer->Counters;
    }

    // Made on the first request and then kept, so repeated calls give the same object as long as
    // buildings_ is not replaced, and a caller gets an empty Ref at no time. That first request
    // writes buildings_, which is why this method, unlike the readers above, is not const. Read
    // the buildings through here and not from the field, which is still empty before the first
    // call.
    const Ref<Common::PlayerBuildings>& PlayerModel::GetBuildings()
    {
        if (!buildings_)
            buildings_ = MakeRef<Common::PlayerBuildings>();
        return buildings_;
    }

    std::vector<Ref<Common::Building>> PlayerModel::GetBuildings(Common::EBuilding id)
    {
        NOT_BUILT_VALUE;
    }

    Ref<Common::Building> PlayerModel::Landing()
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerModel::HealthPath() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerModel::GetMoney(Common::ECurrency currency) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerModel::GetFreeSlotsCount(Common::ESlot type) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerModel::GetDronsToFullLimit() const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::CheckPiramidReward(Common::EBonus type) const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::IsFirstTaskCompleted() const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::IsNewNameOk(const std::string& characterName) const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::TryUseDron(Common::ECurrency dron, int needForm) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerModel::GetBattlePotentialDelta(const Ref<Common::BaseEquipment>& item)
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerModel::DebugString()
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::TryBuy(int summ, Common::ECurrency currency, const Action& onBuy, bool noPremium)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::TryBuy(const Common::CurrencyAmmout& cost, const Action& onBuy)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::TryBuySend(int summ, Common::ECurrency currency, const Action& onBuy)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::TryBuyWithoutPremiumShop(int summ, Common::ECurrency currency, const Action& onBuy)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::TryBuyWithoutPremiumShop(const Common::CurrencyAmmout& cost, const Action& onBuy)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::TryExchange(int summ, Common::ECurrency currency, int summNew, Common::ECurrency currencyNew,
                                  bool noPremium)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerModel::GotoByCurrency(Common::ECurrency currency)
    {
        NOT_BUILT_VALUE;
    }

    void PlayerModel::RequestProfile()
    {
        NOT_BUILT;
    }

    void PlayerModel::RequestAuctionLots()
    {
        NOT_BUILT;
    }

    void PlayerModel::SellItem(const Common::BaseEquipment& item, int price, int value)
    {
        NOT_BUILT;
    }

    void PlayerModel::BuyItem(const Common::Lot& lot)
    {
        NOT_BUILT;
    }

    void PlayerModel::GetItemBackFromAuction(const Common::Lot& lot)
    {
        NOT_BUILT;
    }

    void PlayerModel::UnmakeItem(const Common::BaseEquipment& item)
    {
        NOT_BUILT;
    }

    void PlayerModel::CreateCharacter(const std::string& name, Common::EMob hero, Common::EHeroClass characterClass,
                                      Common::EStartHeroBonus bonus)
    {
        NOT_BUILT;
    }

    void PlayerModel::RemoveCharacter(const std::string& name)
    {
        NOT_BUILT;
    }

    void PlayerModel::GetElementsOrder()
    {
        NOT_BUILT;
    }

    void PlayerModel::BuyElement(const Common::BaseElementType& element, int value)
    {
        NOT_BUILT;
    }

    void PlayerModel::AddAbility(int position, Common::EAbility ability)
    {
        NOT_BUILT;
    }

    void PlayerModel::RemoveAbility(Common::EAbility ability)
    {
        NOT_BUILT;
    }

    void PlayerModel::AddClass(Common::EHeroClass classType)
    {
        NOT_BUILT;
    }

    void PlayerModel::IncreaseAllyForce()
    {
        NOT_BUILT;
    }

    void PlayerModel::AddCapsulePoint()
    {
        NOT_BUILT;
    }

    void PlayerModel::SendCreateArmor(const Common::BaseCustomReciept& recipe)
    {
        NOT_BUILT;
    }

    void PlayerModel::SendTaskCompleteIfExists(Common::ETask type, Common::ETaskStatus status)
    {
        NOT_BUILT;
    }

    void PlayerModel::SaveHealth(const HeroHealth& heroHealth)
    {
        NOT_BUILT;
    }

    void PlayerModel::CreateDefaultPlayer()
    {
        NOT_BUILT;
    }

    void PlayerModel::JoinClient()
    {
        NOT_BUILT;
    }

    void PlayerModel::OpenShop(Common::ECurrency currency, int lacking, const Action& retry)
    {
        NOT_BUILT;
    }
}
