/*
 * Hangs speech bubbles, quest marks and task panels over things in the world. Spoken lines pass
 * through ShowReplika, which keeps one bubble for a speaker in Replikas and uses NextReplikaTime,
 * shared by all speakers, to hold back idle chatter while another line is being read. Quest marks
 * are worked out afresh for each giver from his daylik and his dialogs, then shown or taken away.
 * Task panels are kept by target in TaskLists, apart from the bubbles, so one target can have
 * both.
 */
#include "client/ui/floats/UIImages.h"

#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/quests/DaylikTaskList.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/tutorial/DialogLogicExt.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/ClearOfPanels.h"
#include "client/ui/floats/FloatPlace.h"
#include "client/ui/floats/FloatRegistry.h"
#include "client/ui/floats/InfoMessageController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Times.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "platform/maths/Chance.h"
#include "platform/scenes/Templates.h"
#include "platform/world/MeshRenderer.h"

// Speech bubbles, and the marks of those who give quests.

namespace Trelvane::Client
{
    namespace
    {
        constexpr float Lift = 15;
        constexpr int SignsReadInSecond = 16;

        int CountSigns(const std::string& utf8)
        {
            // In UTF-8 the bytes that continue a sign have 10 as their top bits, so counting the
            // others counts signs, not bytes: two Cyrillic letters take four bytes and count as 2.
            return static_cast<int>(std::ranges::count_if(utf8, [](char byte) { return (byte & 0xC0) != 0x80; }));
        }

        // What answers the player comes into sight, also when he has moved the view away from his hero.
        const Transform& PlaceOfWords(const Transform& speaker, Color color)
        {
            // The colour tells the kind of line: the hero's words in any colour but ReplicaText
            // are answers to the player, while his idle chatter stays with him even out of sight.
            const auto* camera = Camera::Main();
            const bool isAnswer = &speaker == PlayerLinks::PlayerTransform && color != Colors::ReplicaText;
            // Sight is tested at the point over the head, where the bubble would hang, and at the
            // moment of the call; a bubble does not change its place until the next line.
            if (!isAnswer || !camera || !CameraSystem::I ||
                camera->IsOnScreen(speaker.Position() + UIImages::OverHead, 0))
                return speaker;
            return *CameraSystem::I->Self;
        }

        void Pop(const Transform& target)
        {
            AudioCollection::PlayOuterSoundBindTarget(target.GetObject(), AudioCollection::UiFloatMessage);
        }
    }

    float UIImages::ReadingTime(const std::string& text)
    {
        // The division is of whole numbers: 40 signs give 40 / 16 = 2, plus 1 makes 3 seconds. The
        // added second keeps a text under 16 signs from getting no time at all.
        return static_cast<float>(CountSigns(text) / SignsReadInSecond + 1);
    }

    void UIImages::ShowReplika(const Transform& target, const std::string& info, Color color, float seconds)
    {
        // This comes before NextReplikaTime is touched, so an empty line does not silence the
        // others.
        if (info.empty())
            return Log::Error(fmt::format("ShowReplika: target={0} => text= {1}", target.Name(), info));
        // Chatter is dropped, not queued, while the last line from any speaker still has time to
        // run. Lines in other colours go through at once, and also push the time on for chatter.
        if (color == Colors::ReplicaText && NextReplikaTime > Times::Now)
            return;
        if (seconds <= 0)
            seconds = ReadingTime(info);
        NextReplikaTime = static_cast<double>(Times::Now) + seconds;
        const auto& over = PlaceOfWords(target, color);
        // The search goes by speaker, not by the place where the bubble hangs, so the hero's
        // bubble is found even when it hangs on the camera. No new Destroy is set on this path.
        if (auto* bubble = FloatRegistry::Find(Replikas, target)) // which goes when its first line would
        {
            // The place differs when the hero has left or entered the view since the last line, or
            // when an answer follows chatter.
            if (bubble->GetComponent<WorldPlace>()->Target != &over)
                FloatOver(*bubble, &over, OverHead, Lift);
            return bubble->Show(info, color);
        }

        auto& bubble = FloatRegistry::GetOrCreate(Replikas, target, *InfoMessagePrefab);
        bubble.Show(info, color);
        FloatOver(bubble, &over, OverHead, Lift);
        ClearOfPanels::Keep(bubble, Lift);
        // Keep has to come first: the component it puts on the bubble is taken here as present.
        bubble.GetComponent<ClearOfPanels>()->IsWords = true;
        bubble.GetObject().Destroy(seconds);
        Pop(target);
    }

    void UIImages::ShowReplikaInVisibleCentre(const Transform& target, const std::string& info, Color color,
                                              float seconds)
    {
        auto& object = target.GetObject();
        // A mesh without children gets an empty child at the centre of its box, since its own
        // origin may lie elsewhere. On the next call that child is found and used again.
        if (const auto* renderer = object.GetComponent<MeshRenderer>(); renderer && object.ChildCount() == 0)
            Object::Create("Posicioner", &object).GetTransform().SetPositionAndRotation(renderer->Box().Center, {});
        // The bubble is filed under the first child when there is one, so RemoveReplika finds it
        // by that child's transform, not by the target's.
        ShowReplika(object.ChildCount() > 0 ? object.Child(0)->GetTransform() : target, info, color, seconds);
    }

    void UIImages::RemoveReplika(const Transform& target)
    {
        FloatRegistry::Remove(Replikas, target);
    }

    bool UIImages::IsSaid(const std::string& info) const
    {
        // Just the hero's bubble is asked, and the text must match in full.
        const auto* bubble =
            PlayerLinks::PlayerTransform ? FloatRegistry::Find(Replikas, *PlayerLinks::PlayerTransform) : nullptr;
        return bubble && bubble->InfoText->Content == info;
    }

    void UIImages::ShowRandomReplikas()
    {
        if (!PlayerLinks::IsPlayer)
            return;
        // ReplicaText makes these lines give way to whatever is still being read, and 0 seconds
        // has the time worked out from the length.
        const auto say = [this](const Component& speaker, const std::string& line)
        {
            if (!line.empty()) // not every occasion has one
                ShowReplika(speaker.GetTransform(), line, Colors::ReplicaText, 0);
        };
        auto& chance = Chance::Source();
        const auto& givers = QuestPersonControlSystem::I().QuestPersons;
        const auto& allies = PlayerLinks::PlayerAllies;
        // Draws other than 0, 1 and 5 stay silent. So does a draw whose list is empty or whose
        // pick has no profile; nobody else is tried in its place.
        const int lot = chance.Next(9);
        if (lot == 0)
        {
            say(*PlayerLinks::PlayerTransform, TextLocalExt::GetRandomReplica(*PlayerModel::I->Character));
        }
        else if (lot == 1 && allies && !allies->Allies.empty())
        {
            if (const auto& ally = chance.Pick(allies->Allies); ally && ally->AllyCounter)
                say(*ally, TextLocalExt::GetRandomReplica(ally->AllyCounter->Id));
        }
        else if (lot == 5 && !givers.empty())
        {
            if (const auto& giver = chance.Pick(givers); giver && giver->Person)
                say(*giver, TextLocalExt::GetRandomReplica(giver->Person->Id));
        }
    }

    void UIImages::ShowBossMessage()
    {
        const auto& terra = PlayerModel::I->Terra;
        if (!terra || terra->Bosses.empty())
            return;
        const auto& boss = *Chance::Source().Pick(terra->Bosses);
        // The boss is picked before this test, so an unknown one ends the call even if others in
        // the list are known.
        if (boss.Knowing == EBossKnowing::None)
            return;
        const auto plan = boss.GetPlan(PlayerModel::I->Counters().TerraForce);
        if (const auto line = TextLocalExt::GetBossMessage(boss, plan); !line.empty())
            UIPlayController::ShowNotification(line, boss.Id);
        else
            Log::Error(fmt::format("No boss messge: {0} - {1}", NameOf(boss.Id), NameOf(plan)));
    }

    void UIImages::ShowQuestImagesDelay(float delay)
    {
        // The givers are read when the delay runs out, so the marks show the state of that moment.
        Delay(delay, [this] { ShowQuestImages(); });
    }

    void UIImages::ShowQuestImages()
    {
        // Marks that already stand are left as they are.
        if (UIController::I && UIController::I->PageBelowHints() == ESubScreen::OuterBattle)
            return;
        for (const auto& person : QuestPersonControlSystem::I().QuestPersons)
            if (person)
                ShowQuestImages(*person);
    }

    void UIImages::ShowQuestImages(QuestPersonProfile& person)
    {
        auto& place = person.GetTransform();
        if (!person.QuestPerson)
            return RemoveFloatImage(place);
        // A daylik ready to be handed in wins over dialogs and gives the Attention mark. Otherwise
        // the giver needs an active dialog to get the Question mark; with neither, his mark is
        // removed.
        const auto daylik = PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(person.QuestPerson->Id);
        const bool isDone = daylik && ServerComponentsExt::CanComplete(*daylik);
        if (!isDone)
        {
            DialogLogic logic;
            logic.Init(PlayerModel::Params, PlayerModel::I->Character);
            if (!logic.FirstNextActiveDialog(person.QuestPerson))
                return RemoveFloatImage(place);
            // This method runs again and again for the same givers, so a place is added once,
            // compared by address.
            if (std::ranges::find(ShowPathTargets, &place, &Link<Transform>::Get) == ShowPathTargets.end())
                ShowPathTargets.emplace_back(&place);
        }
        ShowFloatImage(
            place, Sprites::Get(isDone ? &Sprites::Attention : &Sprites::Question), "",
            [giver = Link(&person)] { giver->ShowDialog(); }, true);
    }

    void UIImages::ShowTaskInformer(const Transform& target, const Ref<Daylik>& daylik)
    {
        // The bonus image is put at the list's width less this inset: on a list 300 wide its x is
        // 250.
        constexpr float bonusInset = 50;
        // Without the panel's template a plain mark takes its place, with the same action on a
        // click.
        if (!Templates::Exists("UI/Floats/TaskList"))
        {
            ShowFloatImage(
                target, Sprites::Get(&Sprites::Question), "",
                [daylik] { UIPlayController::I->ShowDialogOrTryFinish(daylik); }, true);
            return;
        }
        auto& list =
            FloatRegistry::GetOrCreate(TaskLists, target, Templates::Get<DaylikTaskList>("UI/Floats/TaskList"));
        list.ShowTaskInfo(daylik, true);
        FloatOver(list, &target, OverHead, Lift);
        ClearOfPanels::Keep(list, Lift);
        SceneComponentsExt::SetOnClick(*list.Button, [daylik] { UIPlayController::I->ShowDialogOrTryFinish(daylik); });
        if (!daylik->IsShort())
            list.Button->Image->Sprite = Sprites::Get(&Sprites::MessageYellow);
        Pop(target);
        // The third image is the one for the bonus, so a list with fewer is finished here.
        if (list.Images.size() < 3)
            return;
        const auto bonus = list.Images[2];
        bonus->Sprite = ImageExt::GetSprite(daylik->Bonus);
        // By the next frame the layout has given the list its width.
        Dock::SetDelay(
            &list, 0, [&list, bonus]
            { bonus->GetTransform().SetLocalPosition({list.GetComponent<Rectangle>()->Width() - bonusInset, 0, 0}); });
    }

    void UIImages::RemoveTaskInformer(const Transform& target)
    {
        FloatRegistry::Remove(TaskLists, target);
    }
}
