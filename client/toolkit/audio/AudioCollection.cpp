/*
 * Plays the sounds of the interface and ties some of them to events of the game. Between
 * JoinEvents and LeaveEvents the handlers turn purchases, chosen bonuses, new levels and taps on
 * the ground into sounds. These end in PlayUIsound, which does nothing without an audio manager.
 * Hero voices must also pass a common waiting time, kept in NextHeroVoice.
 */
#include "client/toolkit/audio/AudioCollection.h"

#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/audio/AudioManager.h"
#include "common/player/PlayerOptions.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/heroes/Character.h"
#include "common/player/shop/ItemDescription.h"
#include "common/protocol/ESubScreen.h"
#include "platform/device/Device.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    RESETS(Run, AudioCollection::NextHeroVoice)

    namespace
    {
        void ShopSound(const ItemDescription& item)
        {
            // Relies on the order of ESubScreen: whatever lies from ShopEssentials to ShopPremium
            // sounds as cash. Other shops, except those for gold and gems, are silent.
            if (item.Shop >= ESubScreen::ShopEssentials && item.Shop <= ESubScreen::ShopPremium)
                AudioCollection::Cash();
            else if (item.Shop == ESubScreen::ShopGold)
                AudioCollection::LootSound();
            else if (item.Shop == ESubScreen::ShopGems)
                AudioCollection::FlyCristal();
        }

        void OnBuyHero(EMob)
        {
            AudioCollection::Cash();
        }

        void OnBuyBonus(EBonus b)
        {
            if (b != EBonus::UskorCitizen && b != EBonus::B09QuestScroll && b != EBonus::PAddCitizens)
                AudioCollection::CraftReward();
        }

        void OnHeroLevelUp(int)
        {
            AudioCollection::PlayHeroVoice(PlayerModel::I->Character->HeroType, AudioCollection::HeroVoiceLevel);
        }

        void OnClickTerra(const Hit&)
        {
            AudioCollection::PlayHeroVoice(PlayerModel::I->Character->HeroType);
        }
    }

    void AudioCollection::JoinEvents()
    {
        Times::SetNow(); // the hub reads the clock for the first time a second after the start
        // The first voice has to wait a full interval too.
        NextHeroVoice = Times::Now + Times::HeroVoiceInterval;
        GameEvents::OnBuy.Add(&ShopSound);
        GameEvents::OnBuyHero.Add(&OnBuyHero);
        GameEvents::OnSelectBonus.Add(&OnBuyBonus);
        GameEvents::OnClickTerra.Add(&OnClickTerra);
        // This event belongs to the game object, so it is joined only if a game exists at this
        // moment.
        if (ServerController::Game)
            ServerController::Game->OnHeroLevelUp.Add(&OnHeroLevelUp);
    }

    void AudioCollection::LeaveEvents()
    {
        // Mirrors JoinEvents: a handler that is added there has to be removed here as well.
        GameEvents::OnBuy.Remove(&ShopSound);
        GameEvents::OnBuyHero.Remove(&OnBuyHero);
        GameEvents::OnSelectBonus.Remove(&OnBuyBonus);
        GameEvents::OnClickTerra.Remove(&OnClickTerra);
        if (ServerController::Game)
            ServerController::Game->OnHeroLevelUp.Remove(&OnHeroLevelUp);
    }

    void AudioCollection::PlayUIsound(const std::string& name, float volume, bool wait)
    {
        if (AudioManager::I)
            AudioManager::I->Play2dSound(name, wait, volume, EChannel::UI);
    }

    void AudioCollection::PlayUIsoundLoop(const std::string& name, bool play, float v)
    {
        if (AudioManager::I)
            AudioManager::I->Play2dSoundLoop(name, play, v);
    }

// Gives a body to each row of INTERFACE_SOUNDS. The header turns the same rows into declarations,
// so one new row yields both.
#define SOUND(Function, Name, Volume, Wait) \
    void AudioCollection::Function()        \
    {                                       \
        PlayUIsound(Name, Volume, Wait);    \
    }
    INTERFACE_SOUNDS(SOUND)
#undef SOUND

    void AudioCollection::Vibrate()
    {
        if (PlayerOptions::I().Vibrate)
            Device::Vibrate();
        else
            CraftElementMove();
    }

    void AudioCollection::PlayHeroVoice(EMob hero, const std::string& line)
    {
        // One limit for all heroes and lines, so a new level soon after a tap goes unspoken. If
        // the interval were 10, a voice at second 100 would silence the others until 110.
        if (Times::Now < NextHeroVoice)
            return;
        NextHeroVoice = Times::Now + Times::HeroVoiceInterval;
        PlayUIsound(VoiceOf(hero, line.empty() ? Chance::Source().Pick(HeroVoices) : line));
    }
}
