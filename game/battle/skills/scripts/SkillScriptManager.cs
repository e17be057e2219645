namespace Tideward.Battles.Skills;

/// <summary>A script that a row names, with everything that its host knows when it is run.</summary>
public sealed record ScriptData(string name, string paramsString)
{
    public BaseUnit? caster { get; init; }

    public BaseUnit? target { get; init; }

    public IBuff? buff { get; init; }

    public Skill? skill { get; init; }

    public SkillSpecialEffect? skillSpecialEffect { get; init; }

    public TriggerInfo? triggerInfo { get; init; }

    public static ScriptData? Of(string name, string parameters) => name.Length > 0 ? new(name, parameters) : null;

    public override string ToString() => $"{name} 参数:{paramsString}";
}

/// <summary>Runs the hand-written logic that a skill, buff or special effect can name in its Scripts column.</summary>
public static class SkillScriptManager
{
    /// <summary>Null for a name that no script has.</summary>
    public static SkillScript? CreateScript(string name) => name switch
    {
        "护盾爆炸造成伤害" => new CreateDamageOnShieldBreak(),
        "BUFF移除绑定" => new RemoveBuffsOnBuffEnd(),
        "BUFF结束添加额外BUFF" => new AddBuffsOnBuffEnd(),
        "BUFF随波次结束" => new EndWithTheWave(),
        "设置BuffID跟随主动技能" => new SetBuffIDFollowActiveSkill(),
        "根据Buff刷新等级经验" => new UpdateLevelAndExpByBuffs(),
        "角色Buff结束播放动画" => new UnitPlayAnimationOnBuffEnd(),
        _ => null,
    };

    public static SkillScript? RunScript(ScriptData data)
    {
        var script = CreateScript(data.name);
        script?.Run(data);
        return script;
    }
}
