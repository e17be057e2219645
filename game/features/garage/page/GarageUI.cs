namespace Tideward.Features.Garage;

/// <summary>The hangar's view: the hall with one team, who stands in it, and the buttons that change it.</summary>
public sealed partial class GarageUI : BaseUI
{
    /// <summary>The width of the menu bar, which the right side leaves free.</summary>
    private const float MenuBarWidth = 72;

    [Part] public Button btn_back = null!, btn_teamConfig = null!, btn_equipfold = null!;
    [Part] public Button btn_remould = null!, btn_autoConfig = null!;
    [Part] private Box uiRectLayout = null!;

    /// <summary>She has come from a map, and goes back to it.</summary>
    public bool isMapMode { get; private set; }

    /// <summary>The team that she lends to her friends.</summary>
    public bool isFriendMode { get; private set; }

    public void Open(GaragePage.InitData asked)
    {
        isMapMode = asked.state is GaragePage.Purpose.StageMap or GaragePage.Purpose.StoryMap or GaragePage.Purpose.Readiness;
        isFriendMode = asked.state == GaragePage.Purpose.SupportTeam;
        closeToMap = asked.state == GaragePage.Purpose.StoryMap;
        IsTempBattleGroup = asked.state is GaragePage.Purpose.StoryMap or GaragePage.Purpose.Readiness
            or GaragePage.Purpose.QuickFormation;
        if (IsTempBattleGroup)
            SetTempBattleGroup(asked.girlIndices, asked.teamCount);

        var hasMenuBar = !isMapMode && !isFriendMode;
        MenuBar.SetEnabled(hasMenuBar);
        uiRectLayout.Inset = new Vector4(0, 0, hasMenuBar ? MenuBarWidth : 0, 0);
        btn_teamConfig.Node.Active = isMapMode;
        btn_remould.Node.Active = !isMapMode;
        cameraIndex = 0;
        ActiveTeam(isFriendMode ? DataCenter.FriendTeam : 1);
    }

    /// <summary>From a page that was opened here: whatever it has changed is shown.</summary>
    public void ComeBack() => ActiveTeam(currentActiveTeam);

    /// <summary>The page is gone.</summary>
    public void Leave() => windowList.ForEach(window => window.Node.Active = false);

    public void StepBack()
    {
        if (OpenWindow is { } window)
            window.StepBack();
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

    protected override void OnCreate()
    {
        btn_back.OnClick = _ => GoBack();
        btn_equipfold.OnClick = SwitchEquipBar;
        btn_remould.OnClick = _ => ShowHeresyWindow(null);
    }

    private void GoBack()
    {
        if (HasEmptyWidget())
            return;
        if (closeToMap)
            throw new NotImplementedException("the way back to a stage map");
        if (OLUIPage.CheckHasLastPageNodes("CharacterPage", includeOwn: false))
            OLUIPage.ShowPage<MainPage>();
        else
            OLUIPage.ClosePage(page);
    }
}
