namespace Tideward.Battles.ActionTree;

/// <summary>While it runs, the numbers that the unit's hits show are multiplied. The damage stays what it is.</summary>
public sealed class UnitChangeDamageNumber : HoldingAction
{
    public float ratio = 1;

    /// <summary>Draws the factor between <see cref="min"/> and <see cref="max"/> instead.</summary>
    public bool randomRatio;
    public float min;
    public float max;

    public override string ToString() => "改变伤害显示数字";

    protected override void Hold(BaseUnit unit) =>
        unit.eventDispatcher.AddListener(UnitEvent.SHOW_DAMAGE_NUMBER, Change);

    protected override void Release(BaseUnit unit) =>
        unit.eventDispatcher.RemoveListener(UnitEvent.SHOW_DAMAGE_NUMBER, Change);

    private void Change(UnitEvent number) =>
        number.hurtValue = (int)((randomRatio ? Rng.Range(min, max) : ratio) * number.hurtValue);
}
