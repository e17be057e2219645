namespace Tideward.Data;

/// <summary>An enemy: its properties, its skills and the model that shows it.</summary>
[LocalizedName]
public sealed class MonsterData : BaseData
{
    /// <summary>The figure of one who stands large before a battle, with the others small beside it.</summary>
    [AssetName] public string Icon = "";
    [Localized] public string Disc = "";
    public int ModelID;
    public MonsterType MonsterType;
    public PropertyValues MonsterProperty = new();
    [RefersTo(typeof(TrunkSkillData))] public int[] MonsterSkillID = [];
    public int[] ImmuneState = [];
    public string GroupTag = "";
    public int BodySize;
}
