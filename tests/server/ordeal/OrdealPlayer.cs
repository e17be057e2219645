/*
 * Plays one client's part in the ordeal and keeps the one tally that the client itself cannot
 * vouch for. Act sends a request, and Audit, which runs once the playing is over, compares what
 * the client holds with what a new login brings. Only one thread at a time may use a player, as
 * its dice and count have no lock.
 */
using Tideward.Server;

namespace Tideward.Tests;

/// <summary>One player of the <see cref="Ordeal"/>: what she sends, and what she must find afterwards.</summary>
internal sealed class OrdealPlayer(WireClient client, Random dice)
{
    private const int FirstStage = 1;
    private const int FirstBattle = 103;

    private static readonly OperationCode[] Codes =
        [.. Operations.Built, OperationCode.Gm, OperationCode.GOT, (OperationCode)9999];
    /// <summary>
    /// Repeated entries are drawn more often: 1 comes 3 times in 14.
    /// </summary>
    private static readonly int[] Numbers = [0, 0, 1, 1, 1, 2, 3, 5, 12, FirstBattle, 1003, -1, int.MaxValue, int.MinValue];
    private static readonly string?[] Texts =
        [null, "", "小潮", "阿浪", "g1", "<b>", "2000-02-29", "'; DROP TABLE records", new('長', 300)];

    private int battlesEnded;

    public WireClient Client => client;

    public ResponseOperation Act()
    {
        var answer = client.Do(dice.Next(3) == 0 ? Sense() : Nonsense());
        // Counts by the answer, so a battle that Nonsense happens to end counts too.
        if (answer is { Operation: OperationCode.BattleEnd, ErrorCode: ErrorCode.OK })
            battlesEnded++;
        return answer;
    }

    /// <summary>
    /// Runs only as it is enumerated. The first snapshot must come before the login, which brings
    /// the stored state to compare with.
    /// </summary>
    public IEnumerable<string> Audit()
    {
        client.Do(new() { OpCode = OperationCode.Ping });
        var answered = Snapshot();
        client.LogIn();

        var id = client.Profile.UserId;
        if (client.Profile.BattleTimes != battlesEnded)
            yield return $"{id}: {battlesEnded} battles were answered and {client.Profile.BattleTimes} counted.";
        if (client.All<ProtoItem>().Any(item => item.Num <= 0))
            yield return $"{id}: an item has no or a negative count.";

        // A changed record is reported twice, once as answered and once as stored; a lost or added
        // one only once.
        answered.SymmetricExceptWith(Snapshot());
        foreach (var record in answered)
            yield return $"{id}: answered and stored differ in {record}";
    }

    /// <summary>What a login sends, without the two fields that the login itself changes.</summary>
    private HashSet<string> Snapshot()
    {
        // Overwrites the client's own profile, so both snapshots hold zero here and these fields
        // cannot differ.
        client.Profile.Logintimes = 0;
        client.Profile.LastLoginTime = 0;
        return [.. client.All<ProtoBase>()
            .Where(record => record is ProtoPlayer or ProtoGirl or ProtoWidget or ProtoWidgetGroup or ProtoBattleGroup
                or ProtoItem or ProtoStage or ProtoArea or ProtoTodayTotalInfo)
            .Select(record => $"{record.GetType().Name} {Convert.ToBase64String(ProtoUtils.Encode(record))}")];
    }

    /// <summary>
    /// The profile decides: with no stage under way a battle starts, otherwise it ends, so these
    /// requests alternate as long as they succeed.
    /// </summary>
    private RequestOperation Sense() => client.Profile.Battle_StageId == 0
        ? new() { OpCode = OperationCode.BattleStart, I32_1 = FirstStage, I32_2 = FirstBattle, I32_3 = 1 }
        : new() { OpCode = OperationCode.BattleEnd, Bool_1 = dice.Next(4) > 0, Byte_1 = (byte)dice.Next(8), I32_1 = 5 };

    private RequestOperation Nonsense() => new()
    {
        OpCode = Any(Codes),
        I32_1 = Any(Numbers),
        I32_2 = Any(Numbers),
        I32_3 = Any(Numbers),
        I32_4 = Any(Numbers),
        Str_1 = Any(Texts),
        Bool_1 = dice.Next(2) == 0,
        Byte_1 = (byte)dice.Next(256),
        Int32_Array = dice.GetItems(Numbers, dice.Next(3)),
        PersonalStoryBattleGroup =
            dice.Next(8) == 0 ? new() { [1] = new() { Girls = [.. dice.GetItems(Numbers, dice.Next(6))] } } : [],
    };

    /// <summary>
    /// The choices must not be empty.
    /// </summary>
    private T Any<T>(T[] choices) => choices[dice.Next(choices.Length)];
}
