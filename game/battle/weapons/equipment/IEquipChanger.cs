namespace Tideward.Battles.Weapons;

/// <summary>Builds a pilot's mecha under an equipment manager, and takes it down again.</summary>
public interface IEquipChanger
{
    /// <summary>False when this form of the mecha cannot be built; nothing of it is left then.</summary>
    bool InitEquipsByPlayerData(GirlCreation creation);

    void DestroyEquip(EquipPartType type);

    void DestroyAllEquips();
}
