namespace Tideward.Data;

/// <summary>Something that an order room makes.</summary>
public sealed class MCVOrderData : BaseData
{
    /// <summary>In minutes.</summary>
    public int TimeLength;

    /// <summary>The kind of draft, in the drawing office.</summary>
    public int SubType;

    [Cost] public int[,] ItemCost = { };

    /// <summary>The energy that it costs each pilot in the room.</summary>
    public int CostEnergy;

    public int[,] NatureAdd = { };
    [RefersTo(typeof(MCVAwardData))] public int AwardId;
    [AssetName] public string ItemShow = "";
    [Localized] public string ItemText = "";

    /// <summary>A line about it.</summary>
    [Localized] public string Desc = "";

    public MCVProductionType ShowType;
}

/// <summary>An order that rooms with this group offer.</summary>
public sealed class MCVOrderGroupData : BaseData
{
    public int GroupID;

    /// <summary>How often it is drawn, where the offers change.</summary>
    public int Weight;

    [RefersTo(typeof(MCVOrderData))] public int OrderId;
}

public sealed class MCVAwardData : BaseData
{
    [Goods] public int[,] MustAward = { };

    /// <summary>The chance, in percent, that something of the group comes on top.</summary>
    public int RandomAwardProbability;

    public int RandomGroupId;
}

public sealed class MCVAwardGroupData : BaseData
{
    public int GroupId;
    public int Weight;
    [Goods] public int ItemID;
    public int ItemNum;
}
