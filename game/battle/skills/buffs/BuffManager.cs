namespace Tideward.Battles.Skills;

/// <summary>What would happen if a buff were added.</summary>
public enum BuffAddResult
{
    None,
    Add,
    OverlayUp,
    Replace,
    Failed,
}

/// <summary>The only way onto a unit for a buff: applies the rules of bans, immunities and stacks, and keeps the lists.</summary>
public sealed class BuffManager : Component, IComponent
{
    public readonly List<IBuff> buffs = [];

    /// <summary>The buffs that auras have lent to this unit.</summary>
    public readonly List<IBuff> haloBuffs = [];

    // These two are about the buffs that this unit casts, on any target.
    private readonly Dictionary<int, int> buffNums = [];
    private readonly Dictionary<int, float> extraBuffDurations = [];

    private readonly Dictionary<int, int> extraBuffOverlayNumbers = [];
    private readonly List<int> forbiddenBuffIDs = [];
    private readonly List<int> buffEffectTypes = [];
    private BaseUnit unit = null!;

    public bool HasNegativeBuff => buffs.Exists(buff => buff.Info.IsHarmful);

    public void Init(IEntity entity) => unit = entity.AsUnit();

    public IBuff? GetBuffByID(int buffID, bool isHaloChildBuff = false)
    {
        foreach (var buff in isHaloChildBuff ? haloBuffs : buffs)
        {
            if (buff.ID == buffID)
                return buff;
        }

        return null;
    }

    public bool HoldsAny(int[] buffIDs)
    {
        foreach (var id in buffIDs)
        {
            if ((GetBuffByID(id) ?? GetBuffByID(id, true)) is not null)
                return true;
        }

        return false;
    }

    public bool HasBuffOfType(BuffEffectType effectType) => GetBuffEffectTypes().Contains((int)effectType);

    public List<IBuff> GetBuffByBuffEffectType(BuffEffectType effectType) =>
        [.. buffs.Concat(haloBuffs).Where(buff => buff.Info.BuffEffectType == effectType)];

    /// <summary>The list is good until the next call.</summary>
    public List<int> GetBuffEffectTypes()
    {
        buffEffectTypes.Clear();
        NoteEffectTypes(buffs);
        NoteEffectTypes(haloBuffs);
        return buffEffectTypes;
    }

    /// <summary>How many live buffs of an id this unit has cast.</summary>
    public int GetBuffNum(int id) => buffNums.GetValueOrDefault(id);

    public bool IsContainBuffById(int id) => GetBuffNum(id) > 0;

    public int GetExtraBuffOverLayNum(int id) => extraBuffOverlayNumbers.GetValueOrDefault(id);

    public float GetExtraBuffDuration(int id) => extraBuffDurations.GetValueOrDefault(id);

    public bool IsBuffForbidden(int id) => forbiddenBuffIDs.Contains(id);

    public BuffAddResult GetBuffAddResult(int buffID) => ResultFor(GetBuffByID(buffID));

    public IBuff? Add(int buffId, IEntity caster, SourceData? sourceData = null, Action<IBuff>? onEnd = null) =>
        Add(BuffInfo.Create().Init(buffId, sourceData), caster, onEnd);

    /// <summary>Uses the description up. Answers with the new, stacked or refreshed buff; null when it was refused.</summary>
    public IBuff? Add(BuffInfo buffInfo, IEntity caster, Action<IBuff>? onEnd = null)
    {
        var giver = caster.AsUnit().buffManager;
        var buff = GetBuffByID(buffInfo.ID, buffInfo.IsHaloChildBuff);
        var isRefused = Refuses(buffInfo);
        if (isRefused)
            unit.eventDispatcher.DispatchEvent(UnitEvent.REFUSE_BUFF, buffInfo);
        var result = isRefused || giver.HasCastAll(buffInfo.data) ? BuffAddResult.Failed : ResultFor(buff);
        if (result != BuffAddResult.Add)
            buffInfo.Despawn();
        switch (result)
        {
            case BuffAddResult.Add:
                buff = Create(buffInfo, giver, onEnd);
                break;
            case BuffAddResult.OverlayUp:
                buff!.OverlayNumber++;
                break;
            case BuffAddResult.Replace:
                buff!.ResetTime();
                break;
            default:
                return null;
        }

        unit.eventDispatcher.DispatchEvent(UnitEvent.ADD_BUFF, buff);
        return buff;
    }

    public void RemoveBuffByID(int id)
    {
        GetBuffByID(id)?.Stop();
        GetBuffByID(id, true)?.Stop();
    }

    /// <summary>Bans count: an id banned twice needs two lifts.</summary>
    public void ForbidBuff(int buffID)
    {
        forbiddenBuffIDs.Add(buffID);
        GetBuffByID(buffID)?.Stop();
    }

    public void UnfobidBuff(int buffID) => forbiddenBuffIDs.Remove(buffID);

    public void AddExtraBuffOverlayNum(int buffID, int extraNumber)
    {
        extraBuffOverlayNumbers[buffID] = GetExtraBuffOverLayNum(buffID) + extraNumber;
        foreach (var buff in buffs.Concat(haloBuffs))
            buff.Info.extraOverlayNum = GetExtraBuffOverLayNum(buff.ID);
    }

    public void AddExtraBuffDuration(int buffID, float seconds) =>
        extraBuffDurations[buffID] = GetExtraBuffDuration(buffID) + seconds;

    public bool RemoveExtraBuffDuration(int buffID, float seconds)
    {
        if (!extraBuffDurations.Remove(buffID, out var extra))
            return false;
        if (extra != seconds)
            extraBuffDurations[buffID] = extra - seconds;
        return true;
    }

    /// <summary>IfDispel reads both ways: a harmful buff goes when it is set, a beneficial one when it is not.</summary>
    public void ClearNegativeBuffs() => StopAll(buffs, static info => info is { IsHarmful: true, data.IfDispel: true });

    public void ClearPositiveBuffs() => StopAll(buffs, static info => info is { IsHarmful: false, data.IfDispel: false });

    public void RefreshNegativeBuffs() => Refresh(harmful: true);

    public void RefreshPositiveBuffs() => Refresh(harmful: false);

    public void Clear() => StopAll(buffs);

    public void DieProgress()
    {
        ClearNegativeBuffs();
        StopAll(haloBuffs);
        StopAll(buffs);
    }

    public void ReviveProgress()
    {
        foreach (var buff in buffs.ToArray())
            buff.StartBuff();
    }

    internal void RemoveBuff(IBuff buff)
    {
        // First, so that a listener to the new count finds the buff gone.
        ListFor(buff.Info).Remove(buff);
        buff.Info.Caster?.AsUnit()?.buffManager.Count(buff, -1, UnitEvent.BUFF_NUM_LESS);
        unit.eventDispatcher.DispatchEvent(UnitEvent.REMOVE_BUFF, buff);
    }

    // One buff's end can stop others, so the list is copied first.
    private static void StopAll(List<IBuff> held, Func<BuffInfo, bool>? which = null)
    {
        using var doomed = BattleInstancePool.Copy(held);
        foreach (var buff in doomed)
        {
            if (which?.Invoke(buff.Info) != false)
                buff.Stop();
        }
    }

    private static BuffAddResult ResultFor(IBuff? running) => running?.Info switch
    {
        null => BuffAddResult.Add,
        { data.SameBuffType: SameBuffType.Invalid } => BuffAddResult.Failed,
        { data.SameBuffType: SameBuffType.Stack, OverlayLimit: var limit } when limit <= 0 || running.OverlayNumber < limit =>
            BuffAddResult.OverlayUp,
        { data.NoResetTimeWhenOverlay: true } => BuffAddResult.Failed,
        _ => BuffAddResult.Replace,
    };

    private bool HasCastAll(BuffData row) => row.TotalNumberLimit > 0 && GetBuffNum(row.ID) >= row.TotalNumberLimit;

    private bool Refuses(BuffInfo info)
    {
        var states = unit.stateManager;
        var shrugsOffControl = unit is MonsterUnit { monsterData.MonsterType: MonsterType.BOSS } || states[UnitStates.SuperArmor];
        return info.ID == 0 || unit.isDead || IsBuffForbidden(info.ID)
            || (info.BuffEffectType == BuffEffectType.Control && shrugsOffControl)
            || (info.IsHarmful && states[UnitStates.ImmuneAllDebuffs])
            || (info.State != UnitStates.None && !states.CheckIsEnableToAdd(info.State));
    }

    private IBuff Create(BuffInfo info, BuffManager giver, Action<IBuff>? onEnd)
    {
        info.extraOverlayNum = GetExtraBuffOverLayNum(info.ID);
        if (info.Duration > 0)
            info.Duration += giver.GetExtraBuffDuration(info.ID);
        var buff = new Node(info.Name, Node).Add<Buff>().Build(info.data).Init(info, giver.unit.Entity, unit.Entity);
        ListFor(info).Add(buff);
        buff.OnEnd += onEnd;
        giver.Count(buff, 1, UnitEvent.BUFF_NUM_ADD);
        buff.OverlayNumber = 1;
        buff.StartBuff();
        return buff;
    }

    private void Count(IBuff buff, int change, EventName<IBuff> eventName)
    {
        buffNums[buff.ID] = GetBuffNum(buff.ID) + change;
        unit.eventDispatcher.DispatchEvent(eventName, buff);
    }

    private List<IBuff> ListFor(BuffInfo info) => info.IsHaloChildBuff ? haloBuffs : buffs;

    private void Refresh(bool harmful)
    {
        foreach (var buff in buffs)
        {
            if (buff.Info.IsHarmful == harmful)
                buff.ResetTime();
        }
    }

    private void NoteEffectTypes(List<IBuff> held)
    {
        foreach (var buff in held)
        {
            if (!buffEffectTypes.Contains((int)buff.Info.BuffEffectType))
                buffEffectTypes.Add((int)buff.Info.BuffEffectType);
        }
    }
}
