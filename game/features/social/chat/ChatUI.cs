namespace Tideward.Features.Social;

/// <summary>The window of the chat, which slides in over the home page: what was said, and what the player says.</summary>
public sealed partial class ChatUI : Component
{
    private const int WorldTab = 0, NoticeTab = 1;
    private const int ClosedChannelText = 10011052;
    private const int LinesAFrame = 3;

    [Part] private ToggleTools toggle = null!;
    [Part] private ScrollView scrollRect = null!;
    [Part] private Node contentParent = null!, share = null!;
    [Part] private ChatMessageCell cloneObj = null!, cloneObj2 = null!;
    [Part] private TextField input = null!;
    [Part] private Button send = null!, btn_back = null!, btn_share = null!, share_equip = null!, share_pilot = null!;
    [Part] private Button share_item = null!;

    private readonly List<ChatMessageCell> userMessages = [];

    /// <summary>The lines that are still being added, one after the other.</summary>
    private List<ProtoChatMessage>? coming;

    private Routine? msgCoroutine;

    /// <summary>There may be a new last line.</summary>
    public event Action? Heard;

    /// <summary>The player has closed the window.</summary>
    public event Action? Closed;

    public ChatChannels curChatChannen { get; private set; } = ChatChannels.World;

    public void Open()
    {
        Node.Active = true;
        toggle.Click(WorldTab, force: true);
        Listen();
    }

    /// <summary>The back button's action.</summary>
    public void BtnBackClicked()
    {
        input.Text = "";
        ClearShareParam();
        DestoryMessages();
        share.Active = false;
        Node.Active = false;
        Heard?.Invoke();
        Closed?.Invoke();
    }

    protected override void OnCreate()
    {
        toggle.SetAction(_ => SwitchChannels());
        foreach (var closed in toggle.btn_typelist.Skip(NoticeTab + 1))
            closed.OnClick = _ => UGUITools.Tell(ClosedChannelText);
        btn_back.OnClick = _ => BtnBackClicked();
        btn_share.OnSwitch = _ => share.Active = !share.Active;
        share_equip.OnClick = _ => LookFor(() => OLUIPage.ShowPage<BackpackPage>(new BackpackPage.Sharing(Items: false, Share)));
        share_item.OnClick = _ => LookFor(() => OLUIPage.ShowPage<BackpackPage>(new BackpackPage.Sharing(Items: true, Share)));
        share_pilot.OnClick = _ => LookFor(() => Doors.Open(
            ButtonOpenType.Pilot, () => OLUIPage.ShowPage<CharacterPage>(CharacterPage.SharePilot)));
        send.OnClick = _ => Send();
        input.Submitted += _ => send.Press();
        input.Changed += typed => input.Text = Nicknames.WithoutPictographs(typed);

        void LookFor(Action open)
        {
            share.Active = false;
            open();
        }
    }

    protected override void OnStep()
    {
        // Nobody talks on the other channel.
        if (ShareState() && curChatChannen != ChatChannels.World)
            toggle.Click(WorldTab);

        // Typing takes back what the player was about to share.
        if (ShareState() && input.IsFocused)
        {
            ClearShareParam();
            input.Text = "";
        }
    }

    private void SwitchChannels()
    {
        curChatChannen = toggle.CurrentIndex == NoticeTab ? ChatChannels.Notice : ChatChannels.World;
        send.Interactable = curChatChannen == ChatChannels.World;
        DestoryMessages();
        var lines = DataCenter.GetChatMessage(curChatChannen).AsEnumerable();
        if (curChatChannen == ChatChannels.World)
            lines = lines.Concat(localMessage).DistinctBy(line => line.ChatMessageId).OrderBy(line => line.SendTime);
        coming = [.. lines.Where(line => !ChatTexts.IsShunned(line))];
        msgCoroutine = Run(RefreshMessageCoroutine());
    }

    /// <summary>Adds many lines over several frames. What is said meanwhile stands behind them.</summary>
    private IEnumerator<Wait> RefreshMessageCoroutine()
    {
        for (var index = 0; index < coming!.Count; index++)
        {
            StartAddMessage(coming[index]);
            if (index % LinesAFrame == 0)
                yield return Wait.Frame;
        }

        coming = null;
    }

    /// <summary>
    /// The player's own line comes back from the server like any other, and only confirms the one that is already there.
    /// </summary>
    private void StartAddMessage(ProtoChatMessage message)
    {
        var isOwn = message.FromId == DataCenter.Data.User.UserId;
        if (isOwn && userMessages.Find(cell => cell.GUID == message.ChatMessageId) is { } shown)
            shown.IsConfirmed = true;
        else if (message.ChatType == curChatChannen)
            AddMessage(message, isOwn, isConfirmed: true);
    }

    private void AddMessage(ProtoChatMessage message, bool isOwn, bool isConfirmed)
    {
        var cell = UGUITools.CloneUIGameObject(isOwn ? cloneObj2 : cloneObj, contentParent);
        cell.Node.Active = true;
        cell.SetText(message);
        cell.IsConfirmed = isConfirmed;
        if (isOwn)
            userMessages.Add(cell);
        Run(DropBottom());
    }

    /// <summary>The list is as long as its cells one frame later.</summary>
    private IEnumerator<Wait> DropBottom()
    {
        yield return Wait.Frame;
        scrollRect.Position = Vector2.Zero;
    }

    private void DestoryMessages()
    {
        msgCoroutine?.Stop();
        coming = null;
        userMessages.Clear();
        foreach (var cell in contentParent.GetAllBelow<ChatMessageCell>())
            cell.Node.Destroy();
    }
}
