namespace Tideward.Features.Chapters;

/// <summary>Whether the player may enter a stage, and what she is told if not.</summary>
public static class StageEntry
{
    private const int CancelText = 10010174;

    /// <summary>The player has accepted an alert's offer to be led to a stage that brings her further.</summary>
    public static event Action<StageData>? StageSuggested;

    extension(DataTools)
    {
        /// <param name="warn">Tells the player what keeps her out.</param>
        public static bool MayEnter(StageData stage, bool warn = false) => DataTools.JudgeStageLimit(stage, warn);

        /// <summary>Whether the player's strongest teams together have the power that the stage asks for.</summary>
        public static bool HasPowerFor(StageData stage) => DataTools.JudgeStageBattlePowerLimit(stage);

        /// <summary>True when no limit keeps the player out, whatever the name says.</summary>
        public static bool JudgeStageLimit(StageData stage, bool warn) => JudgeStageLimit(stage, warn, getText: false, out _);

        /// <summary>
        /// With <paramref name="warn"/> a refusal is shown as an alert; else <paramref name="getText"/> asks for its reason.
        /// </summary>
        public static bool JudgeStageLimit(StageData stage, bool warn, bool getText, out string resultText)
        {
            resultText = "";
            if (StageObstacle.Before(stage) is not { } obstacle)
                return true;

            if (warn)
                Alert(obstacle);
            else if (getText)
                resultText = obstacle.Reason;
            return false;
        }

        /// <summary>True when the power suffices, whatever the name says.</summary>
        public static bool JudgeStageBattlePowerLimit(StageData stage) =>
            stage.IsStrongEnough(DataCenter.Data.BattleGroup.Values.Select(TeamPower.PowerOf));
    }

    private static void Alert(StageObstacle obstacle) => UGUITools.ShowGeneralAlter(
        obstacle.Message,
        cancel: obstacle.Remedy is null ? null : DataTools.GetLanguageString(CancelText),
        okEvent: _ =>
        {
            if (obstacle.Remedy?.Invoke() is { } helping)
                StageSuggested?.Invoke(helping);
        },
        isHarmless: true,
        refusal: InterfaceSound.Locked);
}
