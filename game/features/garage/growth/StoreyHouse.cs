namespace Tideward.Features.Garage;

/// <summary>The house that a piece grows into. The piece itself stands on the roof.</summary>
public sealed class StoreyHouse : Component
{
    private const int LightSound = 100040000, ThudSound = 100080500;
    private const float LightSeconds = 0.14f, FallSeconds = 0.3f, SettleSeconds = 0.35f;
    private const float FallHeight = 420, StoreyHeight = 68;

    private static readonly Color[] Paint =
        [Color.FromHex(0xD8604A), Color.FromHex(0x3F8F9B), Color.FromHex(0xE0A53A), Color.FromHex(0x8C7FA8),
            Color.FromHex(0x6F93A0)];

    private static readonly Color Gold = Color.FromHex(0xFFD35A);

    /// <summary>From the ground up.</summary>
    private HouseStorey[] floors = [];

    [Part("storeys")] private HouseStorey[] storeys = [];
    [Part] private Image piece = null!, roof = null!, dust = null!;
    [Part] private Box top = null!, laundry = null!;

    /// <summary>Where the current storey is being built.</summary>
    public Box Site(ProtoWidget grown) => floors[grown.StoreyIndex()].body.Box;

    /// <param name="grown">None leaves only scaffolds.</param>
    /// <param name="next">How many windows of its storey would be lit with what is chosen.</param>
    public void Show(ProtoWidget? grown, int next = 0)
    {
        var isDone = grown?.IsBuilt() ?? false;
        var storey = grown?.StoreyIndex() ?? -1;
        foreach (var (index, floor) in floors.Index())
            floor.Show(isDone ? 1 : Math.Sign(storey - index), grown?.ModuleLevel ?? 0, next);
        var row = grown is null ? null : DatasManager.Get<WidgetData>(grown.WidgetConfigId);
        piece.Hidden = row is null;
        if (row is not null)
            piece.Sprite = Game.Load<Sprite>(row.Icon_Large);
        roof.Color = isDone ? Gold : Color.White;
        laundry.Node.Active = storey is >= 0 and < 4 && !isDone;
        laundry.At = laundry.At with { Y = (storey + 1) * StoreyHeight + 20 };
    }

    /// <summary>How it would stand with the storeys of another piece: what comes over shows as windows about to be lit.</summary>
    /// <param name="whole">Storeys that would be complete.</param>
    /// <param name="windows">Windows of the one above them.</param>
    public void Foresee(ProtoWidget grown, int whole, int windows)
    {
        Show(grown);
        foreach (var (index, floor) in floors.Index().Skip(grown.StoreyIndex()))
        {
            var next = index < whole ? floor.windows.Length : index == whole ? windows : 0;
            floor.Show(index <= whole ? 0 : -1, index == grown.StoreyIndex() ? grown.ModuleLevel : 0, next);
        }

        laundry.Node.Active = whole < floors.Length - 1;
        laundry.At = laundry.At with { Y = (whole + 1) * StoreyHeight + 20 };
    }

    /// <summary>The windows light up one after the other.</summary>
    /// <param name="before">The piece as it was.</param>
    /// <param name="lit">How many are lit now.</param>
    public IEnumerator<Wait> Light(ProtoWidget before, int lit)
    {
        Show(before, lit);
        foreach (var window in floors[before.StoreyIndex()].windows.Take(lit).Skip(before.ModuleLevel))
        {
            window.SelectIndex = 2;
            Game.Play(LightSound);
            Tween.To(1.25f, 1, 2 * LightSeconds, size => window.Node.LocalScale = new Vector3(size)).On(window).InRealTime();
            yield return Wait.RealSeconds(LightSeconds);
        }

        yield return Wait.RealSeconds(LightSeconds);
    }

    /// <summary>The crane lets the next storey down, and the whole house feels it.</summary>
    public IEnumerator<Wait> Drop(ProtoWidget grown)
    {
        Show(grown);
        if (!grown.IsBuilt())
        {
            var fallen = floors[grown.StoreyIndex()].body;
            Tween.To(FallHeight, 0, FallSeconds, height => fallen.Box.At = new Vector2(0, height))
                .On(fallen)
                .Eased(Ease.InQuad)
                .InRealTime();
            yield return Wait.RealSeconds(FallSeconds);
        }

        Game.Play(ThudSound);
        var ground = grown.StoreyIndex() * StoreyHeight;
        dust.Node.Active = true;
        Tween.Over(SettleSeconds, share =>
        {
            top.At = new Vector2(0, MathF.Sin(share * 3 * MathF.PI) * 8 * (1 - share));
            dust.Box.At = new Vector2(0, ground + share * 16);
            dust.Node.LocalScale = new Vector3(0.7f + share * 0.5f);
            dust.Color = Color.White.WithAlpha(1 - share);
        }).On(dust).InRealTime();
        yield return Wait.RealSeconds(SettleSeconds);
        dust.Node.Active = false;
    }

    protected override void OnCreate()
    {
        floors = [.. storeys.Reverse()];
        foreach (var (index, floor) in floors.Index())
            floor.Name(index, Paint[index]);
    }
}
