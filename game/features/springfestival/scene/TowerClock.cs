namespace Tideward.Features.SpringFestival;

/// <summary>
/// The clock beside the tower: a floor is a minute. It stops at a minute to midnight, because somebody holds its hand at the top.
/// </summary>
public sealed class TowerClock : Component
{
    private const int FloorsLeftText = 10034001, MidnightText = 10034002;
    private const int Hour = 23, LastMinute = 59, FullHour = 60;
    private const float DegreesAMinute = 6;

    [Part] private Node hand = null!;
    [Part] private Label time = null!, left = null!;

    /// <param name="floor">Counted from 1; between two floors while the player climbs.</param>
    /// <param name="isNewYear">Whether the hand has been let go.</param>
    public void Show(float floor, int top, bool isNewYear)
    {
        var minute = FullHour - top + floor;
        if (!isNewYear)
            minute = MathF.Min(minute, LastMinute);
        hand.LocalAngles = new Vector3(0, 0, -DegreesAMinute * minute);
        var (shown, floorsLeft) = ((int)MathF.Round(minute), top - (int)MathF.Round(floor));
        time.Text = shown < FullHour ? $"{Hour}:{shown:00}" : "00:00";
        left.Text = floorsLeft > 0
            ? DataTools.GetLanguageString(FloorsLeftText, DataTools.GetChinaeseNummber(floorsLeft))
            : DataTools.GetLanguageString(MidnightText);
    }
}
