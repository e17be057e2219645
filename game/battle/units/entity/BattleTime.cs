namespace Tideward.Battles.Units;

/// <summary>The time of one thing in a battle. A caller may ignore a freeze, but never a pause.</summary>
public interface ITimescale
{
    bool Paused { get; set; }

    /// <summary>Without pause, freezes and the camp's factor.</summary>
    float GetOriginalTimeScale();

    float GetTimescale(bool ignoreFreezing = false);

    float GetDeltaTime(bool ignoreFreezing = false);

    void SetTimescale(float value);

    /// <summary>Stops it for some of the battle's time. Overlapping stops end with the last of them.</summary>
    void Freeze(float seconds);

    bool GetFreezing(bool ignoreFreezing = false);
}

/// <summary>A unit's time, which follows its camp's, or a bullet's, which builds on its owner's.</summary>
public sealed class BattleTime : ITimescale, IComponent
{
    public bool canBeIgnore = true;

    private readonly ICampable? camp;
    private ITimescale? baseTimeScale;
    private float timescale = 1;
    private float frozenUntil;

    public BattleTime(ICampable? camp = null) => this.camp = camp;

    public bool Paused { get; set; }

    private float CampFactor => camp is null || !Battle.HasInstance ? 1 : Battle.instance.time[camp.Camp];

    /// <summary>Starts again on top of another time.</summary>
    public void Reset(ITimescale basis)
    {
        baseTimeScale = basis;
        timescale = 1;
        frozenUntil = 0;
        Paused = false;
    }

    public float GetOriginalTimeScale() => (baseTimeScale?.GetOriginalTimeScale() ?? 1) * timescale;

    public float GetTimescale(bool ignoreFreezing = false) =>
        Paused || GetFreezing(ignoreFreezing) ? 0 : (baseTimeScale?.GetTimescale(ignoreFreezing) ?? 1) * CampFactor * timescale;

    public float GetDeltaTime(bool ignoreFreezing = false) => Clock.Delta * GetTimescale(ignoreFreezing);

    public void SetTimescale(float value) => timescale = value;

    public void Freeze(float seconds) => frozenUntil = MathF.Max(frozenUntil, Battle.Time + seconds);

    public bool GetFreezing(bool ignoreFreezing = false) =>
        baseTimeScale?.GetFreezing(ignoreFreezing) == true || (Battle.Time < frozenUntil && !(ignoreFreezing && canBeIgnore));
}
