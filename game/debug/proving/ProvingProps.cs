/*
 * Keeps a fixed stock of nodes per template and lends them out. OnCreate makes them all, notes
 * their drawers' orders and deactivates them; Take hands one out at a place, and GiveBack returns
 * it. Effects and numbers go through Show, which notes when they end so that OnStep can return
 * them, whereas whoever calls Take directly must give the node back itself.
 */
namespace Tideward.Debugging;

/// <summary>
/// Shots, effects and numbers of the proving ground, all made before the first frame. When a kind runs out, the next
/// one is simply not shown.
/// </summary>
public sealed class ProvingProps : Component
{
    private const float NumberSeconds = 0.7f;
    private const int InFrontOfFigure = 500;

    private readonly Dictionary<Template, PrefabPool> pools = [];
    private readonly Dictionary<Node, (Drawer Drawer, int Layer)[]> layers = [];
    private readonly List<(Node Node, float Until)> shown = [];
    private SpawnPool spawnPool = null!;

    /// <summary>How many there are of each template.</summary>
    public Dictionary<Template, int> Stock { get; set; } = [];

    public Template Number { get; set; } = null!;
    public Template Dust { get; set; } = null!;

    /// <summary>Effects and numbers on show.</summary>
    public int Count => shown.Count;

    /// <summary>
    /// The template must be a key of Stock, or the lookup throws.
    /// </summary>
    public bool Has(Template template) => pools[template].FreeCount > 0;

    public Node? Take(Template template, Vector3 position)
    {
        if (!Has(template))
            return null;
        var node = pools[template].Spawn();
        node.LocalPosition = position;
        // Works from the stored layer, since the drawer's present Order may still hold the depth
        // of its last use.
        foreach (var (drawer, layer) in layers[node])
            drawer.Order = GameTools.GetSortingOrderByZPosition(position.Z) + InFrontOfFigure + layer;
        return node;
    }

    public void GiveBack(Node node) => spawnPool.Despawn(node, DespawnType.Deactivate);

    public Node? Show(Template effect, Vector3 position, float seconds, float size = 1)
    {
        if (Take(effect, position) is not { } node)
            return null;
        node.LocalScale = new Vector3(size);
        shown.Add((node, Clock.Time + seconds));
        return node;
    }

    public void ShowDust(Vector3 position) => Show(Dust, position, seconds: 0.5f);

    public void ShowNumber(int amount, Color color, Vector3 position, bool critical)
    {
        var place = position + new Vector3(Rng.Range(-1.5f, 1.5f), Rng.Range(1.5f, 3f), 0);
        if (Show(Number, place, NumberSeconds, critical ? 1.5f : 1)?.GetBelow<WorldText>() is not { } text)
            return;
        text.Color = color;
        text.SetNumber(amount, "N0");
    }

    protected override void OnCreate()
    {
        spawnPool = new Node("props", Node).Add<SpawnPool>();
        shown.EnsureCapacity(Stock.Values.Sum());
        foreach (var (template, amount) in Stock)
        {
            var pool = pools[template] = spawnPool.Add(template, 0);
            // ToArray makes the whole stock before the first node is given back. Spawned and
            // returned one by one, the pool could hand out the same node again and end up holding
            // fewer than asked for.
            foreach (var node in Enumerable.Range(0, amount).Select(_ => pool.Spawn()).ToArray())
            {
                layers[node] = [.. node.GetAllBelow<Drawer>().Select(drawer => (drawer, drawer.Order))];
                GiveBack(node);
            }
        }
    }

    protected override void OnStep()
    {
        // Runs backwards, so that RemoveAt shifts only entries already checked.
        for (var i = shown.Count - 1; i >= 0; i--)
        {
            if (shown[i].Until > Clock.Time)
                continue;
            GiveBack(shown[i].Node);
            shown.RemoveAt(i);
        }
    }
}
