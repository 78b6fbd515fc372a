/*
 * Reads what an edge piece is from its name, and prints, copies and stores such pieces. The
 * constructor keeps the name in Id, lets SetHollowType find the kind in it, and then reads the
 * connector or the level from the last part of the name. A piece made without a name gets its kind
 * later, when GetHollowType is asked and Id has been filled in by then. HollowMapElement groups
 * the pieces of one place, and GeneratedHollowMapData is the grid of those places.
 */
#include "common/terra/HollowDataDescription.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include <fmt/format.h>

#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        // The whole text must be one decimal number. An empty text, a letter after the digits or a
        // value too large for int throws, so a misspelled name stops the load of the piece and
        // doesn't pass as 0.
        int Number(const std::string& text)
        {
            int number = 0;
            const auto* end = text.data() + text.size();
            const auto read = std::from_chars(text.data(), end, number);
            // from_chars stops without an error at the first character that is no digit: for "12a"
            // it reads 12 and leaves read.ptr at the "a". Only the comparison with end finds that.
            if (read.ec != std::errc() || read.ptr != end)
                throw std::invalid_argument("the name of an edge piece has no number: " + text);
            return number;
        }

        // "..._180_..." and "..._90_..." are two kinds of the same piece.
        ETerraType ByAngle(const std::string& name, ETerraType of90, ETerraType of180)
        {
            // The angle is the third part of the name: "ang_level_90_2" splits into ang, level, 90
            // and 2, and index 2 is 90. Text in that place makes Number throw.
            const int angle = Number(StringExtensions::SplitTable(name, '\n', '_').at(0).at(2));
            // An angle other than 90 and 180 gives Terra, the same as a name that tells nothing.
            return angle == 180 ? of180 : angle == 90 ? of90 : ETerraType::Terra;
        }

        bool IsDigit(char c)
        {
            return c >= '0' && c <= '9';
        }
    }

    // The kind has to be known first, since it decides how the last part of the name is read.
    // "hollow_plug_12b" gives C = 12 and SubC = "b"; "ang_level_90_2" gives LevelC = 2. For the
    // other kinds the last part is not read.
    HollowDataDescription::HollowDataDescription(const std::string& name) : Id(name)
    {
        SetHollowType();
        // Taken from the name as it was given, not from the lower-case copy in SetHollowType, so
        // the letters of SubC keep their case.
        const auto last = name.substr(name.rfind('_') + 1);
        if (type_ == ETerraType::Plug)
        {
            std::string digits;
            // Digits are gathered wherever they stand, so "a1b2" would give C = 12 and SubC =
            // "ab". A plug whose last part has no digit leaves an empty text here, and Number
            // throws.
            std::ranges::copy_if(last, std::back_inserter(digits), IsDigit);
            std::ranges::copy_if(last, std::back_inserter(SubC), std::not_fn(IsDigit));
            C = Number(digits);
        }
        else if (type_ == ETerraType::LevelPlug90 || type_ == ETerraType::LevelPlug180)
            LevelC = Number(last);
    }

    ETerraType HollowDataDescription::GetHollowType()
    {
        // Terra also means not found yet, so the search is repeated on each call until it finds
        // something. This fills in only the kind; C, SubC and LevelC are read by the constructor
        // alone.
        if (type_ == ETerraType::Terra)
            SetHollowType();
        return type_;
    }

    // The first match wins, so the order of the tests counts: a name with both "silver" and "999"
    // is Silver. With no match type_ stays as it was.
    void HollowDataDescription::SetHollowType()
    {
        std::string name = Id;
        // The parameter is unsigned char because std::tolower is undefined for negative values,
        // which a plain char may hold for letters outside ASCII.
        std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
        const auto contains = [&](std::string_view part) { return name.find(part) != std::string::npos; };
        if (contains("hollow_plug"))
            type_ = ETerraType::Plug;
        else if (contains("angle_plug"))
            type_ = ByAngle(name, ETerraType::AnglePlug90, ETerraType::AnglePlug180);
        else if (contains("ang_level"))
            type_ = ByAngle(name, ETerraType::LevelPlug90, ETerraType::LevelPlug180);
        else if (contains("mount"))
            type_ = ETerraType::Mount;
        else if (contains("silver"))
            type_ = ETerraType::Silver;
        else if (contains("999"))
            type_ = ETerraType::Dummy;
    }

    // Instantiate is not taken over: the target keeps its own flag, and a piece made by CopyFrom
    // starts with false. A new field has to be added here by hand.
    void HollowDataDescription::Copy(const HollowDataDescription& source)
    {
        Id = source.Id;
        C = source.C;
        SubC = source.SubC;
        R = source.R;
        LevelC = source.LevelC;
        type_ = source.type_;
    }

    Ref<HollowDataDescription> HollowDataDescription::CopyFrom(const Ref<HollowDataDescription>& source)
    {
        if (!source)
            return nullptr;
        auto copy = MakeRef<HollowDataDescription>();
        copy->Copy(*source);
        return copy;
    }

    std::string HollowDataDescription::ToString() const
    {
        // Prints type_ as it stands, without a search in the name, so a piece made without a name
        // shows Terra until GetHollowType or SetHollowType has run.
        return NameOf(type_) + "=" + NameOf(R);
    }

    std::string HollowMapElement::ToString() const
    {
        // A side without a piece prints as nothing between its bars.
        const auto text = [](const Ref<HollowDataDescription>& piece) { return piece ? piece->ToString() : ""; };
        std::vector<std::string> centre;
        for (const auto& piece : centerHollow)
            centre.push_back(text(piece));
        return fmt::format("[{0}, {1}] = {2} | {3} | {4} | {5} | {6}", X, Y, text(upHollow), text(downHollow),
                           text(leftHollow), text(rightHollow), StringExtensions::ToStringJoin(centre, ", "));
    }

    // Makes the places but no HollowMapElement in them; whoever fills the map sets each one.
    // Neither size may be negative.
    GeneratedHollowMapData::GeneratedHollowMapData(int width, int height)
        : Map(static_cast<size_t>(width), std::vector<Ref<HollowMapElement>>(static_cast<size_t>(height))),
          Width(width),
          Height(height)
    {
    }
}
