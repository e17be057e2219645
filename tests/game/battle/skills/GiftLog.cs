namespace Tideward.Tests.Battles;

/// <summary>
/// Notes which special effects of a squad have changed somebody else than their owner: her hull, her shield, her energy or her
/// buffs.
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

    /// <summary>Everything that a pilot has ever had on her.</summary>
    private readonly HashSet<(BaseUnit, int)> held = [];

    public GiftLog(IEnumerable<BaseUnit> squad)
    {
        foreach (var pilot in squad)
        {
            seen[pilot] = StateOf(pilot);
            pilot.eventDispatcher.AddListener(UnitEvent.TRIGGER_SPECIAL_EFFECT, news => Note(pilot, news.skillSpecialEffectID));
        }
    }

    /// <summary>To be called after each frame, so that only what the next effect does counts as its gift.</summary>
    public void Look()
    {
        foreach (var pilot in seen.Keys)
            seen[pilot] = StateOf(pilot);
    }

    /// <summary>Those of a unit's effects that name comrades and have reached none.</summary>
    public IEnumerable<string> Undelivered(BaseUnit owner, IEnumerable<SkillSpecialEffectData> effects) =>
        from row in effects
        where NamesComrades(row) && !reached.Contains(row.ID) && !IsLent(owner, row)
        select $"{row.ID} {row.Name} reaches nobody";

    private static bool NamesComrades(SkillSpecialEffectData row) => Comrades.Contains(
        row.AddEffectType == AddEffectType.AddHalo ? (EffectTargetType)row.AddEffectPara[0] : row.EffectTargetType);

    /// <summary>A gift of the first moment was given before anybody could listen.</summary>
    private bool IsLent(BaseUnit owner, SkillSpecialEffectData row) =>
        row.EffectTriggerEvent is EffectTriggerEvent.None or EffectTriggerEvent.BattleStart
        && seen.Keys.Any(pilot => pilot != owner && row.AddEffectPara.Any(id => held.Contains((pilot, (int)id))));

    private State StateOf(BaseUnit pilot)
    {
        var state = new State(pilot);
        held.UnionWith(state.Buffs.Select(id => (pilot, id)));
        return state;
    }

    private void Note(BaseUnit owner, int effect)
    {
        var row = DatasManager.Get<SkillSpecialEffectData>(effect)!;
        if (seen.Any(pilot => pilot.Key != owner && new State(pilot.Key).IsHelped(pilot.Value, row.AddEffectType)))
            reached.Add(effect);

        // What follows another effect is heard before it.
        if (row.EffectTriggerEvent != EffectTriggerEvent.FollowEffect)
            Look();
    }

    private sealed class State(BaseUnit unit)
    {
        private readonly float hull = unit.HPData.HP, shield = unit.HPData.shieldValue;
        private readonly float energy = unit.skillManager.ActiveSkill?.Power ?? 0;

        public int[] Buffs { get; } = [.. unit.buffManager.buffs.Concat(unit.buffManager.haloBuffs).Select(buff => buff.ID)];

        public bool IsHelped(State before, AddEffectType by) => by switch
        {
            AddEffectType.RecoverHp => hull > before.hull,
            AddEffectType.GainPower => energy > before.energy,
            _ => shield > before.shield || !Buffs.SequenceEqual(before.Buffs),
        };
    }
}
