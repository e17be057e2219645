namespace Tideward.Features.Tutorial;

/// <summary>
/// One lesson. Which of its commands applies is read from the screen at every check; only the highest step is stored.
/// </summary>
public sealed class GuideGroup(int id)
{
    /// <summary>The publisher counts a player as taught once she has reached this group.</summary>
    private const int CompletionGroup = 11;

    public readonly int id = id;
    public readonly List<GuideCommand> commands = [];

    /// <summary>The pages on which it runs; without any it runs everywhere.</summary>
    public Type[] conditionWindows = [];

    /// <summary>Up to <see cref="readyStep"/> it also runs on these pages, while the menu bar is shown.</summary>
    public Type[] conditionWindowsInReadyStep = [];

    public Type[] conditionWindowsInReadyStepNoNeedMenuBar = [];
    public int readyStep = 1;
    public Func<bool>? condition, blackScreenCondition;

    /// <summary>It shows the only thing that there is to do yet, so it stays until that is done.</summary>
    public bool isFirst;

    /// <summary>It tells what has just opened, also to a player who has a new area before her.</summary>
    public bool isNews;

    /// <summary>It makes the team stronger, so it speaks also to a player who has just lost a fight. The others wait for a win.</summary>
    public bool helpsToWin;

    /// <summary>Runs while it calls her at home or on the chart, as soon as she has had the time to read it.</summary>
    public Action? read;

    private int m_step;

    /// <summary>It only rises, and every rise is sent to the server.</summary>
    public int step
    {
        get => m_step;
        set
        {
            if (value <= m_step)
                return;
            m_step = value;
            if (id >= 1)
                ServerManager.SaveGuide(id, value);
            Log.Info($"Guide_{id}");
            if (id == CompletionGroup)
                ZEVavaDor.Data_Tutorial_Completion();
        }
    }

    public bool MayRun => !IsFinish() && CheckUITrigger() && (condition?.Invoke() ?? true);

    /// <summary>Takes the step that the server remembers.</summary>
    public void Restore(int storedStep) => m_step = storedStep;

    /// <summary>Its steps, from the first to the last. One without a text takes that of its <see cref="GuideLineData"/>.</summary>
    public GuideGroup With(params GuideCommand[] steps)
    {
        foreach (var cmd in steps)
        {
            commands.Add(cmd);
            (cmd.group, cmd.step) = (this, commands.Count);
            cmd.line = cmd.line == 0 ? cmd.step : cmd.line;
            if (cmd.text == "" && GuideLineData.Of(id, cmd.line) is { } line)
                (cmd.text, cmd.icon, cmd.face) = (line.Text, line.Speaker, line.Face);
        }

        return this;
    }

    public bool IsFinish() => step >= commands.Count;

    public void Finish() => step = commands.Count;

    public bool CheckUITrigger()
    {
        if (conditionWindows.Length == 0 || OLUIPage.IsUIPageActive(conditionWindows))
            return true;
        return step <= readyStep
            && (OLUIPage.IsUIPageActive(conditionWindowsInReadyStepNoNeedMenuBar)
                || (MenuBar.enabled && OLUIPage.IsUIPageActive(conditionWindowsInReadyStep)));
    }

    /// <summary>The furthest command that applies, so that a player who is ahead of the lesson is not called back.</summary>
    public GuideCommand? SelectCommand()
    {
        for (var i = commands.Count - 1; i >= 0; i--)
        {
            var cmd = commands[i];
            if (step >= cmd.preCondition && cmd.Holds && (cmd.target is null || cmd.HasVisibleTarget))
                return cmd;
        }

        return null;
    }
}
