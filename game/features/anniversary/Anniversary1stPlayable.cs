/*
 * Plays the anniversary scene by moving one large ship under a fixed view. Init stores the end
 * callback, prepares the bubbles and starts Play, which takes the task rows in order: GoTo brings
 * a room to the middle and lights it, then Say plays each of its lines. After the last row come
 * the galley and the bowl. Each of these coroutines is awaited by Play, so one step ends before
 * the next begins, and the field lit carries the lighted room from one GoTo to the next. Both the
 * end and a skip go through Stop.
 */
using Tideward.Features.Story;

namespace Tideward.Features.Anniversary;

/// <summary>
/// A walk through the sleeping ship: from room to room a lamp goes on, and the people who are awake there talk. At the end a bowl
/// is pushed towards the player.
/// </summary>
public sealed class Anniversary1stPlayable : BaseUI
{
    private const string Matching = "parameter";
    private const float GlideSeconds = 1.5f, RestSeconds = 0.3f, PushSeconds = 1.6f;

    private const int Music = 200003100, StepsSound = 309000300;

    private static readonly Vector2 Middle = new(0, 20), OverHead = new(0, 64), BeforeHer = new(0, -74);

    [Part] public Button nextDialogBtn = null!;
    [Part] private Button button = null!;
    [Part] private Label roomName = null!;
    [Part] private Node text = null!;
    [Part] private DialogTextBoxManager[] dialogTextBoxManagers = [];
    [Part] private AnniversaryRoom[] rooms = [];
    [Part] private AnniversaryRoom galley = null!;
    [Part] private Box ship = null!, bowl = null!;

    private readonly Babble babble = new();
    private AnniversaryRoom? lit;
    private Action? stopped;

    /// <summary>The text of a line. It names a figure of the player's history, if there is one.</summary>
    public static string TryGetStringMatching(Anniversary1thChatData line)
    {
        var words = LanguageTools.GetTextByID(line.Chat);
        if (words.Length == 0)
            Log.Warn($"内容或匹配串为空, context: {words}; match: {Matching}!");
        // The words stay as they are if Guide names no record type or the history has no count for
        // it. With a count of 12, "parameter nights" becomes "12 nights".
        return Enum.TryParse<HistoricalRecordTypes>(line.Guide, out var figure)
            && DataCenter.Data.protoHistoryView.HistoricalRecordDatas.TryGetValue(figure, out var count)
                ? words.Replace(Matching, $"{count}")
                : words;
    }

    public void Init(bool hasPlay, Action stopped)
    {
        this.stopped = stopped;
        // The button's visibility is also the flag that Skip reads, so hiding it for another
        // reason would make the scene impossible to skip.
        button.Node.Active = text.Active = hasPlay;
        button.OnClick = _ => Stop();
        foreach (var bubble in dialogTextBoxManagers)
        {
            bubble.ScaleZero(immediately: true);
            bubble.txt.btnskip = nextDialogBtn;
            bubble.txt.SetAuto(true);
            bubble.txt.LetterTyped += babble.Say;
        }

        Game.instance.criManager.TryPlay(Music);
        Run(Play());
    }

    /// <summary>False when she sees it for the first time.</summary>
    public bool Skip()
    {
        if (button.Node.Active)
            Stop();
        // Tells AnniversaryPage.StepOn whether the scene could be skipped; on false it presses
        // nextDialogBtn instead.
        return button.Node.Active;
    }

    private void Stop()
    {
        // The callback is cleared before it is called, so it runs once at most, even if Play
        // reaches its end after a skip.
        var action = stopped;
        stopped = null;
        action?.Invoke();
    }

    private IEnumerator<Wait> Play()
    {
        foreach (var row in DatasManager.Gets<Anniversary1thTaskData>())
        {
            // RoomID counts from 1.
            var room = rooms[row.RoomID - 1];
            roomName.Text = row.RoomName;
            yield return Wait.For(GoTo(room));
            foreach (var id in row.TaskChat1)
                yield return Wait.For(Say(room, DatasManager.Get<Anniversary1thChatData>(id)!));
        }

        roomName.Text = "";
        yield return Wait.For(GoTo(galley));
        yield return Wait.For(PushBowl());
        Stop();
    }

    /// <summary>The first room lies before the player at once.</summary>
    private IEnumerator<Wait> GoTo(AnniversaryRoom room)
    {
        // Where the ship must lie for the room to come to Middle. A room at (300, 100) in a ship
        // of scale 2 gives (0, 20) - (600, 200) = (-600, -180). Only the X scale is read, so the
        // ship has to be scaled evenly.
        var (from, to) = (ship.At, Middle - room.Box.At * ship.Node.LocalScale.X);
        lit?.Light(false, GlideSeconds);
        room.Light(true, GlideSeconds);
        if (lit is null)
            ship.At = to;
        else
        {
            Game.Play(StepsSound);
            Tween.Over(GlideSeconds, share => ship.At = Vector2.Lerp(from, to, share)).Eased(Ease.InOutSine).On(ship).InRealTime();
        }

        lit = room;
        // The tween runs beside this coroutine, so the wait covers its 1.5 seconds and a rest of
        // 0.3. The first room waits as long, while its lamp fades in.
        yield return Wait.RealSeconds(GlideSeconds + RestSeconds);
    }

    private IEnumerator<Wait> Say(AnniversaryRoom room, Anniversary1thChatData line)
    {
        // Parameter picks both the bubble and the person in the room, counted from 1. The callback
        // of Dialog sets isOver, and the wait below holds the scene until then.
        var (bubble, isOver) = (dialogTextBoxManagers[line.Parameter - 1], false);
        bubble.Node.MoveToFront();
        bubble.pointsAtTarget = true;
        var skin = DatasManager.Get<GirlSkinData>(line.TalkGirlSkinID);
        babble.SpeakInVoice(skin?.GirlVoice);
        bubble.txt.SetDialogName(skin?.SkinName ?? "");
        bubble.Dialog(TryGetStringMatching(line), first: true, () => isOver = true);
        bubble.SetFollow(room.HeadOf(line.Parameter), OverHead);
        bubble.SetArrow(down: true, onRight: false);
        room.Speak(line, isSpeaking: true);
        yield return Wait.Until(() => isOver);
        bubble.ScaleZero(immediately: false);
        room.Speak(line, isSpeaking: false);
        yield return Wait.RealSeconds(RestSeconds);
    }

    private IEnumerator<Wait> PushBowl()
    {
        var from = bowl.At;
        yield return Wait.RealSeconds(RestSeconds);
        // The scale grows from 1 to 3 on the way, and is 2 at half the share, so the bowl seems to
        // come nearer.
        Tween.Over(PushSeconds, share =>
        {
            bowl.At = Vector2.Lerp(from, from + BeforeHer, share);
            bowl.Node.LocalScale = new Vector3(1 + share * 2);
        }).Eased(Ease.InOutSine).On(bowl).InRealTime();
        yield return Wait.RealSeconds(PushSeconds + RestSeconds);
    }
}

/// <summary>A room with a lamp, and two who stand in it.</summary>
public sealed class AnniversaryRoom : Component
{
    /// <summary>
    /// The opacity of the shade over an unlit room; a lit one fades to 0.
    /// </summary>
    private const float Dark = 0.8f;

    [Part(".")] public Box Box = null!;
    [Part] private Group shade = null!;
    [Part] private Image[] people = [];

    /// <param name="slot">Who of them, from 1.</param>
    public Node HeadOf(int slot) => people[slot - 1].Node.Find("head")!;

    public void Light(bool isOn, float seconds) => shade.FadeTo(isOn ? 0 : Dark, seconds).InRealTime();

    /// <summary>
    /// The glad picture stands for speaking, and the other one returns when the line is over.
    /// </summary>
    public void Speak(Anniversary1thChatData line, bool isSpeaking) =>
        people[line.Parameter - 1].Sprite = SmallPilot.Of(DatasManager.Get<GirlSkinData>(line.TalkGirlSkinID), isGlad: isSpeaking);
}
