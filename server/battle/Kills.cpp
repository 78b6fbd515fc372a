/*
 * Books what a player's client reports from a battle on the map: deaths, uses of abilities, coins,
 * losses and lessons of allies, and things picked up. OnKill sorts a death by the group of the
 * fallen, lets Claims::NoteKill judge what it was worth, and counts the deeds that follow. Several
 * handlers draw on allowances in the player's ledger, so that repeated reports soon bring nothing
 * more. Kills and coins gather in the ledger's Battle, while allies, buildings and the hero are
 * changed at once and sent back. AddKillRequests ties the handlers to their operation codes.
 */
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/craft/WeaponCraft.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/player/rewards/BattleBox.h"
#include "common/player/rewards/ELootbox.h"
#include "common/protocol/requests/PersonKillRequest.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "common/protocol/results/DefeatResult.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/IBuildingUse.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/Util.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/battle/Bosses.h"
#include "server/maps/Claims.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"
#include "server/requests/Feats.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr Allowance::Bounds AbilityUses{.InStore = 120, .RefillsIn = 120};
        constexpr Allowance::Bounds Coins{.InStore = 600, .RefillsIn = 600};
        // The store is this many times the holding's combat potential: at a potential of 500 it
        // holds 10000 points.
        constexpr int AllyBattlesInStore = 20, AllyExperienceRefillsIn = 3600;

        // The hero lies where he fell until he is told so.
        void OnHeroKilled(Request& request)
        {
            ++request.Hero().DeathCount; // the captain greets him by it
            request.Send(EventCode::Character, request.ReadHero());
            CountDeed(request, EDeed::Death);
            AddHistory(request, EHistory::MobDie, ToNumber(EMob::MainPlayer)); // the skill is reckoned from these
            // Must follow the history entry above, or this death would be missing from the
            // reckoning.
            Feats::ReckonFights(request);
            if (request.ReadTerra().IsChapter())
                request.Send(EventCode::Defeat, DefeatResult{EDefeat::HeroKilledTutorial});
            else
                SendDefeat(request, EDefeat::HeroKilled);
        }

        // A champion has to be taken off the map before his death counts; other bosses go straight
        // to the allowance of kills.
        void OnBossKilled(Request& request, EMob boss)
        {
            if (EnumsExtensions::GetGroup(boss) == EPersonGoup::CastleBoss)
            {
                // Remove is false when he holds no land on this map, so a second report of the
                // same death ends here, with neither chest nor deed.
                if (!Bosses::Remove(request, boss))
                    return;
                // Take gives 1 or 0: with the allowance spent the champion still leaves the map,
                // but no chest is owed for him. TakeBossChest lowers this count when it pays one
                // out.
                request.Me().Ledger->BossChests += request.Me().Ledger->Champions.Take(1, Bosses::Champions);
            }
            // A chest credited above stays, even when this allowance is spent and the deed is not
            // counted.
            if (request.Me().Ledger->BossKills.Take(1, Ledger::MostBossKills) == 0)
                return;
            CountDeed(request, EDeed::BossKill, ToNumber(boss));
            Feats::ReckonFights(request);
        }

        // Now and then a piece of his gear has seen enough for another feature: the one that is drawn here counts.
        void CountForHero(Request& request)
        {
            if (request.Hero().OnKill())
                SendGear(request);
        }

        // A champion leads fighters of the kinds that the player can hire. Of whom a hired one has killed, only the
        // client knows whose he was: it asks for no more points than are due.
        void OnFighterKilled(Request& request, const PersonKillRequest& kill)
        {
            const bool isHero = kill.Killer == EMob::MainPlayer;
            // NoteKill credits points for both kinds of killer, but experience only for the hero.
            // A death by any other hand earns nothing.
            if (isHero || EnumsExtensions::GetGroup(kill.Killer) == EPersonGoup::Ally)
                Claims::NoteKill(request, kill);
            if (isHero)
                CountDeed(request, EDeed::Kill, ToNumber(kill.Killed));
        }

        // Decides which of the deaths in OnKill go on to OnBossKilled. The last test goes by the
        // creature itself, whatever its group.
        bool IsLeader(EMob mob)
        {
            const auto group = EnumsExtensions::GetGroup(mob);
            return (group == EPersonGoup::Boss && mob != EMob::EnemyBossFlea) || // which wanders about with its herd
                   group == EPersonGoup::CastleBoss || EnumsExtensions::IsBossLogova(mob);
        }

        // Comes for every death, of either side.
        Outcome OnKill(Request& request, const PersonKillRequest& told)
        {
            // Both numbers come from the client and are used as enum values below, so they are
            // checked first. A strength of 0 passes, but NoteKill gives no points for it.
            if (!IsMember(told.Killed) || !IsMember(told.Killer) || told.CP < 0)
                return Invalid("there is no such creature");
            // The copy lets the second pirate be booked as the first: BossPirat2 becomes
            // BossPirat, the one name under which the map and the deeds know this champion.
            auto kill = told;
            kill.Killed = Bosses::HolderOf(told.Killed);
            if (kill.Killer == EMob::MainPlayer && kill.Fraction != EFraction::Neutral)
                CountForHero(request);
            switch (EnumsExtensions::GetGroup(kill.Killed))
            {
            case EPersonGoup::MainPlayer: OnHeroKilled(request); break;
            case EPersonGoup::Quest: // he is back soon, and remembers it
                if (const auto person = request.Hero().QuestProfile->GetQuestPerson(kill.Killed))
                    ++person->DeathCount;
                break;
            case EPersonGoup::Ally: OnFighterKilled(request, kill); break;
            case EPersonGoup::Boss:
            case EPersonGoup::CastleBoss:
            case EPersonGoup::Bug:
            case EPersonGoup::Demon:
            case EPersonGoup::Fly:
            case EPersonGoup::Mahpella:
            case EPersonGoup::Apostate:
                // Must come before OnBossKilled: NoteKill takes the greatest strength it believes
                // partly from the bosses on the map, and a fallen champion is removed from them
                // there.
                Claims::NoteKill(request, kill);
                CountDeed(request, EDeed::Kill, ToNumber(kill.Killed));
                if (IsLeader(kill.Killed))
                    OnBossKilled(request, kill.Killed);
                break;
            case EPersonGoup::Building: // of a champion, or of ruins
                // Buildings bring no points, only experience, and that only to the hero. For
                // another killer the call would merely use up the allowance of strength.
                if (kill.Killer == EMob::MainPlayer)
                    Claims::NoteKill(request, kill);
                break;
            case EPersonGoup::Player: // the hero of another player's party, once for each that has come
                if (request.By().Rival > 0)
                {
                    // NoteKill reads Rival as the strength of the fallen, so it is cleared only
                    // afterwards. A Rival of 1000 lets it believe between 1000 and 1600; once it
                    // is 0, further reports bring nothing.
                    Claims::NoteKill(request, kill);
                    CountDeed(request, request.Me(), EAchivement::WinPvp);
                    request.By().Rival = 0;
                }
                break;
            default: break;
            }
            return Done;
        }

        // Practice: now and then a use against a hard enemy raises the ability's line.
        Outcome UseAbility(Request& request, const UseAbiCommand& use)
        {
            const bool isDeveloper = request.IsDeveloper();
            // Only a developer may report several uses at once. From others each use is a request
            // of its own, and so draws on the allowance.
            if (!IsMember(use.TargetLine) || use.TargetLine == ECharacteristic::None || !IsMember(use.EnemyHard) ||
                use.HeroProcCP < 0 || (use.Count != 1 && !isDeveloper))
                return Invalid("this is no use of an ability");
            // A spent allowance is no error: the use is simply passed over.
            if (request.Me().Ledger->AbilityUses.Take(1, AbilityUses) == 0)
                return Done;
            auto& hero = request.Hero();
            if (const auto added = hero.Characteristics->GetCharacteristic(use.TargetLine).UseAbility(hero, use))
            {
                request.Send(EventCode::CharacteristicAdded, *added);
                UpdateHero(request);
                request.Send(EventCode::Character, hero);
                CountDeed(request, EDeed::Skill);
            }
            return Done;
        }

        // The coins of a battle are paid with its prize.
        Outcome OnCoin(Request& request, EBattleSkill coin)
        {
            auto& ledger = *request.Me().Ledger;
            if (ledger.Coins.Take(1, Coins) == 0)
                return Done;
            auto& held = ledger.Battle.Coins[coin];
            // Gold has a ceiling of its own. At the ceiling the number stays as it is, though the
            // deed below is still counted.
            held = std::min(held + 1, coin == EBattleSkill::Gold ? BattleBox::MostGoldCoins : BattleBox::MostCoins);
            CountDeed(request, EDeed::Coin, ToNumber(coin));
            return Done;
        }

        // Some of the fallen come back in a catapult. It holds one kind, until the player takes them out.
        void Catch(Request& request, EMob kind, int lost)
        {
            // The addition is how many the catapult holds, the alternative which kind. The kind is
            // compared only when somebody is inside, so one left over from before does not bar an
            // empty catapult.
            const auto hasRoom = [&](const auto& building)
            {
                return building->Id == EBuilding::SCatapult && building->IsOwnedBy(request.Me().Id()) &&
                       !building->IsBuild() &&
                       (building->GetSynergyAddition() == 0 ||
                        ToIntTruncated(building->GetSynergyAlternative()) == ToNumber(kind));
            };
            const auto& known = request.ReadTerra().Buildings.Buildings;
            const auto found = std::ranges::find_if(known, hasRoom);
            int caught = 0;
            // Each of the fallen has his own draw, and without a fitting catapult there is none.
            // If 2 of 3 are caught and 4 were inside, it then holds 6.
            for (int i = 0; found != known.end() && i < lost; ++i)
                caught += Util::Rand() < BuildingTypeSCatapult::ReturnCoef;
            if (caught == 0)
                return;
            // The search above only reads; the building is fetched for change once somebody is
            // surely caught.
            const auto catapult = request.Buildings().GetByCoordinates(**found);
            catapult->SetSynergyAlternative(static_cast<float>(ToNumber(kind)));
            catapult->SetSynergyAddition(catapult->GetSynergyAddition() + static_cast<float>(caught));
            catapult->Effects().Last = 0; // they can be taken out at once
            SendBuilding(request, catapult, EBuildingComand::Change);
        }

        // A reserve steps in for the fallen on the client, so it is the reserve that shrinks first.
        Outcome OnAllyKilled(Request& request, EMob id, int count)
        {
            auto& allies = request.Holding().Allies;
            const auto ally = allies.GetAlly(id);
            // Taken before Remove, so that Catch draws for those really lost: from 10 down to 7
            // makes 3 draws.
            const int before = ally ? ally->GetAll() : 0;
            if (!ally || !ally->Remove(count))
                return Failed("the player has no such allies");
            Catch(request, id, before - ally->GetAll());
            request.Send(EventCode::Allies, allies);
            return Done;
        }

        // The client has added it to its own copy.
        Outcome AddAllyExperience(Request& request, EMob id, int experience)
        {
            auto& holding = request.Holding();
            const auto ally = holding.Allies.GetAlly(id);
            if (!ally || experience < 0)
                return Failed("the player has no such allies");
            const int granted = request.Me().Ledger->AllyExperience.Take(
                experience, {AllyBattlesInStore * holding.Counters.GetCombatPotential(), AllyExperienceRefillsIn});
            const bool hasRisen = ally->AddXp(granted, holding.Allies.Block.Lvl);
            // The client's copy is right unless the ally has risen or got less than was asked. If
            // it added 500 and 200 were granted, this sets it straight.
            if (hasRisen || granted < experience)
                request.Send(EventCode::Allies, holding.Allies);
            if (hasRisen)
                CountDeed(request, EDeed::AllyLevel, ToNumber(id));
            return Done;
        }

        // Allows a single piece without an item of its own: either a bonus listed in Fials or the
        // element of this very location.
        bool CanBeDropped(Request& request, const AnyItem& item)
        {
            if (item.Count != 1 || item.Item)
                return false;
            if (item.Type == EVictoryPrizeType::Bonus)
                return std::ranges::find(BonusList::Fials(), item.GetBonus()) != BonusList::Fials().end();

            return item.Type == EVictoryPrizeType::Element &&
                   item.GetElement() == request.ReadTerra().GetLocation().Element;
        }

        // Vials have no price, but weapons are made of them.
        int WorthOf(const AnyItem& item)
        {
            const bool isVial = item.Type == EVictoryPrizeType::Bonus && WeaponCraft::IsVial(item.GetBonus());
            // A vial counts for at least VialCost, so that picking it up draws on the allowance
            // too.
            return std::max(item.GetCost(), isVial ? WeaponCraft::VialCost : 0);
        }

        Outcome PickUp(Request& request, const AnyItem& item)
        {
            if (!CanBeDropped(request, item))
                return Denied("nobody drops this here");
            // The worth is drawn before anything is handed over, so a refusal leaves the player's
            // goods untouched.
            if (!Claims::TryPickUp(request, WorthOf(item)))
                return Failed("the land has no more to give now");
            return Receive(request, {item}, ECurrencySource::Loot);
        }
    }

    void AddKillRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        table.Payload(Code::PersonKill, EAsker::OnMap, &OnKill);
        table.Payload(Code::UseAbi, EAsker::OnMap, &UseAbility);
        table.Id(Code::Skill, EAsker::OnMap, &OnCoin);
        // The keys stand in the order of the handler's parameters: Id gives id, and Quantity gives
        // count.
        table.Add<Key::Id, Key::Quantity>(Code::AllyKilled, EAsker::OnMap, &OnAllyKilled);
        table.Add<Key::Id, Key::Experience>(Code::SetAllyExperience, EAsker::OnMap, &AddAllyExperience);
        table.Payload(Code::AddItem, EAsker::OnMap, &PickUp);
    }
}
