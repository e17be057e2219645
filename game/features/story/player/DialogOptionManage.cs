namespace Tideward.Features.Story;

/// <summary>The reader's answers, chosen by a tap, by the key of their number, or by the button of the gamepad beside them.</summary>
public sealed class DialogOptionManage : Component
{
    /// <summary>A reader who taps her way through the lines must not choose by accident.</summary>
    private const float GuardSeconds = 0.3f;

    /// <summary>
    /// A click counts after such a pause. Whoever clicks on in her rhythm has not seen yet that there is a question under her pointer.
    /// </summary>
    private const float PauseSeconds = 0.5f;

    /// <summary>Pixels by which a pointer moves that goes to an answer. A hand that only clicks slips by some.</summary>
    private const float MeantWay = 10;

    private const float LeaveSeconds = 0.25f;

    /// <summary>A is not among them: it turns the pages, and would answer by accident.</summary>
    private static readonly (Key Button, string Name)[] Pad =
        [(Key.PadX, "X"), (Key.PadY, "Y"), (Key.PadB, "B"), (Key.PadL1, "L1"), (Key.PadR1, "R1")];

    [Part(".")] private Group group = null!;
    [Part("panel")] private Button[] optionButton = null!;

    /// <summary>Nothing lay over the answers in the frame before, so that the B which closes the log gives none.</summary>
    private bool wasFree;

    private Vector2 pointerAtFirst;
    private float lastPress;

    /// <summary>Whether the last press of the pointer was made by somebody who saw the answers.</summary>
    private bool isMeant;

    /// <summary>-1 until the reader has chosen.</summary>
    public int Chosen { get; private set; } = -1;

    public bool IsAsking => Node.Active && group.Hittable;

    /// <summary>Ends when an answer is chosen and the panel has gone.</summary>
    public IEnumerator<Wait> SetOption(IReadOnlyList<string> texts)
    {
        Node.Active = true;
        Chosen = -1;
        group.Alpha = 0;
        group.Hittable = false;
        foreach (var (index, button) in optionButton.Index())
        {
            button.Node.Active = index < texts.Count;
            button.Selected = false;
            button.OnClick = _ => Chosen = isMeant ? index : Chosen;
            button.Node.Require<Label>("Text").Text = texts.ElementAtOrDefault(index) ?? "";
        }

        pointerAtFirst = Input.Pointer;
        lastPress = Clock.RealTime;
        try
        {
            group.FadeTo(1, GuardSeconds).InRealTime();
            yield return Wait.RealSeconds(GuardSeconds);
            group.Hittable = true;
            yield return Wait.Until(() => Chosen >= 0);
            group.Hittable = false;
            optionButton[Chosen].Selected = true;
            group.FadeTo(0, LeaveSeconds).Eased(Ease.InQuad).InRealTime();
            yield return Wait.RealSeconds(LeaveSeconds);
        }
        finally
        {
            Tweens.StopAll(group);
            Node.Active = false;
        }
    }

    protected override void OnStep()
    {
        JudgePress();
        var isFree = IsAsking && ScreenQuery.Obstacle(optionButton[0].Box) is null;
        for (var index = 0; index < optionButton.Length; index++)
        {
            var button = optionButton[index];
            button.Node.Require<Label>("Key").Text = Input.IsOnGamepad ? Pad[index].Name : $"{index + 1}";
            var isStruck = Input.WentDown(Key.Digit1 + index) || Input.WentDown(Pad[index].Button);
            if (!isFree || !wasFree || !isStruck)
                continue;
            isMeant = true;
            button.Press();
        }

        wasFree = isFree;
    }

    private void JudgePress()
    {
        if (!Input.PointerWentDown)
            return;
        isMeant = Clock.RealTime - lastPress >= PauseSeconds || Vector2.Distance(Input.Pointer, pointerAtFirst) > MeantWay;
        lastPress = Clock.RealTime;
    }
}
