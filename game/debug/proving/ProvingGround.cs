namespace Tideward.Debugging;

/// <summary>
/// A skirmish without rules or end that puts the same load on the engine as a large battle. It is there to be looked at and
/// measured, and needs neither the game's root nor a server.
/// </summary>
public sealed class ProvingGround : Component
{
    private const int OrdersForAFigure = 10;
    private const float CameraLead = 8;
    private const float CameraEagerness = 3;
    private const float ShakeSize = 0.3f;
    private const float ShakeSeconds = 0.25f;

    [Part] private readonly Node camera = null!;
    [Part] private readonly Node backdrop = null!;
    private int shownScenery;
    private Vector3 cameraRest;
    private float shakeLeft;

    /// <summary>
    /// Shown one at a time, and made only when they are shown: their pictures are the largest things on the card.
    /// </summary>
    public Template[] Sceneries { get; set; } = [];

    [Part(".")] public ProvingShots Shots { get; private set; } = null!;
    [Part(".")] public ProvingProps Props { get; private set; } = null!;

    /// <summary>The one that the keys steer and the camera follows.</summary>
    public ProvingMecha Leader { get; set; } = null!;

    public ProvingMecha[] Mecha { get; private set; } = [];
    public ProvingMonster[] Monsters { get; private set; } = [];
    public int Kills { get; private set; }

    public void NextScenery()
    {
        foreach (var layer in backdrop.GetAllBelow<Parallax>())
            layer.Sprite?.Texture.Unload();
        backdrop.Children[0].Destroy();
        shownScenery = (shownScenery + 1) % Sceneries.Length;
        Sceneries[shownScenery].Spawn(backdrop);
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
        Sceneries[shownScenery].Spawn(backdrop);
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
