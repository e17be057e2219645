namespace Tideward.Battles.Weapons;

/// <summary>
/// The sounds of a bullet are in the <see cref="BulletSoundData"/> row with the bullet's id. Without that row it is silent.
/// </summary>
public static class BulletSound
{
    /// <summary>The category that makes the shots and hits of the player's own mecha louder than those of others.</summary>
    private const string Own = nameof(Own);

    /// <summary>The category of the own mecha's steps, which tell the player how heavy it is.</summary>
    private const string Step = nameof(Step);

    private static readonly BulletSoundData Silence = new();

    public static BulletSoundData Of(BulletData bullet) => DatasManager.TryGet1<BulletSoundData>(bullet.ID) ?? Silence;

    public static BaseAtom? Play(int soundId, Node follower) => soundId > 0 ? Game.Play(soundId, follower) : null;

    public static void Play(int soundId, BaseUnit unit) => StressOwn(Play(soundId, unit.Node), unit);

    /// <summary>
    /// Only the steps of the pilot whom the player steers are played: those of the others could not be heard in a fight.
    /// </summary>
    public static void PlayStep(AnimationSoundData sound, UnitEquip legs)
    {
        if (legs.unit is { } unit && unit == Battle.CurrentPlayer)
            sound.Play(legs.Node)?.Category(Step);
    }

    public static void StressOwn(BaseAtom? sound, BaseUnit? unit)
    {
        if (unit is not null && unit == Battle.CurrentPlayer)
            sound?.Category(Own);
    }
}
