namespace Tideward.Features.Waterline;

/// <summary>The prizes round the puddle.</summary>
public sealed class CriticalPointLucklyDrowPage() : SeasonBoardPage<CriticalPointLucklyDrowUI>(CriticalPoints.Mark);

public sealed class CriticalPointLucklyDrowUI() : SeasonBoardUI(CriticalPoints.Mark)
{
    /// <summary>Where the foot of the stake and its top are, as shares of the picture.</summary>
    private const float Foot = 8 / 110f, Top = 106 / 110f;

    [Part] private Image level = null!;

    protected override int HelpText => 19091;

    protected override void ShowLuck(int luck)
    {
        base.ShowLuck(luck);
        level.FillAmount = luck == 0 ? 0 : Foot + (Top - Foot) * luck / CriticalPoints.MostLuck;
    }
}

/// <summary>The prizes round the mirror, in which the moon looks at itself.</summary>
public sealed class LunarSurfaceLucklyDrowPage() : SeasonBoardPage<LunarSurfaceLucklyDrowUI>(CriticalPoints.Moon);

public sealed class LunarSurfaceLucklyDrowUI() : SeasonBoardUI(CriticalPoints.Moon)
{
    private const int BellSound = 100220000;

    [Part] private TiredMoon moon = null!;

    protected override int HelpText => 19092;

    /// <summary>Once there is luck enough for a full moon, it closes its eyes.</summary>
    protected override void ShowLuck(int luck)
    {
        base.ShowLuck(luck);
        var isFull = luck >= CriticalPoints.MostLuck;
        if (isFull && !moon.IsAsleep)
            Game.Play(BellSound);
        moon.IsAsleep = isFull;
    }
}

public abstract class SeasonBoardPage<T>(int season) : FreshPage<T>
    where T : SeasonBoardUI
{
    public override void StepBack()
    {
        if (!ui.IsBusy)
            ui.backBtn.Press();
    }

    public override void StepOn() => ui.StepOn();

    protected override IEnumerable<HttpManager.Operation> Ask() => [ServerManager.GetRazavivJackpotInfo(season)];
}
