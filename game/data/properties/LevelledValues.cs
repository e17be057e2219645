namespace Tideward.Data;

/// <summary>A number that grows by the same step with each level above the first.</summary>
[Serializable]
public sealed class UpgradeValue
{
    public float value;
    public float valuePerLevel;

    public float GetValue(int level) => GameTools.UpgradeProp(value, valuePerLevel, level);
}

/// <summary>A property whose value grows by the same step with each level above the first.</summary>
[Serializable]
public sealed class ProValue
{
    [RefersTo(typeof(PropertyData))] public int proID;
    public int value;
    public int valuePerLevel;

    public float GetValue(int level) => GameTools.UpgradeProp(value, valuePerLevel, level);
}
