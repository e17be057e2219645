/*
 * Rebuilds an arc between two units' heads each late step, and ends itself when its time is up.
 * Play sets the units, restarts the clock and fades the line's start to transparent. Until Play
 * has given it a source, a late step ends the effect instead of drawing.
 */
namespace Tideward.Battles.Units;

/// <summary>An arc that flies from one unit's head to the head of the unit that it has chosen as its target.</summary>
public sealed class HateLine : Component
{
    private const int Segments = 20;
    private const float Height = 0.35f;

    public float lifeTime = 0.75f;

    /// <summary>The share of the arc that is drawn at one time.</summary>
    public float length = 1;

    private LineDrawer line = null!;
    private BaseUnit? source;
    private BaseUnit? target;
    private Vector3 startPos;
    private Vector3 endPos;
    private float time;

    public void Play(BaseUnit from, BaseUnit to, Color color)
    {
        source = from;
        target = to;
        time = 0;
        line.StartColor = color with { A = 0 };
        line.EndColor = color;
    }

    protected override void OnCreate() => line = Node.GetBelow<LineDrawer>()!;

    protected override void OnLateStep()
    {
        line.Points.Clear();
        // Only the loss of the source cuts the arc short; when the target is gone, the arc still
        // flies to where its head was last found.
        if (!source.IsAlive() || source.isDead || time > lifeTime)
        {
            Node.Get<DisplayEffect>()?.DestroySelf(true);
            return;
        }

        startPos = HeadOf(source) ?? startPos;
        endPos = HeadOf(target) ?? endPos;
        time += source.BattleTime.GetDeltaTime(false);

        var progress = MathF.Min(time / lifeTime, 1);
        // With length 1, tail and head go from -1 and 0 through 0.25 and 1.25 at half time to 1
        // and 2. Clamped to 0 to 1 below, the arc grows out of the source, then shrinks into the
        // target.
        var tail = float.Lerp(progress - length, 1, progress);
        var head = float.Lerp(progress, length + 1, progress);
        var rise = Math.Clamp(Vector3.Distance(startPos, endPos), 10, 30) * Height;
        for (var i = 0; i <= Segments; i++)
        {
            // Share 0 has cosine 1 and lands on the source's head, share 1 on the target's; the
            // sine lifts the middle.
            var (sin, cos) = MathF.SinCos(Math.Clamp(float.Lerp(tail, head, (float)i / Segments), 0, 1) * MathF.PI);
            line.Points.Add(Vector3.Lerp(endPos, startPos, (cos + 1) / 2) + Vector3.UnitY * sin * rise);
        }
    }

    private static Vector3? HeadOf(BaseUnit? unit) =>
        unit.IsAlive() ? unit.equipManager.GetBone(UnitBone.HEAD, false)?.WorldPosition : null;
}
