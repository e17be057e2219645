namespace Tideward.Server;

/// <summary>
/// One player during one request. Nothing reaches the database before <see cref="Save"/>, which finds all changes and adds them
/// to the answer. A refused request is simply never saved.
/// </summary>
/// <param name="machine">What the machine's clock says.</param>
internal sealed class Player(Database database, long id, Moment machine, Random dice)
{
    private readonly Dictionary<Type, IShelf> shelves = [];
    private readonly SortedDictionary<DataTypes, List<ProtoBase>> blocks = [];
    private Moment? now, visit;

    public long Id => id;

    /// <summary>By the player's own calendar, which never runs back.</summary>
    public Moment Now => now ??= Ledger.GoOnTo(machine);

    /// <summary>The time of the request, also while something is done that fell due before it.</summary>
    public Moment NowOfVisit => visit ?? Now;

    public Random Dice { get; private set; } = dice;

    /// <summary>Whether anything was done in this request that counts as playing.</summary>
    public bool HasActed { get; set; }

    /// <summary>How long the battle took that this request reports; 0 if it doesn't say so.</summary>
    public int ReportedSeconds { get; set; }

    public bool IsNew => All<ProtoPlayer>().Count == 0;

    public ProtoPlayer Profile => Only<ProtoPlayer>();

    public Ledger Ledger => Only<Ledger>();

    /// <summary>Begins a visit. It comes before anything that asks for the time.</summary>
    public void Arrive() => now = Ledger.GoOnTo(machine, isLogin: true);

    public Shelf<T> All<T>() where T : class, IStoredRecord
    {
        if (!shelves.TryGetValue(typeof(T), out var shelf))
            shelves[typeof(T)] = shelf = new Shelf<T>(database, id);
        return (Shelf<T>)shelf;
    }

    /// <summary>The only record of a kind that every player has exactly once.</summary>
    public T Only<T>() where T : class, IStoredRecord, new() => All<T>().FirstOrDefault() ?? All<T>().Add(new());

    /// <summary>
    /// Does something as if the player had been here at that moment. Chance too is that moment's, so that it does not matter how
    /// often she looks in between.
    /// </summary>
    public void At(Moment moment, Action<Player> work)
    {
        var here = (Now, visit, Dice);
        (now, visit, Dice) = (moment, NowOfVisit, Server.Dice.Of((int)(moment.Milliseconds / 1000), (int)id));
        try
        {
            work(this);
        }
        finally
        {
            (now, visit, Dice) = here;
        }
    }

    /// <summary>Puts records into the answer whether they changed or not. The block is sent even when there are none.</summary>
    public void Send<T>(params IEnumerable<T> records) where T : ProtoBase => BlockOf(typeof(T)).AddRange(records);

    public void SendAll<T>() where T : ProtoBase, IStoredRecord => Send<T>(All<T>());

    /// <summary>The blocks come in the order of their keys, which puts pilots and pieces before what refers to them.</summary>
    public Dictionary<DataTypes, List<ProtoBase>> Save()
    {
        foreach (var record in shelves.Values.SelectMany(shelf => shelf.Save()).OfType<ProtoBase>())
            BlockOf(record.GetType()).Add(record);
        return blocks.ToDictionary(block => block.Key, block => block.Value.Distinct().ToList());
    }

    private List<ProtoBase> BlockOf(Type recordType)
    {
        var kind = Enum.Parse<DataTypes>(recordType.Name);
        return blocks.TryGetValue(kind, out var block) ? block : blocks[kind] = [];
    }
}
