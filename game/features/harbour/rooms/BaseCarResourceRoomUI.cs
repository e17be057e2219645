/*
 * Fills the sheet of a resource room: the tank, the limit, the pace, the player's stock and how
 * far the work will go. Refresh redraws it all from the room's record, while OnStep moves the
 * production meter and renews the closing line when the server's clock reaches another second.
 * Both paths meet in ShowEnd, which notes the second it ran in so that the next steps can skip it.
 */
namespace Tideward.Features.Harbour;

/// <summary>Water, food or power rises in a tank until somebody collects it.</summary>
public sealed class BaseCarResourceRoomUI : RoomPanel
{
    private const int OutputText = 10070225, FullInText = 10070226, TiredAtText = 10057001;
    private const float TankHeight = 187, GlideSeconds = 0.5f;

    [Part] public Button btnGetAward = null!;
    [Part("Tank/Badge/icon")] private Image icon = null!;
    [Part] private Image liquid = null!;
    [Part] private Label itemText = null!, stock = null!, limit = null!, output = null!, storage = null!, motto = null!;
    [Part] private Meter progress = null!;
    [Part] private BuffList buffs = null!;

    private float shown;
    private long shownSecond;

    public override void Refresh()
    {
        var (room, level) = (Room!, Room!.LevelRow()!);
        var function = DatasManager.Get<MCVRoomFunctionData>(level.ProduceFunction)!;
        var held = room.Store().Values.Sum();
        icon.Sprite = Game.Load<Sprite>(level.ItemShow);
        itemText.Text = level.ItemText;
        liquid.Color = Color.Lerp(BaseCarManager.ColorOf(function.ProduceItemId), Palette.PanelDark, 0.25f);
        // Capped at 1, so a store above the limit can't draw the liquid past the top: 300 held of
        // 200 gives 1, not 1.5.
        Rise(Math.Min(1, (float)held / function.ProduceLimit));
        stock.Text = $"{held:N0}";
        limit.Text = $"/ {function.ProduceLimit:N0}";

        var (cycle, yield) = BaseCarManager.PaceOf(room);
        output.Text = DataTools.GetLanguageString(OutputText, yield, $"{cycle.TotalMinutes:0}");
        storage.Text = $"{DataTools.GetItemNum(function.ProduceItemId):N0} / {BaseCarManager.LimitOf(function.ProduceItemId):N0}";
        ShowEnd();
        buffs.Show(room);
        btnGetAward.Interactable = held > 0;
    }

    public override void StepOn() => btnGetAward.Press();

    /// <summary>
    /// Send opens the award page first and then refreshes this sheet; if the server refuses,
    /// neither happens.
    /// </summary>
    protected override void OnCreate() => btnGetAward.OnClick = _ =>
        ui.Send(ServerManager.MCVGatherSource(Pos), () => OLUIPage.ShowPage<AwardAlertPage>());

    /// <summary>
    /// Rise starts from the last share shown, so after this the liquid climbs from the bottom when
    /// the panel is next refreshed.
    /// </summary>
    protected override void OnDisable() => shown = 0;

    protected override void OnStep()
    {
        // The cycle is a divisor, so it has to be above 0, and it counts milliseconds: 15,000 left
        // of 60,000 gives 1 - 0.25 = 0.75. TimeLeft is unwrapped unchecked, so it must have a
        // value whenever this pattern matches.
        if (Room is { ProduceSourceInfo: { CostEnergyFlag: true, CurEffectCycle: > 0 and var cycle } } room)
            progress.Value = 1 - Math.Clamp((float)(BaseCarManager.TimeLeft(room)!.Value.TotalMilliseconds / cycle), 0, 1);
        else
            progress.Value = 0;
        if (DataTools.ToUnixTimestamp(DataCenter.Data.ServerTime) / 1000 != shownSecond)
            ShowEnd();
    }

    /// <summary>Says how far the work will go without the player. In a base that has run dry nobody can tell.</summary>
    private void ShowEnd()
    {
        // Noted before the early return, so a room without a crew also waits for the next second
        // instead of coming here at each step.
        shownSecond = DataTools.ToUnixTimestamp(DataCenter.Data.ServerTime) / 1000;
        motto.Text = "";
        if (Room is not { DispatchedGirls.Count: > 0 } room || BaseCarManager.IsDry)
            return;
        var (time, stock, isFull) = BaseCarManager.EndOfWork(room);
        if (time > TimeSpan.Zero)
        {
            motto.Text = isFull
                ? DataTools.GetLanguageString(FullInText, BaseCarManager.GetTimeStringByTimeSpan(time))
                : DataTools.GetLanguageString(TiredAtText, stock);
        }
    }

    private void Rise(float share)
    {
        var box = liquid.Node.Get<Box>()!;
        // A glide still under way would go on writing the same box size as the new one, so it is
        // stopped first.
        Tweens.StopAll(liquid);
        Tween.To(shown, share, GlideSeconds, level => box.Size = new(0, TankHeight * level))
            .Eased(Ease.OutCubic).On(liquid).InRealTime();
        // Holds the target from now on, not the height reached, so the next glide starts from this
        // share even if this one is cut short.
        shown = share;
    }
}
