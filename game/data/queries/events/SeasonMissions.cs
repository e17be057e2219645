namespace Tideward.Data;

/// <summary>The missions of a season with a lottery, and what is fought for them.</summary>
public static class SeasonMissions
{
    /// <summary>The seasons that have such missions, by their rows in the registry.</summary>
    public const int Lights = 1, Training = 17;

    public static IEnumerable<ActivityRevozudData> Of(int season) =>
        DatasManager.Gets<ActivityRevozudData>().Where(mission => mission.ActivityID == season);

    extension(ProtoActivity season)
    {
        /// <summary>Once every pool is empty, repeatable missions have another stage, and each fight counts by the day.</summary>
        public bool IsRepeated(ActivityRevozudData mission) =>
            mission.RevozudMissionType == RevozudMissionType.Repeat && mission.EmptyStageID != 0 && season.IsDrawnOut;

        public int StageOf(ActivityRevozudData mission) => season.IsRepeated(mission) ? mission.EmptyStageID : mission.StageID;
    }
}
