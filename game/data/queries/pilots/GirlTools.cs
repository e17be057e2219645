namespace Tideward.Data;

/// <summary>Questions about a pilot that her record and the tables answer together.</summary>
public static class GirlTools
{
    /// <summary>Everybody who can come aboard, which leaves out those who only visit.</summary>
    public static GirlData[] Crew => Array.FindAll(DatasManager.Gets<GirlData>(), pilot => !pilot.IsVisitor);

    /// <summary>The row of each skill that she has learned, at its present level.</summary>
    public static List<SkillArrayData> GetUnlockedSkillArrayDatas(ProtoGirl protoGirl)
    {
        var rows = new List<SkillArrayData>();
        foreach (var (arrayId, level) in protoGirl.SkillLeveList)
        {
            if (DatasManager.DataUtils.GetSkillArrayData(arrayId, level) is { } row)
            {
                rows.Add(row);
            }
            else
            {
                Log.Error($"角色{protoGirl.Id}找不到SkillArrayData{arrayId}");
            }
        }

        return rows;
    }
}
