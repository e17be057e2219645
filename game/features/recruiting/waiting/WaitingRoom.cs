/*
 * Supplies JobRoom with recruits as its jobs: where they are read from, how a pass is dressed,
 * which server calls finish, hurry or extend them, and how the hostess reacts. JobRoom drives the
 * cells and calls back into these overrides. A single recruit goes from Complete through the
 * lights to Reveal, which opens the show page. Collecting all requests only the first recruit, and
 * each closing of the page then fetches the next through WelcomeNext until none is done.
 */
namespace Tideward.Features.Recruiting;

/// <summary>
/// The pilots who are on their way, each on a boarding pass. Those who have arrived are welcomed here, and an impatient player
/// can let the others jump the queue.
/// </summary>
public sealed class WaitingRoom : JobRoom
{
    private const int QuickAllText = 10011730, BuyText = 10011738, PoorEndText = 10011982;

    /// <summary>The step of the lesson about recruiting that points at the button for impatient players.</summary>
    private const int Lesson = 11, LessonStep = 5;

    /// <summary>As long as one row holds the passes, with the next place, the hostess comes nearer.</summary>
    private const int PassesInARow = 2;
    private static readonly (Vector2 At, Vector2 Size) Near = (new(386, -590), new(403, 920));
    private static readonly (Vector2 At, Vector2 Size) Far = (new(523, -284), new(218, 497));

    /// <summary>
    /// Position 0 belongs to RecruitOrder 1. Dress uses the same index for the camp icon, so a new
    /// colour needs an icon at the same position.
    /// </summary>
    private static readonly Color[] PortColors = [Color.FromHex(0x2E8799), Color.FromHex(0x8A5FD6), Color.FromHex(0xC8483A)];

    [Part] private PilotPicture hostess = null!;
    [Part] private Label greeting = null!;

    /// <summary>What the hostess says.</summary>
    public VoiceInner Greeting => Jobs.Count > 0 ? VoiceInner._gacya : VoiceInner._standby;

    protected override QueueType Queue => QueueType.RecruitQueue;
    protected override int OpenedPlaces => DataCenter.Data.User.OpenedRecruitQueueNum;
    protected override IReadOnlyList<ITimedJob> Jobs => RecruitCharapterUI.InitProtoRecruit();
    /// <summary>
    /// JobRoom clears this set after laying out the cells, so a recruit flies in only at the first
    /// refresh that finds it here.
    /// </summary>
    protected override HashSet<string> NewJobs => DataCenter.NewRecruits;
    protected override (int Buy, int PoorEnd) PlaceTexts => (BuyText, PoorEndText);
    protected override (string One, string All) SpeedUpKeys => ("girRecruit", "RecruitQuit");

    public override void RefreshDuiLie(bool animate)
    {
        // The hostess follows on each refresh because buying a place, which also ends in a
        // refresh, can change where she stands.
        base.RefreshDuiLie(animate);
        ShowHostess();
    }

    protected override void Dress(GirRecruitCell cell, ITimedJob job)
    {
        var port = DatasManager.Get<RecruitData>(job.RecruitDataId);
        // RecruitOrder counts from 1, the index from 0. Order 2 gives 1, an order of 5 is held at
        // the last index, 2, and a missing port counts as order 1 and gives 0.
        var from = Math.Clamp((port?.RecruitOrder ?? 1) - 1, 0, PortColors.Length - 1);
        cell.card.Require<IconSwitcher>("Who/Camp").SelectIndex = from;
        cell.card.Require<Image>("port").Color = PortColors[from];
    }

    protected override HttpManager.Operation Complete(ITimedJob job) => Welcome(job);

    protected override void Reveal(ITimedJob job) => Reveal(job, Lights.Clear, all: false);

    protected override void CompleteAll(IReadOnlyList<ITimedJob> done)
    {
        var first = done[0];
        Welcome(first).successAction = _ =>
        {
            // Only the first recruit has been requested, yet the passes of all finished ones light
            // up. Just one of them carries the callback, or several pages would be opened; it is
            // found by reference, so its cell must hold the same object as Jobs gave.
            foreach (var cell in Cells.Where(cell => cell.protoRecruit is ITimedJob each && IsDone(each)))
                Run(Lights.Play(
                    cell.card, cell.protoRecruit == first ? () => Reveal(first, Lights.Clear, all: true) : null));
        };
    }

    protected override HttpManager.Operation SpeedUp(bool all, string id = "") => ServerManager.QuickCompleteRecruitGirl(all, id);

    protected override HttpManager.Operation BuyPlace() => ServerManager.BuyRecruitQueue();

    protected override void AskToSpeedUpAll(Goods price, Action confirmed)
    {
        var question = DataTools.GetLanguageString(QuickAllText, price.Count, DatasManager.Get<ItemData>(price.Id)?.Name,
            DataTools.GetItemNum(price.Id));
        // Nothing is paid here: confirmed leads on to the currency alert, and only that sends the
        // request.
        UGUITools.Ask(question, confirmed);
    }

    protected override void ReportSpeedUp()
    {
        // JobRoom calls this when the button on a single pass is pressed, before the price is
        // confirmed, so a refused payment is reported too.
        new FunnelStep("59_Tutorial_Character_Call_immediate", Guide: Lesson, Step: LessonStep).Report();
    }

    /// <summary>The recruits that are done are welcomed one after another on the same page.</summary>
    private static void Reveal(ITimedJob recruit, Action? shown, bool all)
    {
        var pilot = DataTools.PilotOf(LibraryOf(recruit).StuffID);

        // Whoever was aboard already isn't news at the next start.
        LocalUserStorage.unseenRecruit = pilot is null || DataTools.JudgetIsHaveGirl(pilot.ID) ? 0 : pilot.ID;
        LocalUserStorage.Flush();
        // With all set, closeAction replaces the page's own closing, so the page stays open
        // between recruits. Otherwise it is null and the page closes itself.
        OLUIPage.ShowPage<RecruitShowPage>(pilot, shown, page => page.closeAction = all ? () => WelcomeNext(page) : null);
    }

    private static void WelcomeNext(RecruitShowPage page)
    {
        // The list is read anew each time, so a recruit who arrives during the welcomes joins the
        // chain. It ends only if completed recruits leave this list.
        if (RecruitCharapterUI.InitProtoRecruit().Find(IsDone) is not { } next)
        {
            OLUIPage.ClosePage(page);
            return;
        }

        var request = Welcome(next);
        request.successAction = _ => Reveal(next, null, all: true);
        // The page no longer closes by itself in this chain, so a failed request must close it.
        request.failAction = _ => OLUIPage.ClosePage(page);
    }

    private static HttpManager.Operation Welcome(ITimedJob recruit) => ServerManager.CompleteRecruitGirl(recruit.Id);

    private void ShowHostess()
    {
        if (DataTools.GetGirlSkinDataByGrilId(DataCenter.Data.User.BgGirlId) is not { } skin)
            return;
        hostess.Show(skin, Mood.Smile);
        // The place that can still be bought counts as a pass: one opened place makes 2, which
        // fits the row and gives Near; two make 3 and give Far.
        var place = hostess.Node.Get<Box>()!;
        (place.At, place.Size) = OpenedPlaces + 1 > PassesInARow ? Far : Near;
        // The line is looked up by the skin's voice for the current Greeting; if there is none,
        // the label is emptied rather than left with the previous words.
        greeting.Text = DatasManager.TryGet1<VoiceData>(skin.GetVoiceIdFrom((int)Greeting))?.GetText() ?? "";
    }
}
