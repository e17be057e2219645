namespace Tideward.Media;

/// <summary>Tints the skeleton beside it whenever more than <see cref="Flashtime"/> has passed since the last frame.</summary>
public class SpineColorChange : Component
{
    public Color Spinechangecolor;
    public float Flashtime;
    public float StartFlashtime;
    public bool IsChangeColor;

    protected override void OnStep()
    {
        var isDue = IsChangeColor && Clock.Time > StartFlashtime;
        IsChangeColor = !isDue;
        if (!isDue)
            StartFlashtime = Clock.Time + Flashtime;
        Show(isDue);
    }

    protected virtual void Show(bool isDue)
    {
        if (isDue)
            Node.Get<Skeleton>()?.Tint = Spinechangecolor;
    }
}

/// <summary>Like its base, but white in the frames between, so that it flickers.</summary>
public sealed class SpineColorChange2 : SpineColorChange
{
    protected override void Show(bool isDue) => Node.Get<SkeletonDrawer>()?.Color = isDue ? Spinechangecolor : Color.White;
}

/// <summary>Holds the tint of the skeleton beside it at a colour.</summary>
public sealed class SpineColorChangeTool : Component
{
    [Part(".", Optional = true)] public Skeleton? skeletonAnimation;
    public Color color = Color.White;

    protected override void OnStep() => skeletonAnimation?.Tint = color;
}
