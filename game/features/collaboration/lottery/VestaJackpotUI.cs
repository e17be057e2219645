/*
 * Shows a batch with a fixed stock of parcels and lets the player draw from it for cards.
 * RefreshNum reads the pool and its row and passes them on to the beach, the batch list and the
 * prizes. It also sets gachaData, which Cards and Draw rely on, so it has to run before either is
 * used.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>The beach with the parcels of this batch, its finest ones, and the list of all batches.</summary>
public sealed class VestaJackpotUI : BaseUI
{
    private const int HelpText = 18266, TooFewText = 10014120;
    private const BikiniGacyaType Kind = BikiniGacyaType.VestaLimitedPool;

    [Part] public Button btn_ten = null!;
    [Part] private Button btn_one = null!, btn_tip = null!, btn_back = null!;
    [Part] private ParcelBeach beach = null!;
    [Part] private ParcelBatch[] btn_awardArr = [];
    [Part] private ParcelPrize[] previewItems = [];
    [Part] private Label itemNumText1 = null!, itemNumText2 = null!, cardNumText = null!, gachaNumText = null!;
    [Part] private Label batchName = null!;

    private GacyaData gachaData = null!;

    private static ProtoGacya Pool => DataCenter.Data.protoGacyaDic[Kind];

    /// <summary>
    /// OnceNeed holds the id of the card first and the number needed for a draw second.
    /// </summary>
    private int Cards => DataTools.GetItemNum(gachaData.OnceNeed[0]);

    /// <summary>How many of a prize are still on the beach.</summary>
    public static int Left(ProtoGacya pool, GacyaData row, int item) => Math.Max(
        0, CapsuleStock.Of(row).FirstOrDefault(prize => prize.Id == item).Count - pool.CurRaffleInfo.GetValueOrDefault(item));

    public override void RefreshData(object? data)
    {
        // Pool reads its entry without a check, so nothing is drawn until the entry exists.
        if (DataCenter.Data.protoGacyaDic.ContainsKey(Kind))
            RefreshNum(isTween: false);
    }

    protected override void OnCreate()
    {
        btn_back.OnClick = _ => page!.StepBack();
        btn_tip.OnClick = _ => GuestTexts.Explain(HelpText);
        btn_one.OnClick = _ => Run(Draw(isSingle: true));
        btn_ten.OnClick = _ => Run(Draw(isSingle: false));
    }

    private IEnumerator<Wait> Draw(bool isSingle)
    {
        // Both buttons are held to the price of a single draw.
        if (Cards < gachaData.OnceNeed[1])
        {
            var card = DatasManager.Get<ItemData>(gachaData.OnceNeed[0])?.Name;
            GuestTexts.Tell(GetLanguageString(TooFewText, card), refusal: InterfaceSound.Error);
            yield break;
        }

        // Input stays locked through the request and the hopping parcels, until the method ends.
        using var inputLock = OLUIRoot.LockInput();
        var draw = ServerManager.GacyaRaffleAction(Kind, isSingle);
        yield return draw;
        // Must come before RefreshNum, which hides the drawn parcels at once and would leave none
        // to hop.
        if (draw.IsSuccess())
            yield return Wait.For(beach.PickUp(DataCenter.Data.protoView.Count));
        RefreshNum(isTween: true);
        if (draw.IsSuccess())
            OLUIPage.ShowPage<VestaAwardAlertPage>();
    }

    private void RefreshNum(bool isTween)
    {
        gachaData = DatasManager.Get<GacyaData>(Pool.GacyaId)!;
        var total = DataTools.GetTotalGachaNum(gachaData);
        itemNumText1.Text = $"{Pool.LeftNum}";
        itemNumText2.Text = $"/{total}";
        cardNumText.Text = $"{Cards}";
        gachaNumText.Text = $"×{CapsuleStock.CountFor(Cards, gachaData.OnceNeed[1], Pool.LeftNum)}";
        batchName.Text = gachaData.GacyaName;
        btn_one.Interactable = btn_ten.Interactable = Pool.LeftNum > 0;
        beach.Show(gachaData.Number, Pool.LeftNum, total);

        // In batch 3, batches 1 and 2 show as cleared and 4 as at sea. With nothing left,
        // int.MaxValue puts the current batch beyond them all, so each shows as cleared.
        foreach (var (index, batch) in btn_awardArr.Index())
            batch.Show(index + 1, Pool.LeftNum == 0 ? int.MaxValue : gachaData.Number);
        // Zip stops at the shorter side, so surplus cells or prizes are passed over.
        foreach (var (prize, item) in previewItems.Zip(gachaData.ShowItem.Split(';').Select(int.Parse)))
            prize.Show(item, Left(Pool, gachaData, item), isTween);
    }
}
