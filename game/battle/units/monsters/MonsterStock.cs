namespace Tideward.Battles.Units;

/// <summary>The bodies of a battle's monsters. Each is built once, for one row and one tree, and lives many lives.</summary>
public sealed class MonsterStock(Recycler recycler, Node container)
{
    private readonly Dictionary<(int ID, string Tree), Stock<MonsterUnit>?> stocks = [];

    public void Reserve(int id, string? singleAI, int count) => StockOf(id, singleAI)?.Reserve(count);

    /// <summary>None when its rows or its model are missing, which is logged.</summary>
    public MonsterUnit? Take(int id, string? singleAI) => StockOf(id, singleAI)?.Take(container);

    private Stock<MonsterUnit>? StockOf(int id, string? singleAI)
    {
        var kind = (id, singleAI ?? "");
        return stocks.GetValueOrDefault(kind) ?? (stocks[kind] = Open(id, singleAI));
    }

    private Stock<MonsterUnit>? Open(int id, string? singleAI)
    {
        if (DatasManager.Get<MonsterData>(id) is not { } row
            || DatasManager.Get<MonsterModelData>(row.ModelID) is not { } model
            || Game.Load<Template>(model.prefab) is not { } template)
        {
            return null;
        }
        if (template.Has<Skeleton>())
            return new(recycler, () => template.Spawn(container).GetOrAdd<MonsterUnit>().Build(row, singleAI));
        Log.Error($"The template \"{model.prefab}\" of the monster {id} has no skeleton.");
        return null;
    }
}
