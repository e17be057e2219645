namespace Tideward.Features.Items;

/// <summary>
/// Lists the possible results of something, each with its tip. Shown with a <see cref="DropList"/>, or with the ids alone.
/// </summary>
public sealed class DropListPage : OLUIPage<DropListPageUI>
{
    public DropListPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "DropListPageUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);

    /// <param name="Title">None keeps the title before.</param>
    /// <param name="Ids">Items and pieces of equipment.</param>
    public sealed record DropList(string? Title, IReadOnlyList<int> Ids);
}

/// <summary>A title and a row of cells.</summary>
public sealed class DropListPageUI : BaseUI
{
    [Part] private Label title = null!;
    [Part] private Node awardParent = null!;
    [Part] private BackPackCell item_Get = null!;
    [Part] private Button btn_queding = null!, bgButton = null!;

    public override void RefreshData(object? data)
    {
        var list = data as DropListPage.DropList ?? new(null, (int[])data!);
        if (list.Title is not null)
            title.Text = list.Title;
        UGUITools.ClearChild(awardParent);
        foreach (var id in list.Ids)
            UGUITools.CloneUIGameObject(item_Get, awardParent).ShowDropItem(id);
    }

    protected override void OnCreate() => btn_queding.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
}
