namespace Tideward.Harness.Tours;

internal sealed class PlayerValues : TourValues
{
    protected override Dictionary<string, Func<double?>> Values => new()
    {
        ["player.level"] = () => DataCenter.Data.User?.Level,
        ["player.fighting"] = () => DataTools.GetFightingStageIndex(),
        ["player.background"] = () => DataCenter.Data.User?.BgId,
    };
}
