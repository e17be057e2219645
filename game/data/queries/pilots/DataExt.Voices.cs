namespace Tideward.Data;

/// <summary>What follows from a row's id. The id of a voice line is its skin's id followed by three digits.</summary>
public static partial class DataExt
{
    private const int VoicesPerSkin = 1000;

    public static int GetGirlSkinId(this VoiceData voice) => voice.ID / VoicesPerSkin;

    public static int GetIndex(this VoiceData voice) => voice.ID % VoicesPerSkin;

    /// <summary>What she says by now.</summary>
    public static string GetText(this VoiceData voice) =>
        voice.LaterText != "" && (voice.LaterStage == 0 ? DataTools.IsStoryOver : DataTools.JudgeStageComplate(voice.LaterStage))
            ? voice.LaterText
            : voice.Text;

    /// <summary>Where an outfit has no line of its own, the pilot says that of her first one.</summary>
    public static int GetVoiceIdFrom(this GirlSkinData skin, int index)
    {
        var own = skin.ID * VoicesPerSkin + index;
        return DatasManager.TryGet1<VoiceData>(own) is null && DatasManager.TryGet1<GirlData>(skin.GirlId) is { } pilot
            ? pilot.BasicSkin * VoicesPerSkin + index
            : own;
    }

    /// <summary>How the mouth moves to this line, or else to all lines of its skin.</summary>
    public static VoiceExData? GetExData(this VoiceData voice) =>
        DatasManager.TryGet1<VoiceExData>(voice.ID) ?? DatasManager.TryGet1<VoiceExData>(voice.GetGirlSkinId());
}
