using ProtoBuf;

namespace Tideward.Server;

/// <summary>How much she has done of what comes anew by the day, where no other record would still show it.</summary>
[ProtoContract]
internal sealed class TodaysWork : IStoredRecord
{
    public static string TableName => "todaysWork";

    /// <summary>Drawn tasks of the day.</summary>
    [ProtoMember(1)] public int Tasks { get; set; }

    /// <summary>Daily missions of the running six hours.</summary>
    [ProtoMember(2)] public int Missions { get; set; }
}
