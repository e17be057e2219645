namespace Tideward.Features.Shop;

/// <summary>Something that is worth a poster.</summary>
/// <param name="Icon">Empty for the month ticket, which has a drawing of its own.</param>
/// <param name="Open">What a press on its button does.</param>
/// <param name="IsSoldOut">Only its outline is left on the poster, behind a sign.</param>
public sealed record Poster(string Name, string Text, string Icon, string Call, Action Open, bool IsSoldOut = false)
{
    private const int TakeText = 10070901, AskText = 10070935;

    /// <summary>Null for a good that the tables no longer have.</summary>
    /// <param name="bought">Runs after a purchase, which may have been the last.</param>
    /// <param name="call">The text of its button, as long as there is something to buy.</param>
    public static Poster? Of(ShopData? good, Action bought, int call = TakeText)
    {
        if (good is null)
            return null;
        var item = DatasManager.Get<ItemData>(good.ItemID);
        var isSoldOut = Purchases.Left(good, DataTools.GetShopItemBuyCount(good.ID)) < 1;
        return new(
            good.Name, item?.Description ?? "", item?.Icon ?? "", DataTools.GetLanguageString(isSoldOut ? AskText : call),
            () => OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = good.ID, exchangeCallBack = bought }), isSoldOut);
    }
}

/// <summary>Shows one offer after the other in large; a swipe or a dot turns to another. A tap leads to it.</summary>
public sealed class ShopPoster : Component
{
    private const float SecondsEach = 5;
    private static readonly Color Here = Palette.Buoy, Elsewhere = Color.FromHex(0x6F7FA8);
    private static readonly Color Gone = Palette.PanelDark;

    [Part] private Label poster_name = null!, poster_text = null!;
    [Part(Optional = true)] private Image? picture = null;
    [Part(Optional = true)] private Node? pass = null, soldOut = null;
    [Part(Optional = true)] private Button[] dots = [];
    [Part(Optional = true)] private DragScroll? swipes = null;
    [Part] private Button btn_poster = null!;

    private Poster[] posters = [];
    private int shown;
    private float since;

    public void Show(IEnumerable<Poster?> offers)
    {
        posters = [.. offers.OfType<Poster>()];
        Node.Active = posters.Length > 0;
        TurnTo(0);
    }

    public void Press() => btn_poster.Press();

    protected override void OnCreate()
    {
        btn_poster.OnClick = _ => posters[shown].Open();
        swipes?.action = toTheRight => TurnTo(shown + (toTheRight ? -1 : 1));
        foreach (var (index, dot) in dots.Index())
            dot.OnClick = _ => TurnTo(index);
    }

    protected override void OnStep()
    {
        since += Clock.RealDelta;
        if (since >= SecondsEach && posters.Length > 1)
            TurnTo(shown + 1);
    }

    /// <summary>After the last comes the first again.</summary>
    private void TurnTo(int index)
    {
        since = 0;
        if (posters.Length == 0)
            return;
        shown = (index + posters.Length) % posters.Length;
        var poster = posters[shown];
        (poster_name.Text, poster_text.Text) = (poster.Name, poster.Text);
        var isTicket = poster.Icon == "";
        picture?.Node.Active = !isTicket;
        if (!isTicket)
            picture?.Sprite = Game.Load<Sprite>(poster.Icon);
        picture?.Color = poster.IsSoldOut ? Gone : Color.White;
        soldOut?.Active = poster.IsSoldOut;
        pass?.Active = isTicket;
        btn_poster.Node.GetBelow<Label>()?.Text = poster.Call;
        foreach (var (place, dot) in dots.Index())
        {
            dot.Node.Active = place < posters.Length && posters.Length > 1;
            dot.Node.Require<Image>("Disc").Color = place == shown ? Here : Elsewhere;
        }
    }
}
