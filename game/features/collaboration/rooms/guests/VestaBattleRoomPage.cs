/*
 * Draws the guests' room: how many gift items have dropped against the most that can drop, the
 * stock of gifts, and one figure for each pilot. The page names its two requests in Ask, and the
 * UI reads the results from DataCenter and DataTools whenever it is refreshed. A tap on a guest
 * opens VestaBattleRoomPropPage, which calls RefreshLikeabilityIcon here after a gift or an award,
 * so that hearts, bubbles and dots keep up without a new request.
 */
namespace Tideward.Features.Collaboration;

/// <summary>The guest room, in which the visitors stand about and say a little more to a player whom they know better.</summary>
public sealed class VestaBattleRoomPage : FreshPage<VestaBattleRoomUI>
{
    public VestaBattleRoomPage() => destoryOnDisable = true;

    protected override IEnumerable<HttpManager.Operation> Ask() =>
        [ServerManager.GetVestaGirlsInfo(), ServerManager.GetProtoVestaBaseInfo()];
}

public sealed class VestaBattleRoomUI : BaseUI
{
    private const int HelpText = 18267;

    [Part] private Button btn_back = null!, btn_tip = null!;
    [Part] private Label leftBottomNum1 = null!, leftBottomNum2 = null!;
    [Part] private BackPackCell gift = null!;
    [Part] private Node pilotList = null!;

    private VestaGuest[] guests = [];

    public override void RefreshData(object? data)
    {
        // Without base info the count reads 0.
        leftBottomNum1.SetNumber(DataCenter.Data.protoVestaBase?.StageDropPilotItemNum ?? 0);
        leftBottomNum2.Text = $"/{GuestPilots.MostDropped}";
        RefreshLikeabilityIcon();
    }

    public void RefreshLikeabilityIcon()
    {
        gift.ShowDropItem(GuestPilots.Gift, DataTools.GetItemNum(GuestPilots.Gift));
        // Guests and pilots are matched by position, and the shorter list ends the pairing, so the
        // order of the nodes below pilotList decides who stands where.
        foreach (var (guest, pilot) in guests.Zip(GuestPilots.All))
            guest.Show(pilot);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        guests = [.. pilotList.GetAllBelow<VestaGuest>()];
        btn_back.OnClick = _ => page!.StepBack();
        btn_tip.OnClick = _ => GuestTexts.Explain(HelpText);
    }
}

/// <summary>A visitor, with a bubble once she has warmed to the player.</summary>
public sealed class VestaGuest : Component
{
    [Part(".")] private Button button = null!;
    [Part] private PilotPicture figure = null!;
    [Part] private Label nameTx = null!, hearts = null!;
    [Part("bubble/Sign")] private IconSwitcher sign = null!;
    [Part] private Node bubble = null!, newPoint = null!;

    public void Show(int pilot)
    {
        var (row, likeability) = (DatasManager.Get<GirlData>(pilot)!, DataTools.GetVestaLikeability(pilot));
        Node.Name = $"Guest{pilot}";
        figure.Show(DatasManager.Get<GirlSkinData>(row.BasicSkin), GuestPilots.IsClose(likeability) ? Mood.Smile : Mood.Calm);
        nameTx.Text = row.Name;
        hearts.Text = $"{likeability}/{GuestPilots.MostLikeability}";
        bubble.Active = GuestPilots.IsFriendly(likeability);
        sign.SelectIndex = GuestPilots.IsClose(likeability) ? 1 : 0;
        // Only a stage that is Reached lights the dot; one that is Taken no longer counts.
        newPoint.Active = GuestPilots.StagesOf(pilot).Any(stage => GuestPilots.StateOf(stage) == GuestPilots.StageState.Reached);
        // The page is opened with a stage ID, not a pilot, and finds the pilot through that stage.
        // Each pilot therefore needs at least one stage.
        button.OnClick = _ => OLUIPage.ShowPage<VestaBattleRoomPropPage>(GuestPilots.StagesOf(pilot)[0].ID);
    }
}
