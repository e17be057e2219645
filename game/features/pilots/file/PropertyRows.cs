namespace Tideward.Features.Pilots;

/// <summary>What a pilot can do herself: five numbers, each on a bar that her last level and star would fill.</summary>
public sealed class PropertyRows : Component
{
    private const int LastStar = 6;

    [Part(".")] private PropertyRow[] rows = [];

    /// <param name="next">The pilot one step further, to show what that would add.</param>
    public void Show(ProtoGirl pilot, ProtoGirl? next = null)
    {
        var names = DatasManager.DataUtils.GetGirlStarData(pilot.Id, pilot.StarLevel)?.GirlStarProperty.propertys.Keys.ToArray()
            ?? [];
        var (now, then) = (new GirlPropertyService(pilot), next is null ? null : new GirlPropertyService(next));
        var full = new GirlPropertyService(pilot.Grown(DataTools.GetSystemData<int>("当前最大等级"), LastStar));
        foreach (var (row, name) in rows.Zip(names))
            row.Show(now.GetPropValue(name), then?.GetPropValue(name), full.GetPropValue(name));
    }
}

/// <summary>One of these numbers, on its bar.</summary>
public sealed class PropertyRow : Component
{
    private const float Seconds = 0.5f;

    [Part] private Label valueTxt = null!;
    [Part] private Image slider = null!;
    [Part(Optional = true)] private Image? nextSlider = null;
    [Part(Optional = true)] private Label? addValuetxt = null;

    public void Show(float now, float? then, float full)
    {
        valueTxt.DONumber((int)MathF.Round(now), Seconds)?.InRealTime();
        Fill(slider, now / full);
        nextSlider?.Hidden = then is null;
        if (nextSlider is not null)
            Fill(nextSlider, (then ?? now) / full);
        var gain = (int)(MathF.Round(then ?? now) - MathF.Round(now));
        var words = gain > 0 ? $"+{gain}" : "";
        if (addValuetxt is null || addValuetxt.Text == words)
            return;
        addValuetxt.Text = words;
        if (gain > 0)
            TextShake.Begin(addValuetxt);
    }

    private static void Fill(Image bar, float share)
    {
        Tweens.StopAll(bar);
        Tween.To(bar.FillAmount, share, Seconds, now => bar.FillAmount = now).On(bar).InRealTime();
    }
}
