namespace Tideward.Battles.Hud;

/// <summary>
/// Points out one enemy to the whole team. A drag onto an enemy chooses it while the battle stands still. A tap goes on to the
/// next enemy, and after the last one removes the mark.
/// </summary>
public sealed class DragToGroupTarget : Button, IDragHandler
{
    private readonly Selection selection = new();
    private readonly List<BaseUnit> inSight = [];
    private Aim? aim;
    private bool isStart;

    /// <summary>The rest of the present press aims at nobody.</summary>
    private bool isCalledOff;

    private static PlayerManager Team => Battle.instance.unitManager.playerManager;

    /// <summary>Goes by distance from the controlled pilot, starting after the marked enemy.</summary>
    public void MarkNext()
    {
        FindInSight();
        var next = inSight.IndexOf(Team.groupTarget!) + 1;
        Mark(next < inSight.Count ? inSight[next] : null);
    }

    /// <summary>
    /// Marks the enemy that is closest to that direction, seen from the marked enemy, else from the controlled pilot.
    /// </summary>
    public void MarkTowards(Vector2 direction)
    {
        FindInSight();
        var from = (Team.groupTarget ?? Battle.CurrentPlayer!).PointOnScreen;
        var (best, most) = (Team.groupTarget, 0f);
        foreach (var enemy in inSight)
        {
            var way = enemy.PointOnScreen - from;
            var fit = enemy == Team.groupTarget
                ? 0
                : Vector2.Dot(way.Normalized(), direction.Normalized()) / (Screen.Height + way.Length());
            if (fit > most)
                (best, most) = (enemy, fit);
        }

        Mark(best);
    }

    public override void ClickEvent()
    {
        base.ClickEvent();
        MarkNext();
    }

    public void OnDrag(PointerEvent pointer)
    {
        var isOut = !Box.Contains(pointer.Position);
        if (!isStart && (isCalledOff || !isOut || Battle.IsLightChanging || Battle.instance.battleUI.GetChangeRoleState()))
            return;
        if (!isStart)
            StartAim();

        aim!.Node.Active = isOut;
        selection.Clear();
        if (isOut && aim.PointAt(pointer.Position, Battle.CurrentPlayer!, RangeData.SelectUnitType.Enemies) is { } enemy)
            selection.Add(enemy);
    }

    /// <summary>Leaves the mark where it was. False when nobody was being chosen.</summary>
    public bool CallOff()
    {
        isCalledOff = isStart;
        EndAim(marks: false);
        return isCalledOff;
    }

    public override void OnPress(PointerEvent pointer)
    {
        base.OnPress(pointer);
        isCalledOff = false;
    }

    public override void OnRelease(PointerEvent pointer)
    {
        base.OnRelease(pointer);
        EndAim();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (Battle.HasInstance)
            EndAim();
    }

    private static void Mark(BaseUnit? enemy) => Team.ChangeGroupTarget(enemy);

    private void FindInSight()
    {
        inSight.Clear();
        foreach (var enemy in Battle.instance.unitManager.enemys)
        {
            if (enemy is { isDead: false, isInvincible: false } && enemy.PointOnScreen.X is >= 0 and var x && x <= Screen.Width)
                inSight.Add(enemy);
        }

        inSight.Sort(static (one, other) => Distance(one).CompareTo(Distance(other)));

        static float Distance(BaseUnit enemy) => Vector3.DistanceSquared(enemy.Position, Battle.CurrentPlayerPosition);
    }

    private void StartAim()
    {
        isStart = true;
        Battle.SetDarkMode(Battle.CurrentPlayer, true, RangeData.SelectUnitType.Enemies);
        aim = Game.Load<Template>(BattleCommonResources.Aim.asset)!.Spawn<Aim>();
    }

    /// <summary>Letting go where no enemy is removes the mark.</summary>
    private void EndAim(bool marks = true)
    {
        if (!isStart)
            return;
        isStart = false;
        aim?.Node.Destroy();
        aim = null;
        var chosen = selection.First;
        selection.Clear();
        Battle.SetDarkMode(Battle.CurrentPlayer, false, default, marks ? () => Mark(chosen) : null, !marks || chosen is null);
    }
}
