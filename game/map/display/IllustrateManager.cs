namespace Tideward.Map;

/// <summary>
/// A few words over something on the map, on a plate of the same width. They disappear after a while, even when time stands
/// still.
/// </summary>
public sealed class IllustrateManager : Component
{
    private const float LivingSeconds = 3;

    /// <summary>Of the plate, around the words.</summary>
    private static readonly Vector2 Margin = new(0.36f, 0.16f);

    private float livingCountdown;

    [Part] private WorldText textMesh = null!;
    [Part] private SpriteDrawer spriteRenderer = null!;

    public void SetText(string text)
    {
        livingCountdown = LivingSeconds;
        Node.Active = true;
        textMesh.Text = text;
        spriteRenderer.Size = (new Vector2(textMesh.Width, textMesh.Size) + 2 * Margin) / spriteRenderer.Node.LocalScale.XY();
    }

    protected override void OnStep()
    {
        livingCountdown -= Clock.RealDelta;
        Node.Active = livingCountdown > 0;
    }
}
