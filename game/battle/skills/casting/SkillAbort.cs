/*
 * Counts the damage that a caster takes between Start and Stop, and stops the skill once a
 * threshold is reached. Update must be called regularly, as it advances the clock and calls RunOut
 * when the time is up. Start and Stop pair the hurt listener and the optional death immunity, and
 * isRunning makes repeated calls harmless.
 */
namespace Tideward.Battles.Skills;

/// <summary>Breaks off an action skill whose caster takes enough damage in time, and shows how near that is.</summary>
public sealed class SkillAbort(ActionSkill skill, SkillAbortData data)
{
    private readonly BaseUnit unit = skill.UnitActionData.Caster;
    private SkillAbortBar? bar;
    private int currentDamage;
    private float time;
    private bool isRunning;

    private Action<UnitEvent> OnHurt => field ??= CountDamage;

    public void Start()
    {
        if (isRunning)
            return;
        isRunning = true;
        currentDamage = 0;
        time = 0;
        unit.eventDispatcher.AddListener(UnitEvent.GET_HURT, OnHurt);
        if (data.lockHP)
            unit.stateManager.AddStateFlag(UnitStates.DeathImmune, this);
        bar = data.showAbortBar ? Battle.instance.battleUI.breakBar : null;
        bar?.Show();
        bar?.TimeLimit = data.duration;
        bar?.DamageProgress = 1;
    }

    public void Update()
    {
        // A duration of 0 or less means no time limit.
        if (!isRunning || data.duration <= 0)
            return;
        time += unit.BattleTime.GetDeltaTime(false);
        bar?.TimeLimit = MathF.Max(0, data.duration - time);
        if (time > data.duration)
            RunOut();
    }

    /// <summary>Nobody has broken it off: the time is up, or the skill is over.</summary>
    public void RunOut()
    {
        if (!isRunning)
            return;
        bar?.HasRunOut = true;
        Stop();
    }

    public void Stop()
    {
        if (!isRunning)
            return;
        // Cleared first, so that a call arriving during the clean-up returns at once.
        isRunning = false;
        unit.eventDispatcher.RemoveListener(UnitEvent.GET_HURT, OnHurt);
        if (data.lockHP)
            unit.stateManager.RemoveStateFlag(UnitStates.DeathImmune, this);
        if (bar.IsAlive())
            bar.Hide();
    }

    private void CountDamage(UnitEvent hurt)
    {
        currentDamage += hurt.hurtValue;
        // Worked out anew at each hit, so it follows MaxHP: 50 plus 0.1 of 1234 gives 173, the
        // fraction being cut off. At least 1, so the division below never meets zero.
        var threshold = Math.Max(1, data.damageRequareValue + (int)(unit.HPData.MaxHP * data.damageRequareHpRatio));
        bar?.DamageProgress = 1 - (float)currentDamage / threshold;
        if (currentDamage < threshold)
            return;
        bar?.HasRunOut = false;
        skill.Stop();
    }
}
