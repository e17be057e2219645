/*
 * Stops the newly added buff on its holder, then adds the same id to the sender with the former
 * holder as caster.
 */
namespace Tideward.Battles.Effects;

/// <summary>Sends the buff whose arrival triggered it back to the unit that cast it.</summary>
public sealed class ReverseNegativeBuffEffect : OneShotEffect
{
    protected override void OnCast()
    {
        if (TriggerInfo?.eventType != UnitEvent.ADD_BUFF || TriggerInfo.buff is not { } buff || buff.Info.Caster == Caster)
            return;
        // Read before the stop, so that the steps below need nothing from a buff that has ended.
        var id = buff.Info.ID;
        var sender = buff.Info.Caster;
        var holder = buff.Info.Entity!;
        buff.Stop();
        CallOnCastSucces();
        // A buff without a caster is only removed, and success is reported once instead of twice.
        if (sender is null)
            return;
        var source = new SourceData { sourceType = SourceType.Skill, owner = holder.AsUnit(), buffID = id };
        sender.GetComponent<BuffManager>()!.Add(id, holder, source);
        CallOnCastSucces();
    }
}
