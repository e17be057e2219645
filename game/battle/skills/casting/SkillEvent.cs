/*
 * Carries the skill, its unit and its data to listeners; SkillManager fills one with Init, sets
 * SkillInfo, dispatches it and gives it back to the pool.
 */
namespace Tideward.Battles.Skills;

/// <summary>Tells a unit's listeners that one of its skills began or ended.</summary>
public sealed class SkillEvent : GameEvent
{
    public static readonly EventName<SkillEvent> SKILL_START = new("skillStart");
    public static readonly EventName<SkillEvent> SKILL_END = new("skillEnd");
    public static readonly EventName<SkillEvent> SKILL_COOLED = new("skillCooled");

    public BattleButtonType buttonType;
    public ICastable? skill;
    public IEntity? unitEntity;

    public ActionSkillInfo? SkillInfo { get; set; }

    public SkillEvent Init(string type, IEntity entity, ICastable cast)
    {
        Type = type;
        unitEntity = entity;
        skill = cast;
        return this;
    }

    /// <summary>
    /// Drops the references too, so that a reused event neither shows nor keeps alive the previous
    /// skill.
    /// </summary>
    public override void Reset()
    {
        base.Reset();
        buttonType = BattleButtonType.NONE;
        skill = null;
        unitEntity = null;
        SkillInfo = null;
    }
}
