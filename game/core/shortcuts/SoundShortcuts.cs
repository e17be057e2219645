namespace Tideward.Core;

/// <summary>Sounds and voices. Each call answers with the playing sound, or null when there is none to play.</summary>
public static class SoundShortcuts
{
    extension(Game)
    {
        public static BaseAtom? Play(
            int criTableIndex, Node? follower = null, float startDelay = 0, float stopDelay = 0, bool showLipSync = false,
            VoiceData? voiceData = null) =>
            Game.instance.criManager.Play(criTableIndex, follower, startDelay, stopDelay, showLipSync, voiceData);

        public static BaseAtom? Play(
            CriTableData criTableData, Node? follower = null, float startDelay = 0, float stopDelay = 0, bool showLipSync = false,
            VoiceData? voiceData = null) =>
            Game.instance.criManager.Play(criTableData, follower, startDelay, stopDelay, showLipSync, voiceData);

        public static BaseAtom? Play(
            string cueSheet, string? cueName, Node? follower = null, float startDelay = 0, float stopDelay = 0,
            bool showLipSync = false, VoiceData? voiceData = null) =>
            Game.instance.criManager.Play(cueSheet, cueName, follower, volume: 1, startDelay, stopDelay, showLipSync, voiceData);

        public static BaseAtom? PlayVoice(VoiceData? voice) =>
            voice is not null && Game.GetStaticData<GirlSkinData>(voice.GetGirlSkinId()) is { } skin
                ? Game.instance.criManager.PlayVoice(skin, voice.GetIndex(), voice)
                : null;

        /// <summary>A line of the skin that the pilot wears.</summary>
        public static BaseAtom? PlayVoice(int girlId, int voice) =>
            DataTools.GetGirlSkinDataByGrilId(girlId) is { } skin ? Game.instance.criManager.PlayVoice(skin, voice) : null;

        public static bool HasVoice(int girlId, int voice) =>
            DataTools.GetGirlSkinDataByGrilId(girlId) is { } skin && Game.HasStaticData<VoiceData>(skin.GetVoiceIdFrom(voice));

        public static bool TryPlayVoice(int girlId, int voice)
        {
            if (!HasVoice(girlId, voice))
                return false;
            PlayVoice(girlId, voice);
            return true;
        }

        public static void SetVolume(SoundSetting soundSetting, float volume) =>
            Game.instance.criManager.SetVolume(soundSetting, volume);
    }
}
