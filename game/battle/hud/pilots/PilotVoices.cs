namespace Tideward.Battles.Hud;

/// <summary>Lets a pilot speak in the voice of the skin that she fights in, whether or not the player owns her.</summary>
public static class PilotVoices
{
    public static void Say(this PlayerUnit pilot, VoiceInner line) => pilot.girlCreation.Say(line);

    /// <returns>Whether the pilot is heard: a cry never cuts a line short.</returns>
    public static bool Cry(this PlayerUnit pilot, VoiceInner cry) =>
        Game.instance.criManager.PlayVoice(pilot.girlCreation.girlSkinData, (int)cry, voiceData: null) is not null;

    public static void Say(this GirlCreation pilot, VoiceInner line) =>
        Game.instance.criManager.PlayVoice(pilot.girlSkinData, (int)line);
}
