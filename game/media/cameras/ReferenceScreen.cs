namespace Tideward.Media;

/// <summary>The screen that scenes are composed for, and how much larger another one has to show them.</summary>
internal static class ReferenceScreen
{
    private const double Width = 1136, Height = 640;

    /// <summary>Above 1 on a screen that is taller for its width; otherwise 1.</summary>
    public static float TallerBy =>
        Screen.Height / (double)Screen.Width > Height / Width
            ? (float)(Math.Round(Width / Screen.Width * Screen.Height) / Height)
            : 1;

    /// <summary>Above 1 on a screen that is wider for its height.</summary>
    public static float WiderBy => (float)(Math.Round(Height / Screen.Height * Screen.Width) / Width);
}
