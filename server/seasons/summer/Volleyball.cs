namespace Tideward.Server;

/// <summary>The matches on the beach: one opponent after another, a new one each day.</summary>
[Operations]
internal static class Volleyball
{
    public static void GetCurBeachVolleyballInfo(Player player) => player.Send(Match(player));

    /// <summary>She has beaten her opponent. The last one stays, beaten.</summary>
    public static void PassBeachVolleyballAction(Player player, RequestOperation request)
    {
        var match = Match(player);
        Refusal.If(request.I32_1 != match.CurActiveID || match.IsSuccess, ErrorCode.ParamError);
        var opponent = Refusal.UnlessRow<BeachVolleyballData>(match.CurActiveID);
        Refusal.If(
            player.Now.Utc < SummerLine.OpeningOf(opponent, player.Now.Utc) || !Season.IsRunning(player, SummerSeason.FirstStop),
            ErrorCode.NotInActivityTime);
        player.ReceiveAll(Goods.In(opponent.Award));
        if (DatasManager.Has<BeachVolleyballData>(match.CurActiveID + 1))
            match.CurActiveID++;
        else
            match.IsSuccess = true;
    }

    public static ProtoBeachVolleyball Match(Player player) =>
        player.All<ProtoBeachVolleyball>().FirstOrDefault() ?? player.All<ProtoBeachVolleyball>().Add(new() { CurActiveID = 1 });
}
