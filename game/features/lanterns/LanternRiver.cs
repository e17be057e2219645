namespace Tideward.Features.Lanterns;

/// <summary>
/// One of three rows of goods. Each lies in a boat; when it is sent out, the next is its turn, and the boat floats on to the
/// others.
/// </summary>
public sealed class LanternRiver : Component
{
    public const int Stall = 2012;

    private const int LackText = 10050733, SendTitle = 10060352, SendText = 10060353;
    private const int WaterSound = 100250000;
    private const float GlideSeconds = 1.2f;
    private const int MostDots = 6;

    private static readonly Color Gone = Color.FromHex(0xFFB45E), Now = Color.White, Waiting = Color.FromHex(0x3F376C);
    private static readonly Color Bright = Palette.Buoy, Dull = Color.FromHex(0x5F578C);

    /// <summary>A lantern is on its way.</summary>
    public Action? Sent;

    /// <summary>The player lacks paper or candles, and asks where there are some.</summary>
    public Action? Lacked;

    [Part] private Box boat = null!;
    [Part] private Box[] sent = [];
    [Part] private Image[] steps = [];
    [Part] private Image edge = null!;
    [Part] private BackPackCell awardItem = null!;
    [Part] private Button canExchange = null!, notExchange = null!;
    [Part("canExchange/Cost")] private Label cost = null!;
    [Part("canExchange/CostIcon")] private Image costIcon = null!;
    [Part("notExchange/Cost")] private Label lack = null!;
    [Part("notExchange/CostIcon")] private Image lackIcon = null!;
    [Part("notExchange/Text")] private Label lackText = null!;
    [Part] private Node complete = null!;

    /// <summary>Where the river leads to, as a share of its way.</summary>
    public Vector2 horizon;

    private Vector2 pier;

    /// <summary>What comes for the lantern that is on its way. Null while there is none.</summary>
    private List<ProtoViewItem>? gift;
    private Tween? way;

    /// <param name="goods">Of this river, in their order.</param>
    public void Show(List<ShopData> goods)
    {
        var step = goods.FindIndex(IsNext);
        var gone = step < 0 ? goods.Count : step;
        foreach (var (place, dot) in steps.Index())
        {
            dot.Node.Active = place < Math.Min(goods.Count, MostDots);
            dot.Color = place < gone ? Gone : place == gone ? Now : Waiting;
        }

        foreach (var (place, far) in sent.Index())
            far.Node.Active = place < gone;
        complete.Active = step < 0;
        boat.Node.Active = awardItem.Node.Active = step >= 0 && gift is null;
        canExchange.Node.Active = notExchange.Node.Active = false;
        canExchange.Interactable = gift is null;
        edge.Color = Dull;
        if (step >= 0)
            Offer(goods[step]);
    }

    protected override void OnCreate()
    {
        pier = boat.At;
        notExchange.OnClick = _ => Lacked?.Invoke();
    }

    /// <summary>The player has left while a lantern was on its way. What it brings still comes.</summary>
    protected override void OnDisable()
    {
        if (gift is not null)
            Arrive();
    }

    /// <summary>Bowls are left from the summer. Whoever has none has sent out everything without them.</summary>
    private static bool IsNext(ShopData good) =>
        Purchases.Left(good, DataTools.GetShopItemBuyCount(good.ID)) > 0
        && (good.MoneyType is MoneyType.HalloweenToken1 or MoneyType.HalloweenToken2
            || DataTools.GetMoneyValue(good.MoneyType) >= good.Price);

    private void Offer(ShopData good)
    {
        var money = DataTools.GetMoneyId(good.MoneyType);
        var missing = good.Price - DataTools.GetItemNum(money);
        var icon = Game.Load<Sprite>(DatasManager.GetIcon(money) ?? "");
        awardItem.ShowDropItem(good.ItemID, good.Count);
        (canExchange.Node.Active, notExchange.Node.Active) = (missing <= 0, missing > 0);
        edge.Color = missing <= 0 ? Bright : Dull;
        cost.Text = lack.Text = $"× {good.Price}";
        costIcon.Sprite = lackIcon.Sprite = icon;
        lackText.Text = DataTools.GetLanguageString(LackText, missing);
        canExchange.OnClick = _ => OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData
        {
            changeId = good.ID,
            words = (SendTitle, SendText),
            isShownBehind = true,
            exchangeCallBack = () => Run(SendOut()),
        });
    }

    /// <summary>The neighbours pour, and it glides to the others. The next one lies ready when it is gone.</summary>
    private IEnumerator<Wait> SendOut()
    {
        gift = DataCenter.Data.TakeAwards();
        Game.Play(WaterSound);
        Sent?.Invoke();
        boat.Node.Active = true;
        way = Tween.To(0, 1, GlideSeconds, done =>
        {
            boat.At = Vector2.Lerp(pier, horizon, done);
            boat.Node.LocalScale = Vector3.One * (1 - 0.85f * done);
        }).On(boat).Eased(Ease.InOutCubic).InRealTime();
        yield return Wait.RealSeconds(GlideSeconds);
        Arrive();
        Sent?.Invoke();
    }

    private void Arrive()
    {
        way?.Stop();
        AwardAlertPage.ShowInTurn(gift!);
        (boat.At, boat.Node.LocalScale, gift) = (pier, Vector3.One, null);
    }
}
