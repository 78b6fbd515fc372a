#pragma once

#include <functional>
#include <string>

#include "base/Lifetime.h"
#include "base/Ref.h"
#include "client/core/Statics.h"

namespace Trelvane::Common
{
    enum class ETutorialExpress : int;
    struct PlayerArchetype;
}

namespace Trelvane::Client
{
    // Tells where players come from, and how far they get: a few milestones of each.
    class AttributionSystem : public Subscriber
    {
    public:
        static AttributionSystem& I();

        void Init(); // once

        static void Track(const std::string& name, const std::string& key, const std::string& val);
        static void Track(const std::string& name, int val); // the number is a part of the name
        static void Try(const std::function<void()>& a);     // what goes wrong here stops nothing else

    private:
        void OnTutorialExpress(ETutorialExpress step);
        void OnArchetype(const PlayerArchetype& archetype);

        bool isInited_ = false;

        static inline Ref<AttributionSystem> i_;
        static inline const Statics resets_{Statics::EScope::Run, i_};
    };
}
