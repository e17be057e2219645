namespace Tideward.Features.Garage;

// The bar with the pieces of the mecha that is looked at, and the windows that change them.
public sealed partial class GarageUI
{
    private const int BarOutSound = 100060000, BarInSound = 100070000;
    private const string EquipBarAssetName = "Garage_EquipBar", EquipWindowAssetName = "Garage_EquipWindow";
    private const int NobodyText = 10011107, MachinesBusyText = 10011108;

    /// <summary>The hall comes nearer while the bar is out, and leaves its right side free for the figures.</summary>
    private const float NearZoom = 1.1f;

    private const float PhotoSeconds = 0.5f;

    private static readonly Vector2 NearShift = new(-60, -34);

    private static readonly FunnelStep[] BarSteps =
    [
        new("12_Tutorial_Try_Change_Gear_First", Guide: 1, Step: 2),
        new("45_Tutorial_Change_Gear_Zodadizo", From: 44, To: 44),
        new("52_Tutorial_Change_Gear_Complete_Zodadizo", From: 47, To: 52),
        new("62_Tutorial_Change_Gear_4th", From: 61, To: 61),
    ];

    /// <summary>In the order of the main slots.</summary>
    private static readonly FunnelStep[] SlotSteps =
    [
        new("48_Tutorial_Select_Gear_Weapon_Zodadizo", From: 47, To: 53),
        new("49_Tutorial_Select_Gear_ChestArmor_Zodadizo", From: 47, To: 53),
        new("50_Tutorial_Select_Gear_LegArmor_Zodadizo", From: 47, To: 53),
        new("51_Tutorial_Select_Gear_BackPlate_Zodadizo", From: 47, To: 53),
    ];

    [Part] private EquipChangeAnimation equipAnimation = null!;
    [Part] private SuitDoor suitDoor = null!;
    [Part] private GrabRawImage photo = null!;

    /// <summary>The machines are at work on the mecha that is looked at.</summary>
    public bool IsChangingPiece => equipAnimation.GetIsAanimtionIng();

    /// <summary>The bar is out.</summary>
    public bool showEquip { get; private set; }

    /// <summary>Brings the bar out, or folds it away.</summary>
    public void SwitchEquipBar(Button? btn)
    {
        Array.ForEach(BarSteps, step => step.Report());

        // A bar that was told to fold while another page hid it is still out.
        var opens = !showEquip && FindWindow<GarageEquipBar>() is not { IsOpen: true };
        if (opens && GetRoleId() == 0)
        {
            UGUITools.Tell(NobodyText);
            return;
        }

        showEquip = opens;
        Game.Play(showEquip ? BarOutSound : BarInSound);
        ShowPanels(main: !showEquip, crew: !showEquip);
        MenuBar.SetEnabled(!showEquip && HasMenuBar);
        Frame(showEquip ? NearShift : Vector2.Zero, showEquip ? NearZoom : 1);
        garageRoleInfo.SetActive(showEquip, ViewMotion.Show);
        ShowNeighbours(!showEquip);
        Window<GarageEquipBar>(EquipBarAssetName).SetActive(showEquip, ViewMotion.Show);
        RefreshBattlePoint();
    }

    /// <summary>Shows the pieces of the chosen pilot, and her figures beside them.</summary>
    public void RefreshEquipIcon(bool changeAnim = false)
    {
        if (DataCenter.Data.Girls.GetValueOrDefault(GetRoleId()) is not { } pilot)
            return;
        garageRoleInfo.SetRoleInfo(pilot.Id);
        FindWindow<GarageEquipBar>()?.RefreshEquipIcon(pilot, changeAnim);
    }

    /// <summary>False, after an alert, while the machines are changing a piece.</summary>
    public bool CheckChangeEquip()
    {
        if (!IsChangingPiece)
            return true;
        UGUITools.Tell(MachinesBusyText);
        return false;
    }

    /// <summary>
    /// The machines show a piece that has been changed on the mecha that is looked at. They can't take a suit apart.
    /// </summary>
    /// <param name="old">What was in the slot.</param>
    /// <param name="piece">What is there now; without a row it is empty.</param>
    /// <param name="slot">Accessories are not seen.</param>
    public void EquipChange(ProtoWidget? old, ProtoWidget piece, WidgetType slot)
    {
        if (slot > WidgetType.Back)
            ShowChangedPieces();
        else if (CurrentEquipChange().isAllInOne())
            ShowAllChanged();
        else
            equipAnimation.PlayEquipChange(Bay.Mecha, slot, old, piece, ShowChangedPieces);
    }

    /// <summary>Turns the suit of the mecha that is looked at on or off.</summary>
    public void StartSuitSwitch()
    {
        if (GetRole() is { } mecha && CheckChangeEquip())
            suitDoor.Switch(mecha, ShowChangedPieces);
    }

    /// <summary>The whole mecha changes, behind a blurred picture of what it was.</summary>
    public void ShowAllChanged() => photo.StartGrabPhoto(blur: true, PhotoSeconds, ShowChangedPieces);

    /// <summary>Updates every mecha of the team, since a piece may have come from a neighbour.</summary>
    public void ShowChangedPieces()
    {
        RefreshAllEquipChange();
        Bay.Jolt();
        garageRoleManage.RefreshIcon(currentActiveTeam);
        RefreshBattlePoint();
        RefreshEquipIcon(changeAnim: true);
    }

    /// <summary>Opens the pieces for one slot of the mecha that is looked at.</summary>
    public void ShowEquipWindow(WidgetType slot)
    {
        if (GetRole() is not { } mecha || !CheckChangeEquip())
            return;
        Window<GarageEquipWin>(EquipWindowAssetName).ShowPackge(mecha, slot);
        SlotSteps.ElementAtOrDefault((int)slot)?.Report();
    }

    /// <summary>Opens the storeys of a piece; without one, the list chooses.</summary>
    public void ShowHeresyWindow(ProtoWidget? pw) => Window<GarageHeresyWin>(GarageHeresyWin.AssetName).Show(pw);
}
