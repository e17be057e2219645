using ProtoBuf;

namespace Tideward.Data;

/// <summary>An item stack: item row id and count; <c>State</c> = <c>Deleted</c> removes the stack.</summary>
[ProtoContract]
public sealed class ProtoItem : ProtoBase, IStoredRecord
{
    public static string TableName => "item";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Num { get; set; }
    [ProtoMember(3)] public ObjState State { get; set; }
}

/// <summary>A gain to show to the player: an item, or a piece with the id it was given.</summary>
[ProtoContract]
public sealed class ProtoViewItem : ProtoBase
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Num { get; set; }
    [ProtoMember(5)] public StuffType StuffType { get; set; }
    [ProtoMember(6)] public string WidgetId { get; set; } = "";
    [ProtoMember(7)] public int GroupId { get; set; }

    /// <summary>Of a piece that found no room, and waits in a letter.</summary>
    [ProtoMember(8)] public WidgetQualityType QualityType { get; set; }
    [ProtoMember(9)] public int Level { get; set; }

    public bool IsInLetter => StuffType == StuffType.Widget && Level > 0;
}

/// <summary>Whether an id names an item or a piece of equipment.</summary>
public enum StuffType
{
    Item = 0,
    Widget = 1,
}
