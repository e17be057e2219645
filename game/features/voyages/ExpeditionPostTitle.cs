/*
 * Fills one row of the post list and keeps its countdown going. Refresh writes everything that
 * stays fixed and keeps the post in protoMission; OnStep then polls that post and rewrites the
 * time left and the meter for as long as its status is Accepted. When the time has run out, OnStep
 * writes the closing label once and drops the post, so the row stands still until Refresh is
 * called again.
 */
namespace Tideward.Features.Voyages;

/// <summary>A post in the list: how long it takes, its subject, who asks and who spoke last.</summary>
public sealed class ExpeditionPostTitle : Component
{
    private const int RunningText = 10050311, ChatterText = 10050312, SequelText = 10050313, BackText = 10060300;
    private const int Chatter = 5;

    /// <summary>
    /// Indexed by MissionType - 1, so type 1 takes the first colour and type 4 the last. The first
    /// also marks a running post.
    /// </summary>
    private static readonly Color[] Lengths =
        [new(0.18f, 0.61f, 0.54f), new(0.18f, 0.44f, 0.54f), new(0.35f, 0.37f, 0.69f), new(0.63f, 0.29f, 0.55f)];
    private static readonly Color Quiet = new(0.54f, 0.56f, 0.62f), Afterwards = new(1, 0.76f, 0.27f);

    [Part(".")] public Button btn = null!;
    [Part] private Label time = null!, unit = null!, left = null!, title = null!, length = null!, errand = null!;
    [Part] private Image edge = null!, lengthTag = null!, errandTag = null!;
    [Part] private Node loading = null!, talk = null!, soft = null!;
    [Part] private Meter progress = null!;
    [Part] private UserCube firstUser = null!, lastUser = null!;

    private ProtoExpeditionMission? protoMission;

    /// <summary>
    /// Types outside 1 to 4 fall back to Quiet, which keeps the index within the array. PostThread
    /// colours its tag by this too.
    /// </summary>
    public static Color ColourOf(ExpeditionMissionData row) =>
        row.MissionType is >= 1 and <= 4 ? Lengths[row.MissionType - 1] : Quiet;

    /// <param name="post">Null for small talk, which nobody can answer.</param>
    /// <param name="posted">When it was written.</param>
    public void Refresh(ExpeditionMissionData row, ProtoExpeditionMission? post, long posted)
    {
        protoMission = post;
        // A null post fails this pattern and the next, so small talk counts as neither running nor
        // history.
        var isRunning = post is { MissionStatus: ExpeditionMissionStatus.Accepted };
        var isHistory = post is { MissionType: ExpeditionMissionTypes.HistoryMission };
        title.Text = row.MissionName;
        talk.Active = post is null;
        time.Node.Active = unit.Node.Active = post is not null && !isRunning;
        loading.Active = isRunning;
        soft.Active = post is null || isHistory;
        btn.Interactable = post is not null;
        time.Text = $"{row.NeedTime / 60}";

        // The tag below takes the first case that fits: small talk, then history, then running. A
        // history post that is still Accepted would therefore read as a sequel.
        edge.Color = ColourOf(row);
        (length.Text, lengthTag.Color) = post is null ? (DataTools.GetLanguageString(ChatterText), Quiet)
            : isHistory ? (DataTools.GetLanguageString(SequelText), Afterwards)
            : isRunning ? (DataTools.GetLanguageString(RunningText), Lengths[0])
            : (DataTools.GetExpeditionMissionType(row), ColourOf(row));
        errandTag.Node.Active = row.MissionType != Chatter;
        errand.Text = DataTools.GetExpeditionMCVTypeName(row.MCVType);

        firstUser.SetName(Crews.NameOf(row.MissionSender), PostTexts.PostedAt(posted));
        // Without a first reviewer the sender counts as the last to speak. The 1 dates that word
        // an hour after the post.
        lastUser.SetName(
            Crews.NameOf(row.NoFunctionReviewer1 == "" ? row.MissionSender : row.NoFunctionReviewer1),
            PostTexts.PostedAt(posted, 1));
    }

    /// <summary>From an hour on as the other clocks, without seconds.</summary>
    public static string TimeLeft(int minutes) => minutes < 60 ? $"{minutes}M" : $"{minutes / 60}:{minutes % 60:00}";

    protected override void OnStep()
    {
        if (protoMission is not { MissionStatus: ExpeditionMissionStatus.Accepted } running)
            return;
        var seconds = Math.Max(0, (DataTools.FromUnixTimestamp(running.EndTime) - DataCenter.Data.ServerTime).TotalSeconds);
        // Rounded up, so 61 seconds read "2M" and the last second still reads "1M"; 3,601 seconds
        // make 61 minutes, "1:01".
        left.Text = TimeLeft((int)Math.Ceiling(seconds / 60));
        // The post's times are in milliseconds, hence the factor: 1,800 seconds left of 3,600,000
        // give 0.5. The lower bound of 1 avoids dividing by zero.
        progress.Value = 1 - (float)(seconds * 1000 / Math.Max(1, running.EndTime - running.StartTime));
        if (seconds > 0)
            return;
        (left.Text, length.Text, lengthTag.Color) = ("", DataTools.GetLanguageString(BackText), Afterwards);
        // Ends the polling; otherwise the label would be written anew at each step.
        protoMission = null;
    }
}
