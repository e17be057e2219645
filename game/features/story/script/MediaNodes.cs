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

/// <summary>Creates the timeline scene of a plot dialog.</summary>
public sealed class DialogCreatePlotGmaeObject : DialogAction
{
    public string id = "";
    public string assetName = "";
}

/// <summary>Starts the timeline, or lets it go on from a stop.</summary>
public sealed class DialogPlotTheater : DialogAction
{
    public string gameObjectID = "";
}

/// <summary>A pilot calls, and her messages come one after the other.</summary>
public sealed class DialogVideoCall : DialogAction
{
    public int roleID;
    public string roleName = "";
    public List<string> msg = [];
}
