/*
 * Keeps the widgets that float over things in the 3D world: makes them on request, finds them
 * again by their target, and hides or drops them. Most kinds sit in a registry keyed by the
 * target's transform; building panels, ground rewards and harvest badges are lists, searched by
 * what they belong to. Every frame moves the building panels and purges the registries, while a
 * slower beat starts the rarer jobs. CloseAll tears widgets down, and OpenAll has their owners ask
 * for them again, so the two belong together.
 */
#include "client/ui/floats/UIImages.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/buildings/PetrolTimer.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/base/grid/GridCell.h"
#include "client/base/info/InfoImagesControllerUniversal.h"
#include "client/base/landing/FloatButtonController.h"
#include "client/battle/buildings/TerraMarketController.h"
#include "client/battle/hero/FloatProgressController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/rewards/FlyerController.h"
#include "client/quests/DaylikTaskList.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/ClearOfPanels.h"
#include "client/ui/floats/FloatImageController.h"
#include "client/ui/floats/FloatPlace.h"
#include "client/ui/floats/FloatRegistry.h"
#include "client/ui/floats/FloatSelectionController.h"
#include "client/ui/floats/FloatTimerController.h"
#include "client/ui/floats/InfoImagesControllerGold.h"
#include "client/ui/floats/InfoMessageController.h"
#include "client/ui/widgets/InfoFonButtonController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/BaseBuildings.h"
#include "common/terra/buildings/Building.h"
#include "platform/maths/Chance.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    RECORDS(UIImages)

    namespace
    {
        // ShowFloatImage hands this lift both to FloatOver and to ClearOfPanels::Keep, so that the
        // two work from the same figure.
        constexpr float QuestMarkLift = 25;
        // Tolerance on the ground plane within which two reward icons count as standing on one
        // spot; height plays no part.
        constexpr float SameSpot = 0.1f;

        // The seconds of the round in which the rare jobs run.
        constexpr int QuestMarksSecond = 2, QuestMarksSecond2 = 17, ChatterSecond = 5, ReminderSecond = 10;

        // Widgets elsewhere are only switched off and stay registered, so they come back when the
        // player returns to their land.
        template <class Widget>
        void ShowOnly(const UIImages::Registry<Widget>& widgets, const MapPos& terra)
        {
            for (const auto& [target, widget] : widgets)
                widget->SetActive(ClientPositionExt::IsOnLand(terra, target->Position()));
        }
    }

    void UIImages::OnWake()
    {
        // The static CloseAll and OpenAll reach the screen through this link, and the instance
        // that woke last holds it.
        I = this;
        // An atlas left empty doesn't wipe the one that ImageExt already holds, so a scene may set
        // only some of the three.
        if (BuildingAtlas)
            ImageExt::IcoAtlas = BuildingAtlas;
        if (MainAtlas)
            ImageExt::MainAtlas = MainAtlas;
        if (SocialAtlas)
            ImageExt::SocialAtlas = SocialAtlas;
        // After a landing GameReveal lets gains show; back from the hero's menu nobody does.
        if (GameEvents::IsPlayer)
            noCurrencies = false;
    }

    void UIImages::OnEnable()
    {
        // Accepts and ignores whatever an event passes, so one handler serves several events
        // whatever their arguments are.
        const auto refreshMarks = [this](const auto&...) { ShowQuestImagesDelay(0.3f); };
        Listen(PlayerModel::I->OnUpdateQuestProfile, refreshMarks);
        Listen(ServerController::Game->OnDialog, refreshMarks);
        Listen(ServerController::Game->OnUpdateDaylik, refreshMarks);
        Listen(GameEvents::OnTutorialStep, refreshMarks);
        Listen(GameEvents::OnChangeBuilding, &UIImages::OnChangeBuilding);

        // The type of the first argument selects the OnUpdate overload, so a new kind of gain
        // needs an overload of its own before its event can be listened to here.
        const auto showChange = [this](const auto& what, int add) { OnUpdate(what, add); };
        Listen(GameEvents::OnUpdateElement, showChange);
        Listen(GameEvents::OnUpdateCollection, showChange);
        Listen(GameEvents::OnUpdateBonus, showChange);
        Listen(GameEvents::OnAchiverPersons, showChange);
        Listen(GameEvents::OnUpdateCurrency, showChange);
        Listen(GameEvents::OnUpdateAlly, showChange);
    }

    // The widgets follow their targets by themselves, once the camera has come to rest.
    void UIImages::OnFrame()
    {
        UpdateInfos();
        // Has to run before RareUpdate: ShowOnly reads the position of each key there without
        // checking that the target still lives.
        ForgetDead();
        if (second_.Frame())
            RareUpdate();
    }

    // Backwards, since a panel may leave the list.
    void UIImages::UpdateInfos()
    {
        // One Move may drop several panels, hence the second look at the size. With three panels,
        // if Move at i = 2 leaves one in the list, i = 1 is skipped and i = 0 is still moved. An
        // empty list ends at the first test, before the unsigned index matters.
        for (size_t i = Infos.size(); i-- > 0;)
            if (i < Infos.size() && Infos[i] && Infos[i]->IsActive)
                Infos[i]->Move();
    }

    void UIImages::ForgetDead()
    {
        // A new registry needs its own line here. The lists are cleaned elsewhere: GoldImages and
        // ShowPathTargets in RareUpdate, Infos in ShowBuildingInfos.
        FloatRegistry::ForgetDead(Images);
        FloatRegistry::ForgetDead(Replikas);
        FloatRegistry::ForgetDead(TaskLists);
        FloatRegistry::ForgetDead(FloatImages);
        FloatRegistry::ForgetDead(FloatButtons);
        FloatRegistry::ForgetDead(FloatSelections);
        FloatRegistry::ForgetDead(FloatProgresses);
    }

    void UIImages::RareUpdate()
    {
        // The cleaning and the filter by land come before the test for a normal game, so they go
        // on in other modes too.
        RemoveDead(ShowPathTargets);
        RemoveDead(GoldImages);
        // The filter runs only when the player's land has changed; a widget made in between keeps
        // its own state until the next change.
        if (const auto& terra = PlayerLinks::PlayerMapPos(); !terra.IsEqual(prevPos_))
        {
            prevPos_ = terra;
            ShowOnly(TaskLists, terra);
            ShowOnly(FloatImages, terra);
        }
        // Counts on even when the jobs below are held back, so a job whose second passes outside a
        // normal game waits for the next round. Example: count 47 gives 47 % 30 = 17, which
        // refreshes the quest marks, 15 beats after they were refreshed at 32.
        ++RareUpdateCount;
        if (!UIController::I || !UIController::I->IsNormalGame())
            return;
        ShowBuildingInfos();
        switch (RareUpdateCount % RareUpdateCountMax)
        {
        case QuestMarksSecond:
        case QuestMarksSecond2: ShowQuestImages(); break;
        case ChatterSecond: ShowRandomReplikas(); break;
        case ReminderSecond:
            // One draw decides both messages, so a round brings the boss, the reminder or neither,
            // but not both.
            if (const int lot = Chance::Source().Next(10); lot == 5)
                ShowBossMessage();
            else if (lot == 0 && !StoryRules::NobodyTalksOfTasks())
                UIPlayController::ShowSelectedDaylikMessage();
        }
    }

    void UIImages::CloseAll(bool statics)
    {
        // Without a screen nothing happens, and the triggers keep their flags as they are.
        if (!I)
            return;
        SceneComponentsExt::DestroyAndClearGO(I->Infos);
        SceneComponentsExt::DestroyAndClearGO(I->Images);
        SceneComponentsExt::DestroyAndClearGO(I->TaskLists);
        SceneComponentsExt::DestroyAndClearGO(I->GoldImages);
        SceneComponentsExt::DestroyAndClearGO(I->FloatImages);
        SceneComponentsExt::DestroyAndClearGO(I->FloatButtons);
        if (statics)
            I->HideTerraRewards();
        // A trigger that believes it has its badge asks for none.
        for (const auto& trigger : TerraTriggerController::Triggers)
            if (trigger)
                trigger->IsGoldOn = true;
    }

    void UIImages::OpenAll()
    {
        // Takes back the flag that CloseAll set; as long as it stands, a trigger asks for no
        // badge.
        for (const auto& trigger : TerraTriggerController::Triggers)
            if (trigger)
                trigger->IsGoldOn = false;
        PlayerOptionsExt::ApplySimTaskInfo();
        // Nothing remembers what CloseAll destroyed, so citizens, buildings and markets are each
        // told to put up their signs again from their own state.
        if (SimulyantsSystem::I)
            for (const auto& citizen : SimulyantsSystem::I->Simulyants)
                if (citizen && citizen->IsEvent())
                    citizen->ShowEventSign();
        if (const auto* buildings = BuildingList::I().Model)
            for (const auto& building : buildings->Buildings)
                if (auto* view = BuildingExt::GetView(*building))
                {
                    // A building without pictures has no panel to bring back, so it is left alone.
                    if (!view->NowPics.empty())
                        view->UpdatePics();
                    if (auto* market = view->GetComponent<TerraMarketController>())
                        market->ShowOpenMarket();
                }
        // Only this last step needs the screen itself; what comes before it runs without one.
        if (I)
            I->ShowQuestImagesDelay(0.3f);
    }

    // ---- panels over buildings ----

    void UIImages::ShowBuildingInfos()
    {
        RemoveDead(Infos);
        // Walks a copy, because Remove erases from Infos. RemoveDead has just run, so the copied
        // panels need no test of their own, only their building does.
        for (const auto& panel : std::vector(Infos))
            if (panel->Building)
                panel->Show();
            else
                Remove(*panel);
    }

    void UIImages::ShowFloatInfo(BuildingFrontController& bfc, bool showAll, bool sounded)
    {
        // Other players' buildings and inactive ones are turned away before anything happens, the
        // sound included.
        if (bfc.Building->Owner != PlayerModel::Id() || !bfc.Building->IsActive())
            return;
        if (showAll) // it would lie over the figures
            UIPlayController::I->PutOffNews();
        auto* panel = GetFloatImage(bfc);
        if (!panel)
        {
            panel = Clone(&Templates::Get<InfoImagesControllerUniversal>("UI/Base/BuildingInfo"),
                          {.Parent = &OuterCanvases::I->BuildButtonsCanvas->GetObject()});
            // Listed before Init, so GetFloatImage already finds the panel while Init runs and no
            // second one is made.
            Infos.emplace_back(panel);
            panel->Init(bfc, showAll);
        }
        else if (bfc.NowPics.empty())
        {
            // The building has nothing more to show, so asking for its panel closes it.
            Remove(*panel);
        }
        else
        {
            // With showAll the panel's state is flipped, without it the state is kept: for a panel
            // whose ShowAll is true, true != true gives false and folds it, while true != false
            // gives true and leaves it open.
            panel->Init(bfc, panel->ShowAll != showAll);
        }
        if (sounded)
            AudioCollection::BuildOpenStats();
    }

    InfoImagesControllerUniversal* UIImages::GetFloatImage(const BuildingFrontController& bfc) const
    {
        // The list may hold dead links until ShowBuildingInfos cleans it, so each one is tested
        // before its building is compared.
        const auto found =
            std::ranges::find_if(Infos, [&bfc](const auto& panel) { return panel && panel->Building == &bfc; });
        return found == Infos.end() ? nullptr : found->Get();
    }

    void UIImages::RemoveFloatImage(const BuildingFrontController& bfc)
    {
        if (auto* panel = GetFloatImage(bfc))
            Remove(*panel);
    }

    void UIImages::Remove(InfoImagesControllerUniversal& imgs)
    {
        // Out of the list first, so that neither UpdateInfos nor GetFloatImage meets a panel that
        // is on its way out.
        std::erase(Infos, &imgs);
        imgs.SetActive(false); // it lives until the frame has been drawn
        imgs.DestroyObject();
    }

    // ---- one of a kind for each target ----

    Image* UIImages::ShowFloatImage(const Transform& target, const Picture& sprite, const std::string& sound,
                                    Action onClick, bool nativeSize)
    {
        // An image that already floats over the target is taken again, with its button if it has
        // one; a call without onClick leaves an earlier click in place.
        auto& image = FloatRegistry::GetOrCreate(Images, target, *ImagePrefab);
        if (onClick)
        {
            image.TakesTouches = true;
            if (!image.GetComponent<Button>())
            {
                image.SetActive(false); // its style counts when it wakes
                image.GetObject().AddComponent<Button>().Style = "Bare";
                image.SetActive(true);
            }
            SceneComponentsExt::SetOnClick(*image.GetComponent<Button>(), std::move(onClick));
        }
        if (!sound.empty())
            AudioCollection::PlayUIsound(sound, 0.7f);
        image.Sprite = sprite;
        // Without a picture there is no native size to take, so the image keeps the size it has.
        if (nativeSize && sprite)
            image.SetNativeSize();
        FloatOver(image, &target, OverHeadQuest, QuestMarkLift);
        // Asks the image and not onClick, which was moved from above and tells nothing reliable
        // any more. This also covers an image made clickable by an earlier call.
        if (image.TakesTouches)
            ClearOfPanels::Keep(image, QuestMarkLift);
        return &image;
    }

    Image* UIImages::GetImage(const Transform& target) const
    {
        return FloatRegistry::Find(Images, target);
    }

    void UIImages::RemoveFloatImage(const Transform& target)
    {
        // With its mark gone the person no longer counts as having something to say.
        std::erase(ShowPathTargets, &target);
        FloatRegistry::Remove(Images, target);
    }

    void UIImages::ShowBad(const Transform& target, const PetrolTimer& bad)
    {
        // While a sign is up, a further call changes neither picture nor sound; RemoveBad has to
        // come first.
        if (FloatRegistry::Find(FloatImages, target))
            return;
        FloatRegistry::GetOrCreate(FloatImages, target, *FloatImagePrefab).Show(target, bad.GetSprite());
        AudioCollection::PlayOuterSoundBindTarget(target.GetObject(), AudioCollection::UiFloatMessage);
    }

    void UIImages::RemoveBad(const Transform& target)
    {
        FloatRegistry::Remove(FloatImages, target);
    }

    FloatButtonController* UIImages::CreateFloatButton(const Transform& target)
    {
        return &FloatRegistry::GetOrCreate(FloatButtons, target,
                                           Templates::Get<FloatButtonController>("UI/Base/FloatButton"));
    }

    void UIImages::ShowFloatButton(const Transform& target, const Picture& sprite, const std::string& text,
                                   Action onClick)
    {
        // An existing button is shown anew with the new picture, text and action, unlike a
        // progress bar, which ShowProgress leaves untouched.
        CreateFloatButton(target)->Show(target.GetTransform(), sprite, text, std::move(onClick));
    }

    void UIImages::RemoveFloatButton(const Transform& target)
    {
        FloatRegistry::Remove(FloatButtons, target);
    }

    FloatSelectionController* UIImages::CreateFloatSelection(const Transform& target)
    {
        return &FloatRegistry::GetOrCreate(FloatSelections, target, *SelectionPrefab);
    }

    void UIImages::RemoveFloatSelection(const Transform& target)
    {
        FloatRegistry::Remove(FloatSelections, target);
    }

    void UIImages::ShowProgress(const Transform& target, float time)
    {
        if (!FloatRegistry::Find(FloatProgresses, target))
            FloatRegistry::GetOrCreate(FloatProgresses, target,
                                       Templates::Get<FloatProgressController>("UI/Floats/Progress"))
                .Show(target.GetTransform(), time);
    }

    void UIImages::RemoveProgress(const Transform& target)
    {
        FloatRegistry::Remove(FloatProgresses, target);
    }

    void UIImages::ShowFloatTime(const Transform& target, float time)
    {
        // Entered in no registry, so two calls give two timers, and neither CloseAll nor a Remove
        // method reaches them.
        FloatRegistry::Create(*TimerPrefab).Show(target, time);
    }

    // ---- rewards on the ground ----

    void UIImages::ShowStaticImages(Vector3 pos, const Picture& sprite)
    {
        // Makes it harmless to call ShowTerraRewards repeatedly: a spot that has its icon gets no
        // second one, and the first picture stays.
        if (std::ranges::any_of(StaticImages, [pos](const auto& icon)
                                { return ClientPositionExt::IsEqualXZ(icon->Pos, pos, SameSpot); }))
            return;
        StaticImages.emplace_back(&FloatRegistry::Create(*StaticImagePrefab))->Show(pos, sprite);
    }

    void UIImages::ShowTerraRewards()
    {
        for (auto* terra : GlobalMapGenerator2::I->GetPlayerTerras())
            ShowTerraRewards(*terra);
    }

    void UIImages::ShowTerraRewards(TerraDataBehaviour& terra)
    {
        // A cell may be missing or hold no reward, and some rewards want no icon. The icon is
        // placed one unit above the middle of its cell.
        for (const auto& cell : terra.GetRewardsFromGroung())
            if (cell && cell->Reward && cell->Reward->IsNeedIco())
                ShowStaticImages(cell->Center + Vector3::Up, ImageExt::GetSpriteCircle(cell->Reward->R));
    }

    void UIImages::HideTerraRewards()
    {
        SceneComponentsExt::DestroyAndClearGO(StaticImages);
    }

    // ---- badges over what can be harvested ----

    InfoImagesControllerGold* UIImages::FindBadge(const TerraTriggerController& target) const
    {
        const auto found = std::ranges::find_if(GoldImages, [&target](const auto& badge)
                                                { return badge && badge->Trigger == &target; });
        return found == GoldImages.end() ? nullptr : found->Get();
    }

    InfoImagesControllerGold* UIImages::PreInitFloatImage(TerraTriggerController& target)
    {
        // Set even if the badge exists already, so that flag and badge agree whichever way the
        // call ends.
        target.IsGoldOn = true;
        if (auto* badge = FindBadge(target))
            return badge;
        auto* badge = Clone(GoldPrefab, {.Parent = &OuterCanvases::I->TriggersCanvas->GetObject()});
        // FindBadge knows a badge by its trigger, so this must be set before anyone searches the
        // list again.
        badge->Trigger = &target;
        return GoldImages.emplace_back(badge);
    }

    InfoImagesControllerGold* UIImages::ShowFloatImageGold(TerraTriggerController& target, const Transform* pos)
    {
        auto* badge = PreInitFloatImage(target);
        // Runs for a found badge as well as a new one, so a repeated call brings the badge up to
        // date.
        badge->Init(target, pos);
        return badge;
    }

    void UIImages::RemoveFloatImageGold(TerraTriggerController& target, bool click)
    {
        // Cleared before the search, so the trigger may ask for a badge again even if there was
        // none to remove.
        target.IsGoldOn = false;
        auto* badge = FindBadge(target);
        if (!badge)
            return;
        // Leaves the list at once, though it may still play its click; a new badge for the same
        // trigger can be made meanwhile.
        std::erase(GoldImages, badge);
        // Only a click on a trigger in its Danger stage earns the animation and the sound; in
        // every other case the badge goes at once.
        if (!click || target.Trigger->Stage != ETriggerStage::Danger)
            return badge->DestroyObject();
        badge->AnimateClick();
        AudioCollection::PlaySoundTriggerGet(target.Trigger->Type);
    }
}
