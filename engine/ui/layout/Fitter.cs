namespace Tideward.Engine.UI;

/// <summary>Sizes its box to the label or the layout on the same node.</summary>
public class Fitter : Element
{
    public bool Width { get; set; }

    public bool Height { get; set; }

    /// <summary>The box never gets larger than this.</summary>
    public Vector2 Limit { get; set; } = new(float.MaxValue);

    internal static void Apply(Node node)
    {
        if (node.Get<Fitter>() is not { Enabled: true } fitter || node.Get<IMeasured>() is not { } content)
            return;
        if (fitter.Width)
            fitter.Box.Width = MathF.Min(content.PreferredWidth, fitter.Limit.X);
        if (fitter.Height)
            fitter.Box.Height = MathF.Min(content.PreferredHeight, fitter.Limit.Y);
    }
}
