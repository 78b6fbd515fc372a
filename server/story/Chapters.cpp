#include "base/Guid.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/PlayerActiveBonus.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/Location.h"
#include "common/terra/holding/LentDrons.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/battle/Bosses.h"
#include "server/maps/Maps.h"
#include "server/maps/Wars.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"
#include "server/requests/Career.h"
#include "server/social/SocialPlace.h"
#include "server/story/Story.h"

// The course of the chapters.

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        struct Chapter
        {
            ELocation Location;
            ETask FirstQuest;           // each brings the next one
            ETutorialStep End;          // from this step on it is over
            std::string_view LastScene; // or once this dialog has been held
        };

        constexpr Chapter Chapters[]{
            {ELocation::T1Landing, ETask::T3HealBox, ETutorialStep::T07CaptureTerraEnd, "T07End"},
            {ELocation::T2Allies, ETask::T8Brutos, ETutorialStep::T11RadarBegin, "T10-3-EventBrutos"},
            {ELocation::T3Defence, ETask::T11Radar, ETutorialStep::T14RefugeesBegin, "T13FinalEvent"},
            {ELocation::T4Boss, ETask::T14Refugees, ETutorialStep::T16BossEnd, "T16End"},
        };

        const Chapter* Find(ELocation location)
        {
            const auto* const chapter = std::ranges::find(Chapters, location, &Chapter::Location);
            return chapter == std::end(Chapters) ? nullptr : chapter;
        }

        bool IsLastSceneTold(Request& request, const Chapter& chapter)
        {
            const auto& told = request.Me().Ledger.Read().Told;
            return std::ranges::find(told, chapter.LastScene) != told.end();
        }

        bool IsOver(Request& request, const Chapter& chapter)
        {
            return request.ReadPlayer().Tutorial.TutorialStep >= chapter.End || IsLastSceneTold(request, chapter);
        }

        // The captain needs no medkits any more.
        void ForgetFirstTalk(Request& request)
        {
            if (const auto captain = request.Hero().QuestProfile->GetQuestPerson(EMob::Capitan))
                std::erase_if(captain->NextDialogs, [](const auto& next) { return next.Title == "T03FindCapsule"; });
        }

        // A new map in place of the old one, which the player gets without having asked.
        Outcome MoveTo(Request& request, ELocation location)
        {
            EndLocation(request);
            request.Player().CurrentTerra.clear();
            if (const auto failure = MakeMap(request.Me(), location, ETask::None))
                return Failed(failure->Text);
            JoinWar(request);
            EnterSocialMap(request, {});
            SetStoryStep(request, LocationTypeData::Type(location)->TutorialStep);
            ForgetFirstTalk(request);
            SendInventory(request);
            SendProfile(request);
            SendMap(request);
            return Done;
        }

        // Some seconds after a chapter's end the next one comes.
        Outcome LeadOn(Request& request)
        {
            constexpr int pause = 6, untilTalk = 20, longestTalk = 90; // he may still hear another one out

            const auto* chapter = Find(request.ReadTerra().Location);
            auto& over = request.By().ChapterOver;
            if (!chapter || !IsOver(request, *chapter))
            {
                over = 0;
                return Done;
            }
            if (over == 0)
                over = Times::Now;
            const auto& talk = request.By().Talk.Current;
            const bool isTalking = talk.Replica && talk.GetDialog() == chapter->LastScene;
            const int wait = isTalking ? longestTalk : IsLastSceneTold(request, *chapter) ? pause : untilTalk;
            if (Times::Now < over + wait)
                return Done;
            over = 0;
            const auto* const next = chapter + 1;
            return MoveTo(request, next == std::end(Chapters) ? PlayerLocations().CurrentLocation : next->Location);
        }

        // They stay with him, and his outpost comes with them.
        void TakeInRefugees(Request& request)
        {
            constexpr int people = 7, outposts = 1;

            auto& counters = request.Holding().Counters;
            counters.AddLoyalCitizens(people, true);
            counters.AdditionCapsulesPoints += outposts;
            request.Send(EventCode::Counters, counters);
        }

        // A boulder lies on the way to two of his aims. Who has sent his drones to other stones gets new ones.
        Outcome LendDrones(Request& request)
        {
            if (!request.ReadTerra().IsChapter())
                return Done;
            const auto& player = request.ReadPlayer();
            constexpr auto kind = ECurrency::DronYellow;
            const int lent = LentDrons::Count(kind, request.ReadHolding(), player.Tutorial.TutorialStep);
            if (const int missing = lent - player.Currencies.GetMoney(kind); missing > 0)
            {
                request.Player().AddMoney(kind, missing, ECurrencySource::Tutor);
                SendCurrencies(request);
            }
            return Done;
        }

        // The first boulder is a large one, and would keep a drone busy for minutes.
        void GiveAccelerator(Request& request)
        {
            request.Send(EventCode::Bonus, request.Player().Bonuses.Add(EBonus::UskorDestroy, 1));
        }

        // The way to the master of the cliffs is open from the first: who has beaten him already need not look for him.
        Outcome CountEarlyVictory(Request& request)
        {
            const auto isOpen = [](const auto& quest)
            { return quest->Id == ETask::T16Boss && quest->State == EDaylikState::Started; };
            if (request.ReadTerra().Location != ELocation::T4Boss || request.ReadTerra().GetBoss(EMob::BossCyborg) ||
                std::ranges::none_of(request.ReadHolding().Dayliks->Dayliks, isOpen))
                return Done;
            Quests::Count(request, request.Holding().Dayliks->GetDaylik(ETask::T16Boss), 1);
            return Done;
        }

        // The captain would speak of it, and lie over it, before it has landed.
        bool IsBuildingNow(Request& request)
        {
            return std::ranges::any_of(
                request.ReadTerra().Buildings.Buildings, [](const auto& building)
                { return building->IsBuild() && building->T + building->GetBuildTime() > Times::Now; });
        }

        // Mage and champion are as strong as elsewhere: a beginner would fall to them again and again. What protects
        // him after a landing begins anew before he meets them.
        void Protect(Request& request, ETask done)
        {
            static constexpr std::array before{ETask::T13Energy, ETask::T14Refugees, ETask::T15Outpost};

            if (std::ranges::find(before, done) != before.end())
                request.Send(EventCode::ActiveBonus, request.Player().UseNeuyaz());
        }

        // In the story nobody has to fetch his reward: what is done is over, a moment after he has seen it.
        Outcome FinishMissions(Request& request)
        {
            // What the captain has to say then, and show.
            static constexpr std::pair<ETask, const char*> words[]{
                {ETask::T3HealBox, "T03Camera"}, {ETask::T9Harvest, "T10Settlers"}, {ETask::T11Radar, "T12Turrets"},
                {ETask::T12Defence, "T13Power"}, {ETask::T15Outpost, "T16Gate"},    {ETask::T16Boss, "T16End"},
            };

            const auto isDone = [](const auto& quest)
            { return quest->Duration == EDuration::Mission && quest->State == EDaylikState::Completed; };
            const auto& quests = request.ReadHolding().Dayliks->Dayliks;
            if (!request.ReadTerra().IsChapter() || std::ranges::none_of(quests, isDone) || IsBuildingNow(request))
                return Done;
            const auto open = request.Holding().Dayliks->Dayliks;
            const auto quest = *std::ranges::find_if(open, isDone);
            if (const auto finished = Quests::Finish(request, quest); !finished.IsDone())
                return finished;
            if (quest->Id == ETask::T3HealBox)
                ForgetFirstTalk(request);
            else if (quest->Id == ETask::T14Refugees)
                TakeInRefugees(request);
            else if (quest->Id == ETask::T5Craft)
                GiveAccelerator(request);
            Protect(request, quest->Id);
            for (const auto& [done, scene] : words)
                if (quest->Id == done)
                    Quests::Show(request, scene);
            return CountEarlyVictory(request);
        }

        // What ends a chapter follows its last quest. The script sees that end only while he plays.
        Outcome BeginLastScene(Request& request)
        {
            struct Scene
            {
                ELocation Location;
                ETask After;
                ETutorialStep Step;
            };
            static constexpr Scene scenes[]{
                {ELocation::T1Landing, ETask::T7CaptureTerra, ETutorialStep::T07CaptureTerraOk},
                {ELocation::T2Allies, ETask::T10Loyalists, ETutorialStep::T10LoyalistsEnd},
                {ELocation::T3Defence, ETask::T13Energy, ETutorialStep::T13EnergyBoss}, // the last attack on the radar
            };

            const auto* const scene = std::ranges::find(scenes, request.ReadTerra().Location, &Scene::Location);
            const auto& done = request.ReadHolding().Dayliks->Stata;
            if (scene != std::end(scenes) && std::ranges::find(done, scene->After, &DaylikStata::Id) != done.end())
                SetStoryStep(request, scene->Step);
            return Done;
        }

        // Of the kind that he has learned to fight with, and a good one.
        void GiveWeapon(Request& request)
        {
            constexpr int flawless = 100;

            const auto& held = request.ReadHero().Equipment->RightWeapon;
            if (!held || held->IsKulak() || !held->Type())
                return;
            request.Me().Inventory->TryAddToInventory(held->Type()->ToWeapon(ERarety::Rare, flawless), true);
            SendInventory(request);
        }

        // Every chapter has a land to take, people to pay and wounds to heal. What that needs comes once.
        void Provide(Request& request, const Chapter& chapter)
        {
            constexpr int gold = 2000, healBoxes = 8;
            constexpr int turretDrones = 10; // as many as turrets are asked for: in an attack nobody can wait for more

            if (!TryNoteGift(request, FirstChaptersGift + static_cast<int>(&chapter - Chapters)))
                return;
            auto& player = request.Player();
            const auto fillUp = [&player](ECurrency currency, int count)
            {
                if (const int missing = count - player.Currencies.GetMoney(currency); missing > 0)
                    player.AddMoney(currency, missing, ECurrencySource::Tutor);
            };
            fillUp(ECurrency::Gold, gold);
            if (chapter.Location == ELocation::T2Allies)
                GiveWeapon(request);
            if (chapter.Location == ELocation::T3Defence)
                fillUp(ECurrency::DronRed, turretDrones);
            SendCurrencies(request);
            if (TutorialOptoinsExt::IsShowUsePanel(player.Tutorial.TutorialStep)) // where they are used
                request.Send(EventCode::Bonus, player.Bonuses.Add(EBonus::HealBox, healBoxes));
        }

        Outcome SetStep(Request& request, ETutorialStep step)
        {
            if (step > request.ReadPlayer().Tutorial.TutorialStep || request.IsDeveloper())
                request.Player().Tutorial.TutorialStep = step;
            return Done;
        }
    }

    void BeginStory(Request& request)
    {
        auto& player = request.Player();
        player.Locations->CurrentLocation = player.Location = ELocation::T1Landing;
        player.CurrentTerra = NewGuid();
        player.Tutorial.TutorialStep = LocationTypeData::Type(ELocation::T1Landing)->TutorialStep;
        request.Hero().QuestProfile->SetTutorialStart();
        SendProfile(request);
    }

    void EndStory(Request& request)
    {
        auto& player = request.Player();
        player.Tutorial.TutorialStep = ETutorialStep::Finish;
        ForgetFirstTalk(request);
        Quests::EndTasks(request, ETaskStatus::Failed);
        if (request.Me().Map->Exists())
        {
            TakeOrdersAlong(request);
            Bosses::TakeLeftChests(request);
            Career::CountMap(request);
        }
        player.Locations->CurrentLocation = PlayerLocations().CurrentLocation;
        request.Me().Map->Replace(nullptr);
        request.By().IsInWorld = false;
        player.Location = player.Locations->CurrentLocation;
        player.CurrentTerra = NewGuid();
        SendProfile(request);
    }

    bool IsLastScene(ELocation chapter, std::string_view dialog)
    {
        const auto* const row = Find(chapter);
        return row && row->LastScene == dialog;
    }

    bool CanRepeatChapter(Request& request, ELocation chapter)
    {
        const auto& player = request.ReadPlayer();
        return TutorialOptoinsExt::IsTutorial(player.Tutorial.TutorialStep) && Find(chapter) &&
               chapter <= player.Locations->CurrentLocation;
    }

    void ContinueStory(Request& request)
    {
        const auto* chapter = Find(request.ReadTerra().Location);
        if (!chapter)
            return;
        const auto& quests = *request.ReadHolding().Dayliks;
        const auto isMission = [](const auto& quest) { return quest->Duration == EDuration::Mission; };
        if (quests.CompletedDayliks.empty() && std::ranges::none_of(quests.Dayliks, isMission))
            Provide(request, *chapter);
        Quests::ContinueMissions(request, chapter->FirstQuest, EMob::Capitan);
    }

    void SetStoryStep(Request& request, ETutorialStep step)
    {
        if (request.ReadPlayer().Tutorial.TutorialStep >= step)
            return;
        auto& tutorial = request.Player().Tutorial;
        tutorial.TutorialStep = step;
        request.Send(EventCode::TutorialOptoins, tutorial);
    }

    void AddStoryRequests(RequestTable& table)
    {
        table.Id(OperationCode::TutorialStep, EAsker::Player, &SetStep);
        table.MapChore("finished missions", &FinishMissions);
        table.MapChore("the story's next chapter", &LeadOn);
        table.MapChore("drones for a boulder", &LendDrones);
        table.MapChore("a chapter's last scene", &BeginLastScene);
        table.MapChore("a boss beaten early", &CountEarlyVictory);
        AddTutorCommands(table);
        AddRuins(table);
    }
}
