namespace Tideward.Battles.Weapons;

/// <summary>The rows of equipment states, by state. A later row takes the place of an earlier one.</summary>
public static class EquipStateRows
{
    private static Dictionary<EquipStates, EquipStateData>? equipStates;

    static EquipStateRows() => World.Resetting += () => equipStates = null;

    extension(Game)
    {
        public static EquipStateData? GetEquipStateData(EquipStates state)
        {
            if (equipStates is null)
            {
                equipStates = [];
                foreach (var row in DatasManager.Gets<EquipStateData>())
                    equipStates[row.stateType] = row;
            }

            return equipStates.GetValueOrDefault(state);
        }
    }
}
