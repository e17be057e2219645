/*
 * Asks the server for the talent tree and the room, then shows the room level and lets every pot
 * that has a talent draw itself. RefreshTalentList does the drawing, both when the page gets its
 * data and after a talent has been raised in the pop-up.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>The greenhouse of the guest harbour: each talent is a pot that one of the guests looks after.</summary>
public sealed class VestaTalentPage : FreshPage<VestaTalentUI>
{
    protected override IEnumerable<HttpManager.Operation> Ask() =>
        [ServerManager.GetTechTreeInfo(), ServerManager.GetProtoVestaTechRoomInfo()];
}

public sealed partial class VestaTalentUI : BaseUI
{
    private const int HelpText = 18269, LevelText = 10014104;

    [Part] private Button btn_tip = null!, btn_back = null!;
    [Part] private Label roomLevel = null!;
    [Part("pots")] private Node pots = null!;

    private VestaTalentIcon[] talentIconList = [];

    private static IEnumerable<MCVTechTreeData> Talents =>
        DatasManager.Gets<MCVTechTreeData>().Where(node => node.TechType == MCVTechTreeData.GuestTalent);

    public override void RefreshData(object? data) => RefreshTalentList();

    public void RefreshTalentList()
    {
        roomLevel.Text = GetLanguageString(LevelText, VestaTechTaskUI.Room.Level);
        // Pots and talents are matched by position, so the order of the nodes must follow that of
        // the table. Zip stops at the shorter side, and pots left over are not refreshed.
        foreach (var (icon, talent) in talentIconList.Zip(Talents))
            icon.Refresh(talent);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        talentIconList = [.. pots.GetAllBelow<VestaTalentIcon>()];
        btn_back.OnClick = _ => page!.StepBack();
        btn_tip.OnClick = _ => GuestTexts.Explain(HelpText);
    }
}
