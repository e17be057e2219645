using System.Collections;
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
            var record = Sample(type);
            var read = ProtoBufUtils.Deserialize(ProtoBufUtils.Serialize(record, true), type, true);
            Assert.Equal(JsonSerializer.Serialize(record, type), JsonSerializer.Serialize(read, type));
        }
    }

    [Fact]
    public void Requests_leave_zeros_out_but_for_the_optional_slot()
    {
        Assert.Empty(ProtoUtils.Encode(new RequestOperation { I32_1 = 0 }));
        Assert.Equal("D00600", Hex(new RequestOperation { I32_6 = 0 }));
        Assert.Equal("A806FFFFFFFFFFFFFFFFFF01", Hex(new RequestOperation { I32_1 = -1 }));
        Assert.Equal("D00C01D00C02", Hex(new RequestOperation { Int32_Array = [1, 2] }));
    }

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
        byte[] twice = [0, 0, 0, 0, .. ProtoBufUtils.Compress(framed)];

        Assert.True(ProtoBufUtils.IsCompressed(framed));
        Assert.False(ProtoBufUtils.IsCompressed(framed[..13]));
        Assert.Equal(20_000, ProtoBufUtils.Deserialize<ResponsePack>(twice).Data.Length);
        Assert.Throws<InvalidDataException>(() => ProtoBufUtils.Deserialize(framed, typeof(ResponsePack), false));
    }

    private static string Hex<T>(T message) => Convert.ToHexString(ProtoUtils.Encode(message));

    private static T Read<T>(string hex) => ProtoBufUtils.Deserialize<T>(Convert.FromHexString(hex));

    private static object Sample(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return "潮";
        if (type == typeof(DateTime))
            return new DateTime(2020, 2, 29);
        if (type.IsEnum)
            return Enum.ToObject(type, 1);
        if (type.IsPrimitive)
            return Convert.ChangeType(3, type);
        if (type.IsArray)
        {
            var array = Array.CreateInstanceFromArrayType(type, 1);
            array.SetValue(Sample(type.GetElementType()!), 0);
            return array;
        }

        var sample = Activator.CreateInstance(type)!;
        if (sample is IDictionary map)
            map.Add(Sample(type.GenericTypeArguments[0]), Sample(type.GenericTypeArguments[1]));
        else if (sample is IList list)
            list.Add(Sample(type.GenericTypeArguments[0]));

        foreach (var field in type.GetProperties().Where(p => p.IsDefined(typeof(ProtoMemberAttribute), false)))
            field.SetValue(sample, Sample(field.PropertyType));
        return sample;
    }
}
