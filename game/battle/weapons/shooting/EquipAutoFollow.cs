namespace Tideward.Battles.Weapons;

/// <summary>For a piece that tracks enemies: it knows whether this piece is firing, and which enemy is nearest.</summary>
public sealed class EquipAutoFollow : Component
{
    private UnitEquip? equip;

    public bool isShooting { get; private set; }

    public Node? target { get; private set; }

    public void Init(UnitEquip piece)
    {
        Release();
        equip = piece;
        piece.unit?.eventDispatcher.AddListener(UnitEvent.START_SHOOT, StartShoot);
        piece.unit?.eventDispatcher.AddListener(UnitEvent.STOP_SHOOT, StopShoot);
    }

    /// <summary>With no enemy left, the last target is kept.</summary>
    public void FindTarget()
    {
        if (equip?.unit is { } unit)
            target = Battle.Finder.GetClosestOpponentUnitInRange(unit.Position, unit.camp)?.Node ?? target;
    }

    protected override void OnStart()
    {
        if (Node.Get<UnitEquip>() is { } piece)
            Init(piece);
    }

    protected override void OnDestroy() => Release();

    private void StartShoot(UnitEquip piece) => isShooting |= piece == equip;

    private void StopShoot(UnitEquip piece) => isShooting &= piece != equip;

    private void Release()
    {
        equip?.unit?.eventDispatcher.RemoveListener(UnitEvent.START_SHOOT, StartShoot);
        equip?.unit?.eventDispatcher.RemoveListener(UnitEvent.STOP_SHOOT, StopShoot);
    }
}
