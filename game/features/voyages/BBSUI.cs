/*
 * Leads the player through the board: Go switches between the layers, while state, shown and
 * opened remember where she is. An area or a topic leads through Show to ShowPostList, and a title
 * leads to Open, which fills the thread and, if the post still waits for a crew, BBSReply. When
 * the thread reports a change or a crew is accepted, Open runs again to draw the post with its
 * record. Place packs the position into one value and later replays the same steps.
 */
namespace Tideward.Features.Voyages;

/// <summary>The board has three layers: the areas, a list of posts, and one post with its answers.</summary>
public sealed class BBSUI : BaseUI
{
    /// <summary>
    /// The numbers are also the positions of the crumbs: Go compares them with the index of each
    /// child, so both orders must change together.
    /// </summary>
    private const int Home = 0, List = 1, Post = 2;
    private const int LockedText = 10011474;

    /// <summary>Once the sea is back, the posts still speak of it as away.</summary>
    private const int PostsText = 10050344, OldPostsText = 10050346;

    private const int Chatter = 5, LeastChatter = 2, MostChatter = 4, FullPage = 7;

    /// <summary>More than a day, so that no two bear the same date.</summary>
    private const int HoursBetweenChatter = 26;

    private static readonly Color Here = new(1, 0.76f, 0.27f), Behind = new(0.09f, 0.13f, 0.23f);

    [Part] public Button btn_back = null!;
    [Part] public BBSReply bbsReply = null!;
    [Part] private Node UI1 = null!, postList = null!, btn_areas = null!, btn_quicks = null!, btn_quicks2 = null!;
    [Part] private PostThread postCenterParent = null!;
    [Part] private Node postListParent = null!, crumbs = null!;
    [Part] private ExpeditionPostTitle clonePostTitle = null!;
    [Part] private Image isle = null!;
    [Part] private Label areaName = null!, areaOrnament = null!, areaNote = null!;

    private int state;
    private (Topic Topic, int Number) shown = (Topic.Area, 1);
    /// <summary>
    /// Record is 0 for a post without a record, as chatter is.
    /// </summary>
    private (int Mission, int Record) opened;

    /// <summary>What the posts of a list have in common.</summary>
    private enum Topic
    {
        Area,
        Kind,
        Errand,
    }

    /// <summary>The list, the post, and whom the player has chosen to answer it.</summary>
    public override object? Place
    {
        get => state == Home ? null : (shown, state == Post ? opened : default, bbsReply.Crew);
        set
        {
            // Expects what the getter built for a list or a post. Null, which stands for the home
            // layer, can't be unboxed here.
            var ((topic, number), (mission, id), crew) = (((Topic, int), (int, int), IReadOnlyList<int>))value!;
            // The list comes first, so that the crumbs and the way back fit the post that is
            // opened over it.
            Show(topic, number);
            if (DatasManager.TryGet1<ExpeditionMissionData>(mission) is not { } row)
                return;

            // Its place on the board may have gone to another post.
            var post = DataCenter.Data.protoExpeditionMission.GetValueOrDefault(id);
            // Chatter has no record, so a missing one is no obstacle there. For other posts the
            // player stays at the list.
            if (post?.MissionId != mission && row.MissionType != Chatter)
                return;
            Open(row, post);
            // Open has emptied the crew through Refresh, so the saved one can be set only now. If
            // the panel is hidden, Refresh was not called for this post, and the crew is dropped.
            if (bbsReply.Node.Active)
                bbsReply.Crew = crew;
        }
    }

    /// <summary>For lesson 24.</summary>
    public Node? GetGuidePostList() => postListParent.GetAllBelow<ExpeditionPostTitle>().FirstOrDefault()?.Node;

    public Node GetGuideArea() => btn_areas.Children[0];

    public override void RefreshData(object? data)
    {
        // Areas are numbered by the order of their buttons, from 1, so that order has to match the
        // ids of AreaData.
        foreach (var (index, button) in btn_areas.GetAllBelow<Button>().Index())
            SetUpArea(button, index + 1);
        Go(Home);
    }

    public void StepOn()
    {
        if (state == Post)
            bbsReply.btn_reply.Press();
    }

    /// <summary>The post with what has become of it.</summary>
    public void Open(ExpeditionMissionData row, ProtoExpeditionMission? post)
    {
        opened = (row.ID, post?.Id ?? 0);
        Go(Post, row.MissionName);
        postCenterParent.Show(row, post);
        var isOpen =
            post is { MissionStatus: ExpeditionMissionStatus.NoAccept, MissionType: ExpeditionMissionTypes.RefreshMission };
        // Go leaves this panel alone on the post layer, so it must be set both ways here, or the
        // answers to an earlier post could stay visible. An open post is never null, which is what
        // the call below relies on.
        bbsReply.Node.Active = isOpen;
        if (isOpen)
            bbsReply.Refresh(row, post!);
    }

    protected override void OnCreate()
    {
        btn_back.OnClick = _ => Back();
        clonePostTitle.Node.Active = false;
        SetUpTopics(btn_quicks, Topic.Kind);
        SetUpTopics(btn_quicks2, Topic.Errand);
        crumbs.Children[0].Get<Button>()!.OnClick = _ => Go(Home);
        crumbs.Children[1].Get<Button>()!.OnClick = _ => ShowPostList();
        postCenterParent.Changed += (row, post) => Open(row, post);
        // Accepted brings the row alone, so the record is looked up by its mission.
        bbsReply.Accepted += row => Open(row, Record(row));
    }

    /// <summary>
    /// Records of the type HistoryMission are passed over, as one may bear the same MissionId. Null
    /// if no other is found.
    /// </summary>
    private static ProtoExpeditionMission? Record(ExpeditionMissionData row) => DataCenter.Data.protoExpeditionMission.Values
        .FirstOrDefault(post => post.MissionId == row.ID && post.MissionType != ExpeditionMissionTypes.HistoryMission);

    private void Back()
    {
        if (state == Post)
            ShowPostList();
        else if (state == List)
            Go(Home);
        else
            OLUIPage.ClosePage(page);
    }

    private void SetUpArea(Button button, int id)
    {
        var row = DatasManager.TryGet1<AreaData>(id);
        // The click handler keeps this value, so an area that opens later reacts after the next
        // RefreshData.
        var isOpen = DataCenter.Data.areas.ContainsKey(id);
        button.Node.Require<Label>("Plate/areaName").Text = row?.Name ?? "";
        button.Node.Find("Plate/lock")!.Active = !isOpen;
        button.Node.Get<Group>()!.Alpha = isOpen ? 1 : 0.6f;
        button.OnClick = _ =>
        {
            if (isOpen)
                Show(Topic.Area, id);
            else
                UGUITools.Tell(LockedText, row?.Name);
        };
    }

    private void SetUpTopics(Node buttons, Topic topic)
    {
        foreach (var (index, button) in buttons.GetAllBelow<Button>().Index())
        {
            button.Node.Require<Label>("Title").Text = TitleOf(topic, index + 1).Name;
            button.OnClick = _ => Show(topic, index + 1);
        }
    }

    private static (string Name, string Ornament) TitleOf(Topic topic, int number) => topic switch
    {
        Topic.Area => DatasManager.Get<AreaData>(number) is { } area ? (area.Name, area.Ornament) : ("", ""),
        Topic.Kind => (DataTools.GetExpeditionMissionType(number), ""),
        _ => (DataTools.GetExpeditionMCVTypeName(number), ""),
    };

    /// <summary>Each choice replaces the one before.</summary>
    private void Show(Topic topic, int number)
    {
        // Must be set before ShowPostList, because IsListed reads it; the area's name too, because
        // Go copies it into the crumb.
        shown = (topic, number);
        (areaName.Text, areaOrnament.Text) = TitleOf(topic, number);
        ShowPostList();
        ScrollToTop();
    }

    /// <summary>A list that isn't an area's always has the first voyage.</summary>
    private bool IsListed(ExpeditionMissionData row) => shown.Topic switch
    {
        Topic.Area => row.MissionAreaType == shown.Number,
        Topic.Kind => row.MissionType == shown.Number || row.ID == Expeditions.FirstVoyage,
        _ => row.MCVType == shown.Number || row.ID == Expeditions.FirstVoyage,
    };

    /// <summary>For a list that the player has not seen. Back from a post, she finds her place again.</summary>
    private void ScrollToTop() => postListParent.GetAbove<ScrollView>()!.Position = Vector2.UnitY;

    private void ShowPostList()
    {
        Go(List);
        isle.Sprite = Game.Load<Sprite>($"isle_{(shown.Topic == Topic.Area ? shown.Number : 1)}");
        // Titles are built anew each time, as their handlers hold the record they were made with.
        foreach (var old in postListParent.GetAllBelow<ExpeditionPostTitle>())
            old.Node.Destroy();

        // Stories that have ended come last, and after them what is only talk.
        var posts = DataCenter.Data.protoExpeditionMission.Values
            .Select(post => (Row: DatasManager.TryGet1<ExpeditionMissionData>(post.MissionId),
                Post: (ProtoExpeditionMission?)post))
            .Where(each => each.Row is not null && IsListed(each.Row))
            .OrderBy(each => each.Post!.MissionType)
            .ThenByDescending(each => each.Post!.MissionStatus)
            .ThenBy(each => each.Post!.Id)
            .ToList();
        // While the first voyage is still of the type RefreshMission and belongs to this list, it
        // pushes out all other records. Find gives a pair of nulls when nothing matches, which the
        // test for Row catches.
        if (posts.Find(
            each => each.Post is { MissionId: Expeditions.FirstVoyage, MissionType: ExpeditionMissionTypes.RefreshMission })
            is { Row: not null } first)
        {
            posts = [first];
        }

        // Counted after the list may have been cut to the first voyage, so that the number in the
        // note agrees with the posts below.
        var asking = posts.Count(each => each.Post is
        {
            MissionType: ExpeditionMissionTypes.RefreshMission,
            MissionStatus: ExpeditionMissionStatus.NoAccept,
        });
        areaNote.Text = DataTools.GetLanguageString(DataTools.IsStoryOver ? OldPostsText : PostsText, asking);

        // While few need a hand, people have more time to talk, each day about something else.
        var today = DataCenter.Data.ServerTime.Date;
        // Taken before chatter joins the list, since both the amount of chatter and its dates are
        // reckoned from it.
        var requests = posts.Count;
        // The day is the seed, so the same talk appears in the same order whenever the list is
        // rebuilt that day. The query below runs once, in AddRange; running it again would draw
        // further numbers and give another order.
        var order = new Random(today.DayOfYear);
        // With 1 request, 7 - 1 = 6 is cut to 4 posts of chatter; with 4 there are 3; with 6 the
        // result 1 is raised to 2.
        var chatter = DatasManager.Gets<ExpeditionMissionData>().Where(row => row.MissionType == Chatter)
            .OrderBy(_ => order.Next()).Take(Math.Clamp(FullPage - requests, LeastChatter, MostChatter));
        posts.AddRange(chatter.Select(row => ((ExpeditionMissionData?)row, (ProtoExpeditionMission?)null)));
        foreach (var (place, (row, post)) in posts.Index())
        {
            var title = UGUITools.CloneUIGameObject(clonePostTitle, postListParent);
            title.Node.Name = $"Post{place}";
            title.Node.Active = true;
            // Chatter gets a made-up time, counted back from midnight. After 3 requests, the first
            // has place 3 and lies 26 hours back, at 22:00 two days ago; the next lies 52 hours
            // back, at 20:00 three days ago.
            title.Refresh(
                row!, post,
                post?.MissionTime
                    ?? DataTools.ToUnixTimestamp(today.AddHours(-HoursBetweenChatter * (place - requests + 1))));
            title.btn.OnClick = _ => Open(row!, post);
        }
    }

    private void Go(int layer, string post = "")
    {
        state = layer;
        UI1.Active = layer == Home;
        postList.Active = layer == List;
        postCenterParent.Node.Active = layer == Post;
        // On the post layer Open decides about the answers; on the others they have to go.
        if (layer != Post)
            bbsReply.Node.Active = false;
        crumbs.Active = layer != Home;
        crumbs.Children[1].Require<Label>("Text").Text = areaName.Text;
        crumbs.Children[2].Active = layer == Post;
        crumbs.Children[2].Require<Label>("Text").Text = post;
        foreach (var (depth, crumb) in crumbs.Children.Index())
        {
            // The crumb of the current layer is bright with dark text, the others the reverse.
            crumb.Get<Image>()!.Color = depth == layer ? Here : Behind;
            crumb.Require<Label>("Text").Color = depth == layer ? Behind : Color.White;
        }
    }
}
