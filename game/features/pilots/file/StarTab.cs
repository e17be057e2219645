/*
 * Shows the pilot's stars, the price of the next one and what it would add to her numbers, and
 * sends the request to raise her. Show stores the pilot and her costs, and the other methods work
 * from those two fields; an empty cost list means there is no further star to buy. RiseStar first
 * offers a shop exchange for missing stubs, then refuses if something is still short, and only
 * then asks the server. Meanwhile OnStep makes the next star pulse.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Pilots;

/// <summary>The next star and what it takes.</summary>
public sealed class StarTab : PilotTab
{
    private const int AllLitText = 10010934;
    private const int ShortText = 10010935, BlankStubsText = 10074606;
    private const int NextStarText = 10023106;
    private const float StarSize = 70, NextSize = 176;
    private const float PulseSeconds = 1.6f, PulseDepth = 0.06f;
    private const float StampSeconds = 0.35f;

    [Part] private Image[] bankStartList = [];
    [Part] private Label MaxStarHintTxt = null!;
    [Part] private PropertyRows bankPropertys = null!;
    /// <summary>Two tickets, or three narrower ones.</summary>
    [Part] private StubCard[] UpStarNeedItemList = [], threeNeeds = [];
    [Stored] private Sprite earned = null!, next = null!, open = null!;

    private ProtoGirl pilot = null!;
    private IReadOnlyList<Goods> costs = [];

    [Part] public Button btn_bankUp { get; private set; } = null!;

    public override PilotNews News => PilotNews.Star;

    public override void Show(ProtoGirl pilot, GirlData row)
    {
        this.pilot = pilot;
        costs = [.. Prices.Star(pilot)];
        foreach (var (index, star) in bankStartList.Index())
        {
            // At star level 3, indexes 0 to 2 are earned, index 3 is the large next star and the
            // rest are open.
            star.Sprite = index < pilot.StarLevel ? earned : index == pilot.StarLevel ? next : open;
            star.Box.Size = new Vector2(index == pilot.StarLevel ? NextSize : StarSize);
            // Undoes the pulse, since a star that stops being the next one would keep the scale
            // OnStep last gave it.
            star.Node.LocalScale = Vector3.One;
        }

        MaxStarHintTxt.Text = costs.Count == 0
            ? GetLanguageString(AllLitText)
            : GetLanguageString(NextStarText, DataTools.GetChinaeseNummber(pilot.StarLevel + 1));
        var cards = costs.Count > UpStarNeedItemList.Length ? threeNeeds : UpStarNeedItemList;
        // Goes through both sets, so the unused one is cleared too: its cards get place -1 and
        // therefore no cost, which hides them.
        foreach (var card in UpStarNeedItemList.Concat(threeNeeds))
        {
            var place = Array.IndexOf(cards, card);
            card.Show(place >= 0 && place < costs.Count ? costs[place] : null, row);
        }

        btn_bankUp.Price = Payment.Of(costs);
        ShowReady(btn_bankUp, costs.Count > 0 && CanPay);
        bankPropertys.Show(pilot, costs.Count > 0 ? pilot.Grown(pilot.Level, pilot.StarLevel + 1) : null);
    }

    public override void StepOn() => btn_bankUp.Press();

    protected override void OnCreate() => btn_bankUp.OnClick = _ => RiseStar();

    protected override void OnStep()
    {
        // There is no pilot before the first Show, and at full stars the level would index past
        // the end of the list.
        if (pilot is null || pilot.StarLevel >= bankStartList.Length)
            return;
        // Swings between 0.94 and 1.06.
        var pulse = 1 + MathF.Sin(Clock.RealTimeWithin(PulseSeconds) * MathF.Tau / PulseSeconds) * PulseDepth;
        bankStartList[pilot.StarLevel].Node.LocalScale = new(pulse, pulse, 1);
    }

    /// <summary>
    /// True for an empty list as well, which is why callers also look at costs.Count.
    /// </summary>
    private bool CanPay => costs.All(cost => cost.IsHeld);

    /// <summary>The good by which blank stubs become some of this pilot's; null while she can't have any.</summary>
    private ShopData? ExchangeForBlankStubs => Array.Find(DatasManager.Gets<ShopData>(), good =>
        good.MoneyType == MoneyType.CommonFragment && good.ItemID == Stubs.OwnOf(pilot) && WaysToGet.IsInTheShop(good.ItemID)
        && DataTools.GetShopItemBuyCount(good.ID) is var bought && Purchases.Left(good, bought) > 0
        && Purchases.PriceOf(good, bought, 1).IsHeld);

    private void RiseStar()
    {
        // Comes before the general refusal, because missing stubs of her own may be bought with
        // blank ones. If no such good is on offer, the shortage is reported below.
        if (costs.Any(cost => cost.Id == Stubs.OwnOf(pilot) && !cost.IsHeld) && ExchangeForBlankStubs is { } good)
        {
            File.figure.React(Mood.Worry);
            var blank = DataTools.GetMoneyId(good.MoneyType);
            UGUITools.Ask(
                GetLanguageString(BlankStubsText, DataTools.GetItemNum(blank), DataTools.GetItemName(blank)),
                () => ShopPage.OpenFor(good.ItemID),
                refusal: InterfaceSound.Error);
            return;
        }

        if (costs.Count == 0 || !CanPay)
        {
            Tell(costs.Count == 0 ? AllLitText : ShortText);
            return;
        }

        new FunnelStep("83_Tutorial_Rezidiz_Rankup", Guide: 14, Step: 4).Report();
        // Kept from before the request so the reply can tell whether the level really rose. It is
        // also the index of the star gained: going from 3 to 4 stamps index 3, while OnStep
        // already pulses index 4.
        var before = pilot.StarLevel;
        ServerManager.GirlStartUp(pilot.Id).successAction = _ =>
        {
            File.SwitchRefresh();
            File.figure.Speak(VoiceInner._powerUp);
            if (pilot.StarLevel <= before)
                return;
            File.figure.Pose();
            Stamp(bankStartList[before].Node);
        };
    }

    private static void Stamp(Node star) =>
        Tween.To(2.2f, 1, StampSeconds, size => star.LocalScale = new(size, size, 1)).On(star).Eased(Ease.InCubic).InRealTime();
}
