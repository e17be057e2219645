/*
 * Raises the energy of the visit in two ways, by drinking a chosen number of bottles or by buying
 * one portion for diamonds. RefreshData fills both halves from the data at hand, then asks for the
 * base info and redraws the offer once it arrives. Both buttons end in Exchange, which sends the
 * request and, if it succeeds, runs the opener's callback before Tell closes the page and shows a
 * message.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>More energy for the visit, from a bottle of tea or for diamonds. Show it with what its opener does afterwards.</summary>
public sealed class VestaEnergyExchangePage : GuestPopUpPage<VestaEnergyExchangePageUI>;

/// <summary>How many bottles to drink, and what the next portion costs.</summary>
public sealed class VestaEnergyExchangePageUI : BaseUI
{
    private const int PriceText = 10050401, LeftText = 10050402, GainText = 10050403;
    private const int DrunkText = 10050404, BoughtText = 10050405;
    /// <summary>
    /// These three double as the outcome of the checks in Buy, where 0 stands for no objection, so
    /// none of them may be 0.
    /// </summary>
    private const int TooPoorText = 10050406, FullText = 10050407, SoldOutText = 10050408;

    [Part] private Button btn_close1 = null!, btn_close2 = null!, btn_Use = null!, btn_Exchange = null!;
    [Part] private Button btn_add = null!, btn_reduce = null!, btn_Max = null!;
    [Part] private Label lbl_UseItemCount = null!, lbl_itemUseGetPhyCount = null!;
    [Part] private Label lbl_itemUseGetPhyCount2 = null!, lbl_costDesc = null!;
    [Part] private BackPackCell energyItem = null!, jingshiItem = null!;

    /// <summary>
    /// Null if the opener hands over nothing, or something that is not an Action; a successful
    /// exchange then just skips it.
    /// </summary>
    private Action? callbackaction;
    private int useItemCount;

    private static int Tea => DataTools.GetSystemId("VestaEnergyItem");

    /// <summary>
    /// Counts as 0 while the base info is missing, so the first offer is shown until the answer
    /// comes.
    /// </summary>
    private static int Bought => DataCenter.Data.protoVestaBase?.BoughtPhyTimes ?? 0;

    private static VestaBuyEnergyData[] Offers => DatasManager.Gets<VestaBuyEnergyData>();

    /// <summary>The next portion for sale; the last one is sold again and again.</summary>
    private static VestaBuyEnergyData Offer => Offers[Math.Min(Bought, Offers.Length - 1)];

    public override void RefreshData(object? data)
    {
        callbackaction = data as Action;
        energyItem.ShowDropItem(Tea, DataTools.GetItemNum(Tea));
        jingshiItem.ShowDropItem(ItemIds.Diamonds, DataTools.GetCrystal());
        // Starts with one bottle, or with none if none is held, which also disables the use
        // button.
        Choose(Math.Min(1, DataTools.GetItemNum(Tea)));
        ShowOffer();
        // The answer can change Bought, and with it the price. The chosen number of bottles is
        // left alone.
        ServerManager.GetProtoVestaBaseInfo().successAction = _ => ShowOffer();
    }

    protected override void OnCreate()
    {
        btn_close1.OnClick = btn_close2.OnClick = _ => OLUIPage.ClosePage(page);
        btn_add.OnClick = _ => Choose(useItemCount + 1);
        btn_reduce.OnClick = _ => Choose(useItemCount - 1);
        btn_Max.OnClick = _ => Choose(DataTools.GetItemNum(Tea));
        (btn_Use.Price, btn_Exchange.Price) = (Payment.Goods, Payment.Salt);
        btn_Use.OnClick = _ => Run(Exchange(withItems: true, useItemCount, DrunkText));
        btn_Exchange.OnClick = _ => Buy();
    }

    private void Choose(int count)
    {
        // The buttons may ask for one too many or too few because the limit is kept here: with 3
        // bottles held, 4 becomes 3 and -1 becomes 0.
        useItemCount = Math.Clamp(count, 0, DataTools.GetItemNum(Tea));
        lbl_UseItemCount.Text = $"{useItemCount}";
        lbl_itemUseGetPhyCount.Text = GetLanguageString(GainText, useItemCount * DatasManager.Get<ItemData>(Tea)!.UsedGetPara[0]);
        btn_Use.Interactable = useItemCount > 0;
    }

    private void ShowOffer()
    {
        lbl_itemUseGetPhyCount2.Text = GetLanguageString(PriceText, Offer.Price, Offer.Energy);
        lbl_costDesc.Text = GetLanguageString(LeftText, Offers.Length - Bought, Offers.Length);
    }

    /// <summary>
    /// The first objection that applies wins: sold out, then full, then too poor. Each of them
    /// closes the page through Tell, just as a success does.
    /// </summary>
    private void Buy()
    {
        // Crystals mend only the last of them.
        var objection = Bought >= Offers.Length ? SoldOutText
            : VestaVisit.EnergyNow.Value >= DataTools.GetVestaMaxEnergy() ? FullText
            : DataTools.GetCrystal() < Offer.Price ? TooPoorText
            : 0;
        if (objection == 0)
            Run(Exchange(withItems: false, 1, BoughtText));
        else
            Tell(objection, objection == TooPoorText ? InterfaceSound.Error : InterfaceSound.Locked);
    }

    private IEnumerator<Wait> Exchange(bool withItems, int count, int thanks)
    {
        var exchange = ServerManager.PhyExchange(withItems, count);
        yield return exchange;
        // A refused request leaves the page open and does not run the callback.
        if (!exchange.IsSuccess())
            yield break;
        callbackaction?.Invoke();
        Tell(thanks);
    }

    private void Tell(int text, int refusal = PressSound.None)
    {
        OLUIPage.ClosePage(page);
        GuestTexts.Tell(GetLanguageString(text), refusal: refusal);
    }
}
