// What a citizen says, and the signs over his head.

#include "client/base/buildings/BuildingExt.h"
#include "client/base/citizens/SimulyantProfile.h"
#include "client/battle/hits/animation/ESpecialAnimation.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/PlayerOptions.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikTypeChapter.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/Replica.h"
#include "common/texts/TextResource.h"
#include "common/texts/TextTables.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    namespace
    {
        // What the player had best do next.
        std::optional<EReplica> FindHint()
        {
            // The order of the tests is the order of priority, and the first that holds gives the
            // hint. With four waves due, more than one life left and nothing earlier that applies,
            // the answer is NeedCaptureTerra, and CanGotoBattle is not reached.
            constexpr int manyWaves = 3, spareGold = 500;

            const auto& model = *PlayerModel::I;
            const auto& holding = *model.TerraPlayer;
            const int drones = model.GetMoney(ECurrency::Drons);
            const auto isTooStrong = [&](const auto& attack)
            { return BuildingExt::IsReverseCherep(*attack, holding) > 1; };
            // Defence is advised only while there are drones to spend. With none, even an
            // overwhelming attack falls through to the tests below.
            if (drones > 0 && std::ranges::any_of(holding.Reverse.Attacks, isTooStrong))
                return EReplica::AddDefence;
            if (std::ranges::any_of(holding.Dayliks->Dayliks,
                                    [](const auto& t) { return ServerComponentsExt::CanComplete(*t); }))
                return EReplica::CanCompleteDaylik;
            if (holding.Reverse.Waves > manyWaves)
                return EReplica::NeedCaptureTerra;
            if (model.Player->Currencies.GetLifes() > 1)
                return EReplica::CanGotoBattle;
            // All three must hold: gold strictly above the reserve (500 exactly is not enough), a
            // free delivery slot, and room left among the allies or the drones for what would be
            // delivered.
            if (model.GetMoney(ECurrency::Gold) > spareGold && model.GetFreeSlotsCount(ESlot::Delivery) > 0 &&
                (holding.Allies.ToFullLimit() > 0 || drones < holding.Drons.Limit))
                return EReplica::NeedOrderResources;
            return std::nullopt;
        }
    }

    // ---- remarks ----

    void SimulyantProfile::OnClick()
    {
        // The complaint goes straight to the overload that takes a text, so it is shown even where
        // IsPodval silences the ordinary remark.
        IsBad() ? ShowReplica(TextLocalExt::GetBadReplika(Fraction)) : ShowReplica();
    }

    void SimulyantProfile::ShowReplica()
    {
        if (!PlayerLinks::IsPodval())
            ShowReplica(GetReplika());
    }

    void SimulyantProfile::ShowReplica(const std::string& text)
    {
        ShowReplica(text, Colors::ReplicaText);
    }

    void SimulyantProfile::ShowReplica(const std::string& text, Color color)
    {
        // An empty text means silence. TalkTo and Salute rely on this to make a gesture without
        // words, so the test must stay here, where the overloads meet.
        if (UIImages::I && !text.empty())
            UIImages::I->ShowReplika(GetTransform(), text, color, 0);
    }

    std::string SimulyantProfile::GetReplika() const
    {
        auto& dice = Chance::Source();
        const auto& done = PlayerModel::I->TerraPlayer->Dayliks->CompletedDayliks;
        // Half of the calls look for a hint. If there is none, the second roll is skipped and the
        // general line below is used. Of the other half, one in two recalls a finished task,
        // provided there is one to pick from.
        if (dice.Next(2) == 0)
        {
            if (const auto hint = FindHint())
                return TextLocalExt::GetRandomReplica(*hint);
        }
        else if (!done.empty() && dice.Next(2) == 0)
            if (const auto kind = DaylikTypeChapter::GetSuperId(dice.Pick(done).Id);
                TextLocalExt::Replicas.SimulyantReplicas.contains(kind)) // the story's own deeds are not their talk
                return TextLocalExt::GetRandomReplica(kind, Fraction);
        // This is reached from each branch that found nothing, so the caller gets a general line
        // of his fraction instead of an empty string.
        return TextLocalExt::GetRandomReplica(ETask::None, Fraction);
    }

    // ---- salutes and talks ----

    std::string SimulyantProfile::GetSaluteTeplica() const
    {
        const auto& model = *PlayerModel::I;
        // Only this fraction greets the player by rank and name; the others have a fixed phrase.
        if (Fraction == EMob::FractionLegat)
            return fmt::format("{0}, {1} {2}!", TextResource::ЗдравияЖелаю,
                               TextLocalExt::Name(model.Player->GetZvanie()), model.Character->Name);
        return Fraction == EMob::FractionContrabandist ? TextResource::Здаровбрателло
                                                       : TextResource::Славанашемуспасителю;
    }

    ESpecialAnimation SimulyantProfile::GetSaluteAnimation() const
    {
        return Fraction == EMob::FractionContrabandist ? ESpecialAnimation::SaluteContrabandist
                                                       : ESpecialAnimation::Salute;
    }

    void SimulyantProfile::Salute(Transform& to, std::optional<std::string> text)
    {
        // He is stopped before the delay, because the salute below is made only if he is still in
        // Wait when it runs out.
        SetMove(false);
        StopAnimation();
        // The greeting is made up now and copied into the closure, while the one greeted is held
        // by a Link that can be tested later. A given empty string counts as a value, so it
        // replaces the standard greeting and leaves only the gesture.
        Dock::SetDelay(this, 1,
                       [this, other = Link(&to), line = text.value_or(GetSaluteTeplica())]
                       {
                           // During the delay the other may have vanished, or this citizen may
                           // have been sent off; in both cases the salute is dropped.
                           if (other && State == ESimulyantState::Wait)
                               TalkTo(*other, line, GetSaluteAnimation());
                       });
    }

    std::string SimulyantProfile::GetTalkReplika() const
    {
        constexpr double heard = 0.1;
        // About nine turns in ten return an empty string, which ShowReplica ignores, so a
        // conversation is mostly gestures with a remark now and then.
        return Chance::Source().NextDouble() < heard ? GetReplika() : std::string();
    }

    ESpecialAnimation SimulyantProfile::GetTalkAnimation()
    {
        static constexpr std::array poses{ESpecialAnimation::Talk, ESpecialAnimation::Listen,
                                          ESpecialAnimation::HeadTurn};
        return Chance::Source().Pick(poses);
    }

    Routine SimulyantProfile::TalkTo(Link<SimulyantProfile> other)
    {
        constexpr int longest = 4;
        constexpr float turn = 5, earshot = 4, looksUp = 0.7F;

        // The talk lasts while the partner exists, this citizen is still in Talk and the two are
        // at most 4 apart. It has to be asked anew after each wait, since all three can change
        // meanwhile.
        const auto goesOn = [&]
        {
            return other && State == ESimulyantState::Talk &&
                   Vector3::Distance(other->GetTransform().Position(), GetTransform().Position()) <= earshot;
        };
        // A partner who is walking is not turned, so his walk is not disturbed.
        if (other && !other->IsWalking())
            other->Face(GetTransform().Position(), looksUp);
        // The added one guarantees a first round: draws of 0 to 3 give one to four rounds, each
        // with a turn for either side and a wait of 5 after it.
        for (int left = Chance::Source().Next(longest) + 1; left > 0 && goesOn(); --left)
        {
            TalkTo(other->GetTransform(), GetTalkReplika(), GetTalkAnimation());
            co_await Seconds{turn};
            // The partner is used right below, so he must be checked again after the wait.
            if (!goesOn())
                break;
            // He answers only if he is idle or talking. One who has gone about something else
            // keeps his pose, and his turn passes in silence.
            if (other->State == ESimulyantState::Wait || other->State == ESimulyantState::Talk)
                other->TalkTo(GetTransform(), GetTalkReplika(), GetTalkAnimation());
            co_await Seconds{turn};
        }
        // If the state has changed, another activity has taken over and its animation must not be
        // cut off.
        if (State == ESimulyantState::Talk)
            StopAnimation();
    }

    void SimulyantProfile::TalkTo(const Transform& target, const std::string& text, ESpecialAnimation pose)
    {
        constexpr float turn = 0.5F;

        Face(target.Position(), turn);
        SetPose(pose);
        ShowReplica(text);
    }

    // ---- signs ----

    void SimulyantProfile::ShowDaylik(const Ref<Common::Daylik>& task)
    {
        // The task is stored before the interface is looked for, so that IsAsking and the matching
        // in SimulyantsSystem work without any signs on screen.
        Daylik = task;
        if (!UIImages::I)
            return;
        auto& floats = *UIImages::I;
        const bool isDone = ServerComponentsExt::CanComplete(*task);
        // With the option set, an unfinished task has the informer in place of the sign. Each
        // branch takes down what the other may have put up, because this method runs again
        // whenever the task changes.
        if (!isDone && PlayerModel::I->Options->SimTaskInfo)
        {
            floats.RemoveFloatImage(GetTransform());
            return floats.ShowTaskInformer(GetTransform(), task);
        }

        floats.RemoveTaskInformer(GetTransform());
        // A finished task gets the attention sign and one not yet taken the question sign. One
        // that is taken but unfinished has nothing to ask, so its sign is removed.
        if ((!isDone && task->IsTaked()) || PlayerLinks::IsPodval())
            floats.RemoveFloatImage(GetTransform());
        else
            floats.ShowFloatImage(
                GetTransform(), Sprites::Get(isDone ? &Sprites::Attention : &Sprites::Question), "",
                [task] { UIPlayController::I->ShowDialogOrTryFinish(task); }, true);
        // A citizen who is carrying something, or on his way to fetch it, is not called off, or
        // the load would be left undelivered.
        if (isDone && !Bagage && State != ESimulyantState::GotoTake) // else when he has brought what he carries
            GotoHero();
    }

    bool SimulyantProfile::IsAsking() const
    {
        // A task counts at its two ends, before it is taken and once it can be completed; in
        // between he has nothing to ask of the player.
        return IsEvent() || (Daylik && (!Daylik->IsTaked() || ServerComponentsExt::CanComplete(*Daylik)));
    }

    void SimulyantProfile::CloseDaylik1()
    {
        Daylik = nullptr;
        if (!UIImages::I)
            return;
        UIImages::I->RemoveTaskInformer(GetTransform());
        UIImages::I->RemoveFloatImage(GetTransform());
    }

    void SimulyantProfile::ShowEvent(const std::string& name)
    {
        // The name must be set before ShowEventSign, which copies it into the closure of the sign.
        EventDialog = name;
        GotoHero();
        agent_->Speed = SpeedRun;
        ShowEventSign();
    }

    void SimulyantProfile::ShowEventSign()
    {
        // The closure has its own copy of the name, so the answer does not depend on EventDialog,
        // which CloseEvent clears.
        const auto hear = [this, name = EventDialog]
        {
            if (name == Poll)
            {
                // The poll is handled on the client: its time is noted and its window opened. Any
                // other name is sent to the server as an answered dialog.
                PlayerModel::I->Player->Account.LastOpros = Times::Now;
                UIPlayController::I->ShowDialog([](TaskMapQuestControllerSingle& window) { window.ShowOpros(); });
            }
            else
                ServerController::Game->SendDialogAnswer(name, true, EMob::No, std::nullopt);
            CloseEvent();
        };
        if (UIImages::I)
            UIImages::I->ShowFloatImage(GetTransform(), Sprites::Get(&Sprites::AttentionRaport), "",
                                        Lifetime(this).Guard(hear), true);
    }

    void SimulyantProfile::CloseEvent()
    {
        // Clearing the name also lets ShowDialogEvent bring the same story again, since it refuses
        // one that some citizen still holds.
        EventDialog.clear();
        State = ESimulyantState::Wait;
        if (UIImages::I)
            UIImages::I->RemoveFloatImage(GetTransform());
    }
}
