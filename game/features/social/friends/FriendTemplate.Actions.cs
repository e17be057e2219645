/*
 * Gives the buttons of a neighbour's window their handlers and decides which of them are seen.
 * OnCreate sets the handlers, which read uid only when pressed, so a window that is refreshed with
 * another card acts on the new player. ShowButton picks the buttons by tab and by the relation
 * stored in DataCenter, and Refresh calls it for each card. AskToDelete is static because the
 * property page asks the same question.
 */
using static Tideward.Net.HttpManager;

namespace Tideward.Features.Social;

// What the player can do about a neighbour, depending on the tab.
public sealed partial class FriendTemplate
{
    /// <summary>
    /// These are compared with the tab number that the list hands to Refresh, so they must follow
    /// the order of its tabs.
    /// </summary>
    private const int FriendsTab = 0, SearchTab = 1, RequestsTab = 2, BlockedTab = 3, GiftsTab = 4;
    private const int CancelText = 10010174, NoMoreGiftsText = 14905, NoMorePresentsText = 14906, GiftSentText = 14908;
    private const int DeleteQuestion = 14943, BlockTooText = 10013824, UnblockQuestion = 14946;
    private const int AskedText = 10013831, DeclinedText = 10013832, FriendsNowText = 10013833, UnblockedText = 10013834;

    [Part] private Button detailButton = null!, releaseButton = null!, releaseLargeButton = null!, addButton = null!;
    [Part] private Button refuseButton = null!, asseceButton = null!, receiveGiftButton = null!, sendGiftButton = null!;

    /// <summary>Asks whether a friend is to go, and whether for good.</summary>
    public static void AskToDelete(long id, Action? after = null)
    {
        // Both callbacks share this variable: the toggle writes it and OK reads it. If the toggle
        // never reports a mark, the friend is deleted without being blocked.
        var isBlocked = false;
        OLUIPage.ShowPage<GeneralAlertPageWithToggle>(new GeneralAlertWithToggleData
        {
            Msg = DataTools.GetLanguageString(DeleteQuestion),
            No = DataTools.GetLanguageString(CancelText),
            toggleText = DataTools.GetLanguageString(BlockTooText),
            RemindAction = mark => isBlocked = mark,
            OKEvent = _ => ServerManager.DeleteFriend(id, isBlocked).successAction = _ => after?.Invoke(),
        });
    }

    protected override void OnCreate()
    {
        // The page waits for the server's answer. If no record is stored under this id even then,
        // it shows the card that the window already has.
        detailButton.OnClick = _ => ServerManager.GetFriendInfo(uid).successAction = _ => OLUIPage.ShowPage<FriendPropertyPage>(
            DataCenter.Data.protoFriendInfos.GetValueOrDefault(uid) ?? protoFriendInfo);
        releaseButton.OnClick = _ => AskToDelete(uid);
        releaseLargeButton.OnClick = _ => UGUITools.Ask(UnblockQuestion, () => Tell(ServerManager.UnShieldFriend(uid), UnblockedText));
        addButton.OnClick = _ => ServerManager.RequestAddFriend(uid).successAction = _ =>
        {
            UGUITools.Tell(AskedText);
            // Taken out before the list shows itself again, as she has now been asked.
            DataCenter.Data.protoFriendSearchInfos.Remove(uid);
            friendPageUI.ShowRecommendOrSearch();
        };
        refuseButton.OnClick = _ => Tell(ServerManager.RefuseAddFriend(uid), DeclinedText);
        asseceButton.OnClick = _ => Tell(ServerManager.AgreeAddFriend(uid), FriendsNowText);
        receiveGiftButton.OnClick = _ => TakeGift();
        sendGiftButton.OnClick = _ => SendGift();
    }

    /// <summary>
    /// The message waits for the server's success. It takes the place of any successAction set
    /// before, so a request that has to do more sets its own, as addButton does.
    /// </summary>
    private static void Tell(Operation request, int text) =>
        request.successAction = _ => UGUITools.Tell(text);

    private void ShowButton(int tab)
    {
        var relation = DataCenter.Data.protoFriends.GetValueOrDefault(uid);
        detailButton.Node.Active = tab is FriendsTab or SearchTab;
        releaseButton.Node.Active = tab == FriendsTab;
        // The negated pattern also holds for null, so a player without a stored relation can be
        // added.
        addButton.Node.Active = tab == SearchTab && relation is not { FriendType: FriendTypes.Friend or FriendTypes.Shield };
        refuseButton.Node.Active = asseceButton.Node.Active = tab == RequestsTab;
        releaseLargeButton.Node.Active = tab == BlockedTab;
        sendGiftButton.Node.Active = tab == GiftsTab;
        // Hidden only while the gift state is Uncompleted. In other states the button is seen, but
        // the next line lets it be pressed only for Completed.
        receiveGiftButton.Node.Active = tab == GiftsTab && relation is not { FriendGiftState: RewardGetState.Uncompleted };
        receiveGiftButton.Interactable = relation is { FriendGiftState: RewardGetState.Completed };
        sendGiftButton.Interactable = relation is not null && DataTools.CheckFriendGiveGiftTime(relation);
    }

    private void TakeGift()
    {
        // Reaching the limit is enough to refuse, and then no request is sent.
        if (DataCenter.Data.User.DailyGetFriendGiftNum >= FriendPageUI.GiftReceiveMaxTimes)
        {
            UGUITools.Tell(NoMorePresentsText);
            return;
        }

        ServerManager.GetFriendGift(uid).successAction = _ => OLUIPage.ShowPage<AwardAlertPage>();
    }

    private void SendGift()
    {
        // The last gift allowed is the one sent while the count is still one below the limit.
        if (DataCenter.Data.User.DailyGiveFriendGiftNum < FriendPageUI.GiftSendMaxTimes)
            Tell(ServerManager.GiveFriendGift(uid), GiftSentText);
        else
            UGUITools.Tell(NoMoreGiftsText);
    }
}
