namespace Tideward.Media;

public sealed partial class CriManager
{
    public const string VoicePrefix = "CV_";
    public const int VoicesPerSkin = 1000;

    /// <summary>The one voice set that the program carries before any content is installed.</summary>
    private const string PackagedVoice = "Rezidiz";

    /// <summary>The voice sets that may greet the player.</summary>
    public static IReadOnlyList<string> CVs { get; } = ["Mio", "Wren", "Yun", "Sable", "Tamsin", "Oda", "Ruby"];

    public BaseAtom? PlayVoice(GirlSkinData girlSkinData, int index, VoiceData? voiceData)
    {
        var voiceSet = girlSkinData.GirlVoice;
        if (string.IsNullOrEmpty(voiceSet))
        {
            Log.Warn($"机师皮肤{girlSkinData.ID}语音不存在");
            return null;
        }
        var kind = (VoiceInner)index;
        return Play(VoicePrefix + voiceSet, voiceSet + kind, showLipSync: ShowsMouth(kind), voiceData: voiceData);
    }

    /// <returns>None when the skin has no record of that line.</returns>
    public BaseAtom? PlayVoice(GirlSkinData girlSkinData, int index) =>
        DatasManager.Get<VoiceData>(girlSkinData.ID * VoicesPerSkin + index, false) is { } voice
            ? PlayVoice(girlSkinData, index, voice)
            : null;

    public BaseAtom PlayRandomVoice(VoiceInner voice)
    {
        var voiceSet = GetRandomCV();
        return Play(VoicePrefix + voiceSet, voiceSet + voice);
    }

    public string GetRandomCV() =>
        AssetBundleManager.instance is { useDownloadVersion: true } ? CVs[Random.Shared.Next(CVs.Count)] : PackagedVoice;

    /// <summary>These lines are spoken where no pilot is in the picture.</summary>
    private static bool ShowsMouth(VoiceInner kind) => kind is < VoiceInner._task or > VoiceInner._sub_title;
}
