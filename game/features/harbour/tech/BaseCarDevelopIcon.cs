/*
 * Draws the tech tree: icons for the techs and lines between them. Neither keeps the progress
 * itself; both look up the level through the icon's techId, so their Refresh has to run after a
 * level changes. For a line, Refresh picks the style and marks it dirty, and Build then draws the
 * mesh from the boxes at both ends.
 */
namespace Tideward.Features.Harbour;

/// <summary>A node of the tech tree, with a picture of what it improves.</summary>
public sealed class BaseCarDevelopIcon : Component
{
    private static readonly Color Closed = Color.FromHex(0x8FBEDD);

    public int techId;

    [Part(".")] public Button button = null!;
    [Part(".")] private StateMachine motion = null!;
    [Part] private IconSwitcher top = null!;
    [Part] private Image icon = null!;
    [Part] private Node badge = null!, select = null!;
    [Part] private Label level = null!;

    public void Refresh(bool isChosen)
    {
        var node = DatasManager.Get<MCVTechTreeData>(techId)!;
        var current = node.GetCurrentLevel();
        // A learned level is tested first, so it decides the look whatever IsActive says. The icon
        // colour below follows the same order.
        top.SelectIndex = current > 0 ? 2 : node.IsActive() ? 1 : 0;
        icon.Sprite = Game.Load<Sprite>(node.Icon);
        icon.Color = current > 0 ? Palette.Ink : node.IsActive() ? Color.White : Closed;
        badge.Active = current > 0;
        level.Text = $"{current}";
        select.Active = isChosen;
    }

    public void LevelUpEffect() => motion.Play("Learn");
}

/// <summary>
/// The line from one node to the next: gold once both are learned, dashed while the next one can be learned, and dotted until
/// then.
/// </summary>
public sealed class BaseCarDevelopLine : Graphic
{
    private static readonly Color Dark = Color.FromHex(0x0F2F52), Gold = Palette.Buoy, Pale = Color.FromHex(0xBFE3F6);

    /// <summary>The nodes at its ends.</summary>
    public Node? from, to;

    private int lineStyle;

    public void Refresh()
    {
        var (before, after) = (LevelOf(from), LevelOf(to));
        // The near end decides first: while it is unlearned the line is dotted, even if the far
        // end has a level.
        lineStyle = before == 0 ? 0 : after == 0 ? 1 : 2;
        MarkDirty();
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        if (from?.Get<Box>() is not { } start || to?.Get<Box>() is not { } end)
            return;
        var (a, b) = (start.At, end.At);
        switch (lineStyle)
        {
            case 2:
                // The wider dark stroke has to come first; the gold one on top leaves 2.5 of it
                // visible on each side.
                Add(mesh, a, b, 11, Dark);
                Add(mesh, a, b, 6, Gold);
                break;
            case 1:
                Add(mesh, a, b, 9, Dark);
                Dash(mesh, a, b, 4, 9, 8, Pale);
                break;
            default:
                Dash(mesh, a, b, 2, 3, 7, Pale with { A = 0.7f });
                break;
        }
    }

    /// <summary>
    /// An end without an icon counts as unlearned.
    /// </summary>
    private static int LevelOf(Node? node) =>
        node?.Get<BaseCarDevelopIcon>() is { } icon ? DatasManager.Get<MCVTechTreeData>(icon.techId)!.GetCurrentLevel() : 0;

    private static void Dash(UIMesh mesh, Vector2 a, Vector2 b, float width, float length, float gap, Color color)
    {
        var way = (b - a).Normalized();
        // The last dash is cut at the end point. A line of 40 with dashes of 9 and gaps of 8 gets
        // 0 to 9, 17 to 26 and 34 to 40.
        for (float at = 0, whole = (b - a).Length(); at < whole; at += length + gap)
            Add(mesh, a + way * at, a + way * MathF.Min(at + length, whole), width, color);
    }

    private static void Add(UIMesh mesh, Vector2 a, Vector2 b, float width, Color color)
    {
        // Half the width along the line, then turned by a quarter to give the offset of the
        // corners on either side.
        var way = (b - a).Normalized() * width / 2;
        var side = new Vector2(-way.Y, way.X);
        mesh.AddPolygon(
        [
            new(a - side, color, Vector2.Zero), new(a + side, color, Vector2.Zero),
            new(b + side, color, Vector2.Zero), new(b - side, color, Vector2.Zero),
        ]);
    }
}
