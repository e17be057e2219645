/*
 * Follows one boss at a time through the events of its dispatcher. SetTargeHP moves the three
 * listeners from the former unit to the new one and fills in the panel. From then on a health
 * event leads through HPChangeHandler to UpdateHP, which splits the health into a count of bars
 * and the fill of the top one. OnStep lets hpShadow sink after that fill, so that a loss stays
 * visible for a moment, and skill events write and clear the name of the move.
 */
namespace Tideward.Battles.Hud;

/// <summary>The boss's health at the top of the screen, as a stack of bars in turning colours. The last one is red.</summary>
public sealed class BattleMonsterHPUI : Component
{
    private const float DrainRate = 4;
    private const float MoveSwell = 1.35f, MoveSeconds = 0.2f;
    private const float BuffRowY = -20, LoweredBuffRowY = -54, BuffRowSeconds = 0.3f;

    private static readonly Color[] HpColors = [Palette.Foe, Color.FromHex(0x3C9AD9), Palette.Buoy];

    [Part] public BuffIconsDisplay buffIcons = null!;

    [Part] private StateMachine root = null!;
    [Part] private Image currentHP = null!, cle_hp_back = null!, hpShadow = null!, picture = null!;
    [Part] private Label lbl_hpnum = null!, lbl_bossname = null!, level = null!, move = null!;

    private MonsterUnit? currentUnit;

    public bool isShow => currentUnit is not null;

    /// <summary>The bars left, the partly filled one included.</summary>
    public int crtCount { get; private set; }

    /// <summary>
    /// Bar 1 takes the first colour, 3 the third, and 4 the first again. Below 1 the colour is
    /// clear, so nothing shows behind the last bar.
    /// </summary>
    public static Color GetHpColor(int v, float alpha) =>
        v < 1 ? Color.Clear : HpColors[(v - 1) % HpColors.Length].WithAlpha(alpha);

    public void SetTargeHP(MonsterUnit unit)
    {
        if (unit == currentUnit)
            return;
        if (currentUnit?.eventDispatcher is { } former)
        {
            former.RemoveListener(UnitEvent.HP_CHANGE, HPChangeHandler);
            former.RemoveListener(SkillEvent.SKILL_START, AnnounceMove);
            former.RemoveListener(SkillEvent.SKILL_END, EndMove);
        }

        currentUnit = unit;
        unit.eventDispatcher.AddListener(UnitEvent.HP_CHANGE, HPChangeHandler);
        unit.eventDispatcher.AddListener(SkillEvent.SKILL_START, AnnounceMove);
        unit.eventDispatcher.AddListener(SkillEvent.SKILL_END, EndMove);
        move.Text = "";
        root.Node.Active = lbl_bossname.Node.Active = true;
        lbl_bossname.Text = unit.monsterEquipManager.monsterData.Name;
        picture.Sprite = Game.Load<Sprite>($"face_{unit.monsterModelData.preview}");
        var stage = Battle.instance.sortie.Stage;
        level.Text = $"BOSS LV {WeeklyExt.LevelOfBoss(stage.ID)?.BossLevel ?? stage.GetLevel()}";
        buffIcons.SetTarget(unit);
        UpdateHP(unit.HPData);
        // The shadow starts level with the fill, or it would drain from where the former boss left
        // it.
        hpShadow.FillAmount = currentHP.FillAmount;
    }

    /// <summary>Moves the boss's buffs down, out of the way of the bar of a skill that can be broken off; or back.</summary>
    public void MakeRoomBelow(bool isNeeded)
    {
        var row = buffIcons.Node.Get<Box>()!;
        Tweens.StopAll(row);
        // Starts from where the row is now, so turning back halfway makes no jump.
        Tween.To(row.At.Y, isNeeded ? LoweredBuffRowY : BuffRowY, BuffRowSeconds, y => row.At = row.At with { Y = y }).On(row);
    }

    protected override void OnStep()
    {
        // The wider the gap, the faster it closes: 0.5 drains at 2 per second. The floor of 0.01
        // lets it reach the end, and the Max below lifts the shadow at once when the boss heals.
        var speed = MathF.Max(0.01f, hpShadow.FillAmount - currentHP.FillAmount) * DrainRate;
        hpShadow.FillAmount = MathF.Max(currentHP.FillAmount, hpShadow.FillAmount - speed * Clock.Delta);
    }

    /// <summary>A boss announces its moves every time: a player who knows their order is ready, and hears the rhythm.</summary>
    private void AnnounceMove(SkillEvent start)
    {
        if (IsGone || start.skill is not Skill skill)
            return;
        move.Text = skill.Info.Name;
        var box = move.Box;
        Tweens.StopAll(box);
        Tween.To(MoveSwell, 1, MoveSeconds, swell => box.Swell = swell).On(box);
    }

    private void EndMove(SkillEvent end)
    {
        if (!IsGone)
            move.Text = "";
    }

    private void HPChangeHandler(UnitEvent change)
    {
        if (IsGone)
            return;
        var before = crtCount;
        root.Play("xiabidou");
        UpdateHP(currentUnit!.HPData);
        if (crtCount >= before)
            return;

        // The bar now on top was covered until this hit, so its shadow drains from full. The
        // broken one bursts in its own colour, which is why the count is taken before UpdateHP. A
        // hit through several bars bursts only once.
        hpShadow.FillAmount = 1;
        UIBreakRect.CreateInstance(cle_hp_back.Box, root.Node, 0.5f, 6, 1, 6, 10, 5, 15).Color = GetHpColor(before, 1);
        if (crtCount > 0)
            Battle.instance?.levelController.ShowBossHpDown();
        else
            lbl_bossname.Node.Active = false;
    }

    private void UpdateHP(HpData hp)
    {
        // Five bars at half health make 2.5, so crtCount is 3 and the top bar is half full. Four
        // at half health make exactly 2, and the top bar is full, not empty.
        var bars = hp.HpRatio * Math.Max(1, hp.hpCount);
        crtCount = (int)MathF.Ceiling(bars);
        currentHP.FillAmount = crtCount == 0 ? 0 : bars - (crtCount - 1);
        currentHP.Color = GetHpColor(crtCount, 1);
        cle_hp_back.Color = GetHpColor(crtCount - 1, 0.3f);
        lbl_hpnum.SetNumber(crtCount, "'x'00");
    }
}
