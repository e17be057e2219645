namespace Tideward.Features.Main;

/// <summary>What a top bar can show; the ids of <see cref="TopItemDiscData"/>.</summary>
public enum TopBarItemType
{
    None, Gold, Diamond, Bounty, RecruitTicket, RecruitSpeedUp, Parts, DevelopSpeedUp, AttackLevel, DefenceLevel, EscortLevel,
    LeadershipLevel, BreakthroughLevel, TradeCoin, EliteRecommendation, FineParts, ChallengeKey,
    ValorProof = 18,
    SummerTicket,
}

/// <summary>The side of its element on which a tip opens.</summary>
public enum TopBarItemDirection
{
    Up,
    Down,
    Left,
    Right,
}

/// <summary>Names and explains a currency for as long as it is pressed.</summary>
public sealed class TopBarAlertUI : Element
{
    /// <summary>Levels and amounts as the chapter page last showed them, so that it can play the gain.</summary>
    public static readonly Dictionary<TopBarItemType, int> oldLevels = [], oldExps = [];

    [Part] private Box InfoItem = null!;
    [Part] private RawImageLoader icon = null!;
    [Part] private Label lbl_NameTxt = null!, lbl_DiscTxt = null!;

    static TopBarAlertUI() => UICommonData.Cleared += () =>
    {
        oldLevels.Clear();
        oldExps.Clear();
    };

    /// <summary>Opens it beside an element, and inside the window.</summary>
    /// <param name="note">A text that follows the description; 0 for none.</param>
    public static void CreateAndSetPostion(
        TopBarItemType type, Box target, float offset = 8, TopBarItemDirection direction = TopBarItemDirection.Down, int note = 0)
    {
        if (DatasManager.Get<TopItemDiscData>((int)type) is not { } row)
            return;
        var description = note == 0 ? row.Description : $"{row.Description}\n{DataTools.GetLanguageString(note)}";
        Open((row.Name, description, row.Icon), target, offset, direction);
    }

    /// <summary>For money that no top bar shows.</summary>
    public static void CreateFor(ItemData item, Box target) =>
        Open((item.Name, item.Description, item.Icon), target, offset: 8, TopBarItemDirection.Down);

    private static void Open(
        (string Name, string Description, string Icon) about, Box target, float offset, TopBarItemDirection direction)
    {
        var alert = Game.Load<Template>(nameof(TopBarAlertUI))!.Spawn<TopBarAlertUI>(OLUIRoot.Create().popupRoot);
        (alert.lbl_NameTxt.Text, alert.lbl_DiscTxt.Text) = (about.Name, about.Description);
        alert.icon.AssetName = about.Icon;
        alert.icon.GetRawImage().Color = PaperIcon.ColorOf(about.Icon);

        var area = Rect.Between(alert.Box.ScreenToLocal(target.ScreenRect.Min), alert.Box.ScreenToLocal(target.ScreenRect.Max));
        var side = direction switch
        {
            TopBarItemDirection.Up => Vector2.UnitY,
            TopBarItemDirection.Down => -Vector2.UnitY,
            TopBarItemDirection.Left => -Vector2.UnitX,
            _ => Vector2.UnitX,
        };
        UGUITools.SetPositionInScreen(
            alert.InfoItem, alert.Box, area.Center + side * ((area.Size + alert.InfoItem.Size) / 2 + new Vector2(offset)));
    }

    protected override void OnStep()
    {
        if (!Input.PointerHeld)
            Node.Destroy();
    }
}
