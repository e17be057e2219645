namespace Tideward.Map;

/// <summary>
/// Connects every barrier with the switches that open it: while time stands still, while a squad stands on the switch, and while
/// the player asks.
/// </summary>
public sealed class GuideLine : Component
{
    private static readonly Color[] GroupColors = [Color.FromHex(0x5FDCFF), Palette.Buoy];

    private readonly List<(LineDrawer Line, NavTrigger_Switch Switch)> lines = [];

    [Part] private LineDrawer template = null!;

    /// <summary>The group that the player is pressing on; 0 for none.</summary>
    public int AskedGroup { get; set; }

    /// <summary>A switch and its barriers are of one colour.</summary>
    public static Color ColorOf(int group) => GroupColors[(group - 1) % GroupColors.Length];

    public void Draw(NavController map)
    {
        foreach (var barrier in map.navObstacles)
        {
            foreach (var post in map.navTriggers.OfType<NavTrigger_Switch>())
            {
                if (post.groupIndex != barrier.GroupIndex
                    || !map.navCameraController.Area.IsSameArea(barrier.Node.Position, post.Node.Position))
                    continue;
                var line = template.Node.Copy(Node).Get<LineDrawer>()!;
                line.StartColor = line.EndColor = ColorOf(post.groupIndex);
                line.SetPoints(barrier.Node.Position, post.Node.Position);
                lines.Add((line, post));
            }
        }
    }

    protected override void OnCreate() => template.Node.Active = false;

    protected override void OnStep()
    {
        var stands = NavController.instance?.NavTimeScale == 0;
        foreach (var (line, post) in lines)
            line.Node.Active = stands || post.Occupied || AskedGroup == post.groupIndex;
    }
}
