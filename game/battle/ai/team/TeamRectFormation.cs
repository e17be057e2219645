namespace Tideward.Battles.AI;

/// <summary>Draws the team up in lines.</summary>
public class TeamRectFormation : TeamMove
{
    /// <summary>Members to a line.</summary>
    public int row = 10;

    /// <summary>In depth between neighbours, and along the field between lines.</summary>
    public Vector2 separation = new(2, 10);

    /// <summary>Keeps level with the team's target, and attacks it on the way.</summary>
    public bool followTarget;

    protected Vector3 center;

    protected override void StartRank()
    {
        center = GetCenter();
        base.StartRank();
    }

    protected override Vector3 TargetPosition(int index)
    {
        var length = Math.Max(1, row);
        var (line, slot) = Math.DivRem(index, length);
        return center - new Vector3(separation.Y * (line - length / 2), 0, separation.X * (slot - ranks.Count / length / 2));
    }

    protected override TreeStatus OnTick()
    {
        if (followTarget)
            Follow(team.target);
        return base.OnTick();
    }

    protected override void OnEnd()
    {
        if (followTarget)
            StopAttack();
        base.OnEnd();
    }

    private void Follow(BaseUnit? target)
    {
        if (target == null)
        {
            StopAttack();
            return;
        }

        center.Z = target.Position.Z;
        for (var i = 0; i < ranks.Count; i++)
        {
            ranks[i].MoveTo(TargetPosition(i));
            ranks[i].Attack();
        }
    }

    private void StopAttack() => ranks.ForEach(static member => member.StopAttack());
}
