using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Tutorial;

/// <summary>The automatic fight. All else about a battle is taught by hints that its script asks for.</summary>
public sealed class BattleLessons : Lessons
{
    /// <summary>Until this stage is won, the player is taught to fight by hand.</summary>
    private const int LastPrologueStage = 4;

    /// <summary>How long advice stays that the player does not have to follow.</summary>
    private const float AdviceSeconds = 7;

    public override Dictionary<int, GuideGroup> All => new()
    {
        [260] = AutoBattle(27),
    };

    private static GuideGroup AutoBattle(int id)
    {
        var shownAt = float.MaxValue;
        var group = new GuideGroup(id)
        {
            condition = () => Game.battle?.levelController.IsLevelRunningAndNoTimePaused == true && !Battle.IsAutoFight
                && DataTools.JudgeStageComplate(LastPrologueStage) && DataTools.CheckButtonOpen(ButtonOpenType.AutoBattle),
            blackScreenCondition = () => false,
        };
        return group.With(
            new()
            {
                direction = Direction.Buttom,
                target = () => Game.battle?.battleUI.btn_autoAttack.Node,
                click = group.Finish,
            },
            new()
            {
                preCondition = 1,
                condition = () => Game.battle?.levelController.GameTime is { } now
                    && now - (shownAt = MathF.Min(shownAt, now)) > AdviceSeconds,
            });
    }
}
