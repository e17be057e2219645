using static Tideward.Data.DataTools;

namespace Tideward.Data;

/// <summary>Whether there are expeditions, how many may be out at once, and the words for them.</summary>
public static class Expeditions
{
    /// <summary>The row, and the record, of the post that the player's first crew answers.</summary>
    public const int FirstVoyage = 99999;

    private const int FirstVoyageText = 10050314;
    private const int FirstExpeditionTypeText = 10010666;
    private const int UndecidedText = 10010670;
    private const int DaysText = 10010671;
    private const int UnknownText = 10010028, FirstKindText = 10013452;
    private const int DaysStyle = 0;
    private const int ClockStyle = 1;

    extension(DataTools)
    {
        public static bool HasExpedition() => DataCenter.Data.protoExpeditionMission.Count > 0;

        public static int GetExpeditionQueue() => DataTools.GetLastArea()?.ExpeditionQueue ?? 0;

        public static string GetExpeditionMissionType(ExpeditionMissionData mission) =>
            mission.ID == FirstVoyage ? GetLanguageString(FirstVoyageText) : GetExpeditionMissionType(mission.MissionType);

        /// <summary>How long it takes, from 1 (the fastest) to 4.</summary>
        public static string GetExpeditionMissionType(int type) =>
            GetLanguageString(type is >= 1 and <= 4 ? FirstExpeditionTypeText + type - 1 : UndecidedText);

        public static string GetExpeditionAreaName(int type) =>
            DatasManager.TryGet1<AreaData>(type)?.Name ?? GetLanguageString(UnknownText);

        public static string GetExpeditionMCVTypeName(int mcvMissionType) =>
            GetLanguageString(mcvMissionType is >= 1 and <= 4 ? FirstKindText + mcvMissionType - 1 : UnknownText);

        /// <summary>
        /// Seconds as a clock. From one day on, style 0 gives whole days, style 1 days and clock, any other nothing.
        /// </summary>
        public static string GetExpeditionTime(long time, int style) => (TimeSpan.FromSeconds(time), style) switch
        {
            ({ Days: < 1 } span, _) => $@"{span:hh\:mm\:ss}",
            (var span, DaysStyle) => span.Days + GetLanguageString(DaysText),
            (var span, ClockStyle) => $@"{span:dd\-hh\:mm\:ss}",
            _ => "",
        };
    }
}
