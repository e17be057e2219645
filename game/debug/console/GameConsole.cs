namespace Tideward.Debugging;

/// <summary>
/// A line in which a developer tells the running game what to do, as in <c>Win()</c> or <c>SetLogFilter(Error)</c>. Only a game
/// that was started with the console has one.
/// </summary>
public sealed class GameConsole : DevPanel
{
    private const float LineWidth = 400, LineHeight = 50;
    private const float ButtonWidth = 100, ButtonHeight = 40;

    private bool isShow;
    private string command = "";
    private string complaint = "";

    protected override void OnCreate() => Corner = Align.Top;

    protected override void OnPanel()
    {
        if (!isShow)
        {
            isShow = Button("顯示控制台", ButtonWidth, ButtonHeight);
            return;
        }

        var isEntered = Field(ref command, LineWidth, LineHeight);
        if (Button("執行", ButtonWidth, ButtonHeight) || isEntered)
            ParseCommand();
        if (Button("關閉", ButtonWidth, ButtonHeight))
            isShow = false;
        if (Battle.HasInstance)
            OfferDebugTool(Battle.instance.Node);
        if (complaint.Length > 0)
            Text(complaint, LineWidth, LineHeight);
    }

    /// <summary>Closes the console, unless the command could not be run.</summary>
    private void ParseCommand()
    {
        isShow = !ConsoleCommands.ExcuteCommand(command);
        complaint = isShow ? $"「{command}」沒有執行。能用的指令：{ConsoleCommands.Names}" : "";
    }

    private void OfferDebugTool(Node battle)
    {
        var tool = battle.Get<DebugTool>() ?? battle.Add(new DebugTool { Enabled = false });
        tool.Enabled = Switch("渲染開關", tool.Enabled, ButtonWidth, ButtonHeight);
    }
}
