namespace Tideward.Battles.Units;

/// <summary>Something that fights for a camp.</summary>
public interface ICampable
{
    Camp Camp { get; set; }

    /// <summary>The camp that it was made in, and returns to after a confusion.</summary>
    Camp DefaultCamp { get; }

    bool IsOppnent(Camp target);

    bool IsAlly(Camp target);
}

/// <summary>The side that a unit fights for.</summary>
public sealed class BattleCamp : ICampable, IComponent
{
    public Camp Camp { get; set; }

    public Camp DefaultCamp
    {
        get;
        set => Camp = field = value;
    }

    public bool IsOppnent(Camp target) => Battle.instance.campManager.IsOpponent(Camp, target);

    public bool IsAlly(Camp target) => Battle.instance.campManager.IsAlly(Camp, target);
}
