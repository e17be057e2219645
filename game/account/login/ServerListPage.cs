namespace Tideward.Account;

/// <summary>One game server of the platform's list.</summary>
/// <param name="state">0 is open, 1 only for testers, 2 closed, 3 full.</param>
/// <param name="showState">How busy an open one is: 0, 1 or more.</param>
public sealed record ServerData(int id, string name, int recommend, int state, int showState, int sort)
{
    /// <summary>The servers of an answer, the highest in its order first. A malformed entry is left out.</summary>
    public static List<ServerData> Of(ServerListRsp? answer) =>
        [.. (answer?.zones ?? "").Split('|').Select(Parse).OfType<ServerData>().OrderByDescending(server => server.sort)];

    private static ServerData? Parse(string entry) =>
        entry.Split(',') is [var id, var name, .. { Length: 4 } rest] && rest.Append(id).All(field => int.TryParse(field, out _))
            ? new ServerData(int.Parse(id), name, int.Parse(rest[0]), int.Parse(rest[1]), int.Parse(rest[2]), int.Parse(rest[3]))
            : null;
}

/// <summary>Where the player picks the game server to enter.</summary>
public sealed class ServerListPage : OLUIPage<ServerListManage>
{
    public ServerListPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None)
    {
        uiPath = "Prefabs/UI/LoginUI/ServerListUI";
        destoryOnDisable = true;
    }

    public override void StepBack() => ui.btn_close.Press();
}

/// <summary>The list of servers, each with its state.</summary>
public sealed class ServerListManage : BaseUI
{
    private const int Testing = 1;
    private const int Closed = 2;
    private const int Full = 3;
    private const int RecommendedTab = 0;
    private const int AllTab = 1;
    private const float TurnSeconds = 0.3f;
    private const float DegreesPerServer = 45;

    [Part] internal Button btn_close = null!;
    [Part] private Button btn_enter = null!;
    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private LoopList loop = null!;
    [Part] private Label curServerNameTxt = null!, lastLoginServerNameTxt = null!;
    [Part] private Node ballTransform = null!;
    [Stored] private string[] tabNames = [];
    [Stored] private Color[] busyColors = [];
    [Stored] private Color closedColor = Color.Grey;

    private readonly ServerListRsp rsp = ServerManager.serverListRsp ?? new ServerListRsp();
    private ServerData? selectServerData;

    /// <summary>None for an account that has never played, or whose last server is gone.</summary>
    public static ServerData? GetLastServerData() =>
        ServerData.Of(ServerManager.serverListRsp).Find(server => server.id == ServerManager.serverListRsp!.last_zone);

    protected override void OnStart()
    {
        var last = GetLastServerData();
        lastLoginServerNameTxt.Text = last?.name ?? AccountTexts.Of(AccountTexts.NoLastServer);
        btn_close.Node.Active = last is not null;
        btn_close.OnClick = _ => OLUIPage.ShowPage<LoginPage>();
        btn_enter.OnClick = _ => Enter();
        loop.DataChangeCallback = (cell, server) => RefreshCell(cell, (ServerData)server);
        tabs.action = ShowTab;
        tabs.RegisterButton(tabNames, autoSelect: last is null ? RecommendedTab : AllTab);
    }

    private bool HasRoleOn(ServerData server) => rsp.roles.Split(',').Contains($"{server.id}");

    private void ShowTab(int tab)
    {
        var servers = ServerData.Of(rsp).FindAll(server => tab switch
        {
            RecommendedTab => server.recommend == 1,
            AllTab => true,
            _ => HasRoleOn(server),
        });
        loop.data = servers;
        loop.ResetPosition();
        SelectServer(servers.Find(server => server.id == rsp.last_zone) ?? servers.FirstOrDefault());
        loop.TweenToIndex(servers.IndexOf(selectServerData!), 0);
    }

    private void RefreshCell(Node cell, ServerData server)
    {
        cell.Require<Label>("Title").Text = server.name;
        cell.Find("role_tag")!.Active = HasRoleOn(server);
        cell.Require<Image>("Icon").Color = server.state switch
        {
            0 => busyColors[Math.Clamp(server.showState, 0, busyColors.Length - 1)],
            Full => busyColors[^1],
            _ => closedColor,
        };
        var button = cell.Get<Button>()!;
        button.Selected = server == selectServerData;
        button.OnClick = _ => SelectServer(server);
    }

    private void SelectServer(ServerData? server)
    {
        selectServerData = server;
        curServerNameTxt.Text = server?.name ?? "";
        loop.Refresh();
        var bearing = Vector3.UnitZ * DegreesPerServer * (server?.id ?? 0);
        Tween.To(ballTransform.LocalAngles, bearing, TurnSeconds, angles => ballTransform.LocalAngles = angles).On(ballTransform);
    }

    private void Enter()
    {
        var refusal = selectServerData switch
        {
            null => AccountTexts.PickServer,
            { state: Testing } when rsp.state == 0 => AccountTexts.ServerTesting,
            { state: Closed } => AccountTexts.ServerClosed,
            { state: Full } server when !HasRoleOn(server) => AccountTexts.ServerFull,
            _ => 0,
        };
        if (refusal != 0)
            AccountTexts.Tell(refusal);
        else if (rsp.last_zone == 0 || selectServerData!.id == rsp.last_zone || HasRoleOn(selectServerData))
            GoIn();
        else
            UGUITools.ShowGeneralAlter(AccountTexts.Of(AccountTexts.NewRoleQuestion), cancel: "", okEvent: _ => GoIn());

        void GoIn()
        {
            btn_enter.Interactable = false;
            LoginUI.StartLoadMainPage(selectServerData!.id);
        }
    }
}
