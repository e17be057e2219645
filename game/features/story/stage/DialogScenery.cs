namespace Tideward.Features.Story;

/// <summary>What lies behind the characters: the background in the light of its hour, and the figure that stands in it.</summary>
public sealed class DialogScenery : Component
{
    private const float PixelsPerUnit = 40;
    private const float MechaHeight = 7.3f;
    private const float TallestStand = 365;
    private const float StandSeconds = 0.3f;
    private const int LampTrack = 1;

    /// <summary>How far apart two places may lie in the same biome, in pixels of its ground.</summary>
    private const int BiomeLength = 2400;

    private static readonly Vector2 DrawnSize = new(1136, 640);

    /// <summary>The colour of the light out of doors, each from its hour on.</summary>
    public Dictionary<int, Color> lightByHour = [];

    /// <summary>The backgrounds that are drawn in a light of their own.</summary>
    public List<int> litBackgrounds = [];

    /// <summary>The backgrounds with a middle of their own, which every place in them shows.</summary>
    public List<int> composedBackgrounds = [];

    [Part(".")] private Box box = null!;
    [Part] private Node backgrounds = null!;
    [Part] private Image light = null!;
    [Part] private Box stand = null!;
    [Part("stand/Figure")] private Node standing = null!;

    private Node? background;
    private Box? room;
    private Vista? vista;
    private DialogPlace place = new();
    private float pan;

    public bool HasBackground => background is not null;

    public static string TemplateOf(int background) => $"dialog_bg_prefab{background}";

    public void SetPlace(DialogPlace node) => place = node;

    /// <summary>The figure of the old background disappears with it.</summary>
    public void SetBackground(int id)
    {
        background?.Destroy();
        background = Game.Load<Template>(TemplateOf(id))?.Spawn(backgrounds);
        room = background?.Find("room")?.Get<Box>();
        standing.DestroyChildren();
        stand.Node.Active = false;

        vista = background?.GetBelow<Vista>();
        if (!composedBackgrounds.Contains(id))
            vista?.Advance(place.place.Sum(letter => letter) % BiomeLength);
        var takesDaylight = vista is not null && !litBackgrounds.Contains(id);
        light.Color = takesDaylight ? lightByHour.LastOrDefault(light => light.Key <= place.hour).Value : Color.White;
    }

    public void ChangeBackground(string state)
    {
        if (background?.Get<StateMachine>() is { } machine && machine.HasState(state))
            machine.Play(state);
        else
            Log.Error($"The background {background?.Name} has no state {state}.");
    }

    /// <summary>
    /// Follows the camera, which has moved this many pixels to the right. A room has no more to show, and does not move.
    /// </summary>
    public void Look(float zoom, float pixels)
    {
        Node.LocalScale = new Vector3(zoom, zoom, 1);
        vista?.Advance(pixels - pan);
        stand.At -= Vector2.UnitX * (pixels - pan);
        pan = pixels;
    }

    /// <summary>A figure that is already there only changes her lamp.</summary>
    public void SetStand(DialogStand node)
    {
        Tweens.StopAll(stand);
        if (node.assetName.Length == 0 || Game.Load<Template>(node.assetName) is not { } template)
        {
            Swell(stand.Swell, 0).Eased(Ease.InQuad).OnComplete(() => stand.Node.Active = false);
            return;
        }

        if (stand.Node.Active && standing.Find(node.assetName) is { } present)
        {
            Animate(present, node);
            Flicker(present, node.isDark);
            return;
        }

        standing.DestroyChildren();
        stand.Node.Active = true;
        var figure = template.Spawn(standing);
        figure.SetLayerDeep(Node.Layer);

        // Small ones are shown larger than life and large ones smaller, so that all fit between the characters.
        var height = figure.Get<BoxShape>()?.Size.Y ?? MechaHeight;
        var scale = MathF.Min(TallestStand, 80 + height * PixelsPerUnit * 0.45f) / height;
        figure.LocalScale = new Vector3(-scale, scale, 1);
        Animate(figure, node);
        Swell(0, 1).Eased(Ease.OutBack);
    }

    /// <summary>A room is one picture, which grows to cover a window of any shape.</summary>
    protected override void OnLateStep() => room?.Swell = MathF.Max(box.Width / DrawnSize.X, box.Height / DrawnSize.Y);

    private static void Animate(Node figure, DialogStand node)
    {
        foreach (var skeleton in figure.GetAllBelow<Skeleton>())
            skeleton.Play(node.isHome ? "home" : node.isDark ? "offduty" : "idle", loop: true);
    }

    /// <summary>Lamps that go out before the reader's eyes flicker first.</summary>
    private static void Flicker(Node figure, bool goesOut)
    {
        foreach (var skeleton in figure.GetAllBelow<Skeleton>())
        {
            if (goesOut)
                skeleton.Play("lightsout", track: LampTrack);
            else
                skeleton.Clear(LampTrack);
        }
    }

    private Tween Swell(float from, float to)
    {
        stand.Swell = from;
        return Tween.To(from, to, StandSeconds, swell => stand.Swell = swell).On(stand).InRealTime();
    }
}
