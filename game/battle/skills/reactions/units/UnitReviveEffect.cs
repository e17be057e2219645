namespace Tideward.Battles.Skills;

/// <summary>Lays a unit down as if dead, and lets it stand up again. If the effect is destroyed before, it stays down.</summary>
public sealed class UnitReviveEffect : MonoEffect
{
    private UnitReviveEffectData data = null!;

    public override void InitData(EffectData record, IEffectContainer? container) => data = (UnitReviveEffectData)record;

    public override void Cast(Node target)
    {
        var unit = target.Get<BaseUnit>()!;
        unit.stateManager.AddStateFlag(UnitStates.Dead, this);
        unit.aiManager.DisableAI(this);
        unit.equipManager.SetAllEquipFSMEnabled(false);
        unit.equipManager.PlayAnimation(UnitAnimation.DEAD, loop: false);
        Run(DelayRevive(unit));
    }

    private IEnumerator<Wait> DelayRevive(BaseUnit unit)
    {
        yield return Wait.Seconds(data.delayTime);
        var life = (int)(unit.HPData.MaxHP * data.reviveHPRatio) + data.reviveHP;
        unit.HPData.AddHP((int)(life * unit.propertys.battleProperty.BeTreatRatio));
        unit.Revive();
        unit.aiManager.RemoveDisable(this);
    }

    /// <summary>The seconds that it lies there, and the life that it gets: a number, and a share of its whole life.</summary>
    public sealed class UnitReviveEffectData : EffectData
    {
        public float delayTime;
        public int reviveHP;
        public float reviveHPRatio = 1;

        protected override IEffect CreateEffect(Node owner) => owner.Add<UnitReviveEffect>();
    }
}
