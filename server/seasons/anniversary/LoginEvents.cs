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

    public override void Renew(Player player)
    {
        var (logins, begun) = (player.All<ProtoAccumulateLogin>(), player.Ledger.LoginEvents);
        foreach (var row in DatasManager.Gets<ActivityAccumulateLoginData>())
        {
            var (opens, closes) = player.Now.WindowAt(row.ActivityOpenTime, row.ActivityCloseTime);
            var (day, isOpen) = (DateOnly.FromDateTime(opens).DayNumber, opens <= player.Now.Utc && player.Now.Utc < closes);
            if (logins.Find(row.ID) is { } login && (!isOpen || begun.GetValueOrDefault(row.ID) != day))
            {
                logins.Remove(login);
                Occasions.EndAnniversary(player, [.. login.AwardSequence
                    .Where(gift => gift.Value == RewardGetState.Completed)
                    .Select(gift => GoodsOf(row.ID, gift.Key))]);
            }

            if (!isOpen || begun.GetValueOrDefault(row.ID) == day)
                continue;
            begun[row.ID] = day;
            logins.Add(new()
            {
                Id = row.ID,
                AwardSequence = GiftsOf(row.ID).ToDictionary(gift => gift.Day, _ => RewardGetState.Uncompleted),
            });
            Occasions.BeginAnniversary(player, SeasonDates.Written((opens, closes)));
        }
    }
}
