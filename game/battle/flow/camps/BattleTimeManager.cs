namespace Tideward.Battles.Flow;

/// <summary>
/// A time scale for each camp, so that a skill can slow one side while the other, the HUD and the camera go on.
/// </summary>
public sealed class BattleTimeManager : Component
{
    private readonly float[] timeScales = [.. Enumerable.Repeat(1f, CampManager.CampCount)];

    public float this[Camp camp] => timeScales[(int)camp];

    public void SetTimeScale(Camp camp, float timeScale) => timeScales[(int)camp] = timeScale;

    public void SetOpponentTimeScale(Camp selfCamp, float timeScale)
    {
        foreach (var camp in Battle.instance.campManager.GetOpponentCamps(selfCamp))
            SetTimeScale(camp, timeScale);
    }

    public void SetAllCampTimeScale(float timeScale)
    {
        foreach (var camp in Battle.instance.campManager.AllCamps)
            SetTimeScale(camp, timeScale);
    }

    public void ResetAllTimeScales() => Array.Fill(timeScales, 1);

    public void SetAllUnitTimeScale(float freezingTimeScale, ICollection<BaseUnit>? exclusionList = null)
    {
        foreach (var unit in Battle.instance.unitManager.allUnits)
        {
            if (exclusionList?.Contains(unit) != true)
                unit.BattleTime.SetTimescale(freezingTimeScale);
        }
    }
}
