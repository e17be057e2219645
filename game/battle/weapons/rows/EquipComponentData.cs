namespace Tideward.Battles.Weapons;

/// <summary>The settings of a component that an equipment row attaches to its piece.</summary>
public abstract class EquipComponentData
{
    public bool active = true;
    public EquipMovieChannel movieChannel;
    public AnimationEffectData? animationEffectData;

    /// <summary>The component to attach, an <see cref="IEquipComponent"/>.</summary>
    public abstract Type? scriptType { get; }
}

/// <summary>A component that a piece attaches and sets up from its row.</summary>
public interface IEquipComponent
{
    void Init(EquipComponentData data);
}

/// <summary>The animation track that a piece plays on. The pieces of a one-piece model differ only by it.</summary>
public enum EquipMovieChannel
{
    Channel0,
    Channel1,
    Channel2,
    Channel3,
    Channel4,
    Channel5,
    Channel6,

    /// <summary>Stands for the piece's own channel.</summary>
    Default = 1000,
}
