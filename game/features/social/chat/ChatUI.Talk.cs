namespace Tideward.Features.Social;

// The messages to and from the server, and what the player is about to share.
public sealed partial class ChatUI
{
    private const int TooSoonText = 10011057, NothingText = 10011058, NothingLeftText = 10011059;
    private const int NotSentText = 10011055, AgainText = 10011056, CancelText = 10010174;
    private const int SharePieceText = 10011494, ShareItemText = 10011495, SharePilotText = 10011496;
    private const float SecondsBetween = 2.5f;
    private const int EchoesKept = 25, EchoesDropped = 5;

    /// <summary>The player's own lines that the channel may not contain yet.</summary>
    private readonly List<ProtoChatMessage> localMessage = [];

    private Moment? lastSaid;
    private ProtoWidget? sharedPiece;
    private ProtoGirl? sharedPilot;
    private int sharedItem;
    private Routine? getCoroutine;

    public bool ShareState() => sharedPiece is not null || sharedPilot is not null || sharedItem != 0;

    /// <summary>Adds a piece, a pilot or a stack of items to the next line.</summary>
    public void Share(object shared)
    {
        ClearShareParam();
        sharedPiece = shared as ProtoWidget;
        sharedPilot = shared as ProtoGirl;
        sharedItem = (shared as ProtoItem)?.Id ?? 0;
        input.TakesFocus = false;
        share.Active = false;
        var (text, name) = shared switch
        {
            ProtoWidget piece => (SharePieceText, DatasManager.Get<WidgetData>(piece.WidgetConfigId)?.Name),
            ProtoGirl pilot => (SharePilotText, DatasManager.Get<GirlData>(pilot.Id)?.Name),
            _ => (ShareItemText, DatasManager.Get<ItemData>(sharedItem)?.Name),
        };
        input.Text = DataTools.GetLanguageString(text, name);
        OLUIPage.ShowPage<MainPage>();
    }

    /// <summary>Says what she is about to share. What she types is sent by its field.</summary>
    public void GoOn()
    {
        if (ShareState())
            send.Press();
    }

    /// <summary>Hears what is said, more often while the window is open. The home page keeps it going.</summary>
    public void Listen()
    {
        getCoroutine?.Stop();
        getCoroutine = Game.instance.Run(ResponseCoroutine());
    }

    public void StopListening() => getCoroutine?.Stop();

    /// <summary>Then she can type at once again, which would have taken it back.</summary>
    private void ClearShareParam()
    {
        (sharedPiece, sharedPilot, sharedItem) = (null, null, 0);
        input.TakesFocus = true;
    }

    private IEnumerator<Wait> ResponseCoroutine()
    {
        while (true)
        {
            // The home page stands ready before she is in.
            yield return Wait.Until(() => ServerManager.IsPlaying);
            yield return Wait.For(ChatWire.Poll(Receive));
            Heard?.Invoke();
            yield return Wait.RealSeconds(Math.Max(1, ServerManager.chatdelay) * (Node.Active ? 1 : 2));
        }
    }

    private void Receive(ProtoChatMessage line)
    {
        if (ChatTexts.IsShunned(line))
            return;
        DataCenter.SaveChatMessage(line);
        localMessage.RemoveAll(own => own.ChatMessageId == line.ChatMessageId);
        if (!Node.Active)
            return;
        if (coming is null)
            StartAddMessage(line);
        else
            coming.Add(line);
    }

    private void Send()
    {
        if (lastSaid is { RealSecondsAgo: < SecondsBetween })
        {
            UGUITools.Tell(TooSoonText);
            return;
        }

        var player = DataCenter.Data.User;
        var line = new ProtoChatMessage
        {
            ChatMessageId = $"{Guid.NewGuid()}",
            ChatType = ChatChannels.World,
            FromId = player.UserId,
            FromName = player.Name,
            IconID = player.BgGirlId,
            SendTime = DataTools.ToUnixTimestamp(DataCenter.Data.ServerTime),
            Widget = sharedPiece,
            Girl = sharedPilot,
            ItemId = sharedItem,
        };
        if (!ShareState())
        {
            var isEmpty = string.IsNullOrWhiteSpace(input.Text);
            line.Content = ChatFilter.Clean(input.Text);
            if (line.Content == "")
            {
                UGUITools.Tell(isEmpty ? NothingText : NothingLeftText);
                return;
            }
        }

        ClearShareParam();
        input.Text = "";
        lastSaid = Moment.Now;
        localMessage.Add(line);
        if (localMessage.Count > EchoesKept)
            localMessage.RemoveRange(0, EchoesDropped);
        AddMessage(line, isOwn: true, isConfirmed: false);
        HttpSend(line);
        Pointer.Focus = input.Node;
    }

    private void HttpSend(ProtoChatMessage line) => Game.instance.Run(ChatWire.Send(line, StartAddMessage, failed: () =>
        UGUITools.ShowGeneralAlter(
            DataTools.GetLanguageString(NotSentText),
            ok: DataTools.GetLanguageString(AgainText),
            cancel: DataTools.GetLanguageString(CancelText),
            okEvent: _ => HttpSend(line),
            cancelEvent: _ => GiveUp(line))));

    /// <summary>Nobody has heard it, so it doesn't stand among what was said.</summary>
    private void GiveUp(ProtoChatMessage line)
    {
        localMessage.Remove(line);
        if (userMessages.Find(cell => cell.GUID == line.ChatMessageId) is not { } shown)
            return;
        userMessages.Remove(shown);
        shown.Node.Destroy();
    }
}
