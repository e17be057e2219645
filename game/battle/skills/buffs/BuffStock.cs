namespace Tideward.Battles.Skills;

/// <summary>The buffs of a battle. Each is built once, for one row, and is then given to one unit after another.</summary>
public sealed class BuffStock(Recycler recycler)
{
    private readonly Dictionary<BuffData, Stock<Buff>> stocks = [];

    public void Reserve(BuffData row, int count) => StockOf(row).Reserve(count);

    public Buff Take(BuffData row, Node holder) => StockOf(row).Take(holder);

    private Stock<Buff> StockOf(BuffData row) => stocks.GetValueOrDefault(row) ?? (stocks[row] = Open(row));

    private Stock<Buff> Open(BuffData row)
    {
        if (row.BuffIcon is not ("" or "0"))
            Game.PreLoad<Sprite>(row.BuffIcon);
        return new(recycler, () => new Node(row.Name, recycler.Node).Add<Buff>().Build(row));
    }
}
