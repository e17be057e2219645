/*
 * Draws one tag for each kind of pack and a countdown for a timed one. ShopUI hands the packs to
 * Refresh, which rebuilds the tags and moves Chosen if its kind has gone. A press on a tag sets
 * Chosen and then raises Changed, on which ShopUI fills the shelf. Refresh itself raises nothing.
 */
namespace Tideward.Features.Shop;

/// <summary>Opens the shop at a shelf of packs.</summary>
public readonly record struct LbShopPageType(int pageType, ShopSubtagType shopSubType);

/// <summary>The kinds of packs, and how long those are kept that are kept for the player for some days only.</summary>
public sealed class PackTags : Component
{
    private const int KeptText = 18058;
    private static readonly (TimeSpan Unit, int Text)[] Units =
    [
        (TimeSpan.FromDays(1), 10010671), (TimeSpan.FromHours(1), 10011031), (TimeSpan.FromMinutes(1), 10011032),
        (TimeSpan.FromSeconds(1), 10050321),
    ];

    [Part] private ToggleGroupHandler tags = null!;
    [Part] private Node go_libaoTime = null!;
    [Part] private Label txt_libaoTime = null!;

    private ShopSubtagType[] kinds = [];
    private ShopData? kept;

    public ShopSubtagType Chosen { get; set; } = ShopSubtagType.DailyPack;

    public event Action? Changed;

    public static bool IsFree(ShopData pack) =>
        pack.Price <= 0 && Purchases.Left(pack, DataTools.GetShopItemBuyCount(pack.ID)) > 0;

    public void Refresh(IReadOnlyList<ShopData> packs)
    {
        var first = packs.DistinctBy(pack => pack.ShopSubtagType).OrderBy(pack => pack.ShopSubtagType).ToList();
        kinds = [.. first.Select(pack => pack.ShopSubtagType)];
        // Judges each kind by its first pack; of several timed kinds the lowest gets the
        // countdown.
        kept = first.Find(pack => pack.IsTimed);
        // Taken off during registration, so that a selection made there can't run Choose.
        tags.action = null;
        tags.RegisterButton([.. first.Select(pack => pack.ShopSubtagName)], Math.Max(0, Array.IndexOf(kinds, Chosen)));
        tags.action = index => Choose(kinds[index]);
        // A kind that has gone gave index 0 above, so the first tag takes over; without packs this
        // is the enum's default.
        Chosen = kinds.ElementAtOrDefault(tags.CurrentIndex);
        foreach (var (kind, tag) in kinds.Zip(tags.toggles))
            tag.Node.Find("mark")!.Active = packs.Any(pack => pack.ShopSubtagType == kind && IsFree(pack));
    }

    protected override void OnStep()
    {
        var left = kept is null
            ? TimeSpan.Zero
            : DataTools.FromUnixTimestamp(DataTools.GetProtoShopItem(kept.ID).GiftEndTime) - DataCenter.Data.ServerTime;
        go_libaoTime.Active = left > TimeSpan.Zero;
        if (!go_libaoTime.Active)
            return;
        var name = $"<color=buoy>{kept!.ShopSubtagName}</color>";
        txt_libaoTime.Text = DataTools.GetLanguageString(KeptText, name, Clock(left));
    }

    /// <summary>The two largest parts say enough.</summary>
    private static string Clock(TimeSpan left)
    {
        // Units with a count of 0 are skipped: 1 day, 0 hours and 5 minutes gives days and
        // minutes, while 3 hours, 20 minutes and 9 seconds loses the seconds.
        var parts = new List<string>();
        foreach (var (unit, text) in Units)
        {
            var count = (int)(left / unit);
            left -= unit * count;
            if (count > 0 && parts.Count < 2)
                parts.Add($"{count}{DataTools.GetLanguageString(text)}");
        }

        return string.Join(' ', parts);
    }

    private void Choose(ShopSubtagType kind)
    {
        Chosen = kind;
        Changed?.Invoke();
    }
}
