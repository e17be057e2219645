/*
 * Runs the tabs of the friends page and sends their requests: searching, recommending, and giving
 * or taking presents. A click on a tab reaches Refresh(int), which stores currentIndex, shows the
 * panels of that tab and rebuilds list and marks. Answers to a search or a recommendation call
 * ResetList directly. Changed relations and exchanged presents only set isChanged, and OnStep does
 * the work later. The state is shared with the list's half of the class, which reads currentIndex
 * and is set up at the end of OnCreate.
 */
namespace Tideward.Features.Social;

/// <summary>
/// The tabs of the page of friends, each with what is its own: a search, presents, or the team that supports others.
/// </summary>
public sealed partial class FriendPageUI : BaseUI
{
    /// <summary>
    /// These numbers are also the positions in TabTexts, TabIcons and tabs.toggles, so a tab can
    /// only be moved or added in all of them together.
    /// </summary>
    private const int FriendsTab = 0, SearchTab = 1, RequestsTab = 2, BlockedTab = 3, GiftsTab = 4, SupportTab = 5;
    private const int CopiedText = 10010713, GiftsSentText = 14908;
    private const int OwnIdText = 10013816, OwnNumberText = 14947, NoNumberText = 14956, TooSoonText = 14957;
    private const int RecommendText = 10010216, WaitText = 10013819, SecondsText = 10013820;

    private static readonly int[] TabTexts = [10011201, 10011202, 10011203, 10011204, 10010406, 10013815];
    private static readonly string[] TabIcons =
        ["icon_three-friends", "icon_magnifying-glass", "icon_person", "icon_cancel", "icon_present", "icon_checked-shield"];

    [Part] public Button btn_Back = null!;
    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private Node searchPanel = null!, giftPanel = null!;
    [Part] private TextField idField = null!;
    [Part] private Button searchButton = null!, recommendButton = null!, copyButton = null!, sendAllButton = null!;
    [Part] private Button takeAllButton = null!;
    [Part] private Label recommendTxt = null!, ownIdTxt = null!;
    [Part] private FriendAssistance support = null!;

    private int currentIndex;
    /// <summary>
    /// Set by ListChanged and cleared in OnStep, so several messages in one step cost a single
    /// rebuild.
    /// </summary>
    private bool isChanged;

    /// <summary>
    /// Each limit is looked up under the property's own name, so renaming a property also changes
    /// the key it asks for.
    /// </summary>
    public static int FriendMaxNum => Limit(nameof(FriendMaxNum));
    public static int FriendRequestMaxNum => Limit(nameof(FriendRequestMaxNum));
    public static int BlockMaxNum => Limit(nameof(BlockMaxNum));
    public static int GiftSendMaxTimes => Limit(nameof(GiftSendMaxTimes));
    public static int GiftReceiveMaxTimes => Limit(nameof(GiftReceiveMaxTimes));
    public static int FriendCountdown => Limit(nameof(FriendCountdown));
    public static int FriendPointItem => ItemIds.FriendPoint;

    private static ProtoPlayer Player => DataCenter.Data.User;

    public static void CopyUID(long uid)
    {
        Clipboard.Text = $"{uid}";
        UGUITools.ShowFloatWords(DataTools.GetLanguageString(CopiedText));
    }

    /// <summary>The number that she has typed, while she looks elsewhere.</summary>
    public override object? Place
    {
        get => idField.Text;
        set => idField.Text = (string)value!;
    }

    /// <summary>
    /// Returns to the tab last chosen, not to the first. It empties the field that Place reads and
    /// writes, so a restored number only lasts if it is set after this call.
    /// </summary>
    public void Refresh()
    {
        idField.Text = "";
        ownIdTxt.Text = $"{DataTools.GetLanguageString(OwnIdText)}{Player.UserId}";
        options.Node.Active = false;
        tabs.Click(currentIndex, mute: true);
    }

    /// <summary>Presents that the player can still take today.</summary>
    public static bool HasPresents =>
        Player.DailyGetFriendGiftNum < GiftReceiveMaxTimes && Relations(FriendTypes.Friend).Any(BringsGift);

    /// <summary>
    /// The action of the tabs. The index is stored first because ResetList, called below, chooses
    /// its people by it.
    /// </summary>
    public void Refresh(int tab)
    {
        currentIndex = tab;
        searchPanel.Active = tab == SearchTab;
        giftPanel.Active = tab == GiftsTab;
        sorting.Active = tab is not (SearchTab or SupportTab);
        count.Active = tab is FriendsTab or RequestsTab or BlockedTab;
        if (tab == SupportTab)
            support.Show();
        else
            support.Hide();
        // Only an empty search tab asks by itself; earlier results stay until the player searches
        // or asks again.
        if (tab == SearchTab && DataCenter.Data.protoFriendSearchInfos.Count == 0)
            Recommend(auto: true);
        ResetList();
        ShowMarks();
    }

    protected override void OnCreate()
    {
        btn_Back.OnClick = _ => OLUIPage.ClosePage(page);
        tabs.RegisterButton([.. TabTexts.Select(DataTools.GetLanguageString)], autoSelect: -1);
        foreach (var (index, tab) in tabs.toggles.Index())
            tab.Node.Require<Image>("Icon").Sprite = Game.Load<Sprite>(TabIcons[index]);
        tabs.action = Refresh;
        searchButton.OnClick = _ => Search();
        // Goes through the button, so the Enter key and a click share one path.
        idField.Submitted += _ => searchButton.Press();
        recommendButton.OnClick = _ => Recommend(auto: false);
        copyButton.OnClick = _ => CopyUID(Player.UserId);
        sendAllButton.OnClick = _ => GiveAll();
        takeAllButton.OnClick = _ => TakeAll();
        SetUpList();
    }

    protected override void OnEnable()
    {
        MessageCenter.AddListener(MsgType.ProtoFriends, ListChanged);
        MessageCenter.AddListener(MsgType.ProtoFriendsRequest, ListChanged);
        MessageCenter.AddListener(MsgType.ProtoFriendsBlock, ListChanged);
    }

    /// <summary>
    /// Has to mirror OnEnable, or a listener would be left behind and added again the next time the
    /// page is enabled.
    /// </summary>
    protected override void OnDisable()
    {
        MessageCenter.RemoveListener(MsgType.ProtoFriends, ListChanged);
        MessageCenter.RemoveListener(MsgType.ProtoFriendsRequest, ListChanged);
        MessageCenter.RemoveListener(MsgType.ProtoFriendsBlock, ListChanged);
    }

    protected override void OnStep()
    {
        if (isChanged)
        {
            // Cleared before the rebuild, so a change reported during it isn't lost but handled in
            // the next step.
            isChanged = false;
            ResetList();
            ShowMarks();
        }

        // The countdown is written anew in each step, but only while its tab is open.
        if (currentIndex != SearchTab)
            return;
        var left = SecondsToRecommend();
        recommendTxt.Text = left < 0
            ? DataTools.GetLanguageString(RecommendText)
            : $"{DataTools.GetLanguageString(WaitText)}{left}{DataTools.GetLanguageString(SecondsText)}";
    }

    private static int Limit(string key) => DataTools.GetSystemData<int>(key);

    /// <summary>
    /// Fractions of the elapsed time are cut off: with a countdown of 30 and 12.7 seconds gone, 18
    /// are left. Callers wait for a value below 0, so at 30.5 seconds the result is 0 and it is
    /// still too soon; 31 give -1.
    /// </summary>
    private static int SecondsToRecommend() =>
        FriendCountdown - (int)DataTools.DeltaTime(Player.LastGetRecommendFriend).TotalSeconds;

    /// <summary>The same answer brings the cards of new friends, but only after this.</summary>
    private void ListChanged() => isChanged = true;

    /// <summary>
    /// An empty field fails to parse like any other text that isn't a number, and neither that nor
    /// the player's own number reaches the server.
    /// </summary>
    private void Search()
    {
        if (!long.TryParse(idField.Text, out var id))
            UGUITools.ShowFloatWords(DataTools.GetLanguageString(NoNumberText));
        else if (id == Player.UserId)
            UGUITools.ShowFloatWords(DataTools.GetLanguageString(OwnNumberText));
        else
            ServerManager.SearchFriend(id).successAction = _ => ResetList();
    }

    /// <summary>
    /// While the countdown runs no request is sent. The player is told so only after pressing the
    /// button, not when the tab asked by itself.
    /// </summary>
    private void Recommend(bool auto)
    {
        if (SecondsToRecommend() < 0)
            ServerManager.RecommendFriend().successAction = _ => ResetList();
        else if (!auto)
            UGUITools.ShowFloatWords(DataTools.GetLanguageString(TooSoonText));
    }

    private void GiveAll()
    {
        // Friends come in the order on the screen, so the first ones win when few presents are
        // left: with a limit of 20 and 17 given, the top three who qualify. At or past the limit,
        // Take yields nobody.
        var friends = Friends(DataTools.CheckFriendGiveGiftTime).Take(GiftSendMaxTimes - Player.DailyGiveFriendGiftNum);
        ServerManager.GiveAllFriendGift([.. friends.Select(friend => friend.Id)]).successAction = _ =>
        {
            // Unlike a plain ResetList, this also brings the marks and the two buttons up to date,
            // in the next step.
            ListChanged();
            UGUITools.Tell(GiftsSentText);
        };
    }

    private void TakeAll()
    {
        // Same rule as for giving, but counted against the presents received today and limited to
        // friends whose present is waiting.
        var friends = Friends(BringsGift).Take(GiftReceiveMaxTimes - Player.DailyGetFriendGiftNum);
        ServerManager.GetAllFriendGift([.. friends.Select(friend => friend.Id)]).successAction = _ =>
        {
            ListChanged();
            OLUIPage.ShowPage<AwardAlertPage>();
        };
    }

    /// <summary>
    /// Has to run after each change to relations, presents or the day's counts, since the marks and
    /// buttons don't follow the data by themselves.
    /// </summary>
    private void ShowMarks()
    {
        tabs.toggles[RequestsTab].Node.Find("mark")!.Active = Relations(FriendTypes.ByRequest).Any();
        // Calls for a support team only when there are friends to lend it to and nobody is in it
        // yet.
        tabs.toggles[SupportTab].Node.Find("mark")!.Active = Relations(FriendTypes.Friend).Any() && !FriendAssistance.IsAnybodyThere;
        // One value drives both the mark and the button, so the tab never promises a present that
        // the button refuses.
        tabs.toggles[GiftsTab].Node.Find("mark")!.Active = takeAllButton.Interactable = HasPresents;
        // Needs both a present left to give today and at least one friend who passes the gift
        // check.
        sendAllButton.Interactable = Player.DailyGiveFriendGiftNum < GiftSendMaxTimes
            && Relations(FriendTypes.Friend).Any(DataTools.CheckFriendGiveGiftTime);
    }
}
