namespace Tideward.Battles.Skills;

/// <summary>The sounds of skills and of a boss's end: heard from their place, but over the shots around them.</summary>
public static class SkillSound
{
    private const int CastSound = 390003000;
    private const string Skill = nameof(Skill), Cast = nameof(Cast);

    public static void Play(int soundId, BaseUnit unit) => Game.Play(soundId, unit.Node)?.Category(Skill);

    /// <summary>A pilot's main skill, over her own shout: no other sound of a fight is louder.</summary>
    public static void PlayCast(BaseUnit pilot)
    {
        if (Game.Play(CastSound, pilot.Node) is not { } cast)
            return;
        cast.Category(Cast);
        cast.StandFirm();
    }
}
