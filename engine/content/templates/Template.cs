namespace Tideward.Engine.Content;

/// <summary>
/// A tree of nodes and components written in content, from which copies are spawned. Scenes and views are templates.
/// </summary>
[AssetKind(".template", ".view", ".scene", ManyPerFile = true)]
public sealed class Template : Asset
{
    private Texture[]? pictures;

    private Template(NodePlan plan) => Plan = plan;

    internal NodePlan Plan { get; }

    private Texture[] Pictures => pictures ??= [.. Plan.ReadPictures().Distinct()];

    internal IEnumerable<Asset> NamedAssets => Plan.NamedAssets;

    public static Template Read(AssetSource source) => new(NodePlan.Read(source.Outline));

    /// <summary>
    /// Builds the whole tree with its values, then creates its components, parents first.
    /// What is wrong in the template is logged and left out.
    /// </summary>
    public Node Spawn(Node? parent = null) => TemplateBuilder.Spawn(Plan, parent, this);

    /// <summary>
    /// The larger half of <see cref="Spawn(Node?)"/>, for what would take too long in one frame: the tree with its values, switched
    /// off. Its components are created when it is switched on.
    /// </summary>
    public Node Build(Node? parent = null) => TemplateBuilder.Spawn(Plan, parent, this, active: false);

    /// <summary>Spawns the template and gives the component at its root.</summary>
    public T Spawn<T>(Node? parent = null)
        where T : class => Spawn(parent).Get<T>() ?? throw Plan.Origin.Error($"\"{Name}\" has no {typeof(T).Name} at its root.");

    /// <summary>
    /// Decodes the pictures that its copies show, sends them to the card, a few each frame, and compiles its code, so that the
    /// first copy causes no pause. Wait for it, or leave it to itself.
    /// </summary>
    public Wait Prepare()
    {
        if (pictures is null)
            CodeAhead.Compile(Plan.ComponentTypes);
        return Texture.Prepare(Gpu.IsReady ? Pictures : []);
    }

    /// <summary>
    /// Keeps the pictures on the card that its copies show, until as many calls of <see cref="LetPicturesGo"/>: for copies that
    /// can be wanted at any moment.
    /// </summary>
    public void HoldPictures() => Array.ForEach(Pictures, picture => picture.Retain());

    public void LetPicturesGo() => Array.ForEach(Pictures, picture => picture.Release());

    /// <summary>Whether any of its nodes carries such a component.</summary>
    public bool Has<T>() where T : Component
    {
        return Carries(Plan);

        static bool Carries(NodePlan plan) =>
            plan.Components.Any(component => component.Type.IsAssignableTo(typeof(T))) || plan.Children.Any(Carries);
    }

    /// <summary>All problems that spawning would report, found without running a hook.</summary>
    public IReadOnlyList<string> Check()
    {
        var problems = new List<string>();
        new TemplateBuilder(problems.Add, isCheck: true).Build(Plan, null).Destroy();
        return problems;
    }

    /// <summary>Shows the tree with its values, of which no hook runs, and takes it away again.</summary>
    public T Inspect<T>(Func<Node, T> look)
    {
        var root = new TemplateBuilder(_ => { }).Build(Plan, null);
        try
        {
            return look(root);
        }
        finally
        {
            root.Destroy();
        }
    }
}

/// <summary>The members of such a component can be written on the node's own line, which then adds the component.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ShorthandAttribute : Attribute;
