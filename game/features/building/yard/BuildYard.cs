/*
 * Fits the shared job room to building: it supplies the queue, the running builds, the texts and
 * the server calls, while JobRoom works with them through the overrides. Finished builds leave by
 * two ways, Reveal for a single crate and CompleteAll for several, and both end in Unpack, which
 * opens the page that shows the pieces. The state lives in DataCenter and is read afresh by the
 * properties, so nothing here has to be kept in step with it.
 */
using Tideward.Features.Recruiting;

namespace Tideward.Features.Building;

/// <summary>The docks of the works. What is finished waits in its crate to be opened.</summary>
public sealed class BuildYard : JobRoom
{
    private const int BuyText = 10011770, PoorEndText = 10012150;
    private const int UseText = 10011995, QuickenText = 10011996, HeldText = 10011994, CounterText = 10023013;
    private const int FullBagText = 10056012;
    private const int CollectText = 10011077, BusyText = 10074603, AllBusyText = 10074604;

    /// <summary>The step of the lesson about building that points at the button for impatient players.</summary>
    private const int Lesson = 8, LessonStep = 6;

    private static readonly Color[] CrateColors =
        [Color.FromHex(0x2E8799), Color.FromHex(0xC98A4A), Color.FromHex(0x8A5FD6), Color.FromHex(0xC8483A)];

    [Part] private Node load = null!;

    /// <summary>Why no order can be taken while there are too few free docks.</summary>
    public static string WhyNoDock =>
        WhyFull(QueueType.BuildQueue, DataCenter.Data.protoBuild.Values, CollectText, BusyText, AllBusyText);

    protected override QueueType Queue => QueueType.BuildQueue;
    protected override int OpenedPlaces => DataCenter.Data.User.OpenedBuildQueueNum;
    /// <summary>
    /// Sorted by StartTime, oldest first, because the values of a dictionary promise no order of
    /// their own. Each read builds a new list.
    /// </summary>
    protected override IReadOnlyList<ITimedJob> Jobs => [.. DataCenter.Data.protoBuild.Values.OrderBy(build => build.StartTime)];
    protected override HashSet<string> NewJobs => DataCenter.NewBuilds;
    protected override (int Buy, int PoorEnd) PlaceTexts => (BuyText, PoorEndText);
    protected override (string One, string All) SpeedUpKeys => ("SpeedBuildWidget", "quickAllWidgetBuild");

    /// <summary>The crate of what is in work hangs in the hall.</summary>
    public override void RefreshDuiLie(bool animate)
    {
        base.RefreshDuiLie(animate);
        load.Active = Jobs.Count > 0;
    }

    protected override void Dress(GirRecruitCell cell, ITimedJob job)
    {
        var order = DatasManager.Get<RecruitData>(job.RecruitDataId);
        // RecruitOrder counts from 1, so order 1 takes the first colour, and with four colours
        // order 5 comes round to the first again. A missing row is treated as order 1, and Max
        // keeps an order of 0 from giving a negative index.
        cell.card.Require<Image>("port").Color = CrateColors[Math.Max(0, (order?.RecruitOrder ?? 1) - 1) % CrateColors.Length];
        cell.card.Require<Label>("order").Text = order?.RecruitName ?? "";
    }

    protected override HttpManager.Operation Complete(ITimedJob job) => ServerManager.CompleteBuildWidget(job.Id);

    /// <summary>
    /// Not a mere test: when the stores are full it also tells the player why, so a caller needs no
    /// message of its own.
    /// </summary>
    protected override bool HasRoom()
    {
        if (!DataTools.AreStoresFull)
            return true;
        DataTools.ShowBackPackLimitAlert(DataTools.GetLanguageString(FullBagText));
        return false;
    }

    protected override void Reveal(ITimedJob job)
    {
        // The piece is found by the id in DevelopWidetId, not through the job. If that id is not
        // among the widgets, nothing is shown.
        if (DataCenter.Data.Widgets.GetValueOrDefault(DataCenter.Data.DevelopWidetId) is { } piece)
            Unpack([piece]);
    }

    /// <summary>
    /// The pieces are copied into a list of their own, so the page keeps its contents if
    /// AwardedPieces changes while the crates are being opened.
    /// </summary>
    protected override void CompleteAll(IReadOnlyList<ITimedJob> done) =>
        ServerManager.CompleteBuildAllWidget().successAction = _ => Unpack([.. DataCenter.Data.AwardedPieces]);

    protected override HttpManager.Operation SpeedUp(bool all, string id = "") => ServerManager.QuickCompleteBuildWidget(all, id);

    protected override HttpManager.Operation BuyPlace() => ServerManager.BuyBuildQueue();

    protected override void AskToSpeedUpAll(Goods price, Action confirmed)
    {
        var (name, counter) = (DatasManager.Get<ItemData>(price.Id)?.Name, DataTools.GetLanguageString(CounterText));
        // The sentence names the amount to be used, then how much of the same item the player
        // holds. A price of 3 with 10 held puts 3 in the accented part and 10 at the end. An item
        // without a row leaves its name blank.
        var question = $"{DataTools.GetLanguageString(UseText)}<color=accent>{price.Count}{counter}{name}</color>"
            + $"{DataTools.GetLanguageString(QuickenText)}"
            + $"{DataTools.GetLanguageString(HeldText)}{name}：{DataTools.GetItemNum(price.Id)}{counter}";
        OLUIPage.ShowPage<UseItemAlertPage>(new UseItemData(price.Id, price.Count, question, confirmed));
    }

    /// <summary>
    /// Reported as a step of the building lesson, so a change to that lesson's numbering has to be
    /// followed in Lesson and LessonStep.
    /// </summary>
    protected override void ReportSpeedUp()
    {
        new FunnelStep("40_Tutorial_excute_MakeGear_immediate", Guide: Lesson, Step: LessonStep).Report();
    }

    private void Unpack(List<ProtoWidget> pieces) => OLUIPage.ShowPage<GetWidgetPanelPage>(pieces, Lights.Clear);
}
