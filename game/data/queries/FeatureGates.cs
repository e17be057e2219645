using static Tideward.Data.DataTools;
using static Tideward.Data.OpenFunctionData;

namespace Tideward.Data;

/// <summary>Which features are open to the player, and what she is told of those that are not.</summary>
public static class FeatureGates
{
    private const int ClosedText = 10010665;
    private const int OpensAtLevelText = 10011462;
    private const int OpensAfterStageText = 10011463;
    private const int AfterStageHint = 10011464;
    private const int AtLevelHint = 10011465;
    private const int OpeningTimePattern = 10013444;

    /// <summary>A feature that opens at a level shows itself this many levels before.</summary>
    private const int LevelsInSight = 5;

    private const int TimedDungeon = 35;

    /// <summary>Null when no time has been set, which leaves it open.</summary>
    private static DateTime? TimedDungeonOpening =>
        DatasManager.Gets<SystemConfigData>().FirstOrDefault(row => row.Key == "艾琳娜个人副本开启时间") is { } set
            ? DataTools.ToDateTime(set.Value)
            : null;

    /// <summary>A feature without a row is open, and the personal stories are never closed for good.</summary>
    public static bool IsOpen(ButtonOpenType feature, int level, Func<int, bool> hasWon) =>
        DatasManager.TryGet1<OpenFunctionData>((int)feature) is not { } row
        || (feature, row.OpenCondition) is (ButtonOpenType.PersonalStory, Closed)
        || row.IsOpen(level, hasWon);

    extension(DataTools)
    {
        /// <summary>Whether the feature with these remarks is open to the player. One that has no row always is.</summary>
        public static bool CheckButtonOpen(string btnTypeStr) =>
            DatasManager.isInit && (GetOpenFunctionDataByStr(btnTypeStr) is not { } row || CheckButtonOpen(row));

        public static bool CheckButtonOpen(ButtonOpenType btnType) =>
            DatasManager.isInit && IsOpen(btnType, DataCenter.Data.User?.Level ?? 0, DataTools.JudgeStageComplate);

        public static bool CheckButtonOpen(OpenFunctionData Ofdata) =>
            Ofdata.IsOpen(DataCenter.Data.User?.Level ?? 0, DataTools.JudgeStageComplate);

        /// <summary>
        /// Whether a button of the feature is shown at all: from the moment when the player can reach what opens it, a stage in
        /// waters that she sails or a level that is near.
        /// </summary>
        public static bool IsButtonInSight(ButtonOpenType btnType) =>
            CheckButtonOpen(btnType) || DatasManager.TryGet1<OpenFunctionData>((int)btnType) switch
            {
                { OpenCondition: ByLevel } row => CheckLevelOpenState(row.Value - LevelsInSight),
                { OpenCondition: ByStage } row => DatasManager.TryGet1<StageData>(row.Value) is { } stage
                    && DataCenter.Data.areas.ContainsKey(stage.AreaID),
                _ => false,
            };

        /// <summary>What opens the feature, in the few words that a button has room for.</summary>
        public static string GetButtonLockHint(ButtonOpenType btnType) =>
            DatasManager.TryGet1<OpenFunctionData>((int)btnType) switch
            {
                { OpenCondition: ByLevel } row => GetLanguageString(AtLevelHint, row.Value),
                { OpenCondition: ByStage } row =>
                    GetLanguageString(AfterStageHint, DatasManager.TryGet1<StageData>(row.Value)?.Title),
                _ => "",
            };

        public static bool CheckLevelOpenState(int level) => DataCenter.Data.User?.Level >= level;

        public static OpenFunctionData? GetOpenFunctionDataByStr(string btnTypeStr) =>
            DatasManager.isInit ? DatasManager.DataUtils.openFunctionDataCache.GetValueOrDefault(btnTypeStr) : null;

        public static string GetButtonOpenTypeString(ButtonOpenType buttontype) =>
            DatasManager.TryGet1<OpenFunctionData>((int)buttontype)?.Remarks ?? "";

        public static string? GetOpenFunctionString(int openFunctionId) =>
            DatasManager.DataUtils.GetOpenFunctionString("Openfunction", openFunctionId);

        /// <summary>What opens the feature; it does not check whether that has happened since.</summary>
        public static string ShowButtonLockAlertStr(string openTyprStr) => GetOpenFunctionDataByStr(openTyprStr) switch
        {
            { OpenCondition: Closed } => GetLanguageString(ClosedText),
            { OpenCondition: ByLevel } row => Opens(OpensAtLevelText, row, row.Value),
            { OpenCondition: ByStage } row => Opens(OpensAfterStageText, row, DatasManager.Get<StageData>(row.Value)?.Title),
            _ => "",
        };

        /// <summary>A dungeon that names no stage is never locked.</summary>
        public static bool CheckDungeonUnlocked(DungeonData dungeonData) =>
            dungeonData.UnlockStageID == 0 || DataTools.JudgeStageComplate(dungeonData.UnlockStageID);

        public static bool CheckDungeonOpenTime(DungeonData dungeonData) =>
            dungeonData.ID != TimedDungeon || TimedDungeonOpening is not { } opening || DataCenter.Data.ServerTime >= opening;

        public static string GetDungeonOpenTime() => TimedDungeonOpening?.ToString(GetLanguageString(OpeningTimePattern)) ?? "";
    }

    private static string Opens(int text, OpenFunctionData feature, object? when) =>
        GetLanguageString(text, GetOpenFunctionString(feature.ID), when);
}
