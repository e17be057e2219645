namespace Tideward.Data;

/// <summary>What a new player starts with. There is one row.</summary>
public sealed class StartingKitData : BaseData
{
    /// <summary>The pilots of the first team, each in her own mecha. The first one stands on the home page.</summary>
    [LeadsTo(typeof(GirlData))] public int[] Pilots = [];

    [Goods] public int[,] Goods = { };
    [LeadsTo(typeof(StageData))] public int FirstStage;

    /// <summary>The home backgrounds, besides the first one.</summary>
    [LeadsTo(typeof(BackGroundData))] public int[] Backgrounds = [];
}

/// <summary>A word that brings gifts, once for each player.</summary>
public sealed class GiftCodeData : BaseData
{
    public string Code = "";
    [Goods] public int[,] Goods = { };
}

/// <summary>What a drop id of a stage or a battle contains.</summary>
public sealed class DropData : BaseData
{
    [Goods] public int[,] Always = { };

    /// <summary>Rows of id, count and weight. A row with id 0 is the chance of nothing.</summary>
    [Goods] public int[,] Pool = { };

    public int Draws = 1;

    /// <summary>
    /// What may fall besides, once there is a use for it: rows of id, count, chance in percent, and the stage's least level.
    /// </summary>
    [Goods] public int[,] Later = { };

    /// <summary>The quality of the pieces that drop.</summary>
    public WidgetQualityType Quality;

    /// <summary>What a box of it holds, or may hold. How many of what is drawn nobody knows.</summary>
    public IEnumerable<Goods> Contents => Goods.In(Always)
        .Concat(Goods.In(Pool).Select(drawn => drawn with { Count = -1 }))
        .Where(goods => goods.Id > 0)
        .Select(goods => goods with { Quality = Quality });

    /// <summary>Each draw may bring the largest number of pieces.</summary>
    public int MostPieces => Goods.PiecesIn(Goods.In(Always)).Sum() + Goods.PiecesIn(Goods.In(Later)).Sum()
        + Draws * Goods.PiecesIn(Goods.In(Pool)).DefaultIfEmpty().Max();
}
