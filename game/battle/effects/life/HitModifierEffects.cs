namespace Tideward.Battles.Effects;

/// <summary>Changes the hit whose announcement triggered it, before that takes life.</summary>
public abstract class HitModifierEffect : OneShotEffect
{
    protected abstract void Change(HurtData hit);

    protected override void OnCast()
    {
        if (TriggerInfo?.beatedUnit?.AsUnit().hurtManager.HurtData is not { } hit)
            return;
        Change(hit);
        CallOnCastSucces();
    }
}

/// <summary>Multiplies the hit. Parameters: pairs of a factor and the weight with which it is drawn.</summary>
public sealed class DamageMultiplicationEffect : HitModifierEffect
{
    protected override void Change(HurtData hit)
    {
        if (Params.Count % 2 != 0)
            Log.Error("伤害倍增参数权重值不匹配!");
        var weights = new int[(Params.Count + 1) / 2];
        for (var i = 0; i < weights.Length; i++)
            weights[i] = IntParam(2 * i + 1);
        hit.damageRatio += Param(2 * GameTools.GetIndexByWeight(weights)) - 1;
    }
}

/// <summary>Lowers the hit. Parameters: the share that it loses, and then a number.</summary>
public sealed class ReduceCurrentDamageEffect : HitModifierEffect
{
    private const int PointsText = 10010903;

    public override string ToString() =>
        $"减少本次伤害{Param(0) * 100}% + {IntParam(1)}{DataTools.GetLanguageString(PointsText)}";

    protected override void Change(HurtData hit) =>
        hit.Damage = (int)Math.Clamp((1 - Param(0)) * hit.Damage - IntParam(1), 0, int.MaxValue);
}
