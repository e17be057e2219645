/*
 * Turns the state of one unit's weapon into a small gauge that shows a reload, a charge or the
 * rounds left. Init binds the unit and its BaseShootFSM; without them OnStep returns at once. Each
 * step first sets runTime, the seconds that the gauge still has to stay, then moves openness
 * towards open or closed, and fills in words, numbers and bar through Show only while the gauge is
 * visible.
 */
namespace Tideward.Battles.Hud;

/// <summary>
/// The magazine above the controlled pilot's head. It opens while she fires, reloads or charges, and closes a little later.
/// </summary>
public sealed class AmmunitionAnimation : Component
{
    /// <summary>A magazine of this size or more never runs out, and is not counted.</summary>
    public const int Unlimited = 9999;

    private const int LetGoText = 10073750;
    private const float OpenSeconds = 3, SecondsAfterShot = 1;
    private const float UnfoldSpeed = 7;

    private static readonly Color Loaded = Palette.Buoy, Reloading = Palette.Coral;
    private static readonly Color Charge = Color.FromHex(0x6FE3FF);

    [Part] private Node gauge = null!, danliang = null!;
    [Part] private WorldText bulletNumTxt = null!, totalBulletNumTxt = null!, caption = null!;
    [Part] private SceneBar progress = null!;

    private BaseUnit? unit;
    private BaseShootFSM? baseShoot;
    private float runTime, openness;

    /// <summary>What stands there once the weapon is charged. Some wait for her to let go.</summary>
    private string charged = "";

    /// <summary>Of its words as they stand in the scene; 0 without any.</summary>
    public float CaptionWidth => gauge.Active ? caption.Width * caption.Node.WorldScale.X : 0;

    /// <summary>
    /// Turns false as soon as the time is up, while the gauge still takes about a seventh of a
    /// second to fold.
    /// </summary>
    public bool GetActive() => runTime > 0;

    public void Init(BaseUnit owner, BaseShootFSM shoot)
    {
        unit = owner;
        baseShoot = shoot;
        charged = shoot.equip.equipInfo.Arm is { releaseToAttack: true } ? DataTools.GetLanguageString(LetGoText) : "STAND BY";
        Node.Active = true;
    }

    public void Remove()
    {
        unit = null;
        baseShoot = null;
        Node.Active = false;
        runTime = openness = 0;
    }

    protected override void OnStep()
    {
        if (!unit.IsAlive() || baseShoot is null)
            return;
        var isCounted = baseShoot.MaxBulletNumber < Unlimited;
        var isReloading = baseShoot.reloadManager.isReloading || (isCounted && baseShoot.BulletNumber == 0);
        var isCharging = baseShoot.AccumulatingRatio > 0;
        // The first trigger grants 3 seconds, which don't run down while it lasts. A later one
        // only tops up the rest: 0.4 becomes 1, but 2 stays 2. An uncounted weapon drops to 0 at
        // once when its reload or charge ends.
        if (isReloading || isCharging || (isCounted && unit.equipManager.IsAttacking))
            runTime = GetActive() ? MathF.Max(runTime, SecondsAfterShot) : OpenSeconds;
        else
            runTime = isCounted ? runTime - Clock.Delta : 0;

        openness = Maths.MoveTowards(openness, GetActive() ? 1 : 0, UnfoldSpeed * Clock.Delta);
        gauge.Active = openness > 0;
        gauge.LocalScale = new Vector3(Ease.OutBack.At(openness), openness, 1);
        if (!gauge.Active)
            return;

        // Reloading goes before charging. An empty magazine whose reload has not begun gets here
        // too, with a bar of 0.
        if (isReloading)
            Show("RELOAD", Reloading, baseShoot.reloadManager.isReloading ? 1 - baseShoot.reloadManager.reloadingRatio : 0);
        else if (isCharging)
            Show(baseShoot.AccumulatingRatio >= 1 ? charged : "AIMING", Charge, baseShoot.AccumulatingRatio);
        else if (isCounted)
            ShowCount(baseShoot.BulletNumber, baseShoot.MaxBulletNumber);
    }

    private void ShowCount(int left, int size)
    {
        // The empty caption makes Show bring up the numbers. 15 of 30 fill half the bar, and a
        // size of 0 can't divide by zero.
        Show("", Loaded, (float)left / Math.Max(1, size));
        bulletNumTxt.SetNumber(left);
        totalBulletNumTxt.SetNumber(size, "'/'0");
    }

    private void Show(string words, Color color, float share)
    {
        caption.Text = words;
        caption.Color = progress.fill.Color = color;
        danliang.Active = words.Length == 0;
        progress.Show(share);
    }
}
