namespace Tideward.Data;

/// <summary>What a pilot says when she is touched.</summary>
public static class TouchLines
{
    private const int Lines = 9;
    private const int GuestLines = 5;
    private const int FirstGuest = 110, LastGuest = 114;

    /// <summary>The pilot's own touch line, once she has one, has this number plus that of the line the player chose.</summary>
    private const int SpecialLines = 39;

    extension(DataTools)
    {
        /// <summary>Any of the pilot's lines, in the skin that is shown; null for one without a voice.</summary>
        public static VoiceData? GetRandomTouchVoiceData(GirlSkinData skin)
        {
            var special = SpecialLines + (DataCenter.Data.Girls.GetValueOrDefault(skin.GirlId)?.TouchSoundID ?? 0);
            var lines = VoiceOf(skin, special) is null ? Lines
                : skin.GirlId is >= FirstGuest and <= LastGuest ? GuestLines
                : Lines + 1;
            var line = Whim.Range(1, lines + 1);
            return VoiceOf(skin, line > Lines ? special : line);
        }

        /// <summary>
        /// On the pilot's own page she says anything, and calls the player by every name that her rapport has opened.
        /// </summary>
        public static VoiceData? GetRandomTouchVoiceData(ProtoGirl pilot)
        {
            if (DataTools.GetGirlSkinDataByGrilId(pilot.Id) is not { } skin)
                return null;
            var names = DatasManager.DataUtils.GetNameUnlockLevel(pilot.Id).Index()
                .Where(name => pilot.GoodwillLevel >= name.Item).Select(name => SpecialLines + name.Index);
            var lines = Enumerable.Range(1, Lines).Concat(names).Select(line => VoiceOf(skin, line)).OfType<VoiceData>().ToList();
            return lines.Count == 0 ? null : lines[Whim.Range(0, lines.Count)];
        }
    }

    private static VoiceData? VoiceOf(GirlSkinData skin, int line) => DatasManager.TryGet1<VoiceData>(skin.GetVoiceIdFrom(line));
}
