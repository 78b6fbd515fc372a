/*
 * Runs the bar that floats over a unit with its name, level, health and strength. TestInit ties
 * the bar to the person and sizes it; Init calls it first, because placing and colouring the bar
 * read Person. After that, OnChangeHealth moves the fill, while OnLateFrame refreshes colours and
 * strength at intervals and removes the bar once its person is gone.
 */
#include "client/battle/units/EnemyHealthController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/floats/FloatPlace.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "common/util/EPersonGoup.h"
#include "common/util/EnumsExtensions.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    RECORDS(EnemyHealthController)

    namespace
    {
        constexpr float FullSize = 100, MobSize = 70, BuildingSize = 75, SizeACell = 25;
        constexpr float OverHead = 0.5f, HeightWithoutBody = 2;
        constexpr float HardnessInterval = 5;
        constexpr float FollowSeconds = 1;

        float SizeFor(const Person& person)
        {
            using enum EPersonGoup;
            switch (EnumsExtensions::GetGroup(person.Id))
            {
            case Boss:
            case CastleBoss:
            case Quest:
            case Player:
            case MainPlayer:
            case Mahpella: return FullSize;
            case Building:
            {
                const auto* view = person.Building.Get();
                // A building of size 2 gets 75 + 25 × 2 = 125; one without data counts as size 1
                // and gets 100.
                return BuildingSize +
                       SizeACell * static_cast<float>(view && view->Building ? view->Building->GetSize() : 1);
            }
            default: return MobSize;
            }
        }
    }

    void EnemyHealthController::Init(Client::Person& person)
    {
        TestInit(person);
        Name->Content = person.Name;
        ShowLevel(person.Level);
        ShowHardness();
    }

    void EnemyHealthController::TestInit(Client::Person& person)
    {
        Person = &person;
        hardness_ = FrameSkiper(HardnessInterval);
        SetSize(person);
    }

    void EnemyHealthController::SetSize(Client::Person& person)
    {
        Size = SizeFor(person);
        // FullSize stands for a scale of 1, so a common mob's bar is drawn at 0.7.
        GetTransform().SetScale(Size / FullSize);
        const auto* body = person.GetCollider();
        if (!body)
            Log::Error("No collider on: " + person.ToText());
        // A body 1.8 high carries its bar at 2.3. Without a collider the height is 2 and the bar
        // still appears.
        SetHeight(body ? body->Box().Size.Y + OverHead : HeightWithoutBody);
    }

    void EnemyHealthController::SetHeight(float height)
    {
        Height = height;
        FloatOver(*this, &Person->GetTransform(), {0, height, 0});
    }

    void EnemyHealthController::ShowLevel(int level)
    {
        // A level of 0 or less leaves the place empty.
        Lvl->Content = level > 0 ? std::to_string(level) : "";
    }

    void EnemyHealthController::OnChangeHealth(float hp)
    {
        // An unchanged value must not restart the slow bar's movement.
        if (Health->FillAmount == hp)
            return;
        Health->FillAmount = hp;
        // Health jumps at once and HealthMiddle follows within a second. The old tween is stopped
        // first, or two would pull at the same bar.
        Tweens::Kill(*HealthMiddle);
        Tweens::Fill(*HealthMiddle, hp, FollowSeconds);
    }

    void EnemyHealthController::OnLateFrame()
    {
        if (!Person)
            DestroyObject();
        else if (hardness_.Frame())
            ShowHardness();
    }

    void EnemyHealthController::ShowHardness()
    {
        // A building changes sides with its land.
        Power->Color = Health->Color = Colors::GetColor(Person->GetEFraction());
        // Without a hero, or over a friend, there is no sprite, and Power is switched off instead
        // of being drawn empty.
        const Client::Person* hero = PlayerLinks::PlayerPerson;
        const bool isRated = hero && !PlayerLinks::IsFriendOf(*Person);
        Power->Sprite = isRated ? ImageExt::GetSprite(hero->GetEnemyHardness(*Person)) : nullptr;
        Power->SetEnabled(Power->Sprite != nullptr);
    }
}
