namespace Tideward.Features.Recruiting;

/// <summary>
/// What a port or a round of ten can bring, and how likely that is. The content build calculates the rates from the real weights.
/// </summary>
public sealed class ChancePage : OLUIPage<ChancePageUI>
{
    public ChancePage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "ChancePageUI";

    public override void StepBack() => ui.closeBtn.Press();

    public override void StepOn() => ui.closeBtn.Press();
}

/// <summary>The rates, the featured pilots one after another, and everybody who may come.</summary>
public sealed class ChancePageUI : BaseUI
{
    private const int TitleText = 10011060, PassTitleText = 10023011, AnniversaryTitleText = 10023012;

    /// <summary>Seconds for each featured pilot.</summary>
    public float loopDelayTime = 3;

    [Part] public Button closeBtn = null!;
    [Part] private Button btn_queding = null!, bgButton = null!, pointItem = null!;
    [Part] private Label titleNameTxt = null!, UpGirlname = null!, ChanceValueTxt = null!;
    [Part] private Label[] chanceTxtList = [];
    [Part] private Node upGirlPointList = null!, pilots = null!;
    [Part] private PilotCell pilotItem = null!;
    [Part] private Image upgirlIcon = null!;

    private (GirlData Pilot, string Rate)[] featured = [];
    private int currentUpGirlIndex;
    private float timer;

    public override void RefreshData(object? data)
    {
        if (data is RecruitData port)
            Show(port.RecruitName, port.ProbabilityPrew, port.UpGirl, port.GirlList);
        else if (data is TenRecruitData round)
            Show(DataTools.GetLanguageString(TitleOf(round)), round.ProbabilityPrew, round.UpGirl, round.GirlList);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        closeBtn.OnClick = btn_queding.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page!);
    }

    protected override void OnStep()
    {
        base.OnStep();
        timer += Clock.Delta;
        if (timer >= loopDelayTime && featured.Length > 0)
            Feature((currentUpGirlIndex + 1) % featured.Length);
    }

    private static int TitleOf(TenRecruitData round) =>
        DataTools.GetProtoTenRecruitConfig(round.TenRecruitID)?.RecruitActivityType switch
        {
            RecruitActivityType.TenRecruitWithoutPity => PassTitleText,
            RecruitActivityType.FreeTenRecruit => AnniversaryTitleText,
            _ => TitleText,
        };

    private static string[] Split(string text, char separator) => text.Split(separator, StringSplitOptions.RemoveEmptyEntries);

    private void Show(string title, string rates, string upGirls, string girls)
    {
        titleNameTxt.Text = title;
        var lines = Split(rates, ';');
        foreach (var (index, label) in chanceTxtList.Index())
        {
            label.Node.Active = index < lines.Length;
            if (index >= lines.Length || lines[index].Split(',') is not [var name, var rate, ..])
                continue;
            label.Text = name;
            label.Node.Children[0].Get<Label>()!.Text = rate;
        }

        featured = [.. Split(upGirls, ';').Select(entry => entry.Split(','))
            .Select(entry => (DatasManager.Get<GirlData>(int.Parse(entry[0]))!, entry.ElementAtOrDefault(1) ?? ""))];
        UGUITools.ClearChild(upGirlPointList);
        foreach (var index in Enumerable.Range(0, featured.Length))
            UGUITools.CloneUIGameObject(pointItem, upGirlPointList).OnClick = _ => Feature(index);
        if (featured.Length > 0)
            Feature(0);

        UGUITools.ClearChild(pilots);
        foreach (var pilot in Split(girls, ',').Select(id => DatasManager.Get<GirlData>(int.Parse(id))).OfType<GirlData>())
        {
            var cell = UGUITools.CloneUIGameObject(pilotItem, pilots);
            cell.Show(pilot);
            cell.Chosen = featured.Any(each => each.Pilot == pilot);
        }
    }

    private void Feature(int index)
    {
        (currentUpGirlIndex, timer) = (index, 0);
        foreach (var (place, point) in upGirlPointList.GetAllBelow<Button>().Index())
            point.Selected = place == index;
        UpGirlname.Text = featured[index].Pilot.Name;
        ChanceValueTxt.Text = featured[index].Rate;
        upgirlIcon.Sprite = Game.Load<Sprite>(DatasManager.Get<GirlSkinData>(featured[index].Pilot.BasicSkin)!.HeadIcon_square);
    }
}
