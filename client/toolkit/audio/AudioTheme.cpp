/*
 * Passes requests for music on to the AudioManager and drops them silently while there is none.
 * Lists go to its delayed PlayTheme, single names to the immediate one.
 */
#include "client/toolkit/audio/AudioTheme.h"

#include "client/terrain/view/DayControl.h"
#include "client/toolkit/audio/AudioManager.h"

namespace Trelvane::Client
{
    void AudioTheme::Play(std::vector<std::string> themeNames)
    {
        if (AudioManager::I)
            AudioManager::I->PlayTheme(std::move(themeNames));
    }

    void AudioTheme::Play(const std::string& themeName, bool cache)
    {
        if (AudioManager::I)
            AudioManager::I->PlayTheme(themeName, cache);
    }

    void AudioTheme::Game()
    {
        // Without a DayControl it counts as day; each part other than Day gets the night theme.
        if (DayControl::I && DayControl::I->DayPart != EDay::Day)
            Naight();
        else
            Day();
    }

    std::vector<std::string> AudioTheme::All()
    {
        return {LobbyTheme, BuildTheme, PodvalName, BattleName,   DayTheme, NightTheme,
                ShopTheme,  InnerTheme, GoodTheme,  NeutralTheme, EvilTheme};
    }
}
