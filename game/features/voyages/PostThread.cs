/*
 * Shows one post in full. Show keeps the post in curMission and fills sender, rewards, comments
 * and conversation; while a crew is out, OnStep takes over the clock and swaps the recall button
 * for the welcome once the crew is back. A recall raises Changed with the post read anew from the
 * model, so that the listener can show it again. PostLine serves both the comments, whose lines
 * are already in place, and the conversation, whose lines are cloned.
 */
namespace Tideward.Features.Voyages;

/// <summary>One post: who asks for what, what others say about it, and how it ended.</summary>
public sealed class PostThread : Component
{
    private const int RecallQuestion = 10011084;
    private const int LeftText = 10011087, NeededText = 10011089;
    /// <summary>
    /// Comments carry no time of their own, so they are spaced by this: under a post of 12:00:00
    /// the first reads 12:55:55 and the second 13:51:50.
    /// </summary>
    private const int SecondsBetweenPosts = 3355;

    [Part] private UserCube sender = null!;
    [Part] private Label title = null!, msg = null!, length = null!, errand = null!, posted = null!, exp = null!;
    [Part] private Label txt1 = null!, txt2 = null!, txt4 = null!, txt5 = null!, time = null!, expendTime = null!;
    [Part] private Image lengthTag = null!;
    [Part] private Node natures = null!, reward = null!, comments = null!, talk = null!, lines = null!, welcome = null!;
    [Part] private BackPackCell clone_awardItem = null!;
    [Part] private PostLine oneFloorReply = null!;
    [Part] private Button btn_cancelMission = null!;

    private ProtoExpeditionMission? curMission;

    /// <summary>Raised when the post has to be shown again.</summary>
    public event Action<ExpeditionMissionData, ProtoExpeditionMission?>? Changed;

    /// <summary>
    /// Post may be null; the row alone then fills the view, with no recall button and no
    /// conversation.
    /// </summary>
    public void Show(ExpeditionMissionData row, ProtoExpeditionMission? post)
    {
        curMission = post;
        // The sender is a comma-separated card, with the name first and the facts after it.
        ShowSender(row.MissionSender.Split(','));
        title.Text = row.MissionName;
        msg.Text = row.MissionDesc;
        (length.Text, lengthTag.Color) = (DataTools.GetExpeditionMissionType(row), ExpeditionPostTitle.ColourOf(row));
        errand.Text = DataTools.GetExpeditionMCVTypeName(row.MCVType);
        posted.Text = $"{DataTools.FromUnixTimestamp(post?.MissionTime ?? 0):dd-HH:mm:ss}";
        ShowRewards(row);
        ShowComments(row, post?.MissionTime ?? 0);

        var isOut = post is { MissionStatus: ExpeditionMissionStatus.Accepted };
        var isOver = post is { MissionType: ExpeditionMissionTypes.HistoryMission };
        expendTime.TextId = isOut || isOver ? LeftText : NeededText;
        // For a crew that is out this is only a first value, since OnStep replaces it with the
        // time left.
        time.Text = DataTools.GetExpeditionTime(isOver ? 0 : row.NeedTime, 0);
        welcome.Active = false;
        expendTime.Node.Active = time.Node.Active = true;
        btn_cancelMission.Node.Active = isOut;
        // The button is active only while isOut holds, so post is not null when it is pressed. The
        // lookup comes after the recall and may find nothing, so listeners of Changed must accept
        // null.
        btn_cancelMission.OnClick = _ => UGUITools.Ask(RecallQuestion, () => Crews.CallBack(
            post!, () => Changed?.Invoke(row, DataCenter.Data.protoExpeditionMission.GetValueOrDefault(post!.Id))));
        talk.Active = isOut || isOver;
        if (talk.Active)
            ShowTalk(row, isOver);
    }

    /// <summary>
    /// The conversation is cloned from a hidden template, which is why ShowTalk has to activate
    /// each clone.
    /// </summary>
    protected override void OnCreate()
    {
        clone_awardItem.Node.Active = false;
        oneFloorReply.Node.Active = false;
    }

    protected override void OnStep()
    {
        if (curMission is not { MissionStatus: ExpeditionMissionStatus.Accepted } running)
            return;
        welcome.Active = Crews.IsBack(running);
        // The welcome takes the place of the clock, its caption and the recall button, so a crew
        // that is back can't be called back from here.
        btn_cancelMission.Node.Active = expendTime.Node.Active = time.Node.Active = !welcome.Active;
        var left = (DataTools.FromUnixTimestamp(running.EndTime) - DataCenter.Data.ServerTime).TotalSeconds;
        time.Text = DataTools.GetExpeditionTime((long)Math.Max(0, left), 0);
    }

    /// <summary>
    /// Entries 1 to 4 of the card go to txt1, txt2, txt4 and txt5; a missing one leaves its label
    /// empty.
    /// </summary>
    private void ShowSender(string[] card)
    {
        sender.SetName(card[0]);
        Label[] facts = [txt1, txt2, txt4, txt5];
        foreach (var (index, fact) in facts.Index())
            fact.Text = card.ElementAtOrDefault(index + 1) ?? "";
        // Has to follow the loop, which has put the raw entry there. DateOf moves it into the
        // harbour's calendar: 2000-05-06 reads "41-05-06".
        txt4.Text = PostTexts.DateOf(DataTools.ToDateTime(card.ElementAtOrDefault(3) ?? ""));
    }

    private void ShowRewards(ExpeditionMissionData row)
    {
        exp.SetNumber(row.GirlEXP, "N0");
        // Each row of GirlNatureEXP holds a nature in column 0 and its gain in column 1. Cells
        // beyond the last row are hidden.
        foreach (var (index, cell) in natures.Children.Index())
        {
            cell.Active = index < row.GirlNatureEXP.GetLength(0);
            if (!cell.Active)
                continue;
            cell.Require<Label>("name").Text = DataTools.GetMCVNatureDesc(row.GirlNatureEXP[index, 0]) ?? "";
            cell.Require<Label>("txt").Text = $"+{row.GirlNatureEXP[index, 1]}";
        }

        BackPackCell.Fill(reward, clone_awardItem, row.RewardPreview);
        // Whatever the preview lists but the basic reward lacks gets the "great" mark. Cells and
        // items are paired by position, so this must come after Fill and relies on the cells
        // standing in the order of RewardPreview.
        var certain = Goods.In(row.BasicReward).Select(goods => goods.Id).ToList();
        foreach (var (cell, item) in reward.Children.Zip(row.RewardPreview))
            cell.Find("great")!.Active = !certain.Contains(item);
    }

    private void ShowComments(ExpeditionMissionData row, long time)
    {
        (string By, string Words)[] said =
        [
            (row.NoFunctionReviewer1, row.NoFunctionReview1), (row.NoFunctionReviewer2, row.NoFunctionReview2),
            (row.NoFunctionReviewer3, row.NoFunctionReview3), (row.NoFunctionReviewer4, row.NoFunctionReview4),
            (row.NoFunctionReviewer5, row.NoFunctionReview5),
        ];
        // Hidden lines are included, or one left empty by an earlier post could not come back.
        // There are five comments to a row, so a sixth PostLine below comments would run past the
        // array.
        foreach (var (index, floor) in comments.GetAllBelow<PostLine>(includeInactive: true).Index())
        {
            var (by, words) = said[index];
            floor.Node.Active = words != "";
            if (words != "")
                floor.Show(
                    Crews.NameOf(by), words,
                    $"{DataTools.FromUnixTimestamp(time).AddSeconds(SecondsBetweenPosts * (index + 1)):HH:mm:ss}");
        }
    }

    private void ShowTalk(ExpeditionMissionData row, bool isOver)
    {
        // Clears the conversation shown before, as the new lines are added to the same node.
        foreach (var old in lines.GetAllBelow<PostLine>())
            old.Node.Destroy();
        var said = PostTexts.Conversation(row.StartMissionReviews);
        // The closing words are added only once the voyage is over, so a running post doesn't give
        // away its ending.
        foreach (var (isHers, words) in isOver ? said.Concat(PostTexts.Conversation(row.FinishMissionReviews)) : said)
        {
            var line = UGUITools.CloneUIGameObject(oneFloorReply, lines);
            line.Node.Active = true;
            line.Show(isHers ? DataCenter.Data.User.Name : Crews.NameOf(row.MissionSender), words);
        }
    }
}

/// <summary>A comment under a post.</summary>
public sealed class PostLine : Component
{
    [Part] private UserCube face = null!;
    [Part] private Label by = null!, words = null!;
    [Part(Optional = true)] private Label? when = null;

    /// <summary>
    /// An empty name blanks the label but leaves the face as it was, because SetName returns early.
    /// Lines without a "when" label ignore the time.
    /// </summary>
    public void Show(string name, string text, string time = "")
    {
        face.SetName(name);
        by.Text = name;
        words.Text = text;
        when?.Text = time;
    }
}
