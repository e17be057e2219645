namespace Tideward.Battles.ActionTree;

/// <summary>Takes a buff off the unit.</summary>
public sealed class RemoveBuff : UnitAction
{
    /// <summary>Within a buff's tree: that buff itself, whatever <see cref="buffID"/> says.</summary>
    public bool selfBuff = true;

    [RefersTo(typeof(BuffData))]
    public int buffID;

    public override void OnStart() =>
        actionData.Target.buffManager.GetBuffByID(selfBuff && actionData is BuffActionData own ? own.BuffID : buffID)?.Stop();
}
