using Tideward.Map;

namespace Tideward.Features.Garage;

/// <summary>The hangar's view: the hall with one team, who stands in it, and the buttons that change it.</summary>
public sealed partial class GarageUI : BaseUI
{
    private const float MenuBarWidth = 72, GlitchSeconds = 1.2f, GlitchDelay = 0.05f;
    private const string RemouldLevel = "PartsRemouldUnlock";
    private const int RemouldLockedText = 19094, ToMapText = 10021008, ToReadinessText = 10070534;

    [Part] public Button btn_back = null!, btn_teamConfig = null!, btn_equipfold = null!, btn_remould = null!;
    [Part] public Button btn_autoConfig = null!;
    [Part] public GarageRoleManage garageRoleManage = null!;
    [Part] public GarageTeamInfo garageTeamInfo = null!;
    [Part] private Node btn_equipfoldnew = null!, neighbours = null!, remouldLock = null!;
    [Part] private Button background = null!;
    [Part("btn_teamConfig/Text")] private Label wayBack = null!;
    [Part] private GarageSpeech speech = null!;
    [Part] private Box uiRectLayout = null!;

    /// <summary>The buttons and the card of the plain hall; and the team, which some windows leave there.</summary>
    [Part] private BaseUI garageUI = null!, team = null!;

    /// <summary>What the hangar was last opened for.</summary>
    private GaragePage.InitData? asked;

    /// <summary>Whether the player has come from a map, and goes back to it.</summary>
    public bool isMapMode { get; private set; }

    /// <summary>The team that the player lends to her friends.</summary>
    public bool isFriendMode { get; private set; }

    /// <summary>Whether the teams belong to another page, and only their pieces can be changed here.</summary>
    public bool IsLineUpFixed { get; private set; }

    /// <summary>How much of the right edge the menu bar covers.</summary>
    public float MenuBarSpace => HasMenuBar ? MenuBarWidth : 0;

    public bool ShowsMenuBar => HasMenuBar && !showEquip && OpenWindow is not GarageHeresyWin;

    private bool HasMenuBar => !isMapMode && !isFriendMode;

    private GarageHeresyWin? OpenHouse => FindWindow<GarageHeresyWin>() is { IsOpen: true } house ? house : null;

    /// <summary>
    /// The team, the bay, and the piece whose storeys are looked at: after a battle for their material she finds all of them again.
    /// </summary>
    public override object? Place
    {
        get => (currentActiveTeam, cameraIndex, OpenHouse?.selectWidget?.Id);
        set
        {
            var (team, place, piece) = ((int, int, string?))value!;
            if ((team, place) != (currentActiveTeam, cameraIndex) && (isFriendMode || IsOpen(team)))
            {
                currentActiveTeam = team;
                RefreshTeam(place);
            }

            if (OpenHouse is null && piece is not null && DataCenter.Data.Widgets.TryGetValue(piece, out var grown))
                ShowHeresyWindow(grown);
        }
    }

    public override void RefreshData(object? data)
    {
        asked = data as GaragePage.InitData ?? GaragePage.InitData.OwnTeams;
        CloseWindows();
        isMapMode = asked.state is GaragePage.Purpose.StageMap or GaragePage.Purpose.StoryMap or GaragePage.Purpose.Readiness;
        isFriendMode = asked.state == GaragePage.Purpose.SupportTeam;
        IsLineUpFixed = asked.state == GaragePage.Purpose.QuickFormation;
        IsTempBattleGroup = IsLineUpFixed || asked.state is GaragePage.Purpose.StoryMap or GaragePage.Purpose.Readiness;
        if (IsTempBattleGroup)
            SetTempBattleGroup(asked.girlIndices, asked.teamCount);

        MenuBar.SetEnabled(HasMenuBar);
        uiRectLayout.Inset = new Vector4(0, 0, MenuBarSpace, 0);
        rightTop.Active = !isFriendMode;
        btn_teamConfig.Node.Active = isMapMode;
        wayBack.TextId = asked.isForReadiness ? ToReadinessText : ToMapText;
        btn_remould.Node.Active = !isMapMode;
        remouldLock.Active = !CheckRemouldEnable();
        garageRoleInfo.btn_pilot.Node.Active = !IsTempBattleGroup;
        btn_autoConfig.Node.Active = !IsLineUpFixed && DataTools.CheckButtonOpen(ButtonOpenType.TeamAutoConfig);
        ShowPanels(main: true, crew: true);
        Frame(Vector2.Zero, 1);
        cameraIndex = GaragePage.NextPlace;
        ActiveTeam(isFriendMode ? DataCenter.FriendTeam : Math.Max(1, GaragePage.NextTeam));
        (GaragePage.NextTeam, GaragePage.NextPlace) = (0, 0);
        PostProcessTweens.GlitchFadeOut(GlitchSeconds, GlitchDelay, Node);
    }

    /// <summary>What was open still is, unless a battle has taken the view, or the hangar was opened for something else since.</summary>
    public override void ComeBack()
    {
        if (asked != (page!.data as GaragePage.InitData ?? GaragePage.InitData.OwnTeams))
        {
            RefreshData(page.data);
            return;
        }

        ActiveTeam(currentActiveTeam);
        windowList.FindAll(window => window.IsOpen).ForEach(window => window.ComeBack());
    }

    /// <summary>The player's level is high enough to build pieces up.</summary>
    public static bool CheckRemouldEnable() =>
        int.TryParse(DatasManager.GetSysdata(RemouldLevel)?.Value, out var level) && DataCenter.Data.User.Level >= level;

    /// <summary>Says which level it takes.</summary>
    internal static void RefuseRemould(int text) => UGUITools.Tell(text, DataTools.GetSystemId(RemouldLevel));

    /// <summary>A pilot says that she has heard.</summary>
    public void Answer(int girlId) => speech.Say(girlId, VoiceInner._JoinTheTeam);

    public void StepBack()
    {
        if (OpenWindow is { } window)
            window.StepBack();
        else if (showEquip)
            SwitchEquipBar(null);
        else
            btn_back.Press();
    }

    public void StepOn()
    {
        if (OpenWindow is { } window)
            window.StepOn();
        else
            btn_equipfold.Press();
    }

    /// <param name="main">The buttons and the card of the plain hall.</param>
    /// <param name="crew">The pilots of the team, and its power.</param>
    public void ShowPanels(bool main, bool crew)
    {
        neighbours.Active = main;
        Show(garageUI, main);
        Show(team, crew);

        static void Show(BaseUI panel, bool isShown)
        {
            if (panel.Node.Active != isShown)
                panel.SetActive(isShown, ViewMotion.Show);
        }
    }

    /// <summary>
    /// The numbers of the team and of the chosen pilot, and the mark that shows when she could wear something better.
    /// </summary>
    public void RefreshBattlePoint()
    {
        garageTeamInfo.RefreshTeamInfo(GetBattleGroup(), GetRoleId());
        btn_equipfoldnew.Active = HasBetterEquipByGirl();
        garageRoleManage.ShowNews();
        if (showEquip)
            RefreshEquipIcon();
    }

    protected override void OnCreate()
    {
        btn_back.OnClick = _ => GoBack();
        btn_equipfold.OnSwitch = SwitchEquipBar;
        btn_autoConfig.OnClick = _ => Window<GarageAutoConfigTeam>(AutoConfigTeamAssetName).Show();
        btn_remould.OnClick = _ =>
        {
            if (CheckRemouldEnable())
                ShowHeresyWindow(PieceToGrow());
            else
                RefuseRemould(RemouldLockedText);
        };
        btn_teamConfig.OnClick = _ => Run(GoToMap());
        foreach (var (index, tab) in btn_teamList.Index())
            tab.button.OnClick = _ => SwitchTeam(index + 1);
        background.OnClick = _ => TouchFloor();
        btn_previous.OnClick = _ => LookAt(cameraIndex - 1);
        btn_next.OnClick = _ => LookAt(cameraIndex + 1);
        garageRoleManage.garageui = this;
    }

    /// <summary>A tap on the floor opens the chosen mecha, or closes whatever is open.</summary>
    private void TouchFloor()
    {
        if (OpenWindow is { } window)
            window.StepBack();
        else
            SwitchEquipBar(null);
    }

    private bool HasBetterEquipByGirl() => DataCenter.Data.Girls.GetValueOrDefault(GetRoleId()) is { } pilot
        && DataTools.HasBetterEquip(pilot);

    /// <summary>The first of the mecha that is looked at; null if none of hers can grow.</summary>
    private ProtoWidget? PieceToGrow() => GetRole() is { } mecha
        ? WidgetGroupTools.GetWidgetDictionary(mecha).Values.FirstOrDefault(piece => piece.CanBeBuiltOn() && !piece.IsBuilt())
        : null;

    /// <summary>Who owns no piece at all for a main place has to look for one elsewhere.</summary>
    private void GoBack()
    {
        if (DataTools.HasMainPieces())
        {
            if (HasEmptyWidget())
                return;
            HandOver();
        }

        OLUIPage.ClosePage(page);
    }

    /// <summary>Teams that are formed for one occasion go back to the page that has asked for them.</summary>
    private void HandOver()
    {
        if (IsTempBattleGroup && !IsLineUpFixed)
            DataCenter.Data.ClientData.personalStoryDeployDictionary = GetBattleGirls()
                .Where(team => team.Key != DataCenter.FriendTeam && team.Value.Count > 0).ToDictionary();
    }

    /// <summary>The chosen pilot boards first. A tap skips the wait for her.</summary>
    private IEnumerator<Wait> GoToMap()
    {
        if (HasEmptyWidget())
            yield break;
        HandOver();
        ShowPanels(main: false, crew: false);
        RoleJump();
        yield return Wait.Until(() => IsJumpStop() || Input.PointerHeld);
        OLUIPage.ClosePage(page);
    }

    /// <summary>Only the hall is left, with all its bays.</summary>
    private void CloseWindows()
    {
        windowList.ForEach(window => window.Node.Active = false);
        rightinfo?.Node.Active = showEquip = false;
        garageRoleManage.CloseSelectRole();
        ShowNeighbours(true);
    }
}
