namespace Tideward.Battles.Weapons;

/// <summary>The equipment of a mecha that stands on a page. It has no unit, so it neither shoots nor casts.</summary>
public sealed class UIPlayEquipManage : EquipManager
{
    /// <summary>The pilot has boarded since the hangar showed this mecha.</summary>
    public bool Jump { get; set; }

    public EquipChanger changer => Node.GetOrAdd<EquipChanger>();

    /// <summary>Shows the player's pilot in what she wears now; an empty slot is the bare frame.</summary>
    public void Change(ProtoGirl g)
    {
        if (DatasManager.Get<GirlData>(g.Id) is not { } row || DataTools.GetGirlSkinDataByGrilId(g.Id) is not { } skin)
            return;

        Show(new GirlCreation
        {
            girlID = g.Id,
            protoGirl = g,
            girlData = row,
            girlSkinData = skin,
            protoWidgets = WidgetGroupTools.GetWidgetDictionary(g) ?? [],
            isActived = WidgetGroupTools.GetWidgetGroup(g)?.IsActivated == true,
        });
    }

    public void Show(GirlCreation creation)
    {
        changer.InitEquipsByPlayerData(creation);
        eventDispatcher.DispatchEvent(UnitEvent.INITED_EQUIP, Node);
    }

    public override void AddSkills()
    {
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        lockedSortingOrder = 0;
    }
}
