/*
 * Lists, for the ranked stages of one weekly map, the rewards that each boss gives at each level.
 * Showing the page with a WeeklyMapData leads to RefreshData, which hands the stages in order to
 * the cells that the layout already holds. Each cell sorts the gifts of its stage by boss level,
 * writes one row for each and marks the row that fits the player's wins. The close button and both
 * steps of the page lead to the same closing.
 */
namespace Tideward.Features.Weekly;

/// <summary>What each boss of a map leaves behind, level by level. It is shown with the <see cref="WeeklyMapData"/>.</summary>
public sealed class WeeklyAwardPage : OLUIPage<WeeklyAwardUI>
{
    public WeeklyAwardPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "WeeklyAwardUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

public sealed class WeeklyAwardUI : BaseUI
{
    [Part] private Button closeBN = null!;
    [Part] private WeeklyAwardCell[] content = [];

    public override void RefreshData(object? data)
    {
        if (data is not WeeklyMapData map)
            return;
        var stages = map.GetRankStages();
        // Cells are not cloned here, so a map shows at most as many stages as the layout has
        // cells; with 2 stages, the cells from index 2 on are hidden.
        foreach (var (index, cell) in content.Index())
        {
            cell.Node.Active = index < stages.Count;
            if (index < stages.Count)
                cell.Refresh(stages[index]);
        }
    }

    protected override void OnCreate() => closeBN.OnClick = _ => OLUIPage.ClosePage(page);
}

/// <summary>The gifts of one boss. That of the level at which it is now stands out.</summary>
public sealed class WeeklyAwardCell : Component
{
    private const string Beyond = "+";

    [Part] private Label headName = null!;
    [Part] private WeeklyFace icon = null!;
    [Part] private Node list = null!, levelTemplate = null!;

    public void Refresh(WeeklyStageData stage)
    {
        headName.Text = stage.WeeklyStageName;
        icon.Show(stage);
        // The order by level matters below, since the last gift is taken as the highest and gets
        // the plus sign.
        WeeklyBossGiftData[] gifts =
            [.. DatasManager.Gets<WeeklyBossGiftData>().Where(gift => gift.WeeklyStageID == stage.ID).OrderBy(gift => gift.BossLevel)];
        var wins = DataCenter.Data.protoWeeklyStages.GetValueOrDefault(stage.ID)?.MaxStartCount ?? 0;
        // Rows stay from one refresh to the next and are only added. After 7 gifts, a stage with 5
        // leaves rows 5 and 6 in place but inactive.
        while (list.Children.Count < gifts.Length)
            UGUITools.CloneUIGameObject(levelTemplate, list);
        foreach (var (index, cell) in list.Children.Index())
        {
            cell.Active = index < gifts.Length;
            if (index >= gifts.Length)
                continue;
            var gift = gifts[index];
            cell.Require<Label>("lvText").Text = gift == gifts[^1] ? $"{gift.BossLevel}{Beyond}" : $"{gift.BossLevel}";
            var reward = gift.GetReward();
            // The first number of the reward is an item id. If that item is a title, its first use
            // parameter leads to the row with the wording, which is then shown instead of the item
            // cell; if either lookup fails, the item cell stays.
            var title = DatasManager.TryGet1<ItemData>(reward[0]) is { ItemType: ItemType.TitleItem, UsedGetPara: [var id, ..] }
                ? DatasManager.TryGet1<BountyLevelData>(id)
                : null;
            cell.Find("title")!.Active = title is not null;
            cell.Require<Label>("title/bountyText").Text = title?.BoutyTitle ?? "";
            var award = cell.GetBelow<BackPackCell>(includeInactive: true)!;
            award.Node.Active = title is null;
            award.ShowDropItem(reward[0], reward[1]);
            cell.Find("now")!.Active = gift == WeeklyExt.GiftAfter(stage.ID, wins);
        }
    }
}
