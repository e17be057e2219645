namespace Tideward.Features.Recruiting;

/// <summary>One place in the waiting room or in the yard: free, or with a job that counts down until it can be taken.</summary>
public sealed class GirRecruitCell : BaseUI
{
    // The same about equipment follows each.
    private const int RunningText = 10011728, FinishedText = 10010998;
    private const int ArrivalSound = 100330000;
    private const float RunningSize = 15, FinishedSize = 26;

    /// <summary>The texts speak of a pilot, not of a piece.</summary>
    public bool isGirl = true;

    [Part] public Node empty = null!, card = null!;
    [Part] public Button btn_QuickBtn = null!, btn_complate = null!;
    [Part] private Label stateTxt = null!, timeTxt = null!;
    [Part(Optional = true)] private CableRide? slider = null;
    [Part(Optional = true)] private Node? eff_zuoyezhong = null, eff_wancheng = null, arrived = null;

    private bool isRunning;
    private long shownSeconds;

    /// <summary>The job on show; null for a free place.</summary>
    public ITimedJob? protoRecruit { get; set; }

    public long StartTime { get; set; }
    public long EndTime { get; set; }

    public void Refresh(bool isEmpty)
    {
        empty.Active = isEmpty;
        card.Active = !isEmpty;
        isRunning = !isEmpty;
        shownSeconds = -1;
        if (isEmpty)
            return;
        SetEff(complete: false);
        Count();
    }

    protected override void OnStep()
    {
        base.OnStep();
        if (isRunning)
            Count();
    }

    private void Count()
    {
        var left = -DataTools.DeltaTime(EndTime);
        slider?.Progress = 1 - (float)(left.TotalMilliseconds / Math.Max(1, EndTime - StartTime));
        if (left <= TimeSpan.Zero)
        {
            isRunning = false;
            SetEff(complete: true);
            if (shownSeconds >= 0)
                InterfaceSound.Play(ArrivalSound);
            return;
        }

        var seconds = (long)Math.Ceiling(left.TotalSeconds);
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        timeTxt.Text = $"{seconds / 3600:00}:{seconds / 60 % 60:00}:{seconds % 60:00}";
    }

    private void SetEff(bool complete)
    {
        stateTxt.Text = DataTools.GetLanguageString((complete ? FinishedText : RunningText) + (isGirl ? 0 : 1));
        stateTxt.Size = complete ? FinishedSize : RunningSize;
        btn_QuickBtn.Node.Active = timeTxt.Node.Active = !complete;
        btn_complate.Node.Active = complete;
        eff_zuoyezhong?.Active = !complete;
        eff_wancheng?.Active = complete;
        arrived?.Active = complete;
    }
}
