/*
 * Holds up an effect group for a set time: Cast fixes the end on the battle clock, and OnCasting
 * answers Running until that moment has come.
 */
namespace Tideward.Battles.Skills;

/// <summary>Keeps its group waiting.</summary>
public sealed class WaitEffect(WaitEffect.WaitEffectData data) : PlainEffect
{
    private float? endTime;

    /// <summary>
    /// Each cast sets a new end, so a repeated cast waits the full time again.
    /// </summary>
    public override void Cast(Node target) => endTime = Battle.Time + data.waitTime;

    public override EffectStatus OnCasting()
    {
        if (endTime is null)
            return EffectStatus.Inactive;
        return Battle.Time < endTime ? EffectStatus.Running : EffectStatus.Success;
    }

    /// <summary>A wait in game time.</summary>
    public sealed class WaitEffectData : EffectData
    {
        public float waitTime = 1;

        protected override IEffect CreateEffect(Node owner) => new WaitEffect(this);
    }
}
