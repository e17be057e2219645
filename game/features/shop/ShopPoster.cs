namespace Tideward.Features.Shop;

/// <summary>Something that is worth a poster.</summary>
/// <param name="Icon">Empty for the month ticket, which has a drawing of its own.</param>
/// <param name="Open">What a press on its button does.</param>
public sealed record Poster(string Name, string Text, string Icon, string Call, Action Open)
{
    private const int TakeText = 10070901;

    /// <summary>Null for a good that the tables no longer have.</summary>
    public static Poster? Of(ShopData? good)
    {
        if (good is null)
            return null;
        var item = DatasManager.Get<ItemData>(good.ItemID);
        return new(good.Name, item?.Description ?? "", item?.Icon ?? "", DataTools.GetLanguageString(TakeText), () =>
            OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = good.ID }));
    }
}

/// <summary>Shows one offer after the other in large. A tap leads to it.</summary>
public sealed class ShopPoster : Component
{
    private const float SecondsEach = 5;
    private static readonly Color Here = Color.FromHex(0xFFC145), Elsewhere = Color.FromHex(0x6F7FA8);

    [Part] private Label poster_name = null!, poster_text = null!;
    [Part(Optional = true)] private Image? picture = null;
    [Part(Optional = true)] private Node? pass = null, dots = null;
    [Part] private Button btn_poster = null!;

    private Poster[] posters = [];
    private int shown;
    private float since;

    public void Show(IEnumerable<Poster?> offers)
    {
        posters = [.. offers.OfType<Poster>()];
        Node.Active = posters.Length > 0;
        shown = 0;
        Turn();
    }

    public void Press() => btn_poster.Press();

    protected override void OnCreate() => btn_poster.OnClick = _ => posters[shown].Open();

    protected override void OnStep()
    {
        since += Clock.RealDelta;
        if (since < SecondsEach || posters.Length < 2)
            return;
        shown = (shown + 1) % posters.Length;
        Turn();
    }

    private void Turn()
    {
        since = 0;
        if (posters.Length == 0)
            return;
        var poster = posters[shown];
        (poster_name.Text, poster_text.Text) = (poster.Name, poster.Text);
        var isTicket = poster.Icon == "";
        picture?.Node.Active = !isTicket;
        if (!isTicket)
            picture?.Sprite = Game.Load<Sprite>(poster.Icon);
        pass?.Active = isTicket;
        btn_poster.Node.GetBelow<Label>()?.Text = poster.Call;
        foreach (var (index, dot) in (dots?.GetAllBelow<Image>(includeInactive: true) ?? []).Index())
        {
            dot.Node.Active = index < posters.Length && posters.Length > 1;
            dot.Color = index == shown ? Here : Elsewhere;
        }
    }
}
