namespace Tideward.Battles.Skills;

/// <summary>Blows a unit up when the next of its animations ends. It cannot be called off.</summary>
public sealed class UnitDieOnAnimationEnd : PlainEffect
{
    public override void Cast(Node target) =>
        target.Get<EquipManager>()!.eventDispatcher.AddListener(EquipManager.PLAY_END, Die);

    private void Die(UnitEquipEvent ended, EquipManager figure)
    {
        figure.eventDispatcher.RemoveListener(EquipManager.PLAY_END, Die);
        figure.unit!.DieCompel(null, isExplode: true, immediately: false);
    }

    /// <summary>It has no settings.</summary>
    public sealed class UnitDieOnAnimationEndData : EffectData
    {
        protected override IEffect CreateEffect(Node owner) => new UnitDieOnAnimationEnd();
    }
}
