namespace Tideward.Media;

public sealed partial class CriManager
{
    public const string VoicePrefix = "CV_";

    /// <summary>The one voice set that the program carries before any content is installed.</summary>
    private const string PackagedVoice = "Rezidiz";

    private const string CrewSetting = "greeters";

    // Pilots talk all through a battle, so what a line needs is looked up once.
    private readonly Dictionary<(string VoiceSet, VoiceInner Kind), (string Sheet, string Cue)> lineNames = [];
    private readonly Dictionary<string, MouthData?> mouthRows = [];

    private BaseAtom spoken;
    private bool isSpokenRemark;

    /// <summary>The voice sets of the content.</summary>
    public static IReadOnlyList<string> CVs =>
        [.. from path in AssetBundleManager.instance?.criItems?.Keys ?? Enumerable.Empty<string>()
            let name = Path.GetFileNameWithoutExtension(path)
            where name.StartsWith(VoicePrefix, StringComparison.Ordinal)
            select name[VoicePrefix.Length..]];

    private bool IsSpeaking => spoken.state == BaseAtom.State.Playing;

    /// <summary>Only one pilot speaks at a time. A new line cuts the last one short, and a casual remark is left out.</summary>
    public BaseAtom? PlayVoice(GirlSkinData girlSkinData, int index, VoiceData? voiceData)
    {
        var voiceSet = girlSkinData.GirlVoice;
        if (string.IsNullOrEmpty(voiceSet))
        {
            Log.Warn($"机师皮肤{girlSkinData.ID}语音不存在");
            return null;
        }

        var kind = (VoiceInner)index;
        return IsRemark(kind) && IsSpeaking ? null : Speak(voiceSet, kind, voiceData, ShowsMouth(kind));
    }

    /// <returns>Null when the skin has no record of that line.</returns>
    public BaseAtom? PlayVoice(GirlSkinData girlSkinData, int index) =>
        DatasManager.Get<VoiceData>(girlSkinData.GetVoiceIdFrom(index), false) is { } voice
            ? PlayVoice(girlSkinData, index, voice)
            : null;

    /// <summary>Whoever speaks falls silent, so that even a remark will be heard: the player has asked for it.</summary>
    public void HushVoice()
    {
        spoken.Stop();
        spoken = default;
    }

    public BaseAtom PlayRandomVoice(VoiceInner voice) => Speak(GetRandomCV(), voice, voiceData: null, showLipSync: false);

    /// <summary>Somebody of the player's crew, once she has one: the title screen is among friends.</summary>
    public string GetRandomCV()
    {
        var voices = AssetBundleManager.instance is { useDownloadVersion: true } ? CVs : [];
        if (voices.Intersect(Preferences.GetString(CrewSetting).Split(',')).ToList() is { Count: > 0 } crew)
            voices = crew;
        return voices.Count > 0 ? voices[Whim.Range(0, voices.Count)] : PackagedVoice;
    }

    /// <summary>Notes who is aboard, for the greetings before the next login.</summary>
    public static void RememberCrew() => Preferences.Set(CrewSetting, string.Join(',',
        DatasManager.Gets<GirlSkinData>().Where(skin => DataCenter.Data.Girls.ContainsKey(skin.GirlId))
            .Select(skin => skin.GirlVoice).Distinct()));

    private static MouthData? FindMouthData(string sheet) =>
        Array.Find(DatasManager.Gets<MouthData>(), row => VoicePrefix + row.Name == sheet);

    /// <summary>Uses the recorded movement for the line, or else analyses its sound.</summary>
    private VoiceMouth MouthFor(AtomPlayer player, VoiceData? voice)
    {
        var source = player.Source;
        var row = mouthRows.GetValueOrDefault(source.Sheet) ?? (mouthRows[source.Sheet] = FindMouthData(source.Sheet));
        return useRecordData && row?.data.GetValueOrDefault(source.CueName) is { } record
            ? player.RecordedMouth.Follow(voice, record)
            : new LiveMouth(source, voice, LiveMouths);
    }

    private BaseAtom Speak(string voiceSet, VoiceInner kind, VoiceData? voiceData, bool showLipSync)
    {
        if (!lineNames.TryGetValue((voiceSet, kind), out var line))
            lineNames[(voiceSet, kind)] = line = (VoicePrefix + voiceSet, voiceSet + kind);
        isSpokenRemark = IsRemark(kind);
        spoken.Stop();
        return spoken = Play(line.Sheet, line.Cue, showLipSync: showLipSync, voiceData: voiceData);
    }

    private static bool IsRemark(VoiceInner kind) =>
        kind is VoiceInner._item or VoiceInner._ready or VoiceInner._danger or VoiceInner._moveout or VoiceInner._move
            or >= VoiceInner._hurt;

    /// <summary>These lines are spoken where no pilot is in the picture.</summary>
    private static bool ShowsMouth(VoiceInner kind) => kind is < VoiceInner._task or > VoiceInner._sub_title;
}
