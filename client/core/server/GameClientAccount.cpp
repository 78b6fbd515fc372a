/*
 * Turns client calls into single requests: a method picks one operation code, shapes its arguments
 * and hands them to Send or SendKeyed. The payload is either absent, one bare value, one object
 * run through Pack, or a set of keyed values. These methods return nothing, so a caller learns no
 * outcome from them. SendRemoveAbilityFromCharacter and SendHideName also change the character
 * held by PlayerModel before sending, and SendLevelupTake raises a game event afterwards.
 */
#include "client/core/player/PlayerModel.h"
#include "client/core/start/Parameters.h"
#include "client/toolkit/GameEvents.h"
#include "common/player/GameState.h"
#include "common/player/Times.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/heroes/Character.h"
#include "common/player/rewards/Levelup.h"
#include "common/player/shop/Market.h"
#include "common/protocol/requests/ChengeReferalCodeRequest.h"
#include "common/protocol/requests/DeviceStatistic.h"
#include "common/protocol/requests/ReferalCodeRequest.h"
#include "common/protocol/requests/RespecRequest.h"
#include "common/protocol/requests/SocialAuth.h"
#include "common/protocol/requests/UserCharacterRequest.h"
#include "common/protocol/results/ListContainers.h"
#include "platform/maths/Vector3.h"

namespace Trelvane::Client
{
    // ---- the account ----

    void GameClient::SendRegistration(const std::string& userFirstName, const std::string& userLastName,
                                      const std::string& login, const std::string& password, const std::string& email)
    {
        // No field is checked here, so a blank login or email goes out as it is.
        SendKeyed(Op::Registration, {{Key::LoginReg, login},
                                     {Key::Password, password},
                                     {Key::UserFirstName, userFirstName},
                                     {Key::UserLastName, userLastName},
                                     {Key::Email, email}});
    }

    // Uses the same two keys as SendChangeLogin. Only the operation code tells the two requests
    // apart, so mixing up the codes would turn a sign-in into a change of credentials.
    void GameClient::SendLogin(const std::string& login, const std::string& password)
    {
        SendKeyed(Op::Login, {{Key::LoginReg, login}, {Key::Password, password}});
    }

    void GameClient::SendChangeLogin(const std::string& login, const std::string& password)
    {
        SendKeyed(Op::ChangeLogin, {{Key::LoginReg, login}, {Key::Password, password}});
    }

    void GameClient::SendLogout()
    {
        Send(Op::Logout);
    }

    // Builds the SocialAuth object for callers that hold two strings, then passes it on. The
    // single SocialAuth argument selects the other overload, so the call isn't recursive.
    void GameClient::SendSocialAuth(const std::string& email, const std::string& userId)
    {
        SocialAuth user;
        user.Email = email;
        user.Id = userId;
        SendSocialAuth(user);
    }

    void GameClient::SendSocialAuth(const SocialAuth& user)
    {
        Send(Op::SocialAuth, Pack(user));
    }

    void GameClient::SendReferralCode(const std::string& code, const std::string& deviceId, bool isDeepLink)
    {
        Send(Op::ReferalCode, Pack(ReferalCodeRequest(code, deviceId, isDeepLink)));
    }

    void GameClient::ChengeReferralCode(const std::string& newCode)
    {
        Send(Op::ChengeReferalCode, Pack(ChengeReferalCodeRequest(newCode)));
    }

    void GameClient::SendTime()
    {
        Send(Op::Time, Times::Now);
    }

    void GameClient::SendPing()
    {
        Common::Ping ping;
        // SendTime reports Times::Now, but the ping is stamped with TimeFromStartup. Code that
        // works out a round trip from this value has to subtract it from the same clock.
        ping.SendTime = Times::TimeFromStartup;
        Send(Op::Ping, Pack(ping));
    }

    void GameClient::SendDeviceStatisticGet()
    {
        Send(Op::DeviceStatisticGet);
    }

    void GameClient::SendDeviceStatisticAdd(const DeviceStatistic& stat)
    {
        Send(Op::DeviceStatisticAdd, Pack(stat));
    }

    void GameClient::SendGameStatus(EScreen screen, ESubScreen subScreen)
    {
        // Screen and sub-screen travel in one object, so reporting a change of either means
        // supplying both.
        GameState state;
        state.Screen = screen;
        state.SubScreen = subScreen;
        Send(Op::GameStatus, Pack(state));
    }

    // Splits the target into three keyed numbers instead of packing the vector. Key::Id holds an
    // instance id here but an enum value in SendAddAbilityToCharacter, so its meaning depends on
    // the operation code.
    void GameClient::SendMove(int instanceId, const Vector3& target)
    {
        SendKeyed(Op::Move,
                  {{Key::Id, instanceId}, {Key::PosX, target.X}, {Key::PosY, target.Y}, {Key::PosZ, target.Z}});
    }

    void GameClient::SendOpros(int ball)
    {
        Send(Op::Opros, ball);
    }

    // ---- heroes and the profile ----

    void GameClient::SendGetProfile()
    {
        Send(Op::GetProfile);
    }

    void GameClient::SendGetInventory()
    {
        Send(Op::GetInventory);
    }

    // Enums are reduced to numbers with Int. Values are tied to keys, not to places in the list,
    // which is why bonus can stand before characterClass although the parameters come the other
    // way round. The tutorial step travels under the general Status key.
    void GameClient::SendCreateCharacter(const std::string& characterName, EHeroRace race, EMob hero,
                                         EHeroClass characterClass, EStartHeroBonus bonus, ETutorialStep tutorial)
    {
        SendKeyed(Op::CreateCharacter, {{Key::Name, characterName},
                                        {Key::Race, Int(race)},
                                        {Key::Hero, Int(hero)},
                                        {Key::StartBonus, Int(bonus)},
                                        {Key::CharacterClass, Int(characterClass)},
                                        {Key::Status, Int(tutorial)}});
    }

    // The character is identified by name alone, with no id beside it, just as in
    // SendSelectCharacter.
    void GameClient::SendRemoveCharacter(const std::string& characterName)
    {
        SendKeyed(Op::RemoveCharacter, {{Key::Name, characterName}});
    }

    void GameClient::SendSelectCharacter(const std::string& characterName)
    {
        SendKeyed(Op::SelectCharacter, {{Key::Name, characterName}});
    }

    void GameClient::SendRespec(const Character& newCharacter, int gold)
    {
        Send(Op::Respec, Pack(RespecRequest(newCharacter, gold)));
    }

    void GameClient::SendAddClassToCharacter(EHeroClass classType)
    {
        SendKeyed(Op::AddClass, {{Key::ClassType, ToNumber(classType)}});
    }

    void GameClient::SendRemoveClassFromCharacter(EHeroClass classType)
    {
        SendKeyed(Op::RemoveClass, {{Key::ClassType, ToNumber(classType)}});
    }

    // Leaves the local ability list alone, unlike SendRemoveAbilityFromCharacter; just the request
    // goes out.
    void GameClient::SendAddAbilityToCharacter(EAbility abi, int position)
    {
        SendKeyed(Op::AddAbility, {{Key::Id, Int(abi)}, {Key::Position, position}});
    }

    void GameClient::SendRemoveAbilityFromCharacter(EAbility abi)
    {
        PlayerModel::I->Character->Abilities.RemoveAbility(abi);
        SendKeyed(Op::RemoveAbility, {{Key::Id, Int(abi)}});
    }

    void GameClient::SendSetExperience(int experienceValue)
    {
        SendKeyed(Op::SetExperience, {{Key::Experience, experienceValue}});
    }

    void GameClient::DecreaseRandomAvaliableCharacteristicProgress()
    {
        Send(Op::DecreaseRandomAvaliableCharacteristicProgress);
    }

    // Sends the chosen parameters first and then gives listeners the same list. The event
    // therefore means that the choice was submitted, not that it was accepted. An empty list is
    // sent and announced too.
    void GameClient::SendLevelupTake(const std::vector<EParamType>& add)
    {
        Send(Op::LevelupTake, Pack(LevelupTake{add}));
        GameEvents::OnHeroLevelupTake(add);
    }

    void GameClient::SendMaxCP(int cp)
    {
        Send(Op::MaxCP, cp);
    }

    void GameClient::SendUpdateFirstBonuses(const std::vector<EStartMapBonus>& bonuses)
    {
        // The list is packed into one value and then placed under a key, so the receiver has two
        // layers to unwrap.
        SendKeyed(Op::GetSetFirstBonuses, {{Key::FirstBonuses, Pack(FirstBonusesContainer{bonuses})}});
    }

    void GameClient::SendGetUserCharacter(const std::string& playerId, const std::string& charName)
    {
        Send(Op::GetUserCharacter, Pack(UserCharacterRequest(playerId, charName)));
    }

    void GameClient::SendGetPlayerInfo(const std::string& id)
    {
        Send(Op::GetPlayerInfo, id);
    }

    void GameClient::SendHeroMessage(const std::string& text)
    {
        Send(Op::HeroMessage, text);
    }

    void GameClient::SendNickName(const std::string& text)
    {
        Send(Op::ChangeNick, text);
    }

    // Sets the flag on the local character before sending, so a character must be loaded. The flag
    // goes out as a number: true becomes 1 and false becomes 0.
    void GameClient::SendHideName(bool on)
    {
        PlayerModel::I->Character->IsHide = on;
        Send(Op::HideName, on ? 1 : 0);
    }

    // ---- purchases with the game's currencies ----

    void GameClient::SendChangeCurrency(int value, ECurrency type)
    {
        SendKeyed(Op::ChangeCurrency, {{Key::CurrencyValue, value}, {Key::CurrencyType, Int(type)}});
    }

    void GameClient::SendShop(EShopItem itemId)
    {
        SendKeyed(Op::UseShop, {{Key::Item, Int(itemId)}});
    }

    void GameClient::SendBuyCurrency(const CurrencyAmmout& buy)
    {
        Send(Op::BuyCurrency, Pack(buy));
    }

    // Quantity holds what is added and CurrencyValue what it costs: addValue 5 with cost 100 gives
    // Quantity 5 and CurrencyValue 100. In SendChangeCurrency, CurrencyValue is the currency
    // amount itself.
    void GameClient::SendBuyPlayerFeature(EShopItem feature, int addValue, int cost, ECurrency currencyType)
    {
        SendKeyed(Op::PlayerFeature, {{Key::PlayerFeature, Int(feature)},
                                      {Key::Quantity, addValue},
                                      {Key::CurrencyValue, cost},
                                      {Key::CurrencyType, Int(currencyType)}});
    }

    // In force: SendSpeedUpSlot, which names the slot.
    void GameClient::SendBuyPlayerFeatureSpeedUp(const std::string& selectedElement, EShopItem feature)
    {
        // Carries neither quantity nor cost, unlike SendBuyPlayerFeature, although both put the
        // feature under the same key.
        SendKeyed(Op::BuySpeedUp, {{Key::ElementId, selectedElement}, {Key::PlayerFeature, Int(feature)}});
    }

    void GameClient::SendBuyHero(EMob hero)
    {
        Send(Op::BuyHero, Int(hero));
    }

    // Sends just the item's Index, without price or contents, so the index must mean the same item
    // on the receiving side.
    void GameClient::SendMarketBuy(const MarketItem& item)
    {
        Send(Op::MarketBuy, item.Index);
    }
}
