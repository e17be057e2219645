/*
 * Fills the screen that ends a map from the MapResult it was opened with. RefreshData sets what
 * both outcomes share, then branches: a defeat shows its clue and advice and returns early, so
 * stars, experience and spoils belong to a win. The win plays on in coroutines, where Celebrate
 * waits for LandStars, lays out the rewards one by one and opens the level page last. Leaving and
 * trying again end in Leave and GoAgain, which stop the music before they call back into the
 * result.
 */
using Tideward.Features.PersonalStory;
using Tideward.Features.Recruiting;

namespace Tideward.Map;

/// <summary>The end of a map, won or lost. Its data is the result.</summary>
public sealed class MapResultPage : OLUIPage<MapResultUI>
{
    public MapResultPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "MapResultUI";
        destoryOnDisable = true;
    }

    /// <summary>A click may have closed the news that brings it.</summary>
    protected override bool IsCalled => false;

    public override void StepBack() => ui.Proceed();

    public override void StepOn() => ui.StepOn();
}

/// <summary>Stars land one by one, the stamp falls last, and the photo shows the way that was really walked.</summary>
public sealed class MapResultUI : BaseUI
{
    private const int WinMusic = 910100000, FailureMusic = 910110000, WinSound = 100200000, FailureSound = 100201000;
    private const int CellSound = 100210000;
    private const int TooFewLeftText = 10019775, StoryGoesOnText = 10019795, StoryWaitsText = 10019796;
    private const float FirstStarSeconds = 0.7f, NextStarSeconds = 0.35f, StampSeconds = 0.25f, CountSeconds = 0.5f;
    private const float CellSeconds = 0.1f;

    /// <summary>
    /// RefreshData sets it first; the buttons, HasStars and the coroutines read it, so none of them
    /// may run earlier.
    /// </summary>
    private MapResult result = null!;
    /// <summary>
    /// Kept so that Leave and GoAgain can stop it; null until RefreshData has started it.
    /// </summary>
    private BaseAtom? music;

    [Part] private Node Won = null!, Lost = null!, Sun = null!, Lamp = null!, teamUp = null!;
    [Part] private PilotPicture role = null!;
    [Part] private Label areaText = null!, numberText = null!, nameText = null!, timeText = null!, leaderText = null!;
    [Part] private Label hourText = null!, loseText = null!;
    [Part] private ExperienceBar teamExp = null!;
    [Part] private Label getTeamExp = null!;
    [Part] private Node rows = null!, Stamp = null!;
    [Part] private MissionLines lines = null!;
    [Part] private ScrollView drops = null!;
    [Part] private MapPhoto photo = null!;
    [Part] private BackPackCell dropTemplate = null!;
    [Part] private Button mapAwardButton = null!, returnMainUIBtn = null!, returnBtn = null!, failedBtn = null!, againBtn = null!;
    [Part] private MapClue clue = null!;
    [Part] private LossAdvice advice = null!;

    /// <summary>Missions advance the player's mission lines instead.</summary>
    private bool HasStars => result.Stage.SceneType is SceneType.StoryMission or SceneType.CharacterStory;

    public override void RefreshData(object? data)
    {
        // Anything but a MapResult throws here, and null throws at the next line.
        result = (MapResult)data!;
        var stage = result.Stage;
        Won.Active = result.IsWon;
        Lost.Active = !result.IsWon;
        Sun.Active = result.IsWon;
        Lamp.Active = !result.IsWon;
        // Giving up comes first and leaves the line blank, even when squads are lacking too;
        // otherwise the stage's own condition for losing is the reason.
        loseText.Text = result.IsGivenUp ? ""
            : result.LacksSquads ? DataTools.GetLanguageString(TooFewLeftText)
            : MapTexts.Condition(stage, win: false);
        role.Show(result.Leader, result.IsWon ? Mood.Joy : Mood.Worry);
        leaderText.Text = result.Leader?.SkinName ?? "";
        leaderText.Node.Parent!.Active = result.Leader is not null;
        returnBtn.OnClick = failedBtn.OnClick = _ => Leave(toChart: true);
        returnMainUIBtn.OnClick = _ => Leave(toChart: false);
        // Has to follow the handlers above only in meaning: it hides and renames buttons, while
        // what they do stays the same.
        if (Scenario.InScenario(stage))
            LeadBackToTheStory();
        // Without a way to try again the button is hidden, and StepOn then presses one of the
        // leaving buttons instead.
        againBtn.Node.Active = result.Again is not null;
        againBtn.OnClick = _ => GoAgain();
        againBtn.IsAnswer = true;
        // One battle with at least one item is enough; the pattern also passes over a list that is
        // null.
        mapAwardButton.Node.Active = NavController.navSceneData!.navStatisticsDatas.Exists(
            battle => battle.protoViewItems is { Count: > 0 });
        mapAwardButton.OnClick = _ => OLUIPage.ShowPage<MapAwardPage>(NavController.navSceneData!.navStatisticsDatas);
        music = Game.Play(result.IsWon ? WinMusic : FailureMusic);
        Game.Play(result.IsWon ? WinSound : FailureSound);
        if (result.Leader is { } leader)
            Run(SpeakAfterFanfare(leader));
        // Written after a win as well, so that the mark of an earlier defeat does not stay.
        WayUp.IsBeaten = !result.IsWon;
        if (!result.IsWon)
        {
            clue.Show(NavController.instance!.prefabChecker);
            advice.Node.Active = result.FallenTeam != 0;
            // Empty places in the team are 0 and drop out: 101, 0, 205 becomes 101, 205.
            int[] fallen = [.. DataCenter.GetBattleGroupByIndex(result.FallenTeam).Where(pilot => pilot != 0)];
            // The three callbacks are null when the map cannot be tried again, so GoAgain is not
            // reached from here without a result.Again. Power comes from the last of the fallen
            // teams alone.
            advice.Show(new(stage, result.Pilots)
            {
                Power = result.FallenTeams.Select(DataTools.CombatEffectivenessValue).LastOrDefault(),
                Again = result.Again is null ? null : () => GoAgain(),
                LeaveFor = result.Again is null ? null : LeaveFor,
                SendTeam = result.Again is null ? null : GoAgain,
                Relieved = fallen,
                Fighters = fallen,
                Loser = result.Loser,
            });
            return;
        }

        // A numbered stage shows area, number and name. One without a number shows its title
        // behind the area, and its name moves left or right to where the number would begin.
        var isNumbered = stage.StoryTitleNum.Length > 0;
        // Empty parts are dropped before joining, so that no dot stands alone when the area is
        // unknown or the title has moved out.
        areaText.Text = string.Join('・', new[]
        {
            DatasManager.TryGet1<AreaData>(stage.AreaID)?.Name ?? "", isNumbered ? "" : stage.Title,
        }.Where(part => part.Length > 0));
        numberText.Text = stage.StoryTitleNum;
        nameText.Text = stage.Name;
        nameText.Box.At = nameText.Box.At with { X = isNumbered ? nameText.Box.At.X : numberText.Box.At.X };
        photo.Show();
        Stamp.Active = false;
        hourText.Text = $"{DataCenter.Data.ServerTime:HH:mm}";
        ResultReports.Cleared(stage);
        rows.Active = HasStars;
        lines.Node.Active = !HasStars;
        if (!HasStars)
            lines.Show(stage, result.MissionsBefore);
        ShowExperience();
        // Waits as long as the first star does, so both begin together. Real time keeps it running
        // when game time is slowed or halted.
        Tween.Count(0, (int)result.Seconds, CountSeconds, ShowTime).InRealTime().After(FirstStarSeconds).On(timeText);
        Run(Celebrate());
    }

    public void Proceed() => Leave(toChart: true);

    /// <summary>Enter leads on to the chart after a win, and back onto the map after a defeat.</summary>
    public void StepOn() => (result.Again is not null ? againBtn : result.IsWon ? returnBtn : failedBtn).Press();

    /// <summary>
    /// Both buttons that remain call Leave with toChart set, so only their words change here.
    /// </summary>
    private void LeadBackToTheStory()
    {
        returnMainUIBtn.Node.Active = false;
        returnBtn.Node.Require<Label>("Text").Text = DataTools.GetLanguageString(StoryGoesOnText);
        failedBtn.Node.Require<Label>("Text").Text = DataTools.GetLanguageString(StoryWaitsText);
    }

    private IEnumerator<Wait> SpeakAfterFanfare(GirlSkinData leader)
    {
        // Holds the voice back until the fanfare is over, in real time like the rest of the page.
        yield return Wait.RealSeconds(InterfaceSound.FanfareSeconds);
        Game.instance.criManager.PlayVoice(leader, (int)(result.IsWon ? VoiceInner._Success : VoiceInner._failed));
    }

    /// <summary>
    /// 3725 seconds become 01:02:05: one hour, 125 seconds left for two minutes, and five seconds.
    /// </summary>
    private void ShowTime(int seconds) => timeText.Text = $"{seconds / 3600:00}:{seconds % 3600 / 60:00}:{seconds % 60:00}";

    private void ShowExperience()
    {
        // Without a state from before there is nothing to compare, and the bar and its label stay
        // untouched.
        if (result.Before is not { } old)
            return;
        var (user, curve) = (DataCenter.Data.User, DatasManager.DataUtils.userLevelExpTool);
        // Measured between two pairs of level and experience, so that a gain across a new level
        // counts in full.
        var gained = curve.GetDeltaAccumulateExp(old.teamLevel, old.teamExp, user.Level, user.Exp);
        // The bar starts from the old state, which IsAtTop is asked about below, and only the last
        // line lets it run to the new one.
        teamExp.Show(curve, old.teamLevel, old.teamExp);
        var cut = DataTools.ExpTodayCut(gained);
        // The first case that fits wins: MAX at the top, nothing without a gain, "+120" for a
        // plain gain, and the coloured cut behind it when there is one.
        getTeamExp.Text = teamExp.IsAtTop ? "MAX"
            : gained <= 0 ? ""
            : cut.Length == 0 ? $"+{gained}"
            : $"+{gained} <color=signal>{cut}</color>";
        teamUp.Active = gained > 0 && !teamExp.IsAtTop && DataTools.IsRaisedByActivity(UpTypes.PlayerExp);
        teamExp.FillTo(user.Level, user.Exp);
    }

    /// <summary>The player cannot leave before she has seen a new level, or a pilot who has joined.</summary>
    private IEnumerator<Wait> Celebrate()
    {
        // Held in a local, because protoView is emptied next while the loop below still needs the
        // rewards.
        var rewards = DataTools.GetDisplayProtoViewItems(hideReward: !HasStars);

        // The pilots' cards would look for themselves among them.
        DataCenter.Data.protoView = [];
        // Without a state from before the comparison with null is false, so no rise is announced.
        var hasRisen = result.Before?.teamLevel < DataCenter.Data.User.Level;
        // Held until this coroutine ends, which is after the last cell and the call for the level
        // page. A null lock is allowed and locks nothing.
        using var inputLock = hasRisen || rewards.Exists(DataTools.IsGirlAward) ? OLUIRoot.LockInput() : null;
        yield return Wait.For(LandStars());
        foreach (var reward in rewards)
        {
            Game.Play(CellSound);
            var cell = UGUITools.CloneUIGameObject(dropTemplate, drops.Content.Node);
            cell.ShowDropItem(reward);
            // Only gold is asked for a daily cut; for other rewards the text is empty and its node
            // is hidden.
            var cut = reward.Id == ItemIds.Gold ? DataTools.CoinTodayCut(reward.Num) : "";
            cell.Node.Find("cut")!.Active = cut.Length > 0;
            cell.Node.Require<Label>("cut/Text").Text = cut;
            if (DataTools.IsGirlAward(reward))
            {
                // The next cell waits until the welcome is over, so two new pilots are shown one
                // after the other.
                yield return Wait.For(RecruitShowPage.Welcome(reward));
                UntoldStory.Forget();
            }

            yield return Wait.RealSeconds(CellSeconds);
        }

        if (hasRisen)
            OLUIPage.ShowPage<TeamLevelUPPage>();
    }

    private IEnumerator<Wait> LandStars()
    {
        // Read by the position of each row, so there must be at least as many conditions as rows.
        var conditions = result.Stage.GetStarCondition();
        foreach (var (place, row) in rows.Children.Index())
        {
            row.Require<Label>("dec").Text = conditions[place];
            row.Find("star")!.Active = row.Find("finsh")!.Active = false;
        }

        yield return Wait.RealSeconds(FirstStarSeconds);
        var landed = 0;
        foreach (var (place, row) in rows.Children.Index())
        {
            // A missed star costs no time. With the first and third won, they land at about 0.7
            // and 1.05 seconds and the stamp starts at 1.4; without stars it starts at 0.7.
            if (!HasStars || !DataExt.CheckStarMark(place, result.Stars))
                continue;
            var star = row.Require<Box>("star");
            star.Node.Active = row.Find("finsh")!.Active = true;
            // Not waited for, but at 0.25 seconds it is done before the next star comes 0.35
            // seconds later.
            Tween.To(3, 1, StampSeconds, swell => star.Swell = swell).InRealTime().Eased(Ease.OutBack).On(star);
            // Counts the stars that landed, not their rows, so the sounds rise without a gap.
            Game.Play("UI", $"UI_Star_{++landed}");
            yield return Wait.RealSeconds(NextStarSeconds);
        }

        Stamp.Active = true;
        var stamp = Stamp.Get<Box>()!;
        Tween.To(2.4f, 1, StampSeconds, swell => stamp.Swell = swell).InRealTime().Eased(Ease.InQuad).On(stamp);
        // The sound waits for the stamp to reach its final size, the moment it hits.
        yield return Wait.RealSeconds(StampSeconds);
        Game.Play("SE_Story", "Story_Stamp");
    }

    /// <param name="relief">A team that goes in place of the one that has fallen.</param>
    private void GoAgain(int relief = 0)
    {
        music?.Stop();
        // May only be called when Again is not null; the hidden button, StepOn and the null
        // callbacks of the advice see to that.
        result.Again!(relief);
    }

    /// <summary>The way leads over the chart, so that she goes back there.</summary>
    private void LeaveFor(ButtonOpenType door)
    {
        Leave(toChart: true);
        // Runs on the game and not on this UI, which is destroyed with its page while the wait
        // goes on.
        Game.instance.Run(GoOn());

        IEnumerator<Wait> GoOn()
        {
            // Opening the door earlier would put it on a page that is still changing, or on the
            // map's info page.
            yield return Wait.Until(() => OLUIPage.GetTopPage() is { IsIdle: true } and not MapInfoPage);
            Doors.Open(door);
        }
    }

    private void Leave(bool toChart)
    {
        music?.Stop();
        result.Leave(toChart);
    }
}
