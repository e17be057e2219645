/*
 * Draws one gear set in the list and opens the window for making it. Show gathers the pieces from
 * the rows of the set and the costs from the set itself, and Fill spreads each over a fixed row of
 * cells.
 */
using Tideward.Features.Building;

namespace Tideward.Features.PersonalStory;

/// <summary>A set of a pilot's own gear: its four pieces, and what they are made of.</summary>
public sealed class DevelopCell : Component
{
    private const int Lesson = 23, LessonStep = 2;

    [Part(".")] private Button button = null!;
    [Part] private Label suitName = null!;
    [Part("grid")] private BackPackCell[] pieces = [];
    [Part("costs")] private BackPackCell[] costs = [];

    public void Show(RoleDevelopFrontData front)
    {
        Node.Name = $"Set{front.RoleDevelopFrontID}";
        suitName.Text = front.RoleDevelopFrontTitle;
        var rows = RoleDevelopData.Of(front.RoleDevelopFrontID);
        // Several rows can show the same piece, so repeats are dropped: 7, 7, 8, 9 fills three
        // cells.
        Fill(pieces, [.. rows.Select(row => row.RoleDevelopShow[0, 0]).Distinct()]);
        Fill(costs, front.RoleDevelopFrontShow);
        button.OnClick = _ =>
        {
            new FunnelStep("124_Tutorial_Select_Rezidiz_SpecialGear", Guide: Lesson, Step: LessonStep).Report();
            OLUIPage.ShowPage<PersonalStoryDevelopAlertPage>(front.RoleDevelopFrontID);
        };
    }

    private static void Fill(BackPackCell[] cells, int[] goods)
    {
        foreach (var (place, cell) in cells.Index())
        {
            // Cells beyond the goods are hidden, and goods beyond the cells are not shown.
            cell.Node.Active = place < goods.Length;
            if (cell.Node.Active)
                cell.ShowDropItem(goods[place], showTips: false, quality: WidgetQualityType.SR);
        }
    }
}
