/*
 * Shows what the chosen pilot's mecha wears and sends the changes that concern all its pieces at
 * once. The garage calls RefreshEquipIcon to redraw slots, lines and buttons. The buttons for
 * fitting and removing everything go through Change, which checks and notes what is worn, to Send,
 * which waits for the answer and compares. A real change ends in garage.ShowAllChanged, which
 * leads back to RefreshEquipIcon, so Send needn't redraw the slots itself.
 */
using static Tideward.Net.HttpManager;

namespace Tideward.Features.Garage;

/// <summary>The pieces of the mecha that is looked at, round it. A tap on one offers others for its slot.</summary>
public sealed class GarageEquipBar : GarageWindow
{
    private const int ActiveText = 10011109, InactiveText = 10011110, BestText = 10021090;
    private const int SuitOffText = 10070514;
    private const int FittedSound = 100080400;

    [Part] public Button auotoEquip = null!, btn_removeAll = null!, btn_suitActive = null!;

    /// <summary>In the order of <see cref="WidgetType"/>.</summary>
    [Part("slots")] public PieceSlot[] btn_equipList = [];

    [Part("lines")] private PieceLine[] lines = [];

    public override void StepBack() => garage.SwitchEquipBar(null);

    /// <param name="pilot">Whose pieces are shown.</param>
    /// <param name="changeAnim">Those that are new jump.</param>
    public void RefreshEquipIcon(ProtoGirl pilot, bool changeAnim)
    {
        var worn = WidgetGroupTools.GetWidgetDictionary(pilot) ?? [];
        foreach (var (slot, cell) in btn_equipList.Index())
            cell.Show(worn.GetValueOrDefault((WidgetType)slot), pilot, (WidgetType)slot, changeAnim);
        // An empty slot hands its line null, and the line then hides itself. A filled one gets the
        // mecha whose bone the line follows.
        foreach (var (slot, line) in lines.Index())
            line.Show(worn.ContainsKey((WidgetType)slot) ? garage.GetEquipManage(pilot.Id) : null);
        btn_removeAll.Interactable = worn.Count > 0;

        btn_suitActive.Node.Active = WidgetGroupTools.GetWidgetSuit(pilot) > 0;
        btn_suitActive.Selected = WidgetGroupTools.GetWidgetGroup(pilot) is { IsActivated: true };
        btn_suitActive.Node.Require<Label>("Text").Text = DataTools.GetLanguageString(btn_suitActive.Selected ? ActiveText : InactiveText)
            + (GirlTools.GetSuitSkill(pilot.Id) is { } skill ? $"・{skill.TrunkSkillName}" : "");
    }

    protected override void OnCreate()
    {
        foreach (var (slot, cell) in btn_equipList.Index())
            cell.cell.button.OnClick = _ => garage.ShowEquipWindow((WidgetType)slot);
        btn_suitActive.OnClick = _ => garage.StartSuitSwitch();
        auotoEquip.OnClick = _ => Change(ServerManager.AutoEquip);
        btn_removeAll.OnClick = _ => Change(ServerManager.UnloadAllWidget);
    }

    /// <summary>
    /// Takes a function, not a finished request, so that none is created when no mecha is chosen or
    /// the machines are busy. Worn and IsActivated are read here, before the wait, because the
    /// answer may bring another record.
    /// </summary>
    private void Change(Func<string, Operation> request)
    {
        if (garage.GetRole() is { } mecha && garage.CheckChangeEquip())
            Run(Send(request(mecha.Id), Worn(mecha), mecha.IsActivated));
    }

    /// <param name="request">The change.</param>
    /// <param name="before">What the mecha wore until then.</param>
    /// <param name="hadSuit">Its suit was switched on.</param>
    private IEnumerator<Wait> Send(Operation request, HashSet<string> before, bool hadSuit)
    {
        yield return request;
        if (!request.IsSuccess())
            yield break;
        // The ids are compared as a set, without their slots. If nothing was swapped in or out,
        // she is told so, and neither sound nor picture follows.
        if (garage.GetRole() is { } mecha && before.SetEquals(Worn(mecha)))
        {
            UGUITools.ShowFloatWords(DataTools.GetLanguageString(BestText));
            yield break;
        }

        // Some pieces must be left, so taking everything off brings no word about the suit.
        if (hadSuit && garage.GetRole() is { Widgets.Count: > 0, IsActivated: false })
            UGUITools.ShowFloatWords(DataTools.GetLanguageString(SuitOffText));
        Game.Play(FittedSound);
        garage.ShowAllChanged();
    }

    private static HashSet<string> Worn(ProtoWidgetGroup mecha) =>
        [.. WidgetGroupTools.GetWidgetDictionary(mecha).Values.Select(piece => piece.Id)];
}
