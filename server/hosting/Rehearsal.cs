namespace Tideward.Server;

/// <summary>
/// What a test script may ask of its server by the operation Gm: free goods, hours and days that pass at once, an area before its time, a
/// base without repairs, and a newcomer's gifts for a player who was started past the tutorial. The server that a player starts
/// refuses the operation.
/// </summary>
internal sealed class Rehearsal(TimeProvider clock) : TimeProvider
{
    private const int LeapYear = 2028;

    private TimeSpan ahead;

    public override TimeZoneInfo LocalTimeZone => clock.LocalTimeZone;

    public override DateTimeOffset GetUtcNow() => clock.GetUtcNow() + ahead;

    /// <summary>The next request is the first one at the new time.</summary>
    public void Obey(Player player, RequestOperation request)
    {
        switch (request.Str_1)
        {
            case "give":
                var isKnown = DatasManager.Has<ItemData>(request.I32_1) || DatasManager.Has<WidgetData>(request.I32_1);
                Refusal.If(!isKnown, ErrorCode.NotExists);
                player.Receive(new(request.I32_1, request.I32_2), quality: (WidgetQualityType)request.I32_3);
                break;
            case "later":
                ahead += TimeSpan.FromMinutes(request.I32_1);
                break;
            case "date":
                ahead += UntilDate(request.I32_1, request.I32_2);
                break;
            case "harbour":
                player.Profile.IsCompletedMCVPreTask = true;
                Harbour.Open(player);
                while (player.RequireBase().CurLevel < request.I32_1)
                    Harbour.Rise(player);
                break;
            case "newcomer":
                foreach (var gift in player.All<ProtoSevenLogin>())
                    gift.SevenSigninStatus = gift.Id == 1 ? RewardGetState.Completed : RewardGetState.Uncompleted;
                break;
            case "area":
                player.All<ProtoArea>().FindOrAdd(new() { Id = request.I32_1 });
                break;
            case "mission":
                Missions.Offer(player, Refusal.UnlessRow<StageData>(request.I32_1), endTime: 0);
                break;
            default:
                throw new Refusal(ErrorCode.ParamError);
        }
    }

    /// <summary>To the same hour of the next such day, which is a year away on that day itself.</summary>
    private TimeSpan UntilDate(int month, int day)
    {
        Refusal.If(month is < 1 or > 12 || day < 1 || day > DateTime.DaysInMonth(LeapYear, month), ErrorCode.ParamError);
        var today = GetLocalNow().Date;
        var next = today.AddDays(1);
        while ((next.Month, next.Day) != (month, day))
            next = next.AddDays(1);
        return next - today;
    }
}
