namespace Tideward.Server;

/// <summary>
/// The capsule machines of the seasons. A machine holds a finite stock; when the last capsule is out, the next one of its kind is
/// poured in, and after the last of all it stays empty.
/// </summary>
internal static class Capsules
{
    /// <summary>The machine of that kind. It is filled at the latest when the player first asks for it.</summary>
    public static ProtoGacya Of(Player player, BikiniGacyaType kind) =>
        player.All<ProtoGacya>().Find(kind) ?? Begin(player, kind);

    /// <summary>One capsule, or as many as the player can pay for, up to ten.</summary>
    public static void Draw(Player player, ProtoGacya machine, bool isSingle)
    {
        var row = Refusal.UnlessRow<GacyaData>(machine.GacyaId);
        var season = Refusal.UnlessRow<ActivityListData>(row.ActivityID);
        Refusal.If(!player.Now.IsWithin(season.ActivityOpenTime, season.ActivityCloseTime), ErrorCode.NotInActivityTime);
        Refusal.If(machine.LeftNum < 1, ErrorCode.OverTheLimit);

        var coins = new Goods(row.OnceNeed[0], row.OnceNeed[1]);
        var count = isSingle ? 1 : CapsuleStock.CountFor(player.CountOf(coins.Id), coins.Count, machine.LeftNum);
        player.Pay(coins with { Count = coins.Count * count });
        for (var i = 0; i < count; i++)
        {
            var prize = player.Dice.Draw(CapsuleStock.Of(row), prize => prize.Count - DrawnFrom(machine, prize));
            machine.CurRaffleInfo[prize.Id] = DrawnFrom(machine, prize) + 1;
            machine.LeftNum--;

            // Each capsule is an entry of its own, since the page opens them one by one.
            player.Receive(prize with { Count = 1 });
        }

        if (machine.LeftNum == 0 && Next(row) is { } next)
        {
            machine.CompleteGacyaIds.Add(row.ID);
            Fill(machine, next);
        }
    }

    /// <summary>The first machine of that kind is filled.</summary>
    internal static ProtoGacya Begin(Player player, BikiniGacyaType kind)
    {
        End(player, kind);
        var first = DatasManager.Gets<GacyaData>().Where(row => row.BikiniGacyaType == kind).MinBy(row => row.Number)
            ?? throw new Refusal(ErrorCode.ParamError);
        var machine = player.All<ProtoGacya>().Add(new() { Id = kind });
        Fill(machine, first);
        return machine;
    }

    internal static void End(Player player, BikiniGacyaType kind) =>
        player.All<ProtoGacya>().RemoveAll(machine => machine.Id == kind);

    private static void Fill(ProtoGacya machine, GacyaData row)
    {
        machine.GacyaId = row.ID;
        machine.CurRaffleInfo = [];
        machine.LeftNum = DataTools.GetTotalGachaNum(row);
    }

    private static GacyaData? Next(GacyaData row) => DatasManager.Gets<GacyaData>()
        .Where(other => other.BikiniGacyaType == row.BikiniGacyaType && other.Number > row.Number)
        .MinBy(other => other.Number);

    private static int DrawnFrom(ProtoGacya machine, Goods prize) => machine.CurRaffleInfo.GetValueOrDefault(prize.Id);
}
