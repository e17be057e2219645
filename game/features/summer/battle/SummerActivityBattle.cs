/*
 * Leads from the stops of the summer line to one stage and into its battle. ShowChapters,
 * ShowStages and SelectBikiniStage are the three steps; each aims the beach camera and puts into
 * back the method that undoes it. The first two rebuild the icons through Clear and Add, while the
 * third only hides the others, so BackToStage can bring them back. The chosen stop and kind are
 * static and outlast this view, which lets ReturnToMe open them again. From a chosen stage,
 * StartTask prepares the sortie and MopUp opens the sweep page.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>
/// The stages of the summer line: its four stops, the stages of the chosen stop by their kind, and what the chosen stage asks. The
/// camera comes nearer at each step, and every step back leads to the one before.
/// </summary>
public sealed class SummerActivityBattle : BaseUI
{
    private const int StopOpeningText = 10012003, StopClosingText = 10012004;
    private const int TooFewText = 10060104, MoreText = 10010905;
    private const int NotSweepableText = 19027, ChooseStopText = 10060008;

    /// <summary>The share of the screen by which the chosen stage stands left of the middle.</summary>
    private const float LeftOffset = 0.158f;

    /// <summary>What the player chose last, for the way back from a battle.</summary>
    private static int chapterIndexPointer, stageType;

    [Part] public Button returnButton = null!;
    [Part] private Button btn_BG = null!, tipsButton = null!, storyButton = null!, questButton = null!, bossButton = null!;
    [Part] private Node header = null!, iconContainer = null!, stageTypes = null!, nothing = null!;
    [Part] private Box selectionHint = null!;
    [Part] private Label title = null!;
    [Part] private SummerActivityBattleSelectIcon chapterIcon = null!, storyIcon = null!, questIcon = null!, bossIcon = null!;
    [Part] private SummerActivityBattleStageInfo stageInfo = null!;
    [Part] private SummerActivityBattleTips tips = null!;

    /// <summary>
    /// Every icon cloned by Add, and nothing else; Clear destroys what stands here.
    /// </summary>
    private readonly List<SummerActivityBattleSelectIcon> icons = [];
    private SummerActivityUI summerActivityUI = null!;
    /// <summary>
    /// What the return button and the background do now: Quit at the stops, ShowChapters at the
    /// stages, BackToStage at a chosen stage. It is null until one of these steps has run.
    /// </summary>
    private Action back = null!;

    /// <summary>The stage that is described, and where it stands on the beach.</summary>
    private (BikiniStageData Row, Node Point)? chosen;

    /// <summary>Once a stop is chosen, that, the kind of its stages and the chosen one; and whether the tips lie open.</summary>
    public override object? Place
    {
        // Delegates are equal when target and method are the same, so comparing with Quit tells
        // whether the stops are in view, the only step that sets it.
        get => (back != Quit, chapterIndexPointer, stageType, chosen?.Row.ID, tips.Node.Active);
        set
        {
            if (summerActivityUI.IsLedHere)
                return;
            // The types and their order must match the tuple built in the getter, or the cast
            // throws.
            var (hasStop, stop, type, stage, hasTips) = ((bool, int, int, int?, bool))value!;
            if (hasStop)
            {
                (chapterIndexPointer, stageType) = (stop, type);
                ShowStages();
                // Icons are found by the name that ShowStages gave them. With no stage the name is
                // just "Stage", which matches none, and a stage that is no longer listed leaves
                // the list as it is.
                icons.Find(icon => icon.Node.Name == $"Stage{stage}")?.Choose();
            }

            if (hasTips)
                tips.SetActive(true);
        }
    }

    /// <summary>
    /// A static constructor runs once, so there is one subscription however many views are made,
    /// and the handler holds on to no view.
    /// </summary>
    static SummerActivityBattle() => UICommonData.Cleared += () => chapterIndexPointer = stageType = 0;

    /// <summary>The stop whose stages <see cref="ReturnToMe"/> opens, from 0.</summary>
    public static void Remember(int chapter) => chapterIndexPointer = chapter;

    private static BikiniChapterData[] Chapters => DatasManager.Gets<BikiniChapterData>();

    private SummerActivityBackground Beach => summerActivityUI.summerActivityBackground;

    public static IEnumerator<Wait> ShowRequest(Action fetched)
    {
        // When the request fails, fetched is not called, so the caller's next step simply doesn't
        // happen.
        var list = ServerManager.GetBikiniStageList();
        yield return list;
        if (list.IsSuccess())
            fetched();
    }

    public void Show(SummerActivityUI summerActivityUI)
    {
        // Set before anything is drawn, because Beach reads it. ReturnToMe depends on it as well
        // but doesn't set it.
        this.summerActivityUI = summerActivityUI;
        Node.Active = true;
        ShowChapters();
    }

    /// <summary>Opens the stages that the player chose last.</summary>
    public void ReturnToMe() => ShowStages();

    public void StepBack()
    {
        // Open tips lie over the rest, so the first step back closes them and only the next one
        // reaches the stages.
        if (tips.Node.Active)
            tips.SetActive(false);
        else
            returnButton.Press();
    }

    public void StepOn()
    {
        if (stageInfo.Node.Active)
            stageInfo.confirmButton.Press();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        returnButton.OnClick = btn_BG.OnClick = _ => back();
        tipsButton.OnSwitch = _ => tips.SetActive(!tips.Node.Active, ViewMotion.Show);
        storyButton.OnClick = _ => ChangeStage(SummerLine.Story);
        questButton.OnClick = _ => ChangeStage(SummerLine.Quest);
        bossButton.OnClick = _ => ChangeStage(SummerLine.Boss);
    }

    private static string NameOf(BikiniChapterData chapter) =>
        GetLanguageString(StopOpeningText) + chapter.ID + GetLanguageString(StopClosingText);

    private void ShowChapters()
    {
        back = Quit;
        Beach.LookAt(SummerActivityBackground.Type.Chapter);
        Clear();
        title.Text = GetLanguageString(ChooseStopText);
        stageTypes.Active = nothing.Active = false;
        foreach (var (index, chapter) in Chapters.Index())
        {
            // An empty reason means that the stop is open. Any other text turns the icon gray and
            // is what a tap on it tells.
            var reason = SummerActivityUI.CheckActivityOpen(EventOpening.GetActivityListData(chapter.BikiniScene)!);
            // The points are taken by position in the table and not by the stop's ID, so the beach
            // needs a point for each row, in the same order.
            Add(chapterIcon, $"Stop{chapter.ID}").Set(
                Beach.ChapterPoints[index], reason != "", () => Choose(index, reason), chapter.Icon,
                $"{NameOf(chapter)}\n{chapter.Name}", star: 0);
        }

        // The reason comes from when the icons were drawn; a stop that opens or closes meanwhile
        // changes only when they are drawn again.
        void Choose(int index, string reason)
        {
            if (reason != "")
            {
                UGUITools.Tell(reason);
                return;
            }

            chapterIndexPointer = index;
            ShowStages();
        }
    }

    private void ChangeStage(int type)
    {
        stageType = type;
        ShowStages();
    }

    private void ShowStages()
    {
        back = ShowChapters;
        Clear();
        var chapter = Chapters[chapterIndexPointer];
        title.Text = $"{NameOf(chapter)}　{chapter.Name}";
        stageTypes.Active = true;
        selectionHint.At = StageButton(stageType).Node.Get<Box>()!.At;
        Beach.LookAt(SummerActivityBackground.Type.ChapterPoint, chapterIndexPointer);

        // Quests have their records in a list of their own; story and boss stages share the other
        // and are told apart by the filter below.
        IEnumerable<ISummerStage> records = stageType == SummerLine.Quest
            ? DataCenter.Data.protoBikiniStageMissions
            : DataCenter.Data.protoBikiniStages;
        // Filtering comes before Zip, so points are dealt out to the shown stages alone: if the
        // second and fifth records match, they get the first and second point. Zip ends with the
        // shorter side, so no more stages appear than the stop has points.
        var shown = records.Select(record => (Record: record, Row: DatasManager.Get<BikiniStageData>(record.Id)!))
            .Where(stage => stage.Row.Chapter == chapter.ID && stage.Row.BikiniStageType == stageType)
            .Zip(Beach.StagePoints(chapterIndexPointer))
            .ToList();
        nothing.Active = shown.Count == 0;
        foreach (var ((record, row), point) in shown)
        {
            // Place looks the icon up by this name, so both must be changed together.
            var icon = Add(IconOf(stageType), $"Stage{row.ID}");
            icon.Set(point, gray: false, () => SelectBikiniStage(icon, record, row, point), row.StageIcon, row.BikiniName, record.StarMark);
        }
    }

    private void SelectBikiniStage(SummerActivityBattleSelectIcon its, ISummerStage record, BikiniStageData row, Node point)
    {
        // From here a step back undoes only the choice of the stage, not the list.
        back = BackToStage;
        chosen = (row, point);
        stageTypes.Active = false;
        foreach (var icon in icons.Where(icon => icon != its))
            icon.Hide();
        // It is already chosen, so a second tap would repeat all this. Show in BackToStage makes
        // it tappable again.
        its.button.Interactable = false;
        Focus(point, LeftOffset);

        // Two rows describe a stage: the summer's own, with its stop, kind and price, and the
        // general one that the battle uses.
        var stage = DatasManager.Get<StageData>(row.BikiniStageID)!;
        stageInfo.Show(record, row, stage);
        stageInfo.confirmButton.OnClick = _ => StartTask(row, stage);
        stageInfo.mopUpButton.OnClick = _ => MopUp(record, row);
    }

    private void BackToStage()
    {
        // Takes back what SelectBikiniStage did, without Clear, so the icons fade in again instead
        // of being built anew.
        back = ShowChapters;
        chosen = null;
        stageTypes.Active = true;
        stageInfo.SetActive(false);
        icons.ForEach(icon => icon.Show());
        Beach.LookAt(SummerActivityBackground.Type.ChapterPoint, chapterIndexPointer);
    }

    private void StartTask(BikiniStageData row, StageData stage)
    {
        // Brings the panel up to date first, so that it shows the same count as the check below.
        stageInfo.RefreshCost(row);
        // A stage without a price skips the check. With a price of 3, holding 2 ends here with
        // both numbers told, while holding 3 goes on.
        if (SummerLine.PriceOf(row) is { } price && DataTools.GetItemNum(price.Id) is var held && held < price.Count)
        {
            UGUITools.ShowGeneralAlter(
                GetLanguageString(TooFewText, DataTools.GetItemName(price.Id), price.Count, held),
                ok: GetLanguageString(MoreText), cancel: "", okEvent: _ => LeadToMore(price.Id), isHarmless: true,
                refusal: InterfaceSound.Error);
            return;
        }

        // The beach is another one when she comes back from the hangar.
        StageStart.Prepare(
            stage, squads => new SummerSortie(stage, squads, row),
            isShown => OLUIPage.GetUIPage<SummerActivityPage>()?.ui.Battle.MakeRoom(isShown));
    }

    /// <summary>Tea can be had at once. Numbers for the bosses come from quests.</summary>
    private static void LeadToMore(int item)
    {
        if (item == DataTools.SummerActivityPowerID)
            OLUIPage.ShowPage<SummerActivityPowerExchange>();
        else
            OLUIPage.ShowPage<SummerQuestPage>();
    }

    /// <summary>The readiness page covers the right of the screen; the stage keeps to what that leaves free.</summary>
    private void MakeRoom(bool isShown)
    {
        header.Active = !isShown;
        // The camera moves only while a stage is chosen. When the readiness page goes, the stage
        // returns to its usual offset.
        if (chosen is { Point: var point })
            Focus(point, isShown ? 0.5f - ReadinessPage.leftRatio : LeftOffset);
    }

    private void MopUp(ISummerStage record, BikiniStageData row)
    {
        // A sweep needs every star of the stage. The callback redraws the cost, since the sweep
        // has spent some of what is held.
        if (record.StarMark == SummerLine.AllStars)
            OLUIPage.ShowPage<SummerActivityMopUpPage>(new SummerActivityMopUpUIData(
                row.ID, SummerLine.SweeperOf(record, DataCenter.Data.BattleGroup.Values), () => stageInfo.RefreshCost(row)));
        else
            UGUITools.Tell(NotSweepableText);
    }

    private void Focus(Node point, float leftOffset)
    {
        // The camera wants the number of the point, which is found by looking up the node itself;
        // StagePoints must therefore give the same nodes as when the icons were placed.
        var place = Beach.StagePoints(chapterIndexPointer).ToList().IndexOf(point);
        Beach.LookAt(SummerActivityBackground.Type.Stage, chapterIndexPointer, place, leftOffset);
    }

    private void Quit()
    {
        Clear();
        Node.Active = false;
        summerActivityUI.ReturnToIsland();
    }

    /// <summary>
    /// Any kind other than quest or boss counts as story, here and in IconOf, so the two must be
    /// extended together.
    /// </summary>
    private Button StageButton(int type) =>
        type == SummerLine.Quest ? questButton : type == SummerLine.Boss ? bossButton : storyButton;

    private SummerActivityBattleSelectIcon IconOf(int type) =>
        type == SummerLine.Quest ? questIcon : type == SummerLine.Boss ? bossIcon : storyIcon;

    private SummerActivityBattleSelectIcon Add(SummerActivityBattleSelectIcon template, string name)
    {
        var icon = UGUITools.CloneUIGameObject(template, iconContainer);
        icon.Node.Name = name;
        icons.Add(icon);
        return icon;
    }

    private void Clear()
    {
        // The choice goes with the icons, or MakeRoom would still aim the camera at it. The kinds
        // and back are left for the next step to set.
        chosen = null;
        stageInfo.Node.Active = false;
        icons.ForEach(icon => icon.Node.Destroy());
        icons.Clear();
    }
}
