/*
 * Carries the input of any operation in one flat message, which ProtoUtils encodes with zero
 * numbers left out. OpCode picks the operation; slot names give only a type and a position, so
 * sender and handler must agree on what each slot holds. The tags identify the slots in the bytes:
 * renaming a property is harmless, renumbering it is not.
 */
using ProtoBuf;

namespace Tideward.Data;

/// <summary>The one request message: a header, then argument slots whose meaning each operation fixes.</summary>
[ProtoContract]
public sealed class RequestOperation
{
    [ProtoMember(1)] public OperationCode OpCode { get; set; }
    [ProtoMember(2)] public int RetailType { get; set; }
    [ProtoMember(3)] public string? RetailID { get; set; }
    [ProtoMember(4)] public string? RetailUid { get; set; }
    [ProtoMember(5)] public int MsgId { get; set; }
    [ProtoMember(6)] public string? SessionId { get; set; }
    [ProtoMember(7)] public int ActionId { get; set; }
    [ProtoMember(8)] public long UserId { get; set; }
    [ProtoMember(9)] public string? UserToken { get; set; }
    [ProtoMember(10)] public string? PackageSign { get; set; }
    [ProtoMember(11)] public string? Channel { get; set; }
    [ProtoMember(12)] public string? Bid { get; set; }
    [ProtoMember(13)] public string? ServerId { get; set; }
    [ProtoMember(14)] public string? AppId { get; set; }
    [ProtoMember(15)] public string? Udid { get; set; }
    [ProtoMember(16)] public string? PhoneType { get; set; }
    [ProtoMember(17)] public string? Sys_Version { get; set; }
    [ProtoMember(18)] public string? ClientVer { get; set; }
    [ProtoMember(30)] public string? Bundle { get; set; }

    /// <summary>
    /// A 0 is not sent, and a slot that was not sent decodes to 0, so a handler cannot tell the two
    /// apart. The same goes for the I64 and Byte slots, and for false in the Bool slots.
    /// </summary>
    [ProtoMember(101)] public int I32_1 { get; set; }
    [ProtoMember(102)] public int I32_2 { get; set; }
    [ProtoMember(103)] public int I32_3 { get; set; }
    [ProtoMember(104)] public int I32_4 { get; set; }
    [ProtoMember(105)] public int I32_5 { get; set; }
    /// <summary>
    /// Nullable, so that a handler can tell "not given" from 0: null is left out, while 0 is
    /// written, as a two-byte key for tag 106 and one byte of value.
    /// </summary>
    [ProtoMember(106)] public int? I32_6 { get; set; }
    [ProtoMember(111)] public string? Str_1 { get; set; }
    [ProtoMember(112)] public string? Str_2 { get; set; }
    [ProtoMember(113)] public string? Str_3 { get; set; }
    [ProtoMember(116)] public long I64_1 { get; set; }
    [ProtoMember(117)] public long I64_2 { get; set; }
    [ProtoMember(118)] public long I64_3 { get; set; }
    [ProtoMember(121)] public bool Bool_1 { get; set; }
    [ProtoMember(122)] public bool Bool_2 { get; set; }
    [ProtoMember(123)] public bool Bool_3 { get; set; }
    [ProtoMember(131)] public byte Byte_1 { get; set; }
    [ProtoMember(132)] public byte Byte_2 { get; set; }
    [ProtoMember(133)] public byte Byte_3 { get; set; }
    /// <summary>
    /// An empty collection writes no bytes, and a missing one keeps the empty initial value, so
    /// both decode to empty and not to null.
    /// </summary>
    [ProtoMember(201)] public string[] Str_Array { get; set; } = [];
    [ProtoMember(202)] public int[] Int32_Array { get; set; } = [];
    [ProtoMember(203)] public long[] Int64_Array { get; set; } = [];
    [ProtoMember(211)] public Dictionary<int, int> Int32_Dic { get; set; } = [];
    [ProtoMember(212)] public Dictionary<int, ProtoGirlBattleStatus> GirlsStatus { get; set; } = [];
    [ProtoMember(213)] public Dictionary<int, ProtoRoleBattleGroup> PersonalStoryBattleGroup { get; set; } = [];
    [ProtoMember(214)] public List<ProtoBattleMonsterStatus> MonsterStatus { get; set; } = [];
}
