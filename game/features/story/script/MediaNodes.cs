namespace Tideward.Features.Story;

/// <summary>A movie, and perhaps a chapter's title card after it.</summary>
public sealed class DialogVideo : DialogAction
{
    public string videoName = "";

    /// <summary>Whether the card follows.</summary>
    public bool baomu;

    public string chapterIndex = "";
    public string title = "";
}

/// <summary>Steers the battle behind a head dialog. The first of the three that is set counts.</summary>
public sealed class DialogCommandInBattle : DialogAction
{
    public PlotData.PlotCameraMove? plotCamera;
    public PlotData.Delay? plotDelay;
    public PlotData.PlotRoleActions? plotRoleAciton;
}

/// <summary>Puts up a staged scene over the stage; without a name, takes it away.</summary>
public sealed class DialogCreatePlotGmaeObject : DialogAction
{
    [AssetName] public string assetName = "";
}

/// <summary>
/// Starts the staged scene, or continues it after a stop. The script goes on at the next stop, or at the scene's end.
/// </summary>
public sealed class DialogPlotTheater : DialogAction;

/// <summary>A pilot calls, and her messages come one after the other.</summary>
public sealed class DialogVideoCall : DialogAction
{
    public int roleID;

    /// <summary>What the phone says of the caller, where that is not her name.</summary>
    public string roleName = "";

    /// <summary>As in <see cref="DialogCreateDialogRole.skins"/>.</summary>
    public int skin = DialogCreateDialogRole.OwnSkin;

    public List<string> msg = [];

    /// <summary>The caller's <see cref="Mood"/> with each message.</summary>
    public List<int> face = [];

    /// <summary>Seconds of silence after each message.</summary>
    public List<float> waitTimeList = [];

    /// <summary>What is heard on the line, by the message with which it begins, and for how many messages it goes on.</summary>
    public Dictionary<int, int> voice = [], voiceLiveCountDic = [];
}

/// <summary>After the last chapter's card: the fleet at the shore, and who made the game.</summary>
public sealed class DialogEndingAction : DialogAction;
