namespace Tideward.Battles.Weapons;

/// <summary>Builds a rival's mecha. It knows its skills, but never casts them.</summary>
public sealed class PVPPlayerEquipManager : PlayerEquipManager
{
    public override void LoadEquips(GirlCreation girlCreation, Action? callBack)
    {
        base.LoadEquips(girlCreation, callBack);
        Node.Name += "_PVP";
    }

    public override void AddSkills() => ListPieceSkills();

    protected override EquipChanger CreateEquipChanger() => Node.GetOrAdd<PVPEquipChanger>();
}

/// <summary>Dresses a rival.</summary>
public sealed class PVPEquipChanger : EquipChanger;
