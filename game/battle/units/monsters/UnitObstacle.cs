namespace Tideward.Battles.Units;

/// <summary>
/// A monster that only stands in the way. When broken, it lets everybody pass: that of a stage stays where it is, and a summoned
/// one goes. The latter goes, too, once the player is told to walk on, since it would hold her back.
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

    protected override void OnStep()
    {
        base.OnStep();
        if (Summoner is not null && Battle.instance.levelController.goSign is { Visible: true })
            DieCompel(null, isExplode: true, immediately: false);
    }

    protected override void OnDieComple(bool isExplode)
    {
        navObs.Enabled = false;
        if (Summoner is not null)
            base.OnDieComple(isExplode);
    }
}
