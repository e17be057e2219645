using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Map;

/// <summary>Going ashore, the first way, and a route that is drawn beforehand.</summary>
public sealed class MapLessons : Lessons
{
    private const int GantryMap = 1, CableStationMap = 3;

    /// <summary>How far the player's own stop may be from that of the lesson.</summary>
    private const float StopTolerance = 1;

    /// <summary>Where the words don't cover the power of those who go ashore.</summary>
    private static readonly Vector2 BesideTheCrew = new(-480, 0);

    /// <summary>Where the words don't cover the buttons that zoom, above the one that starts.</summary>
    private static readonly Vector2 BesideTheZoom = new(-190, 0);

    /// <summary>Where the words don't cover the bar at the lower edge, above which squads go ashore.</summary>
    private static readonly Vector2 AboveTheBar = new(0, 56);

    /// <summary>The piece on which the player tries her first battle.</summary>
    private const string PracticePiece = "c";

    public override Dictionary<int, GuideGroup> All => new()
    {
        [180] = MapBattle(18),
        [190] = MapBattle2(19),
        [270] = MapBattle3(28),
    };

    /// <summary>The stops of the planned route: past the watch, through the reeds, on to the platform.</summary>
    private static readonly string[] paths = ["3", "4", "P"];

    private static MapInfoPageUI? MapView => OLUIPage.GetUIPage<MapInfoPage>()?.ui;
    private static NavPlayer? FirstSquad => NavController.instance?.GetPlayer(0);

    private static GuideGroup MapBattle(int id)
    {
        var group = MapLesson(id, GantryMap, running: false);
        return group.With(
            OnMap(() => FirstSquad is { IsManned: false } free ? free.Node : null, Direction.Top),
            new()
            {
                direction = Direction.Top,
                panelOffest = BesideTheCrew,
                condition = () => MapView?.Crew is { Node.Active: true, LandsOwnTeam: true },
                target = () => MapView?.Crew.ConfirmButton.Node,
            },
            new()
            {
                direction = Direction.Top,
                panelOffest = BesideTheZoom,
                condition = () => FirstSquad?.IsManned == true && MapView?.Crew.Node.Active == false,
                target = () => MapView?.StartButton.Node,
                click = group.Finish,
            },
            Never());
    }

    private static GuideGroup MapBattle2(int id)
    {
        var group = MapLesson(id, GantryMap, running: true);
        return group.With(
            OnMap(() => NavController.instance?.SelectedNavPlayer?.Node, words: AboveTheBar)
                .Towards(() => SeenAt(NavController.instance?.GetAI(PracticePiece)?.Position)),
            new()
            {
                direction = Direction.Buttom,
                condition = () => NavController.instance?.SelectedNavPlayer?.navTargets.Count > 0,
                target = () => MapView?.FasterButton,
                click = group.Finish,
                leave = group.Finish,
            },
            Never());
    }

    private static GuideGroup MapBattle3(int id)
    {
        var group = MapLesson(id, CableStationMap, running: false);
        return group.With(
            new()
            {
                direction = Direction.Top,
                condition = () => FirstSquad?.IsManned == true,
                target = () => MapView?.PlanButton.Node,
            },
            Leg(0), Leg(1), Leg(2),
            new()
            {
                direction = Direction.Top,
                panelOffest = BesideTheZoom,
                condition = () => IsPlanning()
                    && (HasDrawn(paths.Length) || NavController.instance!.navCameraController.IsMinZoom),
                target = () => MapView?.StartButton.Node,
                click = group.Finish,
            },
            Never());

        static GuideCommand Leg(int stop)
        {
            var leg = stop == 0
                ? OnMap(() => FirstSquad?.Node, words: AboveTheBar)
                : OnMap(() => NavController.instance?.prefabChecker.Node.Find($"Place-{paths[stop - 1]}"));
            leg.Towards(() => SeenAt(PlaceOf(paths[stop])));
            leg.condition = () => IsPlanning() && HasDrawn(stop);
            return leg;
        }
    }

    private static bool IsPlanning() => NavController.instance?.specialMode == true;

    private static Vector3? PlaceOf(string name) =>
        NavController.instance is { } map && map.TryGetWayPoint(name, out var place) ? place : null;

    /// <summary>Whether the player's route begins with this many stops of the lesson's route.</summary>
    private static bool HasDrawn(int stops) => FirstSquad?.navTargets is { } drawn && drawn.Count >= stops
        && Enumerable.Range(0, stops).All(stop => PlaceOf(paths[stop]) is { } place
            && Vector3.Distance(drawn[stop].Now().Point, place) < StopTolerance);

    private static GuideGroup MapLesson(int id, int map, bool running) => new(id)
    {
        conditionWindows = [typeof(MapInfoPage)],
        condition = () => NavController.instance is { } open && open.navData.ID == map && MapInfoPage.isBattle == running
            && MapView?.IsReadingAims == false && OLUIPage.GetUIPage<DialogPage>() is null,
    };

    private static GuideCommand OnMap(Func<Node?> target, Direction side = Direction.Right, Vector2 words = default) => new()
    {
        direction = side,
        panelOffest = words,
        blackScreen = false,
        target = target,
        targetCamera = () => NavController.instance?.navCameraController.Lens,
    };

    private static Vector2? SeenAt(Vector3? place) =>
        place is { } there ? NavController.instance?.navCameraController.Lens.WorldToScreen(there).XY() : null;
}
