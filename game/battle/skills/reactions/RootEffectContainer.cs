namespace Tideward.Battles.Skills;

/// <summary>An effect that also says whether its group may be cast.</summary>
public interface IControlEffect : IEffect
{
    bool isAllowable { get; }
}

/// <summary>An outermost group. Its control effects are cast before its members, and each of them can forbid the cast.</summary>
public sealed class RootEffectContainer : EffectGroup
{
    public List<IControlEffect> controlEffects { get; } = [];

    public bool CheckCondition() => EnableToCast = controlEffects.TrueForAll(control => control.isAllowable);

    public override void Cast(Node target)
    {
        controlEffects.ForEach(control => control.Cast(target));
        base.Cast(target);
    }

    public override void Reverse(Node target)
    {
        if (IsCasting)
            controlEffects.ForEach(control => control.Reverse(target));
        base.Reverse(target);
    }
}
