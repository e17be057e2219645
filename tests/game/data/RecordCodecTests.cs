/*
 * Pins the bytes in which records and requests travel, by comparing encodings with hexadecimal
 * text and by reading hand-made bytes back. Hex encodes a message through ProtoUtils, Read decodes
 * text through ProtoBufUtils. The first test instead walks the contracts in the assembly of
 * ProtoBase and has SampleRecords fill them. The nested Cargo and Salt serve the last test, which
 * must load their assembly before it serializes them.
 */
using System.Text.Json;
using ProtoBuf;

namespace Tideward.Tests;

public class RecordCodecTests
{
    [Fact]
    public void Every_record_comes_back_equal_with_all_its_fields_filled()
    {
        foreach (var type in typeof(ProtoBase).Assembly.GetTypes().Where(t => t.IsDefined(typeof(ProtoContractAttribute), false)))
        {
            var record = SampleRecords.Of(type);
            var read = ProtoBufUtils.Deserialize(ProtoBufUtils.Serialize(record, true), type, true);
            // JSON text compares property values down through nested records, so the records need
            // no Equals of their own.
            Assert.Equal(JsonSerializer.Serialize(record, type), JsonSerializer.Serialize(read, type));
        }
    }

    /// <summary>
    /// A tag is a varint of field number times eight plus wire type. D006 is 848, so field 106,
    /// which is sent even when 0. A negative int takes ten bytes, and array elements repeat their
    /// tag (D00C, field 202).
    /// </summary>
    [Fact]
    public void Requests_leave_zeros_out_but_for_the_optional_slot()
    {
        Assert.Empty(ProtoUtils.Encode(new RequestOperation { I32_1 = 0 }));
        Assert.Equal("D00600", Hex(new RequestOperation { I32_6 = 0 }));
        Assert.Equal("A806FFFFFFFFFFFFFFFFFF01", Hex(new RequestOperation { I32_1 = -1 }));
        Assert.Equal("D00C01D00C02", Hex(new RequestOperation { Int32_Array = [1, 2] }));
    }

    /// <summary>
    /// AA01 is field 21 and FA01 field 31, which both read as ProtoExpeditionMission; for
    /// ProtoWeeklyStage the pair is 53 and 54. The subclass block with Id comes before UserId
    /// (A006, field 100).
    /// </summary>
    [Fact]
    public void A_record_with_two_tags_is_written_under_the_lower_and_read_under_both()
    {
        Assert.Equal("AA01020807A00609", Hex(new ProtoExpeditionMission { Id = 7, UserId = 9 }));
        Assert.Equal("AA03020807", Hex(new ProtoWeeklyStage { Id = 7 }));
        Assert.Equal(7, Assert.IsType<ProtoExpeditionMission>(Read<ProtoBase>("FA01020807")).Id);
        Assert.Equal(7, Assert.IsType<ProtoWeeklyStage>(Read<ProtoBase>("B203020807")).Id);
    }

    [Fact]
    public void What_a_newer_server_adds_does_not_lose_the_answer()
    {
        // Error code 999, an unknown field 9, then block 5 with a record under the unused tag 6 and an item.
        var answer = Read<ResponseOperation>("18E707" + "4801" + "320C" + "0805" + "12023200" + "120442020807");

        Assert.Equal(999, (int)answer.ErrorCode);
        // The record under the unknown tag is kept as a plain ProtoBase, so the item behind it
        // keeps its place.
        Assert.Equal([typeof(ProtoBase), typeof(ProtoItem)], answer.ReturnCache[DataTypes.ProtoItem].Select(r => r.GetType()));
    }

    [Fact]
    public void Empty_blocks_and_the_order_of_blocks_survive()
    {
        var answer = new ResponseOperation { ReturnCache = { [DataTypes.ProtoBattleDrop] = [], [DataTypes.ProtoPlayer] = [] } };

        var blocks = Read<ResponseOperation>(Hex(answer)).ReturnCache;

        Assert.Equal([DataTypes.ProtoBattleDrop, DataTypes.ProtoPlayer], blocks.Keys);
        Assert.All(blocks.Values, Assert.Empty);
    }

    [Fact]
    public void Long_encodings_are_framed_and_frames_are_undone_to_any_depth()
    {
        var framed = ProtoBufUtils.Serialize(new ResponsePack(new byte[20_000]), true);
        // A frame is four bytes and then compressed data; zeros in those four do not hinder
        // reading. Here the framed bytes are wrapped once more, so two layers must come off.
        byte[] twice = [0, 0, 0, 0, .. ProtoBufUtils.Compress(framed)];

        Assert.True(ProtoBufUtils.IsCompressed(framed));
        Assert.False(ProtoBufUtils.IsCompressed(framed[..13]));
        Assert.Equal(20_000, ProtoBufUtils.Deserialize<ResponsePack>(twice).Data.Length);
        Assert.Throws<InvalidDataException>(() => ProtoBufUtils.Deserialize(framed, typeof(ResponsePack), false));
    }

    [Fact]
    public void Lists_travel_element_by_element_and_dates_in_their_coarsest_unit()
    {
        Assert.Equal([2, 3], Read<ProtoMCVRoomOrderProcess>("1A06080110021003").OrderConfIds[1]);
        Assert.Equal("9A0104" + "2801" + "2802", Hex(new ProtoActivity { RevozudPointRewardGetList = [1, 2] }));
        // 7A02 opens the date's own block, where 0804 is 2 days since 1970 in zigzag form (2 * 2 =
        // 4).
        Assert.Equal("BA0504" + "7A02" + "0804", Hex(new ProtoFriendData { BirthDay = new DateTime(1970, 1, 3) }));
    }

    [Fact]
    public void A_saved_map_holds_its_value_records_but_no_zeros() =>
        Assert.Equal("0A00" + "1200", Convert.ToHexString(GameTools.SerializeProtoBuf(new ProtoNavSceneData())));

    [Fact]
    public void A_subclass_that_is_loaded_later_takes_the_next_free_number()
    {
        ProtoBufUtils.LoadProtobufType(typeof(Cargo).Assembly);

        var bytes = ProtoBufUtils.ProtobufSerialize(new Salt { Weight = 1, Grade = 2 });

        // Cargo uses field 3, so Salt gets 4: tag 22, then two bytes holding Grade. The Weight of
        // the base class follows as 1801.
        Assert.Equal("2202" + "0802" + "1801", Convert.ToHexString(bytes));
        Assert.IsType<Salt>(ProtoBufUtils.ProtobufDeserialize<Cargo>(bytes));
    }

    private static string Hex<T>(T message) => Convert.ToHexString(ProtoUtils.Encode(message));

    private static T Read<T>(string hex) => ProtoBufUtils.Deserialize<T>(Convert.FromHexString(hex));

    [ProtoContract(IgnoreUnknownSubTypes = true)]
    public class Cargo
    {
        [ProtoMember(3)] public int Weight { get; set; }
    }

    [ProtoContract]
    public sealed class Salt : Cargo
    {
        [ProtoMember(1)] public int Grade { get; set; }
    }
}
