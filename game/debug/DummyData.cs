namespace Tideward.Debugging;

/// <summary>
/// Fills the player model with a made-up player who has every pilot and every mecha, to try pages without a server. What each pilot
/// wears and how they stand in their teams is kept in the settings of the device.
/// </summary>
public sealed class DummyData
{
    private const int Teams = 4, PilotsInTeam = 4;

    private readonly DataCenter_Data data;

    private DummyData(DataCenter_Data data) => this.data = data;

    public static DummyData CreateDummyDatas(DataCenter_Data data) => new(data);

    public static WidgetType ConvertEquipTypeToWidgetType(EquipPartType type) => type switch
    {
        EquipPartType.Body => WidgetType.Lorica,
        EquipPartType.Arm => WidgetType.Weapon,
        EquipPartType.Bag => WidgetType.Back,
        _ => WidgetType.Legs,
    };

    public static byte GetGirlFightStatus(int girlID) => (byte)(girlID < 4 ? girlID : 0);

    /// <summary>The pilot whose skin wears that model; the first pilot if none does.</summary>
    public static int GetGirlIDByModelID(int modelID) =>
        DatasManager.Gets<GirlSkinData>().FirstOrDefault(skin => skin.ModelID == modelID)?.GirlId ?? 1;

    public static WidgetData? GetWidgetDataByEquipID(int equipID) =>
        DatasManager.Gets<WidgetData>().FirstOrDefault(piece => piece.Model == equipID);

    public DummyData CreateData()
    {
        CreateWidgets();
        CreateGirls();
        CreateUser();
        CreateBattleDrops();
        LocalStorage.Flush();
        return this;
    }

    public void CreateWidgets()
    {
        data.Widgets.Clear();
        foreach (var row in DatasManager.Gets<WidgetData>())
        {
            // An accessory is no part of the figure, whatever its row says.
            if (row.Model == 0 || row.EquipType == EquipType.Accessory)
                continue;
            if (!DatasManager.Has<EquipData>(row.Model))
            {
                Log.Error($"没有ID为{row.ID}的EquipData，是不是ID写错了或者装备数据没提交？");
                continue;
            }

            AddNewWidget(row.ID);
        }
    }

    public void AddNewWidget(int widgetId)
    {
        var id = $"xxxxxxxxwidgetID:{widgetId}-xxxx-equipID:{DatasManager.Get<WidgetData>(widgetId)!.Model}-000";
        data.Widgets[id] = new ProtoWidget { Id = id, WidgetConfigId = widgetId };
    }

    /// <summary>A piece for each slot of one more mecha. Where all are worn, it is one of those.</summary>
    public Dictionary<WidgetType, string> GetUnusedWidgetStringIDs() => data.Widgets.Values
        .GroupBy(piece => ConvertEquipTypeToWidgetType(GetEquipDataByProtoStringID(piece.Id).type))
        .ToDictionary(slot => slot.Key, slot => slot.MinBy(DataTools.JudgeWidgetUsed)!.Id);

    public EquipData GetEquipDataByProtoStringID(string piece) =>
        DatasManager.Get<EquipData>(DatasManager.Get<WidgetData>(data.Widgets[piece].WidgetConfigId)!.Model)!;

    public void CreateGirls()
    {
        data.Girls.Clear();
        data.WidgetGroup.Clear();
        foreach (var girl in DatasManager.DataUtils.GirlIDs)
        {
            var mecha = new ProtoWidgetGroup { Id = $"{nameof(ProtoWidgetGroup)}{girl}", GirlId = girl };
            mecha.Widgets = GetGirlWidgets(girl, mecha.Id);
            data.WidgetGroup[mecha.Id] = mecha;
            data.Girls[girl] = new ProtoGirl { Id = girl, WidgetGroupId = mecha.Id };
        }
    }

    public void CreateUser()
    {
        data.User = new ProtoPlayer { UserId = 199, Name = "[NULL]", Level = 1 };
        CreateBattleGroups();
    }

    public void CreateBattleDrops()
    {
        var rows = DatasManager.Gets<WidgetData>();
        data.BattleDrop = [.. Enumerable.Range(0, Rng.Range(2, 5)).Select(_ => new ProtoBattleDrop
        {
            DropId = Rng.Pick(rows).ID,
            DropStuffType = StuffType.Widget,
        })];
    }

    /// <summary>Keeps the stored teams, unless a pilot stands in them twice or is unknown.</summary>
    public void CreateBattleGroups()
    {
        var teams = LocalStorage.battleGroups;
        if (teams is not { Count: > 0 } || HasErrorInBattleGroups(teams))
            teams = LineUp();
        data.BattleGroup.Clear();
        for (var team = 1; team <= 2; team++)
            data.BattleGroup[team] = new ProtoBattleGroup { Id = team };
        LocalStorage.battleGroups = teams;
        LocalStorage.Flush();
    }

    private List<Dictionary<int, int>> LineUp()
    {
        var teams = data.Girls.Keys.Chunk(PilotsInTeam).Take(Teams)
            .Select(team => team.Index().ToDictionary(slot => slot.Index + 1, slot => slot.Item))
            .ToList();
        while (teams.Count < Teams)
            teams.Add([]);
        return teams;
    }

    private bool HasErrorInBattleGroups(List<Dictionary<int, int>> teams)
    {
        var pilots = teams.SelectMany(team => team.Values).ToList();
        return pilots.Distinct().Count() < pilots.Count || !pilots.TrueForAll(data.Girls.ContainsKey);
    }

    /// <summary>What the pilot wore the last time, or else the mecha that she comes with.</summary>
    private Dictionary<WidgetType, string> GetGirlWidgets(int girl, string mecha)
    {
        var worn = LocalStorage.girlEquips ??= [];
        var widgets = Find(worn.GetValueOrDefault(girl) ?? []);
        if (widgets.Count == 0)
            widgets = Find(worn[girl] = GetGirlDefaultEquips(girl));
        foreach (var widget in widgets.Values)
            data.Widgets[widget].WidgetGroupId = mecha;
        return widgets;
    }

    private static Dictionary<EquipPartType, int> GetGirlDefaultEquips(int girl)
    {
        var row = DatasManager.Get<GirlData>(girl)!;
        int[][] pieces = [row.BaseEquip1, row.BaseEquip2, row.BaseEquip3, row.BaseEquip4];
        return pieces
            .Select(piece => DatasManager.Get<EquipData>(DatasManager.Get<WidgetData>(piece[0])!.Model)!)
            .ToDictionary(equip => equip.type, equip => equip.ID);
    }

    /// <summary>A piece that no longer exists is left out.</summary>
    private Dictionary<WidgetType, string> Find(Dictionary<EquipPartType, int> equips)
    {
        var found = new Dictionary<WidgetType, string>();
        foreach (var (type, equip) in equips)
        {
            var widget = data.Widgets.Values
                .FirstOrDefault(widget => DatasManager.Get<WidgetData>(widget.WidgetConfigId)!.Model == equip);
            if (widget is not null)
                found[ConvertEquipTypeToWidgetType(type)] = widget.Id;
        }

        return found;
    }
}
