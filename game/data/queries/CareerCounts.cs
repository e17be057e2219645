namespace Tideward.Data;

/// <summary>What the player has done so far, as her card counts it.</summary>
public static class CareerCounts
{
    extension(DataTools)
    {
        public static int GetPlayerInfoCount(DisplayType statistic) => DataCenter.Data.protoPlayerInfo
            .FirstOrDefault(info => DatasManager.TryGet1<PlayerInfoData>(info.Key)?.DisplayType == statistic).Value?.Count ?? 0;
    }
}
