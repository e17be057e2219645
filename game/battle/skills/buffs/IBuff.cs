namespace Tideward.Battles.Skills;

/// <summary>A timed or lasting change to a unit, as everybody but its manager sees it.</summary>
public interface IBuff
{
    event Action<IBuff>? OnEnd;

    /// <summary>Another game effect has taken the buff over, and the one that followed it until now lets go.</summary>
    event Action<IBuff>? OnChangeByGameEffect;

    int ID { get; }

    /// <summary>Valid until the end of the frame in which the buff stops.</summary>
    BuffInfo Info { get; }

    /// <summary>The stacks. A change builds the buff's effects anew, and 0 ends it.</summary>
    int OverlayNumber { get; set; }

    LifeTimer? LifeTimer { get; }

    bool IsRemoved { get; }

    /// <summary>False for an aura that is for others alone.</summary>
    bool ActsOnHolder { get; }

    void StartBuff();

    void Stop();

    void StopEffect();

    void ResetTime();

    void ChangeByGameEffect();
}

/// <summary>A buff that a bullet or a hit carries.</summary>
public sealed record BuffInstanceData(int buffID, SourceData? sourceData = null);
