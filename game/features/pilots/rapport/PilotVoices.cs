namespace Tideward.Features.Pilots;

/// <summary>The lines of a pilot: which the player may hear, and what each is called.</summary>
public static class PilotVoices
{
    /// <summary>The six lines in which the pilot calls the player by a name.</summary>
    public const int FirstName = 39, Names = 6;

    private const int LevelLine = 25, GearLine = 26;

    /// <summary>All that a guest has to say.</summary>
    private static readonly int[] VisitorLines = [0, 1, 2, 3, 11];

    /// <summary>In the skin that the pilot wears; null when it has no such line.</summary>
    public static VoiceData? GetVoice(int girlId, int line) => DataTools.GetGirlSkinDataByGrilId(girlId) is { } skin
        ? DatasManager.TryGet1<VoiceData>(skin.GetVoiceIdFrom(line))
        : null;

    /// <summary>The line with the name that she may call the player by from this level on; null if it brings none.</summary>
    public static VoiceData? NameOf(int girlId, GoodwillData? level) =>
        level is { GoodwillRewardType: GoodwillRewardType.UnlockVoice, GoodwillRewardPara: [_, var name, ..] }
            ? GetVoice(girlId, FirstName + name - 1)
            : null;

    public static List<VoiceData> ListOf(ProtoGirl pilot)
    {
        var names = DatasManager.DataUtils.GetMaxNameVoiceIndex(pilot.Id, pilot.GoodwillLevel);
        var lines = DataTools.IsVestaRole(pilot)
            ? VisitorLines
            : Enumerable.Range(0, FirstName + names)
                .Where(line => line is not ((int)VoiceInner._friendship or (int)VoiceInner._birthday or (>= 33 and < FirstName)));
        return
        [
            .. lines
                .Select(line => GetVoice(pilot.Id, line)).OfType<VoiceData>().Where(voice => voice.Text.Length > 0),
        ];
    }

    public static string GetItemNames(int line) => DataTools.GetLanguageString(line switch
    {
        < LevelLine => 10011144 + line,
        LevelLine => 10023005,
        GearLine => 10010080,
        < 33 => 10011169 + line - 27,
        _ => 10012999 + line - 33,
    });
}
