/*
 * Shows what lighting one lamp or a whole floor takes, and sends the request when the player
 * agrees. RefreshData drops the lamps that are lit, lets Affordable choose those that can be paid
 * together, and fills title, costs and conditions from that choice. Light sends just the chosen
 * ids; after the server's answer the page closes and the caller's Lit runs. The fields request,
 * ready and isAll carry the choice from RefreshData to Light.
 */
namespace Tideward.Features.Pilots;

/// <summary>Asks before lamps are lit: what they take, and what is still missing. Its data is a <see cref="Request"/>.</summary>
public sealed class TalentUnLockAlertPage : OLUIPage<TalentUnLockAlertUI>
{
    public TalentUnLockAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/TalentUnLockAlert";
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btn_ok.Press();

    /// <param name="Talents">One lamp, or all of a floor.</param>
    /// <param name="Lit">After the server has lit them.</param>
    public sealed record Request(ProtoGirl Pilot, GirlData Row, int[] Talents, Action Lit);
}

/// <summary>The lamps that are asked for, their price and their conditions.</summary>
public sealed class TalentUnLockAlertUI : BaseUI
{
    private const int SomeShortText = 10014039, ShortText = 10014040, SomeLitText = 10073200;
    private const int BatchText = 10014041, BatchTitle = 10014042, LampTitle = 10014043;
    private const int FirstConditionText = 10014036;
    private const string Met = nameof(Palette.Enough), Unmet = nameof(Palette.Short);

    [Part] public Button btn_ok = null!, btn_cancel = null!;

    [Part] private Button bgButton = null!;
    [Part] private Label title = null!, propertyText = null!;
    [Part("conditions")] private Label[] unlockTexts = [];
    [Part("costs")] private SkillCostCard[] costs = [];

    private TalentUnLockAlertPage.Request request = null!;

    /// <summary>The lamps that can be lit now, one paid after the other.</summary>
    private int[] ready = [];
    private bool isAll;

    public override void RefreshData(object? data)
    {
        request = (TalentUnLockAlertPage.Request)data!;
        var (pilot, row, talents, _) = request;
        var dark = talents.Where(id => !DataTools.JugeTalentActive(pilot, id)).ToArray();
        ready = Affordable(pilot, dark);
        // The chosen lamps are a part of the dark ones, so equal lengths mean that none was left
        // out.
        isAll = ready.Length == dark.Length;

        // What is asked for is what will happen. Only if nothing can, she sees what all of them would take.
        var lamps = ready.Length > 0 ? ready : dark;
        ShowCosts(lamps.SelectMany(id => Prices.Talent(id, pilot.Id)));

        var isBatch = talents.Length > 1;
        title.Text = isBatch
            ? DataTools.GetLanguageString(BatchTitle, lamps.Length)
            : DataTools.GetLanguageString(LampTitle, $"{talents[0]:00}");
        propertyText.Text = isBatch ? DataTools.GetLanguageString(BatchText) : DescriptionOf(pilot, row, talents[0]);
        // Conditions belong to a single lamp; for a batch the list is empty, and the loop below
        // hides all labels.
        var conditions = isBatch ? [] : TalentTools.ConditionsOf(pilot, talents[0]).ToArray();
        foreach (var (index, text) in unlockTexts.Index())
        {
            text.Node.Active = index < conditions.Length;
            if (!text.Node.Active)
                continue;
            // The kind is an offset from the first text, so kind 2 shows text 10014038. A negative
            // amount is shown as 0, but the colour is chosen by the real one.
            var (kind, need, have) = conditions[index];
            text.Text = DataTools.GetLanguageString(
                FirstConditionText + kind, need, Math.Max(0, have), have >= need ? Met : Unmet);
        }
    }

    protected override void OnCreate()
    {
        btn_cancel.OnClick = bgButton.OnClick = _ => page!.StepBack();
        btn_ok.OnClick = _ => Light();
    }

    /// <summary>
    /// Chooses lamps in the order given, each paid from what the ones before it leave. With 100 of
    /// an item and prices of 60, 50 and 40, the first and third are taken: the second finds only 40
    /// left and is skipped, not the end of the search. The filter changes spent as it goes, so it
    /// must run once and in order.
    /// </summary>
    private static int[] Affordable(ProtoGirl pilot, int[] talents)
    {
        var spent = new Dictionary<int, int>();
        return [.. talents.Where(id => TalentTools.IsReady(pilot, id) && TryPay([.. Prices.Talent(id, pilot.Id)]))];

        bool TryPay(Goods[] price)
        {
            // The whole price is checked before any of it is booked, so a refused lamp takes
            // nothing from the later ones.
            if (Array.Exists(price, cost => DataTools.GetItemNum(cost.Id) - spent.GetValueOrDefault(cost.Id) < cost.Count))
                return false;
            foreach (var cost in price)
                spent[cost.Id] = spent.GetValueOrDefault(cost.Id) + cost.Count;
            return true;
        }
    }

    private static string DescriptionOf(ProtoGirl pilot, GirlData row, int talent)
    {
        var reward = DatasManager.Get<TalentRewardData>(talent);
        // A talent gives either a property or a skill. For a skill its name and text are shown;
        // for a property, the present value and the value with the bonus, so 0.05 and a bonus of
        // 0.02 read 5% → 7%.
        if (TalentTools.BonusOf(reward, row) is not var (property, value))
            return TalentTools.SkillOf(reward, row) is { } skill
                ? $"{skill.TrunkSkillName}\n{skill.GetTrunkSkillDesc(nameof(Palette.Signal))}"
                : "";
        var now = new GirlPropertyService(pilot).GetPropValue(property.Name);
        return property.DateType == "float"
            ? $"{property.UiDesc}  {now * 100:0.##}%  →  <color={Met}>{(now + value) * 100:0.##}%</color>"
            : $"{property.UiDesc}  {now:0}  →  <color={Met}>{now + value:0}</color>";
    }

    private void ShowCosts(IEnumerable<Goods> prices)
    {
        // Lamps often share an item, so their prices are merged into one entry per item before the
        // button and the cards get them. Cards beyond the last entry are given null.
        var sums = prices.GroupBy(cost => cost.Id).Select(cost => new Goods(cost.Key, cost.Sum(part => part.Count))).ToArray();
        btn_ok.Price = Payment.Of(sums);
        foreach (var (index, card) in costs.Index())
            card.Show(index < sums.Length ? sums[index] : null);
    }

    private void Light()
    {
        var isBatch = request.Talents.Length > 1;
        // With nothing to light no request is sent, and the page stays open with its costs and
        // conditions in view.
        if (ready.Length == 0)
        {
            UGUITools.Tell(isBatch ? SomeShortText : ShortText);
            return;
        }

        // The callback and the count are taken now, so that a later RefreshData can't change them
        // before the answer comes.
        var (lit, lamps) = (request.Lit, ready.Length);
        ServerManager.TalentActivate(request.Pilot.Id, ready, isBatch).successAction = _ =>
        {
            // The page goes first, because lit redraws the tower and plays the flares beneath it.
            // If some lamps were left dark, the player is told how many were lit.
            OLUIPage.ClosePage(page);
            lit();
            if (!isAll)
                UGUITools.Tell(SomeLitText, lamps);
        };
    }
}
