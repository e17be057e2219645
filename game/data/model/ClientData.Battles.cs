namespace Tideward.Data;

// The battles of the stage being played. On a stage map, one encounter is a series of battles fought one after another.
public sealed partial class ClientData
{
    private const int Unfought = 0;
    private const int Won = 1;

    /// <summary>The kind of the battle that is running; none outside one.</summary>
    public SceneType battleKind;

    public BattleStatisticResult? battleStatistic;

    /// <summary>The event that the stage is fought for, which the report of each battle names; 0 for none.</summary>
    public int activityId;

    /// <summary>The battles of the encounter; the stage map hands over the list of its save.</summary>
    public List<MapBattleData>? mapBattleDatas;

    private int tempMapBattleDataIndex;

    /// <summary>A battle of an encounter has got its result, which the map must save.</summary>
    public event Action? MapBattleRecorded;

    /// <summary>0 none yet, 1 won, 2 lost. Setting it also moves an encounter on to its next battle.</summary>
    public int IsBattleWin
    {
        get => isBattleWin;
        set
        {
            isBattleWin = value;
            if (hasMap && mapBattleDatas?.Find(battle => battle.isBattleWin == Unfought) is { } fought)
            {
                fought.isBattleWin = value;
                MapBattleRecorded?.Invoke();
                tempMapBattleDataIndex = mapBattleDatas.IndexOf(fought) + 1;
            }

            if (DatasManager.TryGet1<StageData>(UICommonData.stageId)?.MapID == 0)
                UICommonData.isStageWin = value == Won;
        }
    }

    public int MapBattleDataIndex => hasMap ? tempMapBattleDataIndex : 0;
    public float mapPlayerBuffvalues => CurrentMapBattle?.playerBuffvalues ?? 1;
    public float mapEnemyBuffvalues => CurrentMapBattle?.enemyBuffvalues ?? 1;
    public string mapSceneName => CurrentMapBattle?.sceneName ?? "";
    public int mapSceneMusic => CurrentMapBattle?.sceneMusic ?? 0;

    private MapBattleData? CurrentMapBattle => hasMap ? mapBattleDatas?.ElementAtOrDefault(tempMapBattleDataIndex) : null;

    /// <summary>The last battle was won and the encounter has another.</summary>
    public bool IsMapBattleWin() => isBattleWin == Won && CurrentMapBattle is not null;

    /// <summary>Chooses the encounter's first battle that has not been fought.</summary>
    public void SetMapBattleData()
    {
        tempMapBattleDataIndex = mapBattleDatas?.TakeWhile(battle => battle.isBattleWin != Unfought).Count() ?? 0;
        if (CurrentMapBattle is { } next)
            UICommonData.CurrentBattleSceneId = next.battleIndex;
    }

    /// <summary>Chooses a stage that has no map, and its first battle.</summary>
    public void InitBattleData(StageData stageData)
    {
        Game.instance.Run(ExitStage());
        UICommonData.stageId = stageData.ID;
        UICommonData.isStageWin = false;
        UICommonData.CurrentBattleSceneId = stageData.BattleID.FirstOrDefault();
        hasMap = dummy = false;
        activityId = 0;
        mapBattleDatas = null;
        girlsStatus = [];
        dummyIndices = [];
    }

    /// <summary>Gives up a stage that the server still holds as running.</summary>
    public static IEnumerator<Wait> ExitStage()
    {
        if (DataCenter.Data.User is { Battle_StageId: > 0 })
            yield return ServerManager.StageComplete(isWin: false, star: 0, killEnemyCount: 0, stageDamage: 0, skillCount: 0);
    }
}
