/*
 * Fills one chat bubble from a message and opens what the message shares when its link is clicked.
 * SetText stores the message, chooses between a face and the loudspeaker, writes the words and
 * then sizes the bubble and its cell around them. HrefClickEvent reads that stored message again,
 * so it has to stay the one on display. ChatUI finds the player's own cells by GUID and raises
 * their Alpha through IsConfirmed.
 */
namespace Tideward.Features.Social;

/// <summary>
/// A line of the chat in its bubble. The player's own stand at the other side, half clear until the server has them.
/// </summary>
public sealed class ChatMessageCell : Component
{
    private const int LoudspeakerText = 10050302;
    private const float Waiting = 0.55f;
    private const float TallestText = 200;

    public float maxWidth = 350;
    public Vector2 padding = new(28, 20);
    public float elementHeight = 30;

    [Part] private Image icon = null!;
    [Part] private Node face = null!, loudspeaker = null!;
    [Part] private HrefText playMsg = null!;
    [Part] private Label playName = null!;
    [Part] private Box msgBG = null!;

    public ProtoChatMessage chatMessage { get; private set; } = new();

    public string GUID => chatMessage.ChatMessageId;

    public bool IsConfirmed
    {
        set => Node.GetOrAdd<Group>().Alpha = value ? 1 : Waiting;
    }

    public void SetText(ProtoChatMessage message)
    {
        chatMessage = message;
        var isAnnouncement = message.ChatType == ChatChannels.Notice;
        // An announcement has no speaker, so its null skin hides the face. A speaker without a
        // known skin loses the face too, but gets no loudspeaker.
        var skin = isAnnouncement ? null : DataTools.GetSkinBesideName(message.FromId, message.IconID);
        face.Active = skin is not null;
        loudspeaker.Active = isAnnouncement;
        icon.Sprite = Game.Load<Sprite>(skin?.StageHeadIcon ?? "");
        playName.Text = isAnnouncement ? DataTools.GetLanguageString(LoudspeakerText) : message.FromName;
        playMsg.hrefTextColor = "<color=#C0392B>";
        playMsg.text = ChatTexts.Of(message, links: true);
        ChangeTextBackground();
    }

    protected override void OnCreate() => playMsg.onHrefClick += HrefClickEvent;

    /// <summary>The bubble is as wide as its words, up to a point.</summary>
    private void ChangeTextBackground()
    {
        var words = playMsg.Box;
        // Reset before measuring, or the height left by an earlier text would still be set while
        // the preferred sizes are read.
        words.Size = new(maxWidth, TallestText);
        // A preferred width of 100 gives 101 and a bubble of 129 with the padding; 500 is cut to
        // 350 and gives 378.
        var size = new Vector2(MathF.Min(playMsg.PreferredWidth + 1, maxWidth), playMsg.PreferredHeight);
        words.Size = words.Size with { Y = size.Y + 1 };
        msgBG.Size = size + padding;
        var cell = Node.Get<Box>()!;
        // Words 40 high make a bubble of 60 and a cell of 90.
        cell.Size = cell.Size with { Y = msgBG.Size.Y + elementHeight };
    }

    private void HrefClickEvent(string link)
    {
        if (link == "widget")
            OLUIPage.ShowPage<EquipTipsPage>(chatMessage.Widget);
        else if (link == "item")
            OLUIPage.ShowPage<ItemTipsPage>(chatMessage.ItemId);
        else if (link == "pilot" && chatMessage.Girl is { } pilot)
            OLUIPage.ShowPage<CharacterPage>(new CharacterShowData(pilot, isShare: true, -1));
    }
}
