namespace Tideward.Battles.Skills;

/// <summary>The sounds of skills and of a boss's end: heard from their place, but over the shots around them.</summary>
public static class SkillSound
{
    private const string Skill = nameof(Skill);

    public static void Play(int soundId, BaseUnit unit) => Game.Play(soundId, unit.Node)?.Category(Skill);
}
