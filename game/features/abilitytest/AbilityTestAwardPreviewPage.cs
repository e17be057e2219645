/*
 * Shows what each grade's boss of one subject pays out. The page is opened with a subject and a
 * boss id; RefreshData stores the subject and sets the toggle to that boss's grade, and the
 * toggle's action shows the boss at the chosen place in the subject's list. Show then fills the
 * picture, the two kill rewards and, through HurtAwardCell, one cell for each bracket of damage.
 */
namespace Tideward.Features.AbilityTest;

public sealed record AbilityTestAwardPreviewDataStruct(AptitudeTestData AptitudeTestData, int BossID);

/// <summary>What the bosses of a subject bring, grade by grade.</summary>
public sealed class AbilityTestAwardPreviewPage : OLUIPage<AbilityTestAwardPreviewUI>
{
    public AbilityTestAwardPreviewPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/AbilityTestUI/AbilityTestAwardPanel";

    public override void StepBack() => ClosePage(this);
}

public sealed class AbilityTestAwardPreviewUI : BaseUI
{
    [Part] private Button btn_Close = null!, btn_backGround = null!;
    [Part] private ToggleTools toggleGroup = null!;
    [Part] private Label bossInfo = null!;
    [Part] private EnemyPreviewUI bossImg = null!;
    [Part] private BackPackCell killAwardItem = null!, lastKillAwardItem = null!;
    [Part] private HurtAwardCell[] hurtAwardList = [];

    private AptitudeTestData subject = null!;

    public override void RefreshData(object? data)
    {
        (subject, var boss) = (AbilityTestAwardPreviewDataStruct)data!;
        // The toggle's action reads subject, so subject has to be stored before the index is set.
        toggleGroup.CurrentIndex = DatasManager.Get<AptitudeTestDescData>(boss)!.Grade;
    }

    protected override void OnCreate()
    {
        btn_Close.OnClick = btn_backGround.OnClick = _ => OLUIPage.ClosePage(page);
        // The toggle's index is used as a place in subject.Bosses, so a boss's Grade has to equal
        // its place there.
        toggleGroup.SetAction(_ => Show(DatasManager.Get<AptitudeTestDescData>(subject.Bosses[toggleGroup.CurrentIndex])!));
    }

    private void Show(AptitudeTestDescData boss)
    {
        bossInfo.Text = boss.BossDesc;
        bossImg.Fill(DatasManager.Get<MonsterData>(boss.BossHP[0]));
        killAwardItem.ShowDropItem(boss.KillReward[0], boss.KillReward[1]);
        lastKillAwardItem.ShowDropItem(boss.LastKillReward[0], boss.LastKillReward[1]);
        HurtAwardCell.Fill(hurtAwardList, boss);
    }
}

/// <summary>What a share of the boss's life brings.</summary>
public sealed class HurtAwardCell : Component
{
    private static readonly Color Reached = Color.FromHex(0xFFD98A), Other = Palette.Salt;

    [Part(".")] private Image plate = null!;
    [Part] private Label AwardLevel = null!;
    [Part] private Node awards = null!;
    [Part] private BackPackCell awardCell = null!;

    /// <summary>The greatest share comes first.</summary>
    /// <param name="reached">The damage whose share is marked; 0 for none.</param>
    public static void Fill(HurtAwardCell[] cells, AptitudeTestDescData boss, int reached = 0)
    {
        // Reverse turns the table order round, so the rows of a boss must stand with the smallest
        // share first.
        var brackets = DatasManager.Gets<AptitudeTestHPRewardData>().Where(row => row.BossID == boss.ID).Reverse().ToList();
        // Cells are handed in, not made here. On a mismatch none is filled, and they keep what
        // they showed before.
        if (brackets.Count != cells.Length)
        {
            Log.Error($"伤害列表Cell数量: {cells.Length}与伤害数据Data数量: {brackets.Count} 不符。");
            return;
        }

        foreach (var (cell, bracket) in cells.Zip(brackets))
        {
            cell.Init(bracket);
            cell.plate.Color = bracket == Exams.AwardForDamage(boss, reached) ? Reached : Other;
        }
    }

    private void Init(AptitudeTestHPRewardData bracket)
    {
        var (lower, upper) = (Percent(bracket.DamageLimit[0]), Percent(bracket.DamageLimit[1]));
        // Limits of 0 to 0.1 read <10%, 0.1 to 0.3 read 10%~30%, and 0.5 to 1 read >50%. The lower
        // limit is tested first, so a bracket from 0 to 1 reads <100%.
        AwardLevel.Text = bracket.DamageLimit[0] == 0 ? $"<{upper}" : bracket.DamageLimit[1] >= 1 ? $">{lower}" : $"{lower}~{upper}";
        BackPackCell.Fill(awards, awardCell, [.. Goods.In(bracket.Reward)]);

        static string Percent(float share) => $"{MathF.Round(share * 100)}%";
    }
}
