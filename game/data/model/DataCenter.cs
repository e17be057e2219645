namespace Tideward.Data;

/// <summary>Owns the player model and folds every successful answer into it.</summary>
public sealed partial class DataCenter : Component
{
    static DataCenter() => World.Resetting += () =>
    {
        errorQueue.Clear();
        Reset();
    };

    public static DataCenter? instance { get; private set; }

    public static DataCenter_Data Data { get; private set; } = new();

    /// <summary>
    /// Each changed stage as it was before, or null for a new one. The chapter page plays the change and clears it.
    /// </summary>
    public static Dictionary<int, ProtoStage?> StageRecords { get; } = [];

    public static Dictionary<int, ProtoAreaMission?> AreaMissionRecords { get; } = [];

    public static Dictionary<int, ProtoArea?> AreaRecords { get; } = [];

    /// <summary>Jobs that were started since their page last looked.</summary>
    public static HashSet<string> NewRecruits { get; } = [];

    public static HashSet<string> NewBuilds { get; } = [];

    /// <summary>
    /// Blocks are folded in the order of the wire, and each tells its listeners before the next is folded. A malformed one is
    /// logged and costs only itself: the server has done the operation, and will not send the others again.
    /// </summary>
    public static void Receive(ResponseOperation response)
    {
        foreach (var (kind, records) in response.ReturnCache)
            Log.Guard(() => Fold(kind, new RecordBlock(records), response.Operation));
    }

    /// <summary>One entry for each record; records of another type become null.</summary>
    public static List<T?> ProtoBaseConvertProto<T>(IEnumerable<ProtoBase> list) where T : ProtoBase =>
        [.. list.Select(record => record as T)];

    public static void Reset()
    {
        Data = new();
        UICommonData.ClearCommonData();
        StageRecords.Clear();
        AreaMissionRecords.Clear();
        AreaRecords.Clear();
        NewRecruits.Clear();
        NewBuilds.Clear();
    }

    /// <summary>
    /// Call once tables and login data are both in. Gives every won stage its follow-up, which a content update may have added,
    /// and indexes the collection records that came before the tables.
    /// </summary>
    public static void FixDataError()
    {
        IndexCollection(Data.protoCollects.Values);
        foreach (var won in Data.Stages.Values.Where(stage => stage.CompleteCount > 0).ToList())
        {
            if (DatasManager.Get<StageData>(won.Id) is not { NextScene: not 0 } row || Data.Stages.ContainsKey(row.NextScene))
                continue;
            if (DatasManager.Get<StageData>(row.NextScene) is not { SceneType: not SceneType.GuideMission } next)
                continue;

            Log.Info($"已经完成的关卡{row.Name}的后续关卡{next.Name}不存在数据，已自动添加。");
            Data.Stages[next.ID] = new() { Id = next.ID };
        }
    }

    /// <summary>The book lists suits, so a collected piece is filed under the entry of its suit.</summary>
    internal static void IndexCollection(IEnumerable<ProtoCollect> entries)
    {
        if (!DatasManager.isInit)
            return;

        foreach (var entry in entries.Where(entry => entry.CollectType != CollectTypes.Girl))
        {
            if (DatasManager.TryGet1<WidgetData>(entry.Id) is { } row)
                Data.ClientData.protoCollects[row.WidgetIntroID] = entry;
            else
                Log.Error($"图鉴找不到部件{entry.Id}");
        }
    }

    protected override void OnCreate() => instance = this;

    protected override void OnStep() => ShowNextError();

    private static void Fold(DataTypes kind, RecordBlock block, OperationCode operation)
    {
        AccountFold.Fold(kind, block, operation);
        CampaignFold.Fold(kind, block, operation);
        BaseFold.Fold(kind, block);
        EventFold.Fold(kind, block);
    }
}
