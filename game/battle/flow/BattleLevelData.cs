namespace Tideward.Battles.Flow;

/// <summary>What a battle is given before it starts: its rows, its script and the strength of its monsters.</summary>
public sealed class BattleLevelData
{
    private static readonly float[] DefaultRatios = [0.1373f, 0.001f, 1, 1, 1];

    private float[] monsterPropRatios = [];

    public BattleLevelData(int stageId = 0, int battleId = 0)
    {
        if (battleId == 0)
            return;
        StageData = DatasManager.Get<StageData>(stageId);
        SceneType = StageData?.SceneType ?? SceneType.None;
        CreateTestBattleData(battleId, StageData?.GetLevel() ?? 0);
        ScenarioGirl = BattleData?.ScenarioGirl ?? [];
        Log.Info($"Battle.ID = {battleId}\nStagePartData.ID={StagePartDataID}\nStagePartData.scene={StagePartData.scene}");
    }

    public float TimeLimit { get; set; } = 999;
    public SceneType SceneType { get; set; }
    public StageData? StageData { get; set; }
    public BattleData? BattleData { get; set; }
    public BattleValueData? BattleValueData { get; set; }
    public int MissionLevel { get; set; }

    /// <summary>A battle whose script is missing gets the empty one, which ends at once.</summary>
    public StagePartData StagePartData { get; set; } = new();

    /// <summary>Story pilots who join the squad; exactly four entries replace it.</summary>
    public int[] ScenarioGirl { get; set; } = [];

    public int StagePartDataID => StagePartData.ID;

    /// <summary>Factors for a monster's properties, in the order of its row.</summary>
    public float[] GetMonsterPropBattleRatio() => monsterPropRatios;

    public void CreateTestData(int stagePartId) => StagePartData = DatasManager.Get<StagePartData>(stagePartId) ?? new();

    public void CreateTestData(int stagePartId, float power)
    {
        CreateTestData(stagePartId);
        monsterPropRatios = [power, power, power, power, power];
    }

    public void CreateTestBattleData(BattleData battleData, int stageLevel) =>
        BattleValueData = DatasManager.DataUtils.GetBattleValueData(battleData, stageLevel);

    public void CreateTestBattleData(int battleDataId, int stageLevel)
    {
        BattleData = DatasManager.Get<BattleData>(battleDataId);
        MissionLevel = stageLevel;
        if (BattleData is not null)
        {
            CreateTestBattleData(BattleData, stageLevel);
            CreateTestData(BattleData.BattleCompileID);
        }

        monsterPropRatios = BattleValueData?.MonsterPara ?? DefaultRatios;
    }
}
