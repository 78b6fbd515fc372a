#pragma once

#include "client/craft/animation/CustomAnimation.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/quests/CraftQuestController.h"
#include "client/craft/quests/figures/CraftQuestEvilCharacterController.h"
#include "client/craft/quests/figures/CraftQuestGoodCharacterController.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/session/CraftController.h"
#include "client/craft/session/UILinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "platform/scenes/Templates.h"
#include "platform/time/Tweens.h"

// The parts of the craft screen that the quest's classes work with. They come and go together.
namespace Trelvane::Client::QuestScene
{
    inline CraftController& Field()
    {
        return *CraftController::I;
    }
    inline CraftRightPanelController& Panel()
    {
        return *CraftRightPanelController::I;
    }
    inline CraftQuestGoodCharacterController& GoodHero()
    {
        return *CraftQuestGoodCharacterController::I;
    }
    inline CraftQuestEvilCharacterController& EvilOne()
    {
        return *CraftQuestEvilCharacterController::I;
    }
    inline PreCraftController& State()
    {
        return *PreCraftController::I;
    }

    inline bool IsFinished()
    {
        return Field().CurrentGameStatus == GameStatus::IsFinished;
    }

    // A finished board stays so.
    inline void SetStatus(GameStatus status)
    {
        if (!IsFinished())
            Field().ChangeGameStatus(status);
    }

    inline void Hear(const std::string& sound, float volume = 1)
    {
        AudioCollection::PlayUIsound(sound, volume);
    }

    inline Vector2 PlaceOf(const Object& object)
    {
        const auto place = object.GetTransform().Position();
        return {place.X, place.Y};
    }

    // A copy of a template below "UI/Craft/".
    template <class T>
    T& Make(const std::string& path, Object& parent)
    {
        return *Clone(Templates::Find<T>("UI/Craft/" + path), {.Parent = &parent});
    }

    inline Tween Pulse(Object& object, float scale)
    {
        return Tweens::Scale(object.GetTransform(), scale, 1).SetLoops(-1, ELoop::BackAndForth);
    }

    // How the table comes that ends a craft.
    inline Sequence GrowTable(Object& table)
    {
        auto& place = table.GetTransform();
        place.SetScale(0.5f);
        return Sequence().Append(Tweens::Scale(place, 1.1f, 1)).Append(Tweens::Scale(place, 1, 1));
    }

    // Of the buttons that end a craft. Their templates leave them the room.
    constexpr float ButtonPulse = 1.3f;
}
