/*
 * Reports how the player gets on: accounts, choices, the tutorial, levels, quests, kills, loot and
 * building. FollowPlay attaches everything to two sources, the GameClient for news from the server
 * side and GameEvents for the rest, with lambdas for short cases and named methods for longer
 * ones. Handlers read the current state from PlayerModel, which must therefore be filled before
 * events arrive. Most end in one Tell, while kills, finished quests and buildings also add to the
 * running totals in NewStats. Small helpers give related events the same shape.
 */
#include <algorithm>

#include <fmt/ranges.h>

#include "client/battle/units/Person.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/services/AnaliticsController.h"
#include "client/services/analytics/AnalyticsNames.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/UIController.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/rewards/WinResult.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/protocol/requests/DialogCommand.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/DaylikType.h"
#include "common/quests/dialogs/DialogLine.h"
#include "common/quests/goals/Achivement.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/ProgressTreeNode.h"
#include "common/terra/ChangedTerraNode.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/terra/holding/PlayerDrons.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/InfoTexts.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

// Accounts, progress, quests and battles.

namespace Trelvane::Client
{
    using namespace AnalyticsNames;

    namespace
    {
        // Experience to the next level; none beyond the table.
        int NeedXP(int level)
        {
            // The size is taken as a signed number, so a negative level compares correctly. A
            // level of -1, or one equal to the size of the table, gives 0 instead of reading
            // outside it.
            const auto& table = DomainConfiguration::CharacterLevelsExperience;
            return level >= 0 && level < std::ssize(table) ? table[static_cast<size_t>(level)] : 0;
        }

        // The account events differ only in their name and in how it came about, so one helper
        // keeps their shape the same.
        void SendAccount(const char* event, const char* method)
        {
            AnaliticsController::Tell(event, {{Method, method}});
        }

        void SendNpc(const Person& person, const char* result)
        {
            // The hero may be absent, for instance when no battle figure is set; the experience is
            // then told as 0 and the event still goes out.
            const auto& hero = PlayerLinks::PlayerPerson;
            AnaliticsController::Tell("NPC", {{ItemId, NameOf(person.Id)},
                                              {Level, person.Level},
                                              {ParamXP, hero ? hero->CalcXp(person) : 0},
                                              {ParamResult, result}});
        }
    }

    // Meant to be run once for a controller, since each call adds the whole set of handlers again.
    void AnaliticsController::FollowPlay(GameClient& game)
    {
        GameEvents::OnTutorialStep.Add(this, &AnaliticsController::OnTutorialStep);
        GameEvents::OnTutorialSkip.Add(this, &AnaliticsController::OnTutorialSkip);
        GameEvents::OnTutorialExpress.Add(this, &AnaliticsController::OnTutorialExpress);
        game.OnHeroLevelUp.Add(this, &AnaliticsController::OnHeroLevelUp);
        GameEvents::OnHeroLevelupTake.Add(this,
                                          [](const std::vector<EParamType>& adds)
                                          {
                                              // One event for each raised parameter: raising two
                                              // at a level-up sends two choices of the "level"
                                              // type.
                                              for (const auto add : adds)
                                                  SendSelectContent(Level, NameOf(add));
                                          });
        GameEvents::OnEquip.Add(this,
                                [](const Ref<BaseEquipment>& item)
                                {
                                    // Equipping nothing is logged as an error, because the name
                                    // and the attack are read from the item below.
                                    if (!item)
                                        return Log::Error("OnEquip: item == null");
                                    SendSelectContent(ValueWargear, item->Name);
                                    // A piece with a special attack counts as two choices, the
                                    // gear and the ability; one without it sends just the gear.
                                    if (const auto attack = item->GetSpecialAttack(); attack != EBuff::None)
                                        SendSelectContent(ValueAbility, NameOf(attack));
                                });
        GameEvents::OnSelectAlly.Add(this,
                                     [](const Ref<PlayerAlly>& ally) { SendSelectContent("Ally", NameOf(ally->Id)); });
        GameEvents::OnSelectDron.Add(this, [](ECurrency dron) { SendSelectContent("Dron", NameOf(dron)); });
        GameEvents::OnSelectCraftArmor.Add(this,
                                           [](const std::string& recipe) { SendSelectContent("CraftArmor", recipe); });

        // The first two names are the wrong way round, and stay so: the figures of all years are compared.
        GameEvents::OnAccountLogin.Add(this, [] { SendAccount(SignUp, ValuePass); });
        // Creating and changing an account share one event name, while passing and reconnecting
        // share the other. The method tells the two within a pair apart.
        GameEvents::OnAccountCreate.Add(this, [] { SendAccount(Login, ValueCreate); });
        GameEvents::OnAccountChange.Add(this, [] { SendAccount(Login, ValueChange); });
        GameEvents::OnAccountReconnect.Add(this, [] { SendAccount(SignUp, ValueReconnect); });
        // The item here is a number and not a name: Maps + 1, so with 41 maps in the results it is
        // 42.
        GameEvents::OnAccountInvitation.Add(
            this,
            [] { Tell(Share, {{ContentType, ValueInvitation}, {ItemId, PlayerModel::I->Player->Results.Maps + 1}}); });
        // Plain texts and codex entries both go through ShowInfo, so the cut in length and the
        // silence on the lootbox screen hold for both.
        GameEvents::OnShowInfo.Add(this, [](const std::string& text) { ShowInfo(text); });
        GameEvents::OnShowCodex.Add(this, [](ECodex codex) { ShowInfo(NameOf(codex)); });

        // The price of a drone's level is a fifth of the experience from the table, in whole
        // numbers: 1234 gives 246. Beyond the end of the table it is 0. Allies are reckoned the
        // same way.
        GameEvents::OnLevelDron.Add(this, [](const Ref<PlayerDron>& dron)
                                    { OnUpgrade(NameOf(dron->Id), NeedXP(dron->Lvl) / 5, dron->Lvl); });
        GameEvents::OnLevelAlly.Add(this, [](const Ref<PlayerAlly>& ally)
                                    { OnUpgrade(NameOf(ally->Id), NeedXP(ally->Lvl) / 5, ally->Lvl); });
        GameEvents::OnPlayerBuild.Add(this, &AnaliticsController::OnPlayerBuild);
        // Of the building events, only an upgrade that carries its building is told. Its price is
        // the gold cost, unlike the experience used for drones and allies.
        game.OnBuildingEvent.Add(this,
                                 [](const BuildingComand& command)
                                 {
                                     const auto& building = command.Building;
                                     if (command.Action == EBuildingComand::Upgrade && building)
                                         OnUpgrade(NameOf(building->Id), building->GetUpgradeGoldCost(), building->Up);
                                 });
        GameEvents::OnPersonKilled.Add(this, &AnaliticsController::OnPersonKilled);
        GameEvents::OnLootSelect.Add(this, &AnaliticsController::OnLootSelect);
        game.OnUpdateDaylik.Add(this, &AnaliticsController::OnUpdateDaylik);
        game.OnUpdateGoal.Add(this, &AnaliticsController::OnUpdateGoal);
        // The level is part of the id, so every level of one achievement is unlocked as an item of
        // its own, such as a name ending in "_3".
        GameEvents::OnAchivement.Add(
            this, [](const PlayerAchivement& a)
            { Tell(UnlockAchievement, {{AchievementId, fmt::format("{}_{}", NameOf(a.Id), a.GetLevel())}}); });
        // The index is told in steps of five: 0 to 4 give level 0, and 7 gives level 1.
        GameEvents::OnProgressTreeOpen.Add(
            this, [](const Ref<ProgressTreeNode>& node)
            { Tell("Techs", {{ItemId, NameOf(node->SpecNode)}, {Level, node->Index / 5}}); });
        game.OnDialog.Add(this, &AnaliticsController::OnDialog);
        GameEvents::OnTerraChange.Add(this, &AnaliticsController::OnTerraChange);
        GameEvents::OnWinResult.Add(this, &AnaliticsController::OnWinResult);
        GameEvents::OnWinResultSelectUnlock.Add(
            this,
            [](const AnyItem& unlock)
            {
                // The id of an unlock may be one of several types. Enums are turned into their
                // names and the rest into strings, so that every branch of the visit returns the
                // same type.
                const auto id = std::visit(
                    [](const auto& name)
                    {
                        // Has to be decided at compile time, since the branch not taken would not
                        // compile for the other kind of id.
                        if constexpr (std::is_enum_v<std::remove_cvref_t<decltype(name)>>)
                            return NameOf(name);
                        else
                            return std::string(name);
                    },
                    unlock.GetId());
                Tell("Unlocks",
                     {{ItemId, id}, {ContentType, unlock.Count}, {ParamLifeTime, PlayerModel::I->Player->Unlock.Days}});
            });
    }

    // ---- what he looks at and chooses ----

    void AnaliticsController::SendSelectContent(const std::string& type, const std::string& id)
    {
        // The kind of choice goes into the content type and the thing chosen into the item id; the
        // handlers for gear, allies, drones, recipes and parameters rely on this order of
        // arguments.
        Tell(SelectContent, {{ContentType, type}, {ItemId, id}});
    }

    void AnaliticsController::ShowInfo(const std::string& text)
    {
        // Without a UIController the page falls back to the zero value of the enum, so the text is
        // still reported. On the OuterLootboxes page nothing is sent.
        const auto page = UIController::I ? UIController::I->SubScreen() : ESubScreen();
        if (page != ESubScreen::OuterLootboxes)
            Tell(ViewItem, {{ItemId, StringExtensions::SubstringFirst(text, MaxSize)}, {ScreenClass, NameOf(page)}});
    }

    // ---- the hero ----

    void AnaliticsController::OnHeroLevelUp(int level)
    {
        // The character must exist, but its combat profile may not; the score is then 0. Otherwise
        // the fraction is dropped, so 812.9 is told as 812.
        const auto& hero = *PlayerModel::I->Character;
        const int potential =
            hero.CombatProfile ? static_cast<int>(hero.CombatProfile->Common.CombatPotential.GetValue()) : 0;
        Tell(LevelUp, {{Level, level}, {Character, NameOf(hero.HeroType)}, {Score, potential}});
    }

    void AnaliticsController::OnHeroProgression()
    {
        // FollowPlay does not attach this one, so it runs only when called directly. The hero
        // comes from GetLeveledCharacter and may be missing, unlike the character used on a
        // level-up.
        const auto& player = *PlayerModel::I->Player;
        const auto hero = player.GetLeveledCharacter();
        if (!hero)
            return;
        // Sums the equipment without the modules, so a change to what GetNonModules returns shifts
        // this figure.
        int price = 0;
        for (const auto& item : hero->Equipment->GetNonModules())
            price += item->Price;
        // Without a skill record the win rate difference is taken as 1 before it is turned into
        // text.
        Tell("Progression",
             {{ParamLifeTime, Times::Now - hero->Bibirthdate},
              {Level, hero->Level},
              {ParamSkill, StringExtensions::ToStringProc(player.Skill ? player.Skill->WinRateDelta() : 1)},
              {Price, price},
              {ParamCP, hero->CP}});
    }

    // ---- the tutorial ----

    void AnaliticsController::OnTutorialStep(ETutorialStep step)
    {
        // Every step is sent, and the last boss adds the common event for a finished tutorial on
        // top.
        Send(EventTutorialStage, ParamStep, NameOf(step));
        if (step == ETutorialStep::T16BossEnd)
            Analytics::Log(TutorialComplete);
    }

    void AnaliticsController::OnTutorialExpress(ETutorialExpress flag)
    {
        // Steps and express flags share one event and one key; the leading S keeps the flags apart
        // from the steps.
        Send(EventTutorialStage, ParamStep, "S" + NameOf(flag));
        // The express way has its own end and its own start, so the common events can come from
        // here as well as from the ordinary steps.
        if (flag == ETutorialExpress::CapitanGoOut)
            Analytics::Log(TutorialComplete);
        if (flag == ETutorialExpress::Start)
            Analytics::Log(TutorialBegin);
    }

    void AnaliticsController::OnTutorialSkip(bool skip)
    {
        // Skipping reports the step at which the player left for the sandbox. Not skipping is what
        // marks the beginning of the tutorial.
        if (skip)
            Tell(EventSandboxBegin, {{ParamStep, NameOf(PlayerModel::TutorialStep())}});
        else
            Analytics::Log(TutorialBegin);
    }

    // ---- quests ----

    void AnaliticsController::OnUpdateDaylik(const DaylikAction& action)
    {
        // A changed task is neither progress nor an end, so it is dropped before the kinds of
        // quest are told apart.
        if (!action.Daylik || action.Action == EDaylikAction::ChangeTask)
            return;
        const auto& quest = *action.Daylik;
        // Missions report every remaining action as a state made of the quest and the action, and
        // never reach the part for timed quests below.
        if (quest.Duration == EDuration::Mission)
            return Send(EventTutorialMission, ParamState,
                        fmt::format("{}_{}", NameOf(quest.Id), NameOf(action.Action)));
        // From here on only short and long quests are left; any other duration is ignored.
        if (quest.Duration != EDuration::Short && quest.Duration != EDuration::Long)
            return;
        // A quest that ran out sends a short event with result 0 and does not touch the totals.
        if (action.Action == EDaylikAction::Timeout)
            return Tell(EventDayliks, {{ItemId, quest.ToString()}, {ParamResult, 0}});
        if (action.Action != EDaylikAction::Complete)
            return;
        const auto& model = *PlayerModel::I;
        // Counted on completion alone, so the totals show finished quests and not those taken or
        // expired.
        NewStats.Add(quest.IsShort() ? EAnalit::DayliksShort : EAnalit::DayliksLong, 1);
        // The yes-or-no values go out as 0 or 1 so that they can be summed. A finished short quest
        // from the Legat has DayliksShort 1, DayliksLong 0 and Legat 1, with the two other givers
        // at 0. Without loot the value is 0.
        Tell(EventDayliks, {{ItemId, quest.ToString()},
                            {ParamResult, 1},
                            {"DayliksLong", int{!quest.IsShort()}},
                            {"DayliksShort", int{quest.IsShort()}},
                            {ParamGroup, NameOf(quest.Type().Type)},
                            {"Refugee", int{quest.Giver == EMob::FractionRefugee}},
                            {"Contrabandist", int{quest.Giver == EMob::FractionContrabandist}},
                            {"Legat", int{quest.Giver == EMob::FractionLegat}},
                            {Level, quest.RewardsCount()},
                            {Score, quest.GetXP(*model.Character, *model.TerraPlayer)},
                            {Value, quest.Loot ? quest.Loot->GetAwardPoints() : 0}});
    }

    void AnaliticsController::OnUpdateGoal(const Ref<Goal>& goal)
    {
        // A goal in the Taked state is not told; any other state is, with the level it has at that
        // moment. The goal must not be null.
        if (goal->State != EDaylikState::Taked)
            Tell("Goals", {{ItemId, NameOf(goal->Id)}, {ParamResult, goal->GetLevel()}});
    }

    // Only the first lines of dialogs. The kind of content is told twice: in words, and as the name begins.
    void AnaliticsController::OnDialog(const DialogCommand& command)
    {
        // A first line is known by a Number one character long: "1" passes, while "12" and an
        // empty one do not. A command without a line is dropped before its number is read.
        if (!command.Replica || StringExtensions::Length(command.Replica->Number) != 1)
            return;
        const auto name = command.GetDialog();
        // A name shorter than three characters is taken whole, without an error. "BossGate" gives
        // "Bos" and the kind "Boss"; a beginning not listed here gives "Other" along with its own
        // three letters.
        const auto prefix = name.substr(0, 3);
        const auto* kind = prefix == "Bos" ? "Boss" : prefix == "Est" ? "Raport" : "Other";
        Tell("Events", {{ItemId, name}, {ContentType, kind}, {ContentType, prefix}});
    }

    // ---- battles and prizes ----

    void AnaliticsController::OnPersonKilled(Person& killed, Person* killer)
    {
        using enum EPersonGoup;
        // The group decides which total grows; a group not named below leaves the totals alone but
        // still sends an NPC event.
        const auto group = EnumsExtensions::GetGroup(killed.Id);
        if (group == Bug)
            NewStats.Add(EAnalit::Enemies, 1);
        if (group == Boss)
            NewStats.Add(EAnalit::Chieftains, 1);
        if (group == CastleBoss)
            NewStats.Add(EAnalit::Champions, 1);
        // Fallen players, the main one included, are counted together with the Apostates.
        const bool isPlayer = group == EPersonGoup::Player || group == MainPlayer;
        if (group == Apostate || isPlayer)
            NewStats.Add(EAnalit::Apostates, 1);
        // The event is always about the opponent. When an NPC falls, it is the one told, with "0";
        // when a player falls, it is the killer, with "1". A player who fell without a killer adds
        // to the total but sends nothing.
        if (!isPlayer)
            SendNpc(killed, "0");
        else if (killer)
            SendNpc(*killer, "1");
    }

    void AnaliticsController::OnLootSelect(const Lootbox& box)
    {
        // Two sums over the same chosen prizes: one at the plain cost, the other at the cost with
        // the box's black coin discount passed in. The second is a double, so fractions are kept.
        int cost = 0;
        double allCost = 0;
        std::vector<std::string> names;
        for (const auto& prize : box.Items)
            if (prize.IsSelected())
            {
                cost += prize.GetCost();
                allCost += prize.GetCost(box.GetBlackCoinsDiscount());
                names.push_back(TextLocalExt::Name(prize));
            }
        // Sent even if nothing was chosen; both costs are then 0 and the list of items is empty.
        Tell("Loot", {{ItemId, NameOf(box.Task)},
                      {ContentType, NameOf(box.Type)},
                      {"Gold", box.GoldCoins},
                      {"Black", box.BlackCoins},
                      {"Mastery", ToNumber(box.Mastery)},
                      {"Multykill", ToNumber(box.Multykill)},
                      {"Luck", ToNumber(box.Luck)},
                      {"AP", box.GetAwardPoints()},
                      {"Cost", cost},
                      {"AllCost", allCost},
                      {"Items", fmt::format("{}", fmt::join(names, ", "))}});
    }

    void AnaliticsController::OnWinResult(const WinResult& result)
    {
        // The location is used without a check, so the result has to name a known one.
        const auto location = LocationTypeData::Type(result.Location);
        for (const auto& prize : result.Prizes)
        {
            // Looks the prize up by its bonus in the location's own list. One that is not listed
            // there gets the rarity -1, which sets it apart from a listed prize. A win with
            // several prizes sends an event for each.
            const auto entry = std::ranges::find(location->Prises, prize.GetBonus(), &Count<EBonus>::Id);
            Tell("Artifacts", {{ItemId, NameOf(prize.GetBonus())},
                               {Quantity, prize.Count},
                               {ParamRarity, entry == location->Prises.end() ? -1 : entry->N},
                               {ParamLifeTime, result.Days / 3}});
        }
    }

    // ---- the land ----

    void AnaliticsController::OnTerraChange(const TerraChangeCommand& command)
    {
        // Of all changes to the land, only a deletion that says what was destroyed is told. The
        // checks run in this order because the kind of change can be read only once there is a
        // change.
        if (!command.Change || command.Change->C != ETerraNodeChange::Del || !command.Destroy)
            return;
        // Part of a drone counts as a whole one: a size of 2.1 takes 3. At a price of 10 each and
        // 50 gold gained, the level told is 50 - 3 * 10 = 20, and it falls below zero when the
        // drones cost more than the gain.
        const int drones = MathExtensions::CeilToInt(command.Destroy->Size);
        const int price = PlayerModel::I->TerraPlayer->GetCurrencyCost(ECurrency::DronBlue);
        Tell("Destroy", {{ContentType, NameOf(command.Destroy->TerraObject)},
                         {Level, double{CapsulesConstants::RadarGoldByCube(*command.Destroy)} - drones * price},
                         {"Drones", drones}});
    }

    void AnaliticsController::OnPlayerBuild(const Ref<Building>& building)
    {
        using enum EBuilding;
        const auto cost = building->GetBuildCost();
        const auto* type = building->Type();
        // A building with a known type is counted by its base, so variants of one building share a
        // total; without a type its own id has to do.
        switch (type ? type->BaseId : building->Id)
        {
        case TacticHarvester: NewStats.Add(EAnalit::Harvester, 1); break;
        case TacticPlant: NewStats.Add(EAnalit::Plant, 1); break;
        case TacticOutpost: NewStats.Add(EAnalit::Outpost, 1); break;
        case TacticRadar: NewStats.Add(EAnalit::Assembler, 1); break;
        // The first four kinds are counted by number, these by the amount they cost. DStationB and
        // DTrapB stay with the turrets, while DTurretB and DLaserB go to the walls.
        case DTurret:
        case DLaser:
        case DStation:
        case DStationB:
        case DTrap:
        case DTrapB: NewStats.Add(EAnalit::Turrets, cost.Ammount); break;
        case DTurretB:
        case DLaserB: NewStats.Add(EAnalit::Walls, cost.Ammount); break;
        default:
            // Anything else counts as Eco if it is paid in blue drones, and is left out of the
            // totals if it is not.
            if (cost.Currency == ECurrency::DronBlue)
                NewStats.Add(EAnalit::Eco, cost.Ammount);
        }

        const auto& model = *PlayerModel::I;
        const auto& money = model.Player->Currencies;
        const bool isLacking = cost.Ammount > money.GetFloatMoney(cost.Currency, 0);
        // This price in gold stands unless the cost is in a kind of drone.
        int price = MainConstants::GetGoldCost(cost.Currency) * cost.Ammount;
        bool isPaid = false;
        // For drones the rate comes from the player's own land: 6 drones at 4 each make 24. Only
        // this branch adds to the Build total and can set isPaid; for other currencies the result
        // sent below is 0.
        if (EnumsExtensions::IsDron(cost.Currency))
        {
            price = cost.Ammount * model.TerraPlayer->GetCurrencyCost(cost.Currency);
            NewStats.Add(EAnalit::Build, price);
            isPaid = price <= money.GetMoney(cost.Currency);
        }
        // Comes after the totals on purpose of order: a building that is really a bonus is counted
        // above, but then told as a used bonus and not as a building.
        if (EnumsExtensions::IsBuildBonus(building->Id))
            return OnUseBonus(EnumsExtensions::ToBonus(building->Id));
        // The form follows the name with nothing between them, so form 2 gives the name with a 2
        // at its end.
        Tell(EventBuildings, {{ItemId, fmt::format("{}{}", NameOf(building->Id), building->Form)},
                              {Price, price},
                              {ParamResult, int{isPaid}},
                              {ParamBuy, int{isLacking}}});
    }

    // Drones, allies and buildings share this event, but the price means a fifth of the experience
    // for the first two and gold for buildings. Compare prices only within one kind.
    void AnaliticsController::OnUpgrade(const std::string& id, int price, int level)
    {
        Tell("Upgrades", {{ItemId, id}, {Price, price}, {Level, level}});
    }
}
