namespace Tideward.Battles.Units;

/// <summary>How a monster comes onto the field.</summary>
public enum StartMovieType
{
    None,
    Animation,
    Rush,
    Vehicle,

    /// <summary>As its model row says.</summary>
    Default,
}

/// <summary>The entrance of one monster.</summary>
public sealed class StartMovieData
{
    public StartMovieType BornAction = StartMovieType.Default;
    public PrefabData? startMovieFlyEffectID;
    public float startRushSpeed = 40;

    public StartMovieData Clone() => GameTools.DeepCopy(this)!;
}
