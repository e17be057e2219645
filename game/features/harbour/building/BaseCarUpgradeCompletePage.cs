/*
 * Announces a finished build in a pop-up. One of the two BuildResult.Of methods gathers the texts
 * and the upkeep before and after, for a room or for the whole base. That record is the data of
 * the page, and BaseCarUpgradeCompleteUI.RefreshData spreads it over labels and images, leaving
 * each supply to a SupplyChange. Either button, or a step back or on, closes the page.
 */
namespace Tideward.Features.Harbour;

/// <summary>What a finished build has changed: its new name, what it uses an hour, who can work there, and what is new.</summary>
public sealed record BuildResult(
    string Title, string Image, int[,] UpkeepBefore, int[,] Upkeep, int? StaffBefore, int? Staff, string News)
{
    private const int HarbourText = 10070210;

    public static BuildResult Of(string name, ProtoMCVRoom room, MCVUpgradeData before)
    {
        // The record must already hold the new level at this point, since this row is looked up
        // from it, while the old row comes from the caller.
        var now = room.LevelRow()!;
        return new(
            $"{name} LV.{room.RoomLevel}", BaseCarRoom.LitImage(room.Row()!), before.CostSource, now.CostSource,
            before.GirlNumLimit, now.GirlNumLimit,
            now.FunctionUnlock is { Length: > 0 } news ? news : room.Row()!.RoomDesc);
    }

    /// <summary>
    /// The row before is found by ID minus one. If there is none, the empty table makes each
    /// earlier amount 0. Staff stays null, which hides the sky and empties the staff label.
    /// </summary>
    public static BuildResult Of(MCVCenterData level) => new(
        DataTools.GetLanguageString(HarbourText, level.MCVLevel), "harbour_shell",
        DatasManager.TryGet1<MCVCenterData>(level.ID - 1)?.CostSource ?? new int[0, 2],
        level.CostSource, null, null, level.FunctionUnlock);
}

/// <summary>A room, or the whole base, is finished: shown with a <see cref="BuildResult"/>.</summary>
public sealed class BaseCarUpgradeCompletePage : OLUIPage<BaseCarUpgradeCompleteUI>
{
    public BaseCarUpgradeCompletePage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(BaseCarUpgradeCompleteUI);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

public sealed class BaseCarUpgradeCompleteUI : BaseUI
{
    private const int StaffText = 10070209;

    [Part] private Button btnClose = null!, btnOk = null!;
    [Part] private Label curLevel = null!, staff = null!, functionUnlock = null!;
    [Part] private Image roomImage = null!;
    [Part("Picture/Sky")] private Node sky = null!;
    [Part] private SupplyChange[] upkeep = [];

    public override void RefreshData(object? data)
    {
        if (data is not BuildResult result)
            return;
        curLevel.Text = result.Title;
        roomImage.Sprite = Game.Load<Sprite>(result.Image);
        sky.Active = result.Staff is not null;
        functionUnlock.Text = result.News.Replace(";", "\n");
        // A change from 2 to 3 is written out; 3 to 3 gives an empty text, and so does a result
        // without staff.
        staff.Text = result.Staff is { } now && now != result.StaffBefore
            ? DataTools.GetLanguageString(StaffText, result.StaffBefore, now)
            : "";
        var (before, after) = (Amounts(result.UpkeepBefore), Amounts(result.Upkeep));
        // Zip pairs by position and ends with the shorter list, so the cells must stand in the
        // order of BaseRules.Supplies. A supply that a table lacks counts as 0.
        foreach (var (change, supply) in upkeep.Zip(BaseRules.Supplies))
            change.Show(supply, before.GetValueOrDefault(supply), after.GetValueOrDefault(supply));
    }

    protected override void OnCreate() => btnClose.OnClick = btnOk.OnClick = _ => OLUIPage.ClosePage(page);

    /// <summary>Of two rows for one supply, the later counts.</summary>
    private static Dictionary<int, int> Amounts(int[,] upkeep) =>
        Goods.In(upkeep).GroupBy(goods => goods.Id, goods => goods.Count).ToDictionary(supply => supply.Key, supply => supply.Last());
}

/// <summary>How much of a supply was used in an hour before, and how much now.</summary>
public sealed class SupplyChange : Component
{
    [Part] private Image disc = null!, icon = null!;
    [Part] private Label number = null!;

    public void Show(int supply, int before, int now)
    {
        icon.Sprite = Game.Load<Sprite>(DatasManager.Get<ItemData>(supply)?.Icon ?? "");
        disc.Color = BaseCarManager.ColorOf(supply);
        // 5 and 5 give "5"; 5 and 8 give "5 → 8".
        number.Text = before == now ? $"{now}" : $"{before} → {now}";
    }
}
