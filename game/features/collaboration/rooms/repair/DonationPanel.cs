/*
 * Gathers an amount for each kind of material and donates them to one area. Show sets the area and
 * fills the rows, handing each of them ShowSum to call back, which totals the gain and enables the
 * button. Commit sends the counts and, on success, redraws this panel, calls Given and refreshes
 * the repair page below. Show must come before Commit, which reads the area.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>How much of each kind of material the player gives, and what that is worth to the area.</summary>
public sealed class DonationPanel : Component
{
    private const int ClosedText = 10050747, OwnText = 10050748;

    [Part] public Button btn_commit = null!;
    [Part] private Label donationText = null!, totalDonationText = null!;
    [Part] private Node materials = null!;

    private WaterRow[] rows = [];
    private VestaAreaRepairData area = null!;

    public Action? Given { get; set; }

    /// <summary>How much of each kind she is about to give.</summary>
    public float[] Shares
    {
        get => [.. rows.Select(row => row.Share)];
        set
        {
            foreach (var (row, share) in rows.Zip(value))
                row.Share = share;
        }
    }

    public void Show(VestaAreaRepairData shown)
    {
        area = shown;
        foreach (var (row, item) in rows.Zip(DataTools.GetSystemDatas<int>("VestaDonationItem")))
            row.Show(item, ShowSum);
        totalDonationText.Text =
            GetLanguageString(OwnText, DataCenter.Data.protoVestaBase?.AreaDonation.GetValueOrDefault(shown.ID) ?? 0);
        ShowSum();
    }

    protected override void OnCreate()
    {
        rows = [.. materials.GetAllBelow<WaterRow>()];
        btn_commit.Price = Payment.Goods;
        btn_commit.OnClick = _ => Run(Commit());
    }

    private void ShowSum()
    {
        var sum = rows.Sum(row => row.Gain);
        donationText.SetNumber(sum, "N0");
        // A total of 0 disables the button, so an empty donation cannot be pressed through.
        btn_commit.Interactable = sum > 0;
    }

    private IEnumerator<Wait> Commit()
    {
        // Checked at the press, since the area may have closed while the panel stood open.
        if (!area.IsOpenAt(DataCenter.Data.UTCServerTime))
        {
            GuestTexts.Tell(ClosedText);
            yield break;
        }

        // ToDictionary throws on a repeated key, so no two rows may hold the same item.
        var given = ServerManager.DonateAction(area.ID, rows.ToDictionary(row => row.Item, row => row.Count));
        yield return given;
        if (!given.IsSuccess())
            yield break;
        Show(area);
        Given?.Invoke();
        if (OLUIPage.GetUIPage<VestaAreaRepairPage>(includeInactive: true)?.ui is not { } below)
            yield break;
        below.RefreshProgress();
        below.RefreshBottomItems();
    }
}
