namespace Tideward.Battles.ActionTree;

/// <summary>Takes the buff whose tree this is, or another one, off its holder.</summary>
public sealed class RemoveBuff : BuffAction
{
    public bool selfBuff = true;

    [RefersTo(typeof(BuffData))]
    public int buffID;

    public override void OnStart() => actionData.Target.buffManager.GetBuffByID(selfBuff ? actionData.BuffID : buffID)?.Stop();
}
