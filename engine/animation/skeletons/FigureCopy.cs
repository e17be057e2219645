namespace Tideward.Engine.Animation;

/// <summary>Draws all figures below its node a second time, in a layer of its own: over what hides them.</summary>
public sealed class FigureCopy : Drawer
{
    private SkeletonDrawer[] figures = [];

    public Color Tint { get; set; } = Color.White;

    protected internal override void Draw(Batcher batcher)
    {
        foreach (var figure in figures)
        {
            if (figure.IsAlive() && figure.IsRunning)
                figure.DrawCopy(batcher, Tint);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        figures = Node.GetAllBelow<SkeletonDrawer>();
    }
}
