namespace Tideward.Features.Shop;

/// <summary>When a good that is sold out is available again, in the largest suitable unit.</summary>
public static class RestockTime
{
    private const int RestockText = 10011775;
    private static readonly (int Seconds, int Text)[] Units =
        [(86400, 10010671), (3600, 10011031), (60, 10011032), (1, 10050321)];

    /// <summary>Empty when the time has come, or never will.</summary>
    public static string Say(long restocked)
    {
        var seconds = (DataTools.FromUnixTimestamp(restocked) - DataCenter.Data.ServerTime).TotalSeconds;
        return Array.Find(Units, unit => seconds >= unit.Seconds) is { Seconds: > 0 } largest
            ? DataTools.GetLanguageString(RestockText,
                $"{(int)seconds / largest.Seconds}{DataTools.GetLanguageString(largest.Text)}")
            : "";
    }
}
