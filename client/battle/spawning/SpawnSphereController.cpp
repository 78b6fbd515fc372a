/*
 * Runs the ring on the ground that counts down to a wave or a boss. Init takes size, place and
 * picture from a tag and passes them to ShowTimer, which leaves the ring ready but hidden; Show or
 * ShowReverse then starts it. OnFrame takes off time once a second through SetTime, which redraws
 * the arc and the number, and calls Fire when nothing is left. IsInit ties these together: it
 * tells Show whether the time prepared by ShowTimer is still to be used.
 */
#include "client/battle/spawning/SpawnSphereController.h"

#include "base/Records.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/terra/TerraTag.h"
#include "client/toolkit/Explained.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Times.h"
#include "common/terra/MobTypeList.h"
#include "platform/maths/Maths.h"
#include "platform/physics/Collider.h"
#include "platform/world/SpriteRenderer.h"
#include "platform/world/WorldText.h"
#include "platform/world/effects/Decal.h"
#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Client
{
    RECORDS(SpawnSphereController)

    namespace
    {
        constexpr auto Purpose = "BattleSphere"; // what it tells

        bool AreEnemiesHere()
        {
            constexpr float sight = 12;

            return PlayerLinks::PlayerPerson && !PersonList::I().GetEnemies(*PlayerLinks::PlayerPerson, sight).empty();
        }

        void Explain(const Component& sphere)
        {
            constexpr float sight = 10;

            // The words are for a player who stands within 10 of the ring and has not been told
            // before.
            if (!PlayerLinks::PlayerPerson || PlayerLinks::PlayerPerson->GetDistance(sphere) > sight ||
                Explained::Is(Purpose))
                return;
            if (AreEnemiesHere()) // it would lie on them
                return;
            // Noted only now, after the look for enemies, so that an explanation put off by a
            // fight gets another chance.
            Explained::Note(Purpose);
            const auto words = LocalText::Get(Purpose);
            PlayerLinks::ShowReplicaAttention(words);
            const auto isSaid = [words] { return UIImages::I && UIImages::I->IsSaid(words); };
            // The wait ends when enemies come near or when the words have gone by themselves.
            Dock::DoWhen(
                PlayerLinks::PlayerPerson, [isSaid] { return AreEnemiesHere() || !isSaid(); },
                [isSaid]
                {
                    // Asked once more, because in the second case there is nothing left to remove.
                    if (isSaid())
                        UIImages::I->RemoveReplika(*PlayerLinks::PlayerTransform);
                });
        }

        // Clockwise from the north, as a clock's hand goes.
        void DrawArc(LineRenderer& line, float radius, float share)
        {
            constexpr float pieces = 48;

            line.Points.clear();
            // A full ring has 48 pieces and half a ring 24, with 25 points from 0 to 180 degrees.
            // A share of nothing gives no pieces, and the loop's test then keeps the line empty
            // and the division by count out of reach.
            const int count = ToIntUp(pieces * share);
            for (int i = 0; count > 0 && i <= count; ++i)
            {
                const float angle = 360 * share * static_cast<float>(i) / static_cast<float>(count);
                line.Points.push_back({Sin(angle) * radius, 0, Cos(angle) * radius});
            }
        }
    }

    void SpawnSphereController::Init(SpawPointController& spawn, const MobType& enemy, TerraTag& spawnTag,
                                     float secondsToSpawn, ESpawnSphere type)
    {
        constexpr float half = 0.5f;

        SpawPoint = &spawn;
        SpawnTag = &spawnTag;
        Enemy = &enemy;
        const auto& place = spawnTag.GetTransform();
        // The size in the world, with the tag's own scale in it.
        const float size = place.WorldScale().X * spawnTag.Size;
        const auto* ball = spawnTag.GetComponent<SphereCollider>();
        // With a size of 4 and a force of 10 the ring reaches (4 + 10) / 2 = 7, so it widens as
        // the land's force grows. The spawn radius does not: without a ball it is half the size,
        // here 2.
        ShowTimer(place.Position(), ImageExt::GetSpriteWhite(enemy), size * (ball ? ball->Radius : half),
                  (size + static_cast<float>(PlayerModel::TerraForce())) * half, secondsToSpawn, type);
    }

    // The countdown goes on as it was; Fire will bring out the new mob.
    void SpawnSphereController::SetEnemy(const MobType& enemy)
    {
        Enemy = &enemy;
        ShowPicture(ImageExt::GetSpriteWhite(enemy));
    }

    void SpawnSphereController::ShowTimer(Vector3 position, const Ref<Sprite>& sprite, float spawnRadius,
                                          float enterRadius, float secondsToSpawn, ESpawnSphere type)
    {
        GetTransform().SetPosition(position);
        SpawnRadius = spawnRadius;
        EnterRadius = enterRadius;
        Type = type;
        // Nothing but a warning: the drawn ring is cut to the limit in RingRadius, while
        // EnterRadius keeps its full value for the test of who stands inside.
        if (enterRadius * Mashtab > MaxRadius)
            Log::Warning(fmt::format("Big spawn sphere radius: {0}", enterRadius * Mashtab), EColor::SpawnSystem);
        DrawArc(*Rim, RingRadius(), 1);
        SpawnCentr->Size = {2 * spawnRadius, 2 * spawnRadius};
        ShowPicture(sprite);
        SetActive(false);
        SetTime(secondsToSpawn);
        IsInit = true;
    }

    void SpawnSphereController::ShowPicture(const Ref<Sprite>& sprite)
    {
        constexpr float metres = 1.6f;

        EnemyImage->Sprite = sprite;
        // A picture 3.2 high gets twice the pixels to the metre and so becomes 1.6 high. The width
        // follows, as one factor serves both.
        if (sprite)
            EnemyImage->PixelsInMetre *= EnemyImage->Size().Y / metres;
    }

    float SpawnSphereController::RingRadius() const
    {
        // The limit is 510 / 50 = 10.2 metres.
        return std::min(EnterRadius, MaxRadius / Mashtab);
    }

    void SpawnSphereController::Show(float wait)
    {
        SetColor(DefendColor);
        // After ShowTimer the prepared time wins and wait is ignored. Once Fire has cleared
        // IsInit, the ring takes wait again.
        SetTime(IsInit ? SecondsToSpawn : wait);
        SetActive(true);
    }

    void SpawnSphereController::ShowReverse(float wait)
    {
        SetColor(ReverseColor);
        SetTime(wait);
        SetActive(true);
    }

    void SpawnSphereController::SetTime(float secondsToSpawn)
    {
        SecondsToSpawn = secondsToSpawn;
        // At 22.5 seconds half the ring is drawn. Longer times than 45 keep it full, and meanwhile
        // the number alone shows the change.
        DrawArc(*TimeProgress, RingRadius(), Clamp01(secondsToSpawn / SecondsToSpawnMax));
        // Rounded up, so that 0 does not appear while some time is left; a time below zero is
        // shown as 0.
        SecondsText->Content = std::to_string(std::max(ToIntUp(secondsToSpawn), 0));
    }

    void SpawnSphereController::SetColor(Color color)
    {
        TimeProgress->Tint = color;
        // The decal keeps its own transparency and takes just the hue.
        SpawnCentr->Tint = color.WithAlpha(SpawnCentr->Tint.A);
    }

    void SpawnSphereController::Disable()
    {
        SetActive(false);
        // A ring set up by ShowTimer alone has no tag.
        if (SpawnTag)
            SpawnTag->SetActive(false);
    }

    void SpawnSphereController::OnFrame()
    {
        // In the podval the countdown stands still, as no second is taken off there.
        if (Times::TimeFromStartup < NextUpdate || PlayerLinks::IsPodval())
            return;
        // Counted from now and not from the last due time, so a long pause costs one step and is
        // not made up for in a burst.
        NextUpdate = Times::TimeFromStartup + 1;
        const auto isInside = [this](const Person* unit)
        { return unit && unit->IsActive() && unit->GetDistance(*this) <= EnterRadius; };
        // Each ally inside takes off one more second: with 10 left and two allies in the ring, the
        // next step leaves 7. A bomb keeps its own pace.
        const auto hurry =
            Speedable && Type != ESpawnSphere::Bomb ? std::ranges::count_if(PersonList::I().Allies(), isInside) : 0;
        if (Type != ESpawnSphere::Bomb)
            Explain(*this);
        SetTime(SecondsToSpawn - 1 - static_cast<float>(hurry));
        if (SecondsToSpawn <= 0)
            Fire();
    }

    // A wave or a boss needs the SpawPoint and Enemy that Init sets. For a bomb the ring merely
    // disappears, so one made by ShowTimer alone can run out without them.
    void SpawnSphereController::Fire()
    {
        const auto here = GetTransform().Position();
        if (Type == ESpawnSphere::Boss)
            SpawPoint->SpawnBoss(*Enemy, here);
        else if (Type != ESpawnSphere::Bomb)
            SpawPoint->SpawnWaveBySphere(here, SpawnRadius, *Enemy);
        // From here on the ring can be used again, with the time that the next Show is given.
        IsInit = false;
        Disable();
    }
}
