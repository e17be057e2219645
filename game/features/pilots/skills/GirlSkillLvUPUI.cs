/*
 * Shows what a skill gains by one level and takes the player's agreement to pay for it.
 * RefreshData reads the two levels and the costs, and ShowExchange then works out whether a
 * shortage can be covered by an exchange. Confirm uses both results: it goes straight to the
 * caller's refreshAction, buys the missing notes before that, or closes the page and says what is
 * lacking. Costs must be set before ShowExchange runs, as needExchange is derived from them.
 */
namespace Tideward.Features.Pilots;

/// <summary>
/// The two levels side by side, above the price of the step. Missing notes of quality SR can be had for another item, and the
/// page then buys them first.
/// </summary>
public sealed class GirlSkillLvUPUI : BaseUI
{
    private const int ShortText = 10011029;
    private const int ExchangeText = 10010995, ForText = 10012232, HaveText = 10012233;

    [Part] public Button skillInfoQueBtn = null!;

    [Part] private Button skillInfoCloseBtn = null!, bgButton = null!, iconBtn = null!;
    [Part] private Label skillNameTxt = null!, skillLvTxt = null!, nextSkillLvTxt = null!, skillDesc = null!;
    [Part] private Label nextSKillDesc = null!;
    [Part] private Label exchangeTips = null!;
    [Part] private Image suipianInfoicon = null!;
    [Part] private SkillCostCard[] skillUpItemParent = [];

    private IReadOnlyList<Goods> costs = [];
    private Action? refreshAction;

    /// <summary>The missing notes for which another item can be exchanged.</summary>
    private Goods? needExchange;

    private static int OwnedExchange => DataTools.GetItemNum(ItemIds.SkillNoteExchange);

    public override void RefreshData(object? data)
    {
        if (data is not GirlSkillUpStruct asked)
            return;
        var row = asked.skillArrayData;
        refreshAction = asked.refreshAction;
        // At the last level there is no next row, so the same level stands on both sides.
        var next = DatasManager.DataUtils.GetSkillArrayData(row.ArrayID, row.SkillLevel + 1) ?? row;
        // Both skills must be found before any label changes, so the page never shows half a
        // comparison.
        if (SkillOf(row) is not { } skill || SkillOf(next) is not { } nextSkill)
            return;

        skillNameTxt.Text = skill.TrunkSkillName;
        skillLvTxt.SetNumber(row.SkillLevel);
        nextSkillLvTxt.SetNumber(next.SkillLevel);
        skillDesc.Text = skill.GetTrunkSkillDesc(nameof(Palette.Signal));
        nextSKillDesc.Text = nextSkill.GetTrunkSkillDesc(nameof(Palette.Enough));
        suipianInfoicon.Sprite = Game.Load<Sprite>(skill.TrunkSkillIcon);
        iconBtn.OnClick = _ => OLUIPage.ShowPage<SkillAlertPage>(skill);

        costs = [.. Prices.Skill(row.ArrayID, row.SkillLevel)];
        skillInfoQueBtn.Price = Payment.Of(costs);
        // Cards beyond the number of costs get null and hide themselves.
        foreach (var (index, card) in skillUpItemParent.Index())
            card.Show(index < costs.Count ? costs[index] : null);
        ShowExchange();

        // Both levels go through the same choice, so an exclusive skill is compared with an
        // exclusive skill.
        TrunkSkillData? SkillOf(SkillArrayData level) =>
            DatasManager.Get<TrunkSkillData>(asked.ISActivation ? level.ExclusiveSkillID : level.SkillID);
    }

    protected override void OnCreate()
    {
        skillInfoCloseBtn.OnClick = bgButton.OnClick = _ => page!.StepBack();
        skillInfoQueBtn.OnClick = _ => Confirm();
    }

    private static ShopData? ExchangeFor(int notes) => Array.Find(
        DatasManager.Gets<ShopData>(), good => good.ItemID == notes && good.MoneyType == MoneyType.CommonSkillItem);

    private void ShowExchange()
    {
        // Keeps only the shortfall: 8 needed and 5 owned leaves 3. Of several matching costs the
        // last one counts. The cast to a nullable type makes LastOrDefault give null when there is
        // none, and not an empty Goods.
        needExchange = costs.Where(cost => !cost.IsHeld
                && DatasManager.Get<ItemData>(cost.Id) is { ItemQualityType: ItemQualityType.SR } && ExchangeFor(cost.Id) is not null)
            .Select(cost => (Goods?)(cost with { Count = cost.Count - DataTools.GetItemNum(cost.Id) }))
            .LastOrDefault();
        // The exchange is one for one, so the same count stands on both sides.
        exchangeTips.Text = needExchange is not { } lack ? "" :
            $"{DataTools.GetLanguageString(ForText)}<color=short>{DataTools.GetItemName(ItemIds.SkillNoteExchange)}×{lack.Count}</color>"
            + $"{DataTools.GetLanguageString(ExchangeText)}<color=enough>{DataTools.GetItemName(lack.Id)}×{lack.Count}</color>，"
            + $"{DataTools.GetLanguageString(HaveText)}{DataTools.GetItemName(ItemIds.SkillNoteExchange)}×{OwnedExchange}";
    }

    private void Confirm()
    {
        // Reported at each tap, before it is known whether the costs can be paid.
        new FunnelStep("86_Tutorial_Character_Skillup_Complete", Guide: 15, Step: 5).Report();
        // True if nothing is short except the notes to be exchanged. With needExchange null no ID
        // matches, so every cost must be held.
        var others = costs.All(cost => cost.Id == needExchange?.Id || cost.IsHeld);
        if (others && needExchange is null)
        {
            refreshAction?.Invoke();
        }
        else if (others && needExchange is { } lack && OwnedExchange >= lack.Count)
        {
            // Waits for the answer to this purchase, so that no other one can go on in its place.
            ServerManager.BuyShopItem(ExchangeFor(lack.Id)!.ID, lack.Count, "").successAction =
                _ => refreshAction?.Invoke();
        }
        else
        {
            page!.StepBack();
            // A missing item that is sold comes first, other than the one to be exchanged. If
            // there is none, the default entry has a count of 0, which the next line tests.
            var sold = costs.FirstOrDefault(cost => cost.Id != needExchange?.Id && !cost.IsHeld && cost.IsSold);
            if (sold.Count > 0)
            {
                sold.IsHeldOrTell();
                return;
            }

            // Here this means that only the item for the exchange is short, so the shop can help;
            // the other cases have returned or can only be told.
            if (others)
                UGUITools.Ask(
                    ShortText, () => ShopPage.OpenFor(ItemIds.SkillNoteExchange), ok: ExchangeText, refusal: InterfaceSound.Error);
            else
                UGUITools.Tell(ShortText, refusal: InterfaceSound.Error);
        }
    }
}

/// <summary>One item that a level costs.</summary>
public sealed class SkillCostCard : Component
{
    private static readonly Color Enough = Palette.Enough, Short = Palette.Short;

    [Part] private BackPackCell clone_Item = null!;
    [Part] private Label havecountTxt = null!, needcountTxt = null!;

    public void Show(Goods? cost)
    {
        Node.Active = cost is not null;
        if (cost is not { } need)
            return;
        var have = DataTools.GetItemNum(need.Id);
        clone_Item.ShowDropItem(need.Id);
        havecountTxt.SetNumber(have);
        // Holding exactly the needed count is enough, as 5 of 5.
        havecountTxt.Color = have >= need.Count ? Enough : Short;
        needcountTxt.Text = $"/ {need.Count}";
    }
}
