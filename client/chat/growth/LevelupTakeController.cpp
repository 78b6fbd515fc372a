/*
 * Lets the player choose what a new level raises, sends the choice and closes when the character
 * has changed. Show fills both groups and the rewards; each pick in a group calls TryFinish, which
 * sends as soon as nothing is missing and locks the buttons. From there a refusal leads back to
 * Show, while an update of the character leads to Finish after a delay. Finish refreshes what
 * displays the hero and calls OnSelected, which the owner has to set if the window is to close.
 */
#include "client/chat/growth/LevelupTakeController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/chat/ChatController.h"
#include "client/chat/ChatMenuController.h"
#include "client/chat/people/ChatUserItemController.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/heroes/Character.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/MemberTexts.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(LevelupTakeController)

    void LevelupTakeController::Show()
    {
        const auto& hero = *PlayerModel::I->Character;
        // A level may offer no primaries. The group is then empty, and TryFinish does not wait for
        // it.
        Primaries->Show(hero.Levelup.AddPrimaries.value_or(std::vector<EParamType>()));
        Dao->Show({EParamType::Destiny, EParamType::Endurance, EParamType::Foresight});
        for (const auto& group : {Primaries, Dao})
            group->OnSelected = [this] { TryFinish(); };
        // At level 12 with 3 points left the title holds 12 and the word for level, then the text
        // about the 3 left; with 1 point the second part is missing.
        Title->Content = fmt::format("{0} {1}", hero.Level, TextResource::Уровень);
        if (const int left = hero.Levelup.LevelPoints; left > 1) // each has the same title
            Title->Content += "  " + LocalText::Get("ChatLevelsLeft", left);
        ShowBonuses(hero.Level);
        // This has to follow Dao->Show, which fills the entries walked here. The type is captured
        // by value, so the button does not depend on what Param holds later.
        Dao->Params.ForAllActive(
            [this](ParamSelectController& param)
            {
                param.InfoButton->SetActive(true);
                SceneComponentsExt::SetOnClick(*param.InfoButton, [this, type = param.Param]
                                               { Help->Show(TextLocalExt::LoadInfo(type).FullInfoFormat()); });
            });
        Help->SetActive(false);
    }

    // ---- what the level opens ----

    void LevelupTakeController::ShowBonuses(int level)
    {
        // Show runs again after a refusal, and without this the rewards would pile up.
        RewardsRoot->DestroyChildren();
        for (const auto bonus : AchiverStats::GetLevelBonuses(level))
            if (bonus != ELevelBonus::Attack)
            {
                auto& entry = *Clone(RewardPrefab, {.Parent = RewardsRoot});
                entry.SetActive(true);
                entry.Show(GetBonusInfo(bonus, level));
            }
    }

    // By its name where there is one of that level, else by its kind.
    InfoImage LevelupTakeController::GetBonusInfo(ELevelBonus bonus, int level)
    {
        if (bonus == ELevelBonus::Building)
        {
            // The first match wins: if two buildings have League 7, only the first is shown at
            // level 7. With no match the code falls through to the general picture at the end.
            for (const auto& [id, type] : BuildingTypeData::Buildings())
                if (type->League == level)
                    return {ImageExt::GetSprite(*type, 0), TextLocalExt::Name(id)};
        }
        if (bonus == ELevelBonus::Element)
        {
            for (const auto& type : BaseElementTypes::All())
                if (type.RequiredLevel == level)
                    return {ImageExt::GetSprite(&type), TextLocalExt::LoadInfo(type).Info.Name};
        }
        if (bonus == ELevelBonus::Ally)
        {
            for (const auto& type : MobTypeList::Get().Allies)
                if (type->Level == level)
                    return {ImageExt::GetSprite(type->Id), TextLocalExt::Name(type->Id)};
        }
        return {ImageExt::GetSprite(bonus), TextLocalExt::GetText(bonus)};
    }

    // ---- the choice ----

    void LevelupTakeController::TryFinish()
    {
        // The second pick sends at once, with no further confirmation; until then the first can
        // still be changed. If primaries were offered, Destiny alone is not enough, but with none
        // offered it is sent by itself.
        if (!Dao->Selected || (!Primaries->Selected && !Primaries->Params.Sources.empty()))
            return;
        std::vector<EParamType> chosen;
        for (const auto& group : {Primaries, Dao})
            if (group->Selected)
                chosen.push_back(group->Selected->Param);
        ServerController::Game->SendLevelupTake(chosen);
        // Locking both groups keeps a further click from sending a second choice while the first
        // is under way.
        Primaries->ShowSending();
        Dao->ShowSending();
    }

    void LevelupTakeController::OnEnable()
    {
        Listen(PlayerModel::I->OnUpdateCharacter, &LevelupTakeController::OnUpdateCharacter);
        Listen(ServerController::Game->OnReply,
               [this](OperationCode code, bool isDone)
               {
                   if (code == OperationCode::LevelupTake && !isDone)
                       Show(); // refused: the choice is open again
               });
    }

    // Success is recognised by the changed character, and the reply above is used only for a
    // refusal. Until the delay ends the window stays open with its buttons locked.
    void LevelupTakeController::OnUpdateCharacter()
    {
        Dock::SetDelay(this, 3, [this] { Finish(); });
    }

    void LevelupTakeController::Finish()
    {
        if (PlayerLinks::PlayerOriginal)
            PlayerLinks::PlayerOriginal->InitCastProfile();
        if (ChatController::MainPlayer)
            ChatController::MainPlayer->UpdateMainPlayer();
        // While another level waits to be taken, the hero is not requested and the menu keeps its
        // state.
        if (!PlayerModel::I->Character->IsNeedLevelup())
        {
            ServerController::Game->SendGetUserCharacter(PlayerModel::Id(), "");
            if (ChatMenuController::Exists())
                ChatMenuController::I()->State = ChatMenuController::EState::Armor;
        }
        // This comes last because the window may be gone afterwards. The exchange empties the
        // member before the call, so a second Finish cannot call it again.
        if (OnSelected)
            std::exchange(OnSelected, nullptr)(); // it closes this window
    }
}
