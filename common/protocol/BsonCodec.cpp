/*
 * Writes and reads BSON for values described by type tables. BsonOut appends bytes to one growing
 * buffer as the Encoder walks through a value, while BsonIn is a light cursor on libbson's
 * iterator that the Decoder questions value by value. The two classes know only the format; which
 * members exist and what fits where is decided by Encoder and Decoder. A BsonIn refers to the
 * bytes of the document, so these must outlive it and the names it hands out.
 */
#include <algorithm>
#include <bit>
#include <charconv>
#include <cstring>

#include <bson/bson.h>

#include "common/protocol/Decoder.h"
#include "common/protocol/Encoder.h"
#include "common/protocol/WorkBytes.h"

namespace Trelvane::Common::Codec
{
    namespace
    {
        // Documents within documents, written in one go: each begins with its length, which its end fills in.
        class BsonOut
        {
        public:
            // The root document is opened here and closed by Take, so every other Begin needs its
            // own End before Take.
            BsonOut() { Open(); }

            // To be called once, at the end: it closes the root, after which there is no document
            // left to write into. The buffer is mostly larger than its content, hence the cut at
            // size_.
            std::vector<uint8_t> Take()
            {
                Close();
                return bytes_.First(size_);
            }

            template <class Name>
            void Bool(const Name& name, bool value)
            {
                Begin(BSON_TYPE_BOOL, name);
                Put(static_cast<uint8_t>(value));
            }

            template <class Name>
            void Integer(const Name& name, int64_t value, bool isLong)
            {
                Begin(isLong ? BSON_TYPE_INT64 : BSON_TYPE_INT32, name);
                // The narrow form drops the upper half of the value, so the caller must pass
                // isLong for whatever needs more than 32 bits.
                isLong ? Put(value) : Put(static_cast<int32_t>(value));
            }

            template <class Name>
            void Real(const Name& name, double value)
            {
                Begin(BSON_TYPE_DOUBLE, name);
                Put(value);
            }

            template <class Name>
            void Text(const Name& name, const std::string& value)
            {
                Begin(BSON_TYPE_UTF8, name);
                // BSON counts the closing zero of a text: "abc" has length 4 and takes 8 bytes
                // with the length itself. The zero is copied along from the string's own buffer.
                Put(LengthOf(value.size() + 1));
                Put(value.data(), value.size() + 1);
            }

            template <class Name>
            void Bytes(const Name& name, const std::vector<uint8_t>& value)
            {
                Begin(BSON_TYPE_BINARY, name);
                // Unlike that of a text, this length counts the content alone, without the subtype
                // byte that follows it.
                Put(LengthOf(value.size()));
                Put(static_cast<uint8_t>(BSON_SUBTYPE_BINARY));
                Put(value.data(), value.size());
            }

            template <class Name>
            void Date(const Name& name, DateTime value)
            {
                Begin(BSON_TYPE_DATE_TIME, name);
                // Ticks are 100 nanoseconds, so the division drops what is finer than a
                // millisecond: a date does not come back with its last four digits.
                Put((value.Ticks - DateTime::UnixStart) / 10'000); // milliseconds
            }

            template <class Name>
            void Null(const Name& name)
            {
                Begin(BSON_TYPE_NULL, name);
            }

            template <class Name>
            void BeginObject(const Name& name)
            {
                Begin(BSON_TYPE_DOCUMENT, name);
                Open();
            }

            template <class Name>
            void BeginList(const Name& name)
            {
                // An array is laid out like a document whose names are the indices "0", "1" and so
                // on, so the items must be given their index as the name.
                Begin(BSON_TYPE_ARRAY, name);
                Open();
            }

            void EndObject() { Close(); }
            void EndList() { Close(); }

        private:
            void Begin(bson_type_t type, std::string_view name)
            {
                // Names are stored without a length and end at the first zero; one inside would
                // cut the name short and make the rest be read as a value.
                if (name.find('\0') != name.npos)
                    throw std::invalid_argument("no name in a document holds a zero");
                Put(static_cast<uint8_t>(type));
                Put(name.data(), name.size());
                Put(uint8_t{0});
            }

            void Begin(bson_type_t type, size_t index)
            {
                // The largest 64-bit index has 20 digits. No closing zero is needed here, as the
                // other Begin adds it.
                char digits[20];
                const auto end = std::to_chars(std::begin(digits), std::end(digits), index).ptr;
                Begin(type, std::string_view(digits, end));
            }

            void Open()
            {
                // The place is kept as an offset, since a growing buffer may move and leave a
                // pointer dangling.
                open_.push_back(size_);
                Put(int32_t{0});
            }

            void Close()
            {
                // The closing zero must come before the length is taken, because it counts, as do
                // the four bytes of the length: an empty document has length 5.
                Put(uint8_t{0});
                const auto length = LengthOf(size_ - open_.back());
                std::memcpy(bytes_.Data() + open_.back(), &length, sizeof length);
                open_.pop_back();
            }

            static int32_t LengthOf(size_t size)
            {
                // Lengths in BSON are signed 32-bit numbers; a larger one would turn negative in
                // the cast.
                if (size > INT32_MAX)
                    throw std::length_error("the document is larger than BSON allows");
                return static_cast<int32_t>(size);
            }

            template <class Number>
            void Put(Number value)
            {
                // BSON numbers are little-endian, so copying them straight from memory is right
                // only on such a machine.
                static_assert(std::endian::native == std::endian::little);
                Put(&value, sizeof value);
            }

            void Put(const void* data, size_t size)
            {
                // Comparing with the room that is left cannot overflow, as size_ never exceeds the
                // buffer. Asking for double the size keeps the number of moves small; the added
                // size makes even a single large value fit.
                if (size > bytes_.Size() - size_)
                    bytes_.Grow(2 * bytes_.Size() + size);
                std::copy_n(static_cast<const uint8_t*>(data), size, bytes_.Data() + size_); // null when size is 0
                size_ += size;
            }

            WorkBytes bytes_{4096};
            size_t size_ = 0;
            std::vector<size_t> open_; // where each begins, the innermost last
        };

        // Stands at one value and answers whether it has a wanted kind. Each Get leaves its target
        // alone and returns false when the kind is another, which lets the Decoder try one form
        // after the other.
        class BsonIn
        {
        public:
            // The document itself, as the value at which the reading starts.
            explicit BsonIn(const bson_t& root) : isRoot_(true) { bson_iter_init(&at_, &root); }
            explicit BsonIn(const bson_iter_t& at) : at_(at) {}

            bool IsNull() const { return Is(BSON_TYPE_NULL) || Is(BSON_TYPE_UNDEFINED); }
            bool IsObject() const { return isRoot_ || Is(BSON_TYPE_DOCUMENT); }
            bool IsList() const { return Is(BSON_TYPE_ARRAY); }

            bool Get(bool& value) const
            {
                if (!Is(BSON_TYPE_BOOL))
                    return false;
                value = bson_iter_bool_unsafe(&at_);
                return true;
            }

            bool Get(int64_t& value) const
            {
                // Either width is taken, since the writer chooses it by its own type. A double is
                // refused even when it is whole, such as 3.0.
                if (Is(BSON_TYPE_INT32))
                    value = bson_iter_int32_unsafe(&at_);
                else if (Is(BSON_TYPE_INT64))
                    value = bson_iter_int64_unsafe(&at_);
                else
                    return false;
                return true;
            }

            bool Get(double& value) const
            {
                int64_t number;
                if (Is(BSON_TYPE_DOUBLE))
                    value = bson_iter_double_unsafe(&at_);
                else if (Get(number))
                    value = static_cast<double>(number);
                else
                    return false;
                return true;
            }

            bool Get(std::string& value) const
            {
                std::string_view text;
                if (!GetText(text) || !IsUtf8(text))
                    return false;
                value = text;
                return true;
            }

            bool Get(std::vector<uint8_t>& value) const
            {
                if (!Is(BSON_TYPE_BINARY))
                    return false;
                uint32_t length = 0;
                const uint8_t* data = nullptr;
                bson_iter_binary(&at_, nullptr, &length, &data);
                value.assign(data, data + length);
                return true;
            }

            bool Get(DateTime& value) const
            {
                if (!Is(BSON_TYPE_DATE_TIME))
                    return false;
                constexpr int64_t LastMillisecond = 253'402'300'799'999; // of the year 9999
                const int64_t milliseconds = bson_iter_date_time(&at_);
                // Checked before the multiplication, which could overflow for a date far outside.
                // The lower limit is the millisecond of tick zero, so no negative ticks arise.
                if (milliseconds < -DateTime::UnixStart / 10'000 || milliseconds > LastMillisecond)
                    return false;
                value.Ticks = DateTime::UnixStart + milliseconds * 10'000;
                return true;
            }

            // The type's name, which mostly stands first.
            bool GetTypeName(std::string_view& name) const
            {
                bson_iter_t member;
                if (!Enter(member))
                    return false;
                // Stops at the first such member, so the search is short when it leads. If it
                // holds no text, the answer is the same as for a document without a type name.
                while (bson_iter_next(&member))
                    if (KeyOf(member) == "$type")
                        return BsonIn(member).GetText(name);
                return false;
            }

            template <class Visit>
            bool EachMember(Visit visit) const
            {
                bson_iter_t member;
                if (!Enter(member))
                    return false;
                while (bson_iter_next(&member))
                    if (!visit(KeyOf(member), BsonIn(member)))
                        return false;
                // The iterator ends in the same way after the last member and at broken bytes;
                // only the error offset tells them apart.
                return member.err_off == 0;
            }

            template <class Visit>
            bool EachItem(Visit visit) const
            {
                return EachMember([&](std::string_view, const BsonIn& item) { return visit(item); });
            }

        private:
            // The root's iterator still stands before the first member and has no type to ask for,
            // so isRoot_ has to be tested first.
            bool Is(bson_type_t type) const { return !isRoot_ && bson_iter_type_unsafe(&at_) == type; }

            bool GetText(std::string_view& text) const
            {
                if (!Is(BSON_TYPE_UTF8))
                    return false;
                uint32_t length = 0;
                const char* data = bson_iter_utf8(&at_, &length);
                text = {data, length};
                return true;
            }

            static bool IsUtf8(std::string_view text)
            {
                const auto isAscii = [](char sign) { return static_cast<signed char>(sign) >= 0; };
                // Plain ASCII is settled without the library call. The last argument allows zeros
                // within the text, which the stored length makes possible.
                return std::ranges::all_of(text, isAscii) || bson_utf8_validate(text.data(), text.size(), true);
            }

            static std::string_view KeyOf(const bson_iter_t& at)
            {
                return {bson_iter_key_unsafe(&at), bson_iter_key_len(&at)};
            }

            bool Enter(bson_iter_t& member) const
            {
                // The root's iterator already stands before the first member, so a copy will do; a
                // nested document needs an iterator of its own. In both cases at_ stays put and
                // the value can be walked through again.
                if (isRoot_)
                    member = at_;
                return isRoot_ || bson_iter_recurse(&at_, &member);
            }

            bson_iter_t at_;
            bool isRoot_ = false;
        };
    } // namespace

    std::vector<uint8_t> WriteBson(const Type& type, const void* value)
    {
        BsonOut out;
        // Naming the class of every object lets the Decoder create the right derived class behind
        // a reference.
        Encoder encoder(out, ETypeNames::EveryObject);
        if (type.Kind == EKind::Record)
            encoder.WriteMembers(type.AsRecord(), value);
        else if (type.Kind == EKind::Map)
            encoder.WriteEntries(type, value);
        else if (type.Kind != EKind::Ref)
            throw std::logic_error("the root of a BSON document is a record or a map");
        else if (const auto [record, object] = Encoder<BsonOut>::Behind(type, value); record)
            encoder.WriteMembers(*record, object);
        return out.Take();
    }

    std::optional<Failure> ReadBson(std::span<const uint8_t> document, const Type& type, void* value, size_t mostMemory)
    {
        bson_t root;
        // The bytes are not copied: root only points into the document. An empty span may have no
        // data pointer at all, so it is refused before libbson sees it.
        if (document.empty() || !bson_init_static(&root, document.data(), document.size()))
            return Failure{"no BSON document"};
        return Decoder<BsonIn>(mostMemory).Read(BsonIn(root), type, value);
    }
} // namespace Trelvane::Common::Codec
