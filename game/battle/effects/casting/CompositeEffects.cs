namespace Tideward.Battles.Effects;

/// <summary>An effect made of others, which act on its own target. It fails as soon as one of them does.</summary>
public abstract class CompositeEffect : AbstractGameEffect
{
    protected readonly List<IGameEffect> childrens = [];

    private readonly GameEffectCompletedFun onChildCompleted, onChildFailed;

    protected CompositeEffect() => (onChildCompleted, onChildFailed) = (_ => OnChildCompleted(), _ => Fail());

    public void AddChild(IGameEffect gameEffect) => childrens.Add(gameEffect);

    public override string ToString() => string.Concat(childrens.Select(child => $"{child}\n"));

    protected abstract void OnChildCompleted();

    /// <summary>A child forgets these listeners when it ends.</summary>
    protected void CastChild(IGameEffect child)
    {
        child.Init(Entity, Caster, SourceData, TriggerInfo);
        child.OnCompleted += onChildCompleted;
        child.OnFailed += onChildFailed;
        child.Cast();
    }

    protected override void OnStop()
    {
        foreach (var child in childrens)
        {
            if (child.IsCasting)
                child.Stop();
        }
    }

    private void Fail()
    {
        OnStop();
        CallOnFailed();
    }
}

/// <summary>Casts each child when the one before has completed.</summary>
public sealed class SequenceEffect : CompositeEffect
{
    private int index;

    public override string ToString() => $"依次执行：{base.ToString()}";

    protected override void OnCast() => CastFrom(0);

    protected override void OnChildCompleted() => CastFrom(index + 1);

    private void CastFrom(int next)
    {
        index = next;
        if (index < childrens.Count)
            CastChild(childrens[index]);
        else
            CallOnCompleted();
    }
}

/// <summary>Casts all children at once, and completes with the last of them.</summary>
public sealed class ParallelSuccessEffect : CompositeEffect
{
    private int unfinished;

    public override string ToString() => $"同时执行：{base.ToString()}";

    protected override void OnCast()
    {
        // The cast itself counts as one, so that children who complete at once do not end it before the rest have begun.
        unfinished = childrens.Count + 1;
        for (var i = 0; i < childrens.Count && IsCasting; i++)
            CastChild(childrens[i]);
        OnChildCompleted();
    }

    protected override void OnChildCompleted()
    {
        if (--unfinished == 0 && IsCasting)
            CallOnCompleted();
    }
}
