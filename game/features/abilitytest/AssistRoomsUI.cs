/*
 * Shows the rooms of the assistance record in three tabs and a search by number in a fourth. Each
 * change of tab, each opening and each successful refresh goes through ToggleClick, which reads
 * the current tab and fills either the list or the search. AssistRoomCell draws a room for both;
 * whether the player can join from it depends on the isCall that it is given. The lists come from
 * DataCenter, so a request has to finish before a redraw can show anything new. RoomSearch knows
 * nothing of the page and hands its find over through Found.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.AbilityTest;

/// <summary>The exams of others: who calls for help, whom the player has helped, her own calls, and the search by number.</summary>
public sealed class AssistRoomsUI : Component
{
    /// <summary>
    /// The tab is added to FirstTitle, so the four titles must be consecutive texts: tab 2 reads
    /// 15033.
    /// </summary>
    private const int FirstTitle = 15031, OwnTab = 2, SearchTab = 3;

    [Part] private ToggleTools toggle = null!;
    [Part] private Label titleText = null!;
    [Part] private Button btn_refresh = null!;
    [Part] private Node childPanel1 = null!, childPanel2 = null!, calls = null!;
    [Part("calls/Count")] private Label callsCount = null!;
    [Part] private LoopList loopList = null!;
    [Part] private RoomSearch search = null!;

    /// <summary>
    /// Set in the page's OnCreate. The callbacks below read it when a cell is filled, not when they
    /// are assigned.
    /// </summary>
    public AbilityTestUI Page { get; set; } = null!;

    /// <summary>The rooms to which the player is invited and has not been yet.</summary>
    public static List<ATBossView> Calls =>
        DataCenter.Data.protoATRecordForView.OthersInviteMeLst
            .FindAll(room => !room.DamageValueDic.ContainsKey(DataCenter.Data.User.UserId));

    /// <summary>The button that answers the first call.</summary>
    public Node? FirstAnswer => toggle.CurrentIndex == 0
        ? loopList.Seek(Calls.Find(room => !AssistRoomCell.IsOver(room)))?.Get<AssistRoomCell>()?.Answer
        : null;

    /// <summary>It opens with the calls for help again.</summary>
    public void Reset() => toggle.SetIndex(0);

    /// <summary>It opens with those for which the player has called herself.</summary>
    public void ChooseOwn() => toggle.SetIndex(OwnTab);

    /// <summary>On the tab that was looked at last.</summary>
    public void Open() => toggle.Click(toggle.CurrentIndex, force: true);

    /// <summary>Asks who calls for help by now.</summary>
    public void Listen(Action? then = null) => Game.instance.Run(ListenAgain(then));

    protected override void OnCreate()
    {
        toggle.SetAction(_ => ToggleClick());
        btn_refresh.OnClick = _ => Listen();
        // The tab is read for each cell as it is filled, so only rooms on the first tab get a
        // button to join.
        loopList.DataChangeCallback = (cell, room) =>
            cell.Get<AssistRoomCell>()!.Show((ATBossView)room, Page, isCall: toggle.CurrentIndex == 0);
        search.Found = (cell, room) => cell.Show(room, Page, isCall: true);
    }

    /// <summary>
    /// Also called straight from ListenAgain to redraw with new data; on the search tab that clears
    /// the number typed so far.
    /// </summary>
    private void ToggleClick()
    {
        var tab = toggle.CurrentIndex;
        childPanel1.Active = tab != SearchTab;
        childPanel2.Active = tab == SearchTab;
        btn_refresh.Node.Active = tab == 0;
        titleText.Text = GetLanguageString(FirstTitle + tab);
        if (tab == SearchTab)
            search.Begin();
        else
            ShowRescueList(tab);
    }

    private void ShowRescueList(int tab)
    {
        var record = DataCenter.Data.protoATRecordForView;
        var rooms = tab == 0 ? Calls : tab == 1 ? record.IHelpedOthersLst : record.IInitiateOthersLst;
        loopList.data = rooms;
        // The badge counts open invitations on whichever list tab is shown, not the rooms in the
        // list.
        calls.Active = Calls.Count > 0;
        callsCount.Text = $"{Calls.Count}";
    }

    private IEnumerator<Wait> ListenAgain(Action? then)
    {
        var request = ServerManager.ATGetAssistRecord(true);
        yield return request;
        if (request.IsSuccess() && !IsGone)
            ToggleClick();
        // Stands outside the check on purpose: whoever waits for the refresh goes on even if the
        // request failed or the rooms are gone.
        then?.Invoke();
    }
}

/// <summary>A boss that somebody has not got the better of alone, and how it gets on.</summary>
public sealed class AssistRoomCell : Component
{
    private const int FightersText = 15037, CallerText = 15038;
    private const int WaitingText = 15005, HalfDoneText = 15006, OverText = 15007;
    private const int DownText = 15008, AwakeText = 15009, ResultsText = 15010, AlmostText = 10060124;
    /// <summary>
    /// A share of the boss's life. Below it, a call that is still open gets the rim and the hot
    /// button.
    /// </summary>
    private const float Almost = 0.2f;
    private const int FewMinutes = 40;

    private static readonly Color Calm = Palette.Enough, Urgent = Palette.Signal, Past = Color.FromHex(0x7C879F);

    [Part] private Label stageNameTxt = null!, roomIDTxt = null!, playNumTxt = null!, timeTxt = null!, rescueName = null!;
    [Part] private Label stateTxt = null!, descTxt = null!, gradeTxt = null!, BPNum = null!, hotNum = null!, lifeTxt = null!;
    [Part] private Image stateBack = null!, friendicon = null!;
    [Part] private StagePicture icon = null!;
    [Part] private EnemyPreviewUI figure = null!;
    [Part] private Meter progress = null!;
    [Part] private Node timeImg = null!, rim = null!, asleep = null!;
    [Part] private Button btn = null!, btnHot = null!, btnResults = null!;

    /// <summary>
    /// Show must set it before the first step, since ShowTime reads it.
    /// </summary>
    private ATBossView room = null!;

    /// <summary>
    /// The rim is lit exactly when the hot button replaces the plain one, so it tells which of the
    /// two is visible.
    /// </summary>
    public Node Answer => (rim.Active ? btnHot : btn).Node;

    /// <summary>The monster is down, or the time is up.</summary>
    public static bool IsOver(ATBossView room) => LifeOf(room) <= 0 || TimeLeft(room) <= TimeSpan.Zero;

    /// <param name="isCall">Whether the player can answer it here. Else it is a record of what came of it.</param>
    public void Show(ATBossView shown, AbilityTestUI page, bool isCall)
    {
        room = shown;
        var boss = DatasManager.Get<AptitudeTestDescData>(room.BossConfID)!;
        var stage = DatasManager.Get<StageData>(boss.StageID)!;
        var life = LifeOf(room);
        var isDown = life <= 0;
        var isOver = IsOver(room);
        // Life of 0.15 with time left is hot; exactly 0.2 is not, nor is a record of a past call.
        var isHot = isCall && !isOver && life < Almost;

        (stageNameTxt.Text, gradeTxt.Text) = (boss.BossDesc, boss.Name);
        // Padded to eight digits: room 42 reads No.00000042.
        roomIDTxt.Text = $"No.{room.Id:00000000}";
        playNumTxt.Text = GetLanguageString(FightersText, room.DamageValueDic.Count);
        rescueName.Text = GetLanguageString(CallerText, room.OriginPlayerName);
        // A player missing from the friends gives null, which does not equal Friend and so counts
        // as a stranger.
        var isFriend = DataCenter.Data.protoFriends.GetValueOrDefault(room.OriginPlayerId)?.FriendType == FriendTypes.Friend;
        friendicon.Sprite = Game.Load<Sprite>(isFriend ? "icon_three-friends" : "icon_person");
        friendicon.Color = isFriend ? Calm : Past;
        icon.AssetName = stage.Image;
        figure.Fill(DatasManager.Get<MonsterData>(boss.BossHP[0]), isOffDuty: isDown);
        asleep.Active = isDown;
        progress.Value = life;
        lifeTxt.SetNumber(life * 100, "0'%'");

        // A beaten boss also counts as over, so isDown must be asked first. When just the time has
        // run out, the text depends on whether this is a call or a record.
        stateTxt.TextId = isDown ? DownText : isOver ? isCall ? OverText : AwakeText
            : room.BossStatus == ATBossStatus.INBATTLE ? HalfDoneText : WaitingText;
        stateBack.Color = isOver ? Past : room.BossStatus == ATBossStatus.INBATTLE ? Urgent : Calm;
        descTxt.Text = isDown ? GetLanguageString(ResultsText) : life < Almost && !isOver ? GetLanguageString(AlmostText) : "";
        descTxt.Color = isDown ? Calm : Urgent;

        // Exactly one of the three buttons shows: hot or plain for a call, results for a record.
        // The hot one needs no lock, because isHot already excludes a room that is over.
        rim.Active = isHot;
        btn.Node.Active = isCall && !isHot;
        btnHot.Node.Active = isHot;
        btnResults.Node.Active = !isCall;
        btn.Interactable = !isOver;
        // Results open once the boss is down; time running out is not enough.
        btnResults.Interactable = isDown;
        BPNum.Text = hotNum.Text = $"×{boss.CombineNum}";
        // AskBefore comes first because a fight would cost the player the chance to call for help
        // in her last lost exam.
        btn.OnClick = btnHot.OnClick = _ => page.AskBefore(() => StageStart.Prepare(
            new AssistReadiness(room, page.MakeRoom(boss, room), page.abilityTestChildUI.Listen)));
        btnResults.OnClick = _ => page.ShowResults(room);
        // Comes last, as it reads asleep, and at once, so that a reused cell does not show the
        // time of its previous room.
        ShowTime();
    }

    protected override void OnStep() => ShowTime();

    /// <summary>
    /// What is left after the damage of all monsters in the room is summed: a share of 0.85 dealt
    /// leaves 0.15.
    /// </summary>
    private static float LifeOf(ATBossView room) =>
        1 - DatasManager.Get<AptitudeTestDescData>(room.BossConfID)!.ShareOf(room.MonserDamageInfo.Values.Sum());

    /// <summary>
    /// ValidTime is in minutes, the start in milliseconds since 1970. With 120 minutes and a start
    /// 90 minutes ago, 30 are left. A missing rule counts as 0 minutes, so a room that has started
    /// is over.
    /// </summary>
    private static TimeSpan TimeLeft(ATBossView room) =>
        TimeSpan.FromMinutes(DatasManager.TryGet1<AptitudeTestBornData>(room.BornRuleID)?.ValidTime ?? 0)
        - TimeSpan.FromMilliseconds(AbilityTestUI.Now - room.StartBossBattleTS);

    private void ShowTime()
    {
        var left = TimeLeft(room);
        timeImg.Active = timeTxt.Node.Active = left > TimeSpan.Zero && !asleep.Active;
        // Hours are taken from the total, since the Hours part starts again at 24: 26 hours and 5
        // minutes read 26:05, not 02:05.
        timeTxt.Text = $"{(int)left.TotalHours:00}:{left.Minutes:00}";
        timeTxt.Color = left.TotalMinutes < FewMinutes ? Urgent : Palette.Text;
    }
}

/// <summary>Finds a room by its number, as somebody has called it out.</summary>
public sealed class RoomSearch : Component
{
    private const int NotFoundText = 10013788;
    /// <summary>
    /// Positions in inputButton, not digits. The order of the buttons in the prefab must match.
    /// </summary>
    private const int ClearKey = 9, EraseKey = 11;
    private const float PopSeconds = 0.1f, PopSize = 1.2f;

    [Part] private Button btn_search = null!, btn_searchBack = null!;
    [Part] private Node[] nums = [];
    [Part] private Button[] inputButton = [];
    [Part] private Node numGrid = null!;
    [Part] private AssistRoomCell searchResult = null!;

    /// <summary>
    /// Kept as text so that leading zeros fill slots like other digits. It never grows longer than
    /// nums.
    /// </summary>
    private string inputValue = "";

    /// <summary>
    /// AssistRoomsUI sets it in OnCreate; Search calls it without a check for null.
    /// </summary>
    public Action<AssistRoomCell, ATBossView> Found { get; set; } = null!;

    public void Begin()
    {
        ShowResult(false);
        inputValue = "";
        ShowNum();
    }

    protected override void OnCreate()
    {
        btn_search.OnClick = _ => Game.instance.Run(Search());
        btn_searchBack.OnClick = _ => Begin();
        // Each pass has its own index, so each key keeps its own number.
        foreach (var (index, key) in inputButton.Index())
            key.OnClick = _ => InputEvent(index);
    }

    private void InputEvent(int key)
    {
        // Erasing from an empty number leaves it empty thanks to Math.Max; a length of -1 would
        // throw. Once the slots are full, further digits are ignored.
        if (key == ClearKey)
            inputValue = "";
        else if (key == EraseKey)
            inputValue = inputValue[..Math.Max(0, inputValue.Length - 1)];
        else if (inputValue.Length < nums.Length)
        {
            // The digit is the last character of the button's node name, so renaming a button
            // changes what it types.
            inputValue += inputButton[key].Node.Name[^1];
            var slot = nums[inputValue.Length - 1];
            Tween.To(PopSize, 1, PopSeconds, size => slot.LocalScale = new(size, size, 1)).On(this).InRealTime();
        }

        ShowNum();
    }

    private void ShowNum()
    {
        foreach (var (index, slot) in nums.Index())
            slot.Require<Label>("digit").Text = index < inputValue.Length ? $"{inputValue[index]}" : "";
        // An empty number cannot be sent; long.Parse in Search would throw on it.
        btn_search.Interactable = inputValue != "";
    }

    private void ShowResult(bool on)
    {
        btn_search.Node.Active = numGrid.Active = !on;
        btn_searchBack.Node.Active = searchResult.Node.Active = on;
    }

    /// <summary>The answer brings a room only when there is one.</summary>
    private IEnumerator<Wait> Search()
    {
        // Emptied before asking. Otherwise a search without a result would find the room of the
        // previous one still here.
        DataCenter.Data.protoBossView = new();
        // Parsing drops leading zeros, so a number typed as the cell prints it works: 00000042
        // asks for room 42.
        var request = ServerManager.ATSearchBoss(long.Parse(inputValue));
        yield return request;
        if (!request.IsSuccess() || IsGone)
            yield break;
        if (DataCenter.Data.protoBossView is { Id: > 0 } room)
        {
            // The cell is shown and filled in the same step, so its first OnStep already has a
            // room.
            ShowResult(true);
            Found(searchResult, room);
        }
        else
            UGUITools.Tell(NotFoundText);
    }
}
