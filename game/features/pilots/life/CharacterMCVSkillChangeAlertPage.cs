using Tideward.Features.Shop;

namespace Tideward.Features.Pilots;

/// <summary>Chooses which of her base skills a pilot puts to use. Shown with her id.</summary>
public sealed class CharacterMCVSkillChangeAlertPage : OLUIPage<CharacterMCVSkillChangeAlertUI>
{
    public CharacterMCVSkillChangeAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/CharacterMCVSkillChangeAlert";
        destoryOnDisable = true;
    }

    public override void StepBack() => ui.btn_close.Press();

    public override void StepOn() => ui.StepOn();
}

/// <summary>The skills in use at the left, all that the pilot has learnt at the right.</summary>
public sealed class CharacterMCVSkillChangeAlertUI : BaseUI
{
    private const int NoRoomText = 10013148;

    [Part] public Button btn_close = null!;

    [Part] private Button btn_change = null!, getButton = null!, bgButton = null!;
    [Part("useSkillItemParent")] private BaseSkillSlot[] slots = [];
    [Part] private LoopList list = null!;
    [Part] private Label nameText = null!, natureText = null!, roomText = null!, energyTxt = null!, itemnum = null!;
    [Part("Face/icon")] private Image icon = null!;

    private readonly List<int> selectSkillList = [];
    private ProtoGirl pg = null!;

    public override void RefreshData(object? data)
    {
        pg = DataCenter.Data.Girls[(int)data!];
        var row = DatasManager.Get<GirlData>(pg.Id)!;
        selectSkillList.Clear();
        selectSkillList.AddRange(pg.UsedSkillIDs);
        nameText.Text = row.Name;
        natureText.Text = DataTools.GetMCVNatureDesc(row.MainNature) ?? "";
        roomText.Text = DataCenter.Data.MCVRoomsDic.GetValueOrDefault(pg.RoomPos) is { } room
            ? DatasManager.Get<MCVRoomData>(room.RoomID)?.RoomName ?? ""
            : DataTools.GetLanguageString(NoRoomText);
        energyTxt.Text = $"{pg.Energy}/{row.EnergyLimit}";
        icon.Sprite = Game.Load<Sprite>(DataTools.GetGirlSkinDataByGrilId(pg.Id)!.HeadIcon);
        var held = DataTools.GetItemNum(ItemIds.BaseSkillSwitch);
        itemnum.SetNumber(held);
        btn_change.Node.Active = held > 0;
        getButton.Node.Active = held == 0;
        ShowList();
        RefreshUseSkill();
    }

    public void StepOn() => (btn_change.Node.Active ? btn_change : getButton).Press();

    protected override void OnCreate()
    {
        btn_change.Price = Payment.Goods;
        btn_close.OnClick = bgButton.OnClick = _ => Leave();
        btn_change.OnClick = _ => Change();
        getButton.OnClick = _ =>
        {
            Leave();
            ShopPage.OpenFor(ItemIds.BaseSkillSwitch);
        };
        list.DataChangeCallback = (cell, skill) => ShowSkill(cell, (MCVGirlSkillData)skill);
    }

    /// <summary>Skills in use come first.</summary>
    private void ShowList()
    {
        list.data = pg.UsedSkillIDs.Concat(pg.UnusedSkillIDs).Select(id => DatasManager.Get<MCVGirlSkillData>(id))
            .OfType<MCVGirlSkillData>().ToList();
    }

    private void ShowSkill(Node cell, MCVGirlSkillData skill)
    {
        cell.Get<BaseSkillSlot>()!.Show(skill);
        cell.Find("chosen")!.Active = selectSkillList.Contains(skill.ID);
        cell.Get<Button>()!.OnSwitch = _ => Choose(skill.ID);
    }

    /// <summary>A fifth takes the place of the one that was chosen first.</summary>
    private void Choose(int skill)
    {
        if (!selectSkillList.Remove(skill))
        {
            if (selectSkillList.Count >= ProtoGirl.BaseSkillsInUse)
                selectSkillList.RemoveAt(0);
            selectSkillList.Add(skill);
        }

        RefreshUseSkill();
        list.Refresh();
    }

    private void RefreshUseSkill()
    {
        foreach (var (index, slot) in slots.Index())
            slot.Show(DatasManager.TryGet1<MCVGirlSkillData>(selectSkillList.ElementAtOrDefault(index)));
    }

    /// <summary>Pays only for an actual change. The order has no effect.</summary>
    private void Change()
    {
        if (selectSkillList.Order().SequenceEqual(pg.UsedSkillIDs.Order()))
            Leave();
        else
            ServerManager.SwitchUsedMCVSkill(pg.Id, [.. selectSkillList]).successAction = _ => Leave();
    }

    private void Leave()
    {
        MessageCenter.Dispatch(MsgType.MCVSkillChanged);
        OLUIPage.ClosePage(page);
    }
}
