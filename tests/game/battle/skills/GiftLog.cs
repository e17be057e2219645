namespace Tideward.Tests.Battles;

/// <summary>
/// Notes which special effects of a squad have changed somebody else than their owner: her hull, her shield, her energy or her buffs.
/// </summary>
internal sealed class GiftLog
{
    private static readonly EffectTargetType[] Comrades =
    [
        EffectTargetType.AllTeammates, EffectTargetType.RandomTeammates, EffectTargetType.OtherAllies,
        EffectTargetType.LowestHpTeammate, EffectTargetType.LowestHpRatioTeammate, EffectTargetType.MostHpLostTeammate,
        EffectTargetType.HighestPropertyTeammate, EffectTargetType.LowestPropertyTeammate,
    ];

    private readonly Dictionary<BaseUnit, State> seen = [];
    private readonly HashSet<int> reached = [];

    public GiftLog(IEnumerable<BaseUnit> squad)
    {
        foreach (var pilot in squad)
        {
            seen[pilot] = new(pilot);
            pilot.eventDispatcher.AddListener(UnitEvent.TRIGGER_SPECIAL_EFFECT, news => Note(pilot, news.skillSpecialEffectID));
        }
    }

    /// <summary>To be called after each frame, so that only what the next effect does counts as its gift.</summary>
    public void Look()
    {
        foreach (var pilot in seen.Keys)
            seen[pilot] = new(pilot);
    }

    /// <summary>Those of a unit's effects that name comrades and have reached none.</summary>
    public IEnumerable<string> Undelivered(BaseUnit owner, IEnumerable<SkillSpecialEffectData> effects) =>
        from row in effects
        where NamesComrades(row) && !reached.Contains(row.ID) && !IsLent(owner, row)
        select $"{row.ID} {row.Name} reaches nobody";

    private static bool NamesComrades(SkillSpecialEffectData row) => Comrades.Contains(
        row.AddEffectType == AddEffectType.AddHalo ? (EffectTargetType)row.AddEffectPara[0] : row.EffectTargetType);

    /// <summary>What lasts from the start of the battle was given before anybody could look.</summary>
    private bool IsLent(BaseUnit owner, SkillSpecialEffectData row) =>
        row.EffectTriggerEvent is EffectTriggerEvent.None or EffectTriggerEvent.BattleStart
        && seen.Keys.Any(pilot => pilot != owner && row.AddEffectPara.Any(id => State.BuffsOf(pilot).Contains((int)id)));

    private void Note(BaseUnit owner, int effect)
    {
        if (seen.Any(pilot => pilot.Key != owner && new State(pilot.Key).IsHelped(pilot.Value)))
            reached.Add(effect);
        Look();
    }

    private sealed class State(BaseUnit unit)
    {
        private readonly float hull = unit.HPData.HP, shield = unit.HPData.shieldValue;
        private readonly float energy = unit.skillManager.ActiveSkill?.Power ?? 0;
        private readonly int[] buffs = [.. BuffsOf(unit)];

        public static IEnumerable<int> BuffsOf(BaseUnit unit) =>
            unit.buffManager.buffs.Concat(unit.buffManager.haloBuffs).Select(buff => buff.ID);

        public bool IsHelped(State before) =>
            hull > before.hull || shield > before.shield || energy > before.energy || !buffs.SequenceEqual(before.buffs);
    }
}
