namespace Tideward.Battles.Hud;

/// <summary>The lane of a sniping weapon on the ground. It widens with the charge and flashes when that is full.</summary>
public sealed class SnipeSign : Component
{
    private const float FlashRate = 50;

    public BaseShootFSM? weaponFSM;

    [Part] private SpriteDrawer selected = null!, noSelected = null!;
    private Moment? full;

    /// <summary>Length and depth, in world units.</summary>
    public Vector2 Size { get; set; }

    /// <summary>There is a target in the lane.</summary>
    public bool IsSelected { get; set; }

    public void Reset() => full = null;

    protected override void OnEnable() => Reset();

    protected override void OnLateStep()
    {
        var charge = weaponFSM is { HasAccumulatingState: true } ? weaponFSM.AccumulatingRatio : 0;
        full = charge < 1 ? null : full ?? Moment.Now;
        var alpha = full is { } since ? 0.75f + 0.25f * MathF.Sin(FlashRate * since.RealSecondsAgo) : 1;
        Lay(selected, IsSelected, charge, alpha);
        Lay(noSelected, !IsSelected && LocalStorage.showSkillArea, charge, alpha);
    }

    private void Lay(SpriteDrawer lane, bool shown, float charge, float alpha)
    {
        lane.Enabled = shown && charge > 0;
        lane.Size = Size with { Y = Size.Y * charge };
        lane.Node.LocalPosition = new Vector3(Size.X / 2, 0, 0);
        lane.Color = lane.Color.WithAlpha(alpha / 2);
    }
}
