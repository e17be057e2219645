namespace Tideward.Battles.Weapons;

/// <summary>
/// The sounds of a bullet are in the <see cref="BulletSoundData"/> row with the bullet's id. Without that row it is silent.
/// </summary>
public static class BulletSound
{
    private static readonly BulletSoundData Silence = new();

    public static BulletSoundData Of(BulletData bullet) => DatasManager.TryGet1<BulletSoundData>(bullet.ID) ?? Silence;

    public static BaseAtom? Play(int soundId, Node follower) => soundId > 0 ? Game.Play(soundId, follower) : null;
}
