/*
 * Turns the player's taps on the world into orders for the hero. OnWake hooks the pointer events;
 * a tap goes through MoveTarget, which may drop it, to ClickRaycast, which decides between a unit
 * and the ground and calls OnPersonClick or OnGroundClick. A ground tap that narrowly misses a
 * moving enemy can still count as a tap on him, for which OnFrame keeps measuring the camera's
 * speed. The chosen enemy is a link shared by SelectedEnemy, ResetTarget and OnEnemyClick.
 */
#include "client/battle/hits/RTSTarget.h"

#include "base/Records.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/GroundRing.h"
#include "client/battle/hits/ClickPoint.h"
#include "client/battle/props/LifeIndicator.h"
#include "client/battle/units/Fraction.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/looks/EventsManager.h"
#include "client/core/InputManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/IClick.h"
#include "client/terrain/navigation/NavMeshSourceTag.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "client/ui/LocalText.h"
#include "common/equipment/BaseArmor.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/texts/TextLocalExt.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/Navigation.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "platform/physics/RigidBody.h"
#include "platform/time/Clock.h"
#include "platform/world/Camera.h"
#include "platform/world/Renderer.h"
#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Client
{
    RECORDS(RTSTarget)

    RESETS(Run, RTSTarget::IsControlBlocked)

    namespace
    {
        constexpr float ClickDelay = 0.2f; // between the taps of a double tap, at most
        constexpr float ClickReach = 500;
        constexpr float PushOfATap = 1000;
        constexpr const char* SelectorPath = "Prefabs/Battle/Selector";

        bool IsSeen(const Hit& hit)
        {
            // Things with a disabled renderer don't stop a tap, except ground with a
            // NavMeshSourceTag. A thing that has no renderer at all counts as seen.
            const auto* renderer = hit.GetObject().GetComponent<Renderer>();
            return !renderer || renderer->IsEnabled() || hit.GetObject().GetComponent<NavMeshSourceTag>();
        }

        bool IsPillar(std::string name)
        {
            // The whole name is compared, whatever its case: "Pillar" matches, "Pillar2" doesn't.
            // The unsigned char matters, as std::tolower is undefined for most negative values.
            std::ranges::transform(name, name.begin(),
                                   [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
            return name == "pillar";
        }

        // Whom the eye aims at has moved on by the time the finger follows. The view moves, too: it goes with the hero.
        Person* EnemyAMomentAgo(const Ray& ray, float reach, Vector3 viewSpeed)
        {
            constexpr float farthest = 2; // metres

            // The reach passed in is the distance to the ground that was hit, which keeps units
            // far behind it out of the search.
            const Search search{.Length = reach,
                                .Layers = static_cast<LayerMask>(Layers::ClickMask & ~Layers::TerraMask)};
            std::vector<Hit> near, hits;
            Physics::CastSphere(ray, farthest, near, search);
            for (const float seconds : {0.1F, 0.2F})
                for (const auto& one : near)
                {
                    auto* unit = one.GetObject().GetComponentAbove<Person>();
                    if (!unit || !unit->Agent || unit->IsDead() || PlayerLinks::IsFriendOf(*unit) ||
                        unit == RTSTarget::SelectedEnemy()) // a tap beside him is a way past him
                        continue;
                    // Instead of moving the unit back, this moves the ray forward by the unit's
                    // way relative to the camera. At 5 m/s under a still camera, 0.2 s shifts it
                    // by 1 m; if the camera moves along at the same speed, the shift is zero.
                    const auto way = (unit->Agent->Velocity() - viewSpeed) * seconds;
                    Physics::CastAll({ray.From + way, ray.Direction}, hits, search);
                    if (std::ranges::any_of(hits, [unit](const Hit& hit)
                                            { return hit.GetObject().GetComponentAbove<Person>() == unit; }))
                        return unit;
                }
            return nullptr;
        }
    }

    void RTSTarget::OnWake()
    {
        I = this;
        // A press that has become a drag ends without a click: the next tap is his again.
        InputManager::OnPointerDownHandler.Add(this, [this](Vector2) { IgnoreCurrentClick = false; });
        InputManager::OnPointerClickHandler.Add(this, &RTSTarget::MoveTarget);
        // Both rings are clones of one prefab and siblings of this object, not children:
        // OnGroundClick moves this object to the tapped place, and the rings must not go with it.
        const auto* selector = Templates::Find<LifeIndicator>(SelectorPath);
        for (auto* ring : {&TargetAllyLife, &TargetEnemyLife})
            if ((*ring = Clone(selector, {.Parent = GetObject().Parent()})))
                (*ring)->UnsetSelector();
        if (auto* line = TargetRing ? TargetRing->GetComponent<LineRenderer>() : nullptr)
            GroundRing::Shape(*line, 1); // whoever shows it scales it
    }

    void RTSTarget::OnFrame()
    {
        constexpr float even = 0.1F; // seconds: single frames are of uneven length

        const float seconds = Times::TimeFromStartup - viewTime_;
        if (!Camera::Main() || seconds < even)
            return;
        const auto place = Camera::Main()->GetTransform().Position();
        // A way of 0.6 m in 0.12 s gives 5 m/s. Between samples the last value stays in force.
        viewSpeed_ = (place - viewPlace_) / seconds;
        viewPlace_ = place;
        viewTime_ = Times::TimeFromStartup;
    }

    Person* RTSTarget::SelectedEnemy()
    {
        Person* enemy = I ? I->selectedEnemy_.Get() : nullptr;
        return enemy && !enemy->IsDead() ? enemy : nullptr;
    }

    void RTSTarget::ResetTarget()
    {
        EventsManager::Reset();
        selectedEnemy_ = nullptr;
    }

    void RTSTarget::MoveTarget(Vector2 screen)
    {
        // The exchange uses the flag up, so one request drops one click. While control is blocked
        // the flag isn't read and stays set.
        if (IsControlBlocked || std::exchange(IgnoreCurrentClick, false))
            return;
        if (!CapsuleManager::I || !CapsuleManager::I->IsActiveSelectPosition)
            ClickRaycast(screen);
    }

    void RTSTarget::ClickRaycast(Vector2 screen)
    {
        // OnGroundClick and TellMark use the hero and the camera without testing them and rely on
        // this check.
        const Person* hero = PlayerLinks::PlayerPerson;
        if (!hero || hero->IsDead() || !Camera::Main())
            return;
        const auto ray = Camera::Main()->RayThrough(screen);
        std::vector<Hit> hits;
        Physics::CastAll(ray, hits, {.Length = ClickReach, .Layers = static_cast<LayerMask>(Layers::ClickMask)});
        const auto hit = std::ranges::find_if(hits, IsSeen);
        // A pillar as the first visible hit swallows the tap, whatever lies behind it.
        if (hit == hits.end() || IsPillar(hit->GetObject().Name))
            return;

        const bool isGround = hit->GetObject().GetComponent<NavMeshSourceTag>();
        Link<Person> unit = hit->GetObject().GetComponentAbove<Person>();
        // A gate opens by the same tap, and a building that he is placing may go there.
        const bool isMeant =
            hit->GetObject().GetComponentAbove<IClick>() || (CapsuleManager::I && CapsuleManager::I->Dummy());
        if (!unit && isGround && !isMeant)
            unit = EnemyAMomentAgo(ray, hit->Distance, viewSpeed_);
        if (unit)
        {
            OnPersonClick(*unit);
            // The link is asked again because handling the click may have removed the unit.
            if (unit)
                GameEvents::OnClickPerson(*unit);
            return;
        }
        if (isGround)
            OnGroundClick(*hit);
        GameEvents::OnClickTerra(*hit);
        if (hit->Collider && Tags::IsFalling(*hit->Collider))
            if (auto* body = hit->Collider->Body())
                body->AddExplosion(PushOfATap * Clock::PhysicsStep, hit->Point, 1);
    }

    static std::string WordsOfMark(ETerraReward kind)
    {
        switch (kind)
        {
        case ETerraReward::Flag:
        case ETerraReward::Person: return "";
        case ETerraReward::Defence: return LocalText::Get("LandMarkArmor");
        case ETerraReward::Attack: return LocalText::Get("LandMarkAttack");
        case ETerraReward::Gold:
        case ETerraReward::Element: return LocalText::Get("LandMarkGold");
        // Kinds without a case of their own are read as buildings, so their values must agree with
        // EBuilding. A new kind that isn't a building needs its own case.
        default: return LocalText::Get("LandMarkCapsule", TextLocalExt::Name(static_cast<EBuilding>(kind)));
        }
    }

    // A coin that floats over a cell can't be taken: it shows where a building does better.
    static void TellMark(Vector3 ground)
    {
        constexpr float height = 1; // of the coin, which is what he has aimed at

        const auto view = ground - Camera::Main()->GetTransform().Position();
        // Goes back from the ground along the line of sight to the height of the coin: with a view
        // of (0, -10, 10) the factor is -0.1, which gives a point 1 m up and 1 m nearer. The limit
        // of -1 prevents a division by zero when the view is level.
        const auto* cell = GlobalGridController::GetCell(ground + view * (height / std::min(view.Y, -1.0F)));
        if (!cell || !cell->Reward || !cell->Effect)
            return;
        const auto words = WordsOfMark(cell->Reward->R);
        if (PlayerModel::IsTutorial()) // what somebody says there stays
            PlayerLinks::ShowReplica(words);
        else
            PlayerLinks::ShowReplicaSystem(words);
    }

    void RTSTarget::OnGroundClick(const Hit& hit)
    {
        if (CapsuleManager::I && CapsuleManager::I->PutDummy(hit.Point)) // he builds there instead of going there
            return;
        auto& hero = *PlayerLinks::PlayerPerson;
        if (!hero.IsActive()) // the grid is shown instead of him: he would go when it closes
            return TellMark(hit.Point);
        GetTransform().SetPosition(hit.Point + Vector3::Up * SurfaceOffset);
        ClickAnimation->Play();
        // The order to walk is given before the double tap is looked at, so a second tap whose
        // jump is refused still sends him there, at a gallop. A single tap ends a gallop.
        PlayerLinks::PlayerOriginal->SetMovementTarget(hit.Point, EMoveState::ToClick);
        TellMark(hit.Point);
        if (!DoubleClick())
            hero.StopGalop();
        else if (!TryJump(hero, hit))
            hero.StartGalop();
    }

    void RTSTarget::OnPersonClick(Person& target)
    {
        SelectedTarget = &target;
        if (!PlayerLinks::IsFriendOf(target))
            return OnEnemyClick(target);
        if (!target.Mob())
            return;
        if (TargetAllyLife)
            TargetAllyLife->SetSelector(&target);
        if (PlayerLinks::PlayerAllies)
            PlayerLinks::PlayerAllies->SelectedAlly = &target;
        if (auto* questPerson = target.GetComponent<QuestPersonProfile>())
            questPerson->ShowDialog();
    }

    void RTSTarget::OnEnemyClick(Person& target)
    {
        if (!PlayerLinks::IsPlayer)
            return;
        if (selectedEnemy_ && selectedEnemy_->CurPersonRace == EPersonRace::Turret)
            selectedEnemy_->Outline();
        // Has to be worked out before selectedEnemy_ is overwritten. A repeated tap on the same
        // enemy sends the hero to him however long ago the first one was; ClickDelay plays no part
        // here.
        const bool isAgain = selectedEnemy_ == &target;
        selectedEnemy_ = &target;
        PlayerLinks::Detector->SetMainTarget(&target, true);
        if (isAgain && PlayerLinks::PlayerPerson->IsActive())
            PlayerLinks::PlayerOriginal->SetMovementTarget(
                PlayerLinks::PlayerPerson->GetPositionNearEnemy(target.Position()), EMoveState::ToDoubleTarget);
        if (target.CurPersonRace == EPersonRace::Turret)
            target.SetOutlineColor(isAgain ? Color::Magenta : Color::Red);
    }

    bool RTSTarget::DoubleClick()
    {
        const float now = Times::TimeFromStartup;
        // Taps at 10.0 and 10.15 s make a pair, which is then used up: one at 10.25 starts anew.
        // Taps at 10.0 and 10.5 don't pair, but one at 10.6 pairs with the second.
        if (std::exchange(firstClick_, false) && now - firstClickTime_ <= ClickDelay)
            return true;
        firstClick_ = true; // a tap that came too late may still be the first of a pair
        firstClickTime_ = now;
        return false;
    }

    bool RTSTarget::TryJump(Person& player, const Hit& hit)
    {
        constexpr float toMesh = 1, steep = 0.7F;

        if (!PlayerLinks::IsNear(hit.Point, JumpDistance) || !player.CurArmor || !player.CurArmor->IsCanJump())
            return false;
        // A complete path with no corner between its ends is a straight walk, so jumps are left
        // for places behind a bend or without a full path.
        if (const auto path = Navigation::FindPath(player.Position(), hit.Point);
            path.IsComplete && path.Corners.size() <= 2)
            return false; // he can simply walk there
        if (PlayerLinks::Place == EHeroPlace::Bunker &&
            Physics::Between(player.GetTopPoint(), hit.Point + Vector3::Up, static_cast<LayerMask>(Layers::TerraMask)))
            return false;
        const auto ground = Navigation::Nearest(hit.Point, toMesh);
        const auto landing = ground.value_or(hit.Point); // there is none on top of a small rock
        // Without walkable ground within 1 m, the surface itself must be flat enough: a normal
        // with Y below 0.7 means a slope of more than about 45 degrees. The landing must lie on a
        // known terra in either case.
        if ((!ground && hit.Normal.Y < steep) || !ServerComponentsExt::GetTerra(landing)) // he would hang on a cliff
            return false;
        player.Jump(landing);
        return true;
    }
}
