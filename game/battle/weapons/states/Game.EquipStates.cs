/*
 * Builds the lookup on the first request and keeps it on the instance; two rows with the same
 * state make ToDictionary throw.
 */
namespace Tideward.Core;

/// <summary>The rows of equipment states, by state.</summary>
public sealed partial class Game
{
    private Dictionary<EquipStates, EquipStateData>? equipStates;

    public static EquipStateData? GetEquipStateData(EquipStates state)
    {
        instance.equipStates ??= DatasManager.Gets<EquipStateData>().ToDictionary(row => row.stateType);
        return instance.equipStates.GetValueOrDefault(state);
    }
}
