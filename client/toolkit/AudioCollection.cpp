/*
 * Gives each AudioCollection call the same body, the NOT_BUILT macro. The methods read none of
 * their parameters, do not call each other and share no state, so what a call does is settled by
 * that macro alone.
 */
#include "client/toolkit/AudioCollection.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void AudioCollection::UiClick(bool wait)
    {
        NOT_BUILT;
    }

    void AudioCollection::UiTab()
    {
        NOT_BUILT;
    }

    // The default volume stands in the header only, as C++ does not let a definition repeat it;
    // the same goes for wait in UiClick.
    void AudioCollection::PlayUIsound(const std::string& name, float volume)
    {
        NOT_BUILT;
    }

    void AudioCollection::FirstScreenLines()
    {
        NOT_BUILT;
    }

    void AudioCollection::Flash()
    {
        NOT_BUILT;
    }

    void AudioCollection::StandardClick()
    {
        NOT_BUILT;
    }

    void AudioCollection::UiMetalWindowOpen()
    {
        NOT_BUILT;
    }

    void AudioCollection::UiWindowClose()
    {
        NOT_BUILT;
    }

    void AudioCollection::UiWindowOpen()
    {
        NOT_BUILT;
    }

    void AudioCollection::Buy()
    {
        NOT_BUILT;
    }

    void AudioCollection::UiCongratulation()
    {
        NOT_BUILT;
    }

    void AudioCollection::PlayHeroVoice(Common::EMob hero, const std::string& line)
    {
        NOT_BUILT;
    }

    void AudioCollection::PlayOuterSoundBindTarget(Platform::Object& source, const std::string& sound)
    {
        NOT_BUILT;
    }

    void AudioCollection::StopResumePlaySound(Platform::Object& source, bool resume)
    {
        NOT_BUILT;
    }
}
