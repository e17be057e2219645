/*
 * Lets the player choose among the servers of the platform's answer and enters the chosen one.
 * OnStart wires the buttons and registers the tabs; a tab leads to ShowTab, which filters the
 * servers, lays them out on cards or in the list, and passes a first choice to SelectServer. A tap
 * on a cell calls SelectServer too, which redraws the cells so that the mark moves. Enter reads
 * selectServerData, refuses or asks where needed, and passes the id to LoginUI.StartLoadMainPage.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Account;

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
    /// <summary>
    /// Positions in tabNames. A tab at any other position lists the servers where the player has a
    /// role.
    /// </summary>
    private const int RecommendedTab = 0;
    private const int AllTab = 1;
    private const int FewestRows = 4;
    private const float TurnSeconds = 0.3f;
    private const float DegreesPerServer = 45;

    [Part] internal Button btn_close = null!;
    [Part] private Button btn_enter = null!;
    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private LoopList loop = null!;
    [Part] private Label curServerNameTxt = null!, lastLoginServerNameTxt = null!;
    [Part] private Node ballTransform = null!, list = null!;

    /// <summary>When there are this few recommended servers, they are shown on cards instead of in the list.</summary>
    [Part] private ServerCellUI[] cards = [];

    [Stored] private string[] tabNames = [];

    /// <summary>
    /// Taken once, when the view is built, with an empty answer in its place if none has come.
    /// </summary>
    private readonly ServerListRsp rsp = ServerManager.serverListRsp ?? new ServerListRsp();
    private List<ServerData> carded = [];
    private ServerData? selectServerData;

    /// <summary>Null for an account that has never played, or whose last server is gone.</summary>
    public static ServerData? GetLastServerData() =>
        ServerData.Of(ServerManager.serverListRsp).Find(server => server.id == ServerManager.serverListRsp!.last_zone);

    protected override void OnStart()
    {
        var last = GetLastServerData();
        lastLoginServerNameTxt.Text = last?.name ?? GetLanguageString(AccountTexts.NoLastServer);
        // Without a last server the login page would open this list again, so no way back is
        // offered.
        btn_close.Node.Active = last is not null;
        btn_close.OnClick = _ => OLUIPage.ShowPage<LoginPage>();
        btn_enter.OnClick = _ => Enter();
        loop.DataChangeCallback = (cell, server) => RefreshCell(cell.Get<ServerCellUI>()!, (ServerData)server);
        tabs.action = ShowTab;
        // Comes after the callbacks are set, since they have to show the tab that is selected
        // here.
        tabs.RegisterButton(tabNames, autoSelect: last is null ? RecommendedTab : AllTab);
    }

    /// <summary>
    /// Compares whole ids: in the roles "12,3", a plain text search would also find server 1.
    /// </summary>
    private bool HasRoleOn(ServerData server) => rsp.roles.Split(',').Contains($"{server.id}");

    private void ShowTab(int tab)
    {
        var servers = ServerData.Of(rsp).FindAll(server => tab switch
        {
            RecommendedTab => server.recommend == 1,
            AllTab => true,
            _ => HasRoleOn(server),
        });
        // If there were three cards, three recommended servers would go on them and four would go
        // in the list.
        var hasCards = tab == RecommendedTab && servers.Count <= cards.Length;
        carded = hasCards ? servers : [];
        list.Active = !hasCards;
        // One server gets three placeholders below it, and six get none.
        var padding = tab == RecommendedTab ? 0 : Math.Max(FewestRows - servers.Count, 0);
        loop.data = servers.Concat(Enumerable.Repeat(ServerData.Placeholder, padding)).ToList();
        loop.ResetPosition();
        // Prefers the last server if this tab has it, then the first, which has the highest sort;
        // an empty tab selects nothing. The cards and the list must have their data by now,
        // because SelectServer redraws both.
        SelectServer(servers.Find(server => server.id == rsp.last_zone) ?? servers.FirstOrDefault());
        loop.TweenToIndex(servers.IndexOf(selectServerData!), 0);
    }

    private void RefreshCell(ServerCellUI cell, ServerData server) =>
        cell.Show(server, HasRoleOn(server), server == selectServerData, () => SelectServer(server));

    private void SelectServer(ServerData? server)
    {
        selectServerData = server;
        curServerNameTxt.Text = server?.name ?? "";
        loop.Refresh();
        foreach (var (index, card) in cards.Index())
        {
            card.Node.Active = index < carded.Count;
            if (card.Node.Active)
                RefreshCell(card, carded[index]);
        }

        // Server 3 turns the ball to 135 degrees, and no server to 0. Ids that are eight apart
        // share a heading, as 8 * 45 is a full turn.
        var bearing = Vector3.UnitZ * DegreesPerServer * (server?.id ?? 0);
        Tween.To(ballTransform.LocalAngles, bearing, TurnSeconds, angles => ballTransform.LocalAngles = angles).On(ballTransform);
    }

    private void Enter()
    {
        // The first case that fits decides, and 0 means no refusal. A testers' server is refused
        // only while the answer's state is 0, and a full one only to a player without a role
        // there. No choice at all is caught here, so the code below can rely on one.
        var refusal = selectServerData switch
        {
            null => AccountTexts.PickServer,
            { state: ServerData.Testing } when rsp.state == 0 => AccountTexts.ServerTesting,
            { state: ServerData.Closed } => AccountTexts.ServerClosed,
            { state: ServerData.Full } server when !HasRoleOn(server) => AccountTexts.ServerFull,
            _ => 0,
        };
        // The question comes only if there is a last server, another one is chosen, and the player
        // has no role on it.
        if (refusal != 0)
            UGUITools.Tell(refusal);
        else if (rsp.last_zone == 0 || selectServerData!.id == rsp.last_zone || HasRoleOn(selectServerData))
            GoIn();
        else
            UGUITools.Ask(AccountTexts.NewRoleQuestion, GoIn);

        void GoIn()
        {
            // Switched off first, so that a second tap cannot start the loading twice.
            btn_enter.Interactable = false;
            LoginUI.StartLoadMainPage(selectServerData!.id);
        }
    }
}
