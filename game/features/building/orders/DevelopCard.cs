using Tideward.Features.Garage;

namespace Tideward.Features.Building;

/// <summary>One order that the works take: a drawing that turns into a real machine from the feet up.</summary>
public sealed class DevelopCard : Component
{
    private const int RatesText = 10011286, PointsText = 10011762, AndOthersText = 10019609;
    private const string CapKey = "普通建造点数上限", LimitedCapKey = "限定建造点数上限";

    /// <summary>The card has room for so many kinds of equipment.</summary>
    private const int MostNames = 3;

    /// <summary>How much of the machine is real, and how far that wanders.</summary>
    public float built = 0.42f, wander = 0.07f;

    /// <summary>Where in its wandering it begins.</summary>
    public float phase;

    [Part(".")] public Button button = null!;
    [Part] private Button wenhaoBtn = null!;
    [Part] private Label titleTxt = null!, fubiaotiTxt = null!, bideTXT = null!;
    [Part("Costs")] private Node[] costs = [];
    [Part] private Meter slider = null!;
    [Part] private Node MaxSlider = null!;
    [Part] private Image plan = null!, titu = null!;
    [Part] private Box sheet = null!, real = null!;

    public void Show(RecruitData pool)
    {
        titleTxt.Text = pool.RecruitName;

        // All that may come is written in the order.
        var likely = pool.RecruitSecondTile.Split('；')[0].Split('、');
        fubiaotiTxt.Text = likely.Length > MostNames
            ? DataTools.GetLanguageString(AndOthersText, string.Join('、', likely.Take(MostNames - 1)))
            : string.Join('、', likely);
        ShowCosts(Prices.Building(pool.RecruitNeed, 1, DataCenter.Data.protoTechTree).Where(cost => cost.Id != ItemIds.Gold).ToList());
        titu.Sprite = Game.Load<Sprite>(pool.RecruitImage);
        plan.Sprite = Game.Load<Sprite>($"{pool.RecruitImage}_plan");
        ShowPoints(pool);
        wenhaoBtn.OnClick = _ => UGUITools.ShowGeneralAlter(
            pool.PrintedRates, DataTools.GetLanguageString(RatesText), refusal: PressSound.None);
        button.OnClick = _ => OLUIPage.ShowPage<DevelopAlertPage>(pool.ID);
    }

    protected override void OnStep() =>
        real.Height = sheet.Height * (built + wander * MathF.Sin(Clock.RealTimeWithin(MathF.Tau / 0.6f) * 0.6f + phase));

    /// <summary>Of what she lacks, the button also says how many she has.</summary>
    private void ShowCosts(List<Goods> needs)
    {
        foreach (var (place, cost) in costs.Index())
        {
            cost.Active = place < needs.Count;
            if (!cost.Active)
                continue;
            var need = needs[place];
            cost.Require<Image>("Icon").Sprite = Game.Load<Sprite>(DatasManager.GetIcon(need.Id) ?? "");
            cost.Require<Label>("Count").Text = need.IsHeld ? $"×{need.Count}" : $"{DataTools.GetItemNum(need.Id)}/{need.Count}";
        }
    }

    /// <summary>Every time this many pieces have been built, one of the best kind is certain, if the order can bring any.</summary>
    private void ShowPoints(RecruitData pool)
    {
        var user = DataCenter.Data.User;
        var (points, cap) = pool.RecruitSubType == RecruitSubType.LimitedPartBuild
            ? (user.LimitBuildValue, DataTools.GetSystemId(LimitedCapKey))
            : (user.BuildValue, DataTools.GetSystemId(CapKey));
        slider.Node.Active = bideTXT.Node.Active = pool.HasBar && points < cap;
        MaxSlider.Active = pool.HasBar && points >= cap;
        slider.Value = (float)points / cap;
        bideTXT.Text = DataTools.GetLanguageString(PointsText, cap - points);
    }
}
