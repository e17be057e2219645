namespace Tideward.Features.Chapters;

/// <summary>Lists all that the stage it is shown with drops: for the first win, and for every win.</summary>
public sealed class StageItemPreviewAlertPage : OLUIPage<StageItemPreviewAlertUI>
{
    public StageItemPreviewAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "StageItemPreviewAlert";
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

/// <summary>What a stage gives for its first win, and for every win.</summary>
public sealed class StageItemPreviewAlertUI : BaseUI
{
    [Part] private Node firstBlock = null!, normalBlock = null!, firstDropList = null!, normalDropList = null!;
    [Part] private BackPackCell dropItem = null!;
    [Part] private Button btn_close = null!, bgButton = null!;

    public override void RefreshData(object? data)
    {
        var stage = (StageData)data!;
        firstBlock.Active = stage.FirstAwardProview.Length > 0;
        var usual = stage.WhatFalls().ToList();
        normalBlock.Active = usual.Count > 0;
        var isTaken = DataTools.JudgeStageComplate(stage.ID);
        BackPackCell.Fill(firstDropList, dropItem, Goods.Promised(stage.FirstAwardProview, stage.FirstDrop), isTaken);
        BackPackCell.Fill(normalDropList, dropItem, Goods.Promised(usual, stage.Drop));
    }

    protected override void OnCreate() => btn_close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
}
