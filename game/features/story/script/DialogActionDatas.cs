namespace Tideward.Features.Story;

/// <summary>A story script: nodes that name their successors by index. Node 0 is the first.</summary>
public sealed class DialogActionDatas : BaseData
{
    /// <summary>Backgrounds, figures and the lower text box.</summary>
    public const int NormalDialog = 0;

    /// <summary>Small portraits over a battle.</summary>
    public const int HeadDialog = 1;

    public List<DialogAction> dataList = [];

    /// <summary>The script that follows; 0 for none.</summary>
    [RefersTo(typeof(DialogActionDatas))] public int nextDialogID;

    /// <summary>The page opens without a transition.</summary>
    public bool preLoad;

    public int dialogType;

    /// <summary>Into the next script: 0 fades through black, any other fades the frozen picture out.</summary>
    public int transitionType;

    public bool OpensAtOnce => preLoad || dataList is [DialogActionType { type: 1 }, ..];
}
