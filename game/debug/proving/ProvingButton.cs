namespace Tideward.Debugging;

/// <summary>A button with a key that tries a screen effect for a moment, or without one changes the scenery.</summary>
public sealed class ProvingButton : Component
{
    private const float EffectSeconds = 1.5f;

    [Part(".")] private readonly PushButton button = null!;

    public Key Key { get; set; }
    public Template? Effect { get; set; }

    protected override void OnCreate() => button.Clicked += Act;

    protected override void OnStep()
    {
        if (Input.WentDown(Key))
            Act();
    }

    private void Act()
    {
        var ground = Node.GetAbove<ProvingGround>()!;
        if (Effect is null)
        {
            ground.NextScenery();
            return;
        }

        var volume = Effect.Spawn<ScreenVolume>(ground.Node);
        Tween.To(1f, 0f, EffectSeconds, weight => volume.Weight = weight).Eased(Ease.InQuad).OnComplete(volume.Node.Destroy);
    }
}
