/*
 * Presents one of the guests' stages and starts a battle or a sweep from it. RefreshData draws
 * everything for the stage it is given and ends in Refresh, which redoes just what play changes
 * and which the page also calls from Follow. Obstacles is the one answer to whether each way is
 * open: Refresh enables the buttons by it, the grey buttons explain by it, and the page hands it
 * out as Situation. The stage must be set before any of these is read.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>What one of the guests' stages costs, asks and drops. Show it with the stage.</summary>
public sealed class VestaBattleInfoAlertPage : GuestPopUpPage<VestaBattleInfoAlert>
{
    public override object? Situation => ui.Obstacles;

    public override void StepOn() => ui.btn_battle.Press();

    public override void Follow() => ui.Refresh();
}

/// <summary>The stage at large, with the way into the battle, and to its drops without one.</summary>
public sealed class VestaBattleInfoAlert : BaseUI
{
    private const int StarsToSweep = 3;
    private const int NoStarsText = 10014187;

    /// <summary>
    /// Indexed by Level - 1, so levels run from 1 to 3.
    /// </summary>
    private static readonly int[] Difficulties = [10011002, 10011001, 10058008];

    [Part] public Button btn_battle = null!;
    [Part] private Button btn_close = null!, btn_closeArea = null!, btn_sweep = null!;
    [Part("Title")] private Label title = null!;
    [Part] private Label energyText = null!, challengeText = null!, levelText = null!;
    [Part] private StagePicture icon = null!;
    [Part] private Label difficulty = null!;
    [Part] private Image plate = null!;
    [Part] private StarTasks tasks = null!;
    [Part] private Node itemParent = null!;
    [Part] private BackPackCell clone_item = null!;

    private VestaStageData vestaStageData = null!;

    private StageData Stage => DatasManager.Get<StageData>(vestaStageData.StageID)!;

    /// <summary>What keeps the player from the battle, and from the sweep: a text, or 0.</summary>
    public (int ToBattle, int ToSweep) Obstacles
    {
        get
        {
            var toBattle = VestaObstacle.Of(vestaStageData);
            var stars = VestaStageUI.GetStageStarNum(vestaStageData.Chapter, vestaStageData.Level, vestaStageData.Order);
            // Missing stars are named first: with 2 stars the sweep reports them even when the
            // battle is open. With 3 it shares the battle's obstacle, and 0 means open.
            return (toBattle, stars < StarsToSweep ? NoStarsText : toBattle);
        }
    }

    /// <summary>
    /// Null for a chapter without an entry; MarkOf and BattlesLeft are handed it as it is.
    /// </summary>
    private ProtoVestaChapter? Record => DataCenter.Data.protoVestaChapterDic.GetValueOrDefault(vestaStageData.Chapter);

    public override void RefreshData(object? data)
    {
        vestaStageData = (VestaStageData)data!;
        title.Text = $"{Stage.Title}　{VestaStageUI.NameOf(vestaStageData.Chapter)}";
        levelText.Text = $"Lv.{Stage.GetLevel()}";
        difficulty.Text = GetLanguageString(Difficulties[vestaStageData.Level - 1]);
        energyText.Text = $"{vestaStageData.EnergyCost}";
        icon.AssetName = Stage.Image;
        icon.ShowMonsters(Stage);
        tasks.Show(Stage, Record.MarkOf(vestaStageData.Level, vestaStageData.Order));
        RefreshColor();
        BackPackCell.Fill(itemParent, clone_item, Goods.Promised(Stage.AwardProview, Stage.Drop));
        // Must come after vestaStageData is set, as the obstacles and the count are worked out
        // from it.
        Refresh();
    }

    /// <summary>Also after a sweep, which takes energy and some of the day's battles.</summary>
    public void Refresh()
    {
        var left = vestaStageData.BattlesLeft(Record);
        (btn_battle.Interactable, btn_sweep.Interactable) = (Obstacles.ToBattle == 0, Obstacles.ToSweep == 0);
        challengeText.Text = $"{left}/{vestaStageData.BattleTimes}";
        // Only the hardest level shows its count. At the others the text is written but its parent
        // stays hidden.
        challengeText.Node.Parent!.Active = vestaStageData.Level == VestaVisit.Hardest;
    }

    /// <summary>The same stage waits at three difficulties, and looks the same at each.</summary>
    private void RefreshColor()
    {
        // The level serves as the kind here: 1 to 3 pick a colour, anything else would give white.
        var colour = plate.Color = ReadinessLimiBossPage.ColourOf(vestaStageData.Level);
        // Both parts are looked up by name in each child, so the spelling "finsh" has to match the
        // node's.
        foreach (var condition in tasks.Node.Children)
            condition.Require<Image>("finsh").Color = condition.Require<Label>("taskDescTxt").Color = colour;
    }

    protected override void OnCreate()
    {
        btn_close.OnClick = btn_closeArea.OnClick = _ => page!.StepBack();
        // Obstacles is read at the press and not here, so the reason given fits the stage and the
        // state of that moment.
        btn_battle.Node.Get<GreyButton>()!.Explain = () => VestaObstacle.Explain(Obstacles.ToBattle);
        btn_sweep.Node.Get<GreyButton>()!.Explain = () => VestaObstacle.Explain(Obstacles.ToSweep);
        btn_sweep.OnClick = _ => OLUIPage.ShowPage<VestaStageSweepPage>(vestaStageData);
        // Icon goes where LimiTimeBossUI passes its BossKind, as the kind of the stage. The sortie
        // is built later, once the squads are known.
        btn_battle.OnClick = _ => VestaStart.Prepare<VestaBattleInfoAlertPage>(
            Stage, vestaStageData.Icon, squads => new VestaSortie(vestaStageData, Stage, squads), vestaStageData);
    }
}
