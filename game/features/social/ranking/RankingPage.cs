/*
 * Shows three ranking boards in one vertical pager, with tabs and a gauge of the player's own
 * score. Refresh puts the board in view in place at once, then asks the server for the boards in
 * turn, and each answer fills its board. Board is the state they share: a tap on a tab sets it and
 * OnStep glides the pager there, while a drag sets it from the nearest position. Light and Read go
 * by Board, so it must be set before they are called.
 */
namespace Tideward.Features.Social;

/// <summary>Three boards, one above the other: how the player ranks among the people of the harbour.</summary>
public sealed class RankingPage : OLUIPage<RankingPageUI>
{
    /// <summary>The highest board.</summary>
    public const int rankingTypeCount = 2;

    public RankingPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/RankingUI/RankingUI";

    /// <summary>
    /// The values double as indexes of the tabs, their icons and rankingContents, so a change of
    /// order here must be made there too.
    /// </summary>
    public enum RankingType
    {
        CombatPower,
        Bounty,
        Achievement,
    }

    /// <summary>The board in view.</summary>
    public int rankingType => ui.Board;

    public override void Refresh()
    {
        ui.ShowBoard();
        Request(board: 0);
    }

    public override void StepBack() => ui.backButton.Press();

    /// <summary>
    /// One after another, since each answer replaces the one before. If the page is left in between, the rest is not asked for.
    /// </summary>
    private void Request(int board)
    {
        // The server numbers them in a different order.
        var kind = (RankingType)board switch { RankingType.CombatPower => 1, RankingType.Bounty => 0, _ => board };
        ServerManager.GetRanking(kind).successAction = _ =>
        {
            if (!IsUIPageActive(typeof(RankingPage)))
                return;
            ui.Fill(board);
            if (board < rankingTypeCount)
                Request(board + 1);
        };
    }
}

public sealed class RankingPageUI : BaseUI
{
    private const float elastic = 0.2f, Near = 0.001f;

    [Part] public Button backButton = null!;
    [Part] private ToggleGroupHandler toggleGroupHandler = null!;
    [Part] private ScrollView scrollRect = null!;
    [Part] private RankingContent might = null!, bounty = null!, knots = null!;
    [Part] private TideGauge gauge = null!;
    [Part] private Label time = null!;

    private RankingContent[] rankingContents = [];
    /// <summary>
    /// While true, scroll events choose no board: a glide from board 0 to 2 passes 1, which would
    /// otherwise become the new target.
    /// </summary>
    private bool processMoving = true;

    public int Board { get; private set; }

    public void ShowBoard()
    {
        Light();
        toggleGroupHandler.Click(Board, mute: true);
        scrollRect.Position = new(0, PositionOf(Board));
    }

    public void Fill(int board)
    {
        rankingContents[board].Refresh();
        if (board == Board)
            Read();
    }

    protected override void OnCreate()
    {
        rankingContents = [might, bounty, knots];
        backButton.OnClick = _ => OLUIPage.ClosePage(page);
        toggleGroupHandler.RegisterButton(
            [.. Enum.GetValues<RankingPage.RankingType>().Select(board => DatasManager.DataUtils.GetEnumString(board) ?? "")]);
        string[] icons = ["icon_crossed-swords", "icon_light-bulb", "icon_star-medal"];
        foreach (var (index, tab) in toggleGroupHandler.toggles.Index())
            tab.Node.Require<Image>("Icon").Sprite = Game.Load<Sprite>(icons[index]);
        toggleGroupHandler.action = ToggleGroupHandlerAction;
        scrollRect.Scrolled += ScrollRectOnValueChange;
    }

    /// <summary>When it is not being dragged, the pager glides to its board.</summary>
    protected override void OnStep()
    {
        var (position, target) = (scrollRect.Position.Y, PositionOf(Board));
        var distance = MathF.Abs(position - target);
        // Each step covers a fifth of what is left: a distance of 0.5 becomes 0.4, then 0.32,
        // until it is under Near.
        if (!scrollRect.IsDragging && distance > Near)
            scrollRect.Position = new(0, float.Lerp(position, target, elastic));
        if (distance < Near)
            processMoving = false;
    }

    /// <summary>
    /// Boards 0, 1 and 2 lie at 1, 0.5 and 0. Without the cast, 1 / 2 would be 0 and board 1 would
    /// share the place of board 0.
    /// </summary>
    private static float PositionOf(int board) => 1 - ((float)board / RankingPage.rankingTypeCount);

    private void ScrollRectOnValueChange(Vector2 position)
    {
        // The inverse of PositionOf: a position of 0.6 gives 0.8, which rounds to board 1. The
        // clamp below keeps a pull past either end on the first or last board.
        var nearest = (int)MathF.Round((1 - position.Y) * RankingPage.rankingTypeCount);
        if (processMoving || Math.Clamp(nearest, 0, RankingPage.rankingTypeCount) is var board && board == Board)
            return;
        Board = board;
        Light();
        toggleGroupHandler.Click(board, mute: true);
        Read();
    }

    private void ToggleGroupHandlerAction(int board)
    {
        if (board == Board)
            return;
        Board = board;
        Light();
        processMoving = true;
        Read();
    }

    /// <summary>The tide comes in on the chosen board, and goes out on the others.</summary>
    private void Light()
    {
        foreach (var (index, board) in rankingContents.Index())
            board.Rise(index == Board);
    }

    private void Read()
    {
        var shown = rankingContents[Board];
        time.Text = shown.FilledAt;
        // Without an entry of the player's own, the gauge stays as it was. A negative index means
        // that she is not ranked.
        if (shown.selfRankingDataView is { } own)
            gauge.Show(own.point, isAfloat: own.index >= 0);
    }
}
