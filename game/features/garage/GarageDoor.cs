namespace Tideward.Features.Garage;

public sealed class GarageDoor() : Door(ButtonOpenType.Mecha)
{
    private const int TeamIsOutText = 10011565;
    private const int FirstTeam = 1;

    private int known;
    private Queue<int> toWeigh = [];
    private bool isLit;

    public override int MenuBarIndex => 3;

    /// <summary>Something has come in which a pilot of the first team would be stronger, and the way to it is free.</summary>
    public override bool IsLit
    {
        get
        {
            if (DataTools.GetFightingStageIndex() != 0)
                return false;

            // The button asks every second, and to weigh the pieces of all takes longer than a frame has.
            var team = DataCenter.GetBattleGroupByIndex(FirstTeam).Where(DataCenter.Data.Girls.ContainsKey).ToList();
            var state = DataCenter.Data.Widgets.Values.Where(LocalUserStorage.ContainsNewProtoWidget).Aggregate(
                HashCode.Combine(DataCenter.Data.User.Level, DataTools.CombatEffectivenessValue(team)),
                (sum, piece) => HashCode.Combine(sum, piece.Id));
            if (state != known)
                (known, toWeigh, isLit) = (state, new(team), false);
            if (!isLit && toWeigh.TryDequeue(out var pilot))
                isLit = DataTools.HasBetterEquip(DataCenter.Data.Girls[pilot]);
            return isLit;
        }
    }

    public override FunnelStep[] Funnel =>
    [
        new("27_Tutorial_Character_AddTeam", Guide: 5),
        new("44_Tutorial_EnterHanger_For3rd", Guide: 10),
        new("11_Tutorial_Enter_Hangar_First", Guide: 1),
        new("91_Tutorial_Enter_Gear_Levelup", Guide: 21, From: 89, To: 99),
    ];

    /// <summary>A hangar for the teams of a map, or for a friend, belongs to the page that has asked for them.</summary>
    public override bool LeadsTo(OLUIPage page) => page is GaragePage
    {
        OwnPurpose: null or GaragePage.InitData { state: GaragePage.Purpose.OwnTeams or GaragePage.Purpose.QuickFormation },
    };

    public override void Open()
    {
        if (DataTools.GetFightingStageIndex() != 0)
        {
            UGUITools.ShowGeneralAlter(
                DataTools.GetLanguageString(TeamIsOutText), cancel: "", okEvent: _ => StageStart.Rejoin(),
                isHarmless: true, refusal: InterfaceSound.Locked);
            return;
        }

        OLUIPage.ShowPage<GaragePage>();
    }
}
