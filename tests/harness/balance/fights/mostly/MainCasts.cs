namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>Follows each cast of a pilot's main skill until she casts again.</summary>
internal abstract class MainCasts : FightPromise
{
    /// <summary>By then a cast has hit whom it hits.</summary>
    private const float LongestCast = 6;

    private readonly Dictionary<PlayerUnit, Cast> casts = [];

    public override void Meet(BaseUnit unit)
    {
        if (unit is not PlayerUnit pilot)
            return;
        unit.eventDispatcher.AddListener(UnitEvent.START_CAST_ACTIVE_SKILL, () =>
        {
            Close(pilot);
            casts[pilot] = new() { Begun = Battle.Time, Rings = pilot.justRight.Target is not null };
        });
        unit.eventDispatcher.AddListener<IBuff>(UnitEvent.ADD_BUFF, buff =>
        {
            if (buff.ID == JustRight.Buff && casts.TryGetValue(pilot, out var cast))
                cast.IsRight = true;
        });
        unit.eventDispatcher.AddListener(UnitEvent.HURT_ENEMY, hit =>
        {
            if (hit.hurtData is not { SourceData.skillID: var skill, DamageData.powerData.CurrentPower: > 0 and var power }
                || skill != pilot.skillManager.ActiveSkill?.ID || !casts.TryGetValue(pilot, out var cast))
                return;
            cast.Damage += hit.hurtValue;
            cast.Power += power * pilot.propertys.battleProperty.TotalAttack;
        });
    }

    public override void End(Battle battle)
    {
        foreach (var pilot in casts.Keys)
            Close(pilot);
    }

    /// <param name="pilot">Her name.</param>
    /// <param name="cast">It may have hit nobody.</param>
    protected abstract void Judge(string pilot, Cast cast);

    private void Close(PlayerUnit pilot)
    {
        if (casts.Remove(pilot, out var cast) && (cast.Power > 0 || Battle.Time > cast.Begun + LongestCast))
            Judge(NameOf(pilot), cast);
    }

    protected sealed class Cast
    {
        public float Begun;

        /// <summary>Whether her disc rang as she cast.</summary>
        public bool Rings;

        public bool IsRight;

        /// <summary>What it has taken, and what it would have taken from bare hulls.</summary>
        public float Damage, Power;
    }
}
