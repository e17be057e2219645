namespace Tideward.Features.Story;

/// <summary>A story script: nodes that name their successors by index. Node 0 is the first.</summary>
public sealed class DialogActionDatas : BaseData
{
    /// <summary>Backgrounds, figures and the lower text box.</summary>
    public const int NormalDialog = 0;

    /// <summary>Small portraits over a battle.</summary>
    public const int HeadDialog = 1;

    /// <summary>Floating boxes over a scene that the page does not draw itself.</summary>
    public const int PlotDialog = 2;

    public List<DialogAction> dataList = [];

    /// <summary>The script that follows; 0 for none.</summary>
    [RefersTo(typeof(DialogActionDatas))] public int nextDialogID;

    /// <summary>Its templates are loaded with the battle, and the page opens without a transition.</summary>
    public bool preLoad;

    public int dialogType;

    /// <summary>The transition into the next script: 0 fades through black, anything else fades the frozen picture out.</summary>
    public int transitionType;

    /// <summary>Units on the field act in it, so that the fight cannot simply stand still meanwhile.</summary>
    public bool HasActors => dataList.Exists(static node => node is DialogCommandInBattle { plotCamera: null });

    public bool OpensAtOnce => preLoad || dataList is [DialogActionType { type: 1 }, ..];

    /// <summary>The templates to load ahead, in the order of the nodes; null for a script that is not preloaded.</summary>
    public List<string>? GetAssetPaths() => preLoad ? [.. dataList.Select(AssetOf).OfType<string>()] : null;

    private static string? AssetOf(DialogAction node) => node switch
    {
        DialogCreatePlotGmaeObject create => create.assetName,
        DialogCreateDialogRole { BackgroundID: not 0 and var id } => DialogScenery.TemplateOf(id),
        DialogSetBackground { BackgroundID: not 0 and var id } => DialogScenery.TemplateOf(id),
        _ => null,
    };
}
