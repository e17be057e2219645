/*
 * Shows the boss of the server's day with its strengths, drops, challenges and tickets, and leads
 * to battle or to buying tickets. RefreshData reads the day's row and the stored player data, then
 * SwitchDiff picks a strength and draws what depends on it. OnStep moves the countdowns each
 * second and asks the server again on a new day or when challenges return; the answer comes back
 * to RefreshData through Renew. Stage and Unlocked need a boss, so RefreshData leaves early
 * without one.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>Who the boss of the day is, at which strengths it can be met, and how often still.</summary>
public sealed class LimiTimeBossUI : BaseUI
{
    /// <summary>As <see cref="VestaStageData"/> counts them.</summary>
    private const int BossKind = 3;

    private const int LockedText = 10014101, HoursText = 10014102, SoldOutText = 10014103;

    [Part] public Button startFight = null!;
    [Part] private Button btn_back = null!, btn_backArea = null!, challengeNumButton = null!, buyBut = null!;
    [Part] private Button btn_closeHours = null!;
    [Part] private Button[] diffToggleTools = [];
    [Part("Poster")] private BossOfTheDay poster = null!;
    [Part] private Label bossDesc = null!, timeTx = null!, recommendFightingTx = null!;
    [Part] private Label challengeNumTx = null!, ticketNumTx = null!, countdownTx = null!, countdownHintTx = null!;
    [Part] private Node countdownOb = null!, itemLoopList = null!;
    [Part] private BackPackCell dropCell = null!;

    private VestaBossStageData? curVestaBossStageData;
    /// <summary>
    /// Counts from 0, as an index into the boss's stages and the tabs. The sortie gets it counted
    /// from 1.
    /// </summary>
    private int difficulty;
    /// <summary>
    /// The time last drawn, and the next hour at which challenges return. With hours 5 and 17,
    /// 18:00 gives 5:00 tomorrow; exactly 17:00 does too, as only later times count.
    /// </summary>
    private DateTime shownAt, restsAt;

    /// <summary>Whether the hours are shown at which the challenges are full again.</summary>
    public override object? Place
    {
        get => countdownOb.Active;
        set => countdownOb.Active = (bool)value!;
    }

    private static DateTime Now => DataCenter.Data.ServerLocalTime;

    private static int Ticket => DataTools.GetSystemId("VestaBossTicket");

    /// <summary>
    /// Used as the number still free, whatever the field's name suggests: ToBattle asks for a
    /// ticket when it is below 1.
    /// </summary>
    private static int Challenges => DataCenter.Data.protoVestaBase?.ChallengedTimes ?? 0;

    /// <summary>
    /// The highest open index. A boss without an entry gives 0, so its first strength is open; 1
    /// opens tabs 0 and 1.
    /// </summary>
    private int Unlocked => DataCenter.Data.protoVestaBase?.LimitBossDic.GetValueOrDefault(curVestaBossStageData!.ID) ?? 0;

    private StageData Stage => DatasManager.Get<StageData>(curVestaBossStageData!.Stages()[difficulty])!;

    /// <summary>When the challenges are full again, of the hours at which that happens each day.</summary>
    public static DateTime NextRest(DateTime now, IEnumerable<int> hours) =>
        hours.Select(hour => now.Date.AddHours(hour)).Select(time => time > now ? time : time.AddDays(1)).Min();

    public override void RefreshData(object? data)
    {
        // Must be taken before the row is replaced. The null check keeps two days without a boss
        // from counting as the same boss.
        var wasShown = curVestaBossStageData is not null && curVestaBossStageData == BossOfTheDay.Row;
        curVestaBossStageData = BossOfTheDay.Row;
        poster.Show();
        (shownAt, restsAt) = (Now, NextRest(Now, VestaVisit.BossHours));
        ShowTimes();
        countdownOb.Active = false;
        startFight.Interactable = curVestaBossStageData is not null;
        if (curVestaBossStageData is null)
            return;

        challengeNumTx.Text = $"{Challenges}/{DataTools.GetSystemData<int>("VestaBossMaxTimes")}";
        CountTickets();
        countdownHintTx.Text = GetLanguageString(HoursText,
            DataTools.GetSystemData<string>("VestaBossTimesHour").Replace(",", "~").Replace(";", "、"));
        foreach (var (index, tab) in diffToggleTools.Index())
            tab.Node.Find("BlackMask")!.Active = index > Unlocked;

        // A first look is at the hardest. Later ones keep what the player has chosen.
        var chosen = data as int? ?? (wasShown ? difficulty : int.MaxValue);
        // An int in data wins over the kept choice. With three tabs and Unlocked at 1, a first
        // look goes from int.MaxValue down to 1.
        SwitchDiff(Math.Min(chosen, Math.Min(Unlocked, diffToggleTools.Length - 1)));
    }

    protected override void OnCreate()
    {
        btn_back.OnClick = btn_backArea.OnClick = _ => page!.StepBack();
        startFight.OnClick = _ => ToBattle();
        buyBut.OnClick = _ => ShowBuyTicketPage();
        challengeNumButton.OnClick = _ => countdownOb.Active = true;
        btn_closeHours.OnClick = _ => countdownOb.Active = false;
        foreach (var (index, tab) in diffToggleTools.Index())
            tab.OnClick = _ =>
            {
                // Unlocked is read at the press, so newly opened strengths work without new
                // handlers.
                if (index <= Unlocked)
                    SwitchDiff(index);
                else
                    GuestTexts.Tell(LockedText);
            };
    }

    /// <summary>
    /// Listens while enabled, and OnDisable must remove the same method, or a hidden page would go
    /// on being called.
    /// </summary>
    protected override void OnEnable() => MessageCenter.AddListener(MsgType.ProtoItemChanged, CountTickets);

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.ProtoItemChanged, CountTickets);

    protected override void OnStep()
    {
        base.OnStep();
        // Comparing the second alone is enough, as steps come many times a second.
        if (Now.Second == shownAt.Second)
            return;
        // Compared before shownAt is overwritten, or a new day would go unnoticed.
        var isNewDay = Now.Date != shownAt.Date;
        shownAt = Now;
        ShowTimes();
        if (!isNewDay && Now < restsAt)
            return;

        // Another boss, or the same one rested: the server knows.
        restsAt = NextRest(Now, VestaVisit.BossHours);
        // restsAt has already moved on, so the next steps don't ask again while the answer is
        // under way.
        ServerManager.GetProtoVestaBaseInfo().successAction = _ => Renew();
    }

    /// <summary>The player may have gone while the server answered.</summary>
    private void Renew()
    {
        // Null data lets the chosen strength stay while the boss is the same.
        if (!IsGone)
            RefreshData(null);
    }

    private void CountTickets() => ticketNumTx.Text = $"{DataTools.GetItemNum(Ticket):0000}";

    private void ShowTimes()
    {
        // At 21:30:00 this shows 02:30:00. At midnight sharp a whole day is left, and as hh leaves
        // out days it shows 00:00:00.
        timeTx.Text = $"{Now.Date.AddDays(1) - Now:hh\\:mm\\:ss}";
        countdownTx.Text = $"{restsAt - Now:hh\\:mm\\:ss}";
    }

    private void SwitchDiff(int index)
    {
        // Set first, because Stage below is looked up by it.
        difficulty = index;
        foreach (var (place, tab) in diffToggleTools.Index())
            VestaStageUI.Choose(tab, place == difficulty);
        bossDesc.Text = Stage.Disc;
        BackPackCell.Fill(itemLoopList, dropCell, Goods.Promised(Stage.AwardProview, Stage.Drop));
        recommendFightingTx.Text = $"{Stage.GetRecommendedPower():000000}";
    }

    private void ToBattle()
    {
        // A free challenge or a ticket is enough; only without both does the way lead to buying.
        if (Challenges < 1 && DataTools.GetItemNum(Ticket) < 1)
            ShowBuyTicketPage();
        else
            VestaStart.Prepare<LimiTimeBossPage>(
                Stage, BossKind, squads => new VestaBossSortie(Stage, squads, curVestaBossStageData!.ID, difficulty + 1),
                difficulty);
    }

    private void ShowBuyTicketPage()
    {
        // Renew is hung on the page's closing, so that what was bought shows here.
        if (BuyTicketAlertUI.Left > 0)
            OLUIPage.ShowPage<BuyTicketAlertPage>(initCallBack: counter => counter.closeHandler = Renew);
        else
            GuestTexts.Tell(SoldOutText);
    }
}
