#include "common/player/Player.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    Player::Player()
    {
        NOT_BUILT;
    }

    Player::Player(const std::string& login, const std::string& password)
    {
        NOT_BUILT;
    }

    Player::Player(const std::string& login, const std::string& password, const std::string& firstname,
                   const std::string& lastname, const std::string& email)
    {
        NOT_BUILT;
    }

    void Player::FirstInit(const std::string& login, const std::string& password)
    {
        NOT_BUILT;
    }

    Ref<Character> Player::GetCurrentCharacter()
    {
        NOT_BUILT_VALUE;
    }

    Ref<Character> Player::GetLeveledCharacter() const
    {
        NOT_BUILT_VALUE;
    }

    Ref<Character> Player::GetZvaniedCharacter() const
    {
        NOT_BUILT_VALUE;
    }

    PlaCha Player::WithCurrentCharacter()
    {
        NOT_BUILT_VALUE;
    }

    PlaCha Player::WithLeveledCharacter()
    {
        NOT_BUILT_VALUE;
    }

    PlaCha Player::WithZvaniedCharacter()
    {
        NOT_BUILT_VALUE;
    }

    Ref<Character> Player::GetCharacterByName(const std::string& name) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<Character> Player::GetOperationHero(const OperationPartyMember& m) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<Character> Player::GetOperationHero(EMob type) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<Character> Player::ChangeSelectedCharacterTo(const std::string& name)
    {
        NOT_BUILT_VALUE;
    }

    void Player::SetNickToLeveledHeroName()
    {
        NOT_BUILT;
    }

    void Player::RemoveCharacter(const Ref<Character>& c)
    {
        NOT_BUILT;
    }

    void Player::SetMaxCP(int cp)
    {
        NOT_BUILT;
    }

    int Player::GetAllFlags() const
    {
        NOT_BUILT_VALUE;
    }

    EZvanie Player::GetZvanie()
    {
        NOT_BUILT_VALUE;
    }

    EZvanie Player::GetZvanie(const OperationParty* party)
    {
        NOT_BUILT_VALUE;
    }

    void Player::SetCapsule(EBuilding id)
    {
        NOT_BUILT;
    }

    PlayerActiveBonus& Player::UseNeuyaz()
    {
        NOT_BUILT;
        static PlayerActiveBonus none{};
        return none;
    }

    void Player::OnNewTerra()
    {
        NOT_BUILT;
    }

    void Player::AddMoney(ECurrency currency, int add, ECurrencySource source)
    {
        NOT_BUILT;
    }

    bool Player::TryBuy(int cost, bool toResults)
    {
        NOT_BUILT_VALUE;
    }

    bool Player::TryBuy(ECurrency currency, int cost, bool toResults)
    {
        NOT_BUILT_VALUE;
    }

    bool Player::TryBuy(const CurrencyAmmout& cost, bool toResults)
    {
        NOT_BUILT_VALUE;
    }

    EBuyResult Player::IsCanBuyFeature(EShopItem type) const
    {
        NOT_BUILT_VALUE;
    }

    EBuyResult Player::TryBuyFeature(EShopItem type)
    {
        NOT_BUILT_VALUE;
    }

    void Player::InitAchivement()
    {
        NOT_BUILT;
    }

    std::string Player::ToDebugChars() const
    {
        NOT_BUILT_VALUE;
    }

    std::string Player::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
