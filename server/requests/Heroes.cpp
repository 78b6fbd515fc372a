// The player's heroes, and what he tells others about himself.

#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EStartHeroBonus.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/heroes/NewHero.h"
#include "common/player/heroes/Respec.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/player/shop/EShopItem.h"
#include "common/protocol/people/ChatMessages.h"
#include "common/protocol/people/FriendList.h"
#include "common/protocol/people/PlayerInfo.h"
#include "common/protocol/people/UserCharacter.h"
#include "common/protocol/requests/UserCharacterRequest.h"
#include "common/protocol/results/ListContainers.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/TaskList.h"
#include "common/util/StringExtensions.h"
#include "server/RequestTable.h"
#include "server/craft/Craft.h"
#include "server/maps/Maps.h"
#include "server/requests/Answers.h"
#include "server/requests/Ratings.h"
#include "server/story/Story.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr size_t LongestName = 20;      // letters, as many as the field of a nickname takes
        constexpr size_t LongestMessage = 1000; // bytes

        // Shared by new heroes and new nicknames. It expects a name that CleanName has already
        // treated, and returns Done when nothing speaks against it.
        Outcome CheckName(Request& request, const std::string& name)
        {
            if (StringExtensions::Length(name) > LongestName || name.empty())
                return Invalid("this is no name");
            // Both sides are raised to capitals, so another mix of large and small letters does
            // not get round the rule.
            if (StringExtensions::ToUpper(name) == StringExtensions::ToUpper(ChatMessages::Argus))
                return Denied("in the chat the game speaks under this name");
            // His own id goes along so that a name he bears himself does not count as taken.
            if (request.In().Profiles.IsNickTaken(name, request.Me().Id()))
                return Denied("this is the name of another player");
            return Done;
        }

        // The name must match exactly, capitals included. The result is null when he has no such
        // hero, and each caller has to test it.
        Ref<Character> FindHero(Request& request, const std::string& name)
        {
            const auto& heroes = request.Player().Characters;
            const auto hero = std::ranges::find(heroes, name, [](const auto& known) { return known->Name; });
            return hero == heroes.end() ? nullptr : *hero;
        }

        // The common end of the steps that change a hero: he is brought up to date, then sent
        // whole. Handlers return its result as their own.
        Outcome SendHero(Request& request)
        {
            request.Hero().Update();
            request.Send(EventCode::Character, request.Hero());
            return Done;
        }

        // Holds only after the new hero has been added: he is then the single one, while before it
        // the list would be empty and the answer no. A player who has removed a hero, or has had
        // the start gift, is no newcomer.
        bool IsNewcomer(Request& request)
        {
            const auto& player = request.ReadPlayer();
            return player.Characters.size() == 1 && player.HeroDeletes == 0 && !request.Me().Ledger.Read().HasStartGift;
        }

        Outcome CreateHero(Request& request, const std::string& said, EHeroRace race, EMob hero, EStartHeroBonus bonus,
                           int heroClass, ETutorialStep tutorial)
        {
            const auto name = Request::CleanName(said);
            // The class arrives as a plain number and is compared again after the cast. In an enum
            // one byte wide, 257 would turn into 1 and pass for another class. The race is not
            // stored from the request either; it only has to agree with the type of the hero.
            const NewHero choice{name, hero, static_cast<EHeroClass>(heroClass), bonus};
            if (!choice.IsOnOffer() || ToNumber(choice.HeroClass) != heroClass ||
                HeroTypeData::GetHeroType(hero).Race != race)
                return Invalid("there is no such hero");
            if (const auto check = CheckName(request, name); !check.IsDone())
                return check;
            // The first step that changes the player, so the choice and the name are settled
            // before it. What follows works on request.Hero(), which must be the new hero by then.
            if (const auto added = choice.AddTo(request.Player()); !added)
                return Denied(added.Error());
            request.Player().Tutorial.TutorialStep = tutorial;
            // A copy of the task, since progress written into the shared one in TaskList would
            // show up for every hero.
            request.Hero().QuestProfile->TasksList = {MakeRef<Task>(*TaskList::T1Landing())}; // his story goes on there
            Craft::Welcome(request);
            // SetPower and not NotePower: the power is recorded, but no ratings are sent at this
            // point.
            Ratings::SetPower(request);
            SendHeroes(request);
            // Two ways lead a newcomer into the story: the tutorial step he sent, or the server's
            // setting for all newcomers. Anyone else, such as a player with a second hero, is only
            // told his first map.
            if (IsNewcomer(request) &&
                (TutorialOptoinsExt::IsTutorial(tutorial) || request.In().Settings.Newcomers == "story"))
                BeginStory(request);
            else
                NameFirstMap(request);
            return Done;
        }

        Outcome ChangeStartBonuses(Request& request, const FirstBonusesContainer& choice)
        {
            ChooseStartBonuses(request, choice.Bonuses);
            return Done;
        }

        Outcome RemoveHero(Request& request, const std::string& name)
        {
            auto& player = request.Player();
            const auto hero = FindHero(request, name);
            if (!hero)
                return Invalid("there is no such hero");
            // A hero in an operation can be neither removed nor, in SelectHero, taken into play.
            if (hero->State == EHeroState::Operation)
                return Denied("the hero is away");
            // The count rises after each removal, so with a limit of 3 the third still passes at a
            // count of 2 and the fourth is refused.
            if (player.HeroDeletes >= HeroDeletesPerWeek)
                return Denied("no more heroes can leave this week");
            player.RemoveCharacter(hero);
            // Until the player has chosen a nickname himself, it follows his heroes. This comes
            // after the removal, so that the one who leaves cannot give his name.
            if (!player.Account.NickIsChange)
                player.SetNickToLeveledHeroName();
            ++player.HeroDeletes;
            // Also puts another hero into play if the removed one was the current one.
            SendHeroes(request);
            return Done;
        }

        Outcome SelectHero(Request& request, const std::string& name)
        {
            const auto hero = FindHero(request, name);
            if (!hero)
                return Invalid("there is no such hero");
            if (hero->State == EHeroState::Operation)
                return Denied("the hero is away");
            // The name is known to belong to one of his heroes here. The answer repeats it, so the
            // client learns which choice was accepted.
            request.Player().ChangeSelectedCharacterTo(name);
            request.Answer(EParameterCode::Name, name);
            return Done;
        }

        Outcome AddClass(Request& request, EHeroClass heroClass)
        {
            // The class must be open to the hero before it is added; AddClass can still refuse for
            // reasons of its own, and its text is passed on.
            if (!Respec::IsClassOpen(request.Hero(), heroClass))
                return Denied("his skill has not reached this class");
            const auto result = request.Hero().AddClass(heroClass);
            return result.Success ? SendHero(request) : Failed(result.Debug);
        }

        Outcome AddAbility(Request& request, EAbility ability, int position)
        {
            // Places run from 0 to AbiCount - 1. The value -1 is let through as well and is left
            // to the hero's own AddAbility to interpret.
            if (position < -1 || position >= CharacterAbilities::AbiCount || ability == EAbility::None)
                return Invalid("there is no such place");
            const auto* known = PlayerAbilityCollection::Abilities().TryGet(ability);
            // The number may belong to no ability at all, so the pointer is tested before its
            // class is read. The class must then be one that the hero has in some state other than
            // None.
            if (!known || request.Hero().GetClassStatus(known->Class) == EActiveStatus::None)
                return Denied("no class of the hero has this ability");
            return request.Hero().AddAbility(position, ability) ? SendHero(request) : Failed("it cannot go there");
        }

        Outcome RemoveAbility(Request& request, EAbility ability)
        {
            // None is turned away before the hero is asked, so an empty place is never removed as
            // if it were an ability.
            if (ability == EAbility::None || !request.Hero().Abilities.RemoveAbility(ability))
                return Failed("the hero does not have it");
            return SendHero(request);
        }

        Outcome TakeLevel(Request& request, const LevelupTake& take)
        {
            auto& hero = request.Hero();
            // TakeLevel is given the client's choice as it came, so it must first be found among
            // the offers kept with the hero.
            if (!hero.Levelup.IsCanTakeLevel(take))
                return Denied("this was not offered");
            hero.Levelup.TakeLevel(hero, take);
            return SendHero(request);
        }

        Outcome SetMessage(Request& request, const std::string& text)
        {
            // Counted in bytes, unlike names: a letter that takes two bytes uses up two of the
            // thousand.
            if (text.size() > LongestMessage)
                return Invalid("this is too long");
            request.Hero().Message = text;
            return Done;
        }

        Outcome SetNick(Request& request, const std::string& said)
        {
            const auto nick = Request::CleanName(said);
            if (const auto check = CheckName(request, nick); !check.IsDone())
                return check;
            // The change is granted once in the life of an account. A name that fails the check
            // above does not use it up.
            if (request.ReadPlayer().Account.NickIsChange)
                return Denied("the name can be changed once");
            auto& account = request.Player().Account;
            account.NickName = nick;
            // From now on RemoveHero leaves the nickname alone too.
            account.NickIsChange = true;
            request.Send(EventCode::Account, account);
            return Done;
        }

        Outcome HideName(Request& request, int isHidden)
        {
            // The mark sits on one hero, but ShowPlayer withholds the nickname as soon as any hero
            // of the player bears it.
            request.Hero().IsHide = isHidden != 0;
            return Done;
        }

        Outcome AddHint(Request& request, ETutorialExpress hint)
        {
            auto& given = request.Player().Tutorial.Addition;
            // Each hint is a bit and is added to those already given: 1 and then 4 make 5. Sending
            // one again changes nothing, and no bit is cleared here.
            given = static_cast<ETutorialExpress>(ToNumber(given) | ToNumber(hint));
            return Done;
        }

        // What anybody may see of another player's hero: his secrets are none of the hero's.
        Outcome ShowHero(Request& request, const UserCharacterRequest& asked)
        {
            const auto other = request.In().Profiles.Get(asked.PlayerId);
            // A player without heroes is treated like an unknown one, since the fallback below
            // needs at least one hero to show.
            if (!other || other->Player->Characters.empty())
                return Failed("there is no such player");
            UserCharacter shown;
            for (const auto& hero : other->Player->Characters)
            {
                // The names of all heroes are listed, while one hero alone is shown in full.
                shown.AllCharacters.push_back(hero->Name);
                if (hero->Name == asked.CharName)
                    shown.Character = hero;
            }
            // A name that fits none of them is no error: the hero in play is shown instead.
            if (!shown.Character)
                shown.Character = other->Player->GetCurrentCharacter();
            request.Send(EventCode::UserCharacter, shown);
            return Done;
        }

        Outcome ShowPlayer(Request& request, const std::string& id)
        {
            const auto other = request.In().Profiles.Get(id);
            if (!other || other->Player->Characters.empty())
                return Failed("there is no such player");
            const auto& mine = *request.Me().Friends;
            // A friendship has to have reached the state Friend; a mere request does not count.
            // Being among the asker's favourites is enough as well, and that list is his own, so
            // the other need not have agreed.
            const bool isFriend =
                FriendListExt::GetFriendState(mine.Friends, id) == EFriendState::Friend ||
                std::ranges::any_of(mine.Favorits, [&](const auto& known) { return known->Id == id; });
            auto& player = *other->Player.Peek();
            PlayerInfo info(player, isFriend);
            // One hidden hero is enough to withhold the name, whichever of them is in play.
            const bool isHidden = std::ranges::any_of(player.Characters, [](const auto& hero) { return hero->IsHide; });
            info.PlayerName = isHidden ? "" : player.Account.NickName; // the record takes his login
            request.Answer(EParameterCode::BsonData, info);
            return Done;
        }
    }

    // To be called after heroes were added or removed, once all changes are made, for the list
    // goes out as it stands.
    void SendHeroes(Request& request)
    {
        request.Player().GetCurrentCharacter(); // when the one in play has gone, it selects the next
        request.Send(EventCode::UpdateCharacterList, CharactersListContainer{request.Player().Characters},
                     EParameterCode::CharactersListData);
    }

    void AddHeroRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        // The keys are matched with the handler's parameters by position, so their order must
        // follow CreateHero: Hero is the EMob, CharacterClass the plain number and Status the
        // tutorial step.
        table.Add<Key::Name, Key::Race, Key::Hero, Key::StartBonus, Key::CharacterClass, Key::Status>(
            Code::CreateCharacter, EAsker::Player, &CreateHero);
        table.Add<Key::FirstBonuses>(Code::GetSetFirstBonuses, EAsker::Hero, &ChangeStartBonuses);
        // Requests that must also work without a hero in play ask for a Player. Those whose
        // handlers use request.Hero() ask for a Hero.
        table.Add<Key::Name>(Code::RemoveCharacter, EAsker::Player, &RemoveHero);
        table.Add<Key::Name>(Code::SelectCharacter, EAsker::Player, &SelectHero);
        table.Add<Key::ClassType>(Code::AddClass, EAsker::Hero, &AddClass);
        table.Add<Key::Id, Key::Position>(Code::AddAbility, EAsker::Hero, &AddAbility);
        table.Id(Code::RemoveAbility, EAsker::Hero, &RemoveAbility);
        table.Payload(Code::LevelupTake, EAsker::Hero, &TakeLevel);
        table.Id(Code::HeroMessage, EAsker::Hero, &SetMessage);
        table.Id(Code::ChangeNick, EAsker::Player, &SetNick);
        table.Id(Code::HideName, EAsker::Hero, &HideName);
        table.Id(Code::TutorialExpress, EAsker::Player, &AddHint);
        table.Payload(Code::GetUserCharacter, EAsker::Player, &ShowHero).KeepsProfiles = true;
        table.Id(Code::GetPlayerInfo, EAsker::Player, &ShowPlayer).KeepsProfiles = true;
    }
}
