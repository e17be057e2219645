namespace Tideward.Features.Lottery;

/// <summary>
/// The pool of a season, and the draws from it. A subclass is the picture in which the player sees how much of it is left.
/// </summary>
public abstract class LuckDraw : Component
{
    private const int NotEmptyText = 10010824;
    private const int PrizeSound = 100210000, LastSound = 100350000;
    private const float FirstPitch = -0.3f, PitchStep = 0.1f;
    private const float LuckDrawTimerDelay = 0.2f;
    private const float PopSeconds = 0.18f, PopFrom = 0.5f;

    /// <summary>After a draw, while its prizes turn up.</summary>
    public Action? Drawn;

    /// <summary>When the player has seen them, and when the pool has changed in another way.</summary>
    public Action? Closed;

    [Part] private Button btn_ChangeOne = null!, btn_ChangeTen = null!, btn_Reset = null!, btn_perview = null!;
    [Part] private Button btn_closeLuckDraw = null!;
    [Part("btn_Reset")] private GreyButton greyReset = null!;
    [Part] private Node LuckDrawcenter = null!, LuckDrawPanel = null!;
    [Part("BigLuckDrawAward/ClearFlag")] private Node clear = null!;
    [Part] private Label lbl_oneCostTxt = null!, lbl_tenCostTxt = null!, lbl_ChangeTenBtnTxt = null!;
    [Part] private Label jiangchiTxt = null!, hintTxt = null!, poolName = null!, poolDesc = null!, awardName = null!;
    [Part] protected BackPackCell BigLuckDrawAward = null!;
    [Part] private BackPackCell[] choujiangAwardItemList = [];

    /// <summary>What she has drawn and not put away. It waits for her if she leaves while it turns up.</summary>
    private List<ProtoViewItem> won = [];

    private int maxCount;

    protected ProtoActivity? Season { get; private set; }

    /// <summary>The player is looking at what she has drawn.</summary>
    public bool IsRevealing => LuckDrawPanel.Active;

    /// <summary>While prizes turn up, there are no further draws.</summary>
    protected bool isLuckDrawTime { get; private set; }

    /// <summary>The texts for the pool's number, and for the button that draws several at once.</summary>
    protected abstract int PoolText { get; }
    protected abstract int DrawsText { get; }

    /// <summary>What the grey button for the next pool says behind the last one.</summary>
    protected abstract int LastText { get; }

    /// <summary>The text for how many prizes are left, and of how many.</summary>
    protected virtual int LeftText => 10011573;

    /// <summary>The level at which the great prize is shown, where it is a piece.</summary>
    protected virtual int PieceLevel => 1;

    public void Show(ProtoActivity? season, int tickets)
    {
        Season = season;
        if (won.Count > 0 && !isLuckDrawTime)
            LayOut();
        LuckDrawcenter.Active = won.Count == 0 && !isLuckDrawTime;
        LuckDrawPanel.Active = !LuckDrawcenter.Active;
        if (season?.Pool is not { } pool)
            return;

        var left = season.DrawsLeft;
        maxCount = RewardPools.DrawsAtOnce(tickets, pool.DrawNeed[1], left);
        var paid = tickets / pool.DrawNeed[1];
        btn_ChangeOne.Interactable = left >= 1 && paid >= 1;
        btn_ChangeTen.Interactable = left >= 2 && paid >= 2;
        btn_Reset.Interactable = left == 0 && pool.NextPoolID != 0;
        lbl_oneCostTxt.Text = $"{pool.DrawNeed[1]}";
        lbl_tenCostTxt.Text = $"{pool.DrawNeed[1] * maxCount}";
        lbl_ChangeTenBtnTxt.Text = DataTools.GetLanguageString(DrawsText, DataTools.GetChinaeseNummber(maxCount));
        hintTxt.Text = DataTools.GetLanguageString(PoolText, pool.JackpotID);
        (poolName.Text, poolDesc.Text) = (pool.Name, pool.Desc);
        ShowGreatPrize(season, pool);
        ShowLeft(left, DataTools.GetTotalLuckDrawCount(season));
    }

    /// <summary>Shows what a draw looks like, with any of the pool's common prizes. The server knows nothing of it.</summary>
    public void moniLuckDraw(int count)
    {
        if (isLuckDrawTime || DataCenter.Data.activity.GetValueOrDefault(Season?.Id ?? 0) is not { } season
            || season.Prizes.Where(prize => prize.StuffAmount != 1).ToArray() is not { Length: > 0 } common)
            return;
        won =
        [
            .. Enumerable.Range(0, Math.Clamp(count, 1, choujiangAwardItemList.Length))
                .Select(_ => new ProtoViewItem { Id = common[Whim.Range(0, common.Length)].StuffID, Num = 1 }),
        ];
        Run(Reveal(season, season.DrawsLeft));
    }

    protected override void OnCreate()
    {
        btn_ChangeOne.OnClick = _ => LuckyDraw(1);
        btn_ChangeTen.OnClick = _ => LuckyDraw(maxCount);
        btn_ChangeOne.Node.Get<GreyButton>()!.Explain = () => SayWhyNot();
        btn_ChangeTen.Node.Get<GreyButton>()!.Explain = () => SayWhyNot(several: true);
        btn_Reset.OnClick = _ => Run(Reset());
        greyReset.Explain = () => UGUITools.Tell(Season?.DrawsLeft > 0 ? NotEmptyText : LastText);
        btn_perview.OnClick = _ =>
            OLUIPage.ShowPage<DropListPage>(Season?.Prizes.Select(prize => prize.StuffID).ToArray() ?? []);
        btn_closeLuckDraw.OnClick = _ =>
        {
            won = [];
            Closed?.Invoke();
        };
    }

    protected override void OnDisable() => isLuckDrawTime = false;

    /// <summary>The player wants to draw while prizes still turn up.</summary>
    protected virtual void ShowBusy() { }

    protected virtual void FindGreatPrize() => Game.Play(LastSound);

    /// <summary>False after it has told the player what she has to do first.</summary>
    protected virtual bool MayDraw() => true;

    /// <summary>The picture follows the count, also while prizes turn up.</summary>
    protected virtual void ShowLeft(int left, int total) =>
        jiangchiTxt.Text = DataTools.GetLanguageString(LeftText, $"<size=34><color=white>{left}</color></size>", total);

    private void ShowGreatPrize(ProtoActivity season, ActivityPoolInfoData pool)
    {
        if (pool.StuffType == StuffType.Widget)
        {
            var piece = new ProtoWidget
            {
                WidgetConfigId = pool.RewadPre,
                QualityType = Enum.Parse<WidgetQualityType>(pool.QualityType),
                Level = PieceLevel,
            };
            awardName.Text = BigLuckDrawAward.Refresh(piece) ?? "";
            BigLuckDrawAward.button.OnClick = _ => OLUIPage.ShowPage<EquipTipsPage>(piece);
        }
        else
        {
            BigLuckDrawAward.ShowDropItem(pool.RewadPre);
            awardName.Text = DatasManager.Get<ItemData>(pool.RewadPre)?.Name ?? "";
        }

        clear.Active = season.Prizes.Any(prize => prize.StuffID == pool.RewadPre && season.DrawnOf(prize) >= prize.StuffAmount);
    }

    private void LuckyDraw(int count)
    {
        if (isLuckDrawTime)
            ShowBusy();
        else if (Season is not null && MayDraw())
            Draw(Season, count);
    }

    private void SayWhyNot(bool several = false)
    {
        if (Season is { Pool: { } pool } season)
            DrawObstacle.Explain(season.DrawsLeft, pool.DrawNeed[0], several ? 2 : 1);
    }

    private void Draw(ProtoActivity season, int count)
    {
        var left = season.DrawsLeft;
        isLuckDrawTime = true;
        var request = ServerManager.ActivityLuckDraw(season.Id, count);
        request.successAction = _ =>
        {
            won = [.. DataCenter.Data.protoView.Take(choujiangAwardItemList.Length)];
            if (Node.ActiveInTree)
                Run(Reveal(season, left));
        };
        request.failAction = _ =>
        {
            isLuckDrawTime = false;
            if (Node.ActiveInTree)
                Closed?.Invoke();
        };
    }

    /// <summary>All at once, for a player who has left while they turned up.</summary>
    private void LayOut()
    {
        foreach (var (place, cell) in choujiangAwardItemList.Index())
        {
            cell.Node.Active = place < won.Count;
            cell.button.Box.Swell = 1;
            if (cell.Node.Active)
                cell.ShowDropItem(won[place]);
        }

        btn_closeLuckDraw.Node.Active = true;
    }

    /// <param name="season">Whose pool it is.</param>
    /// <param name="left">How many prizes there were before.</param>
    private IEnumerator<Wait> Reveal(ProtoActivity season, int left)
    {
        var total = DataTools.GetTotalLuckDrawCount(season);
        isLuckDrawTime = true;
        LuckDrawcenter.Active = btn_closeLuckDraw.Node.Active = false;
        LuckDrawPanel.Active = true;
        foreach (var cell in choujiangAwardItemList)
            cell.Node.Active = false;
        Drawn?.Invoke();
        foreach (var (place, prize) in won.Index())
        {
            ShowLeft(Math.Max(0, left - place - 1), total);
            TurnUp(choujiangAwardItemList[place], prize);
            Game.Play(PrizeSound)?.Pitch = FirstPitch + place * PitchStep;
            yield return Wait.RealSeconds(LuckDrawTimerDelay);
        }

        if (won.Exists(prize => prize.Id == season.Pool?.RewadPre))
            FindGreatPrize();
        btn_closeLuckDraw.Node.Active = true;
        isLuckDrawTime = false;
    }

    private static void TurnUp(BackPackCell cell, ProtoViewItem prize)
    {
        cell.Node.Active = true;
        cell.ShowDropItem(prize);
        Tween.To(PopFrom, 1, PopSeconds, size => cell.button.Box.Swell = size).On(cell).Eased(Ease.OutBack).InRealTime();
    }

    private IEnumerator<Wait> Reset()
    {
        var request = ServerManager.ResetActivityRewardPool(Season!.Id);
        yield return request;
        if (request.IsSuccess())
            Closed?.Invoke();
    }
}
