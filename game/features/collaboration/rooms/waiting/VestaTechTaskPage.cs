namespace Tideward.Features.Collaboration;

/// <summary>The waiting room: orders lie on its chairs until their time is up, and the water in its tank is its level.</summary>
public sealed class VestaTechTaskPage : FreshPage<VestaTechTaskUI>
{
    public override void Refresh() => ui.Init();

    public override void StepOn() => ui.StepOn();

    /// <summary>After something in the room has changed.</summary>
    public void RestPage() => ServerManager.GetProtoVestaTechRoomInfo().successAction = _ => ui.Init();

    protected override IEnumerable<HttpManager.Operation> Ask() =>
        [ServerManager.GetProtoVestaTechRoomInfo(), ServerManager.GetProtoVestaBaseInfo()];
}

public sealed class VestaTechTaskUI : BaseUI
{
    private const int HelpText = 18270;
    private const float MakeRoomSeconds = 0.25f;

    private const int ChairsInRow = 3;

    /// <summary>
    /// Where the first chair stands, the way to the next, and how large they are: with the room to themselves, and beside the
    /// window in which water is poured.
    /// </summary>
    private static readonly (Vector2 First, Vector2 Step, float Size)
        Apart = (new(390, -226), new(273, -226), 1.25f), Together = (new(262, -250), new(110, -230), 1);

    [Part] public TideTank tank = null!;
    [Part] private Button btn_back = null!, btn_tip = null!;
    [Part("tank")] private Button levelUpBtn = null!;
    [Part] private Node chairs = null!;

    private TechItemView[] techItemViews = [];

    public static ProtoVestaTechRoom Room => DataCenter.Data.protoVestaTechRoom ?? new() { Level = 1 };

    public void Init()
    {
        tank.Show(Room.Level, Room.Exp);
        foreach (var (index, chair) in techItemViews.Index())
            chair.SetProtoVestaOrder(Room.ResearchInfo.GetValueOrDefault(index + 1), index + 1);
    }

    public void StepOn() => Array.Find(techItemViews, chair => chair.State == TechItemViewState.Finished)?.Press();

    /// <summary>Leaves the right half of the page to the window in which water is poured.</summary>
    public void MakeRoom(bool isWanted) => Arrange(isWanted ? Together : Apart, MakeRoomSeconds);

    protected override void OnCreate()
    {
        base.OnCreate();
        techItemViews = [.. chairs.GetAllBelow<TechItemView>()];
        btn_back.OnClick = _ => page!.StepBack();
        btn_tip.OnClick = _ => GuestTexts.Explain(HelpText);
        levelUpBtn.OnClick = _ => OLUIPage.ShowPage<ScientificLevelUpPopPage>();
        Arrange(Apart, seconds: 0);
    }

    private void Arrange((Vector2 First, Vector2 Step, float Size) places, float seconds)
    {
        foreach (var (index, chair) in techItemViews.Index())
        {
            var (row, place) = Math.DivRem(index, ChairsInRow);
            var (box, to) = (chair.Node.Get<Box>()!, places.First + (places.Step * new Vector2(place, row)));
            var (from, before) = (box.At, box.Swell);
            Tweens.StopAll(box);
            Move(1);
            if (seconds > 0)
                Tween.To(0, 1, seconds, Move).Eased(Ease.OutCubic).On(box).InRealTime();

            void Move(float way) =>
                (box.At, box.Swell) = (Vector2.Lerp(from, to, way), float.Lerp(before, places.Size, way));
        }
    }
}
