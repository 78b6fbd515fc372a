#pragma once

#include "base/Ref.h"
#include "client/battle/bosses/BaseBoss.h"
#include "platform/maths/Vector3.h"

namespace Trelvane::Common
{
    struct TerraBoss;
}

namespace Trelvane::Platform
{
    class SoundSource;
}

namespace Trelvane::Client
{
    enum class EPersonState : int;

    // A boss who holds land. Once a second he decides on a special attack, and he flees to his castle when he is
    // losing. Those without attacks of their own are this class itself.
    struct BossController : BaseBoss
    {
        float ReloadTime = 30; // seconds between special attacks
        bool IsDontEscape = false;
        float SpecAttackTimer = 0; // until the next one may begin

        FIELDS_AFTER(BaseBoss, ReloadTime, IsDontEscape)

        void ForceRun(EBossRuningType type);
        bool CanSpecial() const { return SpecAttackTimer <= 0; }
        bool CanEscape() const;
        static bool InCastle(Vector3 position);
        bool InCastle() const { return InCastle(Position()); }
        virtual Ref<TerraBoss> CheckCastle() const; // none for a stranger to this map

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;

    protected:
        virtual void Updater() {}
        bool Sees(Person& target) const;
        static Vector3 GroundAt(Vector3 point); // the point itself while a page hides the world
        void SwichStateIfNotDeath(EPersonState state);
        void Hold(); // he stands and neither plans nor attacks
        void Release();
        void BossStepsSound(const std::string& sound);

    private:
        void TryEscape();
        Routine TryRun(EBossRuningType type);

        Vector3 runPoint_; // where he first stood
        Link<SoundSource> walkSource_;
    };
}
