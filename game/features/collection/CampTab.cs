/*
 * Draws the tab of one camp beside an open album: its emblem, its names and how much of it is
 * collected. Filling a tab leaves it unchosen; the page then marks one tab as chosen and the
 * others as not. The page also reads from the tabs which camp has something to show, to open the
 * album there.
 */
using System.Text.RegularExpressions;

namespace Tideward.Features.Collection;

/// <summary>The flag of a camp beside its sheet.</summary>
public sealed partial class CampTab : Component
{
    private static readonly Color Lit = Color.White, Dull = Color.FromHex(0xD5DDEE);
    private static readonly Color Pale = Color.FromHex(0x7F93BC);
    private static readonly Color Disc = Color.FromHex(0x3A4A74);

    [Part(".")] public Button button = null!;

    [Part("Flag")] private IconSwitcher flag = null!;
    [Part] private Label zhenyingName = null!, zhenyingEnglishName = null!, hint = null!;
    [Part] private Image zhengyingIcon = null!, disc = null!;
    [Part] private Box inside = null!;

    public CampCnNameData Camp { get; private set; } = null!;

    /// <summary>
    /// Must be set before Chosen, which takes the colour of the count from it.
    /// </summary>
    public bool HasAny { get; private set; }

    public bool Chosen
    {
        set
        {
            flag.SelectIndex = value ? 1 : 0;
            disc.Color = value ? Palette.Foam : Disc;
            zhengyingIcon.Color = value ? Palette.Ink : Dull;
            zhenyingName.Color = value ? Lit : Dull;
            // On a tab that is not chosen, the count stands out as soon as something of the camp
            // is collected.
            hint.Color = value ? Lit : HasAny ? Palette.Buoy : Pale;
        }
    }

    /// <summary>
    /// Two camps have fixed names. The others get theirs from the name of the GirlCamp value, so
    /// renaming that value changes the text on the tab.
    /// </summary>
    public static string EnglishNameOf(CampCnNameData camp) => camp.WidgetCamp switch
    {
        WidgetCamp.Normal => "STANDARD",
        WidgetCamp.Arkon => "RELICS",
        _ => Humps().Replace($"{camp.GirlCamp}", " ").ToUpperInvariant(),
    };

    /// <summary>A white shape, to be coloured. Machines without a camp have a plain one.</summary>
    public static string EmblemOf(CampCnNameData camp) => camp.IfScreenGirl
        && GirlTools.Crew.FirstOrDefault(pilot => pilot.GirlCamp == camp.GirlCamp) is { } pilot
            ? $"{pilot.GirlCampIcon}_big"
            : camp.WidgetCamp == WidgetCamp.Arkon ? "icon_spiral-shell" : "icon_wooden-crate";

    public static (int Got, int Total) ProgressOf(CampCnNameData camp, int kind)
    {
        // These three are only queries; none runs until the switch below counts the one that the
        // album needs.
        var pilots = GirlTools.Crew.Where(pilot => pilot.GirlCamp == camp.GirlCamp);
        var suits = DatasManager.Gets<SuitData>().Where(suit => suit.WidgetCamp == camp.WidgetCamp);
        var series = DatasManager.Gets<WidgetIntroData>().Where(row => row.WidgetCamp == camp.WidgetCamp);
        return kind switch
        {
            0 => (pilots.Count(pilot => DataTools.JudgeGirlCollect(pilot.ID)), pilots.Count()),
            1 => (DataTools.GetSuitWidgetGetedCountByList(suits), DataTools.GetSuitWidgetTotalCountByList(suits)),
            _ => (DataTools.GetIntroWidgetGetedCountByList(series), DataTools.GetIntroWidgetTotalCountByList(series)),
        };
    }

    public void Show(CampCnNameData camp, int kind, float pitch)
    {
        Camp = camp;
        Node.Name = $"Camp{camp.WidgetCamp}";
        var (got, total) = ProgressOf(camp, kind);
        HasAny = got > 0;
        zhenyingName.Text = camp.WidgetCampCn;
        zhenyingEnglishName.Text = EnglishNameOf(camp);
        hint.Text = $"{got}/{total}";
        zhengyingIcon.Sprite = Game.Load<Sprite>(EmblemOf(camp));
        // The content shrinks with the room for a tab but never grows: a pitch of 37 gives (37 -
        // 6) / 62 = 0.5, and from 68 on it stays at 1.
        inside.Node.LocalScale = new Vector3(Math.Min(1, (pitch - 6) / 62));
        // This also applies the colours, so it has to follow HasAny.
        Chosen = false;
    }

    /// <summary>
    /// Matches the empty place between a small and a capital letter, so WhiteGull becomes WHITE
    /// GULL; capitals in a row stay together.
    /// </summary>
    [GeneratedRegex("(?<=[a-z])(?=[A-Z])")]
    private static partial Regex Humps();
}
