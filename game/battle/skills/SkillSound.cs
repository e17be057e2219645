namespace Tideward.Battles.Skills;

/// <summary>The sounds of skills and of a boss's end: heard from their place, but over the shots around them.</summary>
public static class SkillSound
{
    private const int CastSound = 390003000;

    /// <summary>Comrades are heard behind the pilot whom the player steers.</summary>
    private const float AsideVolume = 0.56f;

    private const string Skill = nameof(Skill), Cast = nameof(Cast);

    public static void Play(int soundId, BaseUnit unit) => Game.Play(soundId, unit.Node)?.Category(Skill);

    /// <summary>
    /// A pilot's main skill, over her own shout: if the player steers her, no other sound of a fight is louder. Above the blow, which
    /// all have, her own instrument begins her tune.
    /// </summary>
    public static void PlayCast(BaseUnit pilot)
    {
        Stress(Game.Play(CastSound, pilot.Node), pilot);
        if (pilot is PlayerUnit { girlCreation.girlSkinData.GirlVoice: { Length: > 0 } voice })
            Stress(Game.Play("UI", $"Skill_Call_{voice}", pilot.Node), pilot);
    }

    private static void Stress(BaseAtom? sound, BaseUnit pilot)
    {
        if (sound is not { } cast)
            return;
        cast.Category(Cast);
        cast.StandFirm();
        if (pilot != Battle.CurrentPlayer)
            cast.Volume *= AsideVolume;
    }
}
