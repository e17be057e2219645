namespace Tideward.Features.Collaboration;

/// <summary>Three boards of tasks, of which one is open while the others stand folded beside it.</summary>
public sealed class VestaAchievementPage : FreshPage<VestaAchievementUI>
{
    /// <summary>Whose tasks they are, among all that can be asked for.</summary>
    public const int Guests = 1;

    public VestaAchievementPage() => destoryOnDisable = true;

    public override void Refresh() => ui.Init();

    public override void StepOn() => ui.StepOn();

    protected override IEnumerable<HttpManager.Operation> Ask() =>
        [ServerManager.GetTaskInfoByFunctionView(Guests), ServerManager.GetProtoVestaBaseInfo()];
}

public sealed class VestaAchievementUI : BaseUI
{
    /// <summary>In the order in which the boards stand.</summary>
    private static readonly int[] Functions = [GuestTasks.Weekly, GuestTasks.Daily, GuestTasks.Achievement];

    [Part] private Button backBtn = null!;
    [Part] private Label ticketsNumTx = null!;
    [Part] private Node weekTask = null!;

    private VestaTaskBoard[] boards = [];

    /// <summary>The board that is open.</summary>
    public override object? Place
    {
        get => Array.FindIndex(boards, board => board.IsOpen);
        set => Expand(boards[(int)value!], atOnce: true);
    }

    public void Init()
    {
        ticketsNumTx.SetNumber(DataTools.GetItemNum(DataTools.GetSystemId("VestaBossTicket")));
        foreach (var (board, function) in boards.Zip(Functions))
            board.Fill(FilterTaskList(function), Reload);
    }

    public void StepOn() => Array.Find(boards, board => board.IsOpen)?.ClaimFirst();

    protected override void OnCreate()
    {
        base.OnCreate();
        boards = [.. weekTask.GetAllBelow<VestaTaskBoard>()];
        backBtn.OnClick = _ => page!.StepBack();
        foreach (var board in boards)
            board.Chosen = () => Expand(board);
        Expand(boards[1], atOnce: true);
    }

    /// <summary>Of each group the step that the player is at, with those first whose reward waits.</summary>
    private static List<GuestTask> FilterTaskList(int function) =>
    [
        .. GuestTasks.All.Where(row => row.TaskFunction == function)
            .GroupBy(row => row.TaskGroup)
            .Select(steps => steps.LastOrDefault(row => DataCenter.Data.protoTaskDic.ContainsKey(row.ID)) ?? steps.First())
            .Select(row => new GuestTask(row))
            .OrderBy(task => task.Order),
    ];

    /// <summary>The lists stay as they are until the player has seen what she got.</summary>
    private void Reload() => ServerManager.GetTaskInfoByFunctionView(VestaAchievementPage.Guests).successAction = _ => Init();

    private void Expand(VestaTaskBoard chosen, bool atOnce = false)
    {
        foreach (var board in boards)
            board.Unfold(board == chosen, atOnce);
    }
}

/// <summary>A task with how far the player is with it.</summary>
public sealed record GuestTask(TaskData Row)
{
    private readonly ProtoTask? record = DataCenter.Data.protoTaskDic.GetValueOrDefault(Row.ID);

    public bool IsReady => record?.Status == 1;

    public bool IsTaken => record?.Status == 2;

    public int Process => Math.Min(record?.Process ?? 0, Row.CompleteValue);

    public int Order => IsReady ? 0 : IsTaken ? 2 : 1;

    /// <summary>Ends when the reward has been taken, or was refused.</summary>
    public IEnumerator<Wait> Claim(Action whenTaken)
    {
        var taken = ServerManager.GetRecieveTaskReaward(Row.TaskGroup, Row.ID);
        yield return taken;
        if (taken.IsSuccess())
            whenTaken();
    }
}
