namespace Tideward.Features.Story;

/// <summary>The reader's answers, chosen by a tap or by the key of their number.</summary>
public sealed class DialogOptionManage : Component
{
    /// <summary>A reader who taps her way through the lines must not choose by accident.</summary>
    private const float GuardSeconds = 0.3f;

    private const float LeaveSeconds = 0.25f;

    [Part(".")] private Group group = null!;
    [Part("panel")] private Button[] optionButton = null!;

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
        for (var index = 0; IsAsking && index < optionButton.Length; index++)
        {
            if (Input.WentDown(Key.Digit1 + index) && ScreenQuery.Obstacle(optionButton[index].Node.Get<Box>()!) is null)
                optionButton[index].Press();
        }
    }
}
