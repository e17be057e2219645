/*
 * Fills the side panel for one tech: its level, the effect now and after the next level, and what
 * that level demands. Show compares the tech's level rows with the player's progress, and leaves
 * in Objection the first reason against learning, which the page checks before it asks the server.
 */
using Tideward.Features.Shop;

namespace Tideward.Features.Harbour;

/// <summary>The chosen blueprint: what its next level gives and takes.</summary>
public sealed class BlueprintPanel : Component
{
    private const int BaseTooLowText = 10013183, TooFewText = 10013184, NotYetText = 10013185;
    private const float Faded = 0.55f;

    private static readonly Color Red = Palette.Short;

    [Part] private Label rightName = null!, englishName = null!, rightLevel = null!, rightDesc = null!;
    [Part] private Label rightValueOld = null!, rightValueNew = null!, rightBaseLevel = null!;
    [Part] private Image rightIcon = null!;
    [Part] private Node nextPanel = null!, arrow = null!;
    [Part] private NeedCell[] needItems = [];
    [Part("btn_upgrade/Text")] private Group face = null!;

    /// <summary>The text that says why it cannot be learned now; null when it can.</summary>
    public int? Objection { get; private set; }

    public void Show(MCVTechTreeData node)
    {
        var current = node.GetCurrentLevel();
        var levels = DatasManager.Gets<MCVTechTreeLevelData>().Where(row => row.TechId == node.ID).ToList();
        // Rows are matched by level, not by position. At level 0 there may be no current row, and
        // at the top there is no next one.
        var (now, next) = (levels.Find(row => row.TechLevel == current), levels.Find(row => row.TechLevel == current + 1));
        (rightName.Text, englishName.Text) = (node.Name, node.EnglishName);
        // Max throws on an empty list, so a tech needs at least one level row.
        rightLevel.Text = $"{current} / {levels.Max(row => row.TechLevel)}";
        rightIcon.Sprite = Game.Load<Sprite>(node.Icon);
        rightDesc.Text = DatasManager.Get<MCVGirlSkillEffectData>((next ?? now)!.Effect)!.EffectDesc;
        rightValueOld.Text = now?.GetValueString() ?? next!.GetValueString(0);
        rightValueNew.Text = next?.GetValueString() ?? "";
        nextPanel.Active = arrow.Active = next is not null;
        Objection = null;
        if (next is null)
            return;

        var costs = Goods.In(next.ItemCost).ToList();
        NeedCell.Fill(needItems, costs);
        rightBaseLevel.Text = $"LV.{next.MCVlevel}";
        // Without base data the comparison with null is false, so the base counts as too low.
        var isBaseHigh = DataCenter.Data.MCVData?.CurLevel >= next.MCVlevel;
        rightBaseLevel.Color = isBaseHigh ? Palette.Text : Red;
        // The first obstacle wins: a tech that is not yet open says so, even if goods are short as
        // well.
        Objection = !node.IsActive() ? NotYetText
            : !isBaseHigh ? BaseTooLowText
            : costs.Exists(cost => !cost.IsHeld) ? TooFewText
            : null;
        face.Alpha = Objection is null ? 1 : Faded;
    }
}
