namespace Tideward.Data;

/// <summary>A node of the tech tree.</summary>
[LocalizedName]
public sealed class MCVTechTreeData : BaseData
{
    public const int GuestTalent = 4;

    public int TechType;

    /// <summary>Rows of a node and the level that it needs.</summary>
    public int[,] PreTech = { };

    [AssetName] public string Icon = "";
    public string EnglishName = "";
}
