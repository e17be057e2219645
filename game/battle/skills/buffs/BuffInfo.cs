namespace Tideward.Battles.Skills;

/// <summary>The pooled description of one buff: its row, and who gave it to whom.</summary>
public sealed class BuffInfo : IReset
{
    public int extraOverlayNum;

    public BuffData data { get; private set; } = null!;

    public bool IsRemoved { get; private set; }

    public bool IsPositive { get; private set; }

    /// <summary>An aura gave it.</summary>
    public bool IsHaloChildBuff { get; private set; }

    public BattleTargetType HaloTargetType { get; private set; }

    public SourceData? SourceData { get; private set; }

    public BuffEffectInfo BuffEffectInfo { get; } = new();

    /// <summary>In seconds; 0 for no limit.</summary>
    public float Duration { get; set; }

    public IEntity? Caster { get; set; }

    /// <summary>The holder.</summary>
    public IEntity? Entity { get; set; }

    public TriggerInfo? TriggerInfo { get; set; }

    /// <summary>Seconds between two ticks; with 0 the buff acts once, at its start.</summary>
    public float Interval => data.BuffGap / 1000f;

    public int ID => data.ID;

    public string Name => data.Name;

    public string Icon => data.BuffIcon;

    public UnitStates State => (UnitStates)data.BuffState;

    public int OverlayLimit => data.OverlayLimit + extraOverlayNum;

    public bool IsHalo => data.HaloRange >= 0;

    public bool IsHaloOwner => IsHalo && !IsHaloChildBuff;

    /// <summary>For its carrier an aura is a good thing, whatever it does to others.</summary>
    public bool IsHarmful => !IsPositive && !IsHaloOwner;

    /// <summary>An aura's is that of a good thing, too.</summary>
    public BuffEffectType BuffEffectType => IsHaloOwner ? BuffEffectType.Beneficial : data.BuffEffectType;

    public static BuffInfo Create() => BattleInstancePool.Spawn<BuffInfo>();

    /// <summary>A missing row is logged, and gives a description that every manager refuses.</summary>
    public BuffInfo Init(
        int buffID, SourceData? sourceData, bool isHaloChild = false, BattleTargetType haloTargetType = BattleTargetType.None)
    {
        data = DatasManager.Get<BuffData>(buffID) ?? new BuffData();
        IsRemoved = false;
        SourceData = sourceData;
        IsHaloChildBuff = isHaloChild;
        HaloTargetType = haloTargetType;
        IsPositive = data.BuffEffectType == BuffEffectType.Beneficial;
        Duration = data.BuffDuration / 1000f;
        BuffEffectInfo.Init(data);
        return this;
    }

    public void ChangeInfo(bool isPositive, double[] parameters)
    {
        IsPositive = isPositive;
        BuffEffectInfo.Param = parameters;
    }

    public void Despawn()
    {
        if (IsRemoved)
            return;
        IsRemoved = true;
        BattleInstancePool.Despawn(this);
    }

    public void Reset()
    {
        extraOverlayNum = 0;
        SourceData = null;
        Caster = null;
        Entity = null;
        TriggerInfo = null;
        BuffEffectInfo.BuffActionData = null;
    }

    public override string ToString() => Name;
}
