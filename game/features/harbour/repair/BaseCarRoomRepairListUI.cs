/*
 * Shows what one repair costs and brings, and sends the player after what she lacks. Refrsh lets
 * each RepairItemCell compare what is held with its cost, and the button and its caption then
 * follow from the number of incomplete cells. An incomplete cell offers a way to a stage and
 * begins an Errand that comes back to the same room. What the repair button does is set by
 * RepairRoomUI.
 */
using Tideward.Features.Garage;

namespace Tideward.Features.Harbour;

/// <summary>What a repair costs, where that can be found, and what the repair brings.</summary>
public sealed class BaseCarRoomRepairListUI : Component
{
    private const int RepairText = 10070219;

    /// <summary>By how many things are still missing.</summary>
    private static readonly int[] Captions = [10070220, 10070221, 10070222, 10070223];

    [Part] public Button RepairBtn = null!;
    [Part("Head/Words/Title")] private Label roomName = null!;
    [Part("RepairBtn/Text")] private Label caption = null!;
    [Part] private RepairItemCell[] needs = [];
    [Part] private ItemFrame[] awards = [];

    /// <summary>The way to the first thing that is missing.</summary>
    public Node? FirstWay => Array.Find(needs, need => !need.isComplete)?.toMapBtn.Node;

    /// <summary>How many of the things are still missing.</summary>
    public int Missing => needs.Count(need => !need.isComplete);

    /// <summary>
    /// Tells what the cells found at their last Refresh; items gained since then do not count until
    /// Refrsh runs again.
    /// </summary>
    public bool GetAward() => Missing == 0;

    public void Refrsh(MCVPreTaskData row)
    {
        roomName.Text = DataTools.GetLanguageString(RepairText, row.RoomName);
        // Costs, cells and row.Stage run in parallel: the stage at an index is where the item at
        // that index is found. A cost beyond the end of needs or Stage throws.
        foreach (var (index, cost) in Goods.In(row.ItemCost).Index())
            needs[index].Refresh(row, cost, row.Stage[index]);

        var gains = Goods.In(row.Award).ToList();
        foreach (var (index, frame) in awards.Index())
        {
            // Frames without a gain are hidden, and gains beyond the last frame are not shown.
            frame.Node.Active = index < gains.Count;
            if (index >= gains.Count)
                continue;
            frame.ShowGoods(gains[index].Id, gains[index].Count);
            frame.Node.Get<Button>()!.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(gains[index].Id);
        }

        // Has to follow the loop over the costs, since Missing reads the isComplete that the cells
        // have just set.
        RepairBtn.Interactable = Missing == 0;
        RepairBtn.Price = Payment.Of(Goods.In(row.ItemCost));
        // With nothing missing the caption is 10070220, with two things 10070222. Four captions
        // allow for at most three missing things.
        caption.TextId = Captions[Missing];
    }
}

public sealed class RepairItemCell : Component
{
    private const int WhereText = 10070224, BackText = 10070240;

    private static readonly Color Enough = Color.FromHex(0xDDF3E8), TooFew = Color.FromHex(0xFFF3D2);
    private static readonly Color Green = Palette.Enough, Red = Palette.Short;

    public bool isComplete;

    [Part] private Image plate = null!;
    [Part] private ItemFrame itemCell = null!;
    [Part("itemCell")] private Button tips = null!;
    [Part] private Label itemNameTxt = null!, haveTxt = null!, needTxt = null!;
    [Part] public Button toMapBtn = null!;
    [Part("toMapBtn/Text")] private Label where = null!;
    [Part] private Node Finished = null!;

    public void Refresh(MCVPreTaskData repair, Goods cost, int stageId)
    {
        var held = DataTools.GetItemNum(cost.Id);
        // Holding exactly the cost is enough: 5 of 5 is complete, 4 of 5 is not. Colours, mark and
        // way below all follow from this.
        isComplete = held >= cost.Count;
        itemCell.ShowGoods(cost.Id);
        tips.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(cost.Id);
        itemNameTxt.Text = DatasManager.Get<ItemData>(cost.Id)!.Name;
        (haveTxt.Text, needTxt.Text) = ($"{held}", $"/ {cost.Count}");
        haveTxt.Color = isComplete ? Green : Red;
        plate.Color = isComplete ? Enough : TooFew;
        Finished.Active = isComplete;
        toMapBtn.Node.Active = !isComplete;

        // Looked up even for a complete item, whose way is hidden, so stageId must name a row in
        // either case.
        var stage = DatasManager.Get<StageData>(stageId)!;
        where.Text = DataTools.GetLanguageString(WhereText, stage.StoryTitleNum);
        toMapBtn.OnClick = _ =>
        {
            // Asked at the press, not at Refresh, so an area that has been added meanwhile is let
            // through.
            if (DataCenter.Data.areas.ContainsKey(stage.AreaID))
                Fetch(repair, cost, stageId);
            else
                UGUITools.Tell(10011546);
        };
    }

    /// <summary>From the stage the player comes back to the room, unless she has repaired it meanwhile.</summary>
    private static void Fetch(MCVPreTaskData repair, Goods cost, int stage) => new Errand(
        stage, DataTools.GetLanguageString(BackText, repair.RoomName), () => cost.IsHeld && Repairs.Next?.Id == repair.ID,
        shown => OLUIPage.ShowPage<BaseCarRepairPage>(repair.ID, shown)).Begin();
}
