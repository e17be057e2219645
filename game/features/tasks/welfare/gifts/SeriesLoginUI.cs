/*
 * Serves login series that pay one gift per login day, for returning players and for festivals.
 * Running finds the series of a given type in the model, and tabs and views alike ask it anew each
 * time instead of keeping the result. The view turns the series' rows into gifts for GiftsUI,
 * which handles choosing, claiming and redrawing. A further kind of series needs a tab and a view
 * that name the same SeriesLoginType.
 */
namespace Tideward.Features.Tasks;

/// <summary>A series of logins that runs for this player.</summary>
public abstract class SeriesLoginTab(SeriesLoginType type, RechargeActivePageName name, string view) : WelfareTab(name, view)
{
    public override bool IsOpen => SeriesLoginUI.Running(type) is not null;

    public override bool IsLit => SeriesLoginUI.Running(type)?.IsGiftWaiting() == true;

    /// <summary>
    /// The series is looked up again when the claim is sent, so it must still be running then.
    /// </summary>
    public override Func<HttpManager.Operation>? NextClaim =>
        IsLit ? () => ServerManager.GetSeriesLoginAward(SeriesLoginUI.Running(type)!.Id) : null;
}

public sealed class ReturnTab()
    : SeriesLoginTab(SeriesLoginType.Return, RechargeActivePageName.ReturnSignIn, nameof(SeriesLoginReturnAwardUI));

public sealed class FestivalTab()
    : SeriesLoginTab(SeriesLoginType.SevenDays, RechargeActivePageName.SevenDaySignIn, nameof(SeriesLoginSevenDayAwardUI));

/// <summary>One gift for each day on which the player logs in, but never two on one day.</summary>
public abstract class SeriesLoginUI : GiftsUI
{
    private const int DayText = 10070406;

    protected abstract SeriesLoginType Type { get; }

    /// <summary>
    /// Without a running series the id is null, which matches no row, and the list is empty.
    /// </summary>
    protected override IReadOnlyList<Gift> Gifts =>
    [
        .. DatasManager.Gets<ActivitySeriesLoginAwardData>()
            .Where(row => row.ActivityID == Running(Type)?.Id)
            .OrderBy(row => row.Day)
            .Select(row => new Gift(
                DataTools.GetLanguageString(DayText, DataTools.GetChinaeseNummber(row.Day)), row.Name, row.Note, row.Giver,
                [.. Goods.In(row.Award)],
                StateOf(row.Day))),
    ];

    /// <summary>
    /// Takes the first series that has not ended and whose table row has the wanted type; a series
    /// without a row is passed over.
    /// </summary>
    public static ProtoSeriesLogin? Running(SeriesLoginType type) =>
        DataCenter.Data.protoSeriesLoginDic.Values.FirstOrDefault(series =>
        !Timestamps.IsPast(series.EndActivityTS)
        && DatasManager.TryGet1<ActivitySeriesLoginData>(series.Id)?.ActivityType == type);

    /// <summary>
    /// The day is not sent: the request names only the series, and StateOf lets no day but the
    /// current one be claimed.
    /// </summary>
    protected override HttpManager.Operation Claim(int day) => ServerManager.GetSeriesLoginAward(Running(Type)?.Id ?? 0);

    /// <summary>
    /// With CurDay 3, days 1 and 2 are received and day 4 is still to come. Day 3 can be taken,
    /// unless the last gift was taken today; then it waits for tomorrow.
    /// </summary>
    private RewardGetState StateOf(int day) => Running(Type) is not { } series || day > series.CurDay ? RewardGetState.Uncompleted
        : day < series.CurDay ? RewardGetState.Received
        : DataTools.JudgeTimeInToday(series.LastRecievedTS) ? RewardGetState.Uncompleted : RewardGetState.Completed;
}

/// <summary>The crew has kept something for the player.</summary>
public sealed class SeriesLoginReturnAwardUI : SeriesLoginUI
{
    protected override SeriesLoginType Type => SeriesLoginType.Return;
}

/// <summary>The gifts of a festival, and the way to the clothes that are on offer.</summary>
public sealed class SeriesLoginSevenDayAwardUI : SeriesLoginUI
{
    [Part] private Button btn_juQing = null!;

    protected override SeriesLoginType Type => SeriesLoginType.SevenDays;

    public override void RefreshWindow()
    {
        base.RefreshWindow();
        // The button shows only while the page has a tab to lead to, which can change between
        // refreshes.
        btn_juQing.Node.Active = WelfareTab.Open.Any(tab => tab.Name == RechargeActivePageName.SkinOffer);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_juQing.OnClick = _ => RechargeActivePage.WaitAndShow(RechargeActivePageName.SkinOffer);
    }
}
