namespace Tideward.Debugging;

/// <summary>
/// A skirmish without rules or end that loads the engine as a large battle does. It is there to be looked at and measured,
/// and needs neither the game's root nor a server.
/// </summary>
public sealed class ProvingGround : Component
{
    private const int OrdersForAFigure = 10;
    private const float CameraLead = 8;
    private const float CameraEagerness = 3;
    private const float ShakeSize = 0.3f;
    private const float ShakeSeconds = 0.25f;

    [Part] private readonly Node camera = null!;
    [Part] private readonly Node[] sceneries = [];
    private Vector3 cameraRest;
    private float shakeLeft;

    [Part(".")] public ProvingShots Shots { get; private set; } = null!;
    [Part(".")] public ProvingProps Props { get; private set; } = null!;

    /// <summary>The one that the keys steer and the camera follows.</summary>
    public ProvingMecha Leader { get; set; } = null!;

    public ProvingMecha[] Mecha { get; private set; } = [];
    public ProvingMonster[] Monsters { get; private set; } = [];
    public int Kills { get; private set; }

    public void NextScenery()
    {
        var shown = Array.FindIndex(sceneries, scenery => scenery.Active);
        sceneries[shown].Active = false;
        sceneries[(shown + 1) % sceneries.Length].Active = true;

        // A backdrop is the largest thing on the card, and nothing else shows it.
        foreach (var layer in sceneries[shown].GetAllBelow<Parallax>(includeInactive: true))
            layer.Sprite?.Texture.Unload();
    }

    public void NoteKill(Vector3 place)
    {
        Kills++;
        if (MathF.Abs(place.X - cameraRest.X) < ProvingFighter.Sight)
            shakeLeft = ShakeSeconds;
    }

    protected override void OnCreate()
    {
        GameTools.SortingOrderScale = OrdersForAFigure;
        Mecha = Node.GetAllBelow<ProvingMecha>();
        Monsters = Node.GetAllBelow<ProvingMonster>();
        cameraRest = camera.Position;
    }

    protected override void OnStep() => Leader.Steer(new Vector3(Input.Axis(Key.A, Key.D), 0, Input.Axis(Key.S, Key.W)));

    protected override void OnLateStep()
    {
        cameraRest.X = Maths.Lerp(cameraRest.X, Leader.Node.Position.X + CameraLead, CameraEagerness * Clock.Delta);
        shakeLeft = MathF.Max(shakeLeft - Clock.Delta, 0);
        camera.Position = cameraRest + new Vector3(Rng.InDisc * ShakeSize * shakeLeft / ShakeSeconds, 0);
    }

    protected override void OnDestroy() => GameTools.SortingOrderScale = 1;
}
