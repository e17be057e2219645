using static Tideward.Data.DataTools;

namespace Tideward.Map;

/// <summary>
/// Everything that lies over a map: its title, its aims, the clock, the squads, and what the player has just touched.
/// </summary>
public sealed class MapInfoPageUI : BaseUI
{
    private const int CountText = 10011024;

    /// <summary>The strip with the pilots begins after the buttons of the squads, of which at least two would fit.</summary>
    private const float TeamWidth = 125;
    private const int LeastTeams = 2;

    private readonly List<NavTeamButton> teams = [];
    private NavController map = null!;
    private Action? fight;

    /// <summary>Whether the banner with the map's trick is out. It makes room for the aims, which say the same.</summary>
    private bool isHinting;

    [Part] public Button BackButton = null!, LeaveButton = null!, QuitButton = null!, WithdrawButton = null!;
    [Part] public Button StartButton = null!, PlanButton = null!, AutoButton = null!;
    [Part] public CrewPanel Crew = null!;
    [Part] public MeetingStrip Meeting = null!;
    [Part] private FoePanel Foe = null!;
    [Part("Place")] private PlacePanel Site = null!;
    [Part] private SkillPanel Offer = null!;
    [Part] private NavSkillUI Skills = null!, Pack = null!;
    [Part] private AimsPanel Aims = null!;
    [Part] private MapClock Clockwork = null!;
    [Part] private Group Controls = null!;
    [Part] private ChartFrame Frame = null!;
    [Part] private TouchedFocus Focus = null!;
    [Part("TitleBar/Words/Title")] private Label nameText = null!;
    [Part] private Label teamCount = null!;
    [Part] private Node Ready = null!, Steering = null!, TeamRow = null!, edgeWarning = null!;
    [Part("Controls/teamTemplate")] private NavTeamButton teamTemplate = null!;
    [Part] private PilotStrip DownInfo = null!;
    [Part] private Button StopButton = null!, StopAllButton = null!, zoomInButton = null!, zoomOutButton = null!;
    [Part] private Button exchangeViewBoundButton = null!;
    [Part("exchangeViewBoundButton")] private OtherArea otherArea = null!;
    [Part] private Button AimsButton = null!, FightButton = null!, Hint = null!;
    [Part("Hint")] private MapClue clue = null!;

    /// <summary>Whether the player is being shown something, so that a lesson has to wait.</summary>
    public bool IsReadingAims => Aims.IsOpen || map.IsOpening;

    /// <summary>The landing place for which a team is being chosen, and whether the aims lie beside it.</summary>
    public override object? Place
    {
        get => Crew.Node.Active ? (Crew.Landing, Aims.IsOpen) : null;
        set
        {
            var (landing, showsAims) = ((int, bool))value!;
            Explain(map.navPlayers.Find(squad => squad.uniqueIndex == landing));
            if (showsAims)
                Aims.Toggle();
        }
    }

    public Button WayBack => fight is null ? BackButton : LeaveButton;

    public Node FasterButton => Clockwork.fastForwardButton.Node;

    public void Open(NavController shown, StageData stage)
    {
        map = shown;
        nameText.Text = $"{stage.Title} {stage.Name}";
        var strip = DownInfo.Node.Get<Box>()!;
        strip.At = strip.At with { X = TeamWidth * Math.Max(LeastTeams, stage.NeedNumTeam) };
        Frame.AreaID = stage.AreaID;
        Aims.Show(stage, map);
        Clockwork.Attach(map);
        Skills.Attach(map, _ => { });
        Pack.Attach(map, slot =>
        {
            CloseFlow();
            Offer.Show(map, slot, Pack.Refresh);
        });
        map.SquadsChanged += RefreshSquads;
        AimsButton.OnSwitch = _ => Aims.Toggle();
        StopButton.OnClick = _ => map.SelectedNavPlayer?.Stop();
        StopAllButton.OnClick = _ => map.StopAll();
        zoomInButton.OnClick = _ => map.navCameraController.ZoomIn();
        zoomOutButton.OnClick = _ => map.navCameraController.ZoomOut();
        FightButton.OnClick = _ => fight?.Invoke();
        exchangeViewBoundButton.Node.Active = map.navCameraController.Area.HasSecond;
        otherArea.Attach(map.navCameraController);
        exchangeViewBoundButton.OnSwitch = _ => map.navCameraController.ExchangeTotalArea();
        map.navCameraController.AreaChanged += RefreshSquads;
        CloseFlow();
        OfferFight(null);
    }

    public void ShowPhase(bool running)
    {
        CloseFlow();
        Aims.Fold();
        Ready.Active = !running;
        PlanButton.Node.Active = AutoButton.Node.Active = true;
        isHinting = false;
        Steering.Active = Clockwork.Node.Active = QuitButton.Node.Active = running;
        Skills.Refresh();
        Pack.Refresh();
        MakeRoom(false);
        RefreshSquads();
    }

    /// <summary>While the player draws routes before the start, only the start button is left.</summary>
    public void ShowPlanning()
    {
        CloseFlow();
        PlanButton.Node.Active = AutoButton.Node.Active = false;
        RefreshSquads();
    }

    /// <summary>A pilot explains the trick of this map. The aims open too, unless the player has switched that off.</summary>
    public void Introduce()
    {
        ShowClue();
        Aims.Introduce();
    }

    /// <summary>It makes room for the start; from then on it stands among the aims.</summary>
    public void ShowClue()
    {
        clue.Show(map.prefabChecker);
        isHinting = Hint.Node.Active;
        Hint.OnClick = _ => isHinting = false;
    }

    /// <summary>A battle is coming: only the map is left to see.</summary>
    public void MakeRoom(bool room)
    {
        CloseFlow();
        isHinting &= !room;
        Controls.FadeTo(room ? 0 : 1, 0.3f).InRealTime();
        Controls.Hittable = !room;
    }

    /// <summary>While the player looks at the map before a battle, one button leads back to it, and two out of the map.</summary>
    public void OfferFight(Action? back)
    {
        fight = back;
        FightButton.Node.Active = LeaveButton.Node.Active = WithdrawButton.Node.Active = back is not null;
    }

    public void RefreshSquads()
    {
        if (!map.IsAlive())
            return;
        var squads = map.navPlayers;
        while (teams.Count < squads.Count)
        {
            teams.Add(UGUITools.CloneUIGameObject(teamTemplate, TeamRow));
            teams[^1].Node.Name = $"Team{teams.Count}";
        }

        foreach (var (index, button) in teams.Index())
            button.Show(squads.ElementAtOrDefault(index), map);
        teamCount.Text = $"{squads.Count(squad => squad.IsManned)}<size=22>/{map.stageData.NeedNumTeam}</size> "
            + $"<size=15>{GetLanguageString(CountText)}</size>";
        DownInfo.Show(MapInfoPage.isBattle ? map.SelectedNavPlayer : null);
    }

    /// <summary>
    /// Describes what the player has touched on the map. Bare ground closes what is open, or leads back to the battle that she was
    /// called to; false when neither is there.
    /// </summary>
    public bool Explain(Component? thing)
    {
        var wasOpen = CloseFlow() | (thing is null && FoldAims());
        switch (thing)
        {
            case NavPlayer squad when map.workingPeriod == MapPeriod.Deployment && !map.specialMode:
                Crew.Show(squad);
                break;
            case NavEnemy { BattleId: > 0 } enemy:
                Foe.Show(enemy, map.stageData);
                break;
            case NavAI piece:
                Site.Show(piece);
                break;
            case NavTrigger post:
                Site.Show(post);
                break;
            default:
                fight?.Invoke();
                return wasOpen || fight is not null;
        }

        foreach (var panel in (Node[])[Crew.Node, Foe.Node, Site.Node])
            panel.Require<DeployPositionFollower>("Tail").SetTarget(thing.Node);
        Focus.Turn(thing.Node, thing is NavAgent { IsFoe: true });
        return true;
    }

    /// <summary>False when they were folded already.</summary>
    public bool FoldAims()
    {
        var wasOpen = Aims.IsOpen;
        Aims.Fold();
        return wasOpen;
    }

    /// <summary>False when nothing was open.</summary>
    public bool CloseFlow()
    {
        var wasOpen = Crew.Node.Active || Foe.Node.Active || Site.Node.Active || Offer.Node.Active || map.AimedSkill is not null;
        Crew.Node.Active = Foe.Node.Active = Site.Node.Active = Offer.Node.Active = false;
        map.CancelSkill();
        return wasOpen;
    }

    /// <summary>
    /// What Enter does: puts the chosen team ashore, or closes the panel that she has read, or else stops the map. An Enter that was
    /// still meant for the battle does not.
    /// </summary>
    public void PressOn()
    {
        if (map.AimedSkill is not null)
            return;
        if (Meeting.Node.Active)
            Meeting.StepOn();
        else if (Crew.Node.Active && Crew.Lands)
            Crew.Confirm();
        else if (CloseFlow() | FoldAims())
            return;
        else if (FightButton.Node.Active)
            FightButton.Press();
        else if (Ready.Active)
            StartButton.Press();
        else if (!map.IsResting)
            map.PauseButton();
    }

    protected override void OnStep()
    {
        base.OnStep();
        if (!map.IsAlive())
            return;
        edgeWarning.Active = map.Warnings.Count > 0;
        zoomInButton.Interactable = !map.navCameraController.IsMinZoom;
        zoomOutButton.Interactable = !map.navCameraController.IsMaxZoom;
        Hint.Node.Active = isHinting && !Aims.IsOpen && GuideManager.instance?.isGuiding != true;

        // A panel has nothing more to tell once its thing is out of the picture.
        if (Focus.HasLostSight)
            CloseFlow();
        Focus.Node.Active = Crew.Node.Active || Foe.Node.Active || Site.Node.Active;
        map.IsRead = Focus.Node.Active || OLUIRoot.Instance?.GetAllPopupObjCount() > 0;
    }
}
