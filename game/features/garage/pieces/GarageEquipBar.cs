using static Tideward.Net.HttpManager;

namespace Tideward.Features.Garage;

/// <summary>The pieces of the mecha that is looked at, round it. A tap on one offers others for its slot.</summary>
public sealed class GarageEquipBar : GarageWindow
{
    [Part] public Button auotoEquip = null!, btn_removeAll = null!;

    /// <summary>In the order of <see cref="WidgetType"/>.</summary>
    [Part("slots")] public PieceSlot[] btn_equipList = [];

    public override void StepBack() => garage.SwitchEquipBar(null);

    /// <param name="pilot">Whose pieces are shown.</param>
    /// <param name="changeAnim">Those that are new jump.</param>
    public void RefreshEquipIcon(ProtoGirl pilot, bool changeAnim)
    {
        var worn = WidgetGroupTools.GetWidgetDictionary(pilot) ?? [];
        var row = DatasManager.Get<GirlData>(pilot.Id)!;
        foreach (var (slot, cell) in btn_equipList.Index())
            cell.Show(worn.GetValueOrDefault((WidgetType)slot), row, changeAnim);
        btn_removeAll.Interactable = worn.Count > 0;
    }

    protected override void OnCreate()
    {
        foreach (var (slot, cell) in btn_equipList.Index())
            cell.cell.button.OnClick = _ => garage.ShowEquipWindow((WidgetType)slot);
        auotoEquip.OnClick = _ => Change(ServerManager.AutoEquip);
        btn_removeAll.OnClick = _ => Change(ServerManager.UnloadAllWidget);
    }

    private void Change(Func<string, Operation> request)
    {
        if (garage.GetRole() is { } mecha && garage.CheckChangeEquip())
            Run(Send(request(mecha.Id)));
    }

    private IEnumerator<Wait> Send(Operation request)
    {
        yield return request;
        if (request.IsSuccess())
            garage.ShowChangedPieces();
    }
}
