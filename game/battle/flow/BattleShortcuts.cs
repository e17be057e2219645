namespace Tideward.Battles.Flow;

/// <summary>The running battle and the chosen one, for whoever has no battle at hand.</summary>
public static class BattleShortcuts
{
    private static (int Choice, BattleLevelData? Data) chosen;

    extension(Game)
    {
        public static Battle? battle => Battle.HasInstance ? Battle.instance : null;
        public static Camera? mainCamera => Game.battle?.cameraManager?.camera ?? Camera.Main;
    }

    extension(UICommonData)
    {
        /// <summary>What the next battle is given, by <see cref="UICommonData.CurrentBattleSceneId"/>.</summary>
        public static BattleLevelData? battleLevelData
        {
            get
            {
                var id = UICommonData.CurrentBattleSceneId;
                if (chosen.Choice != UICommonData.BattleChoices)
                    UICommonData.battleLevelData = id > 0 ? new(UICommonData.stageId, id) : null;
                return chosen.Data;
            }
            set => chosen = (UICommonData.BattleChoices, value);
        }
    }
}
