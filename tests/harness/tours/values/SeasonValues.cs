namespace Tideward.Harness.Tours;

internal sealed class SeasonValues : TourValues
{
    protected override Dictionary<string, Func<double?>> Values => new()
    {
        // The prizes that are left in the pool of the lights, and in the box of the school trip.
        ["lights.left"] = () => DataCenter.Data.activity.GetValueOrDefault(SeasonMissions.Lights)?.DrawsLeft,
        ["box.left"] = () => DataCenter.Data.activity.GetValueOrDefault(SeasonMissions.Training)?.DrawsLeft,

        // How many lamps are lit.
        ["lights.lit"] = () => DataCenter.Data.activity.GetValueOrDefault(SeasonMissions.Lights)?.ActivityMissions.Values
            .Count(mission => mission.CompleteCount > 0),

        // The stars of the guest harbour's first area, at its easiest.
        ["guests.stars"] = () => DataCenter.Data.protoVestaChapterDic.GetValueOrDefault(1).StarsIn(1),
    };
}
