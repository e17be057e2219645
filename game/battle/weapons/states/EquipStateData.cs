namespace Tideward.Battles.Weapons;

/// <summary>The rank of a state: a piece refuses a request for a state that ranks below the one it is in.</summary>
public sealed class EquipStateData : BaseData
{
    public string stateName = nameof(EquipStates.Idle);
    public float priority;

    public EquipStates stateType => Enum.Parse<EquipStates>(stateName, ignoreCase: true);
}
