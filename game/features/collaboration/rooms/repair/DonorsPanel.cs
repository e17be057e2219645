/*
 * Fills the list of donors and the list of rank awards for an area. Both panels are given the
 * player's own ranking, or null if she has no place, and both set the row callback of their
 * LoopList before its data. The callback casts each entry back to the type that was put in.
 * DonorAwardRow serves the list and also the player's own band above it.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>Who has brought how much for an area.</summary>
public sealed class DonorsPanel : Component
{
    private const int NotRankedText = 10050749, RankText = 10050750;

    [Part] private LoopList loop = null!;
    [Part] private Label rankText = null!;

    public void Show(ProtoRanking? own)
    {
        rankText.Text = own is null ? GetLanguageString(NotRankedText) : GetLanguageString(RankText, own.Rank);
        loop.DataChangeCallback = (row, donor) => row.Get<DonorRow>()!.Show((ProtoRanking)donor);
        // A Rank of 0 or less means no place and is left out. Sorting is needed because the values
        // of a dictionary come in no promised order.
        loop.data = DataCenter.Data.protoRankings.Values.Where(row => row.Rank > 0).OrderBy(row => row.Rank).ToList();
    }
}

public sealed class DonorRow : Component
{
    private static readonly Color Hers = Color.FromHex(0xFFE9B0);

    [Part(".")] private Image paper = null!;
    [Part] private Image icon = null!;
    [Part] private Label num = null!;
    [Part("name")] private Label donorName = null!;
    [Part] private RankSign rank = null!;
    [Part] private Button btn_info = null!;

    public void Show(ProtoRanking donor)
    {
        var isHers = donor.Id == DataCenter.Data.User.UserId;
        paper.Color = isHers ? Hers : Color.White;
        icon.Sprite = SmallPilot.Of(donor.BgGirl);
        donorName.Text = donor.Name;
        num.SetNumber(donor.Value, "N0");
        // RankSign takes a first and a last place, so a single donor passes the same rank twice.
        rank.Show(donor.Rank, donor.Rank);
        btn_info.Node.Active = !isHers;
        // The card is looked up only after the search has succeeded, and if the reply brought none
        // for this ID, no page opens.
        btn_info.OnClick = _ => ServerManager.SearchFriend(donor.Id).successAction = _ =>
        {
            if (DataCenter.Data.protoFriendSearchInfos.GetValueOrDefault(donor.Id) is { } card)
                OLUIPage.ShowPage<FriendPropertyPage>(card);
        };
    }
}

/// <summary>What the places of an area are worth when its time is over. The player's own stands on top.</summary>
public sealed class DonorAwardsPanel : Component
{
    [Part] private LoopList loop2 = null!;
    [Part] private Node awardText = null!;
    [Part] private DonorAwardRow grid = null!;

    public void Show(ProtoRanking? own)
    {
        var bands = DatasManager.Gets<VestaRankAwardData>();
        // Both ends belong to the band: rank 7 falls into one from 4 to 10. If own is null, the
        // first comparison is false, so own.Rank is not read and hers stays null.
        var hers = Array.Find(bands, band => band.RankGreater <= own?.Rank && own.Rank <= band.RankLess);
        awardText.Active = hers is null;
        grid.Node.Active = hers is not null;
        if (hers is not null)
            grid.Show(hers);
        loop2.DataChangeCallback = (row, band) => row.Get<DonorAwardRow>()!.Show((VestaRankAwardData)band);
        loop2.data = bands;
    }
}

public sealed class DonorAwardRow : Component
{
    [Part] private RankSign rank = null!;
    [Part] private BackPackCell[] cells = [];

    public void Show(VestaRankAwardData band)
    {
        rank.Show(band.RankGreater, band.RankLess);
        GuestAwards.Fill(cells, band.TaskReward);
    }
}
