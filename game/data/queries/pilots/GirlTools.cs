namespace Tideward.Data;

/// <summary>Questions about a pilot that her record and the tables answer together.</summary>
public static class GirlTools
{
    /// <summary>A skill slot is numbered pilot × 100 + 1 to 4.</summary>
    private const int SlotsOfPilot = 100;

    /// <summary>Everybody who can come aboard, which leaves out those who only visit.</summary>
    public static GirlData[] Crew => Array.FindAll(DatasManager.Gets<GirlData>(), pilot => !pilot.IsVisitor);

    /// <summary>The row of each skill that the pilot has learned, at its present level.</summary>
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

    /// <summary>The mecha that a pilot of a story brings along.</summary>
    public static Dictionary<WidgetType, WidgetDataStructure> GetBaseEquips(StoryGirlData pilot) =>
        new[] { pilot.BaseEquip1, pilot.BaseEquip2, pilot.BaseEquip3, pilot.BaseEquip4 }.Index()
            .ToDictionary(slot => (WidgetType)slot.Index, slot => GetWidgetStructure(slot.Item));

    /// <param name="piece">Its row and its level.</param>
    public static WidgetDataStructure GetWidgetStructure(int[] piece)
    {
        var made = WidgetTools.CreateNewWidget(piece[0], WidgetQualityType.N);
        made.level = piece[1];
        return made;
    }

    /// <summary>
    /// What a main skill becomes in the pilot's own suit, and that suit; null for any other skill. The skill may be either form.
    /// </summary>
    public static (TrunkSkillData Skill, SuitData Suit)? InOwnSuit(TrunkSkillData? skill) =>
        Array.Find(DatasManager.Gets<SkillArrayData>(), row =>
            row.SkillID != row.ExclusiveSkillID && (row.SkillID == skill?.ID || row.ExclusiveSkillID == skill?.ID)) is { } level
        && DatasManager.TryGet1<TrunkSkillData>(level.ExclusiveSkillID) is { } form
        && DatasManager.TryGet1<GirlData>(level.ArrayID / SlotsOfPilot) is { } pilot
        && DatasManager.TryGet1<SuitData>(pilot.SuitID) is { } suit
            ? (form, suit)
            : null;

    /// <summary>The pilot's main skill as her own suit makes it, at her present level or else the first.</summary>
    public static TrunkSkillData? GetSuitSkill(int pilot)
    {
        var levels = DataCenter.Data.Girls.GetValueOrDefault(pilot)?.SkillLeveList;
        var slots = DataTools.GetGirlSkinDataByGrilId(pilot)?.SkillArray ?? new int[0, 2];
        for (var slot = 0; slot < slots.GetLength(0); slot++)
        {
            var level = levels?.GetValueOrDefault(slots[slot, 0], 1) ?? 1;
            if (DatasManager.DataUtils.GetSkillArrayData(slots[slot, 0], level) is { } row && row.SkillID != row.ExclusiveSkillID)
                return DatasManager.Get<TrunkSkillData>(row.ExclusiveSkillID);
        }

        return null;
    }
}
