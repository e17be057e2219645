namespace Tideward.Features.Tasks;

/// <summary>An item's icon printed on paper: white shapes take the colour of the ink, and pictures keep theirs.</summary>
public static class PaperIcon
{
    private static readonly Color Ink = Color.FromHex(0x43557E);

    public static void Print(this Image image, int item, float alpha = 1)
    {
        var name = DatasManager.GetIcon(item) ?? "";
        image.Sprite = Game.Load<Sprite>(name);
        image.Color = name.StartsWith("icon_", StringComparison.Ordinal) ? Ink : Color.White;
        image.Alpha = alpha;
    }
}
