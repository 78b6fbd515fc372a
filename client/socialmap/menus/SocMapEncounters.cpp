// The panel for mines, lairs and monsters.

#include <fmt/format.h>

#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/StarsController.h"
#include "client/socialmap/informers/ProgressForStrenghtController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/socialmap/menus/MenuExchangeController.h"
#include "client/socialmap/menus/MenuResourceController.h"
#include "client/socialmap/menus/MenuTaskController.h"
#include "client/socialmap/menus/RewardController.h"
#include "client/socialmap/menus/SocMapSpaceportController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/map/SocialMapBuilding.h"
#include "common/social/requests/SocialMapBuildingExchangeCommand.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    // The same panel also serves buildings, so both the mine and the monster view call this before
    // switching on their own parts. Progress, Stars and MenuTask are tested because they may be
    // absent.
    void SocMapSpaceportController::HideBuildingParts()
    {
        for (auto* part : {&LevelUp->GetObject(), &MenuExchangeGold->GetObject(), &MenuExchangeCrystal->GetObject(),
                           &MenuOffer->GetObject(), &Message->GetObject()})
            part->SetActive(false);
        if (Progress)
            Progress->SetActive(false);
        if (Stars)
            Stars->SetActive(false);
        if (MenuTask)
            MenuTask->SetActive(false);
    }

    // ---- mines and lairs ----

    void SocMapSpaceportController::ShowForMineOrLair(const Thing& mineOrLair)
    {
        // Commands and rewards are sent for mineLairData, so it has to be set before a button can
        // be pressed. The monster view sets building to null instead.
        building = mineLairData = mineOrLair;
        HideBuildingParts();
        for (auto* part : {&*ButtonRoot, &ToMessage->GetObject(), &*ProgressTarget})
            part->SetActive(false);
        for (auto* button : {&*ButtonClear, &*ButtonIgnore})
        {
            button->SetActive(true);
            button->IsInteractable = true;
        }

        const auto& own = SocialMapUIController::PlayerCurrent;
        // One of the player's persons must stand in this biome and at this very building. Without
        // a current player the answer is no, and the buttons offer to raise the reward.
        const bool isInside =
            own && std::ranges::any_of(
                       own->Persons, [&](const auto& person)
                       { return person->Position == mineOrLair->IdBiom && person->PositionInBiom == mineOrLair->_id; });
        if (isInside)
            ClosePicker(); // else the player may be choosing, while the map is drawn anew
        TextButtonClear->Content = isInside ? TextResource::Зачистить : TextResource::УвеличитьНаграду;
        TextButtonIgnore->Content = isInside ? TextResource::Воздержаться : TextResource::УвеличитьНаграду;
        // The handler keeps the value of isInside from this drawing, so button text and action
        // agree until the panel is shown again.
        SceneComponentsExt::SetOnClick(*ButtonClear,
                                       [this, isInside]
                                       {
                                           isInside ? CleanOrIgnoreMineOrLair(ECommand::ClearMineOrLair)
                                                    : AddRewardCleanOrIgnoreMineOrLair(true);
                                       });
        SceneComponentsExt::SetOnClick(*ButtonIgnore,
                                       [this, isInside]
                                       {
                                           isInside ? CleanOrIgnoreMineOrLair(ECommand::IgnoreMineOrLair)
                                                    : AddRewardCleanOrIgnoreMineOrLair(false);
                                       });

        // The module goes with one choice: for a mine it rewards clearing, for any other kind
        // abstaining. The other side is given null and shows no module.
        const bool isMine = mineOrLair->TypeBuilding == ESocMapBuilding::Mine;
        RewardClean->Show(TextResource::НаградаЗаЗачистку, mineOrLair->PackForClean,
                          isMine ? mineOrLair->ModuleReward : nullptr);
        RewardIgnore->Show(TextResource::НаградаЗаВоздержание, mineOrLair->PackForIgnore,
                           isMine ? nullptr : mineOrLair->ModuleReward);
        RewardClean->SetActive(true);
        RewardIgnore->SetActive(true);
        SceneComponentsExt::SetOnClick(*AddReward, [this] { AddRewardForCleanOrIgnore(); });
        ShowInfo(mineOrLair->TypeBuilding);
    }

    void SocMapSpaceportController::CleanOrIgnoreMineOrLair(ECommand c)
    {
        Send(mineLairData, c);
        Rewaed->SetActive(false);
    }

    // Opens the picker for bonuses to add. The choice between clearing and abstaining is
    // remembered in IsClean, since it is sent later, when AddReward is pressed.
    void SocMapSpaceportController::AddRewardCleanOrIgnoreMineOrLair(bool v)
    {
        IsClean = v;
        ButtonClear->SetSelected(v);
        ButtonIgnore->SetSelected(!v);
        std::vector<Ref<AnyItem>> held;
        for (const auto bonus : BonusList::UniBonuses())
            if (const int count = PlayerModel::I->Player->Bonuses.Count(bonus))
                held.push_back(MakeRef<AnyItem>(bonus, count));
        // The parent is switched, not just the list, and ClosePicker switches off the same object.
        MenuInventar->GetObject().Parent()->SetActive(true);
        MenuInventar->Show(held, true, true);
    }

    void SocMapSpaceportController::AddRewardForCleanOrIgnore()
    {
        // The chosen amounts are read and sent before the picker is closed.
        ServerController::Game->SendReward(PlayerModel::Id(), MenuInventar->GetItems(), mineLairData->_id, IsClean);
        ClosePicker();
    }

    void SocMapSpaceportController::ClosePicker()
    {
        MenuInventar->GetObject().Parent()->SetActive(false);
        ButtonClear->SetSelected(false);
        ButtonIgnore->SetSelected(false);
    }

    // ---- monsters ----

    void SocMapSpaceportController::ShowForMonster(const Thing& monster, const std::array<int, 4>& count, int countL,
                                                   int levelBuilding, int levelSpaceport, bool IsCapsule, bool IsTower,
                                                   bool IsSubLider, bool IsTitan)
    {
        // The values are indexes into the count array, so their order must match the one in which
        // the caller fills it.
        enum EBlow : size_t
        {
            OwnUnits,
            Port,
            Tower,
            Giant
        };
        mineLairData = monster;
        building = nullptr;
        HideBuildingParts();
        Rewaed->SetActive(false);
        InfoButton->SetActive(false);
        ToMessage->SetActive(!monster->Visible);
        // SendToMessage remembers the monster's id. Once that monster comes back visible, the
        // player is told, and clearing the id first keeps later redraws from repeating the
        // message.
        if (monster->Visible && toldOf_ == monster->_id) // the server has passed it on
        {
            toldOf_.clear();
            SocialMapUIController::I->TellFor(LocalText::Get("SocialWarned"));
        }
        SceneComponentsExt::SetOnClick(*ToMessage, [this] { SendToMessage(); });

        Target->FillAmount = monster->Strength;
        TextTarget->Content = fmt::format("{} / {}", monster->CountStrength, monster->StrengthMax);
        ProgressTarget->SetActive(true);
        Target->Color = Color::Red;
        ButtonView(LocalText::Get("SocialStrike"), "100", ImageExt::GetSprite(ECurrency::Gold), monster->IdBiom);
        ButtonRoot->SetActive(true);

        // A blow needs both a positive total and a positive count of its own kind, unless locks
        // are switched off in the constants.
        const auto isAllowed = [&](EBlow blow)
        { return (countL > 0 && count[blow] > 0) || !MainConstants::IsLockEnabled; };
        // More than four means at least five, the number that SthrengthDownMonster puts into an
        // allied blow.
        constexpr int allies = 4;
        // Decides between the two blows behind the player's button: his own from a capsule, or one
        // by allies. The mob picture and its number belong to the second and are hidden for the
        // first.
        const bool isOwnBlow = IsCapsule && isAllowed(OwnUnits);
        ImageMob->SetActive(!isOwnBlow);
        CountMob->SetActive(!isOwnBlow);
        const auto& holding = PlayerModel::I->TerraPlayer;
        const bool hasAllies = countL >= 0 && holding && holding->Allies.CountAll() > allies;

        // Gives a blow's button its look, state and action in one place. The click handler copies
        // command, level and isCapsule, which end with this call, and refers to the button, which
        // does not.
        const auto bind = [this](Button& button, bool isOpen, ECommand command, int level = 0, bool isCapsule = false)
        {
            constexpr float dim = 0.4F;
            for (auto* part : button.GetComponentsBelow<Graphic>(true))
                part->SetAlpha(isOpen ? 1 : dim);
            button.SetInteractable(isOpen);
            SceneComponentsExt::SetOnClick(button,
                                           [=, this, &button]
                                           {
                                               button.RestFor(1); // each tap is a blow, and paid
                                               SthrengthDownMonster(command, level, isCapsule);
                                           });
        };
        // The last argument tells the click which blow was meant; when it is false the strike
        // counts as one by allies.
        bind(*PlayerDemage, isOwnBlow || !MainConstants::IsLockEnabled || hasAllies,
             ECommand::MonsterStrengthDownByPlayer, 0, isOwnBlow);
        // A tower or spaceport strikes with its own level, which must be above zero for the button
        // to open.
        bind(*TowerDemage, IsTower && levelBuilding > 0 && isAllowed(Tower), ECommand::MonsterStrengthDownByTower,
             levelBuilding);
        bind(*SpaceportDemage, IsSubLider && levelSpaceport > 0 && isAllowed(Port),
             ECommand::MonsterStrengthDownBySpaceport, levelSpaceport);
        bind(*DemageTitan, IsTitan && isAllowed(Giant), ECommand::MonsterStrengthDownByTitan);
    }

    namespace
    {
        // Levels 1 to 3 count, others give 0. A tower of level 2 does 30, or 60 against more than
        // one figure; a spaceport of level 3 does 25 or 50. The titan does 20 for each figure, so
        // 60 against three.
        int DamageOf(ESocialMapsBuildingCommand command, int level, bool isCapsule, int figures)
        {
            const int many = figures > 1 ? 2 : 1;
            const bool isLevel = level >= 1 && level <= 3;
            switch (command)
            {
            case ESocialMapsBuildingCommand::MonsterStrengthDownByPlayer: return isCapsule ? 10 : 20;
            case ESocialMapsBuildingCommand::MonsterStrengthDownByTower: return isLevel ? (10 * level + 10) * many : 0;
            case ESocialMapsBuildingCommand::MonsterStrengthDownBySpaceport:
                return isLevel ? (5 * level + 10) * many : 0;
            case ESocialMapsBuildingCommand::MonsterStrengthDownByTitan: return 20 * figures;
            default: return 0;
            }
        }

        // It belongs to no panel: whoever leaves the monster has struck it all the same.
        void WaitBung(const Ref<SocialMapBuilding>& monster, float v, int demage, ESocialMapsBuildingCommand command,
                      int level, const Ref<AnyItem>& item)
        {
            constexpr float flight = 0.5F;
            constexpr int goldOfPoint = 5;
            // Settled at the tap, so the sound, the explosion and the gold that follow later
            // agree, even if the strength changes in between.
            const bool isKilled = demage >= monster->CountStrength;
            Dock::SetDelay(Ownerless, flight,
                           [monster, isKilled]
                           {
                               if (!isKilled)
                                   return;
                               AudioCollection::PlayUIsound("Battle/Mobs/BugBossRocketmanDeath");
                               // The map may have been left during the delay, so its interface is
                               // tested again when the timer fires.
                               if (SocialMapUIController::I)
                                   SocialMapUIController::I->ShowBungs(*monster);
                           });
            // With a flight of 0.5 and a burst of 0.5 the command goes out one second after the
            // tap. The captures are copies, as the panel may show something else by then.
            Dock::SetDelay(Ownerless, flight + v,
                           [=]
                           {
                               ServerController::Game->SendSocialMapBuiladingExchange(monster, command, demage, level,
                                                                                      item);
                               // A monster with a full strength of 200 brings 1000 gold on the
                               // counter, and just for the blow that kills it.
                               if (isKilled && UIImages::I)
                                   UIImages::I->OnUpdate(ECurrency::Gold, monster->StrengthMax * goldOfPoint);
                           });
        }
    }

    void SocMapSpaceportController::SthrengthDownMonster(ECommand command, int level, bool IsCapsule)
    {
        constexpr int allies = 5;
        constexpr float burst = 0.5F;
        // A capsule blow uses the same command as the allied one, so the flag separates them. The
        // allied blow alone carries an item, the five mobs; the rest send null.
        const bool isByAllies = command == ECommand::MonsterStrengthDownByPlayer && !IsCapsule;
        UIImages::ShowUIAnimationGexaedr(Input::PointerPosition());
        WaitBung(mineLairData, burst, DamageOf(command, level, IsCapsule, mineLairData->GetCountMonster()), command,
                 level, isByAllies ? MakeRef<AnyItem>(EMob::Any, allies) : nullptr);
    }

    void SocMapSpaceportController::SendToMessage()
    {
        Send(mineLairData, ECommand::TellAboutMonster);
        // Kept until ShowForMonster sees this monster visible and confirms it to the player.
        toldOf_ = mineLairData->_id;
    }
}
