/*
 * Grows a ring from scale 0.3 to 1.6 while fading it out, through a tween handed to the
 * NavController, which must exist by then; the node is destroyed after twice the tween's length.
 */
namespace Tideward.Map;

/// <summary>A ring that spreads on the ground and is gone.</summary>
public sealed class Ripple : Component
{
    private const float Seconds = 3, From = 0.3f, To = 1.6f;

    [Part(".")] private SpriteDrawer ring = null!;

    protected override void OnCreate()
    {
        NavController.instance!.AddScaleTween(Tween.Over(Seconds, share =>
        {
            Node.LocalScale = new Vector3(Maths.Lerp(From, To, share));
            ring.Color = ring.Color.WithAlpha(1 - share);
        }).On(this));
        Node.Destroy(afterSeconds: 2 * Seconds);
    }
}
