/*
 * Builds the list of people for the current tab, with its order, its count and the words for an
 * empty list. Choosing a tab, a new order, an answer from the server or a changed relation all end
 * in ResetList, which reads currentIndex, filterMode and mostFirst and replaces the whole list.
 * Cards joins relations with the cards of the same people and sorts them; Friends reuses that
 * order for presents. SetUpList has to run before the first ResetList, because it saves the
 * label's own words and sets the callback that fills the cells.
 */
namespace Tideward.Features.Social;

// The windows of the people in a tab, and their order.
public sealed partial class FriendPageUI
{
    private const int ByLogin = 0, ByLevel = 1;
    private const int MostFirstText = 10010099, LeastFirstText = 10010029;
    private const int AllFriendsText = 10055005;
    /// <summary>
    /// Indexed by filterMode: 0 sorts by login, 1 by level, and 2 falls to the last case in Cards,
    /// battle power. A new order needs an entry here and a case there.
    /// </summary>
    private static readonly int[] OrderTexts = [10050301, 10010176, 10010031];

    [Part] private LoopList list = null!;
    [Part] private Node sorting = null!, count = null!, nobody = null!;
    [Part] private Button order = null!, direction = null!;
    [Part] private SortOptionUI options = null!;
    [Part] private Label countTitle = null!, countTxt = null!;

    [Part("nobody/Says/Words")] private Label nobodyText = null!;

    private string nobodyHere = "";
    private int filterMode;
    private bool mostFirst = true;

    public void ShowRecommendOrSearch() => ResetList();

    private static IEnumerable<ProtoFriend> Relations(FriendTypes relation) =>
        DataCenter.Data.protoFriends.Values.Where(friend => friend.FriendType == relation);

    private static bool BringsGift(ProtoFriend friend) => friend.FriendGiftState == RewardGetState.Completed;

    /// <summary>
    /// Falls back to 0 when no relation with this id is stored, which sorts the card before the
    /// others of equal rank.
    /// </summary>
    private static long BefriendedAt(ProtoFriendInfo card) =>
        DataCenter.Data.protoFriends.GetValueOrDefault(card.Id)?.BecomeFriendTime ?? 0;

    private void SetUpList()
    {
        nobodyHere = nobodyText.Text;
        // The lambda reads currentIndex when a cell is filled, not when the callback is set, so
        // cells follow the tab.
        list.DataChangeCallback = (cell, card) => cell.Get<FriendTemplate>()!.Refresh(this, (ProtoFriendInfo)card, currentIndex);
        options.Offer(OrderTexts);
        options.SetSelect(filterMode);
        order.OnClick = _ => options.Show(chosen => Sort(chosen, mostFirst));
        direction.OnSwitch = _ => Sort(filterMode, !mostFirst);
    }

    private void Sort(int mode, bool most)
    {
        (filterMode, mostFirst) = (mode, most);
        ResetList();
    }

    private void ResetList()
    {
        order.Node.Require<Label>("Text").TextId = OrderTexts[filterMode];
        direction.Node.Require<Label>("Text").TextId = mostFirst ? MostFirstText : LeastFirstText;
        // Search results keep the order in which they are stored, whatever the player has chosen.
        // The gifts tab takes the last case and lists friends.
        List<ProtoFriendInfo> cards = currentIndex switch
        {
            SearchTab => [.. DataCenter.Data.protoFriendSearchInfos.Values],
            SupportTab => [],
            RequestsTab => Cards(FriendTypes.ByRequest),
            BlockedTab => Cards(FriendTypes.Shield),
            _ => Cards(FriendTypes.Friend),
        };
        list.data = cards;
        // The support tab has an empty list by design, so it doesn't count as having nobody.
        nobody.Active = cards.Count == 0 && currentIndex != SupportTab;
        // True once each guest in the table is a friend: with guests 1, 2 and 3 and friends 1 and
        // 2 it stays false. Then no search could find anybody new, and the text says so.
        var knowsAll = currentIndex == SearchTab && Array.TrueForAll(
            DatasManager.Gets<GuestData>(), guest => Relations(FriendTypes.Friend).Any(friend => friend.Id == guest.ID));
        nobodyText.Text = knowsAll ? DataTools.GetLanguageString(AllFriendsText) : nobodyHere;

        var (title, most) = currentIndex switch
        {
            RequestsTab => (10013817, FriendRequestMaxNum),
            BlockedTab => (10013818, BlockMaxNum),
            _ => (10010222, FriendMaxNum),
        };
        countTitle.TextId = title;
        countTxt.Text = $"{cards.Count} / {most}";
    }

    private List<ProtoFriendInfo> Cards(FriendTypes relation)
    {
        List<ProtoFriendInfo> cards = [];
        foreach (var friend in Relations(relation))
        {
            // A relation whose card is missing is logged and left out, so it isn't in the count
            // either.
            if (DataCenter.Data.protoFriendInfos.GetValueOrDefault(friend.Id) is { } card)
                cards.Add(card);
            else
                Log.Error("未找到好友信息");
        }

        Func<ProtoFriendInfo, long> key = filterMode switch
        {
            ByLogin => card => card.LastLoginTime,
            ByLevel => card => card.Level,
            _ => card => card.BattlePower,
        };
        // Equal keys are settled by the older friendship in both directions: of two friends at
        // level 30, befriended at 100 and 200, the first stays ahead.
        return [.. (mostFirst ? cards.OrderByDescending(key) : cards.OrderBy(key)).ThenBy(BefriendedAt)];
    }

    /// <summary>In the order on the screen.</summary>
    private IEnumerable<ProtoFriend> Friends(Func<ProtoFriend, bool> which) =>
        Cards(FriendTypes.Friend).Select(card => DataCenter.Data.protoFriends[card.Id]).Where(which);
}
