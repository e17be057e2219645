namespace Tideward.Features.Summer;

/// <summary>The whole beach, and the places on it that the camera can go to.</summary>
public sealed class SummerActivityBackground : Component
{
    /// <summary>How near the camera comes to a stop, and to one of its stages.</summary>
    private const float StopZoom = 1.35f, StageZoom = 2;

    private const float FadeSeconds = 0.3f;

    /// <summary>So far from the view of the stops, their ripples in the sand are gone.</summary>
    private const float effectLerpDistance = 2400;

    [Part(".")] private ChartCamera camera = null!;
    [Part(".")] private Group group = null!;
    [Part("Drag/Obj/Ripples")] private Image rangeEffect = null!;
    [Part("Drag/Obj/way")] private Group way = null!;
    [Part("Drag/Obj/queue")] private Group queue = null!;
    [Part("Drag/Obj")] private Node chart = null!;
    [Part("Drag/Obj/Views")] private Node views = null!;
    [Part("Drag/Obj/Stops")] private Node stops = null!;
    [Part("Drag/Obj/Billboard")] private EnableSwitch billboard = null!;
    [Part("Drag/Obj/machine/heap")] private CapsuleHeap heap = null!;

    public enum Type
    {
        Main,
        Chapter,
        Play,
        ChapterPoint,
        Stage,
        Reporter,
        ReporterTarge,
    }

    /// <summary>The stops in the order of their chapters.</summary>
    public IReadOnlyList<Node> ChapterPoints => stops.Children;

    /// <summary>The places of a stop's stages.</summary>
    public IReadOnlyList<Node> StagePoints(int chapter) => stops.Children[chapter].Children;

    /// <summary>Null for a place that the beach does not have.</summary>
    public Node? GetTransform(Type type, int index0 = 0, int index1 = 0) => type switch
    {
        Type.ChapterPoint => ChapterPoints[index0],
        Type.Stage => StagePoints(index0)[index1],
        Type.Reporter or Type.ReporterTarge => views.Find($"{type}{index0}"),
        _ => views.Find($"{type}"),
    };

    /// <summary>Looks at a place. A view is a box: as much of the beach as is in it fills the screen.</summary>
    /// <param name="leftOffset">Brings the place to the left of the middle, by this share of the screen's width.</param>
    public void LookAt(Type type, int index0 = 0, int index1 = 0, float leftOffset = 0)
    {
        if (GetTransform(type, index0, index1)?.Get<Box>() is not { } place)
            return;
        foreach (var part in (Group[])[way, queue])
        {
            Tweens.StopAll(part);
            part.FadeTo(type is Type.Chapter or Type.ChapterPoint or Type.Stage ? 1 : 0, FadeSeconds).InRealTime();
        }

        var share = camera.Box.Rect.Size / place.Rect.Size;
        var zoom = type switch
        {
            Type.ChapterPoint => StopZoom,
            Type.Stage => StageZoom,
            _ => MathF.Min(share.X, share.Y),
        };
        camera.GlideTo(chart.ToLocal(place.Node.Position).XY(), zoom, new Vector2(-leftOffset * camera.Box.Width, 0));
    }

    /// <summary>The capsules that are left can be seen from afar.</summary>
    public IEnumerator<Wait> FillMachine()
    {
        yield return ServerManager.GetCurGacyaInfo(BikiniGacyaType.Swimsuit2020);
        if (DataCenter.Data.protoGacyaDic.GetValueOrDefault(BikiniGacyaType.Swimsuit2020) is { } machine)
            heap.Show(machine, DatasManager.Get<GacyaData>(machine.GacyaId)!);
    }

    public IEnumerator<Wait> Fade()
    {
        using var inputLock = OLUIRoot.LockInput();
        var fade = group.FadeTo(0, FadeSeconds).InRealTime();
        yield return Wait.Until(() => !fade.IsPlaying);
    }

    /// <summary>The ripples fade as the camera leaves the stops.</summary>
    public void UpdateEffect()
    {
        var stops = chart.ToLocal(GetTransform(Type.Chapter)!.Position).XY();
        rangeEffect.Alpha = Math.Max(0, 1 - Vector2.Distance(camera.Point, stops) / effectLerpDistance);
    }

    protected override void OnCreate() => billboard.SetActive(Whim.Range(0, billboard.SwitchTargets.Length));
}
