namespace Tideward.Battles.Weapons;

/// <summary>A piece of a one-piece armour. All its pieces share one clip, each on a track of its own.</summary>
public sealed class MultiChannelMovieEquip : UnitEquip
{
    private SpineMovieClip shared = null!;

    public void Init(EquipInfo info, SpineMovieClip clip)
    {
        shared = clip;
        Init(info);
    }

    protected override void AddMovieClips(EquipInfo info) => movies = [shared];
}
