/*
 * Walks the tables breadth first. Find puts rows that must be earned into one dictionary and
 * queues the others as starting points; Follow then takes row after row and hands the ids it leads
 * to over to Reach, which queues the earned rows it meets for the first time. When the queue is
 * empty, NoteUses collects the ids of items that something asks for, and only then are the faults
 * gathered. The four collections are never cleared, so an instance is good for one call of Find.
 */
namespace Tideward.Tools;

/// <summary>
/// Walks from a new player outwards to everything that she can come to by playing, and reports what stays outside: a stage to
/// which nothing leads, a thing that nothing gives, and one that is given and good for nothing.
/// </summary>
internal sealed class PromiseCheck : ContentCheck
{
    /// <summary>Rows of these are had only through another row. All other tables are simply there.</summary>
    private static readonly Type[] Earned =
    [
        typeof(StageData), typeof(BattleData), typeof(DropData), typeof(ItemData), typeof(WidgetData), typeof(GirlData),
        typeof(GirlSkinData), typeof(BackGroundData), typeof(BountyLevelData),
    ];

    /// <summary>
    /// The table is part of the key, because the same id is often tried in two tables, such as
    /// ItemData and WidgetData.
    /// </summary>
    private readonly Dictionary<(Type Table, int Id), BaseData> earned = [];
    /// <summary>
    /// From a row to the one that first led to it. A row counts as reached when it is a key here.
    /// </summary>
    private readonly Dictionary<BaseData, BaseData> reached = [];
    /// <summary>
    /// Rows whose links are still to be followed.
    /// </summary>
    private readonly Queue<BaseData> next = [];
    /// <summary>
    /// Ids that are asked for somewhere. It may also hold 0 and numbers that are no items, since it
    /// is only searched for the ID of an item.
    /// </summary>
    private readonly HashSet<int> used = [];

    public override IEnumerable<string> Find(BuiltContent content)
    {
        var rows = content.Tables.SelectMany(table => table).ToList();
        foreach (var row in rows)
        {
            if (IsEarned(row))
                earned[(row.GetType(), row.ID)] = row;
            else
                next.Enqueue(row);
        }

        // This has to run dry before anything below asks what was reached.
        while (next.TryDequeue(out var row))
            Follow(row);
        // Rows that were not reached count here as well: a cost gives an item its use wherever it
        // stands.
        foreach (var row in rows)
            NoteUses(row);

        // Drops and battles are walked through, because they lead on, but are not reported
        // themselves.
        var unreached = earned.Values.Where(row => !reached.ContainsKey(row) && row is not (DropData or BattleData))
            .Select(row => (
                Row: row, Fault: "Nothing leads a player to it: no row that she comes to names it in a column marked LeadsTo."));
        // Only items that were reached, so one that nothing gives is not reported twice.
        var useless = earned.Values.OfType<ItemData>().Where(item => reached.ContainsKey(item) && !IsOfUse(item))
            .Select(item => (Row: (BaseData)item, Fault: "A player can get it, and do nothing with it."));
        var closed = rows.OfType<OpenFunctionData>().Where(feature => feature.OpenCondition == OpenFunctionData.Closed)
            .Select(feature => (Row: (BaseData)feature, Fault: "The feature never opens."));
        // 0 stands for a row that waits for no stage.
        var waiting = rows.Where(row => StageAskedBy(row) is not 0 and var stage && !IsReached(stage))
            .Select(row => (Row: row, Fault: $"It waits for the stage {StageAskedBy(row)}, to which nothing leads."));
        return unreached.Concat(useless).Concat(closed).Concat(waiting)
            .Select(each => $"{each.Row.GetType().Name}.table: row {each.Row.ID}: {each.Fault}");
    }

    /// <summary>Titles for bounty come by themselves, gear is tried on wherever it is sold, and visitors never stay.</summary>
    private static bool IsEarned(BaseData row) => Earned.Contains(row.GetType()) && row is not
        (BountyLevelData { TitleType: TitleType.BountyTitle } or StageData { SceneType: SceneType.TestStage }
            or GirlData { IsVisitor: true } or ItemData { IsRetired: true });

    /// <summary>
    /// Reads the marked columns first, then the links that hang on a second column, on the row's
    /// own ID or on the key of a setting.
    /// </summary>
    private void Follow(BaseData row)
    {
        foreach (var column in DataClasses.MembersOf(row.GetType()))
        {
            if (column.RefersTo is LeadsToAttribute way)
                Reach(row, way.Tables, way.IdsIn(column.Get(row)));
        }

        switch (row)
        {
            case StageData stage:
                Reach<StageData>(row, stage.ProcessID);
                // The goods shown count as given only where the stage has no drop. With a drop,
                // they must be reached through its row, so a prize that is merely shown is not
                // taken for one that can be had.
                if (stage.Drop == 0)
                    Reach(row, [typeof(ItemData), typeof(WidgetData)], stage.AwardProview);
                if (stage.FirstDrop == 0)
                    Reach(row, [typeof(ItemData), typeof(WidgetData)], stage.FirstAwardProview);
                break;
            case GirlData pilot:
                // The first number of a slot is the widget to follow. Take gives nothing for an
                // empty slot, where an index would throw.
                foreach (var slot in (int[][])[pilot.BaseEquip1, pilot.BaseEquip2, pilot.BaseEquip3, pilot.BaseEquip4])
                    Reach<WidgetData>(row, [.. slot.Take(1)]);
                break;
            case MCVPreTaskStageData errand:
                // The errand has no column for its stage: both rows have the same ID.
                Reach<StageData>(row, errand.ID);
                break;
            case BackGroundData picture:
                Reach<GirlSkinData>(row, picture.CgGirlSkinID);
                break;
            // A setting is text, so its key tells which table the number belongs to. A value that
            // is not a whole number makes int.Parse throw and ends the check.
            case SystemConfigData { Key: "初始背景ID" } first:
                Reach<BackGroundData>(row, int.Parse(first.Value));
                break;
            case SystemConfigData { Key: "泳装活动背景碎片ID" or "HalloweenTitleItem" } prize:
                Reach<ItemData>(row, int.Parse(prize.Value));
                break;
            case GetGropData choice:
                Reach(row, [typeof(ItemData), typeof(WidgetData)], choice.Entries.Select(goods => goods.Id));
                break;
            case ItemData item:
                Open(item);
                break;
        }
    }

    /// <summary>
    /// An item leads to what it turns into when used, and UsedGetType tells in which table that is.
    /// </summary>
    private void Open(ItemData item)
    {
        // An empty list gives 0 here, which leads on only if the table has an earned row 0.
        var first = item.UsedGetPara.FirstOrDefault();
        switch (item.UsedGetType)
        {
            case UsedGetType.GetItem:
                Reach(item, [typeof(ItemData), typeof(WidgetData)], Goods.In(item.UsedGetPara).Select(goods => goods.Id));
                break;
            case UsedGetType.GetPilot:
                Reach<GirlData>(item, first);
                break;
            case UsedGetType.DropItems:
                Reach<DropData>(item, first);
                break;
            case UsedGetType.UnlockPilotSkin:
                Reach<GirlSkinData>(item, first);
                break;
            case UsedGetType.UnlockBackground or UsedGetType.UnlockPilotSkinAndBackground:
                Reach<BackGroundData>(item, first);
                break;
            case UsedGetType.GetTitle:
                Reach<BountyLevelData>(item, first);
                break;
        }
    }

    private void Reach<T>(BaseData from, params int[] ids) => Reach(from, [typeof(T)], ids);

    /// <summary>
    /// Tries each id in each table: the tables ItemData and WidgetData with the ids 7 and 8 make
    /// four pairs. A pair without an earned row is passed over in silence.
    /// </summary>
    private void Reach(BaseData from, IEnumerable<Type> tables, IEnumerable<int> ids)
    {
        foreach (var (table, id) in tables.SelectMany(_ => ids, (table, id) => (table, id)))
        {
            // TryAdd fails for a row that was reached before, so it is queued only once, and the
            // walk ends even where rows lead to each other in a circle.
            if (earned.TryGetValue((table, id), out var row) && reached.TryAdd(row, from))
                next.Enqueue(row);
        }
    }

    private static int StageAskedBy(BaseData row) => row switch
    {
        OpenFunctionData { OpenCondition: OpenFunctionData.ByStage } feature => feature.Value,
        RookieTaskData { RookieTaskType: RookieTaskType.StageCleared } task => task.RookieTaskPara2,
        ShopListData { ShopOpenType: ShopOpenType.StageCleared } shop => shop.ShopOpenPara,
        ActivityListData { ActivityOpenLimitType: ActivityListData.ByStage } season => season.Limit,
        _ => 0,
    };

    /// <summary>
    /// Also false for an id without an earned row, be it unknown or one that IsEarned leaves out.
    /// </summary>
    private bool IsReached(int stage) => earned.TryGetValue((typeof(StageData), stage), out var row) && reached.ContainsKey(row);

    /// <summary>A cost, the currency of a shop, or a value of the system table gives an item its use.</summary>
    private void NoteUses(BaseData row)
    {
        foreach (var column in DataClasses.MembersOf(row.GetType()))
        {
            // A column marked LeadsTo says where an item comes from, which is no use for it, so
            // those are left out.
            if (column.RefersTo is { } way and not LeadsToAttribute && way.Tables.Contains(typeof(ItemData)))
                used.UnionWith(way.IdsIn(column.Get(row)));
        }

        // Each number between commas and semicolons is taken for an id: "1011,5;1012" notes 1011,
        // 5 and 1012. Other text becomes 0.
        if (row is SystemConfigData setting)
            used.UnionWith(setting.Value.Split(',', ';').Select(part => int.TryParse(part, out var id) ? id : 0));
    }

    /// <summary>
    /// One of these is enough. To be sold counts only at a price above 0.
    /// </summary>
    private bool IsOfUse(ItemData item) => used.Contains(item.ID) || item.Gift != KindnessGift.None
        || item.UsedGetType != UsedGetType.None || item.ItemType == ItemType.BaseCarSkillBook
        || item is { IfCanSall: true, Price: > 0 };
}
