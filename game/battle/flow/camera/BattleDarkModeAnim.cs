/*
 * Covers a change of the battle's look with a picture of the screen as it was. Create takes a
 * pooled cover and starts its routine, which grabs the picture, shows it, runs the caller's action
 * behind it, and then reveals the result by an opening iris or a fade. The cover despawns itself
 * at the end.
 */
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

    private readonly PictureGrab grab = new();
    private Material plain = null!, iris = null!;
    private Action? startAction;
    /// <summary>
    /// Reaches the shader unchanged, so the caller gives it in the shader's own units, not in
    /// pixels to be divided here.
    /// </summary>
    private Vector2? center;
    private bool invent;

    /// <summary>The action that it was started for is still to come.</summary>
    public bool IsTakingPicture { get; private set; }

    /// <summary>Without a centre the old picture fades. <paramref name="invent"/> runs either backwards.</summary>
    public static BattleDarkModeAnim Create(Action? startAction, Vector2? center = null, bool invent = false)
    {
        var cover = Game.instance.resourcePool.Spawn(nameof(BattleDarkModeAnim))!.Get<BattleDarkModeAnim>()!;
        (cover.startAction, cover.center, cover.invent) = (startAction, center, invent);
        // The routine reads the three fields, and a reused cover still holds those of its last
        // run, so they are set first.
        cover.Run(cover.StartAnim());
        return cover;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        plain = photo.Material!;
        // A copy, so that the iris values leave the plain material untouched for fades.
        iris = plain.Copy();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        grab.End();
        // A newer cover may have taken the place already; that one stays.
        if (Battle.battleDarkModeAnim == this)
            Battle.battleDarkModeAnim = null;
    }

    private IEnumerator<Wait> StartAnim()
    {
        IsTakingPicture = true;
        grab.Begin(OLUIRoot.Create().uiCamera, BorrowPicture(blur: false));
        do
            yield return Wait.EndOfFrame;
        while (grab.IsAwaited);
        grab.End();
        // The old picture must hide the screen before the action changes what lies behind it.
        ShowPicture();
        IsTakingPicture = false;
        Log.Guard(startAction);

        photo.Material = center is null ? plain : iris;
        if (center is { } point)
        {
            iris.Values.Set(CenterName, point);
            iris.Values.Set(InventName, invent ? 1 : 0);
            for (var share = 0f; share < 1; share += Clock.RealDelta / Seconds)
            {
                // Runs from 0 towards 2, or back if inverted: after 0.05 real seconds the share is
                // 0.25, and the step 0.5 or 1.5.
                iris.Values.Set(StepName, 2 * (invent ? 1 - share : share));
                yield return Wait.Frame;
            }
        }
        else
        {
            var end = invent ? 1 : 0;
            for (photo.Alpha = 1 - end; photo.Alpha != end; FadeStep(end, Seconds))
                yield return Wait.Frame;
        }

        Game.Despawn(Node);
    }
}
