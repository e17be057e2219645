namespace Tideward.Features.Tasks;

/// <summary>One of a row of gifts that are taken one after another.</summary>
/// <param name="Caption">When, or for what.</param>
/// <param name="Name">What is written on it.</param>
/// <param name="Note">And below.</param>
/// <param name="Giver">The pilot who has left it; 0 for nobody in particular.</param>
/// <param name="Goods">What is in it.</param>
/// <param name="State">Whether it can be taken.</param>
public sealed record Gift(string Caption, string Name, string Note, int Giver, IReadOnlyList<Goods> Goods, RewardGetState State);

/// <summary>A row of gifts, of which one is looked at. It opens on the first that can be taken.</summary>
public abstract class GiftsUI : RAUI
{
    private const int TakenText = 10010566, NotYetText = 10010567;
    private const int ToTheShopText = 10055003;
    private const int TakeSound = 100330000;

    [Part] public Button btn_Receive = null!;
    [Part] private GiftCard[] dayBtnList = [];
    [Part] private Label GetedText = null!, giftName = null!, giftNote = null!, giverName = null!;
    [Part] private BackPackCell[] awardList = [];
    [Part] private PilotPicture giver = null!;
    [Part] private Node giverTag = null!, passers = null!;

    [Part("btn_Receive/Text")] private Label receiveText = null!;

    private IReadOnlyList<Gift> gifts = [];
    private string take = "";
    private int dayIndex;

    /// <summary>The gift that lies open.</summary>
    public override object? Place
    {
        get => dayIndex;
        set => SwitchDays(Math.Min((int)value!, gifts.Count - 1));
    }

    protected abstract IReadOnlyList<Gift> Gifts { get; }

    /// <summary>
    /// Leads to where the player gets further with the gift of that number, from 1, if it can't be taken yet. Null where only
    /// time helps, or the gifts before it.
    /// </summary>
    protected virtual Action? WayOn(int day) => null;

    public override void RefreshWindow()
    {
        gifts = Gifts;
        var ready = gifts.Index().FirstOrDefault(gift => gift.Item.State == RewardGetState.Completed, (-1, null!)).Index;
        var coming = gifts.Index()
            .FirstOrDefault(gift => gift.Item.State == RewardGetState.Uncompleted, (gifts.Count - 1, null!)).Index;
        SwitchDays(ready >= 0 ? ready : coming);
    }

    public override void StepOn()
    {
        if (btn_Receive.Node.Active)
            btn_Receive.Press();
    }

    /// <summary>Sends for the gift with that number, from 1.</summary>
    protected abstract HttpManager.Operation Claim(int day);

    protected override void OnCreate()
    {
        base.OnCreate();
        take = receiveText.Text;
    }

    private void SwitchDays(int index)
    {
        dayIndex = index;
        var gift = gifts[index];
        foreach (var (day, card) in dayBtnList.Index())
        {
            card.Node.Active = day < gifts.Count;
            if (card.Node.Active)
                card.Show(gifts[day], day == index, () => SwitchDays(day));
        }

        (giftName.Text, giftNote.Text) = (gift.Name, gift.Note);
        var wayOn = gift.State == RewardGetState.Uncompleted ? WayOn(index + 1) : null;
        btn_Receive.Node.Active = gift.State == RewardGetState.Completed || wayOn is not null;
        receiveText.Text = wayOn is null ? take : DataTools.GetLanguageString(ToTheShopText);
        btn_Receive.OnClick = _ =>
        {
            if (wayOn is null)
                Run(Receive());
            else
                wayOn();
        };
        GetedText.Node.Active = !btn_Receive.Node.Active;
        GetedText.TextId = gift.State == RewardGetState.Received ? TakenText : NotYetText;
        foreach (var (place, cell) in awardList.Index())
        {
            cell.Node.Active = place < gift.Goods.Count;
            if (cell.Node.Active)
                cell.ShowDropItem(gift.Goods[place].Id, gift.Goods[place].Count, taken: gift.State == RewardGetState.Received);
        }

        var pilot = DatasManager.TryGet1<GirlData>(gift.Giver);
        giver.Node.Active = giverTag.Active = pilot is not null;
        passers.Active = pilot is null;
        if (pilot is null)
            return;
        giver.Show(DataTools.GetGirlSkinDataByGrilId(pilot.ID), Mood.Smile);
        giverName.Text = pilot.Name;
    }

    private IEnumerator<Wait> Receive()
    {
        var request = Claim(dayIndex + 1);
        yield return request;
        if (!request.IsSuccess())
            yield break;
        Game.Play(TakeSound);
        RefreshWindow();
        rechargeActiveUI.RefreshNewPoints();
        OLUIPage.ShowPage<AwardAlertPage>();
    }
}

/// <summary>A small card for one gift.</summary>
public sealed class GiftCard : Component
{
    private static readonly Color Ready = Palette.Buoy, Waiting = Palette.Foam;
    private static readonly Color Gone = Color.FromHex(0xDCEBE2);

    [Part(".")] private Image paper = null!;
    [Part(".")] private Button button = null!;
    [Part] private Label caption = null!;
    [Part] private Image icon = null!;
    [Part] private Node getedImage = null!, newpoint = null!;

    public void Show(Gift gift, bool isChosen, Action choose)
    {
        caption.Text = gift.Caption;
        icon.Print(gift.Goods[0].Id);
        getedImage.Active = gift.State == RewardGetState.Received;
        newpoint.Active = gift.State == RewardGetState.Completed;
        paper.Color = gift.State switch { RewardGetState.Completed => Ready, RewardGetState.Received => Gone, _ => Waiting };
        button.Selected = isChosen;
        button.OnClick = _ => choose();
    }
}
