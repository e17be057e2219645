namespace Tideward.Map;

/// <summary>An enemy that the player has touched: how strong it is, who comes with it, and what it drops.</summary>
public sealed class FoePanel : Component
{
    private const float CountSeconds = 0.2f;
    private const int OnPostText = 10019777, TogetherText = 10019804;
    private const float HeightWithoutMonsters = 158, MonsterHeight = 64;

    [Part] private Label foeName = null!, power = null!;
    [Part] private Node Ground = null!, Others = null!;
    [Part] private Node monsters = null!, dropoutItems = null!;
    [Part] private BackPackCell dropoutItemTemplate = null!;
    [Part] private Button CloseButton = null!;

    public void Show(NavEnemy enemy, StageData stage)
    {
        Node.Active = true;
        CloseButton.OnClick = _ => Node.Active = false;
        var battle = DatasManager.Get<BattleData>(enemy.BattleId)!;
        var values = DatasManager.DataUtils.GetBattleValueData(battle, stage.GetLevel());
        var announced = EnemyPreviewUI.MonstersOf(battle);
        foeName.Text = battle.Name;
        Tween.Count(
            0, stage.GetPowerOfMeeting(battle.ID, enemy.Property), CountSeconds, value => power.SetNumber(value, "N0"))
            .InRealTime().On(power);
        foreach (var (place, line) in monsters.Children.Index())
            Introduce(line, announced.ElementAtOrDefault(place));
        Node.Get<Box>()!.Height = HeightWithoutMonsters + MonsterHeight * Math.Clamp(announced.Count, 1, monsters.Children.Count);
        BackPackCell.Fill(dropoutItems, dropoutItemTemplate, Goods.Promised(values?.AwardProview ?? [], values?.Drop ?? 0));

        // It may stand on the very place that wins the map, and covers it.
        var post = NavController.instance!.PostAt(enemy.Node.Position);
        Ground.Active = post is not null;
        if (post is not null)
            Ground.Require<Label>("Text").Text = DataTools.GetLanguageString(
                OnPostText, DatasManager.Get<TextOfMapData>(post.TextId)?.ForSearch,
                (post.Effect + post.Description).Split('\n')[0]);

        // Their fights follow this one without a rest.
        var others = NavController.instance!.GetCompanions(enemy);
        Others.Active = others.Count > 0;
        Others.Require<Label>("Text").Text = DataTools.GetLanguageString(
            TogetherText, string.Join('、', others.Select(other => DatasManager.Get<BattleData>(other.BattleId)!.Name)));
    }

    /// <summary>What it is and does, so that she can still go round it.</summary>
    private static void Introduce(Node line, MonsterData? monster)
    {
        line.Active = monster is not null;
        line.Require<EnemyPreviewUI>("Preview").Fill(monster);
        line.Require<Label>("nameText").Text = monster?.Name ?? "";
        line.Require<Label>("discText").Text = monster?.Disc ?? "";
    }
}

/// <summary>A post, or a piece without a battle: what it is and what it does.</summary>
public sealed class PlacePanel : Component
{
    private const int Escort = 6, Blast = 7;

    private static readonly Color Ours = Palette.Enough, Theirs = Palette.Signal;

    [Part] private Label placeName = null!, kind = null!, state = null!, words = null!;
    [Part] private Button CloseButton = null!;

    public void Show(NavAI piece) =>
        Show(KindOf(piece), KindOf(piece)?.ExplainText2 ?? "", !piece.IsFoe, null);

    private static TextOfMapData? KindOf(NavAI piece) => MapTexts.GetText(MapTexts.Piece, piece.IsFoe ? Blast : Escort);

    public void Show(NavTrigger post) =>
        Show(DatasManager.Get<TextOfMapData>(post.TextId), post.Effect + post.Description, post.Occupied, post.State);

    /// <param name="condition">How it stands; what is usual for its kind if it does not say.</param>
    private void Show(TextOfMapData? text, string description, bool isOurs, string? condition)
    {
        Node.Active = text is not null;
        if (text is null)
            return;
        placeName.Text = text.ForSearch;
        kind.Text = text.ExplainText3;
        state.Text = condition ?? (isOurs ? text.ExplainText5 : text.ExplainText4);
        state.Color = isOurs ? Ours : Theirs;
        words.Text = description;
        CloseButton.OnClick = _ => Node.Active = false;
    }
}
