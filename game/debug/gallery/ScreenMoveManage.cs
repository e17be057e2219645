namespace Tideward.Debugging;

/// <summary>Sets how fast each layer of a scenery slides by. Q gives them their own speeds back.</summary>
public sealed class ScreenMoveManage : Component
{
    [Part] private Slider[] speeds = [];

    private Parallax[] layers = [];
    private float[] own = [];
    private float fastest;

    /// <summary>Of each layer, from the farthest.</summary>
    public IEnumerable<float> Speeds => layers.Select(layer => layer.Travel);

    protected override void OnStart()
    {
        layers = Node.GetAllBelow<Parallax>();
        own = [.. Speeds];
        fastest = 2 * own.Max();
        foreach (var (index, speed) in speeds.Index())
            speed.Changed += value => layers[index].Travel = fastest * value;
        Reset();
    }

    protected override void OnStep()
    {
        if (Input.WentDown(Key.Q))
            Reset();
    }

    private void Reset()
    {
        foreach (var (index, speed) in speeds.Index())
            speed.Value = own[index] / fastest;
    }
}
