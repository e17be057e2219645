/*
 * Lists the pilots who bring more at a stop, and by what percentage. OnCreate makes one toggle for
 * each stop and picks the first; a pick runs Show, which empties the list and clones a PilotBonus
 * for each entry of GirlBuff.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>Who finds more at which stop.</summary>
public sealed class SummerActivityBattleTips : BaseUI
{
    private const int StopOpeningText = 10012003, StopClosingText = 10012004;

    [Part] private ToggleGroupHandler toggleGroupHandler = null!;
    [Part] private Button closeTipsButton = null!;
    [Part] private Node list = null!;
    [Part] private PilotBonus entry = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        closeTipsButton.OnClick = _ => SetActive(false);
        var stops = DatasManager.Gets<BikiniChapterData>();
        toggleGroupHandler.RegisterButton(
            [.. stops.Select(stop => GetLanguageString(StopOpeningText) + stop.ID + GetLanguageString(StopClosingText))],
            autoSelect: -1);
        // The index is a position in stops, not an ID. The action is set before the first click,
        // which would otherwise fill nothing.
        toggleGroupHandler.action = index => Show(stops[index]);
        toggleGroupHandler.Click(0, mute: true);
    }

    private void Show(BikiniChapterData stop)
    {
        UGUITools.ClearChild(list);
        // The entries are read as goods but mean something else: Id 5 with Count 20 is pilot 5
        // with +20%.
        foreach (var helper in Goods.In(stop.GirlBuff))
            UGUITools.CloneUIGameObject(entry, list).Show(helper.Id, helper.Count);
    }
}

/// <summary>A pilot, and by how much more she brings.</summary>
public sealed class PilotBonus : Component
{
    [Part] private RoundImage icon = null!;
    [Part] private Label nameText = null!, addtionText = null!;

    public void Show(int pilot, int percent)
    {
        var row = DatasManager.Get<GirlData>(pilot)!;
        icon.Sprite = Game.Load<Sprite>(DataTools.GetGirlSkinDataByGrilId(pilot)!.HeadIcon_square);
        nameText.Text = row.Name;
        addtionText.Text = $"+{percent}%";
        nameText.Color = addtionText.Color = UGUITools.GetGradeColor1(row.GirlQualityType);
    }
}
