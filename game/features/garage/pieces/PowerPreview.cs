using System.Globalization;

namespace Tideward.Features.Garage;

/// <summary>What the pilot's mecha is worth now and with another piece: the number that decides.</summary>
public sealed class PowerPreview : Component
{
    private const int SuitOffText = 10070513;
    private const float CountSeconds = 0.5f;
    private const string Format = "N0";

    private const string Damage = "输出";

    /// <summary>By it the damage counts for more in the power of whoever holds her own kind of weapon. No fight reads it.</summary>
    private const string Weight = "攻击战斗力系数";

    private const string Gain = nameof(Palette.EnoughOnDark), Loss = nameof(Palette.ShortOnDark), Warning = nameof(Palette.Buoy);

    private static readonly Color Rise = Palette.EnoughOnDark, Fall = Palette.ShortOnDark, Same = Palette.TextOnDark;

    [Part] private Label powerCaption = null!, roleBattlePower = null!, oldPower = null!, morePower = null!;
    [Part] private Label tenacity = null!, damage = null!;
    [Part] private Node comparison = null!;
    [Part("comparison/Arrow")] private Image arrow = null!;
    [Part("changes")] private StatChange[] changes = [];

    private int shown;

    /// <param name="caption">The text that says which power it is.</param>
    /// <param name="pilot">Who drives it.</param>
    /// <param name="slot">Where the other piece would go.</param>
    /// <param name="other">Without an id it leaves the slot empty; null shows the mecha as it is.</param>
    public void Show(int caption, ProtoGirl pilot, WidgetType slot, ProtoWidget? other)
    {
        var worn = WidgetGroupTools.GetWidgetDictionary(pilot) ?? [];
        var now = new MechArmorPropertyService(pilot, [.. worn.Values]);
        var then = now;
        var warning = "";
        if (other is not null)
        {
            var outfit = DataTools.Exchange(worn, slot, other);
            then = new MechArmorPropertyService(pilot, [.. outfit.Values]);
            warning = WarningOf(pilot, outfit) + WarningOfOwner(pilot, other, worn.GetValueOrDefault(slot));
        }

        // The record's power is the server's; only what changes is reckoned here.
        var power = WidgetGroupTools.GetWidgetGroup(pilot)?.BattlePower ?? 0;
        var more = (int)then.GetPropValue("机甲战斗力") - (int)now.GetPropValue("机甲战斗力");
        powerCaption.Text = DataTools.GetLanguageString(caption) + warning;
        comparison.Active = other is not null;
        arrow.Color = ColourOf(more);
        oldPower.SetNumber(power, Format);
        morePower.Text = more == 0 ? "" : $"{more:+0;−0}";
        CountTo(power + more, ColourOf(more));

        ShowShare(tenacity, now, then, "生存");
        ShowShare(damage, now, then, Damage);
        var (old, wouldBe) = (FiveStats.Of(now).Labels, FiveStats.Of(then).Labels);
        foreach (var (index, change) in changes.Index())
            change.Show(old[index], wouldBe[index]);
    }

    /// <summary>Says that a suit which is switched on would no longer be whole.</summary>
    /// <param name="pilot">Whose suit it is.</param>
    /// <param name="outfit">What she would wear.</param>
    private static string WarningOf(ProtoGirl pilot, Dictionary<WidgetType, ProtoWidget> outfit) =>
        WidgetGroupTools.GetWidgetGroup(pilot)?.IsActivated == true && SuitPropertyTool.GetOwnSuit(pilot.Id, outfit.Values) == 0
            ? "　" + Game.ToColor(DataTools.GetLanguageString(SuitOffText, ""), Warning)
            : "";

    /// <summary>The mecha that a piece comes from gets the one that it replaces. Says what that makes of it, and of its suit.</summary>
    private static string WarningOfOwner(ProtoGirl taker, ProtoWidget piece, ProtoWidget? replaced)
    {
        if (DataTools.GetWidgetOwener(piece) is not { } owner || owner.Id == taker.Id
            || WidgetGroupTools.GetWidgetDictionary(owner) is not { } theirs)
            return "";
        var slot = theirs.First(place => place.Value.Id == piece.Id).Key;
        var outfit = DataTools.Exchange(theirs, slot, replaced ?? new ProtoWidget());
        var more = DataTools.GetPowerWith(owner, outfit.Values) - DataTools.GetPowerWith(owner, theirs.Values);
        var change = $"　{DatasManager.Get<GirlData>(owner.Id)?.Name} {more:+#,0;−#,0;±0}";
        return Game.ToColor(change, more < 0 ? Loss : Gain) + WarningOf(owner, outfit);
    }

    private static Color ColourOf(float more) => more > 0 ? Rise : more < 0 ? Fall : Same;

    /// <summary>The value itself, or by how much it would change.</summary>
    private static void ShowShare(Label label, MechArmorPropertyService now, MechArmorPropertyService then, string property)
    {
        var (old, wouldBe) = (now.GetPropValue(property), then.GetPropValue(property));
        if (property == Damage)
            wouldBe *= now.GetPropValue(Weight) / then.GetPropValue(Weight);
        var rate = old == 0 ? 0 : MathF.Round((wouldBe / old - 1) * 100, 1);
        label.Color = ColourOf(rate);
        if (now == then)
            label.SetNumber((int)old, Format);
        else
            label.Text = rate == 0 ? "–" : rate.ToString("+0.0;−0.0", CultureInfo.InvariantCulture) + "%";
    }

    private void CountTo(int power, Color colour)
    {
        roleBattlePower.Color = colour;
        if (shown != power)
            roleBattlePower.DONumber(shown, power, CountSeconds, Format).InRealTime();
        shown = power;
    }
}
