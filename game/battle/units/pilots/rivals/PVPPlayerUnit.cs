namespace Tideward.Battles.Units;

/// <summary>
/// A pilot of the other side in a relay: she fights by her weapon alone, behind armour that shows its bar, and only one of her team
/// is on the field at a time.
/// </summary>
public sealed class PVPPlayerUnit : PlayerUnit
{
    private const float Armor = 1000;

    protected override float ArmorEndurance => Armor;

    public override void Show()
    {
        Battle.instance.unitManager.ReAddUnit(this);
        base.Show();
    }

    public override void Hide()
    {
        base.Hide();
        hpBar?.Visible = false;
        marks.bottomSign?.Visible = false;

        // Nobody may aim at a pilot who waits.
        Battle.instance.unitManager.RemoveUnit(this);
    }

    protected override PlayerEquipManager AddEquipManager() => Node.Add<PVPPlayerEquipManager>();

    protected override void CreateHPBar() => marks.CreateHPBar(Vector3.UnitY * GetBounds().Extents.Y / 3);
}
