/*
 * Tells the player what a throw or a cell has brought, and reports back when the panel closes.
 * ShowStay and ShowEvent both fill it through Show, and Close then runs the callback in agreed
 * once, whether a press, StepOn or the timer of a throw led there. On a battle cell ChristmasTree
 * first counts taps until its time is up, and its count becomes the answer. Whether the panel may
 * close is read from the Interactable state of illustrationCloseButton.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Christmas;

/// <summary>What has come of a throw: how far it goes, or what the cell does on which the player stands.</summary>
public sealed class ChristmasEventPanel : Component
{
    private const int ThrownText = 12321, StepsText = 12322, StepsUnit = 12323, StayText = 12587;
    private const int MovedText = 10034114, OnText = 10034115, BackText = 10034116;

    /// <summary>A throw needs no answer, but the player may hurry on.</summary>
    private const float ThrowSeconds = 1.2f;

    [Part] private Button illustrationCloseButton = null!, veil = null!;
    [Part] private Image eventImage = null!;
    [Part] private Label eventName = null!, eventIllustrationText = null!, effectIllustrationText = null!;
    [Part] private ChristmasTree christmasTree = null!;

    private Action? agreed;
    private Routine? hurry;

    public void ShowStay()
    {
        Show("", GetLanguageString(StayText), "", ChristmasCell.PictureOf(ChristmasEventType.Hibernate));
        // Nothing follows a stay, and a callback left from an earlier event must not run when this
        // closes.
        agreed = null;
    }

    /// <param name="agree">Gets the number of taps, where the cell asks for them.</param>
    public void ShowEvent(ProtoChristmas record, Action<int> agree)
    {
        agreed = () => agree(0);
        // This value of EventId stands for a move still to be walked, not for a cell, so it must
        // be caught before the lookup below.
        if (record.EventId == SoupBoard.MoveIsPending)
        {
            // Below 0 the move goes back: from 8 to 5 is -3, which is told as 3 with the text for
            // going back.
            var (steps, isThrown) = (record.NextPos - record.Pos, SoupBoard.HasThrown(record));
            // The title and picture depend on whether it was thrown, the words first on the
            // direction. The die takes the size of the move, held between 1 and DieFaces, so that
            // no other face is asked for.
            Show(
                GetLanguageString(isThrown ? ThrownText : MovedText),
                steps < 0 ? GetLanguageString(BackText, -steps)
                    : isThrown ? $"{GetLanguageString(StepsText)}: {steps}{GetLanguageString(StepsUnit)}"
                    : GetLanguageString(OnText, steps),
                "",
                isThrown ? Game.Load<Sprite>($"die_{Math.Clamp(Math.Abs(steps), 1, SoupBoard.DieFaces)}")
                    : ChristmasCell.PictureOf(
                        DatasManager.TryGet1<ChristmasCellData>(SoupBoard.CellId(record.Stage, record.Pos))?.ChristmasEventType
                            ?? ChristmasEventType.None));
            hurry = Run(GoOn());
            return;
        }

        // An unknown cell gives the kind None and empty texts, and the panel can still be closed.
        var cell = DatasManager.Get<ChristmasCellData>(record.EventId);
        var kind = cell?.ChristmasEventType ?? ChristmasEventType.None;
        var row = ChristmasCell.EventOf(kind);
        // Both arguments are passed even where Para is shorter, so a text with two places to fill
        // doesn't throw.
        var effect = string.Format(row?.Effect ?? "", cell?.Para.ElementAtOrDefault(0), cell?.Para.ElementAtOrDefault(1));
        Show(row?.Name ?? "", row?.Description ?? "", effect, ChristmasCell.PictureOf(kind));
        if (kind != ChristmasEventType.Battle)
            return;
        // Has to follow Show, which frees the button and puts the tree away for every other kind.
        illustrationCloseButton.Interactable = false;
        christmasTree.Node.Active = true;
        eventImage.Hidden = true;
        christmasTree.Reset(taps =>
        {
            // The count replaces the answer of 0 before the button is freed, so no close can
            // report a battle without its taps.
            agreed = () => agree(taps);
            illustrationCloseButton.Interactable = true;
        });
    }

    /// <summary>While there is dough to roll, that is what Enter does.</summary>
    public void StepOn()
    {
        if (illustrationCloseButton.Interactable)
            Close();
        else
            christmasTree.Roll();
    }

    protected override void OnCreate() => illustrationCloseButton.OnClick = veil.OnClick = _ =>
    {
        // The veil shares this handler but stays pressable itself, so the test is what keeps a tap
        // beside the panel from ending a battle early.
        if (illustrationCloseButton.Interactable)
            Close();
    };

    private void Show(string name, string text, string effect, Sprite? picture)
    {
        Node.Active = true;
        (eventName.Text, eventIllustrationText.Text, effectIllustrationText.Text) = (name, text, effect);
        (eventImage.Sprite, eventImage.Hidden) = (picture, picture is null);
        illustrationCloseButton.Interactable = true;
        christmasTree.Node.Active = false;
    }

    private IEnumerator<Wait> GoOn()
    {
        yield return Wait.RealSeconds(ThrowSeconds);
        Close();
    }

    private void Close()
    {
        // If the player closes a throw by hand, its timer would otherwise run on and close
        // whatever the panel shows next.
        hurry?.Stop();
        Node.Active = false;
        // Cleared before the call, because the callback may show the next event at once, and
        // clearing afterwards would wipe out its answer.
        var once = agreed;
        agreed = null;
        once?.Invoke();
    }
}

/// <summary>Rolls dough for as long as the time runs. The first tap starts it, and it stands while the player is away.</summary>
public sealed class ChristmasTree : Component
{
    [Part] private Meter treeCountDownSlider = null!;
    [Part] private Label treeCountDownText = null!, treeTouchCountText = null!;
    [Part] private Button raycastImage = null!;

    private Action<int>? setParameter;
    private float timer;
    private int clickCount;
    private bool isRunning;

    public static float TotalTime => GetSystemData<float>("ChristmasBattleTime");

    public void Reset(Action<int> setParameter)
    {
        this.setParameter = setParameter;
        (timer, clickCount, isRunning) = (TotalTime, 0, false);
        // OnStep locks the button when the time is up, so each new round has to free it.
        raycastImage.Interactable = true;
        treeTouchCountText.SetNumber(0);
        ShowTime();
    }

    /// <summary>
    /// Goes through the button, so that a key counts just as a tap does.
    /// </summary>
    public void Roll() => raycastImage.Press();

    protected override void OnCreate() => raycastImage.OnClick = _ =>
    {
        isRunning = true;
        treeTouchCountText.SetNumber(++clickCount);
        // Quick taps would otherwise leave several tweens pulling at the same scale.
        Tweens.StopAll(raycastImage);
        Tween.Over(0.12f, share => raycastImage.Node.LocalScale = new Vector3(0.88f + (0.12f * share))).On(raycastImage).InRealTime();
    };

    protected override void OnStep()
    {
        if (!isRunning || !App.IsPlayerHere)
            return;
        // Held at 0, so that the last step shows 0.0 and no negative time.
        timer = MathF.Max(0, timer - Clock.RealDelta);
        ShowTime();
        if (timer > 0)
            return;
        // Both are switched off before the count is reported, so it goes out once and no later
        // step repeats it.
        isRunning = raycastImage.Interactable = false;
        setParameter?.Invoke(clickCount);
    }

    private void ShowTime()
    {
        treeCountDownText.Text = $"{timer:0.0}S";
        // A total time of 0 shows an empty bar instead of dividing by it.
        treeCountDownSlider.Value = TotalTime > 0 ? timer / TotalTime : 0;
    }
}
