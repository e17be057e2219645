namespace Tideward.Battles.Units;

/// <summary>
/// A monster that only stands in the way. When broken, it lets everybody pass: that of a stage stays where it is, and a summoned
/// one goes.
/// </summary>
public sealed class UnitObstacle : MonsterUnit
{
    private Cutout navObs = null!;

    public override void Reset(Action? callBack)
    {
        var body = Node.Get<BoxShape>()!;
        navObs = Node.GetOrAdd<Cutout>();
        navObs.Center = body.Center;
        navObs.Size = body.Size;
        navObs.Enabled = true;
        base.Reset(callBack);
    }

    protected override void OnDieComple(bool isExplode)
    {
        navObs.Enabled = false;
        if (Summoner is not null)
            base.OnDieComple(isExplode);
    }
}
