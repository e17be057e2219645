/*
 * Builds a popup that sets out one suit as a single coloured text. The page only names its prefab
 * and closes itself; the UI class turns the data it is shown with into an InitData, and Describe
 * writes the text from that. Describe first collects the worn ids, then counts pieces while
 * listing them and looks for the suit's pilot, because the bonus lines at the end are lit by those
 * two results.
 */
using System.Text;

namespace Tideward.Features.Equipment;

/// <summary>Which pieces make a suit, what it gives, and how much of it is worn.</summary>
public sealed class SuitAlertPage : OLUIPage<SuitAlertUI>
{
    public SuitAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/PopupAlertUI/SuitAlertPage";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);

    /// <param name="Suit">The suit.</param>
    /// <param name="Mecha">Whose pieces are lit.</param>
    /// <param name="Looked">A piece that is not worn yet, and is lit as if it were.</param>
    public sealed record InitData(SuitData Suit, ProtoWidgetGroup? Mecha = null, WidgetData? Looked = null);
}

/// <summary>The suit as one text, whose lines light up.</summary>
public sealed class SuitAlertUI : BaseUI
{
    private const int TwoText = 10011722, FourText = 10011723, OwnText = 10011724, PilotText = 10011721, SkillText = 10011725;
    private const string Lit = nameof(Palette.Text), Dim = "A89F8C", Active = nameof(Palette.Enough);

    [Part] private Label title = null!, suitTxt = null!;
    [Part] private Button btn_close = null!, bgButton = null!;

    /// <param name="data">A <see cref="SuitAlertPage.InitData"/>, or the row of a suit alone.</param>
    public override void RefreshData(object? data)
    {
        // A bare suit row gets neither mecha nor looked-at piece, so every line comes out dim.
        var shown = data as SuitAlertPage.InitData ?? new((SuitData)data!);
        title.Text = shown.Suit.SuitName;
        suitTxt.Text = Describe(shown);
    }

    protected override void OnCreate() => btn_close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);

    private static string Describe(SuitAlertPage.InitData shown)
    {
        var (suit, mecha, looked) = shown;
        var wornPieces = mecha is null ? [] : WidgetGroupTools.GetWidgetDictionary(mecha);
        var worn = wornPieces.Values.Select(piece => piece.WidgetConfigId).ToHashSet();
        // Added beside what is worn, not in exchange for it; the count below still takes each kind
        // once.
        if (looked is not null)
            worn.Add(looked.ID);

        var text = new StringBuilder();
        var pieces = 0;
        int[][] kinds = [suit.SuitWeaponID, suit.SuitChestID, suit.SuitLegID, suit.SuitBackpackID];
        foreach (var ids in kinds.Where(ids => ids.Length > 0))
        {
            // Find gives 0 when none of the ids is worn, hence the tests for more than 0; the line
            // then names the kind's first id, dimmed.
            var wornId = Array.Find(ids, worn.Contains);
            pieces += wornId > 0 ? 1 : 0;
            if (DatasManager.Get<WidgetData>(wornId > 0 ? wornId : ids[0]) is { } piece)
                Line($"{piece.Name} ({DatasManager.DataUtils.GetEnumString(piece.EquipType)})", wornId > 0 ? Lit : Dim);
        }

        var isHers = false;
        var isExclusive = suit.SuitType == SuitType.Exclusive;
        // Zero ids are dropped, so a mecha whose GirlId is 0 matches no pilot.
        foreach (var pilot in isExclusive ? suit.SuitGirlID.Where(id => id != 0) : [])
        {
            var drives = mecha?.GirlId == pilot;
            isHers |= drives;
            var name = DatasManager.Get<GirlData>(pilot)?.Name;
            // The colour goes in as an argument of the sentence, so this line bypasses Line.
            text.AppendLine(DataTools.GetLanguageString(PilotText, drives ? Lit : Dim, name));
        }

        text.AppendLine();
        Bonus(TwoText, suit.Suit2Desc, pieces >= 2);
        // Needs all four kinds: a suit with ids for only three stops at 3 and keeps this dim.
        Bonus(FourText, suit.Suit4Desc, pieces == 4);
        if (isExclusive)
            Bonus(OwnText, suit.Suit5Desc, pieces == 4 && isHers);
        foreach (var owner in GirlTools.Crew.Where(pilot => pilot.SuitID == suit.ID))
        {
            if (GirlTools.GetSuitSkill(owner.ID) is { } skill)
            {
                // Lit by the mecha's activation and its pilot, whatever the count of pieces says.
                Bonus(
                    SkillText, $"{owner.Name}・{skill.TrunkSkillName}", mecha is { IsActivated: true } && mecha.GirlId == owner.ID);
            }
        }

        return text.ToString().TrimEnd();

        void Line(string words, string colour) => text.AppendLine(Game.ToColor(words, colour));

        void Bonus(int opening, string words, bool isActive)
        {
            // Without words the opening is left out too.
            if (words.Length > 0)
                Line(DataTools.GetLanguageString(opening) + words, isActive ? Active : Dim);
        }
    }
}
