namespace Tideward.Battles.ActionTree;

/// <summary>Plays a sound.</summary>
public sealed class UnitPlaySound : GameAction
{
    [RefersTo(typeof(CriTableData))]
    public int soundId;

    public override void OnStart() => Game.Play(soundId);

    public override string ToString() => $"播放声音{soundId}";
}
