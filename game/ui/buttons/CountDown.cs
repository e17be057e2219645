using System.Globalization;

namespace Tideward.UI;

/// <summary>
/// Counts seconds down on a button, and presses it when they run out. It stands while the player is away, or reads a window over
/// it.
/// </summary>
public sealed class CountDown : Component
{
    private const int FormatText = 10011438;
    private const float FadeSeconds = 0.3f;

    /// <summary>Pixels that a mouse may be nudged on the desk while nobody holds it.</summary>
    private const float Nudge = 8;

    /// <summary>Switching the component on takes back a cancel.</summary>
    public bool reactiveOnEnabel;

    public float time;
    public Button? button;
    public Action? ranOut;

    /// <summary>"{0}" takes the whole seconds left.</summary>
    public string format = "";

    [Part(".")] public Label text = null!;
    [Part(".")] public Group canvasGroup = null!;

    /// <summary>Any key, press or movement of the pointer cancels the count.</summary>
    public bool anyKeyEnable = true;

    public float timer;
    public bool cancel;

    private int? shown;
    private Vector2 pointer;

    private bool IsCovered => Node.GetAbove<BaseUI>() is { } page && HitTest.Top(text.Box.ScreenRect.Center) is { } top
        && !top.Node.IsWithin(page.Node);

    public void Restart()
    {
        if (cancel)
            return;
        timer = time;
        shown = null;
        pointer = Input.Pointer;
        Fade(1);
    }

    public void Cancel()
    {
        cancel = true;
        Stop();
    }

    public void Stop()
    {
        timer = 0;
        Fade(0);
    }

    protected override void OnCreate() => format = DataTools.GetLanguageString(FormatText);

    protected override void OnEnable()
    {
        cancel &= !reactiveOnEnabel;
        Restart();
    }

    protected override void OnStep()
    {
        if (!App.IsPlayerHere || IsCovered)
            return;
        if (!cancel && anyKeyEnable && (Input.AnyWentDown || Vector2.Distance(Input.Pointer, pointer) > Nudge))
            Cancel();
        if (cancel || timer <= 0)
            return;

        timer -= Clock.Delta;
        Show(Math.Max(0, (int)timer));
        if (timer <= 0)
            RunOut();
    }

    private void Show(int seconds)
    {
        if (seconds != shown)
            text.Text = string.Format(CultureInfo.InvariantCulture, format, seconds);
        shown = seconds;
    }

    private void RunOut()
    {
        Stop();
        if (button.IsAlive())
        {
            button.isClicked = true;
            if (button.OnClick is { } action)
                action(button);
            else
                button.RaiseClicked();
        }

        ranOut?.Invoke();
    }

    private void Fade(float alpha)
    {
        Tweens.StopAll(canvasGroup);
        canvasGroup.FadeTo(alpha, FadeSeconds);
    }
}
