namespace Tideward.Engine.Graphics;

/// <summary>Shows sprites one after the other in game time, from the first each time it is switched on.</summary>
public sealed class Flipbook : SpriteDrawer
{
    private double age;

    public FrameList Frames { get; set; }
    public float FramesPerSecond { get; set; } = 12;

    /// <summary>Without it nothing is shown after the last frame.</summary>
    public bool Loop { get; set; }

    public float Speed { get; set; } = 1;

    protected override void OnEnable()
    {
        base.OnEnable();
        age = 0;
        ShowFrame();
    }

    protected override void OnAnimate()
    {
        ShowFrame();
        age += Clock.Delta * Speed;
    }

    private void ShowFrame()
    {
        var frame = (int)(age * FramesPerSecond);
        Sprite = frame < Frames.Count || (Loop && Frames.Count > 0) ? Frames[frame % Frames.Count] : null;
    }
}
