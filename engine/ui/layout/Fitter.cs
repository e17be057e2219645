namespace Tideward.Engine.UI;

/// <summary>Sizes its box to the label or the layout on the same node.</summary>
public class Fitter : Element
{
    public bool Width { get; set; }

    public bool Height { get; set; }

    /// <summary>The box never gets larger than this.</summary>
    public Vector2 Limit { get; set; } = new(float.MaxValue);

    internal void Apply()
    {
        if (!Enabled || Node.Get<IMeasured>() is not { } content)
            return;
        if (Width)
            Box.Width = MathF.Min(content.PreferredWidth, Limit.X);
        if (Height)
            Box.Height = MathF.Min(content.PreferredHeight, Limit.Y);
    }
}
