// A payload of about 200 KB through Serialization, and the same bytes by hand-written calls of the
// libraries under it. The last lines say how many times as long Serialization takes.

#include <cstdio>
#include <string>

#include <bson/bson.h>

#include "Measure.h"
#include "common/player/IEntity.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Common
{
    // The smallest record, three to a lot. Run compares the two encodings byte for byte, so a
    // field added, renamed or moved here has to be changed in EncodeByHand and ItemByHand as well.
    struct BenchItem
    {
        int Type = 0;
        int SubType = 0;
        int Count = 0;

        FIELDS(Type, SubType, Count)
    };

    // Mixes a whole number, a fraction, a flag and a nested list, so that each kind of value takes
    // part in the measurement.
    struct BenchLot : IEntity
    {
        int Price = 0;
        float Weight = 0;
        bool IsNew = false;
        std::vector<BenchItem> Items;

        // The fields of IEntity come before its own. EncodeByHand relies on that order when it
        // writes _id, OwnerId and Name ahead of Price.
        FIELDS_AFTER(IEntity, Price, Weight, IsNew, Items)
    };

    // Market sets only _id among the fields of the base, and EncodeByHand writes no OwnerId or
    // Name here. The two encodings agree only while Serialization leaves out these empty texts.
    struct BenchMarket : IEntity
    {
        std::vector<Ref<BenchLot>> Lots;

        FIELDS_AFTER(IEntity, Lots)
    };

    RECORDS(BenchItem, BenchLot, BenchMarket)

    namespace
    {
        // EncodeByHand writes these as "$type", and they must match what Serialization writes for
        // the three types, or Run stops before it measures.
        constexpr const char* ItemName = "Trelvane.Common.BenchItem, Trelvane.Common";
        constexpr const char* LotName = "Trelvane.Common.BenchLot, Trelvane.Common";
        constexpr const char* MarketName = "Trelvane.Common.BenchMarket, Trelvane.Common";

        BenchMarket Market()
        {
            BenchMarket market;
            market._id = "market";
            // Both counters begin at 1, so no number in a lot or an item is left at its default of
            // 0. EncodeByHand writes these fields without looking at their values. In all there
            // are 470 lots and 1410 items.
            for (int i = 1; i <= 470; ++i)
            {
                auto lot = MakeRef<BenchLot>();
                // Adding 10'000 keeps the number at five digits, from 10001 to 10470, so each id
                // is unique and 25 characters long.
                lot->_id = "5f2b0c7e9a1d4c3e8b6a" + std::to_string(10'000 + i);
                // Forty owners share the lots: lot 39 goes to owner40, lot 40 to owner1.
                lot->OwnerId = "owner" + std::to_string(i % 40 + 1);
                lot->Name = "Lot " + std::to_string(i);
                lot->Price = i * 17;
                // Eighths are exact in binary, so no rounding comes in: lot 3 weighs 0.375.
                lot->Weight = static_cast<float>(i) / 8;
                lot->IsNew = true;
                for (int k = 1; k <= 3; ++k)
                    lot->Items.push_back({k, i, k * i});
                market.Lots.push_back(lot);
            }
            return market;
        }

        // Both lengths are handed over, so libbson need not search for the end of the key or the
        // text.
        void AppendText(bson_t* to, const char* key, int length, const std::string& text)
        {
            bson_append_utf8(to, key, length, text.data(), static_cast<int>(text.size()));
        }

        // A child opened by a begin call writes into its parent's buffer. It must therefore be
        // ended before the parent gets its next member, the innermost first: item, Items, lot,
        // Lots.
        Bytes EncodeByHand(const BenchMarket& market)
        {
            bson_t* root = bson_new();
            bson_append_utf8(root, "$type", 5, MarketName, -1);
            AppendText(root, "_id", 3, market._id);
            bson_t lots, lotOut, items, itemOut;
            bson_append_array_begin(root, "Lots", 4, &lots);
            // Room for the ten digits of the largest uint32_t and the closing zero. Both loops
            // share the buffer and key; the inner one may overwrite them, because the lot's key
            // has already been copied into the document by then.
            char digits[16];
            const char* key;
            for (uint32_t i = 0; i < market.Lots.size(); ++i)
            {
                const auto& lot = *market.Lots[i];
                const auto length = bson_uint32_to_string(i, &key, digits, sizeof(digits));
                bson_append_document_begin(&lots, key, static_cast<int>(length), &lotOut);
                bson_append_utf8(&lotOut, "$type", 5, LotName, -1);
                AppendText(&lotOut, "_id", 3, lot._id);
                AppendText(&lotOut, "OwnerId", 7, lot.OwnerId);
                AppendText(&lotOut, "Name", 4, lot.Name);
                bson_append_int32(&lotOut, "Price", 5, lot.Price);
                // BSON has no 32-bit fraction, so the float is widened to a double, which loses
                // nothing. LotByHand narrows it again to the same value.
                bson_append_double(&lotOut, "Weight", 6, lot.Weight);
                bson_append_bool(&lotOut, "IsNew", 5, lot.IsNew);
                bson_append_array_begin(&lotOut, "Items", 5, &items);
                for (uint32_t k = 0; k < lot.Items.size(); ++k)
                {
                    const auto itemLength = bson_uint32_to_string(k, &key, digits, sizeof(digits));
                    bson_append_document_begin(&items, key, static_cast<int>(itemLength), &itemOut);
                    bson_append_utf8(&itemOut, "$type", 5, ItemName, -1);
                    bson_append_int32(&itemOut, "Type", 4, lot.Items[k].Type);
                    bson_append_int32(&itemOut, "SubType", 7, lot.Items[k].SubType);
                    bson_append_int32(&itemOut, "Count", 5, lot.Items[k].Count);
                    bson_append_document_end(&items, &itemOut);
                }
                bson_append_array_end(&lotOut, &items);
                bson_append_document_end(&lots, &lotOut);
            }
            bson_append_array_end(root, &lots);
            // The data belongs to root, so it is copied out before bson_destroy frees it.
            Bytes bytes(bson_get_data(root), bson_get_data(root) + root->len);
            bson_destroy(root);
            return bytes;
        }

        // The text that libbson returns lies inside the document; the string made here is a copy
        // and can outlive it.
        std::string TextAt(const bson_iter_t& at)
        {
            uint32_t length = 0;
            const char* text = bson_iter_utf8(&at, &length);
            return {text, length};
        }

        // Members are found by name, so their order does not matter. "$type" matches no branch and
        // is passed over, and a member that is absent keeps its default.
        BenchItem ItemByHand(const bson_iter_t& at)
        {
            BenchItem item;
            bson_iter_t member;
            // After bson_iter_recurse the iterator stands before the first member, so
            // bson_iter_next has to be called before anything is read.
            for (bson_iter_recurse(&at, &member); bson_iter_next(&member);)
            {
                const std::string_view key = bson_iter_key(&member);
                if (key == "Type")
                    item.Type = bson_iter_int32(&member);
                else if (key == "SubType")
                    item.SubType = bson_iter_int32(&member);
                else if (key == "Count")
                    item.Count = bson_iter_int32(&member);
            }
            return item;
        }

        // Works as ItemByHand does and goes one level deeper for Items. The keys of an array are
        // its indices; they are ignored, and the items keep the order in which they are stored.
        Ref<BenchLot> LotByHand(const bson_iter_t& at)
        {
            auto lot = MakeRef<BenchLot>();
            bson_iter_t member, item;
            for (bson_iter_recurse(&at, &member); bson_iter_next(&member);)
            {
                const std::string_view key = bson_iter_key(&member);
                if (key == "_id")
                    lot->_id = TextAt(member);
                else if (key == "OwnerId")
                    lot->OwnerId = TextAt(member);
                else if (key == "Name")
                    lot->Name = TextAt(member);
                else if (key == "Price")
                    lot->Price = bson_iter_int32(&member);
                else if (key == "Weight")
                    lot->Weight = static_cast<float>(bson_iter_double(&member));
                else if (key == "IsNew")
                    lot->IsNew = bson_iter_bool(&member);
                else if (key == "Items")
                    for (bson_iter_recurse(&member, &item); bson_iter_next(&item);)
                        lot->Items.push_back(ItemByHand(item));
            }
            return lot;
        }

        BenchMarket DecodeByHand(const Bytes& bytes)
        {
            BenchMarket market;
            bson_t root;
            bson_iter_t at, lot;
            // Reads the bytes where they are, without a copy. They must stay alive while root and
            // its iterators are used, and there is nothing to destroy afterwards.
            bson_init_static(&root, bytes.data(), bytes.size());
            for (bson_iter_init(&at, &root); bson_iter_next(&at);)
            {
                const std::string_view key = bson_iter_key(&at);
                if (key == "_id")
                    market._id = TextAt(at);
                else if (key == "Lots")
                    for (bson_iter_recurse(&at, &lot); bson_iter_next(&lot);)
                        market.Lots.push_back(LotByHand(lot));
            }
            return market;
        }

        // A ratio above 1 means that Serialization is the slower: 300 us against 200 us prints
        // 1.50 times. Eight digits and " us" fill the eleven columns of the headings in Run.
        void Compare(const char* name, double ours, double byHand)
        {
            std::printf("%-28s %8.0f us %8.0f us %8.2f times\n", name, ours, byHand, ours / byHand);
        }

        int Run()
        {
            const auto market = Market();
            const auto bytes = Serialization::ToBson(market);
            // Times are worth comparing only if both sides do the same work. The hand-written
            // encoder is checked directly; the decoder is checked by encoding again what it has
            // read, which must give the same bytes.
            if (bytes != EncodeByHand(market) || Serialization::ToBson(DecodeByHand(bytes)) != bytes)
            {
                std::puts("the two ways differ");
                return 1;
            }
            const auto packed = Serialization::Compress(bytes);
            std::printf("%zu bytes, %zu compressed\n%-28s %11s %11s\n", bytes.size(), packed.size(), "", "here",
                        "by hand");
            Compare("write BSON", Microseconds([&] { Serialization::ToBson(market); }),
                    Microseconds([&] { EncodeByHand(market); }));
            Compare("read BSON", Microseconds([&] { (void)Serialization::FromBson<BenchMarket>(bytes); }),
                    Microseconds([&] { DecodeByHand(bytes); }));
            // The hand-written side calls the compressor directly on its own bytes.
            Compare("write and compress", Microseconds([&] { Serialization::ToBsonA(market); }),
                    Microseconds([&] { CompressLzf(EncodeByHand(market)); }));
            // Both sides start from the same packed bytes.
            Compare("decompress and read", Microseconds([&] { (void)Serialization::FromBsonA<BenchMarket>(packed); }),
                    Microseconds([&] { DecodeByHand(*DecompressLzf(packed)); }));
            return 0;
        }
    }
}

int main()
{
    return Trelvane::Common::Run();
}
