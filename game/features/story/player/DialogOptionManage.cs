namespace Tideward.Features.Story;

/// <summary>The reader's answers, chosen by a tap, by the key of their number, or by the button of the gamepad beside them.</summary>
public sealed class DialogOptionManage : Component
{
    private const float FadeSeconds = 0.3f, LeaveSeconds = 0.25f;

    /// <summary>A is not among them: it turns the pages, and would answer by accident.</summary>
    private static readonly (Key Button, string Name)[] Pad =
        [(Key.PadX, "X"), (Key.PadY, "Y"), (Key.PadB, "B"), (Key.PadL1, "L1"), (Key.PadR1, "R1")];

    [Part(".")] private Group group = null!;
    [Part("panel")] private Button[] optionButton = null!;

    /// <summary>Nothing lay over the answers in the frame before, so that the B which closes the log gives none.</summary>
    private bool wasFree;

    private TimeInSight sight = new();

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
            button.OnClick = _ => Chosen = index;
            button.Node.Require<Label>("Text").Text = texts.ElementAtOrDefault(index) ?? "";
        }

        // A reader who clicks her way through the lines has not seen yet that there is a question under her pointer.
        sight = new();
        Lull.Begin(Node);
        try
        {
            group.FadeTo(1, FadeSeconds).InRealTime();
            yield return Wait.RealSeconds(FadeSeconds);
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
        if (IsAsking)
            sight.Count();
        var isFree = IsAsking && ScreenQuery.IsInReach(optionButton[0].Box);
        for (var index = 0; index < optionButton.Length; index++)
        {
            var button = optionButton[index];
            button.IsAnswer = !sight.IsLong;
            button.Node.Require<Label>("Key").Text = Input.IsOnGamepad ? Pad[index].Name : $"{index + 1}";
            var isStruck = Input.WentDown(Key.Digit1 + index) || Input.WentDown(Pad[index].Button);
            if (isFree && wasFree && isStruck)
                button.Press();
        }

        wasFree = isFree;
    }
}
