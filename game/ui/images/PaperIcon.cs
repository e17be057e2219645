namespace Tideward.UI;

/// <summary>An icon printed on paper: white shapes take the colour of the ink, and drawings keep theirs.</summary>
public static class PaperIcon
{
    private static readonly Color Ink = Color.FromHex(0x43557E);

    public static Color ColorOf(string icon) => icon.StartsWith("icon_", StringComparison.Ordinal) ? Ink : Color.White;

    public static void Print(this Image image, string icon)
    {
        image.Sprite = Game.Load<Sprite>(icon);
        image.Color = ColorOf(icon);
    }

    public static void Print(this Image image, int item, float alpha = 1)
    {
        image.Print(DatasManager.GetIcon(item) ?? "");
        image.Alpha = alpha;
    }
}
