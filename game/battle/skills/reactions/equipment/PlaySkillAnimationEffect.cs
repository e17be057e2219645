namespace Tideward.Battles.Skills;

/// <summary>Plays a motion in place of what the machines of the pieces would play: once, or again and again for a time.</summary>
public sealed class PlaySkillAnimationEffect(PlaySkillAnimationEffect.PlaySkillAnimationEffectData data) : PlainEffect
{
    private Routine? loopRoutine;

    public override void Cast(Node target)
    {
        var figure = target.Get<EquipManager>()!;
        loopRoutine?.Stop();
        figure.SetAllEquipFSMEnabled(false);
        figure.PlayAnimation(data.animationName, data.loop, restart: true);
        loopRoutine = figure.Run(GiveBack(figure, data.loop ? data.loopTime : figure.GetAnimationLength(data.animationName)));
    }

    public override void Reverse(Node target)
    {
        loopRoutine?.Stop();
        target.Get<EquipManager>()!.SetAllEquipFSMEnabled(true);
    }

    private static IEnumerator<Wait> GiveBack(EquipManager figure, float seconds)
    {
        yield return Wait.Seconds(seconds);
        figure.SetAllEquipFSMEnabled(true);
    }

    /// <summary>The motion. The time counts only for one that loops.</summary>
    public sealed class PlaySkillAnimationEffectData : EffectData
    {
        public string animationName = "";
        public bool loop;
        public float loopTime;

        protected override IEffect CreateEffect(Node owner) => new PlaySkillAnimationEffect(this);
    }
}
