namespace Tideward.Battles.Units;

/// <summary>
/// A monster that only stands in the way. When broken, it lets everybody pass: that of a stage stays where it is, and a summoned
/// one goes. The latter goes, too, once it would hold back a player who is told to walk on.
/// </summary>
public sealed class UnitObstacle : MonsterUnit
{
    /// <summary>Whoever walks against it stands no further off.</summary>
    private const float Touch = 0.5f;

    private Cutout navObs = null!;

    /// <summary>She is told to walk on while enemies still fight, too, and may want it to stand among them.</summary>
    private bool IsInTheWay => Battle.instance.levelController.goSign is { Visible: true } && (Battle.IsOutBattle || IsWalkedAgainst);

    private bool IsWalkedAgainst =>
        Battle.CurrentPlayer is { IsAutobot: false, moveManager.moveDirection: var way } pilot
        && way * (Position.X - pilot.Position.X) > 0
        && Battle.GetGroundDistance(GetBounds().ClosestPoint(pilot.Position), pilot.Position) <= Touch;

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
        if (Summoner is not null && IsInTheWay)
            DieCompel(null, isExplode: true, immediately: false);
    }

    protected override void OnDieComple(bool isExplode)
    {
        navObs.Enabled = false;
        if (Summoner is not null)
            base.OnDieComple(isExplode);
    }
}
