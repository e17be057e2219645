namespace Tideward.Battles.Skills;

/// <summary>How far an effect has come. It is over at Success and at Failure.</summary>
public enum EffectStatus
{
    Inactive,
    Failure,
    Success,
    Running,
}

/// <summary>Something that is cast on a scene object, asked how it is doing, and reversed by its owner.</summary>
public interface IEffect
{
    bool EnableToCast { get; set; }

    bool IsCasting { get; }

    IEffectContainer? Container { get; set; }

    void Cast(Node target);

    EffectStatus OnCasting();

    void Reverse(Node target);
}

/// <summary>The owner of effects.</summary>
public interface IEffectContainer
{
    Node caster { get; }

    List<IEffect> Effects { get; }

    void Stop();
}
