namespace Tideward.Features.Story;

// What the reader can do: go on, let it run, look back, look at the picture, skip.
public sealed partial class PlayDialogManage
{
    [Part] private Button nextBtn = null!;
    [Part] private Button skipBtn = null!;
    [Part] private Button autoBtn = null!;
    [Part] private Button hideBtn = null!;
    [Part] private Button logBtn = null!;
    [Part] private Group front = null!;
    [Part] private DialogLog log = null!;

    private readonly TimeInSight sight = new();
    private bool isTextHidden;

    public bool auto { get; private set; }

    /// <summary>Several players can share a machine.</summary>
    private static string AutoSetting => $"autoDialog_{DataCenter.Data.User?.UserId}";

    /// <summary>Whether the story waits while the reader looks at something else.</summary>
    private bool IsHeld => isTextHidden || log.Node.Active || dialogEnd;

    /// <summary>
    /// The back key leaves what lies over the story, and turns its last pages. The story itself is only left by its own button.
    /// </summary>
    public void StepBack()
    {
        ending?.Next();
        movie?.StepBack();
        log.Node.Active = false;
        HideText(false);
    }

    /// <summary>The card that closes a chapter, with what may follow it; -1 without one.</summary>
    private int LastCard => actionList.FindLastIndex(node => node is DialogChapterEndAction);

    /// <summary>Ends the script, but not without the card that closes a chapter.</summary>
    public void SkipClick()
    {
        if (dialogEnd || Current is DialogChapterEndAction or DialogEndingAction)
            return;
        Reading?.TextStop();
        walk?.Stop();
        fadeSeconds = DialogPage.QuickFadeSeconds;
        if (actionList.IndexOf(Current!) < LastCard)
            walk = Run(SkipToCard());
        else
            End();
    }

    protected override void OnStep()
    {
        base.OnStep();
        if (IsHeld)
            Reading?.TextStop();
        else
            Reading?.TextReStart();
        front.Hittable = !isTextHidden && !dialogEnd;

        // Whoever still clicks on from the scene before would skip one that she hasn't seen. In a fight a talk only holds her up.
        sight.Count();
        skipBtn.IsAnswer = !Page.isInBattle && !sight.IsLong;

        var goesOn = Game.GoesOn() || Input.WentDown(Key.J);
        if (!goesOn || log.Node.Active || !OLUIRoot.IsEventSventSystemEnabled() || OLUIPage.GetLastPage() != page || Lull.IsOver(Node))
            return;
        using var deed = Deed.Begin();
        Next();
    }

    private void SetUpControls()
    {
        nextBtn.OnClick = _ => Next();
        skipBtn.OnClick = _ => SkipClick();
        autoBtn.OnSwitch = _ => SetAuto(!auto);
        hideBtn.OnClick = _ => HideText(true);
        logBtn.OnClick = _ => log.Open();
        hideBtn.Node.Active = normalDialog.Active;
        SetAuto(Preferences.GetInt(AutoSetting) == 1);
    }

    private void Next()
    {
        if (DialogPage.IsDark)
            return;
        if (ending is not null)
            ending.Next();
        else if (isTextHidden)
            HideText(false);
        else if (Reading is null)
            videoCall.Accept();
        else
            Reading.Next();
    }

    private void SetAuto(bool on)
    {
        auto = autoBtn.Selected = on;
        if (Reading is { TakesTaps: true })
            Reading.SetAuto(on);
        Preferences.Set(AutoSetting, on ? 1 : 0);
    }

    private void HideText(bool hidden)
    {
        isTextHidden = hidden;
        front.Alpha = hidden ? 0 : 1;
    }
}
