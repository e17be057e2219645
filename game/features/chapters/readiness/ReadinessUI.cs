namespace Tideward.Features.Chapters;

/// <summary>The readiness page's view: the enemy above, the player's team below, and the power of each.</summary>
public sealed class ReadinessUI : BaseUI
{
    private const float CountSeconds = 0.3f;
    private const int PowerDigits = 7;

    [Part] public Button startButton = null!, returnButton = null!, giveupButton = null!;
    [Part] public Toggle showMessageToggle = null!;
    [Part] private Label titleText = null!, about = null!, nameText = null!;
    [Part] private Label teamIndexText = null!, teamCombatEffectivenessText = null!, enemyCombatEffectivenessText = null!;
    [Part] private ToggleGroupHandler teamToggleGroup = null!, battleTabs = null!;
    [Part] private Node enemies = null!, pilots = null!, navOptions = null!;
    [Part] private StarTasks stars = null!;
    [Part] private RawImageLoader playerRawImage = null!;
    [Part("CountDown")] private CountDown countDown = null!;
    [Part] private ScrollView dropoutScrollRect = null!;
    [Part] private BackPackCell dropoutItemTemplate = null!;

    /// <summary>The player has tapped a place of one of her own teams.</summary>
    public Action? placeTapped;

    public int TeamPower { get; private set; }
    public int RecommendedPower { get; private set; }

    private static ClientData Client => DataCenter.Data.ClientData;

    /// <summary>A power as on a counter: seven places, of which the unused ones are faint.</summary>
    public static string CombatEffectiveness(int value) =>
        $"<color=#8E96AE66>{new string('0', Math.Max(0, PowerDigits - $"{value}".Length))}</color>{value}";

    public void Show(StageData stage, ReadinessPage.InitData shown)
    {
        var isNavSystem = shown.groupIndex > 0;
        foreach (var place in pilots.GetAllBelow<ReadinessPlayerIconReference>())
            place.button.OnClick = isNavSystem ? null : _ => placeTapped?.Invoke();
        titleText.Text = stage.GetMapInfoPageTitle();
        nameText.Text = stage.Name;
        navOptions.Active = isNavSystem;
        showMessageToggle.IsOn = ReadinessPage.DoNotShowThis;
        ShowStars(stage);

        var battles = shown.battleIndices.Index().Skip(shown.battlesFought).ToList();
        Offer(battleTabs, [.. battles.Select(battle => $"{battle.Index + 1}")],
            index => RefreshEnemy(stage, battles[index].Item, shown.weeklyStageData));
        ShowFaces(shown.enemySprites.Skip(shown.battlesFought));

        List<int> teams = isNavSystem
            ? [shown.groupIndex]
            : [.. Enumerable.Range(1, DataCenter.FightingTeams)
                .Where(team => team == 1 || DataCenter.GetBattleGroupCountByIndex(team) > 0)];
        Offer(teamToggleGroup, [.. teams.Select(team => $"{team}")], isNavSystem && Client.dummy
            ? _ => LoadDummyTeam(shown.groupIndex)
            : index => RefreshTeam(teams[index]));
    }

    protected override void OnStep()
    {
        base.OnStep();

        // A lesson waits for the player's own tap.
        if (!countDown.cancel && GuideManager.instance?.isGuiding == true)
            countDown.Cancel();
    }

    /// <summary>Chooses the first; the tabs are shown only where there is a choice.</summary>
    private static void Offer(ToggleGroupHandler tabs, string[] names, Action<int> choose)
    {
        tabs.Node.Active = true;
        tabs.action = null;
        tabs.RegisterButton(names);
        tabs.Node.Active = names.Length > 1;
        tabs.action = choose;
        choose(0);
    }

    private void ShowFaces(IEnumerable<Sprite?> faces)
    {
        foreach (var (tab, face) in battleTabs.toggles.Zip(faces))
        {
            var picture = tab.Node.Require<Image>("Face");
            picture.Sprite = face;
            picture.Node.Active = face is not null;
            tab.Node.Require<Box>("Text").At = new Vector2(face is null ? 0 : 11, 0);
        }
    }

    private static void DoNumber(Label text, int endValue)
    {
        Tweens.StopAll(text);
        Tween.Count(0, endValue, CountSeconds, value => text.Text = CombatEffectiveness(value)).InRealTime().On(text);
    }

    private void ShowStars(StageData stage)
    {
        stars.Node.Active = stage is { SceneType: SceneType.StoryMission, MapID: 0 };
        if (stars.Node.Active)
            stars.Show(stage, stage.GetStarMark());
        about.Text = stars.Node.Active ? "" : stage.GetDescription();
    }

    private void RefreshEnemy(StageData stage, int battleId, WeeklyStageData? weekData)
    {
        if (DatasManager.Get<BattleData>(battleId) is not { } battle)
            return;
        var monsters = EnemyPreviewUI.MonstersOf(battle);
        foreach (var (place, entry) in enemies.GetAllBelow<ReadinessEnemyPropertyReference>().Index())
            entry.Show(monsters.ElementAtOrDefault(place));

        var values = DatasManager.DataUtils.GetBattleValueData(battle, stage.GetLevel());
        if (values is null)
            Log.Error($"BattleData：{battle.ID}  数值组ID:{battle.ValueClassify} battleValueData为空");

        RecommendedPower = values?.RecommendAbility ?? 0;
        DoNumber(enemyCombatEffectivenessText, RecommendedPower);
        dropoutScrollRect.Position = Vector2.Zero;

        // A stage without a map is this one battle, in which its own drops fall too.
        var drops = weekData is { DifficultyNum: > 0 }
            ? weekData.GetBossAward().Take(1)
            : (values?.AwardProview ?? []).Union(stage.MapID == 0 ? stage.AwardProview : []);
        BackPackCell.Fill(dropoutScrollRect.Content.Node, dropoutItemTemplate, [.. drops]);
    }

    private void RefreshTeam(int team)
    {
        var members = DataCenter.GetBattleGroupByIndex(team).Where(id => id != 0).ToList();
        foreach (var (place, entry) in pilots.GetAllBelow<ReadinessPlayerIconReference>().Index())
            entry.Show(DataCenter.Data.Girls.GetValueOrDefault(members.ElementAtOrDefault(place)));

        var leader = DataTools.GetLeaderGirlDataByGroup(team);
        var skin = leader is null ? null : DataTools.GetGirlSkinDataByGrilId(leader.Id);
        ShowTeamHead(team, skin, DataTools.CombatEffectivenessValue(team));
        if (leader is not null)
            Client.FightingGroupID = team;
    }

    /// <summary>The pilots whom the story has placed on a stage map.</summary>
    private void LoadDummyTeam(int team)
    {
        var members = Client.storyGirlIndices.Take(DataCenter.TeamPlaces).Where(id => id != 0)
            .Select(id => DatasManager.Get<StoryGirlData>(id)).OfType<StoryGirlData>().ToList();
        foreach (var (place, entry) in pilots.GetAllBelow<ReadinessPlayerIconReference>().Index())
            entry.Show(members.ElementAtOrDefault(place));

        var skin = DatasManager.TryGet1<GirlSkinData>(members.FirstOrDefault()?.GirlSkin ?? 0);
        ShowTeamHead(team, skin, members.Sum(pilot => pilot.RecommendAbility));
    }

    private void ShowTeamHead(int team, GirlSkinData? leader, int power)
    {
        teamIndexText.Text = $"TEAM_{team}";
        playerRawImage.AssetName = leader?.StageHeadIcon ?? "";
        TeamPower = power;
        DoNumber(teamCombatEffectivenessText, power);
    }
}
