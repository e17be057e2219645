namespace Tideward.Features.Garage;

// The windows that open over the hall.
public sealed partial class GarageUI
{
    private const string WidgetGroupWindowAssetName = "Garage_WidgetGroupWindow", PilotWindowAssetName = "Garage_PilotWindow";
    private const string RightinfoAssetName = "Garage_Rightinfo", AutoConfigTeamAssetName = "Garage_AutoConfigTeam";

    /// <summary>A new player's road, by the team and the bay that she fills.</summary>
    private static readonly Dictionary<(int Team, int Bay), FunnelStep> AddingSteps = new()
    {
        [(1, 3)] = new("61_Tutorial_Select_AddTeam_4th", Guide: 12, Step: 2),
        [(2, 0)] = new("94_Tutorial_Select_2ndteam_1", From: 90, To: 100),
        [(2, 1)] = new("95_Tutorial_Select_2ndteam_2", From: 90, To: 100),
        [(2, 2)] = new("96_Tutorial_Select_2ndteam_3", From: 90, To: 100),
        [(2, 3)] = new("97_Tutorial_Select_2ndteam_4", From: 90, To: 100),
    };

    private static readonly FunnelStep ManageStep = new("46_Tutorial_Enter_Manage_Character", From: 45, To: 45);

    private readonly List<GarageWindow> windowList = [];

    [Part] private Node windows = null!;

    private GarageRoleInfo? rightinfo;

    /// <summary>All figures of the chosen pilot, beside the bar with her pieces. The first call makes it, hidden.</summary>
    public GarageRoleInfo garageRoleInfo
    {
        get
        {
            if (rightinfo is null)
            {
                rightinfo = Game.Load<Template>(RightinfoAssetName)!.Spawn<GarageRoleInfo>(windows);
                rightinfo.Node.Active = false;
                rightinfo.btn_pilot.OnClick = _ => ShowPilotWindow();
                rightinfo.btn_completion.OnSwitch = _ => StepBack();
            }

            return rightinfo;
        }
    }

    private GarageWindow? OpenWindow => windowList.Where(window => window.IsOpen).MaxBy(window => window.Node.SiblingIndex);

    /// <summary>The only one of its class, in front of the others. The first call makes it, and leaves it closed.</summary>
    /// <param name="assetName">The name of its template.</param>
    public T Window<T>(string assetName)
        where T : GarageWindow
    {
        if (FindWindow<T>() is not { } window)
        {
            window = Game.Load<Template>(assetName)!.Spawn<T>(windows);
            window.garage = this;
            window.Node.Active = false;
            windowList.Add(window);
        }

        window.Node.MoveToFront();
        return window;
    }

    public T? FindWindow<T>()
        where T : GarageWindow => windowList.OfType<T>().FirstOrDefault();

    /// <summary>The class of the window that the back key would close.</summary>
    public Type? GetCurrentPanelType() => OpenWindow?.GetType();

    /// <summary>Chooses a place of the team. An open list, though it was for a free bay, then changes the pilot there.</summary>
    public void LookAt(int place)
    {
        if (place != cameraIndex)
        {
            if (!CheckChangeEquip())
                return;
            StartCameraMove(place);
        }

        if (FindWindow<GarageWidgetGroupWin>() is { IsOpen: true } list && list.roleid != GetRoleId())
            list.ShowWindow(GetRoleId());
    }

    /// <summary>Offers all pilots for the place of one.</summary>
    public void ShowWidgetGroupWindow(int place)
    {
        LookAt(place);
        Window<GarageWidgetGroupWin>(WidgetGroupWindowAssetName).ShowWindow(GetRoleId());
    }

    /// <summary>Offers all pilots for the next free bay.</summary>
    public void AddCharacter()
    {
        AddingSteps.GetValueOrDefault((currentActiveTeam, GetBattleGirls()[currentActiveTeam].Count))?.Report();
        Window<GarageWidgetGroupWin>(WidgetGroupWindowAssetName).ShowWindow(0);
    }

    /// <summary>Offers all pilots for the mecha that is looked at.</summary>
    public void ShowPilotWindow()
    {
        if (GetRoleId() == 0 || FindWindow<GaragePilotWin>() is { IsOpen: true } || !CheckChangeEquip())
            return;
        ManageStep.Report();
        Window<GaragePilotWin>(PilotWindowAssetName).ShowWindow(GetRoleId());
    }

    /// <summary>Hides the windows that are open, for one that needs their room and shows them again when it closes.</summary>
    internal List<GarageWindow> CoverWindows()
    {
        var open = windowList.FindAll(window => window.IsOpen);
        open.ForEach(window => window.Node.Active = false);
        return open;
    }
}
