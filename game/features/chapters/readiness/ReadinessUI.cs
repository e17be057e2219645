namespace Tideward.Features.Chapters;

/// <summary>The readiness page's view: the enemy above, the player's team below, and the power of each.</summary>
public sealed class ReadinessUI : BaseUI
{
    private const float CountSeconds = 0.3f;
    private const int PowerDigits = 7;

    /// <summary>Up to this stage the fights ask for skill that a new player has yet to learn, more than for power.</summary>
    private const int LastLesson = 10105;

    private const float OptionWidth = 256, OptionsWidth = 492;

    /// <summary>
    /// The tabs of an encounter lie between a heading and the advised power. If there are many, each keeps only its face.
    /// </summary>
    private const float TabsWidth = 250, TabWidth = 46, TabGap = 4, FaceAt = 4;

    [Part] public Button startButton = null!, returnButton = null!, giveupButton = null!;
    [Part] public Toggle showMessageToggle = null!;
    [Part] private Label titleText = null!, about = null!, nameText = null!;
    [Part] private Label teamIndexText = null!, teamCombatEffectivenessText = null!, enemyCombatEffectivenessText = null!;
    [Part] private ToggleGroupHandler teamToggleGroup = null!, battleTabs = null!;
    [Part] private Node enemies = null!, boss = null!, pilots = null!;
    [Part] private Box navOptions = null!;
    [Part] private StarTasks stars = null!;
    [Part] private RawImageLoader playerRawImage = null!;
    [Part("CountDown")] private CountDown countDown = null!;
    [Part] private Node enough = null!, unguarded = null!;
    [Part] private OrderTip orderTip = null!;
    [Part("Note", Optional = true)] private HandoverNote? note = null;
    [Part] private ScrollView dropoutScrollRect = null!;
    [Part] private BackPackCell dropoutItemTemplate = null!;

    private IReadOnlyList<ReadyTeam> teams = [];

    /// <summary>The player has tapped a place of one of her own teams, counted from 0.</summary>
    public Action<int>? placeTapped;

    /// <summary>A tap on it leads to where the team can be changed.</summary>
    public Node? FirstPlace =>
        placeTapped is null ? null : pilots.GetAllBelow<ReadinessPlayerIconReference>().FirstOrDefault()?.button.Node;

    public ReadyTeam Chosen { get; private set; } = null!;
    public int TeamPower { get; private set; }
    public int RecommendedPower { get; private set; }

    /// <summary>
    /// Whether the page is to be put away once the player starts, and whether she has stopped the count. Either stays so, though she has
    /// looked into the hangar.
    /// </summary>
    public override object? Place
    {
        get => (showMessageToggle.IsOn, countDown.cancel);
        set
        {
            (showMessageToggle.IsOn, var isStopped) = ((bool, bool))value!;
            if (isStopped)
                countDown.Cancel();
        }
    }

    /// <summary>A power as on a counter: seven places, of which the unused ones are faint.</summary>
    public static string CombatEffectiveness(int value) =>
        $"<color=#8E96AE66>{new string('0', Math.Max(0, PowerDigits - $"{value}".Length))}</color>{value}";

    public void Show(Readiness shown)
    {
        foreach (var (index, place) in pilots.GetAllBelow<ReadinessPlayerIconReference>().Index())
            place.button.OnClick = shown.CanRearrange ? _ => placeTapped?.Invoke(index) : null;
        ShowEnemy(shown);

        teams = shown.Teams;
        var together = shown.IsRelay ? teams.Sum(team => team.Power) : (int?)null;
        Offer(
            teamToggleGroup, [.. teams.Select(team => $"{team.Number}")],
            index =>
            {
                RefreshTeam(teams[index], together ?? teams[index].Power);
                unguarded.Active = shown.CanRearrange && TeamPower < RecommendedPower && IsUnguarded(shown, teams[index]);
                orderTip.Show(shown, teams[index]);
            },
            first: PlaceOf(ReadinessPage.NextTeam.Stage == shown.Stage.ID ? ReadinessPage.NextTeam.Team : shown.StandingTeam));
        ReadinessPage.NextTeam = default;

        if (!shown.StartsByItself)
            countDown.Cancel();
    }

    /// <summary>As if she had tapped its tab.</summary>
    public void TurnTo(int team) => teamToggleGroup.Click(PlaceOf(team));

    /// <summary>The stage, and who is ahead there.</summary>
    public void ShowEnemy(Readiness shown)
    {
        titleText.Text = shown.Stage.GetMapInfoPageTitle();
        nameText.Text = shown.Stage.Name;
        note?.TurnTo(shown.Stage);
        giveupButton.Node.Active = shown.GiveUp is not null;
        navOptions.Width = shown.GiveUp is null ? OptionWidth : OptionsWidth;
        showMessageToggle.IsOn = shown.DoNotShowThis;
        ShowStars(shown.Stage);

        var battles = shown.Battles;
        Offer(battleTabs, [.. battles.Select((_, index) => $"{index + 1}")], index => RefreshEnemy(shown, battles[index]));
        ShowFaces(battles.Select(battle => battle.Face));
    }

    protected override void OnStep()
    {
        base.OnStep();

        // A lesson waits for the player's own tap.
        if (!countDown.cancel && GuideManager.instance?.isGuiding == true)
            countDown.Cancel();
    }

    /// <summary>Chooses one; the tabs are shown only where there is a choice.</summary>
    private static void Offer(ToggleGroupHandler tabs, string[] names, Action<int> choose, int first = 0)
    {
        tabs.Node.Active = true;
        tabs.action = null;
        tabs.RegisterButton(names, first);
        tabs.Node.Active = names.Length > 1;
        tabs.action = choose;
        choose(first);
    }

    private void ShowFaces(IEnumerable<Sprite?> faces)
    {
        var width = MathF.Min(TabWidth, (TabsWidth + TabGap) / battleTabs.toggles.Length - TabGap);
        foreach (var (tab, face) in battleTabs.toggles.Zip(faces))
        {
            tab.Node.Get<Box>()!.Width = width;
            var picture = tab.Node.Require<Image>("Face");
            picture.Sprite = face;
            picture.Node.Active = face is not null;
            picture.Box.At = picture.Box.At with { X = width < TabWidth ? (width - picture.Box.Width) / 2 : FaceAt };
            var number = tab.Node.Require<Box>("Text");
            number.At = new Vector2(face is null ? 0 : 11, 0);
            number.Node.Active = face is null || width == TabWidth;
        }
    }

    private int PlaceOf(int team) => teams.Index().FirstOrDefault(each => each.Item.Number == team).Index;

    /// <summary>Whether nobody stands before the others, though she has somebody who would.</summary>
    private static bool IsUnguarded(Readiness shown, ReadyTeam team) =>
        team.Places is [_, _, ..] places && DataCenter.Data.Girls.Keys.Any(pilot => IsGuardian(pilot) && shown.LetsIn(pilot))
        && !places.Any(place => IsGuardian(place.Pilot?.Id ?? place.Guest!.GirlID));

    private static bool IsGuardian(int pilot) =>
        DatasManager.TryGet1<GirlData>(pilot)?.ProfessionType == ProfessionType.Guardian;

    private static void DoNumber(Label text, int endValue)
    {
        Tweens.StopAll(text);
        Tween.Count(0, endValue, CountSeconds, value => text.Text = CombatEffectiveness(value)).InRealTime().On(text);
    }

    /// <summary>How far a boss has grown counts more than its stars.</summary>
    private void ShowStars(StageData stage)
    {
        stars.Node.Active = stage.HasStars && WeeklyExt.LevelOfBoss(stage.ID) is null;
        if (stars.Node.Active)
            stars.Show(stage, StarJudge.StoredMark(stage.ID));
        about.Text = stars.Node.Active ? "" : stage.GetDescription();
    }

    private void RefreshEnemy(Readiness shown, ReadyBattle ahead)
    {
        if (DatasManager.Get<BattleData>(ahead.Battle) is not { } battle)
            return;
        var monsters = EnemyPreviewUI.MonstersOf(battle).OrderBy(monster => monster.Icon.Length == 0).ToList();
        boss.Active = monsters is [{ Icon.Length: > 0 }, ..];
        enemies.Active = !boss.Active;
        foreach (var (place, entry) in (boss.Active ? boss : enemies).GetAllBelow<ReadinessEnemyPropertyReference>().Index())
            entry.Show(monsters.ElementAtOrDefault(place), shown.Wounds);

        var values = DatasManager.DataUtils.GetBattleValueData(battle, shown.Stage.GetLevel());
        if (values is null)
            Log.Error($"BattleData：{battle.ID}  数值组ID:{battle.ValueClassify} battleValueData为空");

        RecommendedPower = shown.Stage.GetPowerOfMeeting(ahead.Battle, ahead.Strength);
        DoNumber(enemyCombatEffectivenessText, RecommendedPower);
        dropoutScrollRect.Position = Vector2.Zero;
        BackPackCell.Fill(dropoutScrollRect.Content.Node, dropoutItemTemplate, [.. shown.SpoilsOf(values)]);
    }

    private void RefreshTeam(ReadyTeam team, int power)
    {
        (Chosen, TeamPower) = (team, power);
        foreach (var (place, entry) in pilots.GetAllBelow<ReadinessPlayerIconReference>().Index())
            entry.Show(team, place);
        enough.Active = power >= RecommendedPower && !DataTools.JudgeStageComplate(LastLesson);
        teamIndexText.Text = team.Number > 0 ? $"TEAM_{team.Number}" : "CREW";
        playerRawImage.AssetName = team.Leader?.StageHeadIcon ?? "";
        DoNumber(teamCombatEffectivenessText, power);
        if (team.Squads.Team > 0 && team.Pilots.Count > 0)
            DataCenter.Data.ClientData.FightingGroupID = team.Squads.Team;
    }
}
