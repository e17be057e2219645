namespace Tideward.Battles.Hud;

/// <summary>The screen of a running battle. It is no page: the battle makes it, and it lives exactly as long.</summary>
public sealed partial class BattleUI : BaseUI
{
    /// <summary>No skill fires in the first moment after the controls come back.</summary>
    private const float SkillGraceSeconds = 1;

    private const float ContainerScale = 0.1f;

    public Camera uiCamera = null!;

    [Part] public FireButton fireButton = null!;
    [Part] public JoyFollowCtrl joyStickCtrl = null!;
    [Part] public Button btn_back = null!;
    [Part] public BattleRoleChangeButtonMange changeButtonManage = null!;
    [Part] public BattleMonsterHPUI monsterHP = null!;
    [Part] public SkillAbortBar breakBar = null!;
    [Part] public BattleCloseupManage closeupManage = null!;

    /// <summary>Darkens the edges of the screen while time stands still for a choice.</summary>
    [Part] public Group edge = null!;

    /// <summary>Lies over the battle, for skills that have a movie.</summary>
    [Part] public MoviePlayer video = null!;

    public bool isBattleStart;
    public bool isBattleEnd;
    public bool showCutin = true;

    [Part(".")] private BattleEnding ending = null!;
    [Part(".")] private BossEntrance bossEntrance = null!;
    [Part] private Group rectLayout = null!;
    [Part] private StateMachine mainPanel = null!;
    [Part] private Button btn_giveup = null!;
    [Part] private Label lbl_gameTime = null!;
    [Part] private Label lbl_enemyCount = null!;
    [Part] private Node waves = null!, healthWarmEffect = null!;

    private readonly HandsWatch hands = new();
    private Battle battleManager = null!;
    private int mainPanelVisibleCount = 1;
    private Moment? mainPanelShown;
    private int shownSeconds = -1;

    /// <summary>Stops the battle while the player is away, whenever the pause page can't. An exam has none.</summary>
    private BattlePause? absence;

    /// <summary>Holds the bars and markers that stand in the scene.</summary>
    public Node SpaceUIContainer { get; private set; } = null!;

    public Node TextUIContainer { get; private set; } = null!;

    public KeyControl keyControl { get; private set; } = null!;

    /// <summary>The pilot whose weapon is being aimed with the fire pad.</summary>
    public PlayerUnit? WeaponDragRole { get; set; }

    /// <summary>The HUD takes input.</summary>
    public bool isUIControle
    {
        get;
        set => field = rectLayout.Hittable = value;
    }

    /// <summary>The screen within the margins that the player has set, in pixels.</summary>
    public Rect Room => rectLayout.Node.Get<Box>()!.ScreenRect;

    public bool bossWarning => bossEntrance.IsWarning;

    public static bool IsUIControle() => Battle.instance?.battleUI is { isUIControle: true };

    public static void CreateTimeStop(float time, Action? action) =>
        EffTimeStopUI.Init(time, action, Battle.instance.battleUI.Node);

    public static void AskToLeave(Action leave, string? key = null)
    {
        var sortie = Battle.instance.sortie;
        if (sortie.IsReported)
            UGUITools.ShowGeneralAlter(sortie.LeaveQuestion, cancel: "", okEvent: _ => leave(), key: key, isBlur: key is null);
        else
            leave();
    }

    public bool GetMainPanelVisible() => mainPanelVisibleCount > 0;

    public bool CanCastSkill() => GetMainPanelVisible() && mainPanelShown is not { RealSecondsAgo: <= SkillGraceSeconds };

    public void ResetShowMainPanelTime() => mainPanelShown = null;

    /// <summary>A plain switch: the last call decides.</summary>
    public void SetInputEnabled(bool v)
    {
        joyStickCtrl.Enabled = fireButton.Enabled = isUIControle = v;

        // Nobody has clicked through the opening.
        handedBack = v && isBattleStart ? (Moment.Now, Input.Pointer) : null;
    }

    /// <summary>Counts: each hide needs its show. With <paramref name="reset"/> the panel does not fade.</summary>
    public void SetMainPanelVisible(bool v, bool reset = false)
    {
        mainPanelVisibleCount += v ? 1 : -1;
        var visible = GetMainPanelVisible();
        if (visible)
            mainPanelShown = Moment.Now;

        // Nobody can be chosen on a hidden panel, and time would stand still for good.
        else if (isChangeState)
            SetChangeState(false);
        mainPanel.SetBool("Visible", visible);
        if (reset)
            mainPanel.Play(visible ? "Show" : "Hide", normalizedTime: 1);
    }

    public void UIButtonDownEvent(BattleButtonType buttonType) => Send(BattleUIEvent.PRESS_BUTTON, buttonType);

    public void UIButtonUpEvent(BattleButtonType buttonType) => Send(BattleUIEvent.RELEASE_BUTTON, buttonType);

    /// <summary>A single wave needs no counting, nor do those that come all at once, and a duel has none.</summary>
    public void RefreshEnemyCount()
    {
        var level = battleManager.levelController;
        waves.Active = level is { maxOutterMonsterGroupNum: > 1, ComesAllAtOnce: false };
        lbl_enemyCount.Text = $"{level.outterMonsterGroupNum}/{level.maxOutterMonsterGroupNum}";
    }

    public void CreateBossHP(MonsterUnit monster)
    {
        SetBossHP(monster);
        bossEntrance.Announce(monster);
    }

    public void SetBossHP(MonsterUnit monster) => monsterHP.SetTargeHP(monster);

    public void ShowSkillAbortBar() => monsterHP.MakeRoomBelow(true);

    public void HideSkillAbortBar() => monsterHP.MakeRoomBelow(false);

    public void ShowCutIn(PlayerUnit playUnit, Skill skill, Action? startAction, Action? endAction = null)
    {
        playUnit.Say(Whim.Range(0, 2) == 0 ? VoiceInner._skill1 : VoiceInner._skill2);
        if (!showCutin)
        {
            startAction?.Invoke();
            endAction?.Invoke();
        }
        else if (Battle.battleDarkModeAnim.IsAlive())
        {
            Start();
        }
        else
        {
            BattleDarkModeAnim.Create(Start);
        }

        void Start()
        {
            closeupManage.ShowCloseup(playUnit, skill, endAction);
            startAction?.Invoke();
        }
    }

    public void CloseCutIn(bool force) => closeupManage.Close(force);

    /// <summary>An exam knows no pause, and is handed in instead.</summary>
    public void PauseClick()
    {
        if (!CanBeInterrupted)
            return;
        if (btn_back.Interactable)
            OLUIPage.ShowPage<BattleGameStopPage>();
        else if (!OLUIPage.IsUIPageActive(typeof(GeneralAlertPage)))
            btn_giveup.Press();
    }

    public void Win() => ending.Win();

    public void Failure(bool isFallBack = false) => ending.Failure(isFallBack);

    public void GiveUp(bool isFallBack)
    {
        battleManager.levelController.StopLevel();
        battleManager.levelController.CallFailFunc(quit: true, isFallBack);
    }

    internal void Send(EventName<BattleUIEvent> type, BattleButtonType buttonType = BattleButtonType.NONE, int girlId = 0)
    {
        var message = BattleInstancePool.Spawn<BattleUIEvent>().Init(type, buttonType);
        message.Int = girlId;
        eventDispatcher.DispatchEvent(type, message);
        BattleInstancePool.Despawn(message);
    }

    /// <summary>Esc first calls off what is being chosen or aimed.</summary>
    private void StepBack()
    {
        if (!CallOffChoice())
            PauseClick();
    }

    private bool CanBeInterrupted => !DialogPage.dialogEnable && isUIControle && !isBattleEnd;

    protected override void OnCreate()
    {
        Game.instance.BackLeftOver += StepBack;
        App.WentToBackground += PauseUnlessPaused;
        battleManager = Battle.instance;
        SpaceUIContainer = CreateContainer(nameof(SpaceUIContainer));
        TextUIContainer = CreateContainer(nameof(TextUIContainer));
        keyControl = Node.GetOrAdd<KeyControl>();
        isUIControle = false;
        Button.globalEnable = true;

        var isDamageRace = battleManager.sortie.IsDamageRace;
        btn_back.OnClick = _ => PauseClick();
        btn_back.Interactable = !isDamageRace;
        btn_giveup.Node.Active = isDamageRace;
        btn_giveup.OnClick = _ => AskToLeave(() => GiveUp(isFallBack: false), key: BattleEnding.AbilityTestAlert);
        BindControls();
    }

    protected override void OnStart() => SetAutoFigth(Battle.IsAutoFight, reset: true);

    protected override void OnStep()
    {
        hands.Step(areNeeded: CanBeInterrupted && !bossWarning && !Battle.IsAutoFight);
        if (!App.IsPlayerHere || hands.AreGone)
            PauseUnlessPaused();
        else if (absence is not null)
            GoOn();
        ShowTime();
        ShowReload();
        healthWarmEffect.Active = currentGirl is { warningFlag: true } && !isBattleEnd
            && battleManager.levelController is not { levelStatus: LevelStatus.Won };
        CheckAutoSkill();
    }

    protected override void OnDestroy()
    {
        Game.current?.BackLeftOver -= StepBack;
        App.WentToBackground -= PauseUnlessPaused;
        SpaceUIContainer.Destroy();
        TextUIContainer.Destroy();
    }

    /// <summary>The player cannot control a battle that is minimised or behind another window, or that she has turned from.</summary>
    private void PauseUnlessPaused()
    {
        if (Battle.PauseHolders.Count > 0)
            return;
        if (btn_back.Interactable && CanBeInterrupted)
            PauseClick();
        else if (battleManager.levelController is { levelStatus: LevelStatus.Running })
            absence = new BattlePause();
    }

    private void GoOn()
    {
        absence!.End();
        absence = null;
    }

    private static Node CreateContainer(string name) => new(name) { LocalScale = new Vector3(ContainerScale) };

    /// <summary>Hours show from the first on.</summary>
    public static string ClockPatternOf(int seconds) => seconds < 3600 ? @"mm\:ss" : @"hh\:mm\:ss";

    private void ShowTime()
    {
        var seconds = (int)battleManager.levelController.DisplayGameTime;
        if (seconds != shownSeconds)
            lbl_gameTime.SetNumber(TimeSpan.FromSeconds(seconds), ClockPatternOf(seconds));
        shownSeconds = seconds;
    }
}
