namespace Tideward.Harness.Balance;

/// <summary>
/// A stage as it is fought. A weekly boss returns stronger, and may have its level behind its number: 1601112 is the twelfth of 16011.
/// </summary>
/// <param name="BossLevel">0 for any other stage, and for a boss as the player's wins have left it.</param>
internal readonly record struct StageAtLevel(int Id, int BossLevel = 0)
{
    /// <summary>From this number on, the last two digits are a level.</summary>
    private const int Levels = 1_000_000, LevelDigits = 100;

    private const int HighestLevel = 60, PilotLevelsPerBoss = 3;

    public StageData Row => DatasManager.Get<StageData>(Id)!;

    public string Title => $"{Row.StoryTitleNum,-3} {Row.Name}";

    /// <summary>That of the pilots who come there, who have grown as well when a boss returns.</summary>
    public int PilotLevel => Math.Min(HighestLevel, Row.SceneLevel + (BossLevel == 0 ? 0 : PilotLevelsPerBoss * (BossLevel - 1)));

    /// <summary>The values of the battle that decides it. A mission has others for each level of the player.</summary>
    public BattleValueData Values => ValuesOf(Row, Row.BattleID[0]);

    public static implicit operator StageAtLevel(int number) =>
        number < Levels ? new(number) : new(number / LevelDigits, number % LevelDigits);

    /// <summary>The one that a command names. Only a boss has levels, and no more than its row says.</summary>
    public static StageAtLevel Named(string word)
    {
        StageAtLevel stage = UnknownWordException.NumberIn(word);
        var levels = DatasManager.TryGet1<WeeklyStageData>(stage.Id)?.BossPower.Length ?? 0;
        return DatasManager.TryGet1<StageData>(stage.Id) is not null && stage.BossLevel <= levels && $"{stage}" == word
            ? stage
            : throw new UnknownWordException(word);
    }

    /// <param name="battle">One of its battles; 0 for the one that decides it.</param>
    public int PowerAsked(int battle = 0) => Row.GetRecommendedPower(BossLevel > 0 ? BossLevel : WeeklyExt.LevelOf(Id), battle);

    /// <summary>The value rows of one of its battles; for 0 of all, and first that of the one which decides the stage.</summary>
    public int[] ValueRowsOf(int battle)
    {
        var row = Row;
        return [.. (battle > 0 ? [battle] : row.BattleID).Select(each => ValuesOf(row, each).ID)];
    }

    public override string ToString() => BossLevel == 0 ? $"{Id}" : $"{Id}{BossLevel:00}";

    private static BattleValueData ValuesOf(StageData row, int battle) =>
        DatasManager.DataUtils.GetBattleValueData(DatasManager.Get<BattleData>(battle)!, row.GetLevel())!;
}
