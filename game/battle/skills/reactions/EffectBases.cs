/*
 * Turns stored effect data into live effects and supplies the two bases they are built on.
 * GetEffectInstance lets the data create its effect, sets the container, and then passes the data
 * to a MonoEffect through InitData; a PlainEffect has to get its values when CreateEffect
 * constructs it. An owner such as EffectGroup then calls Cast, asks OnCasting and finally calls
 * Reverse.
 */
namespace Tideward.Battles.Skills;

/// <summary>The stored description of an effect.</summary>
public abstract class EffectData
{
    public static IEffect GetEffectInstance(EffectData data, IEffectContainer? container, Node owner)
    {
        var effect = data.CreateEffect(owner);
        // Set before InitData, so that an effect can already reach its container while it reads
        // its data.
        effect.Container = container;
        (effect as MonoEffect)?.InitData(data, container);
        return effect;
    }

    /// <summary>
    /// Null data gives an empty list; otherwise the effects are created at once, in the order of
    /// the data.
    /// </summary>
    public static List<IEffect> GetEffectList(IEnumerable<EffectData>? datas, IEffectContainer? container, Node owner) =>
        [.. (datas ?? []).Select(data => GetEffectInstance(data, container, owner))];

    /// <summary>An effect that is a component is added to the owner.</summary>
    protected abstract IEffect CreateEffect(Node owner);
}

/// <summary>An effect that acts once and needs no frames.</summary>
public abstract class PlainEffect : IEffect
{
    public bool EnableToCast { get; set; } = true;

    public bool IsCasting { get; protected set; }

    public IEffectContainer? Container { get; set; }

    public abstract void Cast(Node target);

    public virtual EffectStatus OnCasting() => EffectStatus.Success;

    public virtual void Reverse(Node target) { }
}

/// <summary>An effect that works over time. It starts switched off.</summary>
public abstract class MonoEffect : Component, IEffect
{
    protected MonoEffect() => Enabled = false;

    public bool EnableToCast { get; set; } = true;

    public bool IsCasting { get; protected set; }

    public IEffectContainer? Container { get; set; }

    public static MonoEffect GetInstance(EffectData data, IEffectContainer? container, Node owner) =>
        (MonoEffect)EffectData.GetEffectInstance(data, container, owner);

    public abstract void InitData(EffectData data, IEffectContainer? container);

    /// <summary>
    /// Does not touch Enabled, so a subclass that works in OnStep must switch itself on.
    /// </summary>
    public virtual void Cast(Node target) => IsCasting = true;

    public virtual EffectStatus OnCasting() => EffectStatus.Success;

    public virtual void Reverse(Node target) => IsCasting = false;
}
