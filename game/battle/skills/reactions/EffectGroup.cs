namespace Tideward.Battles.Skills;

/// <summary>Casts its members one after another, each when the one before is over. It counts as casting until reversed.</summary>
public class EffectGroup : MonoEffect, IEffectContainer
{
    private Routine? castRoutine;
    private EffectStatus childStatus;
    private int castIndex;
    private bool excuteAtOneTime;

    public List<IEffect> Effects { get; private set; } = [];

    public Node? currentTarget { get; private set; }

    /// <summary>The outermost group stands on its caster.</summary>
    public Node caster => Container?.caster ?? Node;

    public override void InitData(EffectData data, IEffectContainer? container)
    {
        var group = (EffectGroupData)data;
        excuteAtOneTime = group.excuteAtOneTime;
        Effects = EffectData.GetEffectList(group.effectDatas, this, Node);
    }

    public override void Cast(Node target)
    {
        if (!EnableToCast)
            return;
        castRoutine?.Stop();
        currentTarget = target;
        IsCasting = true;
        Enabled = true;
        castRoutine = Run(CastInTurn(target));
    }

    public override EffectStatus OnCasting() => excuteAtOneTime ? EffectStatus.Success : childStatus;

    /// <summary>Undoes the members that are over, the last first. The one that still runs is left as it is.</summary>
    public override void Reverse(Node target)
    {
        if (!IsCasting)
            return;
        castRoutine?.Stop();
        for (var index = castIndex - 1; index >= 0; index--)
            Effects[index].Reverse(target);
        currentTarget = null;
        IsCasting = false;
        Enabled = false;
    }

    public void Stop() => Reverse(currentTarget ?? Node);

    protected override void OnDestroy()
    {
        foreach (var member in Effects.OfType<Component>())
            member.Destroy();
    }

    private IEnumerator<Wait> CastInTurn(Node target)
    {
        childStatus = EffectStatus.Success;
        for (castIndex = 0; castIndex < Effects.Count; castIndex++)
        {
            Effects[castIndex].Cast(target);
            while ((childStatus = Effects[castIndex].OnCasting()) is EffectStatus.Inactive or EffectStatus.Running)
                yield return Wait.Frame;
        }
    }

    /// <summary>The members of a group.</summary>
    public class EffectGroupData : EffectData
    {
        /// <summary>The group around this one does not wait for it.</summary>
        public bool excuteAtOneTime;

        public List<EffectData> effectDatas = [];

        protected override IEffect CreateEffect(Node owner) => owner.Add<EffectGroup>();
    }
}

/// <summary>A group that is cast on every opponent near its caster.</summary>
public sealed class AureoleEffect : EffectGroup
{
    private float range;

    public override void InitData(EffectData data, IEffectContainer? container)
    {
        base.InitData(data, container);
        range = ((AureoleEffectData)data).range;
    }

    public override void Cast(Node target)
    {
        var unit = caster.Get<BaseUnit>()!;
        using var opponents = Battle.Finder.GetOpponentUnitsInRange(unit.Position, unit.camp, range).Lent();
        foreach (var opponent in opponents)
            base.Cast(opponent.Node);
    }

    public override void Reverse(Node target) { }

    /// <summary>Its members and its reach; 0 reaches everybody.</summary>
    public sealed class AureoleEffectData : EffectGroupData
    {
        public float range;

        protected override IEffect CreateEffect(Node owner) => owner.Add<AureoleEffect>();
    }
}
