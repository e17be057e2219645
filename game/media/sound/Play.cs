namespace Tideward.Media;

/// <summary>Plays a row of the sound table whenever it is enabled, and lets it ring out.</summary>
public sealed class Play : Component
{
    public int criTableIndex;
    public bool use3dPositioning;

    protected override void OnEnable() => CriManager.instance?.PlayAt(criTableIndex, Node, use3dPositioning);
}
