namespace Tideward.UI;

/// <summary>Fits the box beside it to its sprite, and stretches the other sprites under its parent to the same size.</summary>
public sealed class SizeChecker : Component
{
    [Part(".")] private SpriteDrawer spriteRenderer = null!;
    [Part(".")] private BoxShape boxCollider = null!;

    public void SetSize()
    {
        if (spriteRenderer.Sprite is not { } sprite)
            return;
        boxCollider.FitTo(sprite);
        spriteRenderer.Fit = SpriteFit.Simple;
        Node.LocalScale = Vector3.One;
        foreach (var other in (Node.Parent?.GetAllBelow<SpriteDrawer>() ?? []).Where(drawer => drawer != spriteRenderer))
        {
            other.Fit = SpriteFit.Sliced;
            other.Size = sprite.Area.Size;
        }
    }
}
