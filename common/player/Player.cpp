/*
 * Keeps a player's account, heroes, purse and bonuses together and carries out the changes that
 * touch several of them. Much of it starts from the hero in play, which is remembered in current_
 * but confirmed against Characters on each request. Payments go through AddMoney, which changes
 * the purse and then tells the listeners of CommonEvents. Purchases are checked before money is
 * taken, and a failed one is reported by the returned value and not by an exception.
 */
#include "common/player/Player.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/craft/BaseElementArmor.h"
#include "common/craft/CraftResult.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMember.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/player/CommonEvents.h"
#include "common/player/Times.h"
#include "common/player/bonuses/LastVictoryBonusResults.h"
#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/heroes/LevelingSystem.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/player/progress/PlayerFeaturesData.h"
#include "common/player/rewards/Pyramida.h"
#include "common/player/shop/PremiumShop.h"
#include "common/player/shop/StarterPack.h"
#include "common/social/SocialExchange.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/util/CLog.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Common
{
    RECORDS(Player)

    namespace
    {
        constexpr int FirstLifes = 3;
        constexpr int DaySeconds = 86'400;
        constexpr int NewTerraDrones = 5;
        constexpr int NewTerraBonuses = 2;

        // Returns the first hero that passes the test, or null when none does.
        template <class Test>
        Ref<Character> FindHero(const std::vector<Ref<Character>>& heroes, Test test)
        {
            const auto hero = std::ranges::find_if(heroes, test);
            return hero == heroes.end() ? nullptr : *hero;
        }

        // The first of those with the highest value.
        template <class Get>
        Ref<Character> FindBestHero(const std::vector<Ref<Character>>& heroes, Get get)
        {
            // max_element keeps the first of equals, so the order of Characters settles a tie. An
            // empty list gives null.
            const auto best = std::ranges::max_element(heroes, {}, get);
            return best == heroes.end() ? nullptr : *best;
        }
    }

    // Makes the parts held by Ref, so that a new player has them from the start. It gives neither
    // an id nor account data; the constructors below add those.
    Player::Player()
        : Skill(MakeRef<PlayerSkill>()),
          Locations(MakeRef<PlayerLocations>()),
          Pyramida(MakeRef<Common::Pyramida>()),
          BuildingsData(MakeRef<PlayerBonusBuildingsData>()),
          Craft(MakeRef<PlayerCraft>())
    {
    }

    // Delegates first, so the parts exist before FirstInit fills in the account.
    Player::Player(const std::string& login, const std::string& password) : Player()
    {
        NewId();
        FirstInit(login, password);
    }

    Player::Player(const std::string& login, const std::string& password, const std::string& firstname,
                   const std::string& lastname, const std::string& email)
        : Player(login, password)
    {
        Account.FirstName = firstname;
        Account.LastName = lastname;
        Account.Email = email;
    }

    // Expects a player whose parts are already made. Name, login and nickname start out equal; the
    // nickname may later follow a hero, see SetNickToLeveledHeroName.
    void Player::FirstInit(const std::string& login, const std::string& password)
    {
        Name = Account.Login = Account.NickName = login;
        Account.SetPassword(password);
        Account.RegistrationDateTime = DateTime::UtcNow();
        Account.Banned = false;
        Currencies.SetLifes(FirstLifes);
        Currencies.LastLifeAdd = Times::Now;
        // The first daily change comes a full day after registration, not at midnight.
        CurrenciesNds.NextDay = Times::After(DaySeconds);
        Unlock.Init();
        CLog::ActualInfo("FirstInit: " + Account.ReferalCode);
    }

    // ---- heroes ----

    Ref<Character> Player::GetCurrentCharacter()
    {
        // The comparison is by pointer, so a hero object that has been replaced in Characters no
        // longer counts, even under the same name, and the search goes on below.
        if (current_ && std::ranges::find(Characters, current_) != Characters.end()) // no newer copy has come since
            return current_;
        // Finds the selection by the state stored in the heroes, for when current_ has not been
        // set or is out of date.
        if (auto selected = FindHero(Characters, [](const auto& hero) { return hero->IsSelected(); }))
            return selected;
        // A player without heroes is an ordinary case and gives null, which callers must handle.
        if (Characters.empty())
            return nullptr;
        CLog::ActualInfo(fmt::format("GetCurrentCharacter: no selected character in: {0}", Characters.size()));
        if (auto free = FindHero(Characters, [](const auto& hero) { return hero->IsFree(); }))
        {
            // This query changes the hero: marking him as selected makes the next call find him in
            // the step above, so the choice stays stable.
            free->State = EHeroState::Selected;
            return free;
        }
        CLog::Error(fmt::format("GetCurrentCharacter: no free character for select in: {0}", Characters.size()));
        // With no hero selected or free, the first one is returned with his state untouched, so a
        // player who has heroes does not get null.
        return Characters.front();
    }

    // The hero with the highest level, the earlier one on a tie, or null without heroes.
    Ref<Character> Player::GetLeveledCharacter() const
    {
        return FindBestHero(Characters, [](const auto& hero) { return hero->Level; });
    }

    // Ranks the heroes by their flags and not by level, so this can be a different hero from
    // GetLeveledCharacter.
    Ref<Character> Player::GetZvaniedCharacter() const
    {
        return FindBestHero(Characters, [](const auto& hero) { return hero->Rating.Flags.Value; });
    }

    // The result points back to this player and must not outlive him. Its hero is null when the
    // player has none.
    PlaCha Player::WithCurrentCharacter()
    {
        return {this, GetCurrentCharacter()};
    }

    PlaCha Player::WithLeveledCharacter()
    {
        return {this, GetLeveledCharacter()};
    }

    PlaCha Player::WithZvaniedCharacter()
    {
        return {this, GetZvaniedCharacter()};
    }

    // An unknown name is logged along with the list of heroes and gives null.
    // ChangeSelectedCharacterTo turns that into an exception; other callers must check.
    Ref<Character> Player::GetCharacterByName(const std::string& name) const
    {
        auto hero = FindHero(Characters, [&name](const auto& c) { return c->Name == name; });
        CLOG(Assert, hero != nullptr, [&] { return "No character " + name + " in " + ToDebugChars(); });
        return hero;
    }

    // A member without a Hero is looked up under an empty name, and so normally ends in the logged
    // null result of GetCharacterByName.
    Ref<Character> Player::GetOperationHero(const OperationPartyMember& m) const
    {
        return GetCharacterByName(m.Hero ? m.Hero->HeroName : "");
    }

    // Finds by hero type and not by name; if two heroes share the type, the first in Characters is
    // taken.
    Ref<Character> Player::GetOperationHero(EMob type) const
    {
        auto hero = FindHero(Characters, [type](const auto& c) { return c->HeroType == type; });
        CLOG(Assert, hero != nullptr,
             [&] { return fmt::format("No Operation hero {0} in {1}", NameOf(type), Characters.size()); });
        return hero;
    }

    Ref<Character> Player::ChangeSelectedCharacterTo(const std::string& name)
    {
        const auto chosen = GetCharacterByName(name);
        // Checked before any state is touched, so a wrong name leaves the earlier selection in
        // force.
        if (!chosen)
            throw std::invalid_argument("Select new character failed");
        // Frees each hero marked as selected, so that one selection remains afterwards. Heroes in
        // other states keep them. If the chosen hero was already selected he is freed here and
        // selected again below.
        for (const auto& hero : Characters)
            if (hero->IsSelected())
                hero->State = EHeroState::Free;
        chosen->State = EHeroState::Selected;
        // Must be kept in step with the state, since GetCurrentCharacter trusts current_ before it
        // looks at the states.
        current_ = chosen;
        // A nickname that the player has picked himself is left alone.
        if (!Account.NickIsChange)
            SetNickToLeveledHeroName();
        return chosen;
    }

    // Takes the name of the hero with the highest level, who need not be the one just selected.
    // Without heroes the nickname stays.
    void Player::SetNickToLeveledHeroName()
    {
        if (const auto hero = GetLeveledCharacter())
            Account.NickName = hero->Name;
    }

    // Compares pointers, so a different object with the same name is not removed. Dropping
    // current_ releases the removed hero, and the next GetCurrentCharacter looks for another.
    void Player::RemoveCharacter(const Ref<Character>& c)
    {
        std::erase(Characters, c);
        if (current_ == c)
            current_.reset();
    }

    // Sets the figure for the hero in play and for the player's month. The month is set even when
    // there is no hero.
    void Player::SetMaxCP(int cp)
    {
        if (const auto hero = GetCurrentCharacter())
            hero->Rating.SetCp(cp);
        Rating.CpMonth.Set(cp);
    }

    // Starts from the player's own Goals and adds the flags of each hero: Goals of 3 and heroes
    // with 2 and 5 give 10.
    int Player::GetAllFlags() const
    {
        int flags = Rating.Goals.Value;
        for (const auto& hero : Characters)
            flags += hero->Rating.Flags.Value;
        return flags;
    }

    EZvanie Player::GetZvanie()
    {
        return GetZvanie(GetCurrentCharacter().get());
    }

    // In force: a party obeys by the rank of its owner's hero in play.
    EZvanie Player::GetZvanie(const OperationParty* party)
    {
        // Without a party the hero in play decides.
        if (!party)
            return GetZvanie();
        const auto* hero = party->Lider ? party->Lider->Hero.get() : nullptr;
        // A party whose leader names no hero gets the rank for a rating of 0, not that of the hero
        // in play.
        if (!hero || hero->HeroName.empty())
            return Rating.GetZvanie(0);
        // The name is looked up among this player's heroes, so the party has to be one that he
        // leads. A name not found passes null on.
        return GetZvanie(GetCharacterByName(hero->HeroName).get());
    }

    // ---- location and capsule ----

    const Location& Player::GetLocation() const
    {
        // The cached entry is compared with Location on each call, so changing Location needs no
        // further step. Location must have an entry in LocationTypeData, as the result is
        // dereferenced.
        if (!location_ || location_->Id != Location)
            location_ = LocationTypeData::Type(Location);
        return *location_;
    }

    const LandingCapsuleType& Player::GetCapsuleDescription() const
    {
        return CapsulesConstants::GetCapsuleDescription(CapsuleType);
    }

    void Player::SetCapsule(EBuilding id)
    {
        // Has to come first, because GetCapsuleDescription reads CapsuleType.
        CapsuleType = id;
        // The maximum is worked out afresh and not added to, so repeated calls do not pile up. A
        // capsule of 3 lives with two ExtraClone gives 5, before the extra lives of a running
        // starter pack.
        Currencies.MaxLifes = GetCapsuleDescription().Lifes + Achivements.GetCount(EStartMapBonus::ExtraClone);
        if (StarterPack::IsRunning(*this))
            Currencies.MaxLifes += StarterPack::Lives;
    }

    PlayerActiveBonus& Player::UseNeuyaz()
    {
        auto& neuyaz = Bonuses.Activate(EBonus::Neuyaz, nullptr, 3600);
        // Replaces the end that Activate was given: 20 minutes in a location of the PlayersBase
        // group, 5 minutes elsewhere.
        neuyaz.Stop = Times::After(GetLocation().Group == ELocationGroup::PlayersBase ? 1200 : 300);
        return neuyaz;
    }

    void Player::OnNewTerra()
    {
        CurrenciesNds.SpentGold = 0;
        // Drones are set and not added, so a player with 12 of a colour is back to 5.
        Currencies.DronYellow = Currencies.DronRed = Currencies.DronBlue = NewTerraDrones;
        for (const auto bonus : {EBonus::B06Jetpack, EBonus::HealBox})
            Bonuses.AddNoMore(bonus, NewTerraBonuses);
        // Bonuses for buildings belong to the terra left behind and do not carry over.
        std::erase_if(Bonuses.Bonuses, [](const PlayerBonus& held) { return EnumsExtensions::IsBuilding(held.Id); });
    }

    // ---- money ----

    void Player::AddMoney(ECurrency currency, int add, ECurrencySource source)
    {
        // The purse changes before the event is raised, so listeners already see the new balance.
        // No check is made here that a negative amount is covered; TryBuy does that first.
        Currencies.AddMoney(currency, add);
        CommonEvents::OnAddMoney(*this, currency, add, source);
    }

    bool Player::TryBuy(int cost, bool toResults)
    {
        return TryBuy(ECurrency::Gold, cost, toResults);
    }

    bool Player::TryBuy(ECurrency currency, int cost, bool)
    {
        // A negative cost would pay the player, so it is refused like one he cannot afford. An
        // exact balance is enough: 30 covers a cost of 30.
        if (cost < 0 || Currencies.GetFloatMoney(currency) < cost)
            return false;
        // The cost goes in with its sign turned, so listeners of OnAddMoney get -30 for a purchase
        // of 30.
        AddMoney(currency, -cost, ECurrencySource::Buy);
        return true;
    }

    bool Player::TryBuy(const CurrencyAmmout& cost, bool toResults)
    {
        return TryBuy(cost.Currency, cost.Ammount, toResults);
    }

    EBuyResult Player::IsCanBuyFeature(EShopItem type) const
    {
        CLog::Error("MainConstants  EBuyResult IsCanBuyFeature " + NameOf(type));
        const auto* feature = PlayerFeaturesData::GetFeatureParametrs(type);
        CLOG(Info, fmt::format("MainConstants  PlayerFeatureCost {0}= NULL", feature ? "!" : "="));
        // The value must be below the maximum: with MaxValue 5, a value of 4 can still be raised
        // and 5 cannot. A type without parameters gets the same answer as one at its limit.
        if (feature && GetFeatureValue(type) < feature->MaxValue)
            return EBuyResult::Ok;
        return EBuyResult::FeatureExistsOrLimitIsReached;
    }

    // Checks the limit, takes the payment and then adds the feature, in that order, so a player at
    // the limit is not charged and one who cannot pay gets nothing.
    EBuyResult Player::TryBuyFeature(EShopItem type)
    {
        const auto result = IsCanBuyFeature(type);
        if (result != EBuyResult::Ok)
            return result;
        if (!TryBuy(Features.GetFeatureCost(type)))
            return EBuyResult::NotEnoughtCrystals;
        // The parameters cannot be null here, since IsCanBuyFeature answers Ok just for types that
        // have them.
        Features.AddFeature(type, PlayerFeaturesData::GetFeatureParametrs(type)->AddValue);
        return EBuyResult::Ok;
    }

    void Player::InitAchivement()
    {
        Achivements.AddRandom(25, "Зашли");
    }

    // ---- texts ----

    std::string Player::ToDebugChars() const
    {
        std::string text;
        // The comma is left out while the text is still empty, so two heroes read "Bob-7, Ann-3"
        // and none gives an empty text.
        for (const auto& hero : Characters)
            text += fmt::format("{0}{1}-{2}", text.empty() ? "" : ", ", hero->Name, hero->Level);
        return text;
    }

    // The login is shown when it differs from the name, as in "Bob (bob1), Heroes=Ann-3"; after
    // FirstInit the two are equal and it is left out.
    std::string Player::ToString() const
    {
        const auto login = Account.Login == Name ? "" : " (" + Account.Login + ")";
        return Name + login + ", Heroes=" + ToDebugChars();
    }
}
