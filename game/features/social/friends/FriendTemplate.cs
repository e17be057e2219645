/*
 * Fills one neighbour's window from a card: head, names, power, the small icons of her team and,
 * through the other part of the class, the buttons. Refresh stores the list and the card first,
 * and uid and the button handlers read them later, so it must run before either is used. ShowHead
 * measures the time since her last login and derives both the light and the words about it from
 * that.
 */
namespace Tideward.Features.Social;

/// <summary>A neighbour's window: who lives there, and whether the light is on.</summary>
public sealed partial class FriendTemplate : Component
{
    private const int JustNowText = 10011090, LongAgoText = 10013826, AboutText = 10013827;
    private const int DaysText = 10013828, HoursText = 10013829, MinutesText = 10013830;
    private const int LongDays = 30, MinutesOnline = 5;

    /// <summary>There is room for so many stars side by side. More of them lie over each other.</summary>
    private const int StarsApart = 3, Overlap = -7;

    /// <summary>Every neighbour has a light of her own colour.</summary>
    private static readonly Color[] Lights =
        [new(0.96f, 0.79f, 0.55f), new(0.95f, 0.72f, 0.6f), new(0.75f, 0.87f, 0.89f), new(0.85f, 0.82f, 0.94f),
            new(0.82f, 0.9f, 0.76f)];

    private static readonly Color Asleep = new(0.42f, 0.47f, 0.68f), Dark = new(0.17f, 0.2f, 0.36f);

    [Part] private Image icon = null!, iconBackImage = null!, curtain = null!, onlineImage = null!;
    [Part] private IconSwitcher professorImage = null!;
    [Part] private Label iconLevel = null!, iconQulityText = null!, titleText = null!, levelText = null!, nameText = null!;
    [Part] private Label onlineStateText = null!, combatValueText = null!;
    [Part] private Node battleGroupParent = null!, lamp = null!, stars = null!;

    private FriendPageUI friendPageUI = null!;
    private ProtoFriendInfo protoFriendInfo = null!;

    public long uid => protoFriendInfo.Id;

    public void Refresh(FriendPageUI list, ProtoFriendInfo card, int tab)
    {
        (friendPageUI, protoFriendInfo) = (list, card);
        if (DatasManager.Get<GirlData>(card.HeadGirlId) is { } pilot)
            ShowHead(pilot, card);
        levelText.Text = $"LV.{card.Level}";
        titleText.Text = DatasManager.Get<BountyLevelData>(card.PlayerTitle)?.BoutyTitle ?? "";
        nameText.Text = card.Name;
        combatValueText.SetNumber(card.BattlePower, "N0");
        // Places beyond the end of her team get null, which the icon shows as free.
        foreach (var (place, small) in battleGroupParent.GetAllBelow<FriendSubIcon>().Index())
            small.Refresh(card.Girls.ElementAtOrDefault(place));
        ShowButton(tab);
    }

    /// <summary>
    /// Uses the largest unit that fits and drops the rest: 1 day and 5 hours become 1 day, and 90
    /// minutes become 1 hour. From 30 days on, no number is given.
    /// </summary>
    private static string Since(TimeSpan away)
    {
        if (away.TotalDays >= LongDays)
            return DataTools.GetLanguageString(LongAgoText);
        var (number, unit) = away switch
        {
            { TotalDays: >= 1 } => (away.Days, DaysText),
            { TotalHours: >= 1 } => (away.Hours, HoursText),
            _ => (away.Minutes, MinutesText),
        };
        // Only minutes can come out as 0, since the other units need at least one whole. 50
        // seconds therefore read as just now.
        return number == 0
            ? DataTools.GetLanguageString(JustNowText)
            : $"{DataTools.GetLanguageString(AboutText)}{number}{DataTools.GetLanguageString(unit)}";
    }

    private void ShowHead(GirlData pilot, ProtoFriendInfo card)
    {
        var away = DataTools.DeltaTime(card.LastLoginTime);
        // The limit itself still counts as online. The text comes from Since all the same, so
        // after 3 minutes the lamp is lit while the label speaks of 3 minutes.
        var isLit = away.TotalMinutes <= MinutesOnline;
        var head = DatasManager.Get<GirlSkinData>(card.HeadGirlSkinId)?.HeadIcon_square ?? "";
        // The sleeping picture is found by name: "mira_bust" becomes "mira_dozing". A name without
        // "_bust" stays the same and is only tinted.
        icon.Sprite = Game.Load<Sprite>(isLit ? head : head.Replace("_bust", "_dozing", StringComparison.Ordinal));
        icon.Color = isLit ? Color.White : Asleep;
        // The id picks the colour, so a player keeps hers in every list. With five lights, 10007
        // leaves 2 and takes the third.
        iconBackImage.Color = isLit ? Lights[card.Id % Lights.Length] : Dark;
        curtain.Color = isLit ? Color.White : Asleep;
        lamp.Active = isLit;
        onlineImage.Color = isLit ? new(0.27f, 0.83f, 0.7f) : new(0.55f, 0.6f, 0.67f);
        onlineStateText.Text = Since(away);

        iconLevel.Text = $"{card.HeadGirlLevel}";
        iconQulityText.Text = pilot.GirlQualityType.ToString();
        professorImage.SelectIndex = (int)pilot.ProfessionType;
        // Three stars stand 1 apart, while four or more are pushed 7 over each other. The stars
        // node must carry a Column.
        stars.Get<Column>()!.Gap = card.HeadGirlStarLevel > StarsApart ? Overlap : 1;
        foreach (var (index, star) in stars.Children.Index())
            star.Active = index < card.HeadGirlStarLevel;
    }
}
