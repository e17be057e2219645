namespace Tideward.Features.Result;

/// <summary>Shows the verdict, the stars, experience and each pilot's share; then the rewards; then leads out.</summary>
public sealed class BattleEndUI : BaseUI
{
    private const int WinMusic = 910100000, FailureMusic = 910110000;
    private const int UntilMidnightText = 10019175;
    private const int WinSound = 100200000, FailureSound = 100201000;

    /// <summary>How far the opening has come when the bars begin to fill.</summary>
    private const float BarsMoment = 0.8f;

    /// <summary>In step with the stars of the clip "battleend_sanxing".</summary>
    private const float FirstStarSeconds = 0.55f, NextStarSeconds = 0.25f;

    public StarRow[] StarItems = [];

    /// <summary>The same stars, large and alone, before the page tells what they brought.</summary>
    public StarRow[] Feats = [];

    [Part] private RawImage bg = null!;
    [Part] private StateMachine mainPanel = null!;
    [Part("mainPanel")] private Group controls = null!;
    [Part]
    private Node win = null!, failure = null!, handedIn = null!, sunset = null!, redLamp = null!, page1 = null!,
        obj_Star = null!, team = null!, pilots = null!;
    [Part] private Node tapHint = null!, aftermath = null!, teamUp = null!;
    [Part] private LossAdvice advice = null!;
    [Part] private PilotPicture role = null!;
    [Part] private Label stageName = null!, getTeamExp = null!;
    [Part] private Node cause = null!;
    [Part("cause/words")] private Label causeWords = null!;
    [Part("aftermath/words")] private Label aftermathWords = null!;
    [Part("btn_next/Text")] private Label next = null!;
    [Part] private ExperienceBar teamExp = null!;
    [Part] private Button btn_details = null!, btn_next = null!, btn_retry = null!;
    [Part] private RewardReveal page2 = null!;
    [Part] private AbilityTestPanel ATdamagePanel = null!;
    [Part] public AssistancePanel SOSPanel = null!;
    [Part] private CountDown autoNext = null!;

    private BattleWinRoleInfo[] roleInfoList = [];
    private Outcome outcome = null!;
    private Sprite[] others = [];
    private RenderTexture? still;
    private BaseAtom? baseAtom;
    private bool showsDetails, isAtStarMoment, isShowExpAnim, isTold;

    /// <summary>A press does what it says. Before that it is taken for one that still belongs to the fight.</summary>
    public bool TakesPresses => controls.Hittable && !Lull.IsOver(Node);

    public void Open(Outcome shown)
    {
        if (still is not null)
            return;
        outcome = shown;
        Run(StartEnum());
    }

    /// <summary>What a key does: the next thing that a tap could.</summary>
    public void Proceed()
    {
        if (isAtStarMoment)
            isAtStarMoment = false;
        else if (SOSPanel.Node.Active)
            SOSPanel.StepOn();
        else if (TakesPresses && btn_next.IsUsable)
            btn_next.Press();
    }

    /// <summary>Out of the statistics first, if they are open.</summary>
    public void StepBack()
    {
        if (showsDetails && btn_details.Node.ActiveInTree)
            btn_details.Press();
        else
            Proceed();
    }

    protected override void OnStep()
    {
        base.OnStep();
        var again = Input.WentDown(Key.R) || GamepadControl.GetL2down();
        if (again && TakesPresses && btn_retry.IsUsable && OLUIRoot.IsEventSventSystemEnabled() && OLUIPage.GetLastPage() == page)
            btn_retry.Press();
    }

    protected override void OnDestroy() => still?.GiveBack();

    private IEnumerator<Wait> StartEnum()
    {
        still = CameraBlurGrab.BorrowTexture(blurred: true);
        yield return Wait.For(CameraBlurGrab.GrabBlurCameraTexture(OLUIRoot.Create().uiCamera, still));
        bg.Texture = still;
        bg.Node.Active = true;
        yield return Wait.For(Game.instance.Run(Battle.EndBattle()));

        // The story's last scenes wait for no list of goods.
        if (outcome.IsWon && LastPage.IsDueAfter(outcome.Sortie.Stage))
            yield return Wait.For(TellStory());
        mainPanel.Node.Active = true;
        ShowEnd();
        Run(PlayStartAnim());
        baseAtom = Game.Play(outcome.IsWon ? WinMusic : FailureMusic);
        Game.Play(outcome.IsWon ? WinSound : FailureSound);
        yield return Wait.Seconds(1);
        outcome.Sortie.PreLoad();
    }

    private void ShowEnd()
    {
        var sortie = outcome.Sortie;
        autoNext.Node.Active = sortie.IsDamageRace;
        if (sortie.IsDamageRace)
            ATdamagePanel.Show(outcome);
        win.Active = outcome.IsWon;
        handedIn.Active = sortie.IsDamageRace && !outcome.IsWon;
        failure.Active = redLamp.Active = !outcome.IsWon && !sortie.IsDamageRace;
        advice.Node.Active = WayUp.IsBeaten = failure.Active && sortie.IsReported;
        sunset.Active = !failure.Active;
        cause.Active = outcome.Cause.Length > 0;
        causeWords.Text = outcome.Cause;
        if (advice.Node.Active)
        {
            advice.Show(new(
                sortie.Stage, outcome.Team.Where(member => member.storyGirlIndex == 0).Select(member => member.girlID))
            {
                PowerAsked = sortie.Stage.GetPowerOfMeeting(sortie.BattleId, sortie.MonsterStrength),
                Power = outcome.Team.Sum(ReadyTeam.PowerOf),
                Again = sortie.IsRepeatable ? FightAgain : null,
                LeaveFor = sortie.MayPrepare ? door => Leave(() => Doors.Open(door)) : null,
                SendTeam = sortie is { MayPrepare: true, Squads: { Team: > 0, Groups: null } } ? SendTeam : null,
                Relieved = DataCenter.GetBattleGroupByIndex(sortie.Squads.Team),
                LostBy = outcome.LostBy,
                HasMissedBreak = outcome.HasMissedBreak,
                Loser = outcome.Loser,
                Fighters = outcome.Team.Select(member => member.girlID),
            });
        }

        stageName.Text = sortie.Stage.Name;
        aftermath.Active = outcome.IsWon && sortie.Stage.DoneDisc.Length > 0;
        aftermathWords.Text = sortie.Stage.DoneDisc;

        // A season may have ended during the fight, and its marks with it.
        obj_Star.Active = outcome.IsWon && sortie is { DecidesStage: true, Stage.HasStars: true }
            && StarJudge.StoredMark(sortie.Stage.ID) != 0;
        for (var i = 0; obj_Star.Active && i < StarItems.Length; i++)
        {
            StarItems[i].Show(outcome, i);
            Feats[i].Show(outcome, i);
        }

        team.Active = outcome.Before is not null;
        if (outcome.Before is not null)
            ShowTeamExperience(outcome.Before);
        ShowPilots();

        btn_retry.Node.Active = failure.Active && sortie.IsRepeatable;
        btn_retry.OnClick = _ => FightAgain();
        btn_retry.IsAnswer = true;
        btn_details.OnSwitch = _ => ShowDamage();
        btn_next.OnClick = DataCenter.Data.protoView.Count > 0 ? _ => Run(ShowDropList()) : _ => AfterRewards();
        ResultReports.Shown();
    }

    private IEnumerator<Wait> PlayStartAnim()
    {
        controls.Hittable = false;

        // The story may have been told meanwhile.
        Lull.Begin(Node);
        if (obj_Star.Active)
            yield return Wait.For(ShowStars());
        else
            mainPanel.Play(isShowExpAnim ? "battleend" : "battleend_exp_null2");
        yield return Wait.Frame;
        yield return Wait.Until(() => mainPanel.Current().NormalizedTime >= 1);
        controls.Hittable = true;
    }

    private IEnumerator<Wait> ShowStars()
    {
        var hasCome = false;
        mainPanel.Node.Get<UIAnimatorEvent>()!.action = _ => hasCome = true;
        mainPanel.Play(isShowExpAnim ? "battleend_sanxing" : "battleend_exp_null");
        for (int row = 0, stars = 0; row < StarItems.Length; row++)
        {
            if (StarItems[row].IsMet)
                Game.Play("UI", $"UI_Star_{++stars}", startDelay: FirstStarSeconds + row * NextStarSeconds);
        }

        yield return Wait.Until(() => hasCome);
        mainPanel.Speed = 0;
        yield return Wait.Until(() => !Lull.IsOver(Node));
        tapHint.Active = controls.Hittable = isAtStarMoment = true;
        yield return Wait.Until(() => Input.PointerWentUp || !isAtStarMoment);
        mainPanel.Speed = 1;
        tapHint.Active = controls.Hittable = isAtStarMoment = false;
    }

    private IEnumerator<Wait> TellStory()
    {
        isTold = true;
        return BattleExit.Tell(outcome, () => { });
    }

    private IEnumerator<Wait> At(float moment, Action action)
    {
        yield return Wait.Frame;
        yield return Wait.Until(() => mainPanel.Current().NormalizedTime >= moment);
        action();
    }

    private void ShowTeamExperience(OldData old)
    {
        var user = DataCenter.Data.User;
        var curve = DatasManager.DataUtils.userLevelExpTool;
        var gained = curve.GetDeltaAccumulateExp(old.teamLevel, old.teamExp, user.Level, user.Exp);
        isShowExpAnim = gained > 0;
        teamExp.Show(curve, old.teamLevel, old.teamExp);
        var cut = teamExp.IsAtTop ? "" : DataTools.ExpTodayCut(gained);
        var tag = cut.Length > 0 ? $" <color=coral>{cut}</color>" : "";
        getTeamExp.Text = teamExp.IsAtTop ? "MAX" : $"<color=#88ACCC>EXP</color> +{gained}{tag}";
        if (cut.Length > 0 && isShowExpAnim)
            UGUITools.ShowFloatWords(DataTools.GetLanguageString(UntilMidnightText));
        teamUp.Active = gained > 0 && !teamExp.IsAtTop && DataTools.IsRaisedByActivity(UpTypes.PlayerExp);
        ResultReports.Level(old, user);
        Run(At(BarsMoment, () => Run(GainTeamExperience(user, user.Level > old.teamLevel))));
    }

    /// <summary>A player who has risen a level cannot leave before she has been told so.</summary>
    private IEnumerator<Wait> GainTeamExperience(ProtoPlayer user, bool hasRisen)
    {
        var isFull = false;
        teamExp.FillTo(user.Level, user.Exp).OnComplete(() => isFull = true);
        if (!hasRisen)
            yield break;
        using var inputLock = OLUIRoot.LockInput();
        yield return Wait.Until(() => isFull);
        OLUIPage.ShowPage<TeamLevelUPPage>();
    }

    private void ShowPilots()
    {
        var girldatas = outcome.Team;
        var shares = new PilotShares(outcome.Statistic, girldatas.Length);
        var slots = Enumerable.Range(0, girldatas.Length).Where(slot => girldatas[slot].girlID != 0).ToList();
        roleInfoList = GameTools.RefreshChild<BattleWinRoleInfo, int>(
            pilots, slots, Game.Load<Template>("ResultPilot")!,
            (panel, slot) => panel.Fill(girldatas[slot], slot, shares, outcome.Before));
        Run(At(BarsMoment, () => Array.ForEach(roleInfoList, panel => panel.GainExperience())));
        if (slots.Count == 0)
            return;

        var mvp = girldatas[shares.Mvp is { } best && slots.Contains(best) ? best : slots[0]];
        others =
        [
            .. outcome.Team.Where(pilot => pilot.girlID != 0 && pilot != mvp)
                .Select(pilot => SmallPilot.Of(pilot.girlSkinData, isGlad: true)).OfType<Sprite>(),
        ];
        Sprite.Prepare(others);
        role.Show(mvp.girlSkinData, outcome.IsWon ? Mood.Joy : Mood.Worry);
        Run(SpeakAfterFanfare());

        IEnumerator<Wait> SpeakAfterFanfare()
        {
            yield return Wait.RealSeconds(InterfaceSound.FanfareSeconds);
            mvp.Say(outcome.IsWon ? VoiceInner._Success : VoiceInner._failed);
        }
    }

    private void ShowDamage()
    {
        btn_details.Selected = showsDetails = !showsDetails;
        foreach (var panel in roleInfoList)
            panel.DamageInfo(showsDetails);
    }

    private IEnumerator<Wait> ShowDropList()
    {
        var rewards = DataTools.GetDisplayProtoViewItems();
        var gold = rewards.Find(reward => reward.Id == ItemIds.Gold)?.Num ?? 0;

        // The pilots' cards would look for themselves among them.
        DataCenter.Data.protoView = [];
        page1.Active = btn_details.Node.Active = btn_next.Interactable = false;

        // The scene after the battle tells who the pilot is, before her card does.
        if (outcome.IsWon && !isTold && rewards.Exists(DataTools.IsGirlAward))
            yield return Wait.For(TellStory());

        page2.Node.Active = true;
        if (outcome.IsWon && outcome.Sortie.WayBack is { } wayBack)
            next.Text = wayBack;
        autoNext.Restart();
        btn_next.OnClick = _ => AfterRewards();
        yield return Wait.For(page2.Reveal(rewards, DataTools.CoinTodayCut(gold), others));
        btn_next.Interactable = true;
    }

    private void AfterRewards()
    {
        btn_next.Node.Active = false;
        if (outcome.IsWon || !outcome.Sortie.MayCallForHelp)
        {
            NextStep();
            return;
        }

        page1.Active = page2.Node.Active = btn_details.Node.Active = false;
        SOSPanel.ShowSOS(outcome.Sortie.Stage, NextStep);
    }

    /// <summary>If the server refuses, the player can still go on.</summary>
    private void FightAgain()
    {
        baseAtom?.Stop();
        OfferToLeave(false);
        Game.instance.Run(Battle.StartBattle(outcome.Sortie, refused: () => OfferToLeave(true)));
    }

    private void OfferToLeave(bool on) => btn_retry.Interactable = btn_next.Interactable = on;

    private void Leave(Action goOn)
    {
        OfferToLeave(false);
        baseAtom?.Stop();
        Game.instance.Run(Exit());

        IEnumerator<Wait> Exit()
        {
            yield return Wait.For(BattleExit.BattleAfter(outcome));
            goOn();
        }
    }

    /// <summary>
    /// To the readiness page of the same stage, which from the chart is one step. On any other page that step is left to her.
    /// </summary>
    private void SendTeam(int team) => Leave(() =>
    {
        ReadinessPage.NextTeam = (outcome.Sortie.Stage.ID, team);
        OLUIPage.GetUIPage<ChapterPage>()?.Proceed(outcome.Sortie.Stage);
    });

    private void NextStep()
    {
        if (outcome.IsWon)
            ResultReports.Cleared(outcome.Sortie.Stage);
        baseAtom?.Stop();
        Game.instance.Run(BattleExit.BattleAfter(outcome, isTold));
    }
}
