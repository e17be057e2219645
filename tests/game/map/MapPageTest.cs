using Tideward.Map;
using Tideward.Tests.Chapters;

namespace Tideward.Tests.Map;

/// <summary>A test on the page of a map, which is played by hand.</summary>
public abstract class MapPageTest : CampaignTest
{
    protected static NavController Map => NavController.instance!;

    protected static Vector3 Place(string name) => Map.prefabChecker.Plan.PointAt(name)!.Value;

    protected static Vector2 SeenAt(Vector3 place) => Map.navCameraController.Lens.WorldToScreen(place).XY();

    protected static void TapAt(Vector3 place)
    {
        Hand.Press(SeenAt(place));
        Frames(2);
        Hand.Release();
        Frames(2);
    }

    /// <summary>By way of another place, so that the drag may end where it began.</summary>
    protected static void DragTo(Vector3 from, Vector3 to)
    {
        Hand.Drag(SeenAt(from), Screen.Size / 2 - SeenAt(from));
        Hand.MoveTo(SeenAt(to));
        Hand.Release();
        Frames(2);
    }

    protected void FromTheChart()
    {
        WinStoryUpTo(10107);
        HeardScenes.Note(Stage(Boss), DataTools.CheckDialog(DataTools.DialogTrigger.BeforeEnterStage, Boss, 0));
        Open(Boss);
        Tap("startBtn");
        Until(IsShown<MapInfoPage>, 20);
        Settle();
    }

    /// <summary>One squad is under way on the map of the first boss.</summary>
    protected void Begin()
    {
        FromTheChart();
        Tap("AutoButton");
        Until(() => Map.navPlayers[0].IsManned);
        Tap("StartButton");
        Until(() => Map.IsLive, 20);
    }
}
