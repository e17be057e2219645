namespace Tideward.Battles.Weapons;

/// <summary>The rows of equipment states, by state.</summary>
public static class EquipStateRows
{
    private static Dictionary<EquipStates, EquipStateData>? equipStates;

    static EquipStateRows() => World.Resetting += () => equipStates = null;

    extension(Game)
    {
        public static EquipStateData? GetEquipStateData(EquipStates state)
        {
            equipStates ??= DatasManager.Gets<EquipStateData>().ToDictionary(row => row.stateType);
            return equipStates.GetValueOrDefault(state);
        }
    }
}
