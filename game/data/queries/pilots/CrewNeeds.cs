namespace Tideward.Data;

/// <summary>What the pilots could still take, those who haven't come yet among them.</summary>
public static class CrewNeeds
{
    private static IEnumerable<ProtoGirl> Everybody => GirlTools.Crew.Select(row => DataCenter.Data.Girls.GetValueOrDefault(row.ID)
        ?? new ProtoGirl { Id = row.ID, Level = 1, StarLevel = row.BasicStarLevel });

    /// <summary>The experience of all lunches in the stores.</summary>
    public static long Lunches => DataTools.GetSystemDatas<int>("机师升级道具ID").Sum(lunch =>
        (long)DataTools.GetItemNum(lunch) * (DatasManager.TryGet1<ItemData>(lunch)?.UsedGetPara.FirstOrDefault() ?? 0));

    /// <summary>Whether the stores hold all that anybody could ever use of it. False for whatever isn't meant for pilots.</summary>
    public static bool AreMet(ItemData item) => item.ItemType switch
    {
        ItemType.PilotExp => Lunches >= Everybody.Sum(ExperienceAhead),
        ItemType.StarUpItem => DataTools.GetItemNum(item.ID)
            >= Everybody.SelectMany(Stubs.CostsAhead).Where(cost => cost.Id == item.ID).Sum(cost => cost.Count),
        _ => false,
    };

    /// <summary>Until she has the last level. What fills it does nothing for her.</summary>
    private static long ExperienceAhead(ProtoGirl pilot)
    {
        var curve = DatasManager.DataUtils.girlLevelExpTool[pilot.Id];
        return Math.Max(0, curve.GetDeltaAccumulateExp(pilot.Level, pilot.Exp, curve.Levels, 0));
    }
}
