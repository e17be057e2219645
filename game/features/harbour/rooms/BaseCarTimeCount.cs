namespace Tideward.Features.Harbour;

/// <summary>
/// The time label of the base: it shows a text, or what is left until a moment. It keeps that moment as the server's clock has
/// it, so a computer that slept shows the right time with the next ping.
/// </summary>
public sealed class BaseCarTimeCount : Component
{
    [Part(".")] public Label timeText = null!;

    private DateTime end;
    private int shown;
    private float steps;
    private float stepsPerCall = 1;
    private bool isRunning;
    private Action? onTimeUp;
    private Action? onStep;

    public void SetStaticText(string text)
    {
        isRunning = false;
        timeText.Text = text;
    }

    public void SetStaticTime(TimeSpan time) => SetStaticText(BaseCarManager.GetTimeStringByTimeSpan(time));

    /// <param name="timeUp">Runs at the end; without one, that of the last start.</param>
    /// <param name="everyStep">Runs each time so many seconds have passed; without one, that of the last start.</param>
    /// <param name="seconds">The seconds between two steps.</param>
    public void StartCountDown(TimeSpan time, Action? timeUp = null, Action? everyStep = null, float seconds = 1)
    {
        onTimeUp = timeUp ?? onTimeUp;
        onStep = everyStep ?? onStep;
        stepsPerCall = seconds;
        isRunning = true;
        end = DataCenter.Data.UTCServerTime + time;
        shown = -1;
        Show();
    }

    protected override void OnStep()
    {
        if (isRunning)
            Show();
    }

    protected override void OnDisable() => isRunning = false;

    private void Show()
    {
        // The last instant isn't over yet: whoever hears that it is would find time left, and start this again and again in one frame.
        var time = end - DataCenter.Data.UTCServerTime;
        var left = time > TimeSpan.Zero ? Math.Max(1, (int)Math.Ceiling(time.TotalSeconds - 0.001)) : 0;
        if (left == shown)
            return;

        var passed = shown < 0 ? 0 : Math.Max(shown - left, 0);
        shown = left;
        if (left > 0)
            timeText.Text = BaseCarManager.GetTimeStringByTimeSpan(TimeSpan.FromSeconds(left));
        steps += passed;
        if (passed > 0 && steps >= stepsPerCall)
        {
            steps = 0;
            onStep?.Invoke();
        }

        // A handler may have started it again.
        if (isRunning && left == 0 && shown == left)
        {
            isRunning = false;
            onTimeUp?.Invoke();
        }
    }
}
