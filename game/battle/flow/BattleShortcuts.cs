namespace Tideward.Battles.Flow;

/// <summary>The running battle, for code that has no reference to it.</summary>
public static class BattleShortcuts
{
    extension(Game)
    {
        public static Battle? battle => Battle.HasInstance ? Battle.instance : null;
        public static Camera? mainCamera => Game.battle?.cameraManager?.camera ?? Camera.Main;
    }
}
