namespace Tideward.Battles.ActionTree;

/// <summary>Plays a sound where the unit stands that the tree runs for.</summary>
public sealed class UnitPlaySound : UnitAction
{
    [RefersTo(typeof(CriTableData))]
    public int soundId;

    public override void OnStart() => SkillSound.Play(soundId, actionData.Target);

    public override string ToString() => $"播放声音{soundId}";
}
