/*
 * Builds the gallery's exhibits of alert pages, each with the page's name, a description and a
 * callback that offers one or more labelled actions. An action opens its page with sample data,
 * and many pass the player's answer to show.Report, so that the callbacks can be seen to work.
 * Some first write to shared state, such as the diamonds in DataCenter.Data or static members that
 * go with the award page. Those writes are made in the running game's own data, so one exhibit can
 * affect what a later one shows.
 */
using Tideward.Features.Collaboration;
using Tideward.Features.SpringFestival;

namespace Tideward.Debugging;

/// <summary>The standard alerts, in the gallery.</summary>
internal static class AlertExhibits
{
    /// <summary>
    /// A property with a body, so each read builds a new array. The names come from nameof, so
    /// renaming a page without changing its entry fails to compile.
    /// </summary>
    public static Exhibit[] All =>
    [
        new(nameof(GeneralAlertPage), "Tells, asks, scrolls, or points at something that stays usable.", show =>
        {
            show.Offer("Tell", () => UGUITools.Tell(Exhibit.Story, () => show.Report("confirmed")));
            // Only cancelling is reported here; the remind callback is given but does nothing.
            show.Offer("Ask", () => UGUITools.ShowGeneralAlter(
                Exhibit.Story, cancel: "", cancelEvent: _ => show.Report("cancelled"), remindAction: _ => { }));
            show.Offer("Long", () => UGUITools.ShowGeneralAlter(Exhibit.LongStory, scroll: true));
            // Offered before "Hole", which needs its Box to know where to leave the gap. A press
            // that gets through to it reports "reached", which shows that it stayed usable under
            // the alert.
            var pointed = show.Offer("Target", () => show.Report("reached"));
            show.Offer("Hole", () => UGUITools.ShowGeneralAlter(Exhibit.Story, hole: pointed.Box));
        }),
        new(nameof(GeneralAlertPageWithToggle), "The caller words its mark. The back key does not answer it.", show =>
            show.Offer("Ask", () => OLUIPage.ShowPage<GeneralAlertPageWithToggle>(new GeneralAlertWithToggleData
            {
                Title = "",
                Msg = Exhibit.Story,
                Ok = "",
                toggleText = "今天不再詢問",
                RemindAction = isOn => show.Report(isOn ? "marked" : "unmarked"),
            }))),
        new(nameof(HelpAlertPage), "A title, a text that scrolls, and one button.", show =>
            show.Offer("Help", () => OLUIPage.ShowPage<HelpAlertPage>($"說明|{Exhibit.LongStory}|知道了"))),
        new(nameof(SortAlertPage), "One of up to seven options.", show =>
        {
            show.Offer("Orders", () => Choose(type: 0));
            show.Offer("Professions", () => Choose(type: 1));

            // Both lists start with index 2 chosen, and only the type given to Init differs. Init
            // comes after the index and the callback are set, and what it returns goes to the
            // page.
            void Choose(int type) => OLUIPage.ShowPage<SortAlertPage>(
                new SortData { index = 2, callBack = option => show.Report($"option {option}") }.Init(type));
        }),
        new(nameof(AwardAlertPage), "What the player has gained; a description comes first.", show =>
        {
            // Three items without a description, against twelve with one, show the page both short
            // and full.
            show.Offer("Few", () => Award(3, ""));
            show.Offer("Many", () => Award(12, Exhibit.Story));

            void Award(int count, string description)
            {
                // The description and the closing callback are static members and not arguments of
                // ShowPage, so they must be set before the page opens. Both are set at each call,
                // so "Few" does not inherit the text of "Many".
                UICommonData.awardDesc = description;
                AwardAlertPage.closeBack = () => show.Report($"{count} taken");
                // Takes the first rows of the item table, 30 of each item. The table must have at
                // least as many rows as asked for, or the slice throws.
                OLUIPage.ShowPage<AwardAlertPage>(
                    DatasManager.Gets<ItemData>()[..count].Select(item => new ProtoViewItem { Id = item.ID, Num = 30 }).ToList());
            }
        }),
        new(nameof(CurrencyExchangeAlert), "Comes before what costs items, and buys for diamonds what is short of them.", show =>
        {
            show.Offer("One", () => Pay(diamonds: 300, (ItemIds.Part, 3)));
            show.Offer("Three", () => Pay(diamonds: 300, (ItemIds.RecruitTicket, 2), (ItemIds.Part, 5), (ItemIds.Gold, 1600)));
            // The same need as "One", three parts, but with 20 diamonds in place of 300, to show a
            // player who cannot afford the exchange.
            show.Offer("Poor", () => Pay(diamonds: 20, (ItemIds.Part, 3)));
            show.Offer("Unsold", () => Pay(diamonds: 300, (ItemIds.StarSeal, 1)));

            // The needs become a dictionary keyed by item, so naming an item twice in one call
            // would throw.
            void Pay(int diamonds, params (int Item, int Count)[] needs)
            {
                // Replaces the player's diamond entry outright, so each button starts from its own
                // amount, whatever was pressed before.
                DataCenter.Data.Items[ItemIds.Diamonds] = new() { Id = ItemIds.Diamonds, Num = diamonds };
                CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
                    "gallery", needs.ToDictionary(need => need.Item, need => need.Count), () => show.Report("paid"));
            }
        }),
        new(nameof(ExChangeAlertPage), "Sells one good, as many as the limits and the money allow.", show =>
        {
            show.Offer("Gold", () => Sell(ItemIds.Gold, diamonds: 1260));
            show.Offer("Ticket", () => Sell(ItemIds.RecruitTicket, diamonds: 150));
            show.Offer("Pack", () => SellPack(ShopSubtagType.WeeklyPack));
            show.Offer("Basket", () => SellPack(ShopSubtagType.CustomPack));

            // Sets the diamonds, then opens the page on the first shop entry of the item, so the
            // item needs at least one ShopID.
            void Sell(int item, int diamonds)
            {
                DataCenter.Data.Items[ItemIds.Diamonds] = new() { Id = ItemIds.Diamonds, Num = diamonds };
                OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = DatasManager.Get<ItemData>(item)!.ShopID[0] });
            }

            // Takes the first good of that kind and throws if the table has none. Unlike Sell it
            // leaves the diamonds alone, so the amount is whatever was there before.
            void SellPack(ShopSubtagType kind) => OLUIPage.ShowPage<ExChangeAlertPage>(
                new ExchangeData { changeId = DatasManager.Gets<ShopData>().First(good => good.ShopSubtagType == kind).ID });
        }),
        new(nameof(BuyFragmentAlertPage), "Changes what is held for a good, so many at a time.", show =>
            show.Offer("Ticket", () =>
                OLUIPage.ShowPage<BuyFragmentAlertPage>(DatasManager.Get<ItemData>(ItemIds.RecruitTicket)!.ShopID[0]))),
        new(nameof(BuyTicketAlertPage), "More tickets for the boss of the collaboration event.", show =>
            show.Offer("Tickets", () => OLUIPage.ShowPage<BuyTicketAlertPage>())),
        new(nameof(SpringFestivalShopPage), "The stall of the New Year tower.", show => show.Offer("Open", () =>
        {
            // Written before the page opens, and not taken back here afterwards.
            DataCenter.Data.getedDataOperations[OperationCode.GetShopList] = 1;
            OLUIPage.ShowPage<SpringFestivalShopPage>();
        })),
        new(nameof(SpringFestivalAwardPage), "The great things that the New Year tower has to give.", show =>
            show.Offer("Open", () => OLUIPage.ShowPage<SpringFestivalAwardPage>())),
        new(nameof(VestaMessageAlertPage), "The message box of the collaboration event.", show =>
        {
            // Reports only a cancel; confirming leaves no report.
            show.Offer("Ask", () =>
                UGUITools.ShowVestaAlert(Exhibit.Story, "確定", "取消", cancelEvent: () => show.Report("cancelled")));
            show.Offer("Long", () => UGUITools.ShowVestaAlert(Exhibit.LongStory));
        }),
        new(nameof(DownloadPage), "The download of a newer program, before it begins; shown for three seconds.", show =>
            show.Offer("Open", () =>
            {
                OLUIPage.ShowPage<DownloadPage>();
                // The delayed call is given to the game, with the closing method itself as its
                // action, so the page goes after three seconds without an answer from the player.
                Game.instance.CallDelayEvent(3, OLUIPage.ClosePage<DownloadPage>);
            })),
    ];
}
