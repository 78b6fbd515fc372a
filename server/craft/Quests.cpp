// The craft's quests and puzzles, the heroes who help in them, and the shield that collects their prizes.

#include "server/quests/Quests.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/craft/EndRecieptTypeE.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/craft/CraftData.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/craft/QuestLine.h"
#include "common/player/craft/RecipeBook.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/protocol/results/ListContainer.h"
#include "common/util/MathExtensions.h"
#include "server/RequestTable.h"
#include "server/craft/Craft.h"
#include "server/maps/Claims.h"
#include "server/requests/Answers.h"
#include "server/requests/Feats.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int MostHammers = 200; // no board gives more
        // A full store holds 300 points and an empty one takes 3600 seconds to fill, so steady
        // solving brings about 300 an hour.
        constexpr Allowance::Bounds PuzzleExperience{.InStore = 300, .RefillsIn = 3600};
        // Ten wins may come in quick succession, and after that about one a minute.
        constexpr Allowance::Bounds QuestsInARow{.InStore = 10, .RefillsIn = 600};

        void SendQuests(Request& request)
        {
            request.Send(EventCode::UpdateRecepts, request.ReadPlayer().QuestReciepts);
            Quests::UpdateTasks(request);
        }

        Outcome SendShield(Request& request)
        {
            request.Send(EventCode::UpdateShieldProgress, request.ReadHero().CurrentShieldProgress,
                         EParameterCode::CurrentShieldProgress);
            return Done;
        }

        void SendTop(Request& request, const std::string& quest)
        {
            request.Send(EventCode::GetCraftTopList, request.In().CraftTops.Get(quest, request.Me().Id()),
                         EParameterCode::CraftTopList);
        }

        // Nobody is left without a quest to play while there is one for his level.
        bool OpenWhatIsDue(Request& request)
        {
            // The order matters: OpenNextChain may change the player, so it runs only once
            // HasWonAll agrees. The result tells the caller whether the quests have to be sent
            // again.
            return QuestLine::HasWonAll(request.ReadPlayer()) &&
                   QuestLine::OpenNextChain(request.Player(), request.ReadHero().Level);
        }

        void PrepareShield(Request& request)
        {
            // A shield that has sides keeps its progress, and only an empty one is filled. Init is
            // told whether LastQuest is still empty, so this has to run before QuestLine::Win gets
            // the player.
            if (request.ReadHero().CurrentShieldProgress.SideList.empty())
                request.Hero().CurrentShieldProgress.Init(request.ReadPlayer().Craft->LastQuest.empty());
        }

        Outcome ListTops(Request& request)
        {
            if (OpenWhatIsDue(request))
                SendQuests(request);
            for (const auto& [quest, result] : request.ReadPlayer().QuestReciepts)
                if (result)
                    SendTop(request, quest);
            return Done;
        }

        // The quest is the recipe book's own. From the client come only its name and the hammers,
        // which EndRecipe has put between 0 and MostHammers. Both refusals stand before any
        // reward.
        Outcome WinQuest(Request& request, const BaseQuestReciept& quest, int hammers)
        {
            if (!request.ReadPlayer().QuestReciepts.contains(quest.Name))
                return Denied("this quest is not open");
            // Asked after the check for an open quest, so that a closed one uses up nothing of the
            // store.
            if (request.Me().Ledger->CraftQuests.Take(1, QuestsInARow) == 0)
                return Denied("nobody plays so fast");
            PrepareShield(request);
            auto& player = request.Player();
            auto& hero = request.Hero();
            // The size is noted before the win, which may add an item at the end. With 3 before
            // and 4 after, the fourth goes to the client as UpdateRules.
            const size_t perks = player.NoneInventoryItems.size();
            CountDeed(request, request.Me(), EAchivement::CompleteCraftQuests);
            const auto result = QuestLine::Win(player, hero, quest, hammers);
            Feats::CountCraft(request, EHistory::CraftQuest, true);
            request.In().CraftTops.Note(quest.Name, {hero.Name, request.Me().Id(), hero.HeroType, hammers});

            if (player.NoneInventoryItems.size() > perks)
                request.Send(EventCode::UpdateRules, ListContainer<Ref<IEntity>>{{player.NoneInventoryItems.back()}});
            request.Send(EventCode::PlayerCraft, player.Craft);
            SendShield(request);
            SendCurrencies(request);
            GiveExperience(request, result.Experience);
            // Comes after GiveExperience, so that a level reached by this win counts, and before
            // SendQuests, so that the list holds a new chain. The result can be dropped, because
            // the list goes out either way.
            OpenWhatIsDue(request);
            SendQuests(request);
            SendTop(request, quest.Name);
            request.Answer(EParameterCode::EndReciept, result);
            return Done;
        }

        // A lost puzzle, too, ends with the status IsFinish and an answer; the counters, the
        // experience and the deed make the difference.
        Outcome EndPuzzle(Request& request, const BasePuzzleReciept& puzzle, bool isSolved)
        {
            CraftResult result;
            result.Status = ToNumber(RecieptStatus::IsFinish);
            auto& skill = *request.Player().Skill;
            ++(isSolved ? skill.WinsInCraft : skill.LooseInCraft);
            request.SendValue(EventCode::FinishPazzle, isSolved); // the client counts it, too, but what follows holds
            Feats::CountCraft(request, EHistory::CraftPuzzle, isSolved);
            // Take may grant less than the puzzle is worth: with 20 left in the store, a puzzle
            // worth 50 brings 20.
            if (isSolved)
                result.Experience =
                    request.Me().Ledger->CraftExperience.Take(QuestLine::ExperienceFor(puzzle), PuzzleExperience);
            // With the store empty, a solved puzzle still counts as a win above, but not for the
            // achievement.
            if (result.Experience > 0)
                CountDeed(request, request.Me(), EAchivement::SolvePuzzles);
            Claims::Learn(request, result.Experience);
            request.Answer(EParameterCode::EndReciept, result);
            return Done;
        }

        // An ended recipe goes one of three ways: a custom board to Craft::EndArmor, a puzzle to
        // EndPuzzle, another quest to WinQuest. For the last two the recipe is looked up by name
        // in the RecipeBook, and the rewards are worked out from that one, not from the client's
        // copy.
        Outcome EndRecipe(Request& request, const Ref<BaseReciept>& said, EndRecieptTypeE how)
        {
            if (const auto board = std::dynamic_pointer_cast<BaseCustomReciept>(said))
                return Craft::EndArmor(request, board, how);
            // A null recipe comes through the cast above as null, so it has to be caught here
            // before its name is read.
            const auto known = said ? RecipeBook::Find<BaseQuestReciept>(said->Name) : nullptr;
            if (!known || how != EndRecieptTypeE::EndFilled)
                return Invalid("no such recipe ends so");
            if (const auto* puzzle = dynamic_cast<const BasePuzzleReciept*>(known.get()))
            {
                // Only the flag is taken from the client's copy. If that copy is of another class,
                // the cast gives null and the puzzle counts as lost.
                const auto* played = dynamic_cast<const BasePuzzleReciept*>(said.get());
                return EndPuzzle(request, *puzzle, played && played->IsOpenZamok);
            }
            // The steps come from the client: -5 becomes 0, and 1000 becomes 200.
            return WinQuest(request, *known, std::clamp(said->Steps, 0, MostHammers));
        }

        // The heroes of the levels cost nothing, but rest between two calls.
        Outcome HireHero(Request& request, const std::string& name)
        {
            const auto hero = CraftData::GetItemByName<BaseCraftHero>(name);
            if (!hero)
                return Invalid("there is no such hero");
            auto& player = request.Player();
            if (hero->RequiredLevel > 0)
            {
                if (MainConstants::IsLockEnabled && request.ReadHero().Level < hero->RequiredLevel)
                    return Denied("the level is too low");
                // One timer serves all heroes that need a level, so calling one makes the others
                // rest as well. Heroes without a required level neither look at it nor set it.
                if (player.Craft->ArmorTimer > Times::Now)
                    return Failed("these heroes are resting");
                player.Craft->ArmorTimer = Times::Now + QuestLine::HeroRest;
            }
            if (!player.TryBuy(ECurrency::Crystal, ToIntTruncated(hero->CrystalPrice)))
                return Failed("the player has not so much");
            // The hero's health replaces what armour is left: 2 left and a hero with 5 make 5, not
            // 7.
            player.Craft->Armor = hero->Health;
            request.Send(EventCode::PlayerCraft, player.Craft);
            SendCurrencies(request);
            return Done;
        }

        Outcome UseArmor(Request& request)
        {
            const auto& craft = request.Player().Craft;
            craft->Armor = std::max(0, craft->Armor - 1);
            request.Send(EventCode::PlayerCraft, craft);
            return Done;
        }

        // The client pays the life by itself.
        Outcome NoteDefeat(Request& request)
        {
            ++request.Player().Skill->LooseInCraft;
            Feats::CountCraft(request, EHistory::CraftQuest, false);
            return Done;
        }

        Outcome TakeShieldPrize(Request& request, SideE side)
        {
            auto& hero = request.Hero();
            // TakeItem both tests the side and takes from it, so it stands before the item is
            // made: a refusal leaves here with nothing given.
            if (!hero.CurrentShieldProgress.TakeItem(side))
                return Failed("this side is not full");
            constexpr int AnyProk = -1;
            Ref<BaseEquipment> prize;
            if (side == SideE::Center)
                prize = MakeRef<BaseArmor>(EArmorType::Medium, ERarety::Rare, AnyProk, EArmorStructure::Metall,
                                           hero.RaceType);
            else
                prize = MathExtensions::RandomS(BaseWeaponTypes::UsualWeapons())->ToWeapon(ERarety::Rare, AnyProk);
            Craft::GiveItem(request, prize);
            request.Answer(EParameterCode::ShieldProgressSide, ToNumber(side));
            request.Answer(EParameterCode::Item, prize);
            return SendShield(request);
        }

        // The request that finishes the armour pays it.
        Outcome IgnoreClaim(Request&)
        {
            return Done;
        }
    }

    void Craft::Welcome(Request& request)
    {
        auto& player = request.Player();
        player.GetCurrentCharacter()->CurrentShieldProgress.Init(player.Craft->LastQuest.empty());
        // Only a player without any quests gets his first chain here, and it is asked for with
        // level 0 instead of the hero's own. Later chains open through OpenWhatIsDue.
        if (player.QuestReciepts.empty() && QuestLine::OpenNextChain(player, 0))
            SendQuests(request);
    }

    void AddCraftQuestRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        // The keys stand in the order of the handler's parameters after the request: RecieptData
        // becomes said, and EndRecieptTypes becomes how.
        table.Add<Key::RecieptData, Key::EndRecieptTypes>(Code::EndReciept, EAsker::Hero, &EndRecipe);
        table.Add<>(Code::GetQuestTop, EAsker::Hero, &ListTops);
        table.Add<>(Code::SetCraftExperience, EAsker::Hero, &IgnoreClaim);
        table.Add<>(Code::GetShieldProgress, EAsker::Hero, &SendShield);
        table.Add<Key::ShieldProgressSide>(Code::TakeShieldPrize, EAsker::Hero, &TakeShieldPrize);
        table.Id(Code::CraftBuyHero, EAsker::Hero, &HireHero);
        table.Command(EServerCommand::UseCraftArmor, EAsker::Hero, &UseArmor);
        table.Command(EServerCommand::CraftDefeatInQuest, EAsker::Hero, &NoteDefeat);
    }
}
