namespace Tideward.Server;

/// <summary>The matches on the beach: one opponent after another, a new one each day.</summary>
internal static class Volleyball
{
    /// <summary>The player has beaten her opponent. The last one stays, beaten.</summary>
    public static void Win(Player player, int opponent)
    {
        var match = MatchOf(player);
        Refusal.If(opponent != match.CurActiveID || match.IsSuccess, ErrorCode.ParamError);
        var row = Refusal.UnlessRow<BeachVolleyballData>(match.CurActiveID);
        Refusal.If(
            player.Now.Utc < SummerLine.OpeningOf(row, player.Now.Utc) || !Season.IsRunning(player, SummerSeason.FirstStop),
            ErrorCode.NotInActivityTime);
        player.ReceiveAll(Goods.In(row.Award));
        if (DatasManager.Has<BeachVolleyballData>(match.CurActiveID + 1))
            match.CurActiveID++;
        else
            match.IsSuccess = true;
    }

    public static ProtoBeachVolleyball MatchOf(Player player) =>
        player.All<ProtoBeachVolleyball>().FirstOrDefault() ?? player.All<ProtoBeachVolleyball>().Add(new() { CurActiveID = 1 });
}
