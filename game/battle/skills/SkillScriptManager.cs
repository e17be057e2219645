namespace Tideward.Battles.Skills;

/// <summary>A script that a row names, with whatever its host knows when it is run.</summary>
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
    public static void RunScript(ScriptData data) => throw new NotImplementedException($"skill scripts: {data}");
}
