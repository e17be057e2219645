namespace Tideward.Battles.Skills;

/// <summary>The buff just added is of this kind; for any other event, the unit holds one that is.</summary>
public sealed class IsUnitHasBuffCondition(TriggerInfo info, BuffEffectType effectType) : ICondition
{
    public bool IsTrue => info.eventType == UnitEvent.ADD_BUFF && info.buff is { } added
        ? added.Info.BuffEffectType == effectType
        : TriggerCondition.GetTatget(info)?.AsUnit().buffManager.HasBuffOfType(effectType) == true;
}

/// <summary>The buff just added holds the unit fast; for any other event, the unit is held.</summary>
public sealed class IsUnitHeldCondition(TriggerInfo info) : ICondition
{
    public bool IsTrue => info.eventType == UnitEvent.ADD_BUFF && info.buff is { Info: var added }
        ? added.BuffEffectType == BuffEffectType.Control || added.State == UnitStates.Stun
        : TriggerCondition.GetTatget(info)?.AsUnit() is { } unit
            && (unit.stateManager[UnitStates.Stun] || unit.buffManager.HasBuffOfType(BuffEffectType.Control));
}

/// <summary>The stacks of a buff, compared with a number; 0 stands for the buff's limit.</summary>
public sealed class StampNumberCondition(TriggerInfo info, bool isSelf, int buffID, int compareType, int stampNum) : ICondition
{
    public bool IsTrue
    {
        get
        {
            if ((isSelf ? info.caster : TriggerCondition.GetTatget(info)) is not { } holder)
                return false;
            var buff = holder.AsUnit().buffManager.GetBuffByID(buffID);
            var limit = stampNum != 0 ? stampNum : buff?.Info.OverlayLimit ?? DatasManager.Get<BuffData>(buffID)?.OverlayLimit;
            return NumberCompare.IsTrue(compareType, buff?.OverlayNumber ?? 0, limit ?? 0);
        }
    }
}

/// <summary>The stacks of a buff are a multiple of a number.</summary>
public sealed class StampIsTimesOfNumberCondition(TriggerInfo info, int buffID, int num) : ICondition
{
    public bool IsTrue => TriggerCondition.GetTatget(info)?.AsUnit().buffManager.GetBuffByID(buffID) is { } buff
        && (num == 0 ? buff.OverlayNumber : buff.OverlayNumber % num) == 0;
}

/// <summary>The event is about one of these buffs.</summary>
public sealed class TriggerBuffIDCondition(TriggerInfo info, int[] buffIDs) : ICondition
{
    public bool IsTrue => info.buff is { } buff && buffIDs.Contains(buff.ID);
}

/// <summary>The caster, or the unit that was hit, healed or killed, has one of these buffs.</summary>
public sealed class HasBuffCondition(TriggerInfo info, int[] buffIDs, bool isSelf) : ICondition
{
    public bool IsTrue =>
        (isSelf ? info.caster : info.beatedUnit ?? info.beTreatedUnit ?? info.deadUnit) is { } holder
        && holder.AsUnit().buffManager.HoldsAny(buffIDs);
}

/// <summary>The caster or the effect's target has one of these buffs, or has none of them.</summary>
public sealed class CheckBuffExistCondition(TriggerInfo info, bool isSelf, bool exist, int[] buffIDs) : ICondition
{
    public bool IsTrue => info.GetTarget(isSelf)?.AsUnit().buffManager.HoldsAny(buffIDs) == exist;
}

/// <summary>The event is about a buff that does its holder no good.</summary>
public sealed class IsNegativeBuffCondition(TriggerInfo info) : ICondition
{
    public bool IsTrue => info.buff is { Info.IsPositive: false };
}

/// <summary>The event is about a harmful buff, or a stun, from another unit. What an aura does ends when she leaves it.</summary>
public sealed class HarmOfOthersCondition(TriggerInfo info) : ICondition
{
    public bool IsTrue => info.buff?.Info is { IsHarmful: true, IsHalo: false } harm && harm.Caster != info.caster;
}
