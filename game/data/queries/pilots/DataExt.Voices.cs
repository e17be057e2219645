namespace Tideward.Data;

/// <summary>What follows from a row's id. The id of a voice line is its skin's id followed by three digits.</summary>
public static partial class DataExt
{
    private const int VoicesPerSkin = 1000;

    public static int GetGirlSkinId(this VoiceData voice) => voice.ID / VoicesPerSkin;

    public static int GetIndex(this VoiceData voice) => voice.ID % VoicesPerSkin;

    public static int GetVoiceIdFrom(this GirlSkinData skin, int index) => skin.ID * VoicesPerSkin + index;

    /// <summary>How the mouth moves to this line, or else to all lines of its skin.</summary>
    public static VoiceExData? GetExData(this VoiceData voice) =>
        DatasManager.TryGet1<VoiceExData>(voice.ID) ?? DatasManager.TryGet1<VoiceExData>(voice.GetGirlSkinId());
}
