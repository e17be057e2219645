namespace Tideward.Battles.Units;

/// <summary>The time of one thing in a battle. Freezes are counted, and a caller may look past them; nobody looks past a pause.</summary>
public interface ITimescale
{
    bool Paused { get; set; }

    /// <summary>Without pause, freezes and the camp's factor.</summary>
    float GetOriginalTimeScale();

    float GetTimescale(bool ignoreFreezing = false);

    float GetDeltaTime(bool ignoreFreezing = false);

    void SetTimescale(float value);

    void SetFreezing(bool bl);

    bool GetFreezing(bool ignoreFreezing = false);
}

/// <summary>A unit's time, which follows its camp's, or a bullet's, which builds on its owner's.</summary>
public sealed class BattleTime : ITimescale, IComponent
{
    public bool canBeIgnore = true;

    private readonly ICampable? camp;
    private readonly ITimescale? baseTimeScale;
    private float timescale = 1;
    private int freezingCount;

    public BattleTime(ICampable camp) => this.camp = camp;

    public BattleTime(ITimescale? baseTimeScale) => this.baseTimeScale = baseTimeScale;

    public bool Paused { get; set; }

    private float CampFactor => camp is null || !Battle.HasInstance ? 1 : Battle.GetTimeScaleByCamp(camp.Camp);

    public float GetOriginalTimeScale() => (baseTimeScale?.GetOriginalTimeScale() ?? 1) * timescale;

    public float GetTimescale(bool ignoreFreezing = false) =>
        Paused || GetFreezing(ignoreFreezing) ? 0 : (baseTimeScale?.GetTimescale(ignoreFreezing) ?? 1) * CampFactor * timescale;

    public float GetDeltaTime(bool ignoreFreezing = false) => Clock.Delta * GetTimescale(ignoreFreezing);

    public void SetTimescale(float value) => timescale = value;

    public void SetFreezing(bool bl) => freezingCount += bl ? 1 : -1;

    public bool GetFreezing(bool ignoreFreezing = false) =>
        baseTimeScale?.GetFreezing(ignoreFreezing) == true || (freezingCount > 0 && !(ignoreFreezing && canBeIgnore));
}
