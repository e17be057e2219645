namespace Tideward.Features.Collaboration;

/// <summary>
/// What the player can bring for an area, who else has brought something, and what the first places are worth. Show it with the
/// area.
/// </summary>
public sealed class VestaAreaRepairPopupPage : GuestPopUpPage<VestaAreaRepairPopupUI>
{
    private HttpManager.Operation? asked;

    /// <summary>A donor can be looked up from here.</summary>
    protected override bool StaysWithOwner => true;

    public override bool IsLoading() => asked is { finish: false };

    public override void Refresh() => ui.Show(DatasManager.Get<VestaAreaRepairData>((int)data!)!);

    public override void StepOn() => ui.donation.btn_commit.Press();

    protected override void StartLoad() => asked = ServerManager.GetRanking(AreaRepairs.Ranking, (int)data!);
}

public sealed class VestaAreaRepairPopupUI : BaseUI
{
    private static readonly int[] TabTexts = [10050744, 10050745, 10050746];

    [Part] public DonationPanel donation = null!;
    [Part] private DonorsPanel donors = null!;
    [Part] private DonorAwardsPanel donorAwards = null!;
    [Part] private Button btn_close1 = null!, btn_close2 = null!;
    [Part] private ToggleGroupHandler tabs = null!;

    /// <summary>What the player is about to give waits while she looks up a donor.</summary>
    public override object? Place
    {
        get => donation.Shares;
        set => donation.Shares = (float[])value!;
    }

    public void Show(VestaAreaRepairData area)
    {
        donation.Show(area);
        donation.Given = () => ServerManager.GetRanking(AreaRepairs.Ranking, area.ID).successAction = _ => ShowDonors();
        ShowDonors();

        // Where nothing can be given any more, the page below promises the donors.
        var first = area.IsOpenAt(DataCenter.Data.UTCServerTime) ? 0 : 1;
        tabs.action = null;
        tabs.RegisterButton([.. TabTexts.Select(DataTools.GetLanguageString)], first);
        tabs.action = ShowTab;
        ShowTab(first);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_close1.OnClick = btn_close2.OnClick = _ => OLUIPage.ClosePage(page);
    }

    private void ShowDonors()
    {
        var own = DataCenter.Data.protoRankings.Values
            .FirstOrDefault(row => row.Id == DataCenter.Data.User.UserId && row.Rank > 0);
        donors.Show(own);
        donorAwards.Show(own);
    }

    private void ShowTab(int tab)
    {
        donation.Node.Active = tab == 0;
        donors.Node.Active = tab == 1;
        donorAwards.Node.Active = tab == 2;
    }
}
