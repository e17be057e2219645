namespace Tideward.Battles.Skills;

/// <summary>A look or a sound that stays on a unit's bone for as long as a shield does.</summary>
public sealed class ShieldEffectDisplayData
{
    public PrefabData? effectID;
    public string followBoneName = "";
    public int extraSortingOrder;

    /// <summary>Shown where a blocked bullet strikes.</summary>
    public PrefabData? shieldBoomEff;

    [RefersTo(typeof(CriTableData))] public int soundID;
}
