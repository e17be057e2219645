namespace Tideward.Features.Recruiting;

/// <summary>Says of a pilot whom a port promises, and who can't come yet, when she will.</summary>
public static class Absence
{
    private const int AreaText = 10056020, StoryText = 10056021;

    /// <summary>Who is shown while she can't come.</summary>
    public static Color Faded { get; } = new(0.45f, 0.48f, 0.58f);

    /// <summary>Nothing for one who can come now.</summary>
    public static string Of(GirlData pilot, int pool) =>
        Array.Find(
            DatasManager.Gets<RecruitLibraryData>(), entry => entry.Pool == pool && DataTools.PilotOf(entry.StuffID) == pilot)
            is not { } entry || Newcomers.Hers.CanCome(entry) ? ""
        : DatasManager.TryGet1<AreaData>(entry.Area) is { } area ? DataTools.GetLanguageString(AreaText, area.Chapter)
        : DataTools.GetLanguageString(StoryText);
}
