namespace Tideward.Battles.Flow;

/// <summary>
/// Freezes the screen while the battle darkens or brightens behind it, then opens the old picture from a point.
/// </summary>
public sealed class BattleDarkModeAnim : ScreenCover
{
    private const float Seconds = 0.2f;

    private static readonly ShaderName CenterName = "_Center";
    private static readonly ShaderName InventName = "_Invent";
    private static readonly ShaderName StepName = "_Step";

    /// <summary>Without a centre the old picture fades. <paramref name="invent"/> runs either backwards.</summary>
    public static BattleDarkModeAnim Create(Action? startAction, Vector2? center = null, bool invent = false)
    {
        var cover = Game.Load<Template>(nameof(BattleDarkModeAnim))!.Spawn<BattleDarkModeAnim>(Battle.instance.Node);
        cover.Run(cover.StartAnim(startAction, center, invent));
        return cover;
    }

    private IEnumerator<Wait> StartAnim(Action? startAction, Vector2? center, bool invent)
    {
        yield return Wait.For(Freeze(OLUIRoot.Create().uiCamera, blur: false));
        Log.Guard(startAction);
        yield return Wait.For(center is { } point ? Open(point, invent) : Fade(invent ? 0 : 1, invent ? 1 : 0, Seconds));
        Node.Destroy();
    }

    private IEnumerator<Wait> Open(Vector2 center, bool invent)
    {
        photo.Material = photo.Material!.Copy();
        var values = photo.Material.Values;
        values.Set(CenterName, center);
        values.Set(InventName, invent ? 1 : 0);
        for (var share = 0f; share < 1; share += Clock.RealDelta / Seconds)
        {
            values.Set(StepName, 2 * (invent ? 1 - share : share));
            yield return Wait.Frame;
        }
    }
}
