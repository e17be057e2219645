namespace Tideward.Battles.Skills;

/// <summary>An action skill's row, with the power and the origin that its owner gives it.</summary>
public sealed class ActionSkillInfo(int skillActionID, int trunkSkillID = 0)
{
    /// <summary>A missing row is logged, and gives a skill that does nothing.</summary>
    public SkillEffectData Data { get; } = DatasManager.Get<SkillEffectData>(skillActionID) ?? new();

    public int TrunkSkillID => trunkSkillID;

    public TriggerInfo? TriggerInfo { get; set; }

    public InjuryData InjuryData { get; set; } = InjuryData.DefaultPowerData;

    public SourceData SourceData { get; set; } = new() { sourceType = SourceType.Driver, skillID = skillActionID };

    /// <summary>The row's range, unless a weapon has put its own in that place.</summary>
    public RangeData AttackRangeData
    {
        get => field ?? Data.rangeData;
        set;
    }

    public int ID => skillActionID;

    public string Name => Data.Name;

    public GameAction? GameActionData => Data.action;

    public SkillAttackData? SkillAttackData => Data.attackData;

    public RangeData SkillRangeData => Data.rangeData;

    public bool StopAnimators => Data.stopAnimatiors;

    public bool CanMoveWhenCasting => Data.canMoveWhenCasting;
}
