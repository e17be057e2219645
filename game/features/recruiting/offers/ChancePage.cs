/*
 * Shows what a port or a round of ten can bring. RefreshData picks the texts and pool ids by the
 * type of its data and hands them to Show, which fills the rate lines, the points of the featured
 * pilots and the list of cells. Show leaves the featured array behind for OnStep, which moves on
 * to the next pilot by the timer, and for the points, which jump to one by a tap. Both go through
 * Feature, so index, timer, points and picture change together.
 */
using System.Globalization;

namespace Tideward.Features.Recruiting;

/// <summary>
/// What a port or a round of ten can bring, and how likely that is. The content build calculates the rates of the qualities from
/// the real weights. A pilot's own depends on who can come to this player yet.
/// </summary>
public sealed class ChancePage : OLUIPage<ChancePageUI>
{
    public ChancePage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "ChancePageUI";

    /// <summary>
    /// Goes through the button, so that leaving by this way runs the same handler that OnCreate
    /// gave to closeBtn.
    /// </summary>
    public override void StepBack() => ui.closeBtn.Press();

    public override void StepOn() => ui.closeBtn.Press();
}

/// <summary>The rates, the rarest pilots one after another, and everybody who may come, now or later.</summary>
public sealed class ChancePageUI : BaseUI
{
    private const int TitleText = 10011060, PassTitleText = 10023011, AnniversaryTitleText = 10023012;

    /// <summary>Seconds for each featured pilot.</summary>
    public float loopDelayTime = 3;

    [Part] public Button closeBtn = null!;
    [Part] private Button btn_queding = null!, bgButton = null!, pointItem = null!;
    [Part] private Label titleNameTxt = null!, UpGirlname = null!, ChanceValueTxt = null!;
    [Part] private Label[] chanceTxtList = [];
    [Part] private Node upGirlPointList = null!, pilots = null!, tenth = null!;
    [Part("tenth/Rates")] private Label tenthRates = null!;
    [Part] private PilotCell pilotItem = null!;
    [Part] private Image upgirlIcon = null!;

    /// <summary>
    /// Replaced as a whole by Show. It is empty when the first pool yields nobody, and Feature must
    /// not be called then, because it indexes the array.
    /// </summary>
    private (GirlData Pilot, float Chance)[] featured = [];
    private int currentUpGirlIndex;
    private float timer;

    /// <summary>
    /// A port has a single pool and no rates of its own for the tenth pilot, so it passes an empty
    /// text, which hides that part. Data of another type leaves the page as it is.
    /// </summary>
    public override void RefreshData(object? data)
    {
        if (data is RecruitData port)
            Show(port.RecruitName, port.ProbabilityPrew, "", port.GirlList, port.ID);
        else if (data is TenRecruitData round)
        {
            // The order of the two pools matters: the first decides who is featured and why
            // somebody is absent, while the second only adds to those who can come.
            Show(
                DataTools.GetLanguageString(TitleOf(round)), round.ProbabilityPrew, round.LastProbabilityPrew, round.GirlList,
                round.RandomLibraryID, round.TenRandomLibraryID);
        }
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
        // Feature sets the timer back to 0, so a tap on a point also gives that pilot her full
        // time. The remainder wraps round: with three featured, index 2 leads to (2 + 1) % 3 = 0.
        if (timer >= loopDelayTime && featured.Length > 0)
            Feature((currentUpGirlIndex + 1) % featured.Length);
    }

    /// <summary>
    /// A round without a config gives null here, which falls to the last case and the ordinary
    /// title.
    /// </summary>
    private static int TitleOf(TenRecruitData round) =>
        DataTools.GetProtoTenRecruitConfig(round.TenRecruitID)?.RecruitActivityType switch
        {
            RecruitActivityType.TenRecruitWithoutPity => PassTitleText,
            RecruitActivityType.FreeTenRecruit => AnniversaryTitleText,
            _ => TitleText,
        };

    /// <summary>
    /// Empty pieces are dropped, so a separator at the end adds no blank rate line, and an empty
    /// list of girls gives no id that int.Parse would fail on.
    /// </summary>
    private static string[] Split(string text, char separator) => text.Split(separator, StringSplitOptions.RemoveEmptyEntries);

    /// <param name="pools">The one that the rates are of comes first.</param>
    private void Show(string title, string rates, string ratesOfTenth, string girls, params int[] pools)
    {
        titleNameTxt.Text = title;
        // The text holds lines parted by semicolons, each a name and a rate parted by a comma:
        // "A,5%;B,95%" fills two labels and hides the rest. Lines beyond the number of labels are
        // not shown.
        var lines = Split(rates, ';');
        foreach (var (index, label) in chanceTxtList.Index())
        {
            label.Node.Active = index < lines.Length;
            if (index >= lines.Length || lines[index].Split(',') is not [var name, var rate, ..])
                continue;
            label.Text = name;
            label.Node.Children[0].Get<Label>()!.Text = rate;
        }

        tenth.Active = ratesOfTenth != "";
        // The same format as above, but written into one label: "A,5%;B,95%" becomes two rows, "A
        // 5%" and "B 95%".
        tenthRates.Text = ratesOfTenth.Replace(',', ' ').Replace(';', '\n');

        var newcomers = Newcomers.Hers;
        var chances = newcomers.ChancesOf(pools[0]);
        // Takes the leading run of pilots who share the quality of the first, so the order in
        // which ChancesOf returns them decides who is featured. With an empty list the condition
        // is not evaluated, and chances[0] does no harm.
        featured = [.. chances.TakeWhile(each => each.Pilot.GirlQualityType == chances[0].Pilot.GirlQualityType)];
        UGUITools.ClearChild(upGirlPointList);
        // Each turn of the loop has its own index, so each point keeps the number of its pilot.
        // The points must exist before Feature(0), which marks one of them.
        foreach (var index in Enumerable.Range(0, featured.Length))
            UGUITools.CloneUIGameObject(pointItem, upGirlPointList).OnClick = _ => Feature(index);
        if (featured.Length > 0)
            Feature(0);

        UGUITools.ClearChild(pilots);
        // A pilot can be in both pools, hence Distinct. Sorting keeps the pool order among pilots
        // of equal quality.
        var coming = pools.SelectMany(newcomers.ChancesOf).Select(each => each.Pilot).Distinct()
            .OrderByDescending(pilot => pilot.GirlQualityType).ToList();
        // Ids without data are dropped by OfType, and Except leaves out those already listed as
        // coming.
        var later = Split(girls, ',').Select(id => DatasManager.Get<GirlData>(int.Parse(id))).OfType<GirlData>().Except(coming);
        foreach (var pilot in coming.Concat(later))
        {
            var cell = UGUITools.CloneUIGameObject(pilotItem, pilots);
            cell.Show(pilot);
            cell.Chosen = featured.Any(each => each.Pilot == pilot);
            // Only those who can't come now get a reason, judged by the first pool. An empty
            // reason also means the plain tint.
            var absence = coming.Contains(pilot) ? "" : Absence.Of(pilot, pools[0]);
            cell.Status = absence;
            cell.Tint = absence.Length > 0 ? Absence.Faded : Color.White;
        }
    }

    private void Feature(int index)
    {
        (currentUpGirlIndex, timer) = (index, 0);
        // The points were cloned in the order of the featured pilots, so a point's place equals
        // its pilot's index.
        foreach (var (place, point) in upGirlPointList.GetAllBelow<Button>().Index())
            point.Selected = place == index;
        UpGirlname.Text = featured[index].Pilot.Name;
        // The format multiplies by 100 and keeps at most one decimal: 0.025 gives "2.5%" and 0.02
        // gives "2%". The invariant culture keeps the point as the decimal sign in every language.
        ChanceValueTxt.Text = featured[index].Chance.ToString("0.#%", CultureInfo.InvariantCulture);
        upgirlIcon.Sprite = Game.Load<Sprite>(DatasManager.Get<GirlSkinData>(featured[index].Pilot.BasicSkin)!.HeadIcon_square);
    }
}
