/*
 * Works out how loud a group of sounds is from levels in decibels. The desk is loaded from the
 * resource Audio/Mixer at its first use and turned into strips, each with the index of the group
 * above it. SetLevel and SwitchTo change separate values of a strip, and Gain multiplies them up
 * the chain to the top.
 */
#include "platform/sound/Mixer.h"

#include <cmath>

#include "base/Records.h"
#include "platform/files/EngineLog.h"
#include "platform/scenes/DataFile.h"

namespace Trelvane::Platform
{
    namespace
    {
        struct MixerDesk
        {
            std::vector<MixerGroup> Groups;
            OrderedMap<std::string, OrderedMap<std::string, float>> Snapshots; // shifts of groups, by their names

            FIELDS(Groups, Snapshots)

            static constexpr std::string_view Ending = ".data";
            static Result<Ref<MixerDesk>> Load(const ResourceFile& file) { return LoadRecord<MixerDesk>(file); }
        };
        RECORDS(MixerGroup, MixerDesk)

        struct Strip
        {
            MixerGroup Group;
            int Above = -1; // always an earlier one
            // Level comes from SetLevel and Shift from SwitchTo; they are kept apart so that a new
            // snapshot leaves the set levels as they were.
            float Level = 0;
            float Shift = 0;
        };

        struct Desk
        {
            Ref<MixerDesk> Plan = Resources::Load<MixerDesk>("Audio/Mixer");
            std::vector<Strip> Strips;

            Desk()
            {
                // Without the resource the desk is empty: Gain then gives 1 for any group, and
                // controls and snapshots are only warned about.
                if (!Plan)
                    Plan = MakeRef<MixerDesk>();
                for (const auto& group : Plan->Groups)
                {
                    // Find sees only the strips added so far, so a group must stand after the one
                    // above it. That rules out circles, and the loop in Gain surely ends. A group
                    // in the wrong order is logged and becomes a top one.
                    const int above = Find(group.Above);
                    if (above < 0 && !group.Above.empty())
                        EngineLog::Error("the mixer's group " + group.Name + " stands before " + group.Above);
                    Strips.push_back({group, above});
                }
            }

            int Find(std::string_view name) const
            {
                for (size_t i = 0; i < Strips.size(); ++i)
                    if (Strips[i].Group.Name == name)
                        return static_cast<int>(i);
                return -1;
            }

            static Desk& Current()
            {
                static Desk desk;
                return desk;
            }
        };

        Strip* FindControl(std::string_view control)
        {
            // The first strip with this control wins. Groups without a control have an empty one,
            // which must not match an empty request.
            for (auto& strip : Desk::Current().Strips)
                if (strip.Group.Control == control && !control.empty())
                    return &strip;
            EngineLog::Once(ELogLevel::Warning, "the mixer has no control " + std::string(control));
            return nullptr;
        }
    }

    void Mixer::SetLevel(std::string_view control, float decibels)
    {
        if (auto* strip = FindControl(control))
            strip->Level = decibels;
    }

    float Mixer::Level(std::string_view control)
    {
        const auto* strip = FindControl(control);
        return strip ? strip->Level : 0;
    }

    void Mixer::SwitchTo(std::string_view snapshot)
    {
        auto& desk = Desk::Current();
        const auto* shifts = desk.Plan->Snapshots.TryGet(snapshot);
        if (!shifts)
        {
            EngineLog::Once(ELogLevel::Warning, "the mixer has no snapshot " + std::string(snapshot));
            return;
        }
        // Groups that the snapshot doesn't name go back to 0, so nothing of the last snapshot
        // stays. An unknown snapshot has returned above and changes nothing.
        for (auto& strip : desk.Strips)
        {
            const auto* shift = shifts->TryGet(strip.Group.Name);
            strip.Shift = shift ? *shift : 0;
        }
    }

    float Mixer::Gain(std::string_view group)
    {
        const auto& desk = Desk::Current();
        float gain = 1;
        // An unknown group skips the loop and keeps the gain of 1.
        for (int i = desk.Find(group); i >= 0; i = desk.Strips[static_cast<size_t>(i)].Above)
        {
            const auto& strip = desk.Strips[static_cast<size_t>(i)];
            // The two are turned into gains apart, so that a Level at Silence mutes the group
            // whatever the snapshot adds. A gain of 0 anywhere up the chain mutes all below it.
            gain *= ToGain(strip.Level) * ToGain(strip.Shift + strip.Group.Trim);
        }
        return gain;
    }

    float Mixer::ToGain(float decibels)
    {
        // The power alone never reaches 0, hence the cut at Silence. Above it, 0 decibels give 1,
        // and 20 give 10.
        return decibels <= Silence ? 0 : std::pow(10.0f, decibels / 20);
    }
}
