/*
 * Lists the tower's achievements with their state and lets the player claim the reached ones.
 * Sorted builds the entries afresh from the static rows and the player's records; Refresh puts
 * them in the list on Show and again when a ProtoTower message comes. The list hands its entries
 * to SpringFestivalAchievementTemplate, whose button calls Claim. After the server's success Claim
 * opens the award alert, and closing that leads to Welcome with the pilots among the awards.
 */
using Tideward.Features.Items;
using Tideward.Features.Recruiting;

namespace Tideward.Features.SpringFestival;

/// <summary>The tower's achievements. What can be taken comes first, and what was taken last.</summary>
public sealed class SpringFestivalAchievementUI : SpringFestivalChildWindow
{
    [Part] private LoopList achieveLoopList = null!;
    [Part] private Label killValue = null!, IntegralValue = null!;

    /// <summary>
    /// The order of the values is the order of the list, since Sorted sorts by State: Complete is
    /// 0, InComplete 1, Clear 2. Moving a value moves its group.
    /// </summary>
    public enum State
    {
        /// <summary>Reached, and its reward still waits.</summary>
        Complete,
        InComplete,

        /// <summary>The reward was taken.</summary>
        Clear,
    }

    /// <summary>
    /// Builds and sorts the whole list on each read; false while the tower data is missing, because
    /// Sorted is then empty.
    /// </summary>
    public static bool IsAnyComplete => Sorted().Exists(entry => entry.State == State.Complete);

    public override void Show()
    {
        base.Show();
        MessageCenter.AddListener(MsgType.ProtoTower, Refresh);
        Refresh();
        achieveLoopList.ResetPosition();
    }

    public static List<SFAchieveData> Sorted()
    {
        if (DataCenter.Data is not { protoTower: { } tower, protoTowerStage: { } progress })
            return [];
        // An unreached row is InComplete without a look at the claimed ids. A reached one is Clear
        // if its id is among them, otherwise Complete. Ties in State fall to AchieveGroup, then
        // AchieveArray.
        return
        [
            .. DatasManager.Gets<SpringFestivalAchievementData>()
                .Select(row => new SFAchieveData(row, !row.IsReached(tower, progress) ? State.InComplete
                    : tower.ClearAchievementIds.Contains(row.ID) ? State.Clear : State.Complete))
                .OrderBy(entry => entry.State).ThenBy(entry => entry.Data.AchieveGroup).ThenBy(entry => entry.Data.AchieveArray),
        ];
    }

    protected override void OnCreate()
    {
        achieveLoopList.DataChangeCallback = (cell, entry) =>
            cell.Get<SpringFestivalAchievementTemplate>()!.Show((SFAchieveData)entry, Claim);
    }

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.ProtoTower, Refresh);

    private static void Claim(SpringFestivalAchievementData achievement)
    {
        ServerManager.CompleteTowerAchievement(achievement.ID).successAction = _ =>
        {
            // The alert empties the list. Of a pilot who is aboard already, only the stubs come.
            var pilots = DataCenter.Data.protoView.Where(award => award.Num > 0).Select(award => award.GetGirlData()).OfType<GirlData>()
                .ToList();
            AwardAlertPage.closeBack = () => Welcome(pilots);
            OLUIPage.ShowPage<AwardAlertPage>();
        };
    }

    /// <summary>A pilot who comes aboard as a reward is welcomed like any new one.</summary>
    private static void Welcome(List<GirlData> pilots)
    {
        // Shows the first pilot in the list; with none, nothing opens after the alert.
        if (pilots is [var pilot, ..])
            OLUIPage.ShowPage<RecruitShowPage>(pilot, initCallBack: show => (show.isShowCard, show.isHaveGirl) = (false, false));
    }

    private void Refresh()
    {
        achieveLoopList.data = Sorted();
        // Missing tower data shows as 0, in step with the empty list.
        killValue.SetNumber(DataCenter.Data.protoTower?.TowerBossCount ?? 0);
        IntegralValue.SetNumber(DataCenter.Data.protoTower?.TowerPoint ?? 0);
    }

    public sealed record SFAchieveData(SpringFestivalAchievementData Data, State State);
}

/// <summary>One achievement with its reward.</summary>
public sealed class SpringFestivalAchievementTemplate : Component
{
    private const int TakenText = 10010402, NotYetText = 1641;

    private static readonly (Color Badge, Color Text) Taken = (Color.FromHex(0xE8B9B8), Color.FromHex(0x8C4542)),
        NotYet = (Color.FromHex(0xE0E5E9), Palette.TextSoft);

    [Part] private Button getBtn = null!;
    [Part] private Label achieveDesc = null!, targetValue = null!, curStateText = null!;
    [Part] private Image curStateImg = null!;
    [Part] private IconSwitcher achieveTypeImg = null!;
    [Part] private Node awardList = null!;
    [Part] private BackPackCell awardCell = null!;

    public void Show(SpringFestivalAchievementUI.SFAchieveData shown, Action<SpringFestivalAchievementData> claim)
    {
        var (row, state) = (shown.Data, shown.State);
        achieveTypeImg.SelectIndex = row.SpringFestivalActivityType == SpringFestivalActivityType.Integral ? 1 : 0;
        achieveDesc.Text = row.SpringFestivalAchieveDesc;
        targetValue.Text =
            row.SpringFestivalActivityType == SpringFestivalActivityType.FinalBoss ? "" : $"{row.SpringFestivalCompleteCount}";
        BackPackCell.Fill(awardList, awardCell, [.. Goods.In(row.ItemReward)]);

        getBtn.Node.Active = state == SpringFestivalAchievementUI.State.Complete;
        // Set in every state, but the button is active only for Complete, so the other two offer
        // nothing to press.
        getBtn.OnClick = _ => claim(row);
        // Complete hides this mark, so the NotYet colours and text it gets below are not seen.
        curStateImg.Node.Active = !getBtn.Node.Active;
        var isTaken = state == SpringFestivalAchievementUI.State.Clear;
        (curStateImg.Color, curStateText.Color) = isTaken ? Taken : NotYet;
        curStateText.Text = DataTools.GetLanguageString(isTaken ? TakenText : NotYetText);
    }
}
