namespace Tideward.Server;

/// <summary>
/// Events with a gift for each day on which the player logs in. They run once a year; what is left at the end is sent to her.
/// </summary>
internal sealed class LoginEvents : Recurring
{
    public static IEnumerable<ActivityAccumulateLoginAwardData> GiftsOf(int id) =>
        DatasManager.Gets<ActivityAccumulateLoginAwardData>().Where(gift => gift.ActivityID == id);

    public static Goods GoodsOf(int id, int day) =>
        GiftsOf(id).FirstOrDefault(gift => gift.Day == day) is { } gift ? new(gift.Award, 1) : throw new Refusal(ErrorCode.ConfigError);

    /// <summary>The player has come on a new day.</summary>
    public static void Visit(Player player)
    {
        foreach (var login in player.All<ProtoAccumulateLogin>())
        {
            login.LoginDaysInActivity++;
            if (login.AwardSequence.TryGetValue(login.LoginDaysInActivity, out var award) && award == RewardGetState.Uncompleted)
                login.AwardSequence[login.LoginDaysInActivity] = RewardGetState.Completed;
        }
    }

    /// <summary>The gifts that are still to come, if she has taken any at all.</summary>
    public override bool TakesAway(Player player) => DatasManager.Gets<ActivityAccumulateLoginData>()
        .Any(row => IsOver(player, row, WindowOf(player, row)) && player.All<ProtoAccumulateLogin>().Find(row.ID)!.AwardSequence.Values
            is var gifts && gifts.Contains(RewardGetState.Received) && gifts.Contains(RewardGetState.Uncompleted));

    public override void Renew(Player player)
    {
        var (logins, begun) = (player.All<ProtoAccumulateLogin>(), player.Ledger.LoginEvents);
        foreach (var row in DatasManager.Gets<ActivityAccumulateLoginData>())
        {
            var window = WindowOf(player, row);
            if (IsOver(player, row, window) && logins.Find(row.ID) is { } login)
            {
                logins.Remove(login);
                Occasions.EndAnniversary(player, [.. login.AwardSequence
                    .Where(gift => gift.Value == RewardGetState.Completed)
                    .Select(gift => GoodsOf(row.ID, gift.Key))]);
            }

            if (!window.MayBegin || begun.GetValueOrDefault(row.ID) == window.Day)
                continue;
            begun[row.ID] = window.Day;
            logins.Add(new()
            {
                Id = row.ID,
                AwardSequence = GiftsOf(row.ID).ToDictionary(gift => gift.Day, _ => RewardGetState.Uncompleted),
            });
            Occasions.BeginAnniversary(player, SeasonDates.Written(window.Dates));
        }
    }

    private static bool IsOver(Player player, ActivityAccumulateLoginData row, Window window) =>
        player.All<ProtoAccumulateLogin>().Find(row.ID) is not null
        && (!window.IsOpen || player.Ledger.LoginEvents.GetValueOrDefault(row.ID) != window.Day);

    private static Window WindowOf(Player player, ActivityAccumulateLoginData row)
    {
        var (opens, closes) = player.Now.WindowAt(row.ActivityOpenTime, row.ActivityCloseTime);
        var isOpen = opens <= player.Now.Utc && player.Now.Utc < closes;
        return new((opens, closes), DateOnly.FromDateTime(opens).DayNumber, isOpen, isOpen && player.NowOfVisit.Utc < closes);
    }

    /// <param name="MayBegin">Nobody is invited to what has ended while she was away.</param>
    private readonly record struct Window((DateTime Opens, DateTime Closes) Dates, int Day, bool IsOpen, bool MayBegin);
}
